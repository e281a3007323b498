#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/DateTime.h"
#include "engine/base/Enum.h"

namespace engine {

/// One value for Format: a number, a bool, a text, an enumerator, a date, a vector, anything with `ToString()`, or an
/// optional of these. It borrows texts, so it lives no longer than the call.
class FormatArgument {
public:
    template <class T> FormatArgument(const T& value) { Set(value); }

    /// `form` is what stands behind the colon of a placeholder.
    std::string Text(std::string_view form = {}) const;

private:
    template <class T> void Set(const T& value);

    std::variant<std::string_view, std::string, std::int64_t, std::uint64_t, float, double, DateTime> _value;
};

/// Format for a list of values that is made at run time.
std::string FormatList(std::string_view text, std::span<const FormatArgument> arguments);

/// Fills the placeholders of a text that may come from a translator: nothing in it can throw.
///
///     {0}  {0,-30}  {0,5}  {{  }}         a value; padded, aligned left or right; braces
///     {0:D2}  {0:F1}  {0:N2}  {0:X2}      at least two digits; fixed decimals; with thousands commas; hexadecimal
///     {0:0.0}  {0:0.##}  {0:+#;-#;0}      digit patterns, with sections for positive, negative and zero
///     {0:yyyy.MM.dd HH:mm}                dates, see DateTime::ToString
///
/// Decimals are rounded on the number's shortest text, halves away from zero. A placeholder without a value stays as it
/// is, a text without values is no format at all, and what was inserted is never read again.
template <class... Arguments> std::string Format(std::string_view text, const Arguments&... arguments) {
    if constexpr (sizeof...(Arguments) == 0) {
        return std::string(text);
    } else {
        const FormatArgument list[] = {FormatArgument(arguments)...};
        return FormatList(text, list);
    }
}

/// One value as Format writes it.
template <class T> std::string ToText(const T& value, std::string_view form = {}) {
    return FormatArgument(value).Text(form);
}

template <class T> void FormatArgument::Set(const T& value) {
    if constexpr (std::same_as<T, bool>) {
        _value = std::string_view(value ? "True" : "False");
    } else if constexpr (std::same_as<T, char>) {
        _value = std::string(1, value);
    } else if constexpr (std::signed_integral<T>) {
        _value = std::int64_t{value};
    } else if constexpr (std::unsigned_integral<T>) {
        _value = std::uint64_t{value};
    } else if constexpr (std::floating_point<T> || std::same_as<T, DateTime>) {
        _value = value;
    } else if constexpr (std::is_enum_v<T>) {
        _value = static_cast<std::int64_t>(value);
        if constexpr (NamedEnum<T>)
            if (const std::string_view name = EnumName(value); !name.empty()) _value = name;
    } else if constexpr (std::convertible_to<const T&, std::string_view>) {
        _value = std::string_view(value);
    } else if constexpr (requires { value.ToString(); }) {
        _value = std::string(value.ToString());
    } else if constexpr (requires { value.has_value(); }) {
        if (value) Set(*value);
    } else {
        static_assert(
            requires { T::length(); }, "Format cannot write this type: give it a ToString()");
        std::string text = "(";
        for (int i = 0; i < T::length(); ++i) text += (i > 0 ? ", " : "") + ToText(value[i]);
        _value = text + ")";
    }
}

}  // namespace engine
