#include "engine/render/Jpeg.h"

#include <turbojpeg.h>

#include <algorithm>
#include <array>
#include <memory>

namespace engine::Jpeg {
namespace {

constexpr std::array<std::uint8_t, 3> Signature{0xFF, 0xD8, 0xFF};

/// The decoder only warns of a file that is cut short, and thousands of scans in a small one would take it minutes.
constexpr int Strictly = TJFLAG_STOPONWARNING | TJFLAG_LIMITSCANS;

}  // namespace

bool IsJpeg(std::span<const std::uint8_t> file) {
    return file.size() > Signature.size() && std::ranges::equal(file.first(Signature.size()), Signature);
}

std::optional<Bitmap> Decode(std::span<const std::uint8_t> file, Size size) {
    if (file.size() > Bitmap::MaxFileSize) return std::nullopt;

    const std::unique_ptr<void, int (*)(tjhandle)> decoder(tjInitDecompress(), tjDestroy);
    int width = 0, height = 0, subsampling = 0, colorSpace = 0;
    if (tjDecompressHeader3(decoder.get(), file.data(), file.size(), &width, &height, &subsampling, &colorSpace) != 0) {
        return std::nullopt;
    }
    if (std::min(width, height) <= 0 || std::max(width, height) > Bitmap::MaxDecodedSide) return std::nullopt;

    Bitmap bitmap =
        size == Size::Half ? Bitmap::Blank((width + 1) / 2, (height + 1) / 2) : Bitmap::Blank(width, height);
    const int failure = tjDecompress2(decoder.get(), file.data(), file.size(), bitmap.Bytes.data(), bitmap.Width,
                                      /*pitch*/ 0, bitmap.Height, TJPF_RGBA, TJFLAG_BOTTOMUP | Strictly);
    if (failure) return std::nullopt;
    return bitmap;
}

}  // namespace engine::Jpeg
