/*
 * Creates a use case on its first request and keeps it until ReleaseAll. The recursive mutex is
 * held during creation, so a constructor can ask for other use cases on its own thread, while
 * other threads wait.
 */
#include "host/module/Z_UcServer.h"

#include "host/base/Z_Error.h"

void Z_UcServer::RegisterUseCase(const QString &name, Create create, IWorkSpace *workspace) {
    const std::lock_guard lock{mutex_};
    Entry &entry = entries_[name];
    if (entry.useCase || entry.underConstruction) return;
    entry.create = std::move(create);
    entry.workspace = workspace;
}

Z_Uc_Basis *Z_UcServer::GetUseCase(const QString &name) {
    const std::lock_guard lock{mutex_};
    const auto found = entries_.find(name);
    if (found == entries_.end()) return nullptr;
    Entry &entry = found->second;
    if (entry.useCase || entry.underConstruction) return entry.useCase.get();

    entry.underConstruction = true;
    try {
        entry.useCase = entry.create(entry.workspace);
    } catch (...) {
        ZReportException(name);
    }
    // Reset after a failure too, so that the next request tries again.
    entry.underConstruction = false;
    // Noted only when the constructor has ended: a use case made on its request stands earlier in
    // created_ and is released later.
    if (entry.useCase) created_.push_back(&entry);
    return entry.useCase.get();
}

void Z_UcServer::ReleaseAll() {
    const std::lock_guard lock{mutex_};
    for (; !created_.empty(); created_.pop_back()) created_.back()->useCase.reset();
    entries_.clear();
}

Z_UcServer &ZGetUcServer() {
    static Z_UcServer server;
    return server;
}
