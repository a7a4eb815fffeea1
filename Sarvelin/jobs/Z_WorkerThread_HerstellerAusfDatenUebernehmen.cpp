/*
 * Takes variant groups, palettes and table entries of a source manufacturer over to a target by
 * matching records on name or number instead of id. DoWork loads the source's records and passes
 * them one by one to Take, which finds the target's own record, then creates, changes or leaves
 * it. On the way Take fills counterparts_, from source id to target id, and TakeReferenzen reads
 * it to redirect what an entry names. Groups and palettes must therefore come before the entries,
 * and additional profiles before the other tables.
 */
#include "Sarvelin/jobs/Z_WorkerThread_HerstellerAusfDatenUebernehmen.h"

#include "Sarvelin/model/Ausfuehrungsart.h"
#include "Sarvelin/model/Auswahl.h"
#include "Sarvelin/model/Z_Sarvel_AusfGruppe.h"
#include "Sarvelin/model/Z_Sarvel_AusfPalette.h"
#include "Sarvelin/usecases/UpdateLoaded.h"
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"
#include "host/base/Z_Error.h"

namespace {

// By what a record is the same for two manufacturers.
template <class T> T MakeKey(Z_ID hersteller, const T &object) {
    auto key = OfHersteller<T>(hersteller);
    key.SetKurzbez(object.GetKurzbez());
    return key;
}
// Everybody has one colour-neutral palette, whose name is a text in the language of whoever made it.
Z_Sarvel_AusfPalette MakeKey(Z_ID hersteller, const Z_Sarvel_AusfPalette &palette) {
    auto key = OfHersteller<Z_Sarvel_AusfPalette>(hersteller);
    // A neutral palette is matched by its flag alone, so one with a different name at the target
    // still counts as the same.
    if (palette.GetKennungFarbneutral() == 1) key.SetKennungFarbneutral(1);
    else key.SetKurzbez(palette.GetKurzbez());
    return key;
}
Z_Sarvel_AusfTabelle MakeKey(Z_ID hersteller, const Z_Sarvel_AusfTabelle &eintrag) {
    return Z_Uc_Ausfuehrungstabellen::Key(hersteller, eintrag.GetKennung(), eintrag.GetAusfNr());
}

template <class T> QString GetText(const T &object) { return object.GetKurzbez(); }
QString GetText(const Z_Sarvel_AusfTabelle &eintrag) { return ZGetText("ROLL_AUSFUEHRUNG") + u": "_s + eintrag.GetAusfNr(); }

} // namespace

bool Z_WorkerThread_HerstellerAusfDatenUebernehmen::DoWork() {
    using namespace Ausfuehrungsart;
    Z_Transaction transaction{workspace_};
    if (!transaction || !CheckOwner(workspace_, target_) || !CheckOwner(workspace_, auswahl_.source)) return false;

    const auto load = [&](const char *titelKey, bool chosen, auto key) {
        key.SetHersteller(auswahl_.source);
        return std::tuple{titelKey, chosen, workspace_.LoadObjects(key)};
    };
    const auto loadTabelle = [&](int kennung) {
        return load(Auswahl::GetKey(Auswahl::ausfuehrungsart, kennung), auswahl_.tabellen[size_t(kennung)],
                    Z_Uc_Ausfuehrungstabellen::Key(auswahl_.source, kennung));
    };
    // First what the entries of the variant tables name.
    const std::tuple teile{load("ROLL_AUSFUEHRUNGSGRUPPEN", auswahl_.gruppen, Z_Sarvel_AusfGruppe{}),
                           load("ROLL_AUSFUEHRUNGSPALETTEN", auswahl_.paletten, Z_Sarvel_AusfPalette{}),
                           loadTabelle(Zusatzprofile),
                           loadTabelle(Rollladenprofile),
                           loadTabelle(Kastenprofile),
                           loadTabelle(Panzerprofile),
                           loadTabelle(Panzerendstaebe)};
    const auto name = [this](Z_ID id) { return KurzbezOf(workspace_.LoadObject<Z_Sarvell_Hersteller>(id)); };
    ZGetActiveErrorHandler().AddHeadline(name(auswahl_.source) + u" → "_s + name(target_));
    // Only chosen parts count: with 4 groups chosen and 6 palettes not chosen, those two parts
    // give 4 steps, not 10.
    const int steps =
        std::apply([](const auto &...teil) { return ((std::get<1>(teil) ? std::get<2>(teil)->Anzahl() : 0) + ...); }, teile);
    int step = 0;
    const auto take = [&](const auto &teil) {
        const auto &[titelKey, chosen, liste] = teil;
        if (chosen) ZGetActiveErrorHandler().AddHeadline(ZGetText(titelKey));
        for (const auto &object : *liste) {
            // Parts that were not chosen go through Take as well. It writes nothing for them, but
            // notes which target record has the same key, so that chosen entries can refer to it.
            if (!Take(object, chosen)) return false;
            if (chosen) ReportProgress({}, ++step, steps);
        }
        return true;
    };
    // The fold runs from left to right, which gives the order that counterparts_ needs. The first
    // false ends it and skips the Commit; the result is reported only after a successful Commit.
    const bool isDone = std::apply([&](const auto &...teil) { return (take(teil) && ...); }, teile) && transaction.Commit();
    return isDone && result_.Report();
}

