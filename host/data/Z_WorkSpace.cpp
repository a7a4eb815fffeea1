/*
 * Carries records between objects and the database under one path, with a session of its own for
 * each thread. Rows are read through Current, a reader and a prepared statement, and a database
 * error leaves as Z_ReadError. Writes run inside Reported and Change, which opens a transaction
 * unless one is open already, and end as false with a report. RegisterTableDefs makes what is
 * missing in the database and fills tables_, from which GetTables, CheckVersions and GetMaxModDate
 * work. The threads share tables_, so mutex_ guards it.
 */
#include "host/data/Z_WorkSpace.h"

#include "host/base/Z_LanguageSettings.h"
#include "host/base/Z_Resource.h"
#include "host/data/Session.h"
#include "host/data/SqlTexts.h"
#include "host/data/Z_DBConfig.h"

#include <numeric>

namespace {

const QString tableVersion = u"TABLE_VERSION_"_s, editModeHolder = u"EDIT_MODE_HOLDER"_s;

// Between these functions a failed call travels as an exception. To the outside a read throws, and a write ends as false
// and a report.
template <class Action> auto Reading(const Z_DataContainerDef &def, Action action) {
    // Only a DatabaseError is reworded; whatever else the action throws goes on as it is.
    try {
        return action();
    } catch (const DatabaseError &error) {
        throw Z_ReadError{EvaluateString(ZGetText(u"ZST_MSG_LESEFEHLER"_s), ZGetText(def.GetTableName())) + u' ' +
                          QString::fromUtf8(error.what())};
    }
}

// Writes read as well.
template <class Action> bool Reported(Action action) {
    try {
        return action();
    } catch (const std::runtime_error &error) {
        // The report goes to the handler that is active at this moment, which is how Open collects
        // the lines for its caller.
        ZGetActiveErrorHandler().AddError(QString::fromUtf8(error.what()));
        return false;
    }
}

// Numbers are not given again. A thread may still hold the session of a workspace that is gone,
// and a new workspace must not find it under its own number.
std::atomic<int> nextNumber{0};

} // namespace

Z_WorkSpace::Z_WorkSpace(QString path) : path_{std::move(path)}, number_{nextNumber++} {}

// Other threads' connections close with their threads.
Z_WorkSpace::~Z_WorkSpace() { Sessions().erase(number_); }

// An empty function is replaced, so that patience can be called without a test.
void Z_WorkSpace::SetPatience(Patience patience) { Session::patience = patience ? std::move(patience) : Session::WaitInSilence; }

std::unordered_map<int, std::unique_ptr<Z_WorkSpace::Session>> &Z_WorkSpace::Sessions() {
    // Being the thread's own, the map needs no lock.
    thread_local std::unordered_map<int, std::unique_ptr<Session>> sessions;
    return sessions;
}

Z_WorkSpace::Session &Z_WorkSpace::Current() {
    // The first use on a thread adds an empty entry and connects. When connecting throws, the
    // entry stays as it was and the next call tries again. An outdated session is destroyed here
    // together with its statements, so don't keep a reference to one across another call of
    // Current.
    auto &session = Sessions()[number_];
    if (!session || session->connection->IsOutdated()) session = std::make_unique<Session>(path_);
    return *session;
}

std::unique_ptr<Z_WorkSpace> Z_WorkSpace::Open(const QString &path, Z_Error &error) {
    std::unique_ptr<Z_WorkSpace> workspace{new Z_WorkSpace{path}};
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    // This is the first use of the database, so a wrong path or a failing server shows here.
    if (Reported([&] { return workspace->RegisterTableDefs({&Z_DBConfig::GetStaticDataContainerDef()}); })) return workspace;
    for (const auto &line : log.GetLines())
        error.AddTailDetailError(u"%1: %2"_s.arg(Z_Connection::GetDisplayName(path), line.text));
    return nullptr;
}

bool Z_WorkSpace::LoadRow(Z_ID zid, IStorable &object) {
    const Z_DataContainerDef &def = object.GetDataContainerDef();
    return Reading(def, [&] {
        Z_Statement &statement = Current().GetReader(def).Prepared(def, RowAction::Load);
        statement.Bind(1, zid.ToInt64());
        // Without a row the object stays as it was and the result is false.
        return statement.Fetch(def, [&](const Z_DataContainer &row) { object.FromDataContainer(row); }) > 0;
    });
}

