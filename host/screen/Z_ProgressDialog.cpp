/*
 * Shows the progress of a Z_WorkerThread by asking for it at intervals. ZShowProgress first waits
 * a moment without a window and opens the dialog only if the work is not over by then. A timer
 * calls Refresh, which copies the progress into the widgets and, once the work has ended, either
 * closes the dialog or turns it into a page of log lines with a close button. Whether the timer is
 * active therefore tells the two phases apart, and reject relies on it.
 */
#include "host/screen/Z_ProgressDialog.h"

#include "host/base/Z_Error.h"
#include "host/base/Z_Resource.h"
#include "host/screen/StandardDialogs.h"
#include "host/screen/Z_UserScript.h"

#include <QBoxLayout>
#include <QCoreApplication>
#include <QDeadlineTimer>
#include <QDialog>
#include <QLabel>
#include <QProgressBar>
#include <QPushButton>
#include <QTextBrowser>
#include <QThread>
#include <QTimer>

#include <map>

namespace {

class ProgressDialog : public QDialog {
public:
    ProgressDialog(const QString &titleKey, Z_WorkerThread &worker, const Z_ErrorLog *log,
                   const Z_ThreadProgressDlgSettings &settings)
        : QDialog{ZGetTopWindow()}, worker_{worker}, log_{log}, settings_{settings} {
        setWindowTitle(ZGetText(titleKey));
        text_->setWordWrap(true);
        // It shows names, which are no markup.
        text_->setTextFormat(Qt::PlainText);
        lines_->setVisible(settings.showsLog && log);
        button_->setText(ZGetText(u"ZST_ABBRECHEN"_s));
        auto *const layout = new QVBoxLayout{this};
        layout->addWidget(text_);
        layout->addWidget(bar_);
        layout->addWidget(lines_, 1);
        layout->addWidget(button_, 0, Qt::AlignRight);
        resize(settings.showsLog ? QSize{620, 420} : QSize{460, 0});
        connect(button_, &QPushButton::clicked, this, &QDialog::reject);
        connect(&timer_, &QTimer::timeout, this, [this] { Refresh(); });
        constexpr int milliseconds = 30;
        timer_.start(milliseconds);
        Refresh();
    }

    // Escape and the close box are the button, too.
    void reject() override {
        if (!button_->isVisible() || !button_->isEnabled()) return;
        // While the work runs, this only asks it to stop, and the window stays until the end is
        // reported. After that the timer is stopped and the window really closes.
        timer_.isActive() ? Cancel() : QDialog::reject();
    }

    bool IsOver() const { return worker_.GetProgress().hasEnded && ClosesByItself(); }

private:
    void Cancel() {
        worker_.Abort();
        // The disabled button also marks the cancelling: Refresh then leaves the text alone, and a
        // second reject does nothing.
        button_->setEnabled(false);
        text_->setText(ZGetText(u"ZST_WIRD_ABGEBROCHEN"_s));
    }

    // Otherwise the user has something to read.
    bool ClosesByItself() const {
        // Without a log there is nothing to read, and without a user nobody to press the button,
        // so waiting would never end.
        if (settings_.closesAlways || !log_ || !ZHasUser()) return true;
        // With closesWithoutErrors only errors keep the window open; otherwise a single line of
        // any kind does.
        return settings_.closesWithoutErrors ? !log_->HasErrors() : log_->GetLines().empty();
    }

    void Refresh() {
        const Z_WorkerThread::Progress progress = worker_.GetProgress();
        if (button_->isEnabled()) text_->setText(progress.text);
        // A maximum of 0 makes Qt show a busy bar without a percentage.
        bar_->setRange(0, progress.maximum);
        bar_->setValue(progress.position);
        button_->setVisible(progress.canAbort || progress.hasEnded);
        // A hidden log is read only at the end, in one go.
        if (lines_->isVisibleTo(this) || progress.hasEnded) ShowLines();
        if (!progress.hasEnded) return;
        timer_.stop();
        if (ClosesByItself()) return accept();
        if (left_ > 0) lines_->append(EvaluateString(ZGetText(u"ZST_WEITERE_ZEILEN"_s), QString::number(left_)));
        lines_->show();
        bar_->hide();
        text_->hide();
        button_->setText(ZGetText(u"ZST_SCHLIESSEN"_s));
        // Who wanted to cancel at the last moment has not read this yet.
        constexpr int milliseconds = 700;
        button_->setEnabled(false);
        // The button is the context of the timer, so nothing is called if the dialog goes first.
        // Work that could not be cancelled had no button to press by mistake, so there the wait is
        // 0.
        QTimer::singleShot(progress.canAbort ? milliseconds : 0, button_, [this] {
            button_->setEnabled(true);
            button_->setFocus();
        });
    }

    void ShowLines() {
        if (!log_) return;
        using Kind = IErrorHandler::Kind;
        // read_ counts the lines taken so far, including those not shown, so the next call goes on
        // behind them.
        for (const auto &[kind, text] : log_->GetLines(read_)) {
            ++read_;
            // Nobody reads more, and what has failed shall be found among them.
            constexpr int most = 1000;
            if (shown_[kind] == most) {
                ++left_;
                continue;
            }
            ++shown_[kind];
            // Escaping comes first, or the line breaks put in here would be escaped too.
            const QString html = text.toHtmlEscaped().replace(u'\n', u"<br>"_s);
            // Without a tag the list would take it for plain text.
            const QString tag = kind == Kind::Headline ? u"<b>%1</b>"_s
                                : kind == Kind::Error  ? u"<span style=\"color:#b3261e\">%1</span>"_s
                                                       : u"<span>%1</span>"_s;
            lines_->append(tag.arg(html));
        }
    }

    Z_WorkerThread &worker_;
    const Z_ErrorLog *const log_;
    const Z_ThreadProgressDlgSettings settings_;
    QLabel *const text_ = new QLabel;
    QProgressBar *const bar_ = new QProgressBar;
    QTextBrowser *const lines_ = new QTextBrowser;
    QPushButton *const button_ = new QPushButton;
    QTimer timer_;
    size_t read_ = 0;
    // Lines of the log, by their kinds.
    std::map<IErrorHandler::Kind, int> shown_;
    int left_ = 0;
};

} // namespace

void ZShowProgress(const QString &titleKey, Z_WorkerThread &worker, const Z_ThreadProgressDlgSettings &settings) {
    if (!ZHasScreen()) return;
    // If the active handler is no Z_ErrorLog, log is null: the dialog shows no lines and closes by
    // itself.
    const auto *const log = dynamic_cast<const Z_ErrorLog *>(&ZGetActiveErrorHandler());
    ZOnScreenThread([&] {
        ProgressDialog dialog{titleKey, worker, log, settings};
        // Short work needs no window. Keys and clicks wait for what comes after it.
        for (const QDeadlineTimer patience{300}; !dialog.IsOver() && !patience.hasExpired(); QThread::msleep(1))
            QCoreApplication::processEvents(QEventLoop::ExcludeUserInputEvents);
        // Work that ended during the wait, with nothing left to read, never gets a window.
        if (!dialog.IsOver()) dialog.exec();
    });
}
