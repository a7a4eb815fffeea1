/*
 * Describes each table that travels in exchange files and moves its records out and in. On export
 * a set writes every record that its filter accepts, with the names of what it refers to. On
 * import it resolves those names, looks for a stored record with the same key columns, and then
 * creates a new record, merges into the stored one or leaves the element out with a reason. The
 * sets pass findings on through the ImportRest of the file, such as manufacturers that occur twice
 * or profiles with another colour code, so they have to be imported in the order of the list at
 * the end.
 */
#include "Sarvelin/exchange/ExchangeSets.h"

#include "Sarvelin/exchange/ExchangeReferences.h"
#include "Sarvelin/exchange/ImportRest.h"

#include "Sarvelin/model/Ausfuehrungsart.h"
#include "Sarvelin/model/Auswahl.h"
#include "Sarvelin/model/Tabellen.h"
#include "Sarvelin/model/Z_ZSarvelinBoFactory.h"
#include "host/base/Z_Resource.h"

namespace {

// By which columns a record is found again in every database.
template <class T> constexpr std::tuple keyColumns{&T::hersteller, &T::kurzbez};
// A manufacturer is not owned by another, so its name alone identifies it.
template <> constexpr std::tuple keyColumns<Z_Sarvell_Hersteller>{&Z_Sarvell_Hersteller::kurzbez};
// Slats are shared by all, and Read clears their manufacturer, so it can't be part of the key.
template <> constexpr std::tuple keyColumns<Z_Sarvel_RollladenleistenHolz>{&Z_Sarvel_RollladenleistenHolz::kurzbez};
// One manufacturer may use a name for profiles of different kinds, which profilart tells apart.
template <>
constexpr std::tuple keyColumns<Z_Sarvel_ProfileAllg>{&Z_Sarvel_ProfileAllg::hersteller, &Z_Sarvel_ProfileAllg::kurzbez,
                                                      &Z_Sarvel_ProfileAllg::profilart};
// A number counts within its kennung only, so the same ausfnr may stand in several variant tables
// of a manufacturer.
template <>
constexpr std::tuple keyColumns<Z_Sarvel_AusfTabelle>{&Z_Sarvel_AusfTabelle::hersteller, &Z_Sarvel_AusfTabelle::kennung,
                                                      &Z_Sarvel_AusfTabelle::ausfnr};
// These have no name of their own. Their key consists of references, which must be resolved to
// local ids before anything is looked up.
template <>
constexpr std::tuple keyColumns<Z_Sarvel_ProfileAusfuehrung>{
    &Z_Sarvel_ProfileAusfuehrung::hersteller, &Z_Sarvel_ProfileAusfuehrung::profil, &Z_Sarvel_ProfileAusfuehrung::ausfuehrung,
    &Z_Sarvel_ProfileAusfuehrung::ausfuehrungsart};

bool IsFilled(const X_Id &column) { return column.Get().IsValid(); }
bool IsFilled(const X_String &column) { return !column.Get().isEmpty(); }
// 0 is a valid value here, and only null makes the key incomplete.
bool IsFilled(const X_Int32 &column) { return !column.IsNull(); }

// Their references are neither written nor resolved, and the manufacturer is reset on import.
template <class T> constexpr bool isShared = std::same_as<T, Z_Sarvel_RollladenleistenHolz>;
// Elsewhere null says no more than a missing value.
template <class T, class Member>
constexpr bool nullEmpties = std::same_as<Member, Z_MultiLanguageText> || std::same_as<T, Z_Sarvel_ProfileAllg> ||
                             (std::derived_from<T, SystemSpalten> && !std::derived_from<Member, Z_PackedBlob>);

// The records that are there already, and those that the file has had.
template <class T> class StoredRecords {
public:
    explicit StoredRecords(Z_ImportFile &file) : file_{file} {}
    std::unique_ptr<T> Find(const T &key) { return file_.GetWorkSpace().LoadObject(key); }
    // False for the second time.
    bool Take(const T &stored) {
        // The set grows only for a new id: with 3 ids taken, a fourth makes it 4 and gives true,
        // while a repeated one leaves it at 3 and gives false.
        const qsizetype before = taken_.size();
        return (taken_ << stored.GetZid()).size() > before;
    }
    // Records created by this import count as taken too, so a second element with the same key is
    // recognised as a repetition.
    void Add(const T &created) { taken_ << created.GetZid(); }
    void Finish() {}

protected:
    Z_ImportFile &file_;
    QSet<Z_ID> taken_;
};

// There are more variants than anything else. They come profile by profile and are loaded so.
class StoredAusfuehrungen : public StoredRecords<Z_Sarvel_ProfileAusfuehrung> {
    using T = Z_Sarvel_ProfileAusfuehrung;

public:
    using StoredRecords::StoredRecords;
    // Loads all variants of a profile at once and serves the elements that follow from this list
    // until the profile changes. Within the list ausfuehrung decides. Elements that jump between
    // profiles would still be found, but with a load for each jump.
    std::unique_ptr<T> Find(const T &key) {
        if (!liste_ || profil_.GetProfil() != key.GetProfil()) {
            // Has to run before profil_ and liste_ are replaced, as it judges the profile that is
            // now finished.
            CheckProfil();
            profil_.SetProfil(key.GetProfil());
            liste_ = file_.GetWorkSpace().LoadObjects(profil_);
        }
        const T *const found = liste_->Find([&](const T &other) { return other.GetAusfuehrung() == key.GetAusfuehrung(); });
        return found ? std::make_unique<T>(*found) : nullptr;
    }
    // Needs the list that Find has loaded for the same profile. The new record goes into it as
    // well, since the list isn't loaded again while the profile stays the same.
    void Add(const T &created) {
        StoredRecords::Add(created);
        *liste_->AddNew() = created;
    }
    // No other profile follows the last one, so its check is made up for here. Without it the last
    // profile would not be noted.
    void Finish() {
        CheckProfil();
        if (file_.Creates()) file_.GetRest<ImportRest>().SetAusfuehrungen(taken_);
    }

private:
    // Those that the file does not hold may be of an earlier colour code.
    void CheckProfil() {
        // Without an element there was no Find and thus no list to judge.
        if (!file_.Creates() || !file_.Updates() || !liste_) return;
        // One stored variant that the file did not bring is enough to note the profile.
        if (liste_->Find([&](const T &own) { return !taken_.contains(own.GetZid()); }))
            file_.GetRest<ImportRest>().umgefaerbt << profil_.GetProfil();
    }

