/*
 * Changes one field of all selected objects at once through the main window, and checks the
 * database and the messages. A test selects rows in a list, and Change prepares the user's answers
 * before it runs the command, because the questions come up while the command runs. The first
 * answer is the position of the field among those that GetFelder offers, the others belong to the
 * field. Which fields are offered can depend on the state of a use case's model, so tests of
 * profiles and tables set that first.
 */
#include "tests/screens/MainScreen.h"

#include "Sarvelin/massdata/MassData.h"
#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"
#include "Sarvelin/usecases/Z_Uc_RollladenleistenHolz.h"
#include "host/base/Z_Resource.h"

namespace {

class MassDataScreen : public MainScreenWithNeighbours {
protected:
    MassDataScreen() { Run(Befehl::editmodus); }

    // Answers the choice of a field, which the user knows by its name, and then each of its questions.
    template <class T> void Change(const QString &headlineKey, const QList<QVariant> &answers) {
        // The list has to be the one that the command will offer, since the answer is a position
        // in it.
        const auto felder = MassData::GetFelder<T>();
        const auto feld = std::ranges::find(felder, headlineKey, &MassData::Feld<T>::headlineKey);
        ASSERT_NE(feld, felder.end());
        user.Answers(int(feld - felder.begin()));
        for (const QVariant &answer : answers) user.Answers(answer);
        EXPECT_TRUE(Run(Befehl::massenaenderung));
        // An answer left over means that a question was not asked.
        EXPECT_TRUE(user.IsDone());
    }
    template <class T> size_t CheckTexts() {
        const auto felder = MassData::GetFelder<T>();
        // A key without a text comes back as it is.
        for (const auto &feld : felder)
            for (const QString &key : {feld.headlineKey, feld.progressKey}) EXPECT_NE(ZGetText(key), key);
        return felder.size();
    }
    // Into how many columns the fields write.
    template <class T> size_t CountColumns() {
        // All fields are applied to the same new object, each with the answer 2. If two of them
        // wrote to one column, fewer values would be set than there are fields.
        T object;
        for (const auto &feld : MassData::GetFelder<T>()) {
            user.Answers(2);
            // A field may give no change, and then there is nothing to apply.
            if (const auto aenderung = feld.ask()) aenderung(object);
        }
        Z_DataContainer row{object.GetDataContainerDef()};
        object.ToDataContainer(row);
        // The first three columns don't count, nor do empty values and those held as bytes.
        return size_t(std::ranges::count_if(row.GetValues().begin() + 3, row.GetValues().end(), [](const Z_ColumnValue &value) {
            return value.index() != 0 && !std::holds_alternative<QByteArray>(value);
        }));
    }
    void SelectAll(int node) {
        Select(node, hersteller);
        // The panels are numbered in steps of 100. The list in the visible one gets the focus
        // before its rows are selected, as the command works on what the user is at.
        for (int panel = Hauptfenster::logo; panel <= Hauptfenster::rollladensysteme; panel += 100)
            if (ZGetMainPanel()->GetContainer().GetPanel(panel)->isVisible()) {
                GetWindow().Panel(panel).Focus(5);
                GetWindow().Panel(panel).Get<Z_ListView>(5).selectAll();
            }
    }
};

TEST_F(MassDataScreen, EveryKindOffersItsFields) {
    EXPECT_EQ(CheckTexts<Z_Sarvel_BedienSystem>(), 6u);
    EXPECT_EQ(CheckTexts<Z_Sarvel_KastenSystem>(), 6u);
    EXPECT_EQ(CheckTexts<Z_Sarvel_PanzerSystem>(), 1u);
    EXPECT_EQ(CheckTexts<Z_Sarvel_RollladenSystem>(), 14u);
    EXPECT_EQ(CheckTexts<Z_Sarvel_RollladenleistenHolz>(), 15u);
    auto &profile = *UseCase<Z_Uc_Profile>()->GetModel();
    // For each profilart from 1 to 5, the number of fields of the profile and then of its
    // variants: 11 and 7 for the first.
    const std::pair<size_t, size_t> byProfilart[]{{11, 7}, {8, 8}, {9, 7}, {5, 7}, {5, 7}};
    for (int profilart = 1; profilart <= 5; ++profilart) {
        // The fields are made from this model, so it has to be set before each count.
        profile.SetProfilart(profilart);
        EXPECT_EQ(CheckTexts<Z_Sarvel_ProfileAllg>(), byProfilart[profilart - 1].first);
        EXPECT_EQ(CheckTexts<Z_Sarvel_ProfileAusfuehrung>(), byProfilart[profilart - 1].second);
    }
    auto &tabellen = *UseCase<Z_Uc_Ausfuehrungstabellen>()->GetModel();
    tabellen.SetKennung(0);
    EXPECT_EQ(CheckTexts<Z_Sarvel_AusfTabelle>(), 3u);
    tabellen.SetKennung(4);
    EXPECT_EQ(CheckTexts<Z_Sarvel_AusfTabelle>(), 2u);
}

// The numbers are those of the fields in the test above, so each field has set a value and no two
// share a column.
TEST_F(MassDataScreen, EachFieldHasAColumnOfItsOwn) {
    EXPECT_EQ(CountColumns<Z_Sarvel_BedienSystem>(), 6u);
    EXPECT_EQ(CountColumns<Z_Sarvel_KastenSystem>(), 6u);
    EXPECT_EQ(CountColumns<Z_Sarvel_RollladenSystem>(), 14u);
    EXPECT_EQ(CountColumns<Z_Sarvel_RollladenleistenHolz>(), 15u);
}

TEST_F(MassDataScreen, AllSelectedObjectsGetTheValueOrNone) {
    SelectAll(22);
    // Loads the systems anew each time. With fewer than two of them, a change of just one object
    // would pass for a change of all.
    const auto all = [&](auto condition) {
        const auto systeme = UseCase<Z_Uc_RollladenSystem>()->LoadListe(hersteller);
        return systeme->GetAnzahl() > 1 && std::ranges::all_of(*systeme, condition);
    };
    const auto haveVerstaerkungAb = [](double value) {
        return [=](auto &system) { return system.GetProfilverstaerkungAb() == value; };
    };
    // The prompt stays open until there is a number.
    Change<Z_Sarvel_RollladenSystem>(u"ROLL_MASSDATA_PROFILVERSTAERKUNGAB_ZUORDNEN"_s,
                                     {QString{u""_s}, Z_MessageBox::Ok, u"1.234,5"_s});
    // The empty answer brought up a message, closed with Ok, and then the prompt came again. In
    // 1.234,5 the point groups the thousands, so it is stored as 1234.5.
    EXPECT_TRUE(all(haveVerstaerkungAb(1234.5)));
    Change<Z_Sarvel_RollladenSystem>(u"ROLL_MASSDATA_SKIZZEKASTENERF_ZUORDNEN"_s, {Z_MessageBox::No});
    EXPECT_TRUE(all([](auto &system) { return system.GetSkizzeKastenErf() == 0; }));
    // Yes sets 1. The cancelled question after it has to leave that 1 alone and not store it as a
    // No.
    for (const int answer : {Z_MessageBox::Yes, Z_MessageBox::Cancelled}) {
        Change<Z_Sarvel_RollladenSystem>(u"ROLL_MASSDATA_SKIZZEKASTENERF_ZUORDNEN"_s, {answer});
        EXPECT_TRUE(all([](auto &system) { return system.GetSkizzeKastenErf() == 1; }));
    }

    const auto systeme = UseCase<Z_Uc_RollladenSystem>()->LoadListe(hersteller);
    const Z_ID last = systeme->GetAt(systeme->GetAnzahl() - 1)->GetZid();
    // Just the update of the last system fails, so the others have to keep their 1234.5 as well,
    // and none may be left with 7.
    ASSERT_TRUE(database.LetFail(u"UPDATE ON ROLL_ROLLLADENSYSTEM WHEN OLD.S04_ID=%1"_s.arg(last.ToInt64())));
    const auto told = user.GetMessages().size();
    Change<Z_Sarvel_RollladenSystem>(u"ROLL_MASSDATA_PROFILVERSTAERKUNGAB_ZUORDNEN"_s, {u"7"_s});
    // Lets what is still queued happen before the messages are looked at.
    QCoreApplication::processEvents();
    EXPECT_TRUE(all(haveVerstaerkungAb(1234.5)));
    EXPECT_GT(user.GetMessages().size(), told);
    EXPECT_TRUE(user.GetMessages().back().endsWith(u'\n' + ZGetText(u"ROLL_MASSDATA_NICHTS_GEAENDERT"_s)));
}

// The entry marked as colour neutral is passed over and reported, while the others get the chosen
// palette.
TEST_F(MassDataScreen, TheColourNeutralEntryKeepsItsPalette) {
    SelectAll(7);
    Change<Z_Sarvel_AusfTabelle>(u"ROLL_MASSDATA_AUSFPROFIL_ZUORDNEN"_s, {1});
    const auto liste = UseCase<Z_Uc_Ausfuehrungstabellen>()->LoadListe(Z_Uc_Ausfuehrungstabellen::Key(hersteller, 1));
    std::set<Z_ID> paletten;
    for (const Z_Sarvel_AusfTabelle &eintrag : *liste)
        if (eintrag.GetKennungFarbneutral() != 1) paletten.insert(eintrag.GetAusfProfil());
        else EXPECT_NE(eintrag.GetAusfProfil(), liste->GetAt(liste->GetAnzahl() - 1)->GetAusfProfil());
    // One palette is left among all the other entries. The neutral one was compared with the last
    // of the list, which has the new one.
    EXPECT_EQ(paletten.size(), 1u);
    const QString told = user.GetMessages().back();
    EXPECT_TRUE(told.startsWith(u"0000: "_s + ZGetText(u"ROLL_MSG_FARBNEUTRAL_BLEIBT"_s))) << told.toStdString();
    EXPECT_TRUE(told.endsWith(u"4 geändert, 1 nicht übernommen"_s)) << told.toStdString();
}

TEST_F(MassDataScreen, VariantsAreChangedWithTheirProfile) {
    Select(13, hersteller);
    const Window liste = GetWindow().Panel(Hauptfenster::profile);
    liste.Get<Z_ListView>(5).SelectIndex(0);
    // Kept from before the editor opens, as the price is looked up by it inside the editor and
    // after it.
    const Z_ID id = liste.Get<Z_ListView>(5).GetSelectedItems().pElement(0)->GetZid();
    const auto preis = [&] { return UseCase<Z_Uc_Profile>()->GetProfilAusfuehrungListe(id)->GetAt(0)->GetPreis(); };
    const double before = preis();
    // Only prepared here: it runs when the button below opens the editor.
    user.Does([&](Window editor) {
        editor.Get<Z_TabContainer>(4200).SetCurrentPage(2);
        editor.Panel(4700).Focus(2);
        editor.Panel(4700).Get<Z_ListView>(2).selectAll();
        Change<Z_Sarvel_ProfileAusfuehrung>(u"ROLL_MASSDATA_PREIS_ZUORDNEN"_s, {u"77"_s});
        // The new price is so far just in the editor. The database gets it with the profile when
        // ok is pressed.
        EXPECT_EQ(preis(), before);
        editor.Press(Z_Dialog::ok);
    });
    liste.Press(1);
    EXPECT_EQ(preis(), 77);
}

} // namespace
