/*
 * Holds the table of the kinds of data and the functions that work by it. A kind with objects
 * carries pointers to Load, LoadOne and Visit for its class, so that callers handle plain
 * IStorable objects and need not know their types. Rows hang under each other by number, which
 * gives the trees in the dialogs. Keys are written with the codes of the table and looked up in it
 * again.
 */
#include "Sarvelin/jobs/Textarten.h"

#include "Sarvelin/model/Z_Sarvel_AusfPalette.h"
#include "Sarvelin/model/Z_Sarvel_BedienSystem.h"
#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_PanzerSystem.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"
#include "Sarvelin/model/Z_Sarvell_Hersteller.h"

namespace {

template <class T> Textart::Objekte Load(IWorkSpace &workspace, const Textart &art, Z_ID hersteller) {
    T key;
    if (hersteller.IsValid()) key.SetHersteller(hersteller);
    if constexpr (requires { key.profilart; }) key.SetProfilart(art.profilart);
    Textart::Objekte objekte;
    for (auto &objekt : workspace.LoadObjects(key)->TakeAll()) objekte.push_back(std::move(objekt));
    return objekte;
}
template <class T> std::unique_ptr<IStorable> LoadOne(IWorkSpace &workspace, Z_ID id) { return workspace.LoadObject<T>(id); }

// The lists of the parts that have print texts, in the order of their codes.
auto GetTeile(auto &) { return std::tuple{}; }
// The tuple holds references, so a visitor changes the parts in the system itself. Classes without
// an overload of their own get the empty tuple above.
auto GetTeile(Z_Sarvel_RollladenSystem &system) {
    return std::tie(system.GetAnschlussObenListe(), system.GetAnschlussUntenListe());
}
auto GetTeile(Z_Sarvel_KastenSystem &system) { return std::tie(system.GetKastenListe()); }
auto GetTeile(Z_Sarvel_PanzerSystem &system) { return std::tie(system.GetPanzerListe()); }
auto GetTeile(Z_Sarvel_BedienSystem &system) { return std::tie(system.GetBedienungListe()); }

template <class T> void Visit(IStorable &objekt, const std::function<void(const Texttraeger &)> &visit) {
    // The carrier lasts only for the call, but its print text lies in the object, so a visitor may
    // keep the address of that as long as the object lives.
    const auto visitOne = [&](int code, auto &o) { visit({code, o.GetKurzbez(), o.GetBezeichnung(), o.GetDrucktext()}); };
    // Holds only for objects of this kind; visit must come from the same row as the object.
    T &typed = static_cast<T &>(objekt);
    visitOne(0, typed);
    int code = 0;
    const auto visitAll = [&](auto &teile) {
        // Counted per list, not per part: in a roller shutter system without upper connections the
        // lower ones still have code 2, and with it "RU".
        ++code;
        for (auto &teil : teile) visitOne(code, teil);
    };
    std::apply([&](auto &...teile) { (visitAll(teile), ...); }, GetTeile(typed));
}

template <class T>
constexpr Textart Art(int art, int gehoertZu, const char *textKey, std::array<const char16_t *, 3> codes, int profilart = 0) {
    return {art, gehoertZu, textKey, codes, Load<T>, LoadOne<T>, Visit<T>, profilart};
}

// The place of a code in its row must fit the order in GetTeile. No code may occur twice, since
// reading takes the first match. The five profile kinds share one class and differ by their last
// number.
constexpr Textart arten[]{
    Art<Z_Sarvel_RollladenleistenHolz>(4, Textart::Wurzel, "ROLL_ROLLLADENLEISTEN_HOLZ", {u"RH"}),
    {Textart::Alle, Textart::Wurzel, "ROLL_HERSTELLER"},
    {Textart::Hersteller, Textart::Alle, ""},
    Art<Z_Sarvel_AusfPalette>(2, Textart::Hersteller, "ROLL_AUSFUEHRUNGSPALETTEN", {u"AF"}),
    {Textart::Profildaten, Textart::Hersteller, "ROLL_PROFILDATEN"},
    Art<Z_Sarvel_ProfileAllg>(5, Textart::Profildaten, "ROLL_ROLLLADENPROFILE", {u"RP"}, 1),
    Art<Z_Sarvel_ProfileAllg>(6, Textart::Profildaten, "ROLL_KASTENPROFILE", {u"KP"}, 2),
    Art<Z_Sarvel_ProfileAllg>(7, Textart::Profildaten, "ROLL_PANZERPROFILE", {u"PP"}, 3),
    Art<Z_Sarvel_ProfileAllg>(8, Textart::Profildaten, "ROLL_ZUSATZPROFILE", {u"ZP"}, 4),
    Art<Z_Sarvel_ProfileAllg>(9, Textart::Profildaten, "ROLL_VERSTAERKUNGEN", {u"VP"}, 5),
    {10, Textart::Hersteller, "ROLL_SYSTEMDATEN"},
    Art<Z_Sarvel_RollladenSystem>(11, 10, "ROLL_ROLLLADENSYSTEME", {u"RS", u"RO", u"RU"}),
    Art<Z_Sarvel_KastenSystem>(12, 10, "ROLL_KASTENSYSTEME", {u"KS", u"KK"}),
    Art<Z_Sarvel_PanzerSystem>(13, 10, "ROLL_PANZERSYSTEME", {u"PS", u"PA"}),
    Art<Z_Sarvel_BedienSystem>(14, 10, "ROLL_BEDIENSYSTEME", {u"BS", u"BB"}),
};

} // namespace

std::span<const Textart> GetTextarten() { return arten; }

Textart::Objekte Textart::LoadObjekte(IWorkSpace &workspace, const QString &hersteller) const {
    if (!load) return {};
    // Shared objects are loaded without a manufacturer, whatever name was passed.
    if (IsShared()) return load(workspace, *this, {});
    Z_Sarvell_Hersteller key;
    key.SetKurzbez(hersteller);
    const auto found = workspace.LoadObjects(key);
    Objekte objekte;
    for (const Z_Sarvell_Hersteller &einer : *found)
        std::ranges::move(load(workspace, *this, einer.GetZid()), std::back_inserter(objekte));
    return objekte;
}

std::optional<QString> Textschluessel::ToString() const {
    if (std::ranges::any_of(namen, [](const QString &name) { return name.contains(u'\\'); })) return {};
    return (QStringList{u"R"_s, QString::fromUtf16(art->codes[size_t(code)])} + namen).join(u'\\');
}

std::optional<Textschluessel> Textschluessel::FromString(const QString &text) {
    QStringList namen = text.split(u'\\');
    // Even an empty text splits into one piece, so there is a last one. A single backslash at the
    // end is forgiven.
    if (namen.last().isEmpty()) namen.removeLast();
    // How many names follow the code is not checked here; the imports do that, since it depends on
    // what they look for.
    if (namen.size() < 2) return {};
    for (const Textart &art : arten)
        for (int code = 0; code < int(art.codes.size()); ++code)
            if (art.codes[size_t(code)] && namen[1] == QStringView{art.codes[size_t(code)]})
                return Textschluessel{&art, code, namen.mid(2)};
    return {};
}
