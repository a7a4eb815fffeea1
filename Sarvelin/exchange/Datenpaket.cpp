/*
 * Writes the module's tables into a package and reads such a package back, each as a worker's job.
 * Creating puts a description and one file per table, all read under one snapshot, into a cabinet
 * and saves it. For importing, Confirm shows the user what would be replaced and remembers those
 * names; DoWork looks again inside its transaction, then deletes and stores table by table. A
 * package of chosen manufacturers names its wooden slats without carrying them, so its systems are
 * pointed to slats of this database.
 */
#include "Sarvelin/exchange/Datenpaket.h"

#include "Sarvelin/model/References.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/model/Z_ZSarvelinBoFactory.h"
#include "Sarvelin/usecases/Z_Uc_RollladenleistenHolz.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/base/Z_MessageBox.h"
#include "host/data/ObjectCache.h"
#include "host/data/Z_DBConfig.h"
#include "host/exchange/Z_XMLDOMDocument.h"
#include "host/package/Z_TableFile.h"

#include <cmath>
#include <ranges>

namespace {

// Written into each package and compared on import, where any other number is refused, older or
// newer.
constexpr qint16 packageVersion = 3;

// The wooden slats belong to no single manufacturer. Their table is therefore neither emptied on
// import nor part of a manufacturer package.
bool IsShared(const Z_DataContainerDef &def) { return &def == &Z_Sarvel_RollladenleistenHolz::GetStaticDataContainerDef(); }

// Creation and import must get the same list for the same kind of package, because the import
// insists on a file for each table in it.
Z_DataContainerDefList GetTabellen(bool herstellerpaket) {
    Z_DataContainerDefList tables = Z_ZSarvelinBoFactory::GetTableDefs();
    tables.removeIf([=](const Z_DataContainerDef *def) {
        return def == &Z_DBConfig::GetStaticDataContainerDef() || (herstellerpaket && IsShared(*def));
    });
    return tables;
}

QString FromTable(const Z_DataContainerDef &def) { return u" FROM  \"dbo\".\"%1\" "_s.arg(def.GetTableName()); }

// The condition for the rows of these manufacturers.
QString OfHersteller(const Z_DataContainerDef &def, const Z_Zid_Array &hersteller) {
    // The manufacturers' own table has no such reference; there the first column, its id, is
    // compared instead.
    const QString reference = Z_ZSarvelinBoFactory::GetHerstellerColumn(def);
    // A list may not be empty.
    QStringList ids{u"NULL"_s};
    // The ids 4 and 7 give IN (NULL,4,7). Without ids it is IN (NULL), which is valid and matches
    // no row.
    for (const Z_ID zid : hersteller) ids << zid.ToString();
    return u" WHERE %1 IN (%2)"_s.arg(reference.isEmpty() ? def.GetColumns()[0].GetColName() : reference, ids.join(u','));
}

// What a user calls a row of a package.
QString NameOf(const Z_DataContainer &row) {
    const Z_DataContainerDef &def = row.GetDef();
    // The first column's name without its last two characters is the prefix of the table: AB_ID
    // would lead to AB_KURZBEZEICHNUNG. A table without that column, or a value that is no text,
    // gives an empty name.
    const int place = def.FindColumn(def.GetColumns()[0].GetColName().chopped(2) + u"KURZBEZEICHNUNG"_s);
    const auto *const name = place < 0 ? nullptr : std::get_if<QString>(&row.GetValues()[size_t(place)]);
    return ZGetRecordText(def.GetTableName(), name ? *name : QString{});
}

// Equal for rows that differ in no more than their ids, and the times and users of their last changes.
size_t HashContent(const Z_DataContainer &row) {
    size_t hash = 0;
    for (const Z_ColumnValue &value : row.GetValues() | std::views::drop(3)) {
        // Older databases hold whole numbers without a fraction.
        const auto *const number = std::get_if<double>(&value);
        // 5.0 is hashed as the whole number 5 and equals a stored 5, while 2.5 stays as it is.
        // Below 1e15 a double holds whole numbers exactly and the conversion can't overflow.
        const bool isWhole = number && std::trunc(*number) == *number && std::abs(*number) < 1e15;
        hash = qHashMulti(hash, std::hash<Z_ColumnValue>{}(isWhole ? qint64(*number) : value));
    }
    return hash;
}

bool IsLeiste(const Reference &reference) {
    return reference.target == Reference::RollladenleistenHolz && reference.id.IsValid();
}

void ReportError(const char *textKey) { ZGetActiveErrorHandler().AddError(ZGetText(textKey)); }

} // namespace

