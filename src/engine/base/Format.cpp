/*
 * Turns values into text for the placeholders of a format string. FormatList walks the text and
 * hands what stands between two braces to Filled, which picks the argument; FormatArgument::Text
 * then sends the value to the ValueText overload for its type. Most numbers become a Decimal, a
 * row of digit characters, which a Layout chosen from the form rounds, pads and groups.
 * Hexadecimal, NaN, infinities and extreme floats without a form bypass Decimal.
 */
#include "engine/base/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/base/Utf8.h"

namespace engine {
namespace {

/// Widths and precisions are read as bytes, so that no text can ask for a gigabyte of padding.
using Count = unsigned char;

/// A number as the digits of its shortest text. Rounding these, 0.35f becomes 0.4 as a reader expects, although the
/// float itself lies just below the half.
struct Decimal {
    bool IsNegative = false;
    std::string Whole;  // without leading zeros: empty below 1
    std::string Fraction;

    template <std::integral Integer> explicit Decimal(Integer number) : IsNegative(std::cmp_less(number, 0)) {
        // Cutting the minus off the text, instead of negating the number, also works for the
        // smallest 64-bit integer, which has no positive counterpart. Zero leaves both digit
        // strings empty.
        if (number != 0) Whole = std::to_string(number).substr(IsNegative);
    }

    template <std::floating_point Real> explicit Decimal(Real number) : IsNegative(number < 0) {
        if (number == 0) return;

        char buffer[32];
        std::string_view text(
            buffer, std::to_chars(buffer, std::end(buffer), std::abs(number), std::chars_format::scientific).ptr);
        std::string digits = ReplaceAll(TakeUntil(text, 'e'), ".", "");
        // The exponent plus one is the count of digits before the point: 1234.5 is written
        // 1.2345e+03, so four of the digits 12345 are whole. For 0.05, written 5e-02, the count is
        // -1, and one zero goes before the 5 in the fraction.
        const int wholeCount = *ParseNumber<int>(text) + 1;
        if (wholeCount <= 0) {
            Fraction = std::string(-wholeCount, '0') + digits;
            return;
        }
        // The shortest text drops trailing zeros: 1200 arrives as the digits 12 and needs four, so
        // the missing ones are filled in before the split.
        digits.resize(std::max<std::size_t>(digits.size(), wholeCount), '0');
        Whole = digits.substr(0, wholeCount);
        Fraction = digits.substr(wholeCount);
    }

    bool IsZero() const { return Whole.empty() && Fraction.find_first_not_of('0') == Fraction.npos; }
    // A number without a digit other than zero gets no minus, so -0.04 rounded to one decimal is
    // not shown as -0.0.
    std::string Sign() const { return IsNegative && !IsZero() ? "-" : ""; }

    Decimal Rounded(std::size_t decimals) const {
        Decimal result = *this;
        result.Fraction.resize(decimals, '0');
        const bool roundsUp = Fraction.size() > decimals && Fraction[decimals] >= '5';
        // The carry runs from the fraction into the whole part: 9.96 to one decimal turns 9|9 into
        // 0|0 with a carry left, and the inserted 1 makes it 10.0. The order of the conditions
        // matters, since each Increment changes its digits and runs only if the one before
        // carried.
        if (roundsUp && Increment(result.Fraction) && Increment(result.Whole)) result.Whole.insert(0, "1");
        return result;
    }

private:
    /// Adds one to the last digit and tells whether a carry is left over.
    static bool Increment(std::string& digits) {
        for (auto digit = digits.rbegin(); digit != digits.rend(); ++digit) {
            if (++*digit <= '9') return false;
            *digit = '0';
        }
        // Empty digits also end here. So 0.5 rounded to no decimals carries through both empty
        // strings and becomes 1.
        return true;
    }
};

/// How the digits of a number are laid out, and the literal text around them.
struct Layout {
    std::size_t MinWholeDigits = 1;
    std::size_t MinDecimals = 0;
    std::size_t MaxDecimals = 0;
    bool HasThousandsCommas = false;
    bool HasDigits = true;
    std::string_view Prefix, Suffix;

