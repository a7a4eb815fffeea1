#include "host/upgrade/Z_Uc_UpgradeBasis.h"

namespace {

enum Kind : size_t { Structure, Data, Finalizer };

// The place of a request among those of one sort.
size_t Find(const QString &request, QString Z_Uc_UpgradeBasis::Requests::*sort) {
    const auto &requests = Z_Uc_UpgradeBasis::GetRequests();
    return size_t(std::ranges::find(requests, request, sort) - requests.begin());
}

} // namespace

const std::array<Z_Uc_UpgradeBasis::Requests, 3> &Z_Uc_UpgradeBasis::GetRequests() {
    static const std::array<Requests, 3> requests{{{u"fetchstructureupgradeinfo"_s, u"structureupgradestep"_s},
                                                   {u"fetchdataupgradeinfo"_s, u"dataupgradestep"_s},
                                                   {u"fetchfinalizerupgradeinfo"_s, u"finalizerupgradestep"_s}}};
    return requests;
}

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
    if (kind == GetRequests().size()) return nullptr;
    auto answer = std::make_unique<Z_ExchangeItemClass>(request);
    auto &steps = answer->AddList(u"steps"_s);
    for (const Step &step : CreateStepList(kind)) {
        auto &record = steps.AddRecord(u"step"_s);
        record.Add(u"owner"_s, moduleKey_);
        record.Add(u"name"_s, QString::fromLatin1(step.name));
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
    for (const Step &step : CreateStepList(kind))
        if (EqualNoCase(name, QString::fromLatin1(step.name))) return (kind == Data && version > step.version) || step.run();
    return true;
}
