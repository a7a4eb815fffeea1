// Hands the profile variants of a manufacturer to material management, as files of articles.
#pragma once

#include "host/module/Z_UcServer.h"

class Z_Uc_Art2Mawi : public Z_Uc_Basis {
public:
    using Z_Uc_Basis::Z_Uc_Basis;

    // Writes folder\name(n).ext for the numbers after the current one, a thousand articles in each. False when a file
    // could not be written; an unknown manufacturer has no articles. The number becomes the one that was next to write.
    bool ExportArtikel(const QString &hersteller, const QString &fileName, int &currentFileNbr, const QString &isoLanguageCode,
                       const QString &isoWaehrungCode) const;
};
