// How a number with its unit or currency is shown and read: sign, number, blank, symbol.
#pragma once

#include "Z_LStringW.h"

#include <QLocale>

#include <optional>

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

private:
    QString symbol_;
    int decimals_;
    QChar decimalSeparator_ = QLocale{}.decimalPoint().front();
    QChar thousandSeparator_;
};

using Z_UnitFormat = Z_NumberFormat;
using Z_CurrencyFormat = Z_NumberFormat;
