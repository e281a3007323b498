#pragma once

#include <glm/glm.hpp>

#include "engine/scene/Component.h"

struct HitBallEventArgs;

namespace Tutorial {

/// Reminds a newcomer during a contest to run back after a stroke: when no command comes, the place is outlined as in
/// the lesson, and the hand points there, once a point. Whoever has seen the hand often enough is left alone for good.
/// There is only one, below the TutorialManager.
class WayBackCalls : public engine::Component {
public:
    /// The game seconds from the stroke to the hand.
    static constexpr double Patience = 0.4;
    /// How many times in a career the hand is shown.
    static constexpr std::int32_t CallsToLearn = 10;
    /// After so many the hand comes without words: nobody should read in a rally.
    static constexpr std::int32_t CallsWithWords = 2;

protected:
    void OnCreate() override;

private:
    void OnHitBall(const HitBallEventArgs& hit);
    void OnMoveOrdered(glm::vec3 target);
    engine::Routine Remind();
    void FallSilent();

    engine::Handle _reminder;
    bool _isOutlined = false, _isPointing = false;
    bool _hasCalled = false;  // since the serve: once a point is enough
};

}  // namespace Tutorial
