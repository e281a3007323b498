#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/math/Math.h"

namespace engine {

/// A colour as an artist picks it (sRGB, alpha not premultiplied), each channel 0..1.
struct Color {
    float r = 0, g = 0, b = 0, a = 1;

    static const Color White, Black, Gray, Clear, Red, Green, Blue, Yellow, Cyan, Magenta;

    /// From 0xRRGGBB.
    static constexpr Color Hex(std::uint32_t rgb, float alpha = 1) {
        const auto channel = [rgb](int shift) { return static_cast<float>(rgb >> shift & 0xFF) / 255; };
        return {channel(16), channel(8), channel(0), alpha};
    }
    /// From "#RGB", "#RGBA", "#RRGGBB" or "#RRGGBBAA"; the "#" may be missing.
    static std::optional<Color> Parse(std::string_view text);

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    constexpr glm::vec4 Rgba() const { return {r, g, b, a}; }
    /// The same colour in linear light, as lighting needs it.
    Color Linear() const;
    /// "RRGGBBAA".
    std::string ToHex() const;

    constexpr bool operator==(const Color&) const = default;
    constexpr Color operator+(Color other) const { return {r + other.r, g + other.g, b + other.b, a + other.a}; }
    constexpr Color operator*(Color other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
    constexpr Color operator*(float factor) const { return {r * factor, g * factor, b * factor, a * factor}; }
};

inline constexpr Color Color::White{1, 1, 1};
inline constexpr Color Color::Black{0, 0, 0};
inline constexpr Color Color::Gray{0.5f, 0.5f, 0.5f};
inline constexpr Color Color::Clear{0, 0, 0, 0};
inline constexpr Color Color::Red{1, 0, 0};
inline constexpr Color Color::Green{0, 1, 0};
inline constexpr Color Color::Blue{0, 0, 1};
inline constexpr Color Color::Yellow{1, 1, 0};
inline constexpr Color Color::Cyan{0, 1, 1};
inline constexpr Color Color::Magenta{1, 0, 1};

constexpr Color Lerp(Color from, Color to, float t) {
    return {Lerp(from.r, to.r, t), Lerp(from.g, to.g, t), Lerp(from.b, to.b, t), Lerp(from.a, to.a, t)};
}

/// A colour in four bytes, as vertices and textures hold it.
struct Color32 {
    std::uint8_t r = 0, g = 0, b = 0, a = 255;

    /// Clamps each channel and rounds it to the nearest byte.
    static constexpr Color32 From(Color color) {
        const auto byte = [](float channel) { return static_cast<std::uint8_t>(ToInt(Clamp01(channel) * 255 + 0.5f)); };
        return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
    }

    constexpr operator Color() const { return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f}; }
    constexpr bool operator==(const Color32&) const = default;
};

}  // namespace engine
