/*
 * Loads pictures by name and keeps the pixels of textures in memory. Load gets a TextureFile from
 * the resources, which either keeps its texture or unpacks it on demand. A texture made from a
 * PictureFile starts with only a size, and Pixels fetches the content at the first call. Write
 * changes rows in memory and notes their range for the device.
 */
#include "engine/render/Texture.h"

#include <algorithm>
#include <atomic>
#include <utility>

#include "engine/base/Exception.h"
#include "engine/base/Log.h"
#include "engine/render/TextureCount.h"
#include "engine/render/files/Jpeg.h"
#include "engine/render/files/PictureFile.h"
#include "engine/storage/Resources.h"

namespace engine {
namespace {

std::atomic<std::size_t> loadedTextures;

/// Icons are kept for the whole run. A JPEG is large and seldom seen, so it stays packed while nobody shows it.
struct TextureFile {
    // Filled for a JPEG only, in which case Kept stays null.
    std::string File;
    std::shared_ptr<Texture> Kept;
    mutable std::weak_ptr<Texture> Shown;

    static TextureFile Parse(std::string_view file) {
        if (Jpeg::IsJpeg(AsBytes(file))) return {.File = std::string(file)};
        return {.Kept = Unpack(file)};
    }

    std::shared_ptr<Texture> Get() const {
        // A file that is no picture has neither, so it gives null without another try.
        if (Kept || File.empty()) return Kept;

        std::shared_ptr<Texture> texture = Shown.lock();
        // The weak pointer shares one texture while somebody holds it. After the last holder lets
        // go, the next call unpacks the file again, which also raises the count again.
        if (!texture) Shown = texture = Unpack(File);
        return texture;
    }

private:
    static std::shared_ptr<Texture> Unpack(std::string_view file) {
        const auto picture = PictureFile::Open(AsBytes(file), PictureFile::Scale::Full, Sampling::AllMipLevels);
        if (!picture) return nullptr;
        ++loadedTextures;
        return std::make_shared<Texture>(picture, Sampling{.MipLevels = Sampling::AllMipLevels});
    }
};

}  // namespace

std::size_t LoadedTextureCount() {
    return loadedTextures;
}

Texture::Texture(Bitmap pixels, engine::Sampling sampling) : _pixels(std::move(pixels)), _sampling(sampling) {}

Texture::Texture(std::shared_ptr<PictureFile> file, engine::Sampling sampling)
    : _pixels{file->Size().x, file->Size().y}, _awaited(std::move(file)), _sampling(sampling) {}

std::shared_ptr<Texture> Texture::Load(std::string_view name) {
    const auto file = Resources::Load<TextureFile>(name);
    return file ? file->Get() : nullptr;
}

const std::shared_ptr<Texture>& Texture::White() {
    static const auto white = std::make_shared<Texture>(Bitmap::Filled(1, 1, Color32{255, 255, 255}));
    return white;
}

const Bitmap& Texture::Pixels() const {
    if (!_awaited) return _pixels;

    // Clears _awaited while taking the pixels, so the file is asked once and later calls return at
    // the top.
    std::optional<Bitmap> pixels = std::exchange(_awaited, nullptr)->TakePixels();
    if (!pixels) Log::Once(LogLevel::Error, "The file of a picture is broken");
    return _pixels = pixels ? std::move(*pixels) : Bitmap::Filled(Width(), Height(), {255, 0, 255});
}

void Texture::Write(PixelRect area, std::span<const std::uint8_t> bytes) {
    if (area.Width <= 0 || area.Height <= 0) return;

    const std::size_t pixelSize = _pixels.PixelSize();
    const std::size_t rowSize = area.Width * pixelSize;
    const bool fits = area.X >= 0 && area.Y >= 0 && area.X + area.Width <= Width() && area.Y + area.Height <= Height();
    // The call to Pixels also brings in content that is still awaited, which the copy below needs
    // in _pixels. Bytes are empty where only the device has the content.
    if (!fits || Pixels().Bytes.empty() || bytes.size() < rowSize * area.Height) {
        throw Exception("The pixels do not fit into the texture");
    }
    for (int row = 0; row < area.Height; ++row) {
        // With 4 bytes per pixel and a width of 8, an area at x 2, y 3 starts at (3 * 8 + 2) * 4 =
        // 104.
        const std::size_t start = (static_cast<std::size_t>(area.Y + row) * Width() + area.X) * pixelSize;
        std::copy_n(&bytes[row * rowSize], rowSize, &_pixels.Bytes[start]);
    }
    // An end of 0 means that no change is noted yet, so the old first row must not count. Writes
    // to rows 2-3 and then 6-7 give 2 up to 8, with the untouched rows between included.
    _firstChangedRow = _endOfChangedRows > 0 ? std::min(_firstChangedRow, area.Y) : area.Y;
    _endOfChangedRows = std::max(_endOfChangedRows, area.Y + area.Height);
}

}  // namespace engine
