/*
 * Edits a profile together with its variants, which are objects of their own and are kept beside
 * it in ausfuehrungListe_. Edit opens the cursors on the lists inside the edited profile,
 * LoadAusfuehrungen fills the variant list and the copy geladen_, and Store hands both to the use
 * case. Since the cursors are opened on these lists, another profile has to come in through Edit,
 * and a new variant list needs another Open. The current kind and manufacturer decide what keys,
 * new profiles and most row lists refer to.
 */
#include "Sarvelin/usecases/Z_Pac_Model_Profile.h"

#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_Rabattgruppen.h"

#include "Sarvelin/frame/Z_ZSarvelinFormatFactory.h"
#include "Sarvelin/model/Ausfuehrungsart.h"
#include "Sarvelin/model/Knotenart.h"
#include "Sarvelin/model/Z_Sarvel_AusfGruppe.h"
#include "Sarvelin/model/Z_Sarvel_AusfPalette.h"
#include "host/data/ObjectCache.h"

namespace {

using enum Auswahl::Profilart;

// The colour codes that a kind of profile can have, the usual one first.
QList<int> GetFarbkennzeichen(int profilart) {
    // The codes keep the order of the table nehmer, so that order decides what a new profile
    // starts with.
    QList<int> codes;
    for (const auto &[art, code] : Ausfuehrungsart::nehmer)
        if (art == profilart) codes << code;
    // Code 0 goes last so that it does not become the default: 2 and 3 become 2, 3, 0 and the
    // first stays 2. A kind without entries in the table gets an empty list, not a lone 0.
    if (!codes.isEmpty() && !codes.contains(0) && Ausfuehrungsart::IsFarbneutral(profilart, 0)) codes << 0;
    return codes;
}

} // namespace

Z_Pac_Model_Profile::Z_Pac_Model_Profile(Z_Uc_Basis *useCase) : EntityModel{useCase} {
    // Variants follow the table that they name.
    vsttabellen_.OnReplaced([this](const Z_VstTabellen &before, const Z_VstTabellen &after) {
        // A number below 1 stands for no table. Without that test, giving a table its first number
        // would pull in all variants that have none. Renumbering table 3 to 7 turns every 3 in the
        // edited variants into 7.
        for (Z_Sarvel_ProfileAusfuehrung &ausfuehrung : ausfuehrungListe_)
            if (before.nr > 0 && ausfuehrung.GetVstTabelle() == before.nr) ausfuehrung.SetVstTabelle(after.nr);
    });
}

void Z_Pac_Model_Profile::SetProfilArtFromKnoten(int knoten) {
    using namespace Knotenart;
    // Node 15, for example, gives 15 - 13 + 1 = 3. Any other node leaves the current kind as it
    // was.
    if (knoten >= Rollladenprofile && knoten <= Verstaerkungen) profilart_ = knoten - Rollladenprofile + 1;
}

void Z_Pac_Model_Profile::Edit(Z_Sarvel_ProfileAllg profil) {
    // The base has to take over the profile first, because the cursors are opened on lists that
    // lie inside GetObject().
    EntityModel::Edit(std::move(profil));
    zeiten_.Open(&GetObject().GetZeitenListe());
    zusatzprofile_.Open(&GetObject().GetZusatzprofileListe());
    vsttabellen_.Open(&GetObject().GetVstTabellenListe());
    // Variants of the profile edited before must not stay with this one. LoadAusfuehrungen fills
    // the list again for a profile that is loaded.
    ausfuehrungListe_.RemoveAll();
    ausfuehrungen_.Open(&ausfuehrungListe_);
}

Z_Sarvel_ProfileAllg Z_Pac_Model_Profile::MakeNew() const {
    Z_Sarvel_ProfileAllg profil = EntityModel::MakeNew();
    profil.SetProfilart(profilart_);
    // value(0) is 0 for an empty list, so a kind without colour codes gets 0 here.
    profil.SetFarbkennzeichen(GetFarbkennzeichen(profilart_).value(0));
    profil.SetMengeneinheit(0);
    // The measures that the kind has are 0 until somebody enters them.
    profil.profilbreite = profil.profilstaerke = 0.0;
    // Relies on the order of the kinds: those up to Panzerprofil have these further measures, and
    // the later ones keep what the base gave them.
    if (profilart_ <= Panzerprofil)
        profil.techabwicklung = profil.mechabwicklung = profil.gewicht = profil.nutbreite = profil.nuttiefe = profil.nippelmass =
            profil.einstandmass = 0.0;
    return profil;
}

