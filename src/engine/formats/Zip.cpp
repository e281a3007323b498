#include "engine/formats/Zip.h"

#define ZLIB_CONST
#include <zlib.h>

#include <array>
#include <memory>

#include "engine/formats/Binary.h"

namespace engine::Zip {
namespace {

/// Inflates into a scratch buffer, so that a small stream which unfolds to gigabytes costs no memory.
std::size_t InflatedSize(ByteView data, std::size_t limit) {
    z_stream stream{.next_in = data.data(), .avail_in = static_cast<uInt>(data.size())};
    if (inflateInit(&stream) != Z_OK) throw Exception("Decompression cannot start");
    const std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, inflateEnd);

    std::array<std::uint8_t, 1 << 16> scratch;
    for (;;) {
        stream.next_out = scratch.data();
        stream.avail_out = scratch.size();
        const int status = inflate(&stream, Z_NO_FLUSH);

        if (stream.total_out > limit) throw BadData("The compressed data is too large");
        if (status == Z_STREAM_END) return stream.total_out;
        if (status != Z_OK) throw BadData("The compressed data is damaged or incomplete");
    }
}

}  // namespace

Bytes Compress(ByteView data) {
    uLongf size = compressBound(data.size());
    Bytes compressed(size);
    if (compress2(compressed.data(), &size, data.data(), data.size(), Z_BEST_COMPRESSION) != Z_OK)
        throw Exception("Compression failed");
    compressed.resize(size);
    return compressed;
}

bool IsCompressed(ByteView data) {
    // RFC 1950: the method, a window of at most 32 KB, and a check sum over both bytes.
    return data.size() >= 2 && (data[0] & 0x0F) == Z_DEFLATED && data[0] >> 4 <= 7 &&
           (data[0] << 8 | data[1]) % 31 == 0;
}

Bytes Decompress(ByteView data, std::size_t sizeLimit) {
    if (!IsCompressed(data)) return {data.begin(), data.end()};

    Bytes inflated(InflatedSize(data, sizeLimit));
    uLongf size = inflated.size();
    if (uncompress(inflated.data(), &size, data.data(), data.size()) != Z_OK) throw BadData("Decompression failed");
    return inflated;
}

}  // namespace engine::Zip
