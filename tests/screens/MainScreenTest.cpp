/*
 * Drives the main window the way its user does, with clicks in the tree, commands from the menu
 * and keys, and checks what it shows and what gets stored. A test starts without the edit mode and
 * runs Befehl::editmodus before it changes data through the window. Dialogs block the command that
 * opens them, so their steps and answers are queued in `user` beforehand and used up in order; a
 * dialog that refuses OK stays open for the next step. Results are read back through the use
 * cases, while direct calls on `database` play another user whose changes the window hasn't heard
 * of.
 */
#include "tests/screens/MainScreen.h"

#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_BedienSystem.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"

#include <QDesktopServices>
#include <QTextBrowser>
#include <gmock/gmock.h>

using testing::ElementsAre;

TEST_F(MainScreen, TheTreeHoldsEveryManufacturerWithItsKindsOfData) {
    GetWindow().SavePicture(u"Start"_s);
    EXPECT_THAT(GetShownPanels(), ElementsAre(Hauptfenster::logo));
    // The focus settles only when the pending events have been handled.
    QCoreApplication::processEvents();
    EXPECT_EQ(Z_WidgetContainer::GetWidgetWithFocusFromFocusManager(), &GetTree());
    // Its rows keep their height when it changes.
    const int height = GetTree().visualItemRect(GetTree().currentItem()).height();
    GetTree().doItemsLayout();
    EXPECT_EQ(GetTree().visualItemRect(GetTree().currentItem()).height(), height);
    const Z_TreeItem root = GetTree().GetItems().front();
    ASSERT_EQ(root.GetChildren().size(), 1u);
    const Z_TreeItem &node = root.GetChildren().front();
    EXPECT_EQ(node.GetText(), u"MUSTERWERK"_s);
    std::vector<size_t> children;
    for (const Z_TreeItem &child : node.GetChildren()) children.push_back(child.GetChildren().size());
    // Four branches in this order: the first is a leaf, the others have 7, 5 and 4 nodes.
    EXPECT_THAT(children, ElementsAre(0, 7, 5, 4));
}

TEST_F(MainScreen, ANodeShowsItsScreenAndTellsItWhatToList) {
    // Pairs of node type and panel. Types 1, 3, 11 and 18 have no list of their own and show the
    // logo; 6 and 10 share one panel.
    const std::pair<int, int> panels[]{{1, Hauptfenster::logo},
                                       {2, Hauptfenster::rabattgruppen},
                                       {3, Hauptfenster::logo},
                                       {4, Hauptfenster::ausfuehrungsgruppen},
                                       {5, Hauptfenster::ausfuehrungspaletten},
                                       {6, Hauptfenster::ausfuehrungstabellen},
                                       {10, Hauptfenster::ausfuehrungstabellen},
                                       {11, Hauptfenster::logo},
                                       {13, Hauptfenster::profile},
                                       {18, Hauptfenster::logo},
                                       {19, Hauptfenster::kastensysteme},
                                       {20, Hauptfenster::panzersysteme},
                                       {21, Hauptfenster::bediensysteme},
                                       {22, Hauptfenster::rollladensysteme}};
    QStringList titles;
    for (const auto &[typ, panel] : panels) {
        Select(typ, hersteller);
        EXPECT_THAT(GetShownPanels(), ElementsAre(panel)) << typ;
        if (panel != Hauptfenster::logo) titles << GetWindow().Panel(panel).Get<Z_Label>(4).text();
    }
    // removeDuplicates returns how many it took out. Zero means that even nodes 6 and 10 have
    // different titles on their common panel.
    EXPECT_EQ(titles.removeDuplicates(), 0) << titles.join(u'\n').toStdString();
    EXPECT_EQ(GetRows().GetItemCount(), 3);

    Select(9, hersteller);
    EXPECT_EQ(UseCase<Z_Uc_Ausfuehrungstabellen>()->GetModel()->GetKennung(), 3);
    Select(17, hersteller);
    // The kind of profile is the node type less 12, here 17 - 12 = 5.
    EXPECT_EQ(UseCase<Z_Uc_Profile>()->GetModel()->GetProfilart(), 5);

    const Z_ID other = CreateBeispiel(u"ANDERER"_s);
    // Creating a manufacturer doesn't reach the window by itself; the change of the model makes
    // the tree read again. The selected node must survive that.
    UseCase<Z_Uc_Sarvelin>()->GetModel()->SetChanged(u"M1"_s);
    EXPECT_EQ(GetNode().GetTyp(), 17);
    // What was open still is, behind the new one.
    const QTreeWidgetItem &root = *GetTree().topLevelItem(0);
    // The tree is sorted by name, so ANDERER is now child 0 and folded, and MUSTERWERK has moved
    // to child 1 with its branch still open.
    EXPECT_FALSE(root.child(0)->isExpanded());
    EXPECT_TRUE(root.child(1)->child(3)->isExpanded());
    Select(21, other);
    EXPECT_EQ(UseCase<Z_Uc_BedienSystem>()->GetModel()->GetHersteller(), other);
    // The choice of the manufacturer holds for all use cases, also for one whose panel isn't in
    // front.
    EXPECT_EQ(UseCase<Z_Uc_Profile>()->GetModel()->GetHersteller(), other);
    // Nobody would see whose list it is.
    GetTree().Expand(ZSarvelin_ExpListItemData{Knotenart::Hersteller, other}, false);
    // Folding the branch that holds the selected node moves the selection up to the manufacturer.
    EXPECT_EQ(GetNode().GetTyp(), Knotenart::Hersteller);
    EXPECT_THAT(GetShownPanels(), ElementsAre(Hauptfenster::logo));
}

