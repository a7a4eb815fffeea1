/*
 * Runs the two jobs that copy data between manufacturers, one duplicating a manufacturer as a
 * whole and one taking variant data over into another. Copied records refer to each other, so the
 * tests check that the references lead to records of the target and not back to the source.
 * Snapshots of rows or counts taken before a job show that the source stays as it was and that a
 * failed job leaves nothing behind. Failures are provoked in the database with LetFail, in the
 * middle of the work.
 */
#include "Sarvelin/jobs/Z_WorkerThread_DuplicateHersteller.h"
#include "Sarvelin/jobs/Z_WorkerThread_HerstellerAusfDatenUebernehmen.h"

#include "Sarvelin/usecases/Z_Uc_Ausfuehrungsgruppen.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungspaletten.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "tests/jobs/JobTest.h"

namespace {

class HerstellerDuplizieren : public JobTest {
protected:
    bool Duplicate() { return Run<Z_WorkerThread_DuplicateHersteller>(hersteller, copy, u"KOPIE"_s, u"Kopie"_s); }

    // Chosen before the job runs and handed to it, so that the tests can find the copy by its ID
    // afterwards.
    const Z_ID copy = Z_ZidFactory::GetNewZid();
};

// The target is a new manufacturer with next to no data, so what turns up in it comes from the job
// or was put there by the test.
class AusfDatenUebernehmen : public JobTest {
protected:
    AusfDatenUebernehmen() {
        Z_Sarvell_Hersteller neu;
        neu.SetKurzbez(u"NEU"_s);
        UseCase<Z_Uc_Sarvelin>()->CreateHersteller(neu, target);
    }
    // In the selection the source comes first. The inner list has a flag per kennung, starting
    // with 0, and flags left out are false. The last flag, also false when left out, allows
    // existing records to be overwritten.
    bool Take(const AusfDatenAuswahl &auswahl) { return Run<Z_WorkerThread_HerstellerAusfDatenUebernehmen>(target, auswahl); }
    // Gives null if the target has no such entry.
    std::unique_ptr<Z_Sarvel_AusfTabelle> LoadEintrag(int kennung, const QString &ausfnr) const {
        return UseCase<Z_Uc_Ausfuehrungstabellen>()->Load(Z_Uc_Ausfuehrungstabellen::Key(target, kennung, ausfnr));
    }

    Z_ID target;
};

} // namespace

TEST_F(HerstellerDuplizieren, TheCopyHasEverythingAndNamesOnlyItsOwn) {
    const auto before = GetRows(hersteller);
    ASSERT_TRUE(Duplicate());
    EXPECT_TRUE(GetRows(hersteller) == before);
    EXPECT_EQ(GetRows(copy).size(), before.size());
    EXPECT_EQ(FindWrongReferences(), QStringList{});
    const auto stored = database->LoadObject<Z_Sarvell_Hersteller>(copy);
    EXPECT_EQ(stored->GetKurzbez(), u"KOPIE"_s);
    EXPECT_EQ(stored->GetBezeichnung(), u"Kopie"_s);
    // Each table under its heading, with the names of its records.
    EXPECT_EQ(GetLines(IErrorHandler::Kind::Headline).size(), 10);
    EXPECT_TRUE(GetLines(IErrorHandler::Kind::Info).contains(u"VORBAU-ALU"_s));
}

TEST_F(HerstellerDuplizieren, AFailureLeavesNothing) {
    const QList<int> before = CountAll();
    // The failure comes at a system, when other records have been written, so the unchanged counts
    // show that those are undone.
    LetFail(u"INSERT ON ROLL_ROLLLADENSYSTEM WHEN NEW.S04_KURZBEZEICHNUNG='HOLZFENSTER'"_s);
    EXPECT_FALSE(Duplicate());
    EXPECT_EQ(CountAll(), before);
    LetSucceed();
    // The failed copy was never stored, so its ID serves as a source that doesn't exist.
    // LetSucceed comes first, so that this run fails for that reason and not because of the
    // provoked error.
    EXPECT_FALSE(Run<Z_WorkerThread_DuplicateHersteller>(copy, copy, u"KOPIE"_s, u"Kopie"_s));
    EXPECT_EQ(GetErrors().last(), ZGetText(u"ROLL_MSG_HERSTELLER_GELOESCHT"_s));
    EXPECT_EQ(CountAll(), before);
}

