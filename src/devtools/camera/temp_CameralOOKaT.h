#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

/// Keeps its object turned towards a target, also when something else moves the camera.
class temp_CameralOOKaT : public engine::Component {
public:
    engine::Ref<engine::SceneObject> target;

    int Order() const override { return engine::order::Cameras + 1; }

private:
    void OnLateFrame() override {
        if (target)
            Transform().SetRotation(engine::LookRotation(target->Transform().Position() - Transform().Position()));
    }
};
