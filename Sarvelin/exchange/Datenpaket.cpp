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

namespace {

constexpr qint16 packageVersion = 3;

bool IsShared(const Z_DataContainerDef &def) { return &def == &Z_Sarvel_RollladenleistenHolz::GetStaticDataContainerDef(); }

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
    const QString reference = Z_ZSarvelinBoFactory::GetHerstellerColumn(def);
    // A list may not be empty.
    QStringList ids{u"NULL"_s};
    for (const Z_ID zid : hersteller) ids << zid.ToString();
    return u" WHERE %1 IN (%2)"_s.arg(reference.isEmpty() ? def.GetColumns()[0].GetColName() : reference, ids.join(u','));
}

void ReportError(const char *textKey) { ZGetActiveErrorHandler().AddError(ZGetText(textKey)); }

} // namespace

// ---- Creation

Z_WorkerThread_DatenpaketErstellen::Z_WorkerThread_DatenpaketErstellen(Z_Zid_Array hersteller, QString path)
    : hersteller_{std::move(hersteller)}, herstellerpaket_{!hersteller_.isEmpty()}, path_{std::move(path)},
      workspace_{UseCase<Z_Uc_Sarvelin>()->GetWorkSpace()} {}

bool Z_WorkerThread_DatenpaketErstellen::DatenpaketErstellen() {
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
        if (herstellerpaket_ && !hersteller_.contains(hersteller.GetZid())) continue;
        auto &record = liste.AddRecord(u"hersteller"_s);
        record.Add(u"kurzbezeichnung"_s, hersteller.GetKurzbez());
        record.Add(u"id"_s, hersteller.GetZid().ToString());
    }
    root.AddRecord(u"datenpaket_version"_s).Add(u"version"_s, packageVersion);
    root.Add(u"herstellerdatenpaket"_s, herstellerpaket_);
    cabinet_.AddFile(Datenpaket::descriptionFile, ToXML(root).GetText());
}