Z_Sarvel_ProfileAllg Z_Pac_Model_Profile::MakeKey(const QString &kurzbez) const {
    // The key holds the current kind and manufacturer beside the short name, so both must be set
    // before anything is looked up by name.
    return Z_Uc_Profile::Key(kurzbez, profilart_, GetHersteller());
}

bool Z_Pac_Model_Profile::Load(Z_ID id) {
    if (!EntityModel::Load(id)) return false;
    // Comes after the profile, since the variants are looked up by the id of GetObject().
    LoadAusfuehrungen();
    return true;
}

bool Z_Pac_Model_Profile::Update() {
    if (!EntityModel::Update()) return false;
    // What was just stored becomes the state to compare with next time. After a failure geladen_
    // keeps the older state, so that another attempt still starts from it.
    geladen_ = ausfuehrungListe_;
    return true;
}

bool Z_Pac_Model_Profile::Store() {
    // The variants are passed on only when the profile itself could be stored, and a failure of
    // either makes the result false.
    return EntityModel::Store() && GetUseCase()->UpdateProfilAusfuehrungen(ausfuehrungListe_, &geladen_);
}

void Z_Pac_Model_Profile::LoadAusfuehrungen() {
    ausfuehrungListe_ = std::move(*GetUseCase()->GetProfilAusfuehrungListe(GetObject().GetZid()));
    geladen_ = ausfuehrungListe_;
    // The entries that the cursor was opened on have been replaced, so it has to start again.
    ausfuehrungen_.Open(&ausfuehrungListe_);
    // The set must be empty before the loop, because HasFehlendeVstTabelle passes over the numbers
    // in it. If a box profile has tables 1 and 2 and a variant names 4, then 4 is remembered here
    // and not reported later. If table 2 is deleted while editing, its variants are reported.
    fehlendeVstTabellen_.clear();
    for (const Z_Sarvel_ProfileAusfuehrung &ausfuehrung : ausfuehrungListe_)
        if (HasFehlendeVstTabelle(ausfuehrung)) fehlendeVstTabellen_.insert(ausfuehrung.GetVstTabelle());

    auto *const tabellen = UseCase<Z_Uc_Ausfuehrungstabellen>()->GetModel();
    tabellen->SetHersteller(GetHersteller());
    // Uses the kind and colour code of the profile itself and not profilart_, which SetProfilart
    // can change independently of it.
    tabellen->SetKennungFromProfilArt(GetObject().GetProfilart(), GetObject().GetFarbkennzeichen());
    UseCase<Z_Uc_Rabattgruppen>()->GetModel()->SetHersteller(GetHersteller());
}

bool Z_Pac_Model_Profile::ChangeFarbkennzeichen(int farbkennzeichen) {
    // Gets the loaded profile and the loaded variants, so that pending edits do not go along.
    const bool changed = GetUseCase()->ChangeFarbkennzeichen(GetLoaded(), geladen_, farbkennzeichen);
    if (changed) GetLoaded().SetFarbkennzeichen(farbkennzeichen);
    // The screen may have written the new colour code into the edited profile before it asked.
    GetObject().SetFarbkennzeichen(GetLoaded().GetFarbkennzeichen());
    // Has to follow the two assignments above, because LoadAusfuehrungen passes the colour code of
    // the profile on to the model of the variant tables.
    if (changed) LoadAusfuehrungen();
    return changed;
}

