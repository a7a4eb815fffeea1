// The check of article and profile numbers: those that their owners, the neighbour modules, don't know any more are reported.
#include "Sarvelin/upgrade/Datenpflege.h"

#include "Sarvelin/frame/Auswaehler.h"
#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"

namespace {

// The numbers of one neighbour, which is asked once for each.
class Section {
public:
    // False for a number that the neighbour does not know. One that can't be asked leaves an error.
    using Knows = std::function<bool(const QString &gruppe, const QString &nummer, Z_Error &error)>;

    // The heading is written at once, so a section without findings still shows that it was
    // checked. The blank line parts it from whatever the report held before.
    Section(Z_Report &report, const char *captionKey, Knows knows) : report_{report}, knows_{std::move(knows)} {
        if (!report.IsEmpty()) report.AddNewLine();
        report.AddLine(ZGetText(captionKey), Z_ReportEntry::Ueberschrift);
    }

    // The place in parts, from the manufacturer to the number itself.
    void Check(const QString &gruppe, const QString &nummer, const QStringList &place) {
        // An empty number refers to nothing. Once the neighbour has failed to answer, the rest of
        // the section is passed over.
        if (nummer.isEmpty() || !canAsk_) return;
        // The group is part of the key, so the same number in two groups is asked about twice.
        // Only the answer is kept, not the place: an unknown number used in five places costs one
        // question and gives five lines.
        const auto [known, isNew] = known_.try_emplace({gruppe, nummer});
        if (isNew) {
            Z_Error error;
            known->second = knows_(gruppe, nummer, error);
            // After an error the answer means nothing, so the number must not be reported as
            // unknown.
            canAsk_ = error.IsEmpty();
        }
        // Only the call that met the error gets here with canAsk_ false, as later ones return at
        // the top. So the notice stands once in a section, and it counts as a finding.
        if (!canAsk_) AddLine(ZGetText("ROLL_MSG_REFERENZEN_UNGEPRUEFT"));
        else if (!known->second) AddLine(place.join(u" / "_s));
    }
    bool HasLines() const { return hasLines_; }

private:
    void AddLine(const QString &line) {
        report_.AddLine(line);
        hasLines_ = true;
    }

    Z_Report &report_;
    const Knows knows_;
    std::map<std::pair<QString, QString>, bool> known_;
    // hasLines_ leaves the heading out, which is why the report itself can't be asked whether
    // anything was found.
    bool canAsk_ = true, hasLines_ = false;
};

// A profile number beside an empty record id.
struct Profilnummer {
    // Rails stand in the order of areas and rails, left beside right.
    size_t rank;
    QStringList place;
    QString nummer;
};

// Needs a reference whose kurzbez is set, which GetProfilnummern sees to. The number is trimmed
// here, so blanks alone count as empty in Section::Check.
Profilnummer Describe(const Reference &reference) {
    static constexpr std::string_view areas[]{"ROLL_AUSSENBEREICH", "ROLL_PFOSTENBEREICH", "ROLL_KOPPLUNGSBEREICH"};
    static constexpr std::string_view rails[]{"ROLL_FUEHRUNGSLEISTE", "ROLL_ZUSATZLEISTE", "ROLL_AUFSATZLEISTE"};
    const auto &[area, rail, side] = reference.placeKeys;
    const QString nummer = reference.kurzbez->trimmed();
    // Without an area it is no rail. It shares rank 0 with the first rail, and the stable sort
    // leaves the two in the order in which they were visited.
    if (!area) return {0, {Benannt(reference.elementKey, reference.element)}, nummer};
    // Behind the rails of the guides stand the profiles of the top connections.
    if (reference.elementKey) return {99, {Benannt("ROLL_ANSCHLUSSOBEN", reference.element), ZGetText(area)}, nummer};

    // Parts that the reference doesn't have are left out, so no stray hyphens appear.
    QStringList texts;
    for (const char *key : {reference.section, area, rail, side})
        if (key) texts << ZGetText(key);
    const auto placeOf = [](const auto &keys, const char *key) {
        return size_t(std::ranges::find(keys, key) - std::begin(keys));
    };
    // ROLL_PFOSTENBEREICH with ROLL_ZUSATZLEISTE gives 1 * 3 + 1 = 4, and the last listed pair 2 *
    // 3 + 2 = 8. A key that isn't listed counts as 3, so even two of them give 12 and stay below
    // the 99 of the top connections. The side takes no part.
    return {placeOf(areas, area) * std::size(rails) + placeOf(rails, rail), {texts.join(u'-')}, nummer};
}

template <class System> std::vector<Profilnummer> GetProfilnummern(System &system) {
    std::vector<Profilnummer> nummern;
    ForEachReference(system, [&](const Reference &reference) {
        const bool isRail = reference.placeKeys[0];
        // References with an area count only if their target is None; those without an area count
        // whenever they have a kurzbez.
        if (reference.kurzbez && (!isRail || reference.target == Reference::None)) nummern.push_back(Describe(reference));
    });
    // Has to be stable: left and right have the same rank and would otherwise change places at
    // will.
    std::ranges::stable_sort(nummern, {}, &Profilnummer::rank);
    return nummern;
}

class Check {
public:
    // The operating systems are loaded once for two uses, their articles and their profile
    // numbers. The manufacturers only serve to name places.
    explicit Check(IWorkSpace &workspace)
        : workspace_{workspace}, hersteller_{Load<Z_Sarvell_Hersteller>()}, bedien_{Load<Z_Sarvel_BedienSystem>()} {}

