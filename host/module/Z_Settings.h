// Who works here and how: the user, the edit mode, the settings of the user and of the system.
#pragma once

#include "host/base/Z_Archive.h"
#include "host/base/Z_LStringW.h"

#include <QDateTime>

#include <memory>

class Z_Connection;

// The same for all users; kept in the application's settings file.
class ISystemSettings {
public:
    // "de" unless it was set.
    QString GetLanguageKey() const;
    // Window title before the module's name.
    QString GetTitleText() const;
    // Both end in a separator.
    QString GetExchangeFolder() const;
    QString GetBaseFolder() const;
    bool GetFlag(const QString &section, const QString &key, bool preset) const;
};

// Layouts of windows and lists, by user; the bytes are the widget's own.
class IUserSettings {
public:
    void Write(const QString &section, const QString &key, const Z_Archive &archive);
    // False and nothing changed when there is no such entry.
    bool Read(const QString &section, const QString &key, Z_Archive &archive) const;
};

class IVeskUserManager {
public:
    // This user holds the edit mode, as far as is known without asking the server.
    bool IsEditMode() const;
    // Between the user's last answer and the change: the edit mode can end while he thinks. Then he is told, and nothing may be
    // done. Who never had it isn't asked.
    bool ConfirmEditMode(const QString &captionKey) const;
    // True asks for it, false gives it up. One holder over all processes on the database; one whose process is gone does not
    // count.
    bool RequestEditMode(bool on);
    bool CloseEditMode() { return RequestEditMode(false); }
    // Who holds it and who else is in the program, when the request was refused.
    void GetOtherUsers(QStringList &names) const { names << others_; }
    // Of who has changed something: this user, or the one who had the edit mode last. Empty for all others.
    QString GetUserName(Z_ID user) const;
    // When the module's tables were changed last; invalid for empty tables.
    QDateTime GetMaxModDate() const;

private:
    std::shared_ptr<Z_Connection> editMode_;
    QStringList others_;
};

class Z_Settings {
public:
    ISystemSettings &GetSystemSetting() { return systemSettings_; }
    IUserSettings &GetUserSetting() { return userSettings_; }
    IVeskUserManager &GetUserManager() { return userManager_; }
    // The display text of the user.
    QString GetUser() const;
    // Where the data are; empty before the start.
    QString GetDatabase() const;

private:
    ISystemSettings systemSettings_;
    IUserSettings userSettings_;
    IVeskUserManager userManager_;
};

Z_Settings &ZGetSettings();
inline IVeskUserManager &ZGetVeskUserManager() { return ZGetSettings().GetUserManager(); }
