// The dialogs that start the jobs, as their user works in them.

#include "tests/screens/MainScreen.h"

#include "Sarvelin/usecases/Z_Uc_Ausfuehrungspaletten.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"
#include "host/base/Z_LanguageSettings.h"

namespace {

// Fixture whose tests script the user in advance: steps and answers are queued with user.Does and
// user.Answers, then Run opens the dialog and they are worked off in it. Where a step ends with an
// ok that is refused, the dialog stays open and the next queued step carries on in the same one.
class Dialoge : public MainScreen {
protected:
    Dialoge() {
        // Two languages, so that the print text dialogs have something to choose between. The list
        // is set through a static function and would outlast the fixture, so the destructor puts
        // German alone back for the tests that follow.
        Z_MultilanguageRTF::SetAvailableLanguages({u"de"_s, u"en"_s}, {u"Deutsch"_s, u"Englisch"_s});
        Run(Befehl::editmodus);
    }
    ~Dialoge() override { Z_MultilanguageRTF::SetAvailableLanguages({u"de"_s}, {u"Deutsch"_s}); }

    // With the keyboard: the node with this text, below the current one.
    static void Untick(Window window, int tree, const QString &text) {
        // Space toggles the tick of the current node, so a second call for the same text ticks it
        // again; the tests make use of that. The search is exact, goes through the whole tree and
        // takes the first match.
        auto &view = window.Get<Z_TreeView>(tree);
        view.setCurrentItem(view.findItems(text, Qt::MatchExactly | Qt::MatchRecursive).value(0));
        window.Key(tree, Qt::Key_Space);
    }
    static void ChooseSpalte(Window window, int eintrag, int spalte) {
        // Column 1 of the grid holds a combo box in the rows used here. Down moves on from the
        // entry shown, so spalte is the entry reached if the box starts at entry 0. The cast to a
        // reference throws if the cell holds something else.
        auto &combo = dynamic_cast<QComboBox &>(*window.Get<Z_Grid>(4).cellWidget(eintrag, 1));
        combo.setFocus();
        for (int i = 0; i < spalte; ++i) QTest::keyClick(&combo, Qt::Key_Down);
    }
    QStringList ReadFile() const {
        QFile file{path};
        // Skipping empty parts drops the one behind the final line end, so the size is the number
        // of rows with content. A file that can't be opened gives an empty list.
        return file.open(QIODevice::ReadOnly) ? QString::fromUtf8(file.readAll()).split(u"\r\n"_s, Qt::SkipEmptyParts)
                                              : QStringList{};
    }
    void WriteFile(const QStringList &lines) const {
        QFile file{path};
        // A failed ASSERT leaves this helper but not the test that called it.
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(lines.join(u"\r\n"_s).toUtf8());
    }
    // Call this before the press that opens the chooser: the step is merely queued here and runs
    // once the chooser is there.
    void TakeRow(int row) {
        user.Does([row](Window chooser) {
            chooser.Get<Z_ListView>(1).SelectIndex(row);
            chooser.Press(Z_Dialog::ok);
        });
    }
    static QString Message(const char *key) { return ZGetText(key); }

    // Declared before path, which is built from it. The folder is removed with the fixture, and
    // the file with it.
    QTemporaryDir folder;
    const QString path = folder.filePath(u"texte.txt"_s);
};

} // namespace

