// Storing and loading whole systems, beside the same bytes through plain SQLite calls.

#include "bench/Comparison.h"

#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/model/Z_ZSarvelinBoFactory.h"
#include "host/data/Z_WorkSpace.h"

#include <QFile>
#include <QTemporaryDir>

namespace {

// Fills five guide sides with three bars each, fifteen in all, then 20 connections and 30 curtain
// systems, so that there are sub-objects in number to pack. The bars and curtain systems get new
// ids.
void Fill(Z_Sarvel_RollladenSystem &system) {
    Describe(system, 0);
    Z_FuehrungsDaten &daten = system.GetFuehrungsDaten();
    for (Z_FuehrungsSeite *seite : {&daten.aussenbereich, &daten.pfostenbereich.links, &daten.pfostenbereich.rechts,
                                    &daten.kopplungsbereich.links, &daten.kopplungsbereich.rechts}) {
        for (Z_Leiste *leiste : {&seite->fuehrungsleiste, &seite->zusatzleiste, &seite->aufsatzleiste})
            *leiste = {Z_ZidFactory::GetNewZid(), u"Leiste 4711"_s};
        seite->zubehoer = u"Artikel 0815"_s;
    }
    for (int i = 0; i < 20; ++i) Describe(*system.GetAnschlussObenListe().AddNew(), i);
    for (int i = 0; i < 30; ++i) system.GetPanzerSystemListe().AddNew()->system = Z_ZidFactory::GetNewZid();
}

// 50 boxes with 10 profiles each, so 500 nested profiles: a list within a list, where the roller
// shutter system has only flat ones.
void Fill(Z_Sarvel_KastenSystem &system) {
    Describe(system, 0);
    for (int i = 0; i < 50; ++i) {
        Z_Kasten &kasten = *system.GetKastenListe().AddNew();
        Describe(kasten, i);
        for (int j = 0; j < 10; ++j) {
            Z_KastenProfil &profil = *kasten.kastenprofilliste.AddNew();
            profil.profil = Z_ZidFactory::GetNewZid();
            profil.kurzbez = u"Profil %1"_s.arg(j);
        }
    }
}

template <class T> class Stage {
public:
    // Inserts one filled object into a.db, copies the file to b.db and opens each for one side.
    // Both sides thus start from the same bytes, and neither waits for the other's locks.
    Stage() {
        Z_Error error;
        workspace = Z_WorkSpace::Open(folder_.filePath(u"a.db"_s), error);
        Z_ZSarvelinBoFactory::RegisterTableDefs(*workspace);
        object = Z_ZSarvelinBoFactory::Create<T>();
        Fill(*object);
        workspace->Insert(*object);
        // Closed before the copy, so that nothing of the insert is still held outside the file.
        workspace.reset();
        QFile::copy(folder_.filePath(u"a.db"_s), folder_.filePath(u"b.db"_s));
        workspace = Z_WorkSpace::Open(folder_.filePath(u"a.db"_s), error);
        database = std::make_unique<PlainDatabase>(folder_.filePath(u"b.db"_s));
        plain = std::make_unique<PlainRow>(*database, T::GetStaticDataContainerDef());
        // Gives the plain row its values, so that Store has something to write without loading
        // first.
        plain->Load(object->GetZid());
    }

private:
    // The order of the members matters when the stage ends: the row goes before the database it
    // uses, and the folder goes last, when both files are closed.
    QTemporaryDir folder_;

public:
    std::unique_ptr<Z_WorkSpace> workspace;
    std::unique_ptr<T> object;
    std::unique_ptr<PlainDatabase> database;
    std::unique_ptr<PlainRow> plain;
};

// The sub-objects are packed each time.
template <class T> void Store(benchmark::State &state) {
    Stage<T> stage;
    Compare(
        state, [&] { stage.workspace->Update(*stage.object); }, [&] { stage.plain->Store(); });
}

// Another program reads all the time meanwhile.
void StoreBesideAReader(benchmark::State &state) {
    Stage<Z_Sarvel_RollladenSystem> stage;
    Z_Error error;
    const auto reader = Z_WorkSpace::Open(stage.workspace->GetPath(), error);
    // Taken before the loop and held until the function ends, so every update runs while the
    // snapshot is open. The load after it makes the reader really read from the file.
    const Z_Snapshot snapshot{*reader};
    reader->LoadObject<Z_Sarvel_RollladenSystem>(stage.object->GetZid());
    // There is no plain side here, so this uses the library's own loop and clock.
    for (auto _ : state) stage.workspace->Update(*stage.object);
}

// The sub-objects stay packed, as in lists and pickers.
template <class T> void Load(benchmark::State &state) {
    Stage<T> stage;
    const Z_ID zid = stage.object->GetZid();
    Compare(
        state, [&] { benchmark::DoNotOptimize(stage.workspace->template LoadObject<T>(zid)); }, [&] { stage.plain->Load(zid); });
}

// The sub-objects are unpacked, as for an editor.
template <class T> void LoadWhole(benchmark::State &state) {
    // The plain side is the same as in Load. The difference between the two benchmarks is
    // therefore the cost of datenblob.Get().
    Stage<T> stage;
    const Z_ID zid = stage.object->GetZid();
    Compare(
        state, [&] { benchmark::DoNotOptimize(stage.workspace->template LoadObject<T>(zid)->datenblob.Get()); },
        [&] { stage.plain->Load(zid); });
}

// A manufacturer's systems by name, as a list screen shows them.
void LoadSorted(benchmark::State &state) {
    Stage<Z_Sarvel_RollladenSystem> stage;
    Z_Sarvel_RollladenSystem key;
    // The key carries just the manufacturer, and the same id is given to the 1,000 systems below.
    key.SetHersteller(Z_ID{555});
    {
        Z_Transaction transaction{*stage.workspace};
        for (int i = 0; i < 1000; ++i) {
            auto system = Z_ZSarvelinBoFactory::Create<Z_Sarvel_RollladenSystem>();
            Describe(*system, i);
            system->SetHersteller(key.GetHersteller());
            stage.workspace->Insert(*system);
        }
        transaction.Commit();
    }
    for (auto _ : state) benchmark::DoNotOptimize(stage.workspace->LoadObjects(key, "KURZBEZEICHNUNG"));
}

} // namespace

BENCHMARK(LoadSorted)->Unit(benchmark::kMicrosecond);
BENCHMARK(Store<Z_Sarvel_RollladenSystem>)->UseManualTime();
BENCHMARK(Store<Z_Sarvel_KastenSystem>)->UseManualTime();
// Real time, because waiting for the disk or for a lock takes no processor time and would
// otherwise not count.
BENCHMARK(StoreBesideAReader)->Unit(benchmark::kMicrosecond)->UseRealTime();
BENCHMARK(Load<Z_Sarvel_RollladenSystem>)->UseManualTime();
BENCHMARK(Load<Z_Sarvel_KastenSystem>)->UseManualTime();
BENCHMARK(LoadWhole<Z_Sarvel_RollladenSystem>)->UseManualTime();
BENCHMARK(LoadWhole<Z_Sarvel_KastenSystem>)->UseManualTime();