template <class T> bool Z_WorkerThread_HerstellerAusfDatenUebernehmen::Take(const T &object, bool chosen) {
    constexpr bool isGruppe = std::same_as<T, Z_Sarvel_AusfGruppe>, isEintrag = std::same_as<T, Z_Sarvel_AusfTabelle>;
    T key = MakeKey(target_, object);
    // Whoever names the target itself changes nothing, even if several of its records have one name.
    if (target_ == auswahl_.source) key.SetZid(object.GetZid());
    const auto own = workspace_.LoadObject(key);
    // Without a record at the target and without the wish to take it, there is no counterpart, and
    // references to it will find none.
    if (!own && !chosen) return true;
    const Z_ID id = own ? own->GetZid() : Z_ZidFactory::GetNewZid();
    // Noted before the returns below, so that a record left unchanged can still be named by later
    // entries.
    counterparts_.emplace(object.GetZid(), id);
    if (!chosen) return true;
    if (own && !auswahl_.ueberschreiben) return result_.AddUnchanged(), true;

    // An existing group keeps its other fields and gets only the description. Palettes and entries
    // are replaced by the source's record, under the target's id and manufacturer.
    T copy{isGruppe && own ? *own : object};
    copy.SetZid(id);
    copy.SetHersteller(target_);
    if constexpr (isGruppe) copy.SetBezeichnung(object.GetBezeichnung());
    // Must come before the comparison, or the source's ids would make an entry look changed
    // although it names the same things.
    if constexpr (isEintrag) TakeReferenzen(copy, own.get());
    if (own && copy == *own) return result_.AddUnchanged(), true;
    if (!(own ? workspace_.Update(copy) : workspace_.Insert(copy))) return false;
    if constexpr (isEintrag) {
        auto &tabellen = *UseCase<Z_Uc_Ausfuehrungstabellen>();
        // Runs only for a new entry and only after its insert, with the id it was stored under.
        if (!own && tabellen.IsTaken(copy) && !tabellen.CreateProfilAusfuehrungen(target_, id, copy.GetKennung())) return false;
    }
    own ? result_.AddChanged() : result_.AddCreated();
    QString line = GetText(copy) + u' ' + ZGetText(own ? "ROLL_MSG_AKTUALISIERT" : "ROLL_MSG_UEBERNOMMEN");
    // The log line tells when the source's entry had an additional profile but the target has no
    // counterpart for it and the copy goes without.
    if constexpr (isEintrag)
        if (object.GetAusfZusatzprofil().IsValid() && !copy.GetAusfZusatzprofil().IsValid())
            line += u", "_s + ZGetText("ROLL_MSG_OHNE_ZUSATZPROFIL");
    ZGetActiveErrorHandler().AddInfo(line);
    return true;
}

void Z_WorkerThread_HerstellerAusfDatenUebernehmen::TakeReferenzen(Z_Sarvel_AusfTabelle &eintrag,
                                                                   const Z_Sarvel_AusfTabelle *own) const {
    // Example: the source's entry names group 7, and the target's group of that name is 12, so the
    // map has 7 → 12 and the entry gets 12. Without a match the entry keeps what the target's own
    // one named, or names nothing if it is new.
    for (X_Id Z_Sarvel_AusfTabelle::*const column :
         {&Z_Sarvel_AusfTabelle::ausfgruppe, &Z_Sarvel_AusfTabelle::ausfprofil, &Z_Sarvel_AusfTabelle::ausfzusatzprofil}) {
        const Z_ID named = (eintrag.*column).Get();
        // What the source leaves open stays open in the copy, even where the target's own entry
        // named something.
        if (!named.IsValid()) continue;
        const auto found = counterparts_.find(named);
        if (found != counterparts_.end()) eintrag.*column = found->second;
        else eintrag.*column = own ? own->*column : X_Id{};
    }
}
