// The kinds of master data in text files: one table for the keys in the files, for what is written and read, and for the
// trees in which the user chooses.
#pragma once

#include "host/base/Z_MultiLanguageText.h"
#include "host/data/IWorkSpace.h"

#include <array>
#include <functional>
#include <optional>
#include <span>

// What has a print text: an object or one of its parts.
struct Texttraeger {
    // The place of its code among those of the kind; 0 for the object itself.
    int code;
    const QString &kurzbez, &bezeichnung;
    Z_MultiLanguageText &drucktext;
};

struct Textart {
    enum { Wurzel = -1, Alle = 0, Hersteller = 1, Profildaten = 3 };
    using Objekte = std::vector<std::unique_ptr<IStorable>>;
    using Load = Objekte(IWorkSpace &workspace, const Textart &art, Z_ID hersteller);
    using LoadOne = std::unique_ptr<IStorable>(IWorkSpace &workspace, Z_ID id);
    using Visit = void(IStorable &objekt, const std::function<void(const Texttraeger &)> &visit);

    int art, gehoertZu;
    const char *textKey;
    // In keys, of the objects and of their parts. A kind without codes only groups others.
    std::array<const char16_t *, 3> codes{};
    Load *load = nullptr;
    LoadOne *loadOne = nullptr;
    Visit *visit = nullptr;
    // Of profiles, which alone have prices.
    int profilart = 0;

    // Wooden slats belong to all manufacturers.
    bool IsShared() const { return gehoertZu == Wurzel; }
    // All objects of the manufacturer with this short name, in old data of several.
    Objekte LoadObjekte(IWorkSpace &workspace, const QString &hersteller) const;
};

std::span<const Textart> GetTextarten();

// What the user has chosen to be written: a kind, of the manufacturer with this short name.
struct Sarvelin_ExportCsv {
    int art;
    QString hersteller;
};

// Names an object: its kind, its manufacturer and its short name; behind them the short name of a part of it, or the number
// of a variant. As a text "R\KK\HERSTELLER\SYSTEM\KASTEN".
struct Textschluessel {
    const Textart *art = nullptr;
    int code = 0;
    QStringList namen;

    friend bool operator==(const Textschluessel &, const Textschluessel &) = default;

    // Nothing when a name holds a backslash: the text would name something else.
    std::optional<QString> ToString() const;
    // Nothing for a text that names no kind of the table.
    static std::optional<Textschluessel> FromString(const QString &text);
};
