#include "engine/render/files/Gltf.h"

#include <algorithm>
#include <glm/gtc/color_space.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <numeric>

#include "engine/base/Exception.h"
#include "engine/render/files/GltfFile.h"
#include "engine/storage/Resources.h"

namespace engine {
namespace {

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

template <class Vector> Vector VectorOf(const Json& numbers, Vector fallback) {
    if (numbers.IsNull()) return fallback;
    for (int i = 0; i < Vector::length(); ++i) fallback[i] = numbers[i].As<float>();
    return fallback;
}

void AddExtra(GltfExtras& extras, const std::string& name, const Json& value) {
    if (value.IsObject()) {
        for (const auto& [key, member] : value.Members())
            AddExtra(extras, name.empty() ? key : name + '.' + key, member);
    } else if (value.IsArray()) {
        for (const Json& element : value.Items()) AddExtra(extras, name, element);
    } else if (value.IsText()) {
        extras.Texts[name].push_back(value.As<std::string>());
    } else if (!value.IsNull()) {
        extras.Numbers[name].push_back(value.IsBool() ? value.As<bool>() : value.As<float>());
    }
}

GltfExtras ExtrasOf(const Json& owner) {
    GltfExtras extras;
    AddExtra(extras, "", owner["extras"]);
    return extras;
}

template <class T> int IndexOfName(const std::vector<T>& things, std::string_view name) {
    const auto found = std::ranges::find(things, name, &T::Name);
    return found == things.end() ? -1 : static_cast<int>(found - things.begin());
}

/// Refuses whatever would not be a tree: those who walk it would never end.
void Adopt(std::vector<GltfNode>& nodes, int parent, int child) {
    int above = parent;
    while (above >= 0 && above != child) above = nodes[above].Parent;
    if (above == child || nodes[child].Parent >= 0) throw Exception("glTF: the nodes do not form a tree");
    nodes[child].Parent = parent;
}

class Importer {
public:
    explicit Importer(std::span<const std::uint8_t> bytes) : _file(bytes), _root(_file.Description()) {}

    Gltf Import() const {
        // Chains of nodes are followed by recursion: a hostile file must not overflow the stack.
        constexpr std::size_t MaxNodes = 2048;
        if (_root["nodes"].Size() > MaxNodes) throw Exception("glTF: too many nodes");

        Gltf gltf{.Nodes = ReadAll("nodes", &Importer::ReadNode),
                  .Meshes = ReadAll("meshes", &Importer::ReadMesh),
                  .Skins = ReadAll("skins", &Importer::ReadSkin),
                  .Materials = ReadAll("materials", &Importer::ReadMaterial),
                  .Images = ReadAll("images", &Importer::ReadImage),
                  .Animations = ReadAll("animations", &Importer::ReadAnimation),
                  .Extras = ExtrasOf(_root["asset"])};
        for (int index = 0; const GltfNode& node : gltf.Nodes) {
            for (const int child : node.Children) Adopt(gltf.Nodes, index, child);
            if (node.Mesh >= 0 && node.Skin >= 0) {
                gltf.Meshes[node.Mesh].Mesh->Edit().BindPoses = gltf.Skins[node.Skin].BindPoses;
            }
            ++index;
        }
        return gltf;
    }

private:
    template <class T> std::vector<T> ReadAll(const char* list, T (Importer::*read)(const Json&) const) const {
        return Mapped(_root[list].Items(), [&](const Json& entry) { return (this->*read)(entry); });
    }

    int NodeOf(const Json& index) const {
        if (index.IsNull()) throw Exception("glTF: a node is not named");
        return _file.PlaceIn("nodes", index);
    }

    std::vector<int> NodesOf(const Json& indices) const {
        return Mapped(indices.Items(), [&](const Json& index) { return NodeOf(index); });
    }

    GltfNode ReadNode(const Json& node) const {
        if (node.Has("matrix")) throw Exception("glTF: nodes are placed by translation, rotation and scale");
        return {.Name = node["name"].As<std::string>(),
                .Children = NodesOf(node["children"]),
                .Position = Mirrored(VectorOf(node["translation"], glm::vec3(0))),
                .Rotation = MirroredRotation(VectorOf(node["rotation"], glm::vec4(0, 0, 0, 1))),
                .Scale = VectorOf(node["scale"], glm::vec3(1)),
                .Mesh = _file.PlaceIn("meshes", node["mesh"]),
                .Skin = _file.PlaceIn("skins", node["skin"]),
                .Extras = ExtrasOf(node)};
    }

    /// The values of one attribute for all `count` vertices, or none.
    template <class T> std::vector<T> Attribute(const Json& attributes, const char* name, std::size_t count) const {
        if (!attributes.Has(name)) return {};

        std::vector<T> values = _file.Read<T>(attributes[name]);
        if (values.size() != count) throw Exception(std::string("glTF: wrong number of values in ") + name);
        return values;
    }

    std::vector<BoneWeight> ReadBoneWeights(const Json& attributes, std::size_t count) const {
        const auto bones = Attribute<glm::vec4>(attributes, "JOINTS_0", count);
        const auto weights = Attribute<glm::vec4>(attributes, "WEIGHTS_0", count);
        std::vector<BoneWeight> result;
        for (std::size_t i = 0; i < std::min(bones.size(), weights.size()); ++i)
            result.push_back({bones[i], weights[i]});
        return result;
    }

