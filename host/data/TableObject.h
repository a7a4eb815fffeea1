// The work of a table class: definition, row, copy, emptying, exchange record and comparison, all from its columns.
//
//     class Z_Farbe : public TableObject<Z_Farbe> {
//     public:
//         static constexpr Table table{"ROLL_FARBE", "FA_"};
//
//         COLUMN(X_Id, hersteller, Hersteller, "HERSTELLER")
//         COLUMN(X_String, kurzbez, Kurzbez, "KURZBEZEICHNUNG", 20)
//         COLUMN(X_Blob, datenblob, Datenblob, "DATENBLOB")
//     };
//
// One source file includes TableObjectWork.h and instantiates the class: template class TableObject<Z_Farbe>;
#pragma once

#include "host/base/Z_MultiLanguageText.h"
#include "host/base/Z_PtrArray.h"
#include "host/data/IStorable.h"
#include "host/data/Members.h"

struct Table {
    const char *name, *prefix;
    // Rises only together with a structure step, or new databases look old. A new column needs neither.
    int versionNumber = 1;
};

template <class T, class Member> struct Column {
    constexpr Column(const char *columnName, Member T::*pointer, const char *memberName, const char *referenceName,
                     int textWidth = 0, const char *exchangeKey = nullptr)
        : name{columnName},
          member{pointer},
          key{exchangeKey                  ? exchangeKey
              : std::same_as<Member, X_Id> ? referenceName
                                           : memberName},
          width{textWidth} {}

    const char *name;
    Member T::*member;
    // The member's name, for references with "_id" behind it, unless the class says otherwise. Exchange files know it: whoever
    // renames the member gives the old one here.
    const char *key;
    // Characters that a text may have.
    int width;
};

// A column that is declared elsewhere, and one with its member, reader and writer.
#define COLUMN_OF(member, column, ...) \
    ENTRY(Column<Class, decltype(Class::member)>(column, &Class::member, #member, #member "_id" __VA_OPT__(, ) __VA_ARGS__))
#define COLUMN(Type, member, Name, ...) \
    MEMBER(Type, member, Name)          \
    COLUMN_OF(member, __VA_ARGS__)

// Print text of the table classes and sub-objects that have one.
struct WithDrucktext {
    Z_MultiLanguageText drucktext;
    const Z_MultiLanguageText &GetDrucktext() const { return drucktext; }
    Z_MultiLanguageText &GetDrucktext() { return drucktext; }
};

template <class T> class StorableListe;

template <class T> class TableObject : public IStorable {
public:
    using Class = T;
    using Liste = StorableListe<T>;

    static const Z_DataContainerDef &GetStaticDataContainerDef();
    const Z_DataContainerDef &GetDataContainerDef() const override;

    // The short name, unless the class says otherwise.
    QString GetName() const override;
    void SetEmpty() override;
    void ToDataContainer(Z_DataContainer &row) const override;
    void FromDataContainer(const Z_DataContainer &row) override;
    bool ToExchangeItem(Z_ExchangeItem *item) const override;
    bool FillFromExchangeItem(const Z_ExchangeItem *item) override;
    bool IsIntact() const override;

    // The same record id and the same content; time and user of the last change do not count.
    bool operator==(const TableObject &other) const;

private:
    const T &Self() const { return static_cast<const T &>(*this); }
    T &Self() { return static_cast<T &>(*this); }

    // Calls with each column and its place in the row.
    template <class Visitor> static void ForEachColumn(Visitor visitor);
};

// A loaded list of one table's objects, which it owns and which never move.
template <class T> class StorableListe : public IStorableSequenz, public Z_PtrArray<T> {
public:
    IStorable &AppendNew() override { return *this->AddNew(); }
    void Arrange(const std::vector<size_t> &places) override {
        auto elements = this->TakeAll();
        for (const size_t place : places) this->AddTail(std::move(elements[place]));
    }

    int GetAnzahl() const { return this->Anzahl(); }
    T *GetAt(int index) { return this->pElement(index); }
    const T *GetAt(int index) const { return this->pElement(index); }

    const T *FindByZid(Z_ID zid) const {
        return Find([&](const T &object) { return object.GetZid() == zid; });
    }
    const T *FindByKurzbez(const QString &kurzbez) const {
        return Find([&](const T &object) { return object.GetKurzbez() == kurzbez; });
    }

    // The first element that the condition holds for, or null.
    template <class Condition> const T *Find(Condition condition) const {
        for (const T &object : *this)
            if (condition(object)) return &object;
        return nullptr;
    }
};
