#pragma once

#include <memory>

#include "engine/render/Mesh.h"

/// Plain meshes about the origin, one unit across, shared by all who ask.
namespace engine::Shapes {

/// A square that lies on the ground and faces up; u runs along x and v along z.
const std::shared_ptr<Mesh>& GroundQuad();

const std::shared_ptr<Mesh>& Cube();
const std::shared_ptr<Mesh>& Sphere();

}  // namespace engine::Shapes
