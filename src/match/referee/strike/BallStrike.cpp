#include "match/referee/strike/BallStrike.h"

#include <cmath>

#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "core/util/RandomGenerator.h"
#include "core/util/Vector3Utils.h"
#include "data/profile/PlayerData.h"
#include "engine/base/Format.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/Area.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "recording/recorder/GameRecorder.h"

namespace {

/// How far inside the lines a ball lands that is not allowed to miss.
constexpr float SafeMargin = 0.1f;

constexpr float LeastNetBuffer = 1;
constexpr float NetBufferPerMetre = 0.05f;

float Draw() {
    return Grid::GameplayRandomGenerator->GetRandomValue();
}

const BallPhysicsParameters& Physics() {
    return V2_PhysicsBallMotionModel::BallPhysicsParameters;
}

/// A volley that had to be helped to its target flies in slow motion instead, as slowly as it was really struck.
float CalcWeakVolleySpeedModifier(const HitInfo& hit) {
    const float slowest = Physics().MinVolleySyntheticBallSpeedModifier;
    const bool wasAimedAnew = hit.ClampedSpeed == 0;
    if (wasAimedAnew) return slowest;
    return engine::Max(hit.SyntheticBallSpeedModifier * hit.DesiredSpeed / hit.ClampedSpeed, slowest);
}

}  // namespace

BallStrike::BallStrike(Character& character)
    : _character(character),
      _behaviour(*character.GameBehaviour()),
      _circle(_behaviour.ShotCircle()),
      _shot(_behaviour.NextShotPoint()),
      _side(character.CourtSide()),
      _firstDraw(Grid::GameplayRandomGenerator->Iteration()) {}

// The return

void BallStrike::ReturnHit(Ball& ball) {
    const glm::vec3 start = ball.Position();
    const ShotHandTypes hand = _character.Motion()->GetShotHandType(start);
    SettleShotType();

    HitInfo stroke = BeginRecord(start, hand);
    DecidePower(stroke);
    stroke.LastGeometricBallInfo = ball.GeometricInfo;
    stroke.IncomingShotType = ball.HitInfo->ShotType;
    stroke.IncomingShotTiming = ball.HitInfo->ShotTiming;
    stroke.MissProbability = _circle.CalcMissProbability(_shot->PlannedPosition, OtherHalf());

    const bool wasMissDue = _behaviour.ForceShotCircleMissOnNextOpportunity;
    HitInfo hit = AimReturn(stroke, *ball.HitInfo, Scatter::Disc);
    const bool isMissForced = wasMissDue != _behaviour.ForceShotCircleMissOnNextOpportunity;

    const Data::PlayerSkills& skills = _character.PlayerData()->FinalSkills;
    if (V2_PhysicsBallMotionModel::IsShotNeedSpeedModification(hit, skills, hit.TargetPos)) {
        if (_behaviour.IsUseShotCircle && !isMissForced) hit = AimReturn(stroke, *ball.HitInfo, Scatter::Ring);
        if (ball.BallBounceCount == 0) hit.SyntheticBallSpeedModifier = CalcWeakVolleySpeedModifier(hit);
    }

    _behaviour.ExecuteNextShotPoint(hit.TargetPos);
    _character.Motion()->IsDelayingNextMotion = false;
    Grid::BM->Strike(hit);
    Announce(hit, ball.Position(), /*isServe*/ false);

    const bool isSwingOver = !_character.Motion()->IsHitAnimation();
    if (isSwingOver) _behaviour.OnShotEnd();
    CheckBallRacketDistanceAutobug(start);
}

void BallStrike::SettleShotType() {
    AnimatedMovementSystem& movement = *_character.AnimatedMovementSystem;
    if (AnimationUtils::IsSmashShotMovement(movement.CurrentMovementState()))
        _behaviour.CurrentShotType = ShotTypes::Smash;

    // A ball that is returned without a swing has no type, and so it is the one that a net error can sink.
    if (!movement.IsHitAnimation()) movement.OnShotAnimationEnd();
}

