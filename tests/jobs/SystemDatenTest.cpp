/*
 * Copies chosen groups of data from one roller shutter system to others and checks what the
 * targets hold afterwards. The tests set up auswahl, whose source the constructor has filled, then
 * Take looks up the targets by name and runs the job with it. A group has a flag and, if wanted, a
 * set of numbers: without a set all its rows are taken, with an empty set none. Systems are loaded
 * again after each run, since objects loaded before don't show what the job stored.
 */
#include "Sarvelin/jobs/Z_WorkerThread_RollladenSysDatenUebernehmen.h"

#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"
#include "tests/jobs/JobTest.h"

namespace {

class SystemDatenUebernehmen : public JobTest {
protected:
    using Auswahl = SystemDatenAuswahl;

    SystemDatenUebernehmen() { auswahl.source = Load(u"AUFSATZ-KOMBI"_s)->GetZid(); }
    std::unique_ptr<Z_Sarvel_RollladenSystem> Load(const QString &kurzbez) const {
        return UseCase<Z_Uc_RollladenSystem>()->Load(hersteller, kurzbez);
    }
    void Store(const Z_Sarvel_RollladenSystem &system) { ASSERT_TRUE(database->Update(system)); }
    // The names have to exist, as the result of Load is used unchecked.
    bool Take(const QStringList &targets) {
        Z_Zid_Array ids;
        for (const QString &kurzbez : targets) ids << Load(kurzbez)->GetZid();
        return Run<Z_WorkerThread_RollladenSysDatenUebernehmen>(ids, auswahl);
    }

    Auswahl auswahl;
};

} // namespace

TEST_F(SystemDatenUebernehmen, ConnectionsAreReplacedAndAssignmentsAdded) {
    const auto source = Load(u"AUFSATZ-KOMBI"_s);
    Z_AnschlussOben &laibung = *source->GetAnschlussObenListe().AddNew();
    // The copy comes first, or it would overwrite the number and name that tell the new row from
    // the first one.
    laibung = *source->GetAnschlussObenListe().pElement(0);
    laibung.nummer = 3;
    laibung.kurzbez = u"LAIBUNG"_s;
    Store(*source);
    auswahl.gruppen[Auswahl::AnschluesseOben] = {true, std::set{3}};
    // Every row was unticked.
    auswahl.gruppen[Auswahl::AnschluesseUnten] = {true, std::set<int>{}};
    auswahl.gruppen[Auswahl::Panzersysteme] = {true, {}};
    // The source is among its own targets here, which must not make the job fail.
    ASSERT_TRUE(Take({u"VORBAU-ALU"_s, u"AUFSATZ-KOMBI"_s}));
    const QString replaced = u"VORBAU-ALU: "_s + ZGetText("ROLL_MSG_ANSCHLUESSE_ERSETZT");
    EXPECT_TRUE(GetLines(IErrorHandler::Kind::Info).contains(replaced));
    // The second run must not add the same assignments again: the two shutter curtains counted
    // below are the target's own and one from the source.
    ASSERT_TRUE(Take({u"VORBAU-ALU"_s}));

    const auto target = Load(u"VORBAU-ALU"_s);
    // Of the source's upper connections just number 3 was chosen, and it replaces what the target
    // had. The lower ones stay, as an empty set was chosen for them.
    ASSERT_EQ(target->GetAnschlussObenListe().Anzahl(), 1);
    EXPECT_TRUE(*target->GetAnschlussObenListe().pElement(0) == laibung);
    EXPECT_EQ(target->GetAnschlussUntenListe().Anzahl(), 1);
    // Its own stays the standard.
    const auto &panzer = target->GetPanzerSystemListe();
    ASSERT_EQ(panzer.Anzahl(), 2);
    EXPECT_EQ(panzer.pElement(0)->standard, 1);
    EXPECT_EQ(panzer.pElement(1)->system, source->GetPanzerSystemListe().pElement(0)->system);
    EXPECT_EQ(panzer.pElement(1)->nummer, 1);
    EXPECT_EQ(panzer.pElement(1)->standard, 0);
    EXPECT_EQ(target->GetKastenSystemListe().Anzahl(), 1);
}

// A target has to have the materialbezug of the source, and with 1 also its profilgruppe. Others
// are passed over, and the job still succeeds.
TEST_F(SystemDatenUebernehmen, TargetsThatDontSuitStay) {
    const auto setMaterial = [&](const QString &kurzbez, int materialbezug, const QString &profilgruppe) {
        const auto system = Load(kurzbez);
        system->SetMaterialbezug(materialbezug);
        system->SetProfilgruppe(profilgruppe);
        Store(*system);
    };
    auswahl.gruppen[Auswahl::Bediensysteme] = {true, {}};
    auswahl.gruppen[Auswahl::Kastensysteme] = {true, {}};
    setMaterial(u"HOLZFENSTER"_s, 1, {});
    setMaterial(u"VORBAU-ALU"_s, 0, u"AL65"_s);
    // Loaded after the changes above, so that a later date could only come from the job.
    const auto other = Load(u"HOLZFENSTER"_s);
    ASSERT_TRUE(Take({u"HOLZFENSTER"_s, u"VORBAU-ALU"_s}));
    EXPECT_EQ(Load(u"HOLZFENSTER"_s)->GetModDate(), other->GetModDate());
    // With materialbezug 0 its group AL65 doesn't matter, and the source's box system is added to
    // its own.
    EXPECT_EQ(Load(u"VORBAU-ALU"_s)->GetKastenSystemListe().Anzahl(), 2);

    // Now both have 1, but the target has no group yet, so nothing is added until it gets AL65,
    // too.
    setMaterial(u"AUFSATZ-KOMBI"_s, 1, u"AL65"_s);
    ASSERT_TRUE(Take({u"HOLZFENSTER"_s}));
    EXPECT_EQ(Load(u"HOLZFENSTER"_s)->GetBedienSystemListe().Anzahl(), 1);
    setMaterial(u"HOLZFENSTER"_s, 1, u"AL65"_s);
    ASSERT_TRUE(Take({u"HOLZFENSTER"_s}));
    EXPECT_EQ(Load(u"HOLZFENSTER"_s)->GetBedienSystemListe().Anzahl(), 2);
}

TEST_F(SystemDatenUebernehmen, AFailureLeavesNothing) {
    auswahl.gruppen[Auswahl::Bediensysteme] = {true, {}};
    const auto before = GetRows(hersteller);
    // The second target fails when the first may already be written, so equal rows at the end show
    // that the first was undone as well.
    LetFail(u"UPDATE ON ROLL_ROLLLADENSYSTEM WHEN NEW.S04_KURZBEZEICHNUNG='HOLZFENSTER'"_s);
    EXPECT_FALSE(Take({u"VORBAU-ALU"_s, u"HOLZFENSTER"_s}));
    EXPECT_TRUE(GetRows(hersteller) == before);
    LetSucceed();
    // No system has this ID, as if the source had been deleted since it was chosen.
    auswahl.source = Z_ID{1};
    EXPECT_FALSE(Take({u"VORBAU-ALU"_s}));
    EXPECT_EQ(GetErrors().last(), ZGetText("ROLL_MSG_NICHT_MEHR_DA"));
}
