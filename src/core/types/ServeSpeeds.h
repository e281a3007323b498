#pragma once

/// The range of a serve's speed off the racket, in m/s. The ball flies by it, and the serve skill is shown in it.
struct ServeSpeeds {
    static constexpr float Slowest = 27;
    static constexpr float Fastest = 60;
};
