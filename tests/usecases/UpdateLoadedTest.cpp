// Erika has a dialog open while Otto stores: nobody's work gets lost, and she learns who was faster.
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungspaletten.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_Rabattgruppen.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/module/Z_VeskApplication.h"
#include "tests/usecases/UseCaseTest.h"

namespace {

// Both sides share one database object. Erika is the models, which hold what they loaded and what
// was typed since; Otto is direct calls to the use cases or the database, which store at once and
// leave the models stale. Each conflict comes from one of his writes between her load and her
// update.
class UpdateLoadedTest
    : public UseCaseTest<Z_Uc_Sarvelin, Z_Uc_Rabattgruppen, Z_Uc_Profile, Z_Uc_Ausfuehrungstabellen, Z_Uc_Ausfuehrungspaletten> {
protected:
    UpdateLoadedTest() {
        ZGetVeskApplication().SetWorkSpace(&*database);
        QStringList others;
        // The store runs under Otto's name for the whole test, so his is the name a conflict
        // message can give; ExpectOttoNamed relies on that.
        EXPECT_TRUE(database->TakeEditMode(u"otto"_s, others));
        database->SetUser(Z_VeskStartUpInfo{u"otto"_s}.GetUserId());
        Z_Sarvell_Hersteller pattern;
        pattern.SetKurzbez(u"H"_s);
        EXPECT_TRUE(UseCase<Z_Uc_Sarvelin>()->CreateHersteller(pattern, hersteller));
        rabattgruppen.SetHersteller(hersteller);
        profile.SetHersteller(hersteller);
    }
    // The base class destroys the database afterwards, so the application must let go of the
    // pointer first.
    ~UpdateLoadedTest() override { ZGetVeskApplication().SetWorkSpace(nullptr); }

    Z_ID CreateRabattgruppe() {
        rabattgruppen.New();
        rabattgruppen.GetObject().SetKurzbez(u"R"_s);
        EXPECT_TRUE(rabattgruppen.Create());
        return rabattgruppen.GetObject().GetZid();
    }
    // A box profile with three variants.
    Z_ID CreateProfil() {
        // The entries go into table 1, from which a profile of kind 2 with colour code 2 takes its
        // variants: places 0, 1 and 2 are the numbers 0001, 0002 and 0003.
        for (const auto &nummer : {u"0001"_s, u"0002"_s, u"0003"_s}) {
            Z_ID id;
            EXPECT_TRUE(UseCase<Z_Uc_Ausfuehrungstabellen>()->Create(Z_Uc_Ausfuehrungstabellen::Key(hersteller, 1, nummer), id));
        }
        profile.SetProfilart(2);
        profile.New();
        profile.GetObject().SetKurzbez(u"P"_s);
        profile.GetObject().SetFarbkennzeichen(2);
        EXPECT_TRUE(profile.Create());
        EXPECT_TRUE(profile.Load(profile.GetObject().GetZid()));
        return profile.GetObject().GetZid();
    }
    void SetPreis(int place, double preis) { profile.GetAusfuehrungen().GetListe()->GetAt(place)->SetPreis(preis); }
    // What Otto does in his own program.
    void ChangePreis(Z_ID profil, int place, double preis) {
        const auto ausfuehrungen = UseCase<Z_Uc_Profile>()->GetProfilAusfuehrungListe(profil);
        ausfuehrungen->GetAt(place)->SetPreis(preis);
        ASSERT_TRUE(UseCase<Z_Uc_Profile>()->UpdateProfilAusfuehrungen(*ausfuehrungen));
    }
    QList<double> GetPreise(Z_ID profil) {
        QList<double> preise;
        const auto ausfuehrungen = UseCase<Z_Uc_Profile>()->GetProfilAusfuehrungListe(profil);
        for (const auto &ausfuehrung : *ausfuehrungen) preise << ausfuehrung.GetPreis();
        return preise;
    }
    // The last message tells of him.
    void ExpectOttoNamed() {
        ASSERT_FALSE(log.GetLines().empty());
        EXPECT_TRUE(log.GetLines().back().text.contains(u"otto"_s)) << log.GetLines().back().text.toStdString();
    }

    Z_ID hersteller;
    Z_Pac_Model_Rabattgruppen &rabattgruppen = *UseCase<Z_Uc_Rabattgruppen>()->GetModel();
    Z_Pac_Model_Profile &profile = *UseCase<Z_Uc_Profile>()->GetModel();
};

} // namespace

