#include "presentation/scenery/VertexAnimation.h"

#include "engine/render/renderers/Renderer.h"
#include "engine/scene/SceneObject.h"

void VertexAnimation::WriteToShader() const {
    static const engine::PropertyId colorCheck = "_ColorCheck", speed = "_Speed", direction = "_Direction",
                                    length = "_Length";

    engine::PropertyBlock& values = engine::Ref(Object().Get<engine::Renderer>())->Properties;
    values.SetFloat(colorCheck, _colorCheck ? 1 : 0);
    values.SetFloat(speed, _speed);
    values.SetVector(direction, {_dirr, 0});
    values.SetFloat(length, _lenght);
}
