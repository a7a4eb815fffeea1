// An amount of money with four fixed decimals, and rounding as one does it on paper.
#pragma once

#include <QtGlobal>

#include <algorithm>
#include <cmath>
#include <compare>

class Z_Currency {
public:
    constexpr Z_Currency() = default;
    // What is too much becomes the highest amount, and no number becomes 0.
    explicit Z_Currency(double amount)
        : units_{std::isnan(amount) ? 0 : std::llround(std::clamp(amount * 10000.0, -highest, highest))} {}

    double ToDouble() const { return double(units_) / 10000.0; }
    friend constexpr auto operator<=>(Z_Currency, Z_Currency) = default;

private:
    // The last number below 2^63.
    static constexpr double highest = 0x1.fffffffffffffp62;

    qint64 units_ = 0;
};

class Z_RunderAufNkStellen {
public:
    explicit Z_RunderAufNkStellen(int decimals) : scale_{std::pow(10.0, decimals)} {}

    // Half away from zero; the last digit of a product is noise, so that 1.005 counts as it reads.
    double Runde(double value) const {
        const double scaled = value * scale_;
        // With more digits the noise would count.
        if (std::abs(scaled) > 1e12) return value;
        return std::round(scaled + std::copysign(std::abs(scaled) * 1e-14, scaled)) / scale_;
    }

private:
    double scale_;
};
