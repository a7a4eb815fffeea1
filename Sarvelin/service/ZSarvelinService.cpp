/*
 * Holds one static table of named requests and uses it both to list them and to answer them.
 * FillExchangeContainer finds the row by name without regard to case, turns the request down if a
 * needed argument is lacking, and hands the row's reader a context made from the arguments.
 * Requests that are not marked as writing are read under a snapshot. One row, that of
 * FillKonstruktionData, branches again by service number into a second table. What is thrown on
 * the way ends as an entry in the active error handler and a null answer.
 */
#include "Sarvelin/service/ZSarvelinService.h"

#include "Sarvelin/service/Konstruktionsservices.h"

#include "Sarvelin/usecases/Z_Uc_RollladenleistenHolz.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/base/Z_Resource.h"
#include "host/module/Z_Settings.h"

struct ZSarvelinService::Request {
    QString name;
    // Also marks the row: CreateRequestInfoListe compares it with FillKonstruktionData to find the
    // request that it lists differently.
    Reader *reader;
    // There is no answer without a text for each of the first.
    QStringList needs, takes;
    // Lets the user work, or stores something. All others read what the database held when they began.
    bool isWriting = false;
};

const std::vector<ZSarvelinService::Request> &ZSarvelinService::GetRequests() {
    static const QString hersteller = u"hersteller"_s, kennung = u"kennung"_s, kurzbez = u"kurzbez"_s, profilart = u"profilart"_s,
                         ausfnr = u"ausfnr"_s, listenart = u"listenart"_s;
    // Each row gives name, reader, needs, takes and isWriting. The last may be left off and is
    // then false, so a new request that stores something has to say true, or it runs inside a
    // snapshot. Only needs are checked before the reader is called; takes merely appear in the
    // list of requests.
    static const std::vector<Request> requests{
        {u"$ping"_s, FillPing, {}, {}},
        {u"$get_timestamp"_s, FillTimestamp, {}, {}},
        {u"chooser_hersteller"_s, FillChooserHersteller, {listenart}, {}, true},
        {u"chooser_data"_s, FillChooserData, {listenart}, {hersteller, u"system"_s, u"multiselection"_s, u"only_aktiv"_s}, true},
        {u"getlist_hersteller"_s, FillListeHersteller, {}, {}},
        {u"getlist_rollladensysteme"_s, FillListeRollladensysteme, {}, {u"materialart"_s}},
        {u"$ART2MAWI"_s,
         FillArt2Mawi,
         {},
         {hersteller, u"FileName"_s, u"CurrentFileNbr"_s, u"isolanguagecode"_s, u"isowaehrungcode"_s}},
        {u"$get_konstruktion_data"_s, FillKonstruktionData, {u"servicenr"_s}, {}},
        {u"$get_ausfbezeichnung"_s, FillAusfBezeichnung, {ausfnr, profilart}, {hersteller}},
        {u"$get_drucktext"_s, FillDrucktext, {kennung, kurzbez}, {hersteller, profilart, u"sprache"_s}},
        {u"$get_oldausfgruppe_for_old_pf"_s, FillOldAusfGruppe, {kennung, ausfnr}, {}},
        {u"$get_ta_profilausfuehrung"_s, FillTaProfilAusfuehrung, {kurzbez, profilart}, {hersteller}},
        {u"$get_ta_listeausfuehrungen"_s, FillTaListeAusfuehrungen, {}, {hersteller, kennung}},
        {u"$get_ta_listeprofile"_s, FillTaListeProfile, {}, {hersteller, profilart}},
        {u"$get_ta_listehersteller"_s, FillTaListeHersteller, {}, {}},
        {u"$get_ta_profilgewicht"_s, FillTaProfilGewicht, {kurzbez}, {hersteller, profilart}},
        {u"$get_ta_profilbezeichnung"_s, FillTaProfilBezeichnung, {kurzbez}, {hersteller, profilart}},
        {u"$get_bezeichnung"_s, FillBezeichnung, {kennung, kurzbez}, {hersteller}},
        {u"$upgrade_rollladenleistenholz"_s, FillUpgradeRollladenleistenHolz, {}, {}, true},
        {u"$export_aufmass_data"_s, FillExportAufmassData, {u"aufmass_data_dir"_s}, {}},
        {u"$get_materialbezug_kastensystem"_s, FillMaterialbezugKastensystem, {kurzbez}, {hersteller}},
        {u"$get_materialbezug_panzersystem"_s, FillMaterialbezugPanzersystem, {kurzbez}, {hersteller}},
        {u"%get_materialbezug_fuehrungsdaten"_s, FillMaterialbezugFuehrungsdaten, {kurzbez}, {hersteller}},
        {u"$get_herstellerbyprofilnr"_s, FillHerstellerByProfilnr, {kurzbez}, {profilart}}};
    return requests;
}

