#pragma once

#include <optional>
#include <vector>

#include "engine/base/Event.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/ShadowMap.h"

namespace engine {

class Camera;

/// Turns cameras and renderers into calls of the graphics device: shadows, then what is opaque, the sky, the markers on
/// the ground, what is transparent, and last the camera's image effects. It leaves the screen as the target, for the
/// interface.
class Picture {
public:
    /// From now on every frame is drawn. A program without a window never calls it.
    static void Start();
    static bool IsStarted();

    /// One camera, now. The device's target is afterwards what it was before.
    void Render(Camera& camera, const Material* replacement);

    /// The parts of the picture in the making in which somebody's shadow may fall, on a device that draws shadows.
    std::span<const PixelRect> ShadowAreas() const { return _shadowAreas; }

private:
    struct Visible {
        engine::Renderer* Renderer;
        RenderQueue Queue;
        float Rank;  // within the queue
        int Sequence;
    };

    void DrawFrame();
    void Gather(const Camera& camera);
    void SetGlobals(const Camera& camera);
    void DrawSceneInto(RenderTarget* target, const Camera& camera, const RenderPass& pass);
    void DrawScene(const Camera& camera, const RenderPass& pass);

    /// Where a picture for the screen is drawn first; none when it goes there directly.
    RenderTarget* MultisampledTarget();

    Connection _everyFrame;
    std::vector<Visible> _visible;
    std::vector<ShadowMap::Caster> _casters;
    ShadowMap _shadows;
    std::vector<PixelRect> _shadowAreas;
    std::optional<RenderTarget> _multisampled;
};

}  // namespace engine
