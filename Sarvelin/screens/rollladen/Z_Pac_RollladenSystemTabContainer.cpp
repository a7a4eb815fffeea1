/*
 * Creates the pages of the editor under the numbers that the view gives its tabs, from 5100 to
 * 5400. A number changed here must change in the view as well, or tab and page no longer match.
 */
#include "Sarvelin/screens/rollladen/Z_Pac_RollladenSystemTabContainer.h"

#include "Sarvelin/screens/rollladen/Z_Pac_ListeRollladenSystemAnschluesse.h"
#include "Sarvelin/screens/rollladen/Z_Pac_ListeRollladenSystemZuordnung.h"
#include "Sarvelin/screens/rollladen/Z_Pac_RollladenFuehrungsDaten.h"
#include "Sarvelin/screens/rollladen/Z_Pac_RollladenSystem.h"

void Z_Pac_RollladenSystemTabContainer::InitSubPacs() {
    AddSubPac<Z_Pac_RollladenSystem>(5100, Z_PacRunAsDlgSubPac{});
    AddSubPac<Z_Pac_RollladenFuehrungsDaten>(5200, Z_PacRunAsDlgSubPac{});
    AddSubPac<Z_Pac_ListeRollladenSystemAnschluesse>(5300, Z_PacRunAsDlgSubPac{});
    AddSubPac<Z_Pac_ListeRollladenSystemZuordnung>(5400, Z_PacRunAsDlgSubPac{});
}
