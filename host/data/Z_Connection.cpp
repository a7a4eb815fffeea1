#include "Z_Connection.h"

int Z_Statement::Run() {
    const Rewinder rewinder{*this};
    while (Step()) {}
    return GetChangedRows();
}

std::vector<Z_ColumnValue> Z_Statement::FetchValues() {
    const Rewinder rewinder{*this};
    std::vector<Z_ColumnValue> values;
    while (Step()) values.push_back(Read(0));
    return values;
}

const std::vector<int> &Z_Statement::GetPlaces(const Z_DataContainerDef &def) {
    if (!places_.empty() && layoutNumber_ == GetLayoutNumber()) return places_;
    layoutNumber_ = GetLayoutNumber();
    const QStringList names = GetColumnNames();
    places_.clear();
    for (const Z_ColumnDef &column : def.GetColumns()) places_.push_back(int(names.indexOf(column.GetColName())));
    return places_;
}

Z_Statement &Z_Connection::Prepared(const QString &sql) {
    auto &statement = prepared_[sql];
    if (!statement) statement = Prepare(sql);
    return *statement;
}