// ---- Creation

Z_WorkerThread_DatenpaketErstellen::Z_WorkerThread_DatenpaketErstellen(Z_Zid_Array hersteller, QString path)
    : hersteller_{std::move(hersteller)},
      herstellerpaket_{!hersteller_.isEmpty()},
      path_{std::move(path)},
      workspace_{UseCase<Z_Uc_Sarvelin>()->GetWorkSpace()} {}

// The snapshot ends with the guarded part, so it isn't held while the cabinet is saved. A stop by
// the user is no error and gets no message here.
bool Z_WorkerThread_DatenpaketErstellen::DoWork() {
    const bool exported = ZGuarded([this] {
        // All tables of one moment.
        const Z_Snapshot snapshot{workspace_};
        WriteDatenpaketXML();
        return ExportTabellen();
    });
    if (!exported && !HasToAbort()) ReportError("ZST_DATENPAKET_ERR_NOT_CREATED");
    return exported && CompressDatenpaket();
}

void Z_WorkerThread_DatenpaketErstellen::WriteDatenpaketXML() {
    Z_ExchangeItemClass root{u"roll_Datenpaket"_s};
    auto &liste = root.AddList(u"hersteller_liste"_s);
    const auto all = UseCase<Z_Uc_Sarvelin>()->GetHerstellerListe();
    for (const Z_Sarvell_Hersteller &hersteller : *all) {
        // Without chosen manufacturers the package is a full one and names them all. The import
        // goes by this list to tell whose rows it may take.
        if (herstellerpaket_ && !hersteller_.contains(hersteller.GetZid())) continue;
        auto &record = liste.AddRecord(u"hersteller"_s);
        record.Add(u"kurzbezeichnung"_s, hersteller.GetKurzbez());
        record.Add(u"id"_s, hersteller.GetZid().ToString());
    }
    root.AddRecord(u"datenpaket_version"_s).Add(u"version"_s, packageVersion);
    root.Add(u"herstellerdatenpaket"_s, herstellerpaket_);
    // A full package has the slats as a table and needs no names for them.
    if (herstellerpaket_) AddLeisten(root);
    cabinet_.AddFile(Datenpaket::descriptionFile, ToXML(root).GetText());
}

// Ids of slats differ between databases. Their short names go along so that FindLeiste can find
// the counterparts on import.
void Z_WorkerThread_DatenpaketErstellen::AddLeisten(Z_ExchangeItemClass &root) const {
    Z_Zid_Array ids;
    const auto add = [&](const Reference &reference) {
        // Many systems can use the same slat, which is listed once.
        if (IsLeiste(reference) && !ids.contains(reference.id)) ids << reference.id;
    };
    for (const Z_ID hersteller : hersteller_) {
        const auto systeme = workspace_.LoadObjects(OfHersteller<Z_Sarvel_RollladenSystem>(hersteller));
        for (Z_Sarvel_RollladenSystem &system : *systeme) ZLeaveOutDamaged([&] { ForEachReference(system, add); });
    }
    auto &liste = root.AddList(u"rollladenleisten_liste"_s);
    const auto leisten = workspace_.LoadObjects<Z_Sarvel_RollladenleistenHolz>(ids);
    for (const Z_Sarvel_RollladenleistenHolz &leiste : *leisten) {
        auto &record = liste.AddRecord(u"rollladenleiste"_s);
        record.Add(u"kurzbezeichnung"_s, leiste.GetKurzbez());
        record.Add(u"id"_s, leiste.GetZid().ToString());
    }
}

