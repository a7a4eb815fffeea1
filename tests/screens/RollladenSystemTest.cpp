/*
 * Drives the editor for roller shutter systems through the main window and checks what is stored
 * afterwards. A test first queues the steps and answers of its user and only then opens the
 * editor, mostly through Edit. Steps are taken in the order in which windows open, so the step for
 * a chooser stands behind the one for the dialog that opens it. Expectations after the editor has
 * closed load the system anew through the use case, while those inside a step look at the open
 * window.
 */
#include "tests/screens/MainScreen.h"

#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"

namespace {

// Control numbers repeat from page to page: 3 is the short name on the general page, but the
// button for a new entry among the connections. A control therefore has to be addressed through
// its panel.
constexpr int general = 5100, guides = 5200, connections = 5300, assignments = 5400;

// A user who opens systems from their list.
class RollladenSysteme : public MainScreenWithNeighbours {
protected:
    // The command toggles the edit mode, so a test that wants it off runs it a second time.
    RollladenSysteme() {
        Run(Befehl::editmodus);
        Select(22, hersteller);
    }

    // The result is null when no system has the short name. Callers that dereference it at once
    // rely on the system being there.
    std::unique_ptr<Z_Sarvel_RollladenSystem> Load(const QString &kurzbez) const {
        return UseCase<Z_Uc_RollladenSystem>()->Load(hersteller, kurzbez);
    }
    // Its profiles come from the aluminium module now.
    void MakeAluminium(const QString &kurzbez) const {
        // This goes past the editor straight to the use case, so it has to run before the editor
        // opens and loads the system.
        const auto system = Load(kurzbez);
        system->SetMaterialbezug(1);
        system->SetProfilgruppe(u"AL65"_s);
        system->SetSerie(u"AL65-F"_s);
        // A fatal assertion needs a function that returns void. It ends only this method, and the
        // calling test goes on.
        ASSERT_TRUE(UseCase<Z_Uc_RollladenSystem>()->Update(*system));
    }
    // The user's next steps work in the editor.
    void Edit(const QString &kurzbez = u"VORBAU-ALU"_s) {
        // The button acts on the selected row, so the selection comes first.
        GetRows().SelectData(Load(kurzbez)->GetZid());
        GetList().Press(1);
        // Press comes back when the editor has closed. A step still left over here means that a
        // window the test expected never opened.
        EXPECT_TRUE(user.IsDone());
    }
    static void GoTo(Window editor, int page) {
        auto &tabs = editor.Get<Z_TabContainer>(5000);
        // One arrow key moves by one page, so getting from page 1 to page 4 takes three keys to
        // the right. The page has to exist, because the loop ends only when it is reached.
        while (tabs.GetCurrentPage() != page)
            QTest::keyClick(tabs.tabBar(), tabs.GetCurrentPage() < page ? Qt::Key_Right : Qt::Key_Left);
        editor.SavePicture(u"Page%1"_s.arg(page));
        // Every test that turns to a page checks its layout along the way.
        editor.CheckLayout();
    }
};

// The editor's step is still running while the others are taken: button 25 opens the chooser for
// row 5, button 3 the connection, button 9 the assignment, and button 2 in there the chooser for
// row 1. The queue below has to keep just this order.
TEST_F(RollladenSysteme, AllPagesAreStoredTogether) {
    user.Does([](Window editor) {
        const Window page = editor.Panel(general);
        page.Type(3, u"VORBAU-NEU"_s);
        page.Type(19, u"1850,5"_s);
        page.Choose(17, 1);
        GoTo(editor, 2);
        // The editor itself repeats the short name outside the pages, and it must follow what was
        // typed on the first one.
        EXPECT_EQ(editor.Text(3), u"VORBAU-NEU"_s);
        editor.Panel(guides).Type(8, u"410"_s);
        editor.Panel(guides).Press(25);
        GoTo(editor, 3);
        editor.Panel(connections).Press(3);
        GoTo(editor, 4);
        editor.Panel(assignments).Press(9);
        editor.Press(Z_Dialog::ok);
    });
    // Rows count from 0. This one holds ZL-12, whose id is compared with the stored one below.
    TakeRow(5);
    user.Does([](Window oben) {
        oben.Type(4, u"LAIBUNG"_s);
        oben.Type(22, u"-3,25"_s);
        oben.Press(Z_Dialog::ok);
    });
    user.Does([](Window zuordnung) {
        zuordnung.Press(2);
        // Makes the new assignment the standard, which has to take that mark from the one already
        // in the list.
        zuordnung.Press(6);
        zuordnung.Press(Z_Dialog::ok);
    });
    TakeRow(1);
    Edit();

    // The old name finds nothing, so the system was renamed in place and not stored a second time.
    EXPECT_FALSE(Load(u"VORBAU-ALU"_s));
    const auto system = Load(u"VORBAU-NEU"_s);
    ASSERT_TRUE(system);
    // Typed with a decimal comma as 1850,5 and stored as the number 1850.5. The correction of
    // -3,25 below takes the same way and keeps its sign.
    EXPECT_EQ(system->GetProfilverstaerkungAb(), 1850.5);
    EXPECT_EQ(system->GetKastenPanzerTeilung(), 1);
    EXPECT_EQ(system->GetFuehrungsDaten().minlichte, 410.0);
    EXPECT_EQ(system->GetFuehrungsDaten().pfostenbereich.links.zusatzleiste.id,
              UseCase<Z_Uc_Profile>()->GetProfilID(u"ZL-12"_s, 1, hersteller));
    ASSERT_EQ(system->GetAnschlussObenListe().Anzahl(), 2);
    EXPECT_EQ(system->GetAnschlussObenListe().pElement(1)->kurzbez, u"LAIBUNG"_s);
    EXPECT_EQ(system->GetAnschlussObenListe().pElement(1)->korrekturabroll, -3.25);
    // There is one standard of a kind.
    ASSERT_EQ(system->GetPanzerSystemListe().Anzahl(), 2);
    EXPECT_EQ(system->GetPanzerSystemListe().pElement(0)->standard, 0);
    EXPECT_EQ(system->GetPanzerSystemListe().pElement(1)->standard, 1);
    // The mark counts within one list, so a new standard among the assignments above leaves this
    // list's own standard alone.
    EXPECT_EQ(system->GetBedienSystemListe().pElement(0)->standard, 1);
}

TEST_F(RollladenSysteme, CancelStoresNothing) {
    user.Does([](Window editor) {
        editor.Panel(general).Type(5, u"X"_s);
        GoTo(editor, 4);
        // The button removes the selected row, so without a selection there would be nothing to
        // remove.
        editor.Panel(assignments).Get<Z_ListView>(2).SelectIndex(0);
        editor.Panel(assignments).Press(6);
        EXPECT_EQ(editor.Panel(assignments).Get<Z_ListView>(2).GetItemCount(), 0);
        editor.Press(Z_Dialog::cancel);
    });
    // Queued before the editor opens, because the question comes up while the step above is
    // running.
    user.Answers(Z_MessageBox::Yes);
    Edit();
    // Both the typed text and the removed assignment lived only in the editor, so the stored
    // system still has its old description and its one assignment.
    EXPECT_EQ(Load(u"VORBAU-ALU"_s)->GetBezeichnung(), u"Vorbaurollladen mit Aluminiumpanzer"_s);
    EXPECT_EQ(Load(u"VORBAU-ALU"_s)->GetKastenSystemListe().Anzahl(), 1);
}

TEST_F(RollladenSysteme, TheEditorStaysWhenStoringFails) {
    user.Does([&](Window editor) {
        editor.Panel(general).Type(5, u"Neu"_s);
        // The failure is switched on only after the editor has loaded the system, so that it hits
        // the storing alone.
        ASSERT_TRUE(database.LetFail(u"UPDATE ON ROLL_ROLLLADENSYSTEM"_s));
        editor.Press(Z_Dialog::ok);
    });
    // This step types nothing. The text stored in the end can only be the one typed before the
    // failure, so the editor must have kept it.
    user.Does([&](Window editor) {
        ASSERT_TRUE(database.LetSucceed());
        editor.Press(Z_Dialog::ok);
    });
    Edit();
    EXPECT_EQ(Load(u"VORBAU-ALU"_s)->GetBezeichnung(), u"Neu"_s);
}

TEST_F(RollladenSysteme, OutsideTheEditModeEverythingCanOnlyBeSeen) {
    // The constructor has switched the edit mode on, so this switches it off again.
    Run(Befehl::editmodus);
    user.Does([](Window editor) {
        EXPECT_TRUE(editor.Panel(general).Get<Z_Edit>(3).isReadOnly());
        GoTo(editor, 2);
        // No chooser may open here. It would take the next step in the queue, which is meant for
        // the connection dialog.
        editor.Panel(guides).Press(13);
        GoTo(editor, 3);
        // With a row selected, the buttons for a new entry and for deleting can only be disabled
        // because of the mode. Button 5 still opens the entry for viewing.
        editor.Panel(connections).Get<Z_ListView>(2).SelectIndex(0);
        EXPECT_FALSE(editor.Panel(connections).IsEnabled(3));
        EXPECT_FALSE(editor.Panel(connections).IsEnabled(6));
        editor.Panel(connections).Press(5);
    });
    user.Does([](Window oben) {
        EXPECT_TRUE(oben.Get<Z_Edit>(4).isReadOnly());
        EXPECT_EQ(Pick(oben, 8), u"AW-20"_s);
        // With nothing to edit, Enter in a field simply closes the dialog.
        oben.Key(4, Qt::Key_Return);
        EXPECT_FALSE(oben.Get<Z_Edit>(4).isVisible());
    });
    Edit();
}

// The dialog stays open through two refusals, first for the empty name and then for one that is
// taken, and stores at the third OK.
TEST_F(RollladenSysteme, ANewSystemNeedsAShortNameOfItsOwn) {
    user.Does([](Window neu) {
        EXPECT_EQ(neu.Get<Z_CheckBox>(41).GetCheck(), 1);
        neu.Press(Z_Dialog::ok);
        neu.Type(3, u"HOLZFENSTER"_s);
        neu.Press(Z_Dialog::ok);
        neu.Type(3, u"NEU"_s);
        // As long as its column.
        neu.Type(5, QString{120, u'x'});
        EXPECT_EQ(neu.Text(5).size(), 100);
        neu.Press(Z_Dialog::ok);
    });
    GetList().Press(3);
    EXPECT_EQ(user.GetMessages(),
              (QStringList{Message("ROLL_MSG_KURZBEZEICHNUNG_EMPTY"), Message("ROLL_MSG_KURZBEZEICHNUNG_VORHANDEN")}));
    ASSERT_TRUE(Load(u"NEU"_s));
    EXPECT_EQ(Load(u"NEU"_s)->GetFuehrungsDaten().materialbezug, Z_FuehrungsDaten::Profile);
    // The list must select the new system, and only that one, so that the user can go on with it.
    const Z_ListItemList selected = GetRows().GetSelectedItems();
    ASSERT_EQ(selected.Anzahl(), 1);
    EXPECT_EQ(selected.pElement(0)->GetZid(), Load(u"NEU"_s)->GetZid());
}

// Each refusal leaves the dialog open. Asking for a series without a group gives the first
// message, OK without a group the second, and OK without a series the third.
TEST_F(RollladenSysteme, SystemsOfAProfileModuleHaveItsGroupAndSeries) {
    user.Does([&](Window neu) {
        neu.Type(3, u"ALU"_s);
        EXPECT_FALSE(neu.IsEnabled(43));
        neu.Choose(11, 1);
        neu.Press(49);
        EXPECT_EQ(user.GetMessages().back(), Message("ROLL_MSG_PROFILGRUPPE_EMPTY"));
        neu.Press(Z_Dialog::ok);
        EXPECT_EQ(user.GetMessages().size(), 2);
        // An answer can also be the index of the row to take. Index 1 is the group AL75T, and
        // index 0 further down is its series AL75-F.
        user.Answers(1);
        neu.Press(43);
        neu.Press(Z_Dialog::ok);
        EXPECT_EQ(user.GetMessages().back(), Message("ROLL_MSG_SERIE_EMPTY"));
        user.Answers(0);
        neu.Press(49);
        neu.SavePicture(u"Aluminium"_s);
        neu.Press(Z_Dialog::ok);
    });
    GetList().Press(3);
    ASSERT_TRUE(Load(u"ALU"_s));
    EXPECT_EQ(Load(u"ALU"_s)->GetProfilgruppe(), u"AL75T"_s);
    EXPECT_EQ(Load(u"ALU"_s)->GetSerie(), u"AL75-F"_s);
}

// Changing the reference empties the rails and assignments that depend on it, so the editor asks
// first. No must put the combo back to index 0 and keep both rows, and Yes goes to index 1 and
// clears them.
TEST_F(RollladenSysteme, AnotherMaterialReferenceTakesWhatDependsOnIt) {
    user.Does([&](Window editor) {
        const Window page = editor.Panel(general);
        user.Answers(Z_MessageBox::No);
        page.Key(11, Qt::Key_Down);
        EXPECT_EQ(page.Get<Z_ComboBox>(11).currentIndex(), 0);
        EXPECT_FALSE(page.IsEnabled(43));
        EXPECT_EQ(editor.Panel(assignments).Get<Z_ListView>(18).GetItemCount(), 2);

        user.Answers(Z_MessageBox::Yes);
        page.Key(11, Qt::Key_Down);
        EXPECT_EQ(page.Get<Z_ComboBox>(11).currentIndex(), 1);
        EXPECT_TRUE(page.IsEnabled(43));
        EXPECT_EQ(editor.Panel(assignments).Get<Z_ListView>(18).GetItemCount(), 0);
        EXPECT_EQ(Pick(editor.Panel(guides), 13), QString{});
        GoTo(editor, 2);
        editor.Press(Z_Dialog::cancel);
    });
    Edit();
    // The clearing happened in the editor only. After Cancel the stored system still has its two
    // rows.
    EXPECT_EQ(Load(u"VORBAU-ALU"_s)->GetBedienSystemListe().Anzahl(), 2);
}

TEST_F(RollladenSysteme, AnotherProfileGroupAsksWhateverTheFieldShows) {
    MakeAluminium(u"VORBAU-ALU"_s);
    user.Does([&](Window editor) {
        const Window page = editor.Panel(general);
        // Emptying the field does not change the group that the assignments belong to, so the
        // choice that follows must still ask.
        page.Key(43, Qt::Key_Delete);
        EXPECT_EQ(Pick(page, 43), QString{});
        // Two answers for one press: the index picks AL75T, and the No then refuses the change.
        // The field returns to AL65, the group of the system, and not to the emptiness it showed
        // before.
        user.Answers(1);
        user.Answers(Z_MessageBox::No);
        page.Press(43);
        EXPECT_EQ(Pick(page, 43), u"AL65"_s);
        EXPECT_EQ(Pick(page, 49), u"AL65-F"_s);
        EXPECT_EQ(editor.Panel(assignments).Get<Z_ListView>(18).GetItemCount(), 2);

        user.Answers(1);
        user.Answers(Z_MessageBox::Yes);
        page.Press(43);
        EXPECT_EQ(Pick(page, 43), u"AL75T"_s);
        // A series belongs to its group, so it goes with the old one and has to be chosen again.
        EXPECT_EQ(Pick(page, 49), QString{});
        EXPECT_EQ(editor.Panel(assignments).Get<Z_ListView>(18).GetItemCount(), 0);
        editor.Press(Z_Dialog::cancel);
    });
    Edit();
}

TEST_F(RollladenSysteme, RailsFollowTheirMaterialReference) {
    user.Does([&](Window editor) {
        const Window page = editor.Panel(guides);
        GoTo(editor, 2);
        user.Answers(Z_MessageBox::No);
        page.Key(12, Qt::Key_Down);
        EXPECT_EQ(page.Get<Z_ComboBox>(12).currentIndex(), 0);
        EXPECT_EQ(Pick(page, 13), u"FS-53"_s);
        user.Answers(Z_MessageBox::Yes);
        page.Choose(12, 1);
        // Rails of the old reference mean nothing under the new one, so all four fields are
        // emptied.
        for (const int rail : {13, 24, 44, 49}) EXPECT_EQ(Pick(page, rail), QString{});
        // Refused because rails are missing. The next OK passes with field 49 still empty, so that
        // one is optional.
        editor.Press(Z_Dialog::ok);
        for (const int rail : {13, 24, 44}) page.Press(rail);
        editor.Press(Z_Dialog::ok);
    });
    // One chooser opens for each rail in the order 13, 24, 44, and they take the rows 0, 1 and 2.
    for (int i = 0; i < 3; ++i) TakeRow(i);
    Edit();
    // Two questions about the reference and one refusal. A fourth message would mean that the last
    // OK was refused too.
    EXPECT_EQ(user.GetMessages().size(), 3);
    EXPECT_EQ(user.GetMessages().back(), Message("ROLL_MSG_FUEHRUNGSLEISTE_EMPTY"));

    const auto &useCase = *UseCase<Z_Uc_RollladenSystem>();
    const auto system = Load(u"VORBAU-ALU"_s);
    EXPECT_EQ(system->GetFuehrungsDaten().materialbezug, Z_FuehrungsDaten::Leisten);
    EXPECT_EQ(system->GetFuehrungsDaten().aussenbereich.fuehrungsleiste.id, useCase.GetRollladenleisteHolzID(u"HL-30"_s));
    EXPECT_EQ(system->GetFuehrungsDaten().pfostenbereich.links.fuehrungsleiste.id, useCase.GetRollladenleisteHolzID(u"HL-45"_s));
}

// Wooden slats are no longer on offer when the system has gone to a profile module.
TEST_F(RollladenSysteme, AReferenceThatIsNoLongerOfferedGivesWay) {
    MakeAluminium(u"HOLZFENSTER"_s);
    user.Does([&](Window editor) {
        const Window page = editor.Panel(guides);
        // The editor already opens with the replacement: the combo stands at its first entry, and
        // the rail of the old reference is gone.
        EXPECT_EQ(page.Get<Z_ComboBox>(12).currentIndex(), 0);
        EXPECT_EQ(Pick(page, 13), QString{});
        GoTo(editor, 2);
        // The entries depend on the material reference of the system. Index 1 is the profile group
        // here, but the wooden slats for a system without a profile module.
        page.Choose(12, 1);
        // The rails by their names, and an accessory.
        for (const int pick : {13, 24, 44, 16}) {
            user.Answers(0);
            page.Press(pick);
        }
        editor.Press(Z_Dialog::ok);
    });
    Edit(u"HOLZFENSTER"_s);
    const auto stored = Load(u"HOLZFENSTER"_s);
    EXPECT_EQ(stored->GetFuehrungsDaten().materialbezug, Z_FuehrungsDaten::Profilgruppe);
    EXPECT_EQ(stored->GetFuehrungsDaten().aussenbereich.fuehrungsleiste.kurzbez, u"A65-101"_s);
    EXPECT_FALSE(stored->GetFuehrungsDaten().aussenbereich.zubehoer.isEmpty());
}

// The first connection step belongs to button 3 and ends with a new entry B. The second belongs to
// button 5, which edits that entry, and its typed name must be gone after Cancel.
TEST_F(RollladenSysteme, ACancelledConnectionLeavesItsListAsItWas) {
    user.Does([&](Window editor) {
        const Window page = editor.Panel(connections);
        GoTo(editor, 3);
        page.Press(3);
        auto &oben = page.Get<Z_ListView>(2);
        EXPECT_EQ(oben.GetItemCount(), 2);
        // The new entry has to be the selected one, since button 5 edits the selection.
        EXPECT_EQ(oben.GetSelectedCount(), 1);
        page.Press(5);
        const Z_ListItemList rows = oben.GetItems();
        EXPECT_EQ(rows.pElement(1)->GetColumnText(0), u"B"_s);
        // The keys mean the list that has the focus.
        page.Get<Z_ListView>(12).SelectIndex(0);
        user.Answers(Z_MessageBox::Yes);
        page.Key(12, Qt::Key_Delete);
        EXPECT_EQ(page.Get<Z_ListView>(12).GetItemCount(), 0);
        // The other list still has a selected row of its own, which the key must not touch.
        EXPECT_EQ(oben.GetItemCount(), 2);
        editor.Press(Z_Dialog::cancel);
    });
    user.Does([](Window oben) {
        EXPECT_EQ(oben.Get<Z_ComboBox>(30).GetSelectedData()->GetInt32Data(), 1);
        oben.Press(Z_Dialog::ok);
        oben.Type(4, u"STURZ"_s);
        oben.Press(Z_Dialog::ok);
        // STURZ is taken by the entry already in the list, while B is free. The same check refuses
        // STURZ again when B is edited.
        oben.Type(4, u"B"_s);
        oben.Press(Z_Dialog::ok);
    });
    user.Does([](Window oben) {
        oben.Type(4, u"STURZ"_s);
        oben.Press(Z_Dialog::ok);
        oben.Press(Z_Dialog::cancel);
    });
    Edit();
    // The question about deleting names the entry concerned, so its text is compared together with
    // the short name and description.
    EXPECT_EQ(user.GetMessages(),
              (QStringList{Message("ROLL_MSG_KURZBEZEICHNUNG_EMPTY"), Message("ROLL_MSG_KURZBEZEICHNUNG_VORHANDEN"),
                           Message("ROLL_MSG_KURZBEZEICHNUNG_VORHANDEN"),
                           Message("ROLL_QST_DELETE_ANSCHLUESSE") + u"\n\nFENSTERBANK, Anschluss auf der Fensterbank"_s}));
}

TEST_F(RollladenSysteme, AnAssignmentNeedsASystemAndCancelKeepsTheOtherStandard) {
    user.Does([](Window editor) {
        const Window page = editor.Panel(assignments);
        GoTo(editor, 4);
        auto &bedienung = page.Get<Z_ListView>(18);
        page.Press(15);
        EXPECT_EQ(bedienung.GetItemCount(), 2);
        bedienung.SelectIndex(1);
        // Row 1 is opened, and its step asks for the standard. As that step ends with Cancel, row
        // 0 must keep it.
        page.Press(16);
        const Z_ListItemList rows = bedienung.GetItems();
        EXPECT_EQ(rows.pElement(0)->GetColumnText(2), ZGetText(u"ZST_JA"_s));
        editor.Press(Z_Dialog::cancel);
    });
    user.Does([](Window neu) {
        // OK without a system is refused and the dialog stays, so Cancel is still needed to leave
        // it.
        neu.Press(Z_Dialog::ok);
        neu.Press(Z_Dialog::cancel);
    });
    user.Does([](Window zuordnung) {
        EXPECT_EQ(Pick(zuordnung, 2), u"MOTOR"_s);
        EXPECT_EQ(zuordnung.Text(4), u"Elektroantrieb mit Endabschaltung"_s);
        zuordnung.Press(6);
        zuordnung.Press(Z_Dialog::cancel);
    });
    Edit();
    EXPECT_EQ(user.GetMessages(), QStringList{Message("ROLL_MSG_SELECT_SYSTEM_FIRST")});
}

TEST_F(RollladenSysteme, TheKeyboardAloneEditsASystem) {
    const Window window = GetWindow();
    // Starts on the neighbour of the list's node, so that the key down has to bring up the
    // systems.
    GetTree().SelectData(ZSarvelin_ExpListItemData{21, hersteller});
    GetTree().setFocus();
    window.Key(Qt::Key_Down);
    // Past the buttons into the list.
    for (int tabs = 0; tabs < 5 && !GetRows().hasFocus(); ++tabs) window.Key(Qt::Key_Tab);
    EXPECT_EQ(GetRows().GetSelectedIndex(), 0);
    user.Does([](Window editor) {
        EXPECT_EQ(editor.Text(3), u"VORBAU-ALU"_s);
        const Window page = editor.Panel(general);
        page.PressAlt(19);
        // The point groups thousands here, so 1500 is stored and not 1.5.
        editor.Write(u"1.500"_s);
        page.PressAlt(11);
        // From a combo, too.
        editor.Key(Qt::Key_Tab, Qt::ControlModifier);
        EXPECT_EQ(editor.Get<Z_TabContainer>(5000).GetCurrentPage(), 2);
        editor.Panel(guides).PressAlt(27);
        // Enter in the empty field opens the chooser. Once the field is filled, the same key
        // confirms the whole editor.
        editor.Key(Qt::Key_Return);
        EXPECT_EQ(Pick(editor.Panel(guides), 27), u"ZL-12"_s);
        editor.Key(Qt::Key_Return);
    });
    user.Does([](Window chooser) {
        chooser.Write(u"zl"_s);
        chooser.Key(Qt::Key_Return);
    });
    // Typing the beginning of a short name selects its row, and Enter then opens the editor.
    window.Write(u"vor"_s);
    window.Key(Qt::Key_Return);
    EXPECT_TRUE(user.IsDone());
    const auto system = Load(u"VORBAU-ALU"_s);
    EXPECT_EQ(system->GetProfilverstaerkungAb(), 1500);
}

TEST_F(RollladenSysteme, AChooserOpensOnTheValueOfItsField) {
    QString before;
    user.Does([&](Window editor) {
        GoTo(editor, 2);
        before = Pick(editor.Panel(guides), 13);
        editor.Panel(guides).Press(13);
        EXPECT_EQ(Pick(editor.Panel(guides), 13), before);
        // Nothing has changed, so nothing is asked.
        editor.Key(Qt::Key_Escape);
    });
    user.Does([&](Window chooser) {
        // Index 0 would also come from a chooser that merely starts at the top, so the value has
        // to stand further down.
        EXPECT_GT(chooser.Get<Z_ListView>(1).GetSelectedIndex(), 0);
        chooser.Key(Qt::Key_Return);
    });
    Edit();
    // Without this, the comparison in the step could pass with two empty texts.
    EXPECT_FALSE(before.isEmpty());
    EXPECT_TRUE(user.GetMessages().isEmpty());
}

TEST_F(RollladenSysteme, WhatAnotherUserHasDeletedIsToldWhenItIsOpened) {
    const Z_ID gone = Load(u"HOLZFENSTER"_s)->GetZid();
    GetRows().SelectData(gone);
    // Deleted past the list, which still shows and selects the row when the button is pressed.
    ASSERT_TRUE(UseCase<Z_Uc_RollladenSystem>()->Delete(gone));
    GetList().Press(1);
    EXPECT_EQ(user.GetMessages(), QStringList{Message("ROLL_MSG_NICHT_MEHR_DA")});
    // The message alone is not enough. The list must also have dropped the row.
    EXPECT_EQ(GetRows().GetItemCount(), 2);
}

// Beside them only the module's own ones, which go with every group.
TEST_F(RollladenSysteme, SystemsOfTheOwnProfileGroupAreOfferedForAssignment) {
    MakeAluminium(u"VORBAU-ALU"_s);
    // Each of the two systems is named after its group, so the chooser's rows tell which group was
    // let in. The edited system has AL65, so AL75T must be missing.
    for (const QString &gruppe : {u"AL65"_s, u"AL75T"_s}) {
        Z_Sarvel_KastenSystem system;
        system.SetHersteller(hersteller);
        system.SetKurzbez(gruppe);
        system.SetMaterialbezug(1);
        system.SetProfilgruppe(gruppe);
        Z_ID id;
        ASSERT_TRUE(UseCase<Z_Uc_KastenSystem>()->Create(system, id));
    }
    user.Does([](Window editor) {
        GoTo(editor, 4);
        editor.Panel(assignments).Press(3);
        editor.Press(Z_Dialog::cancel);
    });
    user.Does([](Window zuordnung) {
        zuordnung.Press(2);
        zuordnung.Press(Z_Dialog::cancel);
    });
    user.Does([](Window chooser) {
        QStringList offered;
        const Z_ListItemList rows = chooser.Get<Z_ListView>(1).GetItems();
        for (const Z_ListItem &row : rows) offered << row.GetColumnText(0);
        EXPECT_EQ(offered, (QStringList{u"AL65"_s, u"AUFSATZ"_s, u"VORBAU"_s}));
        chooser.Press(Z_Dialog::cancel);
    });
    Edit();
}

TEST_F(RollladenSysteme, TheKeyboardAloneAssignsASystem) {
    user.Does([](Window editor) {
        auto &tabs = *editor.Get<Z_TabContainer>(5000).tabBar();
        // Tabs count from 0, so index 3 is page 4. Insert must then work without a click into the
        // list.
        QTest::mouseClick(&tabs, Qt::LeftButton, {}, tabs.tabRect(3).center());
        editor.Key(Qt::Key_Insert);
        EXPECT_EQ(editor.Panel(assignments).Get<Z_ListView>(2).GetItemCount(), 2);
        editor.Key(Qt::Key_Escape);
    });
    // Enter in the empty field offers the systems, and in the filled one confirms.
    user.Does([](Window zuordnung) {
        zuordnung.Key(Qt::Key_Return);
        // Enter in the chooser takes the row it opens on, which for an empty field is the first.
        EXPECT_EQ(Pick(zuordnung, 2), u"AUFSATZ"_s);
        zuordnung.Key(Qt::Key_Return);
    });
    user.Does([](Window chooser) { chooser.Key(Qt::Key_Return); });
    Edit();
}

} // namespace
