/*
 * Checks the search for article and profile numbers that the modules owning them don't know. A
 * test registers Owner objects as neighbouring modules, each knowing one number, stores systems
 * that mention known and unknown numbers, and compares the report of FindInvalidReferences line by
 * line. Every question an Owner receives is noted in the fixture's list, so a test can also check
 * what was asked and how often. Modules have to be registered before the search runs. They sit in
 * a global registry and are removed when the fixture is destroyed.
 */
#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"
#include "Sarvelin/upgrade/Datenpflege.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/module/IForeignServiceProvider.h"
#include "host/module/Z_SingletonManager.h"
#include "host/module/Z_VeskApplication.h"
#include "tests/usecases/UseCaseTest.h"

namespace {

// A neighbour that knows one number.
class Owner : public IForeignServiceProvider {
public:
    // Keeps a reference to the list, which must therefore outlive the provider.
    Owner(QString known, QStringList &asked) : known_{std::move(known)}, asked_{asked} {}
    bool Init(const QString &, IWorkSpace *, Z_Error &) override { return true; }
    bool IsInitialised() const override { return true; }
    bool TakeExchangeContainer(const QString &, const Z_ExchangeItemClass &, Z_Error *) override { return false; }
    std::unique_ptr<Z_ExchangeItemClass> FillExchangeContainer(const QString &name, const Z_ExchangeItemClass &arguments,
                                                               Z_Error *) override {
        // Articles and profiles are asked for differently. An article number comes as "key" and an
        // unknown one is answered with null; a profile number comes as "Profilnummer" and is
        // always answered, with "return" telling whether it is known.
        const bool isArtikel = name == u"$ZBS_FILL_BASISARTIKEL_FT_STANDARD";
        QString gruppe, nummer;
        arguments.Read(u"Profilgruppe", gruppe);
        arguments.Read(isArtikel ? u"key" : u"Profilnummer", nummer);
        // Group and number are joined: profile P1 of group G is noted as "GP1", an article without
        // group simply as "A1".
        asked_ << gruppe + nummer;
        auto answer = std::make_unique<Z_ExchangeItemClass>(u"answer"_s);
        answer->Add(u"return"_s, nummer == known_);
        // The explicit move is needed because the pointer is an operand of a conditional
        // expression and can't be copied.
        return isArtikel && nummer != known_ ? nullptr : std::move(answer);
    }

private:
    const QString known_;
    QStringList &asked_;
};

class InvalidReferences : public UseCaseTest<Z_Uc_Sarvelin> {
protected:
    InvalidReferences() {
        ZGetVeskApplication().SetStartUpInfo(std::make_unique<Z_VeskStartUpInfo>(u"erika"_s));
        Z_Sarvell_Hersteller muster;
        muster.SetKurzbez(u"MUSTER"_s);
        hersteller = Insert(muster);
    }
    // The providers refer to asked, a member that is still alive while this body runs, so they
    // have to be unregistered here. All three modules are covered, whichever of them a test has
    // used.
    ~InvalidReferences() override {
        Z_SingletonManager::ReleaseAll();
        for (const QString &module : {u"DEMBO"_s, u"Plomer32"_s, u"Torvik32"_s}) Z_ServiceController::Register(module, nullptr);
        ZGetVeskApplication().SetStartUpInfo(nullptr);
    }

    // In these tests DEMBO answers for articles, Plomer32 for profiles of systems with
    // materialbezug 1 and Torvik32 for those with 2.
    void Register(const QString &module, const QString &known) {
        Z_ServiceController::Register(module, std::make_unique<Owner>(known, asked));
    }
    // The blanks around the group are deliberate input: questions and report are expected to
    // contain a plain "G".
    template <class System> System Create(const QString &kurzbez, int materialbezug) {
        System system;
        system.SetHersteller(hersteller);
        system.SetKurzbez(kurzbez);
        system.SetMaterialbezug(materialbezug);
        system.SetProfilgruppe(u" G "_s);
        return system;
    }
    // No manufacturer is set, so the report line of a slat starts with the slat itself.
    void AddLeiste(const QString &kurzbez, const QString &artikelnummer) {
        Z_Sarvel_RollladenleistenHolz leiste;
        leiste.SetKurzbez(kurzbez);
        leiste.SetArtikelnummer(artikelnummer);
        Insert(leiste);
    }

    // Blank lines are dropped, so the tests depend on the text of the report but not on its
    // spacing between paragraphs.
    QStringList FindInvalid() {
        Z_Report report;
        const bool found = FindInvalidReferences(*database, report);
        const QStringList lines = report.ToPlainText().split(u'\n', Qt::SkipEmptyParts);
        // The three headings are present even when nothing is wrong. Any further line, be it a
        // finding or a note that something went unchecked, must go with a result of true.
        EXPECT_EQ(found, lines.size() > 3);
        return lines;
    }

