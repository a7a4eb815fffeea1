// Export and import of a module's records as XML. Each kind of record is a set, with a file of its own in one folder:
//
//     class Farben : public Z_ExchangeSet {
//     public:
//         Farben() : Z_ExchangeSet{u"Farbendaten"_s, u"farbe_liste"_s, "ROLL_FARBEN"} {}
//         bool Export(Z_ExportFile &file) const override;
//         bool Import(Z_ImportFile &file) const override;
//     };
//
// Both runs are jobs that take the sets in their order and say in the log what became of each.
#pragma once

#include "host/exchange/Z_XMLList.h"
#include "host/jobs/Z_JobResult.h"
#include "host/jobs/Z_WorkerThread.h"

class IStorable;
class IWorkSpace;
class Z_ExportFile;
class Z_ImportFile;

class Z_ExchangeSet {
public:
    // The file's name without its extension, its root element, and the text key of what the user calls the records.
    Z_ExchangeSet(QString file, QString list, const char *captionKey)
        : file_{std::move(file)}, list_{std::move(list)}, captionKey_{captionKey} {}
    virtual ~Z_ExchangeSet() = default;
    Z_ExchangeSet(const Z_ExchangeSet &) = delete;

    QString GetPath(const QString &folder) const;
    const QString &GetListName() const { return list_; }
    QString GetCaption() const;

    // False, with a report, when one of them fails: the file or the database then stays as it was.
    virtual bool Export(Z_ExportFile &file) const = 0;
    virtual bool Import(Z_ImportFile &file) const = 0;

private:
    const QString file_, list_;
    const char *captionKey_;
};
using Z_ExchangeSets = std::vector<std::shared_ptr<const Z_ExchangeSet>>;

// What the sets of one import keep for each other, and what is left to do when all files have been read.
class Z_ImportRest {
public:
    virtual ~Z_ImportRest() = default;
    // False, with a report, when it fails: nothing is imported then.
    virtual bool Finish(Z_JobResult &result) = 0;
};

// What the user has chosen.
struct Z_ExchangeChoice {
    QString folder;
    Z_ExchangeSets sets;
    // What an import does with records that exist here, and with those that don't.
    bool updates = true, creates = true;
};

// The file of one set while it is written.
class Z_ExportFile {
public:
    Z_ExportFile(IWorkSpace &workspace, IWorkerThread &worker, QString caption)
        : workspace_{workspace}, worker_{worker}, caption_{std::move(caption)} {}

    IWorkSpace &GetWorkSpace() const { return workspace_; }
    void SetTupelCount(int count) { count_ = count; }
    // For each object, also for one that isn't written. False when the user has cancelled.
    bool StepProgress();
    // Writes one record. A damaged one is left out.
    template <class Work> void Take(Work work) {
        if (!ZLeaveOutDamaged(work)) ++leftOut_;
    }
    void Write(const QString &key, const Z_ExchangeItemClass &element);

private:
    friend class Z_Export;

    IWorkSpace &workspace_;
    IWorkerThread &worker_;
    const QString caption_;
    Z_XMLListWriter xml_;
    int count_ = 0, done_ = 0, written_ = 0, leftOut_ = 0;
};

// The file of one set while it is read.
class Z_ImportFile {
public:
    Z_ImportFile(IWorkSpace &workspace, IWorkerThread &worker, const Z_ExchangeChoice &choice, const Z_ExchangeSet &set,
                 std::unique_ptr<Z_ImportRest> &rest)
        : workspace_{workspace}, worker_{worker}, choice_{choice}, set_{set}, caption_{set.GetCaption()}, rest_{rest} {}

    IWorkSpace &GetWorkSpace() const { return workspace_; }
    // The one of this import; all its sets know the same class.
    template <class Rest> Rest &GetRest() {
        if (!rest_) rest_ = std::make_unique<Rest>();
        return static_cast<Rest &>(*rest_);
    }
    // Begins with the first element. False when the file can't be read.
    bool Open();
    // The next element; null at the end, at a fault and when the user has cancelled.
    std::unique_ptr<Z_ExchangeItemClass> Read();
    // Whether the import may create records, and change those that are there.
    bool Creates() const { return choice_.creates; }
    bool Updates() const { return choice_.updates; }
    // The user may want the records that exist here left alone, or those that don't.
    bool Takes(bool exists);
    bool Store(const IStorable &object, bool exists);
    // The record that is there says the same.
    bool Keep() { return result_.AddUnchanged(), true; }
    // Notes what the element read last has lost on its way.
    void Warn(const QString &text);
    // The element read last is not taken.
    void LeaveOut(const QString &reason);

private:
    friend class Z_Import;

    IWorkSpace &workspace_;
    IWorkerThread &worker_;
    const Z_ExchangeChoice &choice_;
    const Z_ExchangeSet &set_;
    const QString caption_;
    std::unique_ptr<Z_ImportRest> &rest_;
    Z_XMLListReader xml_;
    Z_Error error_;
    bool cancelled_ = false;
    Z_JobResult result_;
    int warnings_ = 0;
};

class Z_Export : public Z_WorkerThread {
public:
    Z_Export(IWorkSpace &workspace, Z_ExchangeChoice choice) : workspace_{workspace}, choice_{std::move(choice)} {}

private:
    // Replaces no file before all are written.
    bool DoWork() override;
    bool Write(const Z_ExchangeSet &set, Z_ExportFile &file);

    IWorkSpace &workspace_;
    const Z_ExchangeChoice choice_;
};

class Z_Import : public Z_WorkerThread {
public:
    Z_Import(IWorkSpace &workspace, Z_ExchangeChoice choice) : workspace_{workspace}, choice_{std::move(choice)} {}

private:
    // All or nothing: half an import would leave systems without their profiles.
    bool DoWork() override;
    bool Read(const Z_ExchangeSet &set);

    IWorkSpace &workspace_;
    const Z_ExchangeChoice choice_;
    std::unique_ptr<Z_ImportRest> rest_;
    Z_JobResult result_;
};
