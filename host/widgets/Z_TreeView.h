// A tree of nodes, which are found by their data.
#pragma once

#include "host/widgets/Z_Widget.h"

#include <QTreeWidget>

class Z_TreeView : public Z_RowsOf<QTreeWidget> {
public:
    // With check boxes. Who ticks a node ticks all below it, and can change them one by one.
    explicit Z_TreeView(bool ticks = false);

    // The pictures that nodes name by their place.
    void SetPictures(const QStringList &keys);

    void RemoveAll();
    // The tree read anew: nodes that were open and are still there stay open.
    void Replace(const Z_TreeItem &item);
    // With all that is below the node, at the end.
    void InsertItem(const Z_TreeItem &item);
    void Expand(const Z_ListItemData &key, bool on = true);

    // The whole tree, with the user's ticks.
    std::list<Z_TreeItem> GetItems() const;
    // Null when nothing is selected.
    const Z_ListItemData *GetSelectedData() const;
    // False when there is no such node; then the selection stays.
    bool SelectData(const Z_ListItemData &key);

    // Another node was selected.
    void OnSelected(Z_Handler handler) { selected_ = std::move(handler); }
    void OnContextMenu(Z_GuardedFunction<void(const QPoint &)> handler) { contextMenu_ = std::move(handler); }

    void SetReadOnly(bool on) override { locked_ = on; }
    // The ticks.
    QString GetEntry() const override;

    QSize sizeHint() const override { return {260, 320}; }

protected:
    void keyPressEvent(QKeyEvent *event) override;
    void contextMenuEvent(QContextMenuEvent *event) override;
    bool edit(const QModelIndex &index, EditTrigger trigger, QEvent *event) override;

private:
    class Node;
    Node *Find(const Z_ListItemData &key) const;
    void Insert(const Z_TreeItem &item, QTreeWidgetItem *parent);
    static void TickBranch(QTreeWidgetItem &node, Qt::CheckState state);

    const QIcon &GetIcon(int picture, int selected);

    QStringList pictures_;
    // Shared by all nodes with the same pictures.
    std::map<std::pair<int, int>, QIcon> icons_;
    Z_Handler selected_;
    Z_GuardedFunction<void(const QPoint &)> contextMenu_;
    bool ticks_, locked_ = false;
};
