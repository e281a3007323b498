#include <gtest/gtest.h>

#include "engine/base/Bytes.h"
#include "engine/base/Exception.h"
#include "engine/base/Strings.h"
#include "engine/render/files/Gltf.h"

using namespace engine;

namespace {

// One triangle that faces +z, carried by a bone that is moved and turned by 90 degrees about y.
const std::string Description = R"({
  "asset": {"extras": {"light": {"sun": [1, 2, 3]}, "name": "test"}},
  "nodes": [{"name": "bone", "translation": [1, 2, 3], "rotation": [0, 0.70710678, 0, 0.70710678], "children": [1]},
            {"name": "tip", "translation": [0, 0, 1]},
            {"name": "body", "mesh": 0, "skin": 0}],
  "skins": [{"joints": [0], "inverseBindMatrices": 4}],
  "meshes": [{"extras": {"targetNames": ["blink"]},
              "primitives": [{"attributes": {"POSITION": 0, "TEXCOORD_0": 1, "COLOR_0": 2}, "targets": [{"POSITION": 3}]}]}],
  "animations": [{"name": "step", "samplers": [{"input": 5, "output": 0}],
                  "channels": [{"sampler": 0, "target": {"node": 0, "path": "translation"}}]}],
  "accessors": [{"bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3"},
                {"bufferView": 1, "componentType": 5126, "count": 3, "type": "VEC2"},
                {"bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3"},
                {"componentType": 5126, "count": 3, "type": "VEC3",
                 "sparse": {"count": 1, "indices": {"bufferView": 0, "byteOffset": 12, "componentType": 5126},
                            "values": {"bufferView": 0, "byteOffset": 12}}},
                {"bufferView": 2, "componentType": 5126, "count": 1, "type": "MAT4"},
                {"bufferView": 1, "componentType": 5126, "count": 3, "type": "SCALAR"}],
  "bufferViews": [{"byteLength": 36}, {"byteLength": 36, "byteStride": 12}, {"byteOffset": 36, "byteLength": 64}]
})";

const float Numbers[] = {0, 0, 0, 1, 0, 0, 0, 0.5f, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 4, 5, 6, 1};

std::string FileOf(const std::string& description) {
    const auto word = [](std::size_t value) { return std::string(reinterpret_cast<const char*>(&value), 4); };
    const std::string binary(reinterpret_cast<const char*>(Numbers), sizeof Numbers);
    const std::string chunks = word(description.size()) + "JSON" + description + word(binary.size()) + "BIN " + binary;
    return "glTF" + word(2) + word(12 + chunks.size()) + chunks;
}

}  // namespace

TEST(Gltf, EverythingIsMirroredOnceAndFrontsStayFronts) {
    const Gltf file = Gltf::Parse(FileOf(Description));

    const glm::vec3 tip = file.WorldMatrix(file.FindNode("tip"))[3];
    EXPECT_LT(glm::distance(tip, glm::vec3(-2, 2, 3)), 1e-5);
    EXPECT_EQ(file.Animations.at(0).Channels.at(0).Vectors.at(1), glm::vec3(-1, 0, 0));

    Mesh mesh = *file.Meshes.at(0).Mesh;
    mesh.RecalculateNormals();
    const MeshData& data = mesh.Data();
    EXPECT_EQ(data.Positions.at(1), glm::vec3(-1, 0, 0));
    EXPECT_EQ(data.Normals.at(0), glm::vec3(0, 0, 1));
    EXPECT_EQ(data.BindPoses.at(0)[3], glm::vec4(-4, 5, 6, 1));
    EXPECT_EQ(data.BlendShapes.at(0).Name, "blink");
    EXPECT_EQ(data.BlendShapes.at(0).Positions, (std::vector<glm::vec3>{{0, 0, 0}, {-1, 0, 0}, {0, 0, 0}}));
}

TEST(Gltf, TextureCoordinatesAndColoursArriveInOurConventions) {
    const Gltf file = Gltf::Parse(FileOf(Description));
    const MeshData& data = file.Meshes.at(0).Mesh->Data();
    EXPECT_EQ(data.Uvs, (std::vector<glm::vec2>{{0, 1}, {1, 1}, {0, 0.5f}}));
    EXPECT_EQ(data.Colors.at(2), (Color32{0, 188, 0, 255}));
    EXPECT_EQ(file.Extras.Vector("light.sun"), glm::vec4(1, 2, 3, 0));
    EXPECT_EQ(file.Extras.Text("name"), "test");
}

TEST(Gltf, ASmallFileCannotAskForMuchMemoryOrStack) {
    std::string chain;
    for (int node = 1; node < 100'000; ++node) chain += R"({"children": [)" + std::to_string(node) + "]},";
    EXPECT_THROW(Gltf::Parse(FileOf(R"({"nodes": [)" + chain + "{}]}")), Exception);
    EXPECT_THROW(Gltf::Parse(FileOf(R"({"accessors": [{"count": 16777216, "type": "VEC3", "componentType": 5126}],
                                       "meshes": [{"primitives": [{"attributes": {"POSITION": 0}}]}]})")),
                 Exception);
}

TEST(Gltf, ABrokenFileIsRefused) {
    const std::pair<const char*, const char*> damages[] = {{R"("byteLength": 64)", R"("byteLength": 65)"},
                                                           {R"("byteStride": 12)", R"("byteStride": 20)"},
                                                           {R"("children": [1])", R"("children": [3])"},
                                                           {R"("children": [1])", R"("children": [0])"},
                                                           {R"("COLOR_0": 2)", R"("COLOR_0": 6)"},
                                                           {R"("COLOR_0": 2)", R"("COLOR_0": 4)"},
                                                           {R"("POSITION": 0, )", ""},
                                                           {R"("asset":)", "asset"}};
    for (const auto& [sound, broken] : damages) {
        SCOPED_TRACE(broken);
        EXPECT_THROW(Gltf::Parse(FileOf(ReplaceAll(Description, sound, broken))), Exception);
    }

    const std::string whole = FileOf(Description);
    for (std::size_t size = 0; size < whole.size(); size += 13) {
        EXPECT_THROW(Gltf::Parse(whole.substr(0, size)), Exception) << size;
    }
}
