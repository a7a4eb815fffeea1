#include "Systems.h"

#include "Konstruktionsservices.h"

#include "model/Z_Sarvel_BedienSystem.h"
#include "model/Z_Sarvel_KastenSystem.h"
#include "model/Z_Sarvel_PanzerSystem.h"

using namespace Fields;

namespace {

constexpr std::tuple panzer{
    kurzbez, bezeichnung, drucktext, drucktext2, aktiv,
    Field{u"maxpanzerbreite", &Z_Panzer::maxpanzerbreite},
    Field{u"maxpanzerhoehe", &Z_Panzer::maxpanzerhoehe},
    Field{u"maxpanzerflaeche", &Z_Panzer::maxpanzerflaeche},
    Field{u"gewicht", &Z_Panzer::gewicht},
    Field{u"bmodipanzer", &Z_Panzer::bmodipanzer},
    Field{u"endstab", [](const Z_Panzer &p) {
        return int(std::ranges::any_of(p.panzerprofilliste, [](const Z_PanzerProfil &profil) { return profil.verwendung == 1; }));
    }}};

constexpr std::tuple panzerSystem{
    exist, kurzbez, bezeichnung, materialbezug, profilgruppe, drucktext, drucktext2,
    List{u"panzerliste", u"panzer", [](const Z_Sarvel_PanzerSystem &s) -> auto & { return s.GetPanzerListe(); }, panzer, isAktiv}};

} // namespace

void BuildPanzerSystemRecord(Z_ExchangeItemClass &record, const Z_Sarvel_PanzerSystem &system, ServiceContext &context) {
    AddFields(record, system, panzerSystem, context);
}
