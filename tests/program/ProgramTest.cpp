// The program as a user starts it.
#include "host/base/Z_Resource.h"
#include "host/data/Z_WorkSpace.h"
#include "host/exchange/Z_XMLDOMDocument.h"

#include <QFile>
#include <QProcess>
#include <QTemporaryDir>

#include <gtest/gtest.h>

namespace {

class ProgramTest : public testing::Test {
protected:
    struct Result {
        int status;
        QByteArray output;
        QString complaint;
    };

    void Start(QProcess &program, const QStringList &arguments) {
        auto environment = QProcessEnvironment::systemEnvironment();
        environment.insert(u"XDG_DATA_HOME"_s, folder.path());
        // As in a service.
        environment.insert(u"LC_ALL"_s, u"C"_s);
        for (const auto &display : {u"DISPLAY"_s, u"WAYLAND_DISPLAY"_s, u"QT_QPA_PLATFORM"_s}) environment.remove(display);
        program.setProcessEnvironment(environment);
        program.setWorkingDirectory(folder.path());
        program.start(QStringLiteral(SARVELIN_PROGRAM), arguments);
    }
    static Result End(QProcess &program) {
        EXPECT_TRUE(program.waitForFinished(60'000));
        EXPECT_EQ(program.exitStatus(), QProcess::NormalExit);
        return {program.exitCode(), program.readAllStandardOutput(), QString::fromUtf8(program.readAllStandardError())};
    }

    Result Run(const QStringList &arguments) {
        QProcess program;
        Start(program, arguments);
        return End(program);
    }

    const QTemporaryDir folder;
};

} // namespace

TEST_F(ProgramTest, PrintsTheAnswerToARequest) {
    const QString database = folder.filePath(u"Größe.db"_s);
    const auto [status, output, complaint] =
        Run({u"--database"_s, database, u"request"_s, u"$get_backup_items"_s, u"key=a=b"_s, u"empty="_s});
    EXPECT_EQ(status, 0) << complaint.toStdString();
    EXPECT_EQ(complaint, QString{});
    Z_Error error;
    const auto answer = CreateFromXML(Z_XMLDOMDocument{output}, error);
    ASSERT_NE(answer, nullptr);
    EXPECT_EQ(answer->GetName(), u"backupitems"_s);
    EXPECT_TRUE(QFile::exists(database));
    EXPECT_FALSE(QFile::exists(folder.filePath(u"sarvelin"_s)));
}

TEST_F(ProgramTest, HelpNamesTheProgram) {
    const auto [status, output, complaint] = Run({u"--help"_s});
    EXPECT_EQ(status, 0) << complaint.toStdString();
    EXPECT_TRUE(output.startsWith("Usage: sarvelin ")) << output.toStdString();
}

TEST_F(ProgramTest, StartsThatMeetMakeOneExample) {
    QProcess programs[6];
    for (QProcess &program : programs) Start(program, {u"--example"_s, u"request"_s, u"getlist_hersteller"_s});
    for (QProcess &program : programs) {
        const auto [status, output, complaint] = End(program);
        EXPECT_EQ(status, 0) << complaint.toStdString();
        EXPECT_EQ(output.count("MUSTERWERK"), 1) << output.toStdString();
    }
}

TEST_F(ProgramTest, DoesNotStartOverDataThatItCouldNotBringUpToDate) {
    const QString path = folder.filePath(u"old.db"_s);
    const QStringList arguments{u"--database"_s, path, u"request"_s, u"$get_backup_items"_s};
    ASSERT_EQ(Run(arguments).status, 0);
    const auto execute = [&](const QString &sql) {
        Z_Error error;
        const auto workspace = Z_WorkSpace::Open(path, error);
        ASSERT_TRUE(workspace && workspace->GetStatementExecutor().ExecuteStatement(sql));
    };
    // Without notes it is as old as can be.
    execute(uR"(DELETE FROM "dbo"."ZST_DBCONFIG")"_s);
    execute(uR"(INSERT INTO "dbo"."ROLL_PROFILEALLG" (P01_ID, P01_MODDATE, P01_MODUSER) VALUES (1, 1, 0))"_s);
    execute(uR"(CREATE TRIGGER "dbo"."failure" BEFORE UPDATE ON ROLL_PROFILEALLG BEGIN SELECT RAISE(ABORT, 'wanted'); END)"_s);
    const auto [status, output, complaint] = Run(arguments);
    EXPECT_EQ(status, 1);
    EXPECT_EQ(output, QByteArray{});
    EXPECT_TRUE(complaint.startsWith(ZGetText(u"ZST_MSG_UPGRADE_FEHLER"_s) + u" wanted"_s)) << complaint.toStdString();
    execute(uR"(DROP TRIGGER "dbo"."failure")"_s);
    EXPECT_EQ(Run(arguments).status, 0);
}

// The last one that works on a database clears up after all.
TEST_F(ProgramTest, DoesNotTakeItselfForTheLastOneWhileAnotherHasLookedAtTheFiles) {
    const QString database = folder.filePath(u"shared.db"_s);
    Z_Error error;
    const auto workspace = Z_WorkSpace::Open(database, error);
    ASSERT_TRUE(workspace && workspace->SetConfig(u"A"_s, u"1"_s));
    // As a file dialog does, to see what they are.
    for (const auto &ending : {u""_s, u"-wal"_s, u"-shm"_s}) EXPECT_TRUE(QFile{database + ending}.open(QIODevice::ReadOnly));
    EXPECT_EQ(Run({u"--database"_s, database, u"request"_s, u"$get_backup_items"_s}).status, 0);
    EXPECT_TRUE(QFile::exists(database + u"-wal"_s));
    EXPECT_TRUE(workspace->SetConfig(u"B"_s, u"2"_s));
    EXPECT_EQ(workspace->GetConfig(u"A"_s), u"1"_s);
}

TEST_F(ProgramTest, SaysInOneLineWhyThereIsNoAnswer) {
    const QString text = folder.filePath(u"text.db"_s);
    QFile file{text};
    ASSERT_TRUE(file.open(QIODevice::WriteOnly) &&
                file.write("These are words, no database, and they must stay as they are.\n") > 0);
    file.close();
    const struct {
        QStringList arguments;
        QString word;
    } cases[] = {
        {{u"request"_s, u"$no_such"_s}, u"no request \"$no_such\""_s},
        {{u"request"_s, u"$get_bezeichnung"_s, u"kurzbez=A"_s}, u"needs kennung"_s},
        {{u"request"_s, u"$get_backup_items"_s, u"novalue"_s}, u"novalue"_s},
        {{u"--datbase"_s}, u"datbase"_s},
        {{u"--database"_s, text, u"request"_s, u"$get_backup_items"_s}, text},
        {{u"--database"_s, folder.path(), u"request"_s, u"$get_backup_items"_s}, folder.path()},
    };
    for (const auto &[arguments, word] : cases) {
        const auto [status, output, complaint] = Run(arguments);
        EXPECT_EQ(status, 1) << word.toStdString();
        EXPECT_EQ(output, QByteArray{}) << word.toStdString();
        EXPECT_TRUE(complaint.contains(word)) << complaint.toStdString();
        EXPECT_EQ(complaint.count(u'\n'), 1) << complaint.toStdString();
    }
    EXPECT_EQ(QFileInfo{text}.size(), 62);
}

// A day's work would go there, and nobody would see it in the office.
TEST_F(ProgramTest, AMistypedAddressMakesNoFile) {
    const QStringList before = QDir{folder.path()}.entryList();
    for (const QString &address :
         {u"POSTGRESQL://server/name"_s, u"postgres:/server/name"_s, u"postgesql://erika:geheim@server/name"_s,
          u"postgresql:name"_s, u"postgresql//server/name"_s, u"host=server dbname=name password=geheim"_s,
          u"postgresql://erika:50%geheim@server/name"_s, u"missing/rollladen.db"_s, u""_s}) {
        const auto [status, output, complaint] = Run({u"--database"_s, address, u"request"_s, u"$get_backup_items"_s});
        EXPECT_EQ(status, 1) << address.toStdString();
        EXPECT_TRUE(complaint.count(u'\n') == 1 && !complaint.contains(u"geheim"_s)) << complaint.toStdString();
    }
    EXPECT_EQ(QDir{folder.path()}.entryList(), before);
}

TEST_F(ProgramTest, ListsTheRequestsWithTheirArguments) {
    const auto [status, output, complaint] = Run({u"request"_s});
    EXPECT_EQ(status, 0) << complaint.toStdString();
    EXPECT_TRUE(output.contains("\n$get_drucktext kennung= kurzbez= [hersteller=] [profilart=] [sprache=]\n"))
        << output.toStdString();
    EXPECT_TRUE(output.contains("\n$get_konstruktion_data servicenr=17 [hersteller=] [matartprofil=]\n")) << output.toStdString();
}

TEST_F(ProgramTest, AnExportThatFailsNamesItsFile) {
    const auto [status, output, complaint] =
        Run({u"--example"_s, u"request"_s, u"$ART2MAWI"_s, u"hersteller=MUSTERWERK"_s, u"FileName=/dev/null/art.xml"_s});
    EXPECT_EQ(status, 1);
    EXPECT_TRUE(output.contains("okfail")) << output.toStdString();
    EXPECT_TRUE(complaint.contains(u"/dev/null/art(1).xml"_s)) << complaint.toStdString();
}

TEST_F(ProgramTest, ChoosingNeedsADisplay) {
    const auto [status, output, complaint] = Run({u"request"_s, u"chooser_data"_s, u"listenart=13"_s});
    EXPECT_EQ(status, 1);
    EXPECT_TRUE(output.contains("<return type=\"bool\">false</return>")) << output.toStdString();
    EXPECT_TRUE(complaint.contains(u"Bildschirm"_s)) << complaint.toStdString();
}
