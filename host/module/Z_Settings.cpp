/*
 * Reads and writes system and user values through QSettings and manages this user's edit mode on
 * the database. The database is looked up anew by each method that needs it and may be absent:
 * then a request for the edit mode is refused, and the database name and modification date are
 * empty. The edit mode counts as held while editMode_ has a connection that still reports it, so
 * it can end without a call here.
 */
#include "host/module/Z_Settings.h"

#include "host/base/Z_MessageBox.h"
#include "host/data/Z_Connection.h"
#include "host/data/Z_WorkSpace.h"
#include "host/module/Z_VeskApplication.h"

#include <QSettings>
#include <QStandardPaths>

namespace {

// Every request asks for the language: opening the settings anew would cost as much as reading a row.
QString SystemValue(const QString &key, const QString &preset) {
    // One object per thread, as QSettings is only reentrant. It takes the organisation and
    // application names when it is constructed, so these must be set before the first read.
    thread_local const QSettings settings;
    return settings.value(u"System/"_s + key, preset).toString();
}

QString Folder(const QString &key, QStandardPaths::StandardLocation preset) {
    const QString folder = SystemValue(key, QStandardPaths::writableLocation(preset));
    return folder.endsWith(u'/') ? folder : folder + u'/';
}

// QSettings takes a slash as a group separator: the key a/b in section S becomes S/a_b, which is
// also the entry of the key a_b.
QString Entry(const QString &section, const QString &key) { return section + u'/' + QString{key}.replace(u'/', u'_'); }

Z_WorkSpace *Database() { return dynamic_cast<Z_WorkSpace *>(ZGetVeskApplication().GetWorkSpace()); }

} // namespace

QString ISystemSettings::GetLanguageKey() const { return SystemValue(u"Language"_s, u"de"_s); }
QString ISystemSettings::GetTitleText() const { return SystemValue(u"Title"_s, u"Sarvelin"_s); }
QString ISystemSettings::GetExchangeFolder() const { return Folder(u"ExchangeFolder"_s, QStandardPaths::DocumentsLocation); }
QString ISystemSettings::GetBaseFolder() const { return Folder(u"BaseFolder"_s, QStandardPaths::AppDataLocation); }

bool ISystemSettings::GetFlag(const QString &section, const QString &key, bool preset) const {
    return QSettings{}.value(Entry(section, key), preset).toBool();
}

void IUserSettings::Write(const QString &section, const QString &key, const Z_Archive &archive) {
    QSettings{}.setValue(Entry(section, key), archive.GetBytes());
}

bool IUserSettings::Read(const QString &section, const QString &key, Z_Archive &archive) const {
    const QVariant value = QSettings{}.value(Entry(section, key));
    if (!value.isValid()) return false;
    archive = Z_Archive{value.toByteArray()};
    return true;
}

bool IVeskUserManager::IsEditMode() const { return editMode_ && editMode_->HasEditMode(); }

bool IVeskUserManager::ConfirmEditMode(const QString &captionKey) const {
    if (!editMode_ || editMode_->ConfirmEditMode()) return true;
    ZRefuse(u"ZST_MSG_EDITMODUS_BEENDET"_s, captionKey);
    return false;
}

bool IVeskUserManager::RequestEditMode(bool on) {
    others_.clear();
    if (on && IsEditMode()) return true;
    // When asking, a connection still here is one that has lost the edit mode, and it goes before
    // a new one is taken. When giving up, this is all: IsEditMode is then false like on, and the
    // answer is true.
    editMode_.reset();
    auto *const database = Database();
    if (on && database) editMode_ = database->TakeEditMode(ZGetSettings().GetUser(), others_);
    return IsEditMode() == on;
}

QString IVeskUserManager::GetUserName(Z_ID user) const {
    auto *const database = Database();
    // This user is compared first, then the holder. Both ids are worked out from the names, so the
    // name of a third user can't be found.
    for (const QString &name : {ZGetSettings().GetUser(), database ? database->GetEditModeHolder() : QString{}})
        if (Z_VeskStartUpInfo{name}.GetUserId() == user) return name;
    return {};
}

QDateTime IVeskUserManager::GetMaxModDate() const {
    auto *const database = Database();
    return database ? database->GetMaxModDate() : QDateTime{};
}

QString Z_Settings::GetUser() const {
    const auto *const info = ZGetVeskApplication().GetVeskStartUpInfo();
    return info ? info->GetBenutzerKennung() : QString{};
}

QString Z_Settings::GetDatabase() const {
    const auto *const database = Database();
    return database ? Z_Connection::GetDisplayName(database->GetPath()) : QString{};
}

Z_Settings &ZGetSettings() {
    static Z_Settings settings;
    return settings;
}
