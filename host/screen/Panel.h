// A panel as a table: a line a widget, with its id, its caption and the member that it edits. The host lays it out,
// sets the validators and carries the values both ways.
//
//     using namespace Panels;
//     const Panel<Z_Kasten> panel{"ROLLLADEN_KASTEN_ALLGEMEIN", {
//         group("ROLL_ALLGEMEIN"),
//         edit(8, "ROLL_KURZBEZEICHNUNG", &Z_Kasten::kurzbez, key(20)),
//         check(12, "ZST_AKTIV", &Z_Kasten::aktiv),
//         group("ROLL_MASSE"),
//         edit(25, "ROLL_KASTENHOEHE", &Z_Kasten::kastenhoehe, millimetre()),
//         list(6, {{3, 1873}, {4, 1874}, {5, 1875}, {34, 1879}})}};
//
// Groups stand in columns, as many as the panel needs; lists, trees, tabs and the like take the whole width below them.
// A member can also be a function that answers a reference to it:  [](auto &daten) -> auto & { return daten.links.id; }
#pragma once

#include "host/data/Members.h"
#include "host/widgets/Z_Choose.h"
#include "host/widgets/Z_Edit.h"
#include "host/widgets/Z_Grid.h"
#include "host/widgets/Z_ListView.h"
#include "host/widgets/Z_Picture.h"
#include "host/widgets/Z_PrintTextEdit.h"
#include "host/widgets/Z_TreeView.h"

#include <tuple>

struct PanelItem {
    enum class Kind {
        // clang-format off
        Group, Column, Heads, Edit, Check, Combo, Label, Text, Pick, PickEdit, Button, Picture,
        // The whole width of the panel.
        List, Tree, Grid, Tabs, Split
        // clang-format on
    };
    struct ListButton {
        int id, command;
    };
    struct SubPanel {
        int id;
        const char *captionKey = "";
    };

    Kind kind;
    int id = 0;
    const char *captionKey = "";
    std::function<std::unique_ptr<IValidator>()> validator;
    std::function<void(Z_ListItemList &)> rows;
    const char *sketch = "";
    int command = 0;
    int limit = 0;
    bool readOnly = false, beside = false, ticks = false, isPath = false;
    std::vector<ListButton> buttons;
    std::vector<const char *> heads;
    std::vector<SubPanel> panels;
    // Of a split: the panels of its second half.
    std::vector<SubPanel> otherPanels;
    Qt::Orientation orientation = Qt::Horizontal;

    // What the line's widget does by itself, as a pick that knows what to choose from. Called when it has been made.
    std::function<void(Z_Widget &widget)> prepare;
    // After all lines have shown their values: for fields that tell of this one's.
    std::function<void(Z_Widget &widget)> shown;

    // From the edited object into the widget, and back.
    std::function<void(const void *object, Z_Widget &widget)> show;
    std::function<void(void *object, const Z_Widget &widget)> take;
};

class PanelTable {
public:
    PanelTable(const char *key, std::vector<PanelItem> items) : key_{key}, items_{std::move(items)} {}

    const char *GetKey() const { return key_; }
    void Build(Z_WidgetContainer &panel) const;

protected:
    void Show(const void *object, const Z_WidgetContainer &panel) const;
    void Take(void *object, const Z_WidgetContainer &panel) const;

private:
    const char *key_;
    std::vector<PanelItem> items_;
};

