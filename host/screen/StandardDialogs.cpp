/*
 * Puts messages, texts, reports, and file and colour choices before whoever is there to answer: an
 * installed script first, else the user, else nobody. Questions go through Ask, which moves to the
 * screen thread and hands back an invalid QVariant when nobody answered; each caller turns that
 * into its own form of cancelling. Windows with a text go through ZRunModal instead, where a
 * script works in the real dialog. Reported errors are gathered under a lock and shown from the
 * event loop. The installed script is shared by all of this and also decides whether a user counts
 * as present.
 */
#include "host/screen/StandardDialogs.h"

#include "host/base/Z_Resource.h"
#include "host/screen/Z_MainPanel.h"
#include "host/screen/Z_UserScript.h"
#include "host/widgets/AltKeys.h"
#include "host/widgets/Z_Picture.h"

#include <QApplication>
#include <QBoxLayout>
#include <QColorDialog>
#include <QDialog>
#include <QDialogButtonBox>
#include <QFileDialog>
#include <QFileInfo>
#include <QLabel>
#include <QMessageBox>
#include <QPageRanges>
#include <QPainter>
#include <QPrintDialog>
#include <QPrinter>
#include <QPushButton>
#include <QScreen>
#include <QTextBrowser>
#include <QThread>

namespace {

// Not owned. While it is set, ZHasUser is false, so Ask and ZRunModal have to look at the script
// first.
Z_UserScript *script = nullptr;

// The script's answer, or the user's, or nothing.
QVariant Ask(const QString &title, const QString &text, const std::function<QVariant()> &ask) {
    QVariant answer;
    // Has to come before ZOnScreenThread, which reads qApp's thread and so needs an application.
    if (!ZHasScreen()) return answer;
    ZOnScreenThread([&] {
        if (script) answer = script->Answer(title, text);
        else if (ZHasUser()) answer = ask();
    });
    return answer;
}

// Short texts leave room for the title.
void ShowWithTitle(QMessageBox &box) {
    constexpr int windowButtons = 120;
    // QMessageBox fits its width to the text and not to the title. An empty item in a row of its
    // own, across all columns, forces the grid to be at least as wide as the title.
    auto &layout = dynamic_cast<QGridLayout &>(*box.layout());
    const int width = box.fontMetrics().horizontalAdvance(box.windowTitle()) + windowButtons;
    layout.addItem(new QSpacerItem{width, 0}, layout.rowCount(), 0, 1, layout.columnCount());
    box.exec();
}

// Whoever takes the sheets from the printer sees whether they are all there.
void PrintPages(QTextDocument &document, QPrinter &printer, double dotsPerInch) {
    constexpr double margin = 2 / 2.54;
    QPainter painter{&printer};
    // From here on all lengths are in the units of the screen layout, dotsPerInch to the inch.
    // With a printer of 1200 dpi and a text laid out for 96, the scale is 12.5.
    painter.scale(printer.logicalDpiX() / dotsPerInch, printer.logicalDpiY() / dotsPerInch);
    QFont font = document.defaultFont();
    // A size in points would be resolved with the printer's dpi and then enlarged again by the
    // scale. Pixels are enlarged once.
    font.setPixelSize(QFontInfo{font}.pixelSize());
    painter.setFont(font);
    const QRectF paper{{}, printer.pageRect(QPrinter::Inch).size() * dotsPerInch};
    const double edge = margin * dotsPerInch;
    const QRectF room = paper.marginsRemoved({edge, edge, edge, edge});
    // The page size is what divides the document into pages, so it must be set before they are
    // counted.
    document.setPageSize(room.size());
    // A printer that can't repeat the job gets the whole set again: 3 pages in 2 copies make
    // sheets 0 to 5 with pages 1, 2, 3, 1, 2, 3.
    const int pages = document.pageCount(), copies = printer.supportsMultipleCopies() ? 1 : printer.copyCount();
    bool isFirst = true;
    for (int sheet = 0; sheet < copies * pages; ++sheet) {
        const int page = sheet % pages + 1;
        if (!printer.pageRanges().isEmpty() && !printer.pageRanges().contains(page)) continue;
        // The new page is begun before a sheet, not after it, so pages outside the chosen range
        // leave no blank sheets and none follows the last.
        if (!std::exchange(isFirst, false)) printer.newPage();
        // The document is one long strip. With a room 900 high, page 2 is the part from 900 to
        // 1800, and the translation moves its top to the upper margin.
        const QRectF part{{0, (page - 1) * room.height()}, room.size()};
        painter.save();
        painter.translate(room.topLeft() - part.topLeft());
        document.drawContents(&painter, part);
        painter.restore();
        painter.drawText(QRectF{room.left(), room.bottom(), room.width(), edge}, Qt::AlignRight | Qt::AlignVCenter,
                         EvaluateString(ZGetText(u"ZST_SEITE"_s), u"%1/%2"_s.arg(page).arg(pages)));
    }
}

// Nobody can scroll on paper: a wide table lies across the page, and in smaller letters if it needs to.
void Print(const QTextBrowser &text) {
    QPrinter printer{QPrinter::HighResolution};
    printer.setDocName(text.window()->windowTitle());
    // Width and font are changed for the paper; on a copy, the text in the window keeps its own.
    const std::unique_ptr<QTextDocument> document{text.document()->clone()};
    // How many times as wide as the page it is.
    const auto measure = [&] {
        // Left and right margin together, 2 cm each. It must agree with the margin in PrintPages,
        // or the measured width is not the one printed.
        constexpr double margins = 4 / 2.54;
        const double room = (printer.pageRect(QPrinter::Inch).width() - margins) * text.logicalDpiX();
        document->setTextWidth(room);
        // A table that can't be broken further makes the document wider than the text width it was
        // given: 1.5 means half a page too wide.
        return document->size().width() / room;
    };
    constexpr double rounded = 1.01, smallest = 3;
    if (measure() > rounded) printer.setPageOrientation(QPageLayout::Landscape);
    // The user may choose another printer, paper or orientation here, so the width is measured
    // anew afterwards.
    if (QPrintDialog{&printer, text.window()}.exec() != QDialog::Accepted) return;
    QFont font = document->defaultFont();
    // The room between the columns stays, so that once may not be enough.
    for (double width = measure(); width > rounded && font.pointSizeF() > smallest; width = measure()) {
        // At 9 points and 1.5 times the width the next try is 6 points. The limit is tested before
        // a step, so the last one may end below it.
        font.setPointSizeF(font.pointSizeF() / width);
        document->setDefaultFont(font);
    }
    PrintPages(*document, printer, text.logicalDpiX());
}

// "Text files (*.txt)", as Qt's dialog reads it.
QString FilterText(const Z_FileFilterItem &filter) {
    QStringList patterns;
    // An extension such as ".txt" becomes "*.txt"; a whole name stays as it is.
    for (const QString &pattern : filter.patterns) patterns << (pattern.startsWith(u'.') ? u'*' + pattern : pattern);
    return u"%1 (%2)"_s.arg(filter.text, patterns.join(u' '));
}

} // namespace

