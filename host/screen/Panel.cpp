/*
 * Turns the lines of a panel table into laid out widgets and carries values between these and the
 * edited object. A Builder that lives only during PanelTable::Build takes the lines in order:
 * fields go into the grid of the last group, lists and other wide things are set aside. When the
 * last line is done, Arrange spreads the groups over columns and puts the wide things below. Row,
 * place and a pending column break pass from line to line, so the order of the table matters. Show
 * and Take find the widgets again by their ids.
 */
#include "host/screen/Panel.h"

#include "host/base/Z_Resource.h"
#include "host/screen/Z_Command.h"

#include <QApplication>
#include <QBoxLayout>
#include <QStackedLayout>

namespace {

using Kind = PanelItem::Kind;

constexpr int columnGap = 28, groupGap = 14, rowGap = 6, captionGap = 10, fieldHeight = 26, widestField = 380, pageMargin = 12;

// As wide as what is to be entered, within reason.
int WidthFor(const Z_Edit &edit, const PanelItem &item) {
    // Counts characters, then adds two for the margin: a limit of 20 gives 22 average characters,
    // no limit 36, a path without one 72.
    constexpr int numberLength = 10, shortest = 4, pathLength = 70;
    const int longest = item.isPath ? pathLength : 34;
    int length = item.limit > 0 ? item.limit : longest;
    if (const auto *const validator = edit.GetValidator()) {
        // A validator without a format checks text, and the length then starts from the limit.
        // With a format it starts from 10, whatever the limit is. Only whole numbers and text are
        // shortened: if 1111 is impossible but 111 is not, 3 remains, which the clamp below raises
        // to 4.
        const Z_NumberFormat *const format = validator->GetFormat();
        if (format) length = numberLength;
        if (!format || format->GetNbrOfDecimals() == 0)
            while (length > 1 && validator->Check(QString(length, u'1')) == IValidator::State::Impossible) --length;
    }
    return (std::clamp(length, shortest, longest) + 2) * edit.fontMetrics().averageCharWidth();
}

// Shows a command's text and picture and follows its state.
class CommandButton : public Z_PushButton {
public:
    Z_PushButton *SetCommand(int command) {
        const auto *const known = ZGetActiveCommandManager().Find(command);
        // An unknown command leaves the button without text and action.
        if (!known) return this;
        setText(known->GetText());
        SetPictureKey(QString::fromLatin1(known->picture));
        // The panel is used without a test, so the button must be added to it before this call, as
        // Create and CreateButtons do.
        Z_Pac_Basis *const pac = GetPanel()->GetPac();
        OnPressed([command, pac] { ZGetActiveCommandManager().Emit(command, pac); });
        ZGetActiveCommandManager().Follow(
            this, [this, command, pac] { setEnabled(ZGetActiveCommandManager().IsEnabled(command, pac)); });
        return this;
    }
    // The command's own rule decides.
    void SetReadOnly(bool) override {}
};

// Lays a panel out: groups in columns, each with captions and fields, and below them what needs the whole width.
class Builder {
public:
    // The panel must not have a layout yet, as Qt gives a widget only one; so a panel can be built
    // once.
    explicit Builder(Z_WidgetContainer &panel) : panel_{panel}, layout_{new QVBoxLayout{&panel}} {
        layout_->setContentsMargins(0, 0, 0, 0);
        layout_->setSpacing(groupGap);
    }

    void Build(const std::vector<PanelItem> &items) {
        for (const PanelItem &item : items) Add(item);
        Arrange();
    }

private:
    // Of a row: caption, field and unit, and the same again for what stands beside.
    static constexpr int parts = 3;

    // A group while the panel is being built. Its weight is 1 for a heading, a row of heads or a
    // row of fields, 4 for a text and 6 for a picture: a heading, two edits and a text make 7.
    // Fields beside others add nothing.
    struct Group {
        QWidget *widget;
        QGridLayout *grid;
        // How high it will be, in rows.
        int weight = 0;
        // Of the widest caption; 0 when all fields name themselves.
        int captionWidth = 0;
        bool startsColumn = false;
        bool stretches = false;
    };

