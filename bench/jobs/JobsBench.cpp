// The long jobs, beside the same work in plain SQL and with plain files.

#include "../Comparison.h"
#include "../GrosseDatenbank.h"

#include "jobs/Drucktexte.h"
#include "jobs/Z_WorkerThread_DuplicateHersteller.h"
#include "usecases/Z_Uc_Sarvelin.h"

namespace {

template <class Job, class... Args> void Run(benchmark::State &state, IWorkSpace &workspace, const Args &...args) {
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    if (Z_ThreadProgressDlg::RunThread(nullptr, {}, std::make_unique<Job>(workspace, args...), {}) != 0)
        state.SkipWithError("the job has failed");
}

// The manufacturer's rows again, under other ids.
void CopyRows(IWorkSpace &workspace, Z_ID source, Z_ID copy) {
    Z_Transaction transaction{workspace};
    for (const Z_DataContainerDef *const def : Z_ZSarvelinBoFactory::GetTableDefs()) {
        const auto &columns = def->GetColumns();
        const QString prefix = columns[0].GetColName().chopped(2), owner = prefix + u"HERSTELLER"_s;
        if (def->FindColumn(owner) < 0) continue;
        QStringList values{columns[0].GetColName() + u"+1125899906842624"_s};
        for (size_t i = 1; i < columns.size(); ++i)
            values << (columns[i].GetColName() == owner ? copy.ToString() : columns[i].GetColName());
        workspace.GetStatementExecutor().ExecuteStatement(
            u"INSERT INTO \"dbo\".\"%1\" SELECT %2 FROM \"dbo\".\"%1\" WHERE %3=%4"_s.arg(def->GetTableName(), values.join(u','),
                                                                                          owner, source.ToString()));
    }
    transaction.Commit();
}

void DuplicateHersteller(benchmark::State &state) {
    GrosseDatenbank &datenbank = GrosseDatenbank::Get(2);
    Z_Uc_Sarvelin useCase{&*datenbank};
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
            datenbank->Insert(hersteller);
            for (const Z_ID id : {copy, plain})
                if (!useCase.DeleteHersteller(id)) state.SkipWithError("a copy is missing");
        });
}

// 100,000 print texts of one manufacturer, in two languages.
class Texte {
public:
    static constexpr int anzahl = 50'000;

    Texte() {
        Z_Error error;
        workspace = Z_WorkSpace::Open(path, error);
        Z_ZSarvelinBoFactory::RegisterTableDefs(*workspace);
        Z_Transaction transaction{*workspace};
        Z_Sarvell_Hersteller hersteller;
        hersteller.SetZid(Z_ZidFactory::GetNewZid());
        hersteller.SetKurzbez(u"H"_s);
        workspace->Insert(hersteller);
        for (int i = 0; i < anzahl; ++i) {
            Z_Sarvel_AusfPalette palette;
            Describe(palette, i);
            palette.SetZid(Z_ZidFactory::GetNewZid());
            palette.SetHersteller(hersteller.GetZid());
            workspace->Insert(palette);
        }
        transaction.Commit();
    }
    ~Texte() { static_cast<void>(workspace.release()); }

    void Export(benchmark::State &state) const {
        Run<Z_WorkerThread_ExportDrucktext>(state, *workspace,
                                            Textexportauftrag{file, {{2, u"H"_s}}, {u"DE"_s, u"EN"_s}, {u"DE"_s, u"EN"_s}});
    }
    void Import(benchmark::State &state, int deutsch, int englisch) const {
        Run<Z_WorkerThread_ImportDrucktext>(state, *workspace,
                                            Drucktextimport{file, 1, {{u"DE"_s, deutsch}, {u"EN"_s, englisch}}});
    }

private:
    QTemporaryDir folder_;

public:
    const QString path = folder_.filePath(u"texte.db"_s), file = folder_.filePath(u"texte.txt"_s);
    std::unique_ptr<Z_WorkSpace> workspace;
};

Texte &GetTexte() {
    static Texte texte;
    return texte;
}

// Beside reading the rows by hand.
void ExportDrucktexte(benchmark::State &state) {
    const Texte &texte = GetTexte();
    PlainList plain{texte.path, u"SELECT * FROM ROLL_AUSFPALETTE ORDER BY PAL_ID"_s};
    Compare(
        state, [&] { texte.Export(state); }, [&] { plain.Read(); });
}

void ImportUnchanged(benchmark::State &state) {
    const Texte &texte = GetTexte();
    texte.Export(state);
    PlainList plain{texte.path, u"SELECT * FROM ROLL_AUSFPALETTE ORDER BY PAL_ID"_s};
    Compare(
        state, [&] { texte.Import(state, 3, 4); }, [&] { plain.Read(); });
}

// The languages change places each time.
void ImportChanged(benchmark::State &state) {
    const Texte &texte = GetTexte();
    texte.Export(state);
    bool turned = false;
    for (auto _ : state) {
        turned = !turned;
        texte.Import(state, turned ? 4 : 3, turned ? 3 : 4);
    }
}

} // namespace

BENCHMARK(DuplicateHersteller)->Unit(benchmark::kMillisecond)->UseManualTime();
BENCHMARK(ExportDrucktexte)->Unit(benchmark::kMillisecond)->UseManualTime();
BENCHMARK(ImportUnchanged)->Unit(benchmark::kMillisecond)->UseManualTime();
BENCHMARK(ImportChanged)->Unit(benchmark::kMillisecond);
