#pragma once

/// Numbers that the whole game uses. Heights are metres above the court.
struct Global {
    /// Requests and recordings contain this number.
    static constexpr int VERSION = 70;
    static constexpr float MaxAngleBetweenPlayerNet = 90;
    static constexpr float LowestHitHeight = 0.4f;
    static constexpr const char* ErrorCode = "ERROR";

    /// Low lobs have a height between the first two numbers, high lobs between the last two.
    static inline float MinLobHeight = 2.5f;
    static inline float MidLobHeight = 4;
    static inline float MaxLobHeight = 6;
    /// How much the height of a lob varies if the player has no skill in it.
    static inline float InitialLobRange = 4;

    static inline float MinBallHeightToSmash = 2.4f;
    static inline float MaxBallHeightToSmash = 3.0f;
};
