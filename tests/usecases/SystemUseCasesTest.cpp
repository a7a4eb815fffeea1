// Box, curtain and operation systems: what they have in common is tested for all three.
#include "Sarvelin/usecases/Z_Uc_BedienSystem.h"
#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"
#include "Sarvelin/usecases/Z_Uc_PanzerSystem.h"

#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "tests/frame/Neighbour.h"
#include "tests/usecases/UseCaseTest.h"

namespace {

// Manufacturer 7 is stored by the fixtures; 8 is merely set as the owner of other records.
constexpr Z_ID own{7}, foreign{8};

// Their places in the other objects, by kind.
auto &Zuordnungen(Z_Sarvel_RollladenSystem &system, Z_Uc_KastenSystem &) { return system.GetKastenSystemListe(); }
auto &Zuordnungen(Z_Sarvel_RollladenSystem &system, Z_Uc_PanzerSystem &) { return system.GetPanzerSystemListe(); }
auto &Zuordnungen(Z_Sarvel_RollladenSystem &system, Z_Uc_BedienSystem &) { return system.GetBedienSystemListe(); }
// The entries inside the element that is open in the model: profiles of a box, profiles of a
// curtain, articles of an operation.
auto &Eintraege(Z_Pac_Model_Kastensystem &model) { return model.GetKastenProfile(); }
auto &Eintraege(Z_Pac_Model_Panzersystem &model) { return model.GetPanzerProfile(); }
auto &Eintraege(Z_Pac_Model_Bediensystem &model) { return model.GetBedienArtikel(); }

// What a user reads who tries to delete the system.
template <class Uc> QString ReferenzenOf(const Uc &useCase, Z_ID id) {
    // The system must exist, since the result is used unchecked.
    const auto system = useCase.Load(id);
    ReferenzReport report;
    useCase.AddTo(report, *system);
    useCase.CheckReferenzen(system->GetHersteller(), report);
    return report.GetReport().ToPlainText();
}

// Runs the tests for one kind of system at a time. They reach its members through this->, because
// the fixture depends on the type parameter there.
template <class Uc> class SystemsTest : public UseCaseTest<Z_Uc_KastenSystem, Z_Uc_PanzerSystem, Z_Uc_BedienSystem> {
protected:
    using System = typename Uc::Object;

    SystemsTest() {
        this->InsertHersteller(own);
        model.SetHersteller(own);
    }

    static System MakeSystem(const QString &kurzbez, Z_ID hersteller = own, int materialbezug = 0,
                             const QString &profilgruppe = {}) {
        System system;
        system.SetHersteller(hersteller);
        system.SetKurzbez(kurzbez);
        system.SetMaterialbezug(materialbezug);
        system.SetProfilgruppe(profilgruppe);
        return system;
    }
    // A roller-shutter system with these systems assigned.
    void Assign(const QString &kurzbez, Z_ID hersteller, const std::vector<Z_ID> &systems) {
        Z_Sarvel_RollladenSystem owner;
        owner.SetHersteller(hersteller);
        owner.SetKurzbez(kurzbez);
        for (const Z_ID system : systems) Zuordnungen(owner, useCase).AddNew()->system = system;
        Insert(owner);
    }

    Uc &useCase = *UseCase<Uc>();
    // decltype of a dereference is a reference type, so model is the use case's own model and not
    // a copy. It must be declared after useCase, which its initialiser uses.
    decltype(*useCase.GetModel()) model = *useCase.GetModel();
};
using Systems = testing::Types<Z_Uc_KastenSystem, Z_Uc_PanzerSystem, Z_Uc_BedienSystem>;
TYPED_TEST_SUITE(SystemsTest, Systems);

// Keeps the order of the list, so that one comparison checks both selection and sorting.
template <class Liste> QString NamesOf(const std::unique_ptr<Liste> &liste) {
    QStringList names;
    for (const auto &object : *liste) names << object.GetKurzbez();
    return names.join(u' ');
}

} // namespace

