// A manufacturer with 40 systems and 8,000 variants as XML, beside Qt's reader and writer on the same files.
#include "bench/Comparison.h"
#include "bench/GrosseDatenbank.h"

#include "Sarvelin/UseCases.h"
#include "Sarvelin/exchange/ExchangeSets.h"
#include "host/module/Z_UcServer.h"

#include <QDir>
#include <QXmlStreamReader>
#include <QXmlStreamWriter>

namespace {

// Z_Export and Z_Import are built from the same two arguments, so one function runs both. It
// registers the use cases for the workspace and releases them after the job, so a caller may close
// its workspace straight afterwards, as Import does on each run.
template <class Job> void Run(IWorkSpace &workspace, const QString &folder) {
    RegisterUseCases(&workspace);
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    if (!Z_ThreadProgressDlg::RunThread({}, std::make_unique<Job>(workspace, Z_ExchangeChoice{folder, GetExchangeSets()}), {}))
        std::abort();
    ZGetUcServer().ReleaseAll();
}

// The text is the name for a start element and the characters for text. For an end element it is
// empty, and the writer does not need it.
struct Token {
    QXmlStreamReader::TokenType type;
    QString text;
    QXmlStreamAttributes attributes;
};

// The action gets the reader itself. What name() and text() return are views that hold only until
// the next readNext(), so an action that keeps something has to copy it, as Export does with
// toString().
void ForEachToken(const QFileInfo &info, auto action) {
    QFile file{info.filePath()};
    if (!file.open(QIODevice::ReadOnly)) std::abort();
    QXmlStreamReader xml{&file};
    while (!xml.atEnd()) {
        xml.readNext();
        action(xml);
    }
}

QFileInfoList Files(const QString &folder) { return QDir{folder}.entryInfoList(QDir::Files); }

// Call it after Compare: state.iterations() counts the finished runs and is still zero before the
// loop. MB is the size of one set of files, so 25,000,000 bytes show as 25, while the bytes
// processed are that size times the runs.
void CountBytes(benchmark::State &state, const QString &folder) {
    qint64 size = 0;
    for (const QFileInfo &info : Files(folder)) size += info.size();
    state.counters["MB"] = double(size) / 1e6;
    state.SetBytesProcessed(state.iterations() * size);
}

void Export(benchmark::State &state) {
    GrosseDatenbank &datenbank = GrosseDatenbank::Get(1);
    const QTemporaryDir folder, plain;
    // A first export, outside the comparison, makes the files whose tokens the plain side writes.
    Run<Z_Export>(*datenbank, folder.path());
    // The tokens are held in memory, so that the plain side only writes and does not read as well.
    std::vector<std::pair<QString, std::vector<Token>>> files;
    for (const QFileInfo &info : Files(folder.path())) {
        auto &tokens = files.emplace_back(info.fileName(), std::vector<Token>{}).second;
        ForEachToken(info, [&](const QXmlStreamReader &xml) {
            const bool isElement = xml.isStartElement();
            // The white space between elements arrives as characters and is kept. The start and
            // end of the document are left out here, since the writer below makes its own.
            if (isElement || xml.isEndElement() || xml.isCharacters())
                tokens.push_back({xml.tokenType(), isElement ? xml.name().toString() : xml.text().toString(), xml.attributes()});
        });
    }
    Compare(
        state, [&] { Run<Z_Export>(*datenbank, folder.path()); },
        [&] {
            for (const auto &[name, tokens] : files) {
                QFile file{plain.filePath(name)};
                if (!file.open(QIODevice::WriteOnly)) std::abort();
                QXmlStreamWriter xml{&file};
                xml.writeStartDocument();
                for (const Token &token : tokens) {
                    if (token.type == QXmlStreamReader::StartElement) {
                        xml.writeStartElement(token.text);
                        // Attributes have to follow their start element at once; after any text
                        // the writer could no longer put them into the tag.
                        xml.writeAttributes(token.attributes);
                    } else if (token.type == QXmlStreamReader::EndElement) xml.writeEndElement();
                    else xml.writeCharacters(token.text);
                }
                xml.writeEndDocument();
            }
        });
    CountBytes(state, folder.path());
}
BENCHMARK(Export)->UseManualTime()->Unit(benchmark::kMillisecond);

void ReadPlain(const QString &folder) {
    for (const QFileInfo &info : Files(folder))
        ForEachToken(info, [](const QXmlStreamReader &xml) { benchmark::DoNotOptimize(xml.text().toString()); });
}

// Into an empty database.
void Import(benchmark::State &state) {
    const QTemporaryDir folder, databases;
    Run<Z_Export>(*GrosseDatenbank::Get(1), folder.path());
    // Each run gets a file name of its own, "0", "1" and so on, so no import meets the records of
    // an earlier one.
    int number = 0;
    Compare(
        state,
        [&] {
            Z_Error error;
            const auto workspace = Z_WorkSpace::Open(databases.filePath(QString::number(number++)), error);
            Z_ZSarvelinBoFactory::RegisterTableDefs(*workspace);
            Run<Z_Import>(*workspace, folder.path());
        },
        [&] { ReadPlain(folder.path()); });
    CountBytes(state, folder.path());
}
BENCHMARK(Import)->UseManualTime()->Unit(benchmark::kMillisecond);

// Over the records that are there.
void ImportAgain(benchmark::State &state) {
    // A database of its own and not the shared one from Get, because the import writes to it.
    GrosseDatenbank datenbank{1};
    const QTemporaryDir folder;
    // The files come from the same database that they are read back into, so their records are
    // already there in every run.
    Run<Z_Export>(*datenbank, folder.path());
    Compare(
        state, [&] { Run<Z_Import>(*datenbank, folder.path()); }, [&] { ReadPlain(folder.path()); });
    CountBytes(state, folder.path());
}
BENCHMARK(ImportAgain)->UseManualTime()->Unit(benchmark::kMillisecond);

} // namespace
