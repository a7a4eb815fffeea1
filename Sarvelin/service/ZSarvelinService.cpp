#include "ZSarvelinService.h"

#include "Konstruktionsservices.h"

#include "module/Z_Resource.h"
#include "module/Z_Settings.h"
#include "screen/Z_UserScript.h"
#include "usecases/Z_Uc_RollladenleistenHolz.h"
#include "usecases/Z_Uc_Sarvelin.h"

namespace {

// Screens are made where the models that they watch live, whoever asks for them.
template <ServiceReader *reader> Answer OnScreenThread(ServiceContext &context) {
    if (!ZHasScreen()) return reader(context);
    Answer answer;
    ZOnScreenThread([&] { answer = reader(context); });
    return answer;
}

} // namespace

struct ZSarvelinService::Request {
    QString name;
    Reader *reader;
    // There is no answer without a text for each of them.
    QStringList needs;
    // Lets the user work, or stores something. All others read what the database held when they began.
    bool isWriting = false;
};

Answer ZSarvelinService::FillExchangeContainer(const QString &name, const Z_ExchangeItemClass &arguments) const {
    static const QString kennung = u"kennung"_s, kurzbez = u"kurzbez"_s, profilart = u"profilart"_s;
    static const Request requests[]{{u"$ping"_s, FillPing},
                                    {u"$get_timestamp"_s, FillTimestamp},
                                    {u"chooser_hersteller"_s, OnScreenThread<FillChooserHersteller>, {}, true},
                                    {u"chooser_data"_s, OnScreenThread<FillChooserData>, {}, true},
                                    {u"getlist_hersteller"_s, FillListeHersteller},
                                    {u"getlist_rollladensysteme"_s, FillListeRollladensysteme},
                                    {u"$ART2MAWI"_s, FillArt2Mawi},
                                    {u"$get_konstruktion_data"_s, FillKonstruktionData},
                                    {u"$get_ausfbezeichnung"_s, FillAusfBezeichnung, {profilart}},
                                    {u"$get_drucktext"_s, FillDrucktext, {kennung, kurzbez}},
                                    {u"$get_oldausfgruppe_for_old_pf"_s, FillOldAusfGruppe, {kennung}},
                                    {u"$get_ta_profilausfuehrung"_s, FillTaProfilAusfuehrung, {kurzbez}},
                                    {u"$get_ta_listeausfuehrungen"_s, FillTaListeAusfuehrungen},
                                    {u"$get_ta_listeprofile"_s, FillTaListeProfile},
                                    {u"$get_ta_listehersteller"_s, FillTaListeHersteller},
                                    {u"$get_ta_profilgewicht"_s, FillTaProfilGewicht, {kurzbez}},
                                    {u"$get_ta_profilbezeichnung"_s, FillTaProfilBezeichnung, {kurzbez}},
                                    {u"$get_bezeichnung"_s, FillBezeichnung, {kennung, kurzbez}},
                                    {u"$upgrade_rollladenleistenholz"_s, FillUpgradeRollladenleistenHolz, {}, true},
                                    {u"$export_aufmass_data"_s, FillExportAufmassData, {u"aufmass_data_dir"_s}},
                                    {u"$get_materialbezug_kastensystem"_s, FillMaterialbezugKastensystem, {kurzbez}},
                                    {u"$get_materialbezug_panzersystem"_s, FillMaterialbezugPanzersystem, {kurzbez}},
                                    {u"%get_materialbezug_fuehrungsdaten"_s, FillMaterialbezugFuehrungsdaten, {kurzbez}},
                                    {u"$get_herstellerbyprofilnr"_s, FillHerstellerByProfilnr, {kurzbez}}};
    try {
        if (auto *const sarvelin = UseCase<Z_Uc_Sarvelin>()) sarvelin->InitSprachen(false);
        const auto *const request = std::ranges::find_if(requests, [&](const Request &r) { return EqualNoCase(r.name, name); });
        if (request == std::end(requests)) return nullptr;
        ServiceContext context{workspace_, arguments};
        if (std::ranges::any_of(request->needs, [&](const QString &key) { return context.Arg(key).isEmpty(); })) return nullptr;
        std::optional<Z_Snapshot> snapshot;
        if (!request->isWriting) snapshot.emplace(workspace_);
        Answer answer = request->reader(context);
        // Half a system is worse than none. What is damaged has been reported.
        return context.IsIntact() ? std::move(answer) : nullptr;
    } catch (const std::exception &error) {
        Z_Error{}.DoError(ZGetText(u"ROLL_FEHL_SERV_SARVELIN"_s) + u' ' + QString::fromUtf8(error.what()));
        return nullptr;
    } catch (...) {
        Z_Error{}.DoError(ZGetText(u"ROLL_FEHL_SERV_SARVELIN"_s));
        return nullptr;
    }
}

Answer ZSarvelinService::FillPing(ServiceContext &) {
    Answer answer = CreateAnswer(u"service_data"_s);
    answer->Add(u"return"_s, true);
    return answer;
}

Answer ZSarvelinService::FillTimestamp(ServiceContext &) {
    const QDateTime latest = ZGetVeskUserManager().GetMaxModDate();
    Answer answer = CreateAnswer();
    answer->Add(u"maxmoddate"_s, latest.isValid() ? latest.toString(Qt::ISODateWithMs) : u"000"_s);
    return answer;
}

Answer ZSarvelinService::FillKonstruktionData(ServiceContext &context) {
    const auto *const service = FindKonstruktionsservice(context.Arg(u"servicenr", 0));
    if (!service) return nullptr;
    return service->reader(context);
}

Answer ZSarvelinService::FillUpgradeRollladenleistenHolz(ServiceContext &) {
    auto *const useCase = UseCase<Z_Uc_RollladenleistenHolz>();
    Answer answer = CreateAnswer(u"service_data"_s);
    answer->Add(u"call_return"_s, useCase && useCase->UpgradeRollladenleistenHolz());
    return answer;
}
