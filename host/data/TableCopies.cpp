/*
 * Counts the questions about each table and, once copying pays, loads the table into one SQLite
 * database in memory. GetReader counts and may fill; Find only looks. Forget drops counts and
 * copies alike, and a reader handed out from memory before is then gone.
 */
#include "host/data/TableCopies.h"

namespace {

// So many questions about a table are nobody's job yet.
constexpr int few = 4;
// What arrives in the time of one round trip to the server.
constexpr qint64 bytesAWay = 100'000;

} // namespace

Z_Statement &RowConnection::Prepared(const Z_DataContainerDef &def, RowAction action) {
    // The key is the definition's address, so it must outlive this connection. If preparing
    // throws, the entry stays null and the next call tries again.
    Z_Statement *&statement = statements_[{&def, action}];
    if (!statement) statement = &connection_->Prepared(TextOf(def, action));
    return *statement;
}

RowConnection &TableCopies::GetReader(std::span<const Z_DataContainerDef *const> tables, RowConnection &server) {
    // Stops at the first table that isn't whole; those behind it aren't counted for this question.
    const bool areWhole = !tables.empty() && std::ranges::all_of(tables, [&](const auto *def) { return IsWhole(*def, *server); });
    return areWhole ? *memory_ : server;
}

RowConnection *TableCopies::Find(const Z_DataContainerDef &def) {
    const auto copy = copies_.find(&def);
    return copy != copies_.end() && copy->second.isWhole ? memory_.get() : nullptr;
}

void TableCopies::Forget() {
    copies_.clear();
    memory_.reset();
}

bool TableCopies::IsWhole(const Z_DataContainerDef &def, Z_Connection &server) {
    Copy &copy = copies_[&def];
    if (copy.isWhole) return true;
    if (++copy.questions == few) copy.size = server.GetSize(def.GetTableName());
    // Up to 400,000 bytes the fourth question copies the table; with 1,000,000 it is the tenth.
    if (copy.questions < few || copy.questions * bytesAWay < copy.size) return false;
    Fill(def, server);
    return copy.isWhole = true;
}

void TableCopies::Fill(const Z_DataContainerDef &def, Z_Connection &server) {
    if (!memory_) memory_ = std::make_unique<RowConnection>(ZOpenSqlite(u":memory:"_s));
    RowConnection &memory = *memory_;
    memory->BeginWriting();
    const QStringList texts = TextsForMissing(def, {}, *memory);
    // The table must exist before the insert into it can be prepared.
    memory->Prepare(texts[0])->Run();
    Z_Statement &insert = memory.Prepared(def, RowAction::Insert);
    server.Prepare(u"SELECT * FROM "_s + Qualified(def))->Fetch(def, [&](const Z_DataContainer &row) {
        insert.BindAll(row.GetValues());
        insert.Run();
    });
    // The indexes, which are made faster when the rows are there.
    for (const QString &text : texts.mid(1)) memory->Prepare(text)->Run();
    memory->Commit();
}
