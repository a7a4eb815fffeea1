/*
 * Collects the table definitions that the database is given, and derives from a definition which
 * column names the owner of a row.
 */
#include "Sarvelin/model/Z_ZSarvelinBoFactory.h"

#include "Sarvelin/model/Tabellen.h"
#include "host/data/Z_DBConfig.h"

Z_DataContainerDefList Z_ZSarvelinBoFactory::GetTableDefs() {
    Z_DataContainerDefList defs{&Z_DBConfig::GetStaticDataContainerDef()};
    ForEachTabelle([&]<class T>() { defs << &T::GetStaticDataContainerDef(); });
    return defs;
}

Z_DataContainerDefList Z_ZSarvelinBoFactory::GetOwnedTableDefs() {
    // This is a copy, so the order used for registration stays as it is. Both definitions must be
    // in it, as swapItemsAt needs valid indexes.
    Z_DataContainerDefList defs = GetTableDefs();
    // The palettes come before the groups.
    defs.swapItemsAt(defs.indexOf(&Z_Sarvel_AusfGruppe::GetStaticDataContainerDef()),
                     defs.indexOf(&Z_Sarvel_AusfPalette::GetStaticDataContainerDef()));
    return defs;
}

bool Z_ZSarvelinBoFactory::RegisterTableDefs(IWorkSpace &workspace) {
    return workspace.GetStatementExecutor().RegisterTableDefs(GetTableDefs());
}

// The prefix is taken from the first column's name by dropping two characters: RA_ID would give
// RA_ and then RA_HERSTELLER. Z_Sarvell_Hersteller declares no such column, so its result is
// empty.
QString Z_ZSarvelinBoFactory::GetHerstellerColumn(const Z_DataContainerDef &def) {
    const QString column = def.GetColumns()[0].GetColName().chopped(2) + u"HERSTELLER"_s;
    return def.FindColumn(column) < 0 ? QString{} : column;
}
