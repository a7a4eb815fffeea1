// Assigns a choice to each of some entries, as the columns of a text file to the fields that they fill.
#pragma once

#include "host/widgets/Z_Widget.h"

#include <QTableWidget>

class Z_Grid : public Z_WidgetOf<QTableWidget> {
public:
    Z_Grid();

    void SetTitles(const QString &entries, const QString &choices);
    // The key is kept for the caller.
    void AddEntry(const QString &label, const QString &key = {});
    int GetEntryCount() const { return rowCount(); }
    const QString &GetKey(int entry) const { return keys_[size_t(entry)]; }

    // The same for every entry; each stands on the first one afterwards.
    void SetChoices(const QStringList &texts);
    // The place of the entry's choice.
    int GetValue(int entry) const { return GetCombo(entry).currentIndex(); }
    void SetValue(int entry, int choice) { GetCombo(entry).setCurrentIndex(choice); }

    // The choices.
    QString GetEntry() const override;
    void StoreLayout(Z_Archive &archive) const override;
    void LoadLayout(Z_Archive &archive) override;

private:
    QComboBox &GetCombo(int entry) const { return dynamic_cast<QComboBox &>(*cellWidget(entry, 1)); }

    std::vector<QString> keys_;
};
