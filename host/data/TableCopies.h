// Whole tables of a server that is far away, in memory. Whoever asks for them again and again in one transaction, as jobs do that
// go through all records, gets them at once. Nobody else changes them meanwhile, and what the transaction changes itself is
// written into the copies, too.
#pragma once

#include "host/data/SqlTexts.h"

#include <map>
#include <span>

// A connection with the statements for the rows of its tables, which are built only once.
class RowConnection {
public:
    explicit RowConnection(std::unique_ptr<Z_Connection> connection) : connection_{std::move(connection)} {}

    Z_Connection *operator->() const { return connection_.get(); }
    Z_Connection &operator*() const { return *connection_; }
    Z_Statement &Prepared(const Z_DataContainerDef &def, RowAction action);

private:
    const std::unique_ptr<Z_Connection> connection_;
    std::map<std::pair<const Z_DataContainerDef *, RowAction>, Z_Statement *> statements_;
};

class TableCopies {
public:
    // Who answers a question about these tables: the server, until so many have come that all rows are there in less time.
    RowConnection &GetReader(std::span<const Z_DataContainerDef *const> tables, RowConnection &server);
    // Null for a table that hasn't been copied.
    RowConnection *Find(const Z_DataContainerDef &def);
    // At the end of the transaction, and after changes that nobody has written here.
    void Forget();

private:
    struct Copy {
        int questions = 0;
        qint64 size = 0;
        bool isWhole = false;
    };

    bool IsWhole(const Z_DataContainerDef &def, Z_Connection &server);
    void Fill(const Z_DataContainerDef &def, Z_Connection &server);

    std::map<const Z_DataContainerDef *, Copy> copies_;
    std::unique_ptr<RowConnection> memory_;
};
