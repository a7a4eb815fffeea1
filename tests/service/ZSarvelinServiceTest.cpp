// How requests reach their readers, and what all answers have in common.
#include "tests/service/ServiceTest.h"

#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"
#include "Sarvelin/usecases/Z_Uc_RollladenleistenHolz.h"
#include "host/module/Z_UcServer.h"
#include "host/module/Z_VeskApplication.h"

#include <thread>

namespace {

// Some tests hand the workspace to the application and to the use case server, both of which
// outlive the test. The destructor takes it back before the base fixture is torn down, and it also
// runs when an assertion has ended the test early. Without it, the next test would meet stale
// pointers.
class ZSarvelinServiceTest : public ServiceTest {
protected:
    ~ZSarvelinServiceTest() override {
        ZGetUcServer().ReleaseAll();
        ZGetVeskApplication().SetWorkSpace(nullptr);
    }
};

// Ping answers under "service_data" with "return", unlike the data requests with "server_sarvelin"
// and "call_return".
const std::string pong = "service_data\n  return true\n";

} // namespace

TEST_F(ZSarvelinServiceTest, NamesAreFoundWithoutRegardToCaseOnly) {
    EXPECT_EQ(Ask(u"$ping"_s), pong);
    EXPECT_EQ(Ask(u"$PiNG"_s), pong);
    // Names are neither trimmed nor completed: a blank at either end, a missing sign or the sign
    // alone is enough to miss.
    for (const QString &name : {QString{}, u" $ping"_s, u"$ping "_s, u"ping"_s, u"$get_backup_items"_s, u"%"_s})
        EXPECT_EQ(Ask(name), "no answer") << name.toStdString();
    // Only one name begins with a per cent sign.
    const Z_ExchangeValue kurzbez{u"kurzbez"_s, u"RS"_s};
    EXPECT_EQ(Ask(u"%get_materialbezug_fuehrungsdaten"_s, {kurzbez}), "server_sarvelin\n  call_return false\n");
    // The argument is the same as in the request before, so only the first character of the name
    // can be the reason for the refusal.
    EXPECT_EQ(Ask(u"$get_materialbezug_fuehrungsdaten"_s, {kurzbez}), "no answer");
}

// Leaves out one needed argument at a time while the others are present. For $get_ausfbezeichnung
// that makes two requests, one with a null ausfnr and one with a null profilart. A new request
// with mandatory arguments belongs in this table.
TEST_F(ZSarvelinServiceTest, RequestWithoutWhatItNeedsGetsNoAnswer) {
    const struct {
        const char16_t *name;
        std::vector<const char16_t *> needs;
    } requests[]{{u"$get_ausfbezeichnung", {u"ausfnr", u"profilart"}},
                 {u"$get_drucktext", {u"kennung", u"kurzbez"}},
                 {u"$get_oldausfgruppe_for_old_pf", {u"ausfnr", u"kennung"}},
                 {u"$get_ta_profilausfuehrung", {u"kurzbez", u"profilart"}},
                 {u"$get_ta_profilgewicht", {u"kurzbez"}},
                 {u"$get_ta_profilbezeichnung", {u"kurzbez"}},
                 {u"$get_bezeichnung", {u"kennung", u"kurzbez"}},
                 {u"$export_aufmass_data", {u"aufmass_data_dir"}},
                 {u"$get_materialbezug_kastensystem", {u"kurzbez"}},
                 {u"$get_materialbezug_panzersystem", {u"kurzbez"}},
                 {u"%get_materialbezug_fuehrungsdaten", {u"kurzbez"}},
                 {u"$get_herstellerbyprofilnr", {u"kurzbez"}}};
    for (const auto &[name, needs] : requests)
        for (const char16_t *const missing : needs) {
            Z_ExchangeItemClass arguments{u"request"_s};
            // This compares addresses, not texts. It works because missing is itself taken from
            // needs, and the names within one row differ.
            for (const char16_t *const key : needs)
                if (key != missing) arguments.Add(QString::fromUtf16(key), 1);
            // A value that is null is as good as none.
            arguments.AddItem(std::make_unique<Z_ExchangeValue>(QString::fromUtf16(missing)));
            EXPECT_EQ(Ask(QString::fromUtf16(name), arguments, {}), "no answer") << QString::fromUtf16(name).toStdString();
        }
}

TEST_F(ZSarvelinServiceTest, ConstructionServicesAreChosenByNumber) {
    const std::string root = "server_sarvelin\n";
    // Only the root is checked, since the services get no specific arguments and their contents
    // differ. The next line tries the numbers just outside 1 to 17.
    for (int nr = 1; nr <= 17; ++nr) EXPECT_TRUE(Service(nr).starts_with(root)) << nr;
    for (const int nr : {-1, 0, 18}) EXPECT_EQ(Service(nr), "no answer") << nr;
    EXPECT_EQ(Ask(u"$get_konstruktion_data"_s), "no answer");
    // As it comes from the command line.
    EXPECT_EQ(Ask(u"$get_konstruktion_data"_s, {{u"servicenr"_s, u"15"_s}}), root + "  anschlussobenliste []\n");
    // Text is accepted as a number only if it can be read as one: "15" is, "zwei" isn't.
    EXPECT_EQ(Ask(u"$get_konstruktion_data"_s, {{u"servicenr"_s, u"zwei"_s}}), "no answer");
}