void BallStrike::DecidePower(HitInfo& hit) {
    float factor = 1;
    PowerShotController& powerShot = _behaviour.PowerShotController();
    const bool isCharged = powerShot.IsNextReturnPowerShot() && powerShot.TryUsePowerShot(factor, Draw());

    // A perfect swipe brings its own extra power.
    hit.IsPowerShot = isCharged || _shot->IsPerfectSwipe();
    hit.Power = _shot->IsPerfectSwipe() ? _shot->Power : factor * _shot->Power;
}

HitInfo BallStrike::AimReturn(HitInfo hit, const HitInfo& incoming, Scatter scatter) {
    const Aim aim = CalcActualTargetShotPos(hit.StartPos, scatter);
    hit.ShotDirectionChangeAmount = incoming.CalcDirectionChangeAmount(aim.Target, hit.StartPos);
    return CompleteRecord(std::move(hit), aim);
}

BallStrike::Aim BallStrike::CalcActualTargetShotPos(glm::vec3 start, Scatter scatter) {
    const glm::vec3 planned = _shot->PlannedPosition;
    Aim aim = CorrectShotPointWithNetBuffer(DrawTarget(start, scatter));
    if (_behaviour.IsNeverMiss && OtherHalf().IsContainsInAreaBox(planned, 0)) {
        aim.Target = OtherHalf().ClampPoint(aim.Target, SafeMargin);
    }
    if (_shot->IsPerfectSwipe()) aim.Target = MirrorShotPosIsIfOutOfArea(aim.Target);

    const std::optional<glm::vec3> edge = _circle.FindPointOutOfAreaBox(planned, _behaviour.TargetShotArea());
    aim.IsCircleOutOfArea = edge.has_value();
    if (edge && _behaviour.ForceShotCircleMissOnNextOpportunity &&
        IsShotPointCanMissButStillInCourt(_behaviour, *_shot)) {
        aim.Target = *edge;
        _behaviour.ForceShotCircleMissOnNextOpportunity = false;
    }
    return aim;
}

glm::vec3 BallStrike::MirrorShotPosIsIfOutOfArea(glm::vec3 target) const {
    const Area& half = OtherHalf();
    if (half.Contains(target)) return target;

    const auto mirror = [](float point, float planned) {
        return point - 2 * std::abs(planned - point) * engine::Sign(point);
    };
    if (!half.ContainsInProjection_X(target)) target.x = mirror(target.x, _shot->PlannedPosition.x);
    if (!half.ContainsInProjection_Z(target)) target.z = mirror(target.z, _shot->PlannedPosition.z);
    return target;
}

bool BallStrike::IsShotPointCanMissButStillInCourt(const CharacterGameBehaviour& striker, const ShotPoint& shot) {
    return !striker.IsNeverMiss && striker.IsUseShotCircle && !shot.IsPerfectSwipe() &&
           striker.TargetShotArea().IsContainsInAreaBox(shot.PlannedPosition, 0);
}

bool BallStrike::IsNearRacket(const Character& character, glm::vec3 ballPosition) {
    const glm::vec3 error = glm::abs(character.Equipment()->RacketCenter() - ballPosition);
    return engine::Max(error.x, error.y) <= FarthestBallFromRacket;
}

void BallStrike::CheckBallRacketDistanceAutobug(glm::vec3 ballPosition) const {
    if (IsNearRacket(_character, ballPosition) || Grid::GMR->IsActionPlaybackAndPlaying()) return;

    const glm::vec3 error = glm::abs(_character.Equipment()->RacketCenter() - ballPosition);
    Grid::BugReporter->SendAutoReport("Ball Is Too Far From Racket",
                                      engine::Format("horizontal error: {0} vertical error: {1}", error.x, error.y));
}

// The serve

void BallStrike::ServeHit() {
    const glm::vec3 start = Vector3Utils::Round(GetShotStartPosition());
    Aim aim = CalcActualServePos(start);
    _behaviour.ExecuteNextShotPoint(aim.Target);
    aim.Target = Vector3Utils::Round(aim.Target);
    Grid::JDG->EndServing();

    HitInfo hit = BeginRecord(start, ShotHandTypes::Forehand);
    hit.Power = _shot->Power;
    hit.IsPowerShot = _shot->IsPerfectSwipeServe();
    hit.MissProbability = _circle.CalcMissProbability(aim.Target, ServiceBox());
    if (_behaviour.UseCustomPreviousSpeedForServe) {
        hit.LastGeometricBallInfo.velocity = {_behaviour.CustomPreviousSpeedForServe, 0, 0};
    }
    hit = CompleteRecord(std::move(hit), aim);

    Grid::BM->Strike(hit, {.CreateNewBall = true});
    Announce(hit, start, /*isServe*/ true);
}

