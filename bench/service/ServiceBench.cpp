// The largest answer on a large database, beside plain reads of the same rows.
#include "bench/Comparison.h"
#include "bench/GrosseDatenbank.h"

#include "Sarvelin/model/References.h"
#include "Sarvelin/service/ZSarvelinService.h"

namespace {

// Reads each row that an answer is made from, once.
class PlainRows {
public:
    explicit PlainRows(GrosseDatenbank &datenbank) : database_{datenbank->GetPath()} {}

    // Takes a row into the plan, unless its id is already there: a profile that two systems share
    // is read once. The search is linear, which does no harm, as rows are added before the
    // measuring.
    template <class T> void Add(const T &object) {
        if (std::ranges::find(rows_, object.GetZid(), &std::pair<PlainRow *, Z_ID>::second) != rows_.end()) return;
        // A table seen for the first time gets an empty entry here, which the next line fills.
        // rows_ points to the reader itself, which stays in place when the map or the vector
        // grows.
        auto &reader = readers_[&object.GetDataContainerDef()];
        if (!reader) reader = std::make_unique<PlainRow>(database_, object.GetDataContainerDef());
        rows_.emplace_back(reader.get(), object.GetZid());
    }
    void Load() {
        database_.InTransaction([this] {
            for (const auto &[reader, id] : rows_) reader->Load(id);
        });
    }

private:
    // Stands first so that it is destroyed last, after the readers that were made with it.
    PlainDatabase database_;
    std::map<const Z_DataContainerDef *, std::unique_ptr<PlainRow>> readers_;
    std::vector<std::pair<PlainRow *, Z_ID>> rows_;
};

// A system that goes with three systems of each kind, all of them standard.
void AnswerSystem(benchmark::State &state) {
    GrosseDatenbank &datenbank = GrosseDatenbank::Get(50);
    PlainRows rows{datenbank};
    // Loads the object that fits the key, plans its row and, for two of the types, the rows of the
    // profiles it refers to. The object is returned so that it can be linked or changed.
    const auto add = [&]<class T>(const T &key) {
        auto object = datenbank->LoadObject(key);
        rows.Add(*object);
        ForEachReference(*object, [&](const Reference &reference) {
            // The profiles of boxes and curtains belong to other answers.
            const bool isTold = std::same_as<T, Z_Sarvel_BedienSystem> || std::same_as<T, Z_Sarvel_RollladenSystem>;
            if (isTold && reference.target == Reference::ProfileAllg && reference.id.IsValid())
                rows.Add(*datenbank->LoadObject<Z_Sarvel_ProfileAllg>(reference.id));
        });
        return object;
    };
    const auto key = [&]<class T>(T object, int number) {
        object.SetHersteller(datenbank.GetHersteller());
        object.SetKurzbez(u"S%1"_s.arg(number));
        return object;
    };
    const auto assign = [](Z_SystemZuordnungListe &liste, const IStorable &system) {
        Z_SystemZuordnung &zuordnung = *liste.AddNew();
        zuordnung.system = system.GetZid();
        zuordnung.standard = 1;
    };
    rows.Add(*datenbank->LoadObject<Z_Sarvell_Hersteller>(datenbank.GetHersteller()));
    // Both sides must mean this system: the rows planned here belong to S0, and the request below
    // asks for S0 of H25.
    const auto system = add(key(Z_Sarvel_RollladenSystem{}, 0));
    // The benchmark library may call this function several times. Without emptying the lists,
    // links stored by an earlier call would stay, and three systems of a kind would become six.
    for (auto *const liste : {&system->GetKastenSystemListe(), &system->GetPanzerSystemListe(), &system->GetBedienSystemListe()})
        liste->RemoveAll();
    // S0 to S2 of each kind: with the manufacturer and the system itself that makes 1 + 1 + 9 = 11
    // rows, and the profiles come on top.
    for (int i = 0; i < 3; ++i) {
        assign(system->GetKastenSystemListe(), *add(key(Z_Sarvel_KastenSystem{}, i)));
        assign(system->GetPanzerSystemListe(), *add(key(Z_Sarvel_PanzerSystem{}, i)));
        assign(system->GetBedienSystemListe(), *add(key(Z_Sarvel_BedienSystem{}, i)));
    }
    // The service gets the workspace, not this object, so the new links have to be stored before
    // it is asked.
    datenbank->Update(*system);

    Z_ExchangeItemClass arguments{u"request"_s};
    arguments.Add(u"servicenr"_s, 1);
    arguments.Add(u"hersteller"_s, u"H25"_s);
    arguments.Add(u"kurzbez"_s, u"S0"_s);
    arguments.Add(u"sprache"_s, u"en"_s);
    const ZSarvelinService service{*datenbank};
    // The plan is complete by now; the second function does nothing but read it.
    Compare(
        state, [&] { benchmark::DoNotOptimize(service.FillExchangeContainer(u"$get_konstruktion_data"_s, arguments)); },
        [&] { rows.Load(); });
}

} // namespace

BENCHMARK(AnswerSystem)->UseManualTime()->Unit(benchmark::kMicrosecond);
