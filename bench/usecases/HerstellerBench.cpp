// What people do all day with one manufacturer's data, among 50 manufacturers and among half of them: the time follows
// the manufacturer's own data, so both should take the same.
#include "bench/Comparison.h"
#include "bench/GrosseDatenbank.h"

#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"

namespace {

// Turns a wrong result into an error of the benchmark, so that a quick failure can't pass for a
// good time.
void Expect(benchmark::State &state, bool right) {
    if (!right) state.SkipWithError("wrong result");
}

void FindSystem(benchmark::State &state) {
    GrosseDatenbank &datenbank = GrosseDatenbank::Get(int(state.range(0)));
    const Z_Uc_RollladenSystem useCase{&*datenbank};
    // S7 has to exist for the manufacturer; a null pointer counts as wrong.
    for (auto _ : state) Expect(state, useCase.Load(datenbank.GetHersteller(), u"S7"_s) != nullptr);
}

void ListProfile(benchmark::State &state) {
    GrosseDatenbank &datenbank = GrosseDatenbank::Get(int(state.range(0)));
    const Z_Uc_Profile useCase{&*datenbank};
    // The number must fit exactly. This holds as long as benchmarks on the shared databases leave
    // them as they were, which is why DeleteHersteller takes its work back and DeleteProfile has a
    // database of its own.
    for (auto _ : state) Expect(state, useCase.LoadListeSorted(datenbank.GetHersteller())->Anzahl() == GrosseDatenbank::profile);
}

void WhereUsed(benchmark::State &state) {
    GrosseDatenbank &datenbank = GrosseDatenbank::Get(int(state.range(0)));
    const Z_Uc_Profile useCase{&*datenbank};
    const auto profil = useCase.Load(datenbank.GetProfil());
    for (auto _ : state) {
        // A new report for each pass: in a used one, S9 could still stand there from the pass
        // before. The profile goes in first, then CheckReferenzen works on that report.
        ReferenzReport report;
        useCase.AddTo(report, *profil);
        useCase.CheckReferenzen(datenbank.GetHersteller(), report);
        Expect(state, report.GetReport().ToPlainText().contains(u"S9"_s));
    }
}

// Taken back each time, which does not count.
void DeleteHersteller(benchmark::State &state) {
    GrosseDatenbank &datenbank = GrosseDatenbank::Get(int(state.range(0)));
    Z_Uc_Sarvelin useCase{&*datenbank};
    for (auto _ : state) {
        // Never committed, so its end takes the deletion back and the next pass finds the
        // manufacturer again. It begins before the clock starts and ends after the time is
        // reported, so neither end is counted.
        const Z_Transaction transaction{*datenbank};
        const auto start = std::chrono::steady_clock::now();
        Expect(state, useCase.Delete(datenbank.GetHersteller()));
        state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    }
}

// A manufacturer with 5,000 more profiles that nothing uses.
class VieleProfile {
public:
    static VieleProfile &Get() {
        static VieleProfile profile;
        return profile;
    }

    // Copies one existing profile, with its variants, 5,000 times under new ids and names, and
    // keeps copies of those that will be deleted, for PutBack().
    VieleProfile() {
        const auto pattern = datenbank_->LoadObject<Z_Sarvel_ProfileAllg>(datenbank_.GetProfil());
        Z_Sarvel_ProfileAusfuehrung key;
        key.SetProfil(pattern->GetZid());
        const auto ausfuehrungen = datenbank_->LoadObjects(key);
        constexpr int all = 5000, deleted = 1000;
        Z_Transaction transaction{*datenbank_};
        for (int i = 0; i < all; ++i) {
            // 5000 / 1000 = 5, so 0, 5, 10 and so on up to 4995 are chosen: 1,000 profiles, spread
            // evenly among those that stay.
            const bool isDeleted = i % (all / deleted) == 0;
            pattern->SetZid(Z_ZidFactory::GetNewZid());
            pattern->SetKurzbez(u"V%1"_s.arg(i));
            datenbank_->Insert(*pattern);
            // pattern is changed again in the next pass, so the copy is taken here, once it has
            // its final id and name.
            if (isDeleted) ids_ << pattern->GetZid(), profile_.push_back(*pattern);
            for (auto &ausfuehrung : *ausfuehrungen) {
                ausfuehrung.SetZid(Z_ZidFactory::GetNewZid());
                // Without this the copy would still belong to the profile it was taken from.
                ausfuehrung.SetProfil(pattern->GetZid());
                datenbank_->Insert(ausfuehrung);
                if (isDeleted) ausfuehrungen_.push_back(ausfuehrung);
            }
        }
        transaction.Commit();
    }

    Z_WorkSpace &GetWorkSpace() { return *datenbank_; }
    // Every fifth one.
    const Z_Zid_Array &GetIds() const { return ids_; }
    // Inserts the kept copies with their old ids, so GetIds() stays right for the next deletion.
    // Profiles go before the variants that point to them, the reverse of the deletion.
    void PutBack() {
        Z_Transaction transaction{*datenbank_};
        for (const auto &profil : profile_) datenbank_->Insert(profil);
        for (const auto &ausfuehrung : ausfuehrungen_) datenbank_->Insert(ausfuehrung);
        transaction.Commit();
    }

private:
    GrosseDatenbank datenbank_{1};
    Z_Zid_Array ids_;
    std::vector<Z_Sarvel_ProfileAllg> profile_;
    std::vector<Z_Sarvel_ProfileAusfuehrung> ausfuehrungen_;
};

// Beside the two statements that do it.
void DeleteProfile(benchmark::State &state) {
    VieleProfile &profile = VieleProfile::Get();
    Z_Uc_Profile useCase{&profile.GetWorkSpace()};
    QStringList ids;
    for (const Z_ID id : profile.GetIds()) ids << id.ToString();
    const auto execute = [&](const QString &sql) {
        Expect(state, profile.GetWorkSpace().GetStatementExecutor().ExecuteStatement(sql.arg(ids.join(u','))));
    };
    // Both ways delete the same 1,000 profiles, so these have to be back before each deletion; the
    // third function is there for that.
    Compare(
        state, [&] { Expect(state, useCase.Delete(profile.GetIds())); },
        [&] {
            Z_Transaction transaction{profile.GetWorkSpace()};
            // Variants first, while the profiles they point to still exist.
            execute(uR"(DELETE FROM "dbo"."ROLL_PROFILEAUSFUEHRUNG" WHERE P02_PROFIL IN (%1))"_s);
            execute(uR"(DELETE FROM "dbo"."ROLL_PROFILEALLG" WHERE P01_ID IN (%1))"_s);
            transaction.Commit();
        },
        [&] { profile.PutBack(); });
}

} // namespace

BENCHMARK(FindSystem)->Arg(25)->Arg(50)->Unit(benchmark::kMicrosecond);
BENCHMARK(ListProfile)->Arg(25)->Arg(50)->Unit(benchmark::kMillisecond);
BENCHMARK(WhereUsed)->Arg(25)->Arg(50)->Unit(benchmark::kMillisecond);
BENCHMARK(DeleteHersteller)->Arg(25)->Arg(50)->Unit(benchmark::kMillisecond)->UseManualTime();
// A fixed number of passes: otherwise the library would look for one by the measured time, which
// says nothing of the work of putting the rows back.
BENCHMARK(DeleteProfile)->Iterations(3)->Unit(benchmark::kMillisecond)->UseManualTime();
