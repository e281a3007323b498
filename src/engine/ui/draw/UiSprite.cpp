#include "engine/ui/draw/UiSprite.h"

#include "engine/render/Texture.h"
#include "engine/ui/files/StyleSheet.h"

namespace engine {

UiSprite UiSprite::Named(std::string_view name) {
    return name.empty() ? UiSprite() : StyleSheet::Current().FindSprite(name);
}

glm::vec2 UiSprite::NaturalSize() const {
    constexpr float iconSize = 24;
    if (Texture) return (Pixels ? Pixels->Size() : glm::vec2(Texture->Size())) / PixelsPerUnit;
    return glm::vec2(Icon ? iconSize : 0);
}

bool ReadValue(std::string_view text, UiSprite& value) {
    value = UiSprite::Named(text);
    return text.empty() || static_cast<bool>(value);
}

}  // namespace engine
