// What stands on a panel: Qt's widgets with the operations that screens use. Filling and selecting by code raises no
// event: every handler below hears of what the user does, and of nothing else.
#pragma once

#include "host/base/Z_Error.h"
#include "host/base/Z_ListItem.h"

#include <QCheckBox>
#include <QComboBox>
#include <QKeyEvent>
#include <QLabel>
#include <QPushButton>
#include <QSplitter>
#include <QTabWidget>

class Z_Archive;
class Z_Pac_Basis;
class Z_WidgetContainer;

// What an event runs. Nothing it throws may cross Qt's event loop.
using Z_Handler = Z_GuardedFunction<void()>;

class Z_Widget {
public:
    virtual ~Z_Widget() = default;

    // As in the panel's table.
    int GetId() const { return id_; }
    void Place(int id, Z_WidgetContainer *panel) {
        id_ = id;
        panel_ = panel;
    }
    Z_WidgetContainer *GetPanel() const { return panel_; }
    virtual QWidget &GetQWidget() = 0;

    // All that belongs to the field goes with it: caption and unit.
    void Show(bool on);
    void Enable(bool on);
    bool IsEnabled() { return GetQWidget().isEnabled(); }
    // Shows its value, takes none.
    virtual void SetReadOnly(bool on) { GetQWidget().setEnabled(!on); }
    void SetCaption(const QString &text);
    // Empty for a widget without one.
    QString GetCaption();
    void AddCompanion(QWidget *companion) { companions_.push_back(companion); }

    void SetFocus() { GetQWidget().setFocus(); }
    // Has it, or gets it as soon as its window is on top.
    bool HasFocus();
    // Key of the picture that explains the field while it has the focus.
    void SetSketch(const QString &key) { sketch_ = key; }
    const QString &GetSketch() const { return sketch_; }

    // What the user has entered: another text whenever it has changed.
    virtual QString GetEntry() const { return {}; }

    // What its user has arranged, as the widths of columns. A foreign layout changes nothing.
    virtual void StoreLayout(Z_Archive &) const {}
    virtual void LoadLayout(Z_Archive &) {}

private:
    QLabel *GetCaptionLabel();

    int id_ = 0;
    Z_WidgetContainer *panel_ = nullptr;
    std::vector<QWidget *> companions_;
    QString sketch_;
};

// Joins a Qt widget with the operations of all widgets.
template <class Base> class Z_WidgetOf : public Base, public Z_Widget {
public:
    using Base::Base;
    QWidget &GetQWidget() override { return *this; }
};

// Rows of which some are selected: in colour where the keys go to, else in grey.
template <class Base> class Z_RowsOf : public Z_WidgetOf<Base> {
public:
    // The keys of commands; true takes the key.
    void OnKey(Z_GuardedFunction<bool(const QKeyEvent &)> handler) { key_ = std::move(handler); }

protected:
    bool IsTaken(const QKeyEvent &event) const { return key_ && key_(event); }
    void initViewItemOption(QStyleOptionViewItem *option) const override {
        Base::initViewItemOption(option);
        if (this->hasFocus()) return;
        option->palette.setColor(QPalette::Highlight, 0xccd4dc);
        option->palette.setColor(QPalette::HighlightedText, option->palette.color(QPalette::Text));
    }

private:
    Z_GuardedFunction<bool(const QKeyEvent &)> key_;
};

class Z_Label : public Z_WidgetOf<QLabel> {
public:
    void SetText(const QString &text) { setText(text); }
};

class Z_CheckBox : public Z_WidgetOf<QCheckBox> {
public:
    // 1 is ticked, anything else is not.
    void SetCheck(int value) { setChecked(value == 1); }
    int GetCheck() const { return isChecked(); }
    QString GetEntry() const override { return QString::number(GetCheck()); }
    void OnChanged(Z_Handler handler);
};

class Z_ComboBox : public Z_WidgetOf<QComboBox> {
public:
    Z_ComboBox();

    // Replaces all rows; nothing is selected.
    void SetItems(const Z_ListItemList &rows);
    void SelectIndex(int index) { Select(index); }
    // Nothing is selected when no row matches.
    void SelectData(const Z_ListItemData &key);
    void SelectText(const QString &text) { Select(findText(text)); }
    // Null and empty without a selection.
    const Z_ListItemData *GetSelectedData() const;
    QString GetSelectedText() const { return currentText(); }
    QString GetEntry() const override { return currentText(); }

    // Another row was chosen.
    void OnSelected(Z_Handler handler);

protected:
    void wheelEvent(QWheelEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;

private:
    void Select(int index);

    std::vector<Z_ListItem> rows_;
    int selected_ = -1;
    std::vector<Z_Handler> handlers_;
};

class Z_PushButton : public Z_WidgetOf<QPushButton> {
public:
    void SetPictureKey(const QString &key);
    void OnPressed(Z_Handler handler);
};

// Pages count from 1.
class Z_TabContainer : public Z_WidgetOf<QTabWidget> {
public:
    Z_TabContainer();

    int GetCurrentPage() const { return currentIndex() + 1; }
    void SetCurrentPage(int page);
    // The user goes to another page; false keeps the old one.
    void OnLeaving(Z_GuardedFunction<bool(QWidget &page)> mayLeave) { mayLeave_ = std::move(mayLeave); }
    // The user has come to another page.
    void OnEntered(Z_Handler handler) { entered_ = std::move(handler); }
    void SetReadOnly(bool) override {}

private:
    Z_GuardedFunction<bool(QWidget &)> mayLeave_;
    Z_Handler entered_;
    int page_ = 1;
};

class Z_SplitBar : public Z_WidgetOf<QSplitter> {
public:
    void StoreLayout(Z_Archive &archive) const override;
    void LoadLayout(Z_Archive &archive) override;
    void SetReadOnly(bool) override {}
};

// Where a screen puts its panel: a dialog, a page, a part of the main window.
class Z_WidgetContainer : public QWidget {
public:
    using QWidget::QWidget;

    // The screen that fills the panel: what its widgets send is asked of it first.
    Z_Pac_Basis *GetPac() const { return pac_; }
    void SetPac(Z_Pac_Basis *pac) { pac_ = pac; }

    void Add(int id, Z_Widget *widget);
    void AddPanel(int id, Z_WidgetContainer *panel) { panels_[id] = panel; }

    // Null when the panel has no such widget.
    template <class Widget> Widget *Get(int id) const {
        const auto found = widgets_.find(id);
        return found == widgets_.end() ? nullptr : dynamic_cast<Widget *>(found->second);
    }
    Z_WidgetContainer *GetPanel(int id) const {
        const auto found = panels_.find(id);
        return found == panels_.end() ? nullptr : found->second;
    }
    const std::map<int, Z_WidgetContainer *> &GetPanels() const { return panels_; }
    // In the order of the panel's table.
    const std::vector<Z_Widget *> &GetOrder() const { return order_; }

    // The one that the user works in, or null.
    static Z_Widget *GetWidgetWithFocusFromFocusManager();

private:
    std::map<int, Z_Widget *> widgets_;
    std::vector<Z_Widget *> order_;
    std::map<int, Z_WidgetContainer *> panels_;
    Z_Pac_Basis *pac_ = nullptr;
};

// Null for no widget of a panel, nor part of one.
Z_Widget *ZFindWidget(QWidget *widget);
