#include "host/module/Z_Model_Basis.h"

#include "host/base/Z_Error.h"

#include <algorithm>

void Z_Observable::SetChanged(const IMvcMsg &message) {
    // One that fails keeps the message from nobody else, and undoes nothing that has been stored.
    for (Z_Observer *const observer : std::vector{observers_})
        if (std::ranges::count(observers_, observer)) ZGuarded([&] { observer->Update(message); });
}
