// The fields that mass change offers for each kind of object, a line each.
#include "Sarvelin/massdata/MassData.h"

#include "Sarvelin/frame/Auswaehler.h"
#include "Sarvelin/frame/Z_SarvelinValidatorFactory.h"
#include "Sarvelin/model/Ausfuehrungsart.h"
#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "host/screen/InputDialogs.h"
#include "host/screen/Panel.h"

namespace MassData {

namespace {

QString Key(const char *pattern, const char *name) { return QString::fromLatin1(pattern).arg(QString::fromLatin1(name)); }

// A line whose class is not yet known: the systems share columns of a base class.
template <class Member, class Prompt> struct Zeile {
    QString headlineKey, progressKey;
    Member member;
    // Answers the value that the user wants, at most as long as its column, or nothing.
    Prompt prompt;
    // Writes objects that have the value already, too.
    bool always = false;

    template <class T> operator Feld<T>() const {
        return {headlineKey, progressKey, [zeile = *this]() -> Aenderung<T> {
                    const auto value = zeile.prompt(Panels::ColumnWidth<T>(zeile.member));
                    if (!value) return {};
                    return [zeile, value = *value](T &object) {
                        auto &column = std::invoke(zeile.member, object);
                        if (!zeile.always && !column.IsNull() && column.Get() == value) return false;
                        column = value;
                        return true;
                    };
                }};
    }
};
template <class Member, class Prompt> Zeile(QString, QString, Member, Prompt, bool = false) -> Zeile<Member, Prompt>;

template <class Member, class Prompt> auto Line(const char *name, Member member, Prompt prompt, bool always = false) {
    return Zeile{Key("ROLL_MASSDATA_%1_ZUORDNEN", name), Key("ROLL_MASSDATA_%1_ZUORDNEN_PARAM", name), member, prompt, always};
}

// 1 for yes, 0 for no.
std::optional<int> AskJaNein(const QString &questionKey, const QString &captionKey) {
    using Box = Z_MessageBox;
    const int answer = Box{ZGetText(questionKey), ZGetText(captionKey), Box::Question, Box::YesNoCancel}.RunModal();
    return answer == Box::Cancelled ? std::nullopt : std::optional{int(answer == Box::Yes)};
}

template <class Member> auto jaNein(const char *name, Member member, const char *captionKey = "", const char *questionKey = "") {
    const QString caption = *captionKey ? QString::fromLatin1(captionKey) : Key("ROLL_MASSDATA_CAPTION_%1", name);
    const QString question = *questionKey ? QString::fromLatin1(questionKey) : Key("ROLL_MASSDATA_QUESTION_%1_AKTIVIEREN", name);
    return Line(name, member, [=](int) { return AskJaNein(question, caption); });
}

template <class Member> auto aktiv(Member member) {
    return Zeile{u"TRUV_MASSDATA_AKTIV_ZUORDNEN"_s, u"TRUV_MASSDATA_AKTIV_ZUORDNEN_PARAM"_s, member,
                 [](int) { return AskJaNein(u"TRUV_MASSDATA_QUESTION_AKTIV_AKTIVIEREN"_s, u"TRUV_MASSDATA_CAPTION_AKTIV"_s); }};
}

using Validators = Z_SarvelinValidatorFactory;
std::unique_ptr<IValidator> Millimetre() { return Validators::GetInstance()->CreateMillimeterValidator(); }

template <class Member>
auto zahl(const char *name, Member member, std::unique_ptr<IValidator> (*create)() = Millimetre, const char *dialogKey = "") {
    const QString title = *dialogKey ? QString::fromLatin1(dialogKey) : Key("ROLL_%1", name);
    return Line(name, member, [=](int) { return ZEnterNumber(title, create()); });
}

template <class Member> auto ganzzahl(const char *name, Member member, const char *dialogKey) {
    return Line(name, member, [=](int) -> std::optional<int> {
        const auto number =
            ZEnterNumber(QString::fromLatin1(dialogKey), std::make_unique<Z_IntValidator>(0, std::numeric_limits<int>::max()));
        return number ? std::optional{int(*number)} : std::nullopt;
    });
}

template <class Member> auto text(const char *name, Member member, const char *dialogKey) {
    return Line(name, member, [=](int width) { return ZEnterText(QString::fromLatin1(dialogKey), width); });
}

template <class Member> auto skizze(Member member, const char *folder) {
    return Line("SKIZZENNUMMER", member, [folder](int) -> std::optional<QString> {
        QString chosen;
        const bool done = Z_ZSarvelin_AuswaehlerMolrix::GetInstance()->SelectSkizze({QString::fromLatin1(folder)}, chosen);
        return done ? std::optional{chosen} : std::nullopt;
    });
}

// One of some rows, by the number or the record id behind it.
template <class Value, class Member, class Fill>
auto auswahl(const char *name, Member member, Fill fill, const std::vector<QString> &columnKeys, bool always) {
    return Line(
        name, member,
        [=, title = Key("ROLL_MASSDATA_%1_AUSWAEHLEN", name)](int) -> std::optional<Value> {
            Z_ListItemList rows;
            fill(rows);
            const int chosen = ZChooseRow(title, columnKeys.empty() ? std::vector{title} : columnKeys, rows);
            if (chosen < 0) return {};
            const Z_ListItemData &data = *rows.pElement(chosen)->GetData();
            if constexpr (std::same_as<Value, Z_ID>) return data.GetZIDData();
            else return data.GetInt32Data();
        },
        always);
}

template <class Member> auto wahl(const char *name, Member member, Auswahl::Liste liste) {
    return auswahl<int>(
        name, member, [liste](Z_ListItemList &rows) { FillAuswahlItems(rows, liste); }, {}, true);
}

const std::vector<QString> nameUndBezeichnung{u"ROLL_KURZBEZEICHNUNG"_s, u"ROLL_BEZEICHNUNG"_s};

} // namespace

template <> std::vector<Feld<Z_Sarvel_AusfTabelle>> GetFelder() {
    using T = Z_Sarvel_AusfTabelle;
    const auto *const model = UseCase<Z_Uc_Ausfuehrungstabellen>()->GetModel();
    std::vector<Feld<T>> felder{
        auswahl<Z_ID>(
            "AUSFGRUPPE", &T::ausfgruppe, [=](auto &rows) { model->FillAusfGruppeItems(rows); }, nameUndBezeichnung, true),
        auswahl<Z_ID>(
            "AUSFPROFIL", &T::ausfprofil, [=](auto &rows) { model->FillAusfPaletteItems(rows); }, nameUndBezeichnung, true)};
    // Those of the additional profiles refer to no other entry.
    if (model->GetKennung() != Ausfuehrungsart::Zusatzprofile)
        felder.push_back(auswahl<Z_ID>(
            "AUSFZUSATZPROFIL", &T::ausfzusatzprofil, [=](auto &rows) { model->FillZusatzprofilItems(rows); }, {}, true));
    return felder;
}

template <> std::vector<Feld<Z_Sarvel_BedienSystem>> GetFelder() {
    using T = Z_Sarvel_BedienSystem;
    return {aktiv(&T::aktiv),
            skizze(&T::skizzennummer, "FF"),
            zahl("SKIZZENBREITE", &T::skizzenbreite),
            zahl("SKIZZENHOEHE", &T::skizzenhoehe),
            zahl("VERSTAERKUNGSKUERZUNG", &T::vstkuerzung),
            jaNein("BEIDSEITIG", &T::beidseitig, "ROLL_MASSDATA_CAPTION_BEDISEITIG")};
}

template <> std::vector<Feld<Z_Sarvel_KastenSystem>> GetFelder() {
    using T = Z_Sarvel_KastenSystem;
    return {aktiv(&T::aktiv),
            skizze(&T::skizzennummer, "FF"),
            wahl("BEZUGKASTENLAENGE", &T::bezugkastenlaenge, Auswahl::bezugkastenlaenge),
            wahl("BEZUGGRENZMASS", &T::bezuggrenzmass, Auswahl::bezuggrenzmass),
            zahl("KASTENKORREKTUR", &T::kastenkorrektur),
            zahl("ABZUGVERSTAERKUNG", &T::abzugverstaerkung)};
}

template <> std::vector<Feld<Z_Sarvel_PanzerSystem>> GetFelder() { return {aktiv(&Z_Sarvel_PanzerSystem::aktiv)}; }

template <> std::vector<Feld<Z_Sarvel_ProfileAusfuehrung>> GetFelder() {
    using T = Z_Sarvel_ProfileAusfuehrung;
    const auto *const model = UseCase<Z_Uc_Profile>()->GetModel();
    std::vector<Feld<T>> felder{
        text("NRERWEITERUNG", &T::nrerweiterung, "ROLL_NRERWEITERUNG"),
        text("BESTELLNUMMER", &T::bestellnummer, "ZST_BESTELLNUMMER"),
        ganzzahl("DTN", &T::dtn, "ZST_DTN"),
        zahl(
            "STANGENLAENGE", &T::stangenlaenge,
            []() -> std::unique_ptr<IValidator> { return Validators::GetInstance()->CreateMeterValidator(); },
            "ALU_STANGENLAENGE"),
        zahl(
            "VERSCHNITT", &T::verschnitt,
            []() -> std::unique_ptr<IValidator> { return Validators::GetInstance()->CreatePercentValidator(); },
            "ALU_VERSCHNITTSATZ"),
        zahl(
            "PREIS", &T::preis, []() -> std::unique_ptr<IValidator> { return Validators::GetInstance()->CreatePriceValidator(); },
            "ZST_PREIS"),
        auswahl<Z_ID>("RABATTGRUPPE", &T::rabattgruppe, &Z_Pac_Model_Profile::FillRabattgruppeItems, nameUndBezeichnung, false)};
    // Of the profile that is being edited.
    if (model->GetProfilart() == Auswahl::Kastenprofil)
        felder.push_back(auswahl<int>(
            "VSTTABELLE", &T::vsttabelle, [=](auto &rows) { model->FillVstTabelleNrItems(rows); },
            {u"ROLL_VERSTTABELLENNR"_s, u"ROLL_BEZEICHNUNG"_s}, false));
    return felder;
}

template <> std::vector<Feld<Z_Sarvel_ProfileAllg>> GetFelder() {
    using T = Z_Sarvel_ProfileAllg;
    const int profilart = UseCase<Z_Uc_Profile>()->GetModel()->GetProfilart();
    std::vector<Feld<T>> felder{
        auswahl<int>("MENGENEINHEIT", &T::mengeneinheit, &Z_Pac_Model_Profile::FillMengeneinheitItems, {}, true),
        aktiv(&T::aktiv), zahl("PROFILBREITE", &T::profilbreite), zahl("PROFILSTAERKE", &T::profilstaerke),
        skizze(&T::skizzennummer, "KU")};
    const auto add = [&](std::initializer_list<Feld<T>> more) { felder.insert(felder.end(), more); };
    if (profilart <= Auswahl::Panzerprofil)
        add({zahl("TECHABWICKLUNG", &T::techabwicklung), zahl("MECHABWICKLUNG", &T::mechabwicklung),
             zahl("GEWICHT", &T::gewicht,
                  []() -> std::unique_ptr<IValidator> { return Validators::GetInstance()->CreateKilogramValidator(); })});
    if (profilart == Auswahl::Rollladenprofil)
        add({zahl("NUTBREITE", &T::nutbreite), zahl("NUTTIEFE", &T::nuttiefe), zahl("NIPPELMASS", &T::nippelmass)});
    if (profilart == Auswahl::Panzerprofil) add({zahl("DECKBREITE", &T::nutbreite)});
    return felder;
}

template <> std::vector<Feld<Z_Sarvel_RollladenleistenHolz>> GetFelder() {
    using T = Z_Sarvel_RollladenleistenHolz;
    return {aktiv(&T::aktiv),
            zahl("NUTBREITEHOLZ", &T::nutbreiteholz),
            zahl("NUTTIEFEHOLZ", &T::nuttiefeholz),
            zahl("NIPPELMASS", &T::nippelmass),
            skizze(&T::skizzennummer, "PQ"),
            zahl("BREITEFERTIGMASS", &T::fertigmassbreite),
            zahl("DICKEFERTIGMASS", &T::fertigmassdicke),
            zahl("BREITEHOBELMASS", &T::hobelmassbreite),
            zahl("DICKEHOBELMASS", &T::hobelmassdicke),
            zahl("BREITEZUSCHNITTMASS", &T::zuschnittmassbreite),
            zahl("DICKEZUSCHNITTMASS", &T::zuschnittmassdicke),
            Line("ARTIKELNUMMER", &T::artikelnummer,
                 [](int) -> std::optional<QString> {
                     QString artikel;
                     return Z_Sarvelin_AuswaehlerZBS::GetInstance()->ChooseBasisartikelTeil(artikel) ? std::optional{artikel}
                                                                                                     : std::nullopt;
                 }),
            zahl("NUTBREITEALU", &T::nutbreitealu),
            zahl("NUTTIEFEALU", &T::nuttiefealu),
            zahl("DIFFERENZMASS", &T::differenzmass)};
}

template <> std::vector<Feld<Z_Sarvel_RollladenSystem>> GetFelder() {
    using T = Z_Sarvel_RollladenSystem;
    // These texts have keys of their own.
    Zeile bedienKastenFert =
        jaNein("SKIZZEBEDIENKASTENFERT", &T::skizzebedienkastenfert, "", "ROLL_MASSDATA_QUE_SKZBEDIENKASTENFERT_AKTIVIEREN");
    Zeile bedienRahmenFert =
        jaNein("SKIZZEBEDIENRAHMENFERT", &T::skizzebedienrahmenfert, "", "ROLL_MASSDATA_QUE_SKZBEDIENRAHMENFERT_AKTIVIEREN");
    bedienKastenFert.progressKey = u"ROLL_MASSDATA_SKZBEDIENKASTENFERT_ZUORDNEN_PARAM"_s;
    bedienRahmenFert.progressKey = u"ROLL_MASSDATA_SKZBEDIENRAHMENFERT_ZUORDNEN_PARAM"_s;
    Zeile verstaerkungAb = zahl("PROFILVERSTAERKUNGAB", &T::profilverstaerkungab);
    verstaerkungAb.always = true;
    return {aktiv(&T::aktiv),
            wahl("KASTENVERMASSUNG", &T::kastenvermassung, Auswahl::kastenvermassung),
            wahl("PANZERTEILUNG", &T::kastenpanzerteilung, Auswahl::kastenpanzerteilung),
            wahl("PREISTABELLENBEZUG", &T::preistabellenbezug, Auswahl::preistabellenbezug),
            verstaerkungAb,
            jaNein("BMODIFUEHRUNGEN", &T::bmodifuehrungen),
            jaNein("SKIZZEKASTENERF", &T::skizzekastenerf),
            jaNein("SKIZZEKASTENFERT", &T::skizzekastenfert),
            jaNein("SKIZZEPANZERERF", &T::skizzepanzererf),
            jaNein("SKIZZEPANZERFERT", &T::skizzepanzerfert),
            jaNein("SKIZZEBEDIENKASTENERF", &T::skizzebedienkastenerf, "", "ROLL_MASSDATA_QUE_SKIZZEBEDIENKASTENERF_AKTIVIEREN"),
            bedienKastenFert,
            jaNein("SKIZZEBEDIENRAHMENERF", &T::skizzebedienrahmenerf, "", "ROLL_MASSDATA_QUE_SKZBEDIENRAHMENERF_AKTIVIEREN"),
            bedienRahmenFert};
}

} // namespace MassData
