#pragma once

#include <vector>

#include "match/character/animation/StateRootMotionInfo.h"

/// The two measured tables, as they are stored in assets/AnimXml.
struct RootMotionTables {
    std::vector<StateInfo_DirectionalSpeed> Speed;
    std::vector<StateInfo_DistanceAndTime> Distance;

    /// Measures the match's animation controller on a body of its own. The engine must be running.
    static RootMotionTables Measure();

    /// Replaces the game's files with these tables.
    void Save() const;
};
