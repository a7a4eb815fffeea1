// What an office waits for whose database is on a server a millisecond away: the number of round trips decides.
//
//     .ci/server build/release/bench --benchmark_filter=Server
#include "bench/GrosseDatenbank.h"

#include "Sarvelin/service/ZSarvelinService.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "host/data/Z_Connection.h"
#include "tests/ServerProxy.h"
#include "tests/TestWorkSpace.h"

#include <benchmark/benchmark.h>

namespace {

using namespace std::chrono_literals;

// A database on the server with two connections to it: the constructor fills it directly, the
// benchmarks work through the proxy, which delays them. It is built once, at the first Get(), and
// shared by the benchmarks here.
class Office {
public:
    static Office &Get() {
        static Office office;
        return office;
    }

    Z_WorkSpace &operator*() { return *workspace_; }

    // Runs the action until the time is known, and counts its round trips.
    void Measure(benchmark::State &state, auto action) {
        // One run ahead of the count, so that what happens just the first time is in neither the
        // time nor the ways.
        action();
        // The counter is shared by the whole process, so the difference is what matters: 30 ways
        // more after 10 iterations are reported as 3.
        const int before = Z_Connection::ways;
        for (auto _ : state) action();
        state.counters["ways"] = double(Z_Connection::ways - before) / double(state.iterations());
    }

private:
    // The order matters: the rows are committed before the second connection opens, and the delay
    // is switched on last, so that opening doesn't pay for it.
    Office() {
        GrosseDatenbank datenbank{2, database_.GetPath()};
        Z_Transaction transaction{*datenbank};
        Z_Sarvel_RollladenSystem system;
        system.SetHersteller(datenbank.GetHersteller());
        for (int i = 0; i < 5000; ++i) {
            // One object serves for all 5,000 rows, NR0 to NR4999, so each insert needs an id of
            // its own.
            system.SetZid(Z_ZidFactory::GetNewZid());
            system.SetKurzbez(u"NR%1"_s.arg(i));
            datenbank->Insert(system);
        }
        transaction.Commit();
        Z_Error error;
        workspace_ = Z_WorkSpace::Open(proxy_.GetAddress(), error);
        proxy_.SetDelay(1ms);
    }

    // The proxy needs the path of the database, and the workspace needs the proxy. Members are
    // destroyed from the last to the first, so the workspace closes while both are still there.
    TestWorkSpace database_{TestWorkSpace::Server};
    ServerProxy proxy_{database_.GetPath()};
    std::unique_ptr<Z_WorkSpace> workspace_;
};

void Ask(benchmark::State &state, const QString &request, std::initializer_list<Z_ExchangeValue> values) {
    // Asked before the first Office::Get(), whose constructor would already want the server.
    if (TestWorkSpace::GetPlace() != TestWorkSpace::Server) return state.SkipWithError("there is no server");
    Z_ExchangeItemClass arguments{u"request"_s};
    arguments.Add(u"hersteller"_s, u"H1"_s);
    for (const Z_ExchangeValue &value : values) arguments.AddItem(std::make_unique<Z_ExchangeValue>(value));
    const ZSarvelinService service{*Office::Get()};
    Office::Get().Measure(state, [&] {
        // A request that fails must show up as an error, not as a very fast answer.
        if (!service.FillExchangeContainer(request, arguments)) state.SkipWithError("no answer");
    });
}

void ServerSystem(benchmark::State &state) {
    Ask(state, u"$get_konstruktion_data"_s, {{u"servicenr"_s, 1}, {u"kurzbez"_s, u"S0"_s}});
}
void ServerListe(benchmark::State &state) { Ask(state, u"getlist_rollladensysteme"_s, {{u"materialart"_s, u"P"_s}}); }
void ServerProfile(benchmark::State &state) { Ask(state, u"$get_ta_listeprofile"_s, {{u"profilart"_s, 3}}); }
void ServerVarianten(benchmark::State &state) {
    Ask(state, u"$get_ta_profilausfuehrung"_s, {{u"profilart"_s, 1}, {u"kurzbez"_s, u"P0"_s}});
}

void ServerStore(benchmark::State &state) {
    if (TestWorkSpace::GetPlace() != TestWorkSpace::Server) return state.SkipWithError("there is no server");
    Z_Sarvel_RollladenSystem key;
    key.SetKurzbez(u"S0"_s);
    // Loaded outside Measure, so that the ways are those of Update alone. The same unchanged
    // object is written each time.
    const auto system = (*Office::Get()).LoadObject(key);
    Office::Get().Measure(state, [&] { (*Office::Get()).Update(*system); });
}
// Of 20 profiles.
void ServerPreise(benchmark::State &state) {
    if (TestWorkSpace::GetPlace() != TestWorkSpace::Server) return state.SkipWithError("there is no server");
    Z_Uc_Profile useCase{&*Office::Get()};
    Z_Sarvel_ProfileAllg key;
    key.SetProfilart(1);
    const auto profile = (*Office::Get()).LoadObjects(key);
    Z_Zid_Array ids;
    // The ids are collected before the measuring too; there must be at least 20 profiles with
    // profilart 1.
    for (int i = 0; i < 20; ++i) ids << profile->GetAt(i)->GetZid();
    Office::Get().Measure(state, [&] { useCase.GetModel()->ConvertPreise(ids, 1.01); });
}

} // namespace

// Waiting for the server takes hardly any CPU time. Without UseRealTime the number of iterations
// would be chosen by CPU time, and a run would last far too long.
BENCHMARK(ServerSystem)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(ServerListe)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(ServerProfile)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(ServerVarianten)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(ServerStore)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(ServerPreise)->Unit(benchmark::kMillisecond)->UseRealTime();
