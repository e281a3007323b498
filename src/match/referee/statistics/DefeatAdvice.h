#pragma once

#include <vector>

#include "engine/base/Enum.h"

struct MatchStatisticsData;

/// What the bottom player should do differently next time.
enum class DefeatAdvice {
    PlayWider,
    RunBack,
    AimInside,
    FindTiming,
    SwingAtAll,
    ServeSafely,
    // The opponent was simply better:
    ReachServes,
    LobOver,
    RunForward,
    ServeAway,
    AimAway,
    AttackFirst
};
ENUM_NAMES(DefeatAdvice, PlayWider, RunBack, AimInside, FindTiming, SwingAtAll, ServeSafely, ReachServes, LobOver,
           RunForward, ServeAway, AimAway, AttackFirst)

/// Why the bottom player has lost.
struct DefeatReview {
    struct Habit {
        DefeatAdvice Advice;
        int Points;  // lost in this way
    };

    int LostPoints = 0;
    std::vector<Habit> Habits;  // what has come up again and again, the costliest first

    static DefeatReview Of(const MatchStatisticsData& match);
};
