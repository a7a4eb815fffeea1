// Pick dialogs: the user takes one row of a list.
//
//     if (const auto row = Choose<Z_Pac_ChooserSysteme>(u"ROLL_CHOOSE_SYSTEM"_s, &pac, KastenSysteme))
//         pick.SetData(row->GetZid());
#pragma once

#include "Sarvelin/frame/ZSarvelin_Users.h"
#include "host/screen/Z_Pac_Basis.h"

class Chooser : public Z_Pac_Basis {
public:
    // Of the row that was selected when OK was pressed; all empty when none was.
    const Z_ListItem &GetSelected() const { return selected_; }
    QString GetSelectedKurzbez() const { return GetSelected().GetColumnText(0); }
    QString GetSelectedBezeichnung() const { return GetSelected().GetColumnText(1); }

protected:
    // What is particular: the model, where the layout of the list is kept, its columns and its rows. They are sorted by the
    // first column unless they have an order of their own.
    Chooser(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Z_Model_Basis &model, const Z_ScreenSettings &settings,
            Z_ScreenList list, bool sorted = true);

private:
    Z_ListItem selected_;
};

// The chosen row, or nothing when the user took none.
template <class Pac> std::optional<Z_ListItem> Choose(const QString &captionKey, Z_Pac_Basis *parent, const auto &...args) {
    Pac chooser{ZSarvelin_Users::GetInstance()->CreateDlgRunMode(captionKey), parent, args...};
    if (!chooser.Start() || !chooser.GetSelected().GetData()) return {};
    return chooser.GetSelected();
}
