#pragma once

#include <glm/glm.hpp>
#include <memory>
#include <mutex>

#include "engine/base/Bytes.h"
#include "engine/render/files/Bitmap.h"

namespace engine {

/// A PNG or JPEG file that a worker is unpacking. Its size is known at once, so only who needs the pixels waits.
class PictureFile {
public:
    /// Half the width and height takes a quarter of the memory, and less time. A PNG always comes in full.
    enum class Scale { Full, Half };

    /// None when its head is broken, of another kind, or tells of a picture beyond the limits of Bitmap.
    static std::shared_ptr<PictureFile> Open(ByteView file, Scale scale = Scale::Full);

    glm::ivec2 Size() const { return _size; }
    bool IsHalved() const { return _isHalved; }

    /// Once. Waits for the worker, or does the work if that has not begun. None when the rest of the file is broken.
    std::optional<Bitmap> TakePixels();

private:
    void Unpack();

    Bytes _file;
    glm::ivec2 _size;
    bool _isHalved = false;
    std::once_flag _unpacked;
    std::optional<Bitmap> _pixels;
};

}  // namespace engine
