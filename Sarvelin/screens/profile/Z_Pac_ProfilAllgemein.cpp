/*
 * Builds the page of general data for five kinds of profile from one table of widget ids and a few
 * extra lines for each kind. The kind picks a row of the table, MakeLines turns it into a panel,
 * and the view and its combo box look up the same row, so ids need changing in one place. The view
 * treats the colour code apart from the other fields, because on a stored profile a change takes
 * effect at once. The controller adds the list of labour times, for additional profiles only.
 */
#include "Sarvelin/screens/profile/Z_Pac_ProfilAllgemein.h"

#include "Sarvelin/screens/Fields.h"
#include "Sarvelin/screens/Picks.h"
#include "Sarvelin/screens/profile/Z_Pac_ZusatzprofilZeitEdit.h"

using namespace Panels;

namespace {

using Profil = Z_Sarvel_ProfileAllg;
using enum Auswahl::Profilart;

// Where a kind of profile has the fields that all have, and the pictures of its measures.
struct Seite {
    const char *key;
    // Widget ids in the window that key names; the same field can have another id in another
    // window.
    int kurzbez, bezeichnung, aktiv, drucktext, breite, staerke, skizze, farbkennzeichen, mengeneinheit;
    // Left empty for additional profiles and reinforcements, whose rows end before the pictures.
    const char *breiteSkizze = "", *staerkeSkizze = "";
};

constexpr const char *profilKey = "ROLLLADEN_PROFIL_ALLGEMEIN";
// One row for each kind, in the order of Auswahl::Profilart, since GetSeite finds a row by
// position. A new kind needs its row at the matching place.
constexpr Seite seiten[]{
    {profilKey, 2, 4, 6, 8, 15, 22, 26, 31, 33, "ROLL_PROFIL_BREITE", "ROLL_PROFIL_DICKE"},
    {profilKey, 2, 4, 6, 8, 15, 22, 26, 31, 33, "ROLL_KASTENPROFIL_BREITE", "ROLL_KASTENPROFIL_STAERKE"},
    {profilKey, 2, 4, 6, 8, 15, 22, 26, 31, 33, "ROLL_PANZERPROFIL_ANSICHTSBREITE", "ROLL_PANZERPROFIL_STAERKE"},
    {"ROLLLADEN_ZUSATZPROFIL_ALLGEMEIN", 6, 8, 10, 12, 17, 20, 21, 24, 25},
    {"ROLLLADEN_VERSTAERKUNG_ALLGEMEIN", 2, 4, 6, 8, 13, 16, 17, 20, 21}};

// Kinds count from 1 and rows from 0, so kind 4 reads row 3. A kind outside the range gets the
// nearest end, so that the index stays within the table.
const Seite &GetSeite(int profilart) { return seiten[std::clamp<int>(profilart, Rollladenprofil, Verstaerkungsprofil) - 1]; }

std::vector<Panel<Profil>::Item> MakeLines(int profilart) {
    const Seite &seite = GetSeite(profilart);
    std::vector<Panel<Profil>::Item> lines{
        group("ROLL_ALLGEMEIN"),
        edit(seite.kurzbez, "ROLL_KURZBEZEICHNUNG", &Profil::kurzbez, key(20)),
        edit(seite.bezeichnung, "ROLL_BEZEICHNUNG", &Profil::bezeichnung, freeText),
        check(seite.aktiv, "ZST_AKTIV", &Profil::aktiv),
        combo(seite.farbkennzeichen, "ZST_FARBKENNZEICHEN", &Profil::farbkennzeichen),
        combo(seite.mengeneinheit, "ROLL_MENGENEINHEIT", &Profil::mengeneinheit,
              rows(&Z_Pac_Model_Profile::FillMengeneinheitItems)),
        pick(seite.skizze, "ROLL_SKIZZENNUMMER", &Profil::skizzennummer, skizze("KU")),
        text(seite.drucktext, &Profil::drucktext),
        group("ROLL_MASSE"),
        edit(seite.breite, "ROLL_PROFIL_BREITE", &Profil::profilbreite, millimetre(), sketch(seite.breiteSkizze)),
        edit(seite.staerke, "ROLL_PROFIL_DICKE", &Profil::profilstaerke, millimetre(), sketch(seite.staerkeSkizze))};
    // Appends to the group of measures, which is the last one opened above.
    const auto add = [&](int id, const char *captionKey, auto member, auto unit, const char *picture = "") {
        lines.push_back(edit(id, captionKey, member, unit, sketch(picture)));
    };
    // These ids are free only in the window of the first three kinds: for an additional profile,
    // 24 and 25 are the colour code and the unit of quantity.
    if (profilart <= Panzerprofil) {
        add(23, "ROLL_TECHABWICKLUNG", &Profil::techabwicklung, millimetre());
        add(24, "ROLL_MECHABWICKLUNG", &Profil::mechabwicklung, millimetre());
        add(25, "ROLL_GEWICHT", &Profil::gewicht, kilogram());
    }
    // This kind keeps its cover width in nutbreite. Widget 27 and the field are shared with the
    // groove width below, which works because a profile has just one kind.
    if (profilart == Panzerprofil) add(27, "ROLL_DECKBREITE", &Profil::nutbreite, millimetre(), "ROLL_PANZERPROFIL_DECKBREITE");
    if (profilart == Rollladenprofil) {
        add(27, "ROLL_NUTBREITE", &Profil::nutbreite, millimetre(), "ROLL_ROLLLEISTEHOLZ_NUTBREITE_HOLZ");
        add(28, "ROLL_NUTTIEFE", &Profil::nuttiefe, millimetre(), "ROLL_ROLLLEISTEHOLZ_NUTTIEFE_HOLZ");
        add(29, "ROLL_NIPPELMASS", &Profil::nippelmass, millimetre(), "ROLL_ROLLLEISTEHOLZ_NIPPELMASS");
        add(36, "ROLL_EINSTANDMASS", &Profil::einstandmass, millimetre(), "ROLL_PROFIL_EINSTANDMASS");
    }
    // The list 4 that the controller fills. In the windows of the other kinds, 4 is the name of
    // the profile.
    if (profilart == Zusatzprofil) lines.push_back(list(4, Befehl::liste1, {26, 3, 27}));
    return lines;
}

// One panel is kept for each kind until the program ends. Entries of a std::map do not move when
// others are added, so a reference handed out earlier stays valid.
const Panel<Profil> &GetPanel(int profilart) {
    static std::map<int, Panel<Profil>> panels;
    return panels.try_emplace(profilart, GetSeite(profilart).key, MakeLines(profilart)).first->second;
}

} // namespace

