/*
 * Judges typed text while it grows: Read of the number format parses it, and InRange decides
 * whether more digits could still bring it into range.
 */
#include "host/base/Z_Validator.h"

#include <algorithm>

namespace {

using State = IValidator::State;

// More digits take a number away from 0, never back to it.
State InRange(double value, double lowest, double highest) {
    // For 10 to 50, "1" is Unfinished, as it may become 15, but "60" is Impossible. For -50 to
    // -10, "-5" is Unfinished and "-60" Impossible.
    if (value >= lowest && value <= highest) return State::Valid;
    if (value > highest && value > 0.0) return State::Impossible;
    if (value < lowest && value < 0.0) return State::Impossible;
    return State::Unfinished;
}

const Z_NumberFormat &WholeNumber() {
    // Static, since validators keep only a pointer to their format.
    static const Z_NumberFormat format{{}, 0};
    return format;
}

} // namespace

State Z_StringValidator::Check(const QString &text) const {
    return std::ranges::any_of(text, [this](QChar c) { return forbidden_.contains(c); }) ? State::Impossible : State::Valid;
}

State Z_KeyValidator::Check(const QString &text) const {
    const bool forbidden =
        std::ranges::any_of(text, [](QChar c) { return c.category() == QChar::Other_Control || c == u'|' || c == u'\\'; });
    return forbidden || text.size() > maxLength_ ? State::Impossible : State::Valid;
}

State Z_NumberValidator::Check(const QString &text) const {
    if (text.trimmed().isEmpty()) return State::Valid;
    const auto typed = format_->Read(text);
    if (!typed || typed->decimals > decimals_) return State::Impossible;
    // A minus alone has the value 0, which InRange could let pass, so the sign itself is judged.
    if (typed->negative && lowest_ >= 0.0) return State::Impossible;
    const State state = InRange(typed->value, lowest_, highest_);
    return state == State::Valid && !typed->complete ? State::Unfinished : state;
}

QString Z_NumberValidator::GetExample() const {
    constexpr double withAllSigns = 1234.5;
    return format_->ToFieldString(std::clamp(withAllSigns, lowest_, highest_));
}

Z_IntValidator::Z_IntValidator(int lowest, int highest) : Z_IntValidator{WholeNumber(), lowest, highest} {}

QString Z_IntValidator::ToStored(const QString &valid) const {
    const auto number = GetFormat()->ToDouble(valid);
    // The cast fits: Check has kept the value within int limits and without decimals. Blank text
    // is valid and stored as empty.
    return number ? QString::number(int(*number)) : QString{};
}
