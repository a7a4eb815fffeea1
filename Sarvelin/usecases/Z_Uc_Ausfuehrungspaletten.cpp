/*
 * Makes sure that a manufacturer has a colour-neutral palette, finds the variant table entries
 * that name a palette, and turns the sorted palettes into list rows.
 */
#include "Sarvelin/usecases/Z_Uc_Ausfuehrungspaletten.h"

#include "Sarvelin/usecases/Z_Uc_Ausfuehrungstabellen.h"

bool Z_Uc_Ausfuehrungspaletten::CreateFarbneutralePalette(Z_ID hersteller, Z_ID &id) {
    // The search key holds only the manufacturer and the mark, so a palette that is there is found
    // under any name and keeps its texts.
    auto palette = OfHersteller<Z_Sarvel_AusfPalette>(hersteller);
    palette.SetKennungFarbneutral(1);
    id = LoadID(palette);
    if (id.IsValid()) return true;
    const QString name = ZGetText(u"ROLL_FARBKZ_AUSF_FARBNEUTRAL"_s);
    palette.SetKurzbez(name.left(20));
    palette.SetBezeichnung(name);
    palette.SetAktiv(1);
    return Create(palette, id);
}

void Z_Uc_Ausfuehrungspaletten::CheckReferenzen(Z_ID hersteller, ReferenzReport &report) const {
    SearchEintraege(GetWorkSpace(), hersteller, &Z_Sarvel_AusfTabelle::ausfprofil, report);
}

void Z_Pac_Model_Ausfuehrungspaletten::FillAusfPaletteListItems(Z_ListItemList &rows) const {
    const auto liste = GetUseCase()->LoadListeSorted(GetHersteller());
    for (const Z_Sarvel_AusfPalette &palette : *liste) {
        QStringList farbe{palette.GetFarbeRot(), palette.GetFarbeGruen(), palette.GetFarbeBlau()};
        // Without any part the cell stays empty. Otherwise each part is padded to three digits: 7,
        // nothing and 255 become 007-000-255.
        if (farbe.join(QString{}).isEmpty()) farbe.clear();
        for (QString &anteil : farbe) anteil = anteil.rightJustified(3, u'0');
        rows.Add({palette.GetKurzbez(), palette.GetBezeichnung(), JaNein(palette.GetAktiv() == 1), farbe.join(u'-'),
                  palette.GetFarbcode()},
                 palette.GetZid())
            .SetPictureID(palette.GetKennungFarbneutral());
    }
}
