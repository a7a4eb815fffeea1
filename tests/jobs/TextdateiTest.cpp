#include "Sarvelin/jobs/Textdatei.h"

#include "host/base/Z_Error.h"
#include "host/base/Z_Resource.h"

#include <QTemporaryDir>

#include <gtest/gtest.h>

namespace {

class TextdateiTest : public testing::Test {
protected:
    void Fill(const QByteArray &bytes) const {
        QFile file{path};
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(bytes);
    }
    // A row a line, with bars between the fields.
    QString Read() const {
        QStringList rows;
        const bool read = ReadTextdatei(path, [&](const QStringList &felder) { return rows << felder.join(u'|'), true; });
        return read ? rows.join(u'\n') : u"unreadable"_s;
    }

    QTemporaryDir folder;
    const QString path = folder.filePath(u"texte.txt"_s);
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
};

} // namespace

TEST_F(TextdateiTest, ReadsWhatSpreadsheetsSave) {
    const std::pair<QByteArray, QString> files[]{
        {"K\tMaß\r\n", u"K|Maß"_s},
        {"\xef\xbb\xbfK\tMaß\n", u"K|Maß"_s},
        // Unicode text, and text of older systems.
        {QByteArray{"\xff\xfe"
                    "K\0\t\0\xdf\0\n\0",
                    10},
         u"K|ß"_s},
        {"K\t\x84Ma\xdf\x93 5 \x80\n", u"K|„Maß“ 5 €"_s},
        // Blanks around a field go, but for the last one; behind a tab at the end there is an empty one.
        {" a \t\t b \nc\t\n\nd", u"a|| b \nc|\n\nd"_s},
        // Quotes around a field that holds them or line breaks; others belong to the text.
        {"K\t\"a \"\"b\"\" c\nd\"\te\n", u"K|a \"b\" c\nd|e"_s},
        {"\"a\" b\t5\"\t\"c\n\"d\n", u"\"a\" b|5\"|\"c\n\"d"_s},
        {"K\t\"a\nb\tc\"\td\n", u"K|\"a\nb|c\"|d"_s},
        // Without tabs in the first line.
        {"K;Ma\xdf, \x80\n\"a;\tb\";7,90\n", u"K|Maß, €\na;\tb|7,90"_s},
        {"\"K; \"\"A\"\"\",B\na;b,\"7,90\"\n", u"K; \"A\"|B\na;b|7,90"_s}};
    for (const auto &[bytes, rows] : files) {
        Fill(bytes);
        EXPECT_EQ(Read(), rows) << bytes.toStdString();
    }
    EXPECT_FALSE(log.HasErrors());
}

TEST_F(TextdateiTest, WritesWhatItReads) {
    TextdateiWriter writer{path};
    writer.Write({u"Schlüssel"_s, u"\"Premium\""_s, u"5\""_s});
    writer.Write({u"a\tb"_s, u"c\r\nd\ne"_s, u"f"_s});
    writer.Write({u"8 x 52, weich"_s, u"a; b"_s, u"7,90 €"_s});
    EXPECT_FALSE(QFile::exists(path));
    EXPECT_TRUE(writer.Commit());
    EXPECT_EQ(Read(), u"Schlüssel|\"Premium\"|5\"\na b|c d e|f\n8 x 52, weich|a; b|7,90 €"_s);
    // Spreadsheets know the encoding by its mark, and take commas and semicolons for separators, too.
    QFile file{path};
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    const QByteArray bytes = file.readAll();
    EXPECT_TRUE(bytes.startsWith("\xef\xbb\xbfSchl"));
    EXPECT_TRUE(bytes.endsWith("\r\n\"8 x 52, weich\"\t\"a; b\"\t\"7,90 €\"\r\n"));
}

TEST_F(TextdateiTest, SaysWhichFileItCanNotUse) {
    EXPECT_EQ(Read(), u"unreadable"_s);
    TextdateiWriter writer{folder.filePath(u"nowhere/texte.txt"_s)};
    EXPECT_FALSE(writer.IsOpen());
    EXPECT_FALSE(writer.Commit());
    const auto encoding = [](int line) { return EvaluateString(ZGetText("ZST_TEXTDATEI_KODIERUNG"), QString::number(line)); };
    const QString withoutTabs = ZGetText("ZST_TEXTDATEI_OHNE_TABULATOR");
    const std::pair<QByteArray, QString> files[]{// They promise UTF-8.
                                                 {"\xef\xbb\xbfK\tMa\xdf\n", encoding(1)},
                                                 {"\xef\xbb\xbfK\t1\nMa\xc3", encoding(2)},
                                                 // One foreign letter among others.
                                                 {"K\tMaß\nMa\xdf\tMaß\n", encoding(2)},
                                                 {"K\t„a“\nMa\xdf\t1\n", encoding(2)},
                                                 // From a Mac.
                                                 {"K\tMa\xa7\rK\t1\r", encoding(1)},
                                                 {"\"K, Maß;\"\nMaß\t1;2,3\n", withoutTabs},
                                                 {"", withoutTabs}};
    for (const auto &[bytes, reason] : files) {
        Fill(bytes);
        EXPECT_EQ(Read(), u"unreadable"_s) << bytes.toStdString();
        EXPECT_EQ(log.GetLines().back().text, path + u": "_s + reason);
    }
    for (const auto &line : log.GetLines()) EXPECT_TRUE(line.text.contains(u"texte.txt: "_s)) << line.text.toStdString();
}
