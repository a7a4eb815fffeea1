// The client's languages: the order of texts, and what print texts are written in. Safe from every thread.
#pragma once

#include "host/base/Z_LStringW.h"

#include <functional>

class Z_LanguageSettings {
public:
    // An empty code changes nothing.
    void SetIsoLanguage(const QString &code);
    // The text order of that language, for keyed lists.
    std::function<bool(const QString &, const QString &)> GetComparator() const;
};

Z_LanguageSettings &ZGetLanguageSettings();

// The languages that print-text fields offer.
class Z_MultilanguageRTF {
public:
    // Names belong to the codes one by one. An empty list changes nothing.
    static void SetAvailableLanguages(const QStringList &codes, const QStringList &names);
    static QStringList EnumAvailableLanguageCodes();
    static QStringList EnumAvailableLanguageNames();
};
