#pragma once

namespace engine {
struct GltfExtras;
class SceneObject;
}  // namespace engine

/// The components of this folder that a location's file puts onto its nodes by name.
namespace SceneryScripts {

/// Adds the one that the extra "script" names, if any; the other extras are its fields. What they do not say keeps its
/// default. Throws for an unknown name.
void AddTo(engine::SceneObject& object, const engine::GltfExtras& extras);

}  // namespace SceneryScripts