Z_Pac_View_ProfilAllgemein::Z_Pac_View_ProfilAllgemein(Model &model)
    : EditView{model,
               GetPanel(model.GetProfilart()),
               {.window = GetSeite(model.GetProfilart()).key, .lists = "ZUSATZPROFIL_ALLGEMEIN_LISTVIEW"}} {}

Z_ComboBox &Z_Pac_View_ProfilAllgemein::GetFarbkennzeichen() const {
    return *GetComboBox(GetSeite(GetModel().GetProfilart()).farbkennzeichen);
}

// The panel loads the units of quantity itself, but it names no source for the colour codes, so
// they are set here.
void Z_Pac_View_ProfilAllgemein::InitWidgets() {
    Z_ListItemList codes;
    GetModel().FillFarbkennzeichenItems(codes);
    GetFarbkennzeichen().SetItems(codes);
}

void Z_Pac_View_ProfilAllgemein::RegisterEvents() {
    GetFarbkennzeichen().OnSelected([this] { ChangeFarbkennzeichen(); });
}

void Z_Pac_View_ProfilAllgemein::ChangeFarbkennzeichen() {
    const int chosen = GetFarbkennzeichen().GetSelectedData()->GetInt32Data();
    // A new profile has no valid record id yet and no stored variants to reset, so its choice
    // simply stays in the box. Picking the code that the profile already has asks nothing either.
    if (!GetObject().GetZid().IsValid() || chosen == GetObject().GetFarbkennzeichen()) return;
    // The question comes first, and the model is marked as changed only if the user agrees and the
    // change succeeds.
    if (ZAsk(u"ROLL_QST_CHANGE_FARBKENNZEICHEN"_s, u"ZST_FARBKENNZEICHEN"_s) && GetModel().ChangeFarbkennzeichen(chosen))
        GetModel().SetChanged(u"CHANGE_FKZ"_s);
    // The box is set from the object, not from the choice: after a No or a failed change it falls
    // back to the code that the profile still has.
    GetFarbkennzeichen().SelectData(GetObject().GetFarbkennzeichen());
}

Z_Pac_Ctrl_ProfilAllgemein::Z_Pac_Ctrl_ProfilAllgemein(UseCase &useCase, View &view, Z_Pac_Basis &pac)
    : StammdatenCtrl{useCase, view, pac} {
    if (GetModel().GetProfilart() != Zusatzprofil) return;
    // Id and command set must be the same as in the list line of MakeLines, otherwise the list and
    // its buttons do not meet.
    Z_ScreenList &zeiten =
        AddList(ElementList<Z_Pac_ZusatzprofilZeitEdit>(pac, GetModel().GetZeiten(), Befehl::liste1, "ROLL_ZEIT",
                                                        {{"ZST_FORMEL", 200, &Z_Zeiten::formel},
                                                         {"ZST_ZEIT", 100, &Z_Zeiten::zeit, &Formats().GetMinuteFormat()},
                                                         {"ZST_PLATZ", 100, &Z_Zeiten::platz}},
                                                        {.id = 4, .printable = false}));
    // Nobody is asked, so only one goes at a time.
    zeiten.allows = [](int command, const Z_ListItemList &rows) {
        // Deleting needs exactly one row: it is off with none and with two. Other commands are not
        // restricted here.
        return command != Befehl::liste1.loeschen || rows.Anzahl() == 1;
    };
}

// The other kinds have no list 4, so a null pointer is normal here.
void Z_Pac_Ctrl_ProfilAllgemein::DoAfterStart() {
    if (auto *const zeiten = GetView().GetListView(4)) zeiten->SelectIndex(0);
}
