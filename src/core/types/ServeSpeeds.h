#pragma once

/// The slowest and the fastest serve as it leaves the racket, in m/s. The flight of the ball and the display of the
/// serve skill use these numbers.
struct ServeSpeeds {
    static constexpr float Slowest = 27;
    static constexpr float Fastest = 60;
};
