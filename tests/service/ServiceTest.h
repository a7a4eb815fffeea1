// Requests to the module over a database of the test's own, and their answers as a text that shows shape and types:
// "text", 1, 1.0, true; a list has "[]" behind its name.
#pragma once

#include "Sarvelin/model/Z_ZSarvelinBoFactory.h"
#include "Sarvelin/service/ZSarvelinService.h"
#include "tests/TestWorkSpace.h"

#include <gtest/gtest.h>

// A database whose every call ends in an exception.
class FailingWorkSpace : public IWorkSpace {
    // The thrown value is an int and not a std::exception, so a handler for std::exception does
    // not catch it; code under test needs a catch-all to survive.
    bool Insert(const IStorable &) override { throw 1; }
    bool Update(const IStorable &) override { throw 1; }
    bool Delete(const IStorable &) override { throw 1; }
    bool BeginTransaction() override { throw 1; }
    // Returns false without throwing, so a caller that goes on after it meets the exception only
    // at its next call to the database.
    bool BeginSnapshot() override { return false; }
    bool Commit() override { throw 1; }
    // Stays silent so that cleanup after a failure can run; a throw from a destructor during
    // unwinding would end the program.
    void Rollback() override {}
    Z_StatementExecutor &GetStatementExecutor() override { throw 1; }
    bool LoadRow(Z_ID, IStorable &) override { throw 1; }
    void LoadRows(const Z_DataContainerDef &, const Z_Zid_Array &, IStorableSequenz &) override { throw 1; }
    bool LoadFirst(const IStorable &, IStorable &) override { throw 1; }
    void LoadAll(const IStorable &, const char *, IStorableSequenz &) override { throw 1; }
    void ReadRows(const Z_DataContainerDef &, const QString &, std::span<const Z_ColumnValue>, const RowVisitor &) override {
        throw 1;
    }
    bool StoreRow(Z_DataContainer) override { throw 1; }
};

// GoogleTest builds a new fixture for each test, so hersteller starts again as "MUSTER". A test
// stores rows with Add, sends a request with Ask or Service and compares the text that Describe
// makes of the answer.
class ServiceTest : public testing::Test {
protected:
    using Arguments = std::initializer_list<Z_ExchangeValue>;

    ServiceTest() {
        // Has to come before the Add below, which already inserts a row.
        Z_ZSarvelinBoFactory::RegisterTableDefs(*workspace);
        hersteller = Add<Z_Sarvell_Hersteller>(u"MUSTER"_s);
    }

    // Stores a new object, which the function has filled, and gives back its record id.
    template <class T> Z_ID Add(const QString &kurzbez, const std::function<void(T &)> &fill = {}) {
        auto object = Z_ZSarvelinBoFactory::Create<T>();
        // The requires checks let one template serve types with different setters; a branch whose
        // setter is missing is not compiled at all.
        if constexpr (requires { object->SetHersteller(hersteller); }) object->SetHersteller(hersteller);
        if constexpr (requires { object->GetDrucktext(); }) AddDrucktext(*object, kurzbez);
        if constexpr (requires { object->SetAktiv(1); }) object->SetAktiv(1);
        if constexpr (requires { object->SetKurzbez(kurzbez); }) object->SetKurzbez(kurzbez);
        if constexpr (requires { object->SetBezeichnung(kurzbez); }) object->SetBezeichnung(kurzbez + u" lang"_s);
        // Runs after the defaults and before the insert, so the function can override them:
        // SetAktiv(0) wins over the 1 above.
        if (fill) fill(*object);
        // An EXPECT, since ASSERT macros return without a value and cannot stand in a function
        // that gives back an id.
        EXPECT_TRUE(workspace->Insert(*object));
        return object->GetZid();
    }
    // The same for an element of a system's list.
    template <class Liste> auto &AddTo(Liste &liste, const QString &kurzbez) {
        // The reference is to the element in the list itself, so what the caller sets later is
        // stored with the system.
        auto &element = *liste.AddNew();
        element.nummer = liste.Anzahl();
        element.kurzbez = kurzbez;
        if constexpr (requires { element.GetDrucktext(); }) AddDrucktext(element, kurzbez);
        if constexpr (requires { element.aktiv; }) element.aktiv = 1;
        if constexpr (requires { element.bezeichnung; }) element.bezeichnung = kurzbez + u" lang"_s;
        return element;
    }

