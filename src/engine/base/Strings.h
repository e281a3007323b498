#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The text without the blanks, tabs and line ends at its two ends.
std::string_view Trim(std::string_view text);

/// Takes everything up to the first `separator`, and the separator, off `text`; all of it when there is none.
std::string_view TakeUntil(std::string_view& text, char separator);

/// The pieces between separators, empty ones included. They point into `text`.
std::vector<std::string_view> Split(std::string_view text, char separator);

std::string ReplaceAll(std::string_view text, std::string_view what, std::string_view with);

/// Only the letters A to Z have a case here: for keys and keywords, not for names of people.
bool EqualsIgnoringCase(std::string_view a, std::string_view b);

/// Reads a decimal number of any integer type, a float or a double, with a point whatever the machine's language.
/// None unless the whole text, blanks around it aside, is one number that fits.
template <class Number> std::optional<Number> ParseNumber(std::string_view text);

}  // namespace engine
