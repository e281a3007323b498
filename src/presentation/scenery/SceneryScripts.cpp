#include "presentation/scenery/SceneryScripts.h"

#include <algorithm>

#include "engine/base/Exception.h"
#include "engine/base/Fields.h"
#include "engine/base/Format.h"
#include "engine/render/files/Gltf.h"
#include "engine/scene/SceneObject.h"
#include "presentation/scenery/Airplane.h"
#include "presentation/scenery/AnimWiggle.h"
#include "presentation/scenery/CloudsRotator.h"
#include "presentation/scenery/FX_FromToLoop.h"
#include "presentation/scenery/FX_TextureScroll.h"
#include "presentation/scenery/FX_YachtLoop.h"
#include "presentation/scenery/GatsbyFireWorks.h"
#include "presentation/scenery/Sky_anim.h"
#include "presentation/scenery/SkylinePointController.h"
#include "presentation/scenery/TextureOffsetAnimator.h"
#include "presentation/scenery/VertexAnimation.h"

namespace {

using Adder = void(engine::SceneObject&, const engine::GltfExtras&);

template <class T> void AddScript(engine::SceneObject& object, const engine::GltfExtras& extras) {
    object.Add<T>([&](T& script) {
        engine::ForEachField(script, [&](std::string_view name, auto& value, engine::FieldOptions) {
            if (!extras.Numbers.contains(name)) return false;

            using Value = std::remove_reference_t<decltype(value)>;
            if constexpr (engine::VectorField<Value>) {
                value = Value(extras.Vector(name));
            } else {
                value = static_cast<Value>(extras.Number(name));
            }
            return true;
        });
    });
}

/// All skylines of a location have one controller, above them.
void AddSkyline(engine::SceneObject& object, const engine::GltfExtras& extras) {
    const auto camera = engine::ParseEnum<CameraTypes>(extras.Text("cameraType")).value();
    object.Parent()->GetOrAdd<SkylinePointController>().Skylines.push_back({camera, {&object}});
}

/// The node is only the place where they burst.
void AddFireworks(engine::SceneObject& object, const engine::GltfExtras& extras) {
    const glm::vec3 color = extras.Vector("color");
    object.Add<engine::ParticleSystem>([&](engine::ParticleSystem& particles) {
        particles.Settings = GatsbyFireWorks::Stars;
        particles.Settings.StartColor = {color.r, color.g, color.b};
        particles.Settings.EndColor = particles.Settings.StartColor.WithAlpha(0);
    });
    AddScript<GatsbyFireWorks>(object, extras);
}

constexpr struct {
    std::string_view Name;
    Adder* Add;
} sceneryScripts[] = {{"Airplane", AddScript<Airplane>},
                      {"AnimWiggle", AddScript<AnimWiggle>},
                      {"CloudsRotator", AddScript<CloudsRotator>},
                      {"FX_FromToLoop", AddScript<FX_FromToLoop>},
                      {"FX_TextureScroll", AddScript<FX_TextureScroll>},
                      {"FX_YachtLoop", AddScript<FX_YachtLoop>},
                      {"GatsbyFireWorks", AddFireworks},
                      {"Sky_anim", AddScript<Sky_anim>},
                      {"SkylinePointController", AddSkyline},
                      {"TextureOffsetAnimator", AddScript<TextureOffsetAnimator>},
                      {"VertexAnimation", AddScript<VertexAnimation>}};

}  // namespace

void SceneryScripts::AddTo(engine::SceneObject& object, const engine::GltfExtras& extras) {
    const std::string name = extras.Text("script");
    if (name.empty()) return;

    const auto* script = std::ranges::find(sceneryScripts, name, [](const auto& known) { return known.Name; });
    if (script == std::end(sceneryScripts)) {
        throw engine::Exception(engine::Format("There is no scenery script '{0}'.", name));
    }
    script->Add(object, extras);
}
