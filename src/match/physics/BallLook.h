#pragma once

namespace engine {
class SceneObject;
class TrailRenderer;
}  // namespace engine

/// What the ball in play and the serve ball look like.
namespace BallLook {

/// A child with the mesh, yellow felt and a white seam, and with its shadow.
engine::SceneObject& AddBody(engine::SceneObject& object);
engine::TrailRenderer& AddTrail(engine::SceneObject& object);

}  // namespace BallLook
