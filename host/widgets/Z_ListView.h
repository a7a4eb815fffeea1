// A list of rows, as fast with ten thousand as with ten. Numbers sort by their value.
#pragma once

#include "host/base/Z_NumberFormat.h"
#include "host/base/Z_Report.h"
#include "host/widgets/Z_Widget.h"

#include <QTreeView>

class Z_ListView : public Z_RowsOf<QTreeView> {
public:
    // With check boxes the user ticks rows.
    explicit Z_ListView(bool ticks = false);
    ~Z_ListView() override;

    // Numbers are shown in the format, which outlives the list.
    void AddColumn(const QString &title, int width, const Z_NumberFormat *format = nullptr);
    void ShowColumn(int column, bool on) { setColumnHidden(column, !on); }
    // The pictures that rows name by their place.
    void SetPictures(const QStringList &keys);
    void SetMultiSelection(bool on);

    // Replaces all rows; nothing is selected. The same list, read again, keeps its place, and another begins at its top.
    void SetItems(const Z_ListItemList &rows);
    // False for a list whose rows could not be read, which is not an empty one.
    void SetReadable(bool isReadable) { isReadable_ = isReadable; }
    // Stands in place of rows.
    QString GetEmptyText() const;
    int GetItemCount() const;
    // In the order shown, with the user's ticks.
    Z_ListItemList GetItems() const;
    void SetAllChecks(bool on);

    // In the order shown.
    Z_ListItemList GetSelectedItems() const;
    int GetSelectedCount() const;
    // Those that are there, by their data; the first of them comes into view.
    void SelectItems(const Z_ListItemList &rows);
    void SelectData(const Z_ListItemData &key);
    void SelectIndex(int index);
    // The row that the pressed pick holds, the first one when it is empty. A value that is not there selects nothing, nor
    // does the focus: only the user's own choice may change it. The same where no pick is pressed.
    void SelectPicked();
    // Of the first selected row; -1 without any.
    int GetSelectedIndex() const;

    // Stays in force for rows that come later, and comes back with the third click on a column's title. Without it the rows stand
    // as they were given.
    void Sort(int column, bool ascending = true);

    // Order, widths and sorting of the columns.
    void StoreLayout(Z_Archive &archive) const override;
    void LoadLayout(Z_Archive &archive) override;

    // A title row and the rows as they stand.
    void WriteReport(Z_Report &report) const;

    // Double click or Enter on a row.
    void OnActivated(Z_Handler handler) { activated_ = std::move(handler); }
    // Where a context menu is wanted.
    void OnContextMenu(Z_GuardedFunction<void(const QPoint &)> handler) { contextMenu_ = std::move(handler); }

    // Can still be selected and sorted.
    void SetReadOnly(bool on) override;

    // As many as are to be seen at first.
    void SetRowsShown(int rows) { rowsShown_ = rows; }
    QSize sizeHint() const override;

    // The ticks.
    QString GetEntry() const override;

    void keyboardSearch(const QString &typed) override;

protected:
    void focusInEvent(QFocusEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;
    void mouseDoubleClickEvent(QMouseEvent *event) override;
    void contextMenuEvent(QContextMenuEvent *event) override;
    void paintEvent(QPaintEvent *event) override;
    void resizeEvent(QResizeEvent *event) override;

private:
    class Rows;
    class Header;
    // A row that only has a frame looks selected, so it is.
    void SelectFramed();
    void Select(const std::vector<int> &rows);
    std::vector<int> GetWidths() const;
    void SetWidths(const std::vector<int> &widths);
    // The columns share the room; whoever has set their widths keeps them.
    bool IsFitted() const;

    Rows *rows_;
    // As the screen wants them, and as they share the room that there is.
    std::vector<int> widths_, fitted_;
    int ownColumn_ = -1;
    int rowsShown_ = 8;
    bool isReadable_ = true;
    // The focus alone selects no row.
    bool waitsForUser_ = false;
    Z_Handler activated_;
    Z_GuardedFunction<void(const QPoint &)> contextMenu_;
};
