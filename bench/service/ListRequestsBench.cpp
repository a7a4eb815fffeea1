// Requests for long lists, beside plain reads of the same rows.
#include "bench/Comparison.h"
#include "bench/GrosseDatenbank.h"

#include "Sarvelin/service/ZSarvelinService.h"

namespace {

// Sets a service request against the SELECT statements for the same rows. EvaluateString puts the
// manufacturer's id where a statement says @(1), while the request names the manufacturer as H25.
// Both must mean the same one, or the two times belong to different rows.
void CompareRequest(benchmark::State &state, const QString &request, std::initializer_list<Z_ExchangeValue> values,
                    const QStringList &rows) {
    GrosseDatenbank &datenbank = GrosseDatenbank::Get(50);
    Z_ExchangeItemClass arguments{u"request"_s};
    arguments.Add(u"hersteller"_s, u"H25"_s);
    // An initializer_list hands out const elements, so each value is copied into an object that
    // the container can own.
    for (const Z_ExchangeValue &value : values) arguments.AddItem(std::make_unique<Z_ExchangeValue>(value));
    PlainDatabase plain{datenbank->GetPath()};
    std::vector<PlainList> lists;
    // Built ahead of Compare, so that making the lists is no part of the function that reads them.
    for (const QString &query : rows) lists.emplace_back(plain, EvaluateString(query, datenbank.GetHersteller().ToString()));
    const ZSarvelinService service{*datenbank};
    Compare(
        state, [&] { benchmark::DoNotOptimize(service.FillExchangeContainer(request, arguments)); },
        [&] {
            plain.InTransaction([&] {
                for (PlainList &list : lists) list.Read();
            });
        });
}

void ListProfile(benchmark::State &state) {
    CompareRequest(
        state, u"$get_ta_listeprofile"_s, {{u"profilart"_s, 3}},
        {u"SELECT * FROM ROLL_PROFILEALLG WHERE P01_HERSTELLER=@(1) AND P01_PROFILART=3 ORDER BY P01_KURZBEZEICHNUNG"_s});
}

// The last one decides over the guides, which are packed with all that a system consists of.
void ListRollladensysteme(benchmark::State &state, const QString &materialart) {
    // Neither statement has a WHERE: P and K stand beside the same two whole tables, and
    // materialart reaches the request alone.
    CompareRequest(state, u"getlist_rollladensysteme"_s, {{u"materialart"_s, materialart}},
                   {u"SELECT * FROM ROLL_ROLLLADENSYSTEM ORDER BY S04_ID"_s, u"SELECT * FROM ROLL_HERSTELLER"_s});
}

void ListAusfuehrungen(benchmark::State &state) {
    // AR in the request and AUF_KENNUNG=0 in the statement have to change together.
    CompareRequest(state, u"$get_ta_listeausfuehrungen"_s, {{u"kennung"_s, u"AR"_s}},
                   {u"SELECT * FROM ROLL_AUSFTABELLE WHERE AUF_HERSTELLER=@(1) AND AUF_KENNUNG=0 ORDER BY AUF_AUSFNR"_s,
                    u"SELECT * FROM ROLL_AUSFPALETTE WHERE PAL_HERSTELLER=@(1)"_s});
}

// The join returns a.* and needs ROLL_PROFILEALLG just to find P0; the other two reads are those
// of ListAusfuehrungen.
void ListProfilausfuehrungen(benchmark::State &state) {
    CompareRequest(
        state, u"$get_ta_profilausfuehrung"_s, {{u"profilart"_s, 1}, {u"kurzbez"_s, u"P0"_s}},
        {u"SELECT a.* FROM ROLL_PROFILEAUSFUEHRUNG a, ROLL_PROFILEALLG WHERE P02_PROFIL=P01_ID AND P01_HERSTELLER=@(1) "
         "AND P01_KURZBEZEICHNUNG='P0'"_s,
         u"SELECT * FROM ROLL_AUSFTABELLE WHERE AUF_HERSTELLER=@(1) AND AUF_KENNUNG=0 ORDER BY AUF_AUSFNR"_s,
         u"SELECT * FROM ROLL_AUSFPALETTE WHERE PAL_HERSTELLER=@(1)"_s});
}

} // namespace

// UseManualTime counts what is reported with SetIterationTime. Nothing in these functions reports
// it, so it has to come from Compare.
BENCHMARK(ListProfile)->UseManualTime();
BENCHMARK_CAPTURE(ListRollladensysteme, P, u"P"_s)->UseManualTime();
BENCHMARK_CAPTURE(ListRollladensysteme, K, u"K"_s)->UseManualTime();
BENCHMARK(ListAusfuehrungen)->UseManualTime();
BENCHMARK(ListProfilausfuehrungen)->UseManualTime();
