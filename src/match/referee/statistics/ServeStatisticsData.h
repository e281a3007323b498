#pragma once

#include <cstdint>
#include <glm/vec3.hpp>
#include <vector>

#include "core/types/PlayerCourtSides.h"
#include "core/types/ShotTypes.h"
#include "match/character/motion/MovementState.h"
#include "match/referee/GoalReasonTypes.h"

struct HitBallEventArgs;

/// One strike, as the highlights rate it.
struct BallHitStatisticsData {
    std::int32_t FrameNumber = 0;
    PlayerCourtSides ShotFromCourtSide = PlayerCourtSides::BottomPlayer;
    ShotTypes ShotType = ShotTypes::None;
    TimingState Timing = TimingState::None;
    bool IsPowerShot = false;
    glm::vec3 BallTargetPos;
    glm::vec3 HittingCharacterPos;
    glm::vec3 RecivingCharacterPos_RecoveryEnd;    // where the receiver stands now
    glm::vec3 RecivingCharacterPos_RecoveryStart;  // where he stood at his own strike; zero at the serve
    MovementState ShotAnimation = MovementState::Ready;
    std::int32_t HitNumber = 0;     // 1 for the serve
    bool IsMatchWinnerHit = false;  // it won the point outright
    float MissProbability = 0;
    bool IsMissingRecovery = false;  // the receiver has not got back into position
};

/// Flags: how a point was won.
enum class ScoreType { None = 0, Ace = 1, Net = 2, Winner = 4 };

constexpr ScoreType operator|(ScoreType a, ScoreType b) {
    return static_cast<ScoreType>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool HasFlag(ScoreType flags, ScoreType flag) {
    return (flags | flag) == flags;
}

/// One serve and the rally that followed it; a first fault has a record of its own. Never stored.
struct ServeStatisticsData {
    std::int32_t FrameNumber = 0;
    std::int32_t ServeBallHitCount = 0;  // the serve itself included
    float ServeDuration = 0;             // simulated seconds until the next serve
    PlayerCourtSides GoalOfSide = PlayerCourtSides::None;
    GoalReasonTypes GoalReason = GoalReasonTypes::None;
    ::ScoreType ScoreType = ::ScoreType::None;
    std::vector<BallHitStatisticsData> BallHitStatistics;
    std::int32_t HighlightRaiting = 0;
    bool IsGoalHappend = false;
    bool IsAce = false;
    bool IsServeReturnWinner = false;

    bool IsWinner() const;
    /// How good it was to watch; far below 0 once it has ended in an error.
    std::int32_t CalcServeScore() const;

    void OnHitBall(const HitBallEventArgs& hit);
    void OnGoal(PlayerCourtSides scoreOfSide, GoalReasonTypes reason, bool isAce);
};
