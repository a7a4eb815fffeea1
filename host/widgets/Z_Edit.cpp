/*
 * Edits a text or a number, and tells what the user enters from what code has set. Give notes the
 * latter in given_ and number_; while the text still equals given_, it counts as valid and the
 * number keeps its full precision. Input passes Judge before textChanged updates last_ and the
 * colour. Leaving the field writes a valid number in full, then calls the handlers if the meaning
 * differs from before_.
 */
#include "host/widgets/Z_Edit.h"

#include "host/base/Z_Resource.h"

#include <QGuiApplication>
#include <QRegularExpression>
#include <QScopedValueRollback>

QString ZGetPlainText(QString text) {
    // Cells are pasted with tabs and the end of their line.
    static const QRegularExpression atEnd{u"[\\x00-\\x1f]+$"_s}, between{u"[\\x00-\\x1f]+|\\p{Z}"_s};
    static const QRegularExpression withoutWidth{u"\\p{di}"_s}, hyphen{u"[\\x{2010}\\x{2011}\\x{2212}]"_s};
    // The end goes first, or a line break there would become a blank: "12\t34\r\n" gives "12 34".
    text.remove(withoutWidth).remove(atEnd).replace(between, u" "_s).replace(hyphen, u"-"_s);
    // A letter and a separate accent become one sign where Unicode has it, which then counts once
    // against the limit.
    return text.normalized(QString::NormalizationForm_C);
}

// Lets the keyboard enter what the validator can accept, and every key into a number or a formula. What code has set stands as
// it is, and a text that was too long from the start may still become shorter. What is pasted stands, too: OK says what is wrong.
class Z_Edit::Judge : public QValidator {
public:
    explicit Judge(Z_Edit *edit) : QValidator{edit}, edit_{*edit} {}
    State validate(QString &text, int &cursor) const override {
        if (text == edit_.given_) return Acceptable;
        // Must be reckoned before the text is replaced: with "12\r\n" pasted, the cursor moves
        // from 4 to 2.
        cursor = int(ZGetPlainText(text.first(cursor)).size());
        text = ZGetPlainText(text);
        const bool keepsAll = edit_.validator_ && edit_.validator_->KeepsAllKeys();
        // Unfinished input is Acceptable, too: QLineEdit sends editingFinished only for acceptable
        // text, and leaving has to be noticed with any.
        if (keepsAll || edit_.Check(text) != IValidator::State::Impossible) return Acceptable;
        // last_ is still the text before this key. With a limit of 10 and a given text of 15, one
        // sign typed over three marked ones leaves 13 and is let through.
        const bool shrinks = text.size() < edit_.last_.size() && edit_.Check(edit_.last_) == IValidator::State::Impossible;
        return shrinks || !edit_.isTyped_ ? Acceptable : Invalid;
    }

private:
    Z_Edit &edit_;
};

Z_Edit::Z_Edit() {
    setValidator(new Judge{this});
    connect(this, &QLineEdit::textChanged, this, [this] {
        last_ = text();
        QPalette colours = palette();
        const bool isWrong = GetState() == IValidator::State::Impossible;
        colours.setColor(QPalette::Text, isWrong ? QColor{0xc62828} : QGuiApplication::palette().color(QPalette::Text));
        setPalette(colours);
    });
    connect(this, &QLineEdit::editingFinished, this, [this] {
        // exchange gives back the old meaning while before_ already holds the new one. Enter and
        // then leaving thus calls the handlers once.
        if (std::exchange(before_, GetMeaning()) == before_) return;
        for (const auto &handler : std::vector{left_}) handler();
    });
}

void Z_Edit::Give(const QString &text, std::optional<double> number, bool canBeUndone) {
    // Comes before the text changes, because Judge and GetState compare with given_ during that
    // change.
    given_ = text;
    number_ = number;
    const QScopedValueRollback byCode{isByCode_, true};
    if (text == this->text()) return;
    // setText would clear the undo history; an insert over everything becomes a step in it.
    if (canBeUndone) selectAll(), insert(text);
    else setText(text);
    setCursorPosition(0);
}

void Z_Edit::GiveNumber(double number, bool inFull, bool canBeUndone) {
    const auto *const format = GetFormat();
    Give(!format  ? Z_ListCell{number}.GetText()
         : inFull ? format->ToFieldString(number)
                  : format->ToPlainString(number),
         number, canBeUndone);
}

void Z_Edit::SetText(const QString &text) {
    Give(text, {});
    // What code sets is the new starting point, so leaving the field untouched calls no handler.
    before_ = GetMeaning();
}

void Z_Edit::SetDouble(double number) {
    GiveNumber(number, !hasFocus());
    before_ = GetMeaning();
}

std::optional<double> Z_Edit::GetNumber() const {
    // A number 1.23456 that is shown as 1.23 comes back as 1.23456 until the text is changed.
    if (number_ && text() == given_) return number_;
    static const Z_NumberFormat withoutUnit;
    return (GetFormat() ? *GetFormat() : withoutUnit).ToDouble(text());
}

QString Z_Edit::GetText() const {
    const bool isGiven = text() == given_ && !number_;
    return !validator_ || isGiven ? text() : validator_->Read(text()).value_or(text());
}

