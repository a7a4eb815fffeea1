#include "Sarvelin/upgrade/legacy/LegacyRecord.h"

QString LegacyRecord::GetText(int offset, int width) const {
    QString text;
    for (qsizetype place = start_ + offset; text.size() < width; place += 2) {
        const bool isPadding = place + 1 >= bytes_.size();
        const char16_t character = isPadding ? padding_ : qFromLittleEndian<char16_t>(bytes_.constData() + place);
        if (!character) break;
        text += QChar{character};
    }
    return text;
}

std::vector<std::pair<QString, LegacyRecord>> LegacyRecord::GetParts(const Parts &parts) const {
    std::vector<std::pair<QString, LegacyRecord>> found;
    for (int i = 0; i < parts.count; ++i) {
        LegacyRecord part = At(parts.start + i * parts.size);
        if (const QString name = part.GetTrimmed(parts.name, parts.width); !name.isEmpty())
            found.emplace_back(name, std::move(part));
    }
    return found;
}

Z_MultiLanguageText LegacyRecord::GetDrucktext() const {
    Z_MultiLanguageText text;
    text.FromXBlob(drucktexte_);
    return text;
}

// Each has its name and its size before it.
Z_MultiLanguageText LegacyRecord::GetDrucktext(const QString &name) const {
    const QString wanted = name.trimmed();
    // Some were stored with another separator; the right one comes first.
    for (const QString &key : {wanted, QString{wanted}.replace(u"/./"_s, u"/.\\"_s)}) {
        const auto archive = drucktexte_.ToZArchiveSC();
        for (int left = archive ? archive->LoadCount() : 0; left > 0; --left) {
            QString found;
            archive->Load(found);
            const QByteArray bytes = archive->LoadBytes(archive->LoadCount());
            if (archive->HasFailed()) break;
            if (found != key) continue;
            Z_MultiLanguageText text;
            text.FromXBlob(bytes);
            return text;
        }
    }
    return {};
}
