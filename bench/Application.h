// Screens need an application; its windows go nowhere.
#pragma once

#include <QApplication>

inline void StartApplication() {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    static char name[] = "bench", *arguments[]{name};
    static int count = 1;
    static const QApplication application{count, arguments};
}
