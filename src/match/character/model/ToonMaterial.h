#pragma once

#include <array>
#include <memory>

#include "engine/render/Material.h"

/// The material of bodies, clothes and rackets. A mesh's second texture coordinates say where its two colours show.
namespace ToonMaterial {

inline constexpr std::array<const char*, 2> ColorProperties{"_Color1", "_Color2"};

inline std::shared_ptr<engine::Material> Make(engine::Color main = engine::Color::White,
                                              engine::Color second = engine::Color::White) {
    auto material = std::make_shared<engine::Material>("Toon/Basic");
    material->SetColor(ColorProperties[0], main);
    material->SetColor(ColorProperties[1], second);
    return material;
}

}  // namespace ToonMaterial
