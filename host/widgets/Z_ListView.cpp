#include "host/widgets/Z_ListView.h"

#include "host/base/Z_Archive.h"
#include "host/base/Z_Resource.h"
#include "host/widgets/Z_Choose.h"
#include "host/widgets/Z_Picture.h"

#include <QAbstractTableModel>
#include <QContextMenuEvent>
#include <QHeaderView>
#include <QKeyEvent>
#include <QPainter>

#include <numeric>
#include <ranges>

class Z_ListView::Rows : public QAbstractTableModel {
public:
    struct Column {
        QString title;
        const Z_NumberFormat *format;
    };

    Rows(QObject *parent, bool ticks) : QAbstractTableModel{parent}, ticks_{ticks} {}

    int rowCount(const QModelIndex &parent = {}) const override { return parent.isValid() ? 0 : int(items.size()); }
    int columnCount(const QModelIndex &parent = {}) const override { return parent.isValid() ? 0 : int(columns.size()); }

    QString GetText(const Z_ListItem &item, int column) const {
        const Z_ListCell &cell = item.GetColumn(column);
        const auto *const format = columns[size_t(column)].format;
        return format && cell.GetNumber() ? format->ToString(*cell.GetNumber()) : cell.GetText();
    }

    QVariant data(const QModelIndex &index, int role) const override {
        // The row to be copied, where there is none.
        if (!index.isValid()) return {};
        const Z_ListItem &item = items[size_t(index.row())];
        const int column = index.column();
        switch (role) {
        case Qt::DisplayRole: return GetText(item, column);
        // As the column's title.
        case Qt::TextAlignmentRole: return headerData(column, Qt::Horizontal, role);
        case Qt::CheckStateRole:
            return ticks_ && column == 0 ? QVariant{item.GetCheck() ? Qt::Checked : Qt::Unchecked} : QVariant{};
        case Qt::BackgroundRole: return item.IsShaded() ? QVariant{QColor{210, 210, 210}} : QVariant{};
        case Qt::DecorationRole: {
            const int picture = column == 0 ? item.GetPictureID() : -1;
            return picture >= 0 && picture < pictures.size() ? QVariant{pictures[picture]} : QVariant{};
        }
        default: return {};
        }
    }

    bool setData(const QModelIndex &index, const QVariant &value, int role) override {
        if (role != Qt::CheckStateRole) return false;
        items[size_t(index.row())].SetCheck(value.toInt() == Qt::Checked);
        emit dataChanged(index, index, {role});
        return true;
    }

    Qt::ItemFlags flags(const QModelIndex &index) const override {
        const auto base = QAbstractTableModel::flags(index);
        return ticks_ && !locked && index.column() == 0 ? base | Qt::ItemIsUserCheckable : base;
    }

    QVariant headerData(int section, Qt::Orientation orientation, int role) const override {
        if (orientation != Qt::Horizontal || section >= int(columns.size())) return {};
        if (role == Qt::DisplayRole) return columns[size_t(section)].title;
        const auto side = columns[size_t(section)].format ? Qt::AlignRight : Qt::AlignLeft;
        return role == Qt::TextAlignmentRole ? QVariant{int(Qt::AlignVCenter | side)} : QVariant{};
    }

    void Reset(std::function<void()> change) {
        beginResetModel();
        change();
        endResetModel();
    }

    // Answers the new place of each row.
    std::vector<int> Arrange() {
        std::vector<int> order(items.size()), places(items.size());
        std::iota(order.begin(), order.end(), 0);
        const Z_CellOrder less;
        const auto isBefore = [&](int a, int b) {
            const Z_ListItem &first = items[size_t(a)], &second = items[size_t(b)];
            if (sortColumn < 0) return first.GetIndex() < second.GetIndex();
            const Z_ListCell &left = first.GetColumn(sortColumn), &right = second.GetColumn(sortColumn);
            return ascending ? less(left, right) : less(right, left);
        };
        // Most rows come in their order.
        if (!std::ranges::is_sorted(order, isBefore)) std::ranges::stable_sort(order, isBefore);
        std::vector<Z_ListItem> arranged;
        arranged.reserve(items.size());
        for (const int place : order) {
            places[size_t(place)] = int(arranged.size());
            arranged.push_back(std::move(items[size_t(place)]));
        }
        items = std::move(arranged);
        return places;
    }