// In plain notation a number is the same with and without thousands signs, so writing it anew on
// leaving is no change.
QString Z_Edit::GetMeaning() const {
    const auto number = GetFormat() ? GetNumber() : std::nullopt;
    return number ? GetFormat()->ToPlainString(*number) : text();
}

void Z_Edit::focusInEvent(QFocusEvent *event) {
    const bool takesNumber = GetFormat() && !isReadOnly();
    // Thousands signs would be in the way of new digits.
    if (number_ && text() == given_ && takesNumber) GiveNumber(*number_, false, isUndoAvailable());
    QLineEdit::focusInEvent(event);
    // As with Tab. What the menu pastes replaces it, too, and what is typed after the Alt key of a button.
    if (takesNumber && (event->reason() == Qt::MouseFocusReason || event->reason() == Qt::OtherFocusReason)) selectAll();
    // The next press is then the first since the focus came, which mousePressEvent asks for.
    isClicked_ = false;
}

void Z_Edit::focusOutEvent(QFocusEvent *event) {
    // A context menu or a change of window isn't leaving, so the number keeps its form. The
    // rewriting comes before QLineEdit's own handling, which sends editingFinished.
    const bool isLeft = event->reason() != Qt::PopupFocusReason && event->reason() != Qt::ActiveWindowFocusReason;
    if (const auto number = GetNumber();
        number && isLeft && !isReadOnly() && GetFormat() && GetState() == IValidator::State::Valid)
        GiveNumber(*number, true, isUndoAvailable());
    QLineEdit::focusOutEvent(event);
}

void Z_Edit::keyPressEvent(QKeyEvent *event) {
    // Backspace and Ctrl+V bring no printable text, so Judge doesn't refuse what they do.
    const QScopedValueRollback typed{isTyped_, !event->text().isEmpty() && event->text()[0].isPrint()};
    const auto number = event->matches(QKeySequence::Undo) ? GetNumber() : std::nullopt;
    QLineEdit::keyPressEvent(event);
    // Another way to write the same number is no step.
    while (number && GetNumber() == number && isUndoAvailable()) undo();
}

void Z_Edit::inputMethodEvent(QInputMethodEvent *event) {
    const QScopedValueRollback typed{isTyped_, true};
    QLineEdit::inputMethodEvent(event);
}

void Z_Edit::mousePressEvent(QMouseEvent *event) {
    // Has to be found out before QLineEdit handles the press, which drops the selection.
    isMarked_ = !std::exchange(isClicked_, true) && selectedText() == text();
    QLineEdit::mousePressEvent(event);
}

void Z_Edit::mouseDoubleClickEvent(QMouseEvent *event) {
    QLineEdit::mouseDoubleClickEvent(event);
    isDoubleClicked_ = true;
}

void Z_Edit::mouseReleaseEvent(QMouseEvent *event) {
    QLineEdit::mouseReleaseEvent(event);
    // What is typed next is another number, not some digits more. A hand that shakes marks one sign.
    const bool isMeant = isDoubleClicked_ || (isMarked_ && selectedText().size() < 2);
    if (isMeant && GetFormat() && !isReadOnly() && event->button() == Qt::LeftButton) selectAll();
    isMarked_ = isDoubleClicked_ = false;
}

void Z_Edit::SetReadOnly(bool on) {
    setReadOnly(on);
    // Tab passes it by, but a click still gives it the focus, so its text can be marked and
    // copied.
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

// A given text that breaks a rule isn't held against the user until it is changed.
IValidator::State Z_Edit::GetState() const { return text() == given_ ? IValidator::State::Valid : Check(text()); }

QString Z_Edit::GetFault() const {
    const IValidator::State state = GetState();
    if (state == IValidator::State::Valid) return {};
    if (limit_ > 0 && text().size() > limit_) return EvaluateString(ZGetText(u"ZST_MSG_TEXT_ZU_LANG"_s), QString::number(limit_));
    const auto *const range = dynamic_cast<const Z_NumberValidator *>(validator_.get());
    const auto number = range && state == IValidator::State::Impossible ? GetNumber() : std::nullopt;
    // With bounds of 0 and 100, an entry of 250 gets the message that names both. EvaluateString
    // is handed the lower one, and the replace puts in the upper.
    if (number && (*number < range->GetLowest() || *number > range->GetHighest()))
        return EvaluateString(ZGetText(u"ZST_MSG_ZAHL_GRENZEN"_s), GetFormat()->ToFieldString(range->GetLowest()))
            .replace(u"@(2)"_s, GetFormat()->ToFieldString(range->GetHighest()));
    const bool isBegunNumber = state == IValidator::State::Unfinished && GetFormat();
    return !validator_ || isBegunNumber ? ZGetText(u"ZST_MSG_EINGABE_UNVOLLSTAENDIG"_s)
                                        : EvaluateString(ZGetText(validator_->GetFaultKey()), validator_->GetExample());
}

void Z_Edit::OnChanged(Z_Handler handler) {
    // Connected after the constructor's own slot, so last_ and the colour are up to date when the
    // handler runs.
    connect(this, &QLineEdit::textChanged, this, [this, handler = std::move(handler)] {
        if (!isByCode_) handler();
    });
}
