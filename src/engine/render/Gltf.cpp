#include "engine/render/Gltf.h"

#include <algorithm>
#include <glm/gtc/color_space.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <numeric>

#include "engine/Exception.h"
#include "engine/Resources.h"
#include "engine/render/GltfFile.h"

namespace engine {
namespace {

using nlohmann::json;

constexpr int TriangleList = 4;
constexpr int ClampToEdge = 33071;

glm::vec3 Mirrored(glm::vec3 v) {
    return {-v.x, v.y, v.z};
}

glm::quat MirroredRotation(glm::vec4 xyzw) {
    return {xyzw.w, xyzw.x, -xyzw.y, -xyzw.z};
}

glm::mat4 MirroredMatrix(const glm::mat4& matrix) {
    const glm::mat4 mirror = glm::scale(glm::mat4(1), {-1, 1, 1});
    return mirror * matrix * mirror;
}

glm::vec2 FlippedV(glm::vec2 uv) {
    return {uv.x, 1 - uv.y};
}

Color DisplayColor(glm::vec4 linear) {
    const glm::vec4 display = glm::convertLinearToSRGB(linear);
    return {display.r, display.g, display.b, display.a};
}

Color32 DisplayBytes(glm::vec4 linear) {
    return Color32::From(DisplayColor(linear));
}

template <class T, class F> auto Mapped(const T& values, F convert) {
    std::vector<decltype(convert(*values.begin()))> result;
    result.reserve(values.size());
    for (const auto& value : values) result.push_back(convert(value));
    return result;
}

/// A member that may be absent; null behaves like an empty list.
const json& Member(const json& owner, const char* name) {
    static const json nothing;
    const auto member = owner.find(name);
    return member == owner.end() ? nothing : *member;
}

template <class Vector> Vector VectorOf(const json& numbers, Vector fallback) {
    if (numbers.is_null()) return fallback;
    for (int i = 0; i < Vector::length(); ++i) fallback[i] = numbers.at(i);
    return fallback;
}

void AddExtra(GltfExtras& extras, const std::string& name, const json& value) {
    if (value.is_object()) {
        for (const auto& [key, member] : value.items()) AddExtra(extras, name.empty() ? key : name + '.' + key, member);
    } else if (value.is_array()) {
        for (const json& element : value) AddExtra(extras, name, element);
    } else if (value.is_string()) {
        extras.Texts[name].push_back(value);
    } else if (!value.is_null()) {
        extras.Numbers[name].push_back(value.get<float>());
    }
}

GltfExtras ExtrasOf(const json& owner) {
    GltfExtras extras;
    AddExtra(extras, "", Member(owner, "extras"));
    return extras;
}

template <class T> int IndexOfName(const std::vector<T>& things, std::string_view name) {
    const auto found = std::ranges::find(things, name, &T::Name);
    return found == things.end() ? -1 : static_cast<int>(found - things.begin());
}

class Importer {
public:
    explicit Importer(std::span<const std::uint8_t> bytes) : _file(bytes), _root(_file.Description()) {}

    Gltf Import() const {
        Gltf gltf{.Nodes = ReadAll("nodes", &Importer::ReadNode),
                  .Meshes = ReadAll("meshes", &Importer::ReadMesh),
                  .Skins = ReadAll("skins", &Importer::ReadSkin),
                  .Materials = ReadAll("materials", &Importer::ReadMaterial),
                  .Images = ReadAll("images", &Importer::ReadImage),
                  .Animations = ReadAll("animations", &Importer::ReadAnimation),
                  .Extras = ExtrasOf(_root.at("asset"))};
        for (int index = 0; const GltfNode& node : gltf.Nodes) {
            for (const int child : node.Children) gltf.Nodes[child].Parent = index;
            if (node.Mesh >= 0 && node.Skin >= 0) {
                gltf.Meshes[node.Mesh].Mesh->Edit().BindPoses = gltf.Skins[node.Skin].BindPoses;
            }
            ++index;
        }
        return gltf;
    }

private:
    template <class T> std::vector<T> ReadAll(const char* list, T (Importer::*read)(const json&) const) const {
        return Mapped(Member(_root, list), [&](const json& entry) { return (this->*read)(entry); });
    }

    int PlaceIn(const char* list, const json& index) const {
        if (index.is_null()) return -1;
        if (index.get<std::size_t>() >= Member(_root, list).size())
            throw Exception(std::string("glTF: too few ") + list);
        return index;
    }

    std::vector<int> NodesOf(const json& indices) const {
        return Mapped(indices, [&](const json& index) { return PlaceIn("nodes", index.get<std::size_t>()); });
    }

