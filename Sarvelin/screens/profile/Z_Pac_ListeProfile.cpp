/*
 * Describes the list of profiles to StammlistePac, which runs it: where the rows come from, which
 * dialogs create and edit, and which commands exist beyond the standard ones. The title and the
 * captions of the dialogs follow the kind of profile that the model holds. A new profile opens as
 * one page, an existing one in the container with several pages.
 */
#include "Sarvelin/screens/profile/Z_Pac_ListeProfile.h"

#include "Sarvelin/massdata/MassData.h"
#include "Sarvelin/screens/profile/Z_Pac_ProfilAllgemein.h"
#include "Sarvelin/screens/profile/Z_Pac_ProfilPreiseUmrechnen.h"
#include "Sarvelin/screens/profile/Z_Pac_ProfilTabContainer.h"

namespace {

// The captions of the dialogs begin with the profile's kind.
template <class Pac> auto OpensForArt(const char *action) {
    // Only the pointer is captured, so the action must be a string literal or live as long as the
    // list.
    return [action](Z_Pac_Basis &list) {
        // Read when the command runs, not when the list is built, so the caption fits the kind
        // that the model has at that moment.
        const int profilart = UseCase<Z_Uc_Profile>()->GetModel()->GetProfilart();
        const QString captionKey =
            QString::fromLatin1(Auswahl::GetKey(Auswahl::profilart, profilart)) + QString::fromLatin1(action);
        return ShowDialog<Pac>(captionKey, &list);
    };
}

} // namespace

Z_Pac_ListeProfile::Z_Pac_ListeProfile(const Z_PacRunMode &runMode, Z_Pac_Basis *parent)
    : StammlistePac{runMode,
                    parent,
                    {.titelOf = [](auto &model) { return Auswahl::GetKey(Auswahl::profile, model.GetProfilart()); },
                     .message = "M8",
                     .layout = {.lists = "LISTE_PROFILE"},
                     .fill = [](auto &model, auto &rows) { model.FillProfilItems(rows); },
                     .create = OpensForArt<Z_Pac_ProfilAllgemein>("_ANLEGEN"),
                     .edit = OpensForArt<Z_Pac_ProfilTabContainer>("_BEARBEITEN"),
                     .question = "ROLL_QST_DELETE_PROFILE",
                     .duplicates = true,
                     .others = {MassData::Massenaenderung<Z_Sarvel_ProfileAllg>(),
                                {Befehl::preiseUmrechnen, Z_Rows::Some,
                                 [this](const Z_ListItemList &rows) { return ShowPreiseUmrechnen(*this, rows), false; }}},
                     .menu = {Befehl::neu, Befehl::bearbeiten, Befehl::loeschen, Befehl::duplizieren, Befehl::preiseUmrechnen, 0,
                              Befehl::massenaenderung, 0, Commands::print}}} {}
