#include "engine/render/files/Jpeg.h"

#include <turbojpeg.h>

#include <algorithm>
#include <array>
#include <memory>

namespace engine::Jpeg {
namespace {

using Decoder = std::unique_ptr<void, int (*)(tjhandle)>;

constexpr std::array<std::uint8_t, 3> Signature{0xFF, 0xD8, 0xFF};

/// The decoder only warns of a file that is cut short, and thousands of scans in a small one would take it minutes.
constexpr int Strictly = TJFLAG_STOPONWARNING | TJFLAG_LIMITSCANS;

}  // namespace

bool IsJpeg(std::span<const std::uint8_t> file) {
    return file.size() > Signature.size() && std::ranges::equal(file.first(Signature.size()), Signature);
}

std::optional<glm::ivec2> SizeOf(std::span<const std::uint8_t> file) {
    const Decoder decoder(tjInitDecompress(), tjDestroy);
    int width = 0, height = 0, subsampling = 0, colorSpace = 0;
    if (tjDecompressHeader3(decoder.get(), file.data(), file.size(), &width, &height, &subsampling, &colorSpace) != 0) {
        return std::nullopt;
    }
    return glm::ivec2(width, height);
}

std::optional<Bitmap> Decode(std::span<const std::uint8_t> file, Size size) {
    const std::optional<glm::ivec2> full = Bitmap::SizeOf(file);
    if (!full) return std::nullopt;

    const glm::ivec2 wanted = size == Size::Half ? (*full + 1) / 2 : *full;
    Bitmap bitmap = Bitmap::Blank(wanted.x, wanted.y);
    const Decoder decoder(tjInitDecompress(), tjDestroy);
    const int failure = tjDecompress2(decoder.get(), file.data(), file.size(), bitmap.Bytes.data(), bitmap.Width,
                                      /*pitch*/ 0, bitmap.Height, TJPF_RGBA, TJFLAG_BOTTOMUP | Strictly);
    if (failure) return std::nullopt;
    return bitmap;
}

}  // namespace engine::Jpeg