    T profil_;
    std::unique_ptr<T::Liste> liste_;
};
template <class T>
using Records = std::conditional_t<std::same_as<T, Z_Sarvel_ProfileAusfuehrung>, StoredAusfuehrungen, StoredRecords<T>>;

// One table, or the part of it that the filter picks: variants and profiles are each split into
// two sets. The differences between tables are settled at compile time by the key columns, Records
// and the constexpr branches.
template <class T> class ExchangeSet : public Z_ExchangeSet {
public:
    using Filter = bool (*)(const T &object);

    // From "Hersteller" and "hersteller" come the set name "Sarvelin_Herstellerdaten" and the list
    // element "hersteller_liste".
    ExchangeSet(const QString &name, const QString &element, const char *captionKey, const ReferenceLists &lists, Filter filter)
        : Z_ExchangeSet{u"Sarvelin_%1daten"_s.arg(name), element + u"_liste"_s, captionKey},
          element_{element},
          lists_{lists},
          filter_{filter} {}

    bool Export(Z_ExportFile &file) const override {
        ExportedReferences references{file.GetWorkSpace(), lists_};
        const auto objects = file.GetWorkSpace().LoadObjects(T{});
        // Counts also what the filter rejects, because the progress below steps for every loaded
        // object.
        file.SetTupelCount(objects->GetAnzahl());
        for (T &object : *objects) {
            if (filter_(object)) file.Take([&] { Write(object, references, file); });
            if (!file.StepProgress()) return false;
        }
        return true;
    }

    // False means that the import can't go on. An element that is merely left out doesn't end it.
    bool Import(Z_ImportFile &file) const override {
        if constexpr (std::same_as<T, Z_Sarvell_Hersteller>)
            if (!FindMehrfacheHersteller(file)) return false;
        // Runs before the first variant is read, and for both sets of this table. Its failure ends
        // the import.
        if constexpr (std::same_as<T, Z_Sarvel_AusfTabelle>)
            if (!file.GetRest<ImportRest>().CreateFarbneutralePaletten()) return false;
        // Both helpers live as long as the set is read: the names from earlier lists, the records
        // found and the ids taken have to outlast a single element.
        ImportedReferences references{file.GetWorkSpace(), lists_};
        Records<T> records{file};
        while (const auto element = file.Read())
            if (!Read(*element, references, records, file)) return false;
        records.Finish();
        return true;
    }

private:
    void Write(T &object, ExportedReferences &references, Z_ExportFile &file) const {
        // Whoever reads the file shall be able to read all of it.
        if constexpr (std::derived_from<T, WithDrucktext>) object.GetDrucktext().GetEntries();
        Z_ExchangeItemClass element{element_};
        object.ToExchangeItem(&element);
        references.Begin(element);
        // GetName below knows only what has been added here, so this must come before the key is
        // built.
        if constexpr (!isShared<T>) ForEachReference(object, [&](const Reference &reference) { references.Add(reference); });
        references.End();

        // A readable key for the entry, made of names because ids mean nothing elsewhere. A
        // profile "P1" with profilart 2 of manufacturer "Alpha" becomes "Alpha/P1/2".
        QStringList key;
        const auto add = [&]<class Column>(const Column &column) {
            if constexpr (std::same_as<Column, X_Id>) key << references.GetName(column.Get());
            else if constexpr (std::same_as<Column, X_Int32>) key << QString::number(column.Get());
            else key << column.Get();
        };
        std::apply([&](auto... column) { (add(object.*column), ...); }, keyColumns<T>);
        file.Write(key.join(u'/'), element);
    }

    // Two of one name would overwrite each other, and each other's data.
    static bool FindMehrfacheHersteller(Z_ImportFile &file) {
        // Needs a pass of its own: when the second of two appears, the first would already be
        // stored. With the names A, B, A only A is noted, and then both of its elements are left
        // out.
        QSet<QString> names;
        while (const auto element = file.Read()) {
            QString name;
            if (!element->Read(u"kurzbez", name) || name.isEmpty()) continue;
            if (names.contains(name)) file.GetRest<ImportRest>().mehrfacheHersteller << name;
            names << name;
        }
        // The pass has used up the elements, so the file is opened again for the real reading.
        return file.Open();
    }

    // False when the record could not be stored; what can't be assigned is left out.
    bool Read(const Z_ExchangeItemClass &element, ImportedReferences &references, Records<T> &records, Z_ImportFile &file) const {
        T object;
        object.FillFromExchangeItem(&element);
        auto &rest = file.GetRest<ImportRest>();
        QString hersteller;
        // Taken straight from the element, as it has to be known before anything is resolved. It
        // stays empty where no name is given, and that matches nothing because empty names aren't
        // collected.
        element.Read(std::same_as<T, Z_Sarvell_Hersteller> ? u"kurzbez" : u"refkey_hersteller", hersteller);
        // Applies to the manufacturers themselves and to all records that name them, since it
        // can't be told which of the two is meant.
        if (rest.mehrfacheHersteller.contains(hersteller)) {
            QString reason = EvaluateString(ZGetText("ROLL_XML_HERSTELLER_MEHRFACH"), hersteller);
            if constexpr (std::same_as<T, Z_Sarvell_Hersteller>) reason += u" ("_s + object.GetBezeichnung() + u')';
            // Left out but not failed: the comma yields true, and the import goes on with the next
            // element.
            return file.LeaveOut(reason), true;
        }
        // Profiles come in two sets, and each takes only the kinds that it would export itself.
        if constexpr (std::same_as<T, Z_Sarvel_ProfileAllg>)
            if (!filter_(object)) return file.LeaveOut(ZGetText(u"ROLL_XML_ANDERE_ART"_s)), true;
        references.Begin(element);
        if constexpr (isShared<T>) object.hersteller.Reset();
        else ForEachReference(object, [&](const Reference &reference) { references.Resolve(reference); });

        // Checked after resolving, because a manufacturer or profile that isn't here leaves its
        // column empty. The reason then names the lost references, and if there are none, says
        // that the key is missing.
        const bool isNamed = std::apply([&](auto... column) { return (IsFilled(object.*column) && ...); }, keyColumns<T>);
        if (!isNamed) {
            const QStringList &lost = references.GetLost();
            const QString reason = lost.isEmpty() ? ZGetText(u"ROLL_XML_SCHLUESSEL_FEHLT"_s) : lost.join(u", "_s);
            return file.LeaveOut(reason), true;
        }
        const auto stored = records.Find(KeyOf(object));
        // The first element for a record wins, and later ones with the same key are left out.
        if (stored && !records.Take(*stored)) return file.LeaveOut(ZGetText(u"ROLL_XML_MEHRFACH"_s)), true;
        // Without a stored record this is only a placeholder, and object itself is stored below.
        const T merged = stored ? Merge(object, *stored, element) : T{};
        // With updates the profile takes on the new colour code and is noted as recoloured.
        // Without them it keeps its own and is noted as differing, for the variants that are read
        // later.
        if constexpr (std::same_as<T, Z_Sarvel_ProfileAllg>)
            if (stored && merged.GetFarbkennzeichen() != stored->GetFarbkennzeichen())
                (file.Updates() ? rest.umgefaerbt : rest.andersfarbig) << stored->GetZid();
        // New variants in the file belong to the colour code there. If the profile here has kept
        // code 1 while the file says 2, they don't fit it and are left out, whereas variants that
        // exist already go on to the merge.
        if constexpr (std::same_as<T, Z_Sarvel_ProfileAusfuehrung>)
            if (!stored && rest.andersfarbig.contains(object.GetProfil()))
                return file.LeaveOut(ZGetText(u"ROLL_XML_ANDERE_FARBE"_s)), true;
        // Comes before the warnings, so that lost references are reported only for records that
        // are taken.
        if (!file.Takes(stored != nullptr)) return true;
        for (const QString &lost : references.GetLost()) file.Warn(lost);
        if (!stored) {
            // The id from the file belongs to another database, so a new one is given. This must
            // precede Add and AddCreated, which note the record with its id.
            object.SetZid(Z_ZidFactory::GetNewZid());
            records.Add(object);
            rest.AddCreated(object);
            return file.Store(object, false);
        }
        // Nothing is written when the merge changes nothing.
        return merged == *stored ? file.Keep() : file.Store(merged, true);
    }

    // Copies only the key columns, so that differences in other columns don't keep the stored
    // record from being found. The colour-neutral palette is looked up by its kennung instead of
    // its name.
    static T KeyOf(const T &object) {
        T key;
        std::apply([&](auto... column) { ((key.*column = object.*column), ...); }, keyColumns<T>);
        if constexpr (std::same_as<T, Z_Sarvel_AusfPalette>) {
            // Every manufacturer has one of these, and its name is a text in the language of whoever made it.
            if (object.GetKennungFarbneutral() != 1) return key;
            key.kurzbez.Reset();
            key.SetKennungFarbneutral(1);
        }
        return key;
    }

    // What an element says nothing of keeps its stored value.
    static T Merge(const T &object, const T &stored, const Z_ExchangeItemClass &element) {
        // Starts from the stored record, so that its id and whatever the element doesn't mention
        // survive.
        T merged = stored;
        const auto merge = [&]<class Owner, class Member>(const Column<Owner, Member> &column) {
            const Member &read = object.*column.member;
            const auto *const value = element.GetItemValue(QString::fromLatin1(column.key));
            // A missing value keeps the stored one and a filled one replaces it. An explicit null
            // clears the column only where nullEmpties holds, for instance in multi-language
            // texts, and otherwise counts as missing.
            bool isSaid = value && (nullEmpties<T, Member> || !value->IsNull());
            // References have been resolved, by an id or a name. An empty one stays as it is, be it null or 0.
            if constexpr (std::same_as<Member, X_Id>)
                isSaid = (value || element.GetItemValue(GetNameKey(column.key))) && read.Get() != (stored.*column.member).Get();
            if (isSaid) merged.*column.member = read;
        };
        std::apply([&](const auto &...column) { (merge(column), ...); }, EntriesOf<T>());
        return merged;
    }

    const QString element_;
    const ReferenceLists lists_;
    const Filter filter_;
};

template <class T> bool IsAny(const T &) { return true; }
template <class T>
auto Set(const char *name, const char *element, const char *captionKey, const ReferenceLists &lists = {},
         bool (*filter)(const T &) = IsAny) {
    return std::make_shared<ExchangeSet<T>>(QString::fromLatin1(name), QString::fromLatin1(element), captionKey, lists, filter);
}

// The additional profiles have a variant table of their own, which the others refer to.
bool IsOfZusatzprofile(const Z_Sarvel_AusfTabelle &eintrag) { return eintrag.GetKennung() == Ausfuehrungsart::Zusatzprofile; }
// The exact opposite of the filter above, so each variant is exported by one of the two sets and
// none by both.
bool IsOfOthers(const Z_Sarvel_AusfTabelle &eintrag) { return !IsOfZusatzprofile(eintrag); }

// Both bounds are included, and so is every kind whose number lies between them.
template <int first, int last> bool IsArt(const Z_Sarvel_ProfileAllg &profil) {
    return profil.GetProfilart() >= first && profil.GetProfilart() <= last;
}

} // namespace

