/*
 * Lists wooden slats, fetches drawings from a service, reports which systems use slats, and merges
 * slats that share a short name. The merge runs in one transaction and depends on its order: it
 * picks the slat to keep, moves the references of the systems over to it, deletes the others and
 * only then clears the manufacturers.
 */
#include "Sarvelin/usecases/Z_Uc_RollladenleistenHolz.h"

#include "Sarvelin/frame/Auswaehler.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "host/data/ObjectCache.h"

std::unique_ptr<Z_Sarvel_RollladenleistenHolzListe>
Z_Uc_RollladenleistenHolz::GetRollladenleistenHolzListeSorted(bool onlyActive) const {
    Z_Sarvel_RollladenleistenHolz key;
    // Without this the key does not restrict the list, and inactive slats are in it too.
    if (onlyActive) key.SetAktiv(1);
    return LoadListeSorted(key);
}

bool Z_Uc_RollladenleistenHolz::GetSkizzeEmf(const QString &zeichnungsTyp, const QString &zeichnungsSchluessel,
                                             X_Blob &bild) const {
    Z_ExchangeItemClass arguments{u"IParams"_s};
    arguments.Add(u"Version"_s, qint16{1});
    arguments.Add(u"MolrixDT"_s, zeichnungsTyp);
    arguments.Add(u"DrwKey"_s, zeichnungsSchluessel);
    arguments.Add(u"LayerMode"_s, u"-"_s);
    arguments.AddList(u"LayerList"_s);
    arguments.Add(u"ViewW"_s, 100);
    arguments.Add(u"ViewH"_s, 100);
    arguments.Add(u"ViewDpi"_s, 120);
    arguments.Add(u"ViewBound"_s, 2);
    const auto answer = Ask(u"PLANIXSRV"_s, u"CadGetDrwEmf_XML7X"_s, arguments);
    // No answer and an answer without the item both end as a null pointer, and so as false.
    const auto *const picture = answer ? answer->GetItemValueNotNull(u"OutputData") : nullptr;
    if (picture) bild = picture->GetBlobValue();
    return picture != nullptr;
}

bool Z_Uc_RollladenleistenHolz::UpgradeRollladenleistenHolz() {
    Z_Transaction transaction{GetWorkSpace()};
    if (!transaction) return false;
    const auto leisten = LoadListe();

    // Of equal ones that of the last manufacturer stays, else the one that was changed last.
    const auto rankOf = [](const Object &leiste) { return std::pair{leiste.GetHersteller(), leiste.GetModDate()}; };
    // The pointers lead into leisten, which must stay alive and unchanged until the deletions are
    // done.
    std::map<QString, const Object *> last;
    for (const Object &leiste : *leisten) {
        const Object *&kept = last[leiste.GetKurzbez()];
        // Manufacturers are compared first, dates only between equal ones. With manufacturers 3, 7
        // and 7 the newer one of 7 stays, even if that of 3 was changed later. On a full tie the
        // later one in the list wins.
        if (!kept || rankOf(*kept) <= rankOf(leiste)) kept = &leiste;
    }
    QHash<Z_ID, Z_ID> replaced;
    for (const Object &leiste : *leisten)
        if (const Z_ID id = last[leiste.GetKurzbez()]->GetZid(); id != leiste.GetZid()) replaced.insert(leiste.GetZid(), id);

    // Without duplicates there is nothing to redirect, so the systems are not even loaded.
    const auto systeme = replaced.empty() ? std::make_unique<Z_Sarvel_RollladenSystemListe>()
                                          : GetWorkSpace().LoadObjects(Z_Sarvel_RollladenSystem{});
    bool stored = true, allRead = true;
    for (Z_Sarvel_RollladenSystem &system : *systeme) {
        const auto change = [&] {
            bool changed = false;
            ForEachReference(system, [&](const Reference &reference) {
                // An id that is not being replaced maps to itself, so that this reference does not
                // count as a change.
                const Z_ID id = replaced.value(reference.id, reference.id);
                changed |= std::exchange(reference.id, id) != id;
            });
            if (!changed) return;
            // It could not be stored either.
            system.GetDrucktext().GetEntries();
            // After one failed update no further one is tried, and the method later returns
            // without a commit.
            stored = stored && GetWorkSpace().Update(system);
        };
        // The call stands before allRead on purpose: the other way round, one damaged system would
        // keep all later ones from being changed.
        allRead = ZLeaveOutDamaged(change) && allRead;
    }
    if (!stored) return false;
    if (!allRead) {
        // It may need any of them. They keep their manufacturers, so that the same ones stay next time.
        ZGetActiveErrorHandler().AddError(ZGetText("ROLL_MSG_LEISTEN_BLEIBEN"));
        // The systems that could be read keep their new references; the deletions and the clearing
        // below are left out.
        return transaction.Commit();
    }
    for (const Object &leiste : *leisten)
        if (replaced.contains(leiste.GetZid()) && !GetWorkSpace().Delete(leiste)) return false;
    // Also of a damaged one.
    return GetWorkSpace().GetStatementExecutor().ExecuteStatement(
               uR"(UPDATE "dbo"."ROLL_ROLLLADENLEISTENHOLZ" SET RL01_HERSTELLER=0 WHERE RL01_HERSTELLER<>0)"_s) &&
           transaction.Commit();
}

void Z_Uc_RollladenleistenHolz::CheckReferenzen(Z_ID, ReferenzReport &report) const {
    // Those of all manufacturers, who may call theirs the same.
    ObjectCache hersteller{GetWorkSpace()};
    report.Search(GetWorkSpace(), Z_Sarvel_RollladenSystem{}, [&](const Z_Sarvel_RollladenSystem &system) {
        return Benannt("ROLL_HERSTELLER", KurzbezOf(hersteller.Find<Z_Sarvell_Hersteller>(system.GetHersteller()))) + u" / "_s +
               Benannt("ROLL_ROLLLADENSYSTEM", system.GetKurzbez());
    });
}

void Z_Pac_Model_RollladenleistenHolz::FillRollladenleistenHolzListItems(Z_ListItemList &rows) const {
    // Inactive slats are listed too, as the last column tells them apart.
    const auto liste = GetUseCase()->GetRollladenleistenHolzListeSorted(false);
    for (const Z_Sarvel_RollladenleistenHolz &leiste : *liste)
        rows.Add({leiste.GetKurzbez(), leiste.GetBezeichnung(), JaNein(leiste.GetAktiv() == 1)}, leiste.GetZid());
}
