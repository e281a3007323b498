#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/math/Rect.h"
#include "engine/text/Gradient.h"

namespace engine {

class Contours;
class Texture;

/// What an image shows: an icon, sharp at every size, or a part of a texture, or nothing.
struct UiSprite {
    UiSprite() = default;
    explicit UiSprite(std::shared_ptr<const engine::Texture> texture, std::optional<Rect> pixels = {})
        : Texture(std::move(texture)), Pixels(pixels) {}

    /// A <Picture> of the style sheet; "key-W" for a key with its letter; a file of ui/icons ("icons/coin" where a
    /// <Picture> has taken the name); the resource name of a texture. Empty when it is none of them.
    static UiSprite Named(std::string_view name);

    explicit operator bool() const { return Icon || Texture; }
    bool operator==(const UiSprite&) const = default;

    /// The size of the whole picture in canvas units.
    glm::vec2 NaturalSize() const;

    std::string Name;

    const Contours* Icon = nullptr;
    std::optional<Gradient> Colors;  // an icon that has these keeps them, whatever colour its image has
    std::string Caption;             // written into the icon

    std::shared_ptr<const engine::Texture> Texture;
    std::optional<Rect> Pixels;  // none: all of the texture
    float PixelsPerUnit = 2;
    float Border = 0;  // pixels at each side that are not stretched: a nine-patch
};

/// An empty text is the empty sprite.
bool ReadValue(std::string_view text, UiSprite& value);

}  // namespace engine