bool Z_Pac_Model_Profile::ConvertPreise(const Z_Zid_Array &profile, double faktor) {
    const Z_RunderAufNkStellen runder{Z_ZSarvelinFormatFactory::GetInstance()->GetPriceFormat().GetNbrOfDecimals()};
    const auto convert = [&](IWorkerThread &worker) {
        IWorkSpace &workspace = GetUseCase()->GetWorkSpace();
        Z_Transaction transaction{workspace};
        if (!transaction) return false;
        const auto ausfuehrungen = GetUseCase()->GetProfilAusfuehrungListe(profile);
        int done = 0;
        for (Z_Sarvel_ProfileAusfuehrung &ausfuehrung : *ausfuehrungen) {
            // Every return before Commit leaves the transaction uncommitted, so a cancelled run
            // changes no price.
            if (worker.HasToAbort()) return false;
            // Counted before unchanged prices are skipped, so that the progress still reaches the
            // total.
            worker.ReportProgress({}, ++done, ausfuehrungen->Anzahl());
            // With two decimals and a factor of 1.05, 10.99 becomes 11.5395 and is stored as
            // 11.54.
            const double preis = runder.Runde(faktor * ausfuehrung.GetPreis());
            // Compared after rounding: 0.04 times 1.05 is 0.042, which is 0.04 again, so nothing
            // is written.
            if (preis == ausfuehrung.GetPreis()) continue;
            ausfuehrung.SetPreis(preis);
            if (!workspace.Update(ausfuehrung)) return false;
        }
        return transaction.Commit();
    };
    return ZRunWork(u"DORVA_PREISE_UMRECHNEN"_s, convert, {.changesData = true});
}

Z_ID Z_Pac_Model_Profile::GetProfilID(const QString &kurzbez, int profilart) const {
    return GetUseCase()->GetProfilID(kurzbez, profilart, GetHersteller());
}

QString Z_Pac_Model_Profile::GetProfilKurzbez(Z_ID id) const { return KurzbezOf(GetUseCase()->Load(id)); }

bool Z_Pac_Model_Profile::GetProfilDaten(const QString &kurzbez, int profilart, QString &bezeichnung, QString &einheit) const {
    const auto profil = GetUseCase()->Load(Z_Uc_Profile::Key(kurzbez, profilart, GetHersteller()));
    // Both output texts keep what the caller had in them.
    if (!profil) return false;
    bezeichnung = profil->GetBezeichnung();
    einheit = Z_ZSarvelinFormatFactory::GetMengeneinheit(profil->GetMengeneinheit());
    return true;
}

bool Z_Pac_Model_Profile::ExistsZusatzprofil() const {
    const auto *const zusatz = zusatzprofile_.GetCurrent();
    const auto profil = zusatz ? GetUseCase()->Load(zusatz->zusatzprofil) : nullptr;
    // The id alone could lead to a profile of another kind or manufacturer, so both are compared.
    // Without a current entry the answer is false.
    return profil && profil->GetProfilart() == Zusatzprofil && profil->GetHersteller() == GetHersteller();
}

bool Z_Pac_Model_Profile::IsVstTabelleNrUnique() const {
    const auto *const tabelle = vsttabellen_.GetCurrent();
    // When no table is being edited, nothing can collide.
    return !tabelle || vsttabellen_.IsUnique(&Z_VstTabellen::nr, tabelle->nr);
}

bool Z_Pac_Model_Profile::ExistsVstTabelleNr(int nr) const {
    const auto &tabellen = GetObject().GetVstTabellenListe();
    // True also where there is nothing to look up. For a box profile with tables 1 and 3, the
    // number 2 is false and 0 is true.
    return GetObject().GetProfilart() != Kastenprofil || nr < 1 ||
           std::ranges::any_of(tabellen, [&](const Z_VstTabellen &tabelle) { return tabelle.nr == nr; });
}

bool Z_Pac_Model_Profile::HasFehlendeVstTabelle(const Z_Sarvel_ProfileAusfuehrung &ausfuehrung) const {
    const int nr = ausfuehrung.GetVstTabelle();
    return !ExistsVstTabelleNr(nr) && !fehlendeVstTabellen_.contains(nr);
}

bool Z_Pac_Model_Profile::HasFehlendeVstTabelle() const {
    return std::ranges::any_of(ausfuehrungListe_, [this](const auto &ausfuehrung) { return HasFehlendeVstTabelle(ausfuehrung); });
}