    // Selected rows keep their selection.
    void sort(int column, Qt::SortOrder direction) override {
        sortColumn = column < columnCount() ? column : -1;
        ascending = direction == Qt::AscendingOrder;
        emit layoutAboutToBeChanged();
        const std::vector<int> places = Arrange();
        const QModelIndexList before = persistentIndexList();
        QModelIndexList after;
        for (const QModelIndex &index : before) after << this->index(places[size_t(index.row())], index.column());
        changePersistentIndexList(before, after);
        emit layoutChanged();
    }

    std::vector<Z_ListItem> items;
    std::vector<Column> columns;
    QList<QIcon> pictures;
    int sortColumn = -1;
    bool ascending = true;
    // The ticks stay as they are.
    bool locked = false;

private:
    bool ticks_;
};

// Its arrow points up for an ascending order.
class Z_ListView::Header : public QHeaderView {
public:
    Header() : QHeaderView{Qt::Horizontal} {
        setSectionsMovable(true);
        setStretchLastSection(true);
        setDefaultAlignment(Qt::AlignLeft | Qt::AlignVCenter);
        setSortIndicator(-1, Qt::AscendingOrder);
        setSortIndicatorClearable(true);
        setHighlightSections(false);
    }

protected:
    void initStyleOptionForIndex(QStyleOptionHeader *option, int column) const override {
        QHeaderView::initStyleOptionForIndex(option, column);
        using Option = QStyleOptionHeader;
        if (option->sortIndicator == Option::None) return;
        option->sortIndicator = option->sortIndicator == Option::SortDown ? Option::SortUp : Option::SortDown;
        // The arrow stands where the title doesn't end.
        if (option->textAlignment & Qt::AlignRight) option->direction = Qt::RightToLeft;
    }
};

Z_ListView::Z_ListView(bool ticks) : rows_{new Rows{this, ticks}} {
    setModel(rows_);
    setRootIsDecorated(false);
    setUniformRowHeights(true);
    setAllColumnsShowFocus(true);
    setAlternatingRowColors(true);
    setSelectionMode(ExtendedSelection);
    setVerticalScrollMode(ScrollPerPixel);
    setEditTriggers(NoEditTriggers);
    setHeader(new Header);
    setSortingEnabled(true);
    connect(header(), &QHeaderView::sortIndicatorChanged, this, [this](int column) {
        if (column < 0 && ownColumn_ >= 0) Sort(ownColumn_);
    });
}

Z_ListView::~Z_ListView() = default;

void Z_ListView::SetReadOnly(bool on) { rows_->locked = on; }

void Z_ListView::AddColumn(const QString &title, int width, const Z_NumberFormat *format) {
    rows_->Reset([&] { rows_->columns.push_back({title, format}); });
    // No title is cut, in any language, nor covered by the arrow.
    constexpr int margins = 20;
    widths_.push_back(std::max(width, header()->fontMetrics().horizontalAdvance(title) + margins));
    SetWidths(widths_);
}

// The last column is left out: it reaches to the end of the list, whatever its width.
std::vector<int> Z_ListView::GetWidths() const {
    std::vector<int> widths;
    for (int i = 0; i < rows_->columnCount() - 1; ++i) widths.push_back(columnWidth(i));
    return widths;
}

void Z_ListView::SetWidths(const std::vector<int> &widths) {
    for (int i = 0; i < int(widths.size()); ++i) setColumnWidth(i, widths[size_t(i)]);
}

bool Z_ListView::IsFitted() const {
    const std::vector<int> widths = GetWidths();
    const auto isInForce = [&](const std::vector<int> &own) {
        return std::ranges::equal(widths, own | std::views::take(widths.size()));
    };
    return isInForce(widths_) || isInForce(fitted_);
}

void Z_ListView::resizeEvent(QResizeEvent *event) {
    QTreeView::resizeEvent(event);
    if (!IsFitted()) return;
    const int wanted = std::accumulate(widths_.begin(), widths_.end(), 0);
    fitted_ = widths_;
    for (int &width : fitted_) width = std::max(width, width * viewport()->width() / std::max(wanted, 1));
    SetWidths(fitted_);
}

void Z_ListView::SetPictures(const QStringList &keys) {
    rows_->pictures.clear();
    for (const QString &key : keys) rows_->pictures << ZGetIcon(key);
}

void Z_ListView::SetMultiSelection(bool on) { setSelectionMode(on ? ExtendedSelection : SingleSelection); }

