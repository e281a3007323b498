#pragma once

#include <cstdint>
#include <glm/glm.hpp>
#include <optional>
#include <span>
#include <vector>

#include "engine/math/Color.h"

namespace engine {

/// The number is the size of a pixel in bytes. A shader reads the one channel of R8 as red.
enum class PixelFormat { R8 = 1, Rgba8 = 4 };

/// A rectangle in pixels from the lower left.
struct PixelRect {
    int X = 0;
    int Y = 0;
    int Width = 0;
    int Height = 0;

    bool operator==(const PixelRect&) const = default;
};

/// Pixels in memory, the bottom row first. Any thread may work on one.
struct Bitmap {
    /// Pictures also come from other people: larger ones are refused before they are unpacked.
    static constexpr int MaxDecodedSide = 4096;
    static constexpr std::size_t MaxFileSize = 16 << 20;

    int Width = 0;
    int Height = 0;
    PixelFormat Format = PixelFormat::Rgba8;
    std::vector<std::uint8_t> Bytes;

    static Bitmap Filled(int width, int height, Color32 color);

    /// A bitmap of transparent black.
    static Bitmap Blank(int width, int height, PixelFormat format = PixelFormat::Rgba8);

    /// A PNG or JPEG file as Rgba8, alpha untouched. None when it is broken, of another kind or too large.
    static std::optional<Bitmap> Decode(std::span<const std::uint8_t> file);

    /// What the head of such a file says. None where Decode would refuse it for that alone.
    static std::optional<glm::ivec2> SizeOf(std::span<const std::uint8_t> file);

    std::vector<std::uint8_t> EncodePng() const;

    int PixelSize() const { return static_cast<int>(Format); }

    /// The one channel of R8 comes and goes as red.
    Color32 Pixel(int x, int y) const;
    void SetPixel(int x, int y, Color32 color);
};

}  // namespace engine
