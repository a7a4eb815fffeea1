/*
 * Carries references between databases by name. On export, Begin opens an element, Add writes the
 * name of each record referred to, and End appends the lists; on import, Begin gathers the lists
 * and Resolve turns each reference into the id of a local record. Both directions share the table
 * of kinds and GetNameKey, so the keys written are the keys read. Records that belong to a
 * manufacturer are only looked for under the one resolved before them in the same element. What
 * can't be found is collected as text for the user.
 */
#include "Sarvelin/exchange/ExchangeReferences.h"

#include "Sarvelin/model/Tabellen.h"
#include "host/base/Z_Resource.h"

namespace {

// Ties a target to the caption that messages use and to its list. A target that a set passes in
// its ReferenceLists needs a name here, as both Begin methods build the keys of the list from it.
struct Kind {
    Reference::Target target;
    const char *captionKey;
    // In the names of its lists; null for what only columns refer to.
    const char *name = nullptr;
};
// The lists of an element stand in this order.
constexpr Kind kinds[]{{Reference::ProfileAllg, "ZST_PROFIL", "profil"},
                       {Reference::RollladenleistenHolz, "ROLL_ROLLLADENLEISTE_HOLZ", "rollladenleiste"},
                       {Reference::BedienSystem, "ROLL_BEDIENSYSTEM", "bediensystem"},
                       {Reference::PanzerSystem, "ROLL_PANZERSYSTEM", "panzersystem"},
                       {Reference::KastenSystem, "ROLL_KASTENSYSTEM", "kastensystem"},
                       {Reference::Hersteller, "ROLL_HERSTELLER"},
                       {Reference::Rabattgruppe, "ROLL_RABATTGRUPPE"},
                       {Reference::AusfGruppe, "ROLL_AUSFUEHRUNGSGRUPPE"},
                       {Reference::AusfPalette, "ROLL_AUSFPALETTE"},
                       {Reference::AusfTabelle, "ROLL_AUSFUEHRUNG"}};

// Calls with the table class that a reference points to.
template <class Action> auto ForTable(Reference::Target target, Action action) {
    // The branches must all return the same type, since the return type is deduced.
    switch (target) {
    case Reference::Hersteller: return action.template operator()<Z_Sarvell_Hersteller>();
    case Reference::Rabattgruppe: return action.template operator()<Z_Sarvel_Rabattgruppe>();
    case Reference::AusfGruppe: return action.template operator()<Z_Sarvel_AusfGruppe>();
    case Reference::AusfPalette: return action.template operator()<Z_Sarvel_AusfPalette>();
    case Reference::AusfTabelle: return action.template operator()<Z_Sarvel_AusfTabelle>();
    case Reference::ProfileAllg: return action.template operator()<Z_Sarvel_ProfileAllg>();
    case Reference::RollladenleistenHolz: return action.template operator()<Z_Sarvel_RollladenleistenHolz>();
    case Reference::BedienSystem: return action.template operator()<Z_Sarvel_BedienSystem>();
    case Reference::PanzerSystem: return action.template operator()<Z_Sarvel_PanzerSystem>();
    case Reference::KastenSystem: return action.template operator()<Z_Sarvel_KastenSystem>();
    case Reference::None: break;
    }
    // For None the result is an empty value of that same type: no name on export, an invalid id on
    // import.
    return decltype(action.template operator()<Z_Sarvell_Hersteller>()){};
}

// By which others refer to a record.
template <class T> auto &NameOf(T &object) { return object.kurzbez; }
// Variants go by ausfnr instead of kurzbez. These overloads win over the template because they are
// no templates themselves.
auto &NameOf(Z_Sarvel_AusfTabelle &eintrag) { return eintrag.ausfnr; }
auto &NameOf(const Z_Sarvel_AusfTabelle &eintrag) { return eintrag.ausfnr; }

} // namespace

// Cuts off the last three characters, so the column key has to end in "_id": "hersteller_id" gives
// "refkey_hersteller", which ExchangeSet reads by that name.
QString GetNameKey(const char *columnKey) { return u"refkey_"_s + QString::fromLatin1(columnKey).chopped(3); }

void ExportedReferences::Begin(Z_ExchangeItemClass &element) {
    element_ = &element;
    columns_.clear();
    lists_.clear();
    // Going through kinds and not through listed_ keeps the order of the lists the same, however a
    // set orders its targets.
    for (const Kind &kind : kinds) {
        if (!listed_.contains(kind.target)) continue;
        const QString name = QString::fromLatin1(kind.name);
        lists_.push_back({kind.target, name, std::make_unique<Z_ExchangeItemSequence>(u"ref_%1liste"_s.arg(name))});
    }
}

void ExportedReferences::Add(const Reference &reference) {
    const std::optional<QString> name = ForTable(reference.target, [&]<class T>() -> std::optional<QString> {
        const T *const record = records_.Find<T>(reference.id);
        return record ? std::optional{NameOf(*record).Get()} : std::nullopt;
    });
    // Without a record there is no name to write. The import then finds no name for the column, or
    // an id inside the data that no list explains.
    if (!name) return;
    if (reference.columnKey) {
        element_->Add(GetNameKey(reference.columnKey), *name);
        // Kept for GetName, from which the key of the whole element is put together afterwards.
        columns_[reference.id] = *name;
        return;
    }
    const auto list = std::ranges::find(lists_, reference.target, &List::target);
    // A target without a list is dropped here. An id that the data hold several times gets one
    // entry.
    if (list == lists_.end() || list->ids.contains(reference.id)) return;
    list->ids.insert(reference.id);
    Z_ExchangeItemClass &item = list->items->AddRecord(u"ref_"_s + list->kind);
    item.Add(u"ref_key_"_s + list->kind, *name);
    item.Add(u"ref_zid_"_s + list->kind, reference.id);
}