namespace Panels {

// Values on their way between a member and its widget.
inline void Show(Z_Edit &edit, const QString &value) { edit.SetText(value); }
inline void Show(Z_Edit &edit, int value) { edit.SetInt32(value); }
inline void Show(Z_Edit &edit, double value) { edit.SetDouble(value); }
inline void Show(Z_Edit &edit, Z_Currency value) { edit.SetCurrency(value); }
inline void Take(const Z_Edit &edit, QString &value) { value = edit.GetText(); }
inline void Take(const Z_Edit &edit, int &value) { value = edit.GetInt32(); }
inline void Take(const Z_Edit &edit, double &value) { value = edit.GetDouble(); }
inline void Take(const Z_Edit &edit, Z_Currency &value) { value = edit.GetCurrency(); }
inline void Show(Z_CheckBox &check, int value) { check.SetCheck(value); }
inline void Take(const Z_CheckBox &check, int &value) { value = check.GetCheck(); }
inline void Take(const Z_CheckBox &check, bool &value) { value = check.GetCheck() == 1; }
inline void Show(Z_ComboBox &combo, int value) { combo.SelectData(value); }
// Without a selection the member keeps its value.
inline void Take(const Z_ComboBox &combo, int &value) {
    if (const auto *const data = combo.GetSelectedData()) value = data->GetInt32Data();
}
// Of a record. Without a selection there is none.
inline void Show(Z_ComboBox &combo, Z_ID value) { combo.SelectData(value); }
inline void Take(const Z_ComboBox &combo, Z_ID &value) {
    const auto *const data = combo.GetSelectedData();
    value = data ? data->GetZIDData() : Z_ID{};
}
inline void Show(Z_ChooseButton &pick, const QString &value) { pick.SetText(value); }
inline void Take(const Z_ChooseButton &pick, QString &value) { value = pick.GetText(); }
// A number by which something is known; 0 is none.
inline void Show(Z_ChooseButton &pick, int value) { pick.SetText(value ? QString::number(value) : QString{}); }
inline void Take(const Z_ChooseButton &pick, int &value) { value = pick.GetText().toInt(); }
inline void Show(Z_ChooseButton &pick, Z_ID value) { pick.SetData(value); }
inline void Take(const Z_ChooseButton &pick, Z_ID &value) { value = pick.GetData(); }
inline void Show(Z_PrintTextEdit &text, const Z_MultiLanguageText &value) { text.SetValue(value); }
inline void Take(const Z_PrintTextEdit &text, Z_MultiLanguageText &value) { value = text.GetValue(); }

// Empty members show nothing, or what 0 shows, and stay as they are while nobody enters anything.
template <class Widget, class T> void Show(Widget &widget, const X_Value<T> &value) {
    if constexpr (std::same_as<Widget, Z_Edit>) {
        if (value.IsNull()) return widget.SetText({});
    }
    Show(widget, value.Get());
}
template <class Widget, class T> void Take(const Widget &widget, X_Value<T> &value) {
    T plain = value.Get();
    Take(widget, plain);
    bool isEntered = plain != value.Get();
    if constexpr (std::same_as<Widget, Z_Edit>) isEntered |= value.IsNull() && !widget.GetText().isEmpty();
    if (!isEntered) return;
    value = plain;
    if constexpr (std::same_as<T, Z_ID>) {
        if (!plain.IsValid()) value.Reset();
    }
}

// What a line may say beside its id, caption and member.
template <class Change> struct Option { Change change; };
template <class T> inline constexpr bool isOption = false;
template <class Change> inline constexpr bool isOption<Option<Change>> = true;

template <class Create> auto validator(Create create) {
    return Option{[create](PanelItem &item) { item.validator = create; }};
}
// Short names.
inline auto key(int maxLength) {
    return Option{[maxLength](PanelItem &item) {
        item.validator = [maxLength] { return std::make_unique<Z_KeyValidator>(maxLength); };
        item.limit = maxLength;
    }};
}
inline auto whole(int lowest, int highest) {
    return validator([lowest, highest] { return std::make_unique<Z_IntValidator>(lowest, highest); });
}
// The rows of a combo.
template <class Fill> auto rows(Fill fill) {
    return Option{[fill](PanelItem &item) { item.rows = fill; }};
}
// The picture that explains the field while the user is in it.
inline auto sketch(const char *pictureKey) {
    return Option{[pictureKey](PanelItem &item) { item.sketch = pictureKey; }};
}
inline auto command(int id) {
    return Option{[id](PanelItem &item) { item.command = id; }};
}
// What every such line's widget does by itself, as its class is asked for:
//     made<Z_ChooseButton>([](Z_ChooseButton &pick) { pick.OnPicked(...); })
template <class Widget, class Prepare> auto made(Prepare prepare) {
    return Option{
        [prepare](PanelItem &item) { item.prepare = [prepare](Z_Widget &widget) { prepare(dynamic_cast<Widget &>(widget)); }; }};
}
// At most so many characters; columns of a table class bring their own limit.
inline auto limit(int characters) {
    return Option{[characters](PanelItem &item) { item.limit = characters; }};
}
inline const Option readOnly{[](PanelItem &item) { item.readOnly = true; }};
// Long enough for the path of a file.
inline const Option path{[](PanelItem &item) { item.isPath = true; }};
// To the right of the line before.
inline const Option beside{[](PanelItem &item) { item.beside = true; }};
// With check boxes.
inline const Option ticks{[](PanelItem &item) { item.ticks = true; }};

// A line whose object is not yet known.
template <class Widget, class Member> struct BoundItem {
    PanelItem item;
    Member member;
};

template <class... Options> PanelItem Unbound(PanelItem::Kind kind, int id, const char *captionKey, const Options &...options) {
    PanelItem item{kind, id, captionKey};
    (options.change(item), ...);
    return item;
}
template <class Widget> auto Line(PanelItem::Kind kind, int id, const char *captionKey) { return Unbound(kind, id, captionKey); }
template <class Widget, class First, class... Options>
auto Line(PanelItem::Kind kind, int id, const char *captionKey, const First &first, const Options &...options) {
    if constexpr (isOption<First>) return Unbound(kind, id, captionKey, first, options...);
    else return BoundItem<Widget, First>{Unbound(kind, id, captionKey, options...), first};
}

// The lines. Each takes, after its caption, the member that it edits and options; both may be missing.
auto edit(int id, const char *captionKey, const auto &...rest) {
    return Line<Z_Edit>(PanelItem::Kind::Edit, id, captionKey, rest...);
}
auto check(int id, const char *captionKey, const auto &...rest) {
    return Line<Z_CheckBox>(PanelItem::Kind::Check, id, captionKey, rest...);
}
auto combo(int id, const char *captionKey, const auto &...rest) {
    return Line<Z_ComboBox>(PanelItem::Kind::Combo, id, captionKey, rest...);
}
auto pick(int id, const char *captionKey, const auto &...rest) {
    return Line<Z_ChooseButton>(PanelItem::Kind::Pick, id, captionKey, rest...);
}
auto pickEdit(int id, const char *captionKey, const auto &...rest) {
    return Line<Z_Edit>(PanelItem::Kind::PickEdit, id, captionKey, rest...);
}
// A print text in all languages.
auto text(int id, const auto &...rest) { return Line<Z_PrintTextEdit>(PanelItem::Kind::Text, id, "ZST_DRUCKTEXT", rest...); }
auto label(int id, const char *key = "", const auto &...options) { return Unbound(PanelItem::Kind::Label, id, key, options...); }
auto button(int id, const char *captionKey, const auto &...options) {
    return Unbound(PanelItem::Kind::Button, id, captionKey, options...);
}
inline auto picture(int id, const char *captionKey = "") { return Unbound(PanelItem::Kind::Picture, id, captionKey); }
inline auto tree(int id, const auto &...options) { return Unbound(PanelItem::Kind::Tree, id, "", options...); }
inline auto grid(int id) { return Unbound(PanelItem::Kind::Grid, id, ""); }
// A list with the buttons of its commands.
inline auto list(int id, std::vector<PanelItem::ListButton> buttons = {}, const auto &...options) {
    PanelItem item = Unbound(PanelItem::Kind::List, id, "", options...);
    item.buttons = std::move(buttons);
    return item;
}
// Pages with their captions.
inline PanelItem tabs(int id, std::vector<PanelItem::SubPanel> pages) {
    PanelItem item = Unbound(PanelItem::Kind::Tabs, id, "");
    item.panels = std::move(pages);
    return item;
}
// Two halves with a bar between them; the panels of a half lie one upon the other.
inline PanelItem split(int id, Qt::Orientation orientation, std::vector<PanelItem::SubPanel> first,
                       std::vector<PanelItem::SubPanel> second) {
    PanelItem item = Unbound(PanelItem::Kind::Split, id, "");
    item.panels = std::move(first);
    item.otherPanels = std::move(second);
    item.orientation = orientation;
    return item;
}
// A heading; what follows belongs to it.
inline PanelItem group(const char *captionKey = "") { return Unbound(PanelItem::Kind::Group, 0, captionKey); }
// Captions above fields that stand beside each other.
inline PanelItem heads(std::vector<const char *> captionKeys) {
    PanelItem item = Unbound(PanelItem::Kind::Heads, 0, "");
    item.heads = std::move(captionKeys);
    return item;
}
// What follows stands in the next column.
inline PanelItem column() { return Unbound(PanelItem::Kind::Column, 0, ""); }

// The width of the column that a member of a table class is stored in; 0 for any other.
template <class T, class Member> int ColumnWidth(const Member &member) {
    int width = 0;
    if constexpr (requires { T::table; }) {
        std::apply(
            [&](const auto &...column) {
                const auto compare = [&](const auto &c) {
                    if constexpr (std::same_as<std::remove_cvref_t<decltype(c.member)>, Member>)
                        if (c.member == member) width = c.width;
                };
                (compare(column), ...);
            },
            EntriesOf<T>());
    }
    return width;
}

} // namespace Panels

