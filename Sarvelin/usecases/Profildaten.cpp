/*
 * Fills a Profildaten either from the record with a given id or by asking a sibling module for a
 * group and number, and in both cases derives the unit's symbol from mengeneinheit.
 */
#include "Sarvelin/usecases/Profildaten.h"

#include "Sarvelin/frame/Auswaehler.h"
#include "Sarvelin/frame/Z_ZSarvelinFormatFactory.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "host/data/IWorkSpace.h"

Profildaten LoadProfildaten(IWorkSpace &workspace, Z_ID id) {
    const auto profil = workspace.LoadObject<Z_Sarvel_ProfileAllg>(id);
    if (!profil) return {};
    return {.id = profil->GetZid(),
            .kurzbez = profil->GetKurzbez(),
            .bezeichnung = profil->GetBezeichnung(),
            .mengeneinheit = profil->GetMengeneinheit(),
            .einheit = Z_ZSarvelinFormatFactory::GetMengeneinheit(profil->GetMengeneinheit()),
            .nutbreite = profil->GetNutbreite(),
            .profilbreite = profil->GetProfilbreite()};
}

Profildaten AskProfildaten(const ProfilAuswaehler &module, const QString &profilgruppe, const QString &profilnummer) {
    // The id stays empty, as such a profile is known here by its number alone.
    Profildaten profil{.kurzbez = profilnummer};
    module.GetProfilDaten(profilgruppe, profilnummer, profil.bezeichnung, profil.nutbreite, profil.profilbreite,
                          profil.mengeneinheit);
    // Has to follow GetProfilDaten, which fills in mengeneinheit; before that call it is still 0.
    profil.einheit = Z_ZSarvelinFormatFactory::GetMengeneinheit(profil.mengeneinheit);
    return profil;
}
