// Who answers where nobody sits before a screen: tests let a script work in the dialogs. Without a script and
// without a display every question counts as cancelled and no dialog is shown.
#pragma once

#include <QVariant>

#include <functional>

class QDialog;

class Z_UserScript {
public:
    virtual ~Z_UserScript() = default;

    // To a message box its answer, to a file or colour dialog the choice; nothing cancels.
    virtual QVariant Answer(const QString &title, const QString &text) = 0;
    // Works in an open dialog, step by step until it is closed; false cancels it.
    virtual bool Use(QDialog &dialog) = 0;

    static void Install(Z_UserScript *script);
    static Z_UserScript *Get();
};

// A window can be shown, to a user or to a script.
bool ZHasScreen();
// Somebody sits before it, and no script.
bool ZHasUser();
// Runs an action on the screen thread and waits for its end.
void ZOnScreenThread(const std::function<void()> &action);
// Runs a dialog until it is closed; true when it was accepted. Callable from every thread whose caller may wait.
bool ZRunModal(QDialog &dialog);
