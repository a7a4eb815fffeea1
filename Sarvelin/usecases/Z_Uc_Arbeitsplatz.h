// Workplaces, for the labour times of a profile. The client-data module keeps them.
#pragma once

#include "host/base/Z_ListItem.h"
#include "host/module/Z_Model_Basis.h"
#include "host/module/Z_UcServer.h"

// The workplace that the user has picked: its number and its name.
class Z_Pac_Model_Arbeitsplatz : public Z_Model_Basis {
public:
    const QString &GetPlatznummer() const { return platznummer_; }
    void SetPlatznummer(const QString &platznummer) { platznummer_ = platznummer; }
    const QString &GetBezeichnung() const { return bezeichnung_; }
    void SetBezeichnung(const QString &bezeichnung) { bezeichnung_ = bezeichnung; }

    void FillArbeitsplatzItems(Z_ListItemList &rows) const;

private:
    QString platznummer_, bezeichnung_;
};

class Z_Uc_Arbeitsplatz : public Z_Uc_Basis {
public:
    using Z_Uc_Basis::Z_Uc_Basis;

    Z_Pac_Model_Arbeitsplatz *GetModel() { return &model_; }

    // Number and name of each, as the neighbour orders them; none when it does not answer.
    static void FillArbeitsplatzItems(Z_ListItemList &rows);

private:
    Z_Pac_Model_Arbeitsplatz model_;
};
