/*
 * Writes the rows of a table as a Qt data stream with a hash in front, and reads them back by
 * column name. The constructor writes the names of the table and its columns, AddRow appends bare
 * values, and GetContent adds the hash. Read checks hash and names first, then finds the place of
 * each stored column in the present definition and hands the rows to the callback one by one.
 */
#include "host/package/Z_TableFile.h"

#include "host/data/IWorkSpace.h"

#include <QCryptographicHash>

namespace {

// Part of the format: writer and reader must set the same one, whichever Qt they run with.
constexpr auto streamVersion = QDataStream::Qt_6_4;

// Stands before the rows: the checksums of a cabinet overlook too much.
constexpr auto algorithm = QCryptographicHash::Blake2b_256;

// As the column holds it. What does not fit reads as nothing, as it does for the objects.
Z_ColumnValue Fit(Z_ColumnValue value, Z_ColumnDef::Kind kind) {
    const auto keep = [&]<class T>(const T *content) { return content ? std::move(value) : Z_ColumnValue{}; };
    // A whole 3 becomes 3.0 in a Double column, but 3.5 in a column of whole numbers becomes empty
    // instead of being rounded.
    switch (kind) {
    case Z_ColumnDef::Kind::Double:
        // Older databases declare some numbers so that whole ones come without a fraction.
        if (const auto *const whole = std::get_if<qint64>(&value)) return double(*whole);
        return keep(std::get_if<double>(&value));
    case Z_ColumnDef::Kind::String: return keep(std::get_if<QString>(&value));
    case Z_ColumnDef::Kind::Blob:
        if (const auto *const text = std::get_if<QString>(&value)) return text->toUtf8();
        return keep(std::get_if<QByteArray>(&value));
    default: return keep(std::get_if<qint64>(&value));
    }
}

// The index is the one AddRow took from the variant, so these cases must follow the order of the
// types in Z_ColumnValue.
Z_ColumnValue ReadValue(QDataStream &stream) {
    const auto as = [&](auto value) {
        stream >> value;
        return Z_ColumnValue{std::move(value)};
    };
    quint8 index = 0;
    stream >> index;
    switch (index) {
    case 1: return as(qint64{});
    case 2: return as(0.0);
    case 3: return as(QString{});
    case 4: return as(QByteArray{});
    // For an empty value AddRow writes the index alone, so nothing more may be read.
    default: return {};
    }
}

} // namespace

Z_TableFile::Z_TableFile(const Z_DataContainerDef &def) {
    stream_.setVersion(streamVersion);
    QStringList names;
    for (const Z_ColumnDef &column : def.GetColumns()) names << column.GetColName();
    stream_ << def.GetTableName() << names;
}

// Nothing in the stream separates rows or names a value's column. The row must therefore have the
// columns of the constructor's definition, in the same order.
void Z_TableFile::AddRow(const Z_DataContainer &row) {
    for (const Z_ColumnValue &value : row.GetValues()) {
        stream_ << quint8(value.index());
        std::visit(
            [this](const auto &content) {
                if constexpr (!std::same_as<std::remove_cvref_t<decltype(content)>, std::monostate>) stream_ << content;
            },
            value);
    }
}

QByteArray Z_TableFile::GetContent() const { return QCryptographicHash::hash(rows_, algorithm) + rows_; }

bool Z_TableFile::Read(const QByteArray &content, const Z_DataContainerDef &def,
                       const std::function<bool(const Z_DataContainer &)> &take) {
    const int hashLength = QCryptographicHash::hashLength(algorithm);
    const QByteArray rows = content.mid(hashLength);
    QDataStream stream{rows};
    stream.setVersion(streamVersion);
    QString tableName;
    QStringList names;
    stream >> tableName >> names;
    // The names were read before this check but are used only after it. Without any names the loop
    // below would take nothing from the stream and might never reach its end.
    if (QCryptographicHash::hash(rows, algorithm) != content.left(hashLength) || tableName != def.GetTableName() ||
        names.isEmpty())
        throw Z_ReadError{u"%1: damaged data"_s.arg(def.GetTableName())};

    std::vector<int> places;
    for (const QString &name : names) places.push_back(def.FindColumn(name));
    // One row serves for the whole file, so the callback must copy what it wants to keep.
    Z_DataContainer row{def};
    while (!stream.atEnd()) {
        for (const int place : places) {
            Z_ColumnValue value = ReadValue(stream);
            // Skipped only after reading, or the next column would begin in the middle of this
            // value.
            if (place < 0) continue;
            row.GetValues()[size_t(place)] = Fit(std::move(value), def.GetColumns()[size_t(place)].GetKind());
        }
        if (!take(row)) return false;
    }
    return true;
}
