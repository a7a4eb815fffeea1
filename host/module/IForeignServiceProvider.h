// A module as others see it: it is initialised once and answers named requests.
#pragma once

#include "host/base/IObject.h"
#include "host/base/Z_Error.h"
#include "host/data/Z_DataContainer.h"
#include "host/exchange/Z_ExchangeItem.h"

#include <atomic>

class IWorkSpace;

struct Z_ModuleInfo {
    QString moduleName, translatedName;
};

// What whoever sends a request has to know: without a value for each of the first arguments there is no answer. A service
// of its own has the value that chooses it in the argument, as "servicenr=1".
struct Z_RequestInfo {
    QString name;
    QStringList needs, takes;
};

class IForeignServiceProvider : public IObject {
public:
    // First of all, before requests and screens; may be repeated. Without a workspace the application's is taken.
    virtual bool Init(const QString &callerName, IWorkSpace *workspace, Z_Error &error) = 0;
    bool Init(const QString &callerName, Z_Error &error) { return Init(callerName, nullptr, error); }
    virtual bool IsInitialised() const = 0;

    // A new record of the caller's own, or null for no answer.
    virtual std::unique_ptr<Z_ExchangeItemClass> FillExchangeContainer(const QString &name, const Z_ExchangeItemClass &arguments,
                                                                       Z_Error *error) = 0;
    virtual bool TakeExchangeContainer(const QString &name, const Z_ExchangeItemClass &arguments, Z_Error *error) = 0;

    virtual bool EnumOwnedTables(Z_DataContainerDefList &) { return true; }
    virtual QList<Z_ModuleInfo> CreateModuleInfoListe() { return {}; }
    virtual QList<Z_RequestInfo> CreateRequestInfoListe() { return {}; }
};

// Wraps the module's own operations: an exception inside them ends as no answer, with a report.
class Z_ForeignServiceProviderBase : public IForeignServiceProvider {
public:
    bool IsInitialised() const override { return initialised_; }
    using IForeignServiceProvider::Init;
    bool Init(const QString &callerName, IWorkSpace *workspace, Z_Error &error) final;
    std::unique_ptr<Z_ExchangeItemClass> FillExchangeContainer(const QString &name, const Z_ExchangeItemClass &arguments,
                                                               Z_Error *error) final;
    bool TakeExchangeContainer(const QString &name, const Z_ExchangeItemClass &arguments, Z_Error *error) final;

protected:
    virtual bool InitProvider(IWorkSpace &workspace, Z_Error &error) = 0;
    virtual std::unique_ptr<Z_ExchangeItemClass>
    FillExchangeContainerImp(const QString &name, const Z_ExchangeItemClass &arguments, Z_Error *error) = 0;
    virtual bool TakeExchangeContainerImp(const QString &, const Z_ExchangeItemClass &, Z_Error *) { return true; }

private:
    std::atomic<bool> initialised_ = false;
};

// The neighbours of this process: anything can register a provider under a module's name.
class Z_ServiceController {
public:
    // Null when the neighbour isn't there.
    static IForeignServiceProvider *GetForeignServiceProvider(const QString &module);
    // Null takes the neighbour away.
    static void Register(const QString &module, std::unique_ptr<IForeignServiceProvider> provider);
};
