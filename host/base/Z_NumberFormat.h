// How a number with its unit or currency is shown and read: sign, number, blank, symbol.
#pragma once

#include "Z_LStringW.h"

#include <QLocale>

#include <optional>

// What somebody has typed so far.
struct Z_TypedNumber {
    double value = 0.0;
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
    // A null character for no grouping.
    void SetThousandSeparator(QChar separator) { thousandSeparator_ = separator; }

    QString ToString(double value) const;
    // Without symbol and grouping, as one types it.
    QString ToPlainString(double value) const;
    // With or without symbol and grouping; nothing for a text that is no amount. Without grouping "," and "."
    // are both the decimal separator.
    std::optional<double> ToDouble(const QString &text) const;
    // Nothing for a text that can't become a number.
    std::optional<Z_TypedNumber> Read(const QString &text) const;

private:
    QString symbol_;
    int decimals_;
    QChar decimalSeparator_ = QLocale{}.decimalPoint().front();
    QChar thousandSeparator_;
};

using Z_UnitFormat = Z_NumberFormat;
using Z_CurrencyFormat = Z_NumberFormat;
