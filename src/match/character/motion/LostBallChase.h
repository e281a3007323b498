#pragma once

struct AnimatedMotion;
class Character;

namespace AutoAdjustment {
struct AdjustmentParametrs;
}

/// An agent that a person has beaten runs for the ball at full speed until all can see that it is lost: so the winner
/// looks earned. Agents among themselves give up sooner. The run never reaches a ball.
class LostBallChase {
public:
    /// Seconds that no flight outlasts.
    static constexpr float LongestRun = 3;

    /// Whether this character runs to the end for a ball that it cannot reach.
    static bool IsToTheEnd(const Character& runner);
    /// The same for a plan that is known: nobody runs after a ball that flies out.
    static bool IsToTheEnd(const Character& runner, const AutoAdjustment::AdjustmentParametrs* plan);

    /// Whether it is time to stretch after the ball and to pull up. Asked in every step of the run.
    static bool IsOver(const Character& runner, const AnimatedMotion& run);
};
