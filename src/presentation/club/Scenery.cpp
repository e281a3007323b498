#include "presentation/club/Scenery.h"

#include "core/session/Grid.h"
#include "engine/base/Format.h"
#include "engine/render/Camera.h"
#include "engine/render/Daylight.h"
#include "engine/render/Quality.h"
#include "engine/render/Texture.h"
#include "engine/render/files/Gltf.h"
#include "engine/render/files/PictureFile.h"
#include "engine/render/renderers/BlobShadow.h"
#include "engine/render/renderers/MeshRenderer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "presentation/club/ClubBuilding.h"
#include "presentation/club/LeagueBoard.h"
#include "presentation/scenery/SceneryScripts.h"
#include "presentation/scenery/SkyboxSwitcher.h"
#include "presentation/scenery/SkylineController.h"

using namespace engine;

namespace {

constexpr float CheerRise = 0.2f, CheerFall = 0.7f;  // seconds
constexpr float GazeSpeed = 6;                       // shares of the remaining way a second
constexpr float FogStart = 55, FogDensity = 1 / 430.0f;

/// Stands, walls and paving throw light too; without it faces go dull and white clothes mauve in the shade.
const glm::vec3 Fill{0.11f, 0.11f, 0.07f};

const PropertyId Excitement = "_Excitement";
const PropertyId BallPlace = "_Ball";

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

bool WantsHalfTextures() {
    return Quality::Current().SceneryDetail() == TextureDetail::Half;
}

/// The pictures of a file as textures, each once. Workers unpack them while the rest of the scene is built.
class TextureMaker {
public:
    TextureMaker(const Gltf& file, PictureFile::Scale scale)
        : _file(file), _scale(scale), _textures(file.Images.size()) {}

    void Supply(Material& material, const GltfMaterial& source) {
        const GltfExtras& extras = source.Extras;
        if (source.Image >= 0) {
            const int mipLevels = ToInt(extras.Number("mipLevels", Sampling::AllMipLevels));
            material.SetTexture(
                Material::MainTexture,
                TextureOf(source.Image, {.Wrap = source.Wrap, .MipLevels = mipLevels, .IsScenery = true}));
        }
        if (const int sunMask = ToInt(extras.Number("sunMask", -1)); sunMask >= 0) {
            material.SetTexture("_SunMask", TextureOf(sunMask, {}));
            material.SetVector("_Area", extras.Vector("area"));
        }
    }

private:
    std::shared_ptr<Texture> TextureOf(std::size_t image, Sampling sampling) {
        std::shared_ptr<Texture>& texture = _textures.at(image);
        if (texture) return texture;

        const auto picture = PictureFile::Open(_file.Images[image].File, _scale);
        if (!picture) throw Exception("A picture of the location is broken.");
        // The gaps between the parts of an atlas allow only so many halvings.
        if (picture->IsHalved() && sampling.MipLevels > 0) --sampling.MipLevels;
        return texture = std::make_shared<Texture>(picture, sampling);
    }

    const Gltf& _file;
    PictureFile::Scale _scale;
    std::vector<std::shared_ptr<Texture>> _textures;
};

}  // namespace

Scenery& Scenery::Build(SceneObject& object, std::string_view name) {
    // Not kept among the resources: a journey through all locations would fill the memory.
    const auto path = Resources::Find(Format("locations/{0}", name), ".glb");
    if (!path) throw Exception(Format("There is no location '{0}'.", name));
    const auto file = std::make_shared<const Gltf>(Gltf::Parse(Files::Read(*path)));

    Scenery& scenery = object.Add<Scenery>();
    scenery._file = file;
    for (const GltfMaterial& source : file->Materials) {
        scenery._materials.push_back(std::make_shared<Material>(source.Extras.Text("shader")));
    }
    scenery.LoadTextures();

    object.Add<Daylight>().Light = LightingOf(file->Extras);
    for (const GltfNode& node : file->Nodes) {
        if (node.Parent < 0) scenery.AddNode(object, node);
    }
    if (engine::SceneObject* sky = object.FindChild("sky")) sky->Add<SkyboxSwitcher>();
    SkylineController::AddTo(object);
    return scenery;
}

void Scenery::AddNode(SceneObject& parent, const GltfNode& node) {
    SceneObject& object = parent.CreateChild(node.Name);
    object.Transform().SetLocal({node.Position, node.Rotation});
    if (node.Name == EnvironmentObject::SilhouetteName) object.Layer = layer::Hidden;
    if (node.Mesh >= 0) {
        const GltfMesh& mesh = _file->Meshes.at(node.Mesh);
        const auto& material = _materials.at(mesh.Materials.front());
        Renderer& renderer = MeshRenderer::AddTo(object, mesh.Mesh, material);
        if (material->ShaderName() == "Scenery/Crowd") _spectators.emplace_back(&renderer);
        if (const float shadow = node.Extras.Number("shadow"); shadow > 0) {
            renderer.CastsShadows = true;
            object.CreateChild("Shadow").Add<BlobShadow>().Radius = shadow;
        }
    }
    for (const int child : node.Children) AddNode(object, _file->Nodes.at(child));

    const glm::vec3 size = node.Extras.Vector("size");
    if (node.Name == LeagueBoard::NodeName) EnvironmentObject::AddTo<LeagueBoard>(object, size);
    if (node.Name == ClubBuilding::NodeName) EnvironmentObject::AddTo<ClubBuilding>(object, size);
    SceneryScripts::AddTo(object, node.Extras);
    if (node.Extras.Number("hidden") != 0) object.SetActive(false);
}

void Scenery::Cheer(float seconds) {
    _cheerLeft = seconds;
}

void Scenery::LoadTextures() {
    _hasHalfTextures = WantsHalfTextures();
    TextureMaker maker(*_file, _hasHalfTextures ? PictureFile::Scale::Half : PictureFile::Scale::Full);
    for (std::size_t i = 0; i < _materials.size(); ++i) maker.Supply(*_materials[i], _file->Materials[i]);
}

void Scenery::OnFrame() {
    if (_hasHalfTextures != WantsHalfTextures()) LoadTextures();

    const ::Ball* ball = Grid::BM ? Grid::BM->BallComponent() : nullptr;
    if (ball) _gaze = Lerp(_gaze, ball->Transform().ShownPosition(), GazeSpeed * Time().GameDelta());
    _cheerLeft -= Time().GameDelta();
    _excitement = _cheerLeft > 0 ? MoveTowards(_excitement, 1, Time().GameDelta() / CheerRise)
                                 : MoveTowards(_excitement, 0, Time().GameDelta() / CheerFall);
    for (const auto& spectators : _spectators) {
        spectators->Properties.SetVector(BallPlace, {_gaze, 0});
        spectators->Properties.SetFloat(Excitement, _excitement);
    }
}