// Returns false when the user stops the job; the cabinet is then not saved.
bool Z_WorkerThread_DatenpaketErstellen::ExportTabellen() {
    const Z_DataContainerDefList tables = GetTabellen(herstellerpaket_);
    for (int done = 0; const Z_DataContainerDef *def : tables) {
        if (HasToAbort()) return false;
        ReportProgress({}, done++, int(tables.size()));
        QString sql = u"SELECT *"_s + FromTable(*def);
        if (herstellerpaket_) sql += OfHersteller(*def, hersteller_);
        Z_TableFile file{*def};
        workspace_.ReadRows(*def, sql, {}, [&](const Z_DataContainer &row) { file.AddRow(row); });
        // Stored under the table's name, where ImportTabellen looks for it. A table without rows
        // gets its file too, since a missing one makes the import fail.
        cabinet_.AddFile(def->GetTableName(), file.GetContent());
    }
    return true;
}

bool Z_WorkerThread_DatenpaketErstellen::CompressDatenpaket() {
    ReportProgress({}, 0, 0);
    Z_Error error;
    if (cabinet_.Save(path_, error)) return ZGetActiveErrorHandler().AddInfo(path_), true;
    ZGetActiveErrorHandler().AddError(error);
    ReportError("ZST_DATENPAKET_ERR_COMPRESS");
    return false;
}

// ---- Import

Z_WorkerThread_DatenpaketEinspielen::Z_WorkerThread_DatenpaketEinspielen(Z_Cabinet cabinet)
    : cabinet_{std::move(cabinet)}, workspace_{UseCase<Z_Uc_Sarvelin>()->GetWorkSpace()}, isReadable_{ReadDescription()} {}

// Called while the constructor initialises isReadable_, and writes to version_, herstellerpaket_,
// hersteller_ and leisten_. These must be declared before isReadable_, or their own initialisation
// would come after.
bool Z_WorkerThread_DatenpaketEinspielen::ReadDescription() {
    Z_Error error;
    const QByteArray *const description = cabinet_.GetFile(Datenpaket::descriptionFile);
    const auto item = CreateFromXML(Z_XMLDOMDocument{description ? *description : QByteArray{}}, error);
    const auto *const root = item ? item->GetExchangeItemClass() : nullptr;
    if (!root) return false;

    if (const auto *const record = root->GetRecord(u"datenpaket_version")) record->Read(u"version", version_);
    root->Read(u"herstellerdatenpaket", herstellerpaket_);
    const auto readList = [&](QStringView name) {
        std::vector<Benannt> list;
        for (const Z_ExchangeItemClass *const record : root->GetRecords(name)) {
            Benannt &entry = list.emplace_back();
            record->Read(u"kurzbezeichnung", entry.kurzbez);
            record->Read(u"id", entry.id);
        }
        return list;
    };
    hersteller_ = readList(u"hersteller_liste");
    leisten_ = readList(u"rollladenleisten_liste");
    return true;
}

