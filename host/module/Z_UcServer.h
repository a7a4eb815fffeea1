// Use cases: one living object a name for the whole process, made on first request.
#pragma once

#include "host/base/IObject.h"
#include "host/base/Z_LStringW.h"

#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <vector>

class IWorkSpace;

class Z_Uc_Basis : public IObject {
public:
    explicit Z_Uc_Basis(IWorkSpace *workspace) : workspace_{workspace} {}
    Z_Uc_Basis(const Z_Uc_Basis &) = delete;

    IWorkSpace &GetWorkSpace() const { return *workspace_; }

private:
    IWorkSpace *workspace_;
};

class Z_UcServer {
public:
    using Create = std::function<std::unique_ptr<Z_Uc_Basis>(IWorkSpace *)>;

    // The same names are registered again and again; a living use case stays, others keep pointers to it.
    void RegisterUseCase(const QString &name, Create create, IWorkSpace *workspace);
    template <class UseCase> void RegisterUseCase(IWorkSpace *workspace) {
        RegisterUseCase(
            ::ClassNameOf<UseCase>(), [](IWorkSpace *w) { return std::make_unique<UseCase>(w); }, workspace);
    }
    // Null for an unknown name, a failed creation and a use case that is just being made.
    Z_Uc_Basis *GetUseCase(const QString &name);
    // At the end of the process, the youngest first.
    void ReleaseAll();

private:
    struct Entry {
        Create create;
        IWorkSpace *workspace = nullptr;
        std::unique_ptr<Z_Uc_Basis> useCase;
        bool underConstruction = false;
    };

    std::recursive_mutex mutex_;
    std::map<QString, Entry> entries_;
    std::vector<Entry *> created_;
};

Z_UcServer &ZGetUcServer();

template <class T> T *UseCase() { return dynamic_cast<T *>(ZGetUcServer().GetUseCase(::ClassNameOf<T>())); }
