// The master lists: a family describes what is its own, and has a list screen.
//
//     class Z_Pac_ListeRabattgruppen : public StammlistePac<Z_Uc_Rabattgruppen> {
//     public:
//         Z_Pac_ListeRabattgruppen(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
//             : StammlistePac{runMode, parent, {
//                   .titel = "ROLL_RABATTGRUPPEN",
//                   .message = "M4",
//                   .layout = {.lists = "LISTE_RABATTGRUPPEN"},
//                   .columns = {{"ROLL_KURZBEZEICHNUNG", 150}, {"ROLL_BEZEICHNUNG", 250}, {"ROLL_WERT", 100, &percent}},
//                   .fill = [](auto &model, auto &rows) { model.FillRabattgruppeItems(rows); },
//                   .create = Opens<Z_Pac_RabattgruppeEdit>("ROLL_RABATTGRUPPE_ANLEGEN"),
//                   .edit = Opens<Z_Pac_RabattgruppeEdit>("ROLL_RABATTGRUPPE_BEARBEITEN"),
//                   .question = "ROLL_QST_DELETE_RABATTGRUPPEN",
//                   .menu = {Befehl::neu, Befehl::bearbeiten, Befehl::loeschen, 0, Commands::print}}} {}
//     };
#pragma once

#include "Sarvelin/screens/Fields.h"
#include "Sarvelin/screens/Z_Pac_RollladenDuplizieren.h"

template <class Model> struct Stammliste {
    // Shows the record that the model edits; true when it was stored.
    using Dialog = std::function<bool(Z_Pac_Basis &list)>;

    // Text key of what is listed. When it is one of several kinds the model tells it.
    const char *titel = "";
    std::function<const char *(const Model &)> titelOf = {};
    // Fills the list.
    const char *message = "";
    Z_ScreenSettings layout = {};
    std::vector<Z_ScreenList::Column> columns = {{"ROLL_KURZBEZEICHNUNG", 150}, {"ROLL_BEZEICHNUNG", 250}, {"ZST_AKTIV", 100}};
    QStringList pictures = {};
    std::function<void(const Model &, Z_ListItemList &rows)> fill;
    Dialog create, edit;
    // Before records are deleted.
    const char *question = "";
    // Its caption, where that isn't the title.
    const char *questionTitel = "";
    // What else goes with the records, in a sentence.
    std::function<QString(const Z_ListItemList &rows)> folgen = {};
    bool duplicates = false;
    // What else can be done with the selected rows.
    std::vector<Z_ScreenList::Other> others = {};
    // The context menu, with 0 for a line.
    std::vector<int> menu;
};

// Opens a dialog with this key of its caption; outside the edit mode it is there to look at only.
template <class Pac> auto Opens(const char *captionKey) {
    return [captionKey](Z_Pac_Basis &list) { return ShowDialog<Pac>(QString::fromLatin1(captionKey), &list); };
}

namespace StammlisteFeld {
inline constexpr int inhalt = 4, liste = 5;
}

inline const PanelTable &GetStammlistePanel(bool duplicates) {
    using namespace Panels;
    constexpr auto key = "ROLLLADEN_LISTE_ALLGEMEIN";
    static const PanelTable without{key,
                                    {label(StammlisteFeld::inhalt), list(StammlisteFeld::liste, Befehl::hauptliste, {3, 1, 2})}};
    static const PanelTable with{
        key,
        {label(StammlisteFeld::inhalt), list(StammlisteFeld::liste, Befehl::hauptliste, {3, 1, 2}, {{7, Befehl::duplizieren}})}};
    return duplicates ? with : without;
}

template <class Model> class StammlisteView : public ScreenView<Model> {
public:
    StammlisteView(Model &model, const Stammliste<Model> &liste)
        : ScreenView<Model>{model, GetStammlistePanel(liste.duplicates), liste.layout} {}
};

template <class U> class StammlisteCtrl : public ScreenCtrl<U, StammlisteView<ModelOf<U>>> {
    using Model = ModelOf<U>;
    using Base = ScreenCtrl<U, StammlisteView<Model>>;

public:
    StammlisteCtrl(U &useCase, StammlisteView<Model> &view, Z_Pac_Basis &pac, const Stammliste<Model> &liste)
        : Base{useCase, view, pac}, liste_{liste}, screenList_{&this->AddList({.id = StammlisteFeld::liste})} {
        Z_ScreenList &list = *screenList_;
        list.columns = liste.columns;
        list.pictures = liste.pictures;
        list.fill = [this](Z_ListItemList &rows) { Fill(rows); };
        list.message = QString::fromLatin1(liste.message);
        list.sorted = list.editMode = true;
        list.current = [this] { return this->GetModel().GetObject().GetZid(); };
        list.create = {Befehl::neu, [this] {
                           this->GetModel().New();
                           return liste_.create(this->GetPac());
                       }};
        // Without the record the list shows what is left.
        list.edit = {Befehl::bearbeiten, [this](const Z_ListItem &row) { return !Load(row) || liste_.edit(this->GetPac()); }};
        // Entries of the variant tables have no short name.
        if constexpr (requires(typename U::Object object) { object.SetKurzbez({}); })
            if (liste.duplicates)
                list.duplicate = {Befehl::duplizieren, [this](const Z_ListItem &row) { return !Load(row) || Duplicate(row); }};
        list.remove = {Befehl::loeschen, liste.question,
                       [this](const Z_ListItemList &rows) { this->GetModel().Delete(rows.GetZids()); },
                       QString::fromLatin1(liste.questionTitel), liste.folgen};
        list.others = liste.others;
        list.menu = liste.menu;
    }

private:
    void Fill(Z_ListItemList &rows) {
        const Model &model = this->GetModel();
        screenList_->titleKey = QString::fromLatin1(liste_.titelOf ? liste_.titelOf(model) : liste_.titel);
        const QString inhalt = ZGetText(u"ROLL_INHALT_VON"_s) + u' ' + ZGetText(screenList_->titleKey);
        this->GetView().GetLabel(StammlisteFeld::inhalt)->SetText(inhalt);
        liste_.fill(model, rows);
    }

    // False when another user has deleted it; this one is told.
    bool Load(const Z_ListItem &row) {
        const bool isThere = this->GetModel().Load(row.GetZid());
        if (!isThere) ZRefuse(u"ROLL_MSG_NICHT_MEHR_DA"_s, screenList_->titleKey);
        return isThere;
    }

    bool Duplicate(const Z_ListItem &row) {
        Model &model = this->GetModel();
        // The copy is a new record: all others have their short names.
        model.New();
        const auto create = [&](const QString &kurzbez, const QString &bezeichnung) {
            Z_ID id;
            return UseCase<Z_Uc_Sarvelin>()->template Duplicate<typename U::Object>(row.GetZid(), kurzbez, bezeichnung, id) &&
                   model.Load(id);
        };
        const auto exists = [&](const QString &kurzbez) { return model.ExistsKurzbez(kurzbez); };
        return ShowDuplizieren(this->GetPac(), {row.GetColumnText(0), row.GetColumnText(1), exists, create});
    }

    const Stammliste<Model> liste_;
    Z_ScreenList *const screenList_;
};

template <class U> class StammlistePac : public ScreenPac<StammlisteCtrl<U>> {
public:
    StammlistePac(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, const Stammliste<ModelOf<U>> &liste)
        : ScreenPac<StammlisteCtrl<U>>{runMode, parent, liste} {}
};
