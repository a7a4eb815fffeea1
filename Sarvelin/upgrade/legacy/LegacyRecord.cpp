/*
 * Turns the bytes of a record into texts and finds the print texts that came with it. Offsets
 * count bytes and widths count characters of two bytes, little-endian, so 11 characters take 22
 * bytes. ReadAll passes each named block to Add, and GetDrucktext looks the result up by name.
 */
#include "Sarvelin/upgrade/legacy/LegacyRecord.h"

LegacyDrucktexte LegacyDrucktexte::ReadAll(const X_Blob &blob) {
    LegacyDrucktexte drucktexte;
    const auto archive = blob.ToZArchiveSC();
    if (!archive) return drucktexte;
    for (int left = archive->LoadCount(); left > 0 && !archive->HasFailed(); --left) {
        QString name;
        archive->Load(name);
        drucktexte.Add(name, archive->LoadBytes(archive->LoadCount()));
    }
    // Bytes left over at the end count as a loss, just like a text that Add refused.
    drucktexte.isWhole_ = drucktexte.isWhole_ && archive->IsReadWhole();
    return drucktexte;
}

void LegacyDrucktexte::Add(const QString &name, const QByteArray &bytes) {
    Z_MultiLanguageText text;
    text.FromXBlob(bytes);
    if (!text.IsIntact()) isWhole_ = false;
    // Of equal names the first one counts.
    else if (!texte_.contains(name)) texte_.insert(name, std::move(text));
}

QString LegacyRecord::GetText(int offset, int width) const {
    QString text;
    for (qsizetype place = start_ + offset; text.size() < width; place += 2) {
        // A single byte left at the end is no character. Padding of 0 ends the text here, any
        // other fills it to its width.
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
        // Offsets within a part count from its own start.
        LegacyRecord part = At(parts.start + i * parts.size);
        if (const QString name = part.GetTrimmed(parts.name, parts.width); !name.isEmpty())
            found.emplace_back(name, std::move(part));
    }
    return found;
}

Z_MultiLanguageText LegacyRecord::GetDrucktext(const QString &name) const {
    const QString wanted = name.trimmed();
    const Z_MultiLanguageText text = drucktexte_.Find(wanted);
    // Some were stored with another separator.
    return text.IsEmpty() ? drucktexte_.Find(QString{wanted}.replace(u"/./"_s, u"/.\\"_s)) : text;
}
