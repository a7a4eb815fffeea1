/*
 * Sends manufacturers with their tables from one database to another through a package file, and
 * checks what arrives, what is asked and what is logged. The fixture fills `database` with two
 * manufacturers; Export() writes from there into a temporary folder and leaves the use cases
 * working on `office`, where Import() reads the file. Answers are queued before each call and used
 * up in order. Success is mostly judged by comparing all rows through GetRows(), and a refused or
 * failed import has to leave them as they were.
 */
#include "Sarvelin/exchange/Datenpaket.h"

#include "tests/exchange/ExchangeTest.h"

#include "Sarvelin/UseCases.h"
#include "Sarvelin/model/Z_Sarvel_RollladenSystem.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"
#include "Sarvelin/screens/Datenbefehle.h"
#include "Sarvelin/usecases/Beispiel.h"
#include "Sarvelin/usecases/Z_Uc_RollladenleistenHolz.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/data/Z_DBConfig.h"
#include "host/exchange/Z_XMLDOMDocument.h"
#include "host/package/Z_TableFile.h"

#include <QCryptographicHash>

#include <gmock/gmock.h>

namespace {

// An office with the manufacturer "MUSTERWERK", and one that gets its data.
class DatenpaketTest : public UseCaseTest<> {
protected:
    // The two databases have different users, 71 and 72. GetRows() compares the user of each
    // change, so an import that entered its own user would be noticed.
    DatenpaketTest() {
        Z_ZSarvelinBoFactory::RegisterTableDefs(*office);
        Work(database);
        database->SetUser(Z_ID{71});
        hersteller = CreateBeispiel();
        CreateBeispiel(u"DRITTER"_s);
        office->SetUser(Z_ID{72});
    }

    // Switches the use cases to another database. The old ones are released first, since they
    // would otherwise go on working with the previous workspace.
    static void Work(TestWorkSpace &workspace) {
        ZGetUcServer().ReleaseAll();
        RegisterUseCases(&*workspace);
    }

    // An empty list exports all manufacturers. The question about overwriting comes only when the
    // file is already there, so its answer is queued only then; a superfluous one would be taken
    // for the next question.
    void Export(const Z_Zid_Array &ids) {
        Work(database);
        user.Answers(folder.path());
        if (QFile::exists(path)) user.Answers(Z_MessageBox::Yes);
        ASSERT_TRUE(DatenpaketErstellen(ids));
        Work(office);
    }
    // With the answer to the question, when there is one.
    bool Import(int answer = 0) {
        user.Answers(path);
        if (answer != 0) user.Answers(answer);
        const bool imported = DatenpaketEinspielen();
        // Unused answers make the test fail. Import() without an argument therefore also proves
        // that nothing was asked after choosing the file.
        EXPECT_TRUE(user.IsDone());
        return imported;
    }
    // Gives an empty text when there is no log, so that a check with contains() fails instead of
    // crashing.
    QString ReadLog() const {
        QFile file{folder.filePath(u"roll_datenpaket_einspielen.html"_s)};
        return file.open(QIODevice::ReadOnly) ? QString::fromUtf8(file.readAll()) : QString{};
    }
    // The package with another description or table.
    void Change(const QString &file, const std::function<QByteArray(QByteArray content)> &change) {
        // Unpacks the package, swaps one entry and saves it under the same path. The entry must
        // exist, because its content is dereferenced.
        Z_Error error;
        Z_Cabinet cabinet;
        ASSERT_TRUE(cabinet.Load(path, error));
        cabinet.AddFile(file, change(*cabinet.GetFile(file)));
        ASSERT_TRUE(cabinet.Save(path, error));
    }
    // Replaces every occurrence, and fails if there is none, as the test would otherwise run with
    // an intact package.
    void Change(const QString &file, const QByteArray &from, const QByteArray &to) {
        Change(file, [&](QByteArray content) {
            EXPECT_TRUE(content.contains(from));
            return content.replace(from, to);
        });
    }

