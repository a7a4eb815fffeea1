/*
 * Loads profiles and keeps their variants in step with the entries of the variant tables. A
 * profile's kind and colour mark select a table, and each of its entries becomes a variant that
 * links the profile with the entry. Create, ResetProfilAusfuehrungen and ChangeFarbkennzeichen add
 * variants from the profile's side, AddAusfuehrungToProfile from the entry's side. These four run
 * in a transaction and commit only when each step has succeeded.
 */
#include "Sarvelin/usecases/Z_Uc_Profile.h"

#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_RollladenleistenHolz.h"

#include "Sarvelin/model/Ausfuehrungsart.h"
#include "Sarvelin/model/Z_Sarvel_AusfGruppe.h"
#include "Sarvelin/model/Z_Sarvel_AusfPalette.h"
#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "host/data/ObjectCache.h"

namespace {

const char *GetBeschriftung(const Z_Sarvel_ProfileAllg &profil) {
    return Auswahl::GetKey(Auswahl::profilart, profil.GetProfilart());
}

// What an entry of a variant table names in one of its columns.
template <class T> std::unique_ptr<T> LoadNamed(IWorkSpace &workspace, Z_ID ausfuehrung, X_Id Z_Sarvel_AusfTabelle::*column) {
    // Takes two loads: the entry, then the object whose id stands in the column. The result is
    // nullptr when the entry is gone.
    const auto eintrag = workspace.LoadObject<Z_Sarvel_AusfTabelle>(ausfuehrung);
    return eintrag ? workspace.LoadObject<T>((*eintrag.*column).Get()) : nullptr;
}

// The placeholder takes either a bound parameter or a list of ids. The join is there to sort by
// the entry's number, and it leaves out variants whose entry is gone. P02_ID settles ties, as when
// several profiles have the same entry.
const QString ausfuehrungenOf = uR"(SELECT a.* FROM "dbo"."ROLL_PROFILEAUSFUEHRUNG" AS a, "dbo"."ROLL_AUSFTABELLE" AS b
                                    WHERE a.P02_PROFIL IN (%1) AND a.P02_AUSFUEHRUNG=b.AUF_ID ORDER BY b.AUF_AUSFNR, a.P02_ID)"_s;

// For an IN list, which may not be empty: 0 is nobody's.
QString Join(const Z_Zid_Array &ids) {
    // The ids 5 and 9 give 0,5,9, and no ids give 0, which keeps the statement valid.
    QStringList numbers{u"0"_s};
    for (const Z_ID id : ids) numbers << id.ToString();
    return numbers.join(u',');
}

} // namespace

Z_Sarvel_ProfileAllg Z_Uc_Profile::Key(int profilart, Z_ID hersteller) {
    Profil key = OfHersteller<Profil>(hersteller);
    key.SetProfilart(profilart);
    return key;
}

Z_Sarvel_ProfileAllg Z_Uc_Profile::Key(const QString &kurzbez, int profilart, Z_ID hersteller) {
    Profil key = Key(profilart, hersteller);
    key.SetKurzbez(kurzbez);
    return key;
}

std::unique_ptr<Z_Sarvel_ProfileAllgListe> Z_Uc_Profile::GetProfilListe(int profilart, const QString &kurzbez) const {
    // No manufacturer goes into this key, so profiles of several manufacturers can match.
    auto key = OfKurzbez<Profil>(kurzbez);
    key.SetProfilart(profilart);
    return LoadListe(key);
}

std::unique_ptr<Z_Sarvel_ProfileAllgListe> Z_Uc_Profile::GetProfilListeSorted(int profilart, Z_ID hersteller,
                                                                              bool onlyActive) const {
    Profil key = Key(profilart, hersteller);
    // Otherwise the key leaves the flag open, and inactive profiles come along.
    if (onlyActive) key.SetAktiv(1);
    return LoadListeSorted(key);
}

std::unique_ptr<Z_Sarvel_RollladenleistenHolzListe> Z_Uc_Profile::GetRollladenleistenHolzListe(bool onlyActive) const {
    return UseCase<Z_Uc_RollladenleistenHolz>()->GetRollladenleistenHolzListeSorted(onlyActive);
}

std::unique_ptr<Z_Sarvel_ProfileAusfuehrung> Z_Uc_Profile::GetProfilAusfuehrung(Z_ID id) const {
    return GetWorkSpace().LoadObject<Ausfuehrung>(id);
}

std::unique_ptr<Z_Sarvel_ProfileAusfuehrung> Z_Uc_Profile::GetProfilAusfuehrung(Z_ID profil, Z_ID ausfuehrung) const {
    Ausfuehrung key;
    key.SetProfil(profil);
    key.SetAusfuehrung(ausfuehrung);
    return GetWorkSpace().LoadObject(key);
}

