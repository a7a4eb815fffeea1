/*
 * Turns a tree of exchange items into XML text and back, and moves such text to and from files.
 * WriteItem marks an element by its attributes, type for a value, list for a list and neither for
 * a record, and ReadItem chooses by the same marks, so both must change together. ReadItem leaves
 * the reader at the end of its element, from where ReadToChild goes on to the next one. A fault in
 * the text is raised in the reader itself, which then gives no more tokens: the recursion runs
 * out, and CreateFromXML reports the fault.
 */
#include "host/exchange/Z_XMLDOMDocument.h"

#include "host/base/Z_FileName.h"
#include "host/base/Z_Resource.h"
#include "host/base/Z_SaveFiles.h"

#include <QFile>
#include <QXmlStreamReader>
#include <QXmlStreamWriter>

#include <algorithm>
#include <iterator>

namespace {

// In the order of the value's kinds.
constexpr const char16_t *typeNames[] = {u"string", u"int32", u"double", u"bool", u"id", u"blob", u"int16", u"currency"};
// This compares only the number of kinds. Swapped names would still compile, yet write values
// under a wrong type and read them as another kind.
static_assert(std::size(typeNames) == std::variant_size_v<Z_ExchangeValue::Content>);

// Each level is one more call of ReadItem inside the last, so this limits the stack that a text
// can use up.
constexpr int deepestNesting = 200;

// XML has no place for most control characters. Half a character, out of damaged data, would spoil all that follows it.
QString Allowed(QString text) {
    if (!text.isValidUtf16()) text = QString::fromUtf8(text.toUtf8());
    return text.removeIf(
        [](QChar c) { return (c < u' ' && c != u'\t' && c != u'\n' && c != u'\r') || c == QChar{0xfffe} || c == QChar{0xffff}; });
}

// Line ends are written as references: a reader would turn "\r\n" into "\n".
void WriteText(QXmlStreamWriter &xml, const QString &text) {
    // "a\r\nb" goes out in three pieces: "a", the reference #13 and "\nb".
    qsizetype from = 0;
    for (qsizetype at; (at = text.indexOf(u'\r', from)) >= 0; from = at + 1) {
        xml.writeCharacters(text.mid(from, at - from));
        xml.writeEntityReference(u"#13"_s);
    }
    xml.writeCharacters(text.mid(from));
}

// False for a text that says something else: an import would write it over the right value. White space counts for nothing.
bool Parse(const QString &text, X_String &value) {
    value = text;
    return true;
}
bool Parse(const QString &text, X_Blob &value) {
    QByteArray code = text.toLatin1();
    code.removeIf([](char c) { return QByteArrayView{" \t\r\n"}.contains(c); });
    const auto bytes = QByteArray::fromBase64Encoding(code, QByteArray::AbortOnBase64DecodingErrors);
    value = *bytes;
    // The length must be checked as well, since the decoder takes a text without its padding:
    // "QUI=" and "QUI" both give the two bytes "AB", but the second may have been cut short and is
    // refused.
    return bytes && code.size() % 4 == 0;
}
bool Parse(const QString &text, X_Bool &value) {
    const QString word = text.trimmed().toLower();
    value = word == u"true" || word == u"1";
    return value.Get() || word == u"false" || word == u"0";
}
template <class Number> bool Parse(const QString &text, X_Value<Number> &value) {
    bool valid = false;
    if constexpr (std::integral<Number>) {
        const qlonglong whole = text.trimmed().toLongLong(&valid);
        value = Number(whole);
        // 40000 is a whole number but beyond the 32767 of an int16, so the answer is false and the
        // cut value must not be used.
        return valid && std::in_range<Number>(whole);
    } else if constexpr (std::same_as<Number, Z_ID>) {
        value = Z_ID{text.trimmed().toLongLong(&valid)};
        return valid;
    } else {
        double number = 0.0;
        valid = GetFloat(text.trimmed(), number);
        value = Number{number};
        return valid;
    }
}

void RefuseValue(QXmlStreamReader &xml, const QString &text) {
    constexpr int most = 40;
    const QString shown = text.size() > most ? text.left(most) + u" …"_s : text;
    xml.raiseError(EvaluateString(ZGetText(u"ZST_XML_WERT_UNLESBAR"_s), shown));
}

// Null has a type, but no text.
bool Parse(const QString &text, size_t type, bool isNull, Z_ExchangeValue::Content &content) {
    // The new content is null until something is put into it, so for a null it is enough that no
    // text stands there.
    const auto parse = [&](auto &value) { return isNull ? text.trimmed().isEmpty() : Parse(text, value); };
    return [&]<size_t... index>(std::index_sequence<index...>) {
        // The variant needs its index at compile time, so each index is compared with the type in
        // turn. An unknown type comes in as the number of kinds, matches none of them and gives
        // false.
        return ((type == index && parse(content.emplace<index>())) || ...);
    }
    (std::make_index_sequence<std::size(typeNames)>{});
}

} // namespace

