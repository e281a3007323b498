#include "Dressing.h"
#include "engine/render/Texture.h"
#include "match/character/model/SkinnedMeshCombiner.h"
#include "match/character/model/ToonMaterial.h"

using engine::Color;
using engine::Color32;
using engine::SceneObject;
using engine::SkinnedMeshRenderer;
using SkinnedMeshCombinerTest = Dressing;

namespace {

/// One triangle, carried by the last of its bones. The bind poses are `mark` times the identity.
SkinnedMeshRenderer& AddTriangle(SceneObject& body, std::vector<engine::Ref<SceneObject>> bones, float mark) {
    const engine::BoneWeight weight{{bones.size() - 1, 0, 0, 0}, {1, 0, 0, 0}};
    auto& part = body.CreateChild("Part").Add<SkinnedMeshRenderer>();
    part.SetSharedMesh(std::make_shared<engine::Mesh>(
        engine::MeshData{.Positions = {{1, 2, 3}, {0, 1, 0}, {1, 0, 0}},
                         .Uvs2 = {{1, 0}, {0, 1}, {0, 0}},
                         .BoneWeights = {weight, weight, weight},
                         .BindPoses = std::vector(bones.size(), glm::mat4(mark)),
                         .Indices = {0, 1, 2}}));
    part.Bones = std::move(bones);
    part.SetSharedMaterial(ToonMaterial::Make(Color::Red, Color::Blue));
    return part;
}

}  // namespace

TEST_F(SkinnedMeshCombinerTest, PartsShareOneBoneListAndKeepTheirPlacesAndMaterials) {
    SceneObject& body = rig.Create("Body");
    const engine::Ref<SceneObject> a = &body.CreateChild("A"), b = &body.CreateChild("B"), c = &body.CreateChild("C");
    AddTriangle(body, {a, b}, 1);
    AddTriangle(body, {c, b, a}, 2).Transform().SetLocal({.Position = {0, 1, 0}, .Scale = {2, 1, 1}});
    const SkinnedMeshRenderer& excluded = AddTriangle(body, {c}, 3);

    body.Add<SkinnedMeshCombiner>().Combine(&excluded);

    const SkinnedMeshRenderer& merged = *body.Get<SkinnedMeshRenderer>();
    const engine::MeshData& mesh = merged.SharedMesh()->Data();
    EXPECT_EQ(body.GetAllInChildren<SkinnedMeshRenderer>().size(), 2u);
    EXPECT_TRUE(excluded.IsAlive());
    EXPECT_EQ(merged.Bones, (std::vector{a, b, c}));
    EXPECT_EQ(mesh.BindPoses, (std::vector{glm::mat4(1), glm::mat4(1), glm::mat4(2)}));
    EXPECT_EQ(mesh.BoneWeights.at(0).Bones.x, 1);
    EXPECT_EQ(mesh.BoneWeights.at(3).Bones.x, 0);
    EXPECT_EQ(mesh.Positions.at(3), glm::vec3(2, 3, 3));
    EXPECT_EQ(merged.SharedMesh()->SubMeshCount(), 2u);
    EXPECT_EQ(merged.SharedMaterials().size(), 2u);
}

TEST_F(SkinnedMeshCombinerTest, OneMaterialShowsEveryPartInItsOwnColoursAlsoAfterOneWithoutATexture) {
    SceneObject& body = rig.Create("Body");
    const engine::Ref<SceneObject> bone = &body.CreateChild("Bone");
    const Color32 tan{200, 140, 90, 255};
    AddTriangle(body, {bone}, 1);
    AddTriangle(body, {bone}, 1)
        .Material()
        .SetTexture("_MainTex", std::make_shared<engine::Texture>(engine::Bitmap::Filled(4, 4, tan)));

    SkinnedMeshCombiner::bCombineMaterials = true;
    body.Add<SkinnedMeshCombiner>().Combine(nullptr);

    const SkinnedMeshRenderer& merged = *body.Get<SkinnedMeshRenderer>();
    const engine::MeshData& mesh = merged.SharedMesh()->Data();
    const engine::Bitmap& atlas = merged.SharedMaterial()->GetTexture("_MainTex")->Pixels();
    const auto texelOf = [&](int vertex) {
        return atlas.Pixel(mesh.Uvs[vertex].x * atlas.Width, mesh.Uvs[vertex].y * atlas.Height);
    };
    EXPECT_EQ(merged.SharedMesh()->SubMeshCount(), 1u);
    EXPECT_EQ(texelOf(0), Color32::From(Color::White));
    EXPECT_EQ(texelOf(3), tan);
    EXPECT_EQ(mesh.Colors[0], Color32::From(Color::Red));
    EXPECT_EQ(mesh.Colors[1], Color32::From(Color::Blue));
    EXPECT_EQ(mesh.Colors[2], Color32::From(Color::White));
}

TEST_F(SkinnedMeshCombinerTest, ACombinedBodyTakesNoClothesUntilItIsSplit) {
    BaseCharacter& character = Dressed(BodyTypes::Blond);
    const Names worn = Worn(*character.Body());
    character.CombineBody();
    EXPECT_FALSE(character.Body()->IsBodyCombined);

    BaseCharacter::bUseCombiner = true;
    character.CombineBody();
    character.CombineBody();
    EXPECT_EQ(character.Body()->Object().GetAllInChildren<SkinnedMeshRenderer>().size(), 2u);
    EXPECT_TRUE(character.Body()->Head().IsAlive());

    Take(*character.Body(), 9);
    EXPECT_EQ(rig.TakeBugReports().size(), 1u);
    EXPECT_EQ(Worn(*character.Body()), worn);

    character.SplitBody();
    EXPECT_EQ(Worn(*character.Body()), worn);
    Take(*character.Body(), 9);
    EXPECT_TRUE(Worn(*character.Body()).contains("Sweater_Man_Grey"));
}
