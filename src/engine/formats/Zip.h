#pragma once

#include "engine/base/Bytes.h"

/// Compression with zlib's own header. A format that may be stored raw must not begin like that header.
namespace engine::Zip {

inline constexpr std::size_t DefaultSizeLimit = 256 << 20;

Bytes Compress(ByteView data);

bool IsCompressed(ByteView data);

/// Data without the header comes back unchanged. Data with it must inflate completely and stay within the limit, or
/// this throws BadData.
Bytes Decompress(ByteView data, std::size_t sizeLimit = DefaultSizeLimit);

}  // namespace engine::Zip