TYPED_TEST(SystemsTest, ASystemIsCreatedEditedAndDeleted) {
    auto &edited = this->model;
    edited.New();
    edited.GetObject().SetKurzbez(u"S1"_s);
    edited.GetObject().GetDrucktext().SetText(u"DE"_s, u"Für große Fenster"_s);
    edited.GetElemente().Create()->kurzbez = u"E1"_s;
    EXPECT_TRUE(edited.GetElemente().Accept());
    ASSERT_TRUE(edited.Create());
    const Z_ID id = edited.GetObject().GetZid();

    // New must drop the texts, the elements and the ID of the system just stored; a kept ID would
    // tie the new system to the old record.
    edited.New();
    EXPECT_EQ(edited.GetObject().GetDrucktext().GetText(u"DE"_s), QString{});
    EXPECT_TRUE(edited.GetElemente().GetListe()->IsEmpty());
    EXPECT_FALSE(edited.GetObject().GetZid().IsValid());

    ASSERT_TRUE(edited.Load(id));
    EXPECT_EQ(edited.GetObject().GetHersteller(), own);
    EXPECT_EQ(edited.GetObject().GetAktiv(), 1);
    EXPECT_EQ(edited.GetObject().GetDrucktext().GetText(u"DE"_s), u"Für große Fenster"_s);
    edited.GetElemente().Select(0)->kurzbez = u"E2"_s;
    EXPECT_TRUE(edited.GetElemente().Accept());
    EXPECT_TRUE(edited.Update());
    // Read afresh through the use case, so the new name must have reached the database and not
    // just the model.
    EXPECT_EQ(this->useCase.Load(id)->datenblob.Get().pElement(0)->kurzbez, u"E2"_s);

    EXPECT_TRUE(edited.Delete(id));
    EXPECT_FALSE(edited.Delete(id));
    // A record that is gone opens nothing, and nothing is written over what was edited before.
    edited.New();
    EXPECT_FALSE(edited.Load(id));
    EXPECT_EQ(edited.GetObject().GetKurzbez(), QString{});
}

TYPED_TEST(SystemsTest, AssignedSystemsStay) {
    const Z_ID used = this->Insert(this->MakeSystem(u"S1"_s)), unused = this->Insert(this->MakeSystem(u"S2"_s));
    // R1 assigns the system twice but is reported once, and R3, which assigns nothing, does not
    // appear.
    this->Assign(u"R1"_s, own, {unused, used, used});
    this->Assign(u"R2"_s, own, {used});
    this->Assign(u"R3"_s, own, {});
    EXPECT_FALSE(this->useCase.Delete(used));
    EXPECT_EQ(this->user.GetMessages().size(), 1);
    EXPECT_EQ(ReferenzenOf(this->useCase, used),
              Translated(QString::fromLatin1(TypeParam::referenztexte.beschriftung) +
                         u": S1\nROLL_SYSTEMZUORDNUNG\nROLL_ROLLLADENSYSTEM: R1\nROLL_ROLLLADENSYSTEM: R2\n\n"_s));
}

TYPED_TEST(SystemsTest, OnlyTheManufacturersOwnSystemsKeepOne) {
    const Z_ID id = this->Insert(this->MakeSystem(u"S1"_s));
    // One assignment has the right system but another manufacturer, the other the right
    // manufacturer but a different system. Neither may hold the system back.
    this->Assign(u"R1"_s, foreign, {id});
    this->Assign(u"R2"_s, own, {Z_ID{1}});
    EXPECT_TRUE(this->useCase.Delete(id));
    EXPECT_EQ(this->user.GetMessages(), QStringList{});
}

TYPED_TEST(SystemsTest, NothingIsDeletedOnAGuess) {
    const Z_ID id = this->Insert(this->MakeSystem(u"S1"_s));
    Z_Sarvel_RollladenSystem damaged;
    damaged.SetHersteller(own);
    // The length is passed because the bytes contain zeros, at which a plain C string would end.
    // The record belongs to manufacturer 7, so the search for references has to read it.
    damaged.datenblob.FromXBlob(QByteArray{"\1\0\0\0\1\1\1", 7});
    this->Insert(damaged);
    // An assignment in the unreadable record can't be ruled out, so the deletion ends with an
    // exception and the system stays.
    EXPECT_THROW(this->useCase.Delete(id), Z_DamageError);
    EXPECT_TRUE(this->useCase.Load(id));
}

