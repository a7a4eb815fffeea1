// What a user may type into an edit, and what is stored of it. A validator judges typed text only, never what code has set.
// Files that users write are read by the same ones.
#pragma once

#include "host/base/Z_NumberFormat.h"

#include <limits>

class IValidator {
public:
    // What cannot become valid is refused at the keyboard, or stands in red. What is unfinished may stand. OK refuses both.
    enum class State { Valid, Unfinished, Impossible };

    virtual ~IValidator() = default;
    virtual State Check(const QString &text) const = 0;
    // For numbers and formulas: a key that vanishes would leave another one.
    virtual bool KeepsAllKeys() const { return GetFormat(); }
    // As it is stored; nothing for a text that isn't valid.
    std::optional<QString> Read(const QString &text) const {
        return Check(text) == State::Valid ? std::optional{ToStored(text)} : std::nullopt;
    }
    // How numbers are shown and read; null for what takes texts.
    virtual const Z_NumberFormat *GetFormat() const { return nullptr; }
    // The text that says what is wrong, by its key, and what could stand instead.
    virtual const char *GetFaultKey() const { return "ZST_MSG_EINGABE_UNVOLLSTAENDIG"; }
    virtual QString GetExample() const { return {}; }

protected:
    virtual QString ToStored(const QString &valid) const { return valid; }
};

// Free text without some characters.
class Z_StringValidator : public IValidator {
public:
    explicit Z_StringValidator(QString forbidden = {}) : forbidden_{std::move(forbidden)} {}
    State Check(const QString &text) const override;
    const char *GetFaultKey() const override { return "ZST_MSG_ZEICHEN_VERBOTEN"; }
    QString GetExample() const override { return forbidden_; }

private:
    QString forbidden_;
};

// Short names: transfer files join them with backslashes and vertical bars. They have no blanks around them.
class Z_KeyValidator : public IValidator {
public:
    explicit Z_KeyValidator(int maxLength) : maxLength_{maxLength} {}
    State Check(const QString &text) const override;
    const char *GetFaultKey() const override { return "ZST_MSG_ZEICHEN_VERBOTEN"; }
    QString GetExample() const override { return u"| \\"_s; }

private:
    QString ToStored(const QString &valid) const override { return valid.trimmed(); }

    int maxLength_;
};

class Z_NumberValidator : public IValidator {
public:
    static constexpr double noLimit = std::numeric_limits<double>::max();

    // The format is shared and outlives the validator.
    explicit Z_NumberValidator(const Z_NumberFormat &format, double lowest = -noLimit, double highest = noLimit)
        : Z_NumberValidator{format, lowest, highest, format.GetNbrOfDecimals()} {}
    const Z_NumberFormat *GetFormat() const override { return format_; }
    double GetLowest() const { return lowest_; }
    double GetHighest() const { return highest_; }
    State Check(const QString &text) const override;
    const char *GetFaultKey() const override { return "ZST_MSG_ZAHL_UNGUELTIG"; }
    QString GetExample() const override;

protected:
    Z_NumberValidator(const Z_NumberFormat &format, double lowest, double highest, int decimals)
        : format_{&format}, lowest_{lowest}, highest_{highest}, decimals_{decimals} {}

private:
    const Z_NumberFormat *format_;
    double lowest_, highest_;
    int decimals_;
};

// Whole numbers, whatever decimals their unit has. As texts they are stored plain: " 1.500" as "1500".
class Z_IntValidator : public Z_NumberValidator {
public:
    // Not the lowest of all, which some files take for none.
    static constexpr int most = std::numeric_limits<int>::max(), least = -most;

    explicit Z_IntValidator(int lowest = least, int highest = most);
    Z_IntValidator(const Z_NumberFormat &unit, int lowest, int highest)
        : Z_NumberValidator{unit, double(lowest), double(highest), 0} {}

protected:
    QString ToStored(const QString &valid) const override;
};
