#include "match/referee/strike/BallReach.h"

#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "data/rules/ProfileQueries.h"
#include "match/character/adjustment/AdjustmentParametrs.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/BallStrike.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/club/EnviromentController.h"

using namespace AutoAdjustmentUtils;

namespace {

// How far the reach goes in depth, in front of and behind the racket and the body.
constexpr float InFrontOfRacket = 0.1f;
constexpr float InFrontOfBody = 0.2f;
constexpr float InFrontOfFeet = 0.4f;
constexpr float Behind = 0.48f;

/// No arm is longer. To find the racket costs a way through the whole skeleton, and most of the time the ball is far.
constexpr float FarthestRacketFromBody = 2.5f;

constexpr float FeetHeight = 0.4f;
constexpr float LeastDistanceToNet = 0.25f;
constexpr float WidestAngleToNet = 90;

/// A high slice can pass the character and spin back from its bounce, and the plan may be to take it then.
bool IsPlannedToComeBack(const Ball& ball) {
    constexpr float LeastTimeLeft = 0.3f;
    return ball.IsCharacterReturnThisBall && ball.TimeToReturnHit > LeastTimeLeft;
}

}  // namespace

void BallReach::BallReturnUpdate() {
    const engine::Ref<Ball> ball = Grid::BM->BallComponent();
    if (!ball || !IsWatching(*ball)) return;

    bool isBehind = false;
    const bool isLevel = IsPointInRacketOrCharacterBodyDepthBuffer(ball->Position(), isBehind);
    DetectBallWithDepthBuffer(*ball, isLevel, isBehind);
    _isShotPointSetOnPreviousFrame = IsWithinReach(*ball, isLevel) && StrikeIfCommanded(*ball);
}

void BallReach::OnShotPointSet(bool isFirstAim) {
    const Ball* ball = Grid::BM->BallComponent();
    _isShotPointSetOnPreviousFrame = true;
    // A shot is struck in the next step at the earliest, and some swings are over just before the planned hit.
    constexpr float tooLate = 2 * engine::Clock::Step;
    if (isFirstAim)
        _isAimedAfterPlannedHit =
            ball && IsIncoming(*ball) && ball->IsCharacterReturnThisBall && ball->TimeToReturnHit <= tooLate;
}

bool BallReach::IsWatching(const Ball& ball) const {
    const CharacterGameBehaviour& behaviour = *_character->GameBehaviour();
    const bool isInGame =
        behaviour.GameState() != GameStates::NotInGame || Grid::JDG->CurrentAndLastMatchType() == MatchTypes::Free;

    return behaviour.IsExecuteShots && isInGame &&
           Grid::ENV->CourtAreas().GetPointCourtSide(ball.Position()) == _character->CourtSide() &&
           CalcDistanceToNet(ball.Position()) >= LeastDistanceToNet &&
           _character->Motion()->GetAngleToNet() <= WidestAngleToNet;
}

bool BallReach::IsPointInRacketOrCharacterBodyDepthBuffer(glm::vec3 position, bool& isBehind) const {
    const PlayerCourtSides side = _character->CourtSide();
    const float body = _character->RootTransform().Position().z;
    const bool isFar = std::abs(position.z - body) > FarthestRacketFromBody + Behind;
    const float racket = isFar ? body : _character->Equipment()->RacketCenter().z;

    isBehind = IsPositionBehindDepthBuffer(position, racket, Behind, side) &&
               IsPositionBehindDepthBuffer(position, body, Behind, side);
    return IsPositionInDepthBuffer(position, racket, InFrontOfRacket, Behind, side) ||
           IsPositionInDepthBuffer(position, body, position.y < FeetHeight ? InFrontOfFeet : InFrontOfBody, Behind,
                                   side);
}

bool BallReach::IsWithinReach(const Ball& ball, bool isLevel) const {
    const bool isOnRacket = isLevel && _character->AnimatedMovementSystem->IsAfterShotImpactPhase &&
                            BallStrike::IsNearRacket(*_character, ball.Position());
    return IsIncoming(ball) && (isOnRacket || ball.IsForceBallToReturn) && IsBallCanBeReturnByHeight(ball);
}

