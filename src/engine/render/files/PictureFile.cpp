#include "engine/render/files/PictureFile.h"

#include <algorithm>
#include <utility>

#include "engine/render/files/Jpeg.h"
#include "engine/tasks/Workers.h"

namespace engine {
namespace {

/// The mean of every two by two pixels; of an odd side the last ones are left out.
Bitmap Halved(const Bitmap& whole) {
    Bitmap half = Bitmap::Blank(std::max(whole.Width / 2, 1), std::max(whole.Height / 2, 1), whole.Format);
    const std::size_t channels = whole.PixelSize(), row = whole.Width * channels;
    const std::size_t right = whole.Width > 1 ? channels : 0, above = whole.Height > 1 ? row : 0;
    std::uint8_t* next = half.Bytes.data();
    for (int y = 0; y < half.Height; ++y) {
        for (int x = 0; x < half.Width; ++x) {
            const std::uint8_t* first = &whole.Bytes[2 * y * row + 2 * x * channels];
            for (std::size_t i = 0; i < channels; ++i, ++first) {
                *next++ = (first[0] + first[right] + first[above] + first[above + right] + 2) / 4;
            }
        }
    }
    return half;
}

/// Down to a single pixel, or as many as are wanted.
std::vector<Bitmap> MipLevels(const Bitmap& picture, int count) {
    std::vector<Bitmap> levels;
    for (const Bitmap* last = &picture; std::ssize(levels) < count && std::max(last->Width, last->Height) > 1;) {
        levels.push_back(Halved(*last));
        last = &levels.back();
    }
    return levels;
}

}  // namespace

std::shared_ptr<PictureFile> PictureFile::Open(ByteView file, Scale scale, int mipLevels) {
    const std::optional<glm::ivec2> size = Bitmap::SizeOf(file);
    if (!size) return nullptr;

    const auto picture = std::make_shared<PictureFile>();
    picture->_file.assign(file.begin(), file.end());
    picture->_isHalved = scale == Scale::Half && Jpeg::IsJpeg(file);
    picture->_mipLevels = mipLevels;
    picture->_size = picture->_isHalved ? (*size + 1) / 2 : *size;
    if (AreShown) Workers::Post([picture] { picture->Unpack(); });
    return picture;
}

std::optional<Bitmap> PictureFile::TakePixels() {
    Unpack();
    return std::exchange(_pixels, std::nullopt);
}

void PictureFile::Unpack() {
    std::call_once(_unpacked, [this] {
        const Bytes file = std::move(_file);
        _pixels = _isHalved ? Jpeg::Decode(file, Jpeg::Size::Half) : Bitmap::Decode(file);
        if (_pixels) _mips = MipLevels(*_pixels, _mipLevels);
        _isUnpacked = true;
    });
}

}  // namespace engine
