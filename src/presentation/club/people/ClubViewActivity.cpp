#include "presentation/club/people/ClubViewActivity.h"

#include "core/session/Grid.h"
#include "core/util/CollectionExt.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/physics/BallMotion.h"
#include "match/referee/CharactersManager.h"
#include "presentation/club/people/ClubAnimator.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/blocking/BlackScreen.h"

namespace {

/// Metres that a root may stray from its place.
constexpr float StandingLeeway = 1, BenchLeeway = 0.05f;

/// Seconds without root motion after an animation has been chosen.
constexpr float StillAfterPlacing = 2, StillInSkillMenu = 0.1f;

engine::Animator& AnimatorOf(const Character& character) {
    return character.Body()->Animator();
}

void PlayClubAnimation(Character& character, ClubViewAnimations animation, bool isHandClosed,
                       engine::NameId trigger = ClubAnimator::Transition, float offset = ClubAnimator::RandomOffset()) {
    engine::Log::Info(engine::Format("{0} : PlayClubAnimation : {1}, character : {2}",
                                     static_cast<float>(engine::Time().Real()), animation, character.Object().Name));

    engine::Animator& animator = AnimatorOf(character);
    ClubAnimator::Play(animator, animation, trigger);
    animator.SetFloat(ClubAnimator::Offset, offset);
    animator.SetBool(ClubAnimator::ClosedHand, isHandClosed);
    animator.SetBool(ClubAnimator::PartnerOnLeft, false);
}

void FaceCamera(Character& character) {
    character.RootTransform().SetRotation(engine::Euler(0, 180, 0));
}

bool IsOnABench(ClubViewActivities activity) {
    using enum ClubViewActivities;
    return activity == WarmUp || activity == BothSitting || activity == BenchAndBoard;
}

float LeewayOf(ClubViewAnimations animation, const Character& character) {
    using enum ClubViewAnimations;
    if (ClubViewAcivityUtils::IsBehchSittingAnimation(animation)) return BenchLeeway;
    if (animation == Waiting) return character.Body()->Gender() == Data::Gender::Female ? BenchLeeway : StandingLeeway;

    const bool staysPut = (animation >= Talk_1 && animation <= ShotExplaining) || animation == waiting2;
    return staysPut ? StandingLeeway : engine::Infinity;
}

}  // namespace

ClubViewActivities ClubViewActivity::ChooseForClub(SkillCategory lastUpgraded) {
    using enum ClubViewActivities;
    engine::Random& random = engine::Random::Cosmetic;

    if (!TutorialManager::IsTutorialComplete) return BaseLineTalk;
    if (lastUpgraded == SkillCategory::Shot) return ShotTraining;
    if (lastUpgraded == SkillCategory::Serve) return random.Range(0, 2) == 0 ? ServeSimulation : ServeTraining;
    return CollectionExt::GetRandomElement(BaselineActivities, random);
}

void ClubViewActivity::ApplyActivity(Character& player, Character& opponent) {
    Grid::BM->DestroyCurrentBall(/*immediately*/ true);
    const std::optional<ClubViewCast> cast = ClubViewCast::Of(ActivityType, player, opponent);
    _isActive = cast.has_value();
    if (!cast) return;

    _playerActivity = cast->Player;
    _opponentActivity = cast->Opponent;
    SetPart(player, _playerActivity);
    SetPart(opponent, _opponentActivity);
}

void ClubViewActivity::SetPart(Character& character, const CharacterClubViewActivity& part) const {
    AnimatorOf(character).ApplyRootMotion = false;
    PlayClubAnimation(character, part.ClubViewAnimation, part.IsTakeRacket);
    AnimatorOf(character).SetBool(ClubAnimator::PartnerOnLeft, part.HasPartnerOnLeft);

    character.Motion()->StopAndSetPosition(part.CorrectedActivityPosition(), /*isUpdateAnimation*/ false);
    character.RootTransform().SetRotation(part.Point.Rotation);
    character.Equipment()->TakeRacquet(part.IsTakeRacket);
    character.Motion()->SwitchRootMotion(true, StillAfterPlacing);
    character.Body()->ResetClothSimulation(/*fadeIn*/ false);
    CharactersManager::ActivityAppliedEvent.Raise({ActivityType});
}

void ClubViewActivity::FixedUpdateCallback() {
    if (!_isActive || _isCloseUp) return;

    Character &player = *Grid::CHM->PlayerCharacter(), &opponent = *Grid::CHM->OpponentCharacter();
    KeepInPlace(player, _playerActivity, LeewayOf(_playerActivity.ClubViewAnimation, player));
    KeepInPlace(opponent, _opponentActivity, LeewayOf(_opponentActivity.ClubViewAnimation, opponent));
}

void ClubViewActivity::ResetBottomPlayerPositionIfNeeded() {
    if (_isActive && !_isCloseUp) KeepInPlace(*Grid::CHM->PlayerCharacter(), _playerActivity, StandingLeeway);
}

void ClubViewActivity::KeepInPlace(Character& character, const CharacterClubViewActivity& part, float limit) const {
    if (glm::distance(character.RootTransform().Position(), part.CorrectedActivityPosition()) > limit) {
        SetPart(character, part);
    }
}

// Close-ups

