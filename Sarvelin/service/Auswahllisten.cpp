// What other modules let their users choose from: manufacturers, roller-shutter systems and rails.
#include "Sarvelin/service/Konstruktionsservices.h"
#include "Sarvelin/service/Stammdaten.h"
#include "Sarvelin/service/ZSarvelinService.h"

#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"

using namespace Fields;

namespace {

// Whether a system's data can be used where profiles of that kind of material are.
bool FitsMaterial(const Z_Sarvel_RollladenSystem &system, const QString &materialart) {
    // Worked through by value: 0 fits "P" and "U", 1 fits "P" but neither "U", "K" nor "A", and 2
    // fits "K" and "A" alone. For "K" and "A" the guide data must also not refer to slats,
    // whatever the value is.
    const int bezug = system.GetMaterialbezug();
    if (materialart == u"P") return bezug != 2;
    if (materialart == u"U") return bezug == 0;
    if (materialart == u"K" || materialart == u"A")
        return bezug != 1 && system.GetFuehrungsDaten().GetMaterialbezug() != Z_FuehrungsDaten::Leisten;
    // An unknown or missing material fits no system. The asker then gets an empty list with both
    // flags true, not a failure.
    return false;
}

// A failure is part of this answer: askers tell it by the second flag.
template <class Elements, class Table, class Condition = decltype(every)>
Answer AnswerAuswahl(const Elements &load, const Table &table, ServiceContext &context, const Condition &condition = every) {
    try {
        // The caller hands over a function and not a finished list, so that loading happens inside
        // the try block and an error there becomes an answer as well.
        const auto liste = load();
        Answer answer = AnswerWith(true, true);
        AddRecords(answer->AddList(u"liste_auswahl"_s), u"auswahl"_s, *liste, table, context, condition);
        return answer;
    } catch (...) {
        ZReportException();
        return AnswerWith(false, false);
    }
}

} // namespace

Answer ZSarvelinService::FillListeHersteller(ServiceContext &context) {
    // The only column is the short name, but it goes out as "hersteller", the key under which
    // other requests take it as an argument.
    constexpr std::tuple auswahl{Field{u"hersteller", &Z_Sarvell_Hersteller::kurzbez}};
    return AnswerAuswahl([&] { return context.GetWorkSpace().LoadObjects(Z_Sarvell_Hersteller{}, "KURZBEZEICHNUNG"); }, auswahl,
                         context);
}

Answer ZSarvelinService::FillTaListeHersteller(ServiceContext &context) { return FillListeHersteller(context); }

Answer ZSarvelinService::FillListeRollladensysteme(ServiceContext &context) {
    using System = Z_Sarvel_RollladenSystem;
    constexpr std::tuple auswahl{Field{u"hersteller",
                                       [](const System &system, ServiceContext &c) {
                                           // A system whose manufacturer is not found stays in the
                                           // list with an empty name, so the number of records
                                           // does not depend on it.
                                           const auto *const hersteller = c.Find<Z_Sarvell_Hersteller>(system.GetHersteller());
                                           return hersteller ? hersteller->GetKurzbez() : QString{};
                                       }},
                                 Field{u"rollladensystem", &System::kurzbez}, bezeichnung, aktiv, drucktext};
    const QString materialart = context.Arg(u"materialart");
    const auto load = [&] {
        // The result is dropped; the call stands before the rows because the first column looks up
        // a manufacturer for each of them.
        context.FindAll(Z_Sarvell_Hersteller{});
        return context.GetWorkSpace().LoadObjects(System{});
    };
    // The condition holds references to locals of this method. That is enough, since the list is
    // loaded, filtered and written before AnswerAuswahl returns.
    return AnswerAuswahl(load, auswahl, context, [&](const System &system) { return FitsMaterial(system, materialart); });
}

// The rails that a roller shutter can have: wooden slats, or profiles of the manufacturer.
Answer S23_F1Rollladenprofil(ServiceContext &context) {
    constexpr std::tuple profil{kurzbez, bezeichnung, drucktext};
    constexpr const char *sortColumn = "KURZBEZEICHNUNG";
    Answer answer = CreateAnswer();
    // Added before anything is loaded, so the answer has a list even when no rail passes the
    // filter.
    auto &liste = answer->AddList(u"profilliste"_s);
    // A generic lambda, because the two loads yield lists of different classes. Both go through
    // the same fields and the same filter for active objects, so a class used here must have all
    // of them.
    const auto add = [&](const auto &objects) { AddRecords(liste, u"profil"_s, *objects, profil, context, isAktiv); };
    // Slats are read only for this one value; all others lead to the manufacturer's profiles of
    // kind 1, which is "R" among the letters.
    if (context.Arg(u"matartprofil", 0) == Z_FuehrungsDaten::Leisten)
        add(context.GetWorkSpace().LoadObjects(Z_Sarvel_RollladenleistenHolz{}, sortColumn));
    else add(context.LoadOwn(Z_Uc_Profile::Key(1, {}), sortColumn));
    return answer;
}
