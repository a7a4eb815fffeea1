// What people do all day with one manufacturer's data, among 50 manufacturers and among half of them: the time follows
// the manufacturer's own data, so both should take the same.
#include "bench/GrosseDatenbank.h"

#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"

#include <benchmark/benchmark.h>

#include <chrono>

namespace {

void Expect(benchmark::State &state, bool right) {
    if (!right) state.SkipWithError("wrong result");
}

void FindSystem(benchmark::State &state) {
    GrosseDatenbank &datenbank = GrosseDatenbank::Get(int(state.range(0)));
    const Z_Uc_RollladenSystem useCase{&*datenbank};
    for (auto _ : state) Expect(state, useCase.Load(datenbank.GetHersteller(), u"S7"_s) != nullptr);
}

void ListProfile(benchmark::State &state) {
    GrosseDatenbank &datenbank = GrosseDatenbank::Get(int(state.range(0)));
    const Z_Uc_Profile useCase{&*datenbank};
    for (auto _ : state)
        Expect(state, useCase.LoadListeSorted(datenbank.GetHersteller())->Anzahl() == GrosseDatenbank::profile);
}

void WhereUsed(benchmark::State &state) {
    GrosseDatenbank &datenbank = GrosseDatenbank::Get(int(state.range(0)));
    const Z_Uc_Profile useCase{&*datenbank};
    const auto profil = useCase.Load(datenbank.GetProfil());
    for (auto _ : state) {
        ReferenzReport report;
        useCase.AddTo(report, *profil);
        useCase.CheckReferenzen(profil->GetHersteller(), report);
        Expect(state, report.GetReport().ToPlainText().contains(u"S9"_s));
    }
}

// Taken back each time, which does not count.
void DeleteHersteller(benchmark::State &state) {
    GrosseDatenbank &datenbank = GrosseDatenbank::Get(int(state.range(0)));
    Z_Uc_Sarvelin useCase{&*datenbank};
    for (auto _ : state) {
        const Z_Transaction transaction{*datenbank};
        const auto start = std::chrono::steady_clock::now();
        Expect(state, useCase.Delete(datenbank.GetHersteller()));
        state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    }
}

} // namespace

BENCHMARK(FindSystem)->Arg(25)->Arg(50)->Unit(benchmark::kMicrosecond);
BENCHMARK(ListProfile)->Arg(25)->Arg(50)->Unit(benchmark::kMillisecond);
BENCHMARK(WhereUsed)->Arg(25)->Arg(50)->Unit(benchmark::kMillisecond);
BENCHMARK(DeleteHersteller)->Arg(25)->Arg(50)->Unit(benchmark::kMillisecond)->UseManualTime();
