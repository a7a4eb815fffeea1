// The module's main window over a database with the example data, as its user has it before him.
#pragma once

#include "tests/ScriptedUser.h"
#include "tests/TestWorkSpace.h"

#include "Sarvelin/UseCases.h"
#include "Sarvelin/frame/Befehle.h"
#include "Sarvelin/model/Z_ZSarvelinBoFactory.h"
#include "Sarvelin/screens/Commands.h"
#include "Sarvelin/screens/Z_Pac_Sarvelin.h"
#include "Sarvelin/screens/Z_Pac_Sarvelin_Auswahlbaum.h"
#include "Sarvelin/usecases/Beispiel.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/base/Z_LanguageSettings.h"
#include "host/module/IForeignServiceProvider.h"
#include "host/module/Z_NeighbourStandIns.h"
#include "host/module/Z_Settings.h"
#include "host/module/Z_VeskApplication.h"
#include "host/screen/Z_MainPanel.h"

#include <QSettings>
#include <gtest/gtest.h>

// Puts a window on fresh example data for each test and finds its parts by their numbers.
// Application, use cases and settings are shared by the whole process, so constructor and
// destructor must set and clear them in step.
class MainScreen : public testing::Test {
protected:
    MainScreen() {
        // Window places, column widths and the last node are kept in the settings. What an earlier
        // test left there would change how this window starts.
        QSettings{}.clear();
        Z_ZSarvelinBoFactory::RegisterTableDefs(*database);
        ZGetVeskApplication().SetWorkSpace(&*database);
        RegisterUseCases(&*database);
        RegisterModuleCommands();
        // CreateBeispiel is given no work space, so tables, work space and use cases have to be
        // registered before it.
        hersteller = CreateBeispiel();
        Start();
    }
    ~MainScreen() override {
        // The window goes first, as it uses all that is cleared after it.
        pac.reset();
        ZGetVeskUserManager().CloseEditMode();
        ZGetVeskApplication().SetWorkSpace(nullptr);
        ZGetUcServer().ReleaseAll();
    }

    void Start() {
        // Without this, make_unique would build the new window before the assignment destroyed the
        // old one, and two would exist at once.
        pac.reset();
        pac = std::make_unique<Z_Pac_Sarvelin>(Z_PacRunAsMainPac{}, nullptr);
        ASSERT_TRUE(pac->Start());
    }

    static Window GetWindow() { return Window{ZGetMainPanel()->GetContainer()}; }
    static Window GetList() { return GetWindow().Panel(Hauptfenster::rollladensysteme); }
    static Z_ListView &GetRows() { return GetList().Get<Z_ListView>(5); }

    static Z_TreeView &GetTree() { return GetWindow().Panel(Hauptfenster::auswahlbaum).Get<Z_TreeView>(1); }
    static ZSarvelin_ExpListItemData GetNode() {
        // Needs a selected node: there is no check for null, and the cast throws on data of
        // another type.
        return dynamic_cast<const ZSarvelin_ExpListItemData &>(*GetTree().GetSelectedData());
    }
    // With a click.
    static void Select(int typ, Z_ID id) {
        Z_TreeView &tree = GetTree();
        // An item in a folded branch has no rectangle to click on.
        tree.expandAll();
        tree.SelectData(ZSarvelin_ExpListItemData{typ, id});
        QCoreApplication::processEvents();
        const QPoint place = tree.visualItemRect(tree.currentItem()).center();
        // Forgetting the current item makes the click a real change, even on the node that was
        // selected before.
        tree.clearSelection();
        tree.setCurrentItem(nullptr);
        tree.setFocus();
        QTest::mouseClick(tree.viewport(), Qt::LeftButton, {}, place);
    }

    static std::vector<int> GetShownPanels() {
        std::vector<int> shown;
        // The numbers of the panels lie 100 apart, and each one in this range must exist.
        for (int panel = Hauptfenster::logo; panel <= Hauptfenster::rollladensysteme; panel += 100)
            if (ZGetMainPanel()->GetContainer().GetPanel(panel)->isVisible()) shown.push_back(panel);
        return shown;
    }

    // From the menu.
    static bool Run(int command) { return ZGetActiveCommandManager().Emit(command); }
    static bool IsEnabled(int command) { return ZGetActiveCommandManager().IsEnabled(command, nullptr); }

    // Declared first and so destroyed last, after everything that may still refer to it.
    TestWorkSpace database;
    ScriptedUser user;
    Z_ID hersteller;
    std::unique_ptr<Z_Pac_Sarvelin> pac;
};

// With the neighbour modules at hand.
class MainScreenWithNeighbours : public MainScreen {
protected:
    MainScreenWithNeighbours() {
        ZGetVeskApplication().SetStartUpInfo(std::make_unique<Z_VeskStartUpInfo>(u"erika"_s));
        ZRegisterNeighbourStandIns();
        UseCase<Z_Uc_Sarvelin>()->InitSprachen(true);
    }
    ~MainScreenWithNeighbours() override {
        // This runs before the destructor of MainScreen, so the window has to be closed here,
        // while the neighbours are still registered.
        pac.reset();
        ZGetVeskApplication().SetStartUpInfo(nullptr);
        // Languages and services are static and would otherwise reach into the next test.
        Z_MultilanguageRTF::SetAvailableLanguages({u"de"_s}, {u"Deutsch"_s});
        for (const auto *const module :
             {u"ZCS32", u"Plomer32", u"Torvik32", u"DEMBO", u"PLANIX", u"PLANIXSRV", u"HubrexServer32"})
            Z_ServiceController::Register(QString::fromUtf16(module), nullptr);
    }

    static QString Pick(Window window, int id) { return window.Get<Z_ChooseButton>(id).GetText(); }
    static QString Message(const char *key) { return ZGetText(key); }

    // In the next pick dialog.
    void TakeRow(int row) {
        // The row is captured by value, since the step runs long after TakeRow has returned.
        user.Does([row](Window chooser) {
            chooser.Get<Z_ListView>(1).SelectIndex(row);
            chooser.Press(Z_Dialog::ok);
        });
    }
};
