#include "engine/render/effects/AmbientOcclusion.h"

#include "engine/render/Camera.h"
#include "engine/render/effects/ScreenPass.h"

namespace engine {

TemporaryTarget AmbientOcclusion::Prepare(const ImageFrame& frame, Material& pass) {
    const Camera& camera = frame.Camera;
    _creases.SetTexture("_DepthTex", frame.Scene.DepthTexture());
    _creases.SetVector("_Lens", {camera.Near, camera.Far, camera.ProjectionMatrix()[1][1], 0});
    const TemporaryTarget creases({.Size = glm::max(frame.Source.Size() / 4, 1)});
    ScreenPass::Draw(frame.Source, &*creases, _creases);

    TemporaryTarget smooth = ScreenPass::Blurred(*creases, creases->Size().y);
    pass.SetTexture("_Creases", smooth->Texture());
    pass.SetFloat("_Occlusion", 0.55f);
    return smooth;
}

}  // namespace engine
