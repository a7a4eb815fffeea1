// Print texts in text files: written for translators, and read back.
#pragma once

#include "Sarvelin/jobs/Textjobs.h"

class Z_WorkerThread_ExportDrucktext : public Textexport {
public:
    Z_WorkerThread_ExportDrucktext(IWorkSpace &workspace, const Textexportauftrag &auftrag)
        : Textexport{workspace, "MERDAL_EXPORT_DRUCKTEXT", auftrag} {}

private:
    QStringList GetTitel() const override;
    void WriteObjekt(const Textart &art, const QString &hersteller, IStorable &objekt) override;
};

// The column that holds the texts of a language; columns count from 1, and 0 is none.
struct Sarvelin_ImportSprache {
    QString sprache;
    int spalte = 0;
};

struct Drucktextimport {
    QString datei;
    int schluesselspalte = 0;
    std::vector<Sarvelin_ImportSprache> sprachen;
};

// A text that is still as it was written stays, with its formatting and line breaks.
class Z_WorkerThread_ImportDrucktext : public Textimport {
public:
    Z_WorkerThread_ImportDrucktext(IWorkSpace &workspace, const Drucktextimport &auftrag)
        : Textimport{workspace, "MERDAL_IMPORT_DRUCKTEXT", auftrag.datei, auftrag.schluesselspalte},
          sprachen_{auftrag.sprachen} {}

private:
    bool Take(const Textschluessel &schluessel, IStorable &objekt, const QStringList &felder) override;
    static Z_MultiLanguageText &FindDrucktext(const Textschluessel &schluessel, IStorable &objekt);
    // Languages with their new texts.
    std::vector<std::pair<QString, QString>> FindChanges(const Z_MultiLanguageText &drucktext, const QStringList &felder) const;

    const std::vector<Sarvelin_ImportSprache> sprachen_;
};
