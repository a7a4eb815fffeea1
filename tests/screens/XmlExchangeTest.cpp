/*
 * Exports master data to XML files through the dialogs of the main screen, deletes the rows of one
 * table and imports the files again. Reactions to dialogs are queued on user before Run starts the
 * command that opens them. The import depends on the files that the export left in path, and
 * IsDone at the end checks that the queue has been used up.
 */
#include "tests/screens/MainScreen.h"

#include "host/module/Z_Settings.h"

TEST_F(MainScreen, MasterDataLeaveAndComeBackAsFiles) {
    const QTemporaryDir folder;
    const QString path = folder.filePath(u"neu/export"_s);
    EXPECT_FALSE(IsEnabled(Befehl::xmlImport));
    EXPECT_FALSE(IsEnabled(Befehl::xmlExport));
    Run(Befehl::editmodus);

    QString proposed;
    user.Does([&](Window dialog) {
        proposed = dialog.Text(1);
        dialog.Press(Z_Dialog::cancel);
    });
    Run(Befehl::xmlExport);
    EXPECT_TRUE(proposed.startsWith(ZGetSettings().GetSystemSetting().GetExchangeFolder() + u"export_2"_s));
    EXPECT_FALSE(QFileInfo::exists(proposed));

    // Nothing to do without records; the first one is left out.
    user.Does([&](Window dialog) {
        dialog.Type(1, path);
        dialog.Get<Z_ListView>(2).SetAllChecks(false);
        dialog.Press(Z_Dialog::ok);
    });
    user.Does([](Window dialog) {
        dialog.Get<Z_ListView>(2).SetAllChecks(true);
        dialog.Get<Z_ListView>(2).SelectIndex(0);
        dialog.Key(2, Qt::Key_Space);
        dialog.Press(Z_Dialog::ok);
    });
    Run(Befehl::xmlExport);
    EXPECT_EQ(QDir{path}.entryList(QDir::Files).size(), 13);

    // Files that are there are replaced only when the user agrees.
    user.Answers(Z_MessageBox::No);
    user.Does([&](Window dialog) {
        dialog.Type(1, path);
        dialog.Press(Z_Dialog::ok);
    });
    user.Does([](Window dialog) { dialog.Press(Z_Dialog::cancel); });
    Run(Befehl::xmlExport);

    Select(22, hersteller);
    // Counted before the table is emptied by SQL, so an equal count after the import shows that
    // the rows came back from the files.
    const int before = GetRows().GetItemCount();
    EXPECT_TRUE(database->GetStatementExecutor().ExecuteStatement(u"DELETE FROM ROLL_ROLLLADENSYSTEM"_s));
    user.Answers(path);
    user.Does([](Window dialog) {
        // The list is empty until the action of the edit has taken the folder queued with Answers;
        // the next script then finds the 13 exported files.
        EXPECT_EQ(dialog.Get<Z_ListView>(2).GetItemCount(), 0);
        dialog.Get<Z_ChooseEdit>(1).actions().first()->trigger();
    });
    user.Does([](Window dialog) {
        EXPECT_EQ(dialog.Get<Z_ListView>(2).GetItemCount(), 13);
        dialog.Press(Z_Dialog::ok);
    });
    Run(Befehl::xmlImport);
    EXPECT_EQ(GetRows().GetItemCount(), before);
    EXPECT_TRUE(user.IsDone());
}
