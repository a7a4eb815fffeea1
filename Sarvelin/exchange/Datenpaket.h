// Data packages: the data of some manufacturers, or all the module's data, as one cabinet file that travels to another
// office. It holds a description and a file for each table. Wooden slats belong to no manufacturer, so only a package
// with everything has them; the others name those that their systems use.
#pragma once

#include "host/data/IWorkSpace.h"
#include "host/jobs/Z_JobResult.h"
#include "host/jobs/Z_WorkerThread.h"
#include "host/package/Z_Cabinet.h"

#include <QHash>

#include <unordered_map>

class Z_ExchangeItemClass;

namespace Datenpaket {

inline const QString name = u"roll_datenpaket"_s;
inline const QString descriptionFile = name + u".xml"_s;

} // namespace Datenpaket

class Z_WorkerThread_DatenpaketErstellen : public Z_WorkerThread {
public:
    // Without manufacturers the package holds everything.
    Z_WorkerThread_DatenpaketErstellen(Z_Zid_Array hersteller, QString path);

private:
    bool DoWork() override;
    void WriteDatenpaketXML();
    void AddLeisten(Z_ExchangeItemClass &root) const;
    bool ExportTabellen();
    bool CompressDatenpaket();

    const Z_Zid_Array hersteller_;
    const bool herstellerpaket_;
    const QString path_;
    IWorkSpace &workspace_;
    Z_Cabinet cabinet_;
};

// Its manufacturers take the place of those that have their ids or short names here, and nobody else's data change. All of it
// happens, or nothing.
class Z_WorkerThread_DatenpaketEinspielen : public Z_WorkerThread {
public:
    explicit Z_WorkerThread_DatenpaketEinspielen(Z_Cabinet cabinet);

    // Tells the user what would change or be missing here. False when the package is not to be imported.
    bool Confirm();

private:
    // As the package names it.
    struct Benannt {
        QString kurzbez;
        Z_ID id;
    };

    bool DoWork() override;
    bool CheckDatenpaket();
    void Report();
    bool ReadDescription();
    // Two databases may each have a manufacturer that the other one doesn't know, but never the same one under two names. Says
    // which ones stand in each other's way.
    QString FindReplaced();
    bool ImportTabellen();
    void ReadReplaced(const Z_DataContainerDef &def);
    bool StoreRow(Z_DataContainer row);
    // Throws for rows of others than the package names, or that are others' here.
    void CheckOwners(const Z_DataContainerDef &def, const QByteArray &file) const;
    bool IsOwned(const Z_DataContainer &row) const;

    QStringList FindChangedLeisten() const;
    void FindOwnLeisten();
    // What a slat of the package is here; the empty id when there is none.
    Z_ID FindLeiste(Z_ID id) const;
    // The row of a system with the slats that are here.
    Z_DataContainer WithOwnLeisten(Z_DataContainer row);

    const Z_Cabinet cabinet_;
    IWorkSpace &workspace_;
    qint16 version_ = 0;
    bool herstellerpaket_ = false;
    std::vector<Benannt> hersteller_, leisten_;
    const bool isReadable_;
    // Everybody here whose rows they replace, and everybody else.
    Z_Zid_Array replaced_, others_;
    QStringList replacedNames_;
    // What the user knows to be replaced: others can store more while he is asked.
    QStringList confirmed_;
    QHash<QString, Z_ID> ownLeisten_;
    // Where a system needs a slat that isn't here.
    QStringList missingPlaces_;
    // How many rows of a name belong to no manufacturer.
    QMap<QString, int> withoutOwner_;
    // Hashes of what the package has not brought again yet, by the ids of the rows in the table at hand.
    std::unordered_map<Z_ColumnValue, size_t> replacedRows_;
    Z_JobResult result_;
};
