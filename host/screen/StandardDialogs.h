// Ready-made dialogs: reports, files and colours, and the window of reported errors. Empty or false when the user cancels.
#pragma once

#include "host/base/Z_Error.h"
#include "host/base/Z_MessageBox.h"

#include <QObject>

class QColor;
class QWidget;

// Above which others open: the dialog on top, else the main window. Null when there is none.
QWidget *ZGetTopWindow();

// The answer to a message box.
int ZShowMessage(const Z_MessageBox &message);
// A window with a text that can be read, copied and printed.
void ZShowText(const QString &title, const QString &html);

class Z_ReportViewer {
public:
    // Shows a report, which can be printed there.
    static void ViewReport(const Z_Report &report, const QString &title);
};

// A kind of files: its text, and extensions (".txt") or whole names.
struct Z_FileFilterItem {
    QString text;
    QStringList patterns;
};

class Z_FileDialog {
public:
    // Empty when cancelled.
    static QString GetSaveFileName(const QString &start, const Z_FileFilterItem &filter, const QString &title = {});
    static QString GetOpenFileName(const QString &start, const Z_FileFilterItem &filter, const QString &title = {});
    static QString GetExistingDirectory(const QString &start, const QString &title = {});
};

class Z_ColorDialog {
public:
    static bool ChooseColor(QColor &colour);
};

// Shows reported errors: all that come together in one window. Lives as long as the application.
class Z_ScreenErrorHandler : public IErrorHandler {
public:
    Z_ScreenErrorHandler() { ZSetProcessErrorHandler(this); }
    ~Z_ScreenErrorHandler() override { ZSetProcessErrorHandler(nullptr); }
    void AddLine(Kind kind, const QString &text) override;

private:
    void Show();

    std::mutex mutex_;
    QStringList errors_;
    // What is still to be shown goes with it.
    QObject events_;
};
