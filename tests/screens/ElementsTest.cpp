#include "MainScreen.h"

#include "screens/Elements.h"
#include "screens/Fields.h"
#include "usecases/Z_Uc_KastenSystem.h"

namespace {

const Panel<Z_Kasten> kastenPanel{"KASTEN", {Panels::edit(1, "ROLL_KURZBEZEICHNUNG", &Z_Kasten::kurzbez, Panels::key(20))}};

class KastenView : public EditView<Z_Pac_Model_Kastensystem, Z_Kasten> {
public:
    explicit KastenView(Model &model) : EditView{model, kastenPanel} {}
    auto &GetCursor() const { return GetModel().GetElemente(); }
    Z_Kasten &GetObject() override { return *GetCursor().GetCurrent(); }
};
using KastenPac = ScreenPac<ElementCtrl<Z_Uc_KastenSystem, KastenView>>;

const PanelTable listPanel{"KAESTEN", {Panels::list(5, {{3, 1200}, {1, 1202}, {2, 1201}, {7, 1888}})}};

class KaestenView : public ScreenView<Z_Pac_Model_Kastensystem> {
public:
    explicit KaestenView(Model &model) : ScreenView{model, listPanel} {}
};

// The boxes of a system, with the commands of the master lists.
class KaestenCtrl : public ScreenCtrl<Z_Uc_KastenSystem, KaestenView> {
public:
    KaestenCtrl(UseCase &useCase, View &view, Z_Pac_Basis &pac) : ScreenCtrl{useCase, view, pac} {
        AddList(ElementList<KastenPac>(pac, GetModel().GetElemente(), 1200, "ROLL_KASTEN",
                                       {.id = 5,
                                        .columns = {{"ROLL_KURZBEZEICHNUNG"}},
                                        .fill = [this](Z_ListItemList &rows) { GetModel().FillKastenItems(rows); },
                                        .titleKey = u"ROLL_KASTEN"_s,
                                        .edit = {1202},
                                        .duplicate = {1888},
                                        .remove = {1201, "ROLL_QST_DELETE_KASTEN"}}));
    }
};

TEST_F(MainScreen, ElementsAreCopiedUnderAShortNameOfTheirOwn) {
    Run(1214);
    auto &model = *UseCase<Z_Uc_KastenSystem>()->GetModel();
    ASSERT_TRUE(model.Load(UseCase<Z_Uc_KastenSystem>()->LoadListeSorted(hersteller)->pElement(0)->GetZid()));
    auto &kaesten = model.GetObject().GetKastenListe();
    const int before = kaesten.Anzahl();
    const QString kurzbez = kaesten.pElement(0)->kurzbez;

    user.Does([&](Window list) {
        auto &rows = list.Get<Z_ListView>(5);
        rows.SelectIndex(0);
        list.Press(7);
        EXPECT_EQ(kaesten.Anzahl(), before);
        list.Press(7);
        EXPECT_EQ(rows.GetSelectedItems().pElement(0)->GetColumnText(0), u"KOPIE"_s);
        user.Answers(Z_MessageBox::Yes);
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
    ScreenPac<KaestenCtrl>{Z_PacRunAsDlg{u"ROLL_KASTEN"_s}, pac.get()}.Start();

    EXPECT_TRUE(user.IsDone());
    ASSERT_EQ(kaesten.Anzahl(), before);
    EXPECT_EQ(kaesten.pElement(before - 1)->kurzbez, u"KOPIE"_s);
    EXPECT_GT(kaesten.pElement(before - 1)->kastenprofilliste.Anzahl(), 0);
}

} // namespace