    // Everything that a database holds, of one manufacturer or of all, but for the times of the changes.
    using Rows = std::vector<std::vector<Z_ColumnValue>>;
    // Reads the tables in a fixed order and sorts each by id, so that equal databases give equal
    // lists. With `only` set, rows without that owner are left out, and so are tables that have no
    // owner column.
    static Rows GetRows(TestWorkSpace &workspace, Z_ID only = {}) {
        Rows rows;
        for (const Z_DataContainerDef *def : Z_ZSarvelinBoFactory::GetTableDefs()) {
            if (def == &Z_DBConfig::GetStaticDataContainerDef()) continue;
            // The first column is the id, and its prefix leads to the owner: FA_ID would give
            // FA_HERSTELLER. Without such a column the index falls back to 0, the id itself, which
            // is right for the manufacturers' own table.
            const QString id = def->GetColumns()[0].GetColName();
            const int owner = std::max(0, def->FindColumn(id.chopped(2) + u"HERSTELLER"_s));
            workspace->ReadRows(*def, u"SELECT * FROM \"dbo\".\"%1\" ORDER BY %2"_s.arg(def->GetTableName(), id), {},
                                [&](const Z_DataContainer &row) {
                                    if (only.IsValid() && row.GetValues()[size_t(owner)] != Z_ColumnValue{only.ToInt64()}) return;
                                    rows.push_back(row.GetValues());
                                    // Column 1 holds the time of the change, which an import
                                    // renews on purpose.
                                    rows.back()[1] = {};
                                });
        }
        return rows;
    }

    // Where the tests work on a server the package comes from there, into a file.
    TestWorkSpace office{TestWorkSpace::File};
    // Must stay before `path`, whose initializer uses it.
    QTemporaryDir folder;
    const QString path = folder.filePath(u"roll_datenpaket.cab"_s);
    // The id of "MUSTERWERK" in `database`, set by the constructor.
    Z_ID hersteller;
};

} // namespace

TEST_F(DatenpaketTest, EverythingArrivesWithItsUsersAndANewTime) {
    // Taken before the export, so that the imported rows must carry a time later than any in the
    // source.
    const QDateTime before = database->GetMaxModDate();
    Export({});
    EXPECT_EQ(folder.path(), QFileInfo{path}.path());
    ASSERT_TRUE(Import());
    EXPECT_TRUE(GetRows(office) == GetRows(database));
    EXPECT_GT(office->GetMaxModDate(), before);
    // Once more changes nothing.
    ASSERT_TRUE(Import(Z_MessageBox::Yes));
    // Both manufacturers exist by now, so the user is asked, and the names are listed
    // alphabetically, not as they were created.
    EXPECT_TRUE(user.GetMessages().back().endsWith(u"\nDRITTER, MUSTERWERK"_s));
    EXPECT_TRUE(GetRows(office) == GetRows(database));
}