TEST_F(Dialoge, PrintTextsGoOutAndComeBack) {
    user.Does([](Window window) {
        // The focus starts in another field, so finding it in field 6 afterwards shows that the
        // refused ok moved it to the missing file name.
        window.Focus(1);
        window.Press(Z_Dialog::ok);
        EXPECT_TRUE(window.Get<Z_ChooseEdit>(6).HasFocus());
    });
    user.Answers(1);
    // In the file dialog.
    user.Answers(path);
    user.Does([&](Window window) {
        // The action of this field opens the file dialog, which is given the path queued above.
        window.Get<Z_ChooseEdit>(6).actions().front()->trigger();
        // Unticks both languages through their parent, so that the following ok is refused for
        // lack of a language.
        Untick(window, 3, u"Sprachen"_s);
        window.Press(Z_Dialog::ok);
    });
    user.Answers(1);
    user.Does([&](Window window) {
        // No language is ticked after the step before, so this toggle ticks both again, and the
        // next one leaves English.
        Untick(window, 3, u"Sprachen"_s);
        Untick(window, 3, u"Deutsch"_s);
        // Of the manufacturer only the palettes are left.
        Untick(window, 1, u"Rollladendaten"_s);
        // The palettes lost their tick together with their parent, so this toggle brings them back
        // as the one kind to be exported.
        Untick(window, 1, Message("ROLL_AUSFUEHRUNGSPALETTEN"));
        window.Press(Z_Dialog::ok);
    });
    EXPECT_TRUE(Run(Befehl::drucktexteExport));
    EXPECT_EQ(user.GetMessages().first(1) + user.GetMessages().last(1),
              (QStringList{Message("WENDA_CHOOSE_FILENAME"), Message("WENDA_KEINE_SPRACHE")}));
    QStringList lines = ReadFile();
    // The title row and five palettes. It has to be an ASSERT because lines[0] is read next.
    ASSERT_EQ(lines.size(), 6);
    EXPECT_TRUE(lines[0].endsWith(u"Bezeichnung\tEnglisch"_s));

    // The tab ties the match to the start of a field. replaceInStrings changes the list in place
    // and returns it.
    WriteFile(lines.replaceInStrings(u"\tLight oak"_s, u"\tPale oak"_s));
    user.Does([&](Window window) {
        window.Type(3, path);
        // No column is assigned yet, so this ok brings the message about the missing assignment,
        // and the dialog stays for the next step.
        window.Press(Z_Dialog::ok);
    });
    user.Answers(1);
    // The preview.
    user.Does([&](Window window) {
        // The preview opens while the outer step is still running, so its own step must be queued
        // from in here, before the press.
        user.Does([](Window preview) {
            EXPECT_EQ(preview.Get<Z_ListView>(1).GetItemCount(), 6);
            preview.Press(Z_Dialog::close);
        });
        window.Press(5);
        ChooseSpalte(window, 0, 1);
        const auto &grid = window.Get<Z_Grid>(4);
        // Tab has to lead from the combo box of row 0 straight to that of row 1, so that the
        // assignment can be done by keyboard.
        window.Key(Qt::Key_Tab);
        EXPECT_EQ(grid.window()->focusWidget(), grid.cellWidget(1, 1));
        EXPECT_GT(grid.cellWidget(1, 1)->width(), grid.columnWidth(1) - 10);
        // With one language exported, the file has key, name and English, so English is column 3.
        // Row 1 is left unassigned, and the import must accept that.
        ChooseSpalte(window, 2, 3);
        window.Press(Z_Dialog::ok);
    });
    EXPECT_TRUE(Run(Befehl::drucktexteImport));
    EXPECT_EQ(user.GetMessages().last(), Message("WENDA_ZUORDNUNG_FEHLT"));
    EXPECT_EQ(UseCase<Z_Uc_Ausfuehrungspaletten>()->Load(hersteller, u"EICHE"_s)->drucktext.GetText(u"en"_s), u"Pale oak"_s);
    // Steps or answers left over would mean that an expected dialog or message did not come up.
    EXPECT_TRUE(user.IsDone());
}

