#pragma once

/// Drives a character's animator during a match.
class AnimatedMovementSystem {
public:
    /// A slice that is chosen during a topspin is mixed into that swing. A developers' panel switches it.
    static inline bool IsBlendSliceShots = true;
};