TYPED_TEST(SystemsTest, ListsFollowMaterialAndManufacturer) {
    for (const auto &system : {this->MakeSystem(u"b"_s, own, 1, u"G"_s), this->MakeSystem(u"a"_s, own, 1, u"H"_s),
                               this->MakeSystem(u"d"_s, own, 0, u"G"_s), this->MakeSystem(u"c"_s, own, 3),
                               this->MakeSystem(u"a"_s, foreign, 0, u"G"_s)})
        this->Insert(system);
    const auto &systems = this->useCase;
    // Without arguments all manufacturers are included, in the order of insertion; the last a
    // belongs to manufacturer 8.
    EXPECT_EQ(NamesOf(systems.LoadListe()), u"b a d c a"_s);
    EXPECT_EQ(NamesOf(systems.LoadListeSorted(own)), u"a b c d"_s);
    // The group narrows the list for material 1, where G leaves out the system with H. For
    // materials 0 and 3 it has no effect: no system has the group X, yet d and c are found.
    EXPECT_EQ(NamesOf(systems.LoadListe(1, own, u"G"_s)), u"b"_s);
    EXPECT_EQ(NamesOf(systems.LoadListe(0, own, u"X"_s)), u"d"_s);
    EXPECT_EQ(NamesOf(systems.LoadListe(3, own, u"X"_s)), u"c"_s);

    // The screens know three materials.
    Z_ListItemList rows;
    this->model.FillSystemItems(rows);
    EXPECT_EQ(TextsOf(rows, 3), Translated({u"a||ZST_NEIN"_s, u"b||ZST_NEIN"_s, u"d||ZST_NEIN"_s}));
    // Two systems are called a; the row must carry the ID of the one that belongs to manufacturer
    // 7.
    EXPECT_EQ(rows.pElement(0)->GetZid(), systems.Load(own, u"a"_s)->GetZid());
}

TYPED_TEST(SystemsTest, ShortNamesAreUniqueWithinAManufacturer) {
    const Z_ID id = this->Insert(this->MakeSystem(u"S1"_s));
    this->Insert(this->MakeSystem(u"S2"_s));
    this->Insert(this->MakeSystem(u"S3"_s, foreign));
    auto &edited = this->model;
    ASSERT_TRUE(edited.Load(id));
    // The loaded system doesn't clash with itself. After New the same name is taken, for the
    // edited system is then another one.
    EXPECT_FALSE(edited.ExistsKurzbez(u"S1"_s));
    EXPECT_TRUE(edited.ExistsKurzbez(u"S2"_s));
    // Case counts: s2 is free although S2 exists.
    EXPECT_FALSE(edited.ExistsKurzbez(u"s2"_s));
    EXPECT_FALSE(edited.ExistsKurzbez(u"S3"_s));
    edited.New();
    EXPECT_TRUE(edited.ExistsKurzbez(u"S1"_s));
}

TYPED_TEST(SystemsTest, ProfilesOfSiblingModulesNeedAGroup) {
    const struct {
        int materialbezug;
        QString profilgruppe;
        // Material 0 does without a group, 1 and 2 need one. A single blank is enough, so the text
        // isn't trimmed before the check.
        bool valid;
    } cases[] = {{0, {}, true}, {1, {}, false}, {2, {}, false}, {2, u" "_s, true}};
    for (const auto &[materialbezug, profilgruppe, valid] : cases) {
        this->model.New();
        this->model.GetObject().SetMaterialbezug(materialbezug);
        this->model.GetObject().SetProfilgruppe(profilgruppe);
        EXPECT_EQ(this->model.IsProfilgruppeValid(), valid) << materialbezug;
    }
}

