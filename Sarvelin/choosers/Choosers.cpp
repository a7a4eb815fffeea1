/*
 * Describes each pick dialog by its model, the place of its layout, its columns and a function
 * that fills its rows; the rest is done by Chooser. The models are those of the registered use
 * cases and are shared with the other screens, so a list shows what is current there, such as the
 * chosen manufacturer. The use cases must therefore be registered before a dialog is made.
 */
#include "Sarvelin/choosers/Choosers.h"

#include "Sarvelin/frame/Befehle.h"
#include "Sarvelin/frame/Z_ZSarvelinFormatFactory.h"
#include "Sarvelin/usecases/Z_Uc_PanzerSystem.h"
#include "Sarvelin/usecases/Z_Uc_Profile.h"
#include "Sarvelin/usecases/Z_Uc_Rabattgruppen.h"
#include "Sarvelin/usecases/Z_Uc_RollladenSystem.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"

namespace {

// Neither pointer is checked: the use case must be registered and have its model.
template <class U> auto &ModelOf() { return *UseCase<U>()->GetModel(); }

// Some entries are older than the spelling of their key.
constexpr Z_ScreenSettings Layout(const char *lists, const char *size = "") {
    // The keys are names of stored settings. They have to stay as they are, misspellings included,
    // or a layout that is already stored under them is no longer found.
    return {.section = "SARVEL", .lists = lists, .listsSize = size};
}

// The order matters to callers: Chooser::GetSelectedKurzbez reads column 0 and
// GetSelectedBezeichnung column 1.
std::vector<Z_ScreenList::Column> Columns(const char *firstKey) { return {{firstKey, 150}, {"ROLL_BEZEICHNUNG", 250}}; }

} // namespace