// To be called before DoWork, which refuses to replace what wasn't confirmed here. True lets the
// job start, false means that the user was told of a conflict or said no.
bool Z_WorkerThread_DatenpaketEinspielen::Confirm() {
    const QString title = u"ZST_DATENPAKET_EINSPIELEN"_s;
    // The job says why it can't be imported.
    if (!isReadable_ || version_ != packageVersion) return true;
    if (const QString text = FindReplaced(); !text.isEmpty()) return ZNotify(text, title), false;

    QStringList consequences;
    const auto add = [&](const char *key, QStringList names) {
        // More would push the buttons off the screen.
        constexpr qsizetype most = 50;
        // Of 53 names the first 50 are shown, followed by a text with the number 3.
        if (const qsizetype more = names.size() - most; more > 0)
            names = names.first(most) << EvaluateString(ZGetText("ROLL_DATENPAKET_WEITERE"), QString::number(more));
        if (!names.isEmpty()) consequences << ZGetText(key) + u'\n' + names.join(u", "_s);
    };
    QStringList missing;
    // FindLeiste looks into ownLeisten_, so that has to be filled first.
    FindOwnLeisten();
    for (const Benannt &leiste : leisten_)
        if (!FindLeiste(leiste.id).IsValid()) missing << leiste.kurzbez;
    const QStringList changed = FindChangedLeisten();
    // Missing slats are shown but not kept: they replace nothing, so the later comparison has no
    // use for them.
    confirmed_ = replacedNames_ + changed;
    add("ROLL_DATENPAKET_HERSTELLER_ERSETZT", replacedNames_);
    add("ROLL_DATENPAKET_LEISTEN_GEAENDERT", changed);
    add("ROLL_DATENPAKET_LEISTEN_FEHLEN", missing);
    return consequences.isEmpty() || ZAsk(u"ROLL_QST_DATENPAKET_EINSPIELEN"_s, title, consequences.join(u"\n\n"_s));
}

bool Z_WorkerThread_DatenpaketEinspielen::DoWork() {
    if (!CheckDatenpaket()) return false;
    // Tables, the upgrade of the slats and the commit succeed together or not at all: whatever
    // fails on the way, the commit isn't reached.
    const bool imported = ZGuarded([this] {
        Z_Transaction transaction{workspace_};
        return transaction && ImportTabellen() && UseCase<Z_Uc_RollladenleistenHolz>()->UpgradeRollladenleistenHolz() &&
               transaction.Commit();
    });
    // Two messages, first the reason and then that nothing was taken over.
    if (!imported) {
        ReportError(HasToAbort() ? "ZST_XML_ABGEBROCHEN" : "ZST_DATENPAKET_ERR_READ_DATAPACKAGE");
        return ReportError("ZST_XML_NICHTS_UEBERNOMMEN"), false;
    }
    // After the commit, so that the log speaks of rows that are really stored.
    Report();
    return true;
}

void Z_WorkerThread_DatenpaketEinspielen::Report() {
    IErrorHandler &log = ZGetActiveErrorHandler();
    for (const Benannt &hersteller : hersteller_)
        log.AddInfo(u"%1: %2"_s.arg(hersteller.kurzbez, ZGetText("ROLL_MSG_UEBERNOMMEN")));
    missingPlaces_.removeDuplicates();
    if (!missingPlaces_.isEmpty()) log.AddHeadline(ZGetText("ROLL_DATENPAKET_MSG_LEISTEN_FEHLEN"));
    for (const QString &place : missingPlaces_) log.AddDetail(place);

    // Rows that StoreRow passed over, counted under their names. They go into the result as left
    // out.
    for (const auto &[name, count] : withoutOwner_.asKeyValueRange()) {
        log.AddError(u"%1 (%2): %3"_s.arg(name, QString::number(count), ZGetText("ROLL_DATENPAKET_OHNE_HERSTELLER")));
        result_.AddLeftOut(count);
    }
    result_.Report();
}

bool Z_WorkerThread_DatenpaketEinspielen::CheckDatenpaket() {
    ZGetActiveErrorHandler().AddInfo(ZGetText("ZST_DATENPAKET_MSG_CHECKDATA"));
    if (!isReadable_) return ReportError("ZST_DATENPAKET_ERR_READ_DATAPACKAGE"), false;
    if (version_ == packageVersion) return true;
    // With packageVersion 3, a package of version 2 gets the text for old ones and one of version
    // 4 the text for new ones.
    const char *const key = version_ < packageVersion ? "ZST_DATENPAKET_MSG_OLD_VERSION" : "ZST_DATENPAKET_MSG_NEW_VERSION";
    const Z_MessageBox box{EvaluateString(ZGetText(key), QString::number(version_)), ZGetText("ZST_DATENPAKET_EINSPIELEN"),
                           Z_MessageBox::Failure, Z_MessageBox::Ok};
    box.RunModal();
    return false;
}

