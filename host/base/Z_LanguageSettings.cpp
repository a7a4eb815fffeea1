#include "host/base/Z_LanguageSettings.h"

#include <QCollator>

#include <mutex>

namespace {

struct Languages {
    std::mutex mutex;
    QString iso = u"de"_s;
    QStringList codes{u"de"_s}, names{u"Deutsch"_s};
};

Languages &GetLanguages() {
    static Languages languages;
    return languages;
}

template <class Action> auto WithLanguages(Action action) {
    Languages &languages = GetLanguages();
    const std::lock_guard lock{languages.mutex};
    return action(languages);
}

} // namespace

void Z_LanguageSettings::SetIsoLanguage(const QString &code) {
    if (!code.isEmpty()) WithLanguages([&](Languages &languages) { languages.iso = code; });
}

std::function<bool(const QString &, const QString &)> Z_LanguageSettings::GetComparator() const {
    const QCollator collator{QLocale{WithLanguages([](const Languages &languages) { return languages.iso; })}};
    return [collator](const QString &a, const QString &b) { return collator.compare(a, b) < 0; };
}

Z_LanguageSettings &ZGetLanguageSettings() {
    static Z_LanguageSettings settings;
    return settings;
}

void Z_MultilanguageRTF::SetAvailableLanguages(const QStringList &codes, const QStringList &names) {
    if (codes.isEmpty() || codes.size() != names.size()) return;
    WithLanguages([&](Languages &languages) {
        languages.codes = codes;
        languages.names = names;
    });
}

QStringList Z_MultilanguageRTF::EnumAvailableLanguageCodes() {
    return WithLanguages([](const Languages &languages) { return languages.codes; });
}

QStringList Z_MultilanguageRTF::EnumAvailableLanguageNames() {
    return WithLanguages([](const Languages &languages) { return languages.names; });
}