BallStrike::Aim BallStrike::CalcActualServePos(glm::vec3 start) {
    const glm::vec3 planned = _shot->PlannedPosition;
    Aim aim = CorrectShotPointWithNetBuffer(DrawTarget(start, Scatter::Disc));
    aim.IsCircleOutOfArea = _behaviour.IsUseShotCircle && _circle.IsShotCircleOutOfAreaBox(planned, OtherHalf());

    if (_shot->IsPerfectSwipeServe() || (_behaviour.IsNeverMiss && ServiceBox().IsContainsInAreaBox(planned, 0))) {
        aim.Target = ServiceBox().ClampPoint(aim.Target, SafeMargin);
    }
    return aim;
}

glm::vec3 BallStrike::GetShotStartPosition() const {
    const bool isServe = _shot->ShotType == ShotTypes::Serve;
    return _character.Equipment()->GetRacketCenterWithHeight(
        isServe ? BallMotion::SERVE_START_HEIGHT : CharacterGameBehaviour::DefaultTopspinShotHeight);
}

// What both have in common

glm::vec3 BallStrike::DrawTarget(glm::vec3 start, Scatter scatter) {
    const glm::vec3 planned = _shot->PlannedPosition;
    if (!_behaviour.IsUseShotCircle) return planned;

    _circle.StopShrinking();
    return scatter == Scatter::Ring ? _circle.GetrandomPosInShotCircleRing(planned, start, WeakStrokeRingWidth)
                                    : _circle.GetRandomPosInShotCirle(planned);
}

BallStrike::Aim BallStrike::CorrectShotPointWithNetBuffer(glm::vec3 point) const {
    const float net = AutoAdjustmentUtils::CourtCenter().z;
    const float width = std::abs(_character.RootTransform().Position().z - net) * NetBufferPerMetre + LeastNetBuffer;
    const float depth = IsBottom(_side) ? engine::Max(point.z, net + width) : engine::Min(point.z, net - width);
    return {.Target = {point.x, point.y, depth}, .NetCorrection = std::abs(depth - point.z)};
}

HitInfo BallStrike::BeginRecord(glm::vec3 start, ShotHandTypes hand) const {
    return {.StartPos = start,
            .ShotType = _behaviour.CurrentShotType,
            .HandType = hand,
            .ShotFromCourtSide = _side,
            .Character = &_character,
            .ShotCircleRadius = _circle.ShotCircleRadius(),
            .RandomGeneratorIteration = _firstDraw,
            .ShotTiming = _shot->ShotPointTiming,
            .SyntheticBallSpeedModifier = Physics().SyntheticBallSpeedModifier};
}

HitInfo BallStrike::CompleteRecord(HitInfo hit, const Aim& aim) {
    hit.TargetPos = aim.Target;
    hit.NetHitCoeff = aim.NetCorrection;
    hit.IsShotCircleOutOfTargetArea = aim.IsCircleOutOfArea;
    hit.NormalRandomValue = Draw();
    return HitInfo::Create(std::move(hit));
}

void BallStrike::Announce(const HitInfo& hit, glm::vec3 ballPosition, bool isServe) const {
    HitBallEventArgs news(hit);
    news.StartPos = ballPosition;
    news.IsServeHit = isServe;
    news.IsStaminaInfuence = _behaviour.IsUseShotCircle && _circle.IsCurrentAndLastShotCircleWasModifiedWithStamina();
    news.ShotPoint = _shot;

    CharacterGameBehaviour::PreHitBall_E.Raise(news);
    CharacterGameBehaviour::HitBall_E.Raise(news);
}

const Area& BallStrike::OtherHalf() const {
    return Grid::JDG->GetTargetShotArea(_side, /*isServing*/ false);
}

const Area& BallStrike::ServiceBox() const {
    return Grid::JDG->GetTargetShotArea(_side, /*isServing*/ true);
}
