#pragma once

#include <memory>
#include <string_view>

#include "engine/render/device/DeviceCopy.h"
#include "engine/render/files/Bitmap.h"

namespace engine {

class PictureFile;

enum class TextureFilter { Nearest, Linear };
enum class TextureWrap { Clamp, Repeat };

struct Sampling {
    static constexpr int AllMipLevels = 16;

    TextureFilter Filter = TextureFilter::Linear;
    TextureWrap Wrap = TextureWrap::Clamp;
    int MipLevels = 0;       // halved copies for what is seen from afar
    bool IsScenery = false;  // the quality level decides how finely it is kept and read
};

/// A picture that shaders read, (0, 0) at the lower left. It keeps its identity when content or size change, and the
/// graphics device follows at the next draw.
class Texture {
public:
    explicit Texture(Bitmap pixels = {}, engine::Sampling sampling = {});

    /// Has its size at once, and waits for the pixels when they are first needed. If the file then turns out to be
    /// broken, that is logged and the texture is magenta.
    Texture(std::shared_ptr<PictureFile> file, engine::Sampling sampling);

    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    /// The picture of this name in the assets, shared by all who ask; none when it is missing or no picture.
    static std::shared_ptr<Texture> Load(std::string_view name);

    static const std::shared_ptr<Texture>& White();

    int Width() const { return _pixels.Width; }
    int Height() const { return _pixels.Height; }
    glm::ivec2 Size() const { return {Width(), Height()}; }
    const engine::Sampling& Sampling() const { return _sampling; }

    /// That of a render target has a size but no bytes here: see Graphics::ReadPixels. Scenery, which is large and
    /// never read again, gives its bytes up once the device has them.
    const Bitmap& Pixels() const;

    /// Replaces a part by rows in the texture's format, the bottom one first. Only the changed rows travel.
    void Write(PixelRect area, std::span<const std::uint8_t> bytes);

private:
    friend class GlGraphics;

    mutable Bitmap _pixels;
    mutable std::shared_ptr<PictureFile> _awaited;
    engine::Sampling _sampling;
    mutable int _firstChangedRow = 0;
    mutable int _endOfChangedRows = 0;
    mutable DeviceCopy _deviceCopy;
};

}  // namespace engine
