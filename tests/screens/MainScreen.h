// The module's main window over a database with the example data, as its user has it before him.
#pragma once

#include "ScriptedUser.h"
#include "TestWorkSpace.h"

#include "model/Z_ZSarvelinBoFactory.h"
#include "module/Z_VeskApplication.h"
#include "screen/Z_MainPanel.h"
#include "screens/Commands.h"
#include "screens/Z_Pac_Sarvelin.h"
#include "screens/Z_Pac_Sarvelin_Auswahlbaum.h"
#include "usecases/Beispiel.h"
#include "usecases/UseCases.h"

#include <QSettings>
#include <gtest/gtest.h>

class MainScreen : public testing::Test {
protected:
    MainScreen() {
        QSettings{}.clear();
        Z_ZSarvelinBoFactory::RegisterTableDefs(*database);
        ZGetVeskApplication().SetWorkSpace(&*database);
        RegisterUseCases(&*database);
        RegisterModuleCommands();
        hersteller = CreateBeispiel();
        Start();
    }
    ~MainScreen() override {
        pac.reset();
        ZGetVeskUserManager().CloseEditMode();
        ZGetVeskApplication().SetWorkSpace(nullptr);
        ZGetUcServer().ReleaseAll();
    }

    void Start() {
        pac.reset();
        pac = std::make_unique<Z_Pac_Sarvelin>(Z_PacRunAsMainPac{}, nullptr);
        ASSERT_TRUE(pac->Start());
    }

    Window GetWindow() const { return Window{ZGetMainPanel()->GetContainer()}; }
    Z_TreeView &GetTree() const { return GetWindow().Panel(2000).Get<Z_TreeView>(1); }
    // As with a click.
    void Select(int typ, Z_ID id) const {
        GetTree().SelectData(ZSarvelin_ExpListItemData{typ, id});
        QTest::keyClick(&GetTree(), Qt::Key_Up);
        QTest::keyClick(&GetTree(), Qt::Key_Down);
    }
    bool IsShown(int panel) const { return ZGetMainPanel()->GetContainer().GetPanel(panel)->isVisible(); }
    bool IsEnabled(int command) const { return ZGetActiveCommandManager().IsEnabled(command, nullptr); }

    TestWorkSpace database;
    ScriptedUser user;
    Z_ID hersteller;
    std::unique_ptr<Z_Pac_Sarvelin> pac;
};
