#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/math/Color.h"
#include "engine/scene/Component.h"
#include "match/character/model/ArmsCoveringTypes.h"

namespace engine {
class SkinnedMeshRenderer;
class Texture;
}  // namespace engine

/// One texture for each part of an item.
struct ClothingTextureSet {
    std::vector<std::shared_ptr<const engine::Texture>> Textures;
};

/// A top, a bottom, a dress or a pair of shoes on a body; its parts are the children of its object.
/// Colour 0 is the main colour and 1 the second; other numbers count as the nearest of these.
class ClothingItem : public engine::Component {
public:
    static constexpr int ColorSlots = 2;

    engine::Color defaultColor1 = engine::Color::White;
    engine::Color defaultColor2 = engine::Color::White;

    /// They are gone once the body is combined.
    std::vector<engine::Ref<engine::SkinnedMeshRenderer>> ClothingParts;
    int TextureSetId = 0;

    /// How many of the colours show on the item.
    int usedColorsCount() const { return _usedColorsCount; }
    bool IsCoveringArms() const { return _armsCoveringType == ArmsCoveringTypes::Hands; }
    bool IsCoveringLegs() const { return _isCoveringLegs; }
    ArmsCoveringTypes ArmsCoveringType() const { return _armsCoveringType; }

    void SetColor(int number, engine::Color color);
    engine::Color GetColor(int number) const;
    void SetColorsToDefault();

    std::shared_ptr<const engine::Texture> GetClothingTexture(std::size_t part) const;

private:
    friend class CharacterResourcesLoader;

    std::array<engine::Color, ColorSlots> _currentColors{engine::Color::White, engine::Color::White};
    int _usedColorsCount = ColorSlots;
    bool _isCoveringLegs = false;
    ArmsCoveringTypes _armsCoveringType = ArmsCoveringTypes::Arms;
    std::vector<ClothingTextureSet> _texturesSet;
};