TEST_F(UpdateLoadedTest, ARecordIsStoredOnlyOverTheStateThatWasLoaded) {
    const Z_ID id = CreateRabattgruppe();
    auto &useCase = *UseCase<Z_Uc_Rabattgruppen>();
    // As often as she wants, while nobody comes between.
    for (const auto &bezeichnung : {u"eins"_s, u"zwei"_s}) {
        rabattgruppen.GetObject().SetBezeichnung(bezeichnung);
        // The second round succeeds because the first update made its result the state to compare
        // with; otherwise her own write would count as somebody else's.
        EXPECT_TRUE(rabattgruppen.Update());
        EXPECT_EQ(useCase.Load(id)->GetBezeichnung(), bezeichnung);
    }

    auto ottos = useCase.Load(id);
    ottos->SetBezeichnung(u"ottos"_s);
    ASSERT_TRUE(useCase.Update(*ottos));
    // Her state is stale by now, but unchanged, so the update succeeds and Otto's text stays.
    EXPECT_TRUE(rabattgruppen.Update()) << "she has changed nothing";
    EXPECT_EQ(useCase.Load(id)->GetBezeichnung(), u"ottos"_s);
    rabattgruppen.GetObject().SetBezeichnung(u"erikas"_s);
    // Now there is something to write over a newer state: the update is refused, the database
    // keeps Otto's text and the model keeps hers, so her typing is not lost.
    EXPECT_FALSE(rabattgruppen.Update());
    ExpectOttoNamed();
    EXPECT_EQ(useCase.Load(id)->GetBezeichnung(), u"ottos"_s);
    EXPECT_EQ(rabattgruppen.GetObject().GetBezeichnung(), u"erikas"_s);

    ASSERT_TRUE(database->Delete(*ottos));
    EXPECT_FALSE(rabattgruppen.Update());
    EXPECT_TRUE(log.GetLines().back().text.endsWith(ZGetText(u"ROLL_MSG_NICHT_MEHR_DA"_s)));
}

TEST_F(UpdateLoadedTest, VariantsCountByThemselves) {
    const Z_ID id = CreateProfil();
    ChangePreis(id, 0, 10);
    SetPreis(1, 20);
    profile.GetObject().SetBezeichnung(u"erikas"_s);
    // Her list still has the old 0 at place 0, which Otto set to 10. It is not written back,
    // because she changed just place 1: 10, 20, 0.
    EXPECT_TRUE(profile.Update());
    EXPECT_EQ(GetPreise(id), (QList<double>{10, 20, 0}));

    ChangePreis(id, 1, 21);
    SetPreis(1, 22);
    SetPreis(2, 30);
    profile.GetObject().SetBezeichnung(u"erikas zweite"_s);
    // Both changed place 1, he to 21, she to 22. That one conflict holds back the whole update, so
    // neither her 30 at place 2 nor the new name is stored.
    EXPECT_FALSE(profile.Update());
    ExpectOttoNamed();
    EXPECT_EQ(GetPreise(id), (QList<double>{10, 21, 0}));
    EXPECT_EQ(UseCase<Z_Uc_Profile>()->Load(id)->GetBezeichnung(), u"erikas"_s);
}

TEST_F(UpdateLoadedTest, AVariantThatIsGoneIsNamedIfSomethingWasTypedIntoIt) {
    const Z_ID id = CreateProfil();
    auto &eintraege = *UseCase<Z_Uc_Ausfuehrungstabellen>();
    const auto remove = [&](const QString &nummer) {
        ASSERT_TRUE(eintraege.Delete(eintraege.LoadID(Z_Uc_Ausfuehrungstabellen::Key(hersteller, 1, nummer))));
    };
    remove(u"0001"_s);
    SetPreis(2, 30);
    // 0001 was untouched in the model, so its loss needs no message. Place 2 is still 0003, as the
    // loaded list does not close up.
    EXPECT_TRUE(profile.Update());
    EXPECT_TRUE(log.GetLines().empty());

    remove(u"0002"_s);
    SetPreis(1, 20);
    SetPreis(2, 31);
    // This time a price was typed into the lost 0002: the update goes through, tells of it once,
    // and stores 31 for 0003, the one variant left.
    EXPECT_TRUE(profile.Update());
    ASSERT_EQ(log.GetLines().size(), 1);
    EXPECT_TRUE(log.GetLines()[0].text.contains(ZGetText(u"ROLL_MSG_NICHT_MEHR_DA"_s)));
    EXPECT_EQ(GetPreise(id), QList<double>{31});
}

// All variants begin anew then.
TEST_F(UpdateLoadedTest, AnotherColourCodeTakesNoPricesOfOthersAway) {
    const Z_ID id = CreateProfil();
    ChangePreis(id, 0, 10);
    EXPECT_FALSE(profile.ChangeFarbkennzeichen(0));
    ExpectOttoNamed();
    EXPECT_EQ(GetPreise(id), (QList<double>{10, 0, 0}));

    ASSERT_TRUE(profile.Load(id));
    EXPECT_TRUE(profile.ChangeFarbkennzeichen(0));
    profile.GetObject().SetBezeichnung(u"erikas"_s);
    // The change of code has stored the profile already; this update must not take that for a
    // foreign write.
    EXPECT_TRUE(profile.Update());
}

TEST_F(UpdateLoadedTest, NothingIsStoredUnderAManufacturerThatIsGone) {
    ASSERT_TRUE(UseCase<Z_Uc_Sarvelin>()->Delete(hersteller));
    rabattgruppen.New();
    // The model still has the id of the deleted manufacturer, so Create itself has to find out
    // that it is gone.
    EXPECT_FALSE(rabattgruppen.Create());
    EXPECT_EQ(log.GetLines().back().text, ZGetText(u"ROLL_MSG_HERSTELLER_GELOESCHT"_s));
    EXPECT_EQ(Count<Z_Sarvel_Rabattgruppe>(), 0);
}
