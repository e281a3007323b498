#include "presentation/Scenery.h"

#include <future>

#include "engine/Clock.h"
#include "engine/Format.h"
#include "engine/SceneObject.h"
#include "engine/render/Daylight.h"
#include "engine/render/Gltf.h"
#include "engine/render/MeshRenderer.h"

using namespace engine;

namespace {

constexpr float CheerSeconds = 2;
constexpr float CheerRise = 0.2f, CheerFall = 0.7f;
constexpr float FogStart = 55, FogDensity = 1 / 430.0f;

/// Stands, walls and paving throw light too; without it faces go dull and white clothes mauve in the shade.
const glm::vec3 Fill{0.11f, 0.11f, 0.07f};

const PropertyId Excitement = "_Excitement";

Lighting LightingOf(const GltfExtras& extras) {
    const glm::vec3 sky = extras.Vector("sky");
    const glm::vec3 bounce = extras.Vector("bounce");
    const glm::vec3 haze = extras.Vector("haze");
    return {.ToSun = extras.Vector("toSun"),
            .Sun = extras.Vector("sun"),
            .Ambient = {.Sky = sky, .Equator = 0.6f * sky + 0.5f * bounce + Fill, .Ground = 0.2f * sky + bounce + Fill},
            .Shade = extras.Vector("shade"),
            .FogColor = {haze.r, haze.g, haze.b},
            .FogStart = FogStart,
            .FogDensity = FogDensity};
}

/// Makes the materials of a file. Unpacking the pictures is most of the loading time, so all are begun at once.
class MaterialMaker {
public:
    explicit MaterialMaker(const Gltf& file) : _textures(file.Images.size()) {
        for (const GltfImage& image : file.Images) {
            _pixels.push_back(std::async(std::launch::async, [&image] { return Bitmap::Decode(image.File); }));
        }
    }

    std::shared_ptr<Material> Make(const GltfMaterial& source) {
        const GltfExtras& extras = source.Extras;
        auto material = std::make_shared<Material>(extras.Text("shader"));
        if (source.Image >= 0) {
            const int mipLevels = ToInt(extras.Number("mipLevels", Sampling::AllMipLevels));
            material->SetTexture(
                Material::MainTexture,
                TextureOf(source.Image, {.Wrap = source.Wrap, .MipLevels = mipLevels, .IsScenery = true}));
        }
        if (const int sunMask = ToInt(extras.Number("sunMask", -1)); sunMask >= 0) {
            material->SetTexture("_SunMask", TextureOf(sunMask, {}));
            material->SetVector("_Area", extras.Vector("area"));
        }
        return material;
    }

private:
    std::shared_ptr<Texture> TextureOf(std::size_t image, const Sampling& sampling) {
        if (!_textures.at(image)) {
            std::optional<Bitmap> pixels = _pixels[image].get();
            if (!pixels) throw Exception("A picture of the location is broken.");
            _textures[image] = std::make_shared<Texture>(std::move(*pixels), sampling);
        }
        return _textures[image];
    }

    std::vector<std::future<std::optional<Bitmap>>> _pixels;
    std::vector<std::shared_ptr<Texture>> _textures;
};

std::vector<std::shared_ptr<Material>> MaterialsOf(const Gltf& file) {
    MaterialMaker maker(file);
    std::vector<std::shared_ptr<Material>> materials;
    for (const GltfMaterial& source : file.Materials) materials.push_back(maker.Make(source));
    return materials;
}

}  // namespace

Scenery& Scenery::Build(SceneObject& object, std::string_view name) {
    const auto file = Gltf::Load(Format("locations/{0}", name));
    if (!file) throw Exception(Format("There is no location '{0}'.", name));

    const auto materials = MaterialsOf(*file);
    Scenery& scenery = object.Add<Scenery>();
    object.Add<Daylight>().Light = LightingOf(file->Extras);
    for (const GltfNode& node : file->Nodes) {
        const GltfMesh& mesh = file->Meshes.at(node.Mesh);
        const auto& material = materials.at(mesh.Materials.front());
        Renderer& renderer = MeshRenderer::AddTo(object.CreateChild(node.Name), mesh.Mesh, material);
        if (material->ShaderName() == "Scenery/Crowd") scenery._spectators.emplace_back(&renderer);
    }
    return scenery;
}

void Scenery::Cheer() {
    _cheerLeft = CheerSeconds;
}

void Scenery::OnFrame() {
    if (_cheerLeft <= 0) return;

    _cheerLeft -= Time().GameDelta();
    const float excitement = Clamp01(Min((CheerSeconds - _cheerLeft) / CheerRise, _cheerLeft / CheerFall));
    for (const auto& spectators : _spectators) spectators->Properties.SetFloat(Excitement, excitement);
}
