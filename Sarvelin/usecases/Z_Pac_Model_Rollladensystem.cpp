/*
 * Edits a roller-shutter system whose connections and assigned systems lie inside the object, so
 * Edit only has to open the cursors on them. zuordnungen_ holds one cursor for each Zuordnungsart,
 * and the same value selects the list, the systems on offer and their texts. The material
 * reference decides which checks apply and what the guide rails may refer to. After it or the
 * profile group changes, ResetProfile clears what was chosen under the old one.
 */
#include "Sarvelin/usecases/Z_Pac_Model_Rollladensystem.h"

#include "Sarvelin/usecases/SystemUseCase.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"

#include "host/base/Z_MessageBox.h"

void Z_Pac_Model_Rollladensystem::Edit(Z_Sarvel_RollladenSystem system) {
    EntityModel::Edit(std::move(system));
    anschluesseOben_.Open(&GetObject().GetAnschlussObenListe());
    anschluesseUnten_.Open(&GetObject().GetAnschlussUntenListe());
    // The enum values are the indexes of the array, so a further kind needs a larger array and
    // another Open here.
    zuordnungen_[KastenSysteme].Open(&GetObject().GetKastenSystemListe());
    zuordnungen_[PanzerSysteme].Open(&GetObject().GetPanzerSystemListe());
    zuordnungen_[BedienSysteme].Open(&GetObject().GetBedienSystemListe());
}

Z_Sarvel_RollladenSystem Z_Pac_Model_Rollladensystem::MakeNew() const {
    using System = Z_Sarvel_RollladenSystem;
    // Starts from an empty system and not from EntityModel::MakeNew, so the active flag has to be
    // set here as well.
    System system;
    system.SetAktiv(1);
    system.SetMaterialbezug(0);
    for (const auto flag : {&System::bmodifuehrungen, &System::skizzekastenerf, &System::skizzekastenfert,
                            &System::skizzepanzererf, &System::skizzepanzerfert, &System::skizzebedienkastenerf,
                            &System::skizzebedienkastenfert, &System::skizzebedienrahmenerf, &System::skizzebedienrahmenfert})
        system.*flag = 1;
    for (const auto choice : {&System::kastenvermassung, &System::kastenpanzerteilung, &System::preistabellenbezug})
        system.*choice = 0;
    for (const auto mass : {&System::profilverstaerkungab, &System::vstkuerzung, &System::panzerzugabe}) system.*mass = 0.0;
    system.GetFuehrungsDaten().materialbezug = Z_FuehrungsDaten::Profile;
    return system;
}

bool Z_Pac_Model_Rollladensystem::AcceptZuordnung(Zuordnungsart art) {
    auto &zuordnungen = zuordnungen_[art];
    // The flags in the list are cleared before Accept writes the edited entry back; the other way
    // round its own 1 would be lost too. If A is the standard and B is edited to be it, all become
    // 0 and B then arrives with 1. An entry that is not the standard leaves the others alone.
    if (zuordnungen.GetCurrent() && zuordnungen.GetCurrent()->standard == 1)
        for (Z_SystemZuordnung &other : *zuordnungen.GetListe()) other.standard = 0;
    return zuordnungen.Accept();
}

bool Z_Pac_Model_Rollladensystem::IsProfilgruppeValid() const {
    // A system that refers to Rollladen needs no profile group, so an empty one passes.
    return GetObject().GetMaterialbezug() == Rollladen || !GetObject().GetProfilgruppe().isEmpty();
}

bool Z_Pac_Model_Rollladensystem::IsSerieValid() const {
    return GetObject().GetMaterialbezug() == Rollladen || !GetObject().GetSerie().isEmpty();
}

