/*
 * Lists master data by a numeric code and keeps what the user picks. A code selects an entry of
 * the table arten, whose loader runs on a Suche, an object made for one fill that holds the
 * resolved manufacturer, the filter and the language. FillListItems gives it the map for print
 * texts and gets full rows; FillSystemItems gives it none and gets bare keys. Open comes first,
 * since it sets the request and drops the results of the one before; Choose then records the
 * confirmed rows.
 */
#include "Sarvelin/usecases/Z_Pac_Model_ChooserExtern.h"

#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"

#include "Sarvelin/model/Tabellen.h"
#include "host/data/ObjectCache.h"
#include "host/module/Z_Settings.h"

// One load: finds the entries and lists those that the caller and the user want.
class Z_Pac_Model_ChooserExtern::Suche {
public:
    // Without a place for print texts the rows are the keys alone.
    Suche(const Z_Pac_Model_ChooserExtern &model, Z_ListItemList &rows, Drucktexte *drucktexte)
        : model_{model},
          workspace_{*model.workspace_},
          rows_{rows},
          drucktexte_{drucktexte},
          filter_{model.filter_},
          sprache_{ZGetSettings().GetSystemSetting().GetLanguageKey()},
          hersteller_{IdOf(workspace_.LoadObject(OfKurzbez<Z_Sarvell_Hersteller>(model.hersteller_)))} {}

    template <class T> void AddAll(const T &key = {}) { AddWanted(*Load(key)); }
    void AddProfile(int art) { AddAll(Z_Uc_Profile::Key(art, {})); }
    // Slats belong to no manufacturer.
    void AddLeisten() { AddWanted(*workspace_.LoadObjects(Z_Sarvel_RollladenleistenHolz{}, "KURZBEZEICHNUNG")); }
    // They are known by their number and described by their palette.
    void AddAusfuehrungen(int kennung) {
        // The key is made without a manufacturer because Load sets it.
        const auto liste = Load(Z_Uc_Ausfuehrungstabellen::Key({}, kennung), "AUSFNR");
        ObjectCache paletten{workspace_};
        if (!liste->IsEmpty()) paletten.FindAll(OfHersteller<Z_Sarvel_AusfPalette>(hersteller_));
        for (const Z_Sarvel_AusfTabelle &eintrag : *liste) {
            // The filter tests the number as stored, and the row carries the same text, so a
            // chosen key is the one in the record.
            if (!Matches(eintrag.GetAusfNr())) continue;
            const auto *const palette = paletten.Find<Z_Sarvel_AusfPalette>(eintrag.GetAusfProfil());
            ZLeaveOutDamaged([&] {
                if (palette) rows_.Add({eintrag.GetAusfNr(), palette->GetBezeichnung(), palette->drucktext.GetText(sprache_)});
                else rows_.Add({eintrag.GetAusfNr()});
            });
        }
    }
    template <class T> void AddSysteme() {
        // Systems whose material reference has an empty key are removed here, before AddWanted
        // looks at activity and filter.
        const auto liste = Load(T{});
        liste->RemoveIf([](const T &system) { return !*Auswahl::GetKey(Auswahl::materialbezug, system.GetMaterialbezug()); });
        AddWanted(*liste);
    }

    // The named system; an empty one when there is none.
    template <class T> T GetSystem() const {
        // The result is a value of its own, never null, so loaders can go straight on to its part
        // lists. They pass on a list inside that temporary, which lives until their call ends; no
        // reference to an entry may be kept beyond it.
        auto key = OfHersteller<T>(hersteller_);
        key.SetKurzbez(model_.system_);
        const auto system = hersteller_.IsValid() ? workspace_.LoadObject(key) : nullptr;
        return system ? std::move(*system) : T{};
    }
    Z_Sarvel_RollladenSystem GetRollladenSystem() const { return GetSystem<Z_Sarvel_RollladenSystem>(); }

