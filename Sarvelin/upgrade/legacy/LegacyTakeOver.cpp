// The take-over of the predecessor's data: its records take the place of everything that the module holds.
#include "Sarvelin/upgrade/legacy/LegacyObjects.h"

#include "Sarvelin/frame/Constants.h"
#include "Sarvelin/upgrade/Datenpflege.h"
#include "Sarvelin/upgrade/legacy/LegacyRow.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/base/Z_Resource.h"

namespace {

// None when the table isn't there. Its columns are found in any case of their names.
std::unique_ptr<LegacyRowListe> LoadRows(IWorkSpace &workspace, const QString &table, const char *limit = "") {
    if (!workspace.GetStatementExecutor().HasTable(table)) return std::make_unique<LegacyRowListe>();
    // The limit is appended as it stands, so it has to begin with a space, as " LIMIT 1" does.
    return workspace.LoadObjectsBySql<LegacyRow>(u"SELECT * FROM \"dbo\".\"%1\"%2"_s.arg(table, QLatin1StringView{limit}));
}

template <class T> QString QualifiedTable() { return u"\"dbo\".\"%1\""_s.arg(T::GetStaticDataContainerDef().GetTableName()); }

// After the first failure the remaining tables are still visited, but no further statement is
// executed.
bool EmptyTables(IWorkSpace &workspace) {
    bool emptied = true;
    ForEachTabelle([&]<class T>() {
        emptied = emptied && workspace.GetStatementExecutor().ExecuteStatement(u"DELETE FROM "_s + QualifiedTable<T>());
    });
    return emptied;
}

// What is taken over, with the number of rows that lose something.
int TakeOverLeisten(const LegacyRowListe &rows, LegacyObjects &objects) {
    constexpr int size = 296, type = 203;
    int lost = 0;
    for (const LegacyRow &row : rows) {
        // The size is compared first, so that the four bytes of the type are there to be read.
        const QByteArray &bytes = row.daten.Get();
        // Others have their records beside them.
        if (bytes.size() != size || qFromLittleEndian<qint32>(bytes.constData()) != type) continue;
        const LegacyRecord record{bytes, LegacyDrucktexte{row.drucktext.Get()}};
        TakeOverLeiste(objects, record);
        // Asked after the take-over, and adds 1 for a record that isn't whole. Rows passed over
        // above don't count as lost.
        lost += !record.IsWhole();
    }
    return lost;
}

// Sorts the rows by the two characters at their start, then works off the kinds in the order of
// the families, because later ones look up what earlier ones created.
int TakeOverRecords(const LegacyRowListe &rows, LegacyObjects &objects) {
    QHash<QString, std::vector<const LegacyRow *>> byKind;
    for (const LegacyRow &row : rows)
        if (const QByteArray &bytes = row.daten.Get(); bytes.size() >= 4)
            byKind[LegacyRecord{bytes, {}}.GetText(0, 2)].push_back(&row);

    // Starts with all rows and takes off those read whole, so rows that are too short, of unknown
    // kind or of the wrong size stay counted: 10 rows with 8 whole ones give 2. A kind may be
    // listed only once, or its rows would be taken off twice.
    int lost = rows.Anzahl();
    for (const auto &family : {GetLegacyAusfuehrungen(), GetLegacyProfile(), GetLegacySysteme(), GetLegacyRollladen()})
        for (const auto &[kind, takeOver, size, padding] : family)
            for (const LegacyRow *row : byKind.value(QString::fromLatin1(kind))) {
                // A size of 0 accepts rows of any length.
                if (size && row->daten.Get().size() != size) continue;
                const LegacyRecord record{row->daten.Get(), LegacyDrucktexte::ReadAll(row->drucktext), padding};
                takeOver(objects, record);
                lost -= record.IsWhole();
            }
    CompleteAusfuehrungen(objects);
    return lost;
}

} // namespace

bool HoldsData(IWorkSpace &workspace) {
    bool found = false;
    ForEachTabelle([&]<class T>() {
        // One row is enough for the answer, and once one is found no further table is queried.
        found = found || !workspace.LoadObjectsBySql<T>(u"SELECT * FROM %1 LIMIT 1"_s.arg(QualifiedTable<T>()))->IsEmpty();
    });
    return found;
}

bool HasLegacyData(IWorkSpace &workspace) {
    const auto hasRows = [&](const QString &table) { return !LoadRows(workspace, table, " LIMIT 1")->IsEmpty(); };
    // Slats alone replace nothing.
    return hasRows(BTR_TABLE_ROLLADEN) || (hasRows(BTR_TABLE_STD) && !HoldsData(workspace));
}

// Replaces the module's data within one transaction. True also means that there was nothing to
// take over; each false is returned without a completed commit.
bool TakeOverLegacyData(IWorkSpace &workspace) {
    Z_Transaction transaction{workspace};
    if (!transaction) return false;
    if (!HasLegacyData(workspace)) return true;

    Z_Sarvell_Hersteller pattern;
    pattern.SetKurzbez(u"STANDARD"_s);
    pattern.SetBezeichnung(u"STANDARD"_s);
    Z_ID hersteller = Z_Sarvell_Hersteller::standard;
    // Emptying comes first, so that it can't remove the manufacturer created next, to whom the
    // objects taken over belong.
    if (!EmptyTables(workspace) || !UseCase<Z_Uc_Sarvelin>()->CreateHersteller(pattern, hersteller)) return false;

    LegacyObjects objects{workspace, hersteller};
    const int lost = TakeOverLeisten(*LoadRows(workspace, BTR_TABLE_STD), objects) +
                     TakeOverRecords(*LoadRows(workspace, BTR_TABLE_ROLLADEN), objects);
    // Lost rows don't stop the take-over: they are reported below and the commit still follows,
    // but the old table is then kept.
    if (!objects.Store(workspace)) return false;
    // What could not be read is nowhere else.
    if (lost > 0)
        ZGetActiveErrorHandler().AddError(EvaluateString(ZGetText("ROLL_MSG_LEGACY_UNVOLLSTAENDIG"), QString::number(lost)));
    else if (!workspace.GetStatementExecutor().ExecuteStatement(u"DROP TABLE IF EXISTS \"dbo\".\"%1\""_s.arg(BTR_TABLE_ROLLADEN)))
        return false;
    return transaction.Commit();
}