// Reads the variants without the join, so those whose entry is gone are included, unlike in
// GetProfilAusfuehrungListe. The order is not fixed.
std::unique_ptr<Z_Sarvel_ProfileAusfuehrungListe> Z_Uc_Profile::LoadAusfuehrungen(Z_ID profil) const {
    Ausfuehrung key;
    key.SetProfil(profil);
    return GetWorkSpace().LoadObjects(key);
}

std::unique_ptr<Z_Sarvel_ProfileAusfuehrungListe> Z_Uc_Profile::GetProfilAusfuehrungListe(Z_ID profil) const {
    return GetWorkSpace().LoadObjectsBySql<Ausfuehrung>(ausfuehrungenOf.arg(u"?1"_s), {profil.ToInt64()});
}

std::unique_ptr<Z_Sarvel_ProfileAusfuehrungListe> Z_Uc_Profile::GetProfilAusfuehrungListe(const Z_Zid_Array &profile) const {
    return GetWorkSpace().LoadObjectsBySql<Ausfuehrung>(ausfuehrungenOf.arg(Join(profile)));
}

bool Z_Uc_Profile::Create(const Profil &pattern, Z_ID &id) {
    Z_Transaction transaction{GetWorkSpace()};
    // The profile has to be created first, since its variants need the id that this hands back.
    return transaction && EntityUseCase::Create(pattern, id) && CreateErsteAusfuehrungen(pattern, id) && transaction.Commit();
}

// The whole record is compared, so a difference in any compared field counts. A variant that the
// caller had not loaded comes as null and counts as changed too.
bool Z_Uc_Profile::IsUnchanged(const Ausfuehrung &stored, const Ausfuehrung *loaded) const {
    if (loaded && stored == *loaded) return true;
    ReportFaster(ZGetRecordText(stored.GetTableName(), GetAusfNr(stored.GetAusfuehrung())), &stored);
    return false;
}

// Without a loaded list the stored state takes its place: the comparison in IsUnchanged then
// holds, and each variant that differs is written over the stored one.
bool Z_Uc_Profile::UpdateProfilAusfuehrungen(const AusfuehrungListe &ausfuehrungen, const AusfuehrungListe *loaded) {
    Z_Transaction transaction{GetWorkSpace()};
    if (!transaction) return false;
    ObjectCache stored{GetWorkSpace()};
    // Fills the cache with the variants of the first one's profile before the loop asks for them
    // singly. The list is expected to belong to one profile.
    if (ausfuehrungen.GetAnzahl() > 0) {
        Ausfuehrung key;
        key.SetProfil(ausfuehrungen.GetAt(0)->GetProfil());
        stored.FindAll(key);
    }
    for (const Ausfuehrung &ausfuehrung : ausfuehrungen) {
        const auto *const now = stored.Find<Ausfuehrung>(ausfuehrung.GetZid());
        const auto *const before = loaded ? loaded->FindByZid(ausfuehrung.GetZid()) : now;
        // A variant that the caller left as it was loaded is skipped, even when the stored one has
        // changed or gone since. An untouched row thus neither overwrites another user's change
        // nor causes a report.
        if (before && *before == ausfuehrung) continue;
        // The others are stored all the same.
        if (!now) {
            ReportFaster(ZGetRecordText(ausfuehrung.GetTableName(), GetAusfNr(ausfuehrung.GetAusfuehrung())), nullptr);
            continue;
        }
        // Unlike a variant that is gone, one that was changed meanwhile or cannot be written ends
        // the whole update before Commit.
        if (!IsUnchanged(*now, before) || !GetWorkSpace().Update(ausfuehrung)) return false;
    }
    return transaction.Commit();
}

bool Z_Uc_Profile::ResetProfilAusfuehrungen(const Profil &profil) {
    Z_Transaction transaction{GetWorkSpace()};
    // The old variants must go first, because CreateErsteAusfuehrungen passes over entries that
    // already have one. The new ones get new ids, and what was entered in the old ones is lost.
    return transaction && DeleteProfilAusfuehrungenByProfil(profil.GetZid()) &&
           CreateErsteAusfuehrungen(profil, profil.GetZid()) && transaction.Commit();
}

bool Z_Uc_Profile::ChangeFarbkennzeichen(const Profil &profil, const AusfuehrungListe &ausfuehrungen, int farbkennzeichen) {
    Profil changed{profil};
    changed.SetFarbkennzeichen(farbkennzeichen);
    Z_Transaction transaction{GetWorkSpace()};
    // The comparison with the caller's variants has to precede the reset, which deletes them. One
    // that the caller has not loaded stops the change as well. The reset gets the changed profile,
    // since the new colour mark selects the table.
    return transaction && UpdateLoaded(GetWorkSpace(), changed, profil) &&
           std::ranges::all_of(*GetProfilAusfuehrungListe(profil.GetZid()),
                               [&](const Ausfuehrung &own) { return IsUnchanged(own, ausfuehrungen.FindByZid(own.GetZid())); }) &&
           ResetProfilAusfuehrungen(changed) && transaction.Commit();
}

