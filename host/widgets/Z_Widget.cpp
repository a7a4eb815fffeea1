/*
 * Gives Qt's widgets one common set of operations and passes on what the user does to handlers.
 * Z_Widget reaches its Qt side through GetQWidget and takes its companions along when it is shown
 * or enabled. Combo box and tab container remember the last selection themselves, so that they can
 * tell a real change from a repeated one or undo it. Z_WidgetContainer lists the widgets of a
 * panel by id and order, and ZFindWidget leads from any Qt widget back to the Z_Widget around it.
 */
#include "host/widgets/Z_Widget.h"

#include "host/base/Z_Archive.h"
#include "host/widgets/Z_Picture.h"

#include <QApplication>
#include <QPointer>

void Z_Widget::Show(bool on) {
    GetQWidget().setVisible(on);
    for (QWidget *const companion : companions_) companion->setVisible(on);
}

void Z_Widget::Enable(bool on) {
    GetQWidget().setEnabled(on);
    for (QWidget *const companion : companions_) companion->setEnabled(on);
}

QLabel *Z_Widget::GetCaptionLabel() {
    // The buddy tells the caption from other labels beside the field, such as a unit.
    for (QWidget *const companion : companions_)
        if (auto *const label = dynamic_cast<QLabel *>(companion); label && label->buddy() == &GetQWidget()) return label;
    return nullptr;
}

void Z_Widget::SetCaption(const QString &text) {
    if (QLabel *const label = GetCaptionLabel()) {
        // An underlined letter stands further from its neighbours than Qt expects.
        constexpr int spare = 2;
        label->setText(text);
        label->setMinimumWidth(label->sizeHint().width() + spare);
    } else if (auto *const button = dynamic_cast<QAbstractButton *>(&GetQWidget())) {
        button->setText(text);
    }
}

QString Z_Widget::GetCaption() {
    if (const QLabel *const label = GetCaptionLabel()) return label->text();
    const auto *const button = dynamic_cast<QAbstractButton *>(&GetQWidget());
    return button ? button->text() : QString{};
}

bool Z_Widget::HasFocus() {
    // Asks the window and not the application, so the answer holds while another window is active.
    // ZFindWidget climbs, so a focused inner part counts for its field.
    QWidget *const focused = GetQWidget().window()->focusWidget();
    return focused && ZFindWidget(focused) == this;
}

void Z_CheckBox::OnChanged(Z_Handler handler) {
    // clicked comes from the user; setChecked does not raise it.
    connect(this, &QCheckBox::clicked, this, [handler = std::move(handler)] { handler(); });
}

Z_ComboBox::Z_ComboBox() {
    setFocusPolicy(Qt::StrongFocus);
    setMaxVisibleItems(20);
    setSizeAdjustPolicy(AdjustToContents);
    connect(this, &QComboBox::activated, this, [this](int index) {
        // activated also comes when the same row is picked again. With selected_ at 2, picking 2
        // ends here; picking 3 stores 3 first, so handlers already see the new row.
        if (std::exchange(selected_, index) == index) return;
        // Runs over a copy, as a handler may call OnSelected and so move the vector's contents.
        for (const auto &handler : std::vector{handlers_}) handler();
    });
}

void Z_ComboBox::SetItems(const Z_ListItemList &rows) {
    clear();
    // A row's place here must equal its place in the box, because selected_ is used for both.
    rows_.assign(rows.begin(), rows.end());
    for (const Z_ListItem &row : rows_) addItem(row.GetColumnText(0));
    // Rows that come and go while the screen is open find their room.
    setMinimumWidth(std::max(minimumWidth(), sizeHint().width()));
    // Adding the first row to an empty box makes it the current one; this takes that back.
    Select(-1);
}

void Z_ComboBox::SelectData(const Z_ListItemData &key) {
    // Rows without data match no key.
    const auto found = std::ranges::find_if(rows_, [&](const Z_ListItem &row) { return row.GetData() && *row.GetData() == key; });
    Select(found == rows_.end() ? -1 : int(found - rows_.begin()));
}

