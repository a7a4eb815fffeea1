#include "usecases/Beispiel.h"

#include "UseCaseTest.h"

#include "base/Z_Map.h"
#include "model/References.h"
#include "model/Z_Sarvel_AusfGruppe.h"
#include "model/Z_Sarvel_AusfPalette.h"
#include "model/Z_Sarvel_AusfTabelle.h"
#include "model/Z_Sarvel_BedienSystem.h"
#include "model/Z_Sarvel_KastenSystem.h"
#include "model/Z_Sarvel_PanzerSystem.h"
#include "model/Z_Sarvel_ProfileAllg.h"
#include "model/Z_Sarvel_ProfileAusfuehrung.h"
#include "model/Z_Sarvel_Rabattgruppe.h"
#include "model/Z_Sarvel_RollladenSystem.h"
#include "model/Z_Sarvel_RollladenleistenHolz.h"
#include "model/Z_Sarvell_Hersteller.h"
#include "usecases/UseCases.h"
#include "usecases/Z_Uc_Profile.h"

namespace {

class BeispielTest : public UseCaseTest<> {
protected:
    BeispielTest() { RegisterUseCases(&*database); }

    // Calls with an empty object of every table and what references to it are called.
    static void ForEachTable(auto action) {
        action(Z_Sarvell_Hersteller{}, Reference::Hersteller);
        action(Z_Sarvel_Rabattgruppe{}, Reference::Rabattgruppe);
        action(Z_Sarvel_AusfGruppe{}, Reference::AusfGruppe);
        action(Z_Sarvel_AusfPalette{}, Reference::AusfPalette);
        action(Z_Sarvel_AusfTabelle{}, Reference::AusfTabelle);
        action(Z_Sarvel_ProfileAllg{}, Reference::ProfileAllg);
        action(Z_Sarvel_ProfileAusfuehrung{}, Reference::None);
        action(Z_Sarvel_RollladenleistenHolz{}, Reference::RollladenleistenHolz);
        action(Z_Sarvel_BedienSystem{}, Reference::BedienSystem);
        action(Z_Sarvel_PanzerSystem{}, Reference::PanzerSystem);
        action(Z_Sarvel_KastenSystem{}, Reference::KastenSystem);
        action(Z_Sarvel_RollladenSystem{}, Reference::None);
    }
    QList<int> CountAll() {
        QList<int> counts;
        ForEachTable([&](const auto &key, Reference::Target) { counts << Count(key); });
        return counts;
    }

    // What refers to nothing, to another manufacturer's data, or to something of another name.
    QStringList FindWrongReferences() {
        struct Named {
            QString kurzbez;
            Z_ID hersteller;
        };
        std::map<Reference::Target, Z_Map<Z_ID, Named>> known;
        ForEachTable([&](const auto &key, Reference::Target target) {
            const auto liste = database->LoadObjects(key);
            for (const auto &object : *liste) {
                Named &named = known[target][object.GetZid()];
                named.kurzbez = object.GetName();
                if constexpr (requires { object.hersteller; }) named.hersteller = object.GetHersteller();
            }
        });
        QStringList wrong;
        ForEachTable([&]<class T>(const T &key, Reference::Target) {
            const auto liste = database->LoadObjects(key);
            for (T &object : *liste)
                ForEachReference(object, [&](const Reference &reference) {
                    if (!reference.id.IsValid()) return;
                    Named named;
                    bool right = known[reference.target].Lookup(reference.id, named) && reference.target != Reference::None;
                    if (reference.kurzbez) right = right && *reference.kurzbez == named.kurzbez;
                    if constexpr (requires { object.hersteller; })
                        right = right && (!named.hersteller.IsValid() || named.hersteller == object.GetHersteller());
                    if (!right) wrong << object.ClassName() + u' ' + object.GetName() + u": "_s + reference.GetPlaceText();
                });
        });
        return wrong;
    }
};

} // namespace

TEST_F(BeispielTest, AManufacturerHasEverythingAndSharesTheSlats) {
    const Z_ID first = CreateBeispiel();
    ASSERT_TRUE(first.IsValid());
    const QList<int> counts = CountAll();
    EXPECT_FALSE(counts.contains(0));
    EXPECT_EQ(counts.last(), 3);
    EXPECT_EQ(FindWrongReferences(), QStringList{});
    // Without a formula the entry could not be edited, for the end bar's can't be entered.
    const auto systeme = database->LoadObjects(Z_Sarvel_PanzerSystem{});
    for (Z_Sarvel_PanzerSystem &system : *systeme)
        for (const Z_PanzerProfil &profil : system.GetPanzerListe().pElement(0)->panzerprofilliste)
            EXPECT_NE(profil.formel, QString{}) << profil.kurzbez.toStdString();

    const Z_ID second = CreateBeispiel(u"ZWEITWERK"_s);
    ASSERT_TRUE(second.IsValid());
    QList<int> doubled;
    ForEachTable([&](const auto &, Reference::Target target) {
        doubled << counts[doubled.size()] * (target == Reference::RollladenleistenHolz ? 1 : 2);
    });
    EXPECT_EQ(CountAll(), doubled);
    EXPECT_EQ(FindWrongReferences(), QStringList{});
}

TEST_F(BeispielTest, EveryProfileHasItsVariants) {
    ASSERT_TRUE(CreateBeispiel().IsValid());
    const auto profile = database->LoadObjects(Z_Sarvel_ProfileAllg{});
    for (const Z_Sarvel_ProfileAllg &profil : *profile) {
        const bool hasColours = profil.GetFarbkennzeichen() != 0;
        EXPECT_EQ(UseCase<Z_Uc_Profile>()->GetProfilAusfuehrungListe(profil.GetZid())->Anzahl(), hasColours ? 4 : 1)
            << profil.GetKurzbez().toStdString();
    }
}

TEST_F(BeispielTest, AFailureLeavesNothing) {
    const QList<int> before = CountAll();
    LetFail(u"INSERT ON ROLL_ROLLLADENSYSTEM WHEN NEW.S04_KURZBEZEICHNUNG='HOLZFENSTER'"_s);
    EXPECT_FALSE(CreateBeispiel().IsValid());
    EXPECT_EQ(CountAll(), before);
    LetSucceed();
    EXPECT_TRUE(CreateBeispiel().IsValid());
}
