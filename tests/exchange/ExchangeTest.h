// A database with the example data, a second one, and exchange files between them.
#pragma once

#include "tests/usecases/UseCaseTest.h"

#include "Sarvelin/UseCases.h"
#include "Sarvelin/exchange/ExchangeSets.h"
#include "Sarvelin/model/References.h"
#include "Sarvelin/model/Tabellen.h"
#include "Sarvelin/usecases/Beispiel.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "host/exchange/Z_XMLDOMDocument.h"

#include <gmock/gmock.h>

// Keeps two databases and a temporary folder for the files between them. The example is created in
// database, while target gets its tables but no records. The use cases are registered for one
// workspace at a time, and each run registers them for its own; a test that calls a use case after
// a run may have to register them again.
class ExchangeTest : public UseCaseTest<> {
protected:
    ExchangeTest() {
        RegisterUseCases(&*database);
        Z_ZSarvelinBoFactory::RegisterTableDefs(*target);
        choice.folder = folder.path();
        choice.sets = GetExchangeSets();
        hersteller = CreateBeispiel();
    }

    bool Export(TestWorkSpace &from) { return Run<Z_Export>(from); }
    bool Import(TestWorkSpace &into) { return Run<Z_Import>(into); }

    // Every record as text, with the names of others in place of their ids; and the ids of its own manufacturer's records,
    // so that one sees which are the same.
    static QStringList Describe(TestWorkSpace &workspace, bool withIds = false) {
        // The names of all records are gathered in a first pass, so that the second can name any
        // reference, wherever its record stands. A name takes in that of its manufacturer, which
        // therefore has to be visited earlier.
        QHash<Z_ID, QString> names;
        ForEachTabelle([&]<class T>() {
            const auto liste = workspace->LoadObjects(T{});
            for (const T &object : *liste) {
                QString &name = names[object.GetZid()];
                name = object.GetTableName() + u'/' + object.GetName();
                if constexpr (requires { object.hersteller; }) name += u'/' + names.value(object.GetHersteller());
                // Profiles of different kinds may share a short name, so the kind is part of
                // theirs.
                if constexpr (requires { object.profilart; }) name += u'/' + QString::number(object.GetProfilart());
            }
        });
        QStringList records;
        ForEachTabelle([&]<class T>() {
            const auto liste = workspace->LoadObjects(T{});
            for (T &object : *liste) {
                QStringList references;
                ForEachReference(object, [&](const Reference &reference) {
                    // An id without a known record shows as a question mark. The id is then
                    // cleared in the loaded object only, so that the text below does not depend on
                    // numbers.
                    if (reference.id.IsValid()) references << names.value(reference.id, u"?"_s);
                    reference.id = {};
                });
                Z_ExchangeItemClass record{object.GetTableName()};
                object.ToExchangeItem(&record);
                // An empty id may be written as null or as 0. Both become type="id">0</> here, so
                // they count as equal.
                records << QString::fromUtf8(ToXML(record).GetText())
                                   .replace(u"type=\"id\" null=\"true\"/>"_s, u"type=\"id\">0</>"_s)
                                   .replace(idEnd, u"</>"_s) +
                               references.join(u'\n') + (withIds ? object.GetZid().ToString() : QString{});
            }
        });
        // The order in which records were stored must not matter, and Differences needs sorted
        // lists.
        records.sort();
        return records;
    }

    QByteArray ReadFile(const char *set) const {
        QFile file{GetPath(set)};
        EXPECT_TRUE(file.open(QIODevice::ReadOnly)) << set;
        return file.readAll();
    }
    void WriteFile(const char *set, const QByteArray &text) const {
        QFile file{GetPath(set)};
        EXPECT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(text);
    }
    // Writes something else into a file, wherever the text stands.
    void Change(const char *set, const QByteArray &text, const QByteArray &other) const {
        // A text that does not occur is an error, since the test would otherwise go on with an
        // unchanged file.
        const QByteArray before = ReadFile(set);
        EXPECT_TRUE(before.contains(text)) << text.constData();
        WriteFile(set, QByteArray{before}.replace(text, other));
    }
    // "Hersteller" gives Sarvelin_Herstellerdaten.xml in the folder.
    QString GetPath(const char *set) const { return folder.filePath(u"Sarvelin_%1daten.xml"_s.arg(QString::fromLatin1(set))); }

    // The user cancels at once.
    bool isCancelled = false;
    // The errors of the last run, and what it said at its end.
    QStringList errors;
    // The last line of the log, whatever its kind.
    QString result;
    TestWorkSpace target;
    QTemporaryDir folder;
    Z_ExchangeChoice choice;
    Z_ID hersteller;

private:
    static inline const QRegularExpression idEnd{u"(?<=type=\"id\">0)</\\w+>"_s};

    // Runs one job to its end and returns whether it succeeded. The log has to exist before the
    // job is made, as it collects the messages.
    template <class Job> bool Run(TestWorkSpace &workspace) {
        ZGetUcServer().ReleaseAll();
        RegisterUseCases(&*workspace);
        Z_ErrorLog job;
        const Z_ErrorHandlerCookie cookie{job};
        auto work = std::make_unique<Job>(*workspace, choice);
        // Cancelled before the start, so the job meets it at its first chance.
        if (isCancelled) work->Abort();
        const bool done = Z_ThreadProgressDlg::RunThread({}, std::move(work), {});
        errors.clear();
        for (const auto &[kind, text] : job.GetLines()) {
            if (kind == IErrorHandler::Kind::Error) errors << text;
            result = text;
        }
        return done;
    }
};