TEST_F(MainScreen, WindowNodeAndColumnsComeBack) {
    Select(22, hersteller);
    ZGetMainPanel()->SetRect({30, 40, 700, 500});
    GetWindow().Get<Z_SplitBar>(100).setSizes({300, 380});
    GetRows().setColumnWidth(0, 222);
    // The splitter fits the wanted sizes to the room it has, so the sizes it really took are
    // remembered for the comparison.
    const QList<int> parts = GetWindow().Get<Z_SplitBar>(100).sizes();
    ZGetMainPanel()->close();
    Start();
    EXPECT_EQ(ZGetMainPanel()->GetRect(), QRect(30, 40, 700, 500));
    EXPECT_EQ(GetWindow().Get<Z_SplitBar>(100).sizes(), parts);
    EXPECT_EQ(GetNode().GetTyp(), 22);
    EXPECT_EQ(GetRows().GetItemCount(), 3);
    EXPECT_EQ(GetRows().columnWidth(0), 222);

    // So does the smallest dialog.
    Select(Knotenart::Hersteller, hersteller);
    QRect place;
    // The first round moves the dialog and notes its place; the second expects it to open there.
    // It is left with Escape both times, so the place is kept without an OK as well.
    for (const bool isMoved : {false, true}) {
        user.Does([&](Window dialog) {
            QWidget &window = *dialog.Get<Z_Edit>(3).window();
            if (isMoved) {
                EXPECT_EQ(window.geometry(), place);
            }
            window.move(310, 220);
            place = window.geometry();
            dialog.Key(Qt::Key_Escape);
        });
        Run(Befehl::bearbeiten);
    }

    // Far outside the screen, as if a second monitor had been unplugged. The manufacturer of the
    // remembered node is deleted too, so the next start can restore neither and must fall back to
    // a visible place and the root.
    ZGetMainPanel()->setGeometry(5000, 5000, 700, 500);
    ZGetMainPanel()->close();
    UseCase<Z_Uc_Sarvelin>()->Delete(hersteller);
    Start();
    EXPECT_TRUE(ZGetMainPanel()->screen()->geometry().contains(ZGetMainPanel()->GetRect()));
    EXPECT_EQ(GetNode().GetTyp(), 0);
    EXPECT_THAT(GetShownPanels(), ElementsAre(Hauptfenster::logo));
}

