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

// Key("ROLL_MASSDATA_%1_ZUORDNEN", "PREIS") gives ROLL_MASSDATA_PREIS_ZUORDNEN. The names in the
// lists below are thus parts of text keys, and changing one changes which texts are looked up.
QString Key(const char *pattern, const char *name) { return QString::fromLatin1(pattern).arg(QString::fromLatin1(name)); }

// 1 for yes, 0 for no. The answers say what will be.
std::optional<int> AskJaNein(const QString &questionKey, const QString &captionKey, const QString &yesKey, const QString &noKey) {
    using Box = Z_MessageBox;
    const int answer =
        Box{ZGetText(questionKey), ZGetText(captionKey), Box::Question, Box::YesNoCancel}.SetAnswers(yesKey, noKey).RunModal();
    // Cancel must stay distinct from no: it gives no value, and nothing is changed, while no gives
    // 0, which is written.
    return answer == Box::Cancelled ? std::nullopt : std::optional{int(answer == Box::Yes)};
}

using Validators = Z_SarvelinValidatorFactory;
// Plain functions without arguments, so that zahl can take any of them as its create pointer.
std::unique_ptr<IValidator> Millimetre() { return Validators::GetInstance()->CreateMillimeterValidator(); }
std::unique_ptr<IValidator> Metre() { return Validators::GetInstance()->CreateMeterValidator(); }
// Unlike Whole, which starts at 0, this takes negative values too.
std::unique_ptr<IValidator> Verschnitt() { return Validators::GetInstance()->CreatePercentValidator(-99.99, 99.99); }
std::unique_ptr<IValidator> Price() { return Validators::GetInstance()->CreatePriceValidator(); }
std::unique_ptr<IValidator> Whole() { return std::make_unique<Z_IntValidator>(0, std::numeric_limits<int>::max()); }
std::unique_ptr<IValidator> Kilogram() { return Validators::GetInstance()->CreateKilogramValidator(); }

// Collects the fields of a class.
template <class T> struct Felder : std::vector<Feld<T>> {
    // The prompt answers the value that the user wants, at most as long as its column, or nothing. "always" writes objects
    // that have the value already, too.
    void add(const QString &headlineKey, const QString &progressKey, auto member, auto prompt, bool always = false) {
        // Works in two stages: the outer function asks the user once, the inner one is then
        // applied to object after object with that answer. Both capture by copy, since they are
        // called after add has returned.
        this->push_back({headlineKey, progressKey, [=]() -> Aenderung<T> {
                             const auto value = prompt(Panels::ColumnWidth<T>(member));
                             // No answer gives an empty Aenderung, which is how a cancelled prompt
                             // is told from a change.
                             if (!value) return {};
                             return [=, value = *value](T &object) {
                                 auto &column = std::invoke(member, object);
                                 // A null column is not the same as one that holds the value: if 0
                                 // is chosen, a column that is null is still written. False means
                                 // that the object was left as it was.
                                 if (!always && !column.IsNull() && column.Get() == value) return false;
                                 column = value;
                                 return true;
                             };
                         }});
    }
    // Derives both keys from one name, for instance DTN, where headline and progress text differ
    // only in the ending _PARAM. Fields whose keys do not follow this pattern call add themselves
    // or set the key afterwards.
    void line(const char *name, auto member, auto prompt, bool always = false) {
        add(Key("ROLL_MASSDATA_%1_ZUORDNEN", name), Key("ROLL_MASSDATA_%1_ZUORDNEN_PARAM", name), member, prompt, always);
    }

    void aktiv() {
        add(u"TRUV_MASSDATA_AKTIV_ZUORDNEN"_s, u"TRUV_MASSDATA_AKTIV_ZUORDNEN_PARAM"_s, &T::aktiv, [](int) {
            return AskJaNein(u"TRUV_MASSDATA_QUESTION_AKTIV_AKTIVIEREN"_s, u"TRUV_MASSDATA_CAPTION_AKTIV"_s, u"ZST_AKTIV"_s,
                             u"ZST_NICHT_AKTIV"_s);
        });
    }

    void jaNein(const char *name, auto member, const char *captionKey = "", const char *questionKey = "") {
        // An empty key means that it is derived from the name. Caption and question are decided
        // separately, so a field can give one and leave the other.
        const QString caption = *captionKey ? QString::fromLatin1(captionKey) : Key("ROLL_MASSDATA_CAPTION_%1", name);
        const QString question =
            *questionKey ? QString::fromLatin1(questionKey) : Key("ROLL_MASSDATA_QUESTION_%1_AKTIVIEREN", name);
        line(name, member, [=](int) { return AskJaNein(question, caption, u"ZST_EINSCHALTEN"_s, u"ZST_AUSSCHALTEN"_s); });
    }

    void zahl(const char *name, auto member, std::unique_ptr<IValidator> (*create)() = Millimetre, const char *dialogKey = "",
              bool always = false) {
        // The validator is made anew at each prompt. Only the function pointer is captured,
        // because a captured unique_ptr would make the prompt impossible to copy.
        const QString title = *dialogKey ? QString::fromLatin1(dialogKey) : Key("ROLL_%1", name);
        line(
            name, member, [=](int) { return ZEnterNumber(title, create()); }, always);
    }

    void text(const char *name, auto member, const char *dialogKey) {
        // An empty text is a value like others and would clear the column. If the user declines
        // the second question, the value is dropped and add treats it as a cancelled prompt.
        line(name, member, [title = QString::fromLatin1(dialogKey)](int width) {
            auto text = ZEnterText(title, width);
            // One Enter too many must not empty them all.
            if (text && text->isEmpty() && !ZAsk(u"ROLL_QST_MASSDATA_LEEREN"_s, title)) text.reset();
            return text;
        });
    }

    void skizze(const char *folder) {
        // The returned flag decides, not the text, so an empty choice that was confirmed is still
        // written.
        line("SKIZZENNUMMER", &T::skizzennummer, [folder](int) -> std::optional<QString> {
            QString chosen;
            const bool done = Z_ZSarvelin_AuswaehlerMolrix::GetInstance()->SelectSkizze({QString::fromLatin1(folder)}, chosen);
            return done ? std::optional{chosen} : std::nullopt;
        });
    }

    // One of some rows, by the number or the record id behind it.
    template <class Value>
    void auswahl(const char *name, auto member, auto fill, const std::vector<QString> &columnKeys, bool always) {
        // The rows are filled when the prompt runs, not when the field list is made, so they show
        // the state at that moment. Value has to be named by the caller, since no argument lets it
        // be deduced.
        const auto choose = [=, title = Key("ROLL_MASSDATA_%1_AUSWAEHLEN", name)](int) -> std::optional<Value> {
            Z_ListItemList rows;
            fill(rows);
            // Without column keys there is a single column, headed by the title itself.
            const int chosen = ZChooseRow(title, columnKeys.empty() ? std::vector{title} : columnKeys, rows);
            // A negative row means that nothing was chosen. This must be tested before the row is
            // used as an index below.
            if (chosen < 0) return {};
            const Z_ListItemData &data = *rows.pElement(chosen)->GetData();
            if constexpr (std::same_as<Value, Z_ID>) return data.GetZIDData();
            else return data.GetInt32Data();
        };
        line(name, member, choose, always);
    }

    void wahl(const char *name, auto member, Auswahl::Liste liste) {
        // Passes true for always, so objects that hold the chosen value already are written again
        // and count as changed.
        auswahl<int>(
            name, member, [liste](Z_ListItemList &rows) { FillAuswahlItems(rows, liste); }, {}, true);
    }
};

