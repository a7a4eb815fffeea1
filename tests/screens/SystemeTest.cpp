// The lists and editors of box, curtain and operation systems, down to the entries of their elements.
#include "tests/screens/MainScreen.h"

#include "Sarvelin/usecases/Z_Uc_BedienSystem.h"
#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"
#include "Sarvelin/usecases/Z_Uc_PanzerSystem.h"

namespace {

// Their nodes in the tree, and what their lists stand on.
constexpr std::pair kasten{19, Hauptfenster::kastensysteme}, panzer{20, Hauptfenster::panzersysteme},
    bedienung{21, Hauptfenster::bediensysteme};

// The base of each test here. Steps and answers are queued on user first and run when a press or
// key opens the windows they belong to, so the queue has to follow the order in which the windows
// open.
class Systeme : public MainScreenWithNeighbours {
protected:
    // The command toggles. Run here it turns the edit mode on, and a test that runs it once more
    // gets read-only editors.
    Systeme() { Run(Befehl::editmodus); }

    // The first number picks the node below the manufacturer, the second the panel of the main
    // window that shows the list.
    Window Open(std::pair<int, int> kind) const {
        Select(kind.first, hersteller);
        return GetWindow().Panel(kind.second);
    }
    // The user's next steps work in the editor of the system in this row.
    void Edit(std::pair<int, int> kind, int row) {
        // Steps for the editor must be queued before this call. The press comes back only when
        // they have run, so a step left over fails here, and the caller can read afterwards what
        // was stored.
        const Window list = Open(kind);
        list.Get<Z_ListView>(5).SelectIndex(row);
        list.Press(1);
        EXPECT_TRUE(user.IsDone());
    }
    // From the first box of the system that is edited then.
    void OpenInsertHeights() {
        // Queues steps only; nothing opens before Edit. The step for the dialog of the insert
        // heights has to be queued right after this call, because that is the next window.
        user.Does([](Window system) {
            Rows(system).SelectIndex(0);
            system.Press(4);
        });
        user.Does([](Window box) { box.Press(34); });
    }
    // The only one of its list, which closes then.
    void DeleteInsertHeight(Window hoehen) {
        // The key asks before it deletes, so the answer is queued first.
        Rows(hoehen, 5).SelectIndex(0);
        user.Answers(Z_MessageBox::Yes);
        hoehen.Key(5, Qt::Key_Delete);
        EXPECT_EQ(Rows(hoehen, 5).GetItemCount(), 0);
        hoehen.Press(Z_Dialog::close);
    }
    // Reads through the use case and not from an editor, so a test compares what was stored. The
    // result may be null for an unknown name.
    template <class U> auto Load(const QString &kurzbez) const { return UseCase<U>()->Load(hersteller, kurzbez); }
    // Its profiles come from the aluminium module now.
    template <class U> void MakeAluminium(const QString &kurzbez) const {
        // Works on the stored system: load, change, store. A failing ASSERT leaves only this
        // helper and not the test that called it, and it needs the return type void.
        auto &model = *UseCase<U>()->GetModel();
        ASSERT_TRUE(model.Load(Load<U>(kurzbez)->GetZid()));
        model.GetObject().SetMaterialbezug(Aluminium);
        model.GetObject().SetProfilgruppe(u"AL65"_s);
        model.ResetProfile();
        ASSERT_TRUE(model.Update());
    }

