#include "tests/screens/MainScreen.h"
#include "tests/upgrade/LegacyTables.h"

#include "Sarvelin/frame/Constants.h"

TEST_F(MainScreen, ThePredecessorsDataAreTakenOverWhereTheSettingsOfferIt) {
    LegacyTable records{*database, BTR_TABLE_ROLLADEN};
    Select(0, {});
    Run(1214);
    EXPECT_FALSE(IsEnabled(1209));

    QSettings{}.setValue(u"VERSION/ROLLLADEN_WITH_OVERTAKE"_s, true);
    Start();
    EXPECT_TRUE(IsEnabled(1209));
    Run(1209);
    EXPECT_EQ(user.GetMessages(), QStringList{ZGetText("ROLL_MSG_NO_LEGACY_DATA")});

    records.Add(LegacyBytes{"RP", 278}.Text(4, u"R"_s));
    user.Answers(Z_MessageBox::No);
    Run(1209);
    EXPECT_EQ(GetTree().GetItems().front().GetChildren().front().GetText(), u"MUSTERWERK"_s);
    user.Answers(Z_MessageBox::Yes);
    Run(1209);
    EXPECT_EQ(GetTree().GetItems().front().GetChildren().front().GetText(), u"STANDARD"_s);
    EXPECT_EQ(user.GetMessages().size(), 3);
}

TEST_F(MainScreenWithNeighbours, InvalidReferencesAreLookedForInEditMode) {
    EXPECT_FALSE(IsEnabled(1889));
    Run(1214);
    Run(1889);
    EXPECT_EQ(user.GetMessages(), QStringList{ZGetText("ROLL_MSG_NO_INVALIDREFERENZEN")});

    Z_ServiceController::Register(u"DEMBO"_s, nullptr);
    Run(1889);
    EXPECT_EQ(user.GetMessages().back(), ZGetText("ROLL_INVALID_REFRENZEN"));
}
