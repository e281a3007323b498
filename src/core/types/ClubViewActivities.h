#pragma once

#include "engine/base/Enum.h"

/// What the player's character and the second character do behind the menus.
enum class ClubViewActivities {
    WarmUp,
    BaseLineTalk,
    ServeTraining,
    ShotTraining,
    LeagueBoardTalk,
    BothSitting,
    ServeSimulation,
    BenchAndBoard,
    None,
    ShotTrainingTest,
    MergePlayAnimationsTest,
    PreLeagueScenario
};
ENUM_NAMES(ClubViewActivities, WarmUp, BaseLineTalk, ServeTraining, ShotTraining, LeagueBoardTalk, BothSitting,
           ServeSimulation, BenchAndBoard, None, ShotTrainingTest, MergePlayAnimationsTest, PreLeagueScenario)