TYPED_TEST(SystemsTest, ACancelledDialogLeavesNothingBehind) {
    auto &elemente = this->model.GetElemente();
    auto &eintraege = Eintraege(this->model);
    // Before a system is open there is nothing to add to.
    elemente.Create();
    EXPECT_FALSE(elemente.Accept());

    this->model.New();
    elemente.Create()->kurzbez = u"E1"_s;
    // A new curtain already has its end bar, so before is 1 for curtains and 0 for the other two
    // kinds.
    const int before = eintraege.GetListe()->Anzahl();
    eintraege.Create();
    eintraege.Accept();
    elemente.Accept();
    EXPECT_TRUE(eintraege.GetListe()->IsEmpty());

    // The entries of an element belong to its dialog: they are kept or dropped with it.
    for (const bool accept : {false, true}) {
        // The first round discards and so restores the deleted entry, which the second round needs
        // to find before + 1 again. For a curtain there are 2 entries after the discard and 1
        // after the accept.
        elemente.Select(0);
        EXPECT_EQ(eintraege.GetListe()->Anzahl(), before + 1);
        EXPECT_TRUE(eintraege.Delete(0));
        // This entry is still open when its element closes; it must vanish and not be counted,
        // even if the element is accepted.
        eintraege.Create();
        if (accept) elemente.Accept();
        else elemente.Discard();
        EXPECT_FALSE(eintraege.GetCurrent());
        elemente.Select(0);
        EXPECT_EQ(eintraege.GetListe()->Anzahl(), before + !accept);
    }

    // A system that opens closes what was open in the one before.
    this->model.New();
    // The last Select left an element open. If New didn't close it, Accept would still have
    // something to work on.
    EXPECT_FALSE(elemente.GetCurrent());
    EXPECT_FALSE(eintraege.Accept());
}

TYPED_TEST(SystemsTest, ADuplicateHasEntriesOfItsOwn) {
    this->model.New();
    auto &elemente = this->model.GetElemente();
    auto &eintraege = Eintraege(this->model);
    auto &source = *elemente.Create();
    source.kurzbez = u"E1"_s;
    source.drucktext.SetText(u"DE"_s, u"Text"_s);
    eintraege.Create();
    eintraege.Accept();
    elemente.Accept();

    EXPECT_FALSE(elemente.Duplicate(5));
    auto *const copy = elemente.Duplicate(0);
    ASSERT_TRUE(copy);
    // The copy starts with the name of its source, E1, which is therefore taken; e1 differs in
    // case and is free.
    EXPECT_FALSE(elemente.IsKurzbezUnique(copy->kurzbez));
    EXPECT_TRUE(elemente.IsKurzbezUnique(u"e1"_s));
    copy->kurzbez = u"E2"_s;
    const int count = eintraege.GetListe()->Anzahl();
    // Works on the copy, which Duplicate has opened. If both shared one list, the source would
    // lose the entry as well.
    eintraege.Delete(0);
    elemente.Accept();

    elemente.Select(0);
    EXPECT_EQ(eintraege.GetListe()->Anzahl(), count);
    EXPECT_EQ(elemente.Select(1)->drucktext.GetText(u"DE"_s), u"Text"_s);
    EXPECT_EQ(eintraege.GetListe()->Anzahl(), count - 1);
}

TYPED_TEST(SystemsTest, EqualNumbersInOldDataAreToldApart) {
    auto system = this->MakeSystem(u"S1"_s);
    // Three elements carry number 0. Loading leaves the first as it is and gives the others the
    // next numbers above the highest, 4: b gets 5 and d gets 6.
    for (const auto &[nummer, kurzbez] : {std::pair{0, u"a"_s}, {0, u"b"_s}, {4, u"c"_s}, {0, u"d"_s}}) {
        auto &element = *system.datenblob.Get().AddNew();
        element.nummer = nummer;
        element.kurzbez = kurzbez;
    }
    ASSERT_TRUE(this->model.Load(this->Insert(system)));
    auto &elemente = this->model.GetElemente();
    for (const auto &[nummer, kurzbez] : {std::pair{0, u"a"_s}, {5, u"b"_s}, {4, u"c"_s}, {6, u"d"_s}})
        EXPECT_EQ(elemente.Find(nummer)->kurzbez, kurzbez);
    // Delete takes the number, here that of c, and not the position. a, b and d are left and
    // become 0, 1 and 2, so the next number is 3.
    elemente.Delete(4);
    elemente.Renumber();
    EXPECT_EQ(elemente.Find(1)->kurzbez, u"b"_s);
    EXPECT_EQ(elemente.GetNextNr(), 3);

    // Behind the last number of all there is none.
    elemente.Find(1)->nummer = std::numeric_limits<int>::max();
    // In use are 0, 2 and the largest int, to which nothing can be added without overflow. New
    // elements therefore fill the gaps from below, first 1, then 3.
    for (const int nummer : {1, 3}) {
        EXPECT_EQ(elemente.Create()->nummer, nummer);
        elemente.Accept();
    }
    EXPECT_EQ(elemente.GetListe()->Anzahl(), 5);
}