// Where each statement costs a round trip, one asks for all.
void Z_WorkSpace::LoadRows(const Z_DataContainerDef &def, const Z_Zid_Array &zids, IStorableSequenz &list) {
    // An empty list would become "IN ()", which PostgreSQL refuses.
    if (zids.isEmpty()) return;
    Reading(def, [&] {
        RowConnection &reader = Current().GetReader(def);
        const auto fetch = [&](Z_Statement &statement) {
            statement.Fetch(def, [&](const Z_DataContainer &row) { list.AppendNew().FromDataContainer(row); });
        };
        // Ids 5 and 7 become "IN (5,7)" and cost one round trip instead of two. The rows then come
        // in the order of the database and an id given twice yields one row, while the loop below
        // follows zids. Callers must not rely on either.
        if (reader->IsFar()) {
            QStringList numbers;
            for (const Z_ID zid : zids) numbers << zid.ToString();
            fetch(*reader->Prepare(u"SELECT * FROM %1 WHERE %2 IN (%3)"_s.arg(Qualified(def), def.GetColumns()[0].GetColName(),
                                                                              numbers.join(u','))));
        } else {
            Z_Statement &load = reader.Prepared(def, RowAction::Load);
            for (const Z_ID zid : zids) {
                load.Bind(1, zid.ToInt64());
                fetch(load);
            }
        }
    });
}

bool Z_WorkSpace::LoadFirst(const IStorable &key, IStorable &object) {
    const Z_DataContainerDef &def = key.GetDataContainerDef();
    // A key that selects the whole table finds nothing: the database isn't even asked.
    const Selection selection{key};
    return !selection.isWhole && Reading(def, [&] {
        // The selection's text ends where the sort columns follow. Sorting by the id settles which
        // of several matches is the first.
        Z_Statement &statement =
            Current().GetReader(def)->Prepared(selection.text + def.GetColumns()[0].GetColName() + u" LIMIT 1"_s);
        statement.BindAll(selection.values);
        return statement.Fetch(def, [&](const Z_DataContainer &row) { object.FromDataContainer(row); }) > 0;
    });
}

// Texts come in the order of the client's language, which no database has to know.
void Z_WorkSpace::LoadAll(const IStorable &key, const char *sortColumn, IStorableSequenz &list) {
    const Z_DataContainerDef &def = key.GetDataContainerDef();
    // The id's column gives the prefix: "CFG_ID" without its last two characters and "WERT" make
    // "CFG_WERT".
    const QString &id = def.GetColumns()[0].GetColName(), sortName = id.chopped(2) + QString::fromLatin1(sortColumn);
    const int sortPlace = *sortColumn ? def.FindColumn(sortName) : -1;
    const bool isText = sortPlace >= 0 && def.GetColumns()[size_t(sortPlace)].GetKind() == Z_ColumnDef::Kind::String;
    std::vector<QString> texts;
    Reading(def, [&] {
        const Selection selection{key};
        // The id as second column gives rows with equal values a fixed order.
        Z_Statement &statement = Current().GetReader(def)->Prepared(selection.text + (*sortColumn ? sortName + u',' + id : id));
        statement.BindAll(selection.values);
        return statement.Fetch(def, [&](const Z_DataContainer &row) {
            list.AppendNew().FromDataContainer(row);
            if (!isText) return;
            const auto *const text = std::get_if<QString>(&row.GetValues()[size_t(sortPlace)]);
            texts.push_back(text ? *text : QString{});
        });
    });
    // Also the way out for numbers, times and unsorted lists, for which no texts were collected.
    if (texts.size() < 2) return;
    const auto isBefore = ZGetLanguageSettings().GetComparator();
    if (std::ranges::is_sorted(texts, isBefore)) return;
    // Places are sorted instead of objects: the texts b, c, a give the order 2, 0, 1, each number
    // being the place where the row was read. The sort is stable, so texts that compare as equal
    // stay in the order of the database.
    std::vector<size_t> order(texts.size());
    std::iota(order.begin(), order.end(), size_t{0});
    std::ranges::stable_sort(order, isBefore, [&](size_t place) -> const QString & { return texts[place]; });
    list.Arrange(order);
}

