#pragma once

#include <glm/vec3.hpp>

#include "core/types/ClubViewAnimations.h"

class BaseCharacter;
class CharacterBody;
struct CharacterSkinInfo;
namespace Data {
struct EquipmentItemData;
struct RacketInfo;
}  // namespace Data

namespace UI::Player {
struct Outfit;
}

/// Shows on the player's character, in the club, what the pages of the PlayerWindow let the player choose. The profile
/// is not changed. Without a club, as in a sample, these functions do nothing.
namespace UI::Player::CharacterPreview {

/// Moves the club's camera so that the character stands `aside` metres left of the middle of a 16:9 screen.
void ShowBesideTheWindow(const BaseCharacter& character, float aside, glm::vec3 correction = {});
/// Sends the camera home from whoever stood beside the last window, for one beside which nobody stands.
void ShowClub();
/// To be called in every frame of such a window: moves the camera anew when the screen has taken another shape.
void FollowScreen();

/// Begin splits the character's body into parts, so that it can take other clothes; End joins the parts again, and
/// sends the camera home.
void Begin();
void End();

/// Turns the character to the camera, and brings the camera near.
void CloseUp();
void AimCamera(glm::vec3 correction = {});
void Play(ClubViewAnimations animation, bool withRacket);

void TakeRacketPose();
void Hold(const Data::RacketInfo& racket);

/// Gives the character another body and clothes, in the colours that the player has chosen for them.
void Dress(const CharacterSkinInfo& skin, const Outfit& outfit);
/// Gives the character the body and the clothes from the profile.
void DressAsOwned();
void PutOn(const Data::EquipmentItemData& item);
/// The character's present body; none without a club.
CharacterBody* Body();
/// How many colours can be changed on what the character wears in that item's place.
int CountColors(const Data::EquipmentItemData& item);

}  // namespace UI::Player::CharacterPreview
