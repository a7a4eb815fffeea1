// The developer's screen that runs a construction service by hand and keeps its request and its answer as an XML file.
#pragma once

#include "Sarvelin/service/Konstruktionsservices.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/screen/Screen.h"

class Z_Pac_View_DebugKonstruktionsService : public ScreenView<Z_Pac_Model_Sarvelin> {
public:
    explicit Z_Pac_View_DebugKonstruktionsService(Model &model);
    void InitWidgets() override;
    void RegisterEvents() override;
    void ModelToView() override;

    const Konstruktionsservice &GetService() const;
    // The entered text of an argument.
    QString GetText(Eingabe eingabe) const;
    int GetMaterialbezug() const;

private:
    // Each field is filled anew when one before it has changed. It counts when the service needs it and what it depends on is
    // known.
    void ShowObjekte();
    void ShowKomponenten();
    void ShowProfile();
    void ShowAusfuehrungen();
    bool Needs(Eingabe eingabe) const;
    void Enable(Eingabe eingabe, bool known) const;
    Z_ComboBox &Get(Eingabe eingabe) const;
};

class Z_Pac_Ctrl_DebugKonstruktionsService : public ScreenCtrl<Z_Uc_Sarvelin, Z_Pac_View_DebugKonstruktionsService> {
public:
    using ScreenCtrl::ScreenCtrl;
    bool ValidateData() override;
    bool OnOK() override;
};

class Z_Pac_DebugKonstruktionsService : public ScreenPac<Z_Pac_Ctrl_DebugKonstruktionsService> {
    using ScreenPac::ScreenPac;
};