TYPED_TEST(SystemsTest, ANewSystemIsFoundByTheMaterialThatItStartsWith) {
    this->model.SetHersteller(own);
    this->model.New();
    this->model.GetObject().SetKurzbez(u"NEU"_s);
    ASSERT_TRUE(this->model.Create());
    // The test sets no material, so the system is in this list because New starts with 0.
    EXPECT_EQ(NamesOf(this->useCase.LoadListe(0, own, {})), u"NEU"_s);
}

namespace {

// Offers the three models side by side, for tests where one kind refers to another or has details
// of its own.
class SystemPartsTest : public UseCaseTest<Z_Uc_KastenSystem, Z_Uc_PanzerSystem, Z_Uc_BedienSystem> {
protected:
    SystemPartsTest() {
        InsertHersteller(own);
        kasten.SetHersteller(own);
        panzer.SetHersteller(own);
        bedienung.SetHersteller(own);
    }
    Z_ID InsertProfil(const QString &kurzbez, int profilart, int mengeneinheit = 0) {
        Z_Sarvel_ProfileAllg profil;
        profil.SetHersteller(own);
        profil.SetKurzbez(kurzbez);
        profil.SetBezeichnung(u"Profil "_s + kurzbez);
        profil.SetProfilart(profilart);
        profil.SetMengeneinheit(mengeneinheit);
        profil.SetNutbreite(12);
        profil.SetProfilbreite(40);
        return Insert(profil);
    }

    Z_Pac_Model_Kastensystem &kasten = *UseCase<Z_Uc_KastenSystem>()->GetModel();
    Z_Pac_Model_Panzersystem &panzer = *UseCase<Z_Uc_PanzerSystem>()->GetModel();
    Z_Pac_Model_Bediensystem &bedienung = *UseCase<Z_Uc_BedienSystem>()->GetModel();
    Z_ListItemList rows;
};

} // namespace

TEST_F(SystemPartsTest, CurtainSystemsInInsertHeightsStay) {
    Z_Sarvel_PanzerSystem system;
    system.SetHersteller(own);
    system.SetKurzbez(u"P1"_s);
    const Z_ID id = Insert(system);
    for (const Z_ID hersteller : {own, foreign}) {
        Z_Sarvel_KastenSystem owner;
        owner.SetHersteller(hersteller);
        owner.SetKurzbez(u"K1"_s);
        Z_Kasten &box = *owner.GetKastenListe().AddNew();
        box.kurzbez = u"B1"_s;
        // The system stands twice in the box, with an unknown one between. Both places are
        // reported, unlike repeated assignments in a roller-shutter system, which give one line.
        for (const Z_ID other : {id, Z_ID{1}, id}) box.panzerhoehenliste.AddNew()->panzersystem = other;
        Insert(owner);
    }
    Z_Sarvel_RollladenSystem owner;
    owner.SetHersteller(own);
    owner.SetKurzbez(u"R1"_s);
    owner.GetPanzerSystemListe().AddNew()->system = id;
    Insert(owner);

    EXPECT_FALSE(UseCase<Z_Uc_PanzerSystem>()->Delete(id));
    EXPECT_EQ(ReferenzenOf(*UseCase<Z_Uc_PanzerSystem>(), id),
              Translated(u"ROLL_PANZERSYSTEM: P1\n"
                         "ROLL_SYSTEMZUORDNUNG\nROLL_ROLLLADENSYSTEM: R1\n\n"
                         "ROLL_EINSATZHOEHEN_PANZER\n"
                         "ROLL_KASTENSYSTEM: K1 / ROLL_KASTEN: B1\nROLL_KASTENSYSTEM: K1 / ROLL_KASTEN: B1\n\n"_s));
}

