// A main window with a tree, lists that take turns beside it, and a dialog with pages.
#include "tests/ScriptedUser.h"
#include "tests/screen/ExampleScreen.h"

#include "host/module/Z_Settings.h"
#include "host/screen/Z_MainPanel.h"

#include <gtest/gtest.h>

using namespace Example;

namespace {

const PanelTable treePanel{"TREE", {tree(1)}};

// Shows the systems as a tree that is rebuilt from the model on each message M1.
class TreeView : public ScreenView<Model> {
public:
    explicit TreeView(Model &model) : ScreenView{model, treePanel} {}
    void InitWidgets() override { GetTreeView(1)->SetPictures({u"FOLDER"_s, u"FOLDER_OPEN"_s}); }
    void RegisterEvents() override {
        GetTreeView(1)->OnSelected([this] { ++selections; });
    }
    // Other messages, such as M11 for the list, leave the tree and its selection alone.
    void Update(const IMvcMsg &message) override {
        if (!message.Find(u"M1"_s)) return;
        Z_TreeItem root{ZGetText(u"ROLL_HERSTELLER"_s), 0};
        root.SetBold(true);
        // Each node needs data of its own to be found by. The root has 0, system 2 has 2 and the
        // node below it -2, so ids from 1 upwards never collide.
        for (const System &system : GetModel().systems) {
            Z_TreeItem &node = root.AddChild({system.name, system.id});
            node.SetPictures(0, 1);
            node.AddChild({ZGetText(u"ROLL_KASTENSYSTEME"_s), -system.id.ToInt64()}).SetPictures(0, 1);
        }
        // Without clearing first, a second M1 would add the whole tree again. Expanding comes last
        // because the node with the data 0 must exist by then.
        GetTreeView(1)->RemoveAll();
        GetTreeView(1)->InsertItem(root);
        GetTreeView(1)->Expand(0);
    }
    // Static so that the tests can read it without the view; it therefore has to be reset before
    // counting.
    static inline int selections = 0;
};

class TreeCtrl : public ScreenCtrl<ExampleUseCase, TreeView> {
public:
    TreeCtrl(ExampleUseCase &useCase, TreeView &view, Z_Pac_Basis &pac) : ScreenCtrl{useCase, view, pac} {
        AddCommand(
            1200, [this] { ++created; },
            [this] {
                // The command is available only on the root. Without a selection the pointer is
                // null, which counts as not available.
                const auto *const selected = GetView().GetTreeView(1)->GetSelectedData();
                return selected && *selected == 0;
            });
        // Passes the general create command on to 1200, so that both do the same.
        AddCommand(Commands::create, [this] { DelegateCommandTo(1200); });
    }
    int created = 0;
};

class TreePac : public ScreenPac<TreeCtrl> {
public:
    using ScreenPac::ScreenPac;
};

// Panel 2000 stays on one side, while 3000 and 3900 share the other.
const PanelTable mainPanel{"MAIN", {split(100, Qt::Horizontal, {{2000}}, {{3000}, {3900}})}};

class MainView : public ScreenView<Model> {
public:
    explicit MainView(Model &model) : ScreenView{model, mainPanel} {}
    bool LoadPanel(Z_WidgetContainer &panel) override {
        ZGetMainPanel()->SetTitle(u"Rollladen-Stammdaten"_s);
        ZGetMainPanel()->SetMenuBar(
            {{"ROLL_MENUE_DATEI", {1200, 1201, 0, Commands::closeWindow}}, {"ROLL_MENUE_HILFE", {Commands::help}}});
        ZGetMainPanel()->SetToolBar(ZGetText(u"GRD_STANDARD"_s), {1200, 1202, 1201, 1214});
        return ScreenView::LoadPanel(panel);
    }
};

class MainCtrl : public ScreenCtrl<ExampleUseCase, MainView> {
public:
    MainCtrl(ExampleUseCase &useCase, MainView &view, Z_Pac_Basis &pac) : ScreenCtrl{useCase, view, pac} {
        AddCommand(1214, [] {
            // A command whose check was never set counts as unchecked, so the first run switches
            // it on.
            auto &command = *ZGetActiveCommandManager().Find(1214);
            command.SetCheck(!command.checked.value_or(false));
        });
    }
    // The tree fills itself only on M1, so this message gives it its first content.
    void DoAfterStart() override { GetModel().SetChanged(u"M1"_s); }
    bool DoBeforeStop() override { return mayStop; }
    bool mayStop = true;
};

class MainPac : public ScreenPac<MainCtrl> {
public:
    using ScreenPac::ScreenPac;

private:
    // The numbers have to match the places in mainPanel. Nothing is attached to 3000 here.
    void InitSubPacs() override {
        AddSubPac<TreePac>(2000, Z_PacRunAsSubPac{});
        AddSubPac<ListPac>(3900, Z_PacRunAsMainPac{});
    }
};

class MainWindow : public testing::Test {
protected:
    // The order matters: the use case must be registered before its model is filled, and commands
    // and data must be ready before Start.
    MainWindow() {
        ZGetUcServer().RegisterUseCase<ExampleUseCase>(nullptr);
        ZGetActiveCommandManager().Register({{1200, "ROLL_BEFEHL_NEU", "NEW"},
                                             {1201, "ROLL_BEFEHL_LOESCHEN", "DELETE"},
                                             {1202, "ROLL_BEFEHL_BEARBEITEN", "EDIT"},
                                             {1214, "ROLL_BEFEHL_EDITMODUS", "EDITMODE"}});
        ZGetActiveCommandManager().SetEditModeTest([] { return true; });
        UseCase<ExampleUseCase>()->GetModel()->systems = Model{}.systems;
        pac = std::make_unique<MainPac>(Z_PacRunAsMainPac{}, nullptr);
        started = pac->Start();
        window.emplace(ZGetMainPanel()->GetContainer());
    }
    ~MainWindow() override {
        // The command manager outlives the fixture, so the constant answer from the constructor is
        // replaced by the real query.
        ZGetActiveCommandManager().SetEditModeTest([] { return ZGetVeskUserManager().IsEditMode(); });
    }
    bool IsEnabled(int command) const { return ZGetActiveCommandManager().IsEnabled(command, nullptr); }

