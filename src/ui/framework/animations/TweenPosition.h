#pragma once

#include "engine/scene/SceneObject.h"

namespace UI::Tweens {

enum class Easing { Linear, EaseInQuad, EaseOutQuad };

/// Runs a factor from 0 to 1 on real time. It is enabled exactly while it runs.
class TweenBehaviour : public engine::Component {
public:
    float Duration = 0;

    static float Ease(float start, float end, float value, Easing easing);

    /// Jumps to the end of the animation.
    void Complete();
    /// Stops the animation where it is.
    void Interrupt() { SetEnabled(false); }

protected:
    void OnBegin(float duration, Easing easing);

    virtual void OnUpdate(float factor) = 0;
    virtual void OnComplete() = 0;

private:
    void OnFrame() override;

    double _startTime = 0;
    Easing _easing = Easing::Linear;
};

/// Moves its object. In world space a rectangle of the interface is moved in pixels of the screen.
class TweenPosition : public TweenBehaviour {
public:
    static TweenPosition& MoveTo(engine::SceneObject& object, glm::vec3 target, float duration, Easing easing,
                                 bool useLocalSpace);

    void Begin(glm::vec3 target, float duration, Easing easing, bool useLocalSpace);

protected:
    void OnUpdate(float factor) override { SetPosition(glm::mix(_startPosition, _targetPosition, factor)); }
    void OnComplete() override { SetPosition(_targetPosition); }

private:
    glm::vec3 Position() const;
    void SetPosition(glm::vec3 position) const;

    glm::vec3 _startPosition, _targetPosition;
    bool _useLocalSpace = false;
};

}  // namespace UI::Tweens
