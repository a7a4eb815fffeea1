// The long jobs, beside the same work in plain SQL and with plain files.

#include "bench/Comparison.h"
#include "bench/GrosseDatenbank.h"

#include "Sarvelin/UseCases.h"
#include "Sarvelin/jobs/Drucktexte.h"
#include "Sarvelin/jobs/Preise.h"
#include "Sarvelin/jobs/Z_WorkerThread_DuplicateHersteller.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/module/Z_UcServer.h"
#include "host/screen/Z_Screens.h"

#include <QTextStream>

namespace {

// The further arguments go to the job's constructor after the workspace. A failed job marks the
// benchmark as failed, but SkipWithError does not leave the calling function; the code after it
// still runs.
template <class Job, class... Args> void Run(benchmark::State &state, IWorkSpace &workspace, const Args &...args) {
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    if (!Z_ThreadProgressDlg::RunThread({}, std::make_unique<Job>(workspace, args...), {}))
        state.SkipWithError("the job has failed");
}

// The manufacturer's rows again, under other ids.
void CopyRows(IWorkSpace &workspace, Z_ID source, Z_ID copy) {
    Z_Transaction transaction{workspace};
    for (const Z_DataContainerDef *const def : Z_ZSarvelinBoFactory::GetTableDefs()) {
        const auto &columns = def->GetColumns();
        // The column prefix comes from the first column by cutting off its last two characters:
        // XY_ID would give XY_, and with it the owner column XY_HERSTELLER.
        const QString prefix = columns[0].GetColName().chopped(2), owner = prefix + u"HERSTELLER"_s;
        // Tables without an owner column hold nothing that can be picked by manufacturer, so they
        // are passed over.
        if (def->FindColumn(owner) < 0) continue;
        // Every id moves up by the same 2^50, so the copies stay distinct among themselves: 7
        // becomes 1125899906842631. Run twice without deleting the first copy, the same ids would
        // come up again.
        QStringList values{columns[0].GetColName() + u"+1125899906842624"_s};
        // In the SELECT each column stands for itself, except the owner, in whose place the new
        // manufacturer's id is written as a constant.
        for (size_t i = 1; i < columns.size(); ++i)
            values << (columns[i].GetColName() == owner ? copy.ToString() : columns[i].GetColName());
        // The INSERT names no columns, so the values have to be in the table's own column order,
        // which is taken from the definition.
        workspace.GetStatementExecutor().ExecuteStatement(
            u"INSERT INTO \"dbo\".\"%1\" SELECT %2 FROM \"dbo\".\"%1\" WHERE %3=%4"_s.arg(def->GetTableName(), values.join(u','),
                                                                                          owner, source.ToString()));
    }
    transaction.Commit();
}

void DuplicateHersteller(benchmark::State &state) {
    GrosseDatenbank &datenbank = GrosseDatenbank::Get(2);
    Z_Uc_Sarvelin useCase{&*datenbank};
    // Both ids stay the same for all runs, which is why the last action given to Compare has to
    // delete both copies before the next run.
    const Z_ID copy = Z_ZidFactory::GetNewZid(), plain = Z_ZidFactory::GetNewZid();
    Z_Sarvell_Hersteller hersteller;
    hersteller.SetZid(plain);
    Compare(
        state,
        [&] {
            Run<Z_WorkerThread_DuplicateHersteller>(state, *datenbank, datenbank.GetHersteller(), copy, u"KOPIE"_s, u"Kopie"_s);
        },
        [&] { CopyRows(*datenbank, datenbank.GetHersteller(), plain); },
        [&] {
            // Only the job copies the manufacturer's own row.
            datenbank->Insert(hersteller);
            // Deleting through the use case removes the job's copy and the plain one in the same
            // way. The plain one has just been given a manufacturer's row, so that both look alike
            // here.
            for (const Z_ID id : {copy, plain}) useCase.Delete(id);
        });
}

// 100,000 print texts of one manufacturer, in two languages.
class Texte {
public:
    // The number of palettes. Each has a text in two languages, which makes the 100,000.
    static constexpr int anzahl = 50'000;

