// Single facts of the master data: designations, print texts, material references, manufacturers of a profile.
#include "Sarvelin/service/Kennungen.h"
#include "Sarvelin/service/Stammdaten.h"
#include "Sarvelin/service/ZSarvelinService.h"

#include "Sarvelin/model/Z_Sarvel_AusfGruppe.h"
#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"

using namespace Fields;

namespace {

// What these answers tell of an object, whatever its table is.
struct Objekttexte {
    QString bezeichnung;
    // Points into the object that the texts were taken from, so it is good only as long as the
    // context holds that object. TextsOf sets it whenever there is an object.
    const Z_MultiLanguageText *drucktext = nullptr;
};

template <class T> std::optional<Objekttexte> TextsOf(const T *object) {
    if (!object) return {};
    return Objekttexte{object->GetBezeichnung(), &object->GetDrucktext()};
}

// An unknown code and an unknown short name give the same empty result, so the callers can go on
// and try the code as that of a variant or profile.
std::optional<Objekttexte> FindSystem(const QString &kennung, const QString &kurzbez, ServiceContext &context) {
    if (kennung == u"RS") return TextsOf(context.FindByKurzbez<Z_Sarvel_RollladenSystem>(kurzbez));
    if (kennung == u"KS") return TextsOf(context.FindByKurzbez<Z_Sarvel_KastenSystem>(kurzbez));
    if (kennung == u"PS") return TextsOf(context.FindByKurzbez<Z_Sarvel_PanzerSystem>(kurzbez));
    if (kennung == u"BS") return TextsOf(context.FindByKurzbez<Z_Sarvel_BedienSystem>(kurzbez));
    return {};
}

// Goes from the table and number to the variant and from there to its palette; a miss on the way
// gives no texts. The number is used as the request has it: "7" is not padded to "0007" as
// ArgAusfNr would do.
std::optional<Objekttexte> FindPalette(std::optional<int> tabelle, const QString &ausfnr, ServiceContext &context) {
    if (!tabelle) return {};
    return TextsOf(FindPalette(FindAusfuehrung(*tabelle, ausfnr, context), context));
}

// The success flag is written in both cases, the reference only for a system that was found. T has
// to be named by the caller, as no parameter tells it.
template <class T, class Source> Answer AnswerMaterialbezug(const Source &source, ServiceContext &context) {
    Answer answer = CreateAnswer();
    const T *const system = context.FindByKurzbez<T>(context.Arg(u"kurzbez"));
    if (system) answer->Add(u"materialbezug"_s, source(*system));
    answer->Add(u"call_return"_s, system != nullptr);
    return answer;
}

constexpr auto getMaterialbezug = [](const auto &object) { return object.GetMaterialbezug(); };

} // namespace

Answer ZSarvelinService::FillBezeichnung(ServiceContext &context) {
    const QString kennung = context.Arg(u"kennung"), kurzbez = context.Arg(u"kurzbez");
    auto texte = FindSystem(kennung, kurzbez, context);
    // End bars have no code here.
    if (!texte) texte = FindPalette(GetWert(std::span{tabelleNachAusfuehrung}.first(3), kennung), kurzbez, context);

    Answer answer = CreateAnswer();
    // When nothing is found the answer stays empty, without even "call_return"; FillDrucktext
    // instead writes the flag as false.
    if (!texte) return answer;
    answer->Add(u"bezeichnung"_s, texte->bezeichnung);
    answer->Add(u"call_return"_s, true);
    return answer;
}

Answer ZSarvelinService::FillDrucktext(ServiceContext &context) {
    const QString kennung = context.Arg(u"kennung"), kurzbez = context.Arg(u"kurzbez");
    auto texte = FindSystem(kennung, kurzbez, context);
    // For "AF" the argument "kurzbez" holds the variant number and "profilart" picks its table.
    // This and the profile branch below replace what FindSystem gave, even when they find nothing.
    if (kennung == u"AF") texte = FindPalette(GetWert(tabelleNachProfil, context.Arg(u"profilart")), kurzbez, context);
    else if (const auto profilart = GetWert(profilartNachProfil, kennung))
        texte = TextsOf(FindProfil(*profilart, kurzbez, context));

    // The request's language wins; a missing or empty one falls back to that of the system.
    const QString &sprache = context.GetSprache2().isEmpty() ? context.GetSprache() : context.GetSprache2();
    Answer answer = CreateAnswer();
    answer->Add(u"drucktext"_s, texte ? texte->drucktext->GetText(sprache) : QString{});
    answer->Add(u"call_return"_s, texte.has_value());
    return answer;
}