TEST_F(SystemPartsTest, EntriesWhoseProfileIsGoneKeepARow) {
    const Z_ID profil = InsertProfil(u"K7"_s, 2);
    kasten.New();
    kasten.GetElemente().Create();
    // The first ID is found, 99 belongs to no record and the last is not set. The latter two rows
    // lose short name and designation but keep the other columns.
    for (const Z_ID id : {profil, Z_ID{99}, Z_ID{}}) {
        Z_KastenProfil &eintrag = *kasten.GetKastenProfile().Create();
        eintrag.profilart = 2;
        eintrag.profil = id;
        eintrag.anzahl = 3;
        eintrag.laengenkorrektur = 1.5;
        eintrag.verwendung = 1;
        eintrag.bedienkz = u"M"_s;
        eintrag.ausfblende = 1;
        kasten.GetKastenProfile().Accept();
    }
    kasten.FillKastenProfilItems(rows);
    // The length correction 1.5 is shown with a decimal comma, and the numbers for verwendung and
    // ausfblende are replaced by texts.
    const QString rest = u"|3|1,5|ROLL_KASTENPROFIL_VW_NURWELLENTEILUNG|M|ZST_NEIN|ZST_JA"_s;
    EXPECT_EQ(TextsOf(rows, 9), Translated({u"ROLL_KASTENPROFILE|K7|Profil K7"_s + rest, u"ROLL_KASTENPROFILE||"_s + rest,
                                            u"ROLL_KASTENPROFILE||"_s + rest}));
    EXPECT_EQ(rows.pElement(1)->GetData()->GetInt32Data(), 1);
}

TEST_F(SystemPartsTest, InsertHeightsNameTheirCurtains) {
    panzer.New();
    panzer.GetObject().SetKurzbez(u"P1"_s);
    // Both curtains get the short name C1. The designation shown for it below is that of the
    // first, Mini.
    for (const QString &bezeichnung : {u"Mini"_s, u"Maxi"_s}) {
        Z_Panzer &curtain = *panzer.GetElemente().Create();
        curtain.kurzbez = u"C1"_s;
        curtain.bezeichnung = bezeichnung;
        panzer.GetElemente().Accept();
    }
    ASSERT_TRUE(panzer.Create());
    kasten.New();
    kasten.GetElemente().Create();
    const Z_ID system = panzer.GetObject().GetZid();
    // Case counts, so c1 finds no designation, and neither does the asterisk. With the unknown
    // system 99 the system's column is empty too, while the curtain's name is shown as it was
    // entered.
    for (const auto &[id, curtain] : {std::pair{system, u"C1"_s}, {system, u"c1"_s}, {system, u"*"_s}, {Z_ID{99}, u"C1"_s}}) {
        Z_EinsatzHoehen &hoehe = *kasten.GetEinsatzHoehen().Create();
        hoehe.panzersystem = id;
        hoehe.panzer = curtain;
        hoehe.maxpanzerhoehe = 2500;
        kasten.GetEinsatzHoehen().Accept();
    }
    kasten.FillEinsatzHoehenItems(rows);
    EXPECT_EQ(TextsOf(rows, 4), (QStringList{u"P1|C1|Mini|2500"_s, u"P1|c1||2500"_s, u"P1|*||2500"_s, u"|C1||2500"_s}));
}

TEST_F(SystemPartsTest, CurtainsArePickedOneByOneOrAllOfASystem) {
    panzer.New();
    panzer.GetElemente().Create()->kurzbez = u"P"_s;
    panzer.GetElemente().Accept();
    panzer.FillPanzerItems(rows);
    EXPECT_EQ(TextsOf(rows, 2), Translated({u"*|ROLL_ALLE_PANZER_DES_SYSTEMS"_s, u"P|"_s}));
    // No curtain has the position -1, which tells the row for all of them apart.
    EXPECT_EQ(rows.pElement(0)->GetData()->GetInt32Data(), -1);
}

TEST_F(SystemPartsTest, ANewCurtainBeginsWithItsEndBar) {
    panzer.New();
    panzer.GetElemente().Create();
    // Creating the curtain has already put the end bar in, so this entry becomes the second.
    panzer.GetPanzerProfile().Create();
    panzer.GetPanzerProfile().Accept();
    panzer.FillPanzerProfilItems(rows);
    EXPECT_EQ(TextsOf(rows, 5), Translated({u"ROLL_PANZERPROFILE|||ROLL_PANZERPROFIL_VW_ENDSTAB|1"_s,
                                            u"ROLL_PANZERPROFILE|||ROLL_PANZERPROFIL_VW_LAMELLEVARIABEL|"_s}));
    // Entry 0 may choose from five uses beginning with 1; entry 1 has four beginning with 2, so it
    // isn't offered the first use.
    for (const auto &[nummer, first, count] : {std::tuple{0, 1, 5}, {1, 2, 4}}) {
        Z_ListItemList uses;
        Z_Pac_Model_Panzersystem::FillVerwendungItems(uses, nummer);
        EXPECT_EQ(uses.pElement(0)->GetData()->GetInt32Data(), first);
        EXPECT_EQ(uses.Anzahl(), count);
    }
}

