/*
 * Reads decimal numbers and prepares the user's searches.
 */
#include "host/base/Z_LStringW.h"

#include <cmath>

bool GetFloat(const QString &text, double &value) {
    bool valid = false;
    value = QString{text}.replace(u',', u'.').toDouble(&valid);
    valid = valid && std::isfinite(value);
    if (!valid) value = 0.0;
    return valid;
}

Z_RegExp::Z_RegExp(const QString &pattern) : expression_{pattern, QRegularExpression::CaseInsensitiveOption} {
    // Escaped, "a(" finds just these two characters.
    if (!expression_.isValid()) expression_.setPattern(QRegularExpression::escape(pattern));
}
