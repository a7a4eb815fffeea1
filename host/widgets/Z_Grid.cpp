#include "host/widgets/Z_Grid.h"

#include "host/base/Z_Archive.h"

#include <QHeaderView>

Z_Grid::Z_Grid() {
    setColumnCount(2);
    verticalHeader()->hide();
    horizontalHeader()->setStretchLastSection(true);
    horizontalHeader()->setHighlightSections(false);
    setSelectionMode(NoSelection);
    setEditTriggers(NoEditTriggers);
    setColumnWidth(0, 220);
    // Tab goes from choice to choice.
    setFocusPolicy(Qt::NoFocus);
    setTabKeyNavigation(false);
}

void Z_Grid::SetTitles(const QString &entries, const QString &choices) { setHorizontalHeaderLabels({entries, choices}); }

void Z_Grid::AddEntry(const QString &label, const QString &key) {
    const int row = rowCount();
    insertRow(row);
    setItem(row, 0, new QTableWidgetItem{label});
    auto *const choices = new Z_ComboBox;
    // It fills its cell.
    choices->setSizeAdjustPolicy(QComboBox::AdjustToContentsOnFirstShow);
    setCellWidget(row, 1, choices);
    keys_.push_back(key);
}

void Z_Grid::SetChoices(const QStringList &texts) {
    for (int entry = 0; entry < rowCount(); ++entry) {
        GetCombo(entry).clear();
        GetCombo(entry).addItems(texts);
    }
}

QString Z_Grid::GetEntry() const {
    QString choices;
    for (int entry = 0; entry < GetEntryCount(); ++entry) choices += QString::number(GetValue(entry)) + u' ';
    return choices;
}

void Z_Grid::StoreLayout(Z_Archive &archive) const {
    const QByteArray state = horizontalHeader()->saveState();
    archive.StoreInt32(qint32(state.size()));
    archive.StoreBytes(state);
}

void Z_Grid::LoadLayout(Z_Archive &archive) { horizontalHeader()->restoreState(archive.LoadBytes(archive.LoadCount())); }