std::unique_ptr<Z_Sarvel_AusfTabelleListe> Z_Uc_Profile::GetEintraege(const Profil &profil) const {
    const int kennung = Ausfuehrungsart::GetKennung(profil.GetProfilart(), profil.GetFarbkennzeichen());
    // A kind and colour mark without a table give a negative number. Such a profile gets no
    // variants, and DeleteFremdeAusfuehrungen then counts all that it has as foreign unless they
    // are in kept.
    if (kennung < 0) return std::make_unique<Z_Sarvel_AusfTabelleListe>();
    return UseCase<Z_Uc_Ausfuehrungstabellen>()->GetAusfTabelleListe(
        profil.GetHersteller(), kennung, Ausfuehrungsart::IsFarbneutral(profil.GetProfilart(), profil.GetFarbkennzeichen()));
}

// Adds only what is lacking: with entries 1, 2 and 3 and a variant of 2, it inserts 1 and 3. It
// stops at the first insert that fails, and a table without entries counts as success.
bool Z_Uc_Profile::CreateErsteAusfuehrungen(const Profil &profil, Z_ID id) {
    const auto eintraege = GetEintraege(profil);
    const auto vorhanden = LoadAusfuehrungen(id);
    return std::ranges::all_of(*eintraege, [&](const Z_Sarvel_AusfTabelle &eintrag) {
        return vorhanden->Find([&](const Ausfuehrung &own) { return own.GetAusfuehrung() == eintrag.GetZid(); }) ||
               InsertAusfuehrung(profil.GetHersteller(), id, eintrag.GetZid(), eintrag.GetKennung());
    });
}

// A variant stays when its id is in kept or its entry belongs to the table that the profile's
// present kind and colour mark select. The numbers of the others are added to nummern before each
// delete, so after a failure the last one names the variant that could not be deleted. There is no
// transaction here; a caller that needs all or nothing has to open one.
bool Z_Uc_Profile::DeleteFremdeAusfuehrungen(const Profil &profil, const QSet<Z_ID> &kept, QStringList &nummern) {
    const auto eintraege = GetEintraege(profil);
    const auto vorhanden = LoadAusfuehrungen(profil.GetZid());
    return std::ranges::all_of(*vorhanden, [&](const Ausfuehrung &own) {
        if (kept.contains(own.GetZid()) || eintraege->FindByZid(own.GetAusfuehrung())) return true;
        nummern << GetAusfNr(own.GetAusfuehrung());
        return GetWorkSpace().Delete(own);
    });
}

bool Z_Uc_Profile::InsertAusfuehrung(Z_ID hersteller, Z_ID profil, Z_ID ausfuehrung, int ausfuehrungsart) {
    Ausfuehrung neu;
    neu.SetZid(Z_ZidFactory::GetNewZid());
    neu.SetHersteller(hersteller);
    neu.SetProfil(profil);
    neu.SetAusfuehrung(ausfuehrung);
    neu.SetAusfArt(ausfuehrungsart);
    return GetWorkSpace().Insert(neu);
}

bool Z_Uc_Profile::AddAusfuehrungToProfile(Z_ID hersteller, Z_ID ausfuehrung, int profilart, int farbkennzeichen,
                                           int ausfuehrungsart) {
    Z_Transaction transaction{GetWorkSpace()};
    if (!transaction) return false;
    // Manufacturer, kind and colour mark decide who takes the entry. The active flag stays open,
    // so inactive profiles get the variant too.
    Profil takers = Key(profilart, hersteller);
    takers.SetFarbkennzeichen(farbkennzeichen);
    const auto profile = LoadListe(takers);
    // The variants of this entry are loaded once for all profiles, and a profile that has one is
    // passed over. Without matching profiles the result is true.
    Ausfuehrung key;
    key.SetAusfuehrung(ausfuehrung);
    const auto vorhanden = GetWorkSpace().LoadObjects(key);
    return std::ranges::all_of(*profile,
                               [&](const Profil &profil) {
                                   const Z_ID id = profil.GetZid();
                                   return vorhanden->Find([&](const Ausfuehrung &own) { return own.GetProfil() == id; }) ||
                                          InsertAusfuehrung(hersteller, id, ausfuehrung, ausfuehrungsart);
                               }) &&
           transaction.Commit();
}

