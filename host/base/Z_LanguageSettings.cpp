/*
 * Holds the language for sorting and the languages of print texts for the whole process, in
 * variables behind one mutex that the methods of both classes lock; readers get copies, which
 * later changes don't touch.
 */
#include "host/base/Z_LanguageSettings.h"

#include <QCollator>

#include <mutex>

namespace {

std::mutex mutex;
QString isoLanguage = u"de"_s;
QStringList printCodes{u"de"_s}, printNames{u"Deutsch"_s};

} // namespace

void Z_LanguageSettings::SetIsoLanguage(const QString &code) {
    const std::lock_guard lock{mutex};
    if (!code.isEmpty()) isoLanguage = code;
}

std::function<bool(const QString &, const QString &)> Z_LanguageSettings::GetComparator() const {
    const std::lock_guard lock{mutex};
    const QCollator collator{QLocale{isoLanguage}};
    // The collator is captured by value, so comparing needs no lock, and a sort under way keeps
    // its order when the language changes.
    return [collator](const QString &a, const QString &b) { return collator.compare(a, b) < 0; };
}

Z_LanguageSettings &ZGetLanguageSettings() {
    static Z_LanguageSettings settings;
    return settings;
}

void Z_MultilanguageRTF::SetAvailableLanguages(const QStringList &codes, const QStringList &names) {
    // Codes and names are paired by position, so lists of unequal length are refused whole and the
    // earlier ones stay.
    if (codes.isEmpty() || codes.size() != names.size()) return;
    const std::lock_guard lock{mutex};
    printCodes = codes;
    printNames = names;
}

QStringList Z_MultilanguageRTF::EnumAvailableLanguageCodes() {
    const std::lock_guard lock{mutex};
    return printCodes;
}

QStringList Z_MultilanguageRTF::EnumAvailableLanguageNames() {
    const std::lock_guard lock{mutex};
    return printNames;
}
