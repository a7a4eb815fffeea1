/*
 * Lets the user pick a source system, tick groups of its data and, for each group, narrow down the
 * elements to take over. The main view keeps the selection; a details button opens a second dialog
 * that works on a copy of the numbers of one group, and only its OK brings them back. Picking a
 * source drops these numbers again. The controller checks the selection and runs the job on it for
 * the target systems it was constructed with.
 */
#include "Sarvelin/jobs/Z_Pac_RollladensystemDatenUebernehmen.h"

#include "Sarvelin/choosers/Choosers.h"
#include "Sarvelin/frame/Befehle.h"
#include "Sarvelin/jobs/RunJob.h"

namespace {

using namespace Panels;
using Daten = SystemDatenAuswahl;

constexpr int quelle = 2;

// Ties together what belongs to one group in both dialogs. The table below is indexed by the group
// number that Fill switches on, so its order has to follow the constants of Daten.
struct Gruppe {
    int check, button, command;
    const char *textKey, *detailLayout;
};
constexpr Gruppe gruppen[Daten::Anzahl]{
    {3, 9, Befehl::detailsAnschluesseOben, "ROLL_ANSCHLUESSE_OBEN", "ROLLSYSDATENUEBERNEHMEN_DETAIL_ANSCHLUSSOBEN"},
    {6, 7, Befehl::detailsAnschluesseUnten, "ROLL_ANSCHLUESSE_UNTEN", "ROLLSYSDATENUEBERNEHMEN_DETAIL_ANSCHLUSSUNTEN"},
    {4, 11, Befehl::detailsKastensysteme, "ROLL_KASTENSYSTEME", "ROLLSYSDATENUEBERNEHMEN_DETAIL_SYSTEMZUORDNUNG"},
    {5, 12, Befehl::detailsPanzersysteme, "ROLL_PANZERSYSTEME", "ROLLSYSDATENUEBERNEHMEN_DETAIL_SYSTEMZUORDNUNG"},
    {8, 13, Befehl::detailsBediensysteme, "ROLL_BEDIENSYSTEME", "ROLLSYSDATENUEBERNEHMEN_DETAIL_SYSTEMZUORDNUNG"}};

const Panel<Daten> &GetPanel() {
    static const Panel<Daten> panel{"ROLLLADEN_ROLLSYSDATEN_UEBERNEHMEN", [] {
                                        std::vector<Panel<Daten>::Item> items{pick(quelle, "ZST_VONSYSTEM", &Daten::source)};
                                        for (size_t i = 0; i < std::size(gruppen); ++i) {
                                            // The index is captured by value, because the panel
                                            // uses this accessor long after the loop has ended.
                                            const auto chosen = [i](auto &auswahl) -> auto & {
                                                return auswahl.gruppen[i].chosen;
                                            };
                                            items.push_back(check(gruppen[i].check, gruppen[i].textKey, chosen));
                                            items.push_back(button(gruppen[i].button, "", command(gruppen[i].command), beside));
                                        }
                                        return items;
                                    }()};
    return panel;
}

// ---- What of a group is taken over

struct Details {
    // The numbers are a reference to the caller's variable, through which the dialog returns its
    // result. Without a value they mean that nobody has narrowed the group down, and every row is
    // shown ticked; an empty set means that no row is ticked.
    int gruppe;
    Z_ID source;
    Daten::Nummern &nummern;
};

namespace Detailfeld {
constexpr int liste = 1, alle = 2, keine = 3;
} // namespace Detailfeld

const PanelTable detailPanel{"ROLLLADEN_ROLLSYSDATEN_UEBERNEHMEN_DETAILAUSWAHL",
                             {button(Detailfeld::alle, "ZST_ALLE_MARKIEREN"),
                              button(Detailfeld::keine, "ZST_KEINE_MARKIEREN", beside), list(Detailfeld::liste, {}, ticks)}};

class DetailView : public ScreenView<Z_Pac_Model_Rollladensystem> {
public:
    DetailView(Model &model, const Details &shown)
        : ScreenView{model, detailPanel, {.lists = gruppen[shown.gruppe].detailLayout}}, details{shown} {}
    void RegisterEvents() override {
        GetPushButton(Detailfeld::alle)->OnPressed([this] { GetListView(Detailfeld::liste)->SetAllChecks(true); });
        GetPushButton(Detailfeld::keine)->OnPressed([this] { GetListView(Detailfeld::liste)->SetAllChecks(false); });
    }
    void InitFocus() override { GetListView(Detailfeld::liste)->SetFocus(); }
    bool ViewToModel() override {
        // Starts a new set, so numbers that were ticked before don't survive. If 7 is unticked
        // among 4, 7 and 9, the set becomes 4 and 9. With no tick at all it is empty but present,
        // and the dialog opens without ticks next time.
        details.nummern.emplace();
        for (const Z_ListItem &row : GetListView(Detailfeld::liste)->GetItems())
            if (row.GetCheck()) details.nummern->insert(row.GetData()->GetInt32Data());
        return true;
    }