// Both manufacturers get a system named "PS", so the bezeichnung tells whose data were read.
TEST_F(ZSarvelinServiceTest, UnknownManufacturerIsAnsweredByTheOneThatStandsIn) {
    Add<Z_Sarvel_PanzerSystem>(u"PS"_s, [](auto &system) { system.SetBezeichnung(u"of MUSTER"_s); });
    const auto ask = [&](const QString &kurzbez) {
        return Ask(u"$get_konstruktion_data"_s, {{u"servicenr"_s, 3}, {u"hersteller"_s, kurzbez}, {u"kurzbez"_s, u"PS"_s}},
                   u"bezeichnung"_s);
    };
    // With only MUSTER present nobody stands in, and its data must not be given out under another
    // name.
    EXPECT_EQ(ask(u"unknown"_s), "nothing");

    // The member is replaced before the next Add, so that the second "PS" belongs to the new
    // manufacturer.
    hersteller = Add<Z_Sarvell_Hersteller>(u"STD"_s, [](auto &h) { h.SetZid(Z_ID{555}); });
    Add<Z_Sarvel_PanzerSystem>(u"PS"_s, [](auto &system) { system.SetBezeichnung(u"of 555"_s); });
    EXPECT_EQ(ask(u"unknown"_s), "bezeichnung \"of 555\"\n");
    EXPECT_EQ(ask({}), "bezeichnung \"of 555\"\n");
    EXPECT_EQ(ask(u"MUSTER"_s), "bezeichnung \"of MUSTER\"\n");
}

TEST_F(ZSarvelinServiceTest, TimestampIsThatOfTheLatestChange) {
    EXPECT_EQ(Ask(u"$get_timestamp"_s), "server_sarvelin\n  maxmoddate \"000\"\n");
    // Up to here the application had no workspace and the answer was "000". The service reads the
    // time through the application, so setting it changes the result.
    ZGetVeskApplication().SetWorkSpace(&*workspace);
    // Loaded back from the workspace, so the expected time is the stored one, down to the
    // milliseconds.
    const auto muster = workspace->LoadObject<Z_Sarvell_Hersteller>(hersteller);
    const std::string time = muster->GetModDate().toString(Qt::ISODateWithMs).toStdString();
    EXPECT_EQ(Ask(u"$get_timestamp"_s), "server_sarvelin\n  maxmoddate \"" + time + "\"\n");
}

TEST_F(ZSarvelinServiceTest, CleansTheWoodenSlatsOnRequest) {
    const QString name = u"$upgrade_rollladenleistenholz"_s;
    EXPECT_EQ(Ask(name), "service_data\n  call_return false\n") << "nobody is there to do it";
    const Z_ID leiste = Add<Z_Sarvel_RollladenleistenHolz>(u"L"_s);
    // The first request had to come before this registration, as its failure depends on the use
    // case being absent. The second one then empties the manufacturer of the slat added above.
    ZGetUcServer().RegisterUseCase<Z_Uc_RollladenleistenHolz>(&*workspace);
    EXPECT_EQ(Ask(name), "service_data\n  call_return true\n");
    EXPECT_EQ(workspace->LoadObject<Z_Sarvel_RollladenleistenHolz>(leiste)->GetHersteller(), Z_ID{});
}

// The service is built directly on the failing workspace, so that the null result itself can be
// checked.
TEST_F(ZSarvelinServiceTest, FailureEndsAsNoAnswerWithOneReport) {
    FailingWorkSpace failing;
    Z_ErrorLog log;
    // Declared after the log it refers to and therefore destroyed before it.
    const Z_ErrorHandlerCookie cookie{log};
    EXPECT_EQ(ZSarvelinService{failing}.FillExchangeContainer(u"$get_konstruktion_data"_s, ToRecord({{u"servicenr"_s, 1}})),
              nullptr);
    // ASSERT rather than EXPECT, because the next line reads the first element.
    ASSERT_EQ(log.GetLines().size(), 1u);
    EXPECT_EQ(log.GetLines()[0].text, u"Die Anfrage an die Rollladen-Stammdaten ist fehlgeschlagen."_s);
}

// Three threads ask 30 times each while this thread saves the same record 30 times. The record is
// written back with unchanged contents, so one expected text holds throughout.
TEST_F(ZSarvelinServiceTest, AnswersSeveralThreadsWhileDataChange) {
    const Z_ID id = Add<Z_Sarvel_PanzerSystem>(u"PS"_s);
    const std::string expected = Service(3, {{u"kurzbez"_s, u"PS"_s}});
    std::vector<std::thread> threads;
    for (int i = 0; i < 3; ++i)
        threads.emplace_back([&] {
            for (int j = 0; j < 30; ++j) EXPECT_EQ(Service(3, {{u"kurzbez"_s, u"PS"_s}}), expected);
        });
    const auto system = workspace->LoadObject<Z_Sarvel_PanzerSystem>(id);
    // EXPECT lets the loop go on after a failure. Leaving the test here would destroy joinable
    // threads, which ends the whole program.
    for (int j = 0; j < 30; ++j) EXPECT_TRUE(workspace->Update(*system));
    for (std::thread &thread : threads) thread.join();
}
