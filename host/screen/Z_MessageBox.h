// Questions and ready-made dialogs. They can be asked for on every thread: the screen thread shows them while the asker
// waits. Where nobody can answer, the answer is cancel.
//
//     if (!ZAsk("ROLL_QST_DELETE_SYSTEME", "ROLL_ROLLLADENSYSTEME")) return;
#pragma once

#include "base/Z_Error.h"
#include "base/Z_Report.h"
#include "widgets/Z_ListItem.h"

class QColor;

class Z_MessageBox {
public:
    enum AT_Icon { Notice = 1, Question = 2, Failure = 3 };
    // The last one asks before changes are lost: yes keeps them, no discards them, and cancelled goes back to them.
    enum AT_DisplayButtons { Ok = 0, YesNo = 2, YesNoCancel = 3, KeepDiscardBack = 4 };
    enum Answer { Cancelled = 1, Yes = 2, No = 3 };

    Z_MessageBox(QString text, QString caption, int icon, int buttons)
        : text_{std::move(text)}, caption_{std::move(caption)}, icon_{icon}, buttons_{buttons} {}
    int RunModal() const;

private:
    QString text_, caption_;
    int icon_, buttons_;
};

// A question by its keys, with what it is about below it; true for yes. Enter alone is no.
bool ZAsk(const QString &textKey, const QString &captionKey, const QString &subject = {});
// Tells what is wrong with an entry: a text, or by its key.
void ZNotify(const QString &text, const QString &captionKey);
void ZRefuse(const QString &textKey, const QString &captionKey);

// A long text below a short one, as where-used lists need it.
class Z_DetailMessageBox {
public:
    explicit Z_DetailMessageBox(QString title) : title_{std::move(title)} {}
    void SetReport(const Z_Report &report) { report_ = report; }
    void RunModal() const;

private:
    QString title_;
    Z_Report report_;
};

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
