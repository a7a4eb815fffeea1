// Whoever only looks at a record and closes it with OK has changed nothing.
#include "tests/screens/MainScreen.h"

#include "Sarvelin/model/Knotenart.h"
#include "Sarvelin/model/Tabellen.h"

#include <QTabWidget>

namespace {

// Opens each row on each page and accepts all dialogs that come, down to the last element.
class ConfirmingUser : public ScriptedUser {
public:
    void OpenRows(const QWidget &screen) {
        auto *const pages = screen.findChild<QTabWidget *>();
        // A screen without tabs counts as one page, so its lists are still walked once.
        for (int page = 0; page < (pages ? pages->count() : 1); ++page) {
            if (pages) pages->setCurrentIndex(page);
            for (auto *const view : screen.findChildren<QTreeView *>()) {
                auto *const list = dynamic_cast<Z_ListView *>(view);
                // Lists on pages that are not shown fail isVisible and get their turn when their
                // page is current. The conditions are read again for each row, because a key press
                // can open a dialog, which Use walks through with this same method.
                for (int row = 0; list && row < list->GetItemCount() && list->isVisible(); ++row) {
                    list->SelectIndex(row);
                    QTest::keyClick(list, Qt::Key_Return);
                }
            }
        }
    }
    int confirmed = 0;

private:
    // Goes through the dialog's own lists before accepting it, so a dialog opened from a row is
    // confirmed before the one that holds the row.
    bool Use(QDialog &dialog) override {
        OpenRows(dialog);
        dialog.accept();
        // Counts the dialog even when accept did not close it; the returned value says whether it
        // did.
        return ++confirmed, !dialog.isVisible();
    }
};

class Unchanged : public MainScreenWithNeighbours, public testing::WithParamInterface<std::pair<QString, QString>> {
protected:
    // All that a record can do without, as old data and files from elsewhere do.
    void Empty(const QString &number, const QString &text) {
        // Matches the end of a column name, so a column such as X_ID keeps its value, while
        // PAL_BEZEICHNUNG must match whole. MODDATE has to stay as it is, because GetWritten reads
        // the modification date to find changes.
        static const QRegularExpression needed{
            u"_(ID|MODDATE|MODUSER|HERSTELLER|KURZBEZEICHNUNG|AUSFNR|AUSFGRUPPE|AUSFPROFIL|KENNUNG|KENNUNG_FARBNEUTRAL|PROFIL|"
            "PROFILART|AUSFUEHRUNG|DRUCKTEXT|DATENBLOB)$|^PAL_BEZEICHNUNG$"_s};
        ForEachTabelle([&]<class T>() {
            for (const Z_ColumnDef &column : T::GetStaticDataContainerDef().GetColumns()) {
                if (needed.match(column.GetColName()).hasMatch()) continue;
                const bool isText = column.GetKind() == Z_ColumnDef::Kind::String;
                // There is no WHERE, so each row of the table is hit. With the pair 0 and '' a
                // text column becomes empty and any other column 0.
                EXPECT_TRUE(database->GetStatementExecutor().ExecuteStatement(u"UPDATE \"dbo\".\"%1\" SET %2=%3"_s.arg(
                    QString::fromLatin1(T::table.name), column.GetColName(), isText ? text : number)));
            }
        });
    }
    // What has been written since then.
    std::string GetWritten(const QDateTime &since) {
        QStringList written;
        ForEachTabelle([&]<class T>() {
            const auto liste = database->LoadObjects(T{});
            for (const T &object : *liste)
                if (object.GetModDate() >= since) written << object.GetTableName() + u' ' + object.GetName();
        });
        return written.join(u'\n').toStdString();
    }
};

} // namespace

TEST_P(Unchanged, RecordsAreNotWritten) {
    Run(Befehl::editmodus);
    if (const auto &[number, text] = GetParam(); !number.isEmpty()) Empty(number, text);
    // Taken after Empty, so that only what is written while the dialogs are confirmed counts.
    const QDateTime start = QDateTime::currentDateTime();
    ConfirmingUser confirming;
    for (int node = Knotenart::Hersteller; node <= Knotenart::Rollladensysteme; ++node) {
        if (node == Knotenart::RollladenleistenHolz) continue;
        Select(node, hersteller);
        if (node == Knotenart::Hersteller) QTest::keyClick(&GetTree(), Qt::Key_F2);
        confirming.OpenRows(*ZGetMainPanel()->GetContainer().GetPanel(GetShownPanels().front()));
    }
    Run(Befehl::holzleisten);
    // Without this lower bound the test would also pass if no dialog ever opened.
    EXPECT_GT(confirming.confirmed, 150);
    EXPECT_EQ(confirming.GetMessages().join(u'\n').toStdString(), "");
    EXPECT_EQ(GetWritten(start), "");
}

INSTANTIATE_TEST_SUITE_P(Values, Unchanged,
                         testing::Values(std::pair{u""_s, u""_s}, std::pair{u"NULL"_s, u"NULL"_s}, std::pair{u"0"_s, u"''"_s}));
