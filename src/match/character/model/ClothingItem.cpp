#include "match/character/model/ClothingItem.h"

#include "engine/render/renderers/SkinnedMeshRenderer.h"
#include "match/character/model/ToonMaterial.h"

namespace {

int SlotOf(int colorNumber) {
    return engine::Clamp(colorNumber, 0, ClothingItem::ColorSlots - 1);
}

}  // namespace

void ClothingItem::SetColor(int number, engine::Color color) {
    const int slot = SlotOf(number);
    _currentColors[slot] = color;
    for (const auto& part : ClothingParts) {
        if (part) part->Material().SetColor(ToonMaterial::ColorProperties[slot], color);
    }
}

engine::Color ClothingItem::GetColor(int number) const {
    return _currentColors[SlotOf(number)];
}

void ClothingItem::SetColorsToDefault() {
    SetColor(0, defaultColor1);
    SetColor(1, defaultColor2);
}

std::shared_ptr<const engine::Texture> ClothingItem::GetClothingTexture(std::size_t part) const {
    return _texturesSet.at(TextureSetId).Textures.at(part);
}
