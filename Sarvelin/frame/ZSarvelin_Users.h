// The users of the host, and whether this one may edit: with the edit mode off, dialogs open to look at only.
#pragma once

#include "ModuleSingleton.h"
#include "base/Z_ID.h"
#include "screen/Z_Pac_Basis.h"

#include <atomic>
#include <vector>

class ZSarvelin_Users : public IObject, public ModuleSingleton<ZSarvelin_Users> {
public:
    ZSarvelin_Users() { LoadUsers(); }

    bool IsEditMode() const { return editMode_; }
    void SetEditMode(bool on) { editMode_ = on; }
    // For a dialog with this key of its caption.
    Z_PacRunMode CreateDlgRunMode(const QString &captionKey) const {
        if (IsEditMode()) return Z_PacRunAsDlg{captionKey};
        return Z_PacRunAsReadOnlyDlg{captionKey};
    }

    // Empty for an unknown user.
    QString GetShortName(Z_ID user) const { return Find(user).shortName; }
    QString GetLongName(Z_ID user) const { return Find(user).longName; }

private:
    struct User {
        Z_ID id;
        QString shortName, longName;
    };

    void LoadUsers();
    User Find(Z_ID user) const;

    std::vector<User> users_;
    std::atomic<bool> editMode_ = false;
};
