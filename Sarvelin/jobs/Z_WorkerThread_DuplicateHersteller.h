// Copies a manufacturer with all that belongs to it. The copy is there whole, or not at all.
#pragma once

#include "host/data/IWorkSpace.h"
#include "host/jobs/Z_WorkerThread.h"

class Z_WorkerThread_DuplicateHersteller : public Z_WorkerThread {
public:
    // The copy gets the id that the caller has made for it.
    Z_WorkerThread_DuplicateHersteller(IWorkSpace &workspace, Z_ID source, Z_ID copy, QString kurzbez, QString bezeichnung)
        : workspace_{workspace},
          source_{source},
          copy_{copy},
          kurzbez_{std::move(kurzbez)},
          bezeichnung_{std::move(bezeichnung)} {}

private:
    bool DoWork() override;

    IWorkSpace &workspace_;
    const Z_ID source_, copy_;
    const QString kurzbez_, bezeichnung_;
};
