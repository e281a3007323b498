#pragma once

#include <memory>

#include "engine/render/Material.h"
#include "engine/ui/graphics/Graphic.h"
#include "ui/framework/masks/RectBorder.h"

/// Turns the panel beside it into a veil with a clear shape, to draw the eye there. Points are in the mask's own units,
/// from its lower left corner; its pivot must be its centre. With gray="true" the veil is grey instead of dark.
class BlackoutBasic : public engine::UiComponent, public engine::MeshModifier, public engine::MaterialModifier {
public:
    BlackoutBasic() { SetGray(false); }

    const engine::Material& BlackoutMaterial() const { return *_material; }
    void SetGray(bool isGray);

    /// These two assume that the mask covers the screen.
    glm::vec2 WorldToRectPoint(glm::vec3 point) const;
    glm::vec2 ScreenToRectPoint(glm::vec2 point) const;

    int Order() const override { return engine::order::Projections; }
    void Arrange(engine::Axis axis) override;
    void ModifyMesh(engine::UiMesh& mesh) override;
    std::shared_ptr<const engine::Material> ModifyMaterial(std::shared_ptr<const engine::Material>) override {
        return _material;
    }

    template <class V> static void Fields(V& v) { v("gray", &BlackoutBasic::SetGray); }

protected:
    struct CircleNames {
        const char *CenterX, *CenterY, *Radius;
    };

    void SetCircle(const CircleNames& names, glm::vec2 center, float radius);
    void SetRect(float left, float right, float top, float bottom);
    void SetVerticalBand(float top, float bottom);

    std::shared_ptr<engine::Material> _material = std::make_shared<engine::Material>("Interface/Blackout");
};

class BlackoutCircle : public BlackoutBasic {
public:
    glm::vec2 Center;
    float Radius = 0;

    void UpdateForCircle(float x, float y, float radius);
    /// The clear circle encloses the target, which must have the same parent as the mask.
    void SetForTarget(const engine::RectTransform& target);

private:
    void OnLateFrame() override { SetCircle({"_CenterX", "_CenterY", "_Radius"}, Center, Radius); }
};

class BlackoutRect : public BlackoutBasic {
public:
    void UpdateRect(float left, float right, float top, float bottom) { SetRect(left, right, top, bottom); }
    /// Keeps the clear rectangle on the target from now on.
    void UpdateRect(engine::RectTransform& target) { _target = &target; }

private:
    void OnLateFrame() override;

    engine::Ref<engine::RectTransform> _target;
};

/// A veil with a clear rectangle and two clear circles.
class BlackoutMixed : public BlackoutBasic {
public:
    void UpdateRect(float left, float right, float top, float bottom) { SetRect(left, right, top, bottom); }
    void UpdateCircle1(float x, float y, float radius) {
        SetCircle({"_Center1X", "_Center1Y", "_Radius1"}, {x, y}, radius);
    }
    void UpdateCircle2(float x, float y, float radius) {
        SetCircle({"_Center2X", "_Center2Y", "_Radius2"}, {x, y}, radius);
    }
};

/// A veil whose clear shape is a rectangle of the court, as the main camera sees it now.
class BlackoutTrapezium : public BlackoutBasic {
public:
    void UpdateForArea(const Area& area, RectBorder margin) { UpdateForPoints(margin, CornersOf(area)); }
    void UpdateForAreas(const Area& first, const Area& second, RectBorder margin);
    void UpdateForPoints(RectBorder margin, std::span<const glm::vec3> points);

    /// A, B and C of the line A x + B y + C = 0 through both points.
    static glm::vec3 GetLine(glm::vec2 a, glm::vec2 b);
};
