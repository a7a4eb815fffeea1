// The SQL statements that are made from the definition of a table.
#pragma once

#include "host/data/IStorable.h"
#include "host/data/Z_Connection.h"

enum class RowAction { Load, Insert, Update, Replace, Delete };

inline QString Qualified(const Z_DataContainerDef &def) { return QualifiedName(def.GetTableName()); }
// Takes the values of a row in the order of its columns; to load or to delete it the first one alone.
QString TextOf(const Z_DataContainerDef &def, RowAction action);
// A statement of the module without the two forms that databases don't know, or take too seriously.
QString WithoutDialect(QString sql);
// The statements that make what the database with this layout lacks of a table: all of it, or later columns and indexes.
QStringList TextsForMissing(const Z_DataContainerDef &def, const QSet<QString> &layout, const Z_Connection &connection);

// The statement for all that match a key object, up to the columns that it sorts by, and its values.
struct Selection {
    explicit Selection(const IStorable &key);

    Z_DataContainer row;
    QString text;
    std::vector<Z_ColumnValue> values;
    // No column was set.
    bool isWhole;
};
