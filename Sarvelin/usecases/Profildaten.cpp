#include "Profildaten.h"

#include "data/IWorkSpace.h"
#include "frame/Auswaehler.h"
#include "frame/Z_ZSarvelinFormatFactory.h"
#include "model/Z_Sarvel_ProfileAllg.h"

const QString &GetMengeneinheitText(int mengeneinheit) {
    const auto &formats = *Z_ZSarvelinFormatFactory::GetInstance();
    return (mengeneinheit == 1 ? formats.GetPieceFormat() : formats.GetMeterFormat()).GetSymbol();
}

Profildaten LoadProfildaten(IWorkSpace &workspace, Z_ID id) {
    const auto profil = workspace.LoadObject<Z_Sarvel_ProfileAllg>(id);
    if (!profil) return {};
    return {profil->GetZid(),       profil->GetKurzbez(),     profil->GetBezeichnung(), GetMengeneinheitText(profil->GetMengeneinheit()),
            profil->GetNutbreite(), profil->GetProfilbreite()};
}

Profildaten AskProfildaten(const ProfilAuswaehler &module, const QString &profilgruppe, const QString &profilnummer) {
    Profildaten profil{.kurzbez = profilnummer};
    int mengeneinheit = 0;
    module.GetProfilDaten(profilgruppe, profilnummer, profil.bezeichnung, profil.nutbreite, profil.profilbreite, mengeneinheit);
    profil.einheit = GetMengeneinheitText(mengeneinheit);
    return profil;
}
