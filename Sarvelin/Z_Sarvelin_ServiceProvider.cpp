// The host's door into the module.
#include "Sarvelin/UseCases.h"
#include "Sarvelin/frame/ModuleSingleton.h"
#include "Sarvelin/model/Z_Sarvel_RollladenleistenHolz.h"
#include "Sarvelin/model/Z_ZSarvelinBoFactory.h"
#include "Sarvelin/screens/Commands.h"
#include "Sarvelin/service/ZSarvelinService.h"
#include "Sarvelin/upgrade/Z_Uc_SarvelinUpgrade.h"
#include "Sarvelin/usecases/Beispiel.h"
#include "Sarvelin/usecases/Z_Uc_Sarvelin.h"
#include "host/base/Z_Resource.h"
#include "host/module/IForeignServiceProvider.h"

namespace {

// A manufacturer to try the program with, where nobody has any data yet. Of two programs that start at once one makes it.
bool FillEmptyDatabase() {
    // The use case is dereferenced unchecked, so InitProvider must have registered it before.
    IWorkSpace &workspace = UseCase<Z_Uc_Sarvelin>()->GetWorkSpace();
    Z_Transaction transaction{workspace};
    if (!transaction) return false;
    // Asked inside the transaction, so that the look at the tables and the filling belong
    // together. Manufacturers and wooden slats both have to be missing: a database with slats
    // alone counts as filled.
    const bool isEmpty = workspace.LoadObjects(Z_Sarvell_Hersteller{})->IsEmpty() &&
                         workspace.LoadObjects(Z_Sarvel_RollladenleistenHolz{})->IsEmpty();
    // A filled database is a success too, with nothing written and nothing to commit. An empty one
    // succeeds when the example is valid and the commit works.
    return !isEmpty || (CreateBeispiel().IsValid() && transaction.Commit());
}

} // namespace

// Requests that read come in through FillExchangeContainerImp, those that change something through
// TakeExchangeContainerImp. Both find their use cases by type at each call, which needs
// InitProvider to have run.
class Z_Sarvelin_ServiceProvider final : public Z_ForeignServiceProviderBase, public ModuleSingleton<Z_Sarvelin_ServiceProvider> {
    using Answer = std::unique_ptr<Z_ExchangeItemClass>;

public:
    bool EnumOwnedTables(Z_DataContainerDefList &tables) override {
        tables << Z_ZSarvelinBoFactory::GetOwnedTableDefs();
        return true;
    }
    QList<Z_ModuleInfo> CreateModuleInfoListe() override { return {{GetModuleKey(), ZGetText(u"ROLL_SARVELIN"_s)}}; }
    QList<Z_RequestInfo> CreateRequestInfoListe() override {
        return QList<Z_RequestInfo>{{u"$get_backup_items"_s, {}, {}}} << ZSarvelinService::CreateRequestInfoListe();
    }

private:
    bool InitProvider(IWorkSpace &workspace, Z_Error &) override {
        // The tables come first: if they can't be registered, neither use cases nor commands are.
        if (!Z_ZSarvelinBoFactory::RegisterTableDefs(workspace)) return false;
        RegisterUseCases(&workspace);
        RegisterModuleCommands();
        return true;
    }

    Answer FillExchangeContainerImp(const QString &name, const Z_ExchangeItemClass &arguments, Z_Error *) override {
        auto *const upgrade = UseCase<Z_Uc_SarvelinUpgrade>();
        // The upgrade is asked first, whatever the name. A null answer from it, or no such use
        // case, passes the request on to the branches below.
        if (auto answer = upgrade ? upgrade->FillExchangeContainer(name) : nullptr) return answer;
        if (name == u"$get_backup_items") {
            // All that the module keeps is in the database, which is saved as a whole.
            auto answer = std::make_unique<Z_ExchangeItemClass>(u"backupitems"_s);
            // The list is added without entries, so the host gets an answer with an empty list
            // rather than no answer.
            answer->AddList(u"itemlist"_s);
            return answer;
        }
        auto *const useCase = UseCase<Z_Uc_Sarvelin>();
        // Names that nobody has answered so far end at the service, which is made for this one
        // call.
        return useCase ? ZSarvelinService{useCase->GetWorkSpace()}.FillExchangeContainer(name, arguments) : nullptr;
    }

    bool TakeExchangeContainerImp(const QString &name, const Z_ExchangeItemClass &arguments, Z_Error *) override {
        // Handled before the upgrade gets to see the name.
        if (name == u"createexample") return FillEmptyDatabase();
        auto *const upgrade = UseCase<Z_Uc_SarvelinUpgrade>();
        // Without the upgrade use case there is nothing to do, and that counts as success.
        return !upgrade || upgrade->TakeExchangeContainer(name, arguments);
    }
};

extern "C" {

IForeignServiceProvider *ZGet_sarvelin32_ServiceProvider() { return Z_Sarvelin_ServiceProvider::GetInstance(); }

void Release_sarvelin32_ServiceProvider() { Z_Sarvelin_ServiceProvider::Release(false); }
}
