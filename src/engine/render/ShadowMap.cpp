#include "engine/render/ShadowMap.h"

#include <glm/ext/matrix_transform.hpp>

#include "engine/base/Exception.h"

namespace engine {
namespace {

constexpr int MaxCascades = 4;
constexpr float HalfDepth = 50;    // metres along the rays, to either side of the world's origin
constexpr float MarginTexels = 6;  // soft edges must not read the next tile
constexpr float SmallestWindow = 2;
constexpr float LowestSun = 0.1f;  // how much the rays fall at least, of their length
constexpr float SoftEdgeTexels = 3;

/// Where each part of the shadow map ends, as shares of the shadow distance. The first parts are short, because near
/// objects need the finest shadows.
glm::vec4 CascadeEnds(int tiles) {
    if (tiles == 4) return {0.08f, 0.2f, 0.34f, 1};
    return {tiles == 2 ? 0.24f : 1, 1, 1, 1};
}

/// x and y in metres across the rays, z along them from -1 to 1.
glm::mat4 SunSpace(glm::vec3 toSun) {
    const glm::mat4 turn = glm::mat4_cast(glm::conjugate(LookRotation(-toSun)));
    return glm::scale(glm::mat4(1), {1, 1, 1 / HalfDepth}) * turn;
}

/// Around a caster and its shadow on level ground.
Bounds WithShadow(Bounds caster, glm::vec3 toSun) {
    const glm::vec3 fall = -toSun * (Max(caster.Max.y, 0) / Max(toSun.y, LowestSun));
    const glm::vec3 aside{fall.x, 0, fall.z};
    caster.Encapsulate({caster.Min + aside, caster.Max + aside});
    caster.Min.y = Min(caster.Min.y, 0);
    return caster;
}

}  // namespace

void ShadowMap::Draw(Graphics& device, std::span<const Caster> casters, const glm::mat4& view, glm::vec3 toSun,
                     const ShadowSettings& settings) {
    const int tiles = settings.Cascades >= MaxCascades ? MaxCascades : settings.Cascades >= 2 ? 2 : 1;
    const glm::ivec2 grid{tiles > 1 ? 2 : 1, tiles > 2 ? 2 : 1};
    const int texels = static_cast<int>(settings.Resolution) / grid.x;
    const RenderTargetFormat format{.Size = grid * texels, .DepthBits = 16, .Color = std::nullopt};
    _map.reset();  // the same one comes back, unless the format is new
    _map.emplace(format);
    device.SetTarget(&**_map);
    device.Clear(std::nullopt);

    const glm::mat4 sunSpace = SunSpace(toSun);
    const glm::vec4 ends = CascadeEnds(tiles) * settings.Distance;
    glm::mat4 windows(0);
    float texelSize = 0;
    _boxes.clear();
    for (int tile = 0; tile < tiles; ++tile) {
        _inTile.clear();
        Bounds all;
        for (const Caster& caster : casters) {
            const Bounds box = WithShadow(caster.Bounds, toSun);
            const Bounds seen = box.Transformed(view);
            if (seen.Min.z > ends[tile] || seen.Max.z < (tile > 0 ? ends[tile - 1] : 0)) continue;
            _boxes.push_back(box);

            const Bounds inSunSpace = caster.Bounds.Transformed(sunSpace);
            if (_inTile.empty()) all = inSunSpace;
            all.Encapsulate(inSunSpace);
            _inTile.push_back(caster.Renderer);
        }
        const Window window = WindowAround(all, texels, settings.Fit);
        device.SetViewport({tile % 2 * texels, tile / 2 * texels, texels, texels});
        DrawTile(device, sunSpace, window);
        windows[tile] = {window.Center, 1 / window.Size, window.Size / static_cast<float>(texels)};
        texelSize = Max(texelSize, windows[tile].w);
    }
    const glm::vec3 softEdge(SoftEdgeTexels * texelSize / Max(toSun.y, LowestSun));
    for (Bounds& box : _boxes) box = {box.Min - softEdge, box.Max + softEdge};

    device.Globals.SetTexture("_ShadowMap", (*_map)->Texture());
    device.Globals.SetMatrix("_SunSpace", sunSpace);
    device.Globals.SetMatrix("_CascadeWindows", windows);
    device.Globals.SetVector("_CascadeEnds", ends);
    device.Globals.SetVector("_CascadeTile", {1.0f / glm::vec2(grid), 0, 0});
}

ShadowMap::Window ShadowMap::WindowAround(const Bounds& inSunSpace, int texels, ShadowFit fit) {
    const auto count = static_cast<float>(texels);
    const float needed = Max(inSunSpace.Size().x, inSunSpace.Size().y) * count / (count - 2 * MarginTexels);
    Window window{inSunSpace.Center(), Max(needed, SmallestWindow)};
    if (fit == ShadowFit::Close) return window;

    window.Size = std::exp2(std::ceil(std::log2(window.Size)));
    const float texel = window.Size / count;
    window.Center = glm::round(window.Center / texel) * texel;
    return window;
}

void ShadowMap::DrawTile(Graphics& device, const glm::mat4& sunSpace, const Window& window) {
    const float scale = 2 / window.Size;
    const glm::mat4 crop = glm::translate(glm::scale(glm::mat4(1), {scale, scale, 1}), {-window.Center, 0});
    device.Globals.SetMatrix("_ViewProjection", crop * sunSpace);
    for (Renderer* caster : _inTile) Guarded([&] { caster->Draw({.Device = device, .Replacement = &_depthOnly}); });
}

}  // namespace engine