    // The answer, or of it only the first item of that name.
    std::string Ask(const QString &name, Arguments arguments = {}, const QString &part = {}) {
        return Ask(name, ToRecord(arguments), part);
    }
    // One of the construction services, of the manufacturer "MUSTER".
    std::string Service(int nr, Arguments arguments = {}, const QString &part = {}) {
        Z_ExchangeItemClass record = ToRecord(arguments);
        // Added here, so tests pass neither; a request without a manufacturer goes through Ask
        // directly.
        record.Add(u"servicenr"_s, nr);
        record.Add(u"hersteller"_s, u"MUSTER"_s);
        return Ask(u"$get_konstruktion_data"_s, record, part);
    }
    std::string Ask(const QString &name, const Z_ExchangeItemClass &arguments, const QString &part) {
        const Answer answer = ZSarvelinService{*workspace}.FillExchangeContainer(name, arguments);
        // "no answer" means that the service gave back no object, "nothing" that the answer lacks
        // the part asked for.
        if (!answer) return "no answer";
        const Z_ExchangeItem *const item = part.isEmpty() ? answer.get() : Find(*answer, part);
        return item ? Describe(*item).toStdString() : "nothing";
    }

    static int Count(const std::string &text, const std::string &part) {
        int count = 0;
        // Moves on by one character, so overlapping hits count too: "aa" is twice in "aaa".
        for (size_t at = text.find(part); at != std::string::npos; at = text.find(part, at + 1)) ++count;
        return count;
    }

    static Z_ExchangeItemClass ToRecord(Arguments arguments) {
        Z_ExchangeItemClass record{u"request"_s};
        // The elements of an initializer_list are const, so each value is copied into an object
        // that the record then owns.
        for (const Z_ExchangeValue &value : arguments) record.AddItem(std::make_unique<Z_ExchangeValue>(value));
        return record;
    }

    static QString Describe(const Z_ExchangeItem &item, int depth = 0) {
        QString text = u"  "_s.repeated(depth) + item.GetName();
        // The exact match picks the overload for Z_ExchangeValue, so this is no endless recursion.
        if (const auto *const value = item.GetExchangeValue()) return text + u' ' + Describe(*value) + u'\n';
        if (const auto *const list = item.GetExchangeItemSequence()) {
            text += u" []\n"_s;
            for (int i = 0; i < list->GetCount(); ++i) text += Describe(*list->GetItemByIdx(i), depth + 1);
            return text;
        }
        text += u'\n';
        // Relies on an item being a record when it is neither value nor list.
        for (const auto &child : item.GetExchangeItemClass()->GetItems()) text += Describe(*child, depth + 1);
        return text;
    }

    TestWorkSpace workspace;
    // Owns what is added from now on.
    Z_ID hersteller;

private:
    static void AddDrucktext(auto &object, const QString &kurzbez) {
        object.GetDrucktext().SetText(u"de"_s, kurzbez + u" deutsch"_s);
        object.GetDrucktext().SetText(u"en"_s, kurzbez + u" english"_s);
    }

    // Searches depth first, the item before its children, so the first hit in reading order wins;
    // null if there is none.
    static const Z_ExchangeItem *Find(const Z_ExchangeItem &item, const QString &name) {
        if (item.GetName() == name) return &item;
        const Z_ExchangeItem *found = nullptr;
        if (const auto *const list = item.GetExchangeItemSequence())
            for (int i = 0; !found && i < list->GetCount(); ++i) found = Find(*list->GetItemByIdx(i), name);
        if (const auto *const record = item.GetExchangeItemClass())
            for (const auto &child : record->GetItems())
                if (!found) found = Find(*child, name);
        return found;
    }

    static QString Describe(const Z_ExchangeValue &value) {
        const QString text = value.GetStringValue();
        if (value.IsNull()) return u"null"_s;
        if (std::holds_alternative<X_String>(value.GetContent())) return u'"' + text + u'"';
        // A double without a point gets ".0", so 165 held as a double reads 165.0 and as an
        // integer 165, while 8.5 stays as it is.
        const bool isWholeDouble = std::holds_alternative<X_Double>(value.GetContent()) && !text.contains(u'.');
        return isWholeDouble ? text + u".0"_s : text;
    }
};
