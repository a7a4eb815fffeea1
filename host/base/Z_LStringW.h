// Texts, and reading and writing numbers in them.
#pragma once

#include <QRegularExpression>
#include <QString>
#include <QStringList>

using namespace Qt::Literals::StringLiterals;

using Z_LStringW = QString;

inline bool EqualNoCase(QStringView a, QStringView b) { return a.compare(b, Qt::CaseInsensitive) == 0; }

// "," and "." are both the decimal sign, thousands points are not allowed.
// A text that is no number gives 0 and false.
bool GetFloat(const QString &text, double &value);

// The template with the parameter in place of "@(1)".
inline QString EvaluateString(QString pattern, const QString &parameter) { return pattern.replace(u"@(1)"_s, parameter); }

// A search typed by the user; what is no valid expression is searched as plain text.
class Z_RegExp {
public:
    explicit Z_RegExp(const QString &pattern);
    // Position of the first match, -1 for none.
    qsizetype Match(const QString &text) const { return expression_.match(text).capturedStart(); }

private:
    QRegularExpression expression_;
};
