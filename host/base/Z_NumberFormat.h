// How a number with its unit or currency is shown and read: sign, number, blank, symbol. There is one reader for all that
// users type and paste and for what files bring:
//
//     1.500   1.234.567,8   thousands, as the user's language writes them
//     1.5   12,5   0.500    any other single point or comma is the decimal sign
#pragma once

#include "host/base/Z_LStringW.h"

#include <QLocale>

#include <optional>

// What somebody has typed so far.
struct Z_TypedNumber {
    double value = 0.0;
    // Without the zeros at their end.
    int decimals = 0;
    bool negative = false;
    // False for a sign alone, half a group or half a symbol: more may make it a number.
    bool complete = false;
};

class Z_NumberFormat {
public:
    explicit Z_NumberFormat(QString symbol = {}, int decimals = 2) : symbol_{std::move(symbol)}, decimals_{decimals} {}

    const QString &GetSymbol() const { return symbol_; }
    int GetNbrOfDecimals() const { return decimals_; }
    QChar GetDecimalSeparator() const { return decimalSeparator_; }
    void SetDecimalSeparator(QChar separator) { decimalSeparator_ = separator; }
    // Groups what is shown; a null character for no grouping.
    void SetThousandSeparator(QChar separator) { thousandSeparator_ = separator; }

    QString ToString(double value) const;
    // Without symbol and grouping, as one types it.
    QString ToPlainString(double value) const;
    // Without symbol, as it stands in a field: in full, so that everybody sees what was understood.
    QString ToFieldString(double value) const;
    // With or without symbol and grouping; nothing for a text that is no number.
    std::optional<double> ToDouble(const QString &text) const;
    // Nothing for a text that can't become a number.
    std::optional<Z_TypedNumber> Read(const QString &text) const;

private:
    // What groups typed numbers, also where shown ones have no groups.
    QChar GetTypedThousandSeparator() const;
    QString Group(QString number, QChar separator) const;

    QString symbol_;
    int decimals_;
    QChar decimalSeparator_ = QLocale{}.decimalPoint().front();
    QChar thousandSeparator_;
};

using Z_UnitFormat = Z_NumberFormat;
using Z_CurrencyFormat = Z_NumberFormat;
