// The take-over of the predecessor's data: its records take the place of everything that the module holds.
#include "Sarvelin/upgrade/legacy/LegacyObjects.h"

#include "Sarvelin/frame/Constants.h"
#include "Sarvelin/upgrade/Datenpflege.h"
#include "Sarvelin/upgrade/legacy/LegacyRow.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"

namespace {

// None when the table isn't there.
std::unique_ptr<LegacyRowListe> LoadRows(IWorkSpace &workspace, const QString &table, const char *limit = "") {
    if (!workspace.GetStatementExecutor().HasTable(table)) return std::make_unique<LegacyRowListe>();
    return workspace.LoadObjectsBySql<LegacyRow>(
        u"SELECT BTR_DATEN, BTR_DRUCKTEXT FROM \"dbo\".\"%1\"%2"_s.arg(table, QLatin1StringView{limit}));
}

template <class T> QString QualifiedTable() { return u"\"dbo\".\"%1\""_s.arg(T::GetStaticDataContainerDef().GetTableName()); }

bool EmptyTables(IWorkSpace &workspace) {
    bool emptied = true;
    ForEachTabelle([&]<class T>() {
        emptied = emptied && workspace.GetStatementExecutor().ExecuteStatement(u"DELETE FROM "_s + QualifiedTable<T>());
    });
    return emptied;
}

void TakeOverLeisten(const LegacyRowListe &rows, LegacyObjects &objects) {
    constexpr int size = 296, type = 203;
    for (const LegacyRow &row : rows) {
        const QByteArray &bytes = row.daten.Get();
        if (bytes.size() == size && qFromLittleEndian<qint32>(bytes.constData()) == type)
            TakeOverLeiste(objects, {bytes, row.drucktext});
    }
}

void TakeOverRecords(const LegacyRowListe &rows, LegacyObjects &objects) {
    QHash<QString, std::vector<const LegacyRow *>> byKind;
    for (const LegacyRow &row : rows)
        if (const QByteArray &bytes = row.daten.Get(); bytes.size() >= 4)
            byKind[LegacyRecord{bytes, {}}.GetText(0, 2)].push_back(&row);

    for (const auto &family : {GetLegacyAusfuehrungen(), GetLegacyProfile(), GetLegacySysteme(), GetLegacyRollladen()})
        for (const auto &[kind, takeOver, size, padding] : family)
            for (const LegacyRow *row : byKind.value(QString::fromLatin1(kind)))
                if (!size || row->daten.Get().size() == size) takeOver(objects, {row->daten.Get(), row->drucktext, padding});
    CompleteAusfuehrungen(objects);
}

} // namespace

bool HoldsData(IWorkSpace &workspace) {
    bool found = false;
    ForEachTabelle([&]<class T>() {
        found = found || !workspace.LoadObjectsBySql<T>(u"SELECT * FROM %1 LIMIT 1"_s.arg(QualifiedTable<T>()))->IsEmpty();
    });
    return found;
}

bool HasLegacyData(IWorkSpace &workspace) { return !LoadRows(workspace, BTR_TABLE_ROLLADEN, " LIMIT 1")->IsEmpty(); }

bool TakeOverLegacyData(IWorkSpace &workspace) {
    Z_Transaction transaction{workspace};
    if (!transaction) return false;
    const auto rows = LoadRows(workspace, BTR_TABLE_ROLLADEN);
    if (rows->IsEmpty()) return true;

    Z_Sarvell_Hersteller pattern;
    pattern.SetKurzbez(u"STANDARD"_s);
    pattern.SetBezeichnung(u"STANDARD"_s);
    Z_ID hersteller = Z_Sarvell_Hersteller::standard;
    if (!EmptyTables(workspace) || !UseCase<Z_Uc_Sarvelin>()->CreateHersteller(pattern, hersteller)) return false;

    LegacyObjects objects{workspace, hersteller};
    TakeOverLeisten(*LoadRows(workspace, BTR_TABLE_STD), objects);
    TakeOverRecords(*rows, objects);
    return objects.Store(workspace) &&
           workspace.GetStatementExecutor().ExecuteStatement(u"DROP TABLE \"dbo\".\"%1\""_s.arg(BTR_TABLE_ROLLADEN)) &&
           transaction.Commit();
}
