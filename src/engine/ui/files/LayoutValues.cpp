#include "engine/ui/files/LayoutValues.h"

#include "engine/ui/files/StyleSheet.h"

namespace engine {
namespace {

/// Empty unless every piece is a number.
std::vector<float> Numbers(const std::vector<std::string_view>& pieces) {
    std::vector<float> numbers;
    for (const std::string_view piece : pieces) {
        if (!ReadValue(piece, numbers.emplace_back())) return {};
    }
    return numbers;
}

template <glm::length_t N> bool ReadVector(std::string_view text, glm::vec<N, float>& value) {
    const std::vector<float> numbers = Numbers(Words(text));
    if (numbers.size() != 1 && numbers.size() != N) return false;
    for (glm::length_t i = 0; i < N; ++i) value[i] = numbers[i % numbers.size()];
    return true;
}

}  // namespace

std::vector<std::string_view> Words(std::string_view text) {
    std::vector<std::string_view> words = Split(text, ' ');
    std::erase(words, "");
    return words;
}

bool ReadValue(std::string_view text, bool& value) {
    value = text == "true";
    return value || text == "false";
}

bool ReadValue(std::string_view text, std::string& value) {
    value = text;
    return true;
}

bool ReadValue(std::string_view text, std::vector<std::string>& values) {
    values.clear();
    while (!text.empty()) values.emplace_back(TakeUntil(text, '|'));
    return true;
}

bool ReadValue(std::string_view text, glm::vec2& value) {
    return ReadVector(text, value);
}

bool ReadValue(std::string_view text, glm::vec3& value) {
    return ReadVector(text, value);
}

bool ReadValue(std::string_view text, Color& value) {
    Gradient colors;
    if (!ReadValue(text, colors)) return false;
    value = colors.Top;
    return true;
}

bool ReadValue(std::string_view text, Gradient& value) {
    const std::optional<Gradient> colors = StyleSheet::Current().FindColors(text);
    value = colors.value_or(value);
    return colors.has_value();
}

bool ReadValue(std::string_view text, Insets& value) {
    const std::vector<float> numbers = Numbers(Words(text));
    const std::size_t count = numbers.size();
    if (count != 1 && count != 2 && count != 4) return false;
    value = {numbers[0], numbers[1 % count], numbers[2 % count], numbers[3 % count]};
    return true;
}

}  // namespace engine