TEST_F(MainScreen, ManufacturersAreCreatedNamedAndDeleted) {
    Select(0, {});
    EXPECT_FALSE(IsEnabled(Befehl::neu));
    Run(Befehl::editmodus);
    user.Does([](Window dialog) {
        // The focus is moved away from the short name first. Only then does the check in the next
        // step prove that the refused OK has put it back there.
        dialog.Focus(4);
        dialog.Press(Z_Dialog::ok);
    });
    user.Does([](Window dialog) {
        EXPECT_TRUE(dialog.Get<Z_Edit>(3).HasFocus());
        dialog.Type(3, u"MUSTERWERK"_s);
        dialog.Press(Z_Dialog::ok);
    });
    user.Does([](Window dialog) {
        // The bar is dropped on the way: NEU|1 is found as NEU1 below.
        dialog.Type(3, u"NEU|1"_s);
        dialog.Type(4, u"Neuer Hersteller"_s);
        dialog.Press(Z_Dialog::ok);
    });
    Run(Befehl::neu);
    EXPECT_EQ(user.GetMessages(),
              (QStringList{ZGetText(u"ROLL_MSG_KURZBEZEICHNUNG_EMPTY"_s), ZGetText(u"ROLL_MSG_KURZBEZEICHNUNG_VORHANDEN"_s)}));
    const Z_ID neu = UseCase<Z_Uc_Sarvelin>()->GetHerstellerID(u"NEU1"_s);
    ASSERT_TRUE(neu.IsValid());
    EXPECT_EQ(GetNode(), (ZSarvelin_ExpListItemData{1, neu}));
    EXPECT_TRUE(IsEnabled(Befehl::neu));

    Select(1, hersteller);
    user.Does([](Window dialog) {
        // The short name of a stored manufacturer can't be changed any more. X must get lost,
        // while the new description is kept.
        dialog.Type(3, u"X"_s);
        dialog.Type(4, u"Anders"_s);
        dialog.Press(Z_Dialog::ok);
    });
    QTest::keyClick(&GetTree(), Qt::Key_F2);
    const auto stored = UseCase<Z_Uc_Sarvelin>()->Load(hersteller);
    EXPECT_EQ(stored->GetKurzbez(), u"MUSTERWERK"_s);
    EXPECT_EQ(stored->GetBezeichnung(), u"Anders"_s);

    // The same key twice, with a different answer: No leaves the manufacturer alone, Yes deletes
    // it and selects the root.
    user.Answers(Z_MessageBox::No);
    QTest::keyClick(&GetTree(), Qt::Key_Delete);
    EXPECT_TRUE(UseCase<Z_Uc_Sarvelin>()->Load(hersteller));
    user.Answers(Z_MessageBox::Yes);
    QTest::keyClick(&GetTree(), Qt::Key_Delete);
    EXPECT_FALSE(UseCase<Z_Uc_Sarvelin>()->Load(hersteller));
    EXPECT_EQ(GetNode().GetTyp(), 0);
    // The one left is NEU1 from above.
    EXPECT_EQ(GetTree().GetItems().front().GetChildren().size(), 1u);
    EXPECT_TRUE(user.IsDone());
}

TEST_F(MainScreen, OneUserEditsAndTheOthersLook) {
    Select(22, hersteller);
    EXPECT_FALSE(IsEnabled(Befehl::neu));
    Run(Befehl::editmodus);
    EXPECT_TRUE(IsEnabled(Befehl::neu));
    EXPECT_TRUE(ZGetActiveCommandManager().Find(Befehl::editmodus)->checked.value());
    // The command is a switch; run a second time it gives the edit mode back.
    Run(Befehl::editmodus);
    EXPECT_FALSE(IsEnabled(Befehl::neu));

    QStringList others;
    auto holder = database->TakeEditMode(u"otto"_s, others);
    ASSERT_TRUE(holder);
    Run(Befehl::editmodus);
    EXPECT_FALSE(IsEnabled(Befehl::neu));
    EXPECT_FALSE(ZGetActiveCommandManager().Find(Befehl::editmodus)->checked.value());
    ASSERT_EQ(user.GetMessages().size(), 1);
    // The name appears twice, once inside the sentence and once on a line of its own below it.
    EXPECT_EQ(user.GetMessages()[0], EvaluateString(ZGetText(u"TORVIK_MSG_USER_IM_PROGRAMM"_s), u"otto"_s) + u"\notto"_s);

    holder.reset();
    Run(Befehl::editmodus);
    EXPECT_TRUE(IsEnabled(Befehl::neu));
    ZGetMainPanel()->close();
    // Closing the window must have released the edit mode, or Otto couldn't take it.
    EXPECT_TRUE(database->TakeEditMode(u"otto"_s, others));
}

