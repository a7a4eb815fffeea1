// A complete small family of screens: a list of box systems, the dialog of one system with ten fields and the list of
// its boxes, and the dialog of a box. It shows how screens are written, and the tests work with it.
#pragma once

#include "host/screen/Screen.h"

namespace Example {

using namespace Panels;

// A box carries its own position: number equals its index in System::boxes. A number equal to the
// size of that vector marks a box that is not in it yet.
struct Box {
    int number = 0;
    QString name, title;
    double height = 0.0, depth = 0.0;
};

// The id decides on storing whether an entry of Model::systems is replaced or a new one is
// appended. The boxes belong to the system by value, so copying a system copies them too.
struct System {
    Z_ID id;
    QString name, title, group;
    int active = 1, material = 0;
    double correction = 0.0, deduction = 0.0;
    Z_ID cover;
    Z_MultiLanguageText printText;
    std::vector<Box> boxes;
};

// systems holds the stored state, while edited and box are working copies the dialogs write into.
// A cancelled dialog leaves its changes in the working copy, and the next edit overwrites them.
class Model : public Z_Model_Basis {
public:
    std::vector<System> systems;
    System edited;
    Box box;
    // Setting this to false makes SystemCtrl::OnOK refuse before it touches systems.
    bool canStore = true;

    // Starts with three systems with the ids 1 to 3. Each has two boxes numbered 0 and 1, matching
    // their places in the vector.
    Model() {
        for (const auto &[id, name, title] : {std::tuple{1, "K200", "Aufsatzkasten 200"},
                                              {2, "K165", "Aufsatzkasten 165"},
                                              {3, "V137", "Vorbaukasten 137 mit Blende"}}) {
            System system{.id = Z_ID{id}, .name = QString::fromLatin1(name), .title = QString::fromLatin1(title)};
            system.correction = 12.3456;
            system.boxes = {{0, u"A"_s, u"Kasten mit Revision unten"_s, 200, 240},
                            {1, u"B"_s, u"Kasten mit Revision innen"_s, 200, 260}};
            systems.push_back(system);
        }
    }
};

class ExampleUseCase : public Z_Uc_Basis {
public:
    using Z_Uc_Basis::Z_Uc_Basis;
    // The use case owns the model, so the pointer is valid only as long as the use case lives.
    Model *GetModel() { return &model_; }

private:
    Model model_;
};

// The format is a function-local static because list columns keep its address (&Millimetres()),
// which therefore has to stay valid after the call.
inline const Z_NumberFormat &Millimetres() {
    static const Z_NumberFormat format{u"mm"_s, 2};
    return format;
}
// Passes on a factory rather than a finished validator, so every call of the lambda yields a new
// object with an owner of its own.
inline auto millimetre() {
    return validator([] { return std::make_unique<Z_NumberValidator>(Millimetres()); });
}

// ---- A box

inline const Panel<Box> boxPanel{"EXAMPLE_BOX",
                                 {edit(1, "ROLL_KURZBEZEICHNUNG", &Box::name, key(20)),
                                  edit(2, "ROLL_BEZEICHNUNG", &Box::title, limit(100)),
                                  edit(3, "ROLL_KASTENHOEHE", &Box::height, millimetre(), sketch("ROLL_KASTENPROFIL_BREITE")),
                                  edit(4, "ROLL_KASTENTIEFE", &Box::depth, millimetre(), sketch("ROLL_KASTENPROFIL_STAERKE"))}};

class BoxView : public EditView<Model, Box> {
public:
    explicit BoxView(Model &model) : EditView{model, boxPanel, {.window = "EXAMPLE_BOX"}} {}
    // Binds the fields to the working copy. The box in the system's list changes only when
    // SystemCtrl::EditBox copies it back.
    Box &GetObject() override { return GetModel().box; }
};

class BoxCtrl : public ScreenCtrl<ExampleUseCase, BoxView> {
public:
    using ScreenCtrl::ScreenCtrl;
    // Refuse runs only for an empty name, and its result then becomes the result of the
    // validation.
    bool ValidateData() override { return !GetModel().box.name.isEmpty() || Refuse(u"ROLL_MSG_KURZBEZEICHNUNG_EMPTY"_s); }
};

class BoxPac : public ScreenPac<BoxCtrl> {
public:
    using ScreenPac::ScreenPac;
};

// ---- A system with its boxes

inline void Materials(Z_ListItemList &rows) {
    // The count is taken before Add runs, so an empty list receives the rows with the data 0, 1
    // and 2. System::material holds such a value, and its default 0 means the first row.
    for (const char *const key : {"ROLL_MATERIALBEZUG_ROLLLADEN", "ROLL_MATERIALBEZUG_ALUPLUS", "ROLL_MATERIALBEZUG_KUNST"})
        rows.Add({ZGetText(key)}, rows.Anzahl());
}

// clang-format off
inline const Panel<System> systemPanel{
    "EXAMPLE_SYSTEM",
    {group("ROLL_ALLGEMEIN"),
     edit(8, "ROLL_KURZBEZEICHNUNG", &System::name, key(20)),
     edit(10, "ROLL_BEZEICHNUNG", &System::title, limit(100)),
     check(14, "ZST_AKTIV", &System::active),
     combo(12, "ROLL_MATERIALBEZUG", &System::material, rows(Materials)),
     pick(31, "ZST_PROFILGRUPPE", &System::group),
     group("ROLL_MASSE"),
     edit(25, "ROLL_KASTENKORREKTUR", &System::correction, millimetre()),
     edit(27, "ROLL_ABZUGVERSTAERKUNG", &System::deduction, millimetre()),
     pick(33, "ROLL_BLDR_AUSSENPROFIL", &System::cover),
     text(16, &System::printText),
     list(6, {{3, 1873}, {4, 1874}, {5, 1875}})}};
// clang-format on

class SystemView : public EditView<Model, System> {
public:
    explicit SystemView(Model &model)
        : EditView{model, systemPanel, {.window = "EXAMPLE_SYSTEM", .lists = "EXAMPLE_SYSTEM_LISTS"}} {}
    // All fields work on Model::edited, never on the entry in systems, so nothing is stored before
    // OnOK.
    System &GetObject() override { return GetModel().edited; }
    void InitWidgets() override {
        // The button holds only an id and gets its caption from this function: Z_ID{7} is shown as
        // "Blende 7".
        GetChooseButton(33)->SetNames([](Z_ID id) { return u"Blende %1"_s.arg(id.ToInt64()); });
    }
    void RegisterEvents() override {
        // A profile group belongs to the material chosen before, so selecting a material empties
        // button 31. The two pick handlers below set fixed values instead of asking the user.
        GetComboBox(12)->OnSelected([this] { GetChooseButton(31)->SetText({}); });
        GetChooseButton(31)->OnPicked([this] { GetChooseButton(31)->SetText(u"PG 40"_s); });
        GetChooseButton(33)->OnPicked([this] { GetChooseButton(33)->SetData(Z_ID{7}); });
    }
};

class SystemCtrl : public ScreenCtrl<ExampleUseCase, SystemView> {
public:
    // Ties list 6 of systemPanel to the boxes of the edited system. The command numbers 1873 to
    // 1875 have to agree with those in the panel table, and the callbacks capture this, so they
    // must not outlive the controller.
    SystemCtrl(ExampleUseCase &useCase, SystemView &view, Z_Pac_Basis &pac) : ScreenCtrl{useCase, view, pac} {
        AddList({.id = 6,
                 .columns = {{"ROLL_KURZBEZEICHNUNG", 150}, {"ROLL_BEZEICHNUNG", 250}, {"ROLL_KASTENHOEHE", 100, &Millimetres()}},
                 .fill =
                     [this](Z_ListItemList &rows) {
                         // The box number goes along as the data of the row. Editing and removing
                         // find the box through it and not through the place of the row on the
                         // screen.
                         for (const Box &box : Boxes()) rows.Add({box.name, box.title, box.height}, box.number);
                     },
                 .titleKey = u"ROLL_KASTEN"_s,
                 .current = [this] { return GetModel().box.number; },
                 .create = {1873,
                            [this] {
                                // The new box gets the first free index: with two boxes it is
                                // number 2. EditBox recognises by this that it has to append.
                                GetModel().box = {.number = int(Boxes().size())};
                                return EditBox(u"ROLL_KASTEN_ANLEGEN"_s);
                            }},
                 .edit = {1874,
                          [this](const Z_ListItem &row) {
                              // Uses the row data directly as an index, which works because number
                              // and position agree after every change of the vector.
                              GetModel().box = Boxes()[size_t(row.GetData()->GetInt32Data())];
                              return EditBox(u"ROLL_KASTEN_BEARBEITEN"_s);
                          }},
                 .remove = {1875, "ROLL_QST_DELETE_KASTEN", [this](const Z_ListItemList &rows) {
                                // All chosen boxes go first, while the numbers still match the row
                                // data. Renumbering inside this loop would make the remaining rows
                                // point at other boxes.
                                for (const Z_ListItem &row : rows)
                                    std::erase_if(Boxes(), [&](const Box &box) { return *row.GetData() == box.number; });
                                // Closes the gaps so that number equals index again. If 0 and 1
                                // are removed from three boxes, the former number 2 becomes 0.
                                for (size_t i = 0; i < Boxes().size(); ++i) Boxes()[i].number = int(i);
                            }}});
    }
    // Writes the working copy back into the model. Returning false at the start leaves systems as
    // it was.
    bool OnOK() override {
        Model &model = GetModel();
        if (!model.canStore) return false;
        // A known id replaces its entry in place, so the order of the systems is kept; an unknown
        // id is appended.
        const auto stored = std::ranges::find(model.systems, model.edited.id, &System::id);
        if (stored != model.systems.end()) *stored = model.edited;
        else model.systems.push_back(model.edited);
        return true;
    }

private:
    // These are the boxes of the working copy. Changes to them reach Model::systems only when the
    // dialog of the system itself is confirmed.
    std::vector<Box> &Boxes() { return GetModel().edited.boxes; }
    // Expects the box to edit in Model::box, with its number set. Returns false, with the list of
    // boxes unchanged, when the dialog does not end successfully.
    bool EditBox(const QString &captionKey) {
        BoxPac dialog{Z_PacRunAsDlg{captionKey}, &GetPac()};
        if (!dialog.Start()) return false;
        const size_t place = size_t(GetModel().box.number);
        // With two boxes, number 2 equals the size, so an empty box is appended and then
        // overwritten; number 1 overwrites the existing second box.
        if (place == Boxes().size()) Boxes().emplace_back();
        Boxes()[place] = GetModel().box;
        return true;
    }
};

class SystemPac : public ScreenPac<SystemCtrl> {
public:
    using ScreenPac::ScreenPac;
};

// ---- The list of all systems

inline const PanelTable listPanel{"EXAMPLE_LIST", {label(4, "ROLL_KASTENSYSTEME"), list(5, {{3, 1200}, {1, 1202}, {2, 1201}})}};

class ListView : public ScreenView<Model> {
public:
    explicit ListView(Model &model) : ScreenView{model, listPanel, {.lists = "EXAMPLE_LIST"}} {}
};

class ListCtrl : public ScreenCtrl<ExampleUseCase, ListView> {
public:
    // Ties list 5 of listPanel to all systems, under the same command numbers 1200 to 1202 as in
    // the table. The message M11 is the one the tests send to have this list filled.
    ListCtrl(ExampleUseCase &useCase, ListView &view, Z_Pac_Basis &pac) : ScreenCtrl{useCase, view, pac} {
        AddList({.id = 5,
                 .columns = {{"ROLL_KURZBEZEICHNUNG", 150}, {"ROLL_BEZEICHNUNG", 250}, {"ZST_AKTIV", 100}},
                 .fill =
                     [this](Z_ListItemList &rows) {
                         // The id serves as row data, because unlike a box a system does not know
                         // its position.
                         for (const System &system : GetModel().systems)
                             rows.Add({system.name, system.title, ZGetText(system.active == 1 ? u"ZST_JA"_s : u"ZST_NEIN"_s)},
                                      system.id);
                     },
                 .titleKey = u"ROLL_KASTENSYSTEME"_s,
                 .message = u"M11"_s,
                 .sorted = true,
                 .editMode = true,
                 .current = [this] { return GetModel().edited.id; },
                 .create = {1200,
                            [this] {
                                return Edit(u"ROLL_KASTENSYSTEM_ANLEGEN"_s, {.id = Z_ID{qint64(GetModel().systems.size()) + 1}});
                            }},
                 .edit = {1202,
                          [this](const Z_ListItem &row) {
                              return Edit(u"ROLL_KASTENSYSTEM_BEARBEITEN"_s,
                                          *std::ranges::find(GetModel().systems, row.GetZid(), &System::id));
                          }},
                 .remove = {1201, "ROLL_QST_DELETE_SYSTEME", [this](const Z_ListItemList &rows) {
                                // Ids stay the same when others are removed, so the rows can be
                                // worked off one by one without renumbering.
                                for (const Z_ListItem &row : rows)
                                    std::erase_if(GetModel().systems, [&](const System &s) { return s.id == row.GetZid(); });
                            }}});
    }

private:
    // Copies the system into Model::edited before the dialog starts, since SystemView reads from
    // there. The way back is SystemCtrl::OnOK.
    bool Edit(const QString &captionKey, const System &system) {
        GetModel().edited = system;
        const bool editMode = ZGetActiveCommandManager().IsEditMode();
        // Outside edit mode the same dialog opens read-only. Naming Z_PacRunMode in one branch
        // gives the conditional a type the other branch can convert to.
        const Z_PacRunMode mode = editMode ? Z_PacRunMode{Z_PacRunAsDlg{captionKey}} : Z_PacRunAsReadOnlyDlg{captionKey};
        return SystemPac{mode, &GetPac()}.Start();
    }
};

class ListPac : public ScreenPac<ListCtrl> {
public:
    using ScreenPac::ScreenPac;
};

} // namespace Example
