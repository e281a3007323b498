#include "engine/base/Strings.h"

#include <algorithm>
#include <charconv>

namespace engine {

std::string_view Trim(std::string_view text) {
    constexpr std::string_view Blanks = " \t\r\n";
    const std::size_t first = text.find_first_not_of(Blanks);
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(Blanks) + 1 - first);
}

std::string_view TakeUntil(std::string_view& text, char separator) {
    const std::string_view piece = text.substr(0, text.find(separator));
    text.remove_prefix(std::min(piece.size() + 1, text.size()));
    return piece;
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces(std::ranges::count(text, separator) + 1);
    for (std::string_view& piece : pieces) piece = TakeUntil(text, separator);
    return pieces;
}

std::string ReplaceAll(std::string_view text, std::string_view what, std::string_view with) {
    std::string result;
    for (std::size_t at; !what.empty() && (at = text.find(what)) != text.npos; text.remove_prefix(at + what.size()))
        result.append(text.substr(0, at)).append(with);
    return result.append(text);
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? c - 'A' + 'a' : c; };
    return std::ranges::equal(a, b, {}, lower, lower);
}

template <class Number> std::optional<Number> ParseNumber(std::string_view text) {
    text = Trim(text);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);

    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

template std::optional<signed char> ParseNumber(std::string_view);
template std::optional<unsigned char> ParseNumber(std::string_view);
template std::optional<short> ParseNumber(std::string_view);
template std::optional<unsigned short> ParseNumber(std::string_view);
template std::optional<int> ParseNumber(std::string_view);
template std::optional<unsigned> ParseNumber(std::string_view);
template std::optional<long> ParseNumber(std::string_view);
template std::optional<unsigned long> ParseNumber(std::string_view);
template std::optional<long long> ParseNumber(std::string_view);
template std::optional<unsigned long long> ParseNumber(std::string_view);
template std::optional<float> ParseNumber(std::string_view);
template std::optional<double> ParseNumber(std::string_view);

}  // namespace engine
