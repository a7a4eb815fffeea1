// The main window: the selection tree, and beside it the screen that the selected node stands for.
#pragma once

#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/screen/Screen.h"

// Its panels.
namespace Hauptfenster {
inline constexpr int auswahlbaum = 2000, logo = 3000, rabattgruppen = 3200, ausfuehrungsgruppen = 3300,
                     ausfuehrungspaletten = 3400, ausfuehrungstabellen = 3500, profile = 3600, bediensysteme = 3700,
                     panzersysteme = 3800, kastensysteme = 3900, rollladensysteme = 4000;
}

class Z_Pac_View_Sarvelin : public ScreenView<Z_Pac_Model_Sarvelin> {
public:
    explicit Z_Pac_View_Sarvelin(Model &model);
    bool LoadPanel(Z_WidgetContainer &panel) override;
    void LoadUserSettings() override;
    void SaveUserSettings() override;
    void ShowEditMode();
    // One of those beside the tree; 0 for none.
    static void ShowPanel(int id);
};

class Z_Pac_Ctrl_Sarvelin : public ScreenCtrl<Z_Uc_Sarvelin, Z_Pac_View_Sarvelin> {
public:
    Z_Pac_Ctrl_Sarvelin(UseCase &useCase, View &view, Z_Pac_Basis &pac);
    void DoAfterStart() override;
    bool DoBeforeStop() override;

private:
    void ToggleEditMode();
    // While they are listed they are the selected kind of object.
    void ShowRollladenleisten();
    void ExportXml();
    void ImportXml();
    void OpenHelp();
};

class Z_Pac_Sarvelin : public ScreenPac<Z_Pac_Ctrl_Sarvelin> {
    using ScreenPac::ScreenPac;

    void InitSubPacs() override;
    QString GetPrintSubject() const override;
};