TEST_F(MainScreen, TreeAndListShowWhatOthersHaveMadeOfThem) {
    const auto names = [] {
        QStringList texts;
        const auto items = GetTree().GetItems();
        for (const Z_TreeItem &node : items.front().GetChildren()) texts << node.GetText();
        return texts;
    };
    Select(22, hersteller);
    GetRows().SelectIndex(1);
    // Remembered by its id, because the row moves from 1 to 0 when the one above it is deleted.
    const Z_ID selected = GetRows().GetSelectedItems().pElement(0)->GetZid();
    const auto systems = UseCase<Z_Uc_RollladenSystem>()->LoadListeSorted(hersteller);
    CreateBeispiel(u"ANDERER"_s);
    // Straight in the database, so the window knows nothing of it before F5.
    ASSERT_TRUE(database->Delete(*systems->GetAt(0)));
    QTest::keyClick(&GetRows(), Qt::Key_F5);
    EXPECT_EQ(names(), (QStringList{u"ANDERER"_s, u"MUSTERWERK"_s}));
    EXPECT_EQ(GetRows().GetItemCount(), 2);
    ASSERT_EQ(GetRows().GetSelectedCount(), 1);
    EXPECT_EQ(GetRows().GetSelectedItems().pElement(0)->GetZid(), selected);

    ASSERT_TRUE(UseCase<Z_Uc_Sarvelin>()->Delete(hersteller));
    // Taking the edit mode also reads the tree again, so that nobody starts to edit what is
    // already gone.
    Run(Befehl::editmodus);
    EXPECT_EQ(names(), QStringList{u"ANDERER"_s});
    EXPECT_EQ(GetNode().GetTyp(), 0);

    // A new one takes its place at once.
    user.Does([](Window dialog) {
        dialog.Type(3, u"ALLER ANFANG"_s);
        dialog.Press(Z_Dialog::ok);
    });
    Run(Befehl::neu);
    // ALLER ANFANG sorts before ANDERER, so the new node is put in its place and not just added at
    // the end.
    EXPECT_EQ(names(), (QStringList{u"ALLER ANFANG"_s, u"ANDERER"_s}));
    EXPECT_EQ(GetNode().GetTyp(), 1);
}

TEST_F(MainScreen, WhatIsGoneIsNotDuplicated) {
    Run(Befehl::editmodus);
    Select(22, hersteller);
    GetRows().SelectIndex(0);
    // The row is still listed and selected when the command runs. The command has to notice the
    // loss itself, say so and take the row away.
    ASSERT_TRUE(database->Delete(*UseCase<Z_Uc_RollladenSystem>()->Load(GetRows().GetSelectedItems().pElement(0)->GetZid())));
    Run(Befehl::duplizieren);
    EXPECT_EQ(user.GetMessages(), QStringList{ZGetText(u"ROLL_MSG_NICHT_MEHR_DA"_s)});
    EXPECT_EQ(GetRows().GetItemCount(), 2);
}

TEST_F(MainScreen, AManufacturerThatIsGoneLeavesTheTree) {
    const Z_ID other = CreateBeispiel(u"ANDERER"_s);
    Run(Befehl::editmodus);
    Select(1, other);
    ASSERT_TRUE(UseCase<Z_Uc_Sarvelin>()->Delete(other));
    Run(Befehl::datenpaketHersteller);
    EXPECT_EQ(user.GetMessages(), QStringList{ZGetText(u"ROLL_MSG_NICHT_MEHR_DA"_s)});
    EXPECT_EQ(GetNode().GetTyp(), 0);

    // Somebody else deletes it while the question is open.
    struct SlowUser : ScriptedUser {
        explicit SlowUser(Z_ID id) : deleted{id} {}
        QVariant Answer(const QString &, const QString &) override {
            UseCase<Z_Uc_Sarvelin>()->Delete(deleted);
            return Z_MessageBox::Yes;
        }
        const Z_ID deleted;
    };
    Select(1, hersteller);
    // Never used by name: it is asked instead of `user` as soon as it exists.
    const SlowUser slow{hersteller};
    Run(Befehl::loeschen);
    EXPECT_EQ(GetNode().GetTyp(), 0);
}

