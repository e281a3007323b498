#pragma once

#include "engine/scene/Component.h"
#include "match/physics/FakeBall.h"

/// Sits on a character's body, beside its animator, and makes the ball that its clips bounce, catch and toss.
class ClubAnimationEventSystem : public engine::Component {
protected:
    void OnCreate() override;

private:
    /// The new serve ball replaces the one before, and starts in this body's left hand.
    void CreateBall(FakeBall::FakeBallBehaviourType behaviour);
};
