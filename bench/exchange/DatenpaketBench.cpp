// A data package of one manufacturer (40 systems, 400 profiles, 8,000 variants), made and read, beside plain SQL copies of
// the same rows from one database file to another. It may take three times as long.
#include "bench/Comparison.h"
#include "bench/GrosseDatenbank.h"

#include "Sarvelin/UseCases.h"
#include "Sarvelin/exchange/Datenpaket.h"
#include "host/data/Z_DBConfig.h"
#include "host/module/Z_UcServer.h"

namespace {

// An office that gets the data of another one.
class Office {
public:
    // CopyPlain creates no tables; it relies on them being in the file already, so they are
    // registered here before anything is copied.
    Office() {
        Z_Error error;
        workspace_ = Z_WorkSpace::Open(GetPath(), error);
        Z_ZSarvelinBoFactory::RegisterTableDefs(*workspace_);
    }
    Z_WorkSpace &operator*() { return *workspace_; }
    QString GetPath() const { return folder_.filePath(u"office.db"_s); }
    QString GetPackage() const { return folder_.filePath(u"roll_datenpaket.cab"_s); }

    // In place of the rows that are there.
    void CopyPlain(const QString &source) {
        sqlite3 *database = nullptr;
        sqlite3_open(GetPath().toUtf8().constData(), &database);
        const auto run = [&](const QString &sql) {
            // A failed statement ends the program, so that a copy that did nothing cannot pass for
            // a fast one.
            if (sqlite3_exec(database, sql.toUtf8().constData(), nullptr, nullptr, nullptr) != SQLITE_OK) std::abort();
        };
        // Has to come before BEGIN: SQLite refuses to change the synchronous level inside a
        // transaction.
        run(u"PRAGMA synchronous=NORMAL"_s);
        run(u"ATTACH '%1' AS source"_s.arg(source));
        run(u"BEGIN"_s);
        for (const auto *def : Z_ZSarvelinBoFactory::GetTableDefs()) {
            // The office keeps its own configuration rows.
            if (def == &Z_DBConfig::GetStaticDataContainerDef()) continue;
            // Compare can run the copy again and again; without the DELETE the second run would
            // meet the rows of the first.
            run(u"DELETE FROM main.%1"_s.arg(def->GetTableName()));
            // SELECT * goes by position, so both files need the same columns in the same order.
            run(u"INSERT INTO main.%1 SELECT * FROM source.%1"_s.arg(def->GetTableName()));
        }
        run(u"COMMIT"_s);
        sqlite3_close(database);
    }

private:
    // Declared before the workspace and so destroyed after it: the database is closed before its
    // folder is removed.
    QTemporaryDir folder_;
    std::unique_ptr<Z_WorkSpace> workspace_;
};

// The use cases are registered for one workspace at a time. Those of the previous one are released
// first, so this can be called to change from one database to another.
void Work(Z_WorkSpace &workspace) {
    ZGetUcServer().ReleaseAll();
    RegisterUseCases(&workspace);
}

void Run(benchmark::State &state, std::unique_ptr<Z_WorkerThread> worker) {
    if (!Z_ThreadProgressDlg::RunThread({}, std::move(worker), {})) state.SkipWithError("the package failed");
}

void MakePackage(GrosseDatenbank &datenbank, const Office &office, benchmark::State &state) {
    Work(*datenbank);
    Run(state, std::make_unique<Z_WorkerThread_DatenpaketErstellen>(Z_Zid_Array{datenbank.GetHersteller()}, office.GetPackage()));
}

void DatenpaketErstellen(benchmark::State &state) {
    GrosseDatenbank &datenbank = GrosseDatenbank::Get(1);
    Office office;
    Compare(
        state, [&] { MakePackage(datenbank, office, state); }, [&] { office.CopyPlain(datenbank->GetPath()); });
    ZGetUcServer().ReleaseAll();
}

void DatenpaketEinspielen(benchmark::State &state) {
    GrosseDatenbank &datenbank = GrosseDatenbank::Get(1);
    Office office, plain;
    // Made once, outside the comparison. MakePackage registers the use cases for the big database,
    // so the switch to the office has to come after it.
    MakePackage(datenbank, office, state);
    Work(*office);
    Compare(
        state,
        [&] {
            // The worker takes the cabinet by move, so each run loads the package again, and
            // reading it counts as part of the job.
            Z_Cabinet cabinet;
            Z_Error error;
            cabinet.Load(office.GetPackage(), error);
            auto worker = std::make_unique<Z_WorkerThread_DatenpaketEinspielen>(std::move(cabinet));
            worker->Confirm();
            Run(state, std::move(worker));
        },
        [&] { plain.CopyPlain(datenbank->GetPath()); });
    // The use cases were registered for the office's workspace, which ends with this function.
    ZGetUcServer().ReleaseAll();
}

} // namespace

BENCHMARK(DatenpaketErstellen)->Unit(benchmark::kMillisecond)->UseManualTime();
BENCHMARK(DatenpaketEinspielen)->Unit(benchmark::kMillisecond)->UseManualTime();
