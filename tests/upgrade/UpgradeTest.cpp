#include "tests/upgrade/LegacyTables.h"

#include "Sarvelin/frame/Constants.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"
#include "Sarvelin/model/Z_Sarvell_Hersteller.h"
#include "Sarvelin/model/Z_ZSarvelinBoFactory.h"
#include "Sarvelin/upgrade/Datenpflege.h"
#include "host/data/Z_Connection.h"
#include "host/module/IForeignServiceProvider.h"
#include "host/module/Z_UcServer.h"
#include "host/upgrade/Z_Upgrade.h"

extern "C" IForeignServiceProvider *ZGet_sarvelin32_ServiceProvider();
extern "C" void Release_sarvelin32_ServiceProvider();

namespace {

// The module over a database as some version of it has left it.
class Upgrade : public testing::Test {
protected:
    Upgrade() {
        Z_Error error;
        EXPECT_TRUE(provider.Init(u"test"_s, &*database, error));
        Z_Sarvell_Hersteller hersteller;
        hersteller.SetZid(Z_ID{500});
        hersteller.SetKurzbez(u"ALT"_s);
        Z_Sarvel_RollladenleistenHolz leiste;
        leiste.SetZid(Z_ID{1});
        leiste.SetHersteller(Z_ID{500});
        Z_Sarvel_ProfileAllg profil;
        profil.SetZid(Z_ID{2});
        profil.SetHersteller(Z_ID{500});
        profil.SetEinstandmass(7.0);
        EXPECT_TRUE(database->Insert(hersteller) && database->Insert(leiste) && database->Insert(profil));
    }
    ~Upgrade() override {
        Release_sarvelin32_ServiceProvider();
        ZGetUcServer().ReleaseAll();
    }

    // Two tables had a column less each before these versions. They get it when the program starts, which stores no version
    // of its own before its first upgrade.
    void MakeOld(const QString &version = {}, int versionOfTables = 0) {
        for (const auto &[table, column, since] : {std::tuple{u"ROLL_ROLLLADENSYSTEM"_s, u"S04_SERIE"_s, 4603},
                                                   {u"ROLL_PROFILEALLG"_s, u"P01_EINSTANDMASS"_s, 5001}}) {
            if (versionOfTables >= since) continue;
            Execute(uR"(ALTER TABLE "dbo"."%1" DROP COLUMN %2)"_s.arg(table, column));
            EXPECT_TRUE(database->GetStatementExecutor().SetTableVersion(table, 1));
        }
        EXPECT_TRUE(version.isEmpty() || database->SetConfig(versionKey, version));
        EXPECT_TRUE(Z_ZSarvelinBoFactory::RegisterTableDefs(*database));
    }
    void Execute(const QString &sql) { ASSERT_TRUE(database->GetStatementExecutor().ExecuteStatement(sql)) << sql.toStdString(); }

    bool Run() { return ZRunUpgrade(*database.operator->(), provider); }
    QString GetVersion() { return database->GetConfig(versionKey); }
    // What the steps have changed: the manufacturer's id, the owner of the wooden slat, the measure of the profile.
    std::string GetState() {
        const auto hersteller = database->LoadObjects(Z_Sarvell_Hersteller{});
        const auto leiste = database->LoadObject<Z_Sarvel_RollladenleistenHolz>(Z_ID{1});
        const auto profil = database->LoadObject<Z_Sarvel_ProfileAllg>(Z_ID{2});
        const QString measure = profil->einstandmass.IsNull() ? u"null"_s : QString::number(profil->GetEinstandmass());
        return QStringList{hersteller->GetAt(0)->GetZid().ToString(), leiste->GetHersteller().ToString(),
                           profil->GetHersteller().ToString(), measure}
            .join(u' ')
            .toStdString();
    }

    static inline const QString versionKey = u"MODULE_VERSION_sarvelin32"_s;
    TestWorkSpace database;
    IForeignServiceProvider &provider = *ZGet_sarvelin32_ServiceProvider();
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
};

} // namespace

TEST_F(Upgrade, LeavesADatabaseAloneThatHasTodaysTables) {
    LegacyTable records{*database, BTR_TABLE_ROLLADEN};
    records.Add(LegacyBytes{"AG", 140});
    for (int start = 0; start < 2; ++start) {
        EXPECT_TRUE(Run());
        EXPECT_EQ(GetState(), "500 500 500 7");
        EXPECT_EQ(GetVersion(), u"5001"_s);
    }
}

// Each request of a CAD station is one.
TEST_F(Upgrade, AStartAsksAServerOnlyAFewTimes) {
    ASSERT_TRUE(Run());
    const int before = Z_Connection::ways;
    database.Reopen();
    Z_Error error;
    EXPECT_TRUE(provider.Init(u"test"_s, &*database, error) && Run());
    EXPECT_LT(Z_Connection::ways - before, 10);
}

// A database of that version, none of which is stored by programs that did not know of it, and that of its tables.
struct Version {
    const char *version;
    int tables;
    const char *state;
};
class UpgradeOfVersion : public Upgrade, public testing::WithParamInterface<Version> {};