    Z_ID hersteller;
    QStringList asked;
};

} // namespace

TEST_F(InvalidReferences, AreListedByTheirOwnersWhichAreAskedOnce) {
    Register(u"DEMBO"_s, u"A1"_s);
    Register(u"Plomer32"_s, u"P1"_s);
    // Numbers are asked for without surrounding blanks, so " A1 " counts as known. The report
    // shows " A2" as stored, and the blank number of L3 is neither asked for nor reported.
    AddLeiste(u"L1"_s, u" A1 "_s);
    AddLeiste(u"L2"_s, u" A2"_s);
    AddLeiste(u"L3"_s, u"  "_s);

    auto kastensystem = Create<Z_Sarvel_KastenSystem>(u"KS"_s, 1);
    Z_Kasten &kasten = *kastensystem.GetKastenListe().AddNew();
    kasten.kurzbez = u"K25"_s;
    for (const QString &nummer : {u"P1"_s, u"P2 "_s, u""_s}) kasten.kastenprofilliste.AddNew()->kurzbez = nummer;
    kasten.panzerhoehenliste.AddNew();
    Insert(kastensystem);
    // Its owner Torvik32 isn't registered. P1 and P3 are therefore not reported one by one; a
    // single note stands under the heading instead.
    auto panzersystem = Create<Z_Sarvel_PanzerSystem>(u"PS"_s, 2);
    for (const QString &nummer : {u"P1"_s, u"P3"_s})
        panzersystem.GetPanzerListe().AddNew()->panzerprofilliste.AddNew()->kurzbez = nummer;
    Insert(panzersystem);
    auto bediensystem = Create<Z_Sarvel_BedienSystem>(u"BS"_s, 1);
    Z_Bedienung &bedienung = *bediensystem.GetBedienungListe().AddNew();
    bedienung.kurzbez = u"Gurt"_s;
    // P2 is already used by the box system. It has to be reported at both places but asked for
    // only once, and the same goes for A2 below.
    bedienung.kastenprofilkurzbez = u"P2"_s;
    for (const QString &nummer : {u"A1"_s, u"A2"_s}) bedienung.artikelliste.AddNew()->artnr = nummer;
    Insert(bediensystem);
    // Its profiles are the module's own.
    kastensystem.SetMaterialbezug(0);
    // Stored as a second record that differs only in materialbezug. It contains P2 as well, yet
    // the report names the box system just once.
    Insert(kastensystem);

    EXPECT_EQ(
        FindInvalid(),
        Translated(QStringList{
            u"ROLL_ARTIKEL_REFERENZEN"_s, u"ROLL_ROLLLADENLEISTE_HOLZ: L2 / MAT_ARTIKELNUMMER:  A2"_s,
            u"ROLL_HERSTELLER: MUSTER / ROLL_BEDIENSYSTEM: BS / ROLL_BEDIENUNG: Gurt / MAT_ARTIKELNUMMER: A2"_s,
            u"ROLL_ALUPLUSPROFILE_REFERENZEN"_s,
            u"ROLL_HERSTELLER: MUSTER / ROLL_KASTENSYSTEM: KS / ROLL_KASTEN: K25 / ZST_PROFILGRUPPE: G / ZST_PROFIL: P2"_s,
            u"ROLL_HERSTELLER: MUSTER / ROLL_BEDIENSYSTEM: BS / ROLL_BEDIENUNG: Gurt / ZST_PROFILGRUPPE: G / ZST_PROFIL: P2"_s,
            // A neighbour that isn't there says nothing about its numbers.
            u"ROLL_KUNSTSTOFFPROFILE_REFERENZEN"_s, u"ROLL_MSG_REFERENZEN_UNGEPRUEFT"_s}));
    // A1 and P1 appear in several records and still cause one question each. P3 is absent because
    // nobody could be asked.
    EXPECT_EQ(asked, (QStringList{u"A1"_s, u"A2"_s, u"GP1"_s, u"GP2"_s}));
}

