// The window of a modal screen: the panel, and below it OK and Cancel, or Close.
#pragma once

#include "widgets/Z_Widget.h"

#include <QDialog>

class Z_Dialog : public QDialog {
public:
    static constexpr int ok = 9001, cancel = 9002, close = 9003;

    explicit Z_Dialog(Z_Pac_Basis &pac);

    Z_Pac_Basis &GetPac() { return pac_; }
    Z_WidgetContainer &GetContainer() { return *container_; }

    void accept() override;
    void reject() override;

    // Wide enough for designations.
    QSize sizeHint() const override { return QDialog::sizeHint().expandedTo({540, 0}); }

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    Z_Pac_Basis &pac_;
    Z_WidgetContainer *container_;
};
