// Gives the captions of a window their Alt keys: no key twice among what is seen together.
#pragma once

#include "host/widgets/Z_Widget.h"

class QAbstractButton;
class QMenu;

// Letters that are taken already, as by a menu, are left out.
void ZGiveAltKeys(Z_WidgetContainer &panel, QString taken = {});
// In an open menu the letter alone is enough.
void ZGiveAltKeys(QMenu &menu);
// So it is in a message box.
void ZGiveAltKeys(const QList<QAbstractButton *> &buttons);
