#pragma once

#include <concepts>
#include <glm/glm.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Strings.h"
#include "engine/text/Gradient.h"

// How the text of an attribute becomes a value. Each ReadValue tells whether the text made sense. A type of your own
// takes part by a ReadValue beside it.

namespace engine {

/// The pieces between blanks.
std::vector<std::string_view> Words(std::string_view text);

bool ReadValue(std::string_view text, bool& value);
bool ReadValue(std::string_view text, std::string& value);
/// Separated by "|".
bool ReadValue(std::string_view text, std::vector<std::string>& values);
/// One number for all, or one each.
bool ReadValue(std::string_view text, glm::vec2& value);
bool ReadValue(std::string_view text, glm::vec3& value);
/// A name of the style sheet, "r,g,b", "r,g,b,opacity" or "#RRGGBB".
bool ReadValue(std::string_view text, Color& value);
/// A name of the style sheet, one colour, or the top and the bottom one.
bool ReadValue(std::string_view text, Gradient& value);

template <class Number>
requires(std::is_arithmetic_v<Number> && !std::same_as<Number, bool>) bool ReadValue(std::string_view text,
                                                                                     Number& value) {
    const std::optional<Number> number = ParseNumber<Number>(text);
    value = number.value_or(value);
    return number.has_value();
}

template <NamedEnum E> bool ReadValue(std::string_view text, E& value) {
    const std::optional<E> named = ParseEnum<E>(text);
    value = named.value_or(value);
    return named.has_value();
}

/// An empty text is none.
template <class T> bool ReadValue(std::string_view text, std::optional<T>& value) {
    value.reset();
    return text.empty() || ReadValue(text, value.emplace());
}

template <class T>
concept LayoutValue = requires(std::string_view text, T& value) {
    ReadValue(text, value);
};

/// Room at the four sides of a rectangle.
struct Insets {
    float Top = 0, Right = 0, Bottom = 0, Left = 0;

    glm::vec2 Sum() const { return {Left + Right, Top + Bottom}; }
    bool operator==(const Insets&) const = default;
};

/// "all", "vertical horizontal" or "top right bottom left".
bool ReadValue(std::string_view text, Insets& value);

}  // namespace engine
