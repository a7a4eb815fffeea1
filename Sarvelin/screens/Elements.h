// Lists of sub-objects on a screen, and the dialogs that edit one of them. An EntryCursor of the model holds the list and
// the element being edited, which comes back into the list when OK has been accepted.
//
//     AddList(ElementList<Z_Pac_Kasten>(GetPac(), GetModel().GetElemente(), Befehl::liste2, "ROLL_KASTEN",
//                                       {{"ROLL_BLDR_AUSSENPROFIL", 150, &Z_Kasten::aussenprofil}, ...},
//                                       {.id = 6, .titleKey = ..., .remove = {...}}));
//
// Rows that take more than the element fill themselves: the columns then stand in the list, beside its .fill.
#pragma once

#include "Sarvelin/frame/Befehle.h"
#include "Sarvelin/screens/Z_Pac_RollladenDuplizieren.h"
#include "Sarvelin/usecases/EntryCursor.h"

// Elements that users name themselves. Others only refer to something that has a short name.
template <class T> concept HasKurzbez = requires(T element) { element.kurzbez, element.bezeichnung; };

// A list with a command to duplicate copies its elements under a new short name. The captions of the dialog have the key of
// the element, followed by _ANLEGEN and _BEARBEITEN. The dialog gets the cursor, and what else it needs comes last.
template <class Dialog, class List, class... Args>
Z_ScreenList ElementList(Z_Pac_Basis &pac, EntryCursor<List> &cursor, const Befehl::Liste &befehle, const char *key,
                         Z_ScreenList list, Args... args) {
    const auto edit = [=, &pac, &cursor](const char *action) {
        const bool accepted = ShowDialog<Dialog>(QString::fromLatin1(key) + QString::fromLatin1(action), &pac, cursor, args...);
        if (!accepted) cursor.Discard();
        return accepted;
    };
    list.current = [&cursor] { return cursor.GetLastKey(); };
    list.create = {befehle.neu, [=, &cursor] { return cursor.Create() && edit("_ANLEGEN"); }};
    list.edit.command = befehle.bearbeiten;
    list.edit.run = [=, &cursor](const Z_ListItem &row) {
        return cursor.Select(row.GetData()->GetInt32Data()) && edit("_BEARBEITEN");
    };
    if constexpr (HasKurzbez<typename EntryCursor<List>::Element>)
        list.duplicate.run = [&pac, &cursor](const Z_ListItem &row) {
            auto *const copy = cursor.Duplicate(row.GetData()->GetInt32Data());
            const auto accept = [&](const QString &kurzbez, const QString &bezeichnung) {
                copy->kurzbez = kurzbez;
                copy->bezeichnung = bezeichnung;
                return cursor.Accept();
            };
            const auto exists = [&](const QString &kurzbez) { return !cursor.IsKurzbezUnique(kurzbez); };
            const bool accepted = copy && ShowDuplizieren(pac, {copy->kurzbez, copy->bezeichnung, exists, accept});
            if (!accepted) cursor.Discard();
            return accepted;
        };
    list.remove.command = befehle.loeschen;
    list.remove.run = [&cursor](const Z_ListItemList &rows) {
        for (const Z_ListItem &row : rows) cursor.Delete(row.GetData()->GetInt32Data());
        cursor.Renumber();
    };
    return list;
}

// All about a column, in a line.
template <class Element> struct ElementColumn {
    const char *key;
    int width;
    std::function<Z_ListCell(const Element &)> value;
    const Z_NumberFormat *format = nullptr;
};

// Before these columns stand short name, designation and whether it is active, of elements that have them.
template <class Dialog, class List>
Z_ScreenList ElementList(Z_Pac_Basis &pac, EntryCursor<List> &cursor, const Befehl::Liste &befehle, const char *key,
                         std::vector<ElementColumn<typename EntryCursor<List>::Element>> columns, Z_ScreenList list) {
    using Element = typename EntryCursor<List>::Element;
    if constexpr (HasKurzbez<Element>)
        columns.insert(columns.begin(), {{"ROLL_KURZBEZEICHNUNG", 150, &Element::kurzbez},
                                         {"ROLL_BEZEICHNUNG", 250, &Element::bezeichnung},
                                         {"ZST_AKTIV", 100, JaNein(&Element::aktiv)}});
    for (const auto &column : columns) list.columns.push_back({column.key, column.width, column.format});
    list.fill = [columns, &cursor](Z_ListItemList &rows) {
        for (const auto &element : *cursor.GetListe()) {
            Z_ListItem &row = rows.Add({}, element.nummer);
            for (int i = 0; const auto &column : columns) row.SetColumn(i++, column.value(element));
        }
    };
    return ElementList<Dialog>(pac, cursor, befehle, key, std::move(list));
}

// The controller of the dialog: OK takes the element into its list. A short name must be there and its own.
template <class U, class View, class List> class ElementCtrl : public ScreenCtrl<U, View> {
public:
    using Cursor = EntryCursor<List>;
    ElementCtrl(U &useCase, View &view, Z_Pac_Basis &pac, Cursor &cursor)
        : ScreenCtrl<U, View>{useCase, view, pac}, cursor_{cursor} {}

    bool ValidateData() override {
        if constexpr (HasKurzbez<typename Cursor::Element>) {
            const auto exists = [this](const QString &kurzbez) { return !cursor_.IsKurzbezUnique(kurzbez); };
            return CheckKurzbez(this->GetPac(), cursor_.GetCurrent()->kurzbez, exists, this->GetMessageCaption());
        } else {
            return true;
        }
    }
    bool OnOK() override { return cursor_.Accept(); }

private:
    Cursor &cursor_;
};
