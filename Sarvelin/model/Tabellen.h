// The module's twelve tables, for what concerns them all:
//
//     ForEachTabelle([&]<class T>() { counts << Count(T{}); });
#pragma once

#include "Sarvelin/model/Z_Sarvel_AusfGruppe.h"
#include "Sarvelin/model/Z_Sarvel_AusfPalette.h"
#include "Sarvelin/model/Z_Sarvel_AusfTabelle.h"
#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAusfuehrung.h"
#include "Sarvelin/model/Z_Sarvel_Rabattgruppe.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"
#include "Sarvelin/model/Z_Sarvell_Hersteller.h"

// A list of them, in the order in which they are registered and packed.
template <template <class...> class List>
using Tabellen = List<Z_Sarvell_Hersteller, Z_Sarvel_Rabattgruppe, Z_Sarvel_AusfGruppe, Z_Sarvel_AusfPalette,
                      Z_Sarvel_AusfTabelle, Z_Sarvel_ProfileAllg, Z_Sarvel_ProfileAusfuehrung, Z_Sarvel_BedienSystem,
                      Z_Sarvel_PanzerSystem, Z_Sarvel_KastenSystem, Z_Sarvel_RollladenSystem, Z_Sarvel_RollladenleistenHolz>;

void ForEachTabelle(auto action) {
    [&]<class... T>(const std::tuple<T...> *) {
        (action.template operator()<T>(), ...);
    }(static_cast<const Tabellen<std::tuple> *>(nullptr));
}