TEST_F(SystemPartsTest, AnotherMaterialEmptiesTheProfiles) {
    const Z_ID id{5};
    const QString name = u"N"_s;
    kasten.New();
    panzer.New();
    bedienung.New();
    for (int i = 0; i < 2; ++i) {
        // The elements go straight into the lists, without Create and Accept. There are two of
        // each kind, so a reset that stops after the first is noticed.
        Z_Kasten &box = *kasten.GetElemente().GetListe()->AddNew();
        box.aussenprofil = name;
        box.panzerhoehenliste.AddNew();
        Z_KastenProfil &boxProfil = *box.kastenprofilliste.AddNew();
        std::tie(boxProfil.profil, boxProfil.kurzbez, boxProfil.anzahl) = std::tuple(id, name, 2);
        Z_PanzerProfil &slat = *panzer.GetElemente().GetListe()->AddNew()->panzerprofilliste.AddNew();
        std::tie(slat.profil, slat.kurzbez, slat.formel) = std::tuple(id, name, name);
        Z_Bedienung &operation = *bedienung.GetElemente().GetListe()->AddNew();
        std::tie(operation.kastenprofil, operation.kastenprofilkurzbez, operation.bedienkz) = std::tuple(id, name, name);
        operation.artikelliste.AddNew();
    }
    // A reset takes ID and short name from the profiles but leaves anzahl, formel and bedienkz.
    // Boxes also lose aussenprofil and their insert heights, while operations keep their articles.
    kasten.ResetProfile();
    panzer.ResetProfile();
    bedienung.ResetProfile();
    for (const Z_Kasten &box : *kasten.GetElemente().GetListe()) {
        const Z_KastenProfil &profil = *box.kastenprofilliste.pElement(0);
        EXPECT_EQ(std::tuple(profil.profil, profil.kurzbez, profil.anzahl), std::tuple(Z_ID{}, QString{}, 2));
        EXPECT_TRUE(box.panzerhoehenliste.IsEmpty());
        EXPECT_TRUE(box.aussenprofil.isEmpty());
    }
    for (const Z_Panzer &curtain : *panzer.GetElemente().GetListe()) {
        const Z_PanzerProfil &profil = *curtain.panzerprofilliste.pElement(0);
        EXPECT_EQ(std::tuple(profil.profil, profil.kurzbez, profil.formel), std::tuple(Z_ID{}, QString{}, name));
    }
    for (const Z_Bedienung &operation : *bedienung.GetElemente().GetListe()) {
        EXPECT_EQ(std::tuple(operation.kastenprofil, operation.kastenprofilkurzbez, operation.bedienkz),
                  std::tuple(Z_ID{}, QString{}, name));
        EXPECT_EQ(operation.artikelliste.Anzahl(), 1);
    }
}

TEST_F(SystemPartsTest, OwnProfilesAreFoundByTheirId) {
    const Z_ID slat = InsertProfil(u"X"_s, 3, 1);
    panzer.New();
    // The ID decides, and the name beside it has no effect on the result.
    const Profildaten found = panzer.GetProfilDaten(slat, u"ignored"_s);
    EXPECT_EQ(std::tuple(found.id, found.kurzbez, found.bezeichnung, found.mengeneinheit, found.einheit),
              std::tuple(slat, u"X"_s, u"Profil X"_s, 1, u"Stck"_s));
    EXPECT_EQ(std::tuple(found.nutbreite, found.profilbreite), std::tuple(12.0, 40.0));
    // A name that exists doesn't help when the ID is unknown: the result is empty.
    EXPECT_EQ(panzer.GetProfilDaten(Z_ID{99}, u"X"_s).kurzbez, QString{});
}

namespace {

// With the sibling modules that other profiles and the articles come from.
class SystemNeighboursTest : public NeighbourTest {
protected:
    SystemNeighboursTest() {
        ZGetUcServer().RegisterUseCase<Z_Uc_KastenSystem>(&*database);
        ZGetUcServer().RegisterUseCase<Z_Uc_BedienSystem>(&*database);
    }
    // The body runs before the members are destroyed, so the use cases are released while their
    // database still exists.
    ~SystemNeighboursTest() override { ZGetUcServer().ReleaseAll(); }

