#include "host/exchange/Z_XMLList.h"

#include "host/base/Z_FileName.h"
#include "host/exchange/Z_XMLDOMDocument.h"

bool Z_XMLListWriter::Open(const QString &path, const QString &name, Z_Error &error) {
    file_.setFileName(ToNativePath(path));
    if (!file_.open(QIODevice::WriteOnly)) return Fail(error);
    xml_.setDevice(&file_);
    StartDocument(xml_);
    xml_.writeStartElement(name);
    xml_.writeAttribute(u"list"_s, u"keyed"_s);
    return true;
}

void Z_XMLListWriter::Write(const QString &key, const Z_ExchangeItemClass &record) { WriteItem(xml_, record, key); }

bool Z_XMLListWriter::Finish(Z_Error &error) {
    xml_.writeEndDocument();
    return (!xml_.hasError() && file_.flush()) || Fail(error);
}

bool Z_XMLListWriter::Fail(Z_Error &error) const {
    error.AddTailDetailError(u"%1: %2"_s.arg(file_.fileName(), file_.errorString()));
    return false;
}

bool Z_XMLListReader::Open(const QString &path, const QString &name, Z_Error &error) {
    file_.close();
    file_.setFileName(ToNativePath(path));
    if (!file_.open(QIODevice::ReadOnly)) {
        error.AddTailDetailError(u"%1: %2"_s.arg(path, file_.errorString()));
        return false;
    }
    size_ = file_.size();
    xml_.setDevice(&file_);
    // In parts, and not as memory: a stick that is pulled out is a fault of the file, not the end of the program. What begins at
    // the end of a part is seen with what follows it.
    constexpr qint64 part = 1 << 20, more = 1 << 16;
    for (qint64 at = 0; at < size_ && !xml_.hasError(); at += part)
        if (file_.seek(at) && HasTooManyAttributes(file_.read(part + more))) xml_.raiseError(u"too many attributes"_s);
    file_.seek(0);
    if (ReadToRoot(xml_) && xml_.name() != name) xml_.raiseError(u"\"%1\" in place of \"%2\""_s.arg(xml_.name(), name));
    return Check(error);
}

std::unique_ptr<Z_ExchangeItemClass> Z_XMLListReader::Read(Z_Error &error) {
    if (ReadToChild(xml_)) {
        key_ = xml_.attributes().value(u"key"_s).toString();
        auto item = ReadItem(xml_);
        if (std::unique_ptr<Z_ExchangeItemClass> record{item->GetExchangeItemClass()}) {
            static_cast<void>(item.release());
            // Half a record is none.
            return Check(error) ? std::move(record) : nullptr;
        }
        xml_.raiseError(u"a keyed list holds records"_s);
    }
    // What stands behind the list spoils the file as well.
    while (!xml_.atEnd()) xml_.readNext();
    Check(error);
    return nullptr;
}

void Z_XMLListReader::Refuse(const QString &text, Z_Error &error) {
    xml_.raiseError(text);
    Check(error);
}

bool Z_XMLListReader::Check(Z_Error &error) const {
    if (!xml_.hasError()) return true;
    error.AddTailDetailError(file_.fileName() + u", "_s + GetFault(xml_));
    return false;
}
