// Prices of profile variants in text files, a row a variant. In its key the number of the variant follows the profile.
#pragma once

#include "Sarvelin/jobs/Textjobs.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAllg.h"
#include "Sarvelin/model/Z_Sarvel_ProfileAusfuehrung.h"

class Z_WorkerThread_ExportPreise : public Textexport {
public:
    Z_WorkerThread_ExportPreise(IWorkSpace &workspace, const Textexportauftrag &auftrag)
        : Textexport{workspace, "TRUV_EXPORT_PREISE", auftrag} {}

private:
    QStringList GetTitel() const override;
    void WriteObjekt(const Textart &art, const QString &hersteller, IStorable &objekt) override;

    // Variant table of the variants, then number, group and palette, by their entries there.
    std::unordered_map<Z_ID, std::pair<int, QStringList>> ausfuehrungen_;
};

struct Preisimport {
    QString datei;
    int schluesselspalte = 0, preisspalte = 0;
};

// A price that is still as it was written stays, with all its decimals.
class Z_WorkerThread_ImportPreise : public Textimport {
public:
    Z_WorkerThread_ImportPreise(IWorkSpace &workspace, const Preisimport &auftrag)
        : Textimport{workspace, "TRUV_IMPORT_PREISE", auftrag.datei, auftrag.schluesselspalte},
          preisspalte_{auftrag.preisspalte} {}

private:
    bool Take(const Textschluessel &schluessel, IStorable &objekt, const QStringList &felder) override;
    static double ReadPreis(const QString &text, double before);
    Z_Sarvel_ProfileAusfuehrung &FindAusfuehrung(const Z_Sarvel_ProfileAllg &profil, const QString &ausfnr);

    struct Ausfuehrungen {
        std::unique_ptr<Z_Sarvel_ProfileAusfuehrungListe> liste;
        // By their profiles, and the variant tables and numbers of their entries. Null where there are several.
        std::map<std::tuple<Z_ID, int, QString>, Z_Sarvel_ProfileAusfuehrung *> byNummer;
    };

    const int preisspalte_;
    // By manufacturer.
    std::map<Z_ID, Ausfuehrungen> ausfuehrungen_;
};
