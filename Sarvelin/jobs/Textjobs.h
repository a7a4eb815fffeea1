// What the jobs share that write master data into text files and read them back. Print texts and prices differ in the fields
// of a row.
#pragma once

#include "Sarvelin/jobs/Textarten.h"
#include "Sarvelin/jobs/Textdatei.h"
#include "host/jobs/Z_JobResult.h"
#include "host/jobs/Z_WorkerThread.h"

#include <QHash>

#include <map>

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
    bool DoWork() final;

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

// Most rows say what is there already, so they are held against objects that are loaded once, and only what changes is loaded
// anew and stored. A row that can't be taken is left out, and the log says why.
class Textimport : public Textjob {
protected:
    // The columns count from 1.
    Textimport(IWorkSpace &workspace, const char *titelKey, const QString &datei, int schluesselspalte)
        : Textjob{workspace, titelKey, datei}, schluesselspalte_{schluesselspalte} {}

    // The key names this object or something of it. True when that has changed.
    virtual bool Take(const Textschluessel &schluessel, IStorable &objekt, const QStringList &felder) = 0;

    static const QString &GetFeld(const QStringList &felder, int spalte);
    // Older encodings have "?" or a similar letter for each that they lack. Which one it is can't be seen: all are read as the
    // western one.
    bool HasLostLetters(const QString &sprache, const QString &written, const QString &neu) const;
    void Store(const IStorable &objekt);
    static void Log(const Textschluessel &schluessel, const QString &change);
    // Leaves out the row that is being taken, for the reason of this text key.
    [[noreturn]] static void Refuse(const char *textKey, const QString &subject = {});

private:
    bool Run() final;
    void TakeZeile(size_t nummer, const QStringList &felder);
    IStorable &Find(const Textschluessel &schluessel);

    struct Bestand {
        Textart::Objekte objekte;
        // Null for a name that several have.
        QHash<QString, IStorable *> byKurzbez;
    };

    const int schluesselspalte_;
    Textdateiformat format_;
    // More than there are titles come from a separator in a text that nobody has set into quotes.
    qsizetype spalten_ = std::numeric_limits<qsizetype>::max();
    Z_JobResult result_;
    // By kind and manufacturer.
    std::map<std::pair<const Textart *, QString>, Bestand> bestaende_;
};
