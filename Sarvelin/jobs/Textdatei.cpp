#include "Sarvelin/jobs/Textdatei.h"

#include "host/base/Z_Error.h"
#include "host/base/Z_FileName.h"
#include "host/base/Z_Resource.h"

#include <QFile>
#include <QRegularExpression>
#include <QStringDecoder>

#include <optional>

namespace {

constexpr qint64 maxSize = 1 << 28;
constexpr const char *windows1252 = "windows-1252";

bool ReportFile(const QString &path, const QString &reason) {
    ZGetActiveErrorHandler().AddError(path + u": "_s + reason);
    return false;
}

// Letters of European languages and typographic signs. In older texts their bytes hardly ever stand side by side.
bool IsWritten(QChar c) { return (c >= u'\u00c0' && c < u'\u0530') || (c >= u'\u2000' && c < u'\u2200'); }

// By the file's mark. Without one it is UTF-8, or what spreadsheets save on older systems, but never some of both. Otherwise
// says in which line the first wrong letter stands.
std::optional<QString> Decode(const QByteArray &bytes, qsizetype &wrongLine) {
    const auto marked = QStringConverter::encodingForData(bytes);
    QStringDecoder decoder{marked.value_or(QStringConverter::Utf8), QStringConverter::Flag::Stateless};
    const QString text = decoder(bytes);
    if (!decoder.hasError()) return text;
    // Macs have other umlauts, and end their lines in their own way.
    const bool isFromMac = bytes.contains('\r') && !bytes.contains('\n');
    if (!marked && !isFromMac && std::ranges::none_of(text, IsWritten)) return QStringDecoder{windows1252}(bytes);
    wrongLine = text.first(text.indexOf(QChar::ReplacementCharacter)).count(u'\n') + 1;
    return {};
}

// What stands between the fields: tabs, or what spreadsheets save unasked. Null when the first row has none of them.
QChar FindSeparator(const QString &text) {
    static const QRegularExpression lineEnd{u"[\r\n]"_s}, quoted{u"\"[^\"]*\""_s};
    QString titles = text.left(text.indexOf(lineEnd));
    if (titles.contains(u'\t')) return u'\t';
    titles.remove(quoted);
    return titles.contains(u';') ? u';' : titles.contains(u',') ? u',' : QChar{};
}

bool EndsField(QChar c, QChar separator = u'\t') { return c == separator || c == u'\n' || c == u'\r'; }

// Where the quotes around a field end that holds separators, line breaks or quotes; -1 when they are part of its text.
qsizetype FindClosingQuote(QStringView text, QChar separator) {
    if (!text.startsWith(u'"')) return -1;
    // No field holds a tab, and a single quote from a text editor shall not swallow the next rows.
    if (separator == u'\t') text = text.left(text.indexOf(separator));
    for (qsizetype at = text.indexOf(u'"', 1); at >= 0; at = text.indexOf(u'"', at + 2))
        if (at + 1 == text.size() || text[at + 1] != u'"')
            return at + 1 == text.size() || EndsField(text[at + 1], separator) ? at : -1;
    return -1;
}

// Takes the first row off the text. Fields come without the blanks around them, the last one as it stands.
QStringList TakeRow(QStringView &text, QChar separator) {
    QStringList felder;
    for (bool isLast = false; !isLast;) {
        const qsizetype closing = FindClosingQuote(text, separator);
        const auto end = std::find_if(text.begin() + closing + 1, text.end(), [&](QChar c) { return EndsField(c, separator); });
        isLast = end == text.end() || *end != separator;
        QString feld = closing < 0 ? QStringView{text.begin(), end}.toString()
                                   : text.mid(1, closing - 1).toString().replace(u"\"\""_s, u"\""_s);
        felder << (isLast ? feld : feld.trimmed());
        text = {end, text.end()};
        if (!isLast) text = text.mid(1);
    }
    text = text.mid(text.startsWith(u"\r\n") ? 2 : 1);
    return felder;
}

} // namespace

QString ToFeld(QString text) {
    if (std::ranges::none_of(std::as_const(text), [](QChar c) { return EndsField(c); })) return text;
    text.replace(u"\r\n"_s, u" "_s);
    for (QChar &c : text)
        if (EndsField(c)) c = u' ';
    return text;
}

TextdateiWriter::TextdateiWriter(const QString &path) : file_{ToNativePath(path)} {
    // With a mark, since spreadsheets would take it for another encoding.
    if (file_.open(QIODevice::WriteOnly)) file_.write("\xef\xbb\xbf");
}

void TextdateiWriter::Write(const QStringList &felder) {
    QStringList row;
    for (const QString &feld : felder) {
        QString text = ToFeld(feld);
        // A spreadsheet would drop these quotes, and begin new columns at the other signs.
        if (text.contains(u'"') || text.contains(u',') || text.contains(u';'))
            text = u'"' + text.replace(u"\""_s, u"\"\""_s) + u'"';
        row << text;
    }
    file_.write((row.join(u'\t') + u"\r\n"_s).toUtf8());
}

bool TextdateiWriter::Commit() { return file_.commit() || ReportFile(file_.fileName(), file_.errorString()); }

bool IsWindows1252(const QString &text) {
    QStringEncoder encoder{windows1252};
    const QByteArray bytes = encoder(text);
    return !encoder.hasError();
}

bool ReadTextdatei(const QString &path, const std::function<bool(const QStringList &felder)> &row, Textdateiformat *format) {
    QFile file{ToNativePath(path)};
    if (!file.open(QIODevice::ReadOnly)) return ReportFile(path, file.errorString());
    if (file.size() > maxSize) return ReportFile(path, ZGetText("ZST_TEXTDATEI_UNLESBAR"));
    const QByteArray bytes = file.readAll();
    if (file.error() != QFile::NoError) return ReportFile(path, file.errorString());
    qsizetype wrongLine = 0;
    const auto text = Decode(bytes, wrongLine);
    if (!text) return ReportFile(path, EvaluateString(ZGetText("ZST_TEXTDATEI_KODIERUNG"), QString::number(wrongLine)));
    const QChar separator = FindSeparator(*text);
    if (separator.isNull()) return ReportFile(path, ZGetText("ZST_TEXTDATEI_OHNE_TABULATOR"));
    // The older encodings have a byte for each letter.
    if (format) *format = {.isUnicode = text->size() < bytes.size(), .separator = separator};
    for (QStringView rest = *text; !rest.isEmpty();)
        if (!row(TakeRow(rest, separator))) break;
    return true;
}