TEST_F(AusfDatenUebernehmen, WhatIsNewComesWithItsReferences) {
    // Takes the entries of the curtain end bars.
    Z_Sarvel_ProfileAllg endstab;
    endstab.SetHersteller(target);
    endstab.SetKurzbez(u"ES"_s);
    endstab.SetProfilart(3);
    endstab.SetFarbkennzeichen(4);
    const Z_ID profil = Insert(endstab);
    ASSERT_TRUE(Take({hersteller, true, true, {true, true, true, true, true}}));
    EXPECT_EQ(FindWrongReferences(), QStringList{});
    const auto eintrag = LoadEintrag(3, u"0004"_s);
    ASSERT_TRUE(eintrag);
    // Both references must have been redirected: to the palette EICHE of the target, and to its
    // own entry 0004 among the additional profiles.
    EXPECT_EQ(eintrag->GetAusfProfil(), UseCase<Z_Uc_Ausfuehrungspaletten>()->LoadID(target, u"EICHE"_s));
    EXPECT_EQ(eintrag->GetAusfZusatzprofil(), LoadEintrag(4, u"0004"_s)->GetZid());
    // The profile was inserted without variants, so the four come from the entries taken over.
    EXPECT_EQ(UseCase<Z_Uc_Profile>()->GetProfilAusfuehrungListe(profil)->Anzahl(), 4);
}

TEST_F(AusfDatenUebernehmen, WhatIsThereIsOverwrittenOnDemand) {
    const auto palettes = UseCase<Z_Uc_Ausfuehrungspaletten>();
    Z_Sarvel_AusfPalette eiche;
    eiche.SetHersteller(target);
    eiche.SetKurzbez(u"EICHE"_s);
    eiche.SetBezeichnung(u"Eigene Eiche"_s);
    const Z_ID own = Insert(eiche);
    ASSERT_TRUE(Take({hersteller, true, true, {true}}));
    // Without the last flag the existing palette keeps its content, yet the new entries use it, as
    // it is matched by its short name.
    EXPECT_EQ(palettes->Load(own)->GetBezeichnung(), u"Eigene Eiche"_s);
    EXPECT_EQ(LoadEintrag(0, u"0004"_s)->GetAusfProfil(), own);

    const Z_ID eintrag = LoadEintrag(0, u"0004"_s)->GetZid();
    ASSERT_TRUE(Take({hersteller, true, true, {true}, true}));
    // Overwriting replaces the content but keeps the ID and the manufacturer, so references to the
    // record remain valid.
    EXPECT_EQ(palettes->Load(own)->GetBezeichnung(), u"Eiche hell"_s);
    EXPECT_EQ(palettes->Load(own)->GetHersteller(), target);
    EXPECT_EQ(LoadEintrag(0, u"0004"_s)->GetZid(), eintrag);
    EXPECT_EQ(FindWrongReferences(), QStringList{});
}

TEST_F(AusfDatenUebernehmen, TheColourNeutralPaletteStaysTheOnlyOne) {
    Z_Sarvel_AusfPalette neutral;
    neutral.SetHersteller(target);
    neutral.SetKennungFarbneutral(1);
    // The target has this palette since it was created, and it is found by its flag. The new name
    // makes sure that the job can't match it by name either.
    const auto own = database->LoadObject(neutral);
    own->SetKurzbez(u"colour-neutral"_s);
    ASSERT_TRUE(database->Update(*own));
    ASSERT_TRUE(Take({hersteller, true, true, {true, true, true, true, true}, true}));
    EXPECT_EQ(Count(neutral), 1);
    EXPECT_EQ(LoadEintrag(1, u"0000"_s)->GetAusfProfil(), own->GetZid());
}