void Z_ListView::SetItems(const Z_ListItemList &rows) {
    const auto isStillThere = [&](const Z_ListItem &old) {
        return old.GetData() &&
               std::ranges::any_of(rows, [&](const Z_ListItem &row) { return SameItemData(row.GetData(), old.GetData()); });
    };
    const auto &before = rows_->items;
    const bool isReadAgain = !before.empty() && (isStillThere(before.front()) || isStillThere(before.back()));
    rows_->Reset([&] {
        rows_->items.assign(rows.begin(), rows.end());
        rows_->Arrange();
    });
    if (!isReadAgain) scrollToTop();
}

int Z_ListView::GetItemCount() const { return rows_->rowCount(); }

Z_ListItemList Z_ListView::GetItems() const {
    Z_ListItemList items;
    for (const Z_ListItem &item : rows_->items) items.AddTail(std::make_unique<Z_ListItem>(item));
    return items;
}

void Z_ListView::SetAllChecks(bool on) {
    for (Z_ListItem &item : rows_->items) item.SetCheck(on);
    viewport()->update();
}

int Z_ListView::GetSelectedCount() const {
    const auto selection = selectionModel()->selection();
    return std::accumulate(selection.begin(), selection.end(), 0,
                           [](int sum, const auto &range) { return sum + range.height(); });
}

Z_ListItemList Z_ListView::GetSelectedItems() const {
    std::vector<int> places;
    for (const auto &range : selectionModel()->selection())
        for (int row = range.top(); row <= range.bottom(); ++row) places.push_back(row);
    std::ranges::sort(places);
    Z_ListItemList items;
    for (const int place : places) items.AddTail(std::make_unique<Z_ListItem>(rows_->items[size_t(place)]));
    return items;
}

void Z_ListView::Select(const std::vector<int> &rows) {
    QItemSelection selection;
    for (const int row : rows) selection.select(rows_->index(row, 0), rows_->index(row, rows_->columnCount() - 1));
    selectionModel()->select(selection, QItemSelectionModel::ClearAndSelect);
    if (rows.empty()) return;
    // The height of a row is measured once, in the style that the list will have.
    ensurePolished();
    selectionModel()->setCurrentIndex(rows_->index(rows.front(), 0), QItemSelectionModel::NoUpdate);
    scrollTo(rows_->index(rows.front(), 0));
}

void Z_ListView::SelectItems(const Z_ListItemList &rows) {
    std::vector<int> places;
    for (int i = 0; i < GetItemCount(); ++i) {
        const auto *const own = rows_->items[size_t(i)].GetData();
        if (std::ranges::any_of(rows, [&](const Z_ListItem &row) { return own && SameItemData(row.GetData(), own); }))
            places.push_back(i);
    }
    Select(places);
}

void Z_ListView::SelectData(const Z_ListItemData &key) {
    const auto found =
        std::ranges::find_if(rows_->items, [&](const Z_ListItem &row) { return SameItemData(row.GetData(), &key); });
    if (found == rows_->items.end()) Select({});
    else SelectIndex(int(found - rows_->items.begin()));
}

void Z_ListView::SelectIndex(int index) {
    if (index >= 0 && index < GetItemCount()) Select({index});
}

void Z_ListView::SelectPicked() {
    const auto *const picked = ZGetPickedValue();
    const auto isPicked = [&](const Z_ListItem &row) {
        if (!picked || picked->id.IsValid()) return picked && row.GetZid() == picked->id;
        return picked->text.isEmpty() || row.GetColumnText(0) == picked->text;
    };
    const int place = int(std::ranges::find_if(rows_->items, isPicked) - rows_->items.begin());
    SelectIndex(place);
    waitsForUser_ = place == GetItemCount();
}

int Z_ListView::GetSelectedIndex() const {
    int first = -1;
    for (const auto &range : selectionModel()->selection())
        if (first < 0 || range.top() < first) first = range.top();
    return first;
}

void Z_ListView::SelectFramed() { SelectIndex(std::max(0, currentIndex().row())); }

QString Z_ListView::GetEntry() const {
    QString ticks;
    for (const Z_ListItem &item : rows_->items)
        if (item.GetCheck()) ticks += u'|' + item.GetColumnText(0);
    return ticks;
}

void Z_ListView::Sort(int column, bool ascending) {
    ownColumn_ = column;
    sortByColumn(column, ascending ? Qt::AscendingOrder : Qt::DescendingOrder);
}