Answer ZSarvelinService::FillAusfBezeichnung(ServiceContext &context) {
    // A kind that the table doesn't know becomes table 0, and the look-up goes on with that.
    const int tabelle = GetWert(tabelleNachProfilart, context.Arg(u"profilart")).value_or(0);
    // The qualified name picks the function from Stammdaten.h, which takes a variant, not the one
    // above that takes a table number. Here the variant number is padded to four characters first.
    const auto *const palette = ::FindPalette(FindAusfuehrung(tabelle, context.ArgAusfNr(), context), context);

    Answer answer = CreateAnswer();
    if (!palette) return answer;
    AddFields(answer->AddRecord(u"ausfuehrung"_s), *palette, std::tuple{kurzbez, bezeichnung}, context);
    answer->Add(u"call_return"_s, true);
    return answer;
}

// Old position files name no manufacturer: their variants are those of the one that stands in for unknown ones.
Answer ZSarvelinService::FillOldAusfGruppe(ServiceContext &context) {
    const auto tabelle = GetWert(tabelleNachAusfuehrung, context.Arg(u"kennung"));
    // The key gets this manufacturer's id directly and goes to Find: FindByKurzbez or FindOwn
    // would put in the manufacturer from the request.
    const auto *const hersteller = context.GetErsatzhersteller();
    const auto *const ausfuehrung =
        tabelle && hersteller ? context.Find(Z_Uc_Ausfuehrungstabellen::Key(hersteller->GetZid(), *tabelle, context.ArgAusfNr()))
                              : nullptr;
    const auto *const gruppe = ausfuehrung ? context.Find<Z_Sarvel_AusfGruppe>(ausfuehrung->GetAusfGruppe()) : nullptr;

    Answer answer = CreateAnswer();
    if (gruppe) answer->Add(u"ausfgrp"_s, gruppe->GetKurzbez());
    answer->Add(u"call_return"_s, gruppe != nullptr);
    return answer;
}

Answer ZSarvelinService::FillMaterialbezugKastensystem(ServiceContext &context) {
    return AnswerMaterialbezug<Z_Sarvel_KastenSystem>(getMaterialbezug, context);
}

Answer ZSarvelinService::FillMaterialbezugPanzersystem(ServiceContext &context) {
    return AnswerMaterialbezug<Z_Sarvel_PanzerSystem>(getMaterialbezug, context);
}

// That of the system's guides, not its own.
Answer ZSarvelinService::FillMaterialbezugFuehrungsdaten(ServiceContext &context) {
    return AnswerMaterialbezug<Z_Sarvel_RollladenSystem>(
        [](const Z_Sarvel_RollladenSystem &system) { return system.GetFuehrungsDaten().GetMaterialbezug(); }, context);
}

// The short names stand in the list by themselves, once for each profile.
Answer ZSarvelinService::FillHerstellerByProfilnr(ServiceContext &context) {
    // Searched outside FindOwn, which would keep to one manufacturer, while here the manufacturers
    // are what is asked for. A missing "profilart" is passed as -1, since 0 is a value that a
    // request can send.
    const auto profile =
        Z_Uc_Profile{&context.GetWorkSpace()}.GetProfilListe(context.Arg(u"profilart", -1), context.Arg(u"kurzbez"));
    Answer answer = CreateAnswer();
    auto &liste = answer->AddList(u"liste_auswahl"_s);
    context.FindAllOf<Z_Sarvell_Hersteller>(*profile, &Z_Sarvel_ProfileAllg::GetHersteller);
    for (const auto &profil : *profile)
        if (const auto *const hersteller = context.Find<Z_Sarvell_Hersteller>(profil.GetHersteller()))
            liste.AddItem(std::make_unique<Z_ExchangeValue>(u"hersteller"_s, hersteller->GetKurzbez()));
    // Judged by the names written, not by the profiles: if profiles match but none of their
    // manufacturers is found, this is false.
    answer->Add(u"call_return"_s, liste.GetCount() > 0);
    return answer;
}
