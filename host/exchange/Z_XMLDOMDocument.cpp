#include "host/exchange/Z_XMLDOMDocument.h"

#include "host/base/Z_FileName.h"
#include "host/base/Z_SaveFiles.h"

#include <QFile>
#include <QXmlStreamReader>
#include <QXmlStreamWriter>

#include <algorithm>
#include <iterator>
#include <optional>

namespace {

// In the order of the value's kinds.
constexpr const char16_t *typeNames[] = {u"string", u"int32", u"double", u"bool", u"id", u"blob", u"int16", u"currency"};
static_assert(std::size(typeNames) == std::variant_size_v<Z_ExchangeValue::Content>);

constexpr int deepestNesting = 200;

// XML has no place for most control characters. Half a character, out of damaged data, would spoil all that follows it.
QString Allowed(QString text) {
    if (!text.isValidUtf16()) text = QString::fromUtf8(text.toUtf8());
    return text.removeIf([](QChar c) {
        return (c < u' ' && c != u'\t' && c != u'\n' && c != u'\r') || c == QChar{0xfffe} || c == QChar{0xffff};
    });
}

// Line ends are written as references: a reader would turn "\r\n" into "\n".
void WriteText(QXmlStreamWriter &xml, const QString &text) {
    qsizetype from = 0;
    for (qsizetype at; (at = text.indexOf(u'\r', from)) >= 0; from = at + 1) {
        xml.writeCharacters(text.mid(from, at - from));
        xml.writeEntityReference(u"#13"_s);
    }
    xml.writeCharacters(text.mid(from));
}

template <size_t index> Z_ExchangeValue::Content ContentFrom(const QString &text) {
    using Value = std::variant_alternative_t<index, Z_ExchangeValue::Content>;
    if constexpr (std::same_as<Value, X_Blob>) {
        // Half of some bytes is worse than none: a reader keeps what it has no value for.
        const auto bytes = QByteArray::fromBase64Encoding(text.toLatin1(), QByteArray::AbortOnBase64DecodingErrors);
        return bytes ? X_Blob{*bytes} : X_Blob{};
    } else if constexpr (std::same_as<Value, X_String>) {
        return Value{text};
    } else {
        // So is 0 for a text that says something else.
        const auto value = Z_ExchangeValue{QString{}, text}.Get<typename Value::Plain>();
        double number = 0.0;
        const bool saysZero = EqualNoCase(text, u"false") || (GetFloat(text, number) && number == 0.0);
        return value == typename Value::Plain{} && !saysZero ? Value{} : Value{value};
    }
}

template <size_t... index> Z_ExchangeValue::Content ContentFrom(size_t type, const QString *text, std::index_sequence<index...>) {
    Z_ExchangeValue::Content content;
    ((type == index && (content = text ? ContentFrom<index>(*text)
                                       : Z_ExchangeValue::Content{std::in_place_index<index>}, true)) || ...);
    return content;
}

} // namespace

void StartDocument(QXmlStreamWriter &xml) {
    xml.setAutoFormatting(true);
    xml.setAutoFormattingIndent(2);
    xml.writeStartDocument();
}

void WriteItem(QXmlStreamWriter &xml, const Z_ExchangeItem &item, const std::optional<QString> &key) {
    xml.writeStartElement(item.GetName());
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
        if (token == QXmlStreamReader::DTD) xml.raiseError(u"a document type is not allowed"_s);
        if (token == QXmlStreamReader::StartElement) return true;
    }
    return false;
}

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
            if (++count > most) return true;
            at = text.indexOf(text[at], at + 1);
            if (at < 0) return false;
        }
    }
    return false;
}

std::unique_ptr<Z_ExchangeItem> ReadItem(QXmlStreamReader &xml, int depth) {
    const QString name = xml.name().toString();
    const QXmlStreamAttributes attributes = xml.attributes();
    if (depth > deepestNesting) xml.raiseError(u"nested too deeply"_s);

    if (attributes.hasAttribute(u"type"_s)) {
        const auto *const type = std::ranges::find(typeNames, attributes.value(u"type"_s), [](auto *t) { return QStringView{t}; });
        if (type == std::end(typeNames)) xml.raiseError(u"unknown type"_s);
        const bool isNull = attributes.value(u"null"_s) == u"true";
        const QString text = xml.readElementText();
        auto value = std::make_unique<Z_ExchangeValue>(name);
        constexpr std::make_index_sequence<std::size(typeNames)> all;
        value->SetContent(ContentFrom(size_t(type - typeNames), isNull ? nullptr : &text, all));
        return value;
    }
    if (attributes.value(u"list"_s) == u"keyed") {
        auto list = std::make_unique<Z_ExchangeStringKeySequence>(name);
        while (xml.readNextStartElement()) {
            const QString key = xml.attributes().value(u"key"_s).toString();
            auto item = ReadItem(xml, depth + 1);
            auto *const record = item->GetExchangeItemClass();
            if (!record) xml.raiseError(u"a keyed list holds records"_s);
            else list->AddItem(key, (item.release(), std::unique_ptr<Z_ExchangeItemClass>{record}));
        }
        return list;
    }
    if (attributes.hasAttribute(u"list"_s)) {
        auto list = std::make_unique<Z_ExchangeItemSequence>(name);
        while (xml.readNextStartElement()) list->AddItem(ReadItem(xml, depth + 1));
        return list;
    }
    auto record = std::make_unique<Z_ExchangeItemClass>(name);
    record->AddVersionEntry(attributes.value(u"version"_s).toInt());
    while (xml.readNextStartElement()) record->AddItem(ReadItem(xml, depth + 1));
    return record;
}

bool Z_XMLDOMDocument::Save(const QString &path, Z_Error &error) const {
    Z_SaveFiles file;
    return file.Add(path, text_, error) && file.Commit(error);
}

bool Z_XMLDOMDocument::Load(const QString &path, Z_Error &error) {
    QFile file{ToNativePath(path)};
    if (file.open(QIODevice::ReadOnly)) {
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
    if (!xml.hasError()) return item;
    error.AddTailDetailError(u"line %1: %2"_s.arg(xml.lineNumber()).arg(xml.errorString()));
    return nullptr;
}