    void Add(const PanelItem &item) {
        // This only leaves a mark that the next group takes. Fields that follow without a new
        // group still go into the old one.
        if (item.kind == Kind::Column) startsColumn_ = true;
        else if (item.kind == Kind::Group) AddGroup(item.captionKey);
        else if (item.kind == Kind::Heads) AddHeads(item.heads);
        else if (item.kind >= Kind::List) AddWide(item);
        else AddField(item);
    }

    void AddGroup(const char *captionKey) {
        Group group{new QWidget, new QGridLayout};
        auto *const box = new QVBoxLayout{group.widget};
        box->setContentsMargins({});
        if (*captionKey) {
            auto *const heading = new QLabel{ZGetText(captionKey)};
            heading->setObjectName(u"heading"_s);
            heading->setIndent(0);
            box->addWidget(heading);
            group.weight = 1;
        }
        group.grid->setVerticalSpacing(rowGap);
        group.grid->setHorizontalSpacing(captionGap);
        box->addLayout(group.grid);
        // Takes the mark and clears it, so that one column line moves one group.
        group.startsColumn = std::exchange(startsColumn_, false);
        groups_.push_back(group);
    }

    void AddHeads(const std::vector<const char *> &captionKeys) {
        // There must be a group already; unlike AddField, this makes none.
        QGridLayout &grid = *groups_.back().grid;
        const int row = grid.rowCount();
        // A field with caption and unit takes three grid columns, so fields stand in columns 1, 4
        // and 7. Each head starts there and also covers the unit's column.
        int place = 1;
        for (const char *const key : captionKeys) {
            grid.addWidget(new QLabel{ZGetText(key)}, row, place, 1, 2);
            place += parts;
        }
        ++groups_.back().weight;
    }

    template <class Widget, class... Args> Widget *Create(const PanelItem &item, Args... args) {
        auto *const widget = new Widget(args...);
        panel_.Add(item.id, widget);
        widget->SetSketch(QString::fromLatin1(item.sketch));
        // At this point the widget is on its panel, but the validator, the limit and the rows of a
        // combo are set only afterwards and would replace what is set here.
        if (item.prepare) item.prepare(*widget);
        // One line with a sketch is enough to reserve the place for pictures beside the columns.
        hasSketches_ = hasSketches_ || *item.sketch;
        return widget;
    }

    Z_Edit *Prepare(Z_Edit *edit, const PanelItem &item) {
        if (item.validator) edit->SetValidator(item.validator());
        edit->SetTextLimit(item.limit);
        // WidthFor reads the validator from the edit, so this has to follow SetValidator.
        edit->setMinimumWidth(WidthFor(*edit, item));
        return edit;
    }

    Z_Widget *CreateField(const PanelItem &item) {
        switch (item.kind) {
        case Kind::Edit: return Prepare(Create<Z_Edit>(item), item);
        case Kind::PickEdit: {
            auto *const edit = Create<Z_ChooseEdit>(item);
            // Captures the panel and not the Builder, which is gone by the time the user picks
            // something.
            if (item.command)
                edit->OnPicked(
                    [this_ = &panel_, command = item.command] { ZGetActiveCommandManager().Emit(command, this_->GetPac()); });
            Prepare(edit, item);
            // The button takes none of the room for the text.
            constexpr int button = 28;
            // Must be done before PlaceField, which makes the minimum width of a number field its
            // maximum as well.
            edit->setMinimumWidth(edit->minimumWidth() + button);
            return edit;
        }
        case Kind::Check: return Create<Z_CheckBox>(item);
        case Kind::Combo: {
            auto *const combo = Create<Z_ComboBox>(item);
            Z_ListItemList rows;
            if (item.rows) item.rows(rows);
            combo->SetItems(rows);
            return combo;
        }
        case Kind::Pick: return Create<Z_ChooseButton>(item);
        case Kind::Text: return Create<Z_PrintTextEdit>(item);
        case Kind::Picture: return Create<Z_PictureViewer>(item);
        case Kind::Label: {
            auto *const label = Create<Z_Label>(item);
            // The first thing on a panel is its title.
            if (panel_.GetOrder().size() == 1) label->setObjectName(u"title"_s);
            label->setIndent(0);
            label->SetText(ZGetText(item.captionKey));
            return label;
        }
        default: {
            Z_PushButton *const button =
                item.command ? Create<CommandButton>(item)->SetCommand(item.command) : Create<Z_PushButton>(item);
            // Comes after SetCommand, so a caption in the table wins over the command's own text.
            if (*item.captionKey) button->setText(ZGetText(item.captionKey));
            return button;
        }
        }
    }