TEST_F(InvalidReferences, OfARollerShutterStandInTheOrderOfItsRails) {
    // Present but knowing none of the numbers used, so each reference that is checked turns up in
    // the report.
    Register(u"Torvik32"_s, {});
    auto system = Create<Z_Sarvel_RollladenSystem>(u"RS"_s, 2);
    // A reference into the system: later changes to daten change the system itself, but reach the
    // database only through Update.
    Z_FuehrungsDaten &daten = system.GetFuehrungsDaten();
    // The same "P" is used for every rail, so the lines differ only in the place they name.
    for (Z_FuehrungsSeite *seite : Z_FuehrungsDaten::Seiten(daten))
        for (Z_Leiste *leiste : {&seite->fuehrungsleiste, &seite->zusatzleiste, &seite->aufsatzleiste}) leiste->kurzbez = u"P"_s;
    Z_AnschlussOben &anschluss = *system.GetAnschlussObenListe().AddNew();
    anschluss.kurzbez = u"oben"_s;
    anschluss.abrollprofil.kurzbez = anschluss.flatterleiste.kurzbez = u"P"_s;
    // Record ids count here, numbers only there.
    daten.materialbezug = Z_FuehrungsDaten::Profile;
    anschluss.materialbezug = Z_FuehrungsDaten::Profilgruppe;
    const Z_ID id = Insert(system);

    QStringList places{u"ROLL_ANSCHLUSSOBEN: oben / ROLL_ABROLLPROFIL"_s, u"ROLL_ANSCHLUSSOBEN: oben / ROLL_FLATTERLEISTE"_s};
    // Captures places by reference, so the second call compares with the extended list. No article
    // module is registered, yet no note is expected under that heading, as there is no article to
    // check.
    const auto expect = [&] {
        QStringList lines{u"ROLL_ARTIKEL_REFERENZEN"_s, u"ROLL_ALUPLUSPROFILE_REFERENZEN"_s,
                          u"ROLL_KUNSTSTOFFPROFILE_REFERENZEN"_s};
        for (const QString &place : places)
            lines << u"ROLL_HERSTELLER: MUSTER / ROLL_ROLLLADENSYSTEM: RS / %1 / ZST_PROFILGRUPPE: G / ZST_PROFIL: P"_s.arg(
                place);
        EXPECT_EQ(FindInvalid(), Translated(lines));
    };
    expect();

    // The inserted object doesn't carry its id yet. Update needs it to reach the stored record.
    system.SetZid(id);
    daten.materialbezug = Z_FuehrungsDaten::Profilgruppe;
    ASSERT_TRUE(database->Update(system));
    // Switching the rails to Profilgruppe adds 15 lines: three for the outer area, which has no
    // sides, and six for each of the other two. Left and right alternate within a rail, and the
    // upper connection follows last.
    QStringList rails;
    for (const char *rail : {"FUEHRUNGSLEISTE", "ZUSATZLEISTE", "AUFSATZLEISTE"})
        rails << u"ROLL_FUEHRUNGSDATEN-ROLL_AUSSENBEREICH-ROLL_%1"_s.arg(rail);
    for (const char *area : {"PFOSTENBEREICH", "KOPPLUNGSBEREICH"})
        for (const char *rail : {"FUEHRUNGSLEISTE", "ZUSATZLEISTE", "AUFSATZLEISTE"})
            for (const char *side : {"LINKS", "RECHTS"})
                rails << u"ROLL_FUEHRUNGSDATEN-ROLL_%1-ROLL_%2-%3"_s.arg(area, rail, side);
    places = rails + places;
    expect();
}

TEST_F(InvalidReferences, ADamagedRecordKeepsNoneFromBeingFound) {
    Register(u"Plomer32"_s, {});
    auto damaged = Create<Z_Sarvel_BedienSystem>(u"BS"_s, 1);
    // Size and fill character, so this is a single byte of value 1 and not a list of two.
    damaged.datenblob.FromXBlob(QByteArray{1, '\1'});
    Insert(damaged);
    auto system = Create<Z_Sarvel_PanzerSystem>(u"PS"_s, 1);
    // The armour has no short name, which leaves its place in the expected line empty.
    system.GetPanzerListe().AddNew()->panzerprofilliste.AddNew()->kurzbez = u"P"_s;
    Insert(system);
    // The damaged record was inserted first, and the profile of the other system is found all the
    // same. The report ends with a note naming the record that couldn't be read.
    EXPECT_EQ(FindInvalid(),
              Translated(QStringList{u"ROLL_ARTIKEL_REFERENZEN"_s, u"ROLL_ALUPLUSPROFILE_REFERENZEN"_s,
                                     u"ROLL_HERSTELLER: MUSTER / ROLL_PANZERSYSTEM: PS / ROLL_PANZER:  / ZST_PROFILGRUPPE: G / "
                                     "ZST_PROFIL: P"_s,
                                     u"ROLL_KUNSTSTOFFPROFILE_REFERENZEN"_s, u"ROLL_REFERENZEN_NICHT_GEPRUEFT"_s,
                                     EvaluateString(ZGetText("ZST_MSG_BESCHAEDIGT"), u"Bediensystem \"BS\""_s)}));
}
