#include "engine/text/GlyphAtlas.h"

#include <algorithm>
#include <utility>

namespace engine {
namespace {

constexpr int Rim = 1;
constexpr int ShelfStep = 8;  // shapes of about one height share a shelf

}  // namespace

GlyphAtlas::Key::Key(const void* source, std::uint32_t index, const Contours::Pen& pen)
    : Source(reinterpret_cast<std::uintptr_t>(source)),
      Index(index),
      Size(pen.Size),
      ShiftX(pen.ShiftX),
      Thicken(pen.Thicken),
      Outline(pen.Outline),
      Slant(pen.Slant) {}

GlyphAtlas::Entry GlyphAtlas::Glyph(FontChain::Face face, std::uint32_t index, Contours::Pen pen) {
    pen.Thicken += face.Thicken * pen.Size;
    const Key key(face.Font, index, pen);
    const auto known = _entries.find(key);
    return known != _entries.end() ? known->second : Insert(key, face.Font->ContoursOf(index).Rasterise(pen));
}

GlyphAtlas::Entry GlyphAtlas::Icon(const Contours& icon, const Contours::Pen& pen) {
    const Key key(&icon, 0, pen);
    const auto known = _entries.find(key);
    return known != _entries.end() ? known->second : Insert(key, icon.Rasterise(pen));
}

void GlyphAtlas::MakeRoom() {
    if (!std::exchange(_isFull, false)) return;
    std::ranges::fill(_pixels, 0);
    _entries.clear();
    _shelves.clear();
    _changed = {0, Height()};
    ++_generation;
}

GlyphAtlas::Rows GlyphAtlas::TakeChangedRows() {
    return std::exchange(_changed, {});
}

GlyphAtlas::Entry GlyphAtlas::Insert(const Key& key, const Coverage& coverage) {
    const glm::ivec2 size = coverage.Size + 2 * Rim;
    if (coverage.Pixels.empty() || size.x > Width || size.y > Width) return _entries[key] = {};

    Shelf* shelf = ShelfFor(size);
    if (!shelf) {
        _isFull = true;
        return {};
    }
    const glm::ivec2 corner(shelf->Used, shelf->Bottom);
    shelf->Used += size.x;
    for (int row = 0; row < coverage.Size.y; ++row) {
        std::copy_n(&coverage.Pixels[row * coverage.Size.x], coverage.Size.x,
                    &_pixels[(corner.y + Rim + row) * Width + corner.x + Rim]);
    }

    const bool isFirstChange = _changed.First == _changed.End;
    _changed = {isFirstChange ? corner.y : std::min(_changed.First, corner.y),
                std::max(_changed.End, corner.y + size.y)};
    return _entries[key] = {corner, size, coverage.Offset - Rim};
}

GlyphAtlas::Shelf* GlyphAtlas::ShelfFor(glm::ivec2 size) {
    const int height = (size.y + ShelfStep - 1) / ShelfStep * ShelfStep;
    for (Shelf& shelf : _shelves) {
        if (shelf.Height == height && shelf.Used + size.x <= Width) return &shelf;
    }

    const int bottom = _shelves.empty() ? 0 : _shelves.back().Bottom + _shelves.back().Height;
    if (bottom + height > MaxHeight) return nullptr;
    while (bottom + height > Height()) _pixels.resize(_pixels.size() * 2);
    return &_shelves.emplace_back(Shelf{bottom, height, 0});
}

}  // namespace engine
