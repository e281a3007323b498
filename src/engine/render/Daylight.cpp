#include "engine/render/Daylight.h"

#include "engine/render/PropertyBlock.h"
#include "engine/scene/Engine.h"

namespace engine {
namespace {

struct EnabledDaylights {
    std::vector<const Daylight*> List;
};

constexpr float DisplayGamma = 2.2f;

}  // namespace

void Lighting::WriteTo(PropertyBlock& globals) const {
    globals.SetVector("_ToSun", {Normalize(ToSun), 0});
    globals.SetVector("_SunLight", {Sun, 0});
    globals.SetVector("_SkyLight", {Ambient.Sky, 0});
    globals.SetVector("_EquatorLight", {Ambient.Equator, 0});
    globals.SetVector("_GroundLight", {Ambient.Ground, 0});
    globals.SetVector("_ShadeColor", {glm::pow(Shade, glm::vec3(1 / DisplayGamma)), 0});
    globals.SetColor("_FogColor", FogColor);
    globals.SetVector("_Fog", {FogStart, FogDensity, 0, 0});
}

const Lighting& Daylight::Current() {
    static const Lighting plain;
    const auto& enabled = Engine::Service<EnabledDaylights>().List;
    return enabled.empty() ? plain : enabled.back()->Light;
}

void Daylight::OnEnable() {
    Engine::Service<EnabledDaylights>().List.push_back(this);
}

void Daylight::OnDisable() {
    std::erase(Engine::Service<EnabledDaylights>().List, this);
}

}  // namespace engine
