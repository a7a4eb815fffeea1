// A row of a table as an object, and a loaded list of them.
#pragma once

#include "host/base/IObject.h"
#include "host/data/Z_DataContainer.h"
#include "host/exchange/Z_ExchangeItem.h"

class IStorable : public IObject {
public:
    // A copy has the record id, but neither time nor user of the last change.
    IStorable() = default;
    IStorable(const IStorable &other) : zid_{other.zid_} {}
    IStorable &operator=(const IStorable &other) {
        zid_ = other.zid_;
        return *this;
    }

    Z_ID GetZid() const { return zid_.ToZid(); }
    void SetZid(Z_ID zid) { zid_ = zid; }
    // Invalid for an object that was not loaded.
    QDateTime GetModDate() const { return modDate_.IsNull() ? QDateTime{} : QDateTime::fromMSecsSinceEpoch(modDate_.Get()); }
    Z_ID GetModUser() const { return modUser_.ToZid(); }

    virtual const Z_DataContainerDef &GetDataContainerDef() const = 0;
    const QString &GetTableName() const { return GetDataContainerDef().GetTableName(); }
    bool IsOwnTable(const Z_DataContainer &row) const { return row.GetTableName() == GetTableName(); }
    // What a user calls the object.
    virtual QString GetName() const = 0;

    // Empties every column but the first three.
    virtual void SetEmpty() = 0;
    virtual void ToDataContainer(Z_DataContainer &row) const = 0;
    // Ignores the row of another table.
    virtual void FromDataContainer(const Z_DataContainer &row) = 0;

    // False for null and for what is no record. Reading keeps the members that the record has no value for,
    // but always replaces the print text.
    virtual bool ToExchangeItem(Z_ExchangeItem *item) const = 0;
    virtual bool FillFromExchangeItem(const Z_ExchangeItem *item) = 0;

    // False when data that belong to the object could not be read: it must not replace what is stored.
    virtual bool IsIntact() const = 0;

protected:
    X_Id zid_;
    // Milliseconds: a date with its time zone is dear, and hardly anybody asks.
    X_Value<qint64> modDate_;
    X_Id modUser_;
};

class IStorableSequenz : public IObject {
public:
    // A new empty element at the end.
    virtual IStorable &AppendNew() = 0;
    // Puts the elements in the order of these places, which name each of them once.
    virtual void Arrange(const std::vector<size_t> &places) = 0;
};
