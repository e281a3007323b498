#include "presentation/club/people/ClubAnimationEventSystem.h"

#include <utility>

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/util/RandomGenerator.h"
#include "data/profile/PlayerData.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/math/Random.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/club/people/ActivityStateBehaviour.h"
#include "presentation/club/people/ClubAnimator.h"
#include "presentation/club/people/ClubViewActivity.h"

namespace {

constexpr engine::NameId WalkLeft = engine::NameIdOf("WalkLeft"), WalkForwards = engine::NameIdOf("WalkForwards");
constexpr engine::NameId NeedRight = engine::NameIdOf("NeedRight"), NeedBack = engine::NameIdOf("NeedBack");

// Metres from his place at which somebody should walk back.
constexpr float ExplainerDrift = 0.15f, StretcherDrift = 2, ServerDrift = 0.5f;

// Where the club's serve is aimed, and its power as a share of the player's.
constexpr float ServeHalfWidth = 2.5f, ShortestServe = 4.5f, LongestServe = 7;
constexpr float SoftestServe = 0.9f, HardestServe = 1.2f;

/// Clips may call these, and nothing follows.
constexpr std::string_view EventsWithoutEffect[] = {"perfectHitReaction",
                                                    "ServeHit",
                                                    "smashHitBest",
                                                    "topspinForehandWideHit",
                                                    "volleySliceBackhandHit",
                                                    "volleyForehandHit",
                                                    "sliceBackhandHit",
                                                    "lobForehandHit",
                                                    "lobBackhandHit",
                                                    "volleyForehandFlatHit",
                                                    "volleyForehand_ShortHit",
                                                    "volleyForehand_UpdatedHit",
                                                    "volleyBackhand_UpdatedHit",
                                                    "volleyBackhandHit",
                                                    "bendShotGeneralHit",
                                                    "volleyBackhand_ShortHit",
                                                    "EndOfSmash_E",
                                                    "StopForehandFlat",
                                                    "pike",
                                                    "rebind",
                                                    "GetUpCamera",
                                                    "BenchGetUpEventIsStarted",
                                                    "AfterTurnRight"};

/// False while a tool plays the clip on a body of its own.
bool HasBothCharacters() {
    return Grid::CHM && Grid::CHM->PlayerCharacter() && Grid::CHM->OpponentCharacter();
}

CharacterBody& PlayerBody() {
    return *Grid::CHM->PlayerCharacter()->Body();
}

CharacterBody& OpponentBody() {
    return *Grid::CHM->OpponentCharacter()->Body();
}

/// The player poses for a menu, and no ball should get into the picture.
bool IsPlayerInCloseUp() {
    if (!Grid::CHM || Grid::JDG->IsMatchPlaying()) return false;

    const auto& activity = Grid::CHM->ClubViewActivity;
    return activity && activity->IsCloseUp() && activity->IsCloseUpToPlayerCharacter();
}

engine::NameId Walkround(int number) {
    return engine::NameIdOf(engine::Format("Walkround{0}", number));
}

}  // namespace

void ClubAnimationEventSystem::OnCreate() {
    using Self = ClubAnimationEventSystem;
    const auto bind = [this](std::string_view event, void (Self::*receiver)(), bool needsCharacters) {
        const auto receive = [=, this] {
            if (Grid::BM && (!needsCharacters || HasBothCharacters())) (this->*receiver)();
        };
        Body().Animator().BindEvent(event, receive, this);
    };

    bind("ThrowBallForBounceAnimation_E", &Self::ThrowBallForBounceAnimation_E, false);
    bind("ReturnBounceBallInHandAnimation_E", &Self::ReturnBounceBallInHandAnimation_E, false);
    bind("BallGoesUpServe", &Self::BallGoesUpServe, false);
    bind("ClubViewServe", &Self::ClubViewServe, true);
    bind("ServeSimulationStart", &Self::ServeSimulationStart, true);
    bind("RandomChoseAfterServeActivity", &Self::RandomChoseAfterServeActivity, true);
    bind("ExplainShotFixVelocity", &Self::ExplainShotFixVelocity, true);
    bind("FixStretch2Velocity", &Self::FixStretch2Velocity, true);
    bind("FixVelocityInServeSceario", &Self::FixVelocityInServeSceario, true);
    bind("Walk90", &Self::Walk90, true);
    bind("Walk", &Self::Walk, true);

    const auto nothing = [] {};
    for (const std::string_view event : EventsWithoutEffect) Body().Animator().BindEvent(event, nothing, this);
}

CharacterBody& ClubAnimationEventSystem::Body() const {
    return *Object().Get<CharacterBody>();
}

bool ClubAnimationEventSystem::IsBenchSitting() const {
    return CurrentState && CurrentState->IsBenchSitting();
}

// The ball

void ClubAnimationEventSystem::ThrowBallForBounceAnimation_E() {
    if (!IsPlayerInCloseUp()) CreateBall(Body(), FakeBall::FakeBallBehaviourType::Bounse);
}

