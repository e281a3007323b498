#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Scene.h"
#include "engine/ui/graphics/Image.h"

/// When it is enabled, loads a scene that replaces the ones that are loaded now.
class NextSceneLoader : public engine::Component {
public:
    std::string SceneName;

    /// Optional: shows the progress of the loading.
    engine::Ref<engine::Image> ProgressImage;

protected:
    void OnEnable() override { _load = engine::Scenes::Load(SceneName); }

    void OnFrame() override {
        if (_load && ProgressImage) ProgressImage->SetFillAmount(_load->Progress());
    }

private:
    std::shared_ptr<engine::SceneLoad> _load;
};
