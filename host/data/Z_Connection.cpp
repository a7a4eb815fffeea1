#include "host/data/Z_Connection.h"

#include <QUrl>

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

std::unique_ptr<Z_Connection> Z_Connection::Open(const QString &database) {
    return IsOnServer(database) ? ZOpenPostgres(database) : ZOpenSqlite(database);
}

QString Z_Connection::GetDisplayName(const QString &database) {
    return IsOnServer(database) ? QUrl{database}.toString(QUrl::RemoveUserInfo | QUrl::RemoveQuery) : database;
}

Z_Statement &Z_Connection::Prepared(const QString &sql) {
    auto &statement = prepared_[sql];
    if (!statement) statement = Prepare(sql);
    return *statement;
}
