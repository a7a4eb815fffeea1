/*
 * Checks a formula by evaluating it once in a muParser cut down to the four operators and its
 * functions, with each variable standing at 1. The number itself is dropped: what counts is
 * whether the parser throws and how many values it finds. Each fault quotes the text as it was
 * typed.
 */
#include "host/formula/Z_Formel.h"

#include <muParser.h>

std::unique_ptr<IValidator> Z_Formel::CreateValidator() const { return std::make_unique<Z_FormelValidator>(variables_); }

QString Z_FormelValidator::FindFault(const QString &text) const {
    if (text.trimmed().isEmpty()) return {};
    // The parser always knows this operator.
    if (text.contains(u'?')) return u"%1: unexpected \"?\""_s.arg(text);
    try {
        mu::Parser parser;
        // Else the parser's own constants would pass for variables.
        parser.ClearConst();
        parser.EnableBuiltInOprt(false);
        // clang-format off
        parser.DefineOprt("+", [](double a, double b) { return a + b; }, mu::prADD_SUB);
        parser.DefineOprt("-", [](double a, double b) { return a - b; }, mu::prADD_SUB);
        parser.DefineOprt("*", [](double a, double b) { return a * b; }, mu::prMUL_DIV);
        parser.DefineOprt("/", [](double a, double b) { return a / b; }, mu::prMUL_DIV);
        // clang-format on
        for (const QString &name : variables_) parser.DefineConst(name.toLower().toStdString(), 1.0);
        // Both separators are decimal ones, so arguments are set apart by a semicolon.
        parser.SetArgSep(';');
        // "MAX(1,5;2)" becomes "max(1.5;2)"; the names were defined in lower case as well.
        parser.SetExpr(text.toLower().replace(u',', u'.').toStdString());
        int values = 0;
        parser.Eval(values);
        // "1;2" parses without an exception but yields two values.
        return values == 1 ? QString{} : u"%1: one value expected"_s.arg(text);
    } catch (const mu::Parser::exception_type &error) {
        return u"%1: %2"_s.arg(text, QString::fromStdString(error.GetMsg()));
    }
}
