#include "engine/math/Color.h"

#include <array>
#include <charconv>
#include <cstdio>

namespace engine {

std::optional<Color> Color::Parse(std::string_view text) {
    if (text.starts_with('#')) text.remove_prefix(1);
    const bool isShort = text.size() == 3 || text.size() == 4;
    if (!isShort && text.size() != 6 && text.size() != 8) return std::nullopt;

    const std::size_t digits = isShort ? 1 : 2;
    std::array<float, 4> channels{0, 0, 0, 1};
    for (std::size_t i = 0; i * digits < text.size(); ++i) {
        const char* first = text.data() + i * digits;
        std::uint8_t value = 0;
        if (std::from_chars(first, first + digits, value, 16).ptr != first + digits) return std::nullopt;
        channels[i] = value / (isShort ? 15.0f : 255.0f);
    }
    return Color{channels[0], channels[1], channels[2], channels[3]};
}

Color Color::Linear() const {
    const auto decode = [](float c) { return c <= 0.04045f ? c / 12.92f : SimMath::Pow((c + 0.055f) / 1.055f, 2.4f); };
    return {decode(r), decode(g), decode(b), a};
}

std::string Color::ToHex() const {
    const Color32 bytes = Color32::From(*this);
    char text[sizeof "RRGGBBAA"];
    std::snprintf(text, sizeof text, "%02X%02X%02X%02X", bytes.r, bytes.g, bytes.b, bytes.a);
    return text;
}

}  // namespace engine