// Divides the manufacturers of this database into those that the package replaces and the others.
// A text is returned on a conflict; the lists are then incomplete, and both callers stop.
QString Z_WorkerThread_DatenpaketEinspielen::FindReplaced() {
    replaced_.clear();
    others_.clear();
    replacedNames_.clear();
    // The package's own ids count as replaced even where no such manufacturer exists here yet.
    for (const Benannt &hersteller : hersteller_)
        if (hersteller.id.IsValid()) replaced_ << hersteller.id;
    const auto all = UseCase<Z_Uc_Sarvelin>()->GetHerstellerListe();
    for (const Z_Sarvell_Hersteller &own : *all) {
        const QString kurzbez = own.GetKurzbez();
        const auto same = std::ranges::find(hersteller_, own.GetZid(), &Benannt::id);
        const bool isSame = same != hersteller_.end();
        // The same id under another short name is a different manufacturer. If the package has 5
        // "Alpha" and this database 5 "Beta", the import is refused.
        if (isSame && !same->kurzbez.isEmpty() && same->kurzbez != kurzbez)
            return same->kurzbez + u": "_s + EvaluateString(ZGetText("ROLL_DATENPAKET_ERR_HERSTELLER"), kurzbez);
        const bool isNamed =
            !kurzbez.isEmpty() && std::ranges::find(hersteller_, kurzbez, &Benannt::kurzbez) != hersteller_.end();
        if (isSame || isNamed) replacedNames_ << kurzbez;
        // One with the same short name and another id is replaced as well: with 5 "Alpha" in the
        // package, 9 "Alpha" here joins replaced_. One with the same id is in there already.
        if (!isSame) (isNamed ? replaced_ : others_) << own.GetZid();
    }
    return {};
}

// Must run inside a transaction, since it deletes rows before it stores the new ones. False or an
// exception leaves the work half done, to be dropped by the caller.
bool Z_WorkerThread_DatenpaketEinspielen::ImportTabellen() {
    // Done again because the database may have changed between the question and this moment.
    if (const QString text = FindReplaced(); !text.isEmpty()) throw Z_ReadError{text};
    // Whatever would be replaced now and wasn't in the question stops the import. What was
    // confirmed and has gone since does no harm.
    for (const QString &name : replacedNames_ + FindChangedLeisten())
        if (!confirmed_.contains(name)) throw Z_ReadError{EvaluateString(ZGetText("ROLL_DATENPAKET_ERR_INZWISCHEN"), name)};
    FindOwnLeisten();
    const Z_DataContainerDefList tables = GetTabellen(herstellerpaket_);
    for (int done = 0; const Z_DataContainerDef *def : tables) {
        if (HasToAbort()) return false;
        ReportProgress({}, done++, int(tables.size()));
        const QByteArray *const file = cabinet_.GetFile(def->GetTableName());
        if (!file) throw Z_ReadError{u"%1: missing"_s.arg(def->GetTableName())};
        // Before the deletion, as the old rows are needed to tell new, changed and unchanged ones
        // apart.
        ReadReplaced(*def);
        if (!IsShared(*def)) {
            // Must see the rows of the other manufacturers before any row of the package is stored
            // in this table.
            CheckOwners(*def, *file);
            if (!workspace_.GetStatementExecutor().ExecuteStatement(u"DELETE"_s + FromTable(*def) +
                                                                    OfHersteller(*def, replaced_)))
                return false;
        }
        if (!Z_TableFile::Read(*file, *def, [this](const Z_DataContainer &row) { return StoreRow(row); })) return false;
        // StoreRow takes each row that comes back out of replacedRows_, so the rest has been
        // deleted for good. In the slats' table nothing was deleted, and the rest is simply still
        // there.
        if (!IsShared(*def)) result_.AddDeleted(int(replacedRows_.size()));
    }
    return true;
}

