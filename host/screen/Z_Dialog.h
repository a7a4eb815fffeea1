// The window of a modal screen: the panel, and below it OK and Cancel, or Close.
#pragma once

#include "host/widgets/Z_Widget.h"

#include <QDialog>

class QBoxLayout;

// A window with entries. Escape and the close box lose none of them: they ask first.
class Z_EntryWindow : public QDialog {
public:
    using QDialog::QDialog;
    int exec() override;
    void done(int result) override;
    void reject() override;
    // False when the user goes back to one, or when one is left with what another has taken over.
    static bool CloseAll();

protected:
    void Discard() { done(Rejected); }
    virtual bool HasChanges() = 0;
};

class Z_Dialog : public Z_EntryWindow {
public:
    static constexpr int ok = 9001, cancel = 9002, close = 9003;

    explicit Z_Dialog(Z_Pac_Basis &pac);

    Z_Pac_Basis &GetPac() { return pac_; }
    Z_WidgetContainer &GetContainer() { return *container_; }

    // A panel that is larger than the screen can be scrolled; its buttons stay.
    void FitScreen();

    void accept() override;
    void done(int result) override;

    // Wide enough for designations.
    QSize sizeHint() const override { return QDialog::sizeHint().expandedTo({540, 0}); }

protected:
    void keyPressEvent(QKeyEvent *event) override;
    bool HasChanges() override;

private:
    // It can end by itself, with the connection to the database: then others may change what stands here.
    void WatchEditMode(QBoxLayout &row);

    Z_Pac_Basis &pac_;
    Z_WidgetContainer *container_;
};
