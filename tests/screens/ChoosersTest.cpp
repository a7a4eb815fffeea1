/*
 * Choosers are opened as dialogs, their rows are read, and what the user takes is compared with
 * what the chooser hands back. The fixture switches to edit mode and loads one profile and one
 * system into the models of the use cases before each test. The user's step is queued before the
 * chooser starts and does its work while that call waits. One test goes through ZSarvelinService
 * instead and looks at the XML of its answers.
 */
#include "tests/screens/MainScreen.h"

#include "Sarvelin/choosers/Choosers.h"
#include "Sarvelin/service/ZSarvelinService.h"
#include "Sarvelin/usecases/Z_Uc_PanzerSystem.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_Rabattgruppen.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"
#include "host/exchange/Z_XMLDOMDocument.h"

#include <future>

using namespace Auswahl;

namespace {

class Choosers : public MainScreen {
protected:
    Choosers() {
        Run(Befehl::editmodus);
        profile.SetHersteller(hersteller);
        systeme.SetHersteller(hersteller);
        UseCase<Z_Uc_Rabattgruppen>()->GetModel()->SetHersteller(hersteller);
        profile.Load(UseCase<Z_Uc_Profile>()->GetProfilID(u"SW-60"_s, Kastenprofil, hersteller));
        systeme.Load(UseCase<Z_Uc_RollladenSystem>()->LoadID(hersteller, u"VORBAU-ALU"_s));
    }

    // The short names on offer; the user takes the last.
    template <class Pac> QStringList RowsOf(const auto &...args) {
        QStringList names;
        user.Does([&](Window dialog) {
            auto &list = dialog.Get<Z_ListView>(1);
            const Z_ListItemList rows = list.GetItems();
            for (const Z_ListItem &row : rows) names << row.GetColumnText(0);
            // An empty list gives the index -1, and Return then leaves the chooser with an empty
            // short name, as with Z_Pac_ChooserSysteme and the argument 4.
            list.SelectIndex(list.GetItemCount() - 1);
            dialog.Key(1, Qt::Key_Return);
        });
        Pac chooser{Z_PacRunAsDlg{u"ROLL_CHOOSE_SYSTEM"_s}, nullptr, args...};
        EXPECT_TRUE(chooser.Start());
        EXPECT_EQ(chooser.GetSelectedKurzbez(), names.isEmpty() ? QString{} : names.back());
        return names;
    }