void ClubAnimationEventSystem::ReturnBounceBallInHandAnimation_E() {
    Grid::BM->DestoryCurrentFakeBall();
    if (IsPlayerInCloseUp()) return;

    if (HasBothCharacters()) PlayerBody().Animator().SetBool(ClubAnimator::CloseLeftHand, true);
    CreateBall(Body(), FakeBall::FakeBallBehaviourType::InHand);
}

void ClubAnimationEventSystem::BallGoesUpServe() {
    const CharacterBody* server = &Body();
    if (Grid::SEC && Grid::SEC->CurrentMatch && Grid::JDG->ServeSide() != PlayerCourtSides::None) {
        if (const auto character = Grid::JDG->GetCharacter(Grid::JDG->ServeSide())) server = character->Body();
    } else if (HasBothCharacters()) {
        server = &PlayerBody();
        server->Animator().SetBool(ClubAnimator::CloseLeftHand, false);
    }
    CreateBall(*server, FakeBall::FakeBallBehaviourType::Toss);
}

void ClubAnimationEventSystem::CreateBall(const CharacterBody& holder, FakeBall::FakeBallBehaviourType behaviour) {
    Grid::BM->CreateFakeBall(holder.HandPivotLeft().Position(), &Body(), behaviour);
}

void ClubAnimationEventSystem::ClubViewServe() {
    Grid::BM->DestroyCurrentBall(/*immediately*/ true);

    Character& player = *Grid::CHM->PlayerCharacter();
    engine::Random& random = engine::Random::Cosmetic;
    const float power = player.PlayerData()->FinalSkills.GetPhysicalValue(SkillPointType::Power);
    HitInfo hit = HitInfo::Create(
        {.StartPos = player.Equipment()->GetRacketCenterWithHeight(BallMotion::SERVE_START_HEIGHT),
         .TargetPos = {random.Range(-ServeHalfWidth, ServeHalfWidth), 0, random.Range(ShortestServe, LongestServe)},
         .ShotType = ShotTypes::Serve,
         .Power = random.Range(SoftestServe * power, HardestServe * power),
         .ShotFromCourtSide = PlayerCourtSides::BottomPlayer,
         .Character = &player,
         .NormalRandomValue = Grid::GameplayRandomGenerator->GetRandomValue(),
         .SyntheticBallSpeedModifier = Grid::BM->PhysicsParameters.SyntheticBallSpeedModifier});
    Grid::BM->Strike(hit, {.CreateNewBall = true, .IsClubViewShot = true});
}

// Between serves

void ClubAnimationEventSystem::ServeSimulationStart() {
    if (const auto activity = Grid::CHM->ClubViewActivity) activity->ResetBottomPlayerPositionIfNeeded();
}

void ClubAnimationEventSystem::RandomChoseAfterServeActivity() {
    constexpr int Bools = 5, Choices = 4;

    engine::Animator& animator = PlayerBody().Animator();
    for (int number = 1; number <= Bools; ++number) animator.SetBool(Walkround(number), false);
    animator.SetBool(Walkround(engine::Random::Cosmetic.Range(1, Choices + 1)), true);
}

// Drift

void ClubAnimationEventSystem::ExplainShotFixVelocity() {
    const glm::vec3 position = OpponentBody().Transform().Position();
    if (std::exchange(_remembrCurrentPosition, false)) _oldCharacterPosition = position;

    if (position.x - _oldCharacterPosition.x > ExplainerDrift) OpponentBody().Animator().SetBool(WalkLeft, true);
}

void ClubAnimationEventSystem::FixStretch2Velocity() {
    const glm::vec3 position = PlayerBody().Transform().Position();
    if (std::exchange(_remembrCurrentPosition, false)) {
        _oldCharacterPosition = position;
        _isPlayerCharacter = true;
    }

    if (position.z - _oldCharacterPosition.z > StretcherDrift) PlayerBody().Animator().SetBool(WalkForwards, true);
    if (_oldCharacterPosition.x - position.x > StretcherDrift) PlayerBody().Animator().SetBool(WalkLeft, true);
}

void ClubAnimationEventSystem::FixVelocityInServeSceario() {
    _oldCharacterPosition = PlayerBody().Transform().Position();
    const glm::vec3 place = Grid::ENV->CourtAreas().ServeSimulationTrainingPoint_Bottom_Right->Position();
    PlayerBody().Animator().SetBool(NeedRight, place.x - _oldCharacterPosition.x > ServerDrift);
    PlayerBody().Animator().SetBool(NeedBack, _oldCharacterPosition.z - place.z > ServerDrift);
}

void ClubAnimationEventSystem::Walk90() {
    const CharacterBody& walker = _isPlayerCharacter ? PlayerBody() : OpponentBody();
    const float toRight = walker.Transform().Position().x - _oldCharacterPosition.x;
    if (_isPlayerCharacter ? toRight > 0 : toRight < 0) walker.Animator().SetBool(WalkLeft, false);
}

void ClubAnimationEventSystem::Walk() {
    if (PlayerBody().Transform().Position().z < _oldCharacterPosition.z) {
        PlayerBody().Animator().SetBool(WalkForwards, false);
    }
}
