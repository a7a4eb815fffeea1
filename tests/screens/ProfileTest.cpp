/*
 * Edits profiles through the list and the tabbed editor and checks what reaches the database. A
 * test first queues the steps of its user, then calls Edit, which opens the first profile of a
 * kind and returns when the editor has been closed. Steps nest: a button pressed in the editor's
 * step opens a dialog that takes the next step, and the editor's step goes on after it. So the
 * steps stand in the order in which the windows open, not in which they close. Afterwards the
 * profile and its variants are loaded anew by the id that Edit returns.
 */
#include "tests/screens/MainScreen.h"

#include "Sarvelin/usecases/Z_Uc_Profile.h"

namespace {

using enum Auswahl::Profilart;

// The first two are buttons of the profile list, the others panels inside the editor.
constexpr int bearbeiten = 1, neu = 3, allgemein = 4400, zusatzAllgemein = 4600, ausfuehrungen = 4700, zusatzprofile = 4800,
              vsttabellen = 4900;

// A user who keeps the profiles of the example's manufacturer.
class Profile : public MainScreenWithNeighbours {
protected:
    // The window is already up when this runs, so each test starts in the edit mode.
    Profile() { Run(Befehl::editmodus); }

    Window Open(int profilart) {
        // The tree counts the kinds of profile from 13 on: kind 5 is node 17.
        Select(profilart + 12, hersteller);
        EXPECT_EQ(GetShownPanels(), std::vector{Hauptfenster::profile});
        return GetWindow().Panel(Hauptfenster::profile);
    }
    // Opens the first profile of a kind; the user's next steps work in its editor.
    Z_ID Edit(int profilart) {
        const Window liste = Open(profilart);
        auto &rows = liste.Get<Z_ListView>(5);
        rows.SelectIndex(0);
        const Z_ID id = rows.GetSelectedItems().pElement(0)->GetZid();
        // Returns only when the editor is closed, so its steps must have been queued before.
        // IsDone then shows that none of them was left over.
        liste.Press(bearbeiten);
        EXPECT_TRUE(user.IsDone());
        return id;
    }
    static void GoTo(Window editor, int page) {
        auto &tabs = editor.Get<Z_TabContainer>(4200);
        // Steps one tab at a time with the arrow keys, so from page 2 to page 4 it presses Right
        // twice. The pages count from 1, and the wanted one must exist, as the loop ends only
        // there.
        while (tabs.GetCurrentPage() != page)
            QTest::keyClick(tabs.tabBar(), tabs.GetCurrentPage() < page ? Qt::Key_Right : Qt::Key_Left);
        editor.SavePicture(u"Profil%1"_s.arg(page));
        editor.CheckLayout();
    }
    // Presses a button with the first row selected.
    static void PressFirst(Window page, int list, int button) {
        page.Get<Z_ListView>(list).SelectIndex(0);
        page.Press(button);
    }
    static auto Load(Z_ID id) { return UseCase<Z_Uc_Profile>()->Load(id); }
    static auto LoadAusfuehrungen(Z_ID id) { return UseCase<Z_Uc_Profile>()->GetProfilAusfuehrungListe(id); }
};

TEST_F(Profile, EachKindHasItsPages) {
    const std::pair<int, int> kinds[]{
        {Rollladenprofil, 3}, {Kastenprofil, 4}, {Panzerprofil, 3}, {Zusatzprofil, 2}, {Verstaerkungsprofil, 2}};
    for (const auto &[profilart, pages] : kinds) {
        // Loaded before the editor is opened. Comparing it with what OK has stored shows whether
        // merely opening and storing changes a field, such as an empty one into 0.
        const auto before = UseCase<Z_Uc_Profile>()->GetProfilListeSorted(profilart, hersteller, false);
        user.Does([pages = pages](Window editor) {
            EXPECT_EQ(editor.Get<Z_TabContainer>(4200).count(), pages);
            editor.Press(Z_Dialog::ok);
        });
        // Empty columns stay empty, too.
        EXPECT_TRUE(*Load(Edit(profilart)) == *before->GetAt(0));
    }
    EXPECT_EQ(user.GetMessages(), QStringList{});
}

TEST_F(Profile, ANewProfileHasTheVariantsOfItsKind) {
    user.Does([](Window dialog) {
        dialog.Type(2, u"KP-NEU"_s);
        // Numbers are typed with a decimal comma; 30,5 is stored as 30.5.
        dialog.Type(15, u"30,5"_s);
        EXPECT_EQ(dialog.Text(22), u"0,00"_s);
        dialog.Press(Z_Dialog::ok);
    });
    const Window liste = Open(Kastenprofil);
    liste.Press(neu);
    const auto profil = UseCase<Z_Uc_Profile>()->Load(Z_Uc_Profile::Key(u"KP-NEU"_s, Kastenprofil, hersteller));
    ASSERT_TRUE(profil);
    EXPECT_EQ(profil->GetProfilbreite(), 30.5);
    // Fields that the user hasn't touched are stored as the shown 0,00 and not as null.
    EXPECT_FALSE(profil->profilstaerke.IsNull() || profil->nippelmass.IsNull());
    EXPECT_EQ(profil->GetFarbkennzeichen(), 2);
    // Nobody has entered a variant; they are created along with the profile.
    EXPECT_GT(LoadAusfuehrungen(profil->GetZid())->GetAnzahl(), 0);
}

TEST_F(Profile, VariantsAreStoredWithTheirProfile) {
    Z_ID id;
    user.Does([](Window editor) {
        GoTo(editor, 2);
        // The keyboard is there at once.
        EXPECT_EQ(editor.Panel(ausfuehrungen).Get<Z_ListView>(2).GetSelectedCount(), 1);
        // Opens the dialog of the next step and waits for it. The OK after it stores profile and
        // variant together.
        PressFirst(editor.Panel(ausfuehrungen), 2, 4);
        editor.Press(Z_Dialog::ok);
    });
    user.Does([](Window dialog) {
        dialog.SavePicture(u"Ausfuehrung"_s);
        dialog.Type(16, u"B-1"_s);
        dialog.Type(20, u"12,5"_s);
        dialog.Press(Z_Dialog::ok);
    });
    id = Edit(Rollladenprofil);
    const auto stored = LoadAusfuehrungen(id);
    // The second variant is needed for the next round.
    ASSERT_GT(stored->GetAnzahl(), 1);
    EXPECT_EQ(stored->GetAt(0)->GetPreis(), 12.5);
    EXPECT_EQ(stored->GetAt(0)->GetBestellnummer(), u"B-1"_s);

    user.Does([](Window editor) {
        GoTo(editor, 2);
        auto &rows = editor.Panel(ausfuehrungen).Get<Z_ListView>(2);
        rows.SelectIndex(1);
        editor.Panel(ausfuehrungen).Press(4);
        editor.Press(Z_Dialog::ok);
    });
    user.Does([&](Window dialog) {
        dialog.Type(16, u"B-2"_s);
        dialog.Type(17, u"7x"_s);
        // An @ with the number of another variant takes over that one's price. Here it names the
        // first variant, which has just been given 12,5.
        dialog.Type(14, u"@"_s + UseCase<Z_Uc_Profile>()->GetAusfNr(stored->GetAt(0)->GetAusfuehrung()));
        // Leaving the field makes the reference work. It fills in the price but leaves alone what
        // was typed in fields 16 and 17.
        dialog.Focus(17);
        EXPECT_EQ(dialog.Text(20), u"12,50"_s);
        EXPECT_EQ(dialog.Text(16), u"B-2"_s);
        EXPECT_EQ(dialog.Text(17), u"7x"_s);
        dialog.Type(17, u"7"_s);
        dialog.Press(Z_Dialog::ok);
    });
    Edit(Rollladenprofil);
    const auto after = LoadAusfuehrungen(id);
    // The variant was given no price of its own: the 12.5 comes from the first one, and the
    // reference itself is stored with it.
    EXPECT_EQ(after->GetAt(1)->GetPreis(), 12.5);
    EXPECT_TRUE(after->GetAt(1)->GetNrErweiterung().startsWith(u'@'));
    // What nobody has changed is not written.
    EXPECT_EQ(after->GetAt(0)->GetModDate(), stored->GetAt(0)->GetModDate());

    // Also when the letter of OK comes right behind the number.
    user.Does([](Window editor) {
        GoTo(editor, 2);
        editor.Panel(ausfuehrungen).Get<Z_ListView>(2).SelectIndex(2);
        editor.Panel(ausfuehrungen).Press(4);
        editor.Press(Z_Dialog::ok);
    });
    user.Does([](Window dialog) {
        // This price must lose against the reference typed after it. PressAlt comes without a
        // change of focus, so OK itself has to apply the reference: 12.5 is stored and not 99.
        dialog.Type(20, u"99"_s);
        dialog.Type(14, u"@1"_s);
        dialog.PressAlt(Z_Dialog::ok);
    });
    Edit(Rollladenprofil);
    EXPECT_EQ(LoadAusfuehrungen(id)->GetAt(2)->GetPreis(), 12.5);
}

TEST_F(Profile, AValueThatIsNoLongerOfferedStaysUntilAnotherIsChosen) {
    const auto liste = UseCase<Z_Uc_Profile>()->GetProfilListeSorted(Rollladenprofil, hersteller, true);
    // An id that belongs to no discount group. It is written past the editor, which would never
    // offer it.
    const Z_ID id = liste->GetAt(0)->GetZid(), gone{4711};
    const auto varianten = LoadAusfuehrungen(id);
    varianten->GetAt(0)->SetRabattgruppe(gone);
    ASSERT_TRUE(database->Update(*varianten->GetAt(0)));
    user.Does([](Window editor) {
        GoTo(editor, 2);
        PressFirst(editor.Panel(ausfuehrungen), 2, 4);
        editor.Press(Z_Dialog::cancel);
    });
    user.Does([&](Window dialog) {
        // The button opens a list in which the lost value can't be selected. Return without a
        // choice must keep it; only the second visit, where Down selects a row, replaces it.
        dialog.Press(22);
        EXPECT_EQ(dialog.Get<Z_ChooseButton>(22).GetData(), gone);
        dialog.Press(22);
        EXPECT_NE(dialog.Get<Z_ChooseButton>(22).GetData(), gone);
    });
    user.Does([](Window chooser) {
        chooser.SavePicture(u"Nothing"_s);
        EXPECT_EQ(chooser.Get<Z_ListView>(1).GetSelectedCount(), 0);
        chooser.Key(Qt::Key_Return);
    });
    user.Does([](Window chooser) {
        chooser.Key(Qt::Key_Down);
        chooser.Key(Qt::Key_Return);
    });
    Edit(Rollladenprofil);
}

TEST_F(Profile, AnotherColourCodeRenewsTheVariantsWhenTheUserAgrees) {
    // The two presses of Down each raise a question: No keeps entry 0, Yes moves on to entry 1 and
    // renews the variants.
    user.Answers(Z_MessageBox::No);
    user.Answers(Z_MessageBox::Yes);
    user.Does([](Window editor) {
        const Window page = editor.Panel(allgemein);
        auto &combo = page.Get<Z_ComboBox>(31);
        // Changed but never stored, as the editor is left with cancel. It shows that agreeing to
        // the new colour code stores that alone.
        page.Type(22, u"7"_s);
        page.Key(31, Qt::Key_Down);
        EXPECT_EQ(combo.currentIndex(), 0);
        // Counted after the refusal, so a difference can only come from the second press.
        const int variants = editor.Panel(ausfuehrungen).Get<Z_ListView>(2).GetItemCount();
        page.Key(31, Qt::Key_Down);
        EXPECT_EQ(combo.currentIndex(), 1);
        EXPECT_NE(editor.Panel(ausfuehrungen).Get<Z_ListView>(2).GetItemCount(), variants);
        // It has been stored at once, the rest is dropped.
        editor.Press(Z_Dialog::cancel);
    });
    const Z_ID id = Edit(Kastenprofil);
    // The stored code is not the position in the box: entry 1 stands for code 0.
    EXPECT_EQ(Load(id)->GetFarbkennzeichen(), 0);
    EXPECT_NE(Load(id)->GetProfilstaerke(), 7);
}

TEST_F(Profile, WhatBelongsToAProfileIsKeptInItsLists) {
    // An additional profile by its short name, then a reinforcement table with one row.
    const auto zusatz = UseCase<Z_Uc_Profile>()->GetProfilListeSorted(Zusatzprofil, hersteller, true)->GetAt(0)->GetKurzbez();
    int before = 0;
    user.Does([&](Window editor) {
        GoTo(editor, 3);
        before = editor.Panel(zusatzprofile).Get<Z_ListView>(2).GetItemCount();
        editor.Panel(zusatzprofile).Press(5);
        GoTo(editor, 4);
        // Removes the tables of the example first, each with a question of its own. The answer is
        // queued right before the button that needs it, and the new table is the only one at the
        // end.
        while (editor.Panel(vsttabellen).Get<Z_ListView>(2).GetItemCount() > 0) {
            user.Answers(Z_MessageBox::Yes);
            PressFirst(editor.Panel(vsttabellen), 2, 6);
        }
        editor.Panel(vsttabellen).Press(5);
        editor.Press(Z_Dialog::ok);
    });
    user.Does([&](Window dialog) {
        dialog.Type(5, u"GIBT-ES-NICHT"_s);
        // Refused because there is no such profile. The dialog stays open and the same step goes
        // on in it.
        dialog.Press(Z_Dialog::ok);
        EXPECT_EQ(user.GetCaption(), Message("ROLL_ZUSATZPROFILE"));
        // Nobody sees the blank behind a pasted name.
        dialog.Type(5, zusatz + u' ');
        // Leaving the field looks the name up. Field 4 is filled only if the blank at its end was
        // ignored.
        dialog.Focus(9);
        EXPECT_FALSE(dialog.Text(4).isEmpty());
        // The button asks for a formula. It is stored in capitals, as 2 * PAM.
        user.Answers(u"2 * pam"_s);
        dialog.Press(9);
        dialog.Press(Z_Dialog::ok);
    });
    user.Does([&](Window dialog) {
        dialog.SavePicture(u"Verstaerkungstabelle"_s);
        // A new table shows empty fields and not zeros, and the OK below can't close the dialog
        // like this.
        EXPECT_EQ(dialog.Text(4) + dialog.Text(9), QString{});
        dialog.Press(Z_Dialog::ok);
        dialog.Type(4, u"3"_s);
        dialog.Type(9, u"1500"_s);
        dialog.Press(10);
        dialog.Press(Z_Dialog::ok);
    });
    user.Does([](Window chooser) {
        chooser.Get<Z_ListView>(1).SelectIndex(0);
        chooser.Press(Z_Dialog::ok);
    });
    const auto profil = Load(Edit(Kastenprofil));
    // The new entry is appended, so its index is the old count.
    ASSERT_EQ(profil->GetZusatzprofileListe().Anzahl(), before + 1);
    EXPECT_EQ(profil->GetZusatzprofileListe().pElement(before)->formel, u"2 * PAM"_s);
    ASSERT_EQ(profil->GetVstTabellenListe().Anzahl(), 1);
    const Z_VstTabellen &tabelle = *profil->GetVstTabellenListe().pElement(0);
    EXPECT_EQ(tabelle.nr, 3);
    EXPECT_EQ(tabelle.zeilen[0].bis, 1500);
    // The row refers to the chosen profile by its id, and only a reinforcement can have been
    // offered.
    EXPECT_EQ(Load(tabelle.zeilen[0].verstaerkung)->GetProfilart(), Verstaerkungsprofil);
}

TEST_F(Profile, VariantsFollowTheReinforcementTableThatTheyName) {
    user.Does([](Window editor) {
        GoTo(editor, 4);
        editor.Panel(vsttabellen).Press(5);
        GoTo(editor, 2);
        PressFirst(editor.Panel(ausfuehrungen), 2, 4);
        GoTo(editor, 4);
        PressFirst(editor.Panel(vsttabellen), 2, 4);
        editor.Press(Z_Dialog::ok);
    });
    // One pair for each of the three dialogs, in the order in which they open: the new table gets
    // number 3, the variant names table 3, and the table is renumbered to 5. The variant must
    // follow from 3 to 5.
    for (const auto &[field, nummer] : {std::pair{4, u"3"_s}, {24, u"3"_s}, {4, u"5"_s}})
        user.Does([field = field, nummer = nummer](Window dialog) {
            dialog.Type(field, nummer);
            dialog.Press(Z_Dialog::ok);
        });
    const Z_ID id = Edit(Kastenprofil);
    EXPECT_EQ(LoadAusfuehrungen(id)->GetAt(0)->GetVstTabelle(), 5);

    user.Does([&](Window editor) {
        GoTo(editor, 4);
        // This answer is for deleting the table. Storing then asks again, because a variant still
        // names it: No returns to the editor with nothing stored, Yes clears the variant's number
        // to 0.
        user.Answers(Z_MessageBox::Yes);
        PressFirst(editor.Panel(vsttabellen), 2, 6);
        user.Answers(Z_MessageBox::No);
        editor.Press(Z_Dialog::ok);
        user.Answers(Z_MessageBox::Yes);
        editor.Press(Z_Dialog::ok);
    });
    Edit(Kastenprofil);
    EXPECT_EQ(LoadAusfuehrungen(id)->GetAt(0)->GetVstTabelle(), 0);
}

// A table without a number, and a variant that names one that has long been gone.
TEST_F(Profile, OldReinforcementTablesStayAsTheyAre) {
    const auto profil = UseCase<Z_Uc_Profile>()->GetProfilListeSorted(Kastenprofil, hersteller, false);
    const Z_ID id = profil->GetAt(0)->GetZid();
    Z_VstTabellen &tabelle = *profil->GetAt(0)->GetVstTabellenListe().AddNew();
    // Sets `nummer` and leaves `nr` alone, the field in which a table from the dialog keeps its
    // number.
    tabelle.nummer = 9;
    tabelle.zeilen[0].bis = 1500;
    const auto varianten = LoadAusfuehrungen(id);
    varianten->GetAt(0)->SetVstTabelle(7);
    // Written directly, because the editor wouldn't let such data come about.
    ASSERT_TRUE(database->Update(*profil->GetAt(0)) && database->Update(*varianten->GetAt(0)));
    user.Does([](Window editor) {
        GoTo(editor, 4);
        PressFirst(editor.Panel(vsttabellen), 2, 4);
        editor.Press(Z_Dialog::ok);
    });
    user.Does([](Window dialog) {
        EXPECT_EQ(dialog.Get<Z_Edit>(9).GetDouble(), 1500);
        dialog.Press(Z_Dialog::cancel);
    });
    EXPECT_EQ(Edit(Kastenprofil), id);
    // Only a table deleted in the editor raises the question about its variants. A number that
    // matched nothing beforehand is kept without one.
    EXPECT_EQ(user.GetMessages(), QStringList{});
    EXPECT_EQ(LoadAusfuehrungen(id)->GetAt(0)->GetVstTabelle(), 7);
}

TEST_F(Profile, LabourTimesNeedFormulaTimeAndWorkplace) {
    int before = 0;
    user.Does([&](Window editor) {
        const Window page = editor.Panel(zusatzAllgemein);
        before = page.Get<Z_ListView>(4).GetItemCount();
        // Each press opens a dialog and returns when it is closed, so both times are complete
        // before the rows are counted.
        page.Press(26);
        page.Press(26);
        EXPECT_EQ(page.Get<Z_ListView>(4).GetItemCount(), before + 2);
        // Without a question, but only one at a time.
        page.Get<Z_ListView>(4).selectAll();
        // Several selected rows disable the button, and the Delete key must obey the same rule.
        EXPECT_FALSE(page.IsEnabled(27));
        page.Key(4, Qt::Key_Delete);
        EXPECT_EQ(page.Get<Z_ListView>(4).GetItemCount(), before + 2);
        PressFirst(page, 4, 27);
        editor.Press(Z_Dialog::ok);
    });
    // Queues dialog, chooser, dialog, chooser: the chooser belongs to the button in the middle of
    // the step before it.
    for (int i = 0; i < 2; ++i) {
        user.Does([&](Window dialog) {
            // Nothing is filled in yet, so OK is refused with a message, which makes two of them
            // over both rounds.
            dialog.Press(Z_Dialog::ok);
            EXPECT_EQ(user.GetCaption(), Message("ROLL_ZEIT_BEARBEITEN"));
            dialog.Type(5, u"2*e"_s);
            dialog.Type(4, u"1,5"_s);
            dialog.Press(6);
            dialog.Press(Z_Dialog::ok);
        });
        user.Does([](Window chooser) {
            chooser.Get<Z_ListView>(1).SelectIndex(0);
            chooser.Press(Z_Dialog::ok);
        });
    }
    const auto profil = Load(Edit(Zusatzprofil));
    // Two rows were added and one deleted: before + 2 - 1. The last one therefore has the index
    // `before`.
    ASSERT_EQ(profil->GetZeitenListe().Anzahl(), before + 1);
    EXPECT_EQ(profil->GetZeitenListe().pElement(before)->zeit, 1.5);
    // The first one that the neighbour tells, whatever its number.
    EXPECT_EQ(profil->GetZeitenListe().pElement(before)->platz, 120);
    EXPECT_EQ(profil->GetZeitenListe().pElement(before)->formel, u"2*E"_s);
    EXPECT_EQ(user.GetMessages(), (QStringList{ZGetText(u"ZST_MSG_FORMELNOTWENDIG"_s), ZGetText(u"ZST_MSG_FORMELNOTWENDIG"_s)}));
}

TEST_F(Profile, TheColumnsOfTheLabourTimesOutlastALookAtAnotherProfile) {
    // The return type is spelled out, as the lambda would otherwise return a copy of the list
    // instead of a reference.
    const auto getRows = [](Window editor) -> Z_ListView & { return editor.Panel(zusatzAllgemein).Get<Z_ListView>(4); };
    user.Does([&](Window editor) { getRows(editor).setColumnWidth(0, 77); });
    Edit(Zusatzprofil);
    // Does nothing, but the look at a profile of another kind is the point: it must not overwrite
    // the width kept from the first editor.
    user.Does([](Window) {});
    Edit(Kastenprofil);
    user.Does([&](Window editor) { EXPECT_EQ(getRows(editor).columnWidth(0), 77); });
    Edit(Zusatzprofil);
}

TEST_F(Profile, PricesAreConvertedForTheSelectedProfiles) {
    const Window liste = Open(Rollladenprofil);
    auto &rows = liste.Get<Z_ListView>(5);
    rows.SelectIndex(0);
    const Z_ID id = rows.GetSelectedItems().pElement(0)->GetZid();
    const double before = LoadAusfuehrungen(id)->GetAt(0)->GetPreis();
    // Twice zero would be zero and prove nothing.
    ASSERT_GT(before, 0);
    user.Does([](Window dialog) {
        dialog.Type(2, u"2"_s);
        dialog.Press(Z_Dialog::ok);
    });
    EXPECT_TRUE(Run(Befehl::preiseUmrechnen));
    // Doubling is exact in binary floating point, so the prices can be compared without a
    // tolerance.
    EXPECT_EQ(LoadAusfuehrungen(id)->GetAt(0)->GetPreis(), 2 * before);
    EXPECT_EQ(user.GetMessages(), QStringList{ZGetText(u"FERTIG"_s)});
}

} // namespace