QWidget *ZGetTopWindow() {
    QWidget *const dialog = QApplication::activeModalWidget();
    return dialog ? dialog : ZGetMainPanel();
}

// The caller keeps ownership, and the script must live until another one or null is installed.
void Z_UserScript::Install(Z_UserScript *installed) { script = installed; }
Z_UserScript *Z_UserScript::Get() { return script; }

bool ZHasScreen() { return qobject_cast<QApplication *>(QCoreApplication::instance()) != nullptr; }

bool ZHasUser() {
    // On these platforms nobody could close a modal window, and the program would wait for ever. A
    // script can still work there, as ZHasScreen stays true.
    static const QStringList withoutDisplay{u"offscreen"_s, u"minimal"_s};
    return !script && ZHasScreen() && !withoutDisplay.contains(QGuiApplication::platformName());
}

void ZOnScreenThread(const std::function<void()> &action) {
    // A blocking call queued to the own thread would wait for itself.
    if (QThread::currentThread() == qApp->thread()) return action();
    // A failure belongs to whoever asked, not to the event loop.
    std::exception_ptr failure;
    const auto guarded = [&] {
        try {
            action();
        } catch (...) {
            failure = std::current_exception();
        }
    };
    // Blocks until the action has run, which is why it may be captured by reference. The screen
    // thread must reach its event loop and must not be waiting for the caller.
    QMetaObject::invokeMethod(qApp, guarded, Qt::BlockingQueuedConnection);
    if (failure) std::rethrow_exception(failure);
}

