// The dialog that copies an object under a new short name. Whoever opens it says which names are taken and makes the copy.
#pragma once

#include "Sarvelin/frame/ZSarvelin_Users.h"
#include "Sarvelin/screens/Fields.h"
#include "Sarvelin/screens/StammdatenCtrl.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"

// Callers give the first four members in this order and leave the rest to the defaults: a row
// "K1", "Box" starts with an empty new short name and "Box" as its new name.
struct Duplikat {
    QString kurzbezAlt, bezeichnungAlt;
    std::function<bool(const QString &kurzbez)> exists;
    std::function<bool(const QString &kurzbez, const QString &bezeichnung)> create;
    // The default reads bezeichnungAlt, so that member has to stay declared before this one.
    QString kurzbez = {}, bezeichnung = bezeichnungAlt;
};

class Z_Pac_View_RollladenDuplizieren : public EditView<Z_Pac_Model_Sarvelin, Duplikat> {
public:
    // Keeps its own copy, because the fields write into it while the caller's object is const.
    Z_Pac_View_RollladenDuplizieren(Model &model, const Duplikat &duplikat)
        : EditView{model, panel, {.window = "DLG_DUPLICATE_ROLLLADEN"}}, duplikat_{duplikat} {}
    Duplikat &GetObject() override { return duplikat_; }
    // Fields 5 and 6 are read only, so 7 is the first one to type in.
    void InitFocus() override { GetEdit(7)->SetFocus(); }

private:
    static inline const Panel<Duplikat> panel{
        "ROLLLADEN_DUPLICATE",
        {Panels::edit(5, "ROLL_KURZBEZEICHNUNG_ALT", &Duplikat::kurzbezAlt, Panels::readOnly),
         Panels::edit(6, "ROLL_BEZEICHNUNG_ALT", &Duplikat::bezeichnungAlt, Panels::readOnly),
         Panels::edit(7, "ROLL_KURZBEZEICHNUNG_NEU", &Duplikat::kurzbez, Panels::key(20)),
         Panels::edit(8, "ROLL_BEZEICHNUNG_NEU", &Duplikat::bezeichnung, Panels::limit(100), Panels::freeText)}};

    Duplikat duplikat_;
};

class Z_Pac_Ctrl_RollladenDuplizieren : public ScreenCtrl<Z_Uc_Sarvelin, Z_Pac_View_RollladenDuplizieren> {
public:
    using ScreenCtrl::ScreenCtrl;
    // An empty name is refused before exists is asked.
    bool ValidateData() override { return CheckKurzbez(GetPac(), Get().kurzbez, Get().exists, u"ROLL_DUPLICATE"_s); }
    // The result of the caller's create is passed on, so a failed copy isn't reported as done.
    bool OnOK() override { return Get().create(Get().kurzbez, Get().bezeichnung); }

private:
    const Duplikat &Get() const { return GetView().GetObject(); }
};

class Z_Pac_RollladenDuplizieren : public ScreenPac<Z_Pac_Ctrl_RollladenDuplizieren> {
    using ScreenPac::ScreenPac;
};

// True when there is a copy.
inline bool ShowDuplizieren(Z_Pac_Basis &pac, const Duplikat &duplikat) {
    return ShowDialog<Z_Pac_RollladenDuplizieren>(u"ROLL_DUPLIZIEREN"_s, &pac, duplikat);
}