// The visitor runs while the statement is being stepped through. It must not read with the same
// text again, as Prepared would hand it the very statement that is in use.
void Z_WorkSpace::ReadRows(const Z_DataContainerDef &def, const QString &sql, std::span<const Z_ColumnValue> values,
                           const RowVisitor &visit) {
    Reading(def, [&] {
        const auto fetch = [&](Z_Statement &statement) {
            statement.BindAll(values);
            return statement.Fetch(def, visit);
        };
        // Without values it holds them itself, and won't come again.
        if (values.empty()) return fetch(*Current().connection->Prepare(WithoutDialect(sql)));
        return fetch(Current().GetReader(GetTables(sql))->Prepared(sql));
    });
}

Z_DataContainerDefList Z_WorkSpace::GetTables(const QString &sql) {
    const std::lock_guard lock{mutex_};
    Z_DataContainerDefList tables = tables_;
    // Only names written just as Qualified writes them are found. A text with two "dbo" but one
    // table found gives an empty list, also when it names the same table twice.
    tables.removeIf([&](const Z_DataContainerDef *def) { return !sql.contains(Qualified(*def)); });
    // One that is written in another way would be missing among the copies.
    if (sql.count(u"dbo"_s, Qt::CaseInsensitive) > tables.size()) tables.clear();
    return tables;
}

// All checks come before Change, so a refused object neither opens a transaction nor touches the
// database.
bool Z_WorkSpace::Store(const IStorable &object, bool isNew) {
    return Reported([&] {
        const Z_DataContainerDef &def = object.GetDataContainerDef();
        const auto &columns = def.GetColumns();
        if (!object.GetZid().IsValid()) throw DatabaseError{u"%1: a record needs an id"_s.arg(def.GetTableName())};
        // Stored again, a damaged object would replace the data that could not be read.
        if (!object.IsIntact())
            throw DatabaseError{
                EvaluateString(ZGetText(u"ZST_MSG_BESCHAEDIGT"_s), ZGetRecordText(def.GetTableName(), object.GetName()))};

        Z_DataContainer row{def};
        object.ToDataContainer(row);
        auto &values = row.GetValues();
        // These replace what ToDataContainer has just put there, so they must come after it. The
        // object itself keeps its old time and user.
        values[1] = QDateTime::currentMSecsSinceEpoch();
        values[2] = user_.load().ToInt64();
        // A text of 101 characters in a column of 100 is refused, not cut. Other kinds of column
        // have no QString here and are passed over.
        for (size_t i = 0; i < columns.size(); ++i)
            if (const auto *text = std::get_if<QString>(&values[i]); text && text->size() > columns[i].GetWidth())
                throw DatabaseError{u'"' + *text + u"\": "_s +
                                    EvaluateString(ZGetText(u"ZST_MSG_TEXT_ZU_LANG"_s), QString::number(columns[i].GetWidth()))};

        // The configuration table passes 0 as its time, so that its entries don't count as a
        // change of the data. GetMaxModDate leaves its rows out as well.
        const int stored =
            Change([&](Session &session) { return session.Change(def, isNew ? RowAction::Insert : RowAction::Update, values); },
                   &def == &Z_DBConfig::GetStaticDataContainerDef() ? 0 : std::get<qint64>(values[1]));
        // No changed row is not an error to the database, so the reason is told here: the id of an
        // insert was taken, or the row of an update is gone.
        if (stored == 1) return true;
        throw DatabaseError{ZGetRecordText(def.GetTableName(), object.GetName()) + u": "_s +
                            ZGetText(isNew ? u"ZST_MSG_SCHON_DA"_s : u"ROLL_MSG_NICHT_MEHR_DA"_s)};
    });
}

bool Z_WorkSpace::Delete(const IStorable &object) {
    return Reported([&] {
        const Z_DataContainerDef &def = object.GetDataContainerDef();
        const Z_ColumnValue id = object.GetZid().ToInt64();
        // A row that is already gone gives false without a report.
        return Change([&](Session &session) { return session.Change(def, RowAction::Delete, {&id, 1}); }) == 1;
    });
}

// Taken by value, because the time is set in it. Unlike Store, this keeps the user that the row
// brings and checks no widths.
bool Z_WorkSpace::StoreRow(Z_DataContainer row) {
    return Reported([&] {
        auto &values = row.GetValues();
        const auto *const id = std::get_if<qint64>(&values[0]);
        if (!id || !Z_ID{*id}.IsValid()) throw DatabaseError{u"%1: a record needs an id"_s.arg(row.GetTableName())};
        const qint64 now = QDateTime::currentMSecsSinceEpoch();
        values[1] = now;
        return Change([&](Session &session) { return session.Change(row.GetDef(), RowAction::Replace, values); }, now) == 1;
    });
}

