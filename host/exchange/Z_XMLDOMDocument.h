// The XML form of exchange records. What is written comes back the same: names, order, types, null values,
// empty lists and every character that XML allows.
#pragma once

#include "host/base/Z_Error.h"
#include "host/exchange/Z_ExchangeItem.h"

#include <optional>

class QXmlStreamReader;
class QXmlStreamWriter;

class Z_XMLDOMDocument {
public:
    Z_XMLDOMDocument() = default;
    explicit Z_XMLDOMDocument(QByteArray text) : text_{std::move(text)} {}

    const QByteArray &GetText() const { return text_; }

    // Replaces an older file only when the new one is complete.
    bool Save(const QString &path, Z_Error &error) const;
    bool Load(const QString &path, Z_Error &error);

private:
    QByteArray text_;
};

Z_XMLDOMDocument ToXML(const Z_ExchangeItem &item);

// Null, with the reason in the error, for a text that ends early, is no exchange record or declares a document type.
std::unique_ptr<Z_ExchangeItem> CreateFromXML(const Z_XMLDOMDocument &document, Z_Error &error);

// For whoever writes and reads a document in parts.
void StartDocument(QXmlStreamWriter &xml);
void WriteItem(QXmlStreamWriter &xml, const Z_ExchangeItem &item, const std::optional<QString> &key = {});
// Records have a handful. The reader compares each attribute of an element with all others: thousands would take it minutes.
bool HasTooManyAttributes(QByteArrayView text);
// False for a text without one, and for one that declares a document type.
bool ReadToRoot(QXmlStreamReader &xml);
// With its line.
QString GetFault(const QXmlStreamReader &xml);
// To the next element inside the one that the reader stands in; false at its end. A text between them is a value that has lost
// its type.
bool ReadToChild(QXmlStreamReader &xml);
// Of the element that the reader stands at. Its faults are the reader's.
std::unique_ptr<Z_ExchangeItem> ReadItem(QXmlStreamReader &xml, int depth = 0);
