#include "Z_NumberFormat.h"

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
    QString number = text.trimmed();
    if (!symbol_.isEmpty() && number.endsWith(symbol_, Qt::CaseInsensitive)) number = number.chopped(symbol_.size()).trimmed();

    if (thousandSeparator_.isNull()) {
        number.replace(u',', u'.');
    } else {
        const QStringList parts = number.split(decimalSeparator_);
        QStringList groups = parts[0].split(thousandSeparator_);
        for (qsizetype i = 1; i < groups.size(); ++i)
            if (groups[i].size() != groupSize) return {};
        number = groups.join(QString{});
        if (parts.size() > 1) number += u'.' + parts.mid(1).join(u'.');
    }
    bool valid = false;
    const double value = number.toDouble(&valid);
    if (!valid || !std::isfinite(value) || number.contains(u'e', Qt::CaseInsensitive)) return {};
    return value;
}