TEST_F(DatenpaketTest, TheLastLineTellsWhatHasChanged) {
    // As in older databases, which hold whole numbers without a fraction.
    for (const auto &change : {u"DROP COLUMN RA_PROZENTSATZ"_s, u"ADD COLUMN RA_PROZENTSATZ NUMERIC"_s})
        ASSERT_TRUE(office->GetStatementExecutor().ExecuteStatement(uR"(ALTER TABLE "dbo"."ROLL_RABATTGRUPPEN" )"_s + change));
    Export({hersteller});
    const auto import = [&] {
        // Even the first import needs a Yes, because the package doesn't bring the slats that its
        // systems use.
        EXPECT_TRUE(Import(Z_MessageBox::Yes));
        return ReadLog();
    };
    // Counts the manufacturer's own row too, as its id is taken for the owner.
    const auto all = qsizetype(GetRows(database, hersteller).size());
    EXPECT_TRUE(import().contains(u"%1 angelegt, 0 geändert<"_s.arg(all)));
    EXPECT_TRUE(import().contains(u">0 geändert, %1 unverändert<"_s.arg(all)));

    // Makes one case of each kind: A is changed, B is deleted, and X and Y are rows that the
    // package doesn't know.
    Z_Sarvel_Rabattgruppe key;
    key.SetKurzbez(u"A"_s);
    auto gruppe = office->LoadObject(key);
    gruppe->SetProzentsatz(99.0);
    ASSERT_TRUE(office->Update(*gruppe));
    key.SetKurzbez(u"B"_s);
    gruppe = office->LoadObject(key);
    ASSERT_TRUE(office->Delete(*gruppe));
    for (const char *name : {"X", "Y"}) {
        gruppe->SetZid(Z_ZidFactory::GetNewZid());
        gruppe->SetKurzbez(QString::fromLatin1(name));
        ASSERT_TRUE(office->Insert(*gruppe));
    }
    // B is created again, A is changed back, X and Y are deleted. All rows of the package but A
    // and B are unchanged, hence all - 2.
    EXPECT_TRUE(import().contains(u">1 angelegt, 1 geändert, %1 unverändert, 2 gelöscht<"_s.arg(all - 2)));
}

TEST_F(DatenpaketTest, TheWayBackIsTheSame) {
    Export({});
    ASSERT_TRUE(Import());
    // The file is still there from the first export. No leaves it alone and returns false; Yes
    // replaces it, this time with the data of the office.
    for (const int replaces : {Z_MessageBox::No, Z_MessageBox::Yes}) {
        user.Answers(folder.path());
        user.Answers(replaces);
        EXPECT_EQ(DatenpaketErstellen({}), replaces == Z_MessageBox::Yes);
    }
    Work(database);
    ASSERT_TRUE(UseCase<Z_Uc_Sarvelin>()->Delete(hersteller));
    const Rows before = GetRows(database);
    // Makes the insert fail in the middle of the import. What was written up to then has to be
    // undone, and the same package must work once the obstacle is gone.
    ASSERT_TRUE(database.LetFail(u"INSERT ON ROLL_ROLLLADENSYSTEM"_s));
    EXPECT_FALSE(Import(Z_MessageBox::Yes));
    EXPECT_TRUE(GetRows(database) == before);
    ASSERT_TRUE(database.LetSucceed());
    ASSERT_TRUE(Import(Z_MessageBox::Yes));
    EXPECT_TRUE(GetRows(office) == GetRows(database));
}

TEST_F(DatenpaketTest, AManufacturerReplacesTheOneOfItsName) {
    Work(office);
    // The office has its own "MUSTERWERK" under another id, and a second manufacturer that must
    // not be touched.
    const Z_ID old = CreateBeispiel(), other = CreateBeispiel(u"ANDERER"_s);
    const Rows before = GetRows(office), untouched = GetRows(office, other);
    Export({hersteller});
    EXPECT_FALSE(Import(Z_MessageBox::No));
    EXPECT_TRUE(user.GetMessages().back().endsWith(u"MUSTERWERK"_s));
    EXPECT_TRUE(GetRows(office) == before);
    ASSERT_TRUE(Import(Z_MessageBox::Yes));
    EXPECT_EQ(GetRows(office, hersteller).size(), GetRows(database, hersteller).size());
    // The name decides: the old rows are gone and the new ones carry the id from the package.
    EXPECT_TRUE(GetRows(office, old).empty());
    EXPECT_TRUE(GetRows(office, other) == untouched);
    EXPECT_EQ(office->LoadObjects(Z_Sarvell_Hersteller{})->Anzahl(), 2);
}

