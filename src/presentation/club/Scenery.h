#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Material;
class Renderer;
struct Gltf;
struct GltfNode;
}  // namespace engine

class SceneryTextures;

/// What is seen of a location: its baked meshes, its sky and spectators, and the daylight for whatever moves there.
/// The centre of the court is the world's origin. A match without a picture does not need it.
class Scenery : public engine::Component {
public:
    /// Fills `object` from assets/locations/NAME.glb, which art/locations makes. Throws when it is missing or broken.
    /// Each node of the file becomes an object of its name; art/README.md lists those that every club has.
    static Scenery& Build(engine::SceneObject& object, std::string_view name);

    /// A worker reads the file while something else is on the screen; the next Build of this name finds it ready.
    static void ReadAhead(std::string_view name);

    /// How long the spectators cheer for an error, for a point worth seeing, and for a match until after its handshake.
    static constexpr float ErrorCheer = 0.3f, PointCheer = 2, MatchCheer = 7;

    /// They jump in their seats, clap and throw up their arms: all of them for a joy of 1, few for `Politeness`.
    void Cheer(float seconds = PointCheer, float joy = 1);
    static constexpr float Politeness = 0.4f;

private:
    void OnFrame() override;

    void AddNode(engine::SceneObject& parent, const engine::GltfNode& node);

    /// In the size that the quality level wants: a machine without a graphics card never unpacks the full ones.
    void LoadTextures();
    void ShowLoadedTextures();

    std::shared_ptr<const engine::Gltf> _file;
    std::vector<std::shared_ptr<engine::Material>> _materials;

    bool _hasHalfTextures = false;
    std::shared_ptr<SceneryTextures> _loadedTextures;  // until all materials have theirs
    std::size_t _suppliedMaterials = 0;

    std::vector<engine::Ref<engine::Renderer>> _spectators;
    float _cheerLeft = 0, _joy = 1, _excitement = 0;
    glm::vec3 _gaze{0};  // of the spectators: it follows the ball
};
