// How to write a screen.
//
// 1. The panel is a table (Panel.h). 2. The view shows one object on it. 3. The controller says what is wrong with the
// entries, stores them and runs commands. 4. The agent joins the three; whoever needs the screen makes one and starts it:
//
//     class BoxView : public EditView<Model, Box> {
//     public:
//         explicit BoxView(Model &model) : EditView{model, boxPanel, {.window = "EXAMPLE_BOX"}} {}
//         Box &GetObject() override { return GetModel().box; }
//     };
//
//     class BoxCtrl : public ScreenCtrl<ExampleUseCase, BoxView> {
//     public:
//         using ScreenCtrl::ScreenCtrl;
//         bool ValidateData() override { return !GetModel().box.name.isEmpty() || Refuse(u"ROLL_MSG_KURZBEZEICHNUNG_EMPTY"_s); }
//     };
//
//     class BoxPac : public ScreenPac<BoxCtrl> {
//     public:
//         using ScreenPac::ScreenPac;
//     };
//
//     BoxPac dialog{Z_PacRunAsDlg{u"ROLL_KASTEN_ANLEGEN"_s}, &GetPac()};
//     if (dialog.Start()) ...
//
// tests/screen/ExampleScreen.h has them whole, with lists, their commands and events.
//
// What happens by itself: the panel's layout, captions, units, validators and tab order; both ways between object and
// widgets; the list's columns, buttons, context menu, keys, printing and selection; window place and columns by user;
// read-only dialogs; Del in a pick; the picture of the focused field.
//
// Events are the user's: what code selects or fills calls no handler.
//
// Screens on a screen: the panel has places for them (tabs, split), and the agent makes them in InitSubPacs with
// AddSubPac<Z_Pac_X>(place, runMode, ...). Messages of the model reach Update(message) of every open view, and a list
// with that message fills itself.
//
// Tests work in the screens as a user does (tests/ScriptedUser.h); with SCREENSHOTS=folder they save pictures of them.
#pragma once

#include "host/base/Z_MessageBox.h"
#include "host/base/Z_Resource.h"
#include "host/module/Z_UcServer.h"
#include "host/screen/Z_Pac_Basis.h"

// Shows a model on a panel.
template <class M> class ScreenView : public Z_View_Basis {
public:
    using Model = M;

    ScreenView(Model &model, const PanelTable &table, const Z_ScreenSettings &settings = {})
        : Z_View_Basis{model}, model_{model}, table_{table} {
        SetSettings(settings);
    }
    bool LoadPanel(Z_WidgetContainer &panel) override {
        table_.Build(panel);
        return true;
    }
    Model &GetModel() const { return model_; }

private:
    Model &model_;
    const PanelTable &table_;
};

// Edits one object of the model.
template <class M, class T> class EditView : public ScreenView<M> {
public:
    EditView(M &model, const Panel<T> &table, const Z_ScreenSettings &settings = {})
        : ScreenView<M>{model, table, settings}, table_{table} {}

    virtual T &GetObject() = 0;
    void ModelToView() override { table_.Show(GetObject(), this->GetBaseWidget()); }
    bool ViewToModel() override {
        table_.Take(GetObject(), this->GetBaseWidget());
        return true;
    }

private:
    const Panel<T> &table_;
};

template <class U, class V> class ScreenCtrl : public Z_Ctrl_Basis {
public:
    using UseCase = U;
    using View = V;

    ScreenCtrl(UseCase &useCase, View &view, Z_Pac_Basis &pac) : Z_Ctrl_Basis{view, pac}, useCase_{useCase}, view_{view} {}
    UseCase &GetUseCase() const { return useCase_; }
    View &GetView() const { return view_; }
    auto &GetModel() const { return view_.GetModel(); }

private:
    UseCase &useCase_;
    View &view_;
};

template <class U> using ModelOf = std::remove_pointer_t<decltype(std::declval<U &>().GetModel())>;

// Finds its use case by name and makes view and controller. Further arguments go to both, as far as they take them.
template <class Ctrl> class ScreenPac : public Z_Pac_Basis {
public:
    template <class... Args>
    ScreenPac(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Args &&...args) : Z_Pac_Basis{runMode, parent} {
        auto *const useCase = ::UseCase<typename Ctrl::UseCase>();
        if (!useCase) {
            ZGetActiveErrorHandler().AddError(u"%1 is missing."_s.arg(::ClassNameOf<typename Ctrl::UseCase>()));
            return;
        }
        auto view = Make<View>(std::forward_as_tuple(*useCase->GetModel()), args...);
        view_ = view.get();
        auto ctrl = Make<Ctrl>(std::forward_as_tuple(*useCase, *view, static_cast<Z_Pac_Basis &>(*this)), args...);
        SetParts(std::move(view), std::move(ctrl));
    }

    using View = typename Ctrl::View;
    View &GetView() const { return *view_; }

private:
    template <class T, class... Own, class... Args> static std::unique_ptr<T> Make(std::tuple<Own &...> own, Args &...args) {
        return std::apply(
            [&](Own &...parts) {
                if constexpr (std::constructible_from<T, Own &..., Args &...>) return std::make_unique<T>(parts..., args...);
                else return std::make_unique<T>(parts...);
            },
            own);
    }

    View *view_ = nullptr;
};
