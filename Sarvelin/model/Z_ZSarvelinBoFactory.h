// Makes new records and hands the module's tables to the database.
#pragma once

#include "host/data/IWorkSpace.h"

class Z_ZSarvelinBoFactory {
public:
    // A new record with a fresh id.
    template <class T> static std::unique_ptr<T> Create() {
        auto object = std::make_unique<T>();
        object->SetZid(Z_ZidFactory::GetNewZid());
        return object;
    }

    // The host's configuration table and the module's twelve: in the order in which they are registered, and in
    // the one in which the module names them as its own.
    static Z_DataContainerDefList GetTableDefs();
    static Z_DataContainerDefList GetOwnedTableDefs();
    static bool RegisterTableDefs(IWorkSpace &workspace);
    // The column that names the owner of a row; empty for a table without one.
    static QString GetHerstellerColumn(const Z_DataContainerDef &def);
};
