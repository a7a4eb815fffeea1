/*
 * Registers the module's use cases with the host's use case server, all for the one workspace
 * handed in. A use case that is added to the module needs its header and its place in the list
 * below.
 */
#include "Sarvelin/UseCases.h"

#include "Sarvelin/upgrade/Z_Uc_SarvelinUpgrade.h"
#include "Sarvelin/usecases/Z_Uc_Arbeitsplatz.h"
#include "Sarvelin/usecases/Z_Uc_Art2Mawi.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungsgruppen.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungspaletten.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_BedienSystem.h"
#include "Sarvelin/usecases/Z_Uc_ChooserExtern.h"
#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"
#include "Sarvelin/usecases/Z_Uc_PanzerSystem.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_Rabattgruppen.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"
#include "Sarvelin/usecases/Z_Uc_RollladenleistenHolz.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"

void RegisterUseCases(IWorkSpace *workspace) {
    // The types can't be deduced from an argument, so the call names them explicitly. The fold
    // over the comma runs from left to right: the order of the list is the order of registration.
    const auto add = [&]<class... U>() { (ZGetUcServer().RegisterUseCase<U>(workspace), ...); };
    add.operator()<Z_Uc_SarvelinUpgrade, Z_Uc_Sarvelin, Z_Uc_Rabattgruppen, Z_Uc_Ausfuehrungsgruppen, Z_Uc_Ausfuehrungspaletten,
                   Z_Uc_Ausfuehrungstabellen, Z_Uc_Profile, Z_Uc_BedienSystem, Z_Uc_PanzerSystem, Z_Uc_KastenSystem,
                   Z_Uc_RollladenSystem, Z_Uc_RollladenleistenHolz, Z_Uc_ChooserExtern, Z_Uc_Art2Mawi, Z_Uc_Arbeitsplatz>();
}
