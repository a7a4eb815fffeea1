// Mass change: the user selects rows, picks a field and a value, and all the selected objects get it. A field is a line:
//
//     template <> std::vector<Feld<Z_Sarvel_KastenSystem>> GetFelder() {
//         Felder<Z_Sarvel_KastenSystem> f;
//         f.aktiv();
//         f.zahl("KASTENKORREKTUR", &Z_Sarvel_KastenSystem::kastenkorrektur);
//         return f;
//     }
//
// A list offers it with:  .others = {MassData::Massenaenderung<Z_Sarvel_KastenSystem>()}
#pragma once

#include "Sarvelin/frame/Befehle.h"
#include "host/data/IWorkSpace.h"
#include "host/jobs/Z_JobResult.h"
#include "host/screen/Z_Pac_Basis.h"

namespace MassData {

// Gives an object the value and says whether that has changed it.
template <class T> using Aenderung = std::function<bool(T &object)>;

template <class T> struct Feld {
    // Its name where fields are chosen, and the text while an object is changed.
    QString headlineKey, progressKey;
    // Lets the user enter the value; nothing when he cancels.
    std::function<Aenderung<T>()> ask;
    // Why an object keeps what it has; empty for the others.
    std::function<QString(const T &object)> lock = {};
};

// What can be changed in the objects of a class, in the order in which it is offered. It may depend on what is listed.
template <class T> std::vector<Feld<T>> GetFelder();

// The place of the field that the user picks, or -1.
int ChooseFeld(const QStringList &headlineKeys);

// Loads each object, changes and stores it behind a progress dialog: all, or none. The user is told what became of them.
using Aendern = std::function<bool(IWorkSpace &workspace, Z_ID id, QString &name, Z_JobResult &result)>;
bool ChangeStored(const Feld<IStorable> &feld, const Z_Zid_Array &ids, const Aendern &change);

// Counts what becomes of the object; true when it was changed.
template <class T> bool Change(T &object, const Feld<T> &feld, const Aenderung<T> &aenderung, Z_JobResult &result) {
    const QString fault = feld.lock ? feld.lock(object) : QString{};
    if (!fault.isEmpty()) {
        // As its list shows it.
        if constexpr (requires { object.GetKurzbez(); }) result.AddLeftOut(object.GetKurzbez(), fault);
        else result.AddLeftOut(object.GetName(), fault);
        return false;
    }
    const bool isChanged = aenderung(object);
    isChanged ? result.AddChanged() : result.AddUnchanged();
    return isChanged;
}

// The field and the change that the user wants; nothing when he cancels.
template <class T> std::pair<Feld<T>, Aenderung<T>> Ask() {
    const std::vector<Feld<T>> felder = GetFelder<T>();
    QStringList headlineKeys;
    for (const Feld<T> &feld : felder) headlineKeys << feld.headlineKey;
    const int chosen = ChooseFeld(headlineKeys);
    if (chosen < 0) return {};
    return {felder[size_t(chosen)], felder[size_t(chosen)].ask()};
}

// The command of a list whose rows are stored objects.
template <class T> Z_ScreenList::Other Massenaenderung() {
    return {Befehl::massenaenderung, Z_Rows::Some, [](const Z_ListItemList &rows) {
                const auto [feld, aenderung] = Ask<T>();
                if (!aenderung) return false;
                return ChangeStored({feld.headlineKey, feld.progressKey}, rows.GetZids(),
                                    [&](IWorkSpace &workspace, Z_ID id, QString &name, Z_JobResult &result) {
                                        const auto object = workspace.LoadObject<T>(id);
                                        // Another user has deleted it.
                                        if (!object) return true;
                                        name = object->GetName();
                                        return !Change(*object, feld, aenderung, result) || workspace.Update(*object);
                                    });
            }};
}

} // namespace MassData
