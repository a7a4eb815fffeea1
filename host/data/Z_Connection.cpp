/*
 * Does what all kinds of database have in common: it runs statements to their end, matches a
 * table's columns with those of the answer and chooses the driver by the address. The drivers
 * supply Step, Read and Rewind. Each run ends with a rewind, also when it throws, so that a
 * prepared statement can be used again.
 */
#include "host/data/Z_Connection.h"

#include "host/base/Z_Resource.h"

#include <QFileInfo>
#include <QRegularExpression>

namespace {

// Somebody has meant a server. As the name of a file it needs "./" before it.
bool IsMistypedAddress(const QString &database) {
    static const QRegularExpression address{
        u"^\\s*([\\w+.-]+:/|postgres\\w*:|(host|hostaddr|port|dbname|user|password|service)\\s*=)"_s,
        QRegularExpression::CaseInsensitiveOption};
    return !Z_Connection::IsOnServer(database) && address.match(database).hasMatch();
}

} // namespace

int Z_Statement::Run() {
    const Rewinder rewinder{*this};
    while (Step()) {}
    // Read before the rewinder's destructor resets the statement.
    return GetChangedRows();
}

std::vector<Z_ColumnValue> Z_Statement::FetchValues() {
    const Rewinder rewinder{*this};
    std::vector<Z_ColumnValue> values;
    while (Step()) values.push_back(Read(0));
    return values;
}

QStringList Z_Statement::FetchTexts() {
    QStringList texts;
    // std::get throws for anything but a text, null included.
    for (const Z_ColumnValue &value : FetchValues()) texts << std::get<QString>(value);
    return texts;
}

const std::vector<int> &Z_Statement::GetPlaces(const Z_DataContainerDef &def) {
    // def is not compared: a statement must always be fetched with the same definition.
    if (!places_.empty() && layoutNumber_ == GetLayoutNumber()) return places_;
    layoutNumber_ = GetLayoutNumber();
    const QStringList names = GetColumnNames();
    places_.clear();
    for (const Z_ColumnDef &column : def.GetColumns()) places_.push_back(int(names.indexOf(column.GetColName())));
    return places_;
}

std::unique_ptr<Z_Connection> Z_Connection::Open(const QString &database) {
    if (IsMistypedAddress(database)) throw DatabaseError{ZGetText(u"ZST_MSG_ADRESSE_UNGUELTIG"_s)};
    if (IsOnServer(database)) return ZOpenPostgres(database);
    if (!QFileInfo{QFileInfo{database}.absolutePath()}.isDir()) throw DatabaseError{ZGetText(u"ZST_MSG_ORDNER_FEHLT"_s)};
    return ZOpenSqlite(database);
}

QString Z_Connection::GetDisplayName(const QString &database) {
    if (!IsOnServer(database) && !IsMistypedAddress(database)) return database;
    static const QRegularExpression secrets{u"(?<=//).*@|\\?.*|\\bpassword\\s*=.*"_s, QRegularExpression::CaseInsensitiveOption};
    return QString{database}.remove(secrets);
}

Z_Statement &Z_Connection::Prepared(const QString &sql) {
    auto &statement = prepared_[sql];
    // When Prepare throws, the entry stays empty and the next call tries again.
    if (!statement) statement = Prepare(sql);
    return *statement;
}
