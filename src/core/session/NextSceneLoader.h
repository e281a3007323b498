#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/Component.h"
#include "engine/Scene.h"

/// Loads a scene in place of the loaded ones as soon as it is enabled.
class NextSceneLoader : public engine::Component {
public:
    std::string SceneName;

    /// Optional: given the load's progress, 0..1, in every frame, to fill an image with.
    std::function<void(float)> ShowProgress;

protected:
    void OnEnable() override { _load = engine::Scenes::Load(SceneName); }

    void OnFrame() override {
        if (_load && ShowProgress) ShowProgress(_load->Progress());
    }

private:
    std::shared_ptr<engine::SceneLoad> _load;
};
