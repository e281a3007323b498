#include "ui/framework/masks/Blackouts.h"

#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/ui/files/LayoutClass.h"

namespace {

constexpr engine::Color DarkVeil{0.055f, 0.11f, 0.243f, 0.62f}, GrayVeil{0.4f, 0.4f, 0.4f, 0.75f};

const engine::LayoutClass<BlackoutCircle> blackoutCircleClass{"BlackoutCircle"};
const engine::LayoutClass<BlackoutRect> blackoutRectClass{"BlackoutRect"};
const engine::LayoutClass<BlackoutMixed> blackoutMixedClass{"BlackoutMixed"};
const engine::LayoutClass<BlackoutTrapezium> blackoutTrapeziumClass{"BlackoutTrapezium"};

/// A veil with the same clear shape that is grey instead of dark.
template <class Blackout> class Grayout : public Blackout {
public:
    Grayout() { this->SetGray(true); }
};
const engine::LayoutClass<Grayout<BlackoutCircle>> grayoutCircleClass{"GrayoutCircle"};
const engine::LayoutClass<Grayout<BlackoutRect>> grayoutRectClass{"GrayoutRect"};
const engine::LayoutClass<Grayout<BlackoutMixed>> grayoutMixedClass{"GrayoutMixed"};
const engine::LayoutClass<Grayout<BlackoutTrapezium>> grayoutTrapeziumClass{"GrayoutTrapezium"};

constexpr const char *LeftLine[] = {"_LeftA", "_LeftB", "_LeftC"}, *RightLine[] = {"_RightA", "_RightB", "_RightC"};

void SetLine(engine::Material& material, const char* const (&names)[3], glm::vec3 line) {
    for (int i = 0; i < 3; ++i) material.SetFloat(names[i], line[i]);
}

}  // namespace

void BlackoutBasic::SetGray(bool isGray) {
    _material->SetColor("_Veil", isGray ? GrayVeil : DarkVeil);
}

glm::vec2 BlackoutBasic::WorldToRectPoint(glm::vec3 point) const {
    return glm::vec2(engine::Ref(engine::Camera::Main())->WorldToViewport(point)) * Rectangle().Size();
}

glm::vec2 BlackoutBasic::ScreenToRectPoint(glm::vec2 point) const {
    return point / glm::vec2(engine::Screen::Size()) * Rectangle().Size();
}

void BlackoutBasic::Arrange(engine::Axis axis) {
    _material->SetFloat(axis == engine::Axis::X ? "_Width" : "_Height", Along(Rectangle().Size(), axis));
}

void BlackoutBasic::ModifyMesh(engine::UiMesh& mesh) {
    mesh.SpanSecondUv();
}

void BlackoutBasic::SetCircle(const CircleNames& names, glm::vec2 center, float radius) {
    _material->SetFloat(names.CenterX, center.x);
    _material->SetFloat(names.CenterY, Rectangle().Size().y - center.y);
    _material->SetFloat(names.Radius, radius);
}

void BlackoutBasic::SetRect(float left, float right, float top, float bottom) {
    _material->SetFloat("_Left", left);
    _material->SetFloat("_Right", right);
    SetVerticalBand(top, bottom);
}

void BlackoutBasic::SetVerticalBand(float top, float bottom) {
    _material->SetFloat("_Top", Rectangle().Size().y - top);
    _material->SetFloat("_Bottom", Rectangle().Size().y - bottom);
}

void BlackoutCircle::UpdateForCircle(float x, float y, float radius) {
    Center = {x, y};
    Radius = radius;
}

void BlackoutCircle::SetForTarget(const engine::RectTransform& target) {
    Center = target.LocalPosition() + Rectangle().Size() / 2.0f;
    Radius = target.Size().x / 2;
}

void BlackoutRect::OnLateFrame() {
    if (!_target) return;

    const engine::Rect bounds = _target->BoundsIn(Rectangle());
    const glm::vec2 low = bounds.Min() + Rectangle().Size() / 2.0f, high = low + bounds.Size();
    SetRect(low.x, high.x, low.y, high.y);
}

void BlackoutTrapezium::UpdateForAreas(const Area& first, const Area& second, RectBorder margin) {
    std::vector<glm::vec3> points = CornersOf(first);
    for (const glm::vec3& corner : CornersOf(second)) points.push_back(corner);
    UpdateForPoints(margin, points);
}

void BlackoutTrapezium::UpdateForPoints(RectBorder margin, std::span<const glm::vec3> points) {
    const auto [nearLeft, farLeft, farRight, nearRight] = margin.Around(points);
    SetLine(*_material, LeftLine, GetLine(WorldToRectPoint(nearLeft), WorldToRectPoint(farLeft)));
    SetLine(*_material, RightLine, GetLine(WorldToRectPoint(nearRight), WorldToRectPoint(farRight)));
    SetVerticalBand(WorldToRectPoint(nearLeft).y, WorldToRectPoint(farLeft).y);
}

glm::vec3 BlackoutTrapezium::GetLine(glm::vec2 a, glm::vec2 b) {
    return {b.y - a.y, a.x - b.x, (a.y - b.y) * a.x + (b.x - a.x) * a.y};
}
