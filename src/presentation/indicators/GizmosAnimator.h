#pragma once

#include <functional>
#include <optional>

#include "engine/scene/Component.h"

/// Lets a marker on the court grow and turn, on game time. While it is not active and enabled it takes no orders.
class GizmosAnimator : public engine::Component {
public:
    /// Where the running growth ends; it may be changed on the way.
    glm::vec3 TargetScale{1};

    /// Each takes the place of the running one of its kind, and starts from how the object is now.
    void RotateBy(glm::vec3 eulerRotation, float seconds);
    void ScaleTo(glm::vec3 targetScale, float seconds, std::function<void()> onEnd = {});

protected:
    void OnDisable() override;

private:
    struct Progress {
        float Seconds;
        float Share = 0;

        /// Advances by one frame.
        float Advance();
    };
    struct Turn {
        Progress Time;
        glm::quat From, To;
    };
    struct Growth {
        Progress Time;
        glm::vec3 From;
        std::function<void()> OnEnd;
    };

    void OnFrame() override;

    std::optional<Turn> _turn;
    std::optional<Growth> _growth;
};
