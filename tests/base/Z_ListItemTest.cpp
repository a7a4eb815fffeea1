/*
 * Checks the rows of a list, with their sorting and attached data, and the notification of
 * observers. Rows are compared through their visible texts, data through the virtual Equals.
 */
#include "host/base/Z_ListItem.h"
#include "host/module/Z_Model_Basis.h"

#include <gtest/gtest.h>

namespace {

QStringList FirstColumn(const Z_ListItemList &rows) {
    QStringList texts;
    for (const Z_ListItem &row : rows) texts << row.GetColumnText(0);
    return texts;
}

TEST(ListItem, NumbersSortByValueAndTextsByLanguage) {
    Z_ListItemList rows;
    for (const auto &[text, number] : {std::pair{u"Zarge"_s, 9.0}, {u"äußere"_s, 10.5}, {u"Ast"_s, 2.0}})
        rows.Add({text, number});
    // By value the order is 2, 9, 10.5; as texts, "10,5" would come first.
    rows.SortByColumn(1);
    EXPECT_EQ(FirstColumn(rows), (QStringList{u"Ast"_s, u"Zarge"_s, u"äußere"_s}));
    // Descending. The language sorts "ä" with "a", whereas by character codes "äußere" would stand
    // before "Zarge" here.
    rows.SortByColumn(0, false);
    EXPECT_EQ(FirstColumn(rows), (QStringList{u"Zarge"_s, u"äußere"_s, u"Ast"_s}));
    EXPECT_EQ(rows.pElement(1)->GetColumnText(1), u"10,5"_s);
    EXPECT_EQ(rows.Add({200000}).GetColumnText(0), u"200000"_s);
    EXPECT_EQ(rows.pElement(1)->GetColumnText(7), QString{});
}

// As the nodes of a selection tree compare.
class NodeData : public Z_ListItemData {
public:
    NodeData(int kind, Z_ID id) : Z_ListItemData{id}, kind_{kind} {}

private:
    // Data of another class are never equal to a node; the base class then compares the ids.
    bool Equals(const Z_ListItemData &other) const override {
        const auto *const node = dynamic_cast<const NodeData *>(&other);
        return node && node->kind_ == kind_ && Z_ListItemData::Equals(other);
    }
    int kind_;
};

TEST(ListItem, DataKeepTheirClassAndComparison) {
    EXPECT_TRUE(Z_ListItemData{Z_ID{7}} == Z_ListItemData{7});
    EXPECT_FALSE(Z_ListItemData{u"7"_s} == Z_ListItemData{7});

    Z_ListItem row;
    row.SetData(NodeData{3, Z_ID{7}});
    // The copy must keep the derived class. Cut down to the base, it would compare ids only, and
    // kind 4 would pass for kind 3.
    const Z_ListItem copy = row;
    EXPECT_TRUE(*copy.GetData() == NodeData(3, Z_ID{7}));
    EXPECT_FALSE(*copy.GetData() == NodeData(4, Z_ID{7}));
    EXPECT_EQ(copy.GetZid(), Z_ID{7});
}

struct Listener : Z_Observer {
    void Update(const IMvcMsg &message) override {
        if (message.Find(u"M1"_s)) ++heard;
        // After counting, so an observer that changes the list has already been counted itself.
        if (act) act();
    }
    int heard = 0;
    std::function<void()> act;
};

TEST(Observable, ObserversMayLeaveWhileTheyAreTold) {
    Z_Observable model;
    Listener first, second;
    model.AddObserver(&first);
    model.AddObserver(&second);
    // The first observer removes the second in the middle of the round. The second must not be
    // told any more, even though it was registered when the round began.
    first.act = [&] { model.RemoveObserver(&second); };
    model.SetChanged(u"M1"_s);
    EXPECT_EQ(first.heard, 1);
    EXPECT_EQ(second.heard, 0);
}

} // namespace
