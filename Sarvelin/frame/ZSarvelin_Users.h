// Whether this user may edit: with the edit mode off, dialogs open to look at only.
#pragma once

#include "Sarvelin/frame/ModuleSingleton.h"
#include "host/module/Z_PacRunMode.h"

#include <atomic>

class ZSarvelin_Users : public IObject, public ModuleSingleton<ZSarvelin_Users> {
public:
    bool IsEditMode() const { return editMode_; }
    void SetEditMode(bool on) { editMode_ = on; }
    // For a dialog with this key of its caption.
    Z_PacRunMode CreateDlgRunMode(const QString &captionKey) const {
        if (IsEditMode()) return Z_PacRunAsDlg{captionKey};
        return Z_PacRunAsReadOnlyDlg{captionKey};
    }

private:
    std::atomic<bool> editMode_ = false;
};
