// The module's commands. Their numbers are fixed; their texts and pictures are in Sarvelin/screens/Commands.cpp.
#pragma once

namespace Befehl {

inline constexpr int neu = 1200, loeschen = 1201, bearbeiten = 1202, duplizieren = 1888;

// The lists of a dialog or page have commands of their own, one set after the other.
struct Liste {
    int neu, bearbeiten, loeschen;
};
inline constexpr Liste hauptliste{neu, bearbeiten, loeschen}, liste1{1870, 1871, 1872}, liste2{1873, 1874, 1875},
    liste3{1876, 1877, 1878};
inline constexpr int einsatzhoehen = 1879;

inline constexpr int editmodus = 1214, holzleisten = 1392, referenzenPruefen = 1889;
inline constexpr int xmlImport = 1251, xmlExport = 1252;
inline constexpr int datenpaketAlle = 1274, datenpaketEinspielen = 1275, datenpaketHersteller = 1276;
inline constexpr int drucktexteExport = 1322, drucktexteImport = 1323, preiseExport = 1361, preiseImport = 1362;
inline constexpr int debugChooser = 1891, debugServices = 1892;

inline constexpr int datenUebernehmen = 1209, ausfdatenUebernehmen = 1897;
inline constexpr int massenaenderung = 1299, preiseUmrechnen = 1890;

inline constexpr int filtern = 1284, dateiWaehlen = 2001, vorschau = 2002;
inline constexpr int detailsAnschluesseOben = 1934, detailsAnschluesseUnten = 1935, detailsKastensysteme = 1936,
                     detailsPanzersysteme = 1937, detailsBediensysteme = 1938;

} // namespace Befehl