int Z_WorkSpace::Change(const std::function<int(Session &)> &action, qint64 time) {
    Session &session = Current();
    // Inside an open transaction the change only joins in: committing, and rolling back after a
    // failure, is left to whoever began it.
    const bool isAlone = session.openTransactions == 0;
    if (isAlone) session.Begin(true);
    else session.CheckWritable();
    try {
        const int count = action(session);
        if (count > 0) session.changeTime = std::max(session.changeTime, time);
        // Within the try block, so that a failing commit is rolled back, too.
        if (isAlone) session.Commit();
        return count;
    } catch (...) {
        if (isAlone) session.Rollback();
        throw;
    }
}

bool Z_WorkSpace::Begin(bool isWriting) {
    // The comma makes true the result once Begin has come back; when it throws, Reported makes it
    // false.
    return Reported([&] { return Current().Begin(isWriting), true; });
}

bool Z_WorkSpace::Commit() {
    return Reported([&] {
        Session &session = Current();
        // Without an open transaction the result is false, but nothing is reported.
        if (session.openTransactions == 0) return false;
        try {
            session.Commit();
        } catch (const DatabaseError &) {
            // Rollback reports its own failure instead of throwing it, so the error of the commit
            // still gets out.
            Rollback();
            throw;
        }
        return true;
    });
}

void Z_WorkSpace::Rollback() {
    Reported([&] {
        Session &session = Current();
        // Nothing happens without an open transaction, so a caller may still call this after a
        // failed Commit.
        if (session.openTransactions > 0) session.Rollback();
        return true;
    });
}

bool Z_WorkSpace::ExecuteStatement(const QString &sql) {
    return Reported([&] {
        Change([&](Session &session) {
            // The text may change any table, so no copy can be relied on afterwards.
            session.copies.Forget();
            return session.connection->Prepare(WithoutDialect(sql))->Run();
        });
        // True also when no row has changed.
        return true;
    });
}

bool Z_WorkSpace::RegisterTableDefs(const Z_DataContainerDefList &defs) {
    {
        // Released before the database is used, because CheckVersions takes the same mutex. Only
        // pointers are kept: the definitions must outlive the workspace, and they stay registered
        // even if the rest fails.
        const std::lock_guard lock{mutex_};
        for (const Z_DataContainerDef *const def : defs)
            if (!tables_.contains(def)) tables_ << def;
    }
    return Reported([&] {
        // Asked for each time: a read may open a changed file anew.
        const auto connection = [this]() -> Z_Connection & { return *Current().connection; };
        QSet<QString> layout = connection().GetLayout();
        const auto isThere = [&](const Z_DataContainerDef *def) { return layout.contains(def->GetTableName()); };
        // Where writing is possible, missing columns and indexes count too. Otherwise nothing
        // could be added, and it is enough that the table is there.
        const auto isWhole = [&](const Z_DataContainerDef *def) {
            return connection().IsWritable() ? TextsForMissing(*def, layout, connection()).isEmpty() : isThere(def);
        };
        // Before anything is changed, and only where there is a table to read the versions from.
        if (layout.contains(Z_DBConfig::GetStaticDataContainerDef().GetTableName())) CheckVersions();
        // The usual case ends here, without a transaction.
        if (std::ranges::all_of(defs, isWhole)) return true;

        Z_Transaction transaction{*this};
        if (!transaction) return false;
        // Asked again: somebody else may just have made them.
        layout = connection().GetLayout();
        for (const Z_DataContainerDef *const def : defs) {
            for (const QString &text : TextsForMissing(*def, layout, connection())) connection().Prepare(text)->RunSoon();
            // layout still shows the state before the statements above, so only a new table gets
            // its version; one that has merely gained columns keeps its entry. The version goes
            // into the configuration table, which therefore has to be made first, as Open does.
            if (!isThere(def) && !SetTableVersion(def->GetTableName(), def->GetVersionNumber())) return false;
        }
        return transaction.Commit();
    });
}

void Z_WorkSpace::CheckVersions() {
    // A table without an entry counts as 0 and passes. A stored "3" against a definition of
    // version 2 throws; "2" passes.
    const QHash<QString, QString> stored = GetConfigs();
    const std::lock_guard lock{mutex_};
    for (const Z_DataContainerDef *const def : std::as_const(tables_))
        if (stored.value(tableVersion + def->GetTableName()).toInt() > def->GetVersionNumber())
            throw DatabaseError{ZGetText(u"ZST_MSG_NEUERE_DATENBANK"_s)};
}

