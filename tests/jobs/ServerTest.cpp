// What takes long, over a server that is far away: nothing may wait there for each record.
#include "Sarvelin/jobs/Drucktexte.h"
#include "Sarvelin/jobs/Preise.h"
#include "Sarvelin/jobs/Z_WorkerThread_DuplicateHersteller.h"
#include "Sarvelin/jobs/Z_WorkerThread_HerstellerAusfDatenUebernehmen.h"

#include "Sarvelin/exchange/ExchangeSets.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/data/Z_Connection.h"
#include "tests/jobs/JobTest.h"

namespace {

// Counts the ways to the server that a job takes. The database gets more than 160 profiles first,
// so a job that went there once for each of them would be far over the limit of 80.
class Server : public JobTest {
protected:
    void SetUp() override {
        // Leaves SetUp before any copies are made, and the test itself doesn't run then.
        if (TestWorkSpace::GetPlace() != TestWorkSpace::Server) GTEST_SKIP() << "there is no server";
        const auto profile = database->LoadObjects(Z_Sarvel_ProfileAllg{});
        Z_ID id;
        // Nine copies of each profile. Cutting the name to 17 characters leaves room for the
        // hyphen and the digit that tells the copies apart.
        for (const Z_Sarvel_ProfileAllg &profil : *profile)
            for (int i = 0; i < 9; ++i)
                ASSERT_TRUE(UseCase<Z_Uc_Sarvelin>()->Duplicate<Z_Sarvel_ProfileAllg>(
                    profil.GetZid(), profil.GetKurzbez().left(17) + u"-%1"_s.arg(i), profil.GetBezeichnung(), id));
        ASSERT_GT(Count<Z_Sarvel_ProfileAllg>(), 2 * most);
    }

    // The counter is shared and runs on, so just the difference counts. The limit itself is
    // already too much: with 80, at most 79 ways pass.
    static void ExpectFewWays(const char *name, const auto &action, int limit = most) {
        const int before = Z_Connection::ways;
        EXPECT_TRUE(action()) << name;
        EXPECT_LT(Z_Connection::ways - before, limit) << name;
    }
    // The file with another text wherever this one stands.
    void Change(const QByteArray &text, const QByteArray &other) const {
        QFile file{path};
        ASSERT_TRUE(file.open(QFile::ReadWrite));
        const QByteArray before = file.readAll();
        // With fewer places the import that follows would have too little to change to prove
        // anything.
        ASSERT_GT(before.count(text), most);
        // This also takes the position back to the start, which reading had moved to the end.
        file.resize(0);
        file.write(QByteArray{before}.replace(text, other));
    }

    static constexpr int most = 80;
    QTemporaryDir folder;
    const QString path = folder.filePath(u"texte.txt"_s);
};

} // namespace

TEST_F(Server, JobsDoNotWaitThereForEachRecord) {
    std::vector<Sarvelin_ExportCsv> all;
    for (const Textart &art : GetTextarten()) all.push_back({art.art, art.IsShared() ? QString{} : u"MUSTERWERK"_s});
    const Textexportauftrag export_{path, all, {u"de"_s, u"en"_s}, {u"Deutsch"_s, u"Englisch"_s}};
    ExpectFewWays("prices out", [&] { return Run<Z_WorkerThread_ExportPreise>(export_); });
    // Puts a 1 before each decimal comma, so that 4,57 becomes 41,57 and the import has prices to
    // write, not just to compare.
    Change(",", "1,");
    ExpectFewWays("prices in", [&] { return Run<Z_WorkerThread_ImportPreise>(Preisimport{path, 1, 5}); });
    ExpectFewWays("texts out", [&] { return Run<Z_WorkerThread_ExportDrucktext>(export_); });
    ExpectFewWays("texts in", [&] { return Run<Z_WorkerThread_ImportDrucktext>(Drucktextimport{path, 1, {{u"de"_s, 2}}}); });

    const Z_ExchangeChoice exchange{folder.path(), GetExchangeSets()};
    ExpectFewWays("XML out", [&] { return Run<Z_Export>(exchange); });
    ExpectFewWays("XML in", [&] { return Run<Z_Import>(exchange); });

    // Made here because the three steps from here on work with the same copy: it is created, gets
    // its variants and is deleted.
    const Z_ID copy = Z_ZidFactory::GetNewZid();
    ExpectFewWays("copy", [&] { return Run<Z_WorkerThread_DuplicateHersteller>(hersteller, copy, u"KOPIE"_s, u"Kopie"_s); });
    ExpectFewWays("variants", [&] {
        return Run<Z_WorkerThread_HerstellerAusfDatenUebernehmen>(
            copy, AusfDatenAuswahl{hersteller, true, true, {true, true, true, true, true}, true});
    });
    ExpectFewWays("delete", [&] { return UseCase<Z_Uc_Sarvelin>()->Delete(copy); });
}

TEST_F(Server, AProfileIsShownWithAllItsVariantsAtOnce) {
    auto &model = *UseCase<Z_Uc_Profile>()->GetModel();
    model.SetHersteller(hersteller);
    const Z_ID profil = UseCase<Z_Uc_Profile>()->GetProfilID(u"FS-53"_s, Auswahl::Rollladenprofil, hersteller);
    Z_ListItemList rows;
    // Filling the list returns nothing, hence the comma and true. At most 7 ways are allowed for
    // the profile and its variants together.
    ExpectFewWays(
        "profile", [&] { return model.Load(profil) && (model.FillProfilAusfuehrungenItems(rows), true); }, 8);
    // An empty list would be quick as well.
    EXPECT_GT(rows.Anzahl(), 2);
}
