// The use case through which a module tells its upgrade steps and runs them.
#pragma once

#include "exchange/Z_ExchangeItem.h"
#include "module/Z_UcServer.h"

class Z_Uc_UpgradeBasis : public Z_Uc_Basis {
public:
    using Z_Uc_Basis::Z_Uc_Basis;

    // The steps of one kind.
    virtual std::unique_ptr<Z_ExchangeItemClass> FillExchangeContainer(const QString &name, const Z_ExchangeItemClass &arguments) = 0;
    // Runs one step.
    virtual bool TakeExchangeContainer(const QString &name, const Z_ExchangeItemClass &arguments) = 0;
};
