#include "match/character/model/SkinnedMeshCombiner.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Statics.h"
#include "engine/render/Texture.h"
#include "engine/render/renderers/SkinnedMeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "match/character/model/ToonMaterial.h"

using engine::Bitmap;
using engine::Color;
using engine::Material;
using engine::Mesh;
using engine::MeshData;
using engine::SkinnedMeshRenderer;

namespace {

const engine::StaticReset keepMaterialsApart{[] { SkinnedMeshCombiner::bCombineMaterials = false; }};

/// The bones of several meshes, each once, with the bind pose of the first mesh that had it.
struct SharedSkeleton {
    std::vector<engine::Ref<engine::SceneObject>> Bones;
    std::vector<glm::mat4> BindPoses;

    /// Takes in a mesh's bones and makes its weights count in the shared list.
    void Adopt(const std::vector<engine::Ref<engine::SceneObject>>& bones, MeshData& mesh) {
        std::vector<std::uint8_t> numbers;
        for (std::size_t own = 0; own < bones.size(); ++own) {
            const std::size_t shared = std::ranges::find(Bones, bones[own]) - Bones.begin();
            numbers.push_back(static_cast<std::uint8_t>(shared));
            if (shared < Bones.size()) continue;

            Bones.push_back(bones[own]);
            BindPoses.push_back(mesh.BindPoses.at(own));
        }
        for (engine::BoneWeight& weight : mesh.BoneWeights) {
            for (int i = 0; i < weight.Bones.length(); ++i) weight.Bones[i] = numbers.at(weight.Bones[i]);
        }
    }
};

/// Textures side by side in the cells of a square grid. One that is larger than a cell is shrunk.
class Atlas {
public:
    explicit Atlas(std::size_t textureCount) : _columns(engine::CeilToInt(std::sqrt(textureCount))) {}

    /// Returns where the texture lies, in pixels.
    engine::PixelRect Add(const Bitmap& texture) {
        const int cell = Size / _columns;
        const engine::PixelRect area{_count % _columns * cell, _count / _columns * cell, std::min(texture.Width, cell),
                                     std::min(texture.Height, cell)};
        ++_count;
        for (int y = 0; y < area.Height; ++y) {
            for (int x = 0; x < area.Width; ++x) {
                const auto pixel = texture.Pixel(x * texture.Width / area.Width, y * texture.Height / area.Height);
                _pixels.SetPixel(area.X + x, area.Y + y, pixel);
            }
        }
        return area;
    }

    static glm::vec2 Remap(glm::vec2 uv, engine::PixelRect area) {
        return (glm::vec2(area.X, area.Y) + glm::clamp(uv, 0.0f, 1.0f) * glm::vec2(area.Width, area.Height)) /
               float{Size};
    }

    std::shared_ptr<engine::Texture> Finish() && { return std::make_shared<engine::Texture>(std::move(_pixels)); }

private:
    static constexpr int Size = 2048;

    Bitmap _pixels = Bitmap::Blank(Size, Size);
    int _columns;
    int _count = 0;
};

/// One material cannot hold the two colours of every garment, so they go into the vertices as the shader would put
/// them.
void BakeColors(const Material& material, MeshData& mesh) {
    const auto colorOf = [&](const char* name) { return material.Has(name) ? material.GetColor(name) : Color::White; };
    const Color main = colorOf(ToonMaterial::ColorProperties[0]), second = colorOf(ToonMaterial::ColorProperties[1]);

    mesh.Colors.resize(mesh.Positions.size(), engine::Color32::From(Color::White));
    for (std::size_t vertex = 0; const glm::vec2& mask : mesh.Uvs2) {
        const Color tint = Lerp(Lerp(Color::White, main, mask.x), second, mask.y);
        mesh.Colors[vertex] = engine::Color32::From(tint * mesh.Colors[vertex]);
        ++vertex;
    }
}

/// Returns the one material that draws all the parts' meshes. A part without a texture gets a white cell.
std::shared_ptr<Material> CombineMaterials(std::span<SkinnedMeshRenderer* const> parts, std::span<Mesh> meshes) {
    Atlas atlas(parts.size());
    for (std::size_t i = 0; i < parts.size(); ++i) {
        const auto material = parts[i]->SharedMaterial();
        const auto texture = material ? material->GetTexture(Material::MainTexture) : nullptr;
        const engine::PixelRect area = atlas.Add((texture ? *texture : *engine::Texture::White()).Pixels());

        MeshData& mesh = meshes[i].Edit();
        mesh.Uvs.resize(mesh.Positions.size(), glm::vec2(0.5f));
        for (glm::vec2& uv : mesh.Uvs) uv = Atlas::Remap(uv, area);
        if (material) BakeColors(*material, mesh);
    }

    auto combined = ToonMaterial::Make();
    combined->SetTexture(Material::MainTexture, std::move(atlas).Finish());
    return combined;
}

std::vector<std::shared_ptr<Material>> MaterialsOf(std::span<SkinnedMeshRenderer* const> parts) {
    std::vector<std::shared_ptr<Material>> materials;
    for (const SkinnedMeshRenderer* part : parts)
        std::ranges::copy(part->SharedMaterials(), std::back_inserter(materials));
    return materials;
}

Mesh CopyInParentSpace(const SkinnedMeshRenderer& part) {
    Mesh copy = *part.SharedMesh();
    if (!part.BindPoses.empty()) copy.Edit().BindPoses = part.BindPoses;
    const engine::Placement& place = part.Transform().Local();
    for (glm::vec3& position : copy.Edit().Positions) position = position * place.Scale + place.Position;
    return copy;
}

std::shared_ptr<Mesh> Merge(std::span<const Mesh> meshes, std::vector<glm::mat4> bindPoses, Mesh::SubMeshes subMeshes) {
    std::vector<const Mesh*> addresses;
    for (const Mesh& mesh : meshes) addresses.push_back(&mesh);

    auto merged = std::make_shared<Mesh>(Mesh::Combine(addresses, subMeshes));
    merged->Edit().BindPoses = std::move(bindPoses);
    merged->RecalculateBounds();
    merged->RecalculateNormals();
    return merged;
}

}  // namespace

void SkinnedMeshCombiner::Combine(const SkinnedMeshRenderer* excluded) {
    std::vector<SkinnedMeshRenderer*> parts = Object().GetAllInChildren<SkinnedMeshRenderer>();
    std::erase(parts, excluded);
    if (parts.empty()) return;

    SharedSkeleton skeleton;
    std::vector<Mesh> meshes;
    for (const SkinnedMeshRenderer* part : parts) {
        skeleton.Adopt(part->Bones, meshes.emplace_back(CopyInParentSpace(*part)).Edit());
    }

    auto& merged = Object().Add<SkinnedMeshRenderer>();
    merged.SetSharedMaterials(bCombineMaterials ? std::vector{CombineMaterials(parts, meshes)} : MaterialsOf(parts));
    merged.SetSharedMesh(Merge(meshes, std::move(skeleton.BindPoses),
                               bCombineMaterials ? Mesh::SubMeshes::Merge : Mesh::SubMeshes::KeepApart));
    merged.Bones = std::move(skeleton.Bones);
    merged.RootBone = parts.front()->RootBone;
    merged.OneSidedFrom = parts.front()->OneSidedFrom;

    for (const SkinnedMeshRenderer* part : parts) Destroy(part->Object());
}
