// A row of the predecessor's data: a record of texts with fixed places, and the print texts that belong to it. What a kind of
// record becomes is a table, a line a field:
//
//     constexpr std::tuple felder{LegacyField{4, 2, &Z_Sarvel_AusfGruppe::kurzbez, Trimmed},
//                                 LegacyField{48, 30, &Z_Sarvel_AusfGruppe::bezeichnung}};
//     record.Read(felder, gruppe);
#pragma once

#include "host/data/TableObject.h"

#include <QHash>
#include <QtEndian>

// How a text is read.
inline QString Trimmed(const QString &text) { return text.trimmed(); }
// Numbers are filled up with zeros.
inline QString TwoDigits(const QString &text) { return text.trimmed().rightJustified(2, u'0'); }
inline QString FourDigits(const QString &text) { return text.trimmed().rightJustified(4, u'0'); }
// They were written with decimal points.
inline QString Formula(const QString &text) { return text.trimmed().replace(u'.', u','); }
// One of the digits from 1 on; 0 for anything else.
inline int Choice(const QString &text, int highest) {
    const int choice = text.trimmed().toInt();
    return choice >= 1 && choice <= highest ? choice : 0;
}
// Any character says yes.
inline int Mark(const QString &text) { return !text.trimmed().isEmpty(); }
// Counted from 1, where 0 is 1 as well.
inline int Index(const QString &text) { return std::max(text.trimmed().toInt(), 1) - 1; }

template <class T, class Member> struct LegacyField {
    using Value = std::remove_cvref_t<decltype(Plain(std::declval<const Member &>()))>;

    constexpr LegacyField(int byte, int characters, Member T::*target, Value (*reader)(const QString &) = nullptr)
        : offset{byte}, width{characters}, member{target}, read{reader} {}

    int offset, width;
    Member T::*member;
    // Null for what its type says: a text as it stands, or a number.
    Value (*read)(const QString &);
};

// The print texts of a row by their names. Nobody has seen many of them: what is no print text is left out.
class LegacyDrucktexte {
public:
    // Each has its name and its size before it.
    static LegacyDrucktexte ReadAll(const X_Blob &blob);
    // One without a name.
    explicit LegacyDrucktexte(const QByteArray &bytes) { Add({}, bytes); }
    LegacyDrucktexte() = default;

    Z_MultiLanguageText Find(const QString &name) const { return texte_.value(name); }
    // Nothing was left out.
    bool IsWhole() const { return isWhole_; }

private:
    void Add(const QString &name, const QByteArray &bytes);

    QHash<QString, Z_MultiLanguageText> texte_;
    bool isWhole_ = true;
};

class LegacyRecord {
public:
    // A short record goes on with the padding.
    LegacyRecord(QByteArray bytes, LegacyDrucktexte drucktexte, char16_t padding = 0)
        : bytes_{std::move(bytes)}, drucktexte_{std::move(drucktexte)}, padding_{padding} {}

    // Up to its end or its full width.
    QString GetText(int offset, int width) const;
    // What is no number is 0, and the record not whole.
    template <class T> T Get(int offset, int width) const {
        const QString text = GetText(offset, width);
        double number = 0.0;
        const bool isNumber = text.trimmed().isEmpty() || GetFloat(text, number);
        const T value = T(std::clamp<double>(number, std::numeric_limits<T>::lowest(), std::numeric_limits<T>::max()));
        if (!isNumber || value != number) *isWhole_ = false;
        return value;
    }
    QString GetTrimmed(int offset, int width) const { return GetText(offset, width).trimmed(); }
    template <class Fields> void Read(const Fields &fields, auto &object) const {
        const auto read = [&]<class Field>(const Field &field) {
            using Value = typename Field::Value;
            auto &member = object.*field.member;
            if (field.read) member = field.read(GetText(field.offset, field.width));
            else if constexpr (std::same_as<Value, QString>) member = GetText(field.offset, field.width);
            else member = Get<Value>(field.offset, field.width);
        };
        std::apply([&](const auto &...field) { (read(field), ...); }, fields);
    }
    // All that was asked for could be read.
    bool IsWhole() const { return *isWhole_; }

    // What follows that place, from where all others are counted.
    LegacyRecord At(int offset) const {
        LegacyRecord part{*this};
        part.start_ += offset;
        return part;
    }
    // Parts of one size, each with its name; those without one are empty.
    struct Parts {
        int start, count, size;
        int name = 0, width = 11;
    };
    std::vector<std::pair<QString, LegacyRecord>> GetParts(const Parts &parts) const;

    // All that came with the record, as one text.
    Z_MultiLanguageText GetDrucktext() const { return drucktexte_.Find({}); }
    // That of an object under its short name, that of an element under both joined by "/./". Empty when there is none.
    Z_MultiLanguageText GetDrucktext(const QString &name) const;

private:
    QByteArray bytes_;
    LegacyDrucktexte drucktexte_;
    char16_t padding_;
    // One for all parts of a record.
    std::shared_ptr<bool> isWhole_ = std::make_shared<bool>(drucktexte_.IsWhole());
    int start_ = 0;
};
