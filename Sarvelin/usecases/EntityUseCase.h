// The frame of the use cases: each loads, lists, creates, stores and deletes the objects of one table and owns the
// model that the screens of its kind share. Every load gives the caller objects of its own.
//
//     class Z_Uc_Rabattgruppen : public EntityUseCase<Z_Uc_Rabattgruppen, Z_Sarvel_Rabattgruppe, Z_Pac_Model_Rabattgruppen> {
//     public:
//         using EntityUseCase::EntityUseCase;
//         static constexpr Referenztexte referenztexte{"ROLL_RABATTGRUPPE", "ZST_RABATTGRUPPE_REFERENZEN"};
//         void CheckReferenzen(Z_ID hersteller, ReferenzReport &report) const;
//     };
#pragma once

#include "Sarvelin/usecases/ReferenzReport.h"

#include "Sarvelin/model/Z_Sarvell_Hersteller.h"
#include "host/base/Z_MessageBox.h"
#include "host/data/IWorkSpace.h"
#include "host/jobs/Z_WorkerThread.h"
#include "host/module/Z_UcServer.h"

// Of a loaded object; empty when there is none.
template <class Pointer> Z_ID IdOf(const Pointer &object) { return object ? object->GetZid() : Z_ID{}; }
template <class Pointer> QString KurzbezOf(const Pointer &object) { return object ? object->GetKurzbez() : QString{}; }
template <class Pointer> QString BezeichnungOf(const Pointer &object) { return object ? object->GetBezeichnung() : QString{}; }
template <class Pointer> QString KurzbezUndBezeichnung(const Pointer &object) {
    return object ? object->GetKurzbez() + u" | "_s + object->GetBezeichnung() : QString{};
}

template <class Derived, class T, class Model> class EntityUseCase : public Z_Uc_Basis {
public:
    using Object = T;
    using Liste = typename T::Liste;

    explicit EntityUseCase(IWorkSpace *workspace) : Z_Uc_Basis{workspace}, model_{this} {}

    Model *GetModel() { return &model_; }
    const Model *GetModel() const { return &model_; }

    // Null for the empty id and for a record that is gone.
    std::unique_ptr<T> Load(Z_ID id) const { return GetWorkSpace().template LoadObject<T>(id); }
    // By all columns that the key object has set.
    std::unique_ptr<T> Load(const T &key) const { return GetWorkSpace().LoadObject(key); }
    std::unique_ptr<T> Load(Z_ID hersteller, const QString &kurzbez) const {
        T key = OfHersteller<T>(hersteller);
        key.SetKurzbez(kurzbez);
        return Load(key);
    }
    Z_ID LoadID(const auto &...key) const { return IdOf(Load(key...)); }
    Z_ID GetHerstellerID(const QString &kurzbez) const {
        return IdOf(GetWorkSpace().LoadObject(OfKurzbez<Z_Sarvell_Hersteller>(kurzbez)));
    }

    std::unique_ptr<Liste> LoadListe(const T &key = {}) const { return GetWorkSpace().LoadObjects(key); }
    std::unique_ptr<Liste> LoadListe(Z_ID hersteller) const { return LoadListe(OfHersteller<T>(hersteller)); }
    std::unique_ptr<Liste> LoadListeSorted(const T &key, const char *column = "KURZBEZEICHNUNG") const {
        return GetWorkSpace().LoadObjects(key, column);
    }
    std::unique_ptr<Liste> LoadListeSorted(Z_ID hersteller) const { return LoadListeSorted(OfHersteller<T>(hersteller)); }

    // A copy of the pattern under a new id.
    bool Create(const T &pattern, Z_ID &id) {
        T object{pattern};
        id = Z_ZidFactory::GetNewZid();
        object.SetZid(id);
        return GetWorkSpace().Insert(object);
    }
    bool Update(const T &object) { return GetWorkSpace().Update(object); }

    // Deletes those that nothing refers to, all at once. False when one was gone before or is still used: then the user has seen
    // where. They belong to the same manufacturer.
    bool Delete(const Z_Zid_Array &ids) {
        ReferenzReport report;
        int kept = 0;
        const auto work = [&](IWorkerThread *worker) { return DeleteUnused(ids, report, kept, worker); };
        const bool deleted =
            ids.size() == 1 ? work(nullptr) : ZRunWork(u"ZST_LOESCHEN"_s, [&](auto &worker) { return work(&worker); });
        // Cancelled or failed: all are still there, whether they are used or not.
        if (!deleted) return false;
        if constexpr (requires { Derived::farbneutralTitel; })
            if (kept > 0) ZRefuse(u"ROLL_MSG_DELETE_FARBNEUTRAL_NOT_VALID"_s, Derived::farbneutralTitel);
        return report.Confirm();
    }
    bool Delete(Z_ID id) { return Delete(Z_Zid_Array{id}); }

    // For the report, an object whose uses are looked for.
    static void AddTo(ReferenzReport &report, const T &object) {
        report.Add(object.GetZid(), Derived::referenztexte, object.GetName());
    }

private:
    // Counts those that came with their manufacturer and stay.
    bool DeleteUnused(const Z_Zid_Array &ids, ReferenzReport &report, int &kept, IWorkerThread *worker) {
        Z_Transaction transaction{GetWorkSpace()};
        const auto objects = GetWorkSpace().template LoadObjects<T>(ids);
        if (!transaction || objects->IsEmpty()) return false;
        if constexpr (requires { Derived::farbneutralTitel; }) {
            const int before = objects->Anzahl();
            objects->RemoveIf([](const T &object) { return object.GetKennungFarbneutral() == 1; });
            kept = before - objects->Anzahl();
            if (objects->IsEmpty()) return true;
        }
        if constexpr (requires { &Derived::CheckReferenzen; }) {
            for (const T &object : *objects) Derived::AddTo(report, object);
            Z_ID hersteller;
            if constexpr (requires(const T &object) { object.hersteller; }) hersteller = objects->GetAt(0)->GetHersteller();
            static_cast<const Derived *>(this)->CheckReferenzen(hersteller, report);
            objects->RemoveIf([&](const T &object) { return report.IsUsed(object.GetZid()); });
        }
        return DeleteRows(*objects, worker) && transaction.Commit();
    }
    // With the variants of profiles that belong to them.
    bool DeleteRows(const Liste &objects, IWorkerThread *worker) {
        constexpr int atOnce = 500;
        for (int from = 0; from < objects.Anzahl(); from += atOnce) {
            if (worker && worker->HasToAbort()) return false;
            if (worker) worker->ReportProgress(objects.GetAt(from)->GetName(), from, objects.Anzahl());
            QStringList ids;
            for (int i = from; i < std::min(from + atOnce, objects.Anzahl()); ++i) ids << objects.GetAt(i)->GetZid().ToString();
            const auto deleteFrom = [&](const QString &table, const QString &column) {
                return GetWorkSpace().GetStatementExecutor().ExecuteStatement(
                    u"DELETE FROM \"dbo\".\"%1\" WHERE %2 IN (%3)"_s.arg(table, column, ids.join(u',')));
            };
            if constexpr (requires { Derived::variantenspalte; })
                if (!deleteFrom(u"ROLL_PROFILEAUSFUEHRUNG"_s, Derived::variantenspalte)) return false;
            const Z_DataContainerDef &def = T::GetStaticDataContainerDef();
            if (!deleteFrom(def.GetTableName(), def.GetColumns()[0].GetColName())) return false;
        }
        return true;
    }

    Model model_;
};
