#pragma once

#include <array>
#include <optional>

#include "engine/render/Material.h"
#include "engine/render/effects/ImageEffect.h"
#include "engine/scene/SceneObject.h"
#include "ui/framework/masks/RectBorder.h"

/// Greys the scene during a lesson: all of it, or all but a circle, a rectangle or a part of the court. It
/// stands beside the main camera, and is disabled until a lesson wants it.
class GrayscalePostEffect : public engine::ImageEffect {
public:
    enum class GrayscalePostEffectType { TypeFill, TypeCircle, TypeRect, TypeTrapezium };

    /// The effect on the camera of the loaded location; none without a camera.
    static GrayscalePostEffect* OfMainCamera();

    GrayscalePostEffectType type = GrayscalePostEffectType::TypeCircle;

    // Shares of the screen's size; the radius is a share of its width.
    float centerX = 0.5f, centerY = 0.5f;
    float width = 0, height = 0;
    float radius = 0.1f;
    float threshold = 0.01f;  // the width of the soft edge

    /// The corners of the clear part of the court, in the world: near left, far left, far right, near right.
    std::array<glm::vec3, 4> area{};

    void SetTrapeziumArea(const Area& courtArea) { SetTrapeziumArea(CornersOf(courtArea)); }
    void SetTrapeziumArea(std::span<const glm::vec3> points, RectBorder margin = {}) { area = margin.Around(points); }

    /// The material through which this frame's picture is copied, with the values that the fields have now.
    const engine::Material& PreparedMaterial();

    engine::ImageStep PlaceInChain() const override { return engine::ImageStep::Greyscale; }
    void Apply(const engine::ImageFrame& frame) override;

private:
    void UpdateTrapezium(engine::Material& material) const;

    std::array<std::optional<engine::Material>, 4> _materials;  // one for each type
};

/// Greys the whole scene for as long as it is enabled.
class Grayscaler : public engine::Component {
protected:
    void OnEnable() override;
    void OnDisable() override;
};
