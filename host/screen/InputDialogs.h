// Small dialogs that ask for one thing: a row, a value, a formula. Nothing comes back when the user cancels.
#pragma once

#include "host/base/Z_ListItem.h"
#include "host/base/Z_Validator.h"

class Z_Formel;

// The place of the chosen row, or -1.
int ZChooseRow(const QString &titleKey, const std::vector<QString> &columnKeys, const Z_ListItemList &rows);

// An empty field is no number.
std::optional<double> ZEnterNumber(const QString &titleKey, std::unique_ptr<IValidator> validator);

// At most so many characters; 0 for any length. Empty is a text, too.
std::optional<QString> ZEnterText(const QString &titleKey, int maxLength);

// A valid formula of this kind, in one line of at most so many characters; 0 for any length.
std::optional<QString> ZEditFormula(const Z_Formel &kind, const QString &text, int maxLength = 0);
