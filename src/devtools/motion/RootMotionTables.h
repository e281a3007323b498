#pragma once

#include <vector>

#include "match/character/animation/StateRootMotionInfo.h"

/// Both measured tables, as they are to stand in assets/AnimXml.
struct RootMotionTables {
    std::vector<StateInfo_DirectionalSpeed> Speed;
    std::vector<StateInfo_DistanceAndTime> Distance;

    /// Measures the match controller on a body of its own. Needs a running engine.
    static RootMotionTables Measure();

    /// Replaces the game's files.
    void Save() const;
};