    static Layout Fixed(std::size_t decimals, bool commas = false) { return {1, decimals, decimals, commas}; }

    /// One section of a digit pattern, like "+#" or "#,0.0#".
    static Layout OfPattern(std::string_view pattern) {
        const std::size_t first = pattern.find_first_of("0#");
        // A section without digit places is plain text, which Unsigned returns instead of the
        // number.
        if (first == pattern.npos) return {.HasDigits = false, .Prefix = pattern};

        const std::size_t end = pattern.find_last_of("0#") + 1;
        std::string_view decimals = pattern.substr(first, end - first);
        const std::string_view whole = TakeUntil(decimals, '.');
        // For "#,0.0#" this gives one whole digit at least, one to two decimals, and commas.
        // Without a 0 among the decimals, find_last_of returns npos, and adding one wraps it to
        // the intended minimum of 0.
        return {.MinWholeDigits = static_cast<std::size_t>(std::ranges::count(whole, '0')),
                .MinDecimals = decimals.find_last_of('0') + 1,
                .MaxDecimals = decimals.size(),
                .HasThousandsCommas = whole.find(',') != whole.npos,
                .Prefix = pattern.substr(0, first),
                .Suffix = pattern.substr(end)};
    }

    std::string Unsigned(const Decimal& number) const {
        if (!HasDigits) return std::string(Prefix);

        auto [_, whole, fraction] = number.Rounded(MaxDecimals);
        // Padding comes before the commas, so that the added zeros are grouped too. The commas go
        // in from the right, which keeps the positions still to come valid: 1234567 is cut at 4,
        // then at 1.
        if (whole.size() < MinWholeDigits) whole.insert(0, MinWholeDigits - whole.size(), '0');
        if (HasThousandsCommas)
            for (auto at = std::ssize(whole) - 3; at > 0; at -= 3) whole.insert(at, ",");
        while (fraction.size() > MinDecimals && fraction.back() == '0') fraction.pop_back();

        return std::string(Prefix).append(whole).append(fraction.empty() ? "" : ".").append(fraction).append(Suffix);
    }

