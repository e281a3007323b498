#pragma once

/// Numbers that the whole game agrees on. Heights are metres above the court.
struct Global {
    /// Requests and recordings carry it.
    static constexpr int VERSION = 70;

    static inline float MinBallHeightToSmash = 2.4f;
    static inline float MaxBallHeightToSmash = 3.0f;
};
