/*
 * Runs the export and the import of a choice of sets, one XML file for each. A job opens the file
 * of a set, lets the set move its records through it, and then judges the outcome from what the
 * set returned and from the state the file object has gathered: error, cancellation and counts.
 * Export writes the files first and commits them afterwards; import does its work in one
 * transaction, which it commits last.
 */
#include "host/jobs/Z_Exchange.h"

#include "host/base/Z_FileName.h"
#include "host/base/Z_Resource.h"
#include "host/data/IWorkSpace.h"

namespace {

// Nobody reads more, and a log of thousands of lines hides the rest.
constexpr int mostWarnings = 100;

QString Counted(const QString &key, int count) { return EvaluateString(ZGetText(key), QString::number(count)); }

} // namespace

QString Z_ExchangeSet::GetPath(const QString &folder) const { return Z_FileName{folder, file_, u"xml"_s}.GetFileName(); }

QString Z_ExchangeSet::GetCaption() const { return ZGetText(captionKey_); }

bool Z_ExportFile::StepProgress() {
    worker_.ReportProgress(caption_, ++done_, count_);
    return !worker_.HasToAbort();
}

void Z_ExportFile::Write(const QString &key, const Z_ExchangeItemClass &element) {
    xml_.Write(key, element);
    ++written_;
}

// An earlier fault or cancellation sticks: a set that reads its file twice doesn't get it open
// again after one.
bool Z_ImportFile::Open() {
    return !cancelled_ && error_.IsEmpty() && xml_.Open(set_.GetPath(choice_.folder), set_.GetListName(), error_);
}

std::unique_ptr<Z_ExchangeItemClass> Z_ImportFile::Read() {
    // Files may be larger than a progress bar can count.
    constexpr qint64 unit = 1024;
    // The added one keeps the maximum above zero for a small file: 2500 bytes give 2 + 1 = 3
    // units.
    worker_.ReportProgress(caption_, int(xml_.GetPosition() / unit), int(xml_.GetSize() / unit) + 1);
    cancelled_ = worker_.HasToAbort();
    return cancelled_ ? nullptr : xml_.Read(error_);
}

// On false the record is already counted, as unchanged if it exists and as left out if not, so the
// caller just goes on to the next.
bool Z_ImportFile::Takes(bool exists) {
    if (exists ? choice_.updates : choice_.creates) return true;
    exists ? result_.AddUnchanged() : result_.AddLeftOut();
    return false;
}

bool Z_ImportFile::Store(const IStorable &object, bool exists) {
    exists ? result_.AddChanged() : result_.AddCreated();
    return exists ? workspace_.Update(object) : workspace_.Insert(object);
}

// Counts on past the limit, so that the import can tell how many lines are missing: of 130
// warnings 100 are logged and 30 summed up.
void Z_ImportFile::Warn(const QString &text) {
    if (++warnings_ <= mostWarnings) ZGetActiveErrorHandler().AddError(u"%1 %2: %3"_s.arg(caption_, xml_.GetKey(), text));
}

void Z_ImportFile::LeaveOut(const QString &reason) {
    Warn(EvaluateString(ZGetText(u"ZST_XML_NICHT_UEBERNOMMEN"_s), reason));
    result_.AddLeftOut();
}

bool Z_Export::DoWork() {
    IErrorHandler &log = ZGetActiveErrorHandler();
    Z_Error error;
    if (!Z_Directory{choice_.folder}.CreateIfNotExist(true, error)) return log.AddError(error), false;
    log.AddHeadline(choice_.folder);
    // All files show the data of one moment, and take their places together: an import would take a mix for one state.
    const Z_Snapshot snapshot{workspace_};
    std::vector<std::unique_ptr<Z_ExportFile>> files;
    // Stops at the first set that fails. The files stay open in the vector, uncommitted, until the
    // last one is written.
    const bool written = std::ranges::all_of(choice_.sets, [&](const auto &set) {
        return Write(*set, *files.emplace_back(std::make_unique<Z_ExportFile>(workspace_, *this, set->GetCaption())));
    });
    // Finds the first file that did not take its place. If writing failed, that is the first one
    // and no commit is tried. If the third of five can't be committed, two are replaced already,
    // and the last three are dropped with their temporary files.
    const auto kept = std::ranges::find_if_not(files, [&](auto &file) { return written && file->xml_.Commit(error); });
    if (!error.IsEmpty()) log.AddError(error);
    if (kept != files.end())
        return log.AddError(ZGetText(kept == files.begin() ? u"ZST_XML_NICHTS_ERSETZT"_s : u"ZST_XML_TEILWEISE_ERSETZT"_s)),
               false;
    // The files are in place even so; false only tells that records are missing from them.
    return std::ranges::all_of(files, [](auto &file) { return file->leftOut_ == 0; });
}

