// An amount of money with four fixed decimals, and rounding as one does it on paper.
#pragma once

#include <QtGlobal>

#include <cmath>
#include <compare>

class Z_Currency {
public:
    constexpr Z_Currency() = default;
    explicit Z_Currency(double amount) : units_{std::llround(amount * 10000.0)} {}

    double ToDouble() const { return double(units_) / 10000.0; }
    friend constexpr auto operator<=>(Z_Currency, Z_Currency) = default;

private:
    qint64 units_ = 0;
};

class Z_RunderAufNkStellen {
public:
    explicit Z_RunderAufNkStellen(int decimals) : scale_{std::pow(10.0, decimals)} {}

    // Half away from zero; the last digit of a product is noise, so that 1.005 counts as it reads.
    double Runde(double value) const {
        const double scaled = value * scale_;
        return std::round(scaled + std::copysign(std::abs(scaled) * 1e-14, scaled)) / scale_;
    }

private:
    double scale_;
};