void Z_Pac_Model_Profile::ResetFehlendeVstTabellen() {
    // Only numbers that lost their table during editing become 0. Those in fehlendeVstTabellen_
    // stay as they were loaded.
    for (Z_Sarvel_ProfileAusfuehrung &ausfuehrung : ausfuehrungListe_)
        if (HasFehlendeVstTabelle(ausfuehrung)) ausfuehrung.SetVstTabelle(0);
}

Z_ID Z_Pac_Model_Profile::GetAusfuehrung() const {
    const auto *const ausfuehrung = ausfuehrungen_.GetCurrent();
    // Without a current variant the id is empty, and the text getters below pass it on like that.
    return ausfuehrung ? ausfuehrung->GetAusfuehrung() : Z_ID{};
}

QString Z_Pac_Model_Profile::GetAusfNr() const { return GetUseCase()->GetAusfNr(GetAusfuehrung()); }
QString Z_Pac_Model_Profile::GetAusfGruppeText() const { return GetUseCase()->GetAusfGruppeText(GetAusfuehrung()); }
QString Z_Pac_Model_Profile::GetAusfPaletteText() const { return GetUseCase()->GetAusfPaletteText(GetAusfuehrung()); }

QString Z_Pac_Model_Profile::GetRabattgruppeKurzbez(Z_ID id) const {
    return KurzbezOf(GetUseCase()->GetWorkSpace().LoadObject<Z_Sarvel_Rabattgruppe>(id));
}

void Z_Pac_Model_Profile::SetRabattgruppe(const QString &kurzbez) {
    auto *const ausfuehrung = ausfuehrungen_.GetCurrent();
    if (!ausfuehrung) return;
    if (kurzbez.isEmpty()) return ausfuehrung->ClearRabattgruppe();
    // Looked up under the current manufacturer, so the same short name of another one is not
    // taken.
    if (const auto gruppe = UseCase<Z_Uc_Rabattgruppen>()->Load(GetHersteller(), kurzbez))
        ausfuehrung->SetRabattgruppe(gruppe->GetZid());
}

bool Z_Pac_Model_Profile::TakeOverAusfuehrungsdaten(const QString &ausfnr) {
    auto *const target = ausfuehrungen_.GetCurrent();
    if (!target) return false;
    // Searches the edited list, so values changed in other variants but not yet stored are taken
    // over too.
    const auto *const source = ausfuehrungListe_.Find([&](const Z_Sarvel_ProfileAusfuehrung &ausfuehrung) {
        return GetUseCase()->GetAusfNr(ausfuehrung.GetAusfuehrung()) == ausfnr;
    });
    // A variant that names itself keeps what is being edited.
    if (!source || source->GetZid() == target->GetZid()) return false;
    target->verschnitt = source->verschnitt;
    target->preis = source->preis;
    target->rabattgruppe = source->rabattgruppe;
    return true;
}

void Z_Pac_Model_Profile::FillProfilItems(Z_ListItemList &rows) const {
    const auto liste = GetUseCase()->GetProfilListeSorted(profilart_, false);
    for (const Z_Sarvel_ProfileAllg &profil : *liste)
        rows.Add({profil.GetKurzbez(), profil.GetBezeichnung(), JaNein(profil.GetAktiv() == 1)}, profil.GetZid());
}

void Z_Pac_Model_Profile::FillChooserItems(Z_ListItemList &rows, int listenart) const {
    // The position is the number of the pick list less 1: list 4 reads index 3, the curtain
    // profiles. Number 6 has a source of its own, and other numbers add no rows.
    static constexpr int profilarten[]{Zusatzprofil, Verstaerkungsprofil, Kastenprofil, Panzerprofil, Rollladenprofil};
    if (listenart >= 1 && listenart <= 5)
        FillKurzbezItems(rows, GetUseCase()->GetProfilListeSorted(profilarten[listenart - 1], true));
    else if (listenart == 6) FillKurzbezItems(rows, GetUseCase()->GetRollladenleistenHolzListe(true));
}

