#pragma once

#include <glm/vec3.hpp>

#include "core/types/ClubViewAnimations.h"

class Character;
class CharacterBody;
struct CharacterSkinInfo;
namespace Data {
struct EquipmentItemData;
struct RacketInfo;
}  // namespace Data

namespace UI::Player {
struct Outfit;
}

/// What the pages of the PlayerWindow show on the player's character. None of it changes the profile, and without a
/// club, as in a sample, none of it does anything.
namespace UI::Player::CharacterPreview {

/// Moves the club's camera so that the character stands so many metres left of the middle of a 16:9 screen.
void ShowBesideTheWindow(const Character& character, float aside, glm::vec3 correction);

/// Between these two the body is split, and so takes other clothes. End also sends the camera home.
void Begin();
void End();

/// The character turns to the camera, and the camera comes near.
void CloseUp();
void AimCamera(glm::vec3 correction = {});
void Play(ClubViewAnimations animation, bool withRacket);

void TakeRacketPose();
void Hold(const Data::RacketInfo& racket);

/// Another body, in the colours that the player has chosen for these clothes.
void Dress(const CharacterSkinInfo& skin, const Outfit& outfit);
/// As the profile says.
void DressAsOwned();
void PutOn(const Data::EquipmentItemData& item);
/// None without a club.
CharacterBody* Body();
/// How many colours can be chosen for what is worn in that item's place.
int CountColors(const Data::EquipmentItemData& item);

}  // namespace UI::Player::CharacterPreview
