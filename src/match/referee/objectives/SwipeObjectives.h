#pragma once

#include <optional>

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

/// Slices, whatever they are made with. What a lesson wants to be used, it lets through; the player may change between
/// mouse, keyboard and gamepad at any moment.
class SliceSwipeShotObjective : public BaseSwipeShotObjective {
public:
    explicit SliceSwipeShotObjective(std::int32_t times);

private:
    bool IsShoMeetObjectiveConditions(const ShotPoint& shot) const override;
};

/// Lobs; the same holds for them, unless it is asked for swipes, or for anything but swipes.
class LobSwipeShotObjective : public BaseSwipeShotObjective {
public:
    explicit LobSwipeShotObjective(std::int32_t times, std::optional<bool> isNeedSwipe = {});

    const std::optional<bool> IsNeedSwipe;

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
