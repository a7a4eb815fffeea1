/*
 * Shields callers from exceptions in a module's provider and keeps the process-wide table of
 * providers by module name. Init sets initialised_, and until it has succeeded no request reaches
 * the module's own code: a fill answers null, a take true. The table has a mutex of its own, which
 * has nothing to do with that flag.
 */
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
        // Null for a fill, false for Init and for a take.
        return {};
    }
}

std::mutex mutex;
std::map<QString, std::unique_ptr<IForeignServiceProvider>> neighbours;

} // namespace

bool Z_ForeignServiceProviderBase::Init(const QString &, IWorkSpace *workspace, Z_Error &error) {
    if (!workspace) workspace = ZGetVeskApplication().GetWorkSpace();
    if (!workspace) return false;
    // A repeated Init runs InitProvider again, and a failure then switches off a provider that
    // worked before.
    initialised_ = Guarded(ClassName(), &error, [&] { return InitProvider(*workspace, error); });
    return initialised_;
}

std::unique_ptr<Z_ExchangeItemClass>
Z_ForeignServiceProviderBase::FillExchangeContainer(const QString &name, const Z_ExchangeItemClass &arguments, Z_Error *error) {
    return initialised_ ? Guarded(name, error, [&] { return FillExchangeContainerImp(name, arguments, error); }) : nullptr;
}

bool Z_ForeignServiceProviderBase::TakeExchangeContainer(const QString &name, const Z_ExchangeItemClass &arguments,
                                                         Z_Error *error) {
    return !initialised_ || Guarded(name, error, [&] { return TakeExchangeContainerImp(name, arguments, error); });
}

IForeignServiceProvider *Z_ServiceController::GetForeignServiceProvider(const QString &module) {
    const std::lock_guard lock{mutex};
    const auto found = neighbours.find(module);
    return found == neighbours.end() ? nullptr : found->second.get();
}

void Z_ServiceController::Register(const QString &module, std::unique_ptr<IForeignServiceProvider> provider) {
    const std::lock_guard lock{mutex};
    // A replaced or removed provider is destroyed here, which ends the pointers handed out before.
    // Its destructor must not call the controller, as the lock is still held.
    if (provider) neighbours[module] = std::move(provider);
    else neighbours.erase(module);
}
