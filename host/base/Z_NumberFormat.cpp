#include "Z_NumberFormat.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr int groupSize = 3;
}

QString Z_NumberFormat::ToPlainString(double value) const {
    QString text = QString::number(value, 'f', decimals_);
    // What rounds to nothing has no sign.
    if (text.startsWith(u'-') && text.toDouble() == 0.0) text.remove(0, 1);
    return text.replace(u'.', decimalSeparator_);
}

QString Z_NumberFormat::ToString(double value) const {
    QString text = ToPlainString(value);
    if (!thousandSeparator_.isNull()) {
        const qsizetype first = text.startsWith(u'-');
        qsizetype end = text.indexOf(decimalSeparator_);
        if (end < 0) end = text.size();
        for (qsizetype at = end - groupSize; at > first; at -= groupSize) text.insert(at, thousandSeparator_);
    }
    return symbol_.isEmpty() ? text : text + u' ' + symbol_;
}

std::optional<double> Z_NumberFormat::ToDouble(const QString &text) const {
    const auto typed = Read(text);
    return typed && typed->complete ? std::optional{typed->value} : std::nullopt;
}

std::optional<Z_TypedNumber> Z_NumberFormat::Read(const QString &text) const {
    const QString trimmed = text.trimmed();
    qsizetype symbolSize = symbol_.size();
    while (!trimmed.endsWith(QStringView{symbol_}.left(symbolSize), Qt::CaseInsensitive)) --symbolSize;

    const bool grouping = !thousandSeparator_.isNull();
    QString number; // with a point, whatever the language
    int digits = 0; // since the last separator
    bool grouped = false, fraction = false;
    const auto groupIsWhole = [&] { return !grouped || digits == groupSize; };
    for (const QChar c : trimmed.chopped(symbolSize).trimmed()) {
        if (c >= u'0' && c <= u'9') {
            number += c;
            ++digits;
        } else if ((c == u'-' || c == u'+') && number.isEmpty()) {
            number += c;
        } else if (grouping && c == thousandSeparator_ && !fraction) {
            if (!groupIsWhole() || digits == 0 || digits > groupSize) return {};
            grouped = true;
            digits = 0;
        } else if ((c == decimalSeparator_ || (!grouping && (c == u',' || c == u'.'))) && !fraction && groupIsWhole()) {
            number += u'.';
            fraction = true;
            digits = 0;
        } else {
            return {};
        }
    }

    Z_TypedNumber typed;
    typed.value = number.toDouble();
    if (!std::isfinite(typed.value)) return {};
    typed.decimals = fraction ? digits : 0;
    typed.negative = number.startsWith(u'-');
    const bool hasDigits = std::ranges::any_of(number, [](QChar c) { return c.isDigit(); });
    typed.complete = hasDigits && (fraction || groupIsWhole()) && (symbolSize == 0 || symbolSize == symbol_.size());
    return typed;
}
