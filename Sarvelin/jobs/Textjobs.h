// What the jobs share that write master data into text files and read them back. Print texts and prices differ in the fields
// of a row.
#pragma once

#include "Textarten.h"
#include "Textdatei.h"
#include "jobs/Z_WorkerThread.h"

class Textjob : public Z_WorkerThread {
protected:
    Textjob(IWorkSpace &workspace, const char *titelKey, QString datei)
        : workspace_{workspace}, titelKey_{titelKey}, datei_{std::move(datei)} {}

    IWorkSpace &GetWorkSpace() const { return workspace_; }
    const QString &GetDatei() const { return datei_; }
    // The work goes on, but has not succeeded.
    void Fail() { failed_ = true; }
    void Fail(const QString &text);

    // False when the work ended early, with a report.
    virtual bool Run() = 0;

private:
    int DoWork() final;

    IWorkSpace &workspace_;
    const char *const titelKey_;
    const QString datei_;
    bool failed_ = false;
};

struct Textexportauftrag {
    QString datei;
    std::vector<Sarvelin_ExportCsv> auswahl;
    // Of print texts: codes and names, one by one.
    QStringList sprachen = {}, sprachnamen = {};
};

class Textexport : public Textjob {
protected:
    Textexport(IWorkSpace &workspace, const char *titelKey, const Textexportauftrag &auftrag)
        : Textjob{workspace, titelKey, auftrag.datei}, auftrag_{auftrag}, writer_{auftrag.datei} {}

    const Textexportauftrag &GetAuftrag() const { return auftrag_; }

    // Of the columns behind the key.
    virtual QStringList GetTitel() const = 0;
    virtual void WriteObjekt(const Textart &art, const QString &hersteller, IStorable &objekt) = 0;
    // The fields behind the key.
    void WriteZeile(const Textschluessel &schluessel, const QStringList &felder);

private:
    bool Run() final;

    const Textexportauftrag auftrag_;
    TextdateiWriter writer_;
};

// Rows that name nothing are passed over.
class Textimport : public Textjob {
protected:
    // The columns count from 1.
    Textimport(IWorkSpace &workspace, const char *titelKey, const QString &datei, int schluesselspalte)
        : Textjob{workspace, titelKey, datei}, schluesselspalte_{schluesselspalte} {}

    // The key names this object or something of it. False when the row says nothing about it.
    virtual bool Take(const Textschluessel &schluessel, IStorable &objekt, const QStringList &felder) = 0;
    // Stores what Take has changed, once for all rows of the object that follow each other.
    void SetChanged() { changed_ = true; }
    void Store(const IStorable &objekt, const Textschluessel &schluessel);

private:
    bool Run() final;
    void TakeZeile(const QStringList &felder);
    void Open(const Textschluessel &schluessel);
    void Close();

    const int schluesselspalte_;
    // The one that the last row named, or a part of it; null when it is not there.
    Textschluessel schluessel_{};
    std::unique_ptr<IStorable> objekt_;
    bool changed_ = false;
};
