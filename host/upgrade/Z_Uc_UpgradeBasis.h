// The use case through which a module tells its upgrade steps and runs them.
//
//     StepList CreateDataUpgradeStepList() override {
//         return {{"DataUpgrade_5002", 5002, [this] { return ResetPrices(); }}};
//     }
#pragma once

#include "host/exchange/Z_ExchangeItem.h"
#include "host/module/Z_UcServer.h"

#include <array>

class Z_Uc_UpgradeBasis : public Z_Uc_Basis {
public:
    // The requests for the list of one kind of steps, and to run one of them.
    struct Requests {
        QString fetch, run;
    };
    // Structure, data and finalizer steps, in the order in which they run.
    static inline const std::array<Requests, 3> requests{{{u"fetchstructureupgradeinfo"_s, u"structureupgradestep"_s},
                                                          {u"fetchdataupgradeinfo"_s, u"dataupgradestep"_s},
                                                          {u"fetchfinalizerupgradeinfo"_s, u"finalizerupgradestep"_s}}};

    // The steps of one kind; null for every other request.
    std::unique_ptr<Z_ExchangeItemClass> FillExchangeContainer(const QString &request);
    // Runs one step. True for one that has nothing to do, and for every other request.
    bool TakeExchangeContainer(const QString &request, const Z_ExchangeItemClass &arguments);

protected:
    struct Step {
        const char *name;
        // The version that a structure step leads to. A data step is for databases up to this version: with one below the newest
        // of all steps so far it never runs on today's.
        int version;
        std::function<bool()> run;
    };
    using StepList = std::vector<Step>;

    Z_Uc_UpgradeBasis(IWorkSpace *workspace, QString moduleKey) : Z_Uc_Basis{workspace}, moduleKey_{std::move(moduleKey)} {}

    virtual StepList CreateStructureUpgradeStepList() = 0;
    virtual StepList CreateDataUpgradeStepList() = 0;
    virtual StepList CreateFinalizerUpgradeStepList() { return {}; }

private:
    StepList CreateStepList(size_t kind);

    const QString moduleKey_;
};