// Some names are misspelt, as they are in all files.
const Z_ExchangeSets &GetExchangeSets() {
    using R = Reference;
    using namespace Auswahl;
    // Built on the first call and shared from then on. Records come after those they refer to:
    // manufacturers first, then groups, palettes and variants, then profiles, and systems last.
    // The targets in braces must cover what the data of a table refer to inside, because
    // ExportedReferences drops a reference that has neither a column nor a list, and the import
    // could not resolve its id.
    static const Z_ExchangeSets sets{
        Set<Z_Sarvell_Hersteller>("Hersteller", "hersteller", "CAPTION_DATA_HERSTELLER"),
        Set<Z_Sarvel_Rabattgruppe>("Rabattgruppe", "rabattgruppe", "CAPTION_DATA_RABATTGRUPPEN"),
        Set<Z_Sarvel_AusfGruppe>("AusfGruppe", "ausfgruppe", "CAPTION_DATA_AUSFGRUPPEN"),
        Set<Z_Sarvel_AusfPalette>("AusfPalette", "ausfpalette", "CAPTION_DATA_AUSFPALETTEN"),
        Set<Z_Sarvel_AusfTabelle>("AusfTabelleZusatzprofil", "austabellezusatzprofil", "CAPTION_DATA_AUSFTABELLENZUSATZPROFIL",
                                  {}, IsOfZusatzprofile),
        Set<Z_Sarvel_AusfTabelle>("AusfTabelle", "ausftabelle", "CAPTION_DATA_AUSFTABELLEN", {}, IsOfOthers),
        Set<Z_Sarvel_RollladenleistenHolz>("RollladenleistenHolz", "rolllladenleisteholz", "CAPTION_DATA_ROLLLADENLEISTENHOLZ"),
        Set<Z_Sarvel_ProfileAllg>("VstZusatzProfileAllg", "vstzusatzprofileallg", "CAPTION_DATA_VSTZUSATZPROFILEALLG",
                                  {R::ProfileAllg}, IsArt<Zusatzprofil, Verstaerkungsprofil>),
        Set<Z_Sarvel_ProfileAllg>("ProfileAllg", "profileallg", "CAPTION_DATA_ROLL_KAST_PANZ_ALLG", {R::ProfileAllg},
                                  IsArt<Rollladenprofil, Panzerprofil>),
        Set<Z_Sarvel_ProfileAusfuehrung>("ProfileAusfuehrung", "profileausfuehrung", "CAPTION_DATA_PROFILEAUSFUEHRUNG"),
        Set<Z_Sarvel_BedienSystem>("BedienSystem", "bediensystem", "CAPTION_DATA_BEDIENSYSTEM", {R::ProfileAllg}),
        Set<Z_Sarvel_PanzerSystem>("PanzerSystem", "panzersystem", "CAPTION_DATA_PANZERSYSTEM", {R::ProfileAllg}),
        Set<Z_Sarvel_KastenSystem>("KastenSystem", "kastensystem", "CAPTION_DATA_KASTENSYSTEM",
                                   {R::ProfileAllg, R::PanzerSystem}),
        Set<Z_Sarvel_RollladenSystem>(
            "RollladenSystem", "rollladensystem", "CAPTION_DATA_ROLLLADENSYSTEM",
            {R::ProfileAllg, R::RollladenleistenHolz, R::BedienSystem, R::PanzerSystem, R::KastenSystem})};
    return sets;
}
