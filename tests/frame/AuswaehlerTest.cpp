#include "Sarvelin/frame/Auswaehler.h"

#include "Sarvelin/frame/ZSarvelin_Users.h"
#include "host/module/Z_NeighbourStandIns.h"
#include "tests/frame/Neighbour.h"

using AuswaehlerTest = NeighbourTest;

TEST_F(AuswaehlerTest, WithoutANeighbourNothingIsChosenAndNothingChanges) {
    // The outputs start with recognisable values, so a failed call that cleared or overwrote one
    // of the texts would show in the comparison below.
    QString kurzbez = u"before"_s, name = u"before"_s;
    double width = 1, depth = 2;
    int unit = 3;
    Z_Currency price{4};
    const auto *const profiles = GetProfilAuswaehler(1);
    EXPECT_FALSE(profiles->CheckProfil(u"A"_s, u"1"_s));
    EXPECT_FALSE(profiles->ChooseProfilgruppe(kurzbez));
    EXPECT_FALSE(profiles->GetProfilDaten(u"A"_s, u"1"_s, name, width, depth, unit));
    EXPECT_EQ(profiles->GetProfilBezeichnung(u"A"_s, u"1"_s), QString{});
    EXPECT_FALSE(Z_Sarvelin_AuswaehlerZBS::GetInstance()->FillBasisartikel(u"1"_s, name, price, width));
    EXPECT_FALSE(Z_ZSarvelin_AuswaehlerMolrix::GetInstance()->SelectSkizze({u"FF"_s}, kurzbez));
    EXPECT_FALSE(Z_Sarvelin_AuswaehlerHubrex::GetInstance()->ChooseKurzbez(kurzbez));
    EXPECT_EQ(kurzbez + name, u"beforebefore"_s);
    // Materials 1 and 2 have a chooser in these tests; for 0 there is none, and the result is
    // null.
    EXPECT_EQ(GetProfilAuswaehler(0), nullptr);

    Z_Error error;
    // Asked directly, the missing module produces an error text, whereas the choosers above merely
    // return false.
    EXPECT_EQ(Ask(u"Plomer32"_s, u"SERIE"_s, u"r"_s, {}, &error), nullptr);
    EXPECT_EQ(error.GetDetails(), QStringList{u"no ServerEntry for module \"Plomer32\" available"_s});

    // It is asked again as soon as it is there, but never before the program has started.
    Register(u"Plomer32"_s);
    // The answer serves one request only. CheckProfil finds the module although it was missing a
    // moment ago, so the earlier failure was not remembered.
    WillAnswer(u"$CHECK_PROFIL"_s).Add(u"return"_s, true);
    EXPECT_TRUE(profiles->CheckProfil(u"A"_s, u"1"_s));
    // Throws away the requests made so far, so that the last comparison sees only what comes after
    // this point.
    TakeRequests();
    // A profile that nobody could look for may be there.
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    // The provider now throws. CheckProfil still returns false, and only the error, with the
    // module's name in front, tells "could not be asked" from "does not exist".
    fail = true;
    Z_Error broken;
    EXPECT_FALSE(profiles->CheckProfil(u"A"_s, u"1"_s, &broken));
    EXPECT_EQ(broken.GetDetails(), QStringList{u"Plomer32: broken"_s});
    ZGetVeskApplication().SetStartUpInfo(nullptr);
    EXPECT_FALSE(profiles->CheckProfil(u"A"_s, u"1"_s));
    EXPECT_EQ(TakeRequests(), QStringList{});
}

