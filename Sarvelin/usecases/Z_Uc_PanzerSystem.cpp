/*
 * Looks up curtains and works out what a changed curtain system means for the box systems that
 * name it. GetFolgen compares the stored system with the one passed in, maps old short names to
 * new ones and applies the map to box systems in memory. It stores nothing itself; the changed box
 * systems go to the caller.
 */
#include "Sarvelin/usecases/Z_Uc_PanzerSystem.h"

#include <map>

QString Z_Uc_PanzerSystem::GetPanzerBezeichnung(Z_ID panzersystem, const QString &panzer) const {
    const auto system = Load(panzersystem);
    if (!system) return {};
    for (const Z_Panzer &other : system->GetPanzerListe())
        if (other.kurzbez == panzer) return other.bezeichnung;
    return {};
}

Z_Uc_PanzerSystem::Folgen Z_Uc_PanzerSystem::GetFolgen(const Z_Sarvel_PanzerSystem &system) const {
    Folgen folgen{std::make_unique<Z_Sarvel_KastenSystemListe>()};
    const auto stored = Load(system.GetZid());
    // A system that is not stored has no old names, so the list stays empty but is not null.
    if (!stored) return folgen;
    // The new names by the old ones, as far as they differ; none for a curtain that is gone.
    std::map<QString, std::optional<QString>> namen;
    for (const Z_Panzer &panzer : stored->GetPanzerListe()) namen[panzer.kurzbez] = {};
    // Say A and B are stored, A is now called C and B is missing: A then leads to C, and B to
    // nothing.
    for (const Z_Panzer &panzer : system.GetPanzerListe())
        if (panzer.bekannt) namen[*panzer.bekannt] = panzer.kurzbez;
    // One that has been made anew under its name is there.
    for (const Z_Panzer &panzer : system.GetPanzerListe())
        if (const auto name = namen.find(panzer.kurzbez); name != namen.end() && !name->second) name->second = panzer.kurzbez;
    // Names that stay the same drop out, so unchanged names end the method before any box system
    // is loaded.
    std::erase_if(namen, [](const auto &name) { return name.second == name.first; });
    if (namen.empty()) return folgen;
    const auto find = [&](const Z_EinsatzHoehen &hoehe) {
        return hoehe.panzersystem == system.GetZid() ? namen.find(hoehe.panzer) : namen.end();
    };

    folgen.kastensysteme =
        GetWorkSpace().LoadObjects(OfHersteller<Z_Sarvel_KastenSystem>(system.GetHersteller()), "KURZBEZEICHNUNG");
    folgen.kastensysteme->RemoveIf([&](Z_Sarvel_KastenSystem &owner) {
        bool changed = false;
        for (Z_Kasten &kasten : owner.GetKastenListe()) {
            auto &hoehen = kasten.panzerhoehenliste;
            const int before = hoehen.Anzahl();
            // Heights without a new name must go first, because the loop below dereferences that
            // name unchecked.
            hoehen.RemoveIf([&](const Z_EinsatzHoehen &hoehe) { return find(hoehe) != namen.end() && !find(hoehe)->second; });
            if (hoehen.Anzahl() < before) folgen.verluste << u"%1 (%2)"_s.arg(kasten.kurzbez, owner.GetKurzbez());
            changed = changed || hoehen.Anzahl() < before;
            for (Z_EinsatzHoehen &hoehe : hoehen) {
                if (find(hoehe) == namen.end()) continue;
                hoehe.panzer = *find(hoehe)->second;
                changed = true;
            }
        }
        return !changed;
    });
    return folgen;
}

void Z_Uc_PanzerSystem::CheckReferenzen(Z_ID hersteller, ReferenzReport &report) const {
    SystemUseCase::CheckReferenzen(hersteller, report);
    report.Search(GetWorkSpace(), OfHersteller<Z_Sarvel_KastenSystem>(hersteller), "ROLL_KASTENSYSTEM");
}
