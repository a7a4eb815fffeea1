// Where a screen runs: in the main window, as a part or a page of another one, or as a dialog.
#pragma once

#include <QString>

// The key is that of the dialog's caption.
struct Z_PacRunMode {
    enum Kind { Main, Part, Page, Dialog, ReadOnlyDialog, CloseDialog };
    Kind kind = Main;
    QString captionKey;
};
// The main window itself, or a screen in one of its panels.
struct Z_PacRunAsMainPac : Z_PacRunMode {
    Z_PacRunAsMainPac() : Z_PacRunMode{Main, {}} {}
};
// A part of another screen that takes no part in its OK.
struct Z_PacRunAsSubPac : Z_PacRunMode {
    Z_PacRunAsSubPac() : Z_PacRunMode{Part, {}} {}
};
// A page of a dialog: it takes part in OK.
struct Z_PacRunAsDlgSubPac : Z_PacRunMode {
    Z_PacRunAsDlgSubPac() : Z_PacRunMode{Page, {}} {}
};
// Modal, with OK and Cancel.
struct Z_PacRunAsDlg : Z_PacRunMode {
    explicit Z_PacRunAsDlg(QString key) : Z_PacRunMode{Dialog, std::move(key)} {}
};
// Only to look at: nothing can be written, and of all commands those run that show something.
struct Z_PacRunAsReadOnlyDlg : Z_PacRunMode {
    explicit Z_PacRunAsReadOnlyDlg(QString key) : Z_PacRunMode{ReadOnlyDialog, std::move(key)} {}
};
// Everything works, and there is nothing to confirm.
struct Z_PacRunAsCloseDlg : Z_PacRunMode {
    explicit Z_PacRunAsCloseDlg(QString key) : Z_PacRunMode{CloseDialog, std::move(key)} {}
};
