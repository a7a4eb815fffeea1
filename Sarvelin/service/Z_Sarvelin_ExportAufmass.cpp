/*
 * Writes one XML file a manufacturer in a worker thread, behind a progress dialog, and answers
 * whether errors were logged. Run puts its own error log in place, lets the worker run to its end
 * and then passes the logged errors on to the caller's handler. The worker nests its records as
 * manufacturer, roller-shutter systems, box systems and boxes. A damaged system is left out and
 * counted, so that it doesn't cost the rest of the file.
 */
#include "Sarvelin/service/Z_Sarvelin_ExportAufmass.h"

#include "Sarvelin/service/Answer.h"

#include "Sarvelin/model/Z_Sarvel_KastenSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "host/base/Z_FileName.h"
#include "host/base/Z_LanguageSettings.h"
#include "host/base/Z_Resource.h"
#include "host/exchange/Z_XMLDOMDocument.h"
#include "host/jobs/Z_WorkerThread.h"

namespace {

// Short names may hold what file names can't: "A/B" becomes "A%2FB". All others stay as they are.
QString ToFileName(const QString &kurzbez) {
    QString name;
    for (const QChar c : kurzbez) {
        // The code is written with at least two hex digits: "?" becomes "%3F" and a tab "%09". A
        // percent sign is kept, so "A/B" and "A%2FB" give the same name, which Write then tells
        // apart.
        if (c >= u' ' && !u"\\/:*?\"<>|"_s.contains(c)) name += c;
        else name += u"%%1"_s.arg(int{c.unicode()}, 2, 16, QChar{u'0'}).toUpper();
    }
    return name;
}

// Serves a single run: names_ and damaged_ are not cleared, so a second run would find its own
// file names taken.
class Z_WorkerThread_ExportAufmass : public Z_WorkerThread {
public:
    Z_WorkerThread_ExportAufmass(IWorkSpace &workspace, const QString &folder)
        : workspace_{workspace}, folder_{folder + u"\\Rollladen-Export"_s} {}

private:
    using KeyedList = Z_ExchangeStringKeySequence;

    bool DoWork() override {
        // A failure of the folder or of a file is reported here, once at the end, however many
        // files failed.
        const bool written = WriteAufmassDaten();
        if (!written) ZGetActiveErrorHandler().AddError(error_);
        return written;
    }

    // Without the folder nothing is written at all. A file that fails makes the result false but
    // doesn't stop the others. Left-out objects don't change the result; they are reported by
    // their number.
    bool WriteAufmassDaten() {
        const Z_Snapshot snapshot{workspace_};
        const auto herstellerliste = workspace_.LoadObjects(Z_Sarvell_Hersteller{}, "KURZBEZEICHNUNG");
        if (!Z_Directory{folder_}.CreateIfNotExist(true, error_)) return false;
        bool written = true;
        int finished = 0;
        for (const Z_Sarvell_Hersteller &hersteller : *herstellerliste) {
            ReportProgress(hersteller.GetKurzbez(), finished, herstellerliste->GetAnzahl());
            // Write has to stand before the &&. The other way round, the first failure would keep
            // all later manufacturers from being written.
            written = Write(hersteller) && written;
            ReportProgress(hersteller.GetKurzbez(), ++finished, herstellerliste->GetAnzahl());
        }
        if (damaged_.isEmpty()) return written;
        const QString count = QString::number(damaged_.size());
        ZGetActiveErrorHandler().AddError(EvaluateString(ZGetText(u"ZST_ERGEBNIS_NICHT_UEBERNOMMEN"_s), count));
        return written;
    }

    bool Write(const Z_Sarvell_Hersteller &hersteller) {
        const auto systeme = workspace_.LoadObjects(OfHersteller<Z_Sarvel_RollladenSystem>(hersteller.GetZid()));
        Z_ExchangeItemClass record{u"hersteller"_s};
        record.Add(u"version"_s, qint16{1});
        AddNames(record, hersteller);
        auto &liste = AddKeyedList(record, u"rollladensysteme_liste"_s);
        // Shared by all systems of this manufacturer, since several of them can refer to the same
        // box system.
        ObjectCache kastensysteme{workspace_};
        for (const Z_Sarvel_RollladenSystem &system : *systeme) {
            ZGetActiveErrorHandler().AddDetail(ZGetText(u"ROLL_ROLLLADENSYSTEM"_s) + u": "_s + system.GetKurzbez());
            Take(system, [&] { AddSystem(liste, system, kastensysteme); });
        }
        // Two manufacturers of one name have a file each.
        QString name = ToFileName(hersteller.GetKurzbez());
        while (names_.contains(name)) name += u'_';
        // Noted in its escaped form, as that is what would clash. A second "Nord" becomes "Nord_"
        // and a third "Nord__", before "_Rollladendaten" is added.
        names_ << name;
        return ToXML(record).Save(Z_FileName{folder_, name + u"_Rollladendaten"_s, u"xml"_s}.GetFileName(), error_);
    }

