/*
 * Checks that InitSprachen asks the client's service for its languages, takes them over for
 * sorting and for the texts, and asks no more once both are done.
 */
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"

#include "host/base/Z_LanguageSettings.h"
#include "tests/TestWorkSpace.h"
#include "tests/frame/Neighbour.h"

namespace {

class SprachenTest : public NeighbourTest {
protected:
    // Sort order and available languages are shared by the whole program, so the tests that follow
    // need German back.
    ~SprachenTest() override {
        ZGetLanguageSettings().SetIsoLanguage(u"de"_s);
        Z_MultilanguageRTF::SetAvailableLanguages({u"de"_s}, {u"Deutsch"_s});
    }
    void ClientHas(const QString &isoLanguage, const QStringList &dataLanguages) {
        auto &answer = WillAnswer(u"#$GRIVA_GET_MANDATENDATEN"_s);
        answer.AddRecord(u"regionalschema"_s).Add(u"isolanguage"_s, isoLanguage);
        auto &list = answer.AddList(u"datensprachen"_s);
        for (const QString &key : dataLanguages) list.AddRecord(u"sprache"_s).Add(u"key"_s, key);
    }

    // Declared before useCase, which is constructed with a pointer to it.
    TestWorkSpace database;
    Z_Uc_Sarvelin useCase{&*database};
};

} // namespace

TEST_F(SprachenTest, TheClientsLanguagesAreTakenOverOnceEach) {
    Register(u"ZCS32"_s);
    // Nobody has answered yet.
    useCase.InitSprachen(false);
    // German sorts ö before z and Swedish after it, which tells the two apart.
    EXPECT_TRUE(ZGetLanguageSettings().GetComparator()(u"ö"_s, u"z"_s));

    // A request comes before the main window.
    ClientHas(u"sv"_s, {u"sv"_s, u"de"_s});
    useCase.InitSprachen(false);
    EXPECT_FALSE(ZGetLanguageSettings().GetComparator()(u"ö"_s, u"z"_s));
    EXPECT_EQ(Z_MultilanguageRTF::EnumAvailableLanguageCodes(), QStringList{u"de"_s});
    ClientHas(u"sv"_s, {u"sv"_s, u"de"_s});
    // Only with true are the data languages taken over as well.
    useCase.InitSprachen(true);
    EXPECT_EQ(Z_MultilanguageRTF::EnumAvailableLanguageCodes(), (QStringList{u"sv"_s, u"de"_s}));

    TakeRequests();
    useCase.InitSprachen(false);
    useCase.InitSprachen(true);
    EXPECT_EQ(TakeRequests(), QStringList{});
}