    GltfNode ReadNode(const json& node) const {
        if (node.contains("matrix")) throw Exception("glTF: nodes are placed by translation, rotation and scale");
        return {.Name = node.value("name", ""),
                .Children = NodesOf(Member(node, "children")),
                .Position = Mirrored(VectorOf(Member(node, "translation"), glm::vec3(0))),
                .Rotation = MirroredRotation(VectorOf(Member(node, "rotation"), glm::vec4(0, 0, 0, 1))),
                .Scale = VectorOf(Member(node, "scale"), glm::vec3(1)),
                .Mesh = PlaceIn("meshes", Member(node, "mesh")),
                .Skin = PlaceIn("skins", Member(node, "skin")),
                .Extras = ExtrasOf(node)};
    }

    /// The values of one attribute for all `count` vertices, or none.
    template <class T> std::vector<T> Attribute(const json& attributes, const char* name, std::size_t count) const {
        if (!attributes.contains(name)) return {};

        std::vector<T> values = _file.Read<T>(attributes.at(name));
        if (values.size() != count) throw Exception(std::string("glTF: wrong number of values in ") + name);
        return values;
    }

    std::vector<BoneWeight> ReadBoneWeights(const json& attributes, std::size_t count) const {
        const auto bones = Attribute<glm::vec4>(attributes, "JOINTS_0", count);
        const auto weights = Attribute<glm::vec4>(attributes, "WEIGHTS_0", count);
        std::vector<BoneWeight> result;
        for (std::size_t i = 0; i < bones.size(); ++i) result.push_back({bones[i], weights.at(i)});
        return result;
    }

    std::vector<std::uint32_t> ReadTriangles(const json& primitive, std::size_t vertexCount) const {
        if (primitive.value("mode", TriangleList) != TriangleList) throw Exception("glTF: only triangles are read");

        std::vector<std::uint32_t> indices(vertexCount);
        std::iota(indices.begin(), indices.end(), 0u);
        if (primitive.contains("indices")) {
            indices = Mapped(_file.Read<float>(primitive.at("indices")), [&](float index) {
                if (!(index >= 0 && index < static_cast<float>(vertexCount))) throw Exception("glTF: no such vertex");
                return static_cast<std::uint32_t>(index);
            });
        }
        for (std::size_t i = 0; i + 2 < indices.size(); i += 3) std::swap(indices[i + 1], indices[i + 2]);
        return indices;
    }

    Mesh ReadPrimitive(const json& primitive) const {
        const json& attributes = primitive.at("attributes");
        MeshData data{.Positions = Mapped(_file.Read<glm::vec3>(attributes.at("POSITION")), Mirrored)};
        const std::size_t count = data.Positions.size();
        data.Normals = Mapped(Attribute<glm::vec3>(attributes, "NORMAL", count), Mirrored);
        data.Uvs = Mapped(Attribute<glm::vec2>(attributes, "TEXCOORD_0", count), FlippedV);
        data.Uvs2 = Mapped(Attribute<glm::vec2>(attributes, "TEXCOORD_1", count), FlippedV);
        data.Colors = Mapped(Attribute<glm::vec4>(attributes, "COLOR_0", count), DisplayBytes);
        data.BoneWeights = ReadBoneWeights(attributes, count);
        data.Indices = ReadTriangles(primitive, count);
        return Mesh(std::move(data));
    }

    /// Every primitive has its share of every shape.
    std::vector<BlendShape> ReadBlendShapes(const json& primitives, std::span<const Mesh> parts) const {
        std::vector<BlendShape> shapes(Member(primitives.at(0), "targets").size());
        for (std::size_t shape = 0; shape < shapes.size(); ++shape) {
            for (std::size_t part = 0; part < parts.size(); ++part) {
                const auto append = [&](std::vector<glm::vec3>& all, const char* name) {
                    const std::size_t count = parts[part].VertexCount();
                    auto offsets = Attribute<glm::vec3>(primitives[part].at("targets").at(shape), name, count);
                    offsets.resize(count);
                    std::ranges::transform(offsets, std::back_inserter(all), Mirrored);
                };
                append(shapes[shape].Positions, "POSITION");
                append(shapes[shape].Normals, "NORMAL");
            }
        }
        return shapes;
    }

    GltfMesh ReadMesh(const json& mesh) const {
        const json& primitives = mesh.at("primitives");
        const auto parts = Mapped(primitives, [&](const json& primitive) { return ReadPrimitive(primitive); });
        const auto addresses = Mapped(parts, [](const Mesh& part) { return &part; });
        GltfMesh result{
            .Name = mesh.value("name", ""),
            .Mesh = std::make_shared<Mesh>(Mesh::Combine(addresses, Mesh::SubMeshes::KeepApart)),
            .Materials = Mapped(primitives, [&](const json& p) { return PlaceIn("materials", Member(p, "material")); }),
            .Extras = ExtrasOf(mesh)};

        auto& shapes = result.Mesh->Edit().BlendShapes = ReadBlendShapes(primitives, parts);
        const json& names = Member(Member(mesh, "extras"), "targetNames");
        for (std::size_t i = 0; i < std::min(shapes.size(), names.size()); ++i) shapes[i].Name = names.at(i);
        return result;
    }

