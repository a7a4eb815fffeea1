// The running application: its workspace, its start-up information, and what a module brings for its screens.
#pragma once

#include "host/base/IObject.h"
#include "host/base/Z_VeskStartUpInfo.h"

#include <memory>

class IWorkSpace;
class Z_Pac_Basis;

// What every part of the process shares. It stands before the first module is loaded, with or without a window.
class Z_Application {
public:
    IWorkSpace *GetWorkSpace() const { return workspace_; }
    void SetWorkSpace(IWorkSpace *workspace) { workspace_ = workspace; }

    // Null before the start: then no neighbour is asked.
    const Z_VeskStartUpInfo *GetVeskStartUpInfo() const { return startUpInfo_.get(); }
    void SetStartUpInfo(std::unique_ptr<Z_VeskStartUpInfo> info) { startUpInfo_ = std::move(info); }

private:
    IWorkSpace *workspace_ = nullptr;
    std::unique_ptr<Z_VeskStartUpInfo> startUpInfo_;
};

Z_Application &ZGetVeskApplication();

// Brings the pieces of a module's main window.
class Z_VeskApplicationInitialiser : public IObject {
public:
    virtual std::unique_ptr<Z_Pac_Basis> CreateMainPac() = 0;
    virtual QString GetStartPageKey() const = 0;
};

class Z_VeskApplication : public IObject {
public:
    virtual std::unique_ptr<Z_VeskApplicationInitialiser> CreateInitialiser() = 0;
};