// A package of manufacturers has none.
TEST_F(DatenpaketTest, SlatsAreKnownByTheirShortNames) {
    Work(office);
    CreateBeispiel(u"ANDERER"_s);
    // This package has no slats. The office got its own with the other manufacturer, under the
    // same short names but its own ids.
    Export({hersteller});
    ASSERT_TRUE(Import());
    const auto nameOf = [](TestWorkSpace &workspace, Z_ID id) {
        const auto leiste = workspace->LoadObject<Z_Sarvel_RollladenleistenHolz>(id);
        // An id that leads nowhere gives an empty name. Ids copied unchanged from the package
        // would thus show up as a difference.
        return leiste ? leiste->GetKurzbez() : QString{};
    };
    const auto getNames = [&](TestWorkSpace &workspace) {
        QStringList names;
        Z_Sarvel_RollladenSystem key;
        key.SetHersteller(hersteller);
        const auto systeme = workspace->LoadObjects(key);
        for (auto &system : *systeme)
            ForEachReference(system, [&](const Reference &reference) {
                if (reference.target == Reference::RollladenleistenHolz && reference.id.IsValid())
                    names << nameOf(workspace, reference.id);
            });
        return names;
    };
    // Without this, two empty lists would count as equal.
    EXPECT_FALSE(getNames(database).isEmpty());
    EXPECT_EQ(getNames(office), getNames(database));
    EXPECT_FALSE(ReadLog().contains(Translated(u"ROLL_DATENPAKET_MSG_LEISTEN_FEHLEN"_s)));
}

TEST_F(DatenpaketTest, MissingSlatsAreNamedBeforeAndTheirPlacesAfter) {
    Export({hersteller});
    EXPECT_FALSE(Import(Z_MessageBox::No));
    // The question already tells which slats are missing, so that the user can still refuse.
    EXPECT_TRUE(user.GetMessages().back().contains(ZGetText("ROLL_DATENPAKET_LEISTEN_FEHLEN") + u"\nHL-"_s));
    EXPECT_TRUE(GetRows(office).empty());
    ASSERT_TRUE(Import(Z_MessageBox::Yes));
    // Yes doesn't create the slats. The systems arrive without them, and the log names the places
    // where they were used.
    EXPECT_EQ(office->LoadObjects(Z_Sarvel_RollladenleistenHolz{})->Anzahl(), 0);
    EXPECT_TRUE(ReadLog().contains(Translated(u"ROLL_DATENPAKET_MSG_LEISTEN_FEHLEN"_s)));
    EXPECT_TRUE(ReadLog().contains(Translated(u"ROLL_AUSSENBEREICH/ROLL_FUEHRUNGSLEISTE"_s)));
}

// While the user reads the question.
TEST_F(DatenpaketTest, SlatsThatGoMeanwhileAreMissing) {
    Export({});
    ASSERT_TRUE(Import());
    Export({hersteller});
    Z_Error error;
    Z_Cabinet cabinet;
    ASSERT_TRUE(cabinet.Load(path, error));
    // The worker is run by hand here, because the slats have to vanish between the question and
    // the import.
    auto worker = std::make_unique<Z_WorkerThread_DatenpaketEinspielen>(std::move(cabinet));
    user.Answers(Z_MessageBox::Yes);
    ASSERT_TRUE(worker->Confirm());
    // The office had all slats when Confirm() looked. The import has to look again instead of
    // relying on what was found then.
    const auto leisten = office->LoadObjects(Z_Sarvel_RollladenleistenHolz{});
    for (const auto &leiste : *leisten) ASSERT_TRUE(office->Delete(leiste));
    ASSERT_TRUE(Z_ThreadProgressDlg::RunThread({}, std::move(worker), {}));
    EXPECT_TRUE(std::ranges::count(log.GetLines(), ZGetText("ROLL_DATENPAKET_MSG_LEISTEN_FEHLEN"), &Z_ErrorLog::Line::text));
}

// Packages did not always name them.
TEST_F(DatenpaketTest, SlatsWithoutNamesKeepTheirIds) {
    Export({});
    ASSERT_TRUE(Import());
    const Rows before = GetRows(office);
    Export({hersteller});
    // Renames the list of slat names in the description, so that the reader finds none. The ids
    // from the package are then kept, which fit because the full package brought the same ones
    // before.
    Change(Datenpaket::descriptionFile, "rollladenleisten_liste", "x");
    ASSERT_TRUE(Import(Z_MessageBox::Yes));
    EXPECT_FALSE(ReadLog().contains(Translated(u"ROLL_DATENPAKET_MSG_LEISTEN_FEHLEN"_s)));
    EXPECT_TRUE(GetRows(office) == before);
}

