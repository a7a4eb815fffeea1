#include "host/base/Z_NumberFormat.h"

#include "host/base/Z_Currency.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int groupSize = 3;

// What stands between thousands signs. The last group may still be growing.
enum class Groups { None, Growing, Whole };

// With a point between thousands, "1.500" is Whole, "1.50" and "1." are Growing, "0.500" and
// "1.5000" are None. Digits without any such sign are one group and Whole at any length.
Groups Judge(const QStringList &groups) {
    if (groups.size() == 1) return Groups::Whole;
    const QString &first = groups.front();
    if (first.isEmpty() || first.size() > groupSize || first.startsWith(u'0')) return Groups::None;
    if (!std::all_of(groups.begin() + 1, groups.end() - 1, [](const QString &group) { return group.size() == groupSize; }))
        return Groups::None;
    if (groups.back().size() > groupSize) return Groups::None;
    return groups.back().size() == groupSize ? Groups::Whole : Groups::Growing;
}

} // namespace

QString Z_NumberFormat::ToPlainString(double value) const {
    QString text = QString::number(Z_RunderAufNkStellen{decimals_}.Runde(value), 'f', decimals_);
    // What rounds to nothing has no sign.
    if (text.startsWith(u'-') && text.toDouble() == 0.0) text.remove(0, 1);
    return text.replace(u'.', decimalSeparator_);
}

QString Z_NumberFormat::Group(QString number, QChar separator) const {
    const qsizetype first = number.startsWith(u'-');
    qsizetype end = number.indexOf(decimalSeparator_);
    if (end < 0) end = number.size();
    // Goes from right to left, so that an insertion doesn't shift the places still to come.
    // Stopping at "first" keeps "-123" from becoming "-.123".
    for (qsizetype at = end - groupSize; at > first; at -= groupSize) number.insert(at, separator);
    return number;
}

QString Z_NumberFormat::ToString(double value) const {
    QString text = ToPlainString(value);
    if (!thousandSeparator_.isNull()) text = Group(text, thousandSeparator_);
    return symbol_.isEmpty() ? text : text + u' ' + symbol_;
}

QString Z_NumberFormat::ToFieldString(double value) const {
    // Whole numbers without a unit are names of something: table 1500.
    const bool isName = decimals_ == 0 && symbol_.isEmpty();
    // Groups with the sign at which Read splits, so that the field's text is read back as the same
    // number.
    return isName ? ToPlainString(value) : Group(ToPlainString(value), GetTypedThousandSeparator());
}

QChar Z_NumberFormat::GetTypedThousandSeparator() const {
    if (!thousandSeparator_.isNull()) return thousandSeparator_;
    const QChar own = QLocale{}.groupSeparator().front();
    // One sign can't do both.
    return own != decimalSeparator_ ? own : decimalSeparator_ == u',' ? u'.' : u',';
}

std::optional<double> Z_NumberFormat::ToDouble(const QString &text) const {
    const auto typed = Read(text);
    return typed && typed->complete ? std::optional{typed->value} : std::nullopt;
}

std::optional<Z_TypedNumber> Z_NumberFormat::Read(const QString &text) const {
    QString number = text.trimmed();
    // Becomes the length of the longest beginning of the symbol on which the text ends: with
    // "EUR", "12 EU" gives 2, which is read as 12 but not as complete.
    qsizetype symbolSize = symbol_.size();
    while (!number.endsWith(QStringView{symbol_}.left(symbolSize), Qt::CaseInsensitive)) --symbolSize;
    number = number.chopped(symbolSize).trimmed();

    Z_TypedNumber typed;
    typed.negative = number.startsWith(u'-');
    if (typed.negative || number.startsWith(u'+')) number.remove(0, 1);

    qsizetype point = number.indexOf(decimalSeparator_);
    QStringList groups = number.left(point).split(GetTypedThousandSeparator());
    Groups state = Judge(groups);
    // A single sign that parts no thousands is the decimal sign.
    if (point < 0 && groups.size() == 2 && state != Groups::Whole) {
        // With a point between thousands, "12.5" has the groups "12" and "5": the decimal sign is
        // at 2, and "5" is left to the decimals.
        point = groups[0].size();
        groups.removeLast();
        state = Groups::Whole;
    }
    // "1.234.5" may still grow to "1.234.567", but in "1.23,4" the decimal sign has closed a group
    // that is too short.
    if (state == Groups::None || (state == Groups::Growing && point >= 0)) return {};

    QString decimals = point < 0 ? QString{} : number.mid(point + 1);
    const QString digits = groups.join(QString{}) + decimals;
    if (!std::ranges::all_of(digits, [](QChar c) { return c >= u'0' && c <= u'9'; })) return {};
    while (decimals.endsWith(u'0')) decimals.chop(1);

    typed.value = (groups.join(QString{}) + u'.' + decimals).toDouble() * (typed.negative ? -1 : 1);
    if (!std::isfinite(typed.value)) return {};
    typed.decimals = int(decimals.size());
    typed.complete = !digits.isEmpty() && state == Groups::Whole && (symbolSize == 0 || symbolSize == symbol_.size());
    return typed;
}