    // A damaged one is left out, and named once. So it has to be read before its record is added.
    void Take(const IStorable &object, const std::function<void()> &add) {
        // A damaged box system that three systems refer to is tried once, skipped twice and
        // counted once. Calls are nested: the inner one catches a damaged box system, so the
        // roller-shutter system around it stays in the file.
        if (!damaged_.contains(object.GetZid()) && !ZLeaveOutDamaged(add)) damaged_ << object.GetZid();
    }

    void AddSystem(KeyedList &systeme, const Z_Sarvel_RollladenSystem &system, ObjectCache &kastensysteme) {
        const Z_SystemZuordnungListe &zuordnungen = system.GetKastenSystemListe();
        auto &record = AddRecord(systeme, u"rollladensystem"_s, system);
        record.Add(u"materialbezug"_s, system.GetMaterialbezug());
        auto &liste = AddKeyedList(record, u"kastensysteme_liste"_s);
        for (const Z_SystemZuordnung &zuordnung : zuordnungen)
            if (const auto *const kastensystem = kastensysteme.Find<Z_Sarvel_KastenSystem>(zuordnung.GetSystem()))
                Take(*kastensystem, [&] { AddKastensystem(liste, *kastensystem, zuordnung.GetStandard() != 0); });
    }

    void AddKastensystem(KeyedList &kastensysteme, const Z_Sarvel_KastenSystem &kastensystem, bool isStandard) const {
        const Z_KastenListe &kaesten = kastensystem.GetKastenListe();
        auto &record = AddRecord(kastensysteme, u"kastensystem"_s, kastensystem);
        record.Add(u"standard"_s, isStandard);
        auto &liste = AddKeyedList(record, u"kasten_liste"_s);
        for (const Z_Kasten &kasten : kaesten)
            AddRecord(liste, u"kasten"_s, kasten).Add(u"kastenhoehe"_s, kasten.GetKastenhoehe());
    }

    // Everything is filed under its short name, in the order of the client's language.
    KeyedList &AddKeyedList(Z_ExchangeItemClass &record, const QString &name) const { return record.AddKeyedList(name, order_); }
    // The record comes back so that the caller can add what only its own type has.
    template <class T> static Z_ExchangeItemClass &AddRecord(KeyedList &liste, const QString &name, const T &object) {
        auto &record = liste.AddRecord(object.GetKurzbez(), name);
        AddNames(record, object);
        return record;
    }
    template <class T> static void AddNames(Z_ExchangeItemClass &record, const T &object) {
        record.Add(u"kurzbezeichnung"_s, object.GetKurzbez());
        record.Add(u"bezeichnung"_s, object.GetBezeichnung());
    }

    IWorkSpace &workspace_;
    const QString folder_;
    // Fetched when Run creates the worker, so still in the calling thread.
    const KeyedList::Less order_ = ZGetLanguageSettings().GetComparator();
    QStringList names_;
    // Kept across manufacturers, with the ids of roller-shutter systems and box systems together.
    Z_Zid_Array damaged_;
    Z_Error error_;
};

} // namespace

Answer Z_Sarvelin_ExportAufmass::Run() const {
    // Nobody sits before it: the dialog goes by itself, and whoever asked is told what went wrong.
    const Z_ThreadProgressDlgSettings settings{.showsLog = true, .closesWithoutErrors = true, .closesAlways = true};
    Z_ErrorLog log;
    {
        // The block ends this before the log is read. Otherwise the errors passed on below would
        // go back into the log that the loop is walking through.
        const Z_ErrorHandlerCookie cookie{log};
        auto worker = std::make_unique<Z_WorkerThread_ExportAufmass>(workspace_, folder_);
        Z_ThreadProgressDlg::RunThread(u"ZST_EXPORT_AUFMASS"_s, std::move(worker), settings);
    }
    for (const auto &line : log.GetLines())
        if (line.kind == IErrorHandler::Kind::Error) ZGetActiveErrorHandler().AddError(line.text);
    Answer answer = CreateAnswer(u"service_data"_s);
    // Rests on the log alone; the result of the thread is not looked at.
    answer->Add(u"return"_s, !log.HasErrors());
    return answer;
}