const Z_ListItemData *Z_ComboBox::GetSelectedData() const { return selected_ < 0 ? nullptr : rows_[size_t(selected_)].GetData(); }

void Z_ComboBox::Select(int index) {
    setCurrentIndex(index);
    // Read back, since Qt turns an index beyond the rows into -1; so selected_ always fits rows_.
    selected_ = currentIndex();
}

void Z_ComboBox::OnSelected(Z_Handler handler) { handlers_.push_back(std::move(handler)); }

// Scrolling past must not change anything, wherever the focus is.
void Z_ComboBox::wheelEvent(QWheelEvent *event) { event->ignore(); }

void Z_ComboBox::keyPressEvent(QKeyEvent *event) {
    // Ctrl+Tab goes to the next page.
    const bool isTab = event->key() == Qt::Key_Tab || event->key() == Qt::Key_Backtab;
    // An ignored key goes on to the parent widget.
    if (isTab) event->ignore();
    else QComboBox::keyPressEvent(event);
}

void Z_PushButton::SetPictureKey(const QString &key) { setIcon(ZGetIcon(key)); }

void Z_PushButton::OnPressed(Z_Handler handler) {
    connect(this, &QPushButton::clicked, this, [handler = std::move(handler)] { handler(); });
}

Z_TabContainer::Z_TabContainer() {
    connect(this, &QTabWidget::currentChanged, this, [this](int index) {
        // Qt has already switched when this runs, but page_ still names the old page. From page 1
        // to the third tab, index is 2 and left is widget(0). A refusal switches back to page 1,
        // otherwise page_ becomes 3.
        QWidget *const left = widget(page_ - 1);
        if (left && mayLeave_ && !mayLeave_(*left)) return SetCurrentPage(page_);
        page_ = index + 1;
        // Ready for the keyboard, as if Tab had led there: a list with a selected row.
        if (const QPointer focused{window()->focusWidget()}; focused && currentWidget()->isAncestorOf(focused)) {
            // Setting the focus where it already is would do nothing, so it is taken away first.
            focused->clearFocus();
            focused->setFocus(Qt::TabFocusReason);
        }
        if (entered_) entered_();
    });
}

void Z_TabContainer::SetCurrentPage(int page) {
    const QSignalBlocker byCode{this};
    setCurrentIndex(page - 1);
    // Read back, because Qt ignores a page that does not exist.
    page_ = GetCurrentPage();
}

void Z_SplitBar::StoreLayout(Z_Archive &archive) const {
    const QByteArray state = saveState();
    // The size goes first, as LoadLayout needs it to know how many bytes to read.
    archive.StoreInt32(qint32(state.size()));
    archive.StoreBytes(state);
}

void Z_SplitBar::LoadLayout(Z_Archive &archive) { restoreState(archive.LoadBytes(archive.LoadCount())); }

void Z_WidgetContainer::Add(int id, Z_Widget *widget) {
    // Widgets without a positive id are placed and kept in order_ as well, but Get does not find
    // them.
    widget->Place(id, this);
    order_.push_back(widget);
    // Two of one id would get each other's values.
    if (id > 0 && !widgets_.emplace(id, widget).second) throw std::logic_error{"two widgets have the id " + std::to_string(id)};
}

Z_Widget *Z_WidgetContainer::GetWidgetWithFocusFromFocusManager() {
    // Without a focused widget in the application, the focus that the modal or active window
    // remembers is used.
    if (QWidget *const focused = QApplication::focusWidget()) return ZFindWidget(focused);
    QWidget *const window = QApplication::activeModalWidget() ? QApplication::activeModalWidget() : QApplication::activeWindow();
    return window ? ZFindWidget(window->focusWidget()) : nullptr;
}

Z_Widget *ZFindWidget(QWidget *widget) {
    // Climbs to the nearest Z_Widget: from the editor inside a Z_PrintTextEdit it arrives at the
    // Z_PrintTextEdit.
    for (; widget; widget = widget->parentWidget())
        if (auto *const found = dynamic_cast<Z_Widget *>(widget)) return found;
    return nullptr;
}
