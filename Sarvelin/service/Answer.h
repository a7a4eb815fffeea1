// Answers, written as tables: each line adds its part of an object's record, so that the table shows the record's shape.
//
//     constexpr std::tuple hoehe{Field{u"panzer", &Z_EinsatzHoehen::panzer},
//                                Field{u"maxpanzerhoehe", &Z_EinsatzHoehen::maxpanzerhoehe}};
//     constexpr std::tuple kasten{kurzbez, bezeichnung, drucktext, drucktext2, aktiv,
//                                 Field{u"kastenhoehe", &Z_Kasten::kastenhoehe},
//                                 List{u"panzerhoehenliste", u"panzerhoehe", &Z_Kasten::panzerhoehenliste, hoehe}};
//
//     AddFields(answer->AddRecord(u"kasten"_s), object, kasten, context);
//
// In place of a member stands a function where more is needed: of the object, or of the object and the context.
#pragma once

#include "Sarvelin/service/ServiceContext.h"

using Answer = std::unique_ptr<Z_ExchangeItemClass>;

inline Answer CreateAnswer(const QString &name = u"server_sarvelin"_s) { return std::make_unique<Z_ExchangeItemClass>(name); }

// Of a request for a choice: whether there is one, and whether the request itself has worked.
inline Answer AnswerWith(bool called, bool returned) {
    Answer answer = CreateAnswer();
    answer->Add(u"call_return"_s, called);
    answer->Add(u"return"_s, returned);
    return answer;
}

// A text of the program. It becomes a QString without being copied.
class Literal {
public:
    template <size_t size> constexpr Literal(const char16_t (&text)[size]) : text_{text}, size_{size - 1} {}
    operator QString() const { return operator""_s(text_, size_); }

private:
    const char16_t *text_;
    size_t size_;
};

template <class Function, class T> decltype(auto) Ask(const Function &function, const T &object, ServiceContext &context) {
    if constexpr (std::invocable<Function, const T &, ServiceContext &>) return std::invoke(function, object, context);
    else return std::invoke(function, object);
}

// Every line of the table adds to the record in turn. A single line is a table, too.
template <class T, class Table>
void AddFields(Z_ExchangeItemClass &record, const T &object, const Table &table, ServiceContext &context) {
    if constexpr (std::invocable<const Table &, Z_ExchangeItemClass &, const T &, ServiceContext &>) {
        table(record, object, context);
    } else {
        record.Reserve(std::tuple_size_v<Table>);
        std::apply([&](const auto &...line) { (line(record, object, context), ...); }, table);
    }
}

// A value: a member of the object, what a function says of it, or always the same.
template <class Source> struct Field {
    Literal key;
    Source source;

    template <class T> void operator()(Z_ExchangeItemClass &record, const T &object, ServiceContext &context) const {
        if constexpr (std::invocable<Source, const T &> || std::invocable<Source, const T &, ServiceContext &>)
            record.Add(key, Plain(Ask(source, object, context)));
        else record.Add(key, source);
    }
};
template <class Source> Field(Literal, Source) -> Field<Source>;

inline constexpr auto every = [](const auto &) { return true; };
inline constexpr auto isAktiv = [](const auto &object) { return object.GetAktiv() == 1; };

// A record in the list for each element that the condition holds for. Among the records of a table a damaged one is left
// out, and reported: the others are right without it. A system without one of its elements would not be.
template <class Elements, class Table, class Condition = decltype(every)>
void AddRecords(Z_ExchangeItemSequence &list, const QString &name, const Elements &elements, const Table &table,
                ServiceContext &context, const Condition &condition = every) {
    const auto add = [&](const auto &element) {
        if (!Ask(condition, element, context)) return;
        auto record = std::make_unique<Z_ExchangeItemClass>(name);
        AddFields(*record, element, table, context);
        list.AddItem(std::move(record));
    };
    for (const auto &element : elements) {
        if constexpr (std::derived_from<std::remove_cvref_t<decltype(element)>, IStorable>)
            ZLeaveOutDamaged([&] { add(element); });
        else add(element);
    }
}

// A list of records, which is there also when it is empty.
template <class Elements, class Table, class Condition = decltype(every)> struct List {
    Literal key, elementName;
    Elements elements;
    Table table;
    Condition condition = every;

    template <class T> void operator()(Z_ExchangeItemClass &record, const T &object, ServiceContext &context) const {
        AddRecords(record.AddList(key), elementName, Ask(elements, object, context), table, context, condition);
    }
};
template <class Elements, class Table, class Condition = decltype(every)>
List(Literal, Literal, Elements, Table, Condition = every) -> List<Elements, Table, Condition>;

// Lines that many records have.
namespace Fields {

inline constexpr Field exist{u"exist", 1};
// clang-format off
inline constexpr Field kurzbez{u"kurzbez", [](const auto &object) -> auto & { return object.GetKurzbez(); }};
inline constexpr Field bezeichnung{u"bezeichnung", [](const auto &object) -> auto & { return object.GetBezeichnung(); }};
inline constexpr Field materialbezug{u"materialbezug", [](const auto &object) -> auto & { return object.GetMaterialbezug(); }};
inline constexpr Field profilgruppe{u"profilgruppe", [](const auto &object) -> auto & { return object.GetProfilgruppe(); }};
inline constexpr Field aktiv{u"aktiv", [](const auto &object) -> auto & { return object.GetAktiv(); }};
// clang-format on
inline constexpr Field drucktext{u"drucktext", [](const auto &object, ServiceContext &context) {
                                     return object.GetDrucktext().GetText(context.GetSprache());
                                 }};
inline constexpr Field drucktext2{u"drucktext2", [](const auto &object, ServiceContext &context) {
                                      return object.GetDrucktext().GetText(context.GetSprache2());
                                  }};

} // namespace Fields

// The record of an object of which no more is said than its short name, or than that it is not there.
inline void AddExist(Z_ExchangeItemClass &record, int found, const QString &kurzbez) {
    record.Add(u"exist"_s, found);
    record.Add(u"kurzbez"_s, kurzbez);
}
inline void AddFound(Z_ExchangeItemClass &record, const QString &kurzbez) { AddExist(record, 1, kurzbez); }
inline void AddNotFound(Z_ExchangeItemClass &record, const QString &kurzbez) { AddExist(record, 0, kurzbez); }

// The answer of a request for one object: its record, or that it is not there.
template <class T, class Table>
Answer AnswerObject(const QString &name, const T *object, const Table &table, ServiceContext &context) {
    Answer answer = CreateAnswer();
    auto &record = answer->AddRecord(name);
    if (object) AddFields(record, *object, table, context);
    else AddNotFound(record, context.Arg(u"kurzbez"));
    return answer;
}
