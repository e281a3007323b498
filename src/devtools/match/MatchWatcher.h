#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "devtools/motion/RootMotionCheck.h"
#include "engine/base/Enum.h"
#include "engine/base/RunningHash.h"
#include "match/referee/score/Score.h"

struct GoalEventArgs;
struct MatchEndEventArgs;

/// How a point ended, as a spectator would tell it. `NotReached`: the receiver had planned to return the ball, and then
/// did not.
enum class PointEnding { Winner, Ace, Out, Net, DoubleFault, NotReached };
ENUM_NAMES(PointEnding, Winner, Ace, Out, Net, DoubleFault, NotReached)

/// How one match went.
struct MatchReport {
    struct Point {
        PointEnding Ending;
        std::int32_t Strikes;  // with the serve
    };

    std::int32_t Seed = 0;
    PlayerCourtSides Winner = PlayerCourtSides::None;  // `None` until the match has ended
    ::Score Score;
    std::vector<Point> Points;
    std::int32_t FirstFaults = 0;
    std::int32_t Strikes = 0;
    std::int64_t Steps = 0;
    std::int32_t RandomDraws = 0;

    /// A hash of every step: characters, animators, ball, score, and how many random numbers were drawn. It does not
    /// depend on the frame rate.
    std::uint64_t Hash = 0;

    /// In how many steps a character moved other than by its animation, and in how many the net held one back.
    std::int32_t Slides = 0;
    std::int32_t StepsAtTheNet = 0;

    std::string ToString() const;
};

/// Follows the match that has just been started until it ends, without changing anything in it.
class MatchWatcher {
public:
    MatchWatcher();
    MatchWatcher(const MatchWatcher&) = delete;

    const MatchReport& Report() const { return _report; }
    bool HasMatchEnded() const { return _report.Winner != PlayerCourtSides::None; }

private:
    void OnStep();
    void OnGoal(const GoalEventArgs& goal);
    void OnMatchEnd(const MatchEndEventArgs& end);
    void CheckMovement(RootMotionCheck& character);

    MatchReport _report;
    engine::RunningHash _hash;
    std::array<RootMotionCheck, 2> _characters;
    bool _wereCharactersPlaced = false;  // whether they were put in place for a serve in this step
    engine::Connections _subscriptions;
};