void StartDocument(QXmlStreamWriter &xml) {
    xml.setAutoFormatting(true);
    xml.setAutoFormattingIndent(2);
    xml.writeStartDocument();
}

void WriteItem(QXmlStreamWriter &xml, const Z_ExchangeItem &item, const std::optional<QString> &key) {
    xml.writeStartElement(item.GetName());
    // An empty key is written, too; only items outside a keyed list come without one.
    if (key) xml.writeAttribute(u"key"_s, Allowed(*key));
    if (const auto *value = item.GetExchangeValue()) {
        xml.writeAttribute(u"type"_s, QString::fromUtf16(typeNames[value->GetContent().index()]));
        if (value->IsNull()) xml.writeAttribute(u"null"_s, u"true"_s);
        else WriteText(xml, Allowed(value->GetStringValue()));
    } else if (const auto *list = item.GetExchangeItemSequence()) {
        const auto *const keyed = dynamic_cast<const Z_ExchangeStringKeySequence *>(list);
        xml.writeAttribute(u"list"_s, keyed ? u"keyed"_s : u"plain"_s);
        for (int i = 0; i < list->GetCount(); ++i)
            WriteItem(xml, *list->GetItemByIdx(i), keyed ? std::optional{keyed->GetKeyByIdx(i)} : std::nullopt);
    } else if (const auto *record = item.GetExchangeItemClass()) {
        if (record->GetVersionEntry()) xml.writeAttribute(u"version"_s, QString::number(record->GetVersionEntry()));
        for (const auto &child : record->GetItems()) WriteItem(xml, *child);
    }
    xml.writeEndElement();
}

bool ReadToRoot(QXmlStreamReader &xml) {
    while (!xml.atEnd()) {
        const auto token = xml.readNext();
        // The raised error also ends the loop, so the answer is false.
        if (token == QXmlStreamReader::DTD) xml.raiseError(u"a document type is not allowed"_s);
        if (token == QXmlStreamReader::StartElement) return true;
    }
    return false;
}

// Counts in the raw bytes, before the reader parses them. Comments, CDATA sections and processing
// instructions are skipped whole, because quotes have no meaning there. Where an end mark or a
// closing quote is missing the answer is false, and the reader is left to report the broken text.
bool HasTooManyAttributes(QByteArrayView text) {
    constexpr int most = 100;
    constexpr std::pair<const char *, const char *> others[] = {{"<!--", "-->"}, {"<![CDATA[", "]]>"}, {"<?", "?>"}};
    for (qsizetype at = text.indexOf('<'); at >= 0; at = text.indexOf('<', at)) {
        const auto *const other =
            std::ranges::find_if(others, [&](const auto &marks) { return text.sliced(at).startsWith(marks.first); });
        if (other != std::end(others)) {
            at = text.indexOf(other->second, at);
            if (at < 0) return false;
            continue;
        }
        for (int count = 0; at < text.size() && text[at] != '>'; ++at) {
            if (text[at] != '"' && text[at] != '\'') continue;
            // Each quoted text in a tag counts as one attribute, so the 101st gives true. The jump
            // to the closing quote keeps a '>' inside a value from ending the tag.
            if (++count > most) return true;
            at = text.indexOf(text[at], at + 1);
            if (at < 0) return false;
        }
    }
    return false;
}

QString GetFault(const QXmlStreamReader &xml) {
    return EvaluateString(ZGetText(u"ZST_ZEILE"_s), QString::number(xml.lineNumber())) + u": "_s + xml.errorString();
}