    static bool IsHigh(const PanelItem &item) { return item.kind == Kind::Text || item.kind == Kind::Picture; }

    void AddField(const PanelItem &item) {
        if (groups_.empty()) AddGroup("");
        // Taken only after AddGroup, because a new group may move the others in memory and leave a
        // reference dangling.
        Group &group = groups_.back();
        Z_Widget &field = *CreateField(item);
        // Stays in the row of the field before and moves three columns on. The first field of a
        // group must therefore not be a beside one: row_ and place_ would still belong to another
        // grid.
        if (item.beside) {
            place_ += parts;
        } else {
            row_ = group.grid->rowCount();
            place_ = 0;
            group.weight += item.kind == Kind::Text ? 4 : item.kind == Kind::Picture ? 6 : 1;
        }
        AddCaption(group, field, item);
        PlaceField(group, field, item);
        if (item.readOnly) field.SetReadOnly(true);
    }

    // Check boxes, buttons and labels say themselves what they are.
    void AddCaption(Group &group, Z_Widget &field, const PanelItem &item) {
        // A check box shows the caption itself and needs no label.
        if (item.kind == Kind::Check) return field.SetCaption(ZGetText(item.captionKey));
        if (item.kind == Kind::Button || item.kind == Kind::Label || !*item.captionKey) return;
        auto *const label = new QLabel;
        label->setBuddy(&field.GetQWidget());
        group.grid->addWidget(label, row_, place_, IsHigh(item) ? Qt::AlignTop : Qt::AlignVCenter);
        field.AddCompanion(label);
        field.SetCaption(ZGetText(item.captionKey));
        // Counts only captions at the left edge, since Finish aligns just grid column 0. The width
        // is read after SetCaption, because the label was made without text.
        if (place_ == 0) group.captionWidth = std::max(group.captionWidth, label->minimumWidth());
    }

    void PlaceField(Group &group, Z_Widget &field, const PanelItem &item) {
        QWidget &widget = field.GetQWidget();
        const auto *const edit = dynamic_cast<Z_Edit *>(&field);
        // Right alignment is the sign of a number field; it decides both the width and whether a
        // unit follows.
        const bool isNumber = edit && edit->alignment() & Qt::AlignRight;
        if (!IsHigh(item)) {
            widget.setMinimumHeight(fieldHeight);
            // A number field gets a fixed width, so that its unit stands right behind it. Others
            // grow up to 380 pixels, paths and labels without this bound.
            if (item.kind != Kind::Label && !item.isPath) widget.setMaximumWidth(isNumber ? widget.minimumWidth() : widestField);
        }
        // Spare width goes to the third column of each part. Fields that span it can grow, while a
        // number and its unit stay together on the left.
        group.grid->setColumnStretch(place_ + 2, 1);
        if (item.kind == Kind::Label) {
            group.grid->addWidget(&widget, row_, place_, 1, parts);
        } else if (isNumber) {
            group.grid->addWidget(&widget, row_, place_ + 1);
            AddUnit(group, field, *edit);
        } else {
            // Left alignment keeps a button at its natural width; without it the button would fill
            // both columns.
            group.grid->addWidget(&widget, row_, place_ + 1, 1, 2, item.kind == Kind::Button ? Qt::AlignLeft : Qt::Alignment{});
        }
        if (!IsHigh(item)) return;
        // Texts and pictures take the spare height. The mark on the group makes Arrange and Finish
        // pass that height down to it.
        group.grid->setRowStretch(row_, 1);
        group.stretches = true;
    }

    void AddUnit(Group &group, Z_Widget &field, const Z_Edit &edit) {
        const Z_NumberFormat *const format = edit.GetFormat();
        if (!format || format->GetSymbol().isEmpty()) return;
        auto *const unit = new QLabel{format->GetSymbol()};
        unit->setObjectName(u"unit"_s);
        group.grid->addWidget(unit, row_, place_ + 2);
        field.AddCompanion(unit);
    }