TEST_F(DatenpaketTest, SlatsThatWouldChangeAreNamed) {
    Export({});
    ASSERT_TRUE(Import());
    // Export() has left the use cases with the office, so this changes the office's slat and not
    // the one in the package.
    auto leiste = UseCase<Z_Uc_RollladenleistenHolz>()->Load({}, u"HL-30"_s);
    leiste->SetNutbreiteHolz(leiste->GetNutbreiteHolz() + 1);
    ASSERT_TRUE(office->Update(*leiste));
    EXPECT_FALSE(Import(Z_MessageBox::No));
    // Only HL-30 differs, so its name alone closes the question.
    EXPECT_TRUE(user.GetMessages().back().endsWith(ZGetText("ROLL_DATENPAKET_LEISTEN_GEAENDERT") + u"\nHL-30"_s));
}

TEST_F(DatenpaketTest, WhatOthersStoreWhileTheUserIsAskedIsNotReplaced) {
    Export({});
    ASSERT_TRUE(Import());
    const auto change = [this](const QString &kurzbez) {
        const auto leiste = UseCase<Z_Uc_RollladenleistenHolz>()->Load({}, kurzbez);
        leiste->SetBezeichnung(u"hier"_s);
        ASSERT_TRUE(office->Update(*leiste));
    };
    change(u"HL-30"_s);
    // Answers an empty question with the file and any other with Yes, after running `meanwhile`.
    // It isn't passed on anywhere; creating it is enough to make it the one who is asked.
    struct SlowUser : ScriptedUser {
        QVariant Answer(const QString &, const QString &question) override {
            if (question.isEmpty()) return path;
            meanwhile();
            return Z_MessageBox::Yes;
        }
        QString path;
        std::function<void()> meanwhile;
    } slow;
    slow.path = path;
    // HL-30 was changed before the question, so the user knows of it. HL-60 changes while the
    // question is open, which makes the Yes worthless.
    slow.meanwhile = [&] { change(u"HL-60"_s); };
    EXPECT_FALSE(DatenpaketEinspielen());
    EXPECT_TRUE(ReadLog().contains(u"HL-60"_s));
    EXPECT_EQ(UseCase<Z_Uc_RollladenleistenHolz>()->Load({}, u"HL-60"_s)->GetBezeichnung(), u"hier"_s);

    // Asked again with nothing happening in between, the Yes covers both slats and the import
    // succeeds.
    slow.meanwhile = [] {};
    EXPECT_TRUE(DatenpaketEinspielen());
}

// The office has slats of the same short names, and systems that use them.
TEST_F(DatenpaketTest, SlatsOfOneNameBecomeOne) {
    Work(office);
    const Z_ID other = CreateBeispiel(u"ANDERER"_s);
    const auto leisten = [](TestWorkSpace &workspace) {
        const auto liste = workspace->LoadObjects(Z_Sarvel_RollladenleistenHolz{});
        QList<Z_ID> ids;
        for (const auto &leiste : *liste) ids << leiste.GetZid();
        return ids;
    };
    Export({});
    ASSERT_TRUE(Import());
    // The slats of the office now have the ids of the package instead of their own.
    EXPECT_EQ(leisten(office), leisten(database));

    int used = 0;
    Z_Sarvel_RollladenSystem key;
    key.SetHersteller(other);
    const auto systeme = office->LoadObjects(key);
    for (auto &system : *systeme)
        ForEachReference(system, [&](const Reference &reference) {
            if (reference.target != Reference::RollladenleistenHolz || !reference.id.IsValid()) return;
            // The other manufacturer's systems weren't in the package, but they used the replaced
            // slats and must now point to the new ids.
            EXPECT_TRUE(leisten(database).contains(reference.id));
            ++used;
        });
    // Makes sure that the loop checked at least one reference.
    EXPECT_GT(used, 0);
}

