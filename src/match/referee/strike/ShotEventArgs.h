#pragma once

#include <glm/glm.hpp>
#include <memory>
#include <optional>

#include "core/types/PlayerCourtSides.h"
#include "match/input/ShotPoint.h"
#include "match/physics/HitInfo.h"

// What the events of CharacterGameBehaviour tell about a shot.

struct SetHitPointEventArgs {
    SetHitPointEventArgs(std::shared_ptr<::ShotPoint> point, bool isExecuted, PlayerCourtSides side,
                         ShotHandTypes hand);

    std::optional<glm::vec3> Position;  // as planned; none when the point was cleared
    std::optional<glm::vec3> ActualPosition;
    PlayerCourtSides ShotSourceCourtSide;
    bool IsExecuted;  // the executed point rather than the next one
    ShotTypes ShotType = ShotTypes::None;
    ShotHandTypes HitType;
    float Power = 1;
    float Precision = 1;
    ShotCircleModifierType ShotCircleModifier = ShotCircleModifierType::None;
    std::shared_ptr<::ShotPoint> ShotPoint;
};

struct HitBallEventArgs {
    HitBallEventArgs() = default;

    /// Copies from the record of the strike all that it knows.
    explicit HitBallEventArgs(const ::HitInfo& strike)
        : StartPos(strike.StartPos),
          TargetPos(strike.TargetPos),
          ShotFromSide(strike.ShotFromCourtSide),
          IsServeHit(strike.ShotType == ShotTypes::Serve),
          ShotHandType(strike.HandType),
          ShotType(strike.ShotType),
          HitInfo(strike) {}

    glm::vec3 StartPos;  // of a return: where the ball is after its first step
    glm::vec3 TargetPos;
    PlayerCourtSides ShotFromSide = PlayerCourtSides::BottomPlayer;
    bool IsServeHit = false;
    ShotHandTypes ShotHandType = ShotHandTypes::None;
    ShotTypes ShotType = ShotTypes::None;
    bool IsStaminaInfuence = false;
    ::HitInfo HitInfo;
    std::shared_ptr<::ShotPoint> ShotPoint;

    /// The receiver has not got back into position. Its motion system answers this during PreHitBall_E.
    bool IsMissingRecovery = false;
};

struct MissingShootPointEventArgs {
    PlayerCourtSides PlayerSide;
};

struct ServeTossEventArgs {
    PlayerCourtSides CourtSide;
    bool IsTossStart;
};

inline SetHitPointEventArgs::SetHitPointEventArgs(std::shared_ptr<::ShotPoint> point, bool isExecuted,
                                                  PlayerCourtSides side, ShotHandTypes hand)
    : ShotSourceCourtSide(side), IsExecuted(isExecuted), HitType(hand), ShotPoint(std::move(point)) {
    if (!ShotPoint) return;

    Position = ShotPoint->PlannedPosition;
    ActualPosition = ShotPoint->ActualPosition;
    ShotType = ShotPoint->ShotType;
    Power = ShotPoint->Power;
    Precision = ShotPoint->Precision;
    ShotCircleModifier = ShotPoint->ShotCircleModifier;
}
