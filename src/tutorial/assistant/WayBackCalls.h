#pragma once

#include <glm/glm.hpp>

#include "engine/scene/Component.h"

struct HitBallEventArgs;

namespace Tutorial {

/// Reminds a newcomer during a contest to run back after a stroke: the place is outlined as in the lesson, and the hand
/// points there when no command comes. Whoever runs back several times before the hand is left alone until they forget
/// it, and whoever has seen the hand often enough for good. There is only one, below the TutorialManager.
class WayBackCalls : public engine::Component {
public:
    /// The game seconds from the stroke to the hand.
    static constexpr double Patience = 0.6;
    /// How many times in a row the player must run back unasked.
    static constexpr int RunsToLearn = 3;
    /// How many times in a career the hand is shown.
    static constexpr std::int32_t CallsToLearn = 10;

protected:
    void OnCreate() override;

private:
    void OnHitBall(const HitBallEventArgs& hit);
    void OnMoveOrdered(glm::vec3 target);
    engine::Routine Remind();
    void Outline();
    void FallSilent();

    engine::Handle _reminder;
    int _runsInRow = 0;
    bool _isAwaited = false;  // the player's command
    bool _isOutlined = false, _isPointing = false;
};

}  // namespace Tutorial
