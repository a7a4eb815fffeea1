// Rows and tree nodes as use cases and models fill them; lists, combos and trees show copies. They need no display.
//
//     for (const Z_Sarvel_KastenSystem &system : *liste)
//         rows.Add({system.GetKurzbez(), system.GetBezeichnung(), system.GetKastenkorrektur()}, system.GetZid());
#pragma once

#include "host/base/Z_ID.h"
#include "host/base/Z_PtrArray.h"

#include <functional>
#include <list>
#include <variant>

// What a row stands for: a record id, a number or a text. Ids and numbers of equal value are equal, since some rows
// carry the one and are asked for the other. Derived classes bring their own comparison.
class Z_ListItemData {
public:
    Z_ListItemData(Z_ID id) : value_{id.ToInt64()} {}
    template <std::integral Number> Z_ListItemData(Number number) : value_{qint64(number)} {}
    Z_ListItemData(QString text) : value_{std::move(text)} {}
    virtual ~Z_ListItemData() = default;

    Z_ID GetZIDData() const { return Z_ID{Number()}; }
    int GetInt32Data() const { return int(Number()); }
    QString GetStringData() const;

    friend bool operator==(const Z_ListItemData &a, const Z_ListItemData &b) { return a.Equals(b); }

protected:
    virtual bool Equals(const Z_ListItemData &other) const { return value_ == other.value_; }

private:
    qint64 Number() const;

    std::variant<qint64, QString> value_;
};

// Shared by all copies of a row, so that derived data keep their class.
using Z_ItemDataPtr = std::shared_ptr<const Z_ListItemData>;
template <class Data> Z_ItemDataPtr MakeItemData(Data &&data) {
    using Plain = std::remove_cvref_t<Data>;
    using Class = std::conditional_t<std::derived_from<Plain, Z_ListItemData>, Plain, Z_ListItemData>;
    if constexpr (std::same_as<Plain, Z_ItemDataPtr>) return data;
    else return std::make_shared<const Class>(std::forward<Data>(data));
}
// Null equals null alone.
inline bool SameItemData(const Z_ListItemData *a, const Z_ListItemData *b) { return a && b ? *a == *b : a == b; }

// A text, or a number that the column's format shows and that sorts by its value.
class Z_ListCell {
public:
    Z_ListCell() = default;
    Z_ListCell(QString text) : value_{std::move(text)} {}
    // clang-format off
    template <class Number>
        requires std::is_arithmetic_v<Number>
    Z_ListCell(Number number) : value_{double(number)} {}
    // clang-format on

    const double *GetNumber() const { return std::get_if<double>(&value_); }
    QString GetText() const;

private:
    std::variant<QString, double> value_;
};

// Numbers by value, texts as the user's language orders them.
class Z_CellOrder {
public:
    Z_CellOrder();
    bool operator()(const Z_ListCell &a, const Z_ListCell &b) const;

private:
    std::function<bool(const QString &, const QString &)> textOrder_;
};

class Z_ListItem {
public:
    Z_ListItem() = default;
    explicit Z_ListItem(std::vector<Z_ListCell> cells) : cells_{std::move(cells)} {}

    void SetText(const QString &text) { SetColumn(0, text); }
    void SetColumn(int column, Z_ListCell cell);
    // Empty for a column that the row does not have.
    const Z_ListCell &GetColumn(int column) const;
    QString GetColumnText(int column) const { return GetColumn(column).GetText(); }

    template <class Data> void SetData(Data &&data) { data_ = MakeItemData(std::forward<Data>(data)); }
    const Z_ListItemData *GetData() const { return data_.get(); }
    // Of the data; empty without any.
    Z_ID GetZid() const { return data_ ? data_->GetZIDData() : Z_ID{}; }

    // Position in the filler's source.
    int GetIndex() const { return index_; }
    void SetIndex(int index) { index_ = index; }
    // Place in the list's pictures, shown before the first column; -1 for none.
    int GetPictureID() const { return picture_; }
    void SetPictureID(int picture) { picture_ = picture; }
    // The tick in lists with check boxes.
    bool GetCheck() const { return checked_; }
    void SetCheck(bool checked) { checked_ = checked; }
    // Shown on grey, as what always belongs to its list.
    bool IsShaded() const { return shaded_; }
    void SetShaded(bool shaded) { shaded_ = shaded; }

private:
    std::vector<Z_ListCell> cells_;
    Z_ItemDataPtr data_;
    int index_ = 0;
    int picture_ = -1;
    bool checked_ = false, shaded_ = false;
};

class Z_ListItemList : public Z_PtrArray<Z_ListItem> {
public:
    // A row at the end, with its position as index.
    Z_ListItem &Add(std::vector<Z_ListCell> cells) {
        Z_ListItem &row = *AddTail(std::make_unique<Z_ListItem>(std::move(cells)));
        row.SetIndex(Anzahl() - 1);
        return row;
    }
    template <class Data> Z_ListItem &Add(std::vector<Z_ListCell> cells, Data &&data) {
        Z_ListItem &row = Add(std::move(cells));
        row.SetData(std::forward<Data>(data));
        return row;
    }

    Z_Zid_Array GetZids() const {
        Z_Zid_Array ids;
        for (const Z_ListItem &row : *this) ids << row.GetZid();
        return ids;
    }

    // Equal rows keep their order.
    void SortByColumn(int column, bool ascending = true);
};

// A node with everything below it.
class Z_TreeItem {
public:
    Z_TreeItem() = default;
    explicit Z_TreeItem(QString text) : text_{std::move(text)} {}
    template <class Data>
    Z_TreeItem(QString text, Data &&data) : text_{std::move(text)}, data_{MakeItemData(std::forward<Data>(data))} {}

    // The new child stays where it is while the node lives.
    Z_TreeItem &AddChild(Z_TreeItem child) { return children_.emplace_back(std::move(child)); }
    const std::list<Z_TreeItem> &GetChildren() const { return children_; }

    const QString &GetText() const { return text_; }
    const Z_ListItemData *GetData() const { return data_.get(); }
    const Z_ItemDataPtr &ShareData() const { return data_; }

    // Places in the tree's pictures; -1 for none.
    int GetPictureID() const { return picture_; }
    int GetPictureIDForSelected() const { return selectedPicture_; }
    void SetPictures(int picture, int selected) {
        picture_ = picture;
        selectedPicture_ = selected;
    }
    bool IsBold() const { return bold_; }
    void SetBold(bool bold) { bold_ = bold; }
    // The tick in trees with check boxes.
    bool GetCheck() const { return checked_; }
    void SetCheck(bool checked) { checked_ = checked; }

private:
    QString text_;
    Z_ItemDataPtr data_;
    std::list<Z_TreeItem> children_;
    int picture_ = -1, selectedPicture_ = -1;
    bool bold_ = false, checked_ = false;
};
