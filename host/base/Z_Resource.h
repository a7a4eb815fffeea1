// Display texts by key, in the current language.
#pragma once

#include "host/base/Z_LStringW.h"

#include <QHash>

class Z_Resource {
public:
    Z_Resource() { SetLanguage(u"de"_s); }
    // Reads the texts of a language, with German for what it lacks.
    void SetLanguage(const QString &language);
    // Keys are found without regard to case; a missing key shows itself.
    QString GetText(const QString &key) const;

private:
    QHash<QString, QString> texts_;
};

// Set up once at the start; reading is safe from every thread.
Z_Resource &ZGetResource();
inline QString ZGetText(const QString &key) { return ZGetResource().GetText(key); }
// As tables name them; null and "" have no text.
inline QString ZGetText(const char *key) { return ZGetText(QString::fromUtf8(key)); }

// What a user calls a record: the caption of its table, which stands under the table's name, and its short name.
QString ZGetRecordText(const QString &table, const QString &name);