// Keeps a hash per id instead of the whole rows. For the slats that is the entire table, as any of
// them can be met by id.
void Z_WorkerThread_DatenpaketEinspielen::ReadReplaced(const Z_DataContainerDef &def) {
    replacedRows_.clear();
    workspace_.ReadRows(def, u"SELECT *"_s + FromTable(def) + (IsShared(def) ? QString{} : OfHersteller(def, replaced_)), {},
                        [this](const Z_DataContainer &row) { replacedRows_[row.GetValues()[0]] = HashContent(row); });
}

// Refuses the import for two kinds of row: one in a manufacturer package whose manufacturer the
// package doesn't name, and one whose id already belongs to a manufacturer here that isn't
// replaced.
void Z_WorkerThread_DatenpaketEinspielen::CheckOwners(const Z_DataContainerDef &def, const QByteArray &file) const {
    const auto refuse = [](const Z_DataContainer &row) {
        throw Z_ReadError{EvaluateString(ZGetText("ROLL_DATENPAKET_ERR_FREMD"), NameOf(row))};
    };
    QStringList ids;
    Z_TableFile::Read(file, def, [&](const Z_DataContainer &row) {
        if (const auto *const id = std::get_if<qint64>(&row.GetValues()[0])) ids << QString::number(*id);
        if (herstellerpaket_ && !IsOwned(row)) refuse(row);
        return true;
    });
    // No text gets too long for a database.
    constexpr qsizetype mostIds = 5000;
    // 12000 ids are asked for in portions of 5000, 5000 and 2000. The minimum keeps remove from
    // reaching past the end. Without other manufacturers there is nobody to collide with, and
    // nothing is asked.
    for (; !ids.isEmpty() && !others_.isEmpty(); ids.remove(0, std::min(mostIds, ids.size()))) {
        const QString sql = u"SELECT *%1%2 AND %3 IN (%4)"_s.arg(
            FromTable(def), OfHersteller(def, others_), def.GetColumns()[0].GetColName(), ids.mid(0, mostIds).join(u','));
        // The query finds nothing in the good case; the first row that it does find throws.
        workspace_.ReadRows(def, sql, {}, refuse);
    }
}

bool Z_WorkerThread_DatenpaketEinspielen::IsOwned(const Z_DataContainer &row) const {
    const int place = row.GetDef().FindColumn(Z_ZSarvelinBoFactory::GetHerstellerColumn(row.GetDef()));
    // A table without a reference gives a negative place, and the first column, the manufacturer's
    // own id, is compared. A value that is no whole number, such as an empty one, belongs to
    // nobody.
    const auto *const owner = std::get_if<qint64>(&row.GetValues()[size_t(std::max(0, place))]);
    return owner && std::ranges::find(hersteller_, Z_ID{*owner}, &Benannt::id) != hersteller_.end();
}

bool Z_WorkerThread_DatenpaketEinspielen::StoreRow(Z_DataContainer row) {
    // True although the row isn't stored, because false would end the reading of the file. In a
    // manufacturer package CheckOwners has already refused such rows.
    if (!IsShared(row.GetDef()) && !IsOwned(row)) return ++withoutOwner_[NameOf(row)], true;
    const bool isSystem = &row.GetDef() == &Z_Sarvel_RollladenSystem::GetStaticDataContainerDef();
    // Before the hash is compared, so that the count goes by what will really be stored.
    if (isSystem && herstellerpaket_) row = WithOwnLeisten(std::move(row));
    // Extracting removes the entry; what remains at the end of the table is counted as deleted.
    if (const auto replaced = replacedRows_.extract(row.GetValues()[0]); !replaced) result_.AddCreated();
    else if (replaced.mapped() == HashContent(row)) result_.AddUnchanged();
    else result_.AddChanged();
    return workspace_.StoreRow(std::move(row));
}