bool ZRunModal(QDialog &dialog) {
    if (script) {
        // exec() would do this by itself; with show() it must be set before the window is visible.
        dialog.setModal(true);
        dialog.show();
        while (dialog.isVisible()) {
            QCoreApplication::processEvents();
            // The events just processed may have closed the dialog, so it is asked again. When the
            // script does nothing with it, it is rejected, which ends the loop.
            if (dialog.isVisible() && !script->Use(dialog)) dialog.done(QDialog::Rejected);
        }
        return dialog.result() == QDialog::Accepted;
    }
    return ZHasUser() && dialog.exec() == QDialog::Accepted;
}

int ZShowMessage(const Z_MessageBox &message) {
    const int icon = message.GetIcon(), buttons = message.GetButtons();
    const QVariant answer = Ask(message.GetCaption(), message.GetText(), [&]() -> QVariant {
        QMessageBox box{QMessageBox::NoIcon, message.GetCaption(), message.GetText(), QMessageBox::NoButton, ZGetTopWindow()};
        constexpr int iconSize = 32;
        const QString picture = icon == Z_MessageBox::Question  ? u"MSG_QUESTION"_s
                                : icon == Z_MessageBox::Failure ? u"MSG_FAILURE"_s
                                                                : u"MSG_NOTICE"_s;
        box.setIconPixmap(ZGetIcon(picture).pixmap(iconSize));
        // Otherwise a text that looks like HTML would be read as such.
        box.setTextFormat(Qt::PlainText);
        const auto add = [&](const QString &key, QMessageBox::ButtonRole role) { return box.addButton(ZGetText(key), role); };
        // The invalid answer becomes Cancelled below, so a message with OK alone returns Cancelled
        // too.
        if (buttons == Z_MessageBox::Ok) return add(u"ZST_OK"_s, QMessageBox::AcceptRole), ShowWithTitle(box), QVariant{};
        const bool keeps = buttons == Z_MessageBox::KeepDiscardBack;
        auto *const yes = add(keeps ? u"ZST_UEBERNEHMEN"_s : message.GetYesKey(), QMessageBox::YesRole);
        auto *const no = add(keeps ? u"ZST_VERWERFEN"_s : message.GetNoKey(), QMessageBox::NoRole);
        // With YesNo, back is the same button as no: Enter and Esc both choose it, and the result
        // is No, since no is compared before Cancelled is reached.
        auto *const back =
            buttons == Z_MessageBox::YesNo ? no : add(keeps ? u"ZST_ZURUECK"_s : u"ZST_ABBRECHEN"_s, QMessageBox::RejectRole);
        // What can't be taken back needs more than Enter.
        box.setDefaultButton(keeps ? yes : back);
        // The close box counts as cancelled, with or without a button of its own.
        box.setEscapeButton(back);
        ZGiveAltKeys(box.buttons());
        ShowWithTitle(box);
        return box.clickedButton() == yes  ? Z_MessageBox::Yes
               : box.clickedButton() == no ? Z_MessageBox::No
                                           : Z_MessageBox::Cancelled;
    });
    return answer.isValid() ? answer.toInt() : int(Z_MessageBox::Cancelled);
}

