#pragma once

#include <atomic>
#include <glm/glm.hpp>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/base/Bytes.h"
#include "engine/render/files/Bitmap.h"

namespace engine {

/// A PNG or JPEG file that a worker is unpacking. Its size is known at once, so only who needs the pixels waits.
class PictureFile {
public:
    /// Set by a device that shows pictures. Without one, only those are unpacked whose pixels somebody takes.
    static inline std::atomic<bool> AreShown = false;

    /// Half the width and height takes a quarter of the memory, and less time. A PNG always comes in full.
    enum class Scale { Full, Half };

    /// None when its head is broken, of another kind, or tells of a picture beyond the limits of Bitmap. `mipLevels`
    /// halved copies are made as well, or as many as there are.
    static std::shared_ptr<PictureFile> Open(ByteView file, Scale scale = Scale::Full, int mipLevels = 0);

    glm::ivec2 Size() const { return _size; }
    bool IsHalved() const { return _isHalved; }

    /// Whether the pixels can be shown without waiting.
    bool IsUnpacked() const { return _isUnpacked || !AreShown; }

    /// Once. Waits for the worker, or does the work if that has not begun. None when the rest of the file is broken.
    std::optional<Bitmap> TakePixels();

    /// After TakePixels, from the largest on.
    std::vector<Bitmap> TakeMipLevels() { return std::move(_mips); }

private:
    void Unpack();

    Bytes _file;
    glm::ivec2 _size;
    bool _isHalved = false;
    int _mipLevels = 0;
    std::once_flag _unpacked;
    std::atomic<bool> _isUnpacked = false;
    std::optional<Bitmap> _pixels;
    std::vector<Bitmap> _mips;
};

}  // namespace engine
