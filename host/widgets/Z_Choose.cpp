/*
 * Lets the user pick a value, by a button within an edit or by a button painted like an edit. A
 * click or F4 puts the field's present value into picked, runs the handler and then restores what
 * was there. Nothing here sets the new value; that is left to the handler.
 */
#include "host/widgets/Z_Choose.h"

#include "host/widgets/Z_Picture.h"

#include <QScopedValueRollback>
#include <QStyleOptionFrame>
#include <QStylePainter>

namespace {
// One for the whole program. Picks may nest: when a handler opens a dialog with another pick, that
// one's value stands here until its handler ends, then the outer one's again.
std::optional<Z_PickedValue> picked;
}

// Points into picked itself, so copy what is needed after the handler or across another pick.
const Z_PickedValue *ZGetPickedValue() { return picked ? &*picked : nullptr; }

Z_ChooseEdit::Z_ChooseEdit() : button_{addAction(ZGetIcon(u"PICK"_s), TrailingPosition)} {}

void Z_ChooseEdit::SetReadOnly(bool on) {
    Z_Edit::SetReadOnly(on);
    // A disabled action ignores trigger(), so this stops F4, too.
    button_->setEnabled(!on);
}

void Z_ChooseEdit::OnPicked(Z_Handler handler) {
    connect(button_, &QAction::triggered, this, [this, handler = std::move(handler)] {
        const QScopedValueRollback begin{picked, std::optional{Z_PickedValue{GetText(), {}}}};
        handler();
    });
}

void Z_ChooseEdit::keyPressEvent(QKeyEvent *event) {
    if (ZIsPickKey(*event)) button_->trigger();
    else Z_Edit::keyPressEvent(event);
}

Z_ChooseButton::Z_ChooseButton() {
    setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Fixed);
    // Otherwise Enter would open the pick while this field has the focus in a dialog, instead of
    // pressing the default button.
    setAutoDefault(false);
}

void Z_ChooseButton::Give(const QString &text, Z_ID id) {
    text_ = text;
    id_ = id;
    // A tool tip would take a name for markup, and open files that it names.
    setToolTip(text.isEmpty() ? text : Qt::convertFromPlainText(text));
    update();
}

void Z_ChooseButton::OnPicked(Z_Handler handler) {
    connect(this, &QPushButton::clicked, this, [this, handler = std::move(handler)] {
        // Read-only doesn't disable the button, so clicks and F4 still get here.
        if (readOnly_) return;
        const QScopedValueRollback begin{picked, std::optional{Z_PickedValue{text_, id_}}};
        handler();
    });
}

// The field is already empty when the handlers run. SetText alone doesn't call them.
void Z_ChooseButton::Empty() {
    SetText({});
    for (const auto &handler : emptied_) handler();
}

QSize Z_ChooseButton::sizeHint() const {
    QStyleOptionFrame option;
    option.initFrom(this);
    return QLineEdit{}.sizeHint().expandedTo({fontMetrics().averageCharWidth() * 24, 0});
}

// In a field of 200 by 24, number 0 is at x 180 and number 1 at x 160, both at y 4.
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
        // The text ends 4 pixels before the leftmost picture: true counts as 1, the place of the
        // cross, and false as 0, that of the pick.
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

// A press on the cross doesn't reach QPushButton, so no click follows that would open the pick.
void Z_ChooseButton::mousePressEvent(QMouseEvent *event) {
    if (CanBeEmptied() && GetPicturePlace(1).contains(event->position().toPoint())) Empty();
    else QPushButton::mousePressEvent(event);
}
