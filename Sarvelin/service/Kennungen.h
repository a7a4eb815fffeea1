// The codes by which requests name kinds of profiles and of variant tables. Case counts.
#pragma once

#include "host/base/Z_LStringW.h"

#include <optional>
#include <span>

struct Kennung {
    const char16_t *text;
    int wert;
};

// Nothing for an unknown code: each request has an answer of its own to that.
inline std::optional<int> GetWert(std::span<const Kennung> kennungen, QStringView text) {
    for (const Kennung &kennung : kennungen)
        if (text == QStringView{kennung.text}) return kennung.wert;
    return {};
}

// A variant table by the letter of its profiles, and by the two-letter codes of variants.
inline constexpr Kennung tabelleNachProfilart[]{{u"R", 0}, {u"K", 1}, {u"P", 2}, {u"E", 3}, {u"Z", 4}, {u"V", 5}};
inline constexpr Kennung tabelleNachAusfuehrung[]{{u"AR", 0}, {u"AK", 1}, {u"AP", 2}, {u"AE", 3}};
inline constexpr Kennung tabelleNachProfil[]{{u"RP", 0}, {u"KP", 1}, {u"PP", 2}, {u"PE", 3}, {u"ZP", 4}, {u"VP", 5}};

// A kind of profile; end bars are curtain profiles.
inline constexpr Kennung profilartNachBuchstabe[]{{u"R", 1}, {u"K", 2}, {u"P", 3}, {u"E", 3}, {u"Z", 4}, {u"V", 5}};
inline constexpr Kennung profilartNachProfil[]{{u"RP", 1}, {u"KP", 2}, {u"PP", 3}, {u"ZP", 4}, {u"VP", 5}};