TEST_F(MainScreen, TheListIsWorkedOnFromTheMenuWhileTheTreeHasTheFocus) {
    Run(Befehl::editmodus);
    Select(22, hersteller);
    // No row is selected yet, and the command needs one.
    EXPECT_FALSE(IsEnabled(Befehl::loeschen));
    GetRows().SelectIndex(0);
    EXPECT_TRUE(IsEnabled(Befehl::loeschen));
    // The key belongs to the tree.
    QTest::keyClick(&GetTree(), Qt::Key_Delete);
    // A question would have left a message. The node of a list is nothing that the Delete key in
    // the tree could delete, even with a row selected in the list.
    EXPECT_TRUE(user.GetMessages().isEmpty());
    Run(Commands::print);
    EXPECT_EQ(user.GetMessages(), QStringList{ZGetText(u"ROLL_ROLLLADENSYSTEME"_s)});
    user.Answers(Z_MessageBox::Yes);
    constexpr int loeschen = 2;
    // Refreshes the states, so that the button is enabled before it gets the key.
    ZGetActiveCommandManager().UpdateStates();
    GetList().Key(loeschen, Qt::Key_Return);
    EXPECT_EQ(GetRows().GetItemCount(), 2);
    EXPECT_TRUE(GetRows().HasFocus());
    EXPECT_EQ(UseCase<Z_Uc_RollladenSystem>()->LoadListe(hersteller)->Anzahl(), 2);
}

TEST_F(MainScreen, ASeriesIsTypedWithoutTheMouse) {
    constexpr int rabattgruppen = 2;
    Run(Befehl::editmodus);
    Select(rabattgruppen, hersteller);
    auto &rows = GetWindow().Panel(Hauptfenster::rabattgruppen).Get<Z_ListView>(5);
    // Both dialogs are queued ahead. After the first one the focus must be back on the list, so
    // that the second Insert works without a click.
    const int before = rows.GetItemCount();
    for (const QString &kurzbez : {u"X1"_s, u"X2"_s})
        user.Does([kurzbez](Window dialog) {
            // Neither can be minimised without the other.
            EXPECT_EQ(dialog.Get<Z_Edit>(3).window()->parentWidget(), ZGetMainPanel());
            dialog.Type(3, kurzbez);
            dialog.Key(Qt::Key_Return);
        });
    GetWindow().Key(Qt::Key_Insert);
    EXPECT_TRUE(rows.HasFocus());
    GetWindow().Key(Qt::Key_Insert);
    EXPECT_EQ(rows.GetItemCount(), before + 2);
    EXPECT_EQ(rows.GetSelectedItems().pElement(0)->GetColumnText(0), u"X2"_s);
}

TEST_F(MainScreen, TheMenuOfTheDevelopersIsThereWhereASettingAsksForIt) {
    const qsizetype menus = ZGetMainPanel()->GetMenuKeys().size();
    QSettings{}.setValue(u"VERSION/ROLLLADEN_WITH_DEBUG"_s, true);
    // The setting is read while the window is built, so a new one has to be started. The
    // constructor of the next test clears it again.
    Start();
    EXPECT_EQ(ZGetMainPanel()->GetMenuKeys().size(), menus + 1);
}

TEST_F(MainScreen, ASystemIsDuplicatedUnderItsOwnName) {
    Run(Befehl::editmodus);
    Select(22, hersteller);
    GetRows().SelectIndex(1);
    const QString source = GetRows().GetSelectedItems().pElement(0)->GetColumnText(0);
    user.Does([&](Window dialog) {
        EXPECT_EQ(dialog.Text(5), source);
        EXPECT_EQ(dialog.Text(8), dialog.Text(6));
        // The name of the source is taken, so OK is refused and the next step goes on in the same
        // dialog.
        dialog.Type(7, source);
        dialog.Press(Z_Dialog::ok);
    });
    user.Does([](Window dialog) {
        dialog.Type(7, u"KOPIE"_s);
        dialog.Type(8, u"Ko|pie"_s);
        dialog.Press(Z_Dialog::ok);
    });
    QTest::keyClick(&GetRows(), Qt::Key_D, Qt::ControlModifier);
    // One message for the first attempt and none for the second; the copy is then the selected
    // row.
    EXPECT_EQ(user.GetMessages(), QStringList{ZGetText(u"ROLL_MSG_KURZBEZEICHNUNG_VORHANDEN"_s)});
    ASSERT_EQ(GetRows().GetSelectedCount(), 1);
    const auto copy = UseCase<Z_Uc_RollladenSystem>()->Load(GetRows().GetSelectedItems().pElement(0)->GetZid());
    EXPECT_EQ(copy->GetKurzbez(), u"KOPIE"_s);
    EXPECT_EQ(copy->GetBezeichnung(), u"Kopie"_s);
    EXPECT_EQ(copy->GetHersteller(), hersteller);
    // The copy brings along its lists too, not only its own fields.
    EXPECT_FALSE(copy->GetKastenSystemListe().IsEmpty());
    GetWindow().SavePicture(u"Duplicated"_s);
}

