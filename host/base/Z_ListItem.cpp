/*
 * Gives row data and cells their text, number and order. SortByColumn makes one Z_CellOrder, which
 * fetches the language's comparator once for the whole sort. Cells that a row lacks are compared
 * as empty texts.
 */
#include "host/base/Z_ListItem.h"

#include "host/base/Z_LanguageSettings.h"

#include <QLocale>

QString Z_ListItemData::GetStringData() const {
    const auto *const text = std::get_if<QString>(&value_);
    return text ? *text : QString::number(Number());
}

qint64 Z_ListItemData::Number() const {
    const auto *const number = std::get_if<qint64>(&value_);
    // A text that is no whole number gives 0, and so an id that is not valid.
    return number ? *number : std::get<QString>(value_).toLongLong();
}

QString Z_ListCell::GetText() const {
    if (const double *const number = GetNumber()) {
        QLocale locale;
        // Without group separators 1234.5 reads "1234,5" in a German locale, which GetFloat can
        // read back.
        locale.setNumberOptions(QLocale::OmitGroupSeparator);
        return locale.toString(*number, 'f', QLocale::FloatingPointShortest);
    }
    return std::get<QString>(value_);
}

Z_CellOrder::Z_CellOrder() : textOrder_{ZGetLanguageSettings().GetComparator()} {}

bool Z_CellOrder::operator()(const Z_ListCell &a, const Z_ListCell &b) const {
    const double *const left = a.GetNumber(), *const right = b.GetNumber();
    if (left && right) return *left < *right;
    // With one number and one text the number comes first, so 7 stands before "5".
    return left || right ? left != nullptr : textOrder_(a.GetText(), b.GetText());
}

void Z_ListItem::SetColumn(int column, Z_ListCell cell) {
    // Columns skipped over become empty cells: setting column 3 in a row of one cell makes it four
    // long.
    if (size_t(column) >= cells_.size()) cells_.resize(size_t(column) + 1);
    cells_[size_t(column)] = std::move(cell);
}

const Z_ListCell &Z_ListItem::GetColumn(int column) const {
    static const Z_ListCell empty;
    return column >= 0 && size_t(column) < cells_.size() ? cells_[size_t(column)] : empty;
}

void Z_ListItemList::SortByColumn(int column, bool ascending) {
    const Z_CellOrder order;
    Sort([&](const Z_ListItem &a, const Z_ListItem &b) {
        // Descending swaps the operands instead of negating the result, since a negated order
        // would put equal rows before each other, which no sort may be given.
        return ascending ? order(a.GetColumn(column), b.GetColumn(column)) : order(b.GetColumn(column), a.GetColumn(column));
    });
}
