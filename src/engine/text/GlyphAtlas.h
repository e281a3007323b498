#pragma once

#include <compare>
#include <cstdint>
#include <map>
#include <span>
#include <vector>

#include "engine/text/Contours.h"
#include "engine/text/FontChain.h"

namespace engine {

/// The one picture that holds every glyph and icon on the screen, each rasterised at the size it is shown in.
class GlyphAtlas {
public:
    /// Pixels. The rectangle has a blank rim, so that it can be drawn scaled or turned.
    struct Entry {
        glm::ivec2 Corner, Size;
        glm::ivec2 Offset;  // of the lower left corner, from the shape's origin
    };

    struct Rows {
        int First = 0, End = 0;
    };

    static constexpr int Width = 1024;

    Entry Glyph(FontChain::Face face, std::uint32_t index, Contours::Pen pen);
    /// The icon is known by its address: it must stay where it is.
    Entry Icon(const Contours& icon, const Contours::Pen& pen);

    /// Starts afresh if a shape found no room. For the time between two pictures.
    void MakeRoom();
    /// Goes up when the atlas starts afresh: entries from before are void.
    int Generation() const { return _generation; }

    int Height() const { return static_cast<int>(_pixels.size()) / Width; }
    std::span<const std::uint8_t> Pixels() const { return _pixels; }
    /// What was written since the last call.
    Rows TakeChangedRows();

private:
    struct Key {
        std::uintptr_t Source;
        std::uint32_t Index;
        float Size, ShiftX, Thicken, Outline, Slant;

        Key(const void* source, std::uint32_t index, const Contours::Pen& pen);
        auto operator<=>(const Key&) const = default;
    };

    struct Shelf {
        int Bottom, Height, Used;
    };

    static constexpr int FirstHeight = 512, MaxHeight = 4096;

    Entry Insert(const Key& key, const Coverage& coverage);
    Shelf* ShelfFor(glm::ivec2 size);

    std::vector<std::uint8_t> _pixels = std::vector<std::uint8_t>(Width * FirstHeight);
    std::map<Key, Entry> _entries;
    std::vector<Shelf> _shelves;
    Rows _changed;
    bool _isFull = false;
    int _generation = 0;
};

}  // namespace engine
