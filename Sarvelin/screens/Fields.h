// What the lines of the module's panels say of their fields: numbers with their unit, free text, fixed choices.
//
//     edit(19, "ROLL_PROFILVERSTAERKUNGAB", &Z_Sarvel_RollladenSystem::profilverstaerkungab, millimetre()),
//     combo(11, "ROLL_MATERIALBEZUG", &Z_Sarvel_RollladenSystem::materialbezug, choice(Auswahl::materialbezug)),
#pragma once

#include "Sarvelin/frame/Befehle.h"
#include "Sarvelin/frame/Z_SarvelinValidatorFactory.h"
#include "Sarvelin/usecases/EntityModel.h"
#include "host/screen/Panel.h"

#include <array>

namespace Panels {

inline auto &Validators() { return *Z_SarvelinValidatorFactory::GetInstance(); }
// For the columns of lists:  {"ANZAHL", 100, &Formats().GetPieceFormat()}
inline auto &Formats() { return *Z_ZSarvelinFormatFactory::GetInstance(); }

// With the lowest and the highest number, or without limits.
// clang-format off
auto millimetre(auto... range) { return validator([=] { return Validators().CreateMillimeterValidator(range...); }); }
auto metre(auto... range) { return validator([=] { return Validators().CreateMeterValidator(range...); }); }
auto squareMetre(auto... range) { return validator([=] { return Validators().CreateSquareMeterValidator(range...); }); }
auto piece(auto... range) { return validator([=] { return Validators().CreatePieceValidator(range...); }); }
auto kilogram(auto... range) { return validator([=] { return Validators().CreateKilogramValidator(range...); }); }
auto minute(auto... range) { return validator([=] { return Validators().CreateMinuteValidator(range...); }); }
auto degree(auto... range) { return validator([=] { return Validators().CreateDegreeValidator(range...); }); }
auto percent(auto... range) { return validator([=] { return Validators().CreatePercentValidator(range...); }); }
auto price(auto... range) { return validator([=] { return Validators().CreatePriceValidator(range...); }); }
// clang-format on

inline const auto farbwert = validator([] { return Validators().CreateFarbwertValidator(); });
inline const auto ausfNr = validator([] { return Validators().CreateAusfNrValidator(); });
inline const auto freeText = validator([] { return Validators().CreateStringValidator(); });

// In their own order, or by their texts.
inline auto choice(Auswahl::Liste liste, bool sorted = false) {
    return rows([liste, sorted](Z_ListItemList &items) {
        FillAuswahlItems(items, liste);
        if (sorted) items.SortByColumn(0);
    });
}

// A code that is kept without blanks at both ends.
template <class T> PanelItem code(int id, const char *captionKey, QString T::*member) {
    PanelItem item = edit(id, captionKey);
    item.show = [member](const void *object, Z_Widget &widget) {
        Show(dynamic_cast<Z_Edit &>(widget), (static_cast<const T *>(object)->*member).trimmed());
    };
    item.take = [member](void *object, const Z_Widget &widget) {
        static_cast<T *>(object)->*member = dynamic_cast<const Z_Edit &>(widget).GetText().trimmed();
    };
    return item;
}

// A list with buttons for new, edit and delete, then others.
inline PanelItem list(int id, const Befehl::Liste &befehle, const std::array<int, 3> &buttons,
                      std::vector<PanelItem::ListButton> others = {}) {
    others.insert(others.begin(), {{buttons[0], befehle.neu}, {buttons[1], befehle.bearbeiten}, {buttons[2], befehle.loeschen}});
    return list(id, std::move(others));
}

} // namespace Panels
