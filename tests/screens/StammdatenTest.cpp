/*
 * Sets up the master data of a manufacturer through the lists and dialogs of the main window. A
 * test selects a node, which shows one list, queues the steps for the dialogs and then presses a
 * button of that list. The records build on each other: groups and palettes come first, then the
 * entries that combine them. Most tests work on a manufacturer created for them alone, and some
 * need the existing one with its profiles and entries.
 */
#include "tests/screens/MainScreen.h"

#include "Sarvelin/usecases/Z_Uc_Ausfuehrungspaletten.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_RollladenleistenHolz.h"

namespace {

// The buttons have the same numbers in every list used here.
constexpr int bearbeiten = 1, loeschen = 2, neu = 3;

// A user who sets up a manufacturer from nothing.
class Stammdaten : public MainScreenWithNeighbours {
protected:
    Stammdaten() {
        Run(Befehl::editmodus);
        Z_Sarvell_Hersteller pattern;
        pattern.SetKurzbez(u"NEU"_s);
        // A fatal assertion can't stand in a constructor, so this one only reports. The id of the
        // new manufacturer goes to eigener.
        EXPECT_TRUE(UseCase<Z_Uc_Sarvelin>()->CreateHersteller(pattern, eigener));
        // The manufacturer was created past the main window, so the change has to be announced
        // before a test selects one of its nodes.
        UseCase<Z_Uc_Sarvelin>()->GetModel()->SetChanged(u"M1"_s);
    }

    // The list behind a node of his manufacturer.
    Window Open(int node, int panel) {
        Select(node, eigener);
        // Exactly one panel may be visible, so a list left over from the node before fails here.
        EXPECT_EQ(GetShownPanels(), std::vector{panel});
        GetWindow().SavePicture(u"Liste%1"_s.arg(node));
        return GetWindow().Panel(panel);
    }
    // Of the selected row.
    static QStringList Cells(Window list, int columns) {
        // Without exactly one selected row the result stays empty. A comparison after a new entry
        // therefore also checks that the list has selected it.
        const Z_ListItemList selected = list.Get<Z_ListView>(5).GetSelectedItems();
        QStringList cells;
        for (int i = 0; i < columns && selected.Anzahl() == 1; ++i) cells << selected.pElement(0)->GetColumnText(i);
        return cells;
    }
    static QStringList Messages(std::initializer_list<const char *> keys) {
        QStringList texts;
        for (const char *const key : keys) texts << ZGetText(key);
        return texts;
    }