    // Takes loaded lists and the part lists inside a system alike, as it needs only iteration and
    // GetKurzbez.
    void AddWanted(const auto &liste) {
        for (const auto &entry : liste) AddWanted(entry, entry.GetKurzbez());
    }
    // All of them, by number; equal numbers in the order of the list.
    void AddAnschluesse(auto &liste) {
        // Sorting in place is harmless to the stored order: the list belongs to the copy that
        // GetSystem returned.
        liste.Sort([](const auto &a, const auto &b) { return a.nummer < b.nummer; });
        for (const auto &anschluss : liste) Add(anschluss);
    }
    // Keeps the order of the assignments and skips those whose system can't be loaded any more.
    template <class T> void AddZugeordnete(const Z_SystemZuordnungListe &liste) {
        for (const Z_SystemZuordnung &zuordnung : liste)
            if (const auto system = workspace_.LoadObject<T>(zuordnung.system)) AddWanted(*system, system->GetKurzbez());
    }

private:
    // Of the manufacturer; none without one.
    template <class T> std::unique_ptr<typename T::Liste> Load(T key, const char *column = "KURZBEZEICHNUNG") const {
        // The manufacturer is set here for all callers. Without a valid one the result is an empty
        // list rather than null, because callers dereference it unchecked.
        key.SetHersteller(hersteller_);
        return hersteller_.IsValid() ? workspace_.LoadObjects(key, column) : std::make_unique<typename T::Liste>();
    }

    // A match at position 0 counts as well, hence the comparison with 0; an empty filter lets
    // every key through.
    bool Matches(const QString &key) const { return model_.filter_.isEmpty() || filter_.Match(key) >= 0; }
    template <class T> void AddWanted(const T &entry, const QString &key) {
        // The system that the caller named is offered, whatever became of it.
        const bool isNamed = !drucktexte_ && !model_.systemFree_ && key == model_.system_;
        // For types without a field aktiv this check isn't compiled at all. For the others, any
        // value but 1 counts as inactive when the caller wants active entries only.
        if constexpr (requires { entry.aktiv; })
            if (model_.onlyAktiv_ && entry.GetAktiv() != 1 && !isNamed) return;
        if (!Matches(key)) return;
        if constexpr (std::derived_from<T, IStorable>) ZLeaveOutDamaged([&] { Add(entry); });
        else Add(entry);
    }
    template <class T> void Add(const T &entry) {
        const QString &key = entry.GetKurzbez();
        if (!drucktexte_) return void(rows_.Add({key}));
        if constexpr (requires { entry.drucktext; }) {
            rows_.Add({key, entry.GetBezeichnung(), entry.drucktext.GetText(sprache_)});
            drucktexte_->insert(key, entry.drucktext.ToXBlob());
        } else {
            // Types without a print text get two columns and leave no trace in the map.
            rows_.Add({key, entry.GetBezeichnung()});
        }
    }

    const Z_Pac_Model_ChooserExtern &model_;
    // Members are initialised in the order of declaration: hersteller_ is looked up through
    // workspace_ and has to stay below it.
    IWorkSpace &workspace_;
    Z_ListItemList &rows_;
    // Null while the choice of systems is filled. That shortens the rows to the key and lets the
    // system named by the caller through the check for active ones.
    Drucktexte *const drucktexte_;
    const Z_RegExp filter_;
    const QString sprache_;
    // Resolved once from the short name. When it is invalid, Load and GetSystem return empty
    // results without a query.
    const Z_ID hersteller_;
};

// One kind of master data. Its code is its position in arten plus one, so inserting or moving an
// entry shifts the codes after it, including those that systeme refers to and the constants for
// connections in the header. For example, boxes have code 17 and systeme 16, which leads to
// arten[15], the box systems.
struct Z_Pac_Model_ChooserExtern::Art {
    const char *caption;
    // A plain function pointer: a loader can't capture anything and gets all it needs from the
    // Suche.
    void (*load)(Suche &);
    // The kind of the system that the entries belong to.
    int systeme = 0;
    // What such a system is called.
    const char *system = "";
};

