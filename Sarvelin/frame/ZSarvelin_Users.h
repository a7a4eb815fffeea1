// Whether this user may edit: with the edit mode off, dialogs open to look at only.
#pragma once

#include "Sarvelin/frame/Befehle.h"
#include "Sarvelin/frame/ModuleSingleton.h"
#include "host/module/Z_PacRunMode.h"
#include "host/screen/Z_Command.h"

class ZSarvelin_Users : public IObject, public ModuleSingleton<ZSarvelin_Users> {
public:
    // As the main window shows it, which stands still under a dialog: where editing has begun it goes on in the dialogs that open
    // from there, also when the edit mode has ended meanwhile.
    bool IsEditMode() const { return ZGetActiveCommandManager().Find(Befehl::editmodus)->checked.value_or(false); }
    // For a dialog with this key of its caption.
    Z_PacRunMode CreateDlgRunMode(const QString &captionKey) const {
        if (IsEditMode()) return Z_PacRunAsDlg{captionKey};
        return Z_PacRunAsReadOnlyDlg{captionKey};
    }
};

// Opens a dialog under this caption; true when the user has accepted it.
template <class Pac> bool ShowDialog(const QString &captionKey, Z_Pac_Basis *parent, auto &&...args) {
    return Pac{ZSarvelin_Users::GetInstance()->CreateDlgRunMode(captionKey), parent, args...}.Start();
}
