#pragma once

#include <string_view>

#include "core/types/BodyTypes.h"
#include "engine/scene/SceneObject.h"
#include "match/character/model/CharacterTemplates.h"

/// Gives the templates of bodies, clothes and rackets, for engine::Instantiate; an empty one where there is none of
/// that name. Their models are read at the first use and then shared, and need no graphics device.
class CharacterResourcesLoader {
public:
    using Prefab = engine::SceneObject::Recipe;

    /// A CharacterBody in its own clothes, with the club's controller. An unknown type gives the first skin's.
    static Prefab GetCharacterPrefab(BodyTypes bodyType);

    /// A ClothingItem, by the catalogue's PrefabName.
    static Prefab GetClothesPrefab(std::string_view name);

    /// A Racket, by the catalogue's PrefabPath.
    static Prefab GetRacketPrefab(std::string_view path);

private:
    static void BuildBody(const CharacterTemplates::Body& look, BodyTypes bodyType, engine::SceneObject& object);
    static void BuildClothes(const CharacterTemplates::Garment& garment, engine::SceneObject& object);
};
