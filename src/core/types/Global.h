#pragma once

/// Numbers that the whole game agrees on. Heights are metres above the court.
struct Global {
    /// Requests and recordings carry it.
    static constexpr int VERSION = 70;
    static constexpr float MaxAngleBetweenPlayerNet = 90;
    static constexpr float LowestHitHeight = 0.4f;
    static constexpr const char* ErrorCode = "ERROR";

    /// Low lobs are chosen between the first two, high ones between the last two.
    static inline float MinLobHeight = 2.5f;
    static inline float MidLobHeight = 4;
    static inline float MaxLobHeight = 6;
    /// How widely the lobs of a player without the skill scatter in height.
    static inline float InitialLobRange = 4;

    static inline float MinBallHeightToSmash = 2.4f;
    static inline float MaxBallHeightToSmash = 3.0f;
};