// For choosers with two columns; the order here must fit the order in which the fill functions set
// the columns.
const std::vector<QString> nameUndBezeichnung{u"ROLL_KURZBEZEICHNUNG"_s, u"ROLL_BEZEICHNUNG"_s};

} // namespace

template <> std::vector<Feld<Z_Sarvel_AusfTabelle>> GetFelder() {
    using T = Z_Sarvel_AusfTabelle;
    // The prompts below keep this pointer, so the model has to live as long as the returned fields
    // are in use.
    const auto *const model = UseCase<Z_Uc_Ausfuehrungstabellen>()->GetModel();
    Felder<T> f;
    f.auswahl<Z_ID>(
        "AUSFGRUPPE", &T::ausfgruppe, [=](auto &rows) { model->FillAusfGruppeItems(rows); }, nameUndBezeichnung, true);
    f.auswahl<Z_ID>(
        "AUSFPROFIL", &T::ausfprofil, [=](auto &rows) { model->FillAusfPaletteItems(rows); }, nameUndBezeichnung, true);
    // back() is the field added last, here AUSFPROFIL, so nothing may be added in between. The
    // lock gives a text for a colour-neutral entry, whose palette is to stay, and an empty one for
    // others.
    f.back().lock = [](const T &eintrag) {
        return eintrag.GetKennungFarbneutral() == 1 ? ZGetText("ROLL_MSG_FARBNEUTRAL_BLEIBT") : QString{};
    };
    // Those of the additional profiles refer to no other entry.
    if (model->GetKennung() != Ausfuehrungsart::Zusatzprofile)
        f.auswahl<Z_ID>(
            "AUSFZUSATZPROFIL", &T::ausfzusatzprofil, [=](auto &rows) { model->FillZusatzprofilItems(rows); }, {}, true);
    // Felder has no data members of its own, so nothing is lost when it is returned as the plain
    // vector.
    return f;
}

