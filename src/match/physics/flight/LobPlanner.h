#pragma once

#include <glm/glm.hpp>

namespace flight {

/// Finds the height at which a lob troubles the opponent most, judging each height by a parabola without air.
class LobPlanner {
public:
    static constexpr float LobStep = 0.2f;
    /// A low lob is played only when it beats the opponent by this much more than a high one.
    static constexpr float HighLobDistDifference = 0.3f;
    static constexpr float TimeForTwoTurnAnimations = 0.15f;

    struct Opponent {
        glm::vec3 Position;
        float Speed = 0;
        float BackpedalingShare = 0;  ///< of that speed
        float MaxSmashHeight = 0;
    };

    /// How the opponent's run for one lob ends.
    struct Chase {
        float Margin;    ///< the metres still missing when the ball is there; below zero the opponent has time to spare
        float Run;       ///< the metres the opponent can run until then
        bool IsBackRun;  ///< turning round is faster than backpedalling
    };

    struct Choice {
        float Height;
        float BestMargin;
    };

    LobPlanner(const glm::vec3& start, const glm::vec3& target, const Opponent& opponent)
        : _start(start), _target(target), _opponent(opponent) {}

    /// A low lob, of `lowest` to `middle`, if one beats the opponent clearly; else a high one, up to `highest`.
    float ChooseHeight(float lowest, float middle, float highest) const;

    /// Of high lobs the one with the longest run wins, of low ones the one with the widest margin.
    Choice CalcSuggestedLobHeightRange(bool isHigh, float lowest, float highest) const;
    Chase CalcSuggestedLobHeightCore(double height) const;
    /// Of eleven moments from `earliest` to `landing`, the one at which the ball is nearest to the opponent.
    double FindReceivingPoint(double earliest, double landing) const;

private:
    float DistanceToOpponent(double time, double landing) const;

    glm::vec3 _start;
    glm::vec3 _target;
    Opponent _opponent;
};

}  // namespace flight
