#include "Sarvelin/usecases/Z_Uc_Rabattgruppen.h"

#include "Sarvelin/model/Z_Sarvel_AusfTabelle.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAusfuehrung.h"

void Z_Uc_Rabattgruppen::CheckReferenzen(const Z_Sarvel_Rabattgruppe &gruppe, ReferenzReport &report) const {
    Z_Sarvel_ProfileAusfuehrung owners;
    owners.SetHersteller(gruppe.GetHersteller());
    owners.SetRabattgruppe(gruppe.GetZid());
    report.Search(GetWorkSpace(), owners, gruppe.GetZid(), [this](const Z_Sarvel_ProfileAusfuehrung &ausfuehrung) {
        QString name;
        if (const auto profil = GetWorkSpace().LoadObject<Z_Sarvel_ProfileAllg>(ausfuehrung.GetProfil()))
            name = Benannt(Auswahl::GetKey(Auswahl::profilart, profil->GetProfilart()), profil->GetKurzbez());
        if (const auto eintrag = GetWorkSpace().LoadObject<Z_Sarvel_AusfTabelle>(ausfuehrung.GetAusfuehrung()))
            name += u" / "_s + Benannt("ROLL_AUSFUEHRUNG", eintrag->GetAusfNr());
        return name;
    });
}

void Z_Pac_Model_Rabattgruppen::FillRabattgruppeItems(Z_ListItemList &rows) const {
    const auto liste = GetUseCase()->GetRabattgruppeListe();
    for (const Z_Sarvel_Rabattgruppe &gruppe : *liste)
        rows.Add({gruppe.GetKurzbez(), gruppe.GetBezeichnung(), gruppe.GetProzentsatz()}, gruppe.GetZid());
}
