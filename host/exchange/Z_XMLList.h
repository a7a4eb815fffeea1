// A file with a keyed list, written and read record by record: it may be larger than memory.
#pragma once

#include "host/base/Z_Error.h"
#include "host/exchange/Z_ExchangeItem.h"

#include <QFile>
#include <QSaveFile>
#include <QXmlStreamReader>
#include <QXmlStreamWriter>

class Z_XMLListWriter {
public:
    bool Open(const QString &path, const QString &name, Z_Error &error);
    void Write(const QString &key, const Z_ExchangeItemClass &record);
    // All records have been written.
    bool Finish(Z_Error &error);
    // Puts the file in its place.
    bool Commit(Z_Error &error) { return file_.commit() || Fail(error); }

private:
    bool Fail(Z_Error &error) const;

    QSaveFile file_;
    QXmlStreamWriter xml_;
};

class Z_XMLListReader {
public:
    // At its first record, also for the second time. False for a file that holds something else.
    bool Open(const QString &path, const QString &name, Z_Error &error);
    // The next record; null at the end and at a fault, which the error then tells.
    std::unique_ptr<Z_ExchangeItemClass> Read(Z_Error &error);
    // The record read last is at fault.
    void Refuse(const QString &text, Z_Error &error);
    // Of the record read last.
    const QString &GetKey() const { return key_; }

    qint64 GetSize() const { return size_; }
    qint64 GetPosition() const { return xml_.characterOffset(); }

private:
    bool Check(Z_Error &error) const;

    QFile file_;
    qint64 size_ = 0;
    QXmlStreamReader xml_;
    QString key_;
};
