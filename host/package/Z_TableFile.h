// The rows of a table as a file. They travel as they stand and by the names of their columns, so that a database of any
// kind and version reads what another one has written.
//
//     Z_TableFile file{def};
//     workspace.ReadRows(def, sql, {}, [&](const Z_DataContainer &row) { file.AddRow(row); });
#pragma once

#include "host/data/Z_DataContainer.h"

#include <QDataStream>
#include <QIODevice>

#include <functional>

class Z_TableFile {
public:
    explicit Z_TableFile(const Z_DataContainerDef &def);
    Z_TableFile(const Z_TableFile &) = delete;

    void AddRow(const Z_DataContainer &row);
    QByteArray GetContent() const;

    // Hands out every row: columns that the table doesn't know are passed over, missing ones are empty. False as soon as a
    // row is refused. Another table's file and a damaged one throw a Z_ReadError before the first row.
    static bool Read(const QByteArray &content, const Z_DataContainerDef &def,
                     const std::function<bool(const Z_DataContainer &)> &take);

private:
    QByteArray rows_;
    QDataStream stream_{&rows_, QIODevice::WriteOnly};
};