// The panel of a screen that edits one object.
template <class T> class Panel : public PanelTable {
public:
    class Item : public PanelItem {
    public:
        Item(PanelItem item) : PanelItem{std::move(item)} {}
        template <class Widget, class Member> Item(Panels::BoundItem<Widget, Member> bound) : PanelItem{std::move(bound.item)} {
            const auto member = bound.member;
            show = [member](const void *object, Z_Widget &widget) {
                Panels::Show(dynamic_cast<Widget &>(widget), std::invoke(member, *static_cast<const T *>(object)));
            };
            take = [member](void *object, const Z_Widget &widget) {
                Panels::Take(dynamic_cast<const Widget &>(widget), std::invoke(member, *static_cast<T *>(object)));
            };
            if (limit == 0) limit = Panels::ColumnWidth<T>(member);
        }
    };

    Panel(const char *key, std::initializer_list<Item> items) : PanelTable{key, {items.begin(), items.end()}} {}
    Panel(const char *key, const std::vector<Item> &items) : PanelTable{key, {items.begin(), items.end()}} {}

    void Show(const T &object, const Z_WidgetContainer &panel) const { PanelTable::Show(&object, panel); }
    void Take(T &object, const Z_WidgetContainer &panel) const { PanelTable::Take(&object, panel); }
};
