// Screens that are a panel and what stands on it: one description makes view, controller and agent.
//
//     // A record: OK stores it.
//     class Z_Pac_RabattgruppeEdit : public StammdatenDialog<Z_Uc_Rabattgruppen> {
//     public:
//         Z_Pac_RabattgruppeEdit(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
//             : StammdatenDialog{runMode, parent, {.panel = panel, .settings = {.window = "DLG_EDIT_RABATTGRUPPE"}}} {}
//     };
//
//     // An element of a list, as ElementList opens it: OK takes it into the list.
//     class Z_Pac_BedienArtikel : public ElementDialog<Z_Uc_BedienSystem, Z_BedienArtikelListe> {
//     public:
//         Z_Pac_BedienArtikel(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor)
//             : ElementDialog{runMode, parent, cursor, {.panel = panel, .settings = {.window = "ROLLLADEN_BEDIENARTIKEL"}}} {}
//     };
//
//     // A page of lists.
//     class Z_Pac_ListeProfilZusatzprofile : public ListenSeite<Z_Uc_Profile> { ... };
//
// A dialog with a state of its own has classes of its own (Screen.h).
#pragma once

#include "Sarvelin/screens/Elements.h"
#include "Sarvelin/screens/Fields.h"

template <class U, class T> class DialogView;

// Makes lists for a screen's controller.
template <class U> using Listen = std::function<std::vector<Z_ScreenList>(ModelOf<U> &model, Z_Pac_Basis &pac)>;

// What is wrong with the entries: its text key, or nothing, and the field.
struct Fehler {
    Fehler(const char *key, int id = 0) : textKey{QString::fromLatin1(key)}, field{id} {}
    QString textKey;
    int field;
};

// What is particular to a dialog that edits an object of class T.
template <class U, class T> struct Dialog {
    using View = DialogView<U, T>;

    const Panel<T> &panel;
    Z_ScreenSettings settings = {};
    // Before values come: what its widgets do, and rows that only the model knows.
    std::function<void(View &view)> prepare = {};
    // What no line of the panel shows or takes. They come after the lines.
    std::function<void(View &view)> show = {}, take = {};
    Listen<U> lists = {};
    std::function<Fehler(View &view)> fault = {};
    // The caption under which it is said, where that isn't the dialog's.
    const char *messageCaption = "";
};

template <class U, class T> class DialogView : public EditView<ModelOf<U>, T> {
    using Base = EditView<ModelOf<U>, T>;
    using Model = ModelOf<U>;

public:
    // The record that the model edits, or the element of a cursor.
    DialogView(Model &model, const Dialog<U, T> &dialog) : DialogView{model, dialog, model.GetObject()} {}
    template <class List>
    DialogView(Model &model, const Dialog<U, T> &dialog, EntryCursor<List> &cursor)
        : DialogView{model, dialog, *cursor.GetCurrent()} {}

    T &GetObject() override { return object_; }
    void RegisterEvents() override {
        if (prepare_) prepare_(*this);
    }
    void ModelToView() override {
        Base::ModelToView();
        if (show_) show_(*this);
    }
    bool ViewToModel() override {
        const bool taken = Base::ViewToModel();
        if (taken && take_) take_(*this);
        return taken;
    }

private:
    DialogView(Model &model, const Dialog<U, T> &dialog, T &object)
        : Base{model, dialog.panel, dialog.settings},
          object_{object},
          prepare_{dialog.prepare},
          show_{dialog.show},
          take_{dialog.take} {}

    T &object_;
    const std::function<void(DialogView &)> prepare_, show_, take_;
};

// Adds the description to the controller of records or elements.
template <class Base> class DialogCtrl : public Base {
public:
    using View = typename Base::View;

    template <class T, class... Cursor>
    DialogCtrl(typename Base::UseCase &useCase, View &view, Z_Pac_Basis &pac, const Dialog<typename Base::UseCase, T> &dialog,
               Cursor &...cursor)
        : Base{useCase, view, pac, cursor...}, fault_{dialog.fault} {
        this->SetMessageCaption(dialog.messageCaption);
        if (!dialog.lists) return;
        for (Z_ScreenList &list : dialog.lists(view.GetModel(), pac)) this->AddList(std::move(list));
    }
    bool ValidateData() override {
        if (!Base::ValidateData()) return false;
        const Fehler fault = fault_ ? fault_(this->GetView()) : Fehler{""};
        return fault.textKey.isEmpty() || this->Refuse(fault.textKey, fault.field);
    }

private:
    const std::function<Fehler(View &)> fault_;
};

template <class U> class StammdatenDialog : public ScreenPac<DialogCtrl<StammdatenCtrl<U, DialogView<U, typename U::Object>>>> {
public:
    StammdatenDialog(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, const Dialog<U, typename U::Object> &dialog)
        : StammdatenDialog::ScreenPac{runMode, parent, dialog} {}
};

template <class U, class List>
class ElementDialog : public ScreenPac<DialogCtrl<ElementCtrl<U, DialogView<U, typename EntryCursor<List>::Element>, List>>> {
public:
    using Cursor = EntryCursor<List>;
    ElementDialog(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Cursor &cursor,
                  const Dialog<U, typename Cursor::Element> &dialog)
        : ElementDialog::ScreenPac{runMode, parent, dialog, cursor} {}
};

// A screen of lists alone.
template <class U> struct Seite {
    const PanelTable &panel;
    Z_ScreenSettings settings = {};
    Listen<U> lists;
};

template <class U> class SeitenView : public ScreenView<ModelOf<U>> {
public:
    SeitenView(ModelOf<U> &model, const Seite<U> &seite) : ScreenView<ModelOf<U>>{model, seite.panel, seite.settings} {}
};

template <class U> class SeitenCtrl : public ScreenCtrl<U, SeitenView<U>> {
public:
    SeitenCtrl(U &useCase, SeitenView<U> &view, Z_Pac_Basis &pac, const Seite<U> &seite)
        : ScreenCtrl<U, SeitenView<U>>{useCase, view, pac} {
        for (Z_ScreenList &list : seite.lists(view.GetModel(), pac)) this->AddList(std::move(list));
    }
};

template <class U> class ListenSeite : public ScreenPac<SeitenCtrl<U>> {
public:
    ListenSeite(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, const Seite<U> &seite)
        : ListenSeite::ScreenPac{runMode, parent, seite} {}
};
