/*
 * Checks that a double click opens a list row only if the click before it landed on the same list.
 */
#include "host/screen/Z_Screens.h"
#include "host/widgets/Z_ListView.h"

#include <QtTest>
#include <gtest/gtest.h>

namespace {

TEST(EarlyInput, ADoubleClickCountsWhereItBegan) {
    const Z_Screens screens;
    Z_ListView list;
    int opened = 0;
    list.OnActivated([&] { ++opened; });
    list.AddColumn(u"A"_s, 100);
    Z_ListItemList rows;
    rows.Add({u"1"_s});
    list.SetItems(rows);
    list.show();
    const QPoint row = list.visualRect(list.model()->index(0, 0)).center();
    // The button takes the first click and is destroyed before the double click reaches the list,
    // like a dialog closing under the mouse.
    auto dialog = std::make_unique<QPushButton>();
    QTest::mouseClick(dialog.get(), Qt::LeftButton);
    dialog.reset();
    QTest::mouseDClick(list.viewport(), Qt::LeftButton, {}, row);
    EXPECT_EQ(opened, 0);
    QTest::mouseClick(list.viewport(), Qt::LeftButton, {}, row);
    QTest::mouseDClick(list.viewport(), Qt::LeftButton, {}, row);
    EXPECT_EQ(opened, 1);
}

} // namespace
