/*
 * Lists the articles of the edited operation, with designations looked up by article number in the
 * selector.
 */
#include "Sarvelin/usecases/Z_Pac_Model_Bediensystem.h"

#include "Sarvelin/usecases/Z_Uc_BedienSystem.h"

void Z_Pac_Model_Bediensystem::FillBedienArtikelItems(Z_ListItemList &rows) const {
    for (const Z_BedienArtikel &artikel : *bedienArtikel_.GetListe()) {
        QString bezeichnung;
        Z_Currency ekpreis;
        double verschnittsatz = 0.0;
        Z_Sarvelin_AuswaehlerZBS::GetInstance()->FillBasisartikel(artikel.artnr, bezeichnung, ekpreis, verschnittsatz);
        // Only 1 and 2 name a single side; any other stored value, such as 3, is shown with the
        // text for 0.
        const bool einseitig = artikel.zulbedienseite == 1 || artikel.zulbedienseite == 2;
        rows.Add({artikel.artnr, bezeichnung, artikel.menge,
                  Auswahl::GetText(Auswahl::zulbedienseite, einseitig ? artikel.zulbedienseite : 0)},
                 artikel.nummer);
    }
}
