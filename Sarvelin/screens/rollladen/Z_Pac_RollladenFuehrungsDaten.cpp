/*
 * Builds the table of inputs for the guides when the program starts and hands it to the view.
 * AddBereich combines the ids in seiten with the roles in rollen and writes the rows of one area,
 * with one or two sides. A row finds its member through Daten::Seiten with the same index that
 * chose its id, so both must keep one order of sides.
 */
#include "Sarvelin/screens/rollladen/Z_Pac_RollladenFuehrungsDaten.h"

#include "Sarvelin/screens/Fields.h"
#include "Sarvelin/screens/Picks.h"

using namespace Panels;

namespace {

using Daten = Z_FuehrungsDaten;
using Lines = std::vector<Panel<Daten>::Item>;

// The picks of one side: its rails in the order of the table below, and its accessory.
struct Seite {
    // Ids of widgets, which need not be consecutive: the second side has 24, 25 and 27 for its
    // rails and 26 for its accessory.
    std::array<int, 3> leisten;
    int zubehoer;
};
// As Z_FuehrungsDaten::Seiten.
constexpr std::array<Seite, 5> seiten{
    {{{13, 14, 15}, 16}, {{24, 25, 27}, 26}, {{30, 31, 32}, 33}, {{44, 45, 46}, 47}, {{49, 50, 51}, 52}}};

struct Rolle {
    const char *captionKey, *sketch;
    Z_Leiste Z_FuehrungsSeite::*leiste;
};
// The index here is also the index into Seite::leisten. For side 1 and role 2 this gives id 27 and
// the member aufsatzleiste.
constexpr std::array<Rolle, 3> rollen{
    {{"ROLL_FUEHRUNGSLEISTE", "ROLL_ROLLLADENSYSTEM_FUEHRUNGSLEISTE", &Z_FuehrungsSeite::fuehrungsleiste},
     {"ROLL_ZUSATZLEISTE", "ROLL_ROLLLADENSYSTEM_ZUSATZLEISTE", &Z_FuehrungsSeite::zusatzleiste},
     {"ROLL_AUFSATZLEISTE", "ROLL_ROLLLADENSYSTEM_AUFSATZLEISTE", &Z_FuehrungsSeite::aufsatzleiste}}};

// An area with one side, or with two beside each other.
void AddBereich(Lines &lines, const char *captionKey, size_t first, size_t last) {
    // Only the first of a row names it.
    const auto add = [&](const char *key, auto line) {
        for (size_t seite = first; seite <= last; ++seite) {
            PanelItem item = line(seite, seite == first ? key : "");
            // With sides 1 to 2, side 1 starts the row with the caption and side 2 follows beside
            // it without one. With 0 to 0 the loop runs once and nothing stands beside.
            item.beside = seite > first;
            lines.push_back(std::move(item));
        }
    };
    lines.push_back(group(captionKey));
    if (last > first) lines.push_back(heads({"ROLL_LINKS", "ROLL_RECHTS"}));
    for (size_t i = 0; i < rollen.size(); ++i)
        add(rollen[i].captionKey, [&](size_t seite, const char *key) {
            // Captured by value, because the items keep the accessor long after this loop has
            // ended.
            const auto member = [ seite, i ](auto &daten) -> auto & { return Daten::Seiten(daten)[seite]->*rollen[i].leiste; };
            return leiste<Daten>(seiten[seite].leisten[i], key, member, sketch(rollen[i].sketch));
        });
    add("ROLL_ZUBEHOER", [&](size_t seite, const char *key) {
        const auto member = [seite](auto &daten) -> auto & { return Daten::Seiten(daten)[seite]->zubehoer; };
        return Panel<Daten>::Item{pick(seiten[seite].zubehoer, key, member, basisartikel())};
    });
}

Lines MakeLines() {
    Lines lines{
        group("ROLL_ALLGEMEIN"),
        combo(12, "ROLL_MATERIALBEZUGFUEHRUNGEN", &Daten::materialbezug, choice(Auswahl::materialbezugFuehrungen)),
        edit(7, "ROLL_PANZERLUFT", &Daten::panzerluft, millimetre(), sketch("ROLL_ROLLLADENSYSTEM_PANZERLUFT")),
        edit(8, "ROLL_MIN_LICHTE", &Daten::minlichte, millimetre(), sketch("ROLL_ROLLLADENSYSTEM_MIN_LICHTE")),
        edit(10, "ROLL_MIN_SICHTBREITE", &Daten::minsichtbreite, millimetre(), sketch("ROLL_ROLLLADENSYSTEM_MIN_SICHTBREITE"))};
    const auto addAusrichtung = [&](int id, Z_FuehrungsBereich Daten::*bereich, Auswahl::Liste liste) {
        const auto member = [bereich](auto &daten) -> auto & { return (daten.*bereich).ausrichtungeinzelleiste; };
        lines.push_back(combo(id, "ROLL_AUSRICHTUNG_EINZELLEISTE", member, choice(liste)));
    };
    // Only at a coupling a single rail can be flush outside.
    constexpr Auswahl::Liste alle = Auswahl::ausrichtungeinzelleiste;
    AddBereich(lines, "ROLL_AUSSENBEREICH", 0, 0);
    lines.push_back(column());
    AddBereich(lines, "ROLL_PFOSTENBEREICH", 1, 2);
    // Takes the first two alignments of the list, so the order in Auswahl decides what a post
    // offers.
    addAusrichtung(35, &Daten::pfostenbereich, alle.first(2));
    AddBereich(lines, "ROLL_KOPPLUNGSBEREICH", 3, 4);
    addAusrichtung(48, &Daten::kopplungsbereich, alle);
    return lines;
}

const Panel<Daten> panel{"ROLLLADENSYSTEM_LEISTEN", MakeLines()};

std::vector<int> GetLeisten() {
    std::vector<int> leisten;
    for (const Seite &seite : seiten) leisten.insert(leisten.end(), seite.leisten.begin(), seite.leisten.end());
    return leisten;
}

} // namespace

// The 12 is the id of the material combo in MakeLines and must change with it. GetLeisten adds the
// 15 rail picks, three for each of five sides, without the accessories.
Z_Pac_View_RollladenFuehrungsDaten::Z_Pac_View_RollladenFuehrungsDaten(Model &model)
    : LeistenView{model, panel, {}, 12, GetLeisten()} {}

// Messages without RESET_SYS leave the page as it is. ModelToView runs last, so that the page ends
// up showing the values of the model.
void Z_Pac_View_RollladenFuehrungsDaten::Update(const IMvcMsg &message) {
    if (!message.Find(u"RESET_SYS"_s)) return;
    FillMaterialbezug();
    ModelToView();
}