void ZShowText(const QString &title, const QString &html) {
    if (!ZHasScreen()) return;
    ZOnScreenThread([&] {
        QDialog dialog{ZGetTopWindow()};
        dialog.setWindowTitle(title);
        auto *const text = new QTextBrowser;
        // Narrow columns keep their words whole.
        text->setWordWrapMode(QTextOption::WordWrap);
        text->setHtml(html);
        constexpr int narrowest = 760, frame = 60;
        // A trial layout at 700 pixels. A table that needs 900 makes the document that wide, and
        // the window 960, as far as the screen allows.
        text->document()->setTextWidth(narrowest - frame);
        const int width = int(text->document()->size().width()) + frame;
        dialog.resize(QSize{width, 560}.boundedTo(dialog.screen()->availableSize() * 0.9));
        auto *const buttons = new QDialogButtonBox;
        auto *const print = buttons->addButton(ZGetText(u"ZST_DRUCKEN"_s), QDialogButtonBox::ActionRole);
        // Otherwise Enter would print while this button has the focus, instead of closing the
        // window.
        print->setAutoDefault(false);
        buttons->addButton(ZGetText(u"ZST_SCHLIESSEN"_s), QDialogButtonBox::RejectRole)->setDefault(true);
        QObject::connect(buttons, &QDialogButtonBox::rejected, &dialog, &QDialog::reject);
        // A button with ActionRole closes nothing, so the text stays open after printing.
        QObject::connect(print, &QPushButton::clicked, &dialog, [text] { Print(*text); });
        ZGiveAltKeys(buttons->buttons());
        auto *const layout = new QVBoxLayout{&dialog};
        layout->addWidget(text);
        layout->addWidget(buttons);
        ZRunModal(dialog);
    });
}

void Z_ReportViewer::ViewReport(const Z_Report &report, const QString &title) {
    // The title is plain text and must be escaped within the HTML; the window's own title takes it
    // as it is.
    ZShowText(title, u"<h2>%1</h2>"_s.arg(title.toHtmlEscaped()) + report.ToHtml());
}

// A name without an extension gets the first pattern of the filter: "list" becomes "list.txt" with
// ".txt", while "list.csv" stays. This holds for a script's answer as well.
QString Z_FileDialog::GetSaveFileName(const QString &start, const Z_FileFilterItem &filter, const QString &title) {
    const QString path = Ask(title, start, [&] {
                             // Whoever writes the file asks before it is replaced: its path can also be typed.
                             return QFileDialog::getSaveFileName(ZGetTopWindow(), title, start, FilterText(filter), nullptr,
                                                                 QFileDialog::DontConfirmOverwrite);
                         }).toString();
    // Otherwise it would not be offered when it is to be read.
    return path.isEmpty() || !QFileInfo{path}.suffix().isEmpty() ? path : path + filter.patterns.value(0);
}

QString Z_FileDialog::GetOpenFileName(const QString &start, const Z_FileFilterItem &filter, const QString &title) {
    return Ask(title, start, [&] { return QFileDialog::getOpenFileName(ZGetTopWindow(), title, start, FilterText(filter)); })
        .toString();
}

QString Z_FileDialog::GetExistingDirectory(const QString &start, const QString &title) {
    return Ask(title, start, [&] { return QFileDialog::getExistingDirectory(ZGetTopWindow(), title, start); }).toString();
}

bool Z_ColorDialog::ChooseColor(QColor &colour) {
    // Cancelling gives an invalid colour, as does having nobody to ask, and the caller's colour is
    // then left untouched.
    const QColor chosen = Ask({}, colour.name(), [&] { return QColorDialog::getColor(colour, ZGetTopWindow()); }).value<QColor>();
    if (chosen.isValid()) colour = chosen;
    return chosen.isValid();
}

void Z_ScreenErrorHandler::AddLine(Kind kind, const QString &text) {
    if (kind != Kind::Error || text.isEmpty()) return;
    // Errors may be reported from several threads at once.
    const std::lock_guard lock{mutex_};
    errors_ << text;
    // What follows at once comes into the same window.
    if (errors_.size() == 1)
        QMetaObject::invokeMethod(
            &events_, [this] { Show(); }, Qt::QueuedConnection);
}

void Z_ScreenErrorHandler::Show() {
    QStringList errors;
    {
        // The lock ends before the window opens. Errors reported while it is open can then be
        // added, and as the list is empty again, the first of them queues the next window.
        const std::lock_guard lock{mutex_};
        errors.swap(errors_);
    }
    errors.removeDuplicates();
    Z_MessageBox{errors.join(u"\n"_s), ZGetText(u"ZST_FEHLER"_s), Z_MessageBox::Failure, Z_MessageBox::Ok}.RunModal();
}
