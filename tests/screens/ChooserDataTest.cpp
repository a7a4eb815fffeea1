/*
 * Requests as another module makes them go to ZSarvelinService, which lets the user pick in a
 * chooser and answers with two flags and the rows taken. The tests queue what the user does before
 * they ask, since the request opens the window and returns after it has closed. Filters are in the
 * panel auswahl and rows in the panel liste. The last test drives the two debug dialogs instead,
 * and looks for the files that the services write.
 */
#include "tests/screens/MainScreen.h"

#include "Sarvelin/service/ZSarvelinService.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"
#include "host/module/Z_Settings.h"

namespace {

constexpr int auswahl = 2000, liste = 2100;

// Another module lets the user pick.
class ChooserData : public MainScreenWithNeighbours {
protected:
    Answer Ask(int listenart, bool multiselection = false, const QString &system = {}) {
        Z_ExchangeItemClass arguments{u"request"_s};
        arguments.Add(u"listenart"_s, listenart);
        arguments.Add(u"multiselection"_s, multiselection);
        arguments.Add(u"system"_s, system);
        arguments.Add(u"only_aktiv"_s, true);
        return ZSarvelinService{*database}.FillExchangeContainer(u"chooser_data"_s, arguments);
    }
    // The start values {true, false} are a pair that no test here expects, so an answer that
    // leaves both untouched is noticed.
    static std::pair<bool, bool> GetFlags(const Answer &answer) {
        bool called = true, returned = false;
        answer->Read(u"call_return", called);
        answer->Read(u"return", returned);
        return {called, returned};
    }
};

TEST_F(ChooserData, AnswersWhatTheUserTakes) {
    // For the listenart -1 the answer is null, whereas a cancelled chooser still answers, with
    // call_return false and return true.
    EXPECT_EQ(Ask(-1), nullptr);
    // A filter is nothing to be stored.
    user.Does([](Window chooser) {
        chooser.Panel(auswahl).Type(3, u"x"_s);
        chooser.Key(Qt::Key_Escape);
    });
    EXPECT_EQ(GetFlags(Ask(13)), (std::pair{false, true}));
    EXPECT_EQ(user.GetMessages(), QStringList{});

    const auto system = UseCase<Z_Uc_RollladenSystem>()->Load(hersteller, u"VORBAU-ALU"_s);
    user.Does([&](Window chooser) {
        // While this one is open there is no other.
        EXPECT_EQ(GetFlags(Ask(13)), (std::pair{false, false}));
        // Enter in the filter filters, and in the list it takes the row.
        chooser.Panel(auswahl).Type(3, u"^VORBAU-ALU$"_s);
        chooser.Panel(auswahl).Key(3, Qt::Key_Return);
        // The anchors in the filter rule out longer names that contain VORBAU-ALU, so one row is
        // left for Return to take.
        EXPECT_EQ(chooser.Panel(liste).Get<Z_ListView>(1).GetItemCount(), 1);
        chooser.Panel(liste).Key(1, Qt::Key_Return);
    });
    const Answer answer = Ask(13);
    EXPECT_EQ(GetFlags(answer), (std::pair{true, true}));
    const auto rows = answer->GetRecords(u"liste_auswahl");
    ASSERT_EQ(rows.size(), 1u);
    QString kurzbez;
    int materialbezug = -1;
    rows[0]->Read(u"kurzbez", kurzbez);
    rows[0]->Read(u"materialbezug", materialbezug);
    EXPECT_EQ(kurzbez, u"VORBAU-ALU"_s);
    EXPECT_EQ(materialbezug, system->GetMaterialbezug());
    EXPECT_TRUE(user.IsDone());
}

TEST_F(ChooserData, ListsThePartsOfASystemOfTheChosenManufacturer) {
    int before = 0;
    user.Does([&](Window chooser) {
        auto &rows = chooser.Panel(liste).Get<Z_ListView>(1);
        before = rows.GetItemCount();
        rows.selectAll();
        chooser.Press(Z_Dialog::ok);
    });
    const Answer boxes = Ask(17, true);
    // Without this a chooser with no rows would pass, as zero rows taken equals zero rows offered.
    EXPECT_GT(before, 0);
    EXPECT_EQ(int(boxes->GetRecords(u"liste_auswahl").size()), before);
}

TEST_F(ChooserData, ANamedSystemStaysWithTheOrderOfItsConnections) {
    const Z_ID other = CreateBeispiel(u"ZWEITWERK"_s);
    auto &useCase = *UseCase<Z_Uc_RollladenSystem>();
    // The second manufacturer loses its system of the same name, so a switch to it in the chooser
    // finds no rows.
    ASSERT_TRUE(useCase.Delete(useCase.LoadID(other, u"VORBAU-ALU"_s)));
    const auto system = useCase.Load(hersteller, u"VORBAU-ALU"_s);
    // By name A would come before STURZ, but with the number 9 it is expected after it, which
    // tells the order of the connections from an alphabetical one.
    Z_AnschlussOben &last = *system->GetAnschlussObenListe().AddNew();
    last.nummer = 9;
    last.kurzbez = u"A"_s;
    // Ask sends only_aktiv as true, so the system named in the request has to show up although it
    // is not active.
    system->SetAktiv(0);
    ASSERT_TRUE(useCase.Update(*system));
    const auto keys = [](Window chooser) {
        QStringList texts;
        for (const Z_ListItem &row : chooser.Panel(liste).Get<Z_ListView>(1).GetItems()) texts << row.GetColumnText(0);
        return texts;
    };

    // Somebody sorts another list.
    user.Does([](Window chooser) {
        chooser.Panel(liste).Get<Z_ListView>(1).Sort(1);
        chooser.Press(Z_Dialog::ok);
    });
    Ask(13);
    user.Does([&](Window chooser) {
        const auto &systems = chooser.Panel(auswahl).Get<Z_ComboBox>(7);
        EXPECT_EQ(systems.GetSelectedText(), u"VORBAU-ALU"_s);
        EXPECT_EQ(keys(chooser), (QStringList{u"STURZ"_s, u"A"_s}));
        // Entry 1 empties the rows, and going back to entry 0 has to restore both the named system
        // and the selection of the first row.
        chooser.Panel(auswahl).Choose(5, 1);
        EXPECT_EQ(keys(chooser), QStringList{});
        chooser.Panel(auswahl).Choose(5, 0);
        EXPECT_EQ(systems.GetSelectedText(), u"VORBAU-ALU"_s);
        EXPECT_EQ(chooser.Panel(liste).Get<Z_ListView>(1).GetSelectedIndex(), 0);
        chooser.Press(Z_Dialog::ok);
    });
    EXPECT_EQ(Ask(14, false, u"VORBAU-ALU"_s)->GetRecords(u"liste_auswahl").size(), 1u);
}

TEST_F(ChooserData, DevelopersTryChoosersAndServicesByHand) {
    user.Does([](Window dialog) {
        dialog.SavePicture(u"DebugChooser"_s);
        dialog.Choose(2, 13);
        dialog.Choose(4, 1);
        EXPECT_FALSE(dialog.IsEnabled(8));
        dialog.Press(Z_Dialog::ok);
    });
    user.Does([](Window chooser) { chooser.Press(Z_Dialog::cancel); });
    EXPECT_TRUE(Run(Befehl::debugChooser));

    const QString folder = ZGetSettings().GetSystemSetting().GetBaseFolder() + u"Daten/"_s;
    user.Does([&](Window dialog) {
        dialog.SavePicture(u"DebugServices"_s);
        EXPECT_EQ(dialog.Get<Z_ComboBox>(2).GetSelectedText(), u"S1 - Rollladensystem"_s);
        EXPECT_FALSE(dialog.IsEnabled(6));
        // OK without a manufacturer gives a message and leaves the dialog open, so the same step
        // can fill in the fields and press OK again.
        dialog.Press(Z_Dialog::ok);
        EXPECT_EQ(user.GetMessages().back(), u"Hersteller muss angegeben werden!"_s);
        // The boxes of a box system.
        dialog.Choose(2, 6);
        dialog.Choose(4, 1);
        dialog.Choose(6, 1);
        dialog.Choose(14, 1);
        dialog.Press(Z_Dialog::ok);
    });
    EXPECT_TRUE(Run(Befehl::debugServices));
    user.Does([&](Window dialog) {
        // The colour of a box: its kind of profile is known.
        dialog.Choose(2, 12);
        dialog.Choose(4, 1);
        EXPECT_FALSE(dialog.IsEnabled(16));
        dialog.Choose(13, 1);
        dialog.Press(Z_Dialog::ok);
    });
    EXPECT_TRUE(Run(Befehl::debugServices));
    EXPECT_TRUE(user.IsDone());
    EXPECT_TRUE(QFile::exists(folder + u"S7_KastenprofileKasten.xml"_s));
    EXPECT_TRUE(QFile::exists(folder + u"S13_RGBKastenfarbe.xml"_s));
}

} // namespace
