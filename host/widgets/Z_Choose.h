// Picks: fields whose values are chosen from what their screen offers.
#pragma once

#include "host/widgets/Z_Edit.h"

// What the pressed pick holds while its handler runs: whoever offers rows for it begins there. Else null.
struct Z_PickedValue {
    QString text;
    Z_ID id;
};
const Z_PickedValue *ZGetPickedValue();

// The key that opens whatever a field offers, as that of a combo.
inline bool ZIsPickKey(const QKeyEvent &event) { return event.key() == Qt::Key_F4 && event.modifiers() == Qt::NoModifier; }

// An edit with a button that offers values.
class Z_ChooseEdit : public Z_Edit {
public:
    Z_ChooseEdit();
    void SetReadOnly(bool on) override;
    void OnPicked(Z_Handler handler);

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    QAction *button_;
};

// Shows a value that is picked, never typed: a text, or a record by its name. The cross in it and Del empty it.
class Z_ChooseButton : public Z_WidgetOf<QPushButton> {
public:
    Z_ChooseButton();

    void SetText(const QString &text) { Give(text, {}); }
    const QString &GetText() const { return text_; }
    // Tells the names of records.
    void SetNames(std::function<QString(Z_ID)> names) { names_ = std::move(names); }
    void SetData(Z_ID id) { Give(names_ && id.IsValid() ? names_(id) : QString{}, id); }
    Z_ID GetData() const { return id_; }
    void SetReadOnly(bool on) override { readOnly_ = on, update(); }
    bool IsReadOnly() const { return readOnly_; }
    QString GetEntry() const override { return text_ + QString::number(id_.ToInt64()); }

    void OnPicked(Z_Handler handler);
    // The user has emptied it.
    void OnEmptied(Z_Handler handler) { emptied_.push_back(std::move(handler)); }
    void Empty();

    QSize sizeHint() const override;

protected:
    void paintEvent(QPaintEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;
    void mousePressEvent(QMouseEvent *event) override;

private:
    void Give(const QString &text, Z_ID id);
    // Where its pictures are, counted from the right.
    QRect GetPicturePlace(int number) const;
    bool CanBeEmptied() const { return !readOnly_ && isEnabled() && !text_.isEmpty(); }

    QString text_;
    Z_ID id_;
    std::function<QString(Z_ID)> names_;
    bool readOnly_ = false;
    std::vector<Z_Handler> emptied_;
};
