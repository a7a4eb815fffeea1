// Readers that are still to come: whoever writes one takes its line away.
#include "Konstruktionsservices.h"
#include "ZSarvelinService.h"

Answer ZSarvelinService::FillChooserHersteller(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillChooserData(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillListeHersteller(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillListeRollladensysteme(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillArt2Mawi(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillAusfBezeichnung(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillDrucktext(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillOldAusfGruppe(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillTaProfilAusfuehrung(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillTaListeAusfuehrungen(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillTaListeProfile(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillTaListeHersteller(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillTaProfilGewicht(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillTaProfilBezeichnung(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillBezeichnung(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillUpgradeRollladenleistenHolz(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillExportAufmassData(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillMaterialbezugKastensystem(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillMaterialbezugPanzersystem(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillMaterialbezugFuehrungsdaten(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillHerstellerByProfilnr(ServiceContext &) { return nullptr; }

Answer S9_ProfilAusfuehrung(ServiceContext &) { return nullptr; }
Answer S10_RollladenleisteHolz(ServiceContext &) { return nullptr; }
Answer S11_RollladenProfil(ServiceContext &) { return nullptr; }
Answer S12_AusfuehrungsnummerZusatzprofil(ServiceContext &) { return nullptr; }
Answer S13_RGBKastenfarbe(ServiceContext &) { return nullptr; }
Answer S23_F1Rollladenprofil(ServiceContext &) { return nullptr; }
