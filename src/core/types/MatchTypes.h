#pragma once

#include "engine/base/Enum.h"

// Names and numbers are used in requests and recordings and by the server.

enum class MatchTypes {
    League,
    Training,
    Free,
    Server,
    Replay,
    Friendly,
    Tutorial,
    Developer,
    None,
    Quick,
    Tournament
};
ENUM_NAMES(MatchTypes, League, Training, Free, Server, Replay, Friendly, Tutorial, Developer, None, Quick, Tournament)

enum class TrainingType { None, Basic, Advanced, Mirror, FreeHits };
ENUM_NAMES(TrainingType, None, Basic, Advanced, Mirror, FreeHits)

/// How the player found a friendly opponent.
enum class FriendlyMatchType { None, Facebook, Club, Leaderboard };
ENUM_NAMES(FriendlyMatchType, None, Facebook, Club, Leaderboard)

/// The tutorial's own match (`Common`), or one of the coach's challenges.
enum class TutorialType { Common, SwipeSlice, Tap, SwipeLob, SwipeTiming, Swipe, TargetPractice };

inline const engine::EnumTable& NamesOf(TutorialType) {
    using enum TutorialType;
    static const engine::EnumTable names{{Common, "Common"},
                                         {SwipeSlice, "SwipeSlice", "Slice"},
                                         {Tap, "Tap"},
                                         {SwipeLob, "SwipeLob", "Lob"},
                                         {SwipeTiming, "SwipeTiming", "Timing"},
                                         {Swipe, "Swipe"},
                                         {TargetPractice, "TargetPractice"}};
    return names;
}
