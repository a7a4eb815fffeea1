// Small dialogs that ask for one thing: a row, a value, a formula. Nothing comes back when the user cancels.
#pragma once

#include "Z_ListItem.h"
#include "base/Z_Validator.h"

class Z_Formel;

// The place of the chosen row, or -1. The first two columns are called short name and description.
int ZChooseRow(const QString &titleKey, const Z_ListItemList &rows);
// The same for the neighbours' stand-ins.
int ZChooseTextRow(const QString &titleKey, const QList<QStringList> &rows);

// As typed, without unit symbol and grouping.
std::optional<QString> ZEnterValue(const QString &titleKey, std::unique_ptr<IValidator> validator);

// A valid formula of this kind, in one line.
std::optional<QString> ZEditFormula(const Z_Formel &kind, const QString &text);
