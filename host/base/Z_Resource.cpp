#include "host/base/Z_Resource.h"

#include <QFile>

namespace {

// A line is a key, a blank and its text; "\n" stands for a line break. Lines that begin with "#" are comments.
void ReadTexts(const QString &language, QHash<QString, QString> &texts) {
    QFile file{u":/texts/%1.txt"_s.arg(language)};
    if (!file.open(QIODevice::ReadOnly)) return;
    for (const QString &line : QString::fromUtf8(file.readAll()).split(u'\n', Qt::SkipEmptyParts)) {
        const qsizetype blank = line.indexOf(u' ');
        if (blank > 0 && !line.startsWith(u'#'))
            texts[line.left(blank).toUpper()] = line.mid(blank + 1).replace(u"\\n"_s, u"\n"_s);
    }
}

} // namespace

void Z_Resource::SetLanguage(const QString &language) {
    texts_.clear();
    ReadTexts(u"de"_s, texts_);
    if (language != u"de") ReadTexts(language, texts_);
}

QString Z_Resource::GetText(const QString &key) const { return texts_.value(key.toUpper(), key); }

Z_Resource &ZGetResource() {
    static Z_Resource resource;
    return resource;
}

QString ZGetRecordText(const QString &table, const QString &name) {
    return name.isEmpty() ? ZGetText(table) : u"%1 \"%2\""_s.arg(ZGetText(table), name);
}
