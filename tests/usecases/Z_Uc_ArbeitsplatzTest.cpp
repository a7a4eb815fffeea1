/*
 * Checks that the list of workplaces is filled from the answer of a registered neighbour program
 * and that new rows are added behind those already there.
 */
#include "Sarvelin/usecases/Z_Uc_Arbeitsplatz.h"

#include "tests/frame/Neighbour.h"
#include "tests/usecases/UseCaseTest.h"

TEST_F(NeighbourTest, WorkplacesComeFromTheClientData) {
    Z_ListItemList rows;
    rows.Add({u"first"_s});
    Z_Uc_Arbeitsplatz::FillArbeitsplatzItems(rows);
    Register(u"ZCS32"_s);
    Z_Uc_Arbeitsplatz::FillArbeitsplatzItems(rows);
    EXPECT_EQ(rows.Anzahl(), 1);
    // One request for two calls: before the registration nobody is asked.
    EXPECT_EQ(TakeRequests(), QStringList{u"$GRIVA_GET_ARBEITSPLATZLISTE request()"_s});

    auto &liste = WillAnswer(u"$GRIVA_GET_ARBEITSPLATZLISTE"_s).AddList(u"arbeitsplatzbelegungsliste"_s);
    auto &whole = liste.AddRecord(u"platz"_s);
    whole.Add(u"platznummer"_s, 110);
    whole.Add(u"bezeichnung"_s, u"Zuschnitt"_s);
    liste.AddRecord(u"platz"_s).Add(u"platznummer"_s, 120);
    liste.AddRecord(u"platz"_s).Add(u"bezeichnung"_s, u"Montage"_s);
    Z_Uc_Arbeitsplatz::FillArbeitsplatzItems(rows);
    // A row shows nothing of the one before.
    EXPECT_EQ(TextsOf(rows, 2), (QStringList{u"first|"_s, u"110|Zuschnitt"_s, u"120|"_s, u"|Montage"_s}));
    // The index counts the answer's records from 0, so the fourth row has 2.
    EXPECT_EQ(rows.pElement(rows.Anzahl() - 1)->GetIndex(), 2);
}
