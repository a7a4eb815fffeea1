#include "MainScreen.h"

#include "usecases/Z_Uc_RollladenSystem.h"

namespace {

class RollladenSysteme : public MainScreen {
protected:
    RollladenSysteme() {
        ZGetActiveCommandManager().Emit(1214);
        Select(22, hersteller);
    }
    Window GetList() const { return GetWindow().Panel(4000); }
    // Opens the system's editor; the user's next steps work in it.
    void Edit(const QString &kurzbez) {
        auto &list = GetList().Get<Z_ListView>(5);
        const auto system = UseCase<Z_Uc_RollladenSystem>()->Load(hersteller, kurzbez);
        ASSERT_TRUE(system);
        list.SelectData(system->GetZid());
        GetList().Press(1);
    }
};

TEST_F(RollladenSysteme, Pictures) {
    user.Does([](Window editor) {
        auto &tabs = editor.Get<Z_TabContainer>(5000);
        for (int page = 1; page <= 4; ++page) {
            tabs.SetCurrentPage(page);
            editor.SavePicture(u"Page%1"_s.arg(page));
        }
        tabs.SetCurrentPage(3);
        editor.Panel(5300).Get<Z_ListView>(2).SelectIndex(0);
        editor.Panel(5300).Press(5);
        editor.Panel(5300).Get<Z_ListView>(12).SelectIndex(0);
        editor.Panel(5300).Press(10);
        editor.Panel(5400).Get<Z_ListView>(2).SelectIndex(0);
        editor.Panel(5400).Press(5);
    });
    user.Does([](Window oben) {  oben.Press(8); });
    user.Does([](Window pick) {  pick.Press(Z_Dialog::cancel); });
    user.Does([](Window oben) {  oben.Press(Z_Dialog::ok); });
    user.Does([](Window unten) {  unten.Press(Z_Dialog::ok); });
    user.Does([](Window z) {  z.Press(2); });
    user.Does([](Window pick) {  pick.Press(Z_Dialog::cancel); });
    user.Does([](Window z) {  z.Press(Z_Dialog::ok); });
    Edit(u"VORBAU-ALU"_s);
    user.Does([](Window neu) { neu.SavePicture(u"New"_s); });
    GetList().Press(3);
}

} // namespace
