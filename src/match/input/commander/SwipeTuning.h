#pragma once

/// How swipes are judged and what they are worth. The developers' swipe panel changes these while the game runs; they
/// are read as members of PlayerInputCharacterCommander.
struct SwipeTuning {
    // The power of a shot, by its timing.
    static inline float EarlySwipeShotPowerCoeff = 0.7f;
    static inline float GoodSwipeShotPowerCoeff = 1.1f;
    static inline float PerfectSwipeShotPowerCoeff = 1.2f;
    static inline float LateSwipeShotPowerCoeff = 0.7f;

    /// Seconds before the planned hit at which a swipe is best pressed. Unless it is constant, the swing decides.
    static inline float OptimalSwipeStartTime = 0.4f;
    static inline bool IsConstantSwipeTiming = true;

    /// By how many seconds a perfect swipe may be early, and late.
    static inline float BeforePerfectSwipeTimeSpan = 0.2f;
    static inline float AfterPerfectSwipeTimeSpan = 0.1f;

    /// The stick's timed shot counts as so many seconds earlier.
    static inline float RightStickSwipeTimingShift = 0;

    static inline bool IsDisplayShotCircleForSwipe = true;
    static inline bool IsDisplayAgentLearnMovePosition = false;

    /// Only shown and stored: no rule reads it.
    static inline bool IsNoMissForPerfectSwipe = true;
};
