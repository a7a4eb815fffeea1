/*
 * Sends a change to the observers through a copy of their list, so Update may remove observers;
 * those are then skipped.
 */
#include "Z_Model_Basis.h"

#include <algorithm>

void Z_Observable::RemoveObserver(Z_Observer *observer) { std::erase(observers_, observer); }

void Z_Observable::SetChanged(const IMvcMsg &message) {
    for (Z_Observer *const observer : std::vector{observers_})
        if (std::ranges::count(observers_, observer)) observer->Update(message);
}