bool ReadToChild(QXmlStreamReader &xml) {
    for (auto token = xml.readNext(); token != QXmlStreamReader::Invalid; token = xml.readNext()) {
        if (token == QXmlStreamReader::StartElement) return true;
        if (token == QXmlStreamReader::EndElement) return false;
        // Indentation between the children is white space and passes. After other text the next
        // token is Invalid, which ends the loop.
        if (token == QXmlStreamReader::Characters && !xml.isWhitespace()) RefuseValue(xml, xml.text().toString());
    }
    return false;
}

std::unique_ptr<Z_ExchangeItem> ReadItem(QXmlStreamReader &xml, int depth) {
    const QString name = xml.name().toString();
    // Kept as a copy, since the reader drops the attributes when it moves on.
    const QXmlStreamAttributes attributes = xml.attributes();
    if (depth > deepestNesting) xml.raiseError(u"nested too deeply"_s);

    if (attributes.hasAttribute(u"type"_s)) {
        const auto *const type =
            std::ranges::find(typeNames, attributes.value(u"type"_s), [](auto *t) { return QStringView{t}; });
        if (type == std::end(typeNames)) xml.raiseError(u"unknown type"_s);
        // This also moves the reader to the end of the element, and raises an error when another
        // element stands inside the value.
        const QString text = xml.readElementText();
        Z_ExchangeValue::Content content;
        if (!Parse(text, size_t(type - typeNames), attributes.value(u"null"_s) == u"true", content)) RefuseValue(xml, text);
        return std::make_unique<Z_ExchangeValue>(name, std::move(content));
    }
    if (attributes.value(u"list"_s) == u"keyed") {
        // The text does not hold the comparator, so the records stay in the order in which they
        // were written.
        auto list = std::make_unique<Z_ExchangeStringKeySequence>(name);
        while (ReadToChild(xml)) {
            // Must be read before ReadItem, which moves the reader past this element.
            const QString key = xml.attributes().value(u"key"_s).toString();
            auto item = ReadItem(xml, depth + 1);
            // The same object as the item, seen as a record. The item has to release it before the
            // new pointer takes it, or it would have two owners.
            auto *const record = item->GetExchangeItemClass();
            if (!record) xml.raiseError(u"a keyed list holds records"_s);
            else list->AddItem(key, (item.release(), std::unique_ptr<Z_ExchangeItemClass>{record}));
        }
        return list;
    }
    if (attributes.hasAttribute(u"list"_s)) {
        auto list = std::make_unique<Z_ExchangeItemSequence>(name);
        while (ReadToChild(xml)) list->AddItem(ReadItem(xml, depth + 1));
        return list;
    }
    auto record = std::make_unique<Z_ExchangeItemClass>(name);
    // A missing version gives 0, which stands for none and is not written by WriteItem.
    record->AddVersionEntry(attributes.value(u"version"_s).toInt());
    while (ReadToChild(xml)) record->AddItem(ReadItem(xml, depth + 1));
    return record;
}

bool Z_XMLDOMDocument::Save(const QString &path, Z_Error &error) const {
    Z_SaveFiles file;
    return file.Add(path, text_, error) && file.Commit(error);
}

bool Z_XMLDOMDocument::Load(const QString &path, Z_Error &error) {
    QFile file{ToNativePath(path)};
    if (file.open(QIODevice::ReadOnly)) {
        // Nothing is parsed yet: a file that is no XML shows only in CreateFromXML.
        text_ = file.readAll();
        return true;
    }
    error.AddTailDetailError(u"%1: %2"_s.arg(path, file.errorString()));
    return false;
}

Z_XMLDOMDocument ToXML(const Z_ExchangeItem &item) {
    QByteArray text;
    QXmlStreamWriter xml{&text};
    StartDocument(xml);
    WriteItem(xml, item);
    xml.writeEndDocument();
    return Z_XMLDOMDocument{text};
}

std::unique_ptr<Z_ExchangeItem> CreateFromXML(const Z_XMLDOMDocument &document, Z_Error &error) {
    QXmlStreamReader xml{document.GetText()};
    if (HasTooManyAttributes(document.GetText())) xml.raiseError(u"too many attributes"_s);
    std::unique_ptr<Z_ExchangeItem> item;
    if (ReadToRoot(xml)) item = ReadItem(xml);
    // What stands behind it spoils the text as well.
    while (!xml.atEnd()) xml.readNext();
    // After a fault the item may be there but half filled, so the state of the reader decides.
    if (!xml.hasError()) return item;
    error.AddTailDetailError(GetFault(xml));
    return nullptr;
}
