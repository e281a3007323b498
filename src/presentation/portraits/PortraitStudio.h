#pragma once

#include "engine/ui/draw/UiSprite.h"

struct PlayerData;

/// Takes the pictures of people for lists, cards and scores, in the clothes that they wear on the court.
namespace PortraitStudio {

enum class Mood { Calm, Glad, Annoyed };

/// Head and shoulders before nothing: taken at once, and once for each look. Where nothing is drawn it is the picture
/// of the skin.
engine::UiSprite PictureOf(const PlayerData& person, Mood mood = Mood::Calm);

}  // namespace PortraitStudio
