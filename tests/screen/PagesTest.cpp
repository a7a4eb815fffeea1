// A dialog with pages, which edit one object together.
#include "tests/ScriptedUser.h"
#include "tests/screen/ExampleScreen.h"

#include <gtest/gtest.h>

using namespace Example;

namespace {

// The panels stand at namespace scope because the templates below take them by reference as
// template arguments, which needs static storage. Each panel thus makes a view, control and pac
// type of its own.
const Panel<System> namePanel{"PAGE_NAME", {edit(8, "ROLL_KURZBEZEICHNUNG", &System::name, key(20))}};
// Field 27 is limited by 0.01 and 99, so a typed 0 is what the tests use to have this page
// refused.
const Panel<System> measuresPanel{"PAGE_MEASURES",
                                  {edit(25, "ROLL_KASTENKORREKTUR", &System::correction, millimetre()),
                                   edit(27, "ROLL_ABZUGVERSTAERKUNG", &System::deduction,
                                        validator([] { return std::make_unique<Z_NumberValidator>(Millimetres(), 0.01, 99); }))}};

// GetObject hands out the same `edited` for the frame and both pages, so what one page writes is
// what the others read.
template <const Panel<System> &panel> class PageView : public EditView<Model, System> {
public:
    explicit PageView(Model &model) : EditView{model, panel} {}
    System &GetObject() override { return GetModel().edited; }
};

// Shared by the controls of both pages and the frame to record the order of their calls. It
// outlives a test, so the fixture empties it.
QStringList steps;

template <const Panel<System> &panel> class PageCtrl : public ScreenCtrl<ExampleUseCase, PageView<panel>> {
public:
    using ScreenCtrl<ExampleUseCase, PageView<panel>>::ScreenCtrl;
    // Both pages test the one shared name, whichever page shows it. The step is noted before the
    // result is known, so a refusing page is recorded too.
    bool ValidateData() override {
        steps << u"check %1"_s.arg(QString::fromLatin1(panel.GetKey()));
        return !this->GetModel().edited.name.isEmpty();
    }
};

template <const Panel<System> &panel> class PagePac : public ScreenPac<PageCtrl<panel>> {
public:
    using ScreenPac<PageCtrl<panel>>::ScreenPac;
};

const Panel<System> frame{
    "PAGES",
    {edit(3, "ROLL_BEZEICHNUNG", &System::title, readOnly), tabs(5000, {{5100, "ZST_FALZKZALLGEMEIN"}, {5200, "ROLL_MASSE"}})}};

class FrameCtrl : public ScreenCtrl<ExampleUseCase, PageView<frame>> {
public:
    using ScreenCtrl::ScreenCtrl;
    // Notes when the dialog itself is stored, which lets a test see that the page checks came
    // first, or that a refusal kept it from being reached.
    bool OnOK() override {
        steps << u"store"_s;
        return true;
    }
};

class FramePac : public ScreenPac<FrameCtrl> {
public:
    using ScreenPac::ScreenPac;

private:
    void InitSubPacs() override {
        // The ids have to be those given to `tabs` in the frame: 5100 is page 1 and 5200 is page
        // 2.
        AddSubPac<PagePac<namePanel>>(5100, Z_PacRunAsDlgSubPac{});
        AddSubPac<PagePac<measuresPanel>>(5200, Z_PacRunAsDlgSubPac{});
    }
};

class Pages : public testing::Test {
protected:
    Pages() {
        // The use case is registered before it is asked for its model. That model is shared, so
        // `edited` is set back to the first system of a fresh Model, named K200.
        ZGetUcServer().RegisterUseCase<ExampleUseCase>(nullptr);
        model = UseCase<ExampleUseCase>()->GetModel();
        model->edited = Model{}.systems[0];
        steps.clear();
    }
    bool Run(const Z_PacRunMode &mode = Z_PacRunAsDlg{u"ROLL_KASTENSYSTEM_BEARBEITEN"_s}) {
        return FramePac{mode, nullptr}.Start();
    }

