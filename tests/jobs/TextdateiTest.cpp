#include "Sarvelin/jobs/Textdatei.h"

#include "host/base/Z_Error.h"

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
        {"", u""_s},
        {"K\tMaß\r\n", u"K|Maß"_s},
        {"\xef\xbb\xbfK\tMaß\n", u"K|Maß"_s},
        // Unicode text, and text of older systems.
        {QByteArray{"\xff\xfe"
                    "K\0\t\0\xdf\0\n\0",
                    10},
         u"K|ß"_s},
        {"K\tMa\xdf 5 \x80\n", u"K|Maß 5 €"_s},
        // Blanks around a field go, but for the last one; behind a tab at the end there is no field.
        {" a \t\t b \nc\t\n\nd", u"a|| b \nc\n\nd"_s},
        // Quotes around a field that holds them, tabs or line breaks; others belong to the text.
        {"\"a \"\"b\"\"\tc\nd\"\te\n", u"a \"b\"\tc\nd|e"_s},
        {"\"a\" b\t5\"\t\"c\n\"d\n", u"\"a\" b|5\"|\"c\n\"d"_s}};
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
    EXPECT_FALSE(QFile::exists(path));
    EXPECT_TRUE(writer.Commit());
    EXPECT_EQ(Read(), u"Schlüssel|\"Premium\"|5\"\na b|c d e|f"_s);
}

TEST_F(TextdateiTest, SaysWhichFileItCanNotUse) {
    EXPECT_EQ(Read(), u"unreadable"_s);
    // It promises UTF-8.
    Fill("\xef\xbb\xbfK\tMa\xdf\n");
    EXPECT_EQ(Read(), u"unreadable"_s);
    TextdateiWriter writer{folder.filePath(u"nowhere/texte.txt"_s)};
    EXPECT_FALSE(writer.IsOpen());
    EXPECT_FALSE(writer.Commit());
    const auto lines = log.GetLines();
    ASSERT_EQ(lines.size(), 3u);
    for (const auto &line : lines) EXPECT_TRUE(line.text.contains(u"texte.txt: "_s)) << line.text.toStdString();
}
