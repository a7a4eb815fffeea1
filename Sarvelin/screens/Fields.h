// What the lines of the module's panels say of their fields: numbers with their unit, free text, fixed choices.
//
//     edit(19, "ROLL_PROFILVERSTAERKUNGAB", &Z_Sarvel_RollladenSystem::profilverstaerkungab, millimetre()),
//     combo(11, "ROLL_MATERIALBEZUG", &Z_Sarvel_RollladenSystem::materialbezug, choice(Auswahl::materialbezug)),
#pragma once

#include "frame/Z_SarvelinValidatorFactory.h"
#include "screen/Panel.h"
#include "usecases/EntityModel.h"

namespace Panels {

// With the lowest and the highest number, or without limits.
auto millimetre(auto... range) {
    return validator([=] { return Z_SarvelinValidatorFactory::GetInstance()->CreateMillimeterValidator(range...); });
}
auto degree(auto... range) {
    return validator([=] { return Z_SarvelinValidatorFactory::GetInstance()->CreateDegreeValidator(range...); });
}

inline const auto freeText = validator([] { return Z_SarvelinValidatorFactory::GetInstance()->CreateStringValidator(); });

inline auto choice(Auswahl::Liste liste) {
    return rows([liste](Z_ListItemList &items) { FillAuswahlItems(items, liste); });
}

} // namespace Panels
