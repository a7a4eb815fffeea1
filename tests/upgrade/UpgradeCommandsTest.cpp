/*
 * Drives two commands of the main screen as a user would, answering its questions and reading its
 * messages. The first takes over the predecessor's data and is enabled only after the setting is
 * stored and the screen started again; the second looks for invalid references and needs the edit
 * mode.
 */
#include "tests/screens/MainScreen.h"
#include "tests/upgrade/LegacyTables.h"

#include "Sarvelin/frame/Constants.h"

TEST_F(MainScreen, ThePredecessorsDataAreTakenOverWhereTheSettingsOfferIt) {
    LegacyTable records{*database, BTR_TABLE_ROLLADEN};
    Select(0, {});
    Run(Befehl::editmodus);
    EXPECT_FALSE(IsEnabled(Befehl::datenUebernehmen));

    QSettings{}.setValue(u"VERSION/ROLLLADEN_WITH_OVERTAKE"_s, true);
    Start();
    EXPECT_TRUE(IsEnabled(Befehl::datenUebernehmen));
    Run(Befehl::datenUebernehmen);
    EXPECT_EQ(user.GetMessages(), QStringList{ZGetText("ROLL_MSG_NO_LEGACY_DATA")});

    records.Add(LegacyBytes{"RP", 278}.Text(4, u"R"_s));
    // Answering No must leave the tree at MUSTERWERK; only Yes brings STANDARD.
    user.Answers(Z_MessageBox::No);
    Run(Befehl::datenUebernehmen);
    EXPECT_EQ(GetTree().GetItems().front().GetChildren().front().GetText(), u"MUSTERWERK"_s);
    user.Answers(Z_MessageBox::Yes);
    Run(Befehl::datenUebernehmen);
    EXPECT_EQ(GetTree().GetItems().front().GetChildren().front().GetText(), u"STANDARD"_s);
    // The messages add up: one that there are no data, then one for each answered run.
    EXPECT_EQ(user.GetMessages().size(), 3);
}

TEST_F(MainScreenWithNeighbours, InvalidReferencesAreLookedForInEditMode) {
    EXPECT_FALSE(IsEnabled(Befehl::referenzenPruefen));
    Run(Befehl::editmodus);
    Run(Befehl::referenzenPruefen);
    EXPECT_EQ(user.GetMessages(), QStringList{ZGetText("ROLL_MSG_NO_INVALIDREFERENZEN")});

    Z_ServiceController::Register(u"DEMBO"_s, nullptr);
    Run(Befehl::referenzenPruefen);
    EXPECT_EQ(user.GetMessages().back(), ZGetText("ROLL_INVALID_REFRENZEN"));
}
