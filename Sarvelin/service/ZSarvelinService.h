// Answers the named requests of the other modules: one object a request, on the thread of whoever asks.
#pragma once

#include "Sarvelin/service/Answer.h"
#include "host/module/IForeignServiceProvider.h"

class ZSarvelinService : public IObject {
public:
    explicit ZSarvelinService(IWorkSpace &workspace) : workspace_{workspace} {}

    // Null for an unknown name, for a request that lacks an argument, and after a failure, which is reported.
    Answer FillExchangeContainer(const QString &name, const Z_ExchangeItemClass &arguments) const;

    static QList<Z_RequestInfo> CreateRequestInfoListe();

private:
    struct Request;
    static const std::vector<Request> &GetRequests();
    using Reader = Answer(ServiceContext &);
    static Reader FillPing, FillTimestamp, FillChooserHersteller, FillChooserData, FillListeHersteller, FillListeRollladensysteme,
        FillArt2Mawi, FillKonstruktionData, FillAusfBezeichnung, FillDrucktext, FillOldAusfGruppe, FillTaProfilAusfuehrung,
        FillTaListeAusfuehrungen, FillTaListeProfile, FillTaListeHersteller, FillTaProfilGewicht, FillTaProfilBezeichnung,
        FillBezeichnung, FillUpgradeRollladenleistenHolz, FillExportAufmassData, FillMaterialbezugKastensystem,
        FillMaterialbezugPanzersystem, FillMaterialbezugFuehrungsdaten, FillHerstellerByProfilnr;

    IWorkSpace &workspace_;
};