// By code, from 1.
const Z_Pac_Model_ChooserExtern::Art Z_Pac_Model_ChooserExtern::arten[]{
    {"ROLL_AUSFUEHRUNGSGRUPPEN", [](Suche &s) { s.AddAll<Z_Sarvel_AusfGruppe>(); }},
    {"ROLL_AUSF_ROLLLADENPROFILE", [](Suche &s) { s.AddAusfuehrungen(0); }},
    {"ROLL_AUSF_KASTENPROFILE", [](Suche &s) { s.AddAusfuehrungen(1); }},
    {"ROLL_AUSF_PANZERPROFILE", [](Suche &s) { s.AddAusfuehrungen(2); }},
    {"ROLL_AUSF_PANZERENDSTAEBE", [](Suche &s) { s.AddAusfuehrungen(3); }},
    {"ROLL_AUSF_ZUSATZPROFILE", [](Suche &s) { s.AddAusfuehrungen(4); }},
    {"ROLL_ROLLLADENLEISTEN_HOLZ", [](Suche &s) { s.AddLeisten(); }},
    {"ROLL_ROLLLADENPROFILE", [](Suche &s) { s.AddProfile(Auswahl::Rollladenprofil); }},
    {"ROLL_KASTENPROFILE", [](Suche &s) { s.AddProfile(Auswahl::Kastenprofil); }},
    {"ROLL_PANZERPROFILE", [](Suche &s) { s.AddProfile(Auswahl::Panzerprofil); }},
    {"ROLL_ZUSATZPROFILE", [](Suche &s) { s.AddProfile(Auswahl::Zusatzprofil); }},
    {"ROLL_VERSTAERKUNGEN", [](Suche &s) { s.AddProfile(Auswahl::Verstaerkungsprofil); }},
    {"ROLL_ROLLLADENSYSTEME", [](Suche &s) { s.AddSysteme<Z_Sarvel_RollladenSystem>(); }, 0, "ROLL_ROLLLADENSYSTEM"},
    {"ROLL_ANSCHLUESSE_OBEN", [](Suche &s) { s.AddAnschluesse(s.GetRollladenSystem().GetAnschlussObenListe()); }, 13},
    {"ROLL_ANSCHLUESSE_UNTEN", [](Suche &s) { s.AddAnschluesse(s.GetRollladenSystem().GetAnschlussUntenListe()); }, 13},
    {"ROLL_KASTENSYSTEME", [](Suche &s) { s.AddSysteme<Z_Sarvel_KastenSystem>(); }, 0, "ROLL_KASTENSYSTEM"},
    {"ROLL_KASTEN", [](Suche &s) { s.AddWanted(s.GetSystem<Z_Sarvel_KastenSystem>().GetKastenListe()); }, 16},
    {"ROLL_PANZERSYSTEME", [](Suche &s) { s.AddSysteme<Z_Sarvel_PanzerSystem>(); }, 0, "ROLL_PANZERSYSTEM"},
    {"ROLL_PANZER", [](Suche &s) { s.AddWanted(s.GetSystem<Z_Sarvel_PanzerSystem>().GetPanzerListe()); }, 18},
    {"ROLL_BEDIENSYSTEME", [](Suche &s) { s.AddSysteme<Z_Sarvel_BedienSystem>(); }, 0, "ROLL_BEDIENSYSTEM"},
    {"ROLL_BEDIENUNG", [](Suche &s) { s.AddWanted(s.GetSystem<Z_Sarvel_BedienSystem>().GetBedienungListe()); }, 20},
    {"ROLL_KASTENSYSTEME",
     [](Suche &s) { s.AddZugeordnete<Z_Sarvel_KastenSystem>(s.GetRollladenSystem().GetKastenSystemListe()); }, 13},
    {"ROLL_PANZERSYSTEME",
     [](Suche &s) { s.AddZugeordnete<Z_Sarvel_PanzerSystem>(s.GetRollladenSystem().GetPanzerSystemListe()); }, 13},
    {"ROLL_BEDIENSYSTEME",
     [](Suche &s) { s.AddZugeordnete<Z_Sarvel_BedienSystem>(s.GetRollladenSystem().GetBedienSystemListe()); }, 13}};

