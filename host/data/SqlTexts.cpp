/*
 * Builds SQL from a table's definition: statements for single rows, those that add what a database
 * lacks, and the search by a key object. All of it rests on the order of the columns. The first is
 * the record id and primary key, and in the row statements column n is bound to place ?n. Texts
 * are only made here; others prepare and run them.
 */
#include "host/data/SqlTexts.h"

#include <QRegularExpression>

#include <map>

namespace {

// The columns of each index, by its name: every reference is looked up from its other end, objects by their short name within
// their manufacturer and over all.
std::map<QString, QString> IndexesOf(const Z_DataContainerDef &def) {
    const auto &columns = def.GetColumns();
    // The prefix is the id's name without its last two letters: CFG_ID leads to
    // CFG_KURZBEZEICHNUNG.
    const QString shortName = columns[0].GetColName().chopped(2) + u"KURZBEZEICHNUNG"_s;
    const bool hasShortName = def.FindColumn(shortName) >= 0;
    std::map<QString, QString> indexes;
    const auto add = [&](const QString &column, const QString &then = {}) { indexes[u"I_"_s + column] = column + then; };
    add(columns[1].GetColName());
    // The primary key needs no index and column 1 has its own by now. Only a reference right at
    // place 3 is joined with the short name.
    for (size_t i = 3; i < columns.size(); ++i)
        if (columns[i].GetKind() == Z_ColumnDef::Kind::Id)
            add(columns[i].GetColName(), i == 3 && hasShortName ? u',' + shortName : QString{});
    // The joined index begins with the reference, so it is no help when the short name alone is
    // searched.
    if (hasShortName) add(shortName);
    return indexes;
}

} // namespace

QString TextOf(const Z_DataContainerDef &def, RowAction action) {
    QStringList names, places, changes;
    for (const Z_ColumnDef &column : def.GetColumns()) {
        names << column.GetColName();
        // Numbered places let one binding in column order serve each action: with columns A, B, C
        // an update reads SET B=?2,C=?3 WHERE A=?1.
        places << u"?%1"_s.arg(names.size());
        changes << names.back() + u'=' + places.back();
    }
    const QString table = Qualified(def);
    switch (action) {
    case RowAction::Load: return u"SELECT * FROM %1 WHERE %2"_s.arg(table, changes[0]);
    // A record that is there already is no failed statement: some databases would give up the transaction with it.
    case RowAction::Insert:
        return u"INSERT INTO %1 (%2) VALUES (%3) ON CONFLICT DO NOTHING"_s.arg(table, names.join(u','), places.join(u','));
    case RowAction::Update: return u"UPDATE %1 SET %2 WHERE %3"_s.arg(table, changes.mid(1).join(u','), changes[0]);
    case RowAction::Replace:
        return u"INSERT INTO %1 (%2) VALUES (%3) ON CONFLICT (%4) DO UPDATE SET %5"_s.arg(
            table, names.join(u','), places.join(u','), names[0], changes.mid(1).join(u','));
    case RowAction::Delete: return u"DELETE FROM %1 WHERE %2"_s.arg(table, changes[0]);
    }
    return {};
}

QString WithoutDialect(QString sql) {
    static const QRegularExpression truncate{u"^\\s*TRUNCATE\\s+TABLE\\b"_s, QRegularExpression::CaseInsensitiveOption};
    // N'rot' after an equals sign, blank, bracket or comma becomes 'rot'; the last letter of 'MAN'
    // stays, as a letter stands before it.
    static const QRegularExpression wideText{u"(?<=[=\\s(,])N(?=')"_s};
    return sql.replace(truncate, u"DELETE FROM"_s).replace(wideText, QString{});
}

QStringList TextsForMissing(const Z_DataContainerDef &def, const QSet<QString> &layout, const Z_Connection &connection) {
    const QString &table = def.GetTableName();
    const bool isNew = !layout.contains(table);
    // The layout holds TABLE, TABLE/COLUMN and TABLE/INDEX. Names are compared exactly, and an
    // index by its name alone: other columns under an old name change nothing.
    const auto isMissing = [&](const QString &name) { return !layout.contains(table + u'/' + name); };
    QStringList texts, lines;
    for (const Z_ColumnDef &column : def.GetColumns()) {
        const QString line = column.GetColName() + u' ' + connection.GetTypeName(column.GetKind());
        const QString rule = lines.isEmpty() ? u" PRIMARY KEY"_s : column.AllowsNull() ? QString{} : u" NOT NULL"_s;
        // A later column goes without its rule, since rows that exist have no value for it and NOT
        // NULL would be refused.
        if (isNew) lines << line + rule;
        else if (isMissing(column.GetColName())) texts << u"ALTER TABLE %1 ADD COLUMN %2"_s.arg(Qualified(def), line);
    }
    // Has to come before the indexes; TableCopies::Fill relies on it being the first text.
    if (isNew) texts << u"CREATE TABLE %1 (%2)"_s.arg(Qualified(def), lines.join(u", "_s));
    for (const auto &[name, columns] : IndexesOf(def))
        if (isMissing(name)) texts << connection.GetIndexText(name, table, columns);
    return texts;
}

Selection::Selection(const IStorable &key) : row{key.GetDataContainerDef()} {
    const auto &columns = row.GetDef().GetColumns();
    key.ToDataContainer(row);
    QStringList conditions;
    for (size_t i = 0; i < columns.size(); ++i) {
        const Z_ColumnValue &value = row.GetValues()[i];
        // Nobody searches by bytes; an object always has some.
        if (value.index() == 0 || columns[i].GetKind() == Z_ColumnDef::Kind::Blob) continue;
        // Zero in the object's own id means that it isn't set. In a reference it asks for rows
        // that refer to nothing, stored as NULL or as 0.
        if (columns[i].GetKind() == Z_ColumnDef::Kind::Id && std::get<qint64>(value) == 0) {
            if (i > 0) conditions << u"(%1 IS NULL OR %1=0)"_s.arg(columns[i].GetColName());
            continue;
        }
        values.push_back(value);
        // Counts bound values, not columns: the condition for an empty reference takes no place,
        // so a short name after it still gets ?1.
        conditions << u"%1=?%2"_s.arg(columns[i].GetColName()).arg(values.size());
        // The record id settles the search, whatever else is set.
        if (i == 0) break;
    }
    text = u"SELECT * FROM "_s + Qualified(row.GetDef());
    if (!conditions.isEmpty()) text += u" WHERE "_s + conditions.join(u" AND "_s);
    // Left open on purpose: whoever uses the text must append the columns to sort by.
    text += u" ORDER BY "_s;
    isWhole = conditions.isEmpty();
}
