#include "host/widgets/AltKeys.h"

#include <QAbstractButton>
#include <QMenu>

namespace {

// Marks the first letter that is still free, one that begins a word before all others. Reserved ones are for the words
// that they begin.
QString Mark(const QString &caption, QString &taken, const QString &reserved = {}) {
    qsizetype place = -1;
    for (qsizetype i = 0; i < caption.size(); ++i) {
        if (!caption[i].isLetter() || taken.contains(caption[i], Qt::CaseInsensitive)) continue;
        const bool beginsWord = i == 0 || !caption[i - 1].isLetter();
        if (!beginsWord && reserved.contains(caption[i], Qt::CaseInsensitive)) continue;
        if (place < 0 || beginsWord) place = i;
        if (beginsWord) break;
    }
    if (place < 0 || caption.contains(u'&')) return caption;
    taken += caption[place];
    return QString{caption}.insert(place, u'&');
}

// What only shows something leaves the letters to others.
bool TakesKeys(const QWidget &widget) { return widget.focusPolicy() & Qt::TabFocus || widget.focusProxy(); }

void Give(Z_WidgetContainer &panel, QString &taken) {
    // "Neu" has the same key on every panel.
    QString reserved;
    for (Z_Widget *const widget : panel.GetOrder())
        if (dynamic_cast<Z_PushButton *>(widget)) reserved += widget->GetCaption().left(1);
    for (Z_Widget *const widget : panel.GetOrder()) {
        if (auto *const tabs = dynamic_cast<Z_TabContainer *>(widget))
            for (int i = 0; i < tabs->count(); ++i) tabs->setTabText(i, Mark(tabs->tabText(i), taken));
        else if (const QString caption = widget->GetCaption(); !caption.isEmpty() && TakesKeys(widget->GetQWidget()))
            widget->SetCaption(Mark(caption, taken, reserved));
    }
    // Panels in one place are never seen together.
    std::map<QWidget *, std::vector<Z_WidgetContainer *>> places;
    for (const auto &[id, part] : panel.GetPanels()) places[part->parentWidget()].push_back(part);
    for (const auto &[place, parts] : places) {
        QString all = taken;
        for (Z_WidgetContainer *const part : parts) {
            QString own = taken;
            Give(*part, own);
            all += own.mid(taken.size());
        }
        taken = all;
    }
}

} // namespace

void ZGiveAltKeys(Z_WidgetContainer &panel, QString taken) { Give(panel, taken); }

void ZGiveAltKeys(QMenu &menu) {
    QString taken;
    for (QAction *const entry : menu.actions()) entry->setText(Mark(entry->text(), taken));
}

void ZGiveAltKeys(const QList<QAbstractButton *> &buttons) {
    QString taken;
    for (QAbstractButton *const button : buttons) button->setText(Mark(button->text(), taken));
}
