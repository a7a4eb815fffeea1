// The selection tree: every manufacturer with its kinds of data. The selected node decides what the main window shows.
#pragma once

#include "Sarvelin/model/Knotenart.h"
#include "Sarvelin/screens/Datenbefehle.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/screen/Screen.h"

// What a node stands for: its Knotenart, and the manufacturer that it belongs to.
class ZSarvelin_ExpListItemData : public Z_ListItemData {
public:
    ZSarvelin_ExpListItemData(int typ, Z_ID id) : Z_ListItemData{id}, typ_{typ} {}
    int GetTyp() const { return typ_; }
    Z_ID GetID() const { return GetZIDData(); }

protected:
    bool Equals(const Z_ListItemData &other) const override {
        const auto *const node = dynamic_cast<const ZSarvelin_ExpListItemData *>(&other);
        return node && node->typ_ == typ_ && node->GetID() == GetID();
    }

private:
    int typ_;
};

class Z_Pac_View_Sarvelin_Auswahlbaum : public ScreenView<Z_Pac_Model_Sarvelin> {
public:
    explicit Z_Pac_View_Sarvelin_Auswahlbaum(Model &model);
    void InitWidgets() override;
    void RegisterEvents() override;
    void Update(const IMvcMsg &message) override;
    void LoadUserSettings() override;
    void SaveUserSettings() override;

    ZSarvelin_ExpListItemData GetSelected() const;

    // Whether there was anything of the predecessor when the window opened.
    const bool offersDataOvertake = IsDataOvertakeOffered();

private:
    void Fill();
    void ShowSelected();

    Z_TreeView &GetTree() const { return *GetTreeView(1); }
};

class Z_Pac_Ctrl_Sarvelin_Auswahlbaum : public ScreenCtrl<Z_Uc_Sarvelin, Z_Pac_View_Sarvelin_Auswahlbaum> {
public:
    Z_Pac_Ctrl_Sarvelin_Auswahlbaum(UseCase &useCase, View &view, Z_Pac_Basis &pac);

private:
    // Only for nodes of this kind; for all others the list beside the tree decides.
    void AddNodeCommand(std::vector<int> types, int id, std::function<void()> run);
    // A new one, in its place in the tree.
    void ShowHersteller(Z_ID id);
    // False when another user has deleted it; this one is told.
    bool LoadSelected();
    void DeleteHersteller();
    void DuplicateHersteller();
    void AusfDatenUebernehmen();
};

class Z_Pac_Sarvelin_Auswahlbaum : public ScreenPac<Z_Pac_Ctrl_Sarvelin_Auswahlbaum> {
    using ScreenPac::ScreenPac;
};