    // References to the models of the use cases, bound before the constructor body runs, which
    // already loads through them.
    Z_Pac_Model_Profile &profile = *UseCase<Z_Uc_Profile>()->GetModel();
    Z_Pac_Model_Rollladensystem &systeme = *UseCase<Z_Uc_RollladenSystem>()->GetModel();
};

TEST_F(Choosers, OfferTheirRowsAndGiveBackTheOneTaken) {
    const Z_ID alu = UseCase<Z_Uc_PanzerSystem>()->LoadID(hersteller, u"ALU"_s);
    using Panzer = Z_Pac_ChooserPanzerSystem;
    using Profile = Z_Pac_ListeProfilChooser;

    EXPECT_EQ(RowsOf<Z_Pac_ChooserHersteller>(), QStringList{u"MUSTERWERK"_s});
    // RowsOf takes the last row, so here VORBAU is what the chooser has to give back.
    EXPECT_EQ(RowsOf<Z_Pac_ChooserSysteme>(0), (QStringList{u"AUFSATZ"_s, u"VORBAU"_s}));
    EXPECT_EQ(RowsOf<Z_Pac_ChooserSysteme>(2), (QStringList{u"GURT"_s, u"MOTOR"_s}));
    EXPECT_TRUE(RowsOf<Z_Pac_ChooserSysteme>(3).contains(u"HOLZFENSTER"_s));
    EXPECT_EQ(RowsOf<Z_Pac_ChooserSysteme>(4), QStringList{});
    // For a profile module's system also those of this module.
    EXPECT_EQ(RowsOf<Panzer>(hersteller, int{Panzer::Systeme}, 1, u"AL65"_s, Z_ID{}), (QStringList{u"ALU"_s, u"KUNSTSTOFF"_s}));
    EXPECT_EQ(RowsOf<Panzer>(hersteller, int{Panzer::Panzer}, 0, QString{}, alu), (QStringList{u"*"_s, u"ALU-37"_s}));
    EXPECT_EQ(RowsOf<Z_Pac_ChooserRabattgruppe>(), (QStringList{u"A"_s, u"B"_s, u"C"_s}));
    EXPECT_EQ(RowsOf<Z_Pac_ChooserVstTabelle>(), QStringList{u"1"_s});
    EXPECT_EQ(RowsOf<Profile>(int{Profile::Verstaerkungsprofile}), (QStringList{u"VS-20"_s, u"VS-30"_s}));
    EXPECT_EQ(RowsOf<Profile>(int{Profile::RollladenleistenHolz}), (QStringList{u"HL-30"_s, u"HL-45"_s, u"HL-60"_s}));
}

TEST_F(Choosers, ACancelledOneGivesNothing) {
    user.Does([](Window dialog) { dialog.Press(Z_Dialog::cancel); });
    EXPECT_FALSE(ChooseProfil(nullptr, Z_Pac_ListeProfilChooser::Kastenprofile));
}

TEST_F(Choosers, OtherModulesLetTheUserPickAManufacturer) {
    const auto ask = [&](int listenart) {
        Z_ExchangeItemClass arguments{u"request"_s};
        arguments.Add(u"listenart"_s, listenart);
        const Answer answer = ZSarvelinService{*database}.FillExchangeContainer(u"chooser_hersteller"_s, arguments);
        // A null answer becomes an empty array, so that -1 can be told from a cancelled chooser,
        // whose answer still has XML.
        return answer ? ToXML(*answer).GetText() : QByteArray{};
    };
    EXPECT_TRUE(ask(-1).isEmpty());
    user.Does([&](Window dialog) {
        // While this one is open there is no other.
        EXPECT_TRUE(ask(0).contains("<return type=\"bool\">false</return>"));
        dialog.Press(Z_Dialog::ok);
    });
    const QByteArray answer = ask(0);
    EXPECT_TRUE(answer.contains("<call_return type=\"bool\">true</call_return>")) << answer.toStdString();
    EXPECT_TRUE(answer.contains("<kurzbez type=\"string\">MUSTERWERK</kurzbez>"));
    // Nobody takes one.
    const QByteArray cancelled = ask(0);
    EXPECT_TRUE(cancelled.contains("<call_return type=\"bool\">false</call_return>"));
    EXPECT_TRUE(cancelled.contains("<return type=\"bool\">true</return>"));
    // When nothing is taken, the text auswahl does not occur in the answer at all, not even as an
    // empty element.
    EXPECT_FALSE(cancelled.contains("auswahl"));
    // Also for whoever asks on a thread of his own.
    auto other = std::async(std::launch::async, ask, 0);
    // qWaitFor keeps handling events on this thread while the other one waits for its answer; a
    // plain get() would block them, and the chooser could not be shown and closed here.
    EXPECT_TRUE(QTest::qWaitFor([&] { return other.wait_for(std::chrono::seconds{0}) == std::future_status::ready; }));
    EXPECT_EQ(other.get(), cancelled);
}

TEST_F(Choosers, ProfilesAreTakenWithTheEditKeyToo) {
    user.Does([](Window dialog) { dialog.Key(1, Qt::Key_F2); });
    const auto row = ChooseProfil(nullptr, Z_Pac_ListeProfilChooser::Panzerprofile);
    ASSERT_TRUE(row);
    // The id of the row is compared with the one looked up under the short name in its first
    // column, so it does not matter which profile F2 takes.
    EXPECT_EQ(row->GetZid(), UseCase<Z_Uc_Profile>()->GetProfilID(row->GetColumnText(0), Panzerprofil, hersteller));
}

} // namespace