    // Not a copy: the object belongs to ChooseDetails and has to outlive the dialog. Being const
    // doesn't keep ViewToModel from writing through the reference inside it.
    const Details &details;
};

class DetailCtrl : public ScreenCtrl<Z_Uc_RollladenSystem, DetailView> {
public:
    DetailCtrl(UseCase &useCase, View &view, Z_Pac_Basis &pac) : ScreenCtrl{useCase, view, pac} {
        AddList({.id = Detailfeld::liste,
                 .columns = {{"ROLL_KURZBEZEICHNUNG", 150}, {"ROLL_BEZEICHNUNG", 250}},
                 .fill = [this](Z_ListItemList &rows) { Fill(rows); }});
    }

private:
    // Loads the source system and lists the elements of the one group. If the system can't be
    // loaded, the list stays empty. The ticks come last, as they need the number that each
    // finished row carries.
    void Fill(Z_ListItemList &rows) const {
        const auto &[gruppe, source, nummern] = GetView().details;
        const auto system = GetUseCase().Load(source);
        if (!system) return;
        switch (gruppe) {
        case Daten::AnschluesseOben: GetModel().FillAnschlussItems(system->GetAnschlussObenListe(), rows); break;
        case Daten::AnschluesseUnten: GetModel().FillAnschlussItems(system->GetAnschlussUntenListe(), rows); break;
        case Daten::Kastensysteme: GetModel().FillZuordnungItems(KastenSysteme, system->GetKastenSystemListe(), rows); break;
        case Daten::Panzersysteme: GetModel().FillZuordnungItems(PanzerSysteme, system->GetPanzerSystemListe(), rows); break;
        default: GetModel().FillZuordnungItems(BedienSysteme, system->GetBedienSystemListe(), rows);
        }
        for (Z_ListItem &row : rows) row.SetCheck(!nummern || nummern->contains(row.GetData()->GetInt32Data()));
    }
};

class Z_Pac_RollladensystemDatenUebernehmen_Select_Detail : public ScreenPac<DetailCtrl> {
    using ScreenPac::ScreenPac;
};

} // namespace

// ---- View

Z_Pac_View_RollladensystemDatenUebernehmen::Z_Pac_View_RollladensystemDatenUebernehmen(Model &model)
    : EditView{model, GetPanel()} {}

void Z_Pac_View_RollladensystemDatenUebernehmen::RegisterEvents() {
    Z_ChooseButton &source = *GetChooseButton(quelle);
    source.SetNames([](Z_ID id) { return KurzbezOf(::UseCase<Z_Uc_RollladenSystem>()->Load(id)); });
    // Cancelling the chooser leaves the source and the numbers as they were. Any pick, even of the
    // same system, sets all groups back to having no numbers of their own.
    source.OnPicked([this, &source] {
        constexpr int rollladenSysteme = 3;
        const auto row = Choose<Z_Pac_ChooserSysteme>(u"ROLL_CHOOSE_SYSTEM"_s, GetBaseWidget().GetPac(), rollladenSysteme);
        if (!row) return;
        source.SetData(row->GetZid());
        // What was ticked were elements of another system.
        for (int gruppe = 0; gruppe < Daten::Anzahl; ++gruppe) SetNummern(gruppe, {});
    });
}

// Asks the controls and not auswahl_. The controller uses it as the condition of the details
// commands: without a source there is nothing to list.
bool Z_Pac_View_RollladensystemDatenUebernehmen::HasDetails(int gruppe) const {
    return GetChooseButton(quelle)->GetData().IsValid() && GetCheckBox(gruppen[gruppe].check)->GetCheck() == 1;
}

// Numbers and picture change together here, so the button shows whether a group has been narrowed
// down. An empty set counts as narrowed down too.
void Z_Pac_View_RollladensystemDatenUebernehmen::SetNummern(int gruppe, const Daten::Nummern &nummern) {
    auswahl_.gruppen[size_t(gruppe)].nummern = nummern;
    GetPushButton(gruppen[gruppe].button)->SetPictureKey(nummern ? u"GRD_LEAD_READY"_s : u"SYSTREE_LEAF"_s);
}

// ---- Controller

Z_Pac_Ctrl_RollladensystemDatenUebernehmen::Z_Pac_Ctrl_RollladensystemDatenUebernehmen(UseCase &useCase, View &view,
                                                                                       Z_Pac_Basis &pac,
                                                                                       const Z_Zid_Array &targets)
    : ScreenCtrl{useCase, view, pac}, targets_{targets} {
    // Each command carries its group number by value and is the one that GetPanel gave to the
    // button of that group.
    for (int gruppe = 0; gruppe < Daten::Anzahl; ++gruppe)
        AddCommand(
            gruppen[gruppe].command, [this, gruppe] { ChooseDetails(gruppe); },
            [this, gruppe] { return GetView().HasDetails(gruppe); });
}

// The dialog gets a copy of the numbers, so cancelling leaves the selection and the picture
// untouched. The source comes from the button, the same place that HasDetails looks at.
void Z_Pac_Ctrl_RollladensystemDatenUebernehmen::ChooseDetails(int gruppe) {
    Daten::Nummern nummern = GetView().GetObject().gruppen[size_t(gruppe)].nummern;
    const Details details{gruppe, GetView().GetChooseButton(quelle)->GetData(), nummern};
    if (ShowDialog<Z_Pac_RollladensystemDatenUebernehmen_Select_Detail>(QString::fromLatin1(gruppen[gruppe].textKey), &GetPac(),
                                                                        details))
        GetView().SetNummern(gruppe, nummern);
}

bool Z_Pac_Ctrl_RollladensystemDatenUebernehmen::ValidateData() {
    const Daten &auswahl = GetView().GetObject();
    if (!auswahl.source.IsValid()) return Refuse(u"ZST_MSG_LeereingabeNichtErlaubt"_s, quelle);
    // One chosen group is enough. The source is checked before, so with both missing the user is
    // told about the source first.
    return std::ranges::any_of(auswahl.gruppen, &Daten::Gruppe::chosen) || Refuse(u"ZST_KEINE_AUSWAHL"_s);
}

bool Z_Pac_Ctrl_RollladensystemDatenUebernehmen::OnOK() {
    return RunJob<Z_WorkerThread_RollladenSysDatenUebernehmen>(u"ZST_DATENUEBERNEHMEN"_s, {.changesData = true}, targets_,
                                                               GetView().GetObject());
}
