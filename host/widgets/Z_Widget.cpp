#include "host/widgets/Z_Widget.h"

#include "host/base/Z_Archive.h"
#include "host/base/Z_Resource.h"
#include "host/widgets/Z_Picture.h"

#include <QApplication>
#include <QPointer>
#include <QRegularExpression>
#include <QScopedValueRollback>
#include <QStyleOptionFrame>
#include <QStylePainter>

void Z_Widget::Show(bool on) {
    GetQWidget().setVisible(on);
    for (QWidget *const companion : companions_) companion->setVisible(on);
}

void Z_Widget::Enable(bool on) {
    GetQWidget().setEnabled(on);
    for (QWidget *const companion : companions_) companion->setEnabled(on);
}

QLabel *Z_Widget::GetCaptionLabel() {
    for (QWidget *const companion : companions_)
        if (auto *const label = dynamic_cast<QLabel *>(companion); label && label->buddy() == &GetQWidget()) return label;
    return nullptr;
}

void Z_Widget::SetCaption(const QString &text) {
    if (QLabel *const label = GetCaptionLabel()) label->setText(text);
    else if (auto *const button = dynamic_cast<QAbstractButton *>(&GetQWidget())) button->setText(text);
}

QString Z_Widget::GetCaption() {
    if (const QLabel *const label = GetCaptionLabel()) return label->text();
    const auto *const button = dynamic_cast<QAbstractButton *>(&GetQWidget());
    return button ? button->text() : QString{};
}

bool Z_Widget::HasFocus() {
    QWidget *const focused = GetQWidget().window()->focusWidget();
    return focused && ZFindWidget(focused) == this;
}

// Lets the keyboard enter what the validator can accept, and every key into a number. What code has set stands as it is,
// and a text that was too long from the start may still become shorter.
class Z_Edit::Judge : public QValidator {
public:
    explicit Judge(Z_Edit *edit) : QValidator{edit}, edit_{*edit} {}
    State validate(QString &text, int &cursor) const override {
        if (text == edit_.given_) return Acceptable;
        // Cells are pasted with tabs and the end of their line.
        static const QRegularExpression atEnd{u"[\\x00-\\x1f]+$"_s}, between{u"[\\x00-\\x1f]+"_s};
        text.remove(atEnd).replace(between, u" "_s);
        cursor = std::min(cursor, int(text.size()));
        if (edit_.GetFormat() || edit_.Check(text) != IValidator::State::Impossible) return Acceptable;
        const bool shrinks = text.size() < edit_.last_.size() && edit_.Check(edit_.last_) == IValidator::State::Impossible;
        return shrinks ? Acceptable : Invalid;
    }

private:
    Z_Edit &edit_;
};

Z_Edit::Z_Edit() {
    setValidator(new Judge{this});
    connect(this, &QLineEdit::textChanged, this, [this] {
        last_ = text();
        if (!GetFormat()) return;
        QPalette colours = palette();
        const bool isWrong = GetState() == IValidator::State::Impossible;
        colours.setColor(QPalette::Text, isWrong ? QColor{0xc62828} : QGuiApplication::palette().color(QPalette::Text));
        setPalette(colours);
    });
    connect(this, &QLineEdit::editingFinished, this, [this] {
        if (std::exchange(before_, GetMeaning()) == before_) return;
        for (const auto &handler : std::vector{left_}) handler();
    });
}

void Z_Edit::Give(const QString &text, std::optional<double> number) {
    given_ = text;
    number_ = number;
    const QScopedValueRollback byCode{isByCode_, true};
    if (text == this->text()) return;
    setText(text);
    setCursorPosition(0);
}

void Z_Edit::GiveNumber(double number, bool inFull) {
    const auto *const format = GetFormat();
    Give(!format ? Z_ListCell{number}.GetText() : inFull ? format->ToFieldString(number) : format->ToPlainString(number), number);
}

void Z_Edit::SetText(const QString &text) {
    Give(text, {});
    before_ = GetMeaning();
}

void Z_Edit::SetDouble(double number) {
    GiveNumber(number, !hasFocus());
    before_ = GetMeaning();
}

std::optional<double> Z_Edit::GetNumber() const {
    if (number_ && text() == given_) return number_;
    static const Z_NumberFormat withoutUnit;
    return (GetFormat() ? *GetFormat() : withoutUnit).ToDouble(text());
}

QString Z_Edit::GetText() const {
    const bool isKey = dynamic_cast<const Z_KeyValidator *>(validator_.get());
    return isKey && text() != given_ ? text().trimmed() : text();
}

QString Z_Edit::GetMeaning() const {
    const auto number = GetFormat() ? GetNumber() : std::nullopt;
    return number ? GetFormat()->ToPlainString(*number) : text();
}

void Z_Edit::focusInEvent(QFocusEvent *event) {
    // Thousands signs would be in the way of new digits.
    if (number_ && text() == given_ && GetFormat() && !isReadOnly()) GiveNumber(*number_, false);
    QLineEdit::focusInEvent(event);
}

