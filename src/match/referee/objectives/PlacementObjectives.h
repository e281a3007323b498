#pragma once

#include "match/referee/objectives/MatchObjective.h"

class Area;
struct GoalEventArgs;

// The objectives that ask where the ball or the player goes.
namespace MatchObjectives {

/// Serves that will land in. A fault is no failed try.
class PerformServeObjective : public MatchObjective {
public:
    explicit PerformServeObjective(std::int32_t times);

private:
    void OnPlayerHit(const HitBallEventArgs& hit) override;
};

/// Strikes of any kind.
class SetShotPointObjective : public MatchObjective {
public:
    explicit SetShotPointObjective(std::int32_t times);

private:
    void OnPlayerHit(const HitBallEventArgs&) override { IncValue(); }
};

/// Strikes whose target lies in the area's box.
class ShotToTargetAreaObjective : public MatchObjective {
public:
    ShotToTargetAreaObjective(std::int32_t times, Area& targetArea);

    const engine::Ref<Area> TargetArea;

private:
    void OnPlayerHit(const HitBallEventArgs& hit) override;
};

/// Standing in the court's modifiable area when the opponent returns the ball, or when the player's ball wins the
/// point.
class SetRecoveryPointObjective : public MatchObjective {
public:
    explicit SetRecoveryPointObjective(std::int32_t times);

private:
    void OnStart() override;
    void OnOpponentHit(const HitBallEventArgs& hit) override;
    void OnGoal(const GoalEventArgs& goal);
    void CheckPosition();
};

}  // namespace MatchObjectives