    // Writes the articles first, then one section for each of the two materials. Systems are
    // loaded once and filtered by material in each pass.
    bool Run(Z_Report &report) {
        bool found = CheckArtikel(report);
        const auto kasten = Load<Z_Sarvel_KastenSystem>();
        const auto panzer = Load<Z_Sarvel_PanzerSystem>();
        const auto rollladen = Load<Z_Sarvel_RollladenSystem>();
        for (const auto &[materialbezug, captionKey] :
             {std::pair{1, "ROLL_ALUPLUSPROFILE_REFERENZEN"}, {2, "ROLL_KUNSTSTOFFPROFILE_REFERENZEN"}}) {
            // Dereferenced unchecked, so there has to be a selector for both 1 and 2.
            const ProfilAuswaehler &profile = *GetProfilAuswaehler(materialbezug);
            Section section{report, captionKey, [&](const QString &gruppe, const QString &nummer, Z_Error &error) {
                                return profile.CheckProfil(gruppe, nummer, &error);
                            }};
            CheckProfile(section, *kasten, materialbezug, "ROLL_KASTENSYSTEM");
            CheckProfile(section, *panzer, materialbezug, "ROLL_PANZERSYSTEM");
            CheckProfile(section, *bedien_, materialbezug, "ROLL_BEDIENSYSTEM");
            CheckProfile(section, *rollladen, materialbezug, "ROLL_ROLLLADENSYSTEM");
            found |= section.HasLines();
        }
        return found;
    }

private:
    template <class T> std::unique_ptr<typename T::Liste> Load() const { return workspace_.LoadObjects(T{}); }

    bool CheckArtikel(Z_Report &report) {
        // Only the returned bool counts; name, price and waste rate are filled because the call
        // wants them, and then dropped.
        Section section{report, "ROLL_ARTIKEL_REFERENZEN", [](const QString &, const QString &nummer, Z_Error &error) {
                            QString kurzbezeichnung;
                            Z_Currency ekpreis;
                            double verschnittsatz = 0.0;
                            return Z_Sarvelin_AuswaehlerZBS::GetInstance()->FillBasisartikel(nummer, kurzbezeichnung, ekpreis,
                                                                                             verschnittsatz, &error);
                        }};
        // Articles have no group, so the key's first half stays empty. The place is taken by value
        // because the article number is appended to it.
        const auto check = [&](const QString &nummer, QStringList place) {
            section.Check({}, nummer.trimmed(), place << Benannt("MAT_ARTIKELNUMMER", nummer));
        };
        const auto leisten = Load<Z_Sarvel_RollladenleistenHolz>();
        for (const auto &leiste : *leisten) check(leiste.GetArtikelnummer(), GetPlace(leiste, "ROLL_ROLLLADENLEISTE_HOLZ"));
        const auto checkSystem = [&](const Z_Sarvel_BedienSystem &system) {
            for (const Z_Bedienung &bedienung : system.GetBedienungListe())
                for (const Z_BedienArtikel &artikel : bedienung.artikelliste)
                    check(artikel.artnr, GetPlace(system, "ROLL_BEDIENSYSTEM") << Benannt("ROLL_BEDIENUNG", bedienung.kurzbez));
        };
        // Guarded one by one, so a damaged system costs only its own remaining articles. Lines
        // already written for it stay.
        for (const auto &system : *bedien_) ZLeaveOutDamaged([&] { checkSystem(system); });
        return section.HasLines();
    }

    // Checks the systems of one material; one that has neither 1 nor 2 is checked in no section. A
    // line reads from manufacturer and system through the place of the profile to its group and
    // number.
    template <class Liste> void CheckProfile(Section &section, Liste &systeme, int materialbezug, const char *systemKey) {
        const auto check = [&](auto &system) {
            const QString gruppe = system.GetProfilgruppe().trimmed();
            for (const Profilnummer &profil : GetProfilnummern(system))
                section.Check(gruppe, profil.nummer,
                              GetPlace(system, systemKey)
                                  << profil.place << Benannt("ZST_PROFILGRUPPE", gruppe) << Benannt("ZST_PROFIL", profil.nummer));
        };
        for (auto &system : systeme)
            if (system.GetMaterialbezug() == materialbezug) ZLeaveOutDamaged([&] { check(system); });
    }

    // The manufacturer, if there is one, and the object.
    template <class T> QStringList GetPlace(const T &object, const char *key) {
        QStringList place;
        if (const auto *const owner = hersteller_->FindByZid(object.GetHersteller()))
            place << Benannt("ROLL_HERSTELLER", owner->GetKurzbez());
        return place << Benannt(key, object.GetKurzbez());
    }

    // Has to stay the first member: members are initialised in the order of their declaration, and
    // both lists load through it.
    IWorkSpace &workspace_;
    const std::unique_ptr<Z_Sarvell_HerstellerListe> hersteller_;
    const std::unique_ptr<Z_Sarvel_BedienSystemListe> bedien_;
};

} // namespace

// While the check runs, errors go to a log of its own, not to the caller's handler. They come back
// as lines of the report, and make the result true even if every number that could be checked is
// known.
bool FindInvalidReferences(IWorkSpace &workspace, Z_Report &report) {
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    const bool found = Check{workspace}.Run(report);
    if (!log.HasErrors()) return found;
    // What could not be read stands at the end, once for all sections.
    report.AddNewLine();
    report.AddLine(ZGetText("ROLL_REFERENZEN_NICHT_GEPRUEFT"), Z_ReportEntry::Ueberschrift);
    QStringList texts;
    for (const auto &line : log.GetLines()) texts << line.text;
    // Operating systems are read for articles and again for profiles, so one damaged record can
    // log the same text twice. The first of each stays, in its order.
    texts.removeDuplicates();
    for (const QString &text : std::as_const(texts)) report.AddLine(text);
    return true;
}