bool Z_Uc_Profile::DeleteProfilAusfuehrungenByProfil(Z_ID profil) {
    // Works on the table directly, so variants whose entry is gone are deleted as well.
    return GetWorkSpace().GetStatementExecutor().ExecuteStatement(
        uR"(DELETE FROM "dbo"."ROLL_PROFILEAUSFUEHRUNG" WHERE P02_PROFIL=%1)"_s.arg(profil.ToInt64()));
}

int Z_Uc_Profile::CountProfile(const Z_Zid_Array &ausfuehrungen) const {
    int profile = 0;
    // DISTINCT counts a profile once however many of the entries it has: if one profile has
    // entries 1 and 2 and another has 2, the result for both entries is 2. An empty array gives 0.
    GetWorkSpace().ReadRows(
        Ausfuehrung::GetStaticDataContainerDef(),
        uR"(SELECT DISTINCT P02_PROFIL FROM "dbo"."ROLL_PROFILEAUSFUEHRUNG" WHERE P02_AUSFUEHRUNG IN (%1))"_s.arg(
            Join(ausfuehrungen)),
        {}, [&](const Z_DataContainer &) { ++profile; });
    return profile;
}

bool Z_Uc_Profile::ResetEinstandMass() {
    // There is no condition, so this covers the profiles of all manufacturers.
    return GetWorkSpace().GetStatementExecutor().ExecuteStatement(uR"(UPDATE "dbo"."ROLL_PROFILEALLG" SET P01_EINSTANDMASS=0)"_s);
}

QString Z_Uc_Profile::GetAusfNr(Z_ID ausfuehrung) const {
    const auto eintrag = GetWorkSpace().LoadObject<Z_Sarvel_AusfTabelle>(ausfuehrung);
    // An entry that is gone gives an empty text, so a report about its variant can still be made.
    return eintrag ? Z_Pac_Model_Ausfuehrungstabellen::FormatAusfNr(eintrag->GetAusfNr()) : QString{};
}

QString Z_Uc_Profile::GetAusfGruppeText(Z_ID ausfuehrung) const {
    return KurzbezUndBezeichnung(LoadNamed<Z_Sarvel_AusfGruppe>(GetWorkSpace(), ausfuehrung, &Z_Sarvel_AusfTabelle::ausfgruppe));
}

QString Z_Uc_Profile::GetAusfGruppeText(const Z_Sarvel_AusfTabelle &eintrag) const {
    // The group comes from the entry passed in and not from the stored one, so a choice that is
    // not stored yet can be shown.
    return KurzbezUndBezeichnung(GetWorkSpace().LoadObject<Z_Sarvel_AusfGruppe>(eintrag.GetAusfGruppe()));
}

QString Z_Uc_Profile::GetAusfPaletteText(Z_ID ausfuehrung, bool onlyBezeichnung) const {
    const auto palette = LoadNamed<Z_Sarvel_AusfPalette>(GetWorkSpace(), ausfuehrung, &Z_Sarvel_AusfTabelle::ausfprofil);
    return onlyBezeichnung ? BezeichnungOf(palette) : KurzbezUndBezeichnung(palette);
}

QString Z_Uc_Profile::GetAusfGruppeKurzbez(Z_ID gruppe) const {
    return KurzbezOf(GetWorkSpace().LoadObject<Z_Sarvel_AusfGruppe>(gruppe));
}

void Z_Uc_Profile::AddTo(ReferenzReport &report, const Profil &profil) {
    report.Add(profil.GetZid(), {GetBeschriftung(profil), "ZST_PROFILREFERENZEN"}, profil.GetKurzbez());
}

void Z_Uc_Profile::CheckReferenzen(Z_ID hersteller, ReferenzReport &report) const {
    IWorkSpace &workspace = GetWorkSpace();
    report.Search(workspace, OfHersteller<Z_Sarvel_RollladenSystem>(hersteller), "ROLL_ROLLLADENSYSTEM");
    report.Search(workspace, OfHersteller<Z_Sarvel_BedienSystem>(hersteller), "ROLL_BEDIENSYSTEM");
    report.Search(workspace, OfHersteller<Z_Sarvel_PanzerSystem>(hersteller), "ROLL_PANZERSYSTEM");
    report.Search(workspace, OfHersteller<Z_Sarvel_KastenSystem>(hersteller), "ROLL_KASTENSYSTEM");
    // Profiles can name other profiles, so they are searched as owners too. Their caption depends
    // on the kind of each owner, which is why a function supplies it here instead of a fixed text.
    report.Search(workspace, OfHersteller<Profil>(hersteller),
                  [](const Profil &owner) { return Benannt(GetBeschriftung(owner), owner.GetKurzbez()); });
}