bool BallReach::IsBallCanBeReturnByHeight(const Ball& ball) const {
    return ball.IsBallRising || ball.Position().y <= PlayerDataUtility::GetMaxSmashHeight(*_character->PlayerData(), 1);
}

bool BallReach::IsIncoming(const Ball& ball) const {
    return ball.HitInfo && ball.HitInfo->ShotFromCourtSide != _character->CourtSide();
}

/// True when a swipe that the player still holds has become the shot instead: that is struck in the next step.
bool BallReach::StrikeIfCommanded(Ball& ball) {
    const bool hasShot = _character->GameBehaviour()->NextShotPoint() != nullptr;
    if (std::exchange(_isFirstreturnConditionsComplete, false)) {
        const bool isAgent = _character->CommanderType() == CommanderTypes::PluginAI;
        Grid::BugReporter->AutobugAssertion(isAgent && !hasShot, "Agent Have No Shot Point");
    }
    if (!hasShot)
        return _character->CommanderType() == CommanderTypes::Human &&
               _character->InputCommmander->TrySetShotPointFromSwipe();

    BallStrike(*_character).ReturnHit(ball);
    return false;
}

// A ball that slips past

void BallReach::DetectBallWithDepthBuffer(Ball& ball, bool isLevel, bool isBehind) {
    if (isLevel && IsIncoming(ball)) {
        ball.IsBallInTargetCharacterDepthBuffer = true;
        return;
    }
    if (!ball.IsBallInTargetCharacterDepthBuffer || !isBehind) return;

    ball.IsBallInTargetCharacterDepthBuffer = false;
    if (IsPlannedToComeBack(ball)) return;

    ball.IsBallExitTargetCharacterBuffer = true;
    if (_character->GameBehaviour()->NextShotPoint() && !_isShotPointSetOnPreviousFrame) {
        ball.IsBallExitTargetCharacterCapsuleWithExistingNextShotPoint = true;

        // The player does not pay for a fault of ours: a ball that the plan promised is returned all the same.
        // Whoever aims when the swing is over may have left, though.
        ball.IsForceBallToReturn = ReportFailedPlans(ball) && BallStrike::IsNearRacket(*_character, ball.Position());
        CharacterGameBehaviour::BallMissed.Raise(ball);
    } else if (IsIncoming(ball)) {
        CharacterGameBehaviour::BallMissed.Raise(ball);
        CharacterGameBehaviour::MissingShootPoint_E.Raise({_character->CourtSide()});
    }
}

/// True when the motion that ended last was planned to meet the ball, and the one that runs is no excuse.
bool BallReach::ReportFailedPlans(const Ball& ball) const {
    if (!_character->AutoAjustment->IsEnabled()) return false;  // a lesson has let this ball go

    const auto& current = _character->AnimatedMovementSystem->CurrentMotion();
    const auto& previous = _character->AnimatedMovementSystem->PreviousMotion();
    if (current && !CheckMotionForSuccessfuleAutoadjustmentError(*current, ball)) return false;
    return previous && CheckMotionForSuccessfuleAutoadjustmentError(*previous, ball);
}

/// Reports a motion that should have met the ball.
bool BallReach::CheckMotionForSuccessfuleAutoadjustmentError(const AnimatedMotion& motion, const Ball& ball) const {
    const auto& plan = motion.Plan();
    if (!plan || !motion.MotionParametrs.HaveTimeForMotion) return false;

    const bool wasDesperate = plan->AdjustmentSubType == AdjustmentSubType::TrajectoryFailsaveShot ||
                              plan->AdjustmentPoint->IsFailsaveShotPoint;
    const bool isFault = !wasDesperate && ball.HitInfo->IsBallFlyingToTargetArea;
    Grid::BugReporter->AutobugAssertion(isFault && !_isAimedAfterPlannedHit, "Auto-adjustment Fail");
    return isFault;
}
