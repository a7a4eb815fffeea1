// What the predecessor's records have become so far. They name each other by short names, so everything is made first and
// stored at the end.
#pragma once

#include "Sarvelin/upgrade/legacy/LegacyRecord.h"

#include "Sarvelin/model/Tabellen.h"
#include "Sarvelin/model/Z_ZSarvelinBoFactory.h"
#include "Sarvelin/usecases/EntityUseCase.h"

#include <QHash>

class LegacyObjects {
public:
    // A new manufacturer has a palette and some entries of variant tables already.
    LegacyObjects(IWorkSpace &workspace, Z_ID hersteller) : hersteller_{hersteller} {
        Load<Z_Sarvel_AusfPalette>(workspace);
        Load<Z_Sarvel_AusfTabelle>(workspace);
    }

    // A new object of the manufacturer, and one with the fields of a record.
    template <class T> std::unique_ptr<T> Create() const {
        auto object = Z_ZSarvelinBoFactory::Create<T>();
        object->SetHersteller(hersteller_);
        return object;
    }
    template <class T> std::unique_ptr<T> Create(const LegacyRecord &record, const auto &fields) const {
        auto object = Create<T>();
        record.Read(fields, *object);
        return object;
    }
    // A system has some fields in all kinds of records.
    template <class T> std::unique_ptr<T> CreateSystem(const LegacyRecord &record, const auto &fields) const {
        constexpr std::tuple names{LegacyField{4, 11, &SystemSpalten::kurzbez, Trimmed},
                                   LegacyField{48, 30, &SystemSpalten::bezeichnung}};
        auto system = Create<T>(record, std::tuple_cat(names, fields));
        system->SetMaterialbezug(0);
        system->SetAktiv(1);
        system->SetProfilgruppe({});
        system->GetDrucktext() = record.GetDrucktext(system->GetKurzbez());
        return system;
    }
    // Under the name that it has now.
    template <class T> T &Add(std::unique_ptr<T> object) {
        auto &[liste, byName] = std::get<Named<T>>(objects_);
        T &added = *liste.AddTail(std::move(object));
        // Of equal names the first one counts.
        if (const QString name = NameOf(added); !byName.contains(name)) byName.insert(name, &added);
        return added;
    }
    template <class T> typename T::Liste &GetListe() { return std::get<Named<T>>(objects_).liste; }

    // Null when there is none. An empty place names nothing, not even an object without a name.
    template <class T> T *Find(const QString &name) const {
        return name.isEmpty() ? nullptr : std::get<Named<T>>(objects_).byName.value(name);
    }
    Z_Sarvel_ProfileAllg *FindProfil(int profilart, const QString &kurzbez) const {
        return kurzbez.isEmpty() ? nullptr : Find<Z_Sarvel_ProfileAllg>(u"%1/%2"_s.arg(profilart).arg(kurzbez));
    }
    Z_Sarvel_AusfTabelle *FindEintrag(int kennung, const QString &ausfnr) const {
        return Find<Z_Sarvel_AusfTabelle>(u"%1/%2"_s.arg(kennung).arg(ausfnr));
    }

    bool Store(IWorkSpace &workspace) const {
        return std::apply([&](const auto &...named) { return (StoreAll(workspace, named.liste) && ...); }, objects_);
    }

private:
    template <class T> struct Named {
        typename T::Liste liste;
        QHash<QString, T *> byName;
    };

    static QString NameOf(const auto &object) { return object.GetName(); }
    static QString NameOf(const Z_Sarvel_ProfileAllg &profil) {
        return u"%1/%2"_s.arg(profil.GetProfilart()).arg(profil.GetKurzbez());
    }

    template <class T> void Load(IWorkSpace &workspace) {
        for (auto &object : workspace.LoadObjects(T{})->TakeAll()) Add(std::move(object));
    }
    static bool StoreAll(IWorkSpace &workspace, const auto &liste) {
        return std::ranges::all_of(liste, [&](const auto &object) {
            return object.GetModDate().isValid() ? workspace.Update(object) : workspace.Insert(object);
        });
    }

    const Z_ID hersteller_;
    std::tuple<Named<Z_Sarvel_Rabattgruppe>, Named<Z_Sarvel_AusfGruppe>, Named<Z_Sarvel_AusfPalette>, Named<Z_Sarvel_AusfTabelle>,
               Named<Z_Sarvel_ProfileAllg>, Named<Z_Sarvel_ProfileAusfuehrung>, Named<Z_Sarvel_RollladenleistenHolz>,
               Named<Z_Sarvel_BedienSystem>, Named<Z_Sarvel_PanzerSystem>, Named<Z_Sarvel_KastenSystem>,
               Named<Z_Sarvel_RollladenSystem>>
        objects_;
};

// At the end of a list; the elements that one record brings are numbered from 0.
template <class Liste> auto &AddElement(Liste &liste, int &nummer) {
    auto &element = *liste.AddNew();
    element.nummer = nummer++;
    return element;
}

// What becomes of one kind of records.
struct LegacyKind {
    const char *kind;
    void (*takeOver)(LegacyObjects &objects, const LegacyRecord &record);
    // Other records of this kind are passed over; 0 for any size.
    int size = 0;
    // What follows a short record.
    char16_t padding = 0;
};

// By family, in the order in which they are taken over: a kind names only those before it.
std::span<const LegacyKind> GetLegacyAusfuehrungen();
std::span<const LegacyKind> GetLegacyProfile();
std::span<const LegacyKind> GetLegacySysteme();
std::span<const LegacyKind> GetLegacyRollladen();
void TakeOverLeiste(LegacyObjects &objects, const LegacyRecord &record);
// Every profile has a variant for each entry of its variant table.
void CompleteAusfuehrungen(LegacyObjects &objects);
