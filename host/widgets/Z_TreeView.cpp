/*
 * Shows Z_TreeItem trees in a QTreeWidget and finds nodes again by their data. Insert turns an
 * item and its children into Nodes, each sharing the item's data; ToItem goes the other way and
 * brings back the ticks. Changes by code run under a signal blocker, so that handlers stay silent.
 * SetPictures has to come before the insertion, because nodes get their icons when they are made.
 */
#include "host/widgets/Z_TreeView.h"

#include "host/widgets/Z_Picture.h"

#include <QContextMenuEvent>
#include <QHeaderView>

// The casts in this class take every item of the tree for a Node, so no plain QTreeWidgetItem may
// be added.
class Z_TreeView::Node : public QTreeWidgetItem {
public:
    explicit Node(Z_ItemDataPtr own) : data{std::move(own)} {}

    // Copies text, data and tick of the whole branch; bold and pictures are not carried over.
    Z_TreeItem ToItem() const {
        Z_TreeItem item{text(0), data};
        item.SetCheck(checkState(0) == Qt::Checked);
        for (int i = 0; i < childCount(); ++i) item.AddChild(static_cast<const Node *>(child(i))->ToItem());
        return item;
    }

    const Z_ItemDataPtr data;
};

Z_TreeView::Z_TreeView(bool ticks) : ticks_{ticks} {
    setHeaderHidden(true);
    setUniformRowHeights(true);
    connect(this, &QTreeWidget::currentItemChanged, this, [this] {
        if (selected_) selected_();
    });
    // What is folded away stays marked no more: nobody would see whose list stands beside the tree.
    connect(this, &QTreeWidget::itemCollapsed, this, [this](QTreeWidgetItem *node) {
        // Climbs from the current node: if the folded one is met on the way, it becomes the
        // current one. Signals are not blocked here, so selected_ runs for the new choice.
        for (const QTreeWidgetItem *above = currentItem(); above; above = above->parent())
            if (above == node) return setCurrentItem(node);
    });
    if (!ticks) return;
    connect(this, &QTreeWidget::itemChanged, this, [this](QTreeWidgetItem *node) {
        // Each setCheckState in TickBranch would raise itemChanged again and start the same walk
        // for every node below.
        const QSignalBlocker once{this};
        TickBranch(*node, node->checkState(0));
    });
}

void Z_TreeView::SetPictures(const QStringList &keys) {
    pictures_ = keys;
    // The cache is keyed by places in pictures_, which now mean other pictures.
    icons_.clear();
}

const QIcon &Z_TreeView::GetIcon(int picture, int selected) {
    const auto [place, isNew] = icons_.try_emplace({picture, selected});
    // A place outside the list gives an empty key. The returned reference stays valid while others
    // are added, as std::map does not move its entries.
    if (isNew) place->second = ZGetIcon(pictures_.value(picture), pictures_.value(selected));
    return place->second;
}

void Z_TreeView::RemoveAll() {
    const QSignalBlocker byCode{this};
    clear();
}

void Z_TreeView::Replace(const Z_TreeItem &item) {
    // Holds shares of the data, since the nodes themselves are deleted by RemoveAll.
    std::vector<Z_ItemDataPtr> open;
    for (QTreeWidgetItemIterator it{this}; *it; ++it)
        if ((*it)->isExpanded()) open.push_back(static_cast<const Node *>(*it)->data);
    RemoveAll();
    InsertItem(item);
    // Most stand in the order of before: each is found soon behind the last one.
    QTreeWidgetItemIterator last{this};
    for (const Z_ItemDataPtr &key : open) {
        // If A and B were open and now stand as B, A, the search finds A in second place and then
        // no B behind it. last stays at A, and Find looks for B from the top.
        QTreeWidgetItemIterator it = last;
        while (*it && !SameItemData(static_cast<const Node *>(*it)->data.get(), key.get())) ++it;
        if (*it) last = it;
        if (QTreeWidgetItem *const node = *it ? *it : Find(*key)) node->setExpanded(true);
    }
}

void Z_TreeView::Insert(const Z_TreeItem &item, QTreeWidgetItem *parent) {
    auto *const node = new Node{item.ShareData()};
    node->setText(0, item.GetText());
    // Without a check state the node shows no box, so it is set for trees with ticks alone.
    if (ticks_) node->setCheckState(0, item.GetCheck() ? Qt::Checked : Qt::Unchecked);
    if (item.IsBold()) {
        QFont bold = font();
        bold.setBold(true);
        node->setFont(0, bold);
    }
    node->setIcon(0, GetIcon(item.GetPictureID(), item.GetPictureIDForSelected()));
    parent->addChild(node);
    for (const Z_TreeItem &child : item.GetChildren()) Insert(child, node);
}

void Z_TreeView::TickBranch(QTreeWidgetItem &node, Qt::CheckState state) {
    node.setCheckState(0, state);
    for (int i = 0; i < node.childCount(); ++i) TickBranch(*node.child(i), state);
}

void Z_TreeView::InsertItem(const Z_TreeItem &item) {
    const QSignalBlocker byCode{this};
    Insert(item, invisibleRootItem());
}

void Z_TreeView::Expand(const Z_ListItemData &key, bool on) {
    if (Node *const node = Find(key)) node->setExpanded(on);
}

std::list<Z_TreeItem> Z_TreeView::GetItems() const {
    std::list<Z_TreeItem> items;
    for (int i = 0; i < topLevelItemCount(); ++i) items.push_back(static_cast<const Node *>(topLevelItem(i))->ToItem());
    return items;
}

const Z_ListItemData *Z_TreeView::GetSelectedData() const {
    // A click makes a node the current one before it is marked.
    const auto *const node = static_cast<const Node *>(currentItem());
    return node ? node->data.get() : nullptr;
}

bool Z_TreeView::SelectData(const Z_ListItemData &key) {
    Node *const node = Find(key);
    if (!node) return false;
    const QSignalBlocker byCode{this};
    // The height of a row is measured once, in the style that the tree will have.
    ensurePolished();
    setCurrentItem(node);
    scrollToItem(node);
    return true;
}

Z_TreeView::Node *Z_TreeView::Find(const Z_ListItemData &key) const {
    // Goes depth first, also through folded branches; of several nodes with equal data the first
    // one is found. The iterator wants a tree that is not const, though nothing is changed.
    for (QTreeWidgetItemIterator it{const_cast<Z_TreeView *>(this)}; *it; ++it)
        if (auto *const node = static_cast<Node *>(*it); SameItemData(node->data.get(), &key)) return node;
    return nullptr;
}

QString Z_TreeView::GetEntry() const {
    // One digit per node, depth first: three nodes of which the second is ticked give "010".
    QString ticks;
    for (QTreeWidgetItemIterator it{const_cast<Z_TreeView *>(this)}; *it; ++it)
        ticks += (*it)->checkState(0) == Qt::Checked ? u'1' : u'0';
    return ticks;
}

void Z_TreeView::keyPressEvent(QKeyEvent *event) {
    if (!IsTaken(*event)) QTreeWidget::keyPressEvent(event);
}

void Z_TreeView::contextMenuEvent(QContextMenuEvent *event) {
    if (contextMenu_) contextMenu_(event->globalPos());
}

bool Z_TreeView::edit(const QModelIndex &index, EditTrigger trigger, QEvent *event) {
    // Qt sends clicks on a check box through edit as well, so refusing here locks the ticks while
    // selecting and folding still work.
    return !locked_ && QTreeWidget::edit(index, trigger, event);
}
