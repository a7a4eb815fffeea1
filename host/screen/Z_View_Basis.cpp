/*
 * Binds a view to its model as an observer and keeps its looks in the user's settings: the place
 * of its dialog and the layouts of its widgets. LoadUserSettings reads the layouts in the order of
 * widgets in which SaveUserSettings wrote them. Both, like InitFocus, go through panel_, which
 * starts as null, so it must be set before they are called.
 */
#include "host/screen/Z_View_Basis.h"

#include "host/base/Z_Archive.h"
#include "host/module/Z_Settings.h"
#include "host/screen/Z_Dialog.h"
#include "host/screen/Z_MainPanel.h"

namespace {
QString Key(const char *key) { return QString::fromLatin1(key); }
} // namespace

// The model is kept by reference and used again in the destructor, so it must outlive the view.
Z_View_Basis::Z_View_Basis(Z_Model_Basis &model) : model_{model} { model.AddObserver(this); }

Z_View_Basis::~Z_View_Basis() { model_.RemoveObserver(this); }

void Z_View_Basis::LoadUserSettings() {
    const auto &settings = ZGetSettings().GetUserSetting();
    const QString section = Key(settings_.section);
    Z_Archive archive;
    if (auto *const dialog = GetDialog(); dialog && *settings_.window) {
        if (!settings.Read(section, Key(settings_.window), archive)) return;
        QRect place;
        archive.Load(place);
        if (!archive.HasFailed()) ZSetVisibleRect(*dialog, place);
    }
    if (!*settings_.lists || !settings.Read(section, GetSizeKey(), archive)) return;
    const int size = archive.LoadInt32();
    // All layouts lie in one entry, which the widgets read in turn. If its size differs from the
    // one noted beside it, say 96 bytes where 120 were noted, none is loaded.
    if (!settings.Read(section, Key(settings_.lists), archive) || archive.GetBufferSize() != size) return;
    for (Z_Widget *const widget : panel_->GetOrder()) widget->LoadLayout(archive);
}

void Z_View_Basis::SaveUserSettings() {
    auto &settings = ZGetSettings().GetUserSetting();
    const QString section = Key(settings_.section);
    if (const auto *const dialog = GetDialog(); dialog && *settings_.window) {
        Z_Archive archive;
        archive.Store(dialog->geometry());
        settings.Write(section, Key(settings_.window), archive);
    }
    if (!*settings_.lists) return;
    Z_Archive layouts, size;
    for (const Z_Widget *const widget : panel_->GetOrder()) widget->StoreLayout(layouts);
    // A panel may lack what others of its kind keep.
    if (layouts.GetBufferSize() == 0) return;
    size.StoreInt32(layouts.GetBufferSize());
    settings.Write(section, GetSizeKey(), size);
    settings.Write(section, Key(settings_.lists), layouts);
}

// A view on a part of a dialog gets null, and so leaves the place of the window alone.
Z_Dialog *Z_View_Basis::GetDialog() const {
    auto *const dialog = dynamic_cast<Z_Dialog *>(panel_->window());
    return dialog && &dialog->GetContainer() == panel_ ? dialog : nullptr;
}

QString Z_View_Basis::GetSizeKey() const {
    return *settings_.listsSize ? Key(settings_.listsSize) : u"SIZEOF_"_s + Key(settings_.lists);
}

void Z_View_Basis::InitFocus() {
    for (Z_Widget *const widget : panel_->GetOrder()) {
        QWidget &qWidget = widget->GetQWidget();
        // A read-only Z_Edit has Qt::ClickFocus and is passed over. A widget with a proxy hands
        // the focus on to it.
        const bool takesInput = qWidget.focusPolicy() & Qt::TabFocus || qWidget.focusProxy();
        const bool holdsOthers = dynamic_cast<Z_TabContainer *>(widget) || dynamic_cast<Z_PushButton *>(widget);
        if (takesInput && !holdsOthers && qWidget.isEnabled()) return widget->SetFocus();
    }
}
