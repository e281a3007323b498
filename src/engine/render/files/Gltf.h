#pragma once

#include <glm/gtc/quaternion.hpp>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Mesh.h"
#include "engine/render/Texture.h"

namespace engine {

/// The custom properties of a thing in the file. Members of nested objects are named "outer.inner".
struct GltfExtras {
    std::map<std::string, std::vector<float>, std::less<>> Numbers;  // a single number or truth value is a list of one
    std::map<std::string, std::vector<std::string>, std::less<>> Texts;

    float Number(std::string_view name, float fallback = 0) const;
    std::string Text(std::string_view name) const;

    /// As it stands in the file, not mirrored; what is missing is zero.
    glm::vec4 Vector(std::string_view name) const;
};

struct GltfNode {
    std::string Name;
    int Parent = -1;
    std::vector<int> Children;
    glm::vec3 Position;
    glm::quat Rotation;
    glm::vec3 Scale{1};
    int Mesh = -1;
    int Skin = -1;
    GltfExtras Extras;
};

struct GltfMesh {
    std::string Name;
    std::shared_ptr<engine::Mesh> Mesh;  // a sub-mesh for each primitive; with the bind poses of its node's skin
    std::vector<int> Materials;          // for each sub-mesh
    GltfExtras Extras;
};

struct GltfSkin {
    std::vector<int> Joints;  // nodes, in the order of the bone numbers
    std::vector<glm::mat4> BindPoses;
};

struct GltfMaterial {
    std::string Name;
    engine::Color Color = Color::White;
    int Image = -1;
    TextureWrap Wrap = TextureWrap::Repeat;
    GltfExtras Extras;
};

/// Still packed, so that the reader can choose when and on which thread: see Bitmap::Decode.
struct GltfImage {
    std::string Name;
    std::vector<std::uint8_t> File;
};

/// The keys of one property of one node.
struct GltfChannel {
    enum class Property { Position, Rotation, Scale };

    int Node = -1;
    Property Path = Property::Position;
    std::vector<float> Times;
    std::vector<glm::vec3> Vectors;    // for a position or a scale
    std::vector<glm::quat> Rotations;  // for a rotation
};

struct GltfAnimation {
    std::string Name;
    std::vector<GltfChannel> Channels;
    GltfExtras Extras;
};

/// A binary glTF file in memory: a location, a body, poses. The format is right-handed and our world is not, so x is
/// mirrored here, once, in everything but the extras; v becomes 1 - v, and colours become display colours.
/// Things name each other by their place in these lists, -1 for none.
struct Gltf {
    std::vector<GltfNode> Nodes;
    std::vector<GltfMesh> Meshes;
    std::vector<GltfSkin> Skins;
    std::vector<GltfMaterial> Materials;
    std::vector<GltfImage> Images;
    std::vector<GltfAnimation> Animations;
    GltfExtras Extras;  // those of "asset"

    /// The file of this name in the assets, read once and shared; none when it is missing. Throws like Parse.
    static std::shared_ptr<const Gltf> Load(std::string_view name);

    /// Throws an Exception when the file is broken.
    static Gltf Parse(std::span<const std::uint8_t> file);
    static Gltf Parse(std::string_view file);

    /// The first node of that name, or -1.
    int FindNode(std::string_view name) const;
    const GltfMesh* FindMesh(std::string_view name) const;

    /// The matrix from the node's space into the file's.
    glm::mat4 WorldMatrix(int node) const;
};

}  // namespace engine