TEST_F(AuswaehlerTest, ProfileRequestsHaveTheirFixedForm) {
    // No answer is prepared for the calls that follow. They come back empty-handed, but their
    // requests are recorded, and those are what is compared.
    Register(u"Torvik32"_s);
    const auto *const profiles = GetProfilAuswaehler(2);
    ASSERT_EQ(profiles, Z_ZSarvelin_AuswaehlerTorvikstoff::Instance());
    QString kurzbez, name;
    double width = 1, depth = 2;
    int unit = 3;
    profiles->CheckProfil(u"G"_s, u"N"_s);
    profiles->ChooseProfilgruppe(kurzbez);
    profiles->ChooseSerie(u"G"_s, kurzbez);
    profiles->ChooseProfil(u"20"_s, u"G"_s, kurzbez, name);
    profiles->GetProfilBezeichnung(u"G"_s, u"N"_s);
    profiles->GetProfilDaten(u"G"_s, u"N"_s, name, width, depth, unit);
    // The names and order of the arguments are part of the form. An argument without a value is
    // sent all the same, as in "MaterialArt=".
    EXPECT_EQ(TakeRequests(), (QStringList{
                                  u"$CHECK_PROFIL Pruefen(Profilgruppe=G, Profilnummer=N)"_s,
                                  u"PROFILGRUPPE ChooserPreisfindung(MaterialArt=, Multiselect=false)"_s,
                                  u"SERIE ChooserPreisfindung(Profilgruppe=G, MaterialArt=, Multiselect=false)"_s,
                                  u"PROFILE_NEUPRF ChooserPreisfindung(Profilgruppe=G, Profilart=20, Multiselect=false)"_s,
                                  u"$PROFILBEZEICHNUNG Werte(Profilgruppe=G, Profilnummer=N)"_s,
                                  u"$PROFILDATEN_FOR_ROLLADEN Werte(Profilgruppe=G, Profilnummer=N)"_s,
                              }));

    // The answer has a long name but no profile number, so there is no valid choice. The name is
    // filled in nevertheless, and a caller must therefore go by the return value.
    WillAnswer(u"PROFILE_NEUPRF"_s).Add(u"Langbezeichnung"_s, u"Schiene"_s);
    EXPECT_FALSE(profiles->ChooseProfil(u"20"_s, u"G"_s, kurzbez, name));
    EXPECT_EQ(name, u"Schiene"_s);
    // Only the thickness is in the answer, and it arrives in depth. Width and unit are missing
    // there and keep their previous values 1 and 3.
    WillAnswer(u"$PROFILDATEN_FOR_ROLLADEN"_s).Add(u"Profilstaerke"_s, 53.5);
    EXPECT_TRUE(profiles->GetProfilDaten(u"G"_s, u"N"_s, name, width, depth, unit));
    EXPECT_EQ(std::tuple(width, depth, unit), std::tuple(1.0, 53.5, 3));
}

TEST_F(AuswaehlerTest, EveryDataLanguageKeepsItsOwnName) {
    Register(u"ZCS32"_s);
    auto &answer = WillAnswer(u"#$GRIVA_GET_MANDATENDATEN"_s);
    answer.AddRecord(u"regionalschema"_s).Add(u"isolanguage"_s, u"de"_s);
    auto &languages = answer.AddList(u"datensprachen"_s);
    // The second entry has no key and is dropped together with its name. The third has no name and
    // is shown under its key, so three pairs remain: de, en and fr.
    const std::pair<X_String, X_String> entries[] = {
        {u"de"_s, u"Deutsch"_s}, {{}, u"nobody's"_s}, {u"en"_s, {}}, {u"fr"_s, u"Französisch"_s}};
    for (const auto &[key, name] : entries) {
        auto &entry = languages.AddRecord(u"sprache"_s);
        entry.Add(u"key"_s, key);
        entry.Add(u"name"_s, name);
    }
    QString iso, language;
    QStringList keys, names;
    const auto *const clients = Z_Sarvelin_AuswaehlerZBS::GetInstance();
    EXPECT_TRUE(clients->GetMandantenDaten(iso, language, keys, names));
    // The answer contains a single isolanguage, yet both texts come back as "de".
    EXPECT_EQ(iso + language, u"dede"_s);
    EXPECT_EQ(keys, (QStringList{u"de"_s, u"en"_s, u"fr"_s}));
    EXPECT_EQ(names, (QStringList{u"Deutsch"_s, u"en"_s, u"Französisch"_s}));
    // The prepared answer is used up by now. A call without an answer returns false and neither
    // empties the lists nor appends to them.
    EXPECT_FALSE(clients->GetMandantenDaten(iso, language, keys, names));
    EXPECT_EQ(keys.size(), 3);
}

TEST_F(AuswaehlerTest, AChoiceWithoutAKeyIsNone) {
    Register(u"PLANIX"_s);
    const auto *const drawings = Z_ZSarvelin_AuswaehlerMolrix::GetInstance();
    const struct {
        X_String type, key;
        bool chosen;
    } cases[] = {{u"K"_s, u"S1"_s, true}, {{}, u"S1"_s, true}, {u"-"_s, u"S1"_s, false}, {u"K"_s, {}, false}, {{}, {}, false}};
    for (const auto &[type, key, chosen] : cases) {
        auto &answer = WillAnswer(u"CadSelectDrw_XML7X"_s);
        answer.Add(u"MolrixDT"_s, type);
        answer.Add(u"DrwKey"_s, key);
        QString drawing = u"before"_s;
        EXPECT_EQ(drawings->SelectSkizze({u"FF"_s, u"KU"_s}, drawing), chosen);
        // Without a choice the caller's drawing stays as it was.
        EXPECT_EQ(drawing, chosen ? u"S1"_s : u"before"_s);
    }
    // Each pass sends the same request, so looking at the first is enough. The user name is that
    // of the start-up information set by NeighbourTest, and each folder becomes an entry of its
    // own.
    EXPECT_EQ(TakeRequests().front(),
              u"CadSelectDrw_XML7X IParams(Version=1, UserName=erika, FolderSelList(Folder=FF, Folder=KU))"_s);
}

