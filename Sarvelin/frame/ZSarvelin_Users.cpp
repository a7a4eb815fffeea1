/*
 * Fills users_ from the answer to a user request and looks entries up by id.
 */
#include "ZSarvelin_Users.h"

#include "Auswaehler.h"

#include <algorithm>

void ZSarvelin_Users::LoadUsers() {
    const auto answer = Ask(u"veskacs32"_s, u"$get_users"_s, u"service_data"_s);
    if (!answer) return;
    for (const auto *entry : answer->GetRecords(u"seq_users")) {
        // A blank stands for each name that an entry lacks.
        User user{{}, u" "_s, u" "_s};
        entry->Read(u"id", user.id);
        entry->Read(u"shortname", user.shortName);
        entry->Read(u"longname", user.longName);
        users_.push_back(user);
    }
}

ZSarvelin_Users::User ZSarvelin_Users::Find(Z_ID user) const {
    const auto found = std::ranges::find(users_, user, &User::id);
    // An unknown id gives a default User instead of an error.
    return found == users_.end() ? User{} : *found;
}
