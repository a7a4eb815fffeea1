// What the developer screens offer in their combos: the module's own data, by the codes of the chooser for other modules.
#pragma once

#include "Sarvelin/usecases/Z_Pac_Model_ChooserExtern.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/base/Z_Resource.h"
#include "host/widgets/Z_Widget.h"

// Behind a row for no entry; an unknown code has none.
inline void FillStammdaten(Z_ComboBox &combo, int listenart, const QString &hersteller, const QString &system = {}) {
    Z_ListItemList rows;
    rows.Add({ZGetText(u"KEINEINTRAG"_s)});
    Z_Pac_Model_ChooserExtern model{&UseCase<Z_Uc_Sarvelin>()->GetWorkSpace()};
    model.Open(listenart, hersteller, system, false, false);
    Z_ListItemList found;
    model.FillListItems(found);
    for (const Z_ListItem &row : found) rows.Add({row.GetColumnText(0)}, 0);
    combo.SetItems(rows);
    combo.SelectIndex(0);
}

inline void FillHersteller(Z_ComboBox &combo) {
    Z_ListItemList rows;
    rows.Add({ZGetText(u"KEINEINTRAG"_s)});
    Z_Pac_Model_ChooserExtern{&UseCase<Z_Uc_Sarvelin>()->GetWorkSpace()}.FillHerstellerItems(rows);
    combo.SetItems(rows);
    combo.SelectIndex(0);
}

// Empty for no entry, and for a field that doesn't count.
inline QString GetWahl(const Z_ComboBox &combo) {
    return combo.isEnabled() && combo.currentIndex() > 0 ? combo.GetSelectedText() : QString{};
}
