// The edit for texts and numbers.
#pragma once

#include "host/base/Z_Currency.h"
#include "host/base/Z_Validator.h"
#include "host/widgets/Z_Widget.h"

#include <QLineEdit>

// As it looks: without tabs and line ends, as cells are pasted, and without characters that nobody sees.
QString ZGetPlainText(QString text);

// Keeps what it was given: a number that nobody changed comes back as it was, not as it is shown. What is typed stays as
// typed until the user leaves the field; then a number stands there in full, so that everybody sees what was understood.
class Z_Edit : public Z_WidgetOf<QLineEdit> {
public:
    Z_Edit();

    void SetText(const QString &text);
    void SetInt32(int number) { SetDouble(number); }
    void SetDouble(double number);
    void SetCurrency(Z_Currency amount) { SetDouble(amount.ToDouble()); }
    // What the user has entered as it is stored: short names without blanks around them, whole numbers plain.
    QString GetText() const;
    QString GetEntry() const override { return GetMeaning(); }
    // 0 for an empty text.
    int GetInt32() const { return int(GetDouble()); }
    double GetDouble() const { return GetNumber().value_or(0.0); }
    Z_Currency GetCurrency() const { return Z_Currency{GetDouble()}; }

    void SetReadOnly(bool on) override;
    void SetValidator(std::unique_ptr<IValidator> validator);
    const IValidator *GetValidator() const { return validator_.get(); }
    // Null unless it takes numbers.
    const Z_NumberFormat *GetFormat() const { return validator_ ? validator_->GetFormat() : nullptr; }
    // For typed text; a longer one from the data is shown whole.
    void SetTextLimit(int characters) { limit_ = characters; }
    // Of a typed text; what code has set is valid.
    IValidator::State GetState() const;
    // Tells the user what is wrong; empty for a valid entry.
    QString GetFault() const;

    // Each change.
    void OnChanged(Z_Handler handler);
    // Left, or Enter pressed, with another text than before.
    void OnLeft(Z_Handler handler) { left_.push_back(std::move(handler)); }

protected:
    void focusInEvent(QFocusEvent *event) override;
    void focusOutEvent(QFocusEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;
    void inputMethodEvent(QInputMethodEvent *event) override;
    void mousePressEvent(QMouseEvent *event) override;
    void mouseDoubleClickEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;

private:
    class Judge;
    IValidator::State Check(const QString &text) const;
    void Give(const QString &text, std::optional<double> number, bool canBeUndone = false);
    std::optional<double> GetNumber() const;
    // In full, or as one types it while the user is in the field.
    void GiveNumber(double number, bool inFull, bool canBeUndone = false);
    // The same for all ways to write a number.
    QString GetMeaning() const;

    std::unique_ptr<IValidator> validator_;
    int limit_ = 0;
    // What code has set: the text, and the number behind it.
    QString given_;
    std::optional<double> number_;
    bool isByCode_ = false;
    // Key by key, not pasted.
    bool isTyped_ = false;
    // Since it has the focus.
    bool isClicked_ = false;
    // Before the first click, and by the mouse button that is still pressed.
    bool isMarked_ = false, isDoubleClicked_ = false;
    // Before the change that is being judged.
    QString last_;
    // What the handlers know.
    QString before_;
    std::vector<Z_Handler> left_;
};
