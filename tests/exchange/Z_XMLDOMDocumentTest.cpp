/*
 * Round-trips exchange records through XML text and checks that damaged or unsuitable input yields
 * a null pointer plus an error, not a partial record. EveryKind builds the sample, ToXML and Parse
 * are the two directions, and ExpectEqual walks both trees side by side. The later tests go
 * through files: one saves and loads a document, the other has a list reader open a file by the
 * name of its root element.
 */
#include "host/exchange/Z_XMLDOMDocument.h"
#include "host/exchange/Z_XMLList.h"

#include <QFile>
#include <QTemporaryDir>

#include <gtest/gtest.h>

#include <limits>

namespace {

// Takes the error of calls whose caller looks at the returned pointer alone. They all share this
// one object, so its content says nothing about a particular call.
Z_Error ignored;

std::unique_ptr<Z_ExchangeItem> Parse(const QByteArray &text, Z_Error &error = ignored) {
    return CreateFromXML(Z_XMLDOMDocument{text}, error);
}

Z_ExchangeItemClass EveryKind() {
    Z_ExchangeItemClass record{u"antwort"_s};
    record.AddVersionEntry(3);
    // Blanks and tabs at either end belong to the value. The next item is harder still, because
    // its whole content is white space, which a reader may mistake for indentation.
    record.Add(u"blanks"_s, u"  two, and a tab\t "_s);
    record.Add(u"only_blank"_s, u" "_s);
    // An XML parser turns a literal \r\n or a lone \r into \n. This text therefore comes back
    // unchanged only if the carriage returns are written in escaped form.
    record.Add(u"lines"_s, u"a\nb\r\nc\rd\n"_s);
    // Covers the markup characters, letters outside ASCII and a character that takes two UTF-16
    // units in a QString.
    record.Add(u"umlauts"_s, u"Größe <&> \"\U0001F4CF\""_s);
    record.Add(u"empty"_s, QString{});
    record.Add(u"null_text"_s, X_String{});
    record.Add(u"null_number"_s, X_Double{});
    record.Add(u"int"_s, std::numeric_limits<int>::min());
    record.Add(u"short"_s, qint16{-7});
    // The sum is 0.30000000000000004, not 0.3. It takes 17 significant digits to get the same
    // double back; with 15 it would be read as 0.3.
    record.Add(u"double"_s, 0.1 + 0.2);
    // The smallest positive double, about 4.9e-324. A conversion that treats such tiny numbers as
    // underflow would refuse it or make it zero.
    record.Add(u"tiny"_s, std::numeric_limits<double>::denorm_min());
    record.Add(u"bool"_s, true);
    record.Add(u"currency"_s, Z_Currency{-12.3456});
    // 9223372036854775807 has no exact double, so an ID that took a detour through floating point
    // would come back changed.
    record.Add(u"id"_s, Z_ID{std::numeric_limits<qint64>::max()});
    // The length is given because the first byte is zero; without it the array would end there and
    // be empty.
    record.Add(u"blob"_s, QByteArray{"\0\1\xff", 3});
    record.Add(u"empty_blob"_s, QByteArray{});
    record.AddRecord(u"empty_record"_s);
    record.AddList(u"empty_list"_s);
    auto &list = record.AddList(u"list"_s);
    // One list holds a plain value and two records of the same name. Entries are told apart by
    // their position, so the order has to survive as well.
    list.AddItem(std::make_unique<Z_ExchangeValue>(u"v"_s, 1));
    list.AddRecord(u"r"_s).Add(u"same"_s, 1);
    list.AddRecord(u"r"_s).Add(u"same"_s, 2);
    record.AddKeyedList(u"keyed"_s).AddRecord(u"Ä \"b\"\n&"_s, u"r"_s).AddVersionEntry(1);
    return record;
}

// Two items with everything below them.
void ExpectEqual(const Z_ExchangeItem &a, const Z_ExchangeItem &b) {
    // The traces nest with the recursion, so a failure message shows the names from the root down
    // to the item that differs.
    SCOPED_TRACE(a.GetName().toStdString());
    ASSERT_EQ(a.GetName(), b.GetName());
    // On references typeid gives the dynamic type, so a plain list and a keyed one count as
    // different. The unchecked accesses to b below rely on this equality.
    ASSERT_TRUE(typeid(a) == typeid(b));
    if (const auto *value = a.GetExchangeValue()) {
        EXPECT_TRUE(value->GetContent() == b.GetExchangeValue()->GetContent())
            << b.GetExchangeValue()->GetStringValue().toStdString();
    } else if (const auto *list = a.GetExchangeItemSequence()) {
        const auto *const other = b.GetExchangeItemSequence();
        // This has to end the comparison, because the loops below use the count of the first list
        // to index both.
        ASSERT_EQ(list->GetCount(), other->GetCount());
        for (int i = 0; i < list->GetCount(); ++i) ExpectEqual(*list->GetItemByIdx(i), *other->GetItemByIdx(i));
        // This is null for a list without keys, and the loop condition then ends the loop before
        // its first pass.
        const auto *const keyed = dynamic_cast<const Z_ExchangeStringKeySequence *>(list);
        for (int i = 0; keyed && i < list->GetCount(); ++i)
            EXPECT_EQ(keyed->GetKeyByIdx(i), static_cast<const Z_ExchangeStringKeySequence *>(other)->GetKeyByIdx(i));
    } else {
        const auto *const record = a.GetExchangeItemClass(), *const other = b.GetExchangeItemClass();
        EXPECT_EQ(record->GetVersionEntry(), other->GetVersionEntry());
        ASSERT_EQ(record->GetItems().size(), other->GetItems().size());
        for (size_t i = 0; i < record->GetItems().size(); ++i) ExpectEqual(*record->GetItems()[i], *other->GetItems()[i]);
    }
}

} // namespace

