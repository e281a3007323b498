#include "ui/player/window/CharacterPreview.h"

#include "core/session/Grid.h"
#include "data/items/RacketInfo.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/referee/CharactersManager.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"

namespace UI::Player::CharacterPreview {
namespace {

/// Metres, added to the camera's place: the whole character stands left of the docked window and above the menu.
constexpr glm::vec3 BesideTheWindow{0.65f, -0.7f, 0};

Character* ShownCharacter() {
    return Grid::CHM ? Grid::CHM->PlayerCharacter() : nullptr;
}

CameraController* ClubCamera() {
    return Grid::ENV ? Grid::ENV->CameraController.Get() : nullptr;
}

}  // namespace

void Begin() {
    if (Character* character = ShownCharacter()) character->SplitBody();
}

void End() {
    if (!ClubCamera()) return;

    ClubCamera()->MoveToStartPosition();
    if (Character* character = ShownCharacter()) character->CombineBody();
}

void CloseUp() {
    if (Character* character = ShownCharacter()) Grid::CHM->CharacterCloseUp(*character);
    AimCamera();
}

void AimCamera(glm::vec3 correction) {
    if (ShownCharacter() && ClubCamera()) ClubCamera()->MoveTo(*ShownCharacter(), BesideTheWindow + correction);
}

void Play(ClubViewAnimations animation, bool withRacket) {
    if (ShownCharacter()) Grid::CHM->CharacterSkillMenuAnimation(*ShownCharacter(), withRacket, animation);
}

void TakeRacketPose() {
    if (ShownCharacter()) Grid::CHM->OnRacketTabOpen();
}

void Hold(const Data::RacketInfo& racket) {
    if (Character* character = ShownCharacter()) character->Equipment()->ChangeRacket(racket.ID);
}

}  // namespace UI::Player::CharacterPreview