void Z_Edit::focusOutEvent(QFocusEvent *event) {
    const bool isLeft = event->reason() != Qt::PopupFocusReason && event->reason() != Qt::ActiveWindowFocusReason;
    if (const auto number = GetNumber(); number && isLeft && GetFormat() && GetState() == IValidator::State::Valid)
        GiveNumber(*number, true);
    QLineEdit::focusOutEvent(event);
}

void Z_Edit::SetReadOnly(bool on) {
    setReadOnly(on);
    setFocusPolicy(on ? Qt::ClickFocus : Qt::StrongFocus);
    // Looks like what can't be changed.
    QPalette colours = palette();
    colours.setColor(QPalette::Base, QGuiApplication::palette().color(on ? QPalette::Window : QPalette::Base));
    setPalette(colours);
}

void Z_Edit::SetValidator(std::unique_ptr<IValidator> validator) {
    validator_ = std::move(validator);
    setAlignment(GetFormat() ? Qt::AlignRight : Qt::AlignLeft);
}

IValidator::State Z_Edit::Check(const QString &text) const {
    if (limit_ > 0 && text.size() > limit_) return IValidator::State::Impossible;
    return validator_ ? validator_->Check(text) : IValidator::State::Valid;
}

IValidator::State Z_Edit::GetState() const { return text() == given_ ? IValidator::State::Valid : Check(text()); }

QString Z_Edit::GetFault() const {
    const IValidator::State state = GetState();
    if (state == IValidator::State::Valid) return {};
    const bool isBegunNumber = state == IValidator::State::Unfinished && GetFormat();
    return !validator_ || isBegunNumber ? ZGetText(u"ZST_MSG_EINGABE_UNVOLLSTAENDIG"_s)
                                        : EvaluateString(ZGetText(validator_->GetFaultKey()), validator_->GetExample());
}

void Z_Edit::OnChanged(Z_Handler handler) {
    connect(this, &QLineEdit::textChanged, this, [this, handler = std::move(handler)] {
        if (!isByCode_) handler();
    });
}

namespace {
Z_PickedValue picked;
}

const Z_PickedValue &ZGetPickedValue() { return picked; }

Z_ChooseEdit::Z_ChooseEdit() : button_{addAction(ZGetIcon(u"PICK"_s), TrailingPosition)} {}

void Z_ChooseEdit::SetReadOnly(bool on) {
    Z_Edit::SetReadOnly(on);
    button_->setEnabled(!on);
}

void Z_ChooseEdit::OnPicked(Z_Handler handler) {
    connect(button_, &QAction::triggered, this, [this, handler = std::move(handler)] {
        const QScopedValueRollback begin{picked, {GetText(), {}}};
        handler();
    });
}

void Z_ChooseEdit::keyPressEvent(QKeyEvent *event) {
    if (ZIsPickKey(*event)) button_->trigger();
    else Z_Edit::keyPressEvent(event);
}

Z_ChooseButton::Z_ChooseButton() {
    setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Fixed);
    setAutoDefault(false);
}

void Z_ChooseButton::Give(const QString &text, Z_ID id) {
    text_ = text;
    id_ = id;
    setToolTip(text);
    update();
}

void Z_ChooseButton::OnPicked(Z_Handler handler) {
    connect(this, &QPushButton::clicked, this, [this, handler = std::move(handler)] {
        if (readOnly_) return;
        const QScopedValueRollback begin{picked, {text_, id_}};
        handler();
    });
}

void Z_ChooseButton::Empty() {
    SetText({});
    for (const auto &handler : emptied_) handler();
}

QSize Z_ChooseButton::sizeHint() const {
    QStyleOptionFrame option;
    option.initFrom(this);
    return QLineEdit{}.sizeHint().expandedTo({fontMetrics().averageCharWidth() * 24, 0});
}

QRect Z_ChooseButton::GetPicturePlace(int number) const {
    constexpr int size = 16, margin = 4;
    return {width() - (number + 1) * (size + margin), (height() - size) / 2, size, size};
}

void Z_ChooseButton::paintEvent(QPaintEvent *) {
    QStylePainter painter{this};
    QStyleOptionFrame frame;
    frame.initFrom(this);
    frame.state |= QStyle::State_Sunken;
    frame.lineWidth = 1;
    const bool locked = readOnly_ || !isEnabled();
    if (locked) frame.palette.setBrush(QPalette::Base, frame.palette.window());
    painter.drawPrimitive(QStyle::PE_PanelLineEdit, frame);

    QRect place = rect().adjusted(6, 0, -4, 0);
    if (!locked) {
        ZGetIcon(u"PICK"_s).paint(&painter, GetPicturePlace(0));
        if (CanBeEmptied()) ZGetIcon(u"EMPTY"_s).paint(&painter, GetPicturePlace(1));
        place.setRight(GetPicturePlace(CanBeEmptied()).left() - 4);
    }
    painter.setPen(palette().color(isEnabled() ? QPalette::Active : QPalette::Disabled, QPalette::Text));
    painter.drawText(place, Qt::AlignVCenter | Qt::AlignLeft, fontMetrics().elidedText(text_, Qt::ElideRight, place.width()));
}