    GltfSkin ReadSkin(const json& skin) const {
        GltfSkin result{.Joints = NodesOf(skin.at("joints"))};
        result.BindPoses =
            Mapped(Attribute<glm::mat4>(skin, "inverseBindMatrices", result.Joints.size()), MirroredMatrix);
        result.BindPoses.resize(result.Joints.size());
        return result;
    }

    GltfMaterial ReadMaterial(const json& material) const {
        const json& surface = Member(material, "pbrMetallicRoughness");
        GltfMaterial result{.Name = material.value("name", ""),
                            .Color = DisplayColor(VectorOf(Member(surface, "baseColorFactor"), glm::vec4(1))),
                            .Extras = ExtrasOf(material)};

        const int textureIndex = PlaceIn("textures", Member(Member(surface, "baseColorTexture"), "index"));
        if (textureIndex < 0) return result;

        const json& texture = _root.at("textures").at(textureIndex);
        result.Image = PlaceIn("images", Member(texture, "source"));
        const int sampler = PlaceIn("samplers", Member(texture, "sampler"));
        if (sampler >= 0 && Member(_root.at("samplers").at(sampler), "wrapS") == ClampToEdge) {
            result.Wrap = TextureWrap::Clamp;
        }
        return result;
    }

    GltfImage ReadImage(const json& image) const {
        const auto bytes = _file.View(image.at("bufferView"));
        return {image.value("name", ""), {bytes.begin(), bytes.end()}};
    }

    GltfChannel ReadChannel(const json& target, const json& sampler) const {
        GltfChannel channel{.Node = PlaceIn("nodes", target.at("node")),
                            .Times = _file.Read<float>(sampler.at("input"))};
        const std::size_t count = channel.Times.size();
        const std::string path = target.at("path");
        if (path == "rotation") {
            channel.Path = GltfChannel::Property::Rotation;
            channel.Rotations = Mapped(Attribute<glm::vec4>(sampler, "output", count), MirroredRotation);
        } else if (path == "translation") {
            channel.Vectors = Mapped(Attribute<glm::vec3>(sampler, "output", count), Mirrored);
        } else if (path == "scale") {
            channel.Path = GltfChannel::Property::Scale;
            channel.Vectors = Attribute<glm::vec3>(sampler, "output", count);
        } else {
            throw Exception("glTF: animations of " + path + " are not read");
        }
        return channel;
    }

    GltfAnimation ReadAnimation(const json& animation) const {
        const auto readChannel = [&](const json& channel) {
            const std::size_t sampler = channel.at("sampler");
            return ReadChannel(channel.at("target"), animation.at("samplers").at(sampler));
        };
        return {animation.value("name", ""), Mapped(animation.at("channels"), readChannel), ExtrasOf(animation)};
    }

    GltfFile _file;
    const json& _root;
};

}  // namespace

float GltfExtras::Number(std::string_view name, float fallback) const {
    const auto found = Numbers.find(name);
    return found == Numbers.end() ? fallback : found->second.front();
}

std::string GltfExtras::Text(std::string_view name) const {
    const auto found = Texts.find(name);
    return found == Texts.end() ? "" : found->second.front();
}

glm::vec4 GltfExtras::Vector(std::string_view name) const {
    glm::vec4 vector;
    if (const auto found = Numbers.find(name); found != Numbers.end()) {
        for (int i = 0; i < std::min<int>(found->second.size(), vector.length()); ++i) vector[i] = found->second[i];
    }
    return vector;
}

std::shared_ptr<const Gltf> Gltf::Load(std::string_view name) {
    return Resources::Load<Gltf>(name, ".glb");
}

Gltf Gltf::Parse(std::string_view file) {
    return Parse(AsBytes(file));
}

Gltf Gltf::Parse(std::span<const std::uint8_t> file) {
    try {
        return Importer(file).Import();
    } catch (const json::exception& failure) {
        throw Exception(std::string("glTF: ") + failure.what());
    } catch (const std::out_of_range&) {
        throw Exception("glTF: the description does not fit the data");
    }
}

int Gltf::FindNode(std::string_view name) const {
    return IndexOfName(Nodes, name);
}

const GltfMesh* Gltf::FindMesh(std::string_view name) const {
    const int index = IndexOfName(Meshes, name);
    return index < 0 ? nullptr : &Meshes[index];
}

const GltfAnimation* Gltf::FindAnimation(std::string_view name) const {
    const int index = IndexOfName(Animations, name);
    return index < 0 ? nullptr : &Animations[index];
}

glm::mat4 Gltf::WorldMatrix(int index) const {
    const GltfNode& node = Nodes.at(index);
    const glm::mat4 local =
        glm::scale(glm::translate(glm::mat4(1), node.Position) * glm::mat4_cast(node.Rotation), node.Scale);
    return node.Parent < 0 ? local : WorldMatrix(node.Parent) * local;
}

}  // namespace engine