// Gives one entry a row, but for the construction data one entry a service, as their arguments
// differ. The number becomes part of the need, so a service with the number 7 is listed as
// "servicenr=7".
QList<Z_RequestInfo> ZSarvelinService::CreateRequestInfoListe() {
    QList<Z_RequestInfo> infos;
    for (const Request &request : GetRequests()) {
        if (request.reader != FillKonstruktionData) {
            infos << Z_RequestInfo{request.name, request.needs, request.takes};
            continue;
        }
        for (const Konstruktionsservice &service : GetKonstruktionsservices()) {
            // The reference holds only until the list grows again, so the arguments are filled in
            // before the next service is added.
            Z_RequestInfo &info = infos.emplaceBack(request.name, QStringList{u"servicenr=%1"_s.arg(service.nr)}, QStringList{});
            for (const auto &argument : service.arguments) info.takes << argument.key;
        }
    }
    return infos;
}

Answer ZSarvelinService::FillExchangeContainer(const QString &name, const Z_ExchangeItemClass &arguments) const {
    try {
        // Comes before the lookup, so it happens for unknown names too. Without the use case the
        // request goes on all the same.
        if (auto *const sarvelin = UseCase<Z_Uc_Sarvelin>()) sarvelin->InitSprachen(false);
        const auto request = std::ranges::find_if(GetRequests(), [&](const Request &r) { return EqualNoCase(r.name, name); });
        if (request == GetRequests().end()) return nullptr;
        ServiceContext context{workspace_, arguments};
        // An empty variant number is one.
        const auto lacks = [&](const QString &key) {
            // For the other keys a text that was sent but is empty counts as lacking:
            // $get_ta_profilgewicht with an empty kurzbez gives null.
            return key == u"ausfnr" ? context.ArgAusfNr().isEmpty() : context.Arg(key).isEmpty();
        };
        if (std::ranges::any_of(request->needs, lacks)) return nullptr;
        // Declared outside the condition so that it lasts until the reader has built its answer.
        // It is taken after the checks, so a request that was turned down costs no snapshot.
        std::optional<Z_Snapshot> snapshot;
        if (!request->isWriting) snapshot.emplace(workspace_);
        return request->reader(context);
    } catch (const std::exception &error) {
        ZGetActiveErrorHandler().AddError(ZGetText(u"ROLL_FEHL_SERV_SARVELIN"_s) + u' ' + QString::fromUtf8(error.what()));
        return nullptr;
    } catch (...) {
        // What isn't a std::exception carries no text to add. In both cases the caller sees the
        // same null as for an unknown name; only the error handler tells them apart.
        ZGetActiveErrorHandler().AddError(ZGetText(u"ROLL_FEHL_SERV_SARVELIN"_s));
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
    // Without a valid time the text is "000", which sorts before the ISO form of any present-day
    // time, so comparing as text still works.
    answer->Add(u"maxmoddate"_s, latest.isValid() ? latest.toString(Qt::ISODateWithMs) : u"000"_s);
    return answer;
}

Answer ZSarvelinService::FillKonstruktionData(ServiceContext &context) {
    const auto *const service = FindKonstruktionsservice(context.Arg(u"servicenr", 0));
    // A number without a service gives null too, but adds no error here.
    return service ? service->reader(context) : nullptr;
}

Answer ZSarvelinService::FillUpgradeRollladenleistenHolz(ServiceContext &) {
    auto *const useCase = UseCase<Z_Uc_RollladenleistenHolz>();
    Answer answer = CreateAnswer(u"service_data"_s);
    // A missing use case shows as false in the answer, not as a null answer, because && stops
    // before the call.
    answer->Add(u"call_return"_s, useCase && ZGuarded([&] { return useCase->UpgradeRollladenleistenHolz(); }));
    return answer;
}