void Z_ChooseButton::keyPressEvent(QKeyEvent *event) {
    if (ZIsPickKey(*event)) return click();
    if (event->key() != Qt::Key_Delete) QPushButton::keyPressEvent(event);
    else if (CanBeEmptied()) Empty();
}

void Z_ChooseButton::mousePressEvent(QMouseEvent *event) {
    if (CanBeEmptied() && GetPicturePlace(1).contains(event->position().toPoint())) Empty();
    else QPushButton::mousePressEvent(event);
}

void Z_CheckBox::OnChanged(Z_Handler handler) {
    connect(this, &QCheckBox::clicked, this, [handler = std::move(handler)] { handler(); });
}

Z_ComboBox::Z_ComboBox() {
    // Scrolling past must not change anything.
    setFocusPolicy(Qt::StrongFocus);
    setMaxVisibleItems(20);
    setSizeAdjustPolicy(AdjustToContents);
    connect(this, &QComboBox::activated, this, [this](int index) {
        if (std::exchange(selected_, index) == index) return;
        for (const auto &handler : std::vector{handlers_}) handler();
    });
}

void Z_ComboBox::SetItems(const Z_ListItemList &rows) {
    clear();
    rows_.assign(rows.begin(), rows.end());
    for (const Z_ListItem &row : rows_) addItem(row.GetColumnText(0));
    // Rows that come and go while the screen is open find their room.
    setMinimumWidth(std::max(minimumWidth(), sizeHint().width()));
    Select(-1);
}

void Z_ComboBox::SelectData(const Z_ListItemData &key) {
    const auto found = std::ranges::find_if(rows_, [&](const Z_ListItem &row) { return row.GetData() && *row.GetData() == key; });
    Select(found == rows_.end() ? -1 : int(found - rows_.begin()));
}

const Z_ListItemData *Z_ComboBox::GetSelectedData() const {
    return selected_ < 0 ? nullptr : rows_[size_t(selected_)].GetData();
}

void Z_ComboBox::Select(int index) {
    setCurrentIndex(index);
    selected_ = currentIndex();
}

void Z_ComboBox::OnSelected(Z_Handler handler) { handlers_.push_back(std::move(handler)); }

void Z_ComboBox::wheelEvent(QWheelEvent *event) {
    if (hasFocus()) QComboBox::wheelEvent(event);
    else event->ignore();
}

void Z_ComboBox::keyPressEvent(QKeyEvent *event) {
    // Ctrl+Tab goes to the next page.
    const bool isTab = event->key() == Qt::Key_Tab || event->key() == Qt::Key_Backtab;
    if (isTab) event->ignore();
    else QComboBox::keyPressEvent(event);
}

void Z_PushButton::SetPictureKey(const QString &key) { setIcon(ZGetIcon(key)); }

bool Z_PushButton::event(QEvent *event) {
    // Its Alt key leaves the field, as the mouse does, and the keyboard stays there.
    if (const QPointer focused{QApplication::focusWidget()}; focused && event->type() == QEvent::Shortcut) {
        focused->clearFocus();
        if (focused) focused->setFocus();
    }
    return QPushButton::event(event);
}

void Z_PushButton::OnPressed(Z_Handler handler) {
    connect(this, &QPushButton::clicked, this, [handler = std::move(handler)] { handler(); });
}

Z_TabContainer::Z_TabContainer() {
    connect(this, &QTabWidget::currentChanged, this, [this](int index) {
        QWidget *const left = widget(page_ - 1);
        if (left && mayLeave_ && !mayLeave_(*left)) return SetCurrentPage(page_);
        page_ = index + 1;
        // Ready for the keyboard, as if Tab had led there: a list with a selected row.
        if (const QPointer focused{window()->focusWidget()}; focused && currentWidget()->isAncestorOf(focused)) {
            focused->clearFocus();
            focused->setFocus(Qt::TabFocusReason);
        }
        if (entered_) entered_();
    });
}

void Z_TabContainer::SetCurrentPage(int page) {
    const QSignalBlocker byCode{this};
    setCurrentIndex(page - 1);
    page_ = GetCurrentPage();
}

void Z_SplitBar::StoreLayout(Z_Archive &archive) const {
    const QByteArray state = saveState();
    archive.StoreInt32(qint32(state.size()));
    archive.StoreBytes(state);
}

void Z_SplitBar::LoadLayout(Z_Archive &archive) { restoreState(archive.LoadBytes(archive.LoadCount())); }

void Z_WidgetContainer::Add(int id, Z_Widget *widget) {
    widget->Place(id, this);
    order_.push_back(widget);
    if (id > 0) widgets_[id] = widget;
}

Z_Widget *Z_WidgetContainer::GetWidgetWithFocusFromFocusManager() {
    if (QWidget *const focused = QApplication::focusWidget()) return ZFindWidget(focused);
    QWidget *const window = QApplication::activeModalWidget() ? QApplication::activeModalWidget() : QApplication::activeWindow();
    return window ? ZFindWidget(window->focusWidget()) : nullptr;
}

Z_Widget *ZFindWidget(QWidget *widget) {
    for (; widget; widget = widget->parentWidget())
        if (auto *const found = dynamic_cast<Z_Widget *>(widget)) return found;
    return nullptr;
}