// Nor is it written, so that it keeps its time.
TEST_F(AusfDatenUebernehmen, WhatIsTheSameDoesNotCountAsChanged) {
    // Old data have several of one name.
    Z_Sarvel_AusfGruppe dekor;
    dekor.SetHersteller(hersteller);
    dekor.SetKurzbez(u"DEKOR"_s);
    // A second group named DEKOR with other content. If both were matched to the first one by
    // name, one would overwrite the other and the comparison below would fail.
    dekor.SetBezeichnung(u"Zweite"_s);
    Insert(dekor);
    const AusfDatenAuswahl all{hersteller, true, true, {true, true, true, true, true}, true};
    const auto before = GetRows(hersteller);
    // Source and target are the same, so each record meets its own content, even with overwriting
    // allowed.
    EXPECT_TRUE(Run<Z_WorkerThread_HerstellerAusfDatenUebernehmen>(hersteller, all));
    EXPECT_TRUE(GetRows(hersteller) == before);
    EXPECT_EQ(GetLines(IErrorHandler::Kind::Info).last(), u"0 geändert, 31 unverändert"_s);
}

// The entries name those of the additional profiles, which stay behind.
TEST_F(AusfDatenUebernehmen, NoReferenceLeadsToTheSource) {
    // The target's own additional profiles: 0002 has a counterpart by number in the source's
    // entries, 0009 is one that its entry 0003 already uses.
    Z_Sarvel_AusfTabelle zusatz = Z_Uc_Ausfuehrungstabellen::Key(target, 4, u"0002"_s);
    const Z_ID second = Insert(zusatz);
    zusatz.SetAusfNr(u"0009"_s);
    const Z_ID ninth = Insert(zusatz);
    Z_Sarvel_AusfTabelle eigener = Z_Uc_Ausfuehrungstabellen::Key(target, 0, u"0003"_s);
    eigener.SetAusfZusatzprofil(ninth);
    Insert(eigener);
    ASSERT_TRUE(Take({hersteller, true, true, {true}, true}));
    // Entry 0001 has no additional profile of that number in the target, so its reference is
    // cleared and the log says so. Entry 0002 finds the target's own, and 0003 keeps the one it
    // had.
    EXPECT_EQ(LoadEintrag(0, u"0001"_s)->GetAusfZusatzprofil(), Z_ID{});
    const QString empty = GetLines(IErrorHandler::Kind::Info).filter(ZGetText(u"ROLL_MSG_OHNE_ZUSATZPROFIL"_s)).join(u'\n');
    EXPECT_TRUE(empty.contains(u"0001"_s) && !empty.contains(u"0002"_s) && !empty.contains(u"0003"_s)) << empty.toStdString();
    EXPECT_EQ(LoadEintrag(0, u"0002"_s)->GetAusfZusatzprofil(), second);
    EXPECT_EQ(LoadEintrag(0, u"0003"_s)->GetAusfZusatzprofil(), ninth);
    EXPECT_FALSE(LoadEintrag(4, u"0001"_s));
    EXPECT_EQ(FindWrongReferences(), QStringList{});
}

TEST_F(AusfDatenUebernehmen, AFailureLeavesNothing) {
    const auto before = GetRows(target);
    // Fails at an entry of kennung 3, when palettes and earlier entries may already be written.
    LetFail(u"INSERT ON ROLL_AUSFTABELLE WHEN NEW.AUF_KENNUNG=3 AND NEW.AUF_AUSFNR='0004'"_s);
    EXPECT_FALSE(Take({hersteller, true, true, {true, true, true, true, true}}));
    EXPECT_TRUE(GetRows(target) == before);
}

TEST_F(AusfDatenUebernehmen, BothManufacturersMustStillBeThere) {
    const QStringList gone{ZGetText(u"ROLL_MSG_HERSTELLER_GELOESCHT"_s)};
    ASSERT_TRUE(UseCase<Z_Uc_Sarvelin>()->Delete(target));
    const QList<int> before = CountAll();
    EXPECT_FALSE(Take({hersteller, true, true, {true}}));
    EXPECT_EQ(GetErrors(), gone);
    EXPECT_EQ(CountAll(), before);
    // The same with the roles exchanged, the deleted manufacturer now being the source. The errors
    // of both runs add up, hence the message twice.
    EXPECT_FALSE(Run<Z_WorkerThread_HerstellerAusfDatenUebernehmen>(hersteller, AusfDatenAuswahl{target, true, true, {true}}));
    EXPECT_EQ(GetErrors(), gone + gone);
}
