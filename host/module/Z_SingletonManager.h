// Keeps the process-wide objects of the modules and releases them at the end, the youngest first.
#pragma once

#include "host/base/IObject.h"
#include "host/base/Z_Report.h"

class Z_SingletonManager {
public:
    // With true the manager is releasing; with false the callback gives the object up early and unregisters it first.
    using Release = void (*)(bool managerReleases);
    using Report = void (*)(Z_Report &);

    static void RegisterSingleton(Release release, const QString &name, IObject *object, Report report);
    // Modules register everything under one name: an entry is found by callback and object.
    static void UnRegisterSingleton(Release release, const QString &name, IObject *object);
    static void ReleaseAll();

    static Z_Report GetReport();
    // Class name ("<empty>" without an object) and address, as all report callbacks write them.
    static void WriteReport(Z_Report &report, const IObject *object);
};
