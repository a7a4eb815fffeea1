// All that a program with windows needs beside its QApplication, for as long as it runs: the style, a window for
// reported errors, the progress of long work, and a dialog for the neighbours that let the user choose.
#pragma once

#include "host/screen/StandardDialogs.h"

#include <QTranslator>

class Z_Screens {
public:
    Z_Screens();
    ~Z_Screens();
    Z_Screens(const Z_Screens &) = delete;

private:
    Z_ScreenErrorHandler errors_;
    QTranslator translator_;
};
