#pragma once

#include <functional>
#include <optional>

#include "engine/math/Color.h"
#include "engine/scene/SceneObject.h"

/// Destroys its object after some game time, and can scale it and colour its renderer on the way.
class AutoDestroy : public engine::Component {
public:
    float TimeToDestroy = 0;
    std::optional<glm::vec3> ScaleAtDestoy;
    /// The renderer's colour for the share of the lifetime that has passed; may be empty.
    std::function<engine::Color(float)> ColorOverTime;
    /// Counts real time too, so that the object is destroyed even during a pause.
    bool UseTimescaleIndependentCoroutine = false;

    void Init(float timeToDestroy, std::optional<glm::vec3> scaleAtDestroy = {});

protected:
    void OnStart() override;

private:
    void OnFrame() override;

    glm::vec3 _startScale;
    float _timer = 0;
    double _startRealTime = 0;
};