TEST_F(MainScreen, HelpOpensTheFileOfTheLanguage) {
    const QString before = QDir::currentPath();
    const QTemporaryDir folder;
    // Help is looked for below the current directory first, then beside the program. An empty
    // folder as current directory keeps other files out of the result.
    QDir::setCurrent(folder.path());
    QTextBrowser reader;
    // Sends file addresses to the reader instead of a real viewer, so its source tells which file
    // would have been opened.
    QDesktopServices::setUrlHandler(u"file"_s, &reader, "setSource");

    const auto open = [](const QString &language) {
        QSettings{}.setValue(u"System/Language"_s, language);
        QTest::keyClick(ZGetMainPanel(), Qt::Key_F1);
    };
    open(u"xx"_s);
    EXPECT_EQ(user.GetMessages(), QStringList{u"Hilfedatei nicht gefunden"_s});
    // A language is no way to other files.
    open(u"../help/de"_s);
    EXPECT_EQ(user.GetMessages().size(), 2);
    EXPECT_TRUE(reader.source().isEmpty());

    open(u"de"_s);
    EXPECT_EQ(reader.source().toLocalFile(), QCoreApplication::applicationDirPath() + u"/help/de/de_Sarvelin.pdf"_s);
    const QString path = folder.filePath(u"help/de/de_Sarvelin.pdf"_s);
    QDir{}.mkpath(folder.filePath(u"help/de"_s));
    // Opening it for writing creates an empty file, which is enough: the one in the current
    // directory now wins over the one beside the program.
    ASSERT_TRUE(QFile{path}.open(QIODevice::WriteOnly));
    open(u"de"_s);
    EXPECT_EQ(reader.source().toLocalFile(), path);

    // With no handler left the file is found but can't be opened, which has a message of its own.
    QDesktopServices::unsetUrlHandler(u"file"_s);
    QTest::keyClick(ZGetMainPanel(), Qt::Key_F1);
    EXPECT_EQ(user.GetMessages().back(), ZGetText(u"ROLL_MSG_HILFEDATEI_OEFFNEN"_s));
    // The temporary folder is removed at the end of the test, and Windows doesn't remove a
    // directory that is still the current one.
    QDir::setCurrent(before);
}

TEST_F(MainScreen, DataPackagesAreMadeAndImportedInTheEditMode) {
    Select(1, hersteller);
    for (const int command : {Befehl::datenpaketAlle, Befehl::datenpaketEinspielen, Befehl::datenpaketHersteller})
        EXPECT_FALSE(IsEnabled(command));
    Run(Befehl::editmodus);
    const QTemporaryDir folder;
    const QString path = folder.filePath(u"roll_datenpaket.cab"_s);
    for (const int command : {Befehl::datenpaketAlle, Befehl::datenpaketHersteller}) {
        // Both commands write to the same name. Without removing the file, the second could pass
        // on what the first has written.
        QFile::remove(path);
        user.Answers(folder.path());
        Run(command);
        EXPECT_TRUE(QFile::exists(path)) << command;
    }
    UseCase<Z_Uc_Sarvelin>()->Delete(hersteller);
    // Lets the window see that the manufacturer is gone. The package of a single one is then no
    // longer offered, while importing still works.
    UseCase<Z_Uc_Sarvelin>()->GetModel()->SetChanged(u"M1"_s);
    EXPECT_FALSE(IsEnabled(Befehl::datenpaketHersteller));
    // Making a package asks for the folder, importing asks for the file itself.
    user.Answers(path);
    Run(Befehl::datenpaketEinspielen);
    EXPECT_EQ(GetTree().GetItems().front().GetChildren().size(), 1u);
}
