#include "tests/model/Samples.h"

#include "Sarvelin/model/References.h"
#include "Sarvelin/model/Z_Sarvel_AusfTabelle.h"
#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAusfuehrung.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "host/base/Z_Resource.h"

#include <gtest/gtest.h>

namespace {

struct Found {
    qint64 id;
    Reference::Target target;
    QString section, place, kurzbez;
};

template <class T> std::vector<Found> Walk(T &object) {
    std::vector<Found> found;
    ForEachReference(object, [&](const Reference &reference) {
        if (reference.columnKey && !reference.id.IsValid()) return;
        found.push_back({reference.id.ToInt64(), reference.target, QString::fromLatin1(reference.section),
                         reference.GetPlaceText(), reference.kurzbez ? *reference.kurzbez : QString{}});
    });
    return found;
}

// The texts of the keys, joined by slashes.
template <class... Key> QString Texts(Key... key) { return QStringList{ZGetText(key)...}.join(u'/'); }

} // namespace

TEST(References, OfTheGuidesStandInTheOrderOfTheReports) {
    Z_Sarvel_RollladenSystem system;
    Z_FuehrungsDaten &daten = system.GetFuehrungsDaten();
    daten.materialbezug = Z_FuehrungsDaten::Profile;
    qint64 next = 0;
    for (Z_FuehrungsSeite *seite : {&daten.aussenbereich, &daten.pfostenbereich.links, &daten.pfostenbereich.rechts,
                                    &daten.kopplungsbereich.links, &daten.kopplungsbereich.rechts})
        for (Z_Leiste *leiste : {&seite->fuehrungsleiste, &seite->aufsatzleiste, &seite->zusatzleiste}) leiste->id = Z_ID{++next};
    daten.pfostenbereich.links.aufsatzleiste.kurzbez = u"4711"_s;

    const auto found = Walk(system);
    ASSERT_EQ(found.size(), 15u);
    for (size_t i = 0; i < found.size(); ++i) {
        EXPECT_EQ(found[i].id, qint64(i) + 1);
        EXPECT_EQ(found[i].target, Reference::ProfileAllg);
        EXPECT_EQ(found[i].section, u"ROLL_FUEHRUNGSDATEN"_s);
    }
    EXPECT_EQ(found[2].place, Texts("ROLL_AUSSENBEREICH", "ROLL_ZUSATZLEISTE"));
    EXPECT_EQ(found[4].place, Texts("ROLL_PFOSTENBEREICH", "ROLL_AUFSATZLEISTE", "LINKS"));
    EXPECT_EQ(found[4].kurzbez, u"4711"_s);
    EXPECT_EQ(found[12].place, Texts("ROLL_KOPPLUNGSBEREICH", "ROLL_FUEHRUNGSLEISTE", "RECHTS"));

    daten.materialbezug = Z_FuehrungsDaten::Leisten;
    EXPECT_EQ(Walk(system)[0].target, Reference::RollladenleistenHolz);
    daten.materialbezug = Z_FuehrungsDaten::Profilgruppe;
    EXPECT_EQ(Walk(system)[0].target, Reference::None);
}

TEST(References, NameTheirTableAndPlace) {
    Z_Sarvel_KastenSystem system;
    system.SetHersteller(Z_ID{1});
    Z_Kasten &kasten = *system.GetKastenListe().AddNew();
    kasten.kurzbez = u"B2"_s;
    Z_KastenProfil &profil = *kasten.kastenprofilliste.AddNew();
    profil.profil = Z_ID{2};
    profil.kurzbez = u"P7"_s;
    profil.verwendung = 1;
    kasten.panzerhoehenliste.AddNew()->panzersystem = Z_ID{3};

    const auto found = Walk(system);
    ASSERT_EQ(found.size(), 3u);
    EXPECT_EQ(found[0].target, Reference::Hersteller);
    EXPECT_EQ(found[1].target, Reference::ProfileAllg);
    EXPECT_EQ(found[1].kurzbez, u"P7"_s);
    EXPECT_EQ(found[1].place, u"%1: B2 / %2: %3"_s.arg(Texts("ROLL_KASTEN"), Texts("ZST_VERWENDUNG"),
                                                       Texts("ROLL_KASTENPROFIL_VW_NURWELLENTEILUNG")));
    EXPECT_EQ(found[2].target, Reference::PanzerSystem);
    EXPECT_EQ(found[2].place, Texts("ROLL_KASTEN") + u": B2"_s);

    profil.verwendung = 7;
    EXPECT_TRUE(Walk(system)[1].place.endsWith(u": "_s));
}

// Every id of an object is handed out once, names a table, and can be changed.
template <class T> class AllReferences : public testing::Test {};
using Owners = testing::Types<Z_Sarvel_AusfTabelle, Z_Sarvel_ProfileAusfuehrung, Z_Sarvel_ProfileAllg, Z_Sarvel_BedienSystem,
                              Z_Sarvel_PanzerSystem, Z_Sarvel_KastenSystem, Z_Sarvel_RollladenSystem>;
TYPED_TEST_SUITE(AllReferences, Owners);

TYPED_TEST(AllReferences, CanBePointedElsewhere) {
    TypeParam object;
    Samples{}.Fill(object);
    if constexpr (requires { object.GetFuehrungsDaten(); }) {
        object.GetFuehrungsDaten().materialbezug = Z_FuehrungsDaten::Leisten;
        for (Z_AnschlussOben &anschluss : object.GetAnschlussObenListe()) anschluss.materialbezug = Z_FuehrungsDaten::Profile;
    }
    std::set<qint64> ids;
    ForEachReference(object, [&](const Reference &reference) {
        EXPECT_NE(reference.target, Reference::None);
        EXPECT_TRUE(ids.insert(reference.id.ToInt64()).second);
        reference.id = Z_ID{5};
    });
    EXPECT_GE(ids.size(), 2u);
    EXPECT_FALSE(ids.contains(5));

    // Samples have large ids in all places: none of them is left.
    Z_DataContainer row{object.GetDataContainerDef()};
    object.ToDataContainer(row);
    const QByteArray large = QByteArray::fromHex("00000010");
    for (size_t i = 3; i < row.GetValues().size(); ++i) {
        const auto *const whole = std::get_if<qint64>(&row.GetValues()[i]);
        const auto *const bytes = std::get_if<QByteArray>(&row.GetValues()[i]);
        EXPECT_FALSE((whole && *whole > 1'000'000) || (bytes && bytes->contains(large))) << i;
    }
}