TEST(Xml, GivesBackWhatWasWritten) {
    const auto record = EveryKind();
    Z_Error error;
    const auto read = Parse(ToXML(record).GetText(), error);
    ASSERT_NE(read, nullptr) << error.GetDetails().join(u'\n').toStdString();
    ExpectEqual(record, *read);
}

TEST(Xml, HalfACharacterCostsNothingElse) {
    Z_ExchangeItemClass record{u"antwort"_s};
    // 0xd83d is the first half of a surrogate pair without its second half, so it has no valid
    // UTF-8 form. What becomes of it is left open; the letter before it and the item after it must
    // survive.
    record.Add(u"half"_s, u"a"_s + QChar{0xd83d});
    record.Add(u"next"_s, u"b"_s);
    const auto read = Parse(ToXML(record).GetText());
    ASSERT_NE(read, nullptr);
    const auto &items = read->GetExchangeItemClass()->GetItems();
    ASSERT_EQ(items.size(), 2u);
    EXPECT_TRUE(items[0]->GetExchangeValue()->GetStringValue().startsWith(u'a'));
    EXPECT_EQ(items[1]->GetExchangeValue()->GetStringValue(), u"b"_s);
}

TEST(Xml, ATextThatStopsAnywhereIsACleanError) {
    // Without trimming, the longest prefixes might lack nothing but white space at the end, would
    // still be complete documents and would rightly be read.
    const QByteArray whole = ToXML(EveryKind()).GetText().trimmed();
    for (qsizetype size = 0; size < whole.size(); ++size) {
        Z_Error error;
        ASSERT_EQ(Parse(whole.left(size), error), nullptr) << size;
        ASSERT_FALSE(error.IsEmpty()) << size;
    }
}

