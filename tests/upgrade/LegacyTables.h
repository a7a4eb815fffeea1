// Tables of the predecessor with records that a test writes.
#pragma once

#include "tests/TestWorkSpace.h"

#include "host/base/Z_MultiLanguageText.h"

#include <gtest/gtest.h>

#include <map>

// Texts at their places; a number is one whose value is its place, so that a wrong place shows.
class LegacyBytes {
public:
    // Size and offsets count bytes, two for each UTF-16 unit: 140 bytes make 70 characters, all
    // null unless a padding is given.
    explicit LegacyBytes(int size, char16_t padding = 0) : characters_(size / 2, QChar{padding}) {}
    LegacyBytes(const char *kind, int size) : LegacyBytes{size} { Text(0, QString::fromLatin1(kind)); }

    // Overwrites in place, so what lies behind keeps its offset; offset 48 is character 24. The
    // text must fit before the end, or the record grows.
    LegacyBytes &Text(int offset, const QString &text) {
        characters_.replace(offset / 2, text.size(), text);
        return *this;
    }
    LegacyBytes &Numbers(std::initializer_list<int> offsets) {
        for (const int offset : offsets) Text(offset, QString::number(offset));
        return *this;
    }
    QByteArray Get() const { return {reinterpret_cast<const char *>(characters_.utf16()), characters_.size() * 2}; }

private:
    QString characters_;
};

class LegacyTable {
public:
    LegacyTable(IWorkSpace &workspace, const QString &name) : workspace_{workspace}, name_{u"\"dbo\".\"%1\""_s.arg(name)} {
        Execute(u"CREATE TABLE %1 (BTR_DATEN %2, BTR_DRUCKTEXT %2)"_s.arg(name_, isOnServer ? u"BYTEA"_s : u"BLOB"_s));
    }

    void Add(const QByteArray &record, const QByteArray &drucktexte = {}) {
        // The byte 41 hex becomes '\x41' on the server and X'41' elsewhere.
        const auto literal = [this](const QByteArray &bytes) {
            return (isOnServer ? u"'\\x%1'"_s : u"X'%1'"_s).arg(QString::fromLatin1(bytes.toHex()));
        };
        Execute(u"INSERT INTO %1 VALUES (%2, %3)"_s.arg(name_, literal(record), literal(drucktexte)));
    }
    // Packs the texts as a count, then name, byte length and bytes of each, in the map's order by
    // name; without texts a count of 0 is still stored.
    void Add(const LegacyBytes &record, const std::map<QString, QString> &drucktexte = {}) {
        Z_Archive archive;
        archive.StoreInt32(qint32(drucktexte.size()));
        for (const auto &[name, text] : drucktexte) {
            archive.Store(name);
            const QByteArray bytes = ToBytes(text);
            archive.StoreInt32(qint32(bytes.size()));
            for (const char byte : bytes) archive.StoreUByte(quint8(byte));
        }
        Add(record.Get(), archive.GetBytes());
    }

    static QByteArray ToBytes(const QString &german) {
        Z_MultiLanguageText text;
        text.SetText(u"de"_s, german);
        return text.ToXBlob().Get();
    }

private:
    // ASSERT_TRUE needs a void function and on failure leaves only this one; the caller runs on.
    void Execute(const QString &sql) { ASSERT_TRUE(workspace_.GetStatementExecutor().ExecuteStatement(sql)); }

    // Decides both the column type and the form of the literals, which must match.
    const bool isOnServer = TestWorkSpace::GetPlace() == TestWorkSpace::Server;
    IWorkSpace &workspace_;
    const QString name_;
};
