// The main window as its user waits for it: its start, a list, an editor.
#include "Sarvelin/UseCases.h"
#include "Sarvelin/frame/Befehle.h"
#include "Sarvelin/model/Z_ZSarvelinBoFactory.h"
#include "Sarvelin/screens/Commands.h"
#include "Sarvelin/screens/Z_Pac_Sarvelin.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"
#include "host/data/Z_WorkSpace.h"
#include "host/module/Z_VeskApplication.h"
#include "host/screen/Z_MainPanel.h"
#include "host/screen/Z_Screens.h"
#include "host/screen/Z_UserScript.h"

#include <QDialog>
#include <QTemporaryDir>
#include <benchmark/benchmark.h>

namespace {

// Has seen every dialog as soon as it is there.
class Glance : public Z_UserScript {
    QVariant Answer(const QString &, const QString &) override { return {}; }
    bool Use(QDialog &dialog) override {
        // Grabbing draws the whole dialog into a picture, so its layout and painting are part of
        // the time.
        benchmark::DoNotOptimize(dialog.grab());
        return false;
    }
};

class MainWindow {
public:
    // The workspace is made known to the application before the use cases and commands are
    // registered. The screens and the script are members and so exist before this body runs.
    MainWindow(int hersteller, int systeme) {
        Z_Error error;
        workspace_ = Z_WorkSpace::Open(folder_.filePath(u"bench.db"_s), error);
        Z_ZSarvelinBoFactory::RegisterTableDefs(*workspace_);
        ZGetVeskApplication().SetWorkSpace(workspace_.get());
        RegisterUseCases(workspace_.get());
        RegisterModuleCommands();

        Z_Transaction transaction{*workspace_};
        // Has to come before the systems, which take hersteller_ as their owner. That is the last
        // one inserted: with 200 manufacturers, NR199.
        for (int i = 0; i < hersteller; ++i) hersteller_ = Insert<Z_Sarvell_Hersteller>(i);
        for (int i = 0; i < systeme; ++i) system_ = Insert<Z_Sarvel_RollladenSystem>(i);
        transaction.Commit();
        // Points the model at the manufacturer that owns all the systems, so that the list has
        // them to show.
        UseCase<Z_Uc_RollladenSystem>()->GetModel()->SetHersteller(hersteller_);
        Z_UserScript::Install(&glance_);
    }
    // Takes down in reverse: first the window, then the script, then the application's pointer to
    // the workspace and the use cases. All of this happens before the members, and with them the
    // workspace itself, are destroyed.
    ~MainWindow() {
        pac_.reset();
        Z_UserScript::Install(nullptr);
        ZGetVeskApplication().SetWorkSpace(nullptr);
        ZGetUcServer().ReleaseAll();
    }

    void Start() {
        // The old window has to go first. The assignment alone would build the new one while the
        // old one still existed.
        pac_.reset();
        pac_ = std::make_unique<Z_Pac_Sarvelin>(Z_PacRunAsMainPac{}, nullptr);
        pac_->Start();
        Look();
    }
    void OpenList() {
        Z_Pac_View_Sarvelin::ShowPanel(Hauptfenster::rollladensysteme);
        // Sent on each call, since from the second one on the panel has been shown before.
        UseCase<Z_Uc_RollladenSystem>()->GetModel()->SetChanged(u"M12"_s);
        Look();
    }
    void OpenEditor() {
        // Needs Start and OpenList before it, as it takes the list from the panel they have shown.
        // The command works on the selection, so the row is selected first.
        ZGetMainPanel()->GetContainer().GetPanel(Hauptfenster::rollladensysteme)->Get<Z_ListView>(5)->SelectData(system_);
        ZGetActiveCommandManager().Emit(Befehl::bearbeiten);
    }

private:
    // Drawing the panel into a picture brings its layout up to date and paints it, without waiting
    // for the event loop.
    static void Look() { benchmark::DoNotOptimize(ZGetMainPanel()->grab()); }

    template <class T> Z_ID Insert(int nummer) {
        T object;
        // Only types with a hersteller member get an owner. For the manufacturer itself the call
        // is not even compiled.
        if constexpr (requires { object.hersteller; }) object.SetHersteller(hersteller_);
        object.SetZid(Z_ZidFactory::GetNewZid());
        object.SetKurzbez(u"NR%1"_s.arg(nummer));
        object.SetBezeichnung(u"Bezeichnung %1"_s.arg(nummer));
        workspace_->Insert(object);
        return object.GetZid();
    }

    const QTemporaryDir folder_;
    std::unique_ptr<Z_WorkSpace> workspace_;
    Z_ID hersteller_, system_;
    const Z_Screens screens_;
    Glance glance_;
    std::unique_ptr<Z_Pac_Sarvelin> pac_;
};

void StartMainWindow(benchmark::State &state) {
    // The argument is the number of manufacturers; there are no systems, so system_ is not set and
    // OpenEditor cannot be used here.
    MainWindow window{int(state.range(0)), 0};
    for (auto _ : state) window.Start();
}
BENCHMARK(StartMainWindow)->Arg(200)->Arg(2000)->Unit(benchmark::kMillisecond);

void OpenSystemList(benchmark::State &state) {
    MainWindow window{1, int(state.range(0))};
    // Once before the loop: OpenList draws the main panel, which has to exist by then.
    window.Start();
    for (auto _ : state) window.OpenList();
}
BENCHMARK(OpenSystemList)->Arg(5000)->Arg(50000)->Unit(benchmark::kMillisecond);

void OpenSystemEditor(benchmark::State &state) {
    MainWindow window{1, 5000};
    window.Start();
    window.OpenList();
    for (auto _ : state) window.OpenEditor();
}
BENCHMARK(OpenSystemEditor)->Unit(benchmark::kMillisecond);

} // namespace