    void AddWide(const PanelItem &item) {
        auto *const box = new QWidget;
        auto *const layout = new QVBoxLayout{box};
        layout->setContentsMargins({});
        // A group without fields is the heading of what follows.
        if (!groups_.empty() && groups_.back().grid->isEmpty()) {
            // The heading moves into this box and its group is dropped, so that Arrange does not
            // place it a second time. Fields after this line go to the group before, or to a new
            // nameless one.
            layout->addWidget(groups_.back().widget);
            groups_.pop_back();
        }
        // Tab comes to the rows before their buttons, which stand above them.
        const int above = layout->count();
        layout->addWidget(&CreateWide(item)->GetQWidget());
        // The index is 1 when a heading has moved in and 0 otherwise, so the buttons come between
        // heading and rows.
        if (!item.buttons.empty()) layout->insertLayout(above, CreateButtons(item.buttons));
        wide_.push_back(box);
    }

    QLayout *CreateButtons(const std::vector<PanelItem::ListButton> &buttons) {
        auto *const row = new QHBoxLayout;
        for (const auto &[id, command] : buttons) {
            auto *const button = new CommandButton;
            panel_.Add(id, button);
            button->SetCommand(command);
            row->addWidget(button);
        }
        // Takes the spare width, so that the buttons stay together on the left.
        row->addStretch();
        return row;
    }

    Z_WidgetContainer *CreatePanel(const PanelItem::SubPanel &part) {
        auto *const panel = new Z_WidgetContainer;
        panel_.AddPanel(part.id, panel);
        return panel;
    }

    template <class Rows> Rows *TakesKeys(Rows *rows) {
        rows->OnKey([this_ = &panel_](const QKeyEvent &event) { return ZEmitForKey(event, this_->GetPac()); });
        return rows;
    }

    Z_Widget *CreateWide(const PanelItem &item) {
        switch (item.kind) {
        case Kind::List: return TakesKeys(Create<Z_ListView>(item, item.ticks));
        case Kind::Tree: return TakesKeys(Create<Z_TreeView>(item, item.ticks));
        case Kind::Grid: return Create<Z_Grid>(item);
        case Kind::Tabs: {
            auto *const tabs = Create<Z_TabContainer>(item);
            for (const auto &part : item.panels) {
                auto *const page = CreatePanel(part);
                page->setContentsMargins(pageMargin, pageMargin, pageMargin, pageMargin);
                tabs->addTab(page, ZGetText(part.captionKey));
            }
            return tabs;
        }
        default: {
            auto *const split = Create<Z_SplitBar>(item);
            split->setOrientation(item.orientation);
            // The halves are told apart by address. Only the second one of a horizontal split gets
            // a left margin, which keeps its content off the bar.
            for (const auto *const half : {&item.panels, &item.otherPanels}) {
                auto *const place = new QWidget;
                auto *const stack = new QVBoxLayout{place};
                stack->setContentsMargins(half == &item.otherPanels && item.orientation == Qt::Horizontal ? pageMargin : 0, 0, 0,
                                          0);
                for (const auto &part : *half) stack->addWidget(CreatePanel(part));
                split->addWidget(place);
                // Otherwise it would not count for the window's size.
                place->show();
            }
            split->setChildrenCollapsible(false);
            // When the window grows, the second half gets the new room and the first keeps its
            // size.
            split->setStretchFactor(1, 1);
            // The screens that fill the halves come later and do not count yet.
            // An upper one takes what its fields need.
            const int firstHalf = item.orientation == Qt::Horizontal ? 260 : 0;
            constexpr int secondHalf = 900;
            // Qt fits these numbers to the room there is, so side by side they work as a
            // proportion of 260 to 900.
            split->setSizes({firstHalf, secondHalf});
            return split;
        }
        }
    }