    ScriptedUser user;
    std::unique_ptr<MainPac> pac;
    bool started = false;
    // Optional because the container of the main panel is looked up only after Start. As the last
    // member it is destroyed before pac.
    std::optional<Window> window;
};

TEST_F(MainWindow, TheFocusDecidesWhoAnswersACommand) {
    ASSERT_TRUE(started);
    auto &nodes = window->Panel(2000).Get<Z_TreeView>(1);
    // Passing false hides a panel, here 3000, so that the list in 3900 gets its turn.
    ZGetMainPanel()->ShowPanel(3000, false);
    UseCase<ExampleUseCase>()->GetModel()->SetChanged(u"M11"_s);
    auto &rows = window->Panel(3900).Get<Z_ListView>(5);
    window->SavePicture(u"MainWindow"_s);

    nodes.SelectData(0);
    window->Panel(2000).Focus(1);
    EXPECT_TRUE(IsEnabled(1200));
    nodes.SelectData(Z_ID{2});
    // The list offers 1200 too, but the focused tree knows the command, so its refusal is final.
    EXPECT_FALSE(IsEnabled(1200));
    // Nobody else offers 1202 while the list has no row; the tree does not know it.
    EXPECT_FALSE(IsEnabled(1202));
    rows.SelectIndex(0);
    // The focus is still in the tree, which does not know 1202, so the list answers now that it
    // has a row.
    EXPECT_TRUE(IsEnabled(1202));
    ZGetMainPanel()->ShowPanel(3900, false);
    EXPECT_FALSE(IsEnabled(1202));
}

TEST_F(MainWindow, OnlyTheUserRaisesEvents) {
    auto &nodes = window->Panel(2000).Get<Z_TreeView>(1);
    TreeView::selections = 0;
    nodes.SelectData(0);
    // A selection made by the program must not raise the event; only the key press below counts.
    EXPECT_EQ(TreeView::selections, 0);
    window->Panel(2000).Key(1, Qt::Key_Down);
    EXPECT_EQ(TreeView::selections, 1);
    // One step down from the expanded root is the first system, with the id 1.
    EXPECT_TRUE(*nodes.GetSelectedData() == Z_ID{1});
}

} // namespace
