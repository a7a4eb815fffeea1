#include "host/screen/Z_Dialog.h"

#include "host/base/Z_MessageBox.h"
#include "host/base/Z_Resource.h"
#include "host/screen/StandardDialogs.h"
#include "host/screen/UserInput.h"
#include "host/screen/Z_Pac_Basis.h"
#include "host/screen/Z_UserScript.h"
#include "host/widgets/Z_Choose.h"

#include <QApplication>
#include <QBoxLayout>
#include <QKeyEvent>
#include <QScreen>
#include <QScrollArea>
#include <QScrollBar>

int Z_EntryWindow::exec() {
    setModal(true);
    show();
    ZAwaitFocus(*this);
    // Whoever logs out may have closed it already.
    return isVisible() ? QDialog::exec() : result();
}

void Z_EntryWindow::done(int result) {
    // Once it is closed, what was typed in it does not arrive. A script waits for each window by itself.
    if (!Z_UserScript::Get()) hide(), ZAwaitFocus(*this);
    QDialog::done(result);
}

void Z_EntryWindow::reject() {
    if (HasChanges()) {
        const int answer =
            Z_MessageBox{ZGetText(u"ZST_QST_AENDERUNGEN"_s), windowTitle(), Z_MessageBox::Question, Z_MessageBox::KeepDiscardBack}
                .RunModal();
        if (answer == Z_MessageBox::Yes) return accept();
        if (answer != Z_MessageBox::No) return;
    }
    Discard();
}

bool Z_EntryWindow::CloseAll() {
    const auto top = [] { return dynamic_cast<Z_EntryWindow *>(QApplication::activeModalWidget()); };
    while (auto *const window = top()) {
        // What one has taken over reaches the window below only when the caller has returned.
        if (!window->close() || (window->result() == Accepted && top())) return false;
    }
    return true;
}

Z_Dialog::Z_Dialog(Z_Pac_Basis &pac) : Z_EntryWindow{ZGetTopWindow()}, pac_{pac}, container_{new Z_WidgetContainer} {
    setWindowTitle(ZGetText(pac.GetRunMode().captionKey));
    // Who has opened it with the keyboard sees where he is, before the first Tab.
    setAttribute(Qt::WA_KeyboardFocusChange);
    auto *const layout = new QVBoxLayout{this};
    layout->setSpacing(16);
    layout->addWidget(container_, 1);
    auto *const row = new QHBoxLayout;
    row->addStretch();
    layout->addLayout(row);

    const auto addButton = [&](int id, const QString &key, void (Z_Dialog::*press)()) {
        auto *const button = new Z_PushButton;
        button->setText(ZGetText(key));
        button->setAutoDefault(false);
        container_->Add(id, button);
        row->addWidget(button);
        connect(button, &QPushButton::clicked, this, press);
        return button;
    };
    if (pac.GetRunMode().kind == Z_PacRunMode::Dialog) {
        WatchEditMode(*row);
        addButton(ok, u"ZST_OK"_s, &Z_Dialog::accept)->setDefault(true);
        addButton(cancel, u"ZST_ABBRECHEN"_s, &Z_Dialog::Discard);
    } else {
        addButton(close, u"ZST_SCHLIESSEN"_s, &Z_Dialog::reject)->setDefault(true);
    }
}

void Z_Dialog::FitScreen() {
    constexpr QSize frame{10, 40};
    const QSize room = screen()->availableSize() - frame, needed = minimumSizeHint();
    if (needed.boundedTo(room) == needed) return;
    // Tab would move it by itself, and not far enough.
    struct Area : QScrollArea {
        bool focusNextPrevChild(bool next) override { return QWidget::focusNextPrevChild(next); }
    };
    auto *const area = new Area;
    area->setFrameShape(QFrame::NoFrame);
    area->setFocusPolicy(Qt::NoFocus);
    area->setWidgetResizable(true);
    QWidget *const focused = focusWidget();
    delete layout()->replaceWidget(container_, area);
    area->setWidget(container_);
    if (focused) focused->setFocus();
    const int bar = style()->pixelMetric(QStyle::PM_ScrollBarExtent);
    resize((needed + QSize{bar, bar}).expandedTo(size()).boundedTo(room));
    connect(qApp, &QApplication::focusChanged, area, [area](QWidget *, QWidget *now) {
        // Nothing moves under a pressed mouse.
        if (!area->isAncestorOf(now) || QApplication::mouseButtons()) return;
        // With its caption, buttons and unit, as far as there is room, and as far left as that allows.
        constexpr QMargins around{60, 60, 60, 60};
        QRect place = QRect{now->mapTo(area->widget(), QPoint{}), now->size()} + around;
        place.setSize(place.size().boundedTo(area->viewport()->size()));
        area->horizontalScrollBar()->setValue(0);
        area->ensureVisible(place.center().x(), place.center().y(), place.width() / 2, place.height() / 2);
    });
}

void Z_Dialog::WatchEditMode(QBoxLayout &row) {
    const auto &commands = ZGetActiveCommandManager();
    if (!commands.IsEditMode()) return;
    auto *const ended = new QLabel{ZGetText(u"ZST_EDITMODUS_BEENDET"_s)};
    ended->hide();
    row.insertWidget(0, ended);
    ZGetActiveCommandManager().Follow(this, [ended, &commands] { ended->setVisible(!commands.IsEditMode()); });
}

void Z_Dialog::accept() {
    if (pac_.GetRunMode().kind == Z_PacRunMode::Dialog && ZGuarded([this] { return pac_.Confirm(); })) QDialog::accept();
}

void Z_Dialog::done(int result) {
    pac_.SaveUserSettings();
    // What a dialog without OK has changed is part of the screen that opened it.
    if (pac_.parent_ && pac_.runMode_.kind == Z_PacRunMode::CloseDialog) pac_.parent_->listChanges_ += pac_.listChanges_;
    Z_EntryWindow::done(result);
}

bool Z_Dialog::HasChanges() { return pac_.GetRunMode().kind == Z_PacRunMode::Dialog && pac_.HasChanges(); }

void Z_Dialog::keyPressEvent(QKeyEvent *event) {
    const bool isEnter = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
    auto *const button = dynamic_cast<QPushButton *>(focusWidget());
    const auto *const pick = dynamic_cast<Z_ChooseButton *>(button);
    if (event->key() == Qt::Key_F1) {
        ZGetActiveCommandManager().Emit(Commands::help, &pac_);
    } else if (!isEnter) {
        QDialog::keyPressEvent(event);
    } else if (button && button->isEnabled() && (!pick || (pick->GetText().isEmpty() && !pick->IsReadOnly()))) {
        button->click();
    } else if (pac_.GetRunMode().kind != Z_PacRunMode::Dialog) {
        reject();
    } else {
        // Also in a pick that holds something.
        ZGetActiveCommandManager().Emit(Commands::takeRow);
    }
}