bool Z_Export::Write(const Z_ExchangeSet &set, Z_ExportFile &file) {
    IErrorHandler &log = ZGetActiveErrorHandler();
    Z_Error error;
    const bool written =
        file.xml_.Open(set.GetPath(choice_.folder), set.GetListName(), error) && set.Export(file) && file.xml_.Finish(error);
    if (!error.IsEmpty()) log.AddError(error);
    if (!written) {
        // A set returns false for a cancellation as well as for a fault, so the worker is asked
        // which it was.
        if (HasToAbort()) log.AddInfo(ZGetText(u"ZST_XML_ABGEBROCHEN"_s));
        else log.AddError(EvaluateString(ZGetText(u"ZST_XML_NICHT_GESCHRIEBEN"_s), set.GetCaption()));
        return false;
    }
    log.AddInfo(u"%1: %2"_s.arg(set.GetCaption()).arg(file.written_));
    if (file.leftOut_ > 0)
        log.AddError(u"%1: %2"_s.arg(set.GetCaption(), Counted(u"ZST_ERGEBNIS_NICHT_UEBERNOMMEN"_s, file.leftOut_)));
    return true;
}

bool Z_Import::DoWork() {
    ZGetActiveErrorHandler().AddHeadline(choice_.folder);
    Z_Transaction transaction{workspace_};
    const bool read = transaction && std::ranges::all_of(choice_.sets, [this](const auto &set) { return Read(*set); });
    // The rest comes after the last file, when the sets have put in what they keep for each other,
    // and before the commit, so that its failure still undoes everything. Records left out don't
    // make the import fail: the answer of the report is ignored.
    if (read && (!rest_ || rest_->Finish(result_)) && transaction.Commit()) return result_.Report(), true;
    ZGetActiveErrorHandler().AddError(ZGetText(u"ZST_XML_NICHTS_UEBERNOMMEN"_s));
    return false;
}

// A set without a file counts as done, so a folder may hold just some of them.
bool Z_Import::Read(const Z_ExchangeSet &set) {
    IErrorHandler &log = ZGetActiveErrorHandler();
    const QString caption = set.GetCaption();
    if (!Z_FileName{set.GetPath(choice_.folder)}.Exists()) {
        log.AddInfo(u"%1: %2"_s.arg(caption, ZGetText(u"ZST_XML_KEINE_DATEI"_s)));
        return true;
    }
    Z_ImportFile file{workspace_, *this, choice_, set, rest_};
    bool stored = false;
    try {
        stored = file.Open() && set.Import(file);
    } catch (const Z_ReadError &error) {
        // Passes the exception through the reader, which adds the file's name and the place in it.
        file.xml_.Refuse(QString::fromUtf8(error.what()), file.error_);
    }
    if (file.warnings_ > mostWarnings) log.AddError(Counted(u"ZST_XML_WEITERE"_s, file.warnings_ - mostWarnings));
    if (!file.error_.IsEmpty()) log.AddError(file.error_);
    else if (file.cancelled_) log.AddInfo(ZGetText(u"ZST_XML_ABGEBROCHEN"_s));
    else if (!stored) log.AddError(EvaluateString(ZGetText(u"ZST_XML_NICHT_GESPEICHERT"_s), caption + u' ' + file.xml_.GetKey()));
    else log.AddInfo(caption + u": "_s + file.result_.GetText());
    result_ += file.result_;
    // The reader returns null at the end, at a fault and on cancellation alike. A set may take
    // each for the end and return true, so the other two are asked for here.
    return stored && !file.cancelled_ && file.error_.IsEmpty();
}