void Z_ListView::StoreLayout(Z_Archive &archive) const {
    const QByteArray state = header()->saveState();
    archive.StoreInt32(rows_->columnCount());
    archive.StoreBool(IsFitted());
    archive.StoreInt32(qint32(state.size()));
    archive.StoreBytes(state);
}

void Z_ListView::LoadLayout(Z_Archive &archive) {
    const int columns = archive.LoadInt32();
    const bool isFitted = archive.LoadBool();
    const QByteArray state = archive.LoadBytes(archive.LoadCount());
    if (columns != rows_->columnCount()) return;
    // Which columns there are is the screen's affair.
    std::vector<bool> hidden;
    for (int i = 0; i < columns; ++i) hidden.push_back(isColumnHidden(i));
    if (!header()->restoreState(state)) return;
    header()->setSortIndicatorClearable(true);
    for (int i = 0; i < columns; ++i) setColumnHidden(i, hidden[size_t(i)]);
    if (isFitted) SetWidths(widths_);
}

void Z_ListView::WriteReport(Z_Report &report) const {
    std::vector<int> columns;
    for (int position = 0; position < rows_->columnCount(); ++position)
        if (const int column = header()->logicalIndex(position); !isColumnHidden(column)) columns.push_back(column);

    QStringList cells;
    for (const int column : columns) cells << rows_->columns[size_t(column)].title;
    report.AddFormat(Z_ReportEntry::Ueberschrift, true);
    report.AddRow(cells);
    report.AddFormat(Z_ReportEntry::Ueberschrift, false);
    for (const Z_ListItem &item : rows_->items) {
        cells.clear();
        for (const int column : columns) cells << rows_->GetText(item, column);
        report.AddRow(cells);
    }
}

QSize Z_ListView::sizeHint() const {
    constexpr int widest = 1200;
    const int width = std::accumulate(widths_.begin(), widths_.end(), 2 * frameWidth() + 20);
    return {std::min(width, widest), header()->sizeHint().height() + rowsShown_ * (fontMetrics().height() + 8)};
}

void Z_ListView::focusInEvent(QFocusEvent *event) {
    QTreeView::focusInEvent(event);
    const bool isByKey = event->reason() == Qt::TabFocusReason || event->reason() == Qt::BacktabFocusReason;
    if (isByKey && !waitsForUser_ && GetSelectedCount() == 0) SelectFramed();
}

void Z_ListView::keyboardSearch(const QString &typed) {
    // Rows are found by what they begin with, wherever the mouse has been.
    if (const QModelIndex current = currentIndex(); current.column() > 0)
        selectionModel()->setCurrentIndex(current.siblingAtColumn(0), QItemSelectionModel::NoUpdate);
    QTreeView::keyboardSearch(typed);
}

void Z_ListView::keyPressEvent(QKeyEvent *event) {
    const bool isEnter = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
    if (IsTaken(*event)) return;
    if (isEnter && activated_ && GetSelectedCount() > 0) return activated_();
    constexpr int moving[]{Qt::Key_Up, Qt::Key_Down, Qt::Key_PageUp, Qt::Key_PageDown, Qt::Key_Home, Qt::Key_End, Qt::Key_Space};
    const bool begins = GetSelectedCount() == 0 && std::ranges::count(moving, event->key());
    if (begins) SelectFramed();
    if (!begins || event->key() == Qt::Key_Home || event->key() == Qt::Key_End) QTreeView::keyPressEvent(event);
}

void Z_ListView::mouseDoubleClickEvent(QMouseEvent *event) {
    if (activated_ && indexAt(event->pos()).isValid()) activated_();
}

void Z_ListView::contextMenuEvent(QContextMenuEvent *event) {
    if (contextMenu_) contextMenu_(event->globalPos());
}

QString Z_ListView::GetEmptyText() const { return ZGetText(isReadable_ ? u"ZST_LISTE_LEER"_s : u"ZST_LISTE_UNGELESEN"_s); }

void Z_ListView::paintEvent(QPaintEvent *event) {
    QTreeView::paintEvent(event);
    if (GetItemCount() > 0) return;
    QPainter painter{viewport()};
    painter.setPen(palette().color(QPalette::Disabled, QPalette::Text));
    painter.drawText(viewport()->rect(), Qt::AlignCenter, GetEmptyText());
}
