#include "engine/render/files/PictureFile.h"

#include <utility>

#include "engine/render/files/Jpeg.h"
#include "engine/tasks/Workers.h"

namespace engine {

std::shared_ptr<PictureFile> PictureFile::Open(ByteView file, Scale scale) {
    const std::optional<glm::ivec2> size = Bitmap::SizeOf(file);
    if (!size) return nullptr;

    const auto picture = std::make_shared<PictureFile>();
    picture->_file.assign(file.begin(), file.end());
    picture->_isHalved = scale == Scale::Half && Jpeg::IsJpeg(file);
    picture->_size = picture->_isHalved ? (*size + 1) / 2 : *size;
    Workers::Post([picture] { picture->Unpack(); });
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
    });
}

}  // namespace engine