void Z_Pac_Model_Profile::FillFarbkennzeichenItems(Z_ListItemList &rows) const {
    for (const int code : GetFarbkennzeichen(profilart_)) rows.Add({Auswahl::GetText(Auswahl::farbkennzeichen, code)}, code);
}

void Z_Pac_Model_Profile::FillMengeneinheitItems(Z_ListItemList &rows) {
    for (const int mengeneinheit : {0, 1}) rows.Add({Z_ZSarvelinFormatFactory::GetMengeneinheit(mengeneinheit)}, mengeneinheit);
}

void Z_Pac_Model_Profile::FillRabattgruppeItems(Z_ListItemList &rows) {
    FillKurzbezItems(rows, UseCase<Z_Uc_Rabattgruppen>()->GetRabattgruppeListe());
}

void Z_Pac_Model_Profile::FillZusatzprofileItems(Z_ListItemList &rows) const {
    for (const Z_Zusatzprofile &zusatz : GetObject().GetZusatzprofileListe()) {
        const auto profil = GetUseCase()->Load(zusatz.zusatzprofil);
        // An entry whose profile cannot be loaded still gets its row, so that it can be selected
        // by its number.
        rows.Add({zusatz.nummer, KurzbezOf(profil), BezeichnungOf(profil), zusatz.formel}, zusatz.nummer);
    }
}

void Z_Pac_Model_Profile::FillVstTabelleItems(Z_ListItemList &rows) const {
    // The row shows nr but carries nummer, the number of the entry itself, because two tables can
    // have the same nr while they are being edited.
    for (const Z_VstTabellen &tabelle : GetObject().GetVstTabellenListe())
        rows.Add({tabelle.nr, tabelle.bezeichnung}, tabelle.nummer);
}

void Z_Pac_Model_Profile::FillVstTabelleNrItems(Z_ListItemList &rows) const {
    for (const Z_VstTabellen &tabelle : GetObject().GetVstTabellenListe())
        rows.Add({tabelle.nr, tabelle.bezeichnung}, tabelle.nr);
}

void Z_Pac_Model_Profile::FillProfilAusfuehrungenItems(Z_ListItemList &rows) const {
    // Many variants share their groups and palettes.
    ObjectCache cache{GetUseCase()->GetWorkSpace()};
    // The four kinds are fetched for the whole manufacturer first, so that the loop finds them in
    // the cache.
    cache.FindAll(OfHersteller<Z_Sarvel_AusfTabelle>(GetHersteller()));
    cache.FindAll(OfHersteller<Z_Sarvel_AusfGruppe>(GetHersteller()));
    cache.FindAll(OfHersteller<Z_Sarvel_AusfPalette>(GetHersteller()));
    cache.FindAll(OfHersteller<Z_Sarvel_Rabattgruppe>(GetHersteller()));
    for (const Z_Sarvel_ProfileAusfuehrung &ausfuehrung : ausfuehrungListe_) {
        const auto *const eintrag = cache.Find<Z_Sarvel_AusfTabelle>(ausfuehrung.GetAusfuehrung());
        // Without its table entry a variant has no number to show. It gets no row but stays in
        // ausfuehrungListe_.
        if (!eintrag) continue;
        rows.Add({Z_Pac_Model_Ausfuehrungstabellen::FormatAusfNr(eintrag->GetAusfNr()),
                  KurzbezUndBezeichnung(cache.Find<Z_Sarvel_AusfGruppe>(eintrag->GetAusfGruppe())),
                  KurzbezUndBezeichnung(cache.Find<Z_Sarvel_AusfPalette>(eintrag->GetAusfProfil())),
                  ausfuehrung.GetStangenlaenge(), ausfuehrung.GetVerschnitt(), ausfuehrung.GetPreis(),
                  KurzbezOf(cache.Find<Z_Sarvel_Rabattgruppe>(ausfuehrung.GetRabattgruppe())), ausfuehrung.GetNrErweiterung(),
                  ausfuehrung.GetBestellnummer()},
                 ausfuehrung.GetZid());
    }
}