bool Z_Pac_Model_Rollladensystem::CheckFuehrungsleisten() const {
    const Z_FuehrungsDaten &daten = GetObject().GetFuehrungsDaten();
    const bool byName = daten.materialbezug == Z_FuehrungsDaten::Profilgruppe;
    const bool complete = std::ranges::all_of(
        std::array{&daten.aussenbereich, &daten.pfostenbereich.links, &daten.kopplungsbereich.links}, [&](const auto *seite) {
            // Rails taken from a profile group are known by short name, all others by id, so the
            // test has to look at the field that is in use.
            return byName ? !seite->fuehrungsleiste.kurzbez.isEmpty() : seite->fuehrungsleiste.id.IsValid();
        });
    if (!complete) ZRefuse(u"ROLL_MSG_FUEHRUNGSLEISTE_EMPTY"_s, u"ROLL_FUEHRUNGSDATEN"_s);
    return complete;
}

void Z_Pac_Model_Rollladensystem::ResetProfile() {
    for (Z_FuehrungsSeite *const seite : Z_FuehrungsDaten::Seiten(GetObject().GetFuehrungsDaten()))
        seite->fuehrungsleiste = seite->zusatzleiste = seite->aufsatzleiste = {};
    // The connections themselves stay, and only the profiles that they name are emptied.
    for (Z_AnschlussOben &anschluss : GetObject().GetAnschlussObenListe()) anschluss.abrollprofil = anschluss.flatterleiste = {};
    for (auto &zuordnungen : zuordnungen_) {
        zuordnungen.GetListe()->RemoveAll();
        // Also drops the assignment being edited, which could otherwise be accepted into the list
        // that was just emptied.
        zuordnungen.Discard();
    }
}

void Z_Pac_Model_Rollladensystem::FillRollladenSystemItems(Z_ListItemList &rows, bool withAktiv) const {
    const auto liste = GetUseCase()->LoadListeSorted(GetHersteller());
    for (const Z_Sarvel_RollladenSystem &system : *liste) {
        // A system whose material reference has an empty key is left out of the list.
        if (!*Auswahl::GetKey(Auswahl::materialbezug, system.GetMaterialbezug())) continue;
        Z_ListItem &row = rows.Add({system.GetKurzbez(), system.GetBezeichnung()}, system.GetZid());
        if (withAktiv) row.SetColumn(2, JaNein(system.GetAktiv() == 1));
    }
}

void Z_Pac_Model_Rollladensystem::FillSystemItems(Zuordnungsart art, Z_ListItemList &rows) const {
    GetUseCase()->FillSystemItems(art, GetObject().GetMaterialbezug(), GetHersteller(), GetObject().GetProfilgruppe(), rows);
}

void Z_Pac_Model_Rollladensystem::FillMaterialbezugFuehrungenItems(Z_ListItemList &rows) const {
    // Profile is offered in either case. The second choice is Leisten for a system that refers to
    // Rollladen, and Profilgruppe for any other.
    const int other = GetObject().GetMaterialbezug() == Rollladen ? Z_FuehrungsDaten::Leisten : Z_FuehrungsDaten::Profilgruppe;
    for (const int wert : {int{Z_FuehrungsDaten::Profile}, other})
        rows.Add({Auswahl::GetText(Auswahl::materialbezugFuehrungen, wert)}, wert);
}

void Z_Pac_Model_Rollladensystem::FillZuordnungItems(Zuordnungsart art, const Z_SystemZuordnungListe &liste,
                                                     Z_ListItemList &rows) const {
    for (const Z_SystemZuordnung &zuordnung : liste) {
        // Declared inside the loop, so that a system that is not found cannot show the texts of
        // the row before it.
        QString kurzbez, bezeichnung;
        GetZuordnungSystemTexte(zuordnung.system, art, kurzbez, bezeichnung);
        // The row carries the number of the assignment and not the id of the system, so it can be
        // selected even when that system is gone.
        rows.Add({kurzbez, bezeichnung, zuordnung.standard == 1 ? JaNein(true) : QString{}}, zuordnung.nummer);
    }
}

bool Z_Pac_Model_Rollladensystem::GetZuordnungSystemTexte(Z_ID system, Zuordnungsart art, QString &kurzbez,
                                                          QString &bezeichnung) const {
    return GetUseCase()->GetSystemTexte(art, system, kurzbez, bezeichnung);
}