    Texte() {
        Z_Error error;
        workspace = Z_WorkSpace::Open(path, error);
        Z_ZSarvelinBoFactory::RegisterTableDefs(*workspace);
        // One transaction around all 50,000 inserts; a commit for each row would make the
        // preparation very slow.
        Z_Transaction transaction{*workspace};
        Z_Sarvell_Hersteller hersteller;
        hersteller.SetZid(Z_ZidFactory::GetNewZid());
        hersteller.SetKurzbez(u"H"_s);
        workspace->Insert(hersteller);
        for (int i = 0; i < anzahl; ++i) {
            Z_Sarvel_AusfPalette palette;
            Describe(palette, i);
            // Id and owner are set after Describe, so they hold whatever it has filled in.
            palette.SetZid(Z_ZidFactory::GetNewZid());
            palette.SetHersteller(hersteller.GetZid());
            workspace->Insert(palette);
        }
        transaction.Commit();
    }
    // The only object is a static that goes at the end of the program. release() gives up the
    // pointer without running the workspace's destructor at that late point.
    ~Texte() { static_cast<void>(workspace.release()); }

    // Writes to the same file each time, and this is the file that Import and PlainTexte read. An
    // export therefore has to come before either of them.
    void Export(benchmark::State &state) const {
        Run<Z_WorkerThread_ExportDrucktext>(state, *workspace,
                                            Textexportauftrag{file, {{2, u"H"_s}}, {u"DE"_s, u"EN"_s}, {u"DE"_s, u"EN"_s}});
    }
    // The two numbers say from which place in the file each language is taken: 3 and 4 put the
    // texts back where they came from, 4 and 3 exchange them.
    void Import(benchmark::State &state, int deutsch, int englisch) const {
        Run<Z_WorkerThread_ImportDrucktext>(state, *workspace,
                                            Drucktextimport{file, 1, {{u"DE"_s, deutsch}, {u"EN"_s, englisch}}});
    }

private:
    // Stands before path and file because they are built from it, and members are initialised in
    // the order of their declaration.
    QTemporaryDir folder_;

public:
    const QString path = folder_.filePath(u"texte.db"_s), file = folder_.filePath(u"texte.txt"_s);
    std::unique_ptr<Z_WorkSpace> workspace;
};

// Built at the first call and shared by the benchmarks for print texts, so the rows are inserted
// only once.
Texte &GetTexte() {
    static Texte texte;
    return texte;
}

// What the jobs do by hand: the rows through SQLite's own interface, and the file line by line.
class PlainTexte {
public:
    PlainTexte(const QString &database, const QString &table, const QString &file)
        : database_{database}, rows_{database_, u"SELECT * FROM "_s + table}, file_{file} {}