// Nobody can repair it, but the office that gets the package may have a better one.
TEST_F(DatenpaketTest, ADamagedSystemTravelsAsItIs) {
    // Cuts the stored object to its first 40 bytes. Done in SQL, because the workspace's objects
    // would write it whole.
    ASSERT_TRUE(database->GetStatementExecutor().ExecuteStatement(
        u"UPDATE ROLL_ROLLLADENSYSTEM SET S04_DATENBLOB=substr(S04_DATENBLOB,1,40) WHERE S04_KURZBEZEICHNUNG='HOLZFENSTER'"_s));
    Export({});
    ASSERT_TRUE(Import());
    EXPECT_TRUE(GetRows(office) == GetRows(database));
    // Both kinds of package have to carry the damaged bytes unchanged. The log of this import
    // names the system.
    Export({hersteller});
    ASSERT_TRUE(Import(Z_MessageBox::Yes));
    EXPECT_TRUE(GetRows(office) == GetRows(database));
    EXPECT_TRUE(ReadLog().contains(u"HOLZFENSTER"_s));
}

TEST_F(DatenpaketTest, WhatDoesntFitIsRefusedAndChangesNothing) {
    Export({});
    const QByteArray version = "<version type=\"int16\">";
    // The cases with a message are refused with it. An empty message means that the package can't
    // be read and the log has to say so.
    const struct {
        QString file;
        QByteArray from, to;
        QString message;
    } cases[]{{Datenpaket::descriptionFile, version + "3", version + "2",
               EvaluateString(ZGetText("ZST_DATENPAKET_MSG_OLD_VERSION"), u"2"_s)},
              {Datenpaket::descriptionFile, version + "3", version + "4",
               EvaluateString(ZGetText("ZST_DATENPAKET_MSG_NEW_VERSION"), u"4"_s)},
              {Datenpaket::descriptionFile, "datenpaket_version", "x",
               EvaluateString(ZGetText("ZST_DATENPAKET_MSG_OLD_VERSION"), u"0"_s)},
              {Datenpaket::descriptionFile, "</roll_Datenpaket>", "", {}},
              {u"ROLL_ROLLLADENLEISTENHOLZ"_s, "R", "Q", {}},
              {u"ROLL_ROLLLADENSYSTEM"_s, "R", "Q", {}}};
    for (const auto &[file, from, to, message] : cases) {
        Change(file, from, to);
        // No answer is queued beyond the file, so the refusal has to come before any question.
        EXPECT_FALSE(Import()) << to.toStdString();
        if (!message.isEmpty()) EXPECT_EQ(user.GetMessages().back(), message);
        else EXPECT_TRUE(ReadLog().contains(ZGetText("ZST_DATENPAKET_ERR_READ_DATAPACKAGE")));
        // Writes an intact package again, so that each case has only its own damage.
        Export({});
    }
    EXPECT_TRUE(GetRows(office).empty());
}

TEST_F(DatenpaketTest, AManufacturerOfAnotherNameIsNeverReplaced) {
    Export({});
    ASSERT_TRUE(Import());
    auto local = UseCase<Z_Uc_Sarvelin>()->Load(hersteller);
    // The id is the same but the name isn't. Replacing it could destroy somebody else's data, so
    // the import is refused without asking, and the message shows the local name.
    local->SetKurzbez(u"UMBENANNT"_s);
    ASSERT_TRUE(office->Update(*local));
    const Rows before = GetRows(office);
    EXPECT_FALSE(Import());
    EXPECT_TRUE(user.GetMessages().back().contains(u"\"UMBENANNT\""_s));
    EXPECT_TRUE(GetRows(office) == before);
}

