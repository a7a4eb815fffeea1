/*
 * Lets a developer put together a request for the service by hand and send it. InitWidgets fills
 * the combos that stay the same, and ShowSysteme refills the systems whenever the kind of list or
 * the manufacturer changes. OnOK reads the same combos through GetWahl, so a field that
 * ShowSysteme has disabled goes out as an empty text.
 */
#include "Sarvelin/screens/entwickler/Z_Pac_DebugExternChooser.h"

#include "Sarvelin/screens/entwickler/Stammdatenwahl.h"
#include "Sarvelin/service/ZSarvelinService.h"

using namespace Panels;

namespace {

// Codes in the first combo. Those from erste to letzte are codes of the chooser model; 0 and 99
// lie outside that range and lead to requests of their own in OnOK.
constexpr int hersteller = 0, erste = 1, letzte = 24, holzleisten = 7, zugeordnete = 22, zeitstempel = 99;

namespace Id {
// These are control ids, in a namespace of their own because hersteller is also a code above: 0
// there, 4 here.
constexpr int auswahldialog = 2, hersteller = 4, system = 8, mehrfachauswahl = 6;
}

const PanelTable panel{"ROLLLADEN_DEBUG_CHOOSER",
                       {combo(Id::auswahldialog, "ROLL_AUSWAHLDIALOG"), combo(Id::hersteller, "ROLL_HERSTELLER"),
                        combo(Id::system, "ROLL_SYSTEM"), check(Id::mehrfachauswahl, "ROLL_MEHRFACHAUSWAHL")}};

// The code of the systems whose parts a code lists, or 0.
int GetSysteme(int listenart) {
    // For example, 21 gives 20, the systems to choose from before its parts can be listed. A code
    // that isn't in the map, such as 9, gives 0, and ShowSysteme then disables the system combo.
    static const QMap<int, int> systeme{{14, 13}, {15, 13}, {17, 16}, {19, 18}, {21, 20}, {22, 13}, {23, 13}, {24, 13}};
    return systeme.value(listenart);
}

} // namespace

Z_Pac_View_DebugExternChooser::Z_Pac_View_DebugExternChooser(Model &model)
    : ScreenView{model, panel, {.window = "DLG_DEBUGEXTERNCHOOSER"}} {}

void Z_Pac_View_DebugExternChooser::InitWidgets() {
    Z_ListItemList rows;
    rows.Add({ZGetText(u"ROLL_HERSTELLER"_s)}, hersteller);
    Z_Pac_Model_ChooserExtern model{&UseCase<Z_Uc_Sarvelin>()->GetWorkSpace()};
    // One model serves for all captions, so the code has to be set before each GetCaption.
    for (int listenart = erste; listenart <= letzte; ++listenart) {
        model.SetListenart(listenart);
        rows.Add({model.GetCaption() + (listenart >= zugeordnete ? u" by Rollladensystem"_s : QString{})}, listenart);
    }
    rows.Add({u"TimeStamp"_s}, zeitstempel);
    GetComboBox(Id::auswahldialog)->SetItems(rows);
    FillHersteller(*GetComboBox(Id::hersteller));
}

void Z_Pac_View_DebugExternChooser::RegisterEvents() {
    // Nothing depends on the system combo, so it needs no handler.
    for (const int id : {Id::auswahldialog, Id::hersteller}) GetComboBox(id)->OnSelected([this] { ShowSysteme(); });
}

void Z_Pac_View_DebugExternChooser::ModelToView() {
    GetComboBox(Id::auswahldialog)->SelectIndex(0);
    ShowSysteme();
}

// The manufacturer is reset and switched before it is read, because GetWahl looks at both the row
// and the enabled state. With code 14 and a manufacturer the combo lists the systems of code 13;
// with code 7 the manufacturer falls back to the first row, and only the row for no entry is left.
void Z_Pac_View_DebugExternChooser::ShowSysteme() {
    const int listenart = GetComboBox(Id::auswahldialog)->GetSelectedData()->GetInt32Data();
    const bool hasHersteller = listenart != hersteller && listenart != holzleisten && listenart != zeitstempel;
    if (!hasHersteller) GetComboBox(Id::hersteller)->SelectIndex(0);
    GetComboBox(Id::hersteller)->Enable(hasHersteller);
    const QString chosen = GetWahl(*GetComboBox(Id::hersteller));
    GetComboBox(Id::system)->Enable(GetSysteme(listenart) && !chosen.isEmpty());
    FillStammdaten(*GetComboBox(Id::system), chosen.isEmpty() ? 0 : GetSysteme(listenart), chosen);
}

bool Z_Pac_Ctrl_DebugExternChooser::OnOK() {
    const int listenart = GetView().GetComboBox(Id::auswahldialog)->GetSelectedData()->GetInt32Data();
    Z_ExchangeItemClass arguments{u"request"_s};
    arguments.Add(u"listenart"_s, listenart);
    arguments.Add(u"hersteller"_s, GetWahl(*GetView().GetComboBox(Id::hersteller)));
    arguments.Add(u"system"_s, GetWahl(*GetView().GetComboBox(Id::system)));
    arguments.Add(u"multiselection"_s, GetView().GetCheckBox(Id::mehrfachauswahl)->GetCheck() == 1);
    // Code 0 asks for the manufacturers and 99 for the time stamp; 1 to 24 share one request and
    // are told apart by the listenart argument. The arguments are the same four in each case.
    const QString request = listenart == hersteller    ? u"chooser_hersteller"_s
                            : listenart == zeitstempel ? u"$get_timestamp"_s
                                                       : u"chooser_data"_s;
    ZSarvelinService{GetUseCase().GetWorkSpace()}.FillExchangeContainer(request, arguments);
    return true;
}
