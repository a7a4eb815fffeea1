// Data packages: the data of some manufacturers, or all the module's data, as one cabinet file that travels to another
// office. It holds a description and a file for each table. Wooden slats belong to no manufacturer, so only a package
// with everything has them.
#pragma once

#include "host/base/Z_ID.h"
#include "host/jobs/Z_WorkerThread.h"
#include "host/package/Z_Cabinet.h"

class IWorkSpace;

namespace Datenpaket {

inline const QString name = u"roll_datenpaket"_s;
inline const QString descriptionFile = name + u".xml"_s;

} // namespace Datenpaket

class Z_WorkerThread_DatenpaketErstellen : public Z_WorkerThread {
public:
    // Without manufacturers the package holds everything.
    Z_WorkerThread_DatenpaketErstellen(Z_Zid_Array hersteller, QString path);

private:
    int DoWork() override { return DatenpaketErstellen() ? 0 : 1; }
    bool DatenpaketErstellen();
    void WriteDatenpaketXML();
    bool ExportTabellen();
    bool CompressDatenpaket();

    const Z_Zid_Array hersteller_;
    const bool herstellerpaket_;
    const QString path_;
    IWorkSpace &workspace_;
    Z_Cabinet cabinet_;
};

// Its manufacturers take the place of those that have their ids or short names here. All of it happens, or nothing.
class Z_WorkerThread_DatenpaketEinspielen : public Z_WorkerThread {
public:
    explicit Z_WorkerThread_DatenpaketEinspielen(Z_Cabinet cabinet);

    // Of its manufacturers, those that are here already.
    QStringList FindReplaced();

private:
    struct Hersteller {
        QString kurzbez;
        Z_ID id;
    };

    int DoWork() override { return DatenpaketEinspielen() ? 0 : 1; }
    bool DatenpaketEinspielen();
    bool CheckDatenpaket();
    bool ReadDescription();
    bool GetHerstellerIDs();
    bool ImportTabellen();
    void ReportMissingLeisten() const;

    const Z_Cabinet cabinet_;
    IWorkSpace &workspace_;
    qint16 version_ = 0;
    bool herstellerpaket_ = false;
    // As the package names them, and everybody here whose rows they replace.
    std::vector<Hersteller> hersteller_;
    Z_Zid_Array replaced_;
};