TEST(Xml, RefusesWhatIsNoExchangeRecord) {
    // Elements nested 100,000 deep and never closed. A reader that recursed for each level without
    // a limit could run out of stack before it noticed the missing end tags.
    const QByteArray deep = QByteArray{"<a>"}.repeated(100'000);
    // A document type is refused even when it declares nothing, as the second text shows. The
    // others include an unknown type, a child inside a value, text without a type, text in a list,
    // content in a null value, a keyed entry without a key and a second root.
    for (const QByteArray &text : {
             QByteArray{"<!DOCTYPE a [<!ENTITY e SYSTEM \"file:///etc/passwd\">]><a type=\"string\">&e;</a>"},
             QByteArray{"<!DOCTYPE a><a/>"},
             QByteArray{"<a type=\"date\">1</a>"},
             QByteArray{"<a type=\"string\">x<b/></a>"},
             QByteArray{"<a><b>5</b></a>"},
             QByteArray{"<a list=\"plain\">5</a>"},
             QByteArray{"<a type=\"double\" null=\"true\">5</a>"},
             QByteArray{"<a list=\"keyed\"><b type=\"int32\">1</b></a>"},
             QByteArray{"<a/><b/>"},
             QByteArray{"no xml"},
             deep,
             "<a" + QByteArray{" b=\"1\""}.repeated(50'000) + "/>",
         }) {
        Z_Error error;
        EXPECT_EQ(Parse(text, error), nullptr) << text.left(60).constData();
        EXPECT_FALSE(error.IsEmpty()) << text.left(60).constData();
    }
}

TEST(Xml, AValueIsReadExactlyOrRefused) {
    // The value stands on the second line of the text, and the line number in the message checked
    // at the end depends on that.
    const auto read = [](const char *type, const char *text, Z_Error &error = ignored) {
        return Parse(QByteArray{"<a>\n<b type=\""} + type + "\">" + text + "</b>\n</a>", error);
    };
    for (const char *type : {"int32", "double", "bool", "id", "int16", "currency"}) {
        // A number must be used up to its last character, so "12 mm" is not read as 12. "1e999" is
        // beyond the range of a double and must not turn into infinity.
        for (const char *text : {"", "12 mm", "ja", "1.234,50", "1e999", "nan", "99999999999999999999x"})
            EXPECT_EQ(read(type, text), nullptr) << type << text;
        // Blanks and line breaks around a value are allowed, in contrast to foreign characters.
        const auto item = read(type, " 1\n");
        ASSERT_NE(item, nullptr) << type;
        EXPECT_EQ(item->GetExchangeItemClass()->GetItemValue(u"b")->GetInt32Value(), 1) << type;
    }
    // These are refused, not cut or rounded: 40000 exceeds the 32767 of an int16, and 1.5 is no
    // int32. "AQI" is Base64 without the fourth character that would complete the group.
    for (const auto &[type, text] : {std::pair{"int32", "99999999999"},
                                     {"int16", "40000"},
                                     {"int32", "1.5"},
                                     {"blob", "AQ*AAA"},
                                     {"blob", "AQI"},
                                     {"blob", "Größe"}})
        EXPECT_EQ(read(type, text), nullptr) << type << text;
    // White space inside Base64 is skipped. "AQID" stands for the three bytes 1, 2 and 3.
    EXPECT_EQ(read("blob", "AQ\n  ID")->GetExchangeItemClass()->GetItemValue(u"b")->GetBlobValue().Get(), "\1\2\3");
    Z_Error error;
    read("double", "12 mm", error);
    EXPECT_EQ(error.GetDetails(), QStringList{u"Zeile 2: Der Wert \"12 mm\" kann nicht gelesen werden."_s});
}

TEST(Xml, AFileIsReplacedWholeOrNotAtAll) {
    const QTemporaryDir folder;
    const QString path = folder.filePath(u"Größe.xml"_s);
    Z_Error error;
    ASSERT_TRUE(ToXML(EveryKind()).Save(path, error));
    // The folder does not exist, so nothing can be written there, and Save has to say so in the
    // error.
    EXPECT_FALSE(ToXML(EveryKind()).Save(folder.filePath(u"missing/a.xml"_s), error));
    EXPECT_FALSE(error.IsEmpty());

    Z_XMLDOMDocument document;
    ASSERT_TRUE(document.Load(path, error));
    ExpectEqual(EveryKind(), *CreateFromXML(document, error));
    EXPECT_FALSE(document.Load(folder.filePath(u"missing.xml"_s), error));
}

// The reader would take minutes for them. It looks at a file in parts.
TEST(XmlList, ThousandsOfAttributesAreRefusedWhereverTheyBegin) {
    const QTemporaryDir folder;
    const QString path = folder.filePath(u"a.xml"_s);
    constexpr int most = 1 << 20, attributes = 5000;
    // The opening list tag has 20 characters, so with most - 100 blanks the next tag starts 80
    // bytes before the 1 MiB mark and its 5000 attributes run across it. The other values put it
    // right at the start, just behind the mark and far behind it.
    for (const int blanks : {0, most - 100, most, 3 * most}) {
        // The single attribute is the counter-check: the same layout has to open and give an
        // entry, so a refusal is due to the number of attributes and not to the blanks.
        for (const int count : {1, attributes}) {
            QByteArray text = "<liste list=\"keyed\">" + QByteArray(blanks, ' ') + "<a";
            for (int i = 0; i < count; ++i) text += " a" + QByteArray::number(i) + "='1'";
            QFile file{path};
            ASSERT_TRUE(file.open(QIODevice::WriteOnly) && file.write(text + "/></liste>") > 0);
            // Closing writes out what is still buffered, so the reader finds the whole text.
            file.close();
            Z_XMLListReader reader;
            Z_Error error;
            EXPECT_EQ(reader.Open(path, u"liste"_s, error), count == 1) << blanks;
            EXPECT_EQ(error.IsEmpty(), count == 1);
            // Read is called after a refused Open too and must then return null.
            EXPECT_EQ(reader.Read(error) != nullptr, count == 1);
        }
    }
}
