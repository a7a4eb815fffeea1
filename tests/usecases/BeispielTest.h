// The use cases over a database for whole manufacturers, and a look at all that it holds.
#pragma once

#include "tests/usecases/UseCaseTest.h"

#include "Sarvelin/UseCases.h"
#include "Sarvelin/model/References.h"
#include "Sarvelin/model/Tabellen.h"
#include "Sarvelin/usecases/Beispiel.h"

// Counting, reading rows and checking references all go through ForEachTable, so a table missing
// there would escape all three. The base is given no use cases; the constructor registers them
// over its database.
class BeispielTest : public UseCaseTest<> {
protected:
    BeispielTest() { RegisterUseCases(&*database); }

    // Calls with an empty object of every table and what references to it are called.
    static void ForEachTable(auto action) {
        // The order matters: results of CountAll are read by position, and the last one is
        // expected to be that of the roller-shutter systems.
        action(Z_Sarvell_Hersteller{}, Reference::Hersteller);
        action(Z_Sarvel_Rabattgruppe{}, Reference::Rabattgruppe);
        action(Z_Sarvel_AusfGruppe{}, Reference::AusfGruppe);
        action(Z_Sarvel_AusfPalette{}, Reference::AusfPalette);
        action(Z_Sarvel_AusfTabelle{}, Reference::AusfTabelle);
        action(Z_Sarvel_ProfileAllg{}, Reference::ProfileAllg);
        action(Z_Sarvel_ProfileAusfuehrung{}, Reference::None);
        action(Z_Sarvel_RollladenleistenHolz{}, Reference::RollladenleistenHolz);
        action(Z_Sarvel_BedienSystem{}, Reference::BedienSystem);
        action(Z_Sarvel_PanzerSystem{}, Reference::PanzerSystem);
        action(Z_Sarvel_KastenSystem{}, Reference::KastenSystem);
        action(Z_Sarvel_RollladenSystem{}, Reference::None);
    }
    QList<int> CountAll() {
        QList<int> counts;
        ForEachTable([&](const auto &key, Reference::Target) { counts << Count(key); });
        return counts;
    }

    // What the manufacturer's records hold, with the times of their last changes.
    std::vector<std::vector<Z_ColumnValue>> GetRows(Z_ID hersteller) {
        std::vector<std::vector<Z_ColumnValue>> rows;
        ForEachTable([&](auto key, Reference::Target) {
            // A type without a hersteller member takes the ID as that of the record itself. The
            // choice is made at compile time for each table.
            if constexpr (requires { key.hersteller; }) key.SetHersteller(hersteller);
            else key.SetZid(hersteller);
            const auto liste = database->LoadObjects(key);
            for (const auto &object : *liste) {
                Z_DataContainer row{object.GetDataContainerDef()};
                object.ToDataContainer(row);
                // row is not used again, so its values are moved out.
                rows.push_back(std::move(row.GetValues()));
            }
        });
        return rows;
    }

    // What refers to nothing, to another manufacturer's data, or to something of another name.
    QStringList FindWrongReferences() {
        struct Named {
            QString kurzbez;
            Z_ID hersteller;
        };
        // Filled for all tables before a reference is followed, since a record may refer to a
        // table that comes later or to its own.
        std::map<Reference::Target, QHash<Z_ID, Named>> known;
        ForEachTable([&](const auto &key, Reference::Target target) {
            const auto liste = database->LoadObjects(key);
            for (const auto &object : *liste) {
                Named &named = known[target][object.GetZid()];
                named.kurzbez = object.GetName();
                if constexpr (requires { object.hersteller; }) named.hersteller = object.GetHersteller();
            }
        });
        QStringList wrong;
        ForEachTable([&]<class T>(const T &key, Reference::Target) {
            const auto liste = database->LoadObjects(key);
            for (T &object : *liste)
                ForEachReference(object, [&](const Reference &reference) {
                    // Without a valid ID nothing is referred to, whatever name is given with it.
                    if (!reference.id.IsValid()) return;
                    const Named named = known[reference.target].value(reference.id);
                    // value gives an empty Named for an unknown ID, so contains has to decide. Two
                    // tables share the target None, so an ID found there proves nothing and the
                    // reference counts as wrong.
                    bool right = known[reference.target].contains(reference.id) && reference.target != Reference::None;
                    if (reference.kurzbez) right = right && *reference.kurzbez == named.kurzbez;
                    // A target type without a manufacturer leaves an invalid ID in Named and so
                    // fits every owner.
                    if constexpr (requires { object.hersteller; })
                        right = right && (!named.hersteller.IsValid() || named.hersteller == object.GetHersteller());
                    if (!right) wrong << object.ClassName() + u' ' + object.GetName() + u": "_s + reference.GetPlaceText();
                });
        });
        return wrong;
    }
};
