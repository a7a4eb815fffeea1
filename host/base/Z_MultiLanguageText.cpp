/*
 * Keeps a text per language, either packed as its stored bytes or as entries. Loading just walks
 * over the bytes to check or measure them, and GetEntries unpacks them when somebody needs the
 * content. Storing hands on bytes that are still packed, and otherwise writes a count and then
 * language, text and markup of each entry.
 */
#include "host/base/Z_MultiLanguageText.h"

#include <algorithm>

namespace {

// Passes over a text as it is stored.
void Skip(Z_Archive &archive) {
    // Three texts of at least 4 bytes each, given to LoadCount as the least that an entry takes.
    constexpr int smallestEntry = 3 * 4;
    for (int left = archive.LoadCount(smallestEntry); left > 0; --left)
        for (int text = 0; text < 3; ++text) archive.SkipText();
}

} // namespace

const std::vector<Z_MultiLanguageText::Entry> &Z_MultiLanguageText::GetEntries() const {
    Unpack([this](Z_Archive &archive) {
        // Reads in the order in which StoreToArchive writes; Skip has to pass over the same
        // fields, so a change to one concerns all three.
        entries_.resize(size_t(archive.LoadCount()));
        for (Entry &entry : entries_)
            for (QString *text : {&entry.language, &entry.text, &entry.markup}) archive.Load(*text);
    });
    return entries_;
}

QString Z_MultiLanguageText::GetText(const QString &language) const {
    const auto &entries = GetEntries();
    const auto found = std::ranges::find_if(entries, [&](const Entry &entry) { return EqualNoCase(entry.language, language); });
    return found == entries.end() ? QString{} : found->text;
}

void Z_MultiLanguageText::SetEntry(const Entry &entry) {
    if (entry.language.isEmpty()) return;
    // Unpacks before the change, because ToXBlob and StoreToArchive prefer packed bytes to the
    // entries.
    GetEntries();
    const auto found = std::ranges::find_if(entries_, [&](const Entry &e) { return EqualNoCase(e.language, entry.language); });
    if (found == entries_.end()) return entries_.push_back(entry);
    // The language keeps its first spelling: setting "DE" over "de" replaces text and markup, and
    // the entry is still called "de".
    found->text = entry.text;
    found->markup = entry.markup;
}

bool Z_MultiLanguageText::IsEmpty() const {
    // Markup alone doesn't count as text, and no entries at all count as empty.
    return std::ranges::all_of(GetEntries(), [](const Entry &entry) { return entry.text.isEmpty(); });
}

X_Blob Z_MultiLanguageText::ToXBlob() const {
    if (IsPacked()) return GetPacked();
    // No entries give an empty blob, not a stored count of 0; FromXBlob takes it back as an empty
    // text.
    if (entries_.empty()) return {};
    Z_Archive archive{ArchiveSize()};
    StoreToArchive(archive);
    return archive;
}

void Z_MultiLanguageText::FromXBlob(const X_Blob &blob) {
    entries_.clear();
    Pack(blob.Get().isEmpty() ? X_Blob{} : blob);
    if (!IsPacked()) return;
    Z_Archive archive{blob.Get()};
    Skip(archive);
    if (!archive.IsReadWhole()) SetDamaged();
}

int Z_MultiLanguageText::ArchiveSize() const {
    // Has to follow the same cases as StoreToArchive, since ToXBlob sizes its archive by this.
    if (IsPacked()) return int(GetPacked().Get().size());
    int size = 4;
    for (const Entry &entry : entries_)
        for (const QString *text : {&entry.language, &entry.text, &entry.markup}) size += Z_Archive::ArchiveSize(*text);
    return size;
}

void Z_MultiLanguageText::StoreToArchive(Z_Archive &archive) const {
    // Among other data a damaged text would spoil all that follows.
    if (!IsIntact()) GetEntries();
    if (IsPacked()) return archive.StoreBytes(GetPacked().Get());
    archive.StoreInt32(qint32(entries_.size()));
    for (const Entry &entry : entries_)
        for (const QString *text : {&entry.language, &entry.text, &entry.markup}) archive.Store(*text);
}

void Z_MultiLanguageText::LoadFromArchive(Z_Archive &archive) {
    const int begin = archive.GetPosition();
    Skip(archive);
    entries_.clear();
    // Skip has moved the position behind the text, so begin and position enclose it: from 10 to
    // 50, these 40 bytes are kept. After a failed read the text is empty.
    Pack(archive.HasFailed() ? X_Blob{} : X_Blob{archive.GetBytes().mid(begin, archive.GetPosition() - begin)});
}
