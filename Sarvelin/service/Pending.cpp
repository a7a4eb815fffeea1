// Readers that are still to come: whoever writes one takes its line away.
#include "Konstruktionsservices.h"
#include "ZSarvelinService.h"

Answer ZSarvelinService::FillChooserHersteller(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillChooserData(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillArt2Mawi(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillTaProfilAusfuehrung(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillTaListeAusfuehrungen(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillTaListeProfile(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillTaProfilGewicht(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillTaProfilBezeichnung(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillUpgradeRollladenleistenHolz(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillExportAufmassData(ServiceContext &) { return nullptr; }

Answer S9_ProfilAusfuehrung(ServiceContext &) { return nullptr; }
Answer S12_AusfuehrungsnummerZusatzprofil(ServiceContext &) { return nullptr; }
Answer S13_RGBKastenfarbe(ServiceContext &) { return nullptr; }
