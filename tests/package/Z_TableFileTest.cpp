#include "host/package/Z_TableFile.h"

#include "host/data/IWorkSpace.h"

#include <gtest/gtest.h>

namespace {

using Kind = Z_ColumnDef::Kind;
using Values = std::vector<Z_ColumnValue>;

const Z_DataContainerDef table{
    u"TEST"_s,
    1,
    {{u"T_ID"_s, Kind::Id}, {u"T_PREIS"_s, Kind::Double}, {u"T_NAME"_s, Kind::String, 5}, {u"T_BLOB"_s, Kind::Blob}}};

QByteArray Pack(const std::vector<Values> &rows) {
    Z_TableFile file{table};
    Z_DataContainer row{table};
    for (const Values &values : rows) {
        row.GetValues() = values;
        file.AddRow(row);
    }
    return file.GetContent();
}

std::vector<Values> Read(const QByteArray &content, const Z_DataContainerDef &def, size_t atMost = 100) {
    std::vector<Values> rows;
    const bool complete = Z_TableFile::Read(content, def, [&](const Z_DataContainer &row) {
        rows.push_back(row.GetValues());
        return rows.size() < atMost;
    });
    EXPECT_EQ(complete, rows.size() < atMost);
    return rows;
}

} // namespace

TEST(TableFile, RowsStayAsTheyAre) {
    const std::vector<Values> rows{{qint64{1}, 2.5, u"Größe\n"_s, QByteArray{"\0\xff", 2}},
                                   {qint64{-1}, {}, u""_s, QByteArray{}}};
    EXPECT_EQ(Read(Pack(rows), table), rows);
    EXPECT_EQ(Read(Pack(rows), table, 1).size(), 1u);
    EXPECT_TRUE(Read(Pack({}), table).empty());
}

// As older databases hold them.
TEST(TableFile, WholeNumbersAndTextsFitTheirColumns) {
    EXPECT_EQ(Read(Pack({{qint64{1}, qint64{12}, u"A"_s, u"ß"_s}}), table),
              (std::vector<Values>{{qint64{1}, 12.0, u"A"_s, QByteArray{"ß"}}}));
}

// Another version of the program has other columns.
TEST(TableFile, ColumnsTravelByName) {
    const Z_DataContainerDef other{
        u"TEST"_s, 2, {{u"T_ID"_s, Kind::Id}, {u"T_NEU"_s, Kind::Id}, {u"T_NAME"_s, Kind::String}, {u"T_PREIS"_s, Kind::Int32}}};
    EXPECT_EQ(Read(Pack({{qint64{1}, 2.5, u"A"_s, QByteArray{"x"}}}), other), (std::vector<Values>{{qint64{1}, {}, u"A"_s, {}}}));
}

TEST(TableFile, ADamagedFileGivesNoRow) {
    const QByteArray content = Pack({{qint64{1}, 2.5, u"A"_s, QByteArray{"x"}}, {qint64{2}, {}, {}, {}}});
    const auto take = [](const Z_DataContainer &) { return ADD_FAILURE(), true; };
    for (qsizetype i = 0; i < content.size(); ++i) {
        QByteArray damaged = content;
        damaged[i] = char(damaged[i] ^ 1);
        EXPECT_THROW(Z_TableFile::Read(damaged, table, take), Z_ReadError);
        EXPECT_THROW(Z_TableFile::Read(content.left(i), table, take), Z_ReadError);
    }
    EXPECT_THROW(Z_TableFile::Read(content, {u"OTHER"_s, 1, table.GetColumns()}, take), Z_ReadError);
}
