#pragma once

namespace engine {
class MeshRenderer;
class SceneObject;
class TrailRenderer;
}  // namespace engine

/// What the ball in play and the serve ball look like.
namespace BallLook {

/// Yellow felt with a white seam, of BallMotion::BALL_MESH_RADIUS.
engine::MeshRenderer& AddMesh(engine::SceneObject& object);
engine::TrailRenderer& AddTrail(engine::SceneObject& object);

}  // namespace BallLook
