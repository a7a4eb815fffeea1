// A print text in several languages. Each language keeps its plain text and, when the user has formatted
// it, the editor's markup beside it, so that requests, lists and files never need a display.
#pragma once

#include "host/base/Z_PackedBlob.h"

#include <vector>

class Z_MultiLanguageText : public Z_PackedBlob {
public:
    struct Entry {
        QString language, text, markup;
        friend bool operator==(const Entry &, const Entry &) = default;
    };

    // Empty for a language that is not there.
    QString GetText(const QString &language) const;
    void SetText(const QString &language, const QString &text) { SetEntry({language, text, {}}); }
    void SetEntry(const Entry &entry);
    const std::vector<Entry> &GetEntries() const;

    // No language holds any text.
    bool IsEmpty() const;
    void SetEmpty() { *this = {}; }

    X_Blob ToXBlob() const;
    void FromXBlob(const X_Blob &blob);

    int ArchiveSize() const;
    void StoreToArchive(Z_Archive &archive) const;
    void LoadFromArchive(Z_Archive &archive);

    friend bool operator==(const Z_MultiLanguageText &a, const Z_MultiLanguageText &b) {
        return a.GetEntries() == b.GetEntries();
    }

private:
    mutable std::vector<Entry> entries_;
};