TEST_F(Dialoge, PricesGoOutAndComeBack) {
    WriteFile({u"of somebody else"_s});
    // Refuses to overwrite the file that is there already. The dialog must then stay open and the
    // file keep its content, which the second step checks before it agrees.
    user.Answers(Z_MessageBox::No);
    user.Does([&](Window window) {
        // The path as Windows users type it, with backslashes.
        window.Type(6, QString{path}.replace(u'/', u'\\'));
        EXPECT_EQ(window.Get<Z_TreeView>(1).GetItems().front().GetChildren().front().GetChildren().size(), 1u);
        window.Press(Z_Dialog::ok);
    });
    user.Does([&](Window window) {
        EXPECT_EQ(ReadFile(), QStringList{u"of somebody else"_s});
        user.Answers(Z_MessageBox::Yes);
        window.Press(Z_Dialog::ok);
    });
    EXPECT_TRUE(Run(Befehl::preiseExport));
    // If the price were not in the file, nothing would be replaced and the check for 8.1 at the
    // end would fail.
    WriteFile(ReadFile().replaceInStrings(u"7,90 €"_s, u"8,10 €"_s));
    user.Does([&](Window window) {
        window.Type(3, path);
        window.Key(3, Qt::Key_Tab);
        ChooseSpalte(window, 0, 1);
        window.Press(Z_Dialog::ok);
        // Row 0 alone is not enough: the price, in row 4, needs a column too. The message is
        // checked here, between the two attempts, as the dialog is still open.
        EXPECT_EQ(user.GetMessages().last(), Message("DORVA_ZUORDNUNG_PREIS_FEHLT"));
        ChooseSpalte(window, 4, 5);
        window.Press(Z_Dialog::ok);
    });
    user.Answers(1);
    EXPECT_TRUE(Run(Befehl::preiseImport));
    const Z_Uc_Profile &profile = *UseCase<Z_Uc_Profile>();
    const auto varianten = profile.GetProfilAusfuehrungListe(profile.GetProfilID(u"FS-53"_s, 1, hersteller));
    EXPECT_EQ(varianten->GetAt(0)->GetPreis(), 8.1);
    EXPECT_TRUE(user.IsDone());
}

TEST_F(Dialoge, AManufacturerIsDuplicated) {
    Select(1, hersteller);
    user.Does([](Window window) {
        EXPECT_EQ(window.Text(5), u"MUSTERWERK"_s);
        // A short name that is taken is refused with a message and the dialog stays, so the second
        // name is typed into the same one.
        window.Type(7, u"MUSTERWERK"_s);
        window.Press(Z_Dialog::ok);
        window.Type(7, u"KOPIE"_s);
        window.Press(Z_Dialog::ok);
    });
    user.Answers(1);
    EXPECT_TRUE(Run(Befehl::duplizieren));
    EXPECT_EQ(user.GetMessages(), QStringList{Message("ROLL_MSG_KURZBEZEICHNUNG_VORHANDEN")});
    const Z_ID copy = UseCase<Z_Uc_Sarvelin>()->GetHerstellerID(u"KOPIE"_s);
    EXPECT_TRUE(copy.IsValid());
    // The copy is selected in the tree afterwards, in place of its source.
    EXPECT_EQ(GetNode().GetID(), copy);
    EXPECT_EQ(UseCase<Z_Uc_RollladenSystem>()->LoadListe(copy)->Anzahl(), 3);
}

TEST_F(Dialoge, VariantDataComeFromAnotherManufacturer) {
    Z_Sarvell_Hersteller neu;
    neu.SetKurzbez(u"NEU"_s);
    Z_ID target;
    ASSERT_TRUE(UseCase<Z_Uc_Sarvelin>()->CreateHersteller(neu, target));
    // The manufacturer was stored through the use case and not by a command of the window, so the
    // model is marked as changed before its node is selected.
    UseCase<Z_Uc_Sarvelin>()->GetModel()->SetChanged(u"M1"_s);
    Select(1, target);
    user.Does([&](Window window) {
        // First attempt, without a source manufacturer. The second ok has one but no data ticked,
        // which gives the other of the two messages expected below.
        window.Press(Z_Dialog::ok);
        TakeRow(0);
        window.Press(2);
        EXPECT_EQ(window.Get<Z_ChooseButton>(2).GetText(), u"MUSTERWERK"_s);
        window.Press(Z_Dialog::ok);
        window.Press(9);
        // Ticking 9 sets 5 as well and locks it, so that the user can't take one without the
        // other.
        EXPECT_EQ(window.Get<Z_CheckBox>(5).GetCheck(), 1);
        EXPECT_FALSE(window.IsEnabled(5));
        window.Press(Z_Dialog::ok);
    });
    user.Answers(1);
    user.Answers(1);
    EXPECT_TRUE(Run(Befehl::ausfdatenUebernehmen));
    EXPECT_EQ(user.GetMessages(), (QStringList{Message("ROLL_MSG_HERSTELLER_EMPTY"), Message("ROLL_MSG_SELECT_DATA_EMPTY")}));
    EXPECT_TRUE(UseCase<Z_Uc_Ausfuehrungstabellen>()->LoadID(Z_Uc_Ausfuehrungstabellen::Key(target, 3, u"0004"_s)).IsValid());
    EXPECT_EQ(GetNode().GetID(), target);
}

