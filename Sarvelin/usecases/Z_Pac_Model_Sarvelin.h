// What the main window works on: the object selected in its tree, and the manufacturer being edited.
#pragma once

#include "Sarvelin/usecases/EntityModel.h"

#include "Sarvelin/model/Z_Sarvell_Hersteller.h"

class Z_Uc_Sarvelin;

class Z_Pac_Model_Sarvelin : public EntityModel<Z_Uc_Sarvelin, Z_Sarvell_Hersteller> {
public:
    using EntityModel::EntityModel;

    // Kind code and record id of the selected node; the id is that of its manufacturer.
    int GetAuswahlArt() const { return auswahlArt_; }
    void SetAuswahlArt(int art) { auswahlArt_ = art; }
    void SetAuswahlId(Z_ID id) { SetHersteller(id); }
    Z_ID GetHerstellerId() const { return GetHersteller(); }

    // Ordered by short name.
    void FillHerstellerListItems(Z_ListItemList &rows) const;
    void InitLanguages();

    bool Create() override;

private:
    int auswahlArt_ = 0;
};
