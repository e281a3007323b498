#pragma once

#include "match/referee/objectives/MatchObjective.h"

class Ball;
struct ShotPoint;

// The objectives that ask how a shot was commanded.
namespace MatchObjectives {

/// Every strike of the player is a try, which counts or fails.
class BaseSwipeShotObjective : public MatchObjective {
protected:
    using MatchObjective::MatchObjective;

private:
    virtual bool IsShoMeetObjectiveConditions(const ShotPoint& shot) const = 0;
    void OnPlayerHit(const HitBallEventArgs& hit) final;
};

class SwipeShotObjective : public BaseSwipeShotObjective {
public:
    explicit SwipeShotObjective(std::int32_t times);

private:
    bool IsShoMeetObjectiveConditions(const ShotPoint& shot) const override;
};

/// Slices that are swiped, or aimed with a stick while one is in the player's hand.
class SliceSwipeShotObjective : public BaseSwipeShotObjective {
public:
    explicit SliceSwipeShotObjective(std::int32_t times);

private:
    bool IsShoMeetObjectiveConditions(const ShotPoint& shot) const override;
};

/// Lobs. If swipes are needed, those of a stick count as for slices; else no swiped lob counts.
class LobSwipeShotObjective : public BaseSwipeShotObjective {
public:
    explicit LobSwipeShotObjective(std::int32_t times, bool isNeedSwipe);

    const bool IsNeedSwipe;

private:
    bool IsShoMeetObjectiveConditions(const ShotPoint& shot) const override;
};

/// Swipes with perfect timing. A ball that passes the player is a failed try too.
class PerfectSwipeShotObjective : public BaseSwipeShotObjective {
public:
    explicit PerfectSwipeShotObjective(std::int32_t times);

private:
    bool IsShoMeetObjectiveConditions(const ShotPoint& shot) const override;
    void OnStart() override;
    void OnBallMissed(const Ball& ball);
};

}  // namespace MatchObjectives
