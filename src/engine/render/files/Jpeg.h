#pragma once

#include "engine/render/files/Bitmap.h"

/// The format of the large pictures, those of locations, which the start waits for. See Bitmap::Decode for any file.
namespace engine::Jpeg {

/// Half the width and height takes a quarter of the memory, and less time.
enum class Size { Full, Half };

bool IsJpeg(std::span<const std::uint8_t> file);

/// What its head says, however large; none when that is broken.
std::optional<glm::ivec2> SizeOf(std::span<const std::uint8_t> file);

/// None when the file is broken or beyond the limits of Bitmap. Any thread may call it.
std::optional<Bitmap> Decode(std::span<const std::uint8_t> file, Size size = Size::Full);

}  // namespace engine::Jpeg