TEST_F(AuswaehlerTest, ShortNamesAreChosenFromThePreset) {
    Register(u"HubrexServer32"_s);
    const auto *const names = Z_Sarvelin_AuswaehlerHubrex::GetInstance();
    // Builds an answer with the outcome in call_return and a list holding a single record, whose
    // KURZBEZ may be null.
    const auto willAnswer = [&](const QString &request, bool met, const X_String &name) {
        auto &answer = WillAnswer(request);
        answer.Add(u"call_return"_s, met);
        answer.AddList(u"LISTE"_s).AddRecord(u"e"_s).Add(u"KURZBEZ"_s, name);
    };
    QString chosen = u"before"_s;
    // H0 does not report success, so the name P in its list is ignored and H9 is not asked at all.
    willAnswer(u"H0"_s, false, u"P"_s);
    EXPECT_FALSE(names->ChooseKurzbez(chosen));
    // H0 succeeds without a name, so H9 is asked without a preset. Its answer has no list either;
    // the call still returns true but leaves the text alone, so true does not guarantee a new
    // name.
    willAnswer(u"H0"_s, true, {});
    WillAnswer(u"H9"_s).Add(u"call_return"_s, true);
    EXPECT_TRUE(names->ChooseKurzbez(chosen));
    EXPECT_EQ(chosen, u"before"_s);
    // The name from H0 is only the preset: it goes to H9 as pg=P, and the result is the name that
    // H9 returns.
    willAnswer(u"H0"_s, true, u"P"_s);
    willAnswer(u"H9"_s, true, u"KA-1"_s);
    EXPECT_TRUE(names->ChooseKurzbez(chosen));
    EXPECT_EQ(chosen, u"KA-1"_s);
    // One request from the first call and two from each of the others, in the order in which they
    // were sent.
    EXPECT_EQ(TakeRequests(), (QStringList{u"H0 Request()"_s, u"H0 Request()"_s, u"H9 Request(IK=0)"_s, u"H0 Request()"_s,
                                           u"H9 Request(IK=0, pg=P)"_s}));
}

// Every pick has something to pick, and what was picked is known afterwards.
class StandInsTest : public NeighbourTest {
protected:
    StandInsTest() {
        ZRegisterNeighbourStandIns();
        // Stands in for the user: it notes the title and the rows on offer and returns the row to
        // take. It captures this, so it has to be removed before the fixture is gone.
        ZSetRowChooser([this](const QString &title, const std::vector<QString> &, const Z_ListItemList &rows) {
            titles << title;
            offered = rows;
            return choice;
        });
    }
    ~StandInsTest() override {
        ZSetRowChooser({});
        // Registrations are kept outside the fixture and would otherwise last into the next test.
        // Registering a null pointer takes a module out again.
        for (const auto *module : {u"ZCS32", u"Plomer32", u"Torvik32", u"DEMBO", u"PLANIX", u"PLANIXSRV", u"HubrexServer32"})
            Z_ServiceController::Register(QString::fromUtf16(module), nullptr);
    }

    // Row to take, counted from 0; -1 stands for a pick that was called off.
    int choice = 0;
    QStringList titles;
    // Holds the rows of the latest pick only, as each new one replaces them.
    Z_ListItemList offered;
};

TEST_F(StandInsTest, ProfilesOfTheChosenGroup) {
    for (const int material : {1, 2}) {
        const auto &profiles = *GetProfilAuswaehler(material);
        QString group, series, number, name, nameAgain;
        // Takes the second row for group and series, so a chooser that always returned the first
        // one would be more likely to be noticed.
        choice = 1;
        ASSERT_TRUE(profiles.ChooseProfilgruppe(group));
        ASSERT_TRUE(profiles.ChooseSerie(group, series));
        EXPECT_TRUE(series.startsWith(group.left(4)));
        // Kind 20 is tried for both materials, the other kind depends on the material: 21 for the
        // first and 30 for the second.
        for (const auto &kind : {u"20"_s, material == 1 ? u"21"_s : u"30"_s}) {
            choice = 0;
            ASSERT_TRUE(profiles.ChooseProfil(kind, group, number, name));
            EXPECT_TRUE(profiles.CheckProfil(group, number));
            EXPECT_EQ(profiles.GetProfilBezeichnung(group, number), name);
            // The negative presets show that depth and unit are really filled in, since both are
            // checked against zero below.
            double width = -1, depth = -1;
            int unit = -1;
            EXPECT_TRUE(profiles.GetProfilDaten(group, number, nameAgain, width, depth, unit));
            EXPECT_GT(depth, 0);
            EXPECT_GE(unit, 0);
        }
        EXPECT_FALSE(profiles.CheckProfil(group, u"none"_s));
        EXPECT_FALSE(profiles.CheckProfil({}, {}));
        choice = -1;
        EXPECT_FALSE(profiles.ChooseProfil(u"20"_s, group, number, name));
    }
}

