/*
 * A dialog for one box and a list dialog for the boxes of a system are put together here from
 * shared templates, and the tests work them through a scripted user. The tests hold a reference to
 * the Kastenliste in the model of Z_Uc_KastenSystem and watch it change behind the open window.
 * Steps are queued before Start, and a dialog opened inside another takes the next step in the
 * queue.
 */
#include "tests/screens/MainScreen.h"

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/screens/Fields.h"
#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"

namespace {

const Panel<Z_Kasten> kastenPanel{"KASTEN", {Panels::edit(1, "ROLL_KURZBEZEICHNUNG", &Z_Kasten::kurzbez, Panels::key(20))}};

// The fault function gives the key of a message for a value that is refused and an empty text for
// one that is accepted; FALSCH is the one name it refuses.
class KastenDialog : public ElementDialog<Z_Uc_KastenSystem, Z_KastenListe> {
public:
    KastenDialog(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor)
        : ElementDialog{runMode, parent, cursor, {.panel = kastenPanel, .fault = [](auto &view) {
                                                      return view.GetObject().kurzbez == u"FALSCH"_s ? "ZST_FEHLER" : "";
                                                  }}} {}
};

// Of the buttons of list 5 the tests use 3 to add and 2 to remove, and button 7 copies the
// selected row.
const PanelTable listPanel{"KAESTEN", {Panels::list(5, Befehl::hauptliste, {3, 1, 2}, {{7, Befehl::duplizieren}})}};

// The boxes of a system, with the commands of the master lists.
class KaestenDialog : public ListenSeite<Z_Uc_KastenSystem> {
public:
    explicit KaestenDialog(Z_Pac_Basis *parent)
        // clang-format off
        : ListenSeite{Z_PacRunAsDlg{u"ROLL_KASTEN"_s},
                      parent,
                      {listPanel, {}, [](auto &model, Z_Pac_Basis &pac) {
                           return std::vector{
                               ElementList<KastenDialog>(pac, model.GetElemente(), Befehl::hauptliste, "ROLL_KASTEN",
                                                         {},
                                                         {.id = 5,
                                                          .titleKey = u"ROLL_KASTEN"_s,
                                                          .message = u"RESET_SYS"_s,
                                                          .duplicate = {Befehl::duplizieren},
                                                          .remove = {.questionKey = "ROLL_QST_DELETE_KASTEN"}})};
                       }}} {}
    // clang-format on
};

TEST_F(MainScreen, ElementsAreCopiedUnderAShortNameOfTheirOwn) {
    Run(Befehl::editmodus);
    auto &model = *UseCase<Z_Uc_KastenSystem>()->GetModel();
    ASSERT_TRUE(model.Load(UseCase<Z_Uc_KastenSystem>()->LoadListeSorted(hersteller)->pElement(0)->GetZid()));
    auto &kaesten = model.GetObject().GetKastenListe();
    const int before = kaesten.Anzahl();
    const QString kurzbez = kaesten.pElement(0)->kurzbez;

    // The first press of 7 meets the step that cancels, so the number of boxes stays; the second
    // meets the step that accepts.
    user.Does([&](Window list) {
        auto &rows = list.Get<Z_ListView>(5);
        rows.SelectIndex(0);
        list.Press(7);
        EXPECT_EQ(kaesten.Anzahl(), before);
        list.Press(7);
        EXPECT_EQ(rows.GetSelectedItems().pElement(0)->GetColumnText(0), u"KOPIE"_s);
        user.Answers(Z_MessageBox::Yes);
        // The copy is selected once it is made, so row 0 has to be selected again, or the copy
        // would be the one removed.
        rows.SelectIndex(0);
        list.Press(2);
    });
    user.Does([](Window duplikat) { duplikat.Press(Z_Dialog::cancel); });
    user.Does([&](Window duplikat) {
        duplikat.Type(7, kurzbez);
        duplikat.Press(Z_Dialog::ok);
        EXPECT_EQ(user.GetMessages(), QStringList{ZGetText(u"ROLL_MSG_KURZBEZEICHNUNG_VORHANDEN"_s)});
        duplikat.Type(7, u"KOPIE"_s);
        duplikat.Press(Z_Dialog::ok);
    });
    KaestenDialog{pac.get()}.Start();

    EXPECT_TRUE(user.IsDone());
    ASSERT_EQ(kaesten.Anzahl(), before);
    // With two boxes the copy makes three and the removal two again, so KOPIE stands at index 1,
    // which is before - 1.
    EXPECT_EQ(kaesten.pElement(before - 1)->kurzbez, u"KOPIE"_s);
    EXPECT_GT(kaesten.pElement(before - 1)->kastenprofilliste.Anzahl(), 0);
}

TEST_F(MainScreen, AnElementIsAcceptedWithoutFaultAndItsListFollowsMessages) {
    Run(Befehl::editmodus);
    auto &model = *UseCase<Z_Uc_KastenSystem>()->GetModel();
    model.New();
    auto &kaesten = model.GetObject().GetKastenListe();
    user.Does([&](Window list) {
        list.Press(3);
        ASSERT_EQ(kaesten.Anzahl(), 1);
        EXPECT_EQ(list.Get<Z_ListView>(5).GetItemCount(), 1);
        kaesten.RemoveAll();
        // The dialog was given this same message for its list, which is how the rows come to
        // follow the emptied Kastenliste.
        model.SetChanged(u"RESET_SYS"_s);
        EXPECT_EQ(list.Get<Z_ListView>(5).GetItemCount(), 0);
    });
    user.Does([&](Window kasten) {
        kasten.Type(1, u"FALSCH"_s);
        kasten.Press(Z_Dialog::ok);
        EXPECT_EQ(user.GetMessages(), QStringList{ZGetText(u"ZST_FEHLER"_s)});
        kasten.Type(1, u"RICHTIG"_s);
        kasten.Press(Z_Dialog::ok);
    });
    KaestenDialog{pac.get()}.Start();
    EXPECT_TRUE(user.IsDone());
}

} // namespace