    Model *model;
    ScriptedUser user;
};

// The second page is not opened here, yet its check has to run as well, and both checks come
// before the dialog stores.
TEST_F(Pages, OkTakesThePagesAndThenTheDialog) {
    user.Does([](Window dialog) {
        EXPECT_TRUE(dialog.Panel(5100).Get<Z_Edit>(8).HasFocus());
        dialog.Panel(5100).Type(8, u"NEW"_s);
        dialog.Press(Z_Dialog::ok);
    });
    EXPECT_TRUE(Run());
    EXPECT_EQ(model->edited.name, u"NEW"_s);
    EXPECT_EQ(steps, (QStringList{u"check PAGE_NAME"_s, u"check PAGE_MEASURES"_s, u"store"_s}));
}

TEST_F(Pages, LeavingAPageWritesItAndARefusalShowsThePage) {
    user.Does([&](Window dialog) {
        auto &tabs = dialog.Get<Z_TabContainer>(5000);
        dialog.Panel(5100).Type(8, u"X"_s);
        // The key moves from page 1 to page 2, and X must be in the model by then, before Ok is
        // pressed.
        QTest::keyClick(tabs.tabBar(), Qt::Key_Right);
        EXPECT_EQ(tabs.GetCurrentPage(), 2);
        EXPECT_EQ(model->edited.name, u"X"_s);
        dialog.Panel(5200).Type(27, u"0"_s);
        // Page 1 is put in front again, so that Ok has to find the 0 on the hidden page 2, bring
        // that page forward and put the focus into field 27.
        tabs.SetCurrentPage(1);
        dialog.Press(Z_Dialog::ok);
        EXPECT_EQ(tabs.GetCurrentPage(), 2);
        EXPECT_TRUE(dialog.Panel(5200).Get<Z_Edit>(27).HasFocus());
    });
    EXPECT_FALSE(Run());
    EXPECT_EQ(user.GetMessages(), QStringList{ZGetText(u"ZST_MSG_EINGABE_UNVOLLSTAENDIG"_s)});
    EXPECT_FALSE(steps.contains(u"store"_s));
}

TEST_F(Pages, WhatIsSaidOfAFieldIsSaidWhileItIsSeen) {
    class Reader : public Z_UserScript {
    public:
        explicit Reader(const Z_Edit &field) : field_{field} {}
        // Called when a message asks for its answer: it notes whether the field can be seen at
        // that moment and gives back an invalid QVariant.
        QVariant Answer(const QString &, const QString &) override { return wasVisible = field_.isVisible(), QVariant{}; }
        bool Use(QDialog &) override { return false; }
        bool wasVisible = false;

    private:
        const Z_Edit &field_;
    };
    user.Does([&](Window dialog) {
        dialog.Panel(5200).Get<Z_Edit>(27).setText(u"0"_s);
        Reader reader{dialog.Panel(5200).Get<Z_Edit>(27)};
        Z_UserScript::Install(&reader);
        dialog.Press(Z_Dialog::ok);
        // The script is installed by its address and `reader` ends with this lambda, so `user` has
        // to be put back before that.
        Z_UserScript::Install(&user);
        EXPECT_TRUE(reader.wasVisible);
    });
    EXPECT_FALSE(Run());
}

TEST_F(Pages, EscapeAsksForTheChangesOfEveryPage) {
    user.Does([&](Window dialog) {
        dialog.Panel(5100).Type(8, u"X"_s);
        user.Answers(Z_MessageBox::No);
        dialog.Key(Qt::Key_Escape);
    });
    EXPECT_FALSE(Run());
    EXPECT_EQ(user.GetMessages().size(), 1);
}

TEST_F(Pages, AReadOnlyDialogLocksItsPages) {
    user.Does([&](Window dialog) {
        EXPECT_TRUE(dialog.Panel(5100).Get<Z_Edit>(8).isReadOnly());
        // SetText changes the field from code, past the lock against typing. Moving to page 2 must
        // still not write X, so the model keeps K200.
        dialog.Panel(5100).Get<Z_Edit>(8).SetText(u"X"_s);
        QTest::keyClick(dialog.Get<Z_TabContainer>(5000).tabBar(), Qt::Key_Right);
        EXPECT_EQ(dialog.Get<Z_TabContainer>(5000).GetCurrentPage(), 2);
    });
    Run(Z_PacRunAsReadOnlyDlg{u"ROLL_KASTENSYSTEM_BEARBEITEN"_s});
    EXPECT_EQ(model->edited.name, u"K200"_s);
}

} // namespace
