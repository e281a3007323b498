#pragma once

#include <glm/vec3.hpp>

#include "core/types/ClubViewAnimations.h"

namespace Data {
struct RacketInfo;
}

/// What the pages of the PlayerWindow show on the player's character. None of it changes the profile, and without a
/// club, as in a sample, none of it does anything.
namespace UI::Player::CharacterPreview {

/// Between these two the body is split, and so takes other clothes. End also sends the camera home.
void Begin();
void End();

/// The character turns to the camera, and the camera comes near.
void CloseUp();
void AimCamera(glm::vec3 correction = {});
void Play(ClubViewAnimations animation, bool withRacket);

void TakeRacketPose();
void Hold(const Data::RacketInfo& racket);

}  // namespace UI::Player::CharacterPreview