// Moves the lists into the element, so nothing can be added to them until the next Begin.
void ExportedReferences::End() {
    for (List &list : lists_) element_->AddItem(std::move(list.items));
}

void ImportedReferences::Begin(const Z_ExchangeItemClass &element) {
    element_ = &element;
    hersteller_ = {};
    lost_.clear();
    for (const Kind &kind : kinds) {
        if (!listed_.contains(kind.target)) continue;
        const QString name = QString::fromLatin1(kind.name);
        for (const Z_ExchangeItemClass *const item : element.GetRecords(u"ref_%1liste"_s.arg(name))) {
            QString kurzbez;
            Z_ID id;
            // An entry that lacks its name or its id is passed over.
            if (item->Read(u"ref_key_"_s + name, kurzbez) && item->Read(u"ref_zid_"_s + name, id))
                names_[{kind.target, id}] = kurzbez;
        }
    }
}

// Writes through to the record at hand: a column that can't be resolved ends up empty, while an id
// inside the data is replaced by the one that stands for no entry.
void ImportedReferences::Resolve(const Reference &reference) {
    QString name;
    if (reference.columnKey) {
        element_->Read(GetNameKey(reference.columnKey), name);
    } else {
        // An empty id inside the data refers to nothing, so it stays as it is and isn't reported.
        if (!reference.id.IsValid()) return;
        if (const auto known = names_.find({reference.target, reference.id}); known != names_.end()) name = known->second;
    }
    const Z_ID id = name.isEmpty() ? Z_ID{} : Find(reference, name);
    // What is gone where the file comes from has no name in it.
    const bool hadRecord = !name.isEmpty() || !reference.columnKey;
    if (hadRecord && !id.IsValid() && reference.target != Reference::None) AddLost(reference, name);
    reference.id = id.IsValid() || reference.columnKey ? id : Z_ZidFactory::GetZidKeinenEintrag();
    // Also set when nothing was found. The owned records that follow are then not found either,
    // instead of being looked for under the manufacturer of before.
    if (reference.target == Reference::Hersteller) hersteller_ = id;
}

void ImportedReferences::AddLost(const Reference &reference, const QString &name) {
    // Dereferenced without a check: each target but None must stand in kinds, and Resolve keeps
    // None away.
    const Kind &kind = *std::ranges::find(kinds, reference.target, &Kind::target);
    // Without a name the id from the file is shown, so that the message still says which record is
    // meant.
    const QString record = u"%1 \"%2\""_s.arg(ZGetText(kind.captionKey), name.isEmpty() ? reference.id.ToString() : name);
    QString place;
    if (reference.section)
        place = u" (%1)"_s.arg(QStringList{ZGetText(reference.section), reference.GetPlaceText()}.join(u", "_s));
    lost_ << EvaluateString(ZGetText(u"ROLL_XML_REFERENZ_FEHLT"_s), record) + place;
}

// Remembers hits for the whole import. The art, the manufacturer and the id in the file belong to
// the key, because one name can mean different records under each of them.
Z_ID ImportedReferences::Find(const Reference &reference, const QString &name) {
    const Wanted wanted{reference.target, reference.art, reference.id, hersteller_, name};
    if (const Z_ID known = found_.value(wanted); known.IsValid()) return known;
    const Z_ID id = ForTable(wanted.target, [&]<class T>() { return FindIn<T>(wanted); });
    // What is missing may still come.
    if (id.IsValid()) found_[wanted] = id;
    return id;
}

template <class T> Z_ID ImportedReferences::FindIn(const Wanted &wanted) {
    // Wooden slats are everybody's.
    constexpr bool isOwned = !std::same_as<T, Z_Sarvell_Hersteller> && !std::same_as<T, Z_Sarvel_RollladenleistenHolz>;
    // Several manufacturers can use the same name, so without a known one nothing is matched.
    if (isOwned && !wanted.hersteller.IsValid()) return {};

    // Where the file comes from this database the same record is meant, even if others have its name.
    const T *const same = records_.Find<T>(wanted.source);
    // An id that exists here is not enough, as it has to carry the same name and, if owned, belong
    // to the same manufacturer.
    bool isSame = same && NameOf(*same).Get() == wanted.name;
    T key;
    if constexpr (isOwned) {
        isSame = isSame && same->GetHersteller() == wanted.hersteller;
        key.SetHersteller(wanted.hersteller);
    }
    if (isSame) return wanted.source;

    NameOf(key) = wanted.name;
    // Narrows the search where a name occurs in several kinds. With anyArt the column stays unset.
    if (wanted.art != Reference::anyArt) {
        if constexpr (std::same_as<T, Z_Sarvel_ProfileAllg>) key.SetProfilart(wanted.art);
        if constexpr (std::same_as<T, Z_Sarvel_AusfTabelle>) key.SetKennung(wanted.art);
    }
    auto found = records_.GetWorkSpace().LoadObject(key);
    if constexpr (std::same_as<T, Z_Sarvel_AusfPalette>) {
        // The name of the colour-neutral one is a text in the language of whoever made it.
        if (!found && wanted.art != Reference::anyArt) {
            key.SetKennungFarbneutral(wanted.art);
            key.kurzbez.Reset();
            found = records_.GetWorkSpace().LoadObject(key);
        }
    }
    return found ? found->GetZid() : Z_ID{};
}