    // The editors of systems and elements have their rows in widget 6; the lists of systems and
    // the dialog of insert heights have them in 5 and must say so.
    static Z_ListView &Rows(Window dialog, int id = 6) { return dialog.Get<Z_ListView>(id); }
    // Row and column count from 0. The row is used without a check, so it has to exist.
    static QString Cell(Window dialog, int row, int column, int id = 6) {
        const Z_ListItemList rows = Rows(dialog, id).GetItems();
        return rows.pElement(row)->GetColumnText(column);
    }
    // Gives the number behind the selected entry, not its position, and -1 when nothing is
    // selected.
    static int Selected(Window dialog, int combo) {
        const auto *const data = dialog.Get<Z_ComboBox>(combo).GetSelectedData();
        return data ? data->GetInt32Data() : -1;
    }
};

// The windows nest: Insert in the system opens the box, Insert in the box the profile, and button
// 34 the insert heights. The steps stand in that order, each chooser behind the window that opens
// it.
TEST_F(Systeme, TheKeyboardAloneBuildsABoxSystem) {
    user.Does([](Window system) {
        system.Write(u"NEU"_s);
        // Write types wherever the focus is. The shortcut has to move it to the print text, where
        // Kasten is found after loading.
        system.PressAlt(16);
        system.Write(u"Kasten"_s);
        system.TabTo(6);
        system.Key(Qt::Key_Insert);
        // The Insert key returns after the editor of the box has closed, so its row is there
        // already.
        EXPECT_EQ(Cell(system, 0, 0), u"K-1"_s);
        system.SavePicture(u"Built"_s);
        system.TabTo(Z_Dialog::ok);
        system.Key(Qt::Key_Return);
    });
    user.Does([](Window box) {
        box.Write(u"K-1"_s);
        box.TabTo(25);
        box.Type(25, u"165"_s);
        EXPECT_EQ(box.Get<Z_PushButton>(3).GetCaption(), u"&Neu"_s);
        box.TabTo(6);
        box.Key(Qt::Key_Insert);
        EXPECT_EQ(Cell(box, 0, 1), u"BL-165"_s);
        box.TabTo(34);
        box.Key(Qt::Key_Return);
        box.TabTo(Z_Dialog::ok);
        box.Key(Qt::Key_Return);
    });
    user.Does([](Window profil) {
        profil.Key(Qt::Key_Tab);
        profil.Key(Qt::Key_Return);
        EXPECT_EQ(profil.Text(4), u"Kastenblende 165 mm"_s);
        profil.TabTo(9);
        profil.Type(9, u"2"_s);
        // Return in the number field is enough to accept the dialog; no button is needed.
        profil.Key(Qt::Key_Return);
    });
    user.Does([](Window chooser) { chooser.Key(Qt::Key_Return); });
    user.Does([](Window hoehen) {
        hoehen.Key(Qt::Key_Insert);
        // Both choosers of the new height were left on the row they opened with, which gives the
        // star instead of a named curtain.
        EXPECT_EQ(Cell(hoehen, 0, 1, 5), u"*"_s);
        hoehen.Key(Qt::Key_Escape);
    });
    user.Does([](Window hoehe) {
        hoehe.Key(Qt::Key_Return);
        hoehe.Key(Qt::Key_Tab);
        hoehe.Key(Qt::Key_Return);
        hoehe.TabTo(9);
        hoehe.Type(9, u"2100"_s);
        hoehe.Key(Qt::Key_Return);
    });
    // One chooser for the system of the curtain and one for the curtain itself.
    for (int i = 0; i < 2; ++i) user.Does([](Window chooser) { chooser.Key(Qt::Key_Return); });

    const Window list = Open(kasten);
    // The key goes to the list, so the list needs the focus first. This Insert is what sets all
    // the queued steps going.
    Rows(list, 5).SetFocus();
    list.Key(Qt::Key_Insert);
    EXPECT_TRUE(user.IsDone());
    EXPECT_EQ(user.GetMessages(), QStringList{});

    const auto system = Load<Z_Uc_KastenSystem>(u"NEU"_s);
    ASSERT_TRUE(system);
    ASSERT_EQ(system->GetKastenListe().Anzahl(), 1);
    const Z_Kasten &box = *system->GetKastenListe().pElement(0);
    EXPECT_EQ(system->GetDrucktext().GetText(u"de"_s), u"Kasten"_s);
    EXPECT_EQ(box.kastenhoehe, 165.0);
    ASSERT_EQ(box.kastenprofilliste.Anzahl(), 1);
    EXPECT_EQ(box.kastenprofilliste.pElement(0)->profilart, Auswahl::Kastenprofil);
    EXPECT_EQ(box.kastenprofilliste.pElement(0)->anzahl, 2);
    // The stored entry refers to its profile by key; the use case turns that into the short name
    // that was shown in the box.
    EXPECT_EQ(UseCase<Z_Uc_KastenSystem>()->GetProfilDaten(box.kastenprofilliste.pElement(0)->profil).kurzbez, u"BL-165"_s);
    ASSERT_EQ(box.panzerhoehenliste.Anzahl(), 1);
    EXPECT_EQ(box.panzerhoehenliste.pElement(0)->maxpanzerhoehe, 2100.0);
}

// In the edit mode and outside it: lists, editors, elements and their entries.
TEST_F(Systeme, EveryKindIsShownDownToItsEntries) {
    // The names are those of the first row on each level, as the steps open row 0 throughout. The
    // pick is the widget in the innermost dialog that holds the choice.
    const struct {
        std::pair<int, int> kind;
        const char *system, *element;
        int pick;
    } cases[]{{kasten, "AUFSATZ", "A-210", 11}, {panzer, "ALU", "ALU-37", 10}, {bedienung, "GURT", "GURT", 2}};
    // The order counts: the fixture has turned the edit mode on, so true must come first, and the
    // second pass toggles it off.
    for (const bool edits : {true, false}) {
        if (!edits) Run(Befehl::editmodus);
        for (const auto &[kind, systemName, elementName, pick] : cases) {
            // Serves the system and its element alike, since both keep the name in 8, the list in
            // 6, and New and Edit in 3 and 4. Without the edit mode New is disabled, but 4 still
            // opens the entry to look at.
            const auto open = [edits](Window dialog, const char *name) {
                EXPECT_EQ(dialog.Text(8), QString::fromLatin1(name));
                EXPECT_EQ(dialog.Get<Z_Edit>(8).isReadOnly(), !edits);
                Rows(dialog).SelectIndex(0);
                EXPECT_EQ(dialog.IsEnabled(3), edits);
                dialog.Press(4);
            };
            // These steps hold references to the loop's variables. They may, because Edit runs
            // them within the same pass.
            user.Does([&](Window system) { open(system, systemName); });
            user.Does([&](Window element) { open(element, elementName); });
            user.Does([&](Window eintrag) {
                EXPECT_FALSE(Pick(eintrag, pick).isEmpty());
                EXPECT_EQ(eintrag.Get<Z_ChooseButton>(pick).IsReadOnly(), !edits);
            });
            Edit(kind, 0);
        }
    }
    EXPECT_EQ(user.GetMessages(), QStringList{});
}

TEST_F(Systeme, ElementsAreListedWithTheirMeasures) {
    // Stores known values in the first element, then reads its row in the editor as header=value.
    // A panzerzugabe of 5, for instance, must arrive as "Panzerzugabe=5,00 mm".
    const auto check = [&]<class U>(U &useCase, std::pair<int, int> kind, const QString &name, auto fill, const char *expected) {
        auto &model = *useCase.GetModel();
        ASSERT_TRUE(model.Load(useCase.Load(hersteller, name)->GetZid()));
        fill(*model.GetObject().datenblob.Get().pElement(0));
        ASSERT_TRUE(model.Update());
        QStringList cells;
        user.Does([&](Window system) {
            const QAbstractItemModel &rows = *Rows(system).model();
            // The first three columns are left out; the measures start at column 3.
            for (int i = 3; i < rows.columnCount(); ++i)
                cells << rows.headerData(i, Qt::Horizontal).toString() + u'=' + rows.index(0, i).data().toString();
            // Left with cancel, so that looking at the row stores nothing.
            system.Press(Z_Dialog::cancel);
        });
        Edit(kind, 0);
        EXPECT_EQ(cells.join(u'|').toStdString(), expected);
    };
    check(
        *UseCase<Z_Uc_KastenSystem>(), kasten, u"AUFSATZ"_s,
        [](Z_Kasten &box) { std::tie(box.panzerzugabe, box.aussenprofil) = std::tuple(5, u"A"_s); },
        "Panzerzugabe=5,00 mm|Außenprofil=A");
    check(
        *UseCase<Z_Uc_PanzerSystem>(), panzer, u"ALU"_s,
        [](Z_Panzer &curtain) {
            // The four measures differ, so two columns that are mixed up show in the text. The
            // last 1 is a yes or no and reads Ja; the operation below covers Nein with 0.
            std::tie(curtain.gewicht, curtain.maxpanzerbreite, curtain.maxpanzerhoehe, curtain.maxpanzerflaeche,
                     curtain.bmodipanzer) = std::tuple(1, 2, 3, 4, 1);
        },
        "Gewicht je m²=1,000 kg|Max. Panzerbreite=2,00 mm|Max. Panzerhöhe=3,00 mm|Max. Panzerfläche=4,000 m2|B-Modi=Ja");
    check(
        *UseCase<Z_Uc_BedienSystem>(), bedienung, u"GURT"_s,
        [](Z_Bedienung &operation) {
            std::tie(operation.maxgewicht, operation.maxbreite, operation.maxhoehe, operation.maxflaeche,
                     operation.bmodibedienung, operation.bedienkz) = std::tuple(1, 2, 3, 4, 0, u"M"_s);
        },
        "Max. Gewicht=1,000 kg|Max. Breite=2,00 mm|Max. Höhe=3,00 mm|Max. Fläche=4,000 m2|B-Modi=Nein|Bedienkennzeichen=M");
}

TEST_F(Systeme, EachNumberOfAnElementIsKeptInAPlaceOfItsOwn) {
    // Types a different number into each editable number field, saves, and looks for all of them
    // in the stored element. Two fields sharing one place would overwrite each other, and a number
    // would be missing.
    const auto check = [&]<class U>(U &useCase, std::pair<int, int> kind, const QString &name) {
        std::set<double> typed, kept;
        user.Does([](Window system) {
            Rows(system).SelectIndex(0);
            system.Press(4);
            system.Press(Z_Dialog::ok);
        });
        user.Does([&](Window element) {
            for (Z_Widget *const widget : element.Get<Z_Edit>(8).GetPanel()->GetOrder()) {
                auto *const edit = dynamic_cast<Z_Edit *>(widget);
                // Leaves out widgets that are no edits, edits without a number format, and those
                // the user cannot write in.
                if (!edit || !edit->GetFormat() || edit->isReadOnly()) continue;
                // The set grows with each number, so its size is the number just added: the first
                // field gets 1, the second 2, and so on.
                typed.insert(double(typed.size() + 1));
                edit->setText(QString::number(typed.size()));
            }
            element.Press(Z_Dialog::ok);
        });
        Edit(kind, 0);
        const auto system = useCase.Load(hersteller, name);
        // Fields of other types than double are passed over, as Fields hands out all kinds.
        const auto keep = [&](const auto &field) {
            if constexpr (std::same_as<std::remove_cvref_t<decltype(field)>, double>) kept.insert(field);
        };
        const auto &element = *system->datenblob.Get().pElement(0);
        // Fields gives a tuple of the element's fields, and the fold calls keep for each of them.
        // The type is taken without const and reference, because a static member cannot be named
        // through a reference type.
        std::apply([&](const auto &...field) { (keep(field), ...); }, std::remove_cvref_t<decltype(element)>::Fields(element));
        // Without this a dialog in which no field was found would pass, since an empty set is
        // included in any other.
        EXPECT_GT(typed.size(), 3u);
        // Includes needs both ranges sorted, which a set is. Kept may hold more than was typed,
        // such as the values of fields that were not filled.
        EXPECT_TRUE(std::ranges::includes(kept, typed)) << name.toStdString();
    };
    check(*UseCase<Z_Uc_KastenSystem>(), kasten, u"AUFSATZ"_s);
    check(*UseCase<Z_Uc_PanzerSystem>(), panzer, u"ALU"_s);
    check(*UseCase<Z_Uc_BedienSystem>(), bedienung, u"GURT"_s);
}

TEST_F(Systeme, ListsCopyDeleteAndChangeTheirSystems) {
    // Each list starts with two systems, so the copy is row 2 and deleting brings the count back
    // to 2.
    for (const auto &kind : {kasten, panzer, bedienung}) {
        const Window list = Open(kind);
        Rows(list, 5).SelectIndex(0);
        user.Does([](Window copy) {
            copy.Type(7, u"ZZ"_s);
            copy.Press(Z_Dialog::ok);
        });
        // No row is selected again after this: the mass change that follows already reaches the
        // copy.
        list.Press(7);
        EXPECT_EQ(Cell(list, 2, 0, 5), u"ZZ"_s);
        // The first field is whether they are active.
        user.Answers(0);
        // The second answer is the new value, and the copy then shows it in column 2.
        user.Answers(Z_MessageBox::No);
        Run(Befehl::massenaenderung);
        EXPECT_EQ(Cell(list, 2, 2, 5), ZGetText(u"ZST_NEIN"_s));
        user.Answers(Z_MessageBox::Yes);
        list.Press(2);
        EXPECT_EQ(Rows(list, 5).GetItemCount(), 2);
    }
    EXPECT_TRUE(user.IsDone());
}

TEST_F(Systeme, AnotherMaterialReferenceCountsAtOnce) {
    user.Does([&](Window system) {
        // Refusing the question puts the old reference back, and the button for the profile group
        // stays hidden.
        user.Answers(Z_MessageBox::No);
        system.Key(12, Qt::Key_Down);
        EXPECT_EQ(Selected(system, 12), Rollladen);
        EXPECT_FALSE(system.Get<Z_ChooseButton>(31).isVisible());

        user.Answers(Z_MessageBox::Yes);
        system.Key(12, Qt::Key_Down);
        // Agreeing empties the outer profile of the box at once, before anything is saved.
        EXPECT_EQ(Cell(system, 0, 4), QString{});
        EXPECT_TRUE(system.Get<Z_ChooseButton>(31).isVisible());
        // Refused, as the new reference needs a profile group. The editor stays open and the group
        // is chosen next.
        system.Press(Z_Dialog::ok);
        user.Answers(0);
        system.Press(31);
        Rows(system).SelectIndex(0);
        system.Press(4);
        system.Press(Z_Dialog::ok);
    });
    user.Does([&](Window box) {
        EXPECT_EQ(Cell(box, 0, 1), QString{});
        Rows(box).SelectIndex(0);
        box.Press(4);
        // From any group.
        user.Answers(1);
        // Button 33 asks twice, first for the group and then for the profile. Row 1 and then row 0
        // lead to A75-101, although the system itself is in AL65.
        user.Answers(0);
        box.Press(33);
        box.Press(Z_Dialog::ok);
    });
    user.Does([&](Window profil) {
        EXPECT_EQ(Selected(profil, 22), 6);
        // Refused without a profile, like the system without its group; the two messages are
        // checked at the end.
        profil.Press(Z_Dialog::ok);
        user.Answers(0);
        profil.Press(11);
        EXPECT_EQ(Pick(profil, 11), u"A65-BG1"_s);
        profil.Press(Z_Dialog::ok);
    });
    // The steps above have not run yet. The box gets an outer profile first, so that there is one
    // for the change of material to take away.
    auto before = Load<Z_Uc_KastenSystem>(u"AUFSATZ"_s);
    before->GetKastenListe().pElement(0)->aussenprofil = u"KA-165"_s;
    ASSERT_TRUE(UseCase<Z_Uc_KastenSystem>()->Update(*before));
    Edit(kasten, 0);

    const auto system = Load<Z_Uc_KastenSystem>(u"AUFSATZ"_s);
    EXPECT_EQ(system->GetProfilgruppe(), u"AL65"_s);
    const Z_Kasten &box = *system->GetKastenListe().pElement(0);
    EXPECT_EQ(box.aussenprofil, u"A75-101"_s);
    // The change of material also drops the insert heights.
    EXPECT_TRUE(box.panzerhoehenliste.IsEmpty());
    EXPECT_EQ(box.kastenprofilliste.pElement(0)->kurzbez, u"A65-BG1"_s);
    EXPECT_TRUE(user.GetMessages().contains(Message("ROLL_MSG_PROFILGRUPPE_EMPTY")));
    EXPECT_TRUE(user.GetMessages().contains(Message("ROLL_MSG_PROFILNUMMER_EMPTY")));

    // What was chosen stays when the box is only looked at.
    user.Does([](Window editor) {
        Rows(editor).SelectIndex(0);
        editor.Press(4);
        editor.Press(Z_Dialog::ok);
    });
    user.Does([](Window editor) { editor.Press(Z_Dialog::ok); });
    Edit(kasten, 0);
    // Compares the whole lists by value: opening and confirming must not reset anything a second
    // time.
    EXPECT_EQ(Load<Z_Uc_KastenSystem>(u"AUFSATZ"_s)->GetKastenListe(), system->GetKastenListe());
}

// Nothing is asked before there is something to lose.
TEST_F(Systeme, ANewSystemAsksOnlyForItsElements) {
    user.Does([&](Window system) {
        // Switching there and back raises no question while there are no boxes. After the first
        // box the same change asks, and that is the only message the test expects.
        system.Choose(12, 1);
        system.Choose(12, 0);
        system.Press(3);
        user.Answers(Z_MessageBox::No);
        system.Key(12, Qt::Key_Down);
        EXPECT_EQ(Selected(system, 12), Rollladen);
    });
    user.Does([](Window box) {
        box.Type(8, u"K"_s);
        box.Press(Z_Dialog::ok);
    });
    Open(kasten).Press(3);
    EXPECT_TRUE(user.IsDone());
    EXPECT_EQ(user.GetMessages(), QStringList{Message("ROLL_QST_CHANGE_MATERIALBEZUG")});
}

TEST_F(Systeme, AnOuterProfileStaysWhenItsModuleNamesNone) {
    // Stands in for a profile module that reports success but names no profile.
    struct Module : IForeignServiceProvider {
        bool Init(const QString &, IWorkSpace *, Z_Error &) override { return true; }
        bool IsInitialised() const override { return true; }
        bool TakeExchangeContainer(const QString &, const Z_ExchangeItemClass &, Z_Error *) override { return true; }
        std::unique_ptr<Z_ExchangeItemClass> FillExchangeContainer(const QString &, const Z_ExchangeItemClass &,
                                                                   Z_Error *) override {
            auto answer = std::make_unique<Z_ExchangeItemClass>(u"answer"_s);
            // The answer holds nothing but the success, so the box has no new profile to take
            // over.
            answer->Add(u"call_return"_s, true);
            return answer;
        }
    };
    user.Does([](Window system) {
        Rows(system).SelectIndex(0);
        system.Press(4);
    });
    user.Does([&](Window box) {
        user.Answers(0);
        box.Press(33);
        const QString chosen = Pick(box, 33);
        EXPECT_FALSE(chosen.isEmpty());
        // Registered only after the first choice, which has to go through as usual and leave a
        // profile that can be kept.
        Z_ServiceController::Register(u"HubrexServer32"_s, std::make_unique<Module>());
        box.Press(33);
        EXPECT_EQ(Pick(box, 33), chosen);
    });
    Edit(kasten, 0);
}

TEST_F(Systeme, AnInsertHeightNeedsACurtainOfItsSystem) {
    OpenInsertHeights();
    user.Does([](Window hoehen) {
        Rows(hoehen, 5).SelectIndex(0);
        // In this dialog 3 edits and 4 adds, other than in the editors of systems and elements,
        // where 3 adds and 4 edits.
        hoehen.Press(3);
        EXPECT_EQ(Cell(hoehen, 0, 1, 5), u"*"_s);
        hoehen.Press(4);
        // The new height is never confirmed, so the count stays at 1.
        EXPECT_EQ(Rows(hoehen, 5).GetItemCount(), 1);
    });
    user.Does([](Window hoehe) {
        EXPECT_EQ(Pick(hoehe, 6), u"ALU-37"_s);
        // Row 0 is the system that is set already, so the curtain stays. Row 1 is another system,
        // which empties it.
        hoehe.Press(2);
        EXPECT_EQ(Pick(hoehe, 6), u"ALU-37"_s);
        hoehe.Press(2);
        EXPECT_EQ(Pick(hoehe, 2), u"KUNSTSTOFF"_s);
        EXPECT_EQ(Pick(hoehe, 6), QString{});
        EXPECT_EQ(hoehe.Text(4), QString{});
        // Refused while the curtain is missing.
        hoehe.Press(Z_Dialog::ok);
        hoehe.Press(6);
        EXPECT_EQ(hoehe.Text(4), u"Kunststoffpanzer"_s);
        hoehe.Press(6);
        // The star is no curtain of a particular system, so it survives the change that emptied
        // ALU-37.
        hoehe.Press(2);
        EXPECT_EQ(Pick(hoehe, 6), u"*"_s);
        hoehe.Press(Z_Dialog::ok);
    });
    // One row for each chooser in the order of the presses: the same system, the other system, its
    // curtain, the star, and the first system again.
    for (const int row : {0, 1, 1, 0, 0}) TakeRow(row);
    // Without a system there is only a message and no chooser, which is why no row is queued for
    // this press.
    user.Does([](Window neu) { neu.Press(6); });
    Edit(kasten, 0);
    EXPECT_EQ(user.GetMessages(), (QStringList{Message("ROLL_MSG_PANZER_EMPTY"), Message("ROLL_MSG_SELECT_SYSTEM_FIRST")}));
}

TEST_F(Systeme, AnInsertHeightWhoseCurtainSystemIsGoneAsksForAnother) {
    const auto systeme = UseCase<Z_Uc_PanzerSystem>()->LoadListe(hersteller);
    // Deleted straight from the database, so that the heights of the boxes go on naming systems
    // that are gone.
    for (const Z_Sarvel_PanzerSystem &system : *systeme) ASSERT_TRUE(database->Delete(system));
    OpenInsertHeights();
    user.Does([](Window hoehen) {
        Rows(hoehen, 5).SelectIndex(0);
        hoehen.Press(3);
    });
    user.Does([](Window hoehe) {
        hoehe.Press(6);
        hoehe.Press(Z_Dialog::cancel);
    });
    Edit(kasten, 0);
    EXPECT_EQ(user.GetMessages(), QStringList{Message("ROLL_MSG_SELECT_SYSTEM_FIRST")});
}

TEST_F(Systeme, ACurtainKeepsItsEndBar) {
    user.Does([](Window system) {
        system.Press(3);
        EXPECT_EQ(Rows(system).GetItemCount(), 2);
        system.Press(Z_Dialog::ok);
    });
    user.Does([](Window curtain) {
        curtain.Type(8, u"NEU"_s);
        curtain.Press(3);
        // Wherever it stands.
        Rows(curtain).Sort(3, false);
        EXPECT_TRUE(Rows(curtain).GetItems().pElement(1)->IsShaded());
        Rows(curtain).selectAll();
        // One row that has to stay is enough to block deleting the whole selection.
        EXPECT_FALSE(curtain.IsEnabled(5));
        Rows(curtain).SelectIndex(0);
        EXPECT_TRUE(curtain.IsEnabled(5));
        Rows(curtain).SelectIndex(1);
        EXPECT_FALSE(curtain.IsEnabled(5));
        curtain.Press(4);
        curtain.Press(Z_Dialog::ok);
    });
    user.Does([](Window slat) {
        slat.Press(10);
        slat.Type(13, u"rph/37"_s);
        slat.Press(Z_Dialog::ok);
    });
    // The chooser opens while the step of the slat is still running, so its row stands between the
    // slat and the end bar.
    TakeRow(0);
    user.Does([](Window endBar) {
        for (const int fixed : {17, 7}) EXPECT_FALSE(endBar.IsEnabled(fixed));
        EXPECT_TRUE(endBar.Get<Z_Edit>(13).isReadOnly());
        endBar.Press(10);
        // The width comes from the chosen profile; nobody typed it.
        EXPECT_EQ(endBar.Get<Z_Edit>(15).GetDouble(), 37.0);
        endBar.Press(Z_Dialog::ok);
    });
    TakeRow(0);
    Edit(panzer, 0);
    const auto system = Load<Z_Uc_PanzerSystem>(u"ALU"_s);
    // The second curtain is the new one, and the slat is the second entry of its profiles. The
    // formula typed as rph/37 is stored in capitals.
    EXPECT_EQ(system->GetPanzerListe().pElement(1)->panzerprofilliste.pElement(1)->formel, u"RPH/37"_s);
}

TEST_F(Systeme, AFormulaFitsUsageAndUnit) {
    MakeAluminium<Z_Uc_PanzerSystem>(u"ALU"_s);
    auto system = Load<Z_Uc_PanzerSystem>(u"ALU"_s);
    // A reference into the loaded system: what is set here is written by the Update below, so the
    // system must live until then.
    Z_PanzerProfil &stored = *system->GetPanzerListe().pElement(0)->panzerprofilliste.pElement(1);
    std::tie(stored.kurzbez, stored.verwendung, stored.formel) = std::tuple(u"A65-302"_s, 5, u"ESLFM"_s);
    ASSERT_TRUE(UseCase<Z_Uc_PanzerSystem>()->Update(*system));

    user.Does([](Window editor) {
        Rows(editor).SelectIndex(0);
        editor.Press(4);
    });
    user.Does([](Window curtain) {
        Rows(curtain).SelectIndex(1);
        curtain.Press(4);
        // The profile is opened twice, once just to confirm it and once to change it; a step is
        // queued for each.
        curtain.Press(4);
        EXPECT_EQ(Cell(curtain, 1, 4), u"ESSTK * 2"_s);
    });
    // The profile is counted in pieces; the formula is older.
    user.Does([](Window profil) {
        EXPECT_EQ(profil.Text(12), u"Stck"_s);
        // Confirming an untouched profile is accepted even with the older formula. The messages
        // compared later contain none for it.
        profil.Press(Z_Dialog::ok);
    });
    user.Does([&](Window profil) {
        // Moves one entry at a time, as a user would. It ends only if the usage is in the list and
        // the entries are ordered by their numbers.
        const auto choose = [&](int usage) {
            while (Selected(profil, 7) != usage) profil.Key(7, Selected(profil, 7) < usage ? Qt::Key_Down : Qt::Key_Up);
        };
        choose(2);
        // Usage 2 wants a whole number. ESLFM is refused here and 2,5 after it, which gives the
        // first two messages; the text stays as typed.
        profil.Press(Z_Dialog::ok);
        profil.Type(13, u"2,5"_s);
        profil.Press(Z_Dialog::ok);
        EXPECT_EQ(profil.Text(13), u"2,5"_s);
        profil.Type(13, u"12"_s);
        choose(5);
        // Usage 5 takes a formula again, but RPH is not among the names allowed for pieces. The
        // message lists those that are.
        profil.Type(13, u"RPH"_s);
        profil.Press(Z_Dialog::ok);
        EXPECT_EQ(user.GetMessages(),
                  (QStringList{EvaluateString(ZGetText("ZST_MSG_ZAHL_UNGUELTIG"), Z_IntValidator{}.GetExample()),
                               EvaluateString(ZGetText("ZST_MSG_ZAHL_UNGUELTIG"), Z_IntValidator{}.GetExample()),
                               EvaluateString(ZGetText("ZST_MSG_FORMEL_UNGUELTIG"), u"ESSTK, VSSTK, LVSTK, LGSTK, LFSTK"_s)}));
        // Typed into the larger input that the action of the field opens. Line break and small
        // letters are put in order: the curtain shows "ESSTK * 2".
        user.Answers(u"essTK *\n2"_s);
        profil.Get<Z_ChooseEdit>(13).actions().front()->trigger();
        profil.Press(Z_Dialog::ok);
    });
    Edit(panzer, 0);
}

TEST_F(Systeme, BoxesFollowTheCurtainsThatTheyName) {
    // Loads anew on each call and returns a copy of the list, which therefore outlives the system
    // it came from.
    const auto heights = [this](int box) {
        return Load<Z_Uc_KastenSystem>(u"VORBAU"_s)->GetKastenListe().pElement(box)->panzerhoehenliste;
    };
    const auto rename = [](const QString &kurzbez) {
        // The name is captured by value, because the step runs long after rename has returned.
        return [kurzbez](Window curtain) {
            curtain.Type(8, kurzbez);
            curtain.Press(Z_Dialog::ok);
        };
    };
    // Another system's curtain of the same name is not meant.
    const auto vorbau = Load<Z_Uc_KastenSystem>(u"VORBAU"_s);
    // Names ALU-37 too, but in the system KUNSTSTOFF. It must keep that name when the curtain of
    // ALU is renamed.
    Z_EinsatzHoehen &other = *vorbau->GetKastenListe().pElement(2)->panzerhoehenliste.AddNew();
    other.nummer = 9;
    other.panzersystem = Load<Z_Uc_PanzerSystem>(u"KUNSTSTOFF"_s)->GetZid();
    other.panzer = u"ALU-37"_s;
    ASSERT_TRUE(database->Update(*vorbau));
    // The copy takes the old name, and the numbers change.
    user.Does([](Window system) {
        Rows(system).SelectIndex(0);
        system.Press(4);
        // By now the original is called ALU-38, so the copy can take ALU-37. After saving, the box
        // has to follow the renamed original and not the curtain that has its old name.
        system.Press(21);
        system.Press(Z_Dialog::ok);
    });
    user.Does(rename(u"ALU-38"_s));
    user.Does([](Window copy) {
        copy.Type(7, u"ALU-37"_s);
        copy.Press(Z_Dialog::ok);
    });
    Edit(panzer, 0);
    EXPECT_EQ(heights(0).pElement(0)->panzer, u"ALU-38"_s);
    EXPECT_EQ(heights(2).pElement(heights(2).Anzahl() - 1)->panzer, u"ALU-37"_s);
    EXPECT_EQ(user.GetMessages(), QStringList{});

    // Deleted and made anew under its name, it costs nothing.
    user.Does([&](Window system) {
        Rows(system).SelectIndex(0);
        user.Answers(Z_MessageBox::Yes);
        system.Press(5);
        system.Press(3);
        system.Press(Z_Dialog::ok);
    });
    user.Does(rename(u"ALU-38"_s));
    Edit(panzer, 0);
    // The messages add up over the whole test. The one is the question before deleting, so saving
    // asked nothing about the boxes.
    EXPECT_EQ(user.GetMessages().size(), 1);
    EXPECT_EQ(heights(0).pElement(0)->panzer, u"ALU-38"_s);

    user.Does([&](Window system) {
        // Row 1 is the ALU-38 made anew, which the box names. Saving now asks: No leaves the
        // editor open, and Yes saves and removes the heights from the box.
        Rows(system).SelectIndex(1);
        user.Answers(Z_MessageBox::Yes);
        system.Press(5);
        user.Answers(Z_MessageBox::No);
        system.Press(Z_Dialog::ok);
        EXPECT_TRUE(user.GetMessages().back().contains(u"V-137 (VORBAU)"_s));
        user.Answers(Z_MessageBox::Yes);
        system.Press(Z_Dialog::ok);
    });
    Edit(panzer, 0);
    EXPECT_EQ(Load<Z_Uc_PanzerSystem>(u"ALU"_s)->GetPanzerListe().Anzahl(), 1);
    EXPECT_TRUE(heights(0).IsEmpty());
}

TEST_F(Systeme, EscapeAndLoggingOutAskForChangedInsertHeights) {
    const auto editBox = [](Window system) {
        Rows(system).SelectIndex(0);
        system.Press(4);
    };
    user.Does(editBox);
    user.Does([&](Window box) {
        box.Press(34);
        user.Answers(Z_MessageBox::No);
        // Deleting the height has left a message already, so only the difference shows that Escape
        // asks exactly once.
        const auto told = user.GetMessages().size();
        box.Key(Qt::Key_Escape);
        EXPECT_EQ(user.GetMessages().size(), told + 1);
    });
    user.Does([&](Window hoehen) { DeleteInsertHeight(hoehen); });
    // The answer No throws the deletion away. The second round needs that, as it deletes the same
    // height again.
    Edit(kasten, 1);

    user.Does(editBox);
    user.Does([](Window box) { box.Press(34); });
    user.Does([&](Window hoehen) {
        DeleteInsertHeight(hoehen);
        user.Answers(Z_MessageBox::No);
        // Called from the innermost window, while the editors of box and system are still open
        // beneath it.
        EXPECT_TRUE(Z_EntryWindow::CloseAll());
    });
    Edit(kasten, 1);
    EXPECT_TRUE(user.IsDone());
}

// Nobody could delete the system either: the box names it.
TEST_F(Systeme, ABoxCanDoWithoutADamagedCurtainSystem) {
    // Puts the print text where the curtains are stored, so the row is still there but its
    // curtains cannot be read.
    ASSERT_TRUE(database->GetStatementExecutor().ExecuteStatement(
        uR"(UPDATE "dbo"."ROLL_PANZERSYSTEM" SET S02_DATENBLOB=S02_DRUCKTEXT WHERE S02_KURZBEZEICHNUNG='ALU')"_s));
    OpenInsertHeights();
    user.Does([&](Window hoehen) {
        EXPECT_EQ(Cell(hoehen, 0, 0, 5), u"ALU"_s);
        DeleteInsertHeight(hoehen);
    });
    Edit(kasten, 1);
}

// Neither without the other.
TEST_F(Systeme, ACurtainIsNotRenamedWhenItsBoxesCannotFollow) {
    const auto execute = [&](const QString &sql) { ASSERT_TRUE(database->GetStatementExecutor().ExecuteStatement(sql)); };
    user.Does([&](Window system) {
        Rows(system).SelectIndex(0);
        system.Press(4);
        // The first save fails at the update of the boxes, the second because their table is
        // missing. Both times the curtain must keep its old name in the database.
        ASSERT_TRUE(database.LetFail(u"UPDATE ON ROLL_KASTENSYSTEM"_s));
        system.Press(Z_Dialog::ok);
        ASSERT_TRUE(database.LetSucceed());
        execute(uR"(ALTER TABLE "dbo"."ROLL_KASTENSYSTEM" RENAME TO "hidden")"_s);
        system.Press(Z_Dialog::ok);
        // The table gets its name back before the last save, which needs it.
        execute(uR"(ALTER TABLE "dbo"."hidden" RENAME TO "ROLL_KASTENSYSTEM")"_s);
        EXPECT_EQ(Load<Z_Uc_PanzerSystem>(u"ALU"_s)->GetPanzerListe().pElement(0)->kurzbez, u"ALU-37"_s);
    });
    user.Does([](Window curtain) {
        curtain.Type(8, u"NEU"_s);
        curtain.Press(Z_Dialog::ok);
    });
    // Now the save goes through, and the curtain and the box that names it both get NEU.
    user.Does([](Window system) { system.Press(Z_Dialog::ok); });
    Edit(panzer, 0);
    EXPECT_EQ(Load<Z_Uc_PanzerSystem>(u"ALU"_s)->GetPanzerListe().pElement(0)->kurzbez, u"NEU"_s);
    EXPECT_EQ(Load<Z_Uc_KastenSystem>(u"VORBAU"_s)->GetKastenListe().pElement(0)->panzerhoehenliste.pElement(0)->panzer,
              u"NEU"_s);
}

TEST_F(Systeme, AnOperationShowsTheWidthOfItsBoxProfile) {
    // Only MOTOR, row 1, is switched. GURT in row 0 stays as it was and shows the button 42
    // disabled.
    MakeAluminium<Z_Uc_BedienSystem>(u"MOTOR"_s);
    user.Does([](Window system) {
        Rows(system).SelectIndex(0);
        system.Press(4);
    });
    user.Does([&](Window operation) {
        EXPECT_EQ(Pick(operation, 32), u"SW-60"_s);
        EXPECT_EQ(operation.Get<Z_Edit>(34).GetDouble(), 60.0);
        EXPECT_FALSE(operation.IsEnabled(42));
        // Taking the profile away clears its width as well.
        operation.Key(32, Qt::Key_Delete);
        EXPECT_EQ(operation.Text(34), QString{});
    });
    Edit(bedienung, 0);

    user.Does([](Window system) {
        Rows(system).SelectIndex(0);
        system.Press(4);
        system.Press(Z_Dialog::ok);
    });
    user.Does([&](Window operation) {
        user.Answers(1);
        operation.Press(32);
        EXPECT_EQ(operation.Get<Z_Edit>(34).GetDouble(), 66.0);
        // The second time it stands there already.
        for (const QString &typed : {u"BV 7"_s, u""_s}) {
            // The second answer types nothing, and BV 7 is still what gets stored.
            user.Answers(typed);
            operation.Press(42);
        }
        // The blanks around it are gone after saving; M alone is stored.
        operation.Type(29, u" M "_s);
        // Below nothing it would come back as 0.
        operation.Type(36, u"-7"_s);
        // Refused because of the negative number. The dialog stays open, and the 7 typed next is
        // the value that is kept.
        operation.Press(Z_Dialog::ok);
        operation.Type(36, u"7"_s);
        operation.Press(3);
        // One article was there before, so the new one is the second, whose quantity of 3 is
        // checked after loading.
        EXPECT_EQ(Rows(operation).GetItemCount(), 2);
        operation.Press(Z_Dialog::ok);
    });
    user.Does([&](Window artikel) {
        user.Answers(0);
        artikel.Press(2);
        EXPECT_FALSE(artikel.Text(9).isEmpty());
        artikel.Type(7, u"3"_s);
        artikel.Press(Z_Dialog::ok);
    });
    Edit(bedienung, 1);
    const auto system = Load<Z_Uc_BedienSystem>(u"MOTOR"_s);
    const Z_Bedienung &operation = *system->GetBedienungListe().pElement(0);
    EXPECT_EQ(std::tuple(operation.kastenprofilkurzbez, operation.bearbeitungsvorgabe, operation.bedienkz),
              std::tuple(u"A65-102"_s, u"BV 7"_s, u"M"_s));
    EXPECT_EQ(operation.abzugsmassbedienseite, 7.0);
    EXPECT_EQ(operation.artikelliste.pElement(1)->menge, 3);
}

} // namespace
