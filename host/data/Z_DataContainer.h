// The definition of a table and one row of it, in the form that travels between objects and the database.
#pragma once

#include "host/base/X_Value.h"
#include "host/base/Z_LStringW.h"

#include <variant>
#include <vector>

class Z_ColumnDef {
public:
    enum class Kind { Id, Int32, Double, String, DateTime, Blob };

    Z_ColumnDef(QString name, Kind kind, int width = 0, bool allowsNull = true)
        : name_{std::move(name)}, kind_{kind}, width_{width}, allowsNull_{allowsNull} {}

    const QString &GetColName() const { return name_; }
    Kind GetKind() const { return kind_; }
    // Characters that a text may have.
    int GetWidth() const { return width_; }
    bool AllowsNull() const { return allowsNull_; }

private:
    QString name_;
    Kind kind_;
    int width_;
    bool allowsNull_;
};

class Z_DataContainerDef {
public:
    Z_DataContainerDef(QString tableName, int versionNumber, std::vector<Z_ColumnDef> columns)
        : tableName_{std::move(tableName)}, versionNumber_{versionNumber}, columns_{std::move(columns)} {}

    const QString &GetTableName() const { return tableName_; }
    int GetVersionNumber() const { return versionNumber_; }
    // The record id, the time and the user of the last change come first.
    const std::vector<Z_ColumnDef> &GetColumns() const { return columns_; }
    // -1 when there is none.
    int FindColumn(QStringView name) const {
        for (size_t i = 0; i < columns_.size(); ++i)
            if (columns_[i].GetColName() == name) return int(i);
        return -1;
    }

private:
    QString tableName_;
    int versionNumber_;
    std::vector<Z_ColumnDef> columns_;
};

using Z_DataContainerDefList = QList<const Z_DataContainerDef *>;

// Nothing, a whole number (record ids, numbers and times), a number, a text or bytes.
using Z_ColumnValue = std::variant<std::monostate, qint64, double, QString, QByteArray>;

class Z_DataContainer {
public:
    explicit Z_DataContainer(const Z_DataContainerDef &def) : def_{&def}, values_(def.GetColumns().size()) {}

    const Z_DataContainerDef &GetDef() const { return *def_; }
    const QString &GetTableName() const { return def_->GetTableName(); }

    // In the order of the definition's columns.
    std::vector<Z_ColumnValue> &GetValues() { return values_; }
    const std::vector<Z_ColumnValue> &GetValues() const { return values_; }

private:
    const Z_DataContainerDef *def_;
    std::vector<Z_ColumnValue> values_;
};