    // The sign is taken after rounding and stands before the prefix: -5 with the pattern "$0"
    // gives -$5.
    std::string Signed(const Decimal& number) const { return number.Rounded(MaxDecimals).Sign() + Unsigned(number); }
};

std::string ByPattern(const Decimal& number, std::string_view pattern) {
    const std::string_view positive = TakeUntil(pattern, ';');
    const std::string_view negative = TakeUntil(pattern, ';');
    const std::string_view zero = pattern;

    // A negative section brings its own sign as literal text, so a minus must not be added to it.
    const bool sectionShowsSign = number.IsNegative && !negative.empty();
    const Layout layout = Layout::OfPattern(sectionShowsSign ? negative : positive);
    const Decimal rounded = number.Rounded(layout.MaxDecimals);
    // Zero is judged after rounding: -0.3 with "+#;-#;0" gives 0. The rounded number is passed on,
    // because a zero section with more decimals would otherwise show the digits that were rounded
    // away.
    if (rounded.IsZero()) return Layout::OfPattern(zero.empty() ? positive : zero).Unsigned(rounded);
    return sectionShowsSign ? layout.Unsigned(number) : layout.Signed(number);
}

std::string NumberText(const Decimal& number, std::string_view form) {
    if (form.empty()) return Layout::Fixed(number.Fraction.size()).Signed(number);

    const std::optional<Count> precision = ParseNumber<Count>(form.substr(1));
    // Digit patterns like "0" or "00" pass this test too; no case matches them, and they go on to
    // ByPattern.
    if (precision || form.size() == 1) {
        switch (std::toupper(static_cast<unsigned char>(form.front()))) {
            // At least one digit is kept even for D0, so that zero does not become an empty text.
            case 'D': return Layout{.MinWholeDigits = std::max<Count>(precision.value_or(1), 1)}.Signed(number);
            case 'F': return Layout::Fixed(precision.value_or(2)).Signed(number);
            case 'N': return Layout::Fixed(precision.value_or(2), /*commas*/ true).Signed(number);
        }
    }
    return ByPattern(number, form);
}

std::string ValueText(std::string_view text, std::string_view) {
    return std::string(text);
}

std::string ValueText(DateTime date, std::string_view form) {
    return form.empty() ? date.ToString() : date.ToString(form);
}

template <std::integral Integer> std::string ValueText(Integer number, std::string_view form) {
    if (form.empty()) return std::to_string(number);
    if (form.front() != 'X' && form.front() != 'x') return NumberText(Decimal(number), form);

    char buffer[16];
    // A negative number is written as its 64-bit two's complement: -1 gives sixteen f's, which
    // just fill the buffer.
    std::string digits(buffer, std::to_chars(buffer, std::end(buffer), static_cast<std::uint64_t>(number), 16).ptr);
    const std::size_t width = ParseNumber<Count>(form.substr(1)).value_or(0);
    if (digits.size() < width) digits.insert(0, width - digits.size(), '0');
    return form.front() == 'X' ? Utf8::ToUpper(digits) : digits;
}

template <std::floating_point Real> std::string ValueText(Real number, std::string_view form) {
    // These two have no digits or exponent for Decimal to take apart, so they must be handled
    // before it.
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number < 0 ? "-Infinity" : "Infinity";

    const bool needsExponent = number != 0 && (std::abs(number) < Real(1e-7) || std::abs(number) >= Real(1e21));
    if (!form.empty() || !needsExponent) return NumberText(Decimal(number), form);

    char buffer[32];
    return {buffer, std::to_chars(buffer, std::end(buffer), number).ptr};
}

/// `placeholder` is what stands between the braces. None when it names no argument.
std::optional<std::string> Filled(std::string_view placeholder, std::span<const FormatArgument> arguments) {
    // For "0,-30:F1" the index is 0, the alignment -30, and `placeholder` keeps the form F1.
    std::string_view alignment = TakeUntil(placeholder, ':');
    const std::optional<std::size_t> index = ParseNumber<std::size_t>(TakeUntil(alignment, ','));
    if (!index || *index >= arguments.size()) return std::nullopt;

    std::string text = arguments[*index].Text(placeholder);
    if (alignment.empty()) return text;

    const bool alignsLeft = Trim(alignment).starts_with('-');
    const std::size_t width = ParseNumber<Count>(Trim(alignment).substr(alignsLeft)).value_or(0);
    // Width counts characters, not bytes, so that accented letters line up. A longer text is not
    // cut.
    if (const std::size_t length = Utf8::Length(text); length < width)
        text.insert(alignsLeft ? text.size() : 0, width - length, ' ');
    return text;
}

}  // namespace

std::string FormatArgument::Text(std::string_view form) const {
    // An empty optional has left the variant at its first alternative, an empty view, and so
    // becomes an empty text.
    return std::visit([form](const auto& value) { return ValueText(value, form); }, _value);
}

std::string FormatList(std::string_view text, std::span<const FormatArgument> arguments) {
    if (arguments.empty()) return std::string(text);

    std::string result;
    for (std::string_view rest = text; !rest.empty();) {
        // A placeholder must close before another brace opens. In "{a {0}" the first brace is
        // therefore copied as text, and {0} is still filled.
        const std::size_t next = rest.front() == '{' ? rest.find_first_of("{}", 1) : rest.npos;
        if (next == rest.npos || rest[next] != '}') {
            result += rest.front();
            // A doubled brace is written once and skipped as a pair, so "{{0}}" gives {0} without
            // looking for a value.
            rest.remove_prefix(rest.starts_with("{{") || rest.starts_with("}}") ? 2 : 1);
            continue;
        }

        const std::string_view placeholder = rest.substr(0, next + 1);
        rest.remove_prefix(placeholder.size());
        if (const std::optional<std::string> value = Filled(placeholder.substr(1, next - 1), arguments)) {
            result += *value;
        } else {
            result += placeholder;
            // This calls FormatList again, but both placeholders of the message have values, so it
            // does not come back to this line.
            Log::Once(LogLevel::Warning, Format("No value for {0} in the text \"{1}\"", placeholder, text));
        }
    }
    return result;
}

}  // namespace engine
