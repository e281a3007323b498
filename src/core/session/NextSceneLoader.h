#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Scene.h"
#include "engine/ui/graphics/Image.h"

/// Loads a scene in place of the loaded ones as soon as it is enabled.
class NextSceneLoader : public engine::Component {
public:
    std::string SceneName;

    /// Optional: filled as far as the load has come.
    engine::Ref<engine::Image> ProgressImage;

protected:
    void OnEnable() override { _load = engine::Scenes::Load(SceneName); }

    void OnFrame() override {
        if (_load && ProgressImage) ProgressImage->SetFillAmount(_load->Progress());
    }

private:
    std::shared_ptr<engine::SceneLoad> _load;
};
