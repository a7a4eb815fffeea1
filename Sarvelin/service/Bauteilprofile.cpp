// The profiles that make up a box or a curtain, each with how it is used there.
#include "Sarvelin/service/Konstruktionsservices.h"
#include "Sarvelin/service/ProfilRecord.h"

#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/usecases/SystemUseCase.h"

namespace {

// The name of an entry's record by its kind; entries of other kinds are left out.
struct Eintragsart {
    int profilart;
    Literal name;
};

// Kastenprofile and Panzerprofile are never instantiated: AnswerProfile takes them as its
// parameter Kind and reads their static members. A further kind has to offer the same names, among
// them an own and a foreign version of both the entry kinds and the usage fields.
struct Kastenprofile {
    using System = Z_Sarvel_KastenSystem;
    static constexpr Literal system = u"kastensystem", bauteil = u"kasten", liste = u"kastenprofilliste";
    static auto &GetProfile(const Z_Kasten &kasten) { return kasten.kastenprofilliste; }
    // The shared template asks both kinds for a formula. For a box it is empty, so the record of
    // an additional profile there has an empty "formula" field.
    static QString GetFormel(const Z_KastenProfil &) { return {}; }

    static constexpr Eintragsart eigene[]{{2, u"kastenprofil"}, {4, u"zusatzprofil"}};
    // Foreign entries have numbers of their own: 7 goes out under the same record name as the own
    // kind 2, so the asker does not see the difference by name.
    static constexpr Eintragsart fremde[]{{7, u"kastenprofil"}, {6, u"profilbaugruppe"}};
    // clang-format off
    static constexpr std::tuple verwendungEigener{
        Field{u"verwendung", &Z_KastenProfil::verwendung},
        Field{u"anzahl", &Z_KastenProfil::anzahl},
        Field{u"laengenkorrektur", &Z_KastenProfil::laengenkorrektur},
        Field{u"bedienkz", &Z_KastenProfil::bedienkz},
        Field{u"durchgehendbeiteilung", &Z_KastenProfil::durchgehendbeiteilung},
        Field{u"ausfblende", &Z_KastenProfil::ausfblende}};
    // clang-format on
    static constexpr auto &verwendungFremder = verwendungEigener;
};

struct Panzerprofile {
    using System = Z_Sarvel_PanzerSystem;
    static constexpr Literal system = u"panzersystem", bauteil = u"panzer", liste = u"panzerprofilliste";
    static auto &GetProfile(const Z_Panzer &panzer) { return panzer.panzerprofilliste; }
    static QString GetFormel(const Z_PanzerProfil &profil) { return profil.formel; }

    static constexpr Eintragsart eigene[]{{3, u"panzerprofil"}, {4, u"zusatzprofil"}, {5, u"verstaerkung"}};
    // The numbers of a curtain's entries mean the same in both cases, so one table serves both.
    static constexpr auto &fremde = eigene;
    static constexpr Field verwendung{u"verwendung", &Z_PanzerProfil::verwendung};
    static constexpr Field laengenkorrektur{u"laengenkorrektur", &Z_PanzerProfil::laengenkorrektur};
    // The record of an own profile has the formula already.
    static constexpr std::tuple verwendungEigener{verwendung, laengenkorrektur};
    // Foreign profiles do not pass through BuildProfilRecord, which writes the formula of own
    // ones, so it has to be among the fields here.
    static constexpr std::tuple verwendungFremder{verwendung, Field{u"formel", &Z_PanzerProfil::formel}, laengenkorrektur};
};

// A list for every box or curtain of that short name. Of a sibling module's profiles only the short name is known.
template <class Kind> Answer AnswerProfile(ServiceContext &context) {
    Answer answer = CreateAnswer();
    const auto *const system = context.FindByKurzbez<typename Kind::System>(context.Arg(QString{Kind::system}));
    if (!system) return answer;
    // Decided once for the whole system: its entries are either all treated as own or all as
    // foreign.
    const bool fremd = HasProfilgruppe(system->GetMaterialbezug());
    // Both branches need one common type; the explicit span lets the two tables differ in length.
    const std::span<const Eintragsart> arten = fremd ? std::span<const Eintragsart>{Kind::fremde} : Kind::eigene;
    const QString kurzbez = context.Arg(QString{Kind::bauteil});
    for (const auto &bauteil : system->datenblob.Get()) {
        if (bauteil.kurzbez != kurzbez) continue;
        auto &liste = answer->AddList(Kind::liste);
        for (const auto &profil : Kind::GetProfile(bauteil)) {
            // The kind both filters and names the record: an entry of kind 5 becomes
            // "verstaerkung" in a curtain of own profiles and is skipped in a box.
            const auto art = std::ranges::find(arten, profil.profilart, &Eintragsart::profilart);
            if (art == arten.end()) continue;
            auto &record = liste.AddRecord(art->name);
            if (fremd) {
                AddFound(record, profil.kurzbez);
                AddFields(record, profil, Kind::verwendungFremder, context);
            } else {
                // An own profile is looked up by its id, which brings its master data along. If it
                // has been written before, the record is short, but the usage fields below still
                // follow, since they belong to the entry and not to the profile.
                BuildProfilRecord(record, profil.profilart, profil.profil, Kind::GetFormel(profil), context);
                AddFields(record, profil, Kind::verwendungEigener, context);
            }
        }
    }
    return answer;
}

} // namespace

Answer S7_KastenprofileKasten(ServiceContext &context) { return AnswerProfile<Kastenprofile>(context); }
Answer S8_PanzerprofileKasten(ServiceContext &context) { return AnswerProfile<Panzerprofile>(context); }