// Code 24 gives arten[23]; 0 and 25 give null. Kinds that belong to no system rely on this, since
// their systeme is 0.
const Z_Pac_Model_ChooserExtern::Art *Z_Pac_Model_ChooserExtern::FindArt(int listenart) {
    return listenart >= 1 && listenart <= int(std::size(arten)) ? &arten[listenart - 1] : nullptr;
}

void Z_Pac_Model_ChooserExtern::Open(int listenart, const QString &hersteller, const QString &system, bool multiselection,
                                     bool onlyAktiv) {
    SetListenart(listenart);
    SetHersteller(hersteller);
    SetSystem(system);
    // A name that the caller left empty is the user's to choose.
    herstellerFree_ = hersteller.isEmpty();
    systemFree_ = system.isEmpty();
    multiselection_ = multiselection;
    onlyAktiv_ = onlyAktiv;
    // With an empty list Choose clears the former selection and returns before it stores anything,
    // so its false means nothing here.
    Choose({});
    drucktexte_.clear();
}

void Z_Pac_Model_ChooserExtern::SetListenart(int listenart) {
    // An unknown code is kept too, so that FillListItems answers false instead of listing the kind
    // before.
    listenart_ = listenart;
    if (const Art *const art = FindArt(listenart)) caption_ = ZGetText(art->caption);
}

bool Z_Pac_Model_ChooserExtern::HasDrucktext() const { return FindArt(listenart_) && listenart_ != 1; }

QString Z_Pac_Model_ChooserExtern::GetSystemCaption() const {
    // Takes two steps: code 19 has systeme 18, and entry 18 holds the name for curtain systems. An
    // unknown code or a systeme of 0 ends in an empty text.
    const Art *const art = FindArt(listenart_), *const systeme = art ? FindArt(art->systeme) : nullptr;
    return systeme ? ZGetText(systeme->system) : QString{};
}

void Z_Pac_Model_ChooserExtern::SetHersteller(const QString &kurzbez) {
    hersteller_ = kurzbez;
    filter_.clear();
}

void Z_Pac_Model_ChooserExtern::SetSystem(const QString &kurzbez) {
    system_ = kurzbez;
    filter_.clear();
}

bool Z_Pac_Model_ChooserExtern::FillListItems(Z_ListItemList &rows) {
    // Cleared before the code is checked, so print texts of the last list don't outlive a failed
    // fill.
    drucktexte_.clear();
    const Art *const art = FindArt(listenart_);
    if (!art) return false;
    Suche suche{*this, rows, &drucktexte_};
    art->load(suche);
    return true;
}

void Z_Pac_Model_ChooserExtern::FillSystemItems(Z_ListItemList &rows) const {
    rows.RemoveAll();
    const Art *const art = FindArt(listenart_), *const systeme = art ? FindArt(art->systeme) : nullptr;
    if (!systeme) return;
    // Runs the loader of the system kind, not that of the listed one: for code 14 it is the loader
    // of code 13.
    Suche suche{*this, rows, nullptr};
    systeme->load(suche);
}

void Z_Pac_Model_ChooserExtern::FillHerstellerItems(Z_ListItemList &rows) const {
    const auto liste = workspace_->LoadObjects(Z_Sarvell_Hersteller{}, "KURZBEZEICHNUNG");
    for (const Z_Sarvell_Hersteller &hersteller : *liste) rows.Add({hersteller.GetKurzbez()});
}

bool Z_Pac_Model_ChooserExtern::Choose(const Z_ListItemList &rows) {
    selectedKeys_.clear();
    bezeichnungen_.clear();
    if (rows.IsEmpty() || (rows.Anzahl() > 1 && !multiselection_)) return false;
    for (const Z_ListItem &row : rows) {
        selectedKeys_ << row.GetColumnText(0);
        // Rows with equal keys share one designation here, that of the last row, while
        // selectedKeys_ holds the key once for each row.
        bezeichnungen_.insert(row.GetColumnText(0), row.GetColumnText(1));
    }
    return true;
}
