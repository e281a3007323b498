#include "engine/ui/draw/UiMesh.h"

#include <cmath>

namespace engine {
namespace {

/// Half the size of a shape that cuts nothing off.
constexpr float Boundless = 1e5f;

Color32 ColorAt(const Gradient& gradient, float height) {
    return Color32::From(Lerp(gradient.Bottom, gradient.Top, height));
}

UiVertex VertexAt(glm::vec2 point, const UiBrush& brush) {
    const glm::vec2 fraction = (point - brush.Span.Min()) / glm::max(brush.Span.Size(), 1e-3f);
    const glm::vec2 half = brush.Span.Size() / 2.0f;
    const float radius = Min(brush.Radius, Min(half.x, half.y));
    return {
        .Position = point,
        .Uv = brush.Uv.Min() + fraction * brush.Uv.Size(),
        .Color = ColorAt(brush.Colors, fraction.y),
        .RimColor = ColorAt(brush.RimColors, fraction.y),
        .InShape = point - brush.Span.Center(),
        .Shape = brush.IsShape ? glm::vec4(half, radius, brush.RimWidth) : glm::vec4(Boundless, Boundless, 0, 0),
        .Source = {static_cast<float>(brush.Source), brush.ShadowDrop, brush.ShadowDeviation},
    };
}

UiVertex Between(const UiVertex& a, const UiVertex& b, float t) {
    UiVertex vertex = a;
    vertex.Position = glm::mix(a.Position, b.Position, t);
    vertex.Uv = glm::mix(a.Uv, b.Uv, t);
    vertex.Uv2 = glm::mix(a.Uv2, b.Uv2, t);
    vertex.Color = Color32::From(Lerp(Color(a.Color), Color(b.Color), t));
    vertex.RimColor = Color32::From(Lerp(Color(a.RimColor), Color(b.RimColor), t));
    vertex.InShape = glm::mix(a.InShape, b.InShape, t);
    return vertex;
}

}  // namespace

void UiMesh::Clear() {
    Vertices.clear();
    Indices.clear();
}

void UiMesh::AddCorners(const Rect& area, const UiBrush& brush) {
    const glm::vec2 min = area.Min(), max = area.Max();
    for (const glm::vec2& corner : {min, {min.x, max.y}, max, {max.x, min.y}})
        Vertices.push_back(VertexAt(corner, brush));
}

void UiMesh::AddTriangles(std::uint32_t first, std::initializer_list<std::uint32_t> corners) {
    for (const std::uint32_t corner : corners) Indices.push_back(first + corner);
}

void UiMesh::AddQuad(const Rect& area, const UiBrush& brush) {
    if (area.IsEmpty()) return;
    AddTriangles(Vertices.size(), {0, 1, 2, 2, 3, 0});
    AddCorners(area, brush);
}

void UiMesh::AddFrame(const Rect& area, const Rect& hole, const UiBrush& brush) {
    if (hole.IsEmpty()) return AddQuad(area, brush);
    AddTriangles(Vertices.size(), {0, 1, 5, 5, 4, 0, 1, 2, 6, 6, 5, 1, 2, 3, 7, 7, 6, 2, 3, 0, 4, 4, 7, 3});
    AddCorners(area, brush);
    AddCorners(hole, brush);
}

Rect UiMesh::Bounds() const {
    if (Vertices.empty()) return {};
    glm::vec2 min = Vertices.front().Position, max = min;
    for (const UiVertex& vertex : Vertices) {
        min = glm::min(min, vertex.Position);
        max = glm::max(max, vertex.Position);
    }
    return Rect::FromMinMax(min, max);
}

void UiMesh::SpanSecondUv() {
    if (Vertices.empty()) return;

    const Rect bounds = Bounds();
    for (UiVertex& vertex : Vertices) vertex.Uv2 = (vertex.Position - bounds.Min()) / glm::max(bounds.Size(), 1e-3f);
}

void UiMesh::KeepSide(glm::vec2 point, glm::vec2 normal) {
    UiMesh kept;
    for (std::size_t triangle = 0; triangle < Indices.size(); triangle += 3) {
        const std::uint32_t first = kept.Vertices.size();
        for (int corner = 0; corner < 3; ++corner) {
            const UiVertex& from = Vertices[Indices[triangle + corner]];
            const UiVertex& to = Vertices[Indices[triangle + (corner + 1) % 3]];
            const float fromSide = glm::dot(from.Position - point, normal),
                        toSide = glm::dot(to.Position - point, normal);
            if (fromSide > 0) kept.Vertices.push_back(from);
            if ((fromSide > 0) != (toSide > 0))
                kept.Vertices.push_back(Between(from, to, fromSide / (fromSide - toSide)));
        }
        for (std::uint32_t last = 2; first + last < kept.Vertices.size(); ++last)
            kept.AddTriangles(first, {0, last - 1, last});
    }
    *this = std::move(kept);
}

void UiMesh::KeepSector(glm::vec2 center, float amount) {
    const float angle = amount * 2 * Pi;
    const glm::vec2 beforeEnd(-std::cos(angle), std::sin(angle));

    UiMesh leftHalf = *this;
    KeepSide(center, {1, 0});
    if (amount <= 0.5f) return KeepSide(center, beforeEnd);

    leftHalf.KeepSide(center, {-1, 0});
    leftHalf.KeepSide(center, beforeEnd);
    for (const std::uint32_t index : leftHalf.Indices) Indices.push_back(Vertices.size() + index);
    Vertices.insert(Vertices.end(), leftHalf.Vertices.begin(), leftHalf.Vertices.end());
}

}  // namespace engine
