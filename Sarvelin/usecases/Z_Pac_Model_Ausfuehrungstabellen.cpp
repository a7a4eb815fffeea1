/*
 * Lists the entries of the variant tables with the names of what they refer to, and supplies the
 * new record and the search key for the current table. kennung_ selects that table: it can be set
 * directly, or derived from a tree node or a profile kind, and input that maps to no table leaves
 * it alone. MakeNew and MakeKey put it into records and keys, so the table has to be selected
 * before an entry is created or its number looked up.
 */
#include "Sarvelin/usecases/Z_Pac_Model_Ausfuehrungstabellen.h"

#include "Sarvelin/usecases/Z_Uc_Ausfuehrungsgruppen.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungspaletten.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"

#include "Sarvelin/model/Ausfuehrungsart.h"
#include "Sarvelin/model/Knotenart.h"
#include "host/data/ObjectCache.h"

namespace {

// What users call a group or a palette: its short name where it has no designation.
template <class T> QString NameOf(const T *object) {
    return BezeichnungOf(object).isEmpty() ? KurzbezOf(object) : BezeichnungOf(object);
}

} // namespace

void Z_Pac_Model_Ausfuehrungstabellen::SetKennungFromKnoten(int knoten) {
    using namespace Knotenart;
    // Node 6 gives table 0 and node 10 gives table 4; for a node outside that range the current
    // table stays.
    if (knoten >= AusfRollladenprofile && knoten <= AusfZusatzprofile) kennung_ = knoten - AusfRollladenprofile;
}

void Z_Pac_Model_Ausfuehrungstabellen::SetKennungFromProfilArt(int profilart, int farbkennzeichen) {
    if (const int kennung = Ausfuehrungsart::GetKennung(profilart, farbkennzeichen); kennung >= 0) kennung_ = kennung;
}

bool Z_Pac_Model_Ausfuehrungstabellen::ExistsKurzbez(const QString &ausfnr) const {
    return !GetObject().GetZid().IsValid() && EntityModel::ExistsKurzbez(ausfnr);
}

void Z_Pac_Model_Ausfuehrungstabellen::FillAusfGruppeItems(Z_ListItemList &rows) const {
    FillKurzbezItems(rows, UseCase<Z_Uc_Ausfuehrungsgruppen>()->LoadListeSorted(GetHersteller()));
}

void Z_Pac_Model_Ausfuehrungstabellen::FillAusfPaletteItems(Z_ListItemList &rows) const {
    FillKurzbezItems(rows, UseCase<Z_Uc_Ausfuehrungspaletten>()->LoadListeSorted(GetHersteller()));
}

void Z_Pac_Model_Ausfuehrungstabellen::FillAusfTabelleItems(Z_ListItemList &rows, int kennung) const {
    const auto liste = GetUseCase()->LoadListeSorted(Z_Uc_Ausfuehrungstabellen::Key(GetHersteller(), kennung), "AUSFNR");
    ObjectCache benannt{GetUseCase()->GetWorkSpace()};
    // Tables 0 to 3 fill all four columns, table 4 leaves out the palette of the additional
    // profile, and table 5 shows the number alone.
    const bool hasTexte = kennung <= Ausfuehrungsart::Zusatzprofile, hasZusatzprofile = kennung < Ausfuehrungsart::Zusatzprofile;
    if (hasTexte) benannt.FindAll(OfHersteller<Z_Sarvel_AusfGruppe>(GetHersteller()));
    if (hasTexte) benannt.FindAll(OfHersteller<Z_Sarvel_AusfPalette>(GetHersteller()));
    if (hasZusatzprofile) benannt.FindAll(Z_Uc_Ausfuehrungstabellen::Key(GetHersteller(), Ausfuehrungsart::Zusatzprofile));
    for (const Z_Sarvel_AusfTabelle &eintrag : *liste) {
        Z_ListItem &row = rows.Add({FormatAusfNr(eintrag.GetAusfNr())}, eintrag.GetZid());
        row.SetPictureID(eintrag.GetKennungFarbneutral());
        if (!hasTexte) continue;
        // Takes the entry as a parameter because column 2 needs the palette of the row's own entry
        // and column 3 that of the additional-profile entry it names.
        const auto getPalette = [&](const Z_Sarvel_AusfTabelle &named) {
            return NameOf(benannt.Find<Z_Sarvel_AusfPalette>(named.GetAusfProfil()));
        };
        row.SetColumn(1, NameOf(benannt.Find<Z_Sarvel_AusfGruppe>(eintrag.GetAusfGruppe())));
        row.SetColumn(2, getPalette(eintrag));
        if (!hasZusatzprofile) continue;
        const auto *const zusatz = benannt.Find<Z_Sarvel_AusfTabelle>(eintrag.GetAusfZusatzprofil());
        // getPalette dereferences its argument, so an entry that names no additional profile, or
        // one that isn't found, has to be caught here.
        row.SetColumn(3, zusatz ? getPalette(*zusatz) : QString{});
    }
}

void Z_Pac_Model_Ausfuehrungstabellen::FillZusatzprofilItems(Z_ListItemList &rows) const {
    Z_ListItemList eintraege;
    FillAusfTabelleItems(eintraege, Ausfuehrungsart::Zusatzprofile);
    // Table 4 has its palette in column 2, so number 12 with the palette White becomes "0012
    // White".
    for (const Z_ListItem &eintrag : eintraege)
        rows.Add({eintrag.GetColumnText(0) + u"  "_s + eintrag.GetColumnText(2)}, eintrag.GetZid());
}

Z_Sarvel_AusfTabelle Z_Pac_Model_Ausfuehrungstabellen::MakeNew() const {
    Z_Sarvel_AusfTabelle eintrag = EntityModel::MakeNew();
    eintrag.SetKennung(kennung_);
    return eintrag;
}

Z_Sarvel_AusfTabelle Z_Pac_Model_Ausfuehrungstabellen::MakeKey(const QString &ausfnr) const {
    return Z_Uc_Ausfuehrungstabellen::Key(GetHersteller(), kennung_, ausfnr);
}