TEST_F(DatenpaketTest, RowsOfOthersAreRefusedWithAllElse) {
    Work(office);
    CreateBeispiel(u"ANDERER"_s);
    Export({hersteller});
    // Both cases below must be refused without a question, with the table named and a note that
    // nothing was taken over.
    const auto foreign = [&](const char *table) {
        EXPECT_FALSE(Import());
        // Compares only the first ten characters of the message.
        EXPECT_TRUE(ReadLog().contains(EvaluateString(ZGetText("ROLL_DATENPAKET_ERR_FREMD"), ZGetText(table)).first(10)));
        EXPECT_TRUE(ReadLog().contains(ZGetText("ZST_XML_NICHTS_UEBERNOMMEN")));
    };
    // An id that somebody else has here.
    Z_Sarvel_Rabattgruppe key;
    key.SetHersteller(hersteller);
    auto gruppe = database->LoadObject(key);
    // The same row, with the same id, now belongs to "ANDERER" in the office. Importing it would
    // take it away from there.
    gruppe->SetHersteller(UseCase<Z_Uc_Sarvelin>()->GetHerstellerID(u"ANDERER"_s));
    ASSERT_TRUE(office->Insert(*gruppe));
    const Rows before = GetRows(office);
    foreign("ROLL_RABATTGRUPPEN");
    EXPECT_TRUE(GetRows(office) == before);
    ASSERT_TRUE(office->Delete(*gruppe));

    // One that the package doesn't name.
    gruppe->SetZid(Z_ZidFactory::GetNewZid());
    // Builds a table with a single row, with a new id but still owned by "ANDERER", and puts it in
    // place of the package's table. The package names only "MUSTERWERK".
    Z_TableFile file{gruppe->GetDataContainerDef()};
    Z_DataContainer row{gruppe->GetDataContainerDef()};
    gruppe->ToDataContainer(row);
    file.AddRow(row);
    Change(gruppe->GetDataContainerDef().GetTableName(), [&](const QByteArray &) { return file.GetContent(); });
    foreign("ROLL_RABATTGRUPPEN");
    // The refusal covers everything, so "MUSTERWERK" itself hasn't arrived either.
    EXPECT_EQ(office->LoadObjects(Z_Sarvell_Hersteller{})->Anzahl(), 1);
}

TEST_F(DatenpaketTest, RowsWithoutAnOwnerStayAwayAndAreNamed) {
    Z_Sarvel_Rabattgruppe gruppe;
    // No manufacturer has this id, so the row belongs to nobody.
    gruppe.SetHersteller(Z_ID{4711});
    gruppe.SetKurzbez(u"VERWAIST"_s);
    Insert(gruppe);
    Export({});
    ASSERT_TRUE(Import());
    EXPECT_TRUE(ReadLog().contains(ZGetText("ROLL_DATENPAKET_OHNE_HERSTELLER")));
    EXPECT_TRUE(ReadLog().contains(u"VERWAIST"_s));
    EXPECT_FALSE(office->LoadObject(gruppe));
    // Exactly the orphan is missing; the rest of the package arrives.
    EXPECT_EQ(GetRows(office).size(), GetRows(database).size() - 1);
}

TEST_F(DatenpaketTest, CancelledItSaysThatNothingHasChanged) {
    Export({});
    Z_Error error;
    Z_Cabinet cabinet;
    ASSERT_TRUE(cabinet.Load(path, error));
    auto worker = std::make_unique<Z_WorkerThread_DatenpaketEinspielen>(std::move(cabinet));
    // Aborted before it starts, so the result doesn't depend on how far the thread gets.
    worker->Abort();
    EXPECT_FALSE(Z_ThreadProgressDlg::RunThread({}, std::move(worker), {}));
    EXPECT_EQ(log.GetLines().back().text, ZGetText("ZST_XML_NICHTS_UEBERNOMMEN"));
    EXPECT_TRUE(GetRows(office).empty());
}

