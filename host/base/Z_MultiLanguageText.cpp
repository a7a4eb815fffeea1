#include "Z_MultiLanguageText.h"

#include <algorithm>

void Z_MultiLanguageText::GetText(const QString &language, QString &text, Z_Error &) const {
    const auto found = std::ranges::find_if(entries_, [&](const Entry &entry) { return EqualNoCase(entry.language, language); });
    if (found != entries_.end()) text = found->text;
}

QString Z_MultiLanguageText::GetText(const QString &language) const {
    QString text;
    GetText(language, text);
    return text;
}

void Z_MultiLanguageText::SetEntry(const Entry &entry) {
    if (entry.language.isEmpty()) return;
    const auto found = std::ranges::find_if(entries_, [&](const Entry &e) { return EqualNoCase(e.language, entry.language); });
    if (found == entries_.end()) {
        entries_.push_back(entry);
    } else {
        found->text = entry.text;
        found->markup = entry.markup;
    }
}

bool Z_MultiLanguageText::IsEmpty() const {
    return std::ranges::all_of(entries_, [](const Entry &entry) { return entry.text.isEmpty(); });
}

X_Blob Z_MultiLanguageText::ToXBlob() const {
    if (entries_.empty()) return {};
    Z_Archive archive{ArchiveSize()};
    StoreToArchive(archive);
    return archive;
}

void Z_MultiLanguageText::FromXBlob(const X_Blob &blob) {
    entries_.clear();
    if (const auto archive = blob.ToZArchiveSC()) LoadFromArchive(*archive);
}

void Z_MultiLanguageText::GetMultiLanguageText(Z_MultiLanguageText &target, Z_Error &) const {
    for (const Entry &entry : entries_) target.SetEntry(entry);
}

std::unique_ptr<Z_Archive> Z_MultiLanguageText::GetMultilanguageText(Z_Error &) const { return ToXBlob().ToZArchiveSC(); }

bool Z_MultiLanguageText::SetMultilanguageText(Z_Archive *archive) {
    Z_MultiLanguageText loaded;
    if (archive) {
        loaded.LoadFromArchive(*archive);
        if (archive->HasFailed()) return false;
    }
    *this = std::move(loaded);
    return true;
}

int Z_MultiLanguageText::ArchiveSize() const {
    int size = 4;
    for (const Entry &entry : entries_)
        for (const QString *text : {&entry.language, &entry.text, &entry.markup}) size += Z_Archive::ArchiveSize(*text);
    return size;
}

void Z_MultiLanguageText::StoreToArchive(Z_Archive &archive) const {
    archive.StoreInt32(qint32(entries_.size()));
    for (const Entry &entry : entries_)
        for (const QString *text : {&entry.language, &entry.text, &entry.markup}) archive.Store(*text);
}

void Z_MultiLanguageText::LoadFromArchive(Z_Archive &archive) {
    entries_.clear();
    for (int left = archive.LoadCount(); left > 0; --left) {
        Entry &entry = entries_.emplace_back();
        for (QString *text : {&entry.language, &entry.text, &entry.markup}) archive.Load(*text);
        if (archive.HasFailed()) return entries_.pop_back();
    }
}