    std::vector<std::uint32_t> ReadTriangles(const Json& primitive, std::size_t vertexCount) const {
        if (primitive["mode"].As<int>(TriangleList) != TriangleList) throw Exception("glTF: only triangles are read");

        std::vector<std::uint32_t> indices(vertexCount);
        std::iota(indices.begin(), indices.end(), 0u);
        if (primitive.Has("indices")) {
            indices = Mapped(_file.Read<float>(primitive["indices"]), [&](float index) {
                if (!(index >= 0 && index < static_cast<float>(vertexCount))) throw Exception("glTF: no such vertex");
                return static_cast<std::uint32_t>(index);
            });
        }
        for (std::size_t i = 0; i + 2 < indices.size(); i += 3) std::swap(indices[i + 1], indices[i + 2]);
        return indices;
    }

    Mesh ReadPrimitive(const Json& primitive) const {
        const Json& attributes = primitive["attributes"];
        MeshData data{.Positions = Mapped(_file.Read<glm::vec3>(attributes["POSITION"]), Mirrored)};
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
    std::vector<BlendShape> ReadBlendShapes(const Json& primitives, std::span<const Mesh> parts) const {
        std::vector<BlendShape> shapes(primitives[0]["targets"].Size());
        for (std::size_t shape = 0; shape < shapes.size(); ++shape) {
            for (std::size_t part = 0; part < parts.size(); ++part) {
                const auto append = [&](std::vector<glm::vec3>& all, const char* name) {
                    const std::size_t count = parts[part].VertexCount();
                    auto offsets = Attribute<glm::vec3>(primitives[part]["targets"][shape], name, count);
                    offsets.resize(count);
                    std::ranges::transform(offsets, std::back_inserter(all), Mirrored);
                };
                append(shapes[shape].Positions, "POSITION");
                append(shapes[shape].Normals, "NORMAL");
            }
        }
        return shapes;
    }

    GltfMesh ReadMesh(const Json& mesh) const {
        const Json& primitives = mesh["primitives"];
        const auto parts = Mapped(primitives.Items(), [&](const Json& primitive) { return ReadPrimitive(primitive); });
        const auto addresses = Mapped(parts, [](const Mesh& part) { return &part; });
        GltfMesh result{.Name = mesh["name"].As<std::string>(),
                        .Mesh = std::make_shared<Mesh>(Mesh::Combine(addresses, Mesh::SubMeshes::KeepApart)),
                        .Materials = Mapped(primitives.Items(),
                                            [&](const Json& p) { return _file.PlaceIn("materials", p["material"]); }),
                        .Extras = ExtrasOf(mesh)};

        auto& shapes = result.Mesh->Edit().BlendShapes = ReadBlendShapes(primitives, parts);
        const Json& names = mesh["extras"]["targetNames"];
        for (std::size_t i = 0; i < std::min(shapes.size(), names.Size()); ++i)
            shapes[i].Name = names[i].As<std::string>();
        return result;
    }

    GltfSkin ReadSkin(const Json& skin) const {
        GltfSkin result{.Joints = NodesOf(skin["joints"])};
        result.BindPoses =
            Mapped(Attribute<glm::mat4>(skin, "inverseBindMatrices", result.Joints.size()), MirroredMatrix);
        result.BindPoses.resize(result.Joints.size());
        return result;
    }

    GltfMaterial ReadMaterial(const Json& material) const {
        const Json& surface = material["pbrMetallicRoughness"];
        GltfMaterial result{.Name = material["name"].As<std::string>(),
                            .Color = DisplayColor(VectorOf(surface["baseColorFactor"], glm::vec4(1))),
                            .Extras = ExtrasOf(material)};

        const int textureIndex = _file.PlaceIn("textures", surface["baseColorTexture"]["index"]);
        if (textureIndex < 0) return result;

        const Json& texture = _root["textures"][textureIndex];
        result.Image = _file.PlaceIn("images", texture["source"]);
        const int sampler = _file.PlaceIn("samplers", texture["sampler"]);
        if (sampler >= 0 && _root["samplers"][sampler]["wrapS"].As<int>() == ClampToEdge) {
            result.Wrap = TextureWrap::Clamp;
        }
        return result;
    }

    GltfImage ReadImage(const Json& image) const {
        const auto bytes = _file.View(image["bufferView"]);
        return {image["name"].As<std::string>(), {bytes.begin(), bytes.end()}};
    }

    GltfChannel ReadChannel(const Json& target, const Json& sampler) const {
        GltfChannel channel{.Node = NodeOf(target["node"]), .Times = _file.Read<float>(sampler["input"])};
        const std::size_t count = channel.Times.size();
        const std::string path = target["path"].As<std::string>();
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

    GltfAnimation ReadAnimation(const Json& animation) const {
        const auto readChannel = [&](const Json& channel) {
            const std::size_t sampler = channel["sampler"].As<std::size_t>();
            return ReadChannel(channel["target"], animation["samplers"][sampler]);
        };
        return {animation["name"].As<std::string>(), Mapped(animation["channels"].Items(), readChannel),
                ExtrasOf(animation)};
    }

    GltfFile _file;
    const Json& _root;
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
    return Importer(file).Import();
}

int Gltf::FindNode(std::string_view name) const {
    return IndexOfName(Nodes, name);
}

const GltfMesh* Gltf::FindMesh(std::string_view name) const {
    const int index = IndexOfName(Meshes, name);
    return index < 0 ? nullptr : &Meshes[index];
}

glm::mat4 Gltf::WorldMatrix(int index) const {
    const GltfNode& node = Nodes.at(index);
    const glm::mat4 local =
        glm::scale(glm::translate(glm::mat4(1), node.Position) * glm::mat4_cast(node.Rotation), node.Scale);
    return node.Parent < 0 ? local : WorldMatrix(node.Parent) * local;
}

}  // namespace engine
