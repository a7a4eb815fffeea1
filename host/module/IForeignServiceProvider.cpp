#include "host/module/IForeignServiceProvider.h"

#include "host/module/Z_VeskApplication.h"

#include <map>
#include <mutex>

namespace {

// What another module sent must not end the process.
template <class Action> auto Guarded(const QString &name, Z_Error *error, Action action) -> decltype(action()) {
    try {
        return action();
    } catch (...) {
        const QString text = ZReportException(name);
        if (error) error->AddTailDetailError(text);
        return {};
    }
}

struct Neighbours {
    std::mutex mutex;
    std::map<QString, std::unique_ptr<IForeignServiceProvider>> providers;
};

Neighbours &GetNeighbours() {
    static Neighbours neighbours;
    return neighbours;
}

} // namespace

bool Z_ForeignServiceProviderBase::Init(const QString &, IWorkSpace *workspace, Z_Error &error) {
    if (!workspace) workspace = ZGetVeskApplication().GetWorkSpace();
    if (!workspace) return false;
    initialised_ = Guarded(ClassName(), &error, [&] { return InitProvider(*workspace, error); });
    return initialised_;
}

std::unique_ptr<Z_ExchangeItemClass>
Z_ForeignServiceProviderBase::FillExchangeContainer(const QString &name, const Z_ExchangeItemClass &arguments, Z_Error *error) {
    return initialised_ ? Guarded(name, error, [&] { return FillExchangeContainerImp(name, arguments, error); }) : nullptr;
}

bool Z_ForeignServiceProviderBase::TakeExchangeContainer(const QString &name, const Z_ExchangeItemClass &arguments, Z_Error *error) {
    return !initialised_ || Guarded(name, error, [&] { return TakeExchangeContainerImp(name, arguments, error); });
}

IForeignServiceProvider *Z_ServiceController::GetForeignServiceProvider(const QString &module) {
    Neighbours &neighbours = GetNeighbours();
    const std::lock_guard lock{neighbours.mutex};
    const auto found = neighbours.providers.find(module);
    return found == neighbours.providers.end() ? nullptr : found->second.get();
}

void Z_ServiceController::Register(const QString &module, std::unique_ptr<IForeignServiceProvider> provider) {
    Neighbours &neighbours = GetNeighbours();
    const std::lock_guard lock{neighbours.mutex};
    if (provider) neighbours.providers[module] = std::move(provider);
    else neighbours.providers.erase(module);
}
