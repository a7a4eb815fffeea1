/*
 * Turns keys into texts and passes boxes to the screen that has been set, whose answer RunModal
 * returns.
 */
#include "host/base/Z_MessageBox.h"

#include "host/base/Z_Resource.h"

namespace {
Z_MessageScreen shown;
} // namespace

void ZSetMessageScreen(Z_MessageScreen screen) { shown = std::move(screen); }

// Without a screen nobody waits: the answer is cancelled at once.
int Z_MessageBox::RunModal() const { return shown.ask ? shown.ask(*this) : int(Cancelled); }

bool ZAsk(const QString &textKey, const QString &captionKey, const QString &subject) {
    const QString text = subject.isEmpty() ? ZGetText(textKey) : ZGetText(textKey) + u"\n\n"_s + subject;
    // Compared with Yes alone, so that cancelled, and with it a missing screen, counts as no.
    return Z_MessageBox{text, ZGetText(captionKey), Z_MessageBox::Question, Z_MessageBox::YesNo}.RunModal() == Z_MessageBox::Yes;
}

void ZNotify(const QString &text, const QString &captionKey) {
    Z_MessageBox{text, ZGetText(captionKey), Z_MessageBox::Notice, Z_MessageBox::Ok}.RunModal();
}

void ZRefuse(const QString &textKey, const QString &captionKey) { ZNotify(ZGetText(textKey), captionKey); }

void Z_DetailMessageBox::RunModal() const {
    // Without a screen the report is dropped, as there is no answer to give.
    if (shown.showText) shown.showText(title_, report_.ToHtml());
}