void ClubViewActivity::CloseUpStart(Character& character) {
    _isCloseUpToPlayerCharacter = character.CharacterType == CharacterTypes::Player;
    TurnToCamera(character);
    if (_isCloseUp) return;

    if (_isCloseUpToPlayerCharacter) Grid::BM->DestroyCurrentBall(/*immediately*/ true);
    _isCloseUp = true;
    AnimatorOf(*Grid::CHM->PlayerCharacter()).SetBool(ClubAnimator::CloseLeftHand, false);
    character.Equipment()->TakeRacquet(/*show*/ true);
}

void ClubViewActivity::TurnToCamera(Character& character) const {
    engine::Transform& root = character.RootTransform();
    if ((_isCloseUpToPlayerCharacter ? _playerActivity : _opponentActivity).IsBenchSitting()) {
        root.SetPosition(engine::Flat(root.Position()));
        PlayClubAnimation(character, ClubViewAnimations::benchGetUp, /*isHandClosed*/ true,
                          ClubAnimator::CrossFadeTransition, /*offset*/ 0);
        AnimatorOf(character).ApplyRootMotion = true;
        // The animator says so itself from its next update on, but the window asks in this very frame.
        AnimatorOf(character).SetBool(ClubAnimator::WaitForEndAnimation, true);
    } else {
        const bool isServing = ActivityType == ClubViewActivities::ServeSimulation;
        PlayClubAnimation(character, ClubViewAnimations::Waiting, /*isHandClosed*/ true,
                          isServing ? ClubAnimator::Transition : ClubAnimator::CrossFadeTransition);
        FaceCamera(character);
    }
    character.Body()->ResetClothSimulation(/*fadeIn*/ false);
}

void ClubViewActivity::CloseUpEnd(Character& player, Character& opponent) {
    if (!std::exchange(_isCloseUp, false)) return;
    AnimatorOf(player).Update(engine::Clock::Step);

    std::shared_ptr<ClubViewActivity>& current = Grid::CHM->ClubViewActivity;
    if (const auto practice = PracticeAfter(Grid::CHM->LastUpgradedSkillCategory())) {
        current = std::make_shared<ClubViewActivity>(*practice);
    }
    if (_oldActivity && (IsOnABench(*_oldActivity) || _oldActivity != current->ActivityType)) {
        UI::BlackScreen::AnimateFadeOutTransition();
    }
    current->ApplyActivity(player, opponent);
    _oldActivity = current->ActivityType;
}

std::optional<ClubViewActivities> ClubViewActivity::PracticeAfter(SkillCategory upgraded) const {
    using enum ClubViewActivities;
    if (upgraded == SkillCategory::Shot) return ShotTraining;

    const bool isServing = ActivityType == ServeTraining || ActivityType == ServeSimulation;
    if (upgraded != SkillCategory::Serve || isServing) return std::nullopt;
    return engine::Random::Cosmetic.Range(0, 11) <= 5 ? ServeSimulation : ServeTraining;
}

void ClubViewActivity::SkillMenuAnimation(Character& character, bool takeRacquet, ClubViewAnimations animation) {
    engine::Animator& animator = AnimatorOf(character);
    if (animator.GetBool(ClubAnimator::WaitForEndAnimation)) return;

    animator.ApplyRootMotion = false;
    const bool isOpponent = &character == Grid::CHM->OpponentCharacter();
    character.RootTransform().SetPosition(
        (isOpponent ? character : *Grid::CHM->PlayerCharacter()).Transform().Position());
    _isCloseUp = true;
    PlayClubAnimation(character, animation, takeRacquet);
    character.Equipment()->TakeRacquet(takeRacquet);
    character.Motion()->SwitchRootMotion(true, StillInSkillMenu);
    character.Body()->ResetClothSimulation(/*fadeIn*/ true);
}

// Before a match

void ClubViewActivity::PlayPreMatchAnimations() {
    Character &player = *Grid::CHM->PlayerCharacter(), &opponent = *Grid::CHM->OpponentCharacter();
    ApplyActivity(player, opponent);

    const bool isCoach = opponent.Body()->BodyType() == BodyTypes::Coach;
    const auto [first, second] = ClubViewCast::PreMatchAnimations(isCoach);
    PlayClubAnimation(player, isCoach ? second : first, /*isHandClosed*/ true);
    PlayClubAnimation(opponent, isCoach ? first : second, /*isHandClosed*/ true);

    // The part itself moves off the bench, or the next step would put him back on it.
    for (const auto& [character, part] : {std::pair(&player, &_playerActivity), {&opponent, &_opponentActivity}}) {
        if (part->IsBenchSitting()) {
            *part = CharacterClubViewActivity::BesideBench(part->Point);
            character->SetPosition(part->CorrectedActivityPosition());
        }
        FaceCamera(*character);
    }
    opponent.Equipment()->TakeRacquet(/*show*/ true);
    player.Equipment()->TakeRacquet(/*show*/ true);
}

void ClubViewActivity::PlayLeaguePreMatchAnimations() {
    Character &player = *Grid::CHM->PlayerCharacter(), &opponent = *Grid::CHM->OpponentCharacter();
    Grid::CHM->ClubViewActivity = std::make_shared<ClubViewActivity>(ClubViewActivities::PreLeagueScenario);
    Grid::CHM->ClubViewActivity->ApplyActivity(player, opponent);

    FaceCamera(opponent);
    FaceCamera(player);
    opponent.Equipment()->TakeRacquet(/*show*/ true);
}