void Z_WorkerThread_DatenpaketEinspielen::FindOwnLeisten() {
    ownLeisten_.clear();
    const auto leisten = workspace_.LoadObjects(Z_Sarvel_RollladenleistenHolz{});
    // If two slats share a short name, the one loaded last counts.
    for (const Z_Sarvel_RollladenleistenHolz &leiste : *leisten) ownLeisten_[leiste.GetKurzbez()] = leiste.GetZid();
}

// The name goes before the id. If the package calls 12 "L1" and "L1" is 40 here, the answer is 40.
// Without an "L1" here the answer is 12 if that id exists, and otherwise an invalid id.
Z_ID Z_WorkerThread_DatenpaketEinspielen::FindLeiste(Z_ID id) const {
    const auto named = std::ranges::find(leisten_, id, &Benannt::id);
    if (const Z_ID own = named == leisten_.end() ? Z_ID{} : ownLeisten_.value(named->kurzbez); own.IsValid()) return own;
    // Under another name, or in a package that doesn't name them.
    return ownLeisten_.values().contains(id) ? id : Z_ID{};
}

Z_DataContainer Z_WorkerThread_DatenpaketEinspielen::WithOwnLeisten(Z_DataContainer row) {
    Z_Sarvel_RollladenSystem system;
    system.FromDataContainer(row);
    bool changed = false;
    const bool isIntact = ZLeaveOutDamaged([&] {
        ForEachReference(system, [&](const Reference &reference) {
            if (!IsLeiste(reference)) return;
            const Z_ID own = FindLeiste(reference.id);
            // The reference keeps the id from the package, and the place is noted for the report,
            // so a missing slat doesn't stop the import.
            if (!own.IsValid()) return void(missingPlaces_ << system.GetKurzbez() + u" / "_s + reference.GetPlaceText());
            changed |= own != reference.id;
            // The id refers into the system, so this assignment changes the object that is written
            // back below.
            reference.id = own;
        });
    });
    // Otherwise the row stays exactly as it came, without the detour through the object.
    if (isIntact && changed) system.ToDataContainer(row);
    return row;
}

// Slats are known by their short names. Of those that would be replaced, the ones that are different here.
QStringList Z_WorkerThread_DatenpaketEinspielen::FindChangedLeisten() const {
    using Leiste = Z_Sarvel_RollladenleistenHolz;
    const Z_DataContainerDef &def = Leiste::GetStaticDataContainerDef();
    // A manufacturer package has no table of slats and so changes none.
    const QByteArray *const file = herstellerpaket_ ? nullptr : cabinet_.GetFile(def.GetTableName());
    if (!file) return {};
    // Id and manufacturer are cleared on both sides, as a difference in these alone is no change
    // worth asking about.
    const auto getContent = [](Leiste leiste) {
        leiste.SetZid({});
        leiste.SetHersteller({});
        return leiste;
    };
    const auto own = workspace_.LoadObjects(Leiste{});
    QStringList changed;
    const auto add = [&](const Z_DataContainer &row) {
        Leiste neu;
        neu.FromDataContainer(row);
        // A match by id or by short name is enough, so a slat that was renamed in the package is
        // found as well. It is listed under the name it has here.
        for (const Leiste &leiste : *own)
            if ((leiste.GetZid() == neu.GetZid() || leiste.GetKurzbez() == neu.GetKurzbez()) &&
                getContent(leiste) != getContent(neu))
                changed << leiste.GetKurzbez();
        return true;
    };
    try {
        Z_TableFile::Read(*file, def, add);
    } catch (const Z_ReadError &) {
        // The job says so.
        return {};
    }
    // One slat can match two rows of the package, one by its id and one by its name.
    changed.removeDuplicates();
    return changed;
}
