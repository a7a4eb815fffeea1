// Stand-ins for the neighbour modules: they answer from a file of sample data, so that the program can be used alone.
#pragma once

#include "host/base/Z_ListItem.h"

// Lets the user choose one of the rows and answers its place, or -1. Asked on the thread of the request.
using Z_RowChooser =
    std::function<int(const QString &titleKey, const std::vector<QString> &columnKeys, const Z_ListItemList &rows)>;

// Whoever can show a dialog sets one; without it nothing is ever chosen.
void ZSetRowChooser(Z_RowChooser chooser);

void ZRegisterNeighbourStandIns();
