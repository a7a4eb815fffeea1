#include "Sarvelin/model/Z_ZSarvelinBoFactory.h"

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
#include "host/data/Z_DBConfig.h"

#include <algorithm>

namespace {

template <class... T> Z_DataContainerDefList Defs() { return {&T::GetStaticDataContainerDef()...}; }

} // namespace

Z_DataContainerDefList Z_ZSarvelinBoFactory::GetTableDefs() {
    return Defs<Z_DBConfig, Z_Sarvell_Hersteller, Z_Sarvel_Rabattgruppe, Z_Sarvel_AusfGruppe, Z_Sarvel_AusfPalette,
                Z_Sarvel_AusfTabelle, Z_Sarvel_ProfileAllg, Z_Sarvel_ProfileAusfuehrung, Z_Sarvel_BedienSystem,
                Z_Sarvel_PanzerSystem, Z_Sarvel_KastenSystem, Z_Sarvel_RollladenSystem, Z_Sarvel_RollladenleistenHolz>();
}

Z_DataContainerDefList Z_ZSarvelinBoFactory::GetOwnedTableDefs() {
    return Defs<Z_DBConfig, Z_Sarvell_Hersteller, Z_Sarvel_Rabattgruppe, Z_Sarvel_AusfPalette, Z_Sarvel_AusfGruppe,
                Z_Sarvel_AusfTabelle, Z_Sarvel_ProfileAllg, Z_Sarvel_ProfileAusfuehrung, Z_Sarvel_BedienSystem,
                Z_Sarvel_PanzerSystem, Z_Sarvel_KastenSystem, Z_Sarvel_RollladenSystem, Z_Sarvel_RollladenleistenHolz>();
}

bool Z_ZSarvelinBoFactory::RegisterTableDefs(IWorkSpace &workspace) {
    return std::ranges::all_of(GetTableDefs(),
                               [&](const auto *def) { return workspace.GetStatementExecutor().RegisterTableDef(*def); });
}

QString Z_ZSarvelinBoFactory::GetHerstellerColumn(const Z_DataContainerDef &def) {
    const QString column = def.GetColumns()[0].GetColName().chopped(2) + u"HERSTELLER"_s;
    return def.FindColumn(column) < 0 ? QString{} : column;
}