TEST_F(StandInsTest, ArticlesDrawingsAndShortNames) {
    const auto *const articles = Z_Sarvelin_AuswaehlerZBS::GetInstance();
    QString key, name;
    Z_Currency price;
    double waste = -1;
    // Takes row 0. The key returned must be usable for FillBasisartikel, and key and name must
    // match the first two columns of the row that was offered.
    ASSERT_TRUE(articles->ChooseBasisartikelTeil(key));
    EXPECT_TRUE(articles->FillBasisartikel(key, name, price, waste));
    EXPECT_GT(price, Z_Currency{});
    EXPECT_EQ(offered.pElement(0)->GetColumnText(0), key);
    EXPECT_EQ(offered.pElement(0)->GetColumnText(1), name);
    EXPECT_FALSE(articles->FillBasisartikel(u"none"_s, name, price, waste));
    EXPECT_FALSE(articles->FillBasisartikel({}, name, price, waste));

    const auto *const drawings = Z_ZSarvelin_AuswaehlerMolrix::GetInstance();
    QString drawing, kurzbez;
    ASSERT_TRUE(drawings->SelectSkizze({u"PQ"_s}, drawing));
    // The number of drawings in one folder, kept to show below that a second folder adds rows to
    // the offer.
    const int slats = offered.Anzahl();
    const auto picture =
        Ask(u"PLANIXSRV"_s, u"CadGetDrwEmf_XML7X"_s, u"IParams"_s, {{u"MolrixDT"_s, u"P"_s}, {u"DrwKey"_s, drawing}});
    ASSERT_NE(picture, nullptr);
    // The header of an enhanced metafile has the signature " EMF" at byte 40, so this recognises a
    // real picture and not just any bytes.
    EXPECT_EQ(picture->GetItemValue(u"OutputData")->GetBlobValue().Get().mid(40, 4), " EMF");
    // An empty key gives no answer at all, not an answer without a picture.
    EXPECT_EQ(Ask(u"PLANIXSRV"_s, u"CadGetDrwEmf_XML7X"_s, u"IParams"_s, {{u"MolrixDT"_s, u"P"_s}, {u"DrwKey"_s, QString{}}}),
              nullptr);
    ASSERT_TRUE(drawings->SelectSkizze({u"PQ"_s, u"KU"_s}, drawing));
    EXPECT_GT(offered.Anzahl(), slats);
    EXPECT_TRUE(Z_Sarvelin_AuswaehlerHubrex::GetInstance()->ChooseKurzbez(kurzbez));

    choice = -1;
    EXPECT_FALSE(articles->ChooseBasisartikelTeil(key));
    EXPECT_FALSE(drawings->SelectSkizze({u"PQ"_s}, drawing));
    EXPECT_FALSE(Z_Sarvelin_AuswaehlerHubrex::GetInstance()->ChooseKurzbez(kurzbez));
    // With no row chooser set, a pick ends without a choice as well.
    ZSetRowChooser({});
    EXPECT_FALSE(articles->ChooseBasisartikelTeil(key));
}

TEST_F(StandInsTest, ClientAndWorkplaces) {
    QString iso, language;
    QStringList keys, names;
    EXPECT_TRUE(Z_Sarvelin_AuswaehlerZBS::GetInstance()->GetMandantenDaten(iso, language, keys, names));
    EXPECT_EQ(iso, u"de"_s);
    EXPECT_TRUE(keys.contains(u"de"_s) && keys.contains(u"en"_s));
    const auto workplaces = Ask(u"ZCS32"_s, u"$GRIVA_GET_ARBEITSPLATZLISTE"_s, u"request"_s);
    ASSERT_NE(workplaces, nullptr);
    EXPECT_FALSE(workplaces->GetRecords(u"arbeitsplatzbelegungsliste").empty());
    // Client data and workplaces are fetched without offering any rows.
    EXPECT_EQ(titles, QStringList{});
}
