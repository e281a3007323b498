#include "ui/competition/coach/CoachFigure.h"

#include "core/session/Grid.h"
#include "data/catalogue/CoachInfo.h"
#include "engine/animation/Animator.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/referee/CharactersManager.h"
#include "presentation/club/people/ClubAnimator.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/player/window/CharacterPreview.h"

namespace UI::Coach::CoachFigure {
namespace {

constexpr glm::vec3 LowerAndNearer{0, -0.35f, 0.6f};  // metres, added to the camera's place

Character* Coach() {
    return Grid::CHM ? Grid::CHM->OpponentCharacter() : nullptr;
}

}  // namespace

void CloseUp() {
    if (!Coach()) return;

    Grid::CHM->CharacterCloseUp(*Coach());
    Player::CharacterPreview::ShowBesideTheWindow(*Coach(), 1.25f, LowerAndNearer);
}

void End() {
    UIManager::OpenInGameMainUI();
}

void Dress(const Data::CoachInfo& coach) {
    if (Coach()) Coach()->SetBody(coach.BodyType);
}

void Present(const Data::CoachInfo& coach) {
    if (!Coach() || Coach()->Body()->BodyType() == coach.BodyType) return;
    if (Coach()->Body()->Animator().GetBool(ClubAnimator::WaitForEndAnimation)) return;

    Dress(coach);
    Grid::CHM->CharacterSkillMenuAnimation(*Coach(), /*takeRacquet*/ true, ClubViewAnimations::Waiting);
}

}  // namespace UI::Coach::CoachFigure
