#pragma once

#include <string>

#include "core/types/PlayerCourtSides.h"
#include "core/types/ShotTypes.h"
#include "engine/base/Ref.h"
#include "match/physics/flight/GeometricInfo.h"

class Character;
struct HitBallEventArgs;

/// One strike. The striker fills it and hands it to BallMotion::Strike, which adds what the aiming found:
///
///     HitInfo hit = HitInfo::Create({.StartPos = racket, .TargetPos = target, .ShotType = ShotTypes::Lob, ...});
struct HitInfo {
    /// The strike as given, with `IsBallFlyingToTargetArea` asked of the referee.
    static HitInfo Create(HitInfo strike);
    /// Asks the referee again, for a ball that will not land on its target.
    void JudgeLanding(glm::vec3 landing);

    // Given by the striker.
    glm::vec3 StartPos;
    glm::vec3 TargetPos;
    ShotTypes ShotType = ShotTypes::None;
    ShotHandTypes HandType = ShotHandTypes::None;
    float Power = 0;
    bool IsPowerShot = false;
    PlayerCourtSides ShotFromCourtSide = PlayerCourtSides::BottomPlayer;
    engine::Ref<::Character> Character;
    float NetHitCoeff = 0;                        ///< by how many metres a net error may lower the net point
    float NormalRandomValue = 0;                  ///< 0..1, the strike's draw for the net point
    flight::GeometricInfo LastGeometricBallInfo;  ///< the incoming ball
    ShotTypes IncomingShotType = ShotTypes::None;
    float ShotCircleRadius = 0;
    int RandomGeneratorIteration = 0;     ///< the count of gameplay draws before this strike's first
    float ShotDirectionChangeAmount = 0;  ///< 0 for straight back where the ball came from, 1 for straight on
    TimingState ShotTiming = TimingState::None;
    TimingState IncomingShotTiming = TimingState::None;
    bool IsShotCircleOutOfTargetArea = false;
    float SyntheticBallSpeedModifier = 0;  ///< how much faster than the game's time the flight runs
    float MissProbability = 0;             ///< the share of the shot circle that lies outside the target area

    bool IsBallFlyingToTargetArea = false;

    // Written by the aiming; the speeds are those of flight::LaunchLimits.
    float DesiredSpeed = 0;
    float ClampedSpeed = 0;
    float SkillBasedSpeed = 0;
    glm::vec3 VirtualNetPos;  ///< the point that the flight was aimed over

    // Written by the ball, from the strike before.
    bool IsAfterbounceHit = false;
    glm::vec3 IncomingTargetPos;

    void UpdateVirtualNetPos(glm::vec3 point) { VirtualNetPos = point; }
    /// Nothing happens without a previous strike.
    void UpdateHitInfoWithPreviousParametrs(const HitInfo* previous, int previousBounceCount);

    /// The strike as it is announced to the receiver.
    HitBallEventArgs GetAsHitBallEventArgs() const;

    /// The stroke was too weak for the distance and has been helped.
    bool IsBallSpeedClamped() const { return DesiredSpeed < ClampedSpeed; }
    bool IsSwipeHit() const { return ShotTiming != TimingState::None; }
    /// The speed of the ball that was struck back, rounded to thousandths.
    float IncomingBallSpeed() const;

    glm::vec3 ShotDirection() const;
    /// `ShotDirection` without its height, and so a little shorter than 1.
    glm::vec3 OnGroundShotDirection() const;
    glm::vec3 GetShotDirection() const { return OnGroundShotDirection(); }

    /// How far a return from `start` to `target` turns this ball: 0 for straight back, 1 for straight on.
    float CalcDirectionChangeAmount(glm::vec3 target, glm::vec3 start) const;

    // The speeds as the players see them.
    float DesiredSpeedSyntheticModified() const { return DesiredSpeed * SyntheticBallSpeedModifier; }
    float ClampedSpeedSyntheticModified() const { return ClampedSpeed * SyntheticBallSpeedModifier; }
    float SkillBasedSpeedSyntheticModified() const { return SkillBasedSpeed * SyntheticBallSpeedModifier; }

    std::string GetLog() const;
    std::string GetPhysicsLog() const;
};