// Not wrapped in Reading: if connecting fails, the DatabaseError itself gets out.
bool Z_WorkSpace::IsWritable() { return Current().connection->IsWritable(); }

bool Z_WorkSpace::HasTable(const QString &tableName) {
    // The layout holds its names in capitals.
    return Reading(Z_DBConfig::GetStaticDataContainerDef(),
                   [&] { return Current().connection->GetLayout().contains(tableName.toUpper()); });
}

// Without an entry toInt gives 0, which makes it version 1.
int Z_WorkSpace::GetTableVersion(const QString &tableName) { return std::max(1, GetConfig(tableVersion + tableName).toInt()); }

bool Z_WorkSpace::SetTableVersion(const QString &tableName, int version) {
    return SetConfig(tableVersion + tableName, QString::number(version));
}

QString Z_WorkSpace::GetConfig(const QString &name) {
    Z_DBConfig key;
    key.SetSchluessel(name);
    const auto entry = LoadObject(key);
    // A missing entry can't be told from one with an empty value.
    return entry ? entry->GetWert() : QString{};
}

QHash<QString, QString> Z_WorkSpace::GetConfigs() {
    QHash<QString, QString> values;
    const auto entries = LoadObjects(Z_DBConfig{});
    for (const Z_DBConfig &entry : *entries) values[entry.GetSchluessel()] = entry.GetWert();
    return values;
}

bool Z_WorkSpace::SetConfig(const QString &name, const QString &value) {
    return Reported([&] {
        Z_DBConfig entry;
        entry.SetSchluessel(name);
        // At this point entry holds only the name and serves as the key. Id and value are set
        // afterwards, or they would take part in the search.
        const auto stored = LoadObject(entry);
        entry.SetZid(stored ? stored->GetZid() : Z_ZidFactory::GetNewZid());
        entry.SetWert(value);
        return stored ? Update(entry) : Insert(entry);
    });
}

std::shared_ptr<Z_Connection> Z_WorkSpace::TakeEditMode(const QString &user, QStringList &others) {
    std::shared_ptr<Z_Connection> holder;
    const bool taken = Reported([&] {
        // A connection of its own, since the edit mode lasts until its connection closes. The
        // caller has to keep the result for as long as it edits.
        holder = Z_Connection::Open(path_);
        if (holder->TakeEditMode()) {
            // Since this program has started a later one may have changed the tables.
            CheckVersions();
            // Written through this thread's session, not through the holder.
            return SetConfig(editModeHolder, user);
        }
        others << GetEditModeHolder() << holder->GetOtherUsers();
        others.removeDuplicates();
        return false;
    });
    // If a step fails after the edit mode was taken, the holder goes out of scope here, and
    // closing it gives the mode back.
    return taken ? holder : nullptr;
}

// Who has taken it last, which doesn't tell whether they still have it.
QString Z_WorkSpace::GetEditModeHolder() { return GetConfig(editModeHolder); }

QDateTime Z_WorkSpace::GetMaxModDate() {
    QStringList texts;
    {
        const std::lock_guard lock{mutex_};
        // One SELECT for each table, joined below into a single statement and so a single round
        // trip.
        for (const auto *def : std::as_const(tables_))
            if (def != &Z_DBConfig::GetStaticDataContainerDef())
                texts << u"SELECT MAX(%1) FROM %2"_s.arg(def->GetColumns()[1].GetColName(), Qualified(*def));
    }
    qint64 latest = 0;
    Reading(Z_DBConfig::GetStaticDataContainerDef(), [&] {
        if (texts.isEmpty()) return;
        // An empty table answers with null, which get_if passes over.
        for (const Z_ColumnValue &value : Current().connection->Prepared(texts.join(u" UNION ALL "_s)).FetchValues())
            if (const auto *time = std::get_if<qint64>(&value)) latest = std::max(latest, *time);
    });
    // Without any dated row the result is an invalid time, whatever the entry for the last change
    // says.
    if (latest == 0) return {};
    // Deletions leave no row behind that could tell.
    Z_DBConfig key;
    key.SetSchluessel(Session::lastChange);
    const auto change = LoadObject(key);
    // Without that entry an invalid QDateTime takes part, which counts as earlier than any valid
    // one.
    return std::max(QDateTime::fromMSecsSinceEpoch(latest), change ? change->GetModDate() : QDateTime{});
}