    TestWorkSpace database;
    Z_ListItemList rows;
};

} // namespace

TEST_F(SystemNeighboursTest, ProfilesComeFromTheModuleOfTheMaterial) {
    auto &model = *UseCase<Z_Uc_KastenSystem>()->GetModel();
    for (const auto &[materialbezug, module] : {std::pair{1, u"Plomer32"_s}, {2, u"Torvik32"_s}}) {
        Register(module);
        model.New();
        model.GetObject().SetMaterialbezug(materialbezug);
        model.GetObject().SetProfilgruppe(u"G"_s);
        model.GetElemente().Create();
        Z_KastenProfil &eintrag = *model.GetKastenProfile().Create();
        eintrag.profilart = 7;
        eintrag.kurzbez = u"123"_s;
        model.GetKastenProfile().Accept();
        // The answer has to be ready before the list asks for it. Its text is the module's name,
        // so the row shows that it belongs to this round.
        WillAnswer(u"$PROFILBEZEICHNUNG"_s).Add(u"Langbezeichnung"_s, module);
        rows.RemoveAll();
        model.FillKastenProfilItems(rows);
        EXPECT_EQ(TextsOf(rows, 3), QStringList{Translated(u"ROLL_ROLLLADENPROFILE|123|"_s) + module});

        auto &answer = WillAnswer(u"$PROFILDATEN_FOR_ROLLADEN"_s);
        answer.Add(u"Langbezeichnung"_s, module);
        answer.Add(u"Mengeneinheit"_s, 1);
        answer.Add(u"Innenbreite"_s, 20.0);
        // Without an ID the profile is requested by its short name. Innenbreite 20 arrives as
        // nutbreite, and unit 1 becomes Stck.
        const Profildaten profil = model.GetProfilDaten({}, u"123"_s);
        EXPECT_EQ(std::tuple(profil.kurzbez, profil.bezeichnung, profil.einheit, profil.nutbreite),
                  std::tuple(u"123"_s, module, u"Stck"_s, 20.0));
        // One row and one profile cost one request each, both with the group and the number. The
        // second round again expects just two, so the requests of the first must be gone by then.
        EXPECT_EQ(TakeRequests(), (QStringList{u"$PROFILBEZEICHNUNG Werte(Profilgruppe=G, Profilnummer=123)"_s,
                                               u"$PROFILDATEN_FOR_ROLLADEN Werte(Profilgruppe=G, Profilnummer=123)"_s}));

        Z_ListItemList arten;
        model.FillKastenProfilArtItems(arten);
        EXPECT_EQ(TextsOf(arten, 1), Translated({u"ALU_PROFILBAUGRUPPE"_s, u"ROLL_ROLLLADENPROFILE"_s}));
    }
}

TEST_F(SystemNeighboursTest, ArticlesHaveTheNameOfTheirBaseArticle) {
    Register(u"DEMBO"_s);
    auto &model = *UseCase<Z_Uc_BedienSystem>()->GetModel();
    model.New();
    model.GetElemente().Create();
    // Side 1 is left and 2 is right; 0 and 5 are both shown as both sides.
    for (const int seite : {1, 2, 0, 5}) {
        Z_BedienArtikel &artikel = *model.GetBedienArtikel().Create();
        artikel.artnr = u"A%1"_s.arg(seite);
        artikel.menge = 2;
        artikel.zulbedienseite = seite;
        model.GetBedienArtikel().Accept();
    }
    // One answer is prepared for four articles. The first, A1, gets it, and the others are listed
    // with an empty name.
    WillAnswer(u"$ZBS_FILL_BASISARTIKEL_FT_STANDARD"_s).Add(u"kurzbezeichnung"_s, u"Gurt"_s);
    model.FillBedienArtikelItems(rows);
    EXPECT_EQ(TextsOf(rows, 4), Translated({u"A1|Gurt|2|ROLL_BEDIENSEITE_LINKS"_s, u"A2||2|ROLL_BEDIENSEITE_RECHTS"_s,
                                            u"A0||2|ROLL_BEDIENSEITE_BEIDSEITIG"_s, u"A5||2|ROLL_BEDIENSEITE_BEIDSEITIG"_s}));
}