    Z_ID eigener;
};

// The order of the lists matters, because an entry's dialog offers only groups and palettes that
// already exist.
TEST_F(Stammdaten, AManufacturerIsSetUpFromNothing) {
    const Window gruppen = Open(4, Hauptfenster::ausfuehrungsgruppen);
    user.Does([](Window dialog) {
        dialog.Type(3, u"HOLZ"_s);
        dialog.Type(4, u"Holzdekore"_s);
        dialog.Press(Z_Dialog::ok);
    });
    gruppen.Press(neu);
    EXPECT_EQ(Cells(gruppen, 2), (QStringList{u"HOLZ"_s, u"Holzdekore"_s}));

    const Window paletten = Open(5, Hauptfenster::ausfuehrungspaletten);
    user.Does([](Window dialog) {
        dialog.Type(5, u"EICHE"_s);
        dialog.Type(6, u"Eiche hell"_s);
        dialog.Type(8, u"200"_s);
        // Each part is filled up to three digits and an empty one counts as zero, so 200, nothing
        // and 7 become 200-000-007.
        dialog.Type(10, u" 7"_s);
        dialog.Press(Z_Dialog::ok);
    });
    paletten.Press(neu);
    EXPECT_EQ(Cells(paletten, 4), (QStringList{u"EICHE"_s, u"Eiche hell"_s, ZGetText(u"ZST_JA"_s), u"200-000-007"_s}));

    // Additional profiles first: entries of profiles can name theirs.
    const auto fill = [](int gruppe, int palette) {
        // The step runs after fill has returned, so it needs its own copies of the two numbers.
        // They differ because group and palette are different controls in the two dialogs.
        return [=](Window dialog) {
            dialog.Type(3, u"5"_s);
            dialog.Choose(gruppe, 0);
            EXPECT_EQ(dialog.Get<Z_ComboBox>(gruppe).currentText(), u"HOLZ | Holzdekore"_s);
            dialog.Choose(palette, 0);
            dialog.Press(Z_Dialog::ok);
        };
    };
    const Window zusatzprofile = Open(10, Hauptfenster::ausfuehrungstabellen);
    // Only entries of profiles can name an additional profile, so the column for it is hidden here
    // and shown in the next list.
    EXPECT_TRUE(zusatzprofile.Get<Z_ListView>(5).isColumnHidden(3));
    user.Does(fill(6, 7));
    zusatzprofile.Press(neu);
    const Window rollladenprofile = Open(6, Hauptfenster::ausfuehrungstabellen);
    EXPECT_FALSE(rollladenprofile.Get<Z_ListView>(5).isColumnHidden(3));
    user.Does([&](Window dialog) {
        dialog.Choose(12, 2);
        fill(9, 6)(dialog);
    });
    rollladenprofile.Press(neu);
    // The number 5 is filled up to four digits. The last cell is the palette of the additional
    // profile's entry.
    EXPECT_EQ(Cells(rollladenprofile, 4), (QStringList{u"0005"_s, u"Holzdekore"_s, u"Eiche hell"_s, u"Eiche hell"_s}));
    // They can do without it again.
    user.Does([](Window dialog) {
        EXPECT_EQ(dialog.Get<Z_ComboBox>(12).currentIndex(), 2);
        dialog.Choose(12, 0);
        dialog.Press(Z_Dialog::ok);
    });
    // No selection is needed, since the new entry is still selected.
    rollladenprofile.Press(bearbeiten);
    EXPECT_EQ(Cells(rollladenprofile, 4), (QStringList{u"0005"_s, u"Holzdekore"_s, u"Eiche hell"_s, u""_s}));

    const Window rabatte = Open(2, Hauptfenster::rabattgruppen);
    user.Does([](Window dialog) {
        EXPECT_EQ(dialog.Text(6), u"0,00"_s);
        dialog.Type(3, u"05"_s);
        dialog.Type(6, u"12,5"_s);
        dialog.Press(Z_Dialog::ok);
    });
    rabatte.Press(neu);
    EXPECT_EQ(Cells(rabatte, 1), QStringList{u"05"_s});
    EXPECT_TRUE(user.IsDone());
    EXPECT_EQ(user.GetMessages(), QStringList{});
}

// The refusals come one at a time: for the empty number, then for 0, which is taken by the
// existing entry 0000, and then for 1, which is free but has no group.
TEST_F(Stammdaten, AnEntryNeedsItsNumberGroupAndPalette) {
    const Window liste = Open(7, Hauptfenster::ausfuehrungstabellen);
    user.Does([&](Window dialog) {
        dialog.Press(Z_Dialog::ok);
        dialog.Type(3, u"0"_s);
        dialog.Press(Z_Dialog::ok);
        dialog.Type(3, u"1"_s);
        dialog.Press(Z_Dialog::ok);
        EXPECT_EQ(user.GetMessages(), Messages({"ROLL_MSG_KURZBEZEICHNUNG_EMPTY", "ROLL_MSG_KURZBEZEICHNUNG_VORHANDEN",
                                                "ROLL_MSG_AUSFGRUPPE_EMPTY"}));
        dialog.Press(Z_Dialog::cancel);
    });
    user.Answers(Z_MessageBox::No);
    liste.Press(neu);
    // Only the entry 0000 is left, so none of the refused attempts was stored.
    EXPECT_EQ(liste.Get<Z_ListView>(5).GetItemCount(), 1);

    // The number of an existing entry stays.
    user.Does([](Window dialog) {
        EXPECT_TRUE(dialog.Get<Z_Edit>(3).isReadOnly());
        EXPECT_EQ(dialog.Text(3), u"0000"_s);
        dialog.Press(Z_Dialog::cancel);
    });
    liste.Get<Z_ListView>(5).SelectIndex(0);
    liste.Press(bearbeiten);
}

// Old data hold some, and nobody can change a number.
TEST_F(Stammdaten, EntriesWithEqualNumbersCanStillBeEdited) {
    const auto load = [&] {
        return UseCase<Z_Uc_Ausfuehrungstabellen>()->LoadListe(Z_Uc_Ausfuehrungstabellen::Key(hersteller, 1, u"0001"_s));
    };
    Z_Sarvel_AusfTabelle again = *load()->GetAt(0);
    // The copy needs an id of its own, or it would be the same record and not a second one with an
    // equal number.
    again.SetZid(Z_ZidFactory::GetNewZid());
    // Inserted directly, because the dialog refuses a number that is taken. The node is selected
    // afterwards, so that the list loads both.
    ASSERT_TRUE(database->Insert(again));
    Select(7, hersteller);
    const Window liste = GetWindow().Panel(Hauptfenster::ausfuehrungstabellen);
    user.Does([](Window dialog) {
        dialog.Choose(6, 3);
        dialog.Press(Z_Dialog::ok);
    });
    liste.Get<Z_ListView>(5).SelectIndex(1);
    liste.Press(bearbeiten);
    // No message means that an entry being edited is not refused because of its twin, and the
    // different profiles show that only one of the two was changed.
    EXPECT_EQ(user.GetMessages(), QStringList{});
    EXPECT_NE(load()->GetAt(0)->GetAusfProfil(), load()->GetAt(1)->GetAusfProfil());
}

TEST_F(Stammdaten, WhoDeletesEntriesKnowsHowManyProfilesLoseTheirVariants) {
    const auto ask = [&](Z_ID manufacturer) {
        Select(7, manufacturer);
        const Window liste = GetWindow().Panel(Hauptfenster::ausfuehrungstabellen);
        liste.Get<Z_ListView>(5).selectAll();
        liste.Press(loeschen);
        // Only the last line counts: the number of affected profiles for the first manufacturer,
        // and for the new one its single entry 0000.
        return user.GetMessages().back().section(u'\n', -1);
    };
    // The colour-neutral entry can't be deleted, and the profiles that take it lose nothing.
    const auto profile = UseCase<Z_Uc_Profile>()->GetProfilListeSorted(Auswahl::Kastenprofil, hersteller, false);
    // Profiles with the mark 0 are left out, as they must not be part of the number shown.
    profile->RemoveIf([](const Z_Sarvel_ProfileAllg &profil) { return profil.GetFarbkennzeichen() == 0; });
    EXPECT_EQ(ask(hersteller),
              EvaluateString(ZGetText(u"ROLL_QST_AUSFUEHRUNG_IN_PROFILEN"_s), QString::number(profile->GetAnzahl())));
    EXPECT_EQ(ask(eigener), u"0000"_s);
}

TEST_F(Stammdaten, TheColourNeutralPaletteKeepsItsName) {
    const Window liste = Open(5, Hauptfenster::ausfuehrungspaletten);
    const QString name = ZGetText(u"ROLL_FARBKZ_AUSF_FARBNEUTRAL"_s);
    // Loads anew at each call, so that the last expectations see what the dialog has stored.
    const auto palette = [&] { return UseCase<Z_Uc_Ausfuehrungspaletten>()->LoadListe(eigener); };
    Z_Sarvel_AusfPalette renamed = *palette()->pElement(0);
    renamed.SetBezeichnung(u"no colour"_s);
    // The use case accepts the other name. The dialog must show the fixed one all the same, and
    // its OK must write that back.
    ASSERT_TRUE(UseCase<Z_Uc_Ausfuehrungspaletten>()->Update(renamed));
    user.Does([&](Window dialog) {
        EXPECT_TRUE(dialog.Get<Z_Edit>(6).isReadOnly());
        EXPECT_EQ(dialog.Text(6), name);
        dialog.Press(Z_Dialog::ok);
    });
    liste.Get<Z_ListView>(5).SelectIndex(0);
    liste.Press(bearbeiten);
    EXPECT_EQ(palette()->pElement(0)->GetBezeichnung(), name);
    EXPECT_EQ(palette()->pElement(0)->GetKennungFarbneutral(), 1);
}

TEST_F(Stammdaten, SlatsShowTheirArticleAndTheirDrawing) {
    user.Does([&](Window liste) {
        liste.SavePicture(u"Holzleisten"_s);
        const int before = liste.Get<Z_ListView>(5).GetItemCount();
        liste.Press(neu);
        EXPECT_EQ(liste.Get<Z_ListView>(5).GetItemCount(), before + 1);
        EXPECT_EQ(Cells(liste, 2), (QStringList{u"LEISTE-NEU"_s, u"neu"_s}));
        liste.Press(Z_Dialog::close);
    });
    // Taken when the button for a new slat is pressed in the step above, which goes on after this
    // dialog has closed.
    user.Does([&](Window dialog) {
        dialog.Type(2, u"LEISTE-NEU-ZU-LANG"_s);
        // The field holds 11 characters, so the text is cut behind the second hyphen.
        EXPECT_EQ(dialog.Text(2), u"LEISTE-NEU-"_s);
        dialog.Type(2, u"LEISTE-NEU"_s);
        dialog.Type(4, u"neu"_s);
        dialog.Type(24, u"33,5"_s);
        // Takes the first article, which fills two further fields. Deleting the article must empty
        // both again.
        user.Answers(0);
        dialog.Press(32);
        EXPECT_FALSE(dialog.Text(34).isEmpty());
        EXPECT_FALSE(dialog.Text(38).isEmpty());
        dialog.Key(32, Qt::Key_Delete);
        EXPECT_EQ(dialog.Text(34) + dialog.Text(38), QString{});
        user.Answers(0);
        dialog.Press(46);
        dialog.SavePicture(u"Holzleiste"_s);
        dialog.Press(Z_Dialog::ok);
    });
    ASSERT_TRUE(Run(Befehl::holzleisten));
    EXPECT_TRUE(user.IsDone());
    const auto leiste = UseCase<Z_Uc_RollladenleistenHolz>()->Load(OfKurzbez<Z_Sarvel_RollladenleistenHolz>(u"LEISTE-NEU"_s));
    ASSERT_TRUE(leiste);
    EXPECT_EQ(leiste->GetFertigmassBreite(), 33.5);
    EXPECT_FALSE(leiste->GetSkizzennummer().isEmpty());
    // The article was taken out again before OK, while the drawing chosen after it is stored.
    EXPECT_EQ(leiste->GetArtikelnummer(), QString{});
    // Slats belong to no manufacturer, so the reference stays invalid.
    EXPECT_FALSE(leiste->GetHersteller().IsValid());
}

} // namespace