template <> std::vector<Feld<Z_Sarvel_BedienSystem>> GetFelder() {
    using T = Z_Sarvel_BedienSystem;
    Felder<T> f;
    f.aktiv();
    f.skizze("FF");
    f.zahl("SKIZZENBREITE", &T::skizzenbreite);
    f.zahl("SKIZZENHOEHE", &T::skizzenhoehe);
    f.zahl("VERSTAERKUNGSKUERZUNG", &T::vstkuerzung);
    // Gives its caption key outright, because it is not the one that the name would produce; the
    // question key is still derived.
    f.jaNein("BEIDSEITIG", &T::beidseitig, "ROLL_MASSDATA_CAPTION_BEDISEITIG");
    return f;
}

template <> std::vector<Feld<Z_Sarvel_KastenSystem>> GetFelder() {
    using T = Z_Sarvel_KastenSystem;
    Felder<T> f;
    f.aktiv();
    f.skizze("FF");
    f.wahl("BEZUGKASTENLAENGE", &T::bezugkastenlaenge, Auswahl::bezugkastenlaenge);
    f.wahl("BEZUGGRENZMASS", &T::bezuggrenzmass, Auswahl::bezuggrenzmass);
    // For numbers always is false by default, so a system that has the entered value already is
    // left out and not counted as changed.
    f.zahl("KASTENKORREKTUR", &T::kastenkorrektur);
    f.zahl("ABZUGVERSTAERKUNG", &T::abzugverstaerkung);
    return f;
}

template <> std::vector<Feld<Z_Sarvel_PanzerSystem>> GetFelder() {
    Felder<Z_Sarvel_PanzerSystem> f;
    f.aktiv();
    return f;
}

template <> std::vector<Feld<Z_Sarvel_ProfileAusfuehrung>> GetFelder() {
    using T = Z_Sarvel_ProfileAusfuehrung;
    // The fields depend on the profile kind that this model has at the time of the call, so a list
    // made for one kind must not be reused for another.
    const auto *const model = UseCase<Z_Uc_Profile>()->GetModel();
    Felder<T> f;
    f.text("NRERWEITERUNG", &T::nrerweiterung, "ROLL_NRERWEITERUNG");
    f.text("BESTELLNUMMER", &T::bestellnummer, "ZST_BESTELLNUMMER");
    f.zahl("DTN", &T::dtn, Whole, "ZST_DTN");
    f.zahl("STANGENLAENGE", &T::stangenlaenge, Metre, "ALU_STANGENLAENGE");
    f.zahl("VERSCHNITT", &T::verschnitt, Verschnitt, "ALU_VERSCHNITTSATZ");
    f.zahl("PREIS", &T::preis, Price, "ZST_PREIS");
    // The fill function is passed without a model object, unlike that of VSTTABELLE, which reads
    // from the current model. The false leaves out objects that have the discount group already.
    f.auswahl<Z_ID>("RABATTGRUPPE", &T::rabattgruppe, &Z_Pac_Model_Profile::FillRabattgruppeItems, nameUndBezeichnung, false);
    // Of the profile that is being edited.
    if (model->GetProfilart() == Auswahl::Kastenprofil)
        f.auswahl<int>(
            "VSTTABELLE", &T::vsttabelle, [=](auto &rows) { model->FillVstTabelleNrItems(rows); },
            {u"ROLL_VERSTTABELLENNR"_s, u"ROLL_BEZEICHNUNG"_s}, false);
    return f;
}

template <> std::vector<Feld<Z_Sarvel_ProfileAllg>> GetFelder() {
    using T = Z_Sarvel_ProfileAllg;
    // Read once here: the kind decides which fields are in the list at all, and does not change
    // them later.
    const int profilart = UseCase<Z_Uc_Profile>()->GetModel()->GetProfilart();
    Felder<T> f;
    f.auswahl<int>("MENGENEINHEIT", &T::mengeneinheit, &Z_Pac_Model_Profile::FillMengeneinheitItems, {}, true);
    f.aktiv();
    f.zahl("PROFILBREITE", &T::profilbreite);
    f.zahl("PROFILSTAERKE", &T::profilstaerke);
    f.skizze("KU");
    // Relies on the order of the kinds in Auswahl: those up to and including Panzerprofil get
    // these three fields. A kind inserted before it would get them too.
    if (profilart <= Auswahl::Panzerprofil) {
        f.zahl("TECHABWICKLUNG", &T::techabwicklung);
        f.zahl("MECHABWICKLUNG", &T::mechabwicklung);
        f.zahl("GEWICHT", &T::gewicht, Kilogram);
    }
    if (profilart == Auswahl::Rollladenprofil) {
        f.zahl("NUTBREITE", &T::nutbreite);
        f.zahl("NUTTIEFE", &T::nuttiefe);
        f.zahl("NIPPELMASS", &T::nippelmass);
    }
    // Uses the same column as NUTBREITE above, under another name and other texts. The two
    // conditions exclude each other, so the column is offered once at most.
    if (profilart == Auswahl::Panzerprofil) f.zahl("DECKBREITE", &T::nutbreite);
    return f;
}