Z_Pac_ChooserHersteller::Z_Pac_ChooserHersteller(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : Chooser{runMode,
              parent,
              ModelOf<Z_Uc_Sarvelin>(),
              Layout("LISTE_CHOOSERHERSTELLER", "SIZEOF_LISTE_CHOSSERHERSTELLER"),
              {.columns = Columns("ROLL_KURZBEZEICHNUNG"),
               .fill = [](Z_ListItemList &rows) { ModelOf<Z_Uc_Sarvelin>().FillHerstellerListItems(rows); }}} {}

Z_Pac_ChooserSysteme::Z_Pac_ChooserSysteme(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, int art)
    : Chooser{runMode,
              parent,
              ModelOf<Z_Uc_RollladenSystem>(),
              Layout("LISTE_CHOOSERSYSTEME"),
              {.columns = Columns("ROLL_KURZBEZEICHNUNG"), .fill = [art](Z_ListItemList &rows) {
                   // Not a value of Zuordnungsart, which covers the systems that are assigned to a
                   // roller-shutter system.
                   constexpr int rollladenSysteme = 3;
                   const auto &model = ModelOf<Z_Uc_RollladenSystem>();
                   // 3 lists the roller-shutter systems, 0 to 2 are passed on as a Zuordnungsart.
                   // Any other number leaves the list empty.
                   if (art == rollladenSysteme) model.FillRollladenSystemItems(rows, false);
                   else if (art >= KastenSysteme && art <= BedienSysteme) model.FillSystemItems(Zuordnungsart(art), rows);
               }}} {}

// The function that fills the rows may run after the constructor has returned, so it captures by
// value; for profilgruppe, a reference here, that makes a copy of the text.
Z_Pac_ChooserPanzerSystem::Z_Pac_ChooserPanzerSystem(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, Z_ID hersteller,
                                                     int listenart, int materialbezug, const QString &profilgruppe,
                                                     Z_ID panzersystem)
    : Chooser{runMode,
              parent,
              ModelOf<Z_Uc_PanzerSystem>(),
              Layout("LISTE_CHOOSERPANZERSYSTEME", "SIZEOF_LISTE_CHOSSERPANZERSYSTEME"),
              {.columns = Columns("ROLL_KURZBEZEICHNUNG"), .fill = [=](Z_ListItemList &rows) {
                   // Curtains come from the model, which gets manufacturer and system in the
                   // constructor's body. The systems come from the use case of the roller-shutter
                   // systems, which is given its conditions as arguments. Any listenart other than
                   // Panzer lists systems.
                   if (listenart == Panzer) ModelOf<Z_Uc_PanzerSystem>().FillPanzerItems(rows);
                   else
                       UseCase<Z_Uc_RollladenSystem>()->FillSystemItems(PanzerSysteme, materialbezug, hersteller, profilgruppe,
                                                                        rows);
               }}} {
    // This changes the shared model and isn't undone when the dialog closes. The manufacturer is
    // set before the system is loaded.
    ModelOf<Z_Uc_PanzerSystem>().SetHersteller(hersteller);
    ModelOf<Z_Uc_PanzerSystem>().Load(panzersystem);
}

// The column keeps a pointer to the format, which belongs to the format factory and has to outlive
// the dialog.
Z_Pac_ChooserRabattgruppe::Z_Pac_ChooserRabattgruppe(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : Chooser{runMode,
              parent,
              ModelOf<Z_Uc_Rabattgruppen>(),
              Layout("LISTE_CHOOSERRABATTGRUPPE", "SIZEOF_LISTE_CHOSSERRABATTGRUPPE"),
              {.columns = {{"ROLL_RABATTGRUPPE", 150},
                           {"ROLL_BEZEICHNUNG", 250},
                           {"ROLL_RABATTSATZ", 100, &Z_ZSarvelinFormatFactory::GetInstance()->GetPercentFormat()}},
               .fill = [](Z_ListItemList &rows) { ModelOf<Z_Uc_Rabattgruppen>().FillRabattgruppeItems(rows); }}} {}

Z_Pac_ChooserVstTabelle::Z_Pac_ChooserVstTabelle(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : Chooser{runMode,
              parent,
              ModelOf<Z_Uc_Profile>(),
              Layout("LISTE_CHOOSERVSTTABELLE", "SIZEOF_LISTE_CHOSSERVSTTABELLE"),
              {.columns = Columns("ROLL_VERSTTABELLENNR"),
               .fill = [](Z_ListItemList &rows) { ModelOf<Z_Uc_Profile>().FillVstTabelleItems(rows); }}} {}

// Sets more than the other dialogs do: its title makes the list printable, and it has an edit
// handler and a menu of its own.
Z_Pac_ListeProfilChooser::Z_Pac_ListeProfilChooser(const Z_PacRunMode &runMode, Z_Pac_Basis *parent, int listenart)
    : Chooser{runMode,
              parent,
              ModelOf<Z_Uc_Profile>(),
              {.lists = "LISTE_ProfilChooser"},
              {.columns = Columns("ROLL_KURZBEZEICHNUNG"),
               .fill = [listenart](Z_ListItemList &rows) { ModelOf<Z_Uc_Profile>().FillChooserItems(rows, listenart); },
               .titleKey = u"ZST_AUSFUEHRUNGEN"_s,
               // Elsewhere this edits the row; here it takes it.
               .edit = {Befehl::bearbeiten,
                        [this](const Z_ListItem &) {
                            // The same command as in the menu, so both ways of taking a row end in
                            // one place. The handler keeps this pointer from before the base class
                            // is built, which is fine as it is used only when the handler runs.
                            ZGetActiveCommandManager().Emit(Commands::takeRow, this);
                            return false;
                        }},
               .menu = {Commands::takeRow, 0, Commands::print}}} {}

// The kind decides two things, the caption and, passed on as a number, which rows the dialog
// lists.
std::optional<Z_ListItem> ChooseProfil(Z_Pac_Basis *parent, Z_Pac_ListeProfilChooser::Listenart listenart) {
    // In the order of Listenart, which starts at 1: Kastenprofile is 3 and takes captionKeys[2]. A
    // new kind needs its caption at the same place, or the index runs past the end.
    static const QString captionKeys[]{u"ROLL_CHOOSE_ZUSATZPROFIL"_s,    u"ROLL_CHOOSE_VERSTAERKUNGSPROFIL"_s,
                                       u"ROLL_CHOOSE_KASTENPROFIL"_s,    u"ROLL_CHOOSE_PANZERPROFIL"_s,
                                       u"ROLL_CHOOSE_ROLLLADENPROFIL"_s, u"ROLL_CHOOSE_ROLLLADENLEISTE_HOLZ"_s};
    return Choose<Z_Pac_ListeProfilChooser>(captionKeys[listenart - 1], parent, int(listenart));
}
