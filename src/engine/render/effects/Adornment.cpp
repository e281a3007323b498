#include "engine/render/effects/Adornment.h"

#include <vector>

#include "engine/render/Camera.h"
#include "engine/render/effects/ScreenPass.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void Adornment::Apply(const ImageFrame& frame) {
    Material pass{"Hidden/Image/Adornments"};
    for (const char* picture : {"_Creases", "_Glow", "_Surroundings"}) pass.SetTexture(picture, frame.Source.Texture());

    std::vector<TemporaryTarget> pictures;
    for (Component& component : frame.Camera.Object().Components()) {
        auto* adornment = component.IsActiveAndEnabled() ? dynamic_cast<Adornment*>(&component) : nullptr;
        if (adornment) pictures.push_back(adornment->Prepare(frame, pass));
    }
    ScreenPass::Draw(frame.Source, frame.Destination, pass);
}

}  // namespace engine
