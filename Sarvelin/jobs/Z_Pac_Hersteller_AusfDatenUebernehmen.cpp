/*
 * Lets the user pick a source manufacturer and tick which variant data go to a fixed target. The
 * panel binds its boxes straight to the selection object of the view, which the controller checks
 * and then passes to the job together with the target. Ticking a variant table also forces groups
 * and palettes.
 */
#include "Sarvelin/jobs/Z_Pac_Hersteller_AusfDatenUebernehmen.h"

#include "Sarvelin/choosers/Choosers.h"
#include "Sarvelin/jobs/RunJob.h"

namespace {

using namespace Panels;
using Daten = AusfDatenAuswahl;

const auto hersteller = made<Z_ChooseButton>([](Z_ChooseButton &pick) {
    pick.SetNames([](Z_ID id) { return KurzbezOf(UseCase<Z_Uc_Sarvelin>()->Load(id)); });
    pick.OnPicked([&pick] {
        if (const auto row = Choose<Z_Pac_ChooserHersteller>(u"ROLL_HERSTELLER"_s, pick.GetPanel()->GetPac()))
            pick.SetData(row->GetZid());
    });
});

// Returns a reference, so that the box can write into the element as well as read it. The index
// counts from 0: box 6 belongs to element 0, box 10 to element 4.
template <size_t kennung> constexpr auto tabelle = [](auto &auswahl) -> auto & { return auswahl.tabellen[kennung]; };

// The check boxes of the variant tables.
constexpr int tabellen[]{6, 7, 8, 9, 10};

namespace Feld {
constexpr int quelle = 2, ziel = 12, gruppen = 4, paletten = 5;
} // namespace Feld

const Panel<Daten> panel{
    "ROLLLADEN_AUSFDATEN_UEBERNEHMEN",
    {pick(Feld::quelle, "ROLL_VON_HERSTELLER", &Daten::source, hersteller), edit(Feld::ziel, "ROLL_AN_HERSTELLER", readOnly),
     check(Feld::gruppen, "ROLL_AUSFUEHRUNGSGRUPPEN", &Daten::gruppen),
     check(Feld::paletten, "ROLL_AUSFUEHRUNGSPALETTEN", &Daten::paletten), check(6, "ROLL_AUSF_ROLLLADENPROFILE", tabelle<0>),
     check(7, "ROLL_AUSF_KASTENPROFILE", tabelle<1>), check(8, "ROLL_AUSF_PANZERPROFILE", tabelle<2>),
     check(9, "ROLL_AUSF_PANZERENDSTAEBE", tabelle<3>), check(10, "ROLL_AUSF_ZUSATZPROFILE", tabelle<4>),
     check(11, "ROLL_UEBERSCHREIBEN", &Daten::ueberschreiben)}};

} // namespace

Z_Pac_View_Hersteller_AusfDatenUebernehmen::Z_Pac_View_Hersteller_AusfDatenUebernehmen(Model &model, Z_ID hersteller)
    : EditView{model, panel}, target{hersteller} {}

void Z_Pac_View_Hersteller_AusfDatenUebernehmen::RegisterEvents() {
    for (const int id : tabellen) GetCheckBox(id)->OnChanged([this] { LockGruppen(); });
}

void Z_Pac_View_Hersteller_AusfDatenUebernehmen::ModelToView() {
    EditView::ModelToView();
    // The target is no part of the selection object, so the base class can't fill this field from
    // it.
    GetEdit(Feld::ziel)->SetText(KurzbezOf(::UseCase<Z_Uc_Sarvelin>()->Load(target)));
}

// One ticked table is enough to tick both boxes and lock them. When the last table is unticked
// they can be changed again, but keep their ticks.
void Z_Pac_View_Hersteller_AusfDatenUebernehmen::LockGruppen() {
    const bool lock = std::ranges::any_of(tabellen, [this](int id) { return GetCheckBox(id)->GetCheck() == 1; });
    for (const int id : {Feld::gruppen, Feld::paletten}) {
        if (lock) GetCheckBox(id)->SetCheck(1);
        GetCheckBox(id)->SetReadOnly(lock);
    }
}

bool Z_Pac_Ctrl_Hersteller_AusfDatenUebernehmen::ValidateData() {
    const Daten &auswahl = GetView().GetObject();
    if (!auswahl.source.IsValid()) return Refuse(u"ROLL_MSG_HERSTELLER_EMPTY"_s, Feld::quelle);
    // Overwriting alone is no data: it only goes along with something that is taken over.
    const bool hasData = auswahl.gruppen || auswahl.paletten || std::ranges::count(auswahl.tabellen, true) > 0;
    return hasData || Refuse(u"ROLL_MSG_SELECT_DATA_EMPTY"_s);
}

bool Z_Pac_Ctrl_Hersteller_AusfDatenUebernehmen::OnOK() {
    return RunJob<Z_WorkerThread_HerstellerAusfDatenUebernehmen>(u"ROLL_AUSFDATEN_UEBERNEHMEN"_s, {.changesData = true},
                                                                 GetView().target, GetView().GetObject());
}
