// What a user may type into an edit. A validator judges typed text only, never what code has set.
#pragma once

#include "host/base/Z_NumberFormat.h"

#include <limits>

class IValidator {
public:
    // What cannot become valid is refused at the keyboard, except in numbers, where it stands in red: a key that vanishes
    // would leave another number. What is unfinished may stand. OK refuses both.
    enum class State { Valid, Unfinished, Impossible };

    virtual ~IValidator() = default;
    virtual State Check(const QString &text) const = 0;
    // How numbers are shown and read; null for what takes texts.
    virtual const Z_NumberFormat *GetFormat() const { return nullptr; }
    // The text that says what is wrong, by its key, and what could stand instead.
    virtual const char *GetFaultKey() const { return "ZST_MSG_EINGABE_UNVOLLSTAENDIG"; }
    virtual QString GetExample() const { return {}; }
};

// Free text without some characters.
class Z_StringValidator : public IValidator {
public:
    explicit Z_StringValidator(QString forbidden = {}) : forbidden_{std::move(forbidden)} {}
    const QString &GetForbiddenChars() const { return forbidden_; }
    State Check(const QString &text) const override;

private:
    QString forbidden_;
};

// Short names: transfer files join them with backslashes and vertical bars.
class Z_KeyValidator : public IValidator {
public:
    explicit Z_KeyValidator(int maxLength) : maxLength_{maxLength} {}
    State Check(const QString &text) const override;

private:
    int maxLength_;
};

class Z_NumberValidator : public IValidator {
public:
    static constexpr double noLimit = std::numeric_limits<double>::max();

    // The format is shared and outlives the validator.
    explicit Z_NumberValidator(const Z_NumberFormat &format, double lowest = -noLimit, double highest = noLimit)
        : format_{&format}, lowest_{lowest}, highest_{highest} {}
    const Z_NumberFormat *GetFormat() const override { return format_; }
    double GetLowest() const { return lowest_; }
    double GetHighest() const { return highest_; }
    State Check(const QString &text) const override;
    const char *GetFaultKey() const override { return "ZST_MSG_ZAHL_UNGUELTIG"; }
    QString GetExample() const override;

private:
    const Z_NumberFormat *format_;
    double lowest_, highest_;
};

class Z_IntValidator : public Z_NumberValidator {
public:
    Z_IntValidator(int lowest, int highest);
};