    // Few rows stand in one column, more in two or three of about the same height.
    void Arrange() {
        if (!groups_.empty()) {
            auto *const row = new QHBoxLayout;
            row->setSpacing(columnGap);
            // A single column line in the table switches the automatic breaks off for the whole
            // panel.
            const bool byHand = std::ranges::any_of(groups_, &Group::startsColumn);
            const int total =
                std::accumulate(groups_.begin(), groups_.end(), 0, [](int sum, const Group &g) { return sum + g.weight; });
            constexpr int rowsInOne = 12, rowsInTwo = 34;
            // A total of 12 gives one column, 13 to 34 give two, 35 and more give three. The
            // height is rounded up: 25 rows in two columns make 13.
            const int columns = total <= rowsInOne ? 1 : total <= rowsInTwo ? 2 : 3;
            const int height = (total + columns - 1) / columns;

            QVBoxLayout *column = nullptr;
            std::vector<Group *> inColumn;
            int filled = 0, used = 0;
            // Weights of 7, 8 and 10 make two columns of height 13. The second group stays, as 7 +
            // 4 is below 13; the third moves on, as 15 + 5 is not. The columns end up with 15 and
            // 10, and the last allowed column takes whatever remains.
            for (Group &group : groups_) {
                // Into the next column when more than half of the group would stand out of this one.
                const bool full = !byHand && used < columns && filled > 0 && filled + group.weight / 2 >= height;
                if (!column || group.startsColumn || full) {
                    Finish(column, inColumn);
                    column = new QVBoxLayout;
                    column->setSpacing(groupGap);
                    row->addLayout(column, 1);
                    filled = 0;
                    ++used;
                }
                column->addWidget(group.widget, group.stretches ? 1 : 0);
                // These pointers stay good because groups_ no longer grows here.
                inColumn.push_back(&group);
                filled += group.weight;
            }
            Finish(column, inColumn);
            if (hasSketches_) row->addWidget(CreateSketch(), 0, Qt::AlignTop);
            // With wide things below, the columns keep to the height they need and leave the rest
            // to those.
            layout_->addLayout(row, wide_.empty() ? 1 : 0);
        }
        for (QWidget *const widget : wide_) layout_->addWidget(widget, 1);
    }

    // Captions of one column are equally wide, so that its fields stand below each other.
    static void Finish(QVBoxLayout *column, std::vector<Group *> &groups) {
        if (!column) return;
        int width = 0;
        for (const Group *const group : groups) width = std::max(width, group->captionWidth);
        // Groups without captions at the left keep their narrow first column. For the others the
        // widest caption counts: 60 and 90 both become 90.
        for (const Group *const group : groups)
            if (group->captionWidth > 0) group->grid->setColumnMinimumWidth(0, width);
        // If no group can use spare height, an empty stretch at the end takes it and the groups
        // stay at the top.
        if (std::ranges::none_of(groups, &Group::stretches)) column->addStretch();
        groups.clear();
    }

    // One place for the pictures of all fields; the one of the focused field is shown.
    QWidget *CreateSketch() {
        auto *const picture = new Z_PictureViewer;
        picture->setFixedSize(240, 200);
        // Having the picture as context ends the connection when the picture is destroyed. When
        // the focus goes to another panel, the last picture stays.
        QObject::connect(qApp, &QApplication::focusChanged, picture, [this_ = &panel_, picture](QWidget *, QWidget *now) {
            const auto *const field = ZFindWidget(now);
            if (field && field->GetPanel() == this_) picture->SetPictureKey(field->GetSketch());
        });
        return picture;
    }

    Z_WidgetContainer &panel_;
    QVBoxLayout *layout_;
    std::vector<Group> groups_;
    std::vector<QWidget *> wide_;
    int row_ = 0, place_ = 0;
    bool startsColumn_ = false, hasSketches_ = false;
};

} // namespace

void PanelTable::Build(Z_WidgetContainer &panel) const {
    panel.setObjectName(QString::fromLatin1(key_));
    // The Builder is a temporary, so whatever reacts to the user later must hold the panel or a
    // widget instead.
    Builder{panel}.Build(items_);
}

// Lines without a widget on the panel, such as groups, are skipped. The second round starts when
// the first has filled the fields, so a shown function can read any of them.
void PanelTable::Show(const void *object, const Z_WidgetContainer &panel) const {
    for (const PanelItem &item : items_)
        if (auto *const widget = panel.Get<Z_Widget>(item.id); widget && item.show) item.show(object, *widget);
    for (const PanelItem &item : items_)
        if (auto *const widget = panel.Get<Z_Widget>(item.id); widget && item.shown) item.shown(*widget);
}

// The object must be of the type that the table's lines were bound to, as the void pointer is cast
// back unchecked; Panel<T> sees to that. Read-only lines are shown but not taken back.
void PanelTable::Take(void *object, const Z_WidgetContainer &panel) const {
    for (const PanelItem &item : items_)
        if (auto *const widget = panel.Get<Z_Widget>(item.id); widget && item.take && !item.readOnly) item.take(object, *widget);
}
