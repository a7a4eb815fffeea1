#include "ExampleScreen.h"
#include "ScriptedUser.h"

#include <gtest/gtest.h>

using namespace Example;

namespace {

class Screens : public testing::Test {
protected:
    Screens() {
        commands.Register({{1200, "ROLL_BEFEHL_NEU", "NEW"}, {1201, "ROLL_BEFEHL_LOESCHEN", "DELETE"}, {1202, "ROLL_BEFEHL_BEARBEITEN", "EDIT"},
                           {1873, "ROLL_BEFEHL_NEU", "NEW"}, {1874, "ROLL_BEFEHL_BEARBEITEN", "EDIT"}, {1875, "ROLL_BEFEHL_LOESCHEN", "DELETE"}});
        commands.SetEditModeTest([this] { return editMode; });
        model.systems = Model{}.systems;
        model.canStore = true;
    }

    static Model &GetModel() {
        ZGetUcServer().RegisterUseCase<ExampleUseCase>(nullptr);
        return *UseCase<ExampleUseCase>()->GetModel();
    }

    Z_CommandManager &commands = ZGetActiveCommandManager();
    Model &model = GetModel();
    bool editMode = true;
    ScriptedUser user;
};

TEST_F(Screens, AListIsEditedThroughItsDialogs) {
    user.Does([&](Window list) {
        model.SetChanged(u"M11"_s);
        EXPECT_EQ(list.Get<Z_ListView>(5).GetItemCount(), 3);
        EXPECT_FALSE(list.IsEnabled(1));
        list.Get<Z_ListView>(5).SelectIndex(0);
        list.Press(1);
        EXPECT_EQ(list.Get<Z_ListView>(5).GetSelectedItems().pElement(0)->GetColumnText(0), u"K999"_s);
    });
    user.Does([](Window system) {
        EXPECT_EQ(system.Text(8), u"K165"_s);
        system.Type(8, u"K999"_s);
        system.Press(3);
        EXPECT_EQ(system.Get<Z_ListView>(6).GetItemCount(), 3);
    });
    user.Does([](Window box) {
        box.Type(1, u"C"_s);
        box.Type(3, u"12,5"_s);
        box.SavePicture(u"box"_s);
        box.Press(Z_Dialog::ok);
    });
    user.Does([](Window system) { system.Press(Z_Dialog::ok); });
    ListPac{Z_PacRunAsCloseDlg{u"ROLL_KASTENSYSTEME"_s}, nullptr}.Start();

    const auto stored = std::ranges::find(model.systems, u"K999"_s, &System::name);
    ASSERT_NE(stored, model.systems.end());
    EXPECT_EQ(stored->boxes.back().height, 12.5);
    EXPECT_EQ(stored->correction, 12.3456);
}

} // namespace
