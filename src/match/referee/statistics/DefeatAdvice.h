#pragma once

#include <vector>

#include "engine/base/Enum.h"

struct BallHitStatisticsData;
struct MatchStatisticsData;
struct ServeStatisticsData;

/// What the bottom player should do differently next time. Of two that have cost as much, the first is named.
enum class DefeatAdvice {
    FindTiming,
    SaveBreath,
    RunBack,
    PlayWider,
    AimInside,
    SwingAtAll,
    ServeSafely,
    RunForward,
    // The opponent was simply better:
    ReachServes,
    LobOver,
    ServeAway,
    AimAway,
    AttackFirst,
    DropShot
};
ENUM_NAMES(DefeatAdvice, FindTiming, SaveBreath, RunBack, PlayWider, AimInside, SwingAtAll, ServeSafely, RunForward,
           ReachServes, LobOver, ServeAway, AimAway, AttackFirst, DropShot)

/// Why the bottom player has lost.
struct DefeatReview {
    struct Habit {
        DefeatAdvice Advice;
        int Points;  // lost in this way
    };

    int LostPoints = 0;
    /// What has come up again and again, the costliest first. The lob goes before all else when the opponent has won
    /// several points at the net: without it there are always more.
    std::vector<Habit> Habits;

    static DefeatReview Of(const MatchStatisticsData& match);
    /// Whether the opponent has won the point with a stroke from near the net.
    static bool IsLostAtNet(const ServeStatisticsData& point);
    /// Whether the player has dropped the ball short on purpose.
    static bool IsDropShot(const BallHitStatisticsData& strike);
    /// Whether the opponent has mostly stood far behind the baseline, and the player has never played a drop shot.
    static bool IsDropShotMissing(const MatchStatisticsData& match);
};