bool Z_WorkerThread_DatenpaketErstellen::ExportTabellen() {
    const Z_DataContainerDefList tables = GetTabellen(herstellerpaket_);
    for (int done = 0; const Z_DataContainerDef *def : tables) {
        if (HasToAbort()) return false;
        ReportProgress({}, done++, int(tables.size()));
        QString sql = u"SELECT *"_s + FromTable(*def);
        if (herstellerpaket_) sql += OfHersteller(*def, hersteller_);
        Z_TableFile file{*def};
        workspace_.ReadRows(*def, sql, {}, [&](const Z_DataContainer &row) { file.AddRow(row); });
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
    : cabinet_{std::move(cabinet)}, workspace_{UseCase<Z_Uc_Sarvelin>()->GetWorkSpace()} {}

bool Z_WorkerThread_DatenpaketEinspielen::DatenpaketEinspielen() {
    if (!CheckDatenpaket()) return false;
    const bool imported = ZGuarded([this] {
        Z_Transaction transaction{workspace_};
        if (!transaction || !GetHerstellerIDs() || !ImportTabellen()) return false;
        if (herstellerpaket_) ReportMissingLeisten();
        return UseCase<Z_Uc_RollladenleistenHolz>()->UpgradeRollladenleistenHolz() && transaction.Commit();
    });
    if (!imported && !HasToAbort()) ReportError("ZST_DATENPAKET_ERR_READ_DATAPACKAGE");
    if (imported)
        for (const Hersteller &hersteller : hersteller_)
            ZGetActiveErrorHandler().AddInfo(u"%1: %2"_s.arg(hersteller.kurzbez, ZGetText("ROLL_MSG_UEBERNOMMEN")));
    return imported;
}

bool Z_WorkerThread_DatenpaketEinspielen::CheckDatenpaket() {
    ZGetActiveErrorHandler().AddInfo(ZGetText("ZST_DATENPAKET_MSG_CHECKDATA"));
    if (!ReadDescription()) return ReportError("ZST_DATENPAKET_ERR_READ_DATAPACKAGE"), false;
    if (version_ == packageVersion) return true;
    const char *const key = version_ < packageVersion ? "ZST_DATENPAKET_MSG_OLD_VERSION" : "ZST_DATENPAKET_MSG_NEW_VERSION";
    const Z_MessageBox box{EvaluateString(ZGetText(key), QString::number(version_)), ZGetText("ZST_DATENPAKET_EINSPIELEN"),
                           Z_MessageBox::Failure, Z_MessageBox::Ok};
    box.RunModal();
    return false;
}

QStringList Z_WorkerThread_DatenpaketEinspielen::FindReplaced() {
    QStringList names;
    if (!ReadDescription() || version_ != packageVersion) return names;
    const Z_Uc_Sarvelin &useCase = *UseCase<Z_Uc_Sarvelin>();
    for (const Hersteller &hersteller : hersteller_)
        if (useCase.Load(hersteller.id) || useCase.GetHerstellerID(hersteller.kurzbez).IsValid()) names << hersteller.kurzbez;
    return names;
}

bool Z_WorkerThread_DatenpaketEinspielen::ReadDescription() {
    Z_Error error;
    const QByteArray *const description = cabinet_.GetFile(Datenpaket::descriptionFile);
    const auto item = CreateFromXML(Z_XMLDOMDocument{description ? *description : QByteArray{}}, error);
    const auto *const root = item ? item->GetExchangeItemClass() : nullptr;
    if (!root) return false;

    if (const auto *const record = root->GetRecord(u"datenpaket_version")) record->Read(u"version", version_);
    root->Read(u"herstellerdatenpaket", herstellerpaket_);
    hersteller_.clear();
    for (const Z_ExchangeItemClass *const record : root->GetRecords(u"hersteller_liste")) {
        Hersteller &hersteller = hersteller_.emplace_back();
        record->Read(u"kurzbezeichnung", hersteller.kurzbez);
        record->Read(u"id", hersteller.id);
    }
    return true;
}

// Two databases may each have a manufacturer that the other one doesn't know, but never the same one under two names.
bool Z_WorkerThread_DatenpaketEinspielen::GetHerstellerIDs() {
    const Z_Uc_Sarvelin &useCase = *UseCase<Z_Uc_Sarvelin>();
    for (const Hersteller &hersteller : hersteller_) {
        const auto local = useCase.Load(hersteller.id);
        if (local && !hersteller.kurzbez.isEmpty() && local->GetKurzbez() != hersteller.kurzbez) {
            const QString text = EvaluateString(ZGetText("ROLL_DATENPAKET_ERR_HERSTELLER"), local->GetKurzbez());
            return ZGetActiveErrorHandler().AddError(u"%1: %2"_s.arg(hersteller.kurzbez, text)), false;
        }
        if (hersteller.id.IsValid()) replaced_ << hersteller.id;
        if (const Z_ID id = hersteller.kurzbez.isEmpty() ? Z_ID{} : useCase.GetHerstellerID(hersteller.kurzbez); id.IsValid())
            replaced_ << id;
    }
    return true;
}

bool Z_WorkerThread_DatenpaketEinspielen::ImportTabellen() {
    const Z_DataContainerDefList tables = GetTabellen(herstellerpaket_);
    for (int done = 0; const Z_DataContainerDef *def : tables) {
        if (HasToAbort()) return false;
        ReportProgress({}, done++, int(tables.size()));
        const QByteArray *const file = cabinet_.GetFile(def->GetTableName());
        if (!file) throw Z_ReadError{u"%1: missing"_s.arg(def->GetTableName())};
        if (!IsShared(*def) &&
            !workspace_.GetStatementExecutor().ExecuteStatement(u"DELETE"_s + FromTable(*def) + OfHersteller(*def, replaced_)))
            return false;
        if (!Z_TableFile::Read(*file, *def, [this](const Z_DataContainer &row) { return workspace_.StoreRow(row); }))
            return false;
    }
    return true;
}

// Of a slat that isn't here, nothing but the places that need it is known.
void Z_WorkerThread_DatenpaketEinspielen::ReportMissingLeisten() const {
    ObjectCache leisten{workspace_};
    QStringList places;
    for (const Z_ID hersteller : replaced_) {
        Z_Sarvel_RollladenSystem key;
        key.SetHersteller(hersteller);
        const auto systeme = workspace_.LoadObjects(key);
        for (Z_Sarvel_RollladenSystem &system : *systeme) {
            const auto find = [&](const Reference &reference) {
                if (reference.target == Reference::RollladenleistenHolz && reference.id.IsValid() &&
                    !leisten.Find<Z_Sarvel_RollladenleistenHolz>(reference.id))
                    places << system.GetKurzbez() + u" / "_s + reference.GetPlaceText();
            };
            ZLeaveOutDamaged([&] { ForEachReference(system, find); });
        }
    }
    places.removeDuplicates();
    if (places.isEmpty()) return;
    ZGetActiveErrorHandler().AddHeadline(ZGetText("ROLL_DATENPAKET_MSG_LEISTEN_FEHLEN"));
    for (const QString &place : places) ZGetActiveErrorHandler().AddDetail(place);
}
