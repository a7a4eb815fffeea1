/*
 * Tells a module's upgrade steps and runs one of them by name. The place of a request in requests
 * gives the kind of step, and CreateStepList asks the derived class for that kind anew for each
 * request, so a step needs the same name in both.
 */
#include "host/upgrade/Z_Uc_UpgradeBasis.h"

namespace {

// The values are places in requests, so both must keep the same order.
enum Kind : size_t { Structure, Data, Finalizer };

// The place of a request among those of one sort.
size_t Find(const QString &request, QString Z_Uc_UpgradeBasis::Requests::*sort) {
    return size_t(std::ranges::find(Z_Uc_UpgradeBasis::requests, request, sort) - Z_Uc_UpgradeBasis::requests.begin());
}

} // namespace

Z_Uc_UpgradeBasis::StepList Z_Uc_UpgradeBasis::CreateStepList(size_t kind) {
    switch (kind) {
    case Structure: return CreateStructureUpgradeStepList();
    case Data: return CreateDataUpgradeStepList();
    case Finalizer: return CreateFinalizerUpgradeStepList();
    default: return {};
    }
}

std::unique_ptr<Z_ExchangeItemClass> Z_Uc_UpgradeBasis::FillExchangeContainer(const QString &request) {
    const size_t kind = Find(request, &Requests::fetch);
    if (kind == requests.size()) return nullptr;
    auto answer = std::make_unique<Z_ExchangeItemClass>(request);
    auto &steps = answer->AddList(u"steps"_s);
    for (const Step &step : CreateStepList(kind)) {
        auto &record = steps.AddRecord(u"step"_s);
        record.Add(u"owner"_s, moduleKey_);
        record.Add(u"name"_s, QString::fromLatin1(step.name));
        // Z_Upgrade.cpp takes the highest version told as the newest; those of data steps must not
        // count there.
        if (kind == Structure) record.Add(u"version"_s, step.version);
    }
    return answer;
}

bool Z_Uc_UpgradeBasis::TakeExchangeContainer(const QString &request, const Z_ExchangeItemClass &arguments) {
    QString name;
    int version = 0;
    arguments.Read(u"name", name);
    arguments.Read(u"version", version);
    const size_t kind = Find(request, &Requests::run);
    // A data step of version 5002 runs for a database at 5002 and is passed over at 5003. That is
    // success, too, so the caller notes it as done. An unknown request has no steps and ends in
    // true.
    for (const Step &step : CreateStepList(kind))
        if (EqualNoCase(name, QString::fromLatin1(step.name))) return (kind == Data && version > step.version) || step.run();
    return true;
}