TEST_P(UpgradeOfVersion, RunsTheStepsOnceThatItNeeds) {
    const auto [version, tables, state] = GetParam();
    MakeOld(QString::fromLatin1(version), tables);
    ASSERT_TRUE(Run());
    EXPECT_EQ(GetState(), state);
    EXPECT_EQ(GetVersion(), u"5001"_s);

    // Both tables have all their columns.
    auto profil = database->LoadObject<Z_Sarvel_ProfileAllg>(Z_ID{2});
    profil->SetEinstandmass(3.0);
    EXPECT_TRUE(database->Update(*profil));
    Z_Sarvel_RollladenSystem system;
    system.SetZid(Z_ID{3});
    EXPECT_TRUE(database->Insert(system));

    ASSERT_TRUE(Run());
    EXPECT_EQ(database->LoadObject<Z_Sarvel_ProfileAllg>(Z_ID{2})->GetEinstandmass(), 3.0);
}

INSTANTIATE_TEST_SUITE_P(All, UpgradeOfVersion,
                         testing::Values(Version{"", 4602, "555 0 555 0"}, Version{"", 4603, "555 0 555 0"},
                                         Version{"4400", 4400, "555 0 555 0"}, Version{"4506", 4506, "555 0 555 0"},
                                         Version{"4603", 4603, "555 0 555 0"}, Version{"4752", 4752, "555 0 555 0"},
                                         Version{"4753", 4753, "500 500 500 0"}, Version{"5001", 5001, "500 500 500 0"},
                                         Version{"5002", 5002, "500 500 500 7"}));

// Nobody is asked.
TEST_F(Upgrade, TakesThePredecessorsDataOverWhereNothingGetsLost) {
    LegacyTable records{*database, BTR_TABLE_ROLLADEN};
    records.Add(LegacyBytes{"RP", 278}.Text(4, u"R"_s));
    MakeOld();
    ASSERT_TRUE(Run());
    EXPECT_EQ(GetState(), "555 0 555 0");
    EXPECT_TRUE(HasLegacyData(*database));

    for (const auto *def : Z_ZSarvelinBoFactory::GetTableDefs())
        Execute(u"DELETE FROM \"dbo\".\"%1\""_s.arg(def->GetTableName()));
    // The version that the database or its table of systems has, and whether it is old enough.
    for (const auto &[version, tableVersion, isOld] : {std::tuple{"4507", 1, false}, {"", 2, false}, {"4506", 1, true}}) {
        Execute(uR"(DELETE FROM "dbo"."ZST_DBCONFIG")"_s);
        EXPECT_TRUE(database->GetStatementExecutor().SetTableVersion(u"ROLL_ROLLLADENSYSTEM"_s, tableVersion));
        EXPECT_TRUE(!*version || database->SetConfig(versionKey, QString::fromLatin1(version)));
        ASSERT_TRUE(Run());
        EXPECT_EQ(HasLegacyData(*database), !isOld) << version;
        EXPECT_EQ(HoldsData(*database), isOld) << version;
    }
    EXPECT_EQ(database->LoadObjects(Z_Sarvel_ProfileAllg{})->GetAt(0)->GetKurzbez(), u"R"_s);
}

// As after a kill, which leaves the steps before it.
TEST_F(Upgrade, GoesOnWhereItHasFailed) {
    MakeOld();
    ASSERT_TRUE(database.LetFail(u"UPDATE ON ROLL_ROLLLADENLEISTENHOLZ"_s));
    EXPECT_FALSE(Run());
    EXPECT_TRUE(log.HasErrors());
    EXPECT_EQ(GetState(), "500 500 500 null");
    EXPECT_EQ(GetVersion(), u"0"_s);

    ASSERT_TRUE(database.LetSucceed());
    EXPECT_TRUE(Run());
    EXPECT_EQ(GetState(), "555 0 555 0");
}

// With a program that doesn't know what the steps make of the data.
TEST_F(Upgrade, ChangesNothingWhileSomebodyEdits) {
    MakeOld();
    QStringList others;
    auto editMode = database->TakeEditMode(u"Otto"_s, others);
    ASSERT_TRUE(editMode);
    EXPECT_FALSE(Run());
    EXPECT_EQ(GetState(), "500 500 500 null");
    ASSERT_TRUE(log.HasErrors());
    EXPECT_TRUE(log.GetLines().back().text.startsWith(u"Otto"));

    editMode.reset();
    EXPECT_TRUE(Run());
    EXPECT_EQ(GetState(), "555 0 555 0");
    EXPECT_TRUE(database->TakeEditMode(u"Otto"_s, others));
}

TEST_F(Upgrade, KeepsTwoManufacturersApart) {
    Z_Sarvell_Hersteller other;
    other.SetZid(Z_Sarvell_Hersteller::standard);
    ASSERT_TRUE(database->Insert(other));
    MakeOld();
    EXPECT_TRUE(Run());
    EXPECT_EQ(GetState(), "500 0 500 0");
}

// A version that can't be read is not an old one.
TEST_F(Upgrade, DoesNothingWithoutAnAnswer) {
    ASSERT_TRUE(Run());
    Execute(uR"(DROP TABLE "dbo"."ZST_DBCONFIG")"_s);
    EXPECT_THROW(Run(), Z_ReadError);
    EXPECT_EQ(GetState(), "500 500 500 7");
}
