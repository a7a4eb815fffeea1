// Questions and messages to the user. They can be asked for on every thread: whoever shows them lets the asker wait. Where
// nobody can answer, the answer is cancel.
//
//     if (!ZAsk("ROLL_QST_DELETE_SYSTEME", "ROLL_ROLLLADENSYSTEME")) return;
#pragma once

#include "host/base/Z_Report.h"

#include <functional>

class Z_MessageBox {
public:
    enum AT_Icon { Notice = 1, Question = 2, Failure = 3 };
    // The last one asks before changes are lost: yes keeps them, no discards them, and cancelled goes back to them.
    enum AT_DisplayButtons { Ok = 0, YesNo = 2, YesNoCancel = 3, KeepDiscardBack = 4 };
    enum Answer { Cancelled = 1, Yes = 2, No = 3 };

    Z_MessageBox(QString text, QString caption, int icon, int buttons)
        : text_{std::move(text)}, caption_{std::move(caption)}, icon_{icon}, buttons_{buttons} {}
    // Where yes and no are values, by their keys.
    Z_MessageBox &SetAnswers(const QString &yesKey, const QString &noKey) {
        yesKey_ = yesKey;
        noKey_ = noKey;
        return *this;
    }
    int RunModal() const;

    const QString &GetText() const { return text_; }
    const QString &GetCaption() const { return caption_; }
    int GetIcon() const { return icon_; }
    int GetButtons() const { return buttons_; }
    const QString &GetYesKey() const { return yesKey_; }
    const QString &GetNoKey() const { return noKey_; }

private:
    QString text_, caption_, yesKey_ = u"ZST_JA"_s, noKey_ = u"ZST_NEIN"_s;
    int icon_, buttons_;
};

// A question by its keys, with what it is about below it; true for yes. Enter alone is no.
bool ZAsk(const QString &textKey, const QString &captionKey, const QString &subject = {});
void ZNotify(const QString &text, const QString &captionKey);
// Tells what is wrong, or can't be done, by its key.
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

// Who shows them, while there are windows.
struct Z_MessageScreen {
    std::function<int(const Z_MessageBox &box)> ask;
    std::function<void(const QString &title, const QString &html)> showText;
};
void ZSetMessageScreen(Z_MessageScreen screen);