    void ReadRows() {
        database_.InTransaction([this] { rows_.Read(); });
    }
    void ReadFile() {
        // Without this a second reading would add its lines to those of the first, and WriteFile
        // would write them all.
        lines_.clear();
        QFile file{file_};
        if (!file.open(QIODevice::ReadOnly)) std::abort();
        for (QTextStream stream{&file}; !stream.atEnd();) lines_ << stream.readLine();
    }
    // What was read last, beside the file.
    void WriteFile() const {
        // A name of its own keeps the job's file as it is, so it can be read again.
        QFile file{file_ + u".plain"_s};
        if (!file.open(QIODevice::WriteOnly)) std::abort();
        QTextStream stream{&file};
        for (const QString &line : lines_) stream << line << u"\r\n"_s;
    }

private:
    // Has to stay before rows_, which is built on it.
    PlainDatabase database_;
    PlainList rows_;
    const QString file_;
    QStringList lines_;
};

void ExportDrucktexte(benchmark::State &state) {
    const Texte &texte = GetTexte();
    texte.Export(state);
    PlainTexte plain{texte.path, u"ROLL_AUSFPALETTE"_s, texte.file};
    // Fills the lines once before the comparison, since the plain side only reads rows and writes
    // these lines.
    plain.ReadFile();
    Compare(
        state, [&] { texte.Export(state); },
        [&] {
            plain.ReadRows();
            plain.WriteFile();
        });
}

void ImportUnchanged(benchmark::State &state) {
    const Texte &texte = GetTexte();
    // ImportChanged works on the same rows and may have left the languages exchanged. A new export
    // makes the file agree with the database again, so that the import finds nothing to change.
    texte.Export(state);
    PlainTexte plain{texte.path, u"ROLL_AUSFPALETTE"_s, texte.file};
    Compare(
        state, [&] { texte.Import(state, 3, 4); },
        [&] {
            plain.ReadFile();
            plain.ReadRows();
        });
}

// The languages change places each time. By hand every row is read and written.
void ImportChanged(benchmark::State &state) {
    const Texte &texte = GetTexte();
    texte.Export(state);
    PlainDatabase database{texte.path};
    PlainRow row{database, Z_Sarvel_AusfPalette::GetStaticDataContainerDef()};
    const auto paletten = texte.workspace->LoadObjects(Z_Sarvel_AusfPalette{});
    bool turned = false;
    Compare(
        state,
        [&] {
            // The first run takes German from 4 and English from 3, the second from 3 and 4, and
            // so on. Each run is the opposite of the one before, so every import finds texts that
            // differ from those stored.
            turned = !turned;
            texte.Import(state, turned ? 4 : 3, turned ? 3 : 4);
        },
        [&] {
            // One transaction for all the rows, so the plain side does not pay for a commit on
            // each.
            database.InTransaction([&] {
                for (const Z_Sarvel_AusfPalette &palette : *paletten) {
                    row.Load(palette.GetZid());
                    row.Store();
                }
            });
        });
}

// The prices of 8,000 variants go out and come back as they were.
void Preise(benchmark::State &state) {
    GrosseDatenbank &datenbank = GrosseDatenbank::Get(1);
    ZGetUcServer().ReleaseAll();
    RegisterUseCases(&*datenbank);
    const QTemporaryDir folder;
    const QString file = folder.filePath(u"preise.txt"_s);
    std::vector<Sarvelin_ExportCsv> auswahl;
    for (const Textart &art : GetTextarten()) auswahl.push_back({art.art, u"H0"_s});
    // One run is an export and an import of the same file. The export has to come first, as it
    // writes what the import reads.
    const auto goOutAndComeBack = [&] {
        Run<Z_WorkerThread_ExportPreise>(state, *datenbank, Textexportauftrag{file, auswahl});
        Run<Z_WorkerThread_ImportPreise>(state, *datenbank, Preisimport{file, 1, 5});
    };
    // The first round is not compared; it makes the file that plain.ReadFile() needs.
    goOutAndComeBack();
    PlainTexte plain{datenbank->GetPath(), u"ROLL_PROFILEAUSFUEHRUNG"_s, file};
    plain.ReadFile();
    // The plain side follows the two jobs step by step: rows and file for the export, then file
    // and rows for the import.
    Compare(state, goOutAndComeBack, [&] {
        plain.ReadRows();
        plain.WriteFile();
        plain.ReadFile();
        plain.ReadRows();
    });
    ZGetUcServer().ReleaseAll();
}

// Does nothing but write two million lines to the active error handler, so the time is that of the
// log and of whatever shows it.
class Zeilen : public Z_WorkerThread {
    bool DoWork() override {
        for (int i = 0; i < 2'000'000; ++i) ZGetActiveErrorHandler().AddDetail(u"R\\RP\\MUSTERWERK\\FS-53\\%1"_s.arg(i));
        return true;
    }
};

// A long log with the window that shows it, and without.
void Protokoll(benchmark::State &state) {
    const auto write = [] {
        Z_ErrorLog log;
        const Z_ErrorHandlerCookie cookie{log};
        Z_ThreadProgressDlg::RunThread({}, std::make_unique<Zeilen>(), {.showsLog = true, .closesAlways = true});
    };
    const auto show = [&] {
        // The screens exist only for this one call. The other side calls the same write() without
        // them, so this object is the whole difference between the two.
        const Z_Screens screens;
        write();
    };
    Compare(state, show, write);
}

} // namespace

BENCHMARK(DuplicateHersteller)->Unit(benchmark::kMillisecond)->UseManualTime();
BENCHMARK(ExportDrucktexte)->Unit(benchmark::kMillisecond)->UseManualTime();
BENCHMARK(ImportUnchanged)->Unit(benchmark::kMillisecond)->UseManualTime();
BENCHMARK(ImportChanged)->Unit(benchmark::kMillisecond)->UseManualTime();
BENCHMARK(Preise)->Unit(benchmark::kMillisecond)->UseManualTime();
BENCHMARK(Protokoll)->Unit(benchmark::kMillisecond)->UseManualTime();