TEST_F(Dialoge, SystemsTakeOverWhatWasTicked) {
    Select(22, hersteller);
    // A function and not a value, so that each call reads the system afresh from the database.
    const auto load = [&] { return UseCase<Z_Uc_RollladenSystem>()->Load(hersteller, u"HOLZFENSTER"_s); };
    GetRows().SelectData(load()->GetZid());
    user.Does([&](Window window) {
        window.Press(Z_Dialog::ok);
        // The details button stays disabled as long as there is no source system, and also with
        // one while its kind is not ticked.
        EXPECT_FALSE(window.IsEnabled(13));
        TakeRow(0);
        window.Press(2);
        EXPECT_EQ(window.Get<Z_ChooseButton>(2).GetText(), u"AUFSATZ-KOMBI"_s);
        window.Press(Z_Dialog::ok);
        EXPECT_FALSE(window.IsEnabled(13));
        window.Press(4);
        window.Press(8);
        window.Press(5);
        // No curtain system, and of the operation systems the second.
        user.Does([](Window details) {
            // Removes the ticks of this list, so its kind is chosen above but brings nothing.
            details.Press(3);
            details.Press(Z_Dialog::ok);
        });
        window.Press(12);
        user.Does([](Window details) {
            EXPECT_EQ(details.Get<Z_ListView>(1).GetItemCount(), 2);
            // Both start ticked; Space takes the tick from the first and leaves the second.
            details.Get<Z_ListView>(1).SelectIndex(0);
            details.Key(1, Qt::Key_Space);
            details.Press(Z_Dialog::ok);
        });
        window.Press(13);
        window.SavePicture(u"Datenuebernahme"_s);
        window.Press(Z_Dialog::ok);
    });
    user.Answers(1);
    user.Answers(1);
    EXPECT_TRUE(Run(Befehl::datenUebernehmen));
    EXPECT_EQ(user.GetMessages(), (QStringList{Message("ZST_MSG_LEEREINGABENICHTERLAUBT"), Message("ZST_KEINE_AUSWAHL")}));
    const auto system = load();
    // The system had one operation system before, as the next test checks, and gets the one left
    // ticked.
    EXPECT_EQ(system->GetBedienSystemListe().Anzahl(), 2);
    EXPECT_EQ(system->GetPanzerSystemListe().Anzahl(), 1);
    EXPECT_EQ(system->GetKastenSystemListe().Anzahl(), 2);
    EXPECT_TRUE(user.IsDone());
}

// Ticks set in the details belong to the source system they were made for. After a change of
// source they must not keep back anything of the new one, although the ticked kinds themselves
// stay.
TEST_F(Dialoge, TicksCountForTheirSystemOnly) {
    Select(22, hersteller);
    const auto load = [&] { return UseCase<Z_Uc_RollladenSystem>()->Load(hersteller, u"HOLZFENSTER"_s); };
    GetRows().SelectData(load()->GetZid());
    user.Does([&](Window window) {
        TakeRow(2);
        window.Press(2);
        window.Press(8);
        // Nothing of this one.
        user.Does([](Window details) {
            details.Press(3);
            details.Press(Z_Dialog::ok);
        });
        window.Press(13);
        TakeRow(0);
        window.Press(2);
        EXPECT_EQ(window.Get<Z_ChooseButton>(2).GetText(), u"AUFSATZ-KOMBI"_s);
        window.Press(Z_Dialog::ok);
    });
    EXPECT_EQ(load()->GetBedienSystemListe().Anzahl(), 1);
    EXPECT_TRUE(Run(Befehl::datenUebernehmen));
    // The source has two operation systems and the target had one. Had the removed ticks of the
    // former source still counted, it would have stayed at one.
    EXPECT_EQ(load()->GetBedienSystemListe().Anzahl(), 2);
    EXPECT_TRUE(user.IsDone());
}
