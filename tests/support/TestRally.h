#pragma once

#include <glm/glm.hpp>
#include <memory>

#include "core/types/ShotTypes.h"
#include "match/character/adjustment/AdjustmentParametrs.h"
#include "support/TestMatch.h"

class AnimatedMovementSystem;

/// A TestMatch in the middle of a rally, in which the test places the characters and strikes for them.
///
/// Places are told as the receiver sees them: x to its right, z towards the net, so its own half has z below 0.
class TestRally : public TestMatch {
public:
    struct Shot {
        glm::vec3 From{0, 1, 11};
        glm::vec3 To{2, 0, -8};
        ShotTypes Type = ShotTypes::TopSpin;
        float Power = 1;
        float NetError = 0;  // by how many metres the ball may fly too low
    };

    static constexpr glm::vec3 Baseline{0, 0, -12};
    static Shot NetBall() { return {.From = {0, 1, 5}, .To = {1, 0, -3}, .Type = ShotTypes::None, .NetError = 0.5f}; }

    explicit TestRally(glm::vec3 receiverPlace = Baseline, PlayerCourtSides side = PlayerCourtSides::BottomPlayer,
                       TestMatchSettings settings = {});

    /// A new point, past its serve and without a ball: the receiver stands ready there.
    void Restart(glm::vec3 receiverPlace, PlayerCourtSides side = PlayerCourtSides::BottomPlayer);

    /// One step, in which the other side strikes a new ball.
    void Strike(const Shot& shot);

    /// Strikes, and steps until the receiver's plan is ordered.
    std::shared_ptr<AutoAdjustment::AdjustmentParametrs> PlanAgainst(const Shot& shot);

    /// A ball of the other side that hangs in the air, and that nobody has heard of.
    void HangBall();

    /// Orders the run of a forehand return that no planner has made.
    void OrderReturn(glm::vec3 place, float moveTime, AdjustmentShotTypes swing = AdjustmentShotTypes::Topspin);

    /// The receiver's next shot, deep into the middle of the other half.
    void Aim(ShotTypes type = ShotTypes::TopSpin);

    Character& Receiver() const { return Player(_side); }
    AnimatedMovementSystem& Movement() const;
    glm::vec3 Place() const;

    /// From the receiver's view into the world, and back.
    glm::vec3 Turned(glm::vec3 position) const;

private:
    void Launch(const Shot& shot, bool isAnnounced);

    PlayerCourtSides _side;
};
