#include "presentation/scenery/VertexAnimation.h"

#include "engine/render/renderers/Renderer.h"
#include "engine/scene/SceneObject.h"

void VertexAnimation::OnCreate() {
    engine::PropertyBlock& values = engine::Ref(Object().Get<engine::Renderer>())->Properties;
    values.SetFloat("_ColorCheck", _colorCheck ? 1 : 0);
    values.SetFloat("_Speed", _speed);
    values.SetVector("_Direction", {_dirr, 0});
    values.SetFloat("_Length", _lenght);
}
