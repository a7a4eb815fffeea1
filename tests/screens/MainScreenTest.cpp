#include "MainScreen.h"

TEST_F(MainScreen, StartsWithTheTreeAndThePicture) {
    GetWindow().SavePicture(u"Start"_s);
    EXPECT_TRUE(IsShown(3000));
    Select(22, hersteller);
    EXPECT_TRUE(IsShown(4000));
    EXPECT_FALSE(IsShown(3000));
    EXPECT_EQ(GetWindow().Panel(4000).Get<Z_ListView>(5).GetItemCount(), 4);
    GetWindow().SavePicture(u"Systeme"_s);
    ZGetActiveCommandManager().Emit(1214);
    GetWindow().Panel(4000).Get<Z_ListView>(5).SelectIndex(1);
    GetWindow().SavePicture(u"Systeme_Edit"_s);
}
