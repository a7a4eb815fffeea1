// How all windows look. To be called once, before the first one opens.
#pragma once

class QApplication;

void ZSetStyle(QApplication &application);
