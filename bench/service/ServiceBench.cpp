// The answer about a roller-shutter system with all that goes with it, beside plain reads of the same rows.
#include "../Comparison.h"

#include "data/Z_WorkSpace.h"
#include "model/Z_Sarvel_BedienSystem.h"
#include "model/Z_Sarvel_KastenSystem.h"
#include "model/Z_Sarvel_PanzerSystem.h"
#include "model/Z_Sarvel_ProfileAllg.h"
#include "model/Z_Sarvel_RollladenSystem.h"
#include "model/Z_ZSarvelinBoFactory.h"
#include "service/ZSarvelinService.h"

#include <QTemporaryDir>

#include <map>

namespace {

// A system with three box, three curtain and three operation systems, all of them standard.
class Stage {
public:
    Stage() {
        Z_Error error;
        workspace = Z_WorkSpace::Open(folder_.filePath(u"a.db"_s), error);
        Z_ZSarvelinBoFactory::RegisterTableDefs(*workspace);

        hersteller_ = Z_ZidFactory::GetNewZid();
        Z_Sarvell_Hersteller hersteller;
        hersteller.SetZid(hersteller_);
        hersteller.SetKurzbez(u"MUSTER"_s);
        Insert(hersteller);

        Z_Zid_Array profile;
        for (int i = 0; i < 6; ++i) profile << Add<Z_Sarvel_ProfileAllg>([](auto &) {});
        Z_Sarvel_RollladenSystem system;
        for (int i = 0; i < 3; ++i) {
            const Z_ID panzersystem = Add<Z_Sarvel_PanzerSystem>([](auto &s) { FillList(s.GetPanzerListe(), 6, [](Z_Panzer &panzer) {
                                                                     for (int j = 0; j < 6; ++j) panzer.panzerprofilliste.AddNew();
                                                                 }); });
            Assign(system.GetPanzerSystemListe(), panzersystem);
            Assign(system.GetKastenSystemListe(), Add<Z_Sarvel_KastenSystem>([&](auto &s) {
                       FillList(s.GetKastenListe(), 6, [&](Z_Kasten &kasten) {
                           for (int j = 0; j < 6; ++j) kasten.kastenprofilliste.AddNew();
                           for (int j = 0; j < 4; ++j) kasten.panzerhoehenliste.AddNew()->panzersystem = panzersystem;
                       });
                   }));
            Assign(system.GetBedienSystemListe(), Add<Z_Sarvel_BedienSystem>([&](auto &s) {
                       FillList(s.GetBedienungListe(), 6, [&](Z_Bedienung &bedienung) {
                           bedienung.kastenprofil = profile[i];
                           for (int j = 0; j < 3; ++j) bedienung.artikelliste.AddNew()->artnr = u"Artikel 0815"_s;
                       });
                   }));
        }
        Z_FuehrungsDaten &daten = system.GetFuehrungsDaten();
        daten.materialbezug = Z_FuehrungsDaten::Profile;
        for (Z_FuehrungsSeite *seite : {&daten.aussenbereich, &daten.pfostenbereich.links, &daten.pfostenbereich.rechts}) {
            seite->fuehrungsleiste.id = profile[3];
            seite->zusatzleiste.id = profile[4];
            seite->aufsatzleiste.id = profile[5];
        }
        FillList(system.GetAnschlussObenListe(), 6, [](auto &) {});
        Add<Z_Sarvel_RollladenSystem>([&](auto &s) { s.datenblob = system.datenblob; });
    }

    void ReadPlain() {
        for (const auto &[row, id] : rows_) row->Load(id);
    }

private:
    void Insert(const IStorable &object) {
        workspace->Insert(object);
        auto &reader = readers_[&object.GetDataContainerDef()];
        if (!reader) reader = std::make_unique<PlainRow>(workspace->GetPath(), object.GetDataContainerDef());
        rows_.emplace_back(reader.get(), object.GetZid());
    }
    template <class T> Z_ID Add(auto fill) {
        const auto object = Z_ZSarvelinBoFactory::Create<T>();
        Describe(*object, 1);
        object->SetHersteller(hersteller_);
        object->SetAktiv(1);
        fill(*object);
        Insert(*object);
        return object->GetZid();
    }
    static void FillList(auto &list, int count, auto fill) {
        for (int i = 0; i < count; ++i) {
            auto &element = *list.AddNew();
            Describe(element, i);
            if constexpr (requires { element.aktiv; }) element.aktiv = 1;
            fill(element);
        }
    }
    static void Assign(Z_SystemZuordnungListe &list, Z_ID system) {
        Z_SystemZuordnung &zuordnung = *list.AddNew();
        zuordnung.system = system;
        zuordnung.standard = 1;
    }

    QTemporaryDir folder_;
    Z_ID hersteller_;
    std::map<const Z_DataContainerDef *, std::unique_ptr<PlainRow>> readers_;
    std::vector<std::pair<PlainRow *, Z_ID>> rows_;

public:
    std::unique_ptr<Z_WorkSpace> workspace;
};

void AnswerRollladenSystem(benchmark::State &state) {
    Stage stage;
    Z_ExchangeItemClass arguments{u"request"_s};
    arguments.Add(u"servicenr"_s, 1);
    arguments.Add(u"hersteller"_s, u"MUSTER"_s);
    arguments.Add(u"kurzbez"_s, u"Kurzbez 1"_s);
    arguments.Add(u"sprache"_s, u"EN"_s);
    const ZSarvelinService service{*stage.workspace};
    Compare(state, [&] { benchmark::DoNotOptimize(service.FillExchangeContainer(u"$get_konstruktion_data"_s, arguments)); },
            [&] { stage.ReadPlain(); });
}

} // namespace

BENCHMARK(AnswerRollladenSystem)->UseManualTime();
