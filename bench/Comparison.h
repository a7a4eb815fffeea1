// What the benchmarks share: names and texts of usual length, and plain SQLite calls to set the module's work beside.
#pragma once

#include "host/data/Z_DataContainer.h"

#include <benchmark/benchmark.h>
#include <sqlite3.h>

#include <algorithm>
#include <chrono>
#include <string>
#include <vector>

using namespace std::string_literals;

template <class T> void Describe(T &object, int number) {
    object.kurzbez = u"Kurzbez %1"_s.arg(number);
    object.bezeichnung = u"Bezeichnung für Größe %1"_s.arg(number);
    object.drucktext.SetText(u"DE"_s, u"Rollladen nach Maß mit geprüfter Führung, Ausführung %1"_s.arg(number));
    object.drucktext.SetText(u"EN"_s, u"Made-to-measure shutter with tested guides, variant %1"_s.arg(number));
}

struct PlainValue {
    int type = SQLITE_NULL;
    sqlite3_int64 whole = 0;
    double number = 0.0;
    std::string bytes;
};

inline std::vector<PlainValue> ReadPlain(sqlite3_stmt *statement) {
    std::vector<PlainValue> values(size_t(sqlite3_column_count(statement)));
    for (int i = 0; i < int(values.size()); ++i) {
        PlainValue &value = values[size_t(i)];
        value.type = sqlite3_column_type(statement, i);
        if (value.type == SQLITE_INTEGER) value.whole = sqlite3_column_int64(statement, i);
        else if (value.type == SQLITE_FLOAT) value.number = sqlite3_column_double(statement, i);
        else if (value.type != SQLITE_NULL) {
            const auto *const bytes = static_cast<const char *>(sqlite3_column_blob(statement, i));
            value.bytes.assign(bytes, size_t(sqlite3_column_bytes(statement, i)));
        }
    }
    return values;
}

// The database through SQLite's own interface, with statements that are prepared once.
class PlainDatabase {
public:
    explicit PlainDatabase(const QString &path) {
        sqlite3_open(path.toUtf8().constData(), &database_);
        // What is stored goes into the file itself, as the workspace has it.
        for (const char *pragma : {"journal_mode=WAL", "synchronous=NORMAL", "cache_size=-65536", "wal_autocheckpoint=1"})
            Run("PRAGMA "s + pragma);
    }
    ~PlainDatabase() {
        for (sqlite3_stmt *const statement : statements_) sqlite3_finalize(statement);
        sqlite3_close(database_);
    }
    PlainDatabase(const PlainDatabase &) = delete;

    sqlite3_stmt *Prepare(const QString &sql) {
        sqlite3_stmt *statement = nullptr;
        if (sqlite3_prepare_v2(database_, sql.toUtf8().constData(), -1, &statement, nullptr) != SQLITE_OK) std::abort();
        return statements_.emplace_back(statement);
    }
    void Run(const std::string &sql) { sqlite3_exec(database_, sql.c_str(), nullptr, nullptr, nullptr); }
    // The file is locked once, not for every row.
    void InTransaction(auto action) {
        Run("BEGIN");
        action();
        Run("COMMIT");
    }

private:
    sqlite3 *database_ = nullptr;
    std::vector<sqlite3_stmt *> statements_;
};

// A row as the database holds it, written and read by hand.
class PlainRow {
public:
    PlainRow(PlainDatabase &database, const Z_DataContainerDef &def) {
        QStringList names;
        for (const Z_ColumnDef &column : def.GetColumns()) names << column.GetColName();
        load_ = database.Prepare(u"SELECT * FROM %1 WHERE %2=?"_s.arg(def.GetTableName(), names[0]));
        store_ = database.Prepare(u"UPDATE %1 SET %2=? WHERE %3=?1"_s.arg(def.GetTableName(), names.join(u"=?,"_s), names[0]));
    }

    void Load(Z_ID zid) {
        sqlite3_bind_int64(load_, 1, zid.ToInt64());
        sqlite3_step(load_);
        values_ = ReadPlain(load_);
        sqlite3_reset(load_);
    }

    void Store() {
        for (size_t i = 0; i < values_.size(); ++i) {
            const PlainValue &value = values_[i];
            const int place = int(i) + 1, size = int(value.bytes.size());
            if (value.type == SQLITE_INTEGER) sqlite3_bind_int64(store_, place, value.whole);
            else if (value.type == SQLITE_FLOAT) sqlite3_bind_double(store_, place, value.number);
            else if (value.type == SQLITE_TEXT) sqlite3_bind_text(store_, place, value.bytes.data(), size, SQLITE_STATIC);
            else if (value.type == SQLITE_BLOB) sqlite3_bind_blob(store_, place, value.bytes.data(), size, SQLITE_STATIC);
            else sqlite3_bind_null(store_, place);
        }
        if (sqlite3_step(store_) != SQLITE_DONE) std::abort();
        sqlite3_reset(store_);
    }

private:
    sqlite3_stmt *load_ = nullptr, *store_ = nullptr;
    std::vector<PlainValue> values_;
};

// All rows of a query, read by hand.
class PlainList {
public:
    PlainList(PlainDatabase &database, const QString &sql) : statement_{database.Prepare(sql)} {}

    void Read() {
        std::vector<std::vector<PlainValue>> rows;
        while (sqlite3_step(statement_) == SQLITE_ROW) rows.push_back(ReadPlain(statement_));
        sqlite3_reset(statement_);
        benchmark::DoNotOptimize(rows);
    }

private:
    sqlite3_stmt *statement_;
};

// Runs both in turn, so that they meet the same machine, and reports how many times longer the first one usually took. Each
// runs twice and counts once: memory that the other has freed would slow it. Cleaning up behind them does not count.
template <class CleanUp = decltype([] {})> void Compare(benchmark::State &state, auto own, auto byHand, CleanUp cleanUp = {}) {
    using Duration = std::chrono::duration<double>;
    const auto measure = [&](auto &action) {
        action();
        cleanUp();
        const auto start = std::chrono::steady_clock::now();
        action();
        const Duration taken = std::chrono::steady_clock::now() - start;
        cleanUp();
        return taken;
    };
    std::vector<Duration> ownTimes, plainTimes;
    for (auto _ : state) {
        ownTimes.push_back(measure(own));
        plainTimes.push_back(measure(byHand));
        state.SetIterationTime(ownTimes.back().count());
    }
    const auto median = [](std::vector<Duration> &times) {
        const auto middle = times.begin() + std::ptrdiff_t(times.size() / 2);
        std::ranges::nth_element(times, middle);
        return *middle;
    };
    state.counters["ratio"] = median(ownTimes) / median(plainTimes);
    state.counters["plain_us"] = median(plainTimes).count() * 1e6;
}