TEST_F(DatenpaketTest, AFailureChangesNothing) {
    Work(office);
    CreateBeispiel();
    const Rows before = GetRows(office);
    Export({});
    // The failures hit inserting as well as deleting the rows that are replaced. After each of
    // them the office must be as before, and the obstacle is removed so that the next one stands
    // alone.
    for (const char *const event :
         {"INSERT ON ROLL_ROLLLADENSYSTEM", "DELETE ON ROLL_PROFILEAUSFUEHRUNG", "DELETE ON ROLL_ROLLLADENLEISTENHOLZ"}) {
        ASSERT_TRUE(office.LetFail(QString::fromLatin1(event)));
        EXPECT_FALSE(Import(Z_MessageBox::Yes));
        EXPECT_TRUE(ReadLog().contains(u"wanted"_s));
        EXPECT_TRUE(GetRows(office) == before);
        ASSERT_TRUE(office.LetSucceed());
    }
}

TEST_F(DatenpaketTest, TheUserIsAskedUntilTheFileIsAPackage) {
    // Without a queued answer the user has cancelled. A folder that doesn't exist fails too, and
    // neither attempt may leave a file behind.
    EXPECT_FALSE(DatenpaketErstellen({hersteller}));
    user.Answers(folder.filePath(u"missing"_s));
    EXPECT_FALSE(DatenpaketErstellen({hersteller}));
    EXPECT_TRUE(QDir{folder.path()}.isEmpty());

    Z_Cabinet other;
    Z_Error error;
    // A proper cabinet, but without the description that makes it a package.
    other.AddFile(u"other"_s, {});
    ASSERT_TRUE(other.Save(path, error));
    // Each wrong file gives its own log line and the question comes again, until no answer is
    // left. The two lines therefore appear in the order of the answers.
    user.Answers(folder.filePath(u"missing.cab"_s));
    user.Answers(path);
    EXPECT_FALSE(DatenpaketEinspielen());
    ASSERT_EQ(log.GetLines().size(), 2u);
    EXPECT_TRUE(log.GetLines()[0].text.endsWith(ZGetText("ZST_DATENPAKET_ERR_DECOMPRESS")));
    EXPECT_EQ(log.GetLines()[1].text, ZGetText("ZST_DATENPAKET_ERR_NOT_DATAPACKAGE"));
}

// All other packages are made and read by the same program, and would not notice a column that has another name since. This one
// is as old as the data of the first offices, and is never made anew.
TEST_F(ExchangeTest, TheFirstPackageStillHoldsTheExample) {
    Z_Error error;
    Z_Cabinet cabinet;
    // The package lies next to this source file, so it is found from there and not from the
    // working directory.
    ASSERT_TRUE(cabinet.Load(QFileInfo{QStringLiteral(__FILE__)}.dir().filePath(u"roll_datenpaket.cab"_s), error));
    ForEachTabelle([&]<class T>() {
        const Z_DataContainerDef &def = T::GetStaticDataContainerDef();
        // Each table file begins with a hash, which is skipped here. The name of the table and its
        // columns follow, and have to be read in this order.
        QDataStream stream{
            cabinet.GetFile(def.GetTableName())->mid(QCryptographicHash::hashLength(QCryptographicHash::Blake2b_256))};
        QString table;
        QStringList columns;
        stream >> table >> columns;
        EXPECT_FALSE(columns.isEmpty());
        // A column that was renamed or dropped since would give a negative index, and its data
        // would have no place to go.
        for (const QString &column : columns) EXPECT_GE(def.FindColumn(column), 0) << column.toStdString();
    });

    ZGetUcServer().ReleaseAll();
    RegisterUseCases(&*target);
    auto worker = std::make_unique<Z_WorkerThread_DatenpaketEinspielen>(std::move(cabinet));
    ASSERT_TRUE(Z_ThreadProgressDlg::RunThread({}, std::move(worker), {}));
    // Reading the names isn't enough: the imported data must also describe the same example that
    // the fixture builds today.
    EXPECT_EQ(Describe(target), Describe(database));
}
