// Who has started the program.
#pragma once

#include "host/base/Z_ID.h"

class Z_VeskStartUpInfo {
public:
    // The user who is logged in to the machine.
    Z_VeskStartUpInfo();
    explicit Z_VeskStartUpInfo(QString login) : login_{std::move(login)} {}

    const QString &GetBenutzerKennung() const { return login_; }
    // The same on every machine.
    Z_ID GetUserId() const;

private:
    QString login_;
};