template <> std::vector<Feld<Z_Sarvel_RollladenleistenHolz>> GetFelder() {
    using T = Z_Sarvel_RollladenleistenHolz;
    Felder<T> f;
    f.aktiv();
    f.zahl("NUTBREITEHOLZ", &T::nutbreiteholz);
    f.zahl("NUTTIEFEHOLZ", &T::nuttiefeholz);
    f.zahl("NIPPELMASS", &T::nippelmass);
    f.skizze("PQ");
    f.zahl("BREITEFERTIGMASS", &T::fertigmassbreite);
    f.zahl("DICKEFERTIGMASS", &T::fertigmassdicke);
    f.zahl("BREITEHOBELMASS", &T::hobelmassbreite);
    f.zahl("DICKEHOBELMASS", &T::hobelmassdicke);
    f.zahl("BREITEZUSCHNITTMASS", &T::zuschnittmassbreite);
    f.zahl("DICKEZUSCHNITTMASS", &T::zuschnittmassdicke);
    // The article comes from a chooser of its own, so the prompt is written out here. The width is
    // ignored, and a cancelled choice gives no value.
    f.line("ARTIKELNUMMER", &T::artikelnummer, [](int) -> std::optional<QString> {
        QString artikel;
        const bool chosen = Z_Sarvelin_AuswaehlerZBS::GetInstance()->ChooseBasisartikelTeil(artikel);
        return chosen ? std::optional{artikel} : std::nullopt;
    });
    f.zahl("NUTBREITEALU", &T::nutbreitealu);
    f.zahl("NUTTIEFEALU", &T::nuttiefealu);
    f.zahl("DIFFERENZMASS", &T::differenzmass);
    return f;
}

template <> std::vector<Feld<Z_Sarvel_RollladenSystem>> GetFelder() {
    using T = Z_Sarvel_RollladenSystem;
    Felder<T> f;
    f.aktiv();
    f.wahl("KASTENVERMASSUNG", &T::kastenvermassung, Auswahl::kastenvermassung);
    // The name serves only the text keys and need not match the column, which is
    // kastenpanzerteilung here.
    f.wahl("PANZERTEILUNG", &T::kastenpanzerteilung, Auswahl::kastenpanzerteilung);
    f.wahl("PREISTABELLENBEZUG", &T::preistabellenbezug, Auswahl::preistabellenbezug);
    // The only number field here that is written even if the value is the same; the empty dialog
    // key in between just keeps the derived title ROLL_PROFILVERSTAERKUNGAB.
    f.zahl("PROFILVERSTAERKUNGAB", &T::profilverstaerkungab, Millimetre, "", true);
    f.jaNein("BMODIFUEHRUNGEN", &T::bmodifuehrungen);
    f.jaNein("SKIZZEKASTENERF", &T::skizzekastenerf);
    f.jaNein("SKIZZEKASTENFERT", &T::skizzekastenfert);
    f.jaNein("SKIZZEPANZERERF", &T::skizzepanzererf);
    f.jaNein("SKIZZEPANZERFERT", &T::skizzepanzerfert);
    // These texts have keys of their own.
    f.jaNein("SKIZZEBEDIENKASTENERF", &T::skizzebedienkastenerf, "", "ROLL_MASSDATA_QUE_SKIZZEBEDIENKASTENERF_AKTIVIEREN");
    f.jaNein("SKIZZEBEDIENKASTENFERT", &T::skizzebedienkastenfert, "", "ROLL_MASSDATA_QUE_SKZBEDIENKASTENFERT_AKTIVIEREN");
    // Replaces the key that line has derived, which would be
    // ROLL_MASSDATA_SKIZZEBEDIENKASTENFERT_ZUORDNEN_PARAM; the headline keeps its derived key. It
    // must directly follow its field, or back() would change another one.
    f.back().progressKey = u"ROLL_MASSDATA_SKZBEDIENKASTENFERT_ZUORDNEN_PARAM"_s;
    f.jaNein("SKIZZEBEDIENRAHMENERF", &T::skizzebedienrahmenerf, "", "ROLL_MASSDATA_QUE_SKZBEDIENRAHMENERF_AKTIVIEREN");
    f.jaNein("SKIZZEBEDIENRAHMENFERT", &T::skizzebedienrahmenfert, "", "ROLL_MASSDATA_QUE_SKZBEDIENRAHMENFERT_AKTIVIEREN");
    f.back().progressKey = u"ROLL_MASSDATA_SKZBEDIENRAHMENFERT_ZUORDNEN_PARAM"_s;
    return f;
}

} // namespace MassData
