/*
 * Names and picks rails according to the material reference: wooden slats and profiles of this
 * module go by record id, profiles of the system's group come from a sibling module.
 */
#include "Sarvelin/screens/rollladen/LeistenView.h"

#include "Sarvelin/screens/Picks.h"

QString GetLeisteKurzbez(int materialbezug, Z_ID id) {
    const auto &useCase = *UseCase<Z_Uc_RollladenSystem>();
    // Whatever is not Leisten counts as a profile here, even the -1 for no selection.
    return materialbezug == Z_FuehrungsDaten::Leisten ? useCase.GetRollladenleisteHolzKurzbez(id) : useCase.GetProfilKurzbez(id);
}

void ChooseLeiste(int materialbezug, Z_ChooseButton &pick) {
    if (materialbezug == Z_FuehrungsDaten::Profilgruppe) {
        // The kind of profile that the sibling modules have for rails.
        const QString fuehrungsprofil = u"20"_s;
        // The system's own material reference names the module, not the parameter. Without a
        // module no chooser opens and the rail stays.
        const auto &system = UseCase<Z_Uc_RollladenSystem>()->GetModel()->GetObject();
        const auto *const module = GetProfilAuswaehler(system.GetMaterialbezug());
        if (module) ChooseProfil(*module, fuehrungsprofil, system.GetProfilgruppe(), pick);
    } else {
        using Pac = Z_Pac_ListeProfilChooser;
        const auto listenart = materialbezug == Z_FuehrungsDaten::Leisten ? Pac::RollladenleistenHolz : Pac::Rollladenprofile;
        if (const auto row = ChooseProfil(pick.GetPanel()->GetPac(), listenart)) pick.SetData(row->GetZid());
    }
}
