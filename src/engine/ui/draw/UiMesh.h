#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/Rect.h"
#include "engine/text/Gradient.h"

namespace engine {

/// What the interface's shader multiplies a vertex's colour with. The numbers are the shader's.
enum class UiSource { Plain = 0, Atlas = 1, Picture = 2, PremultipliedPicture = 3, Shadow = 4 };

/// The inputs of assets/shaders/Include/Interface.glsl, in their order. Lengths are pixels.
struct UiVertex {
    glm::vec2 Position;
    glm::vec2 Uv;
    glm::vec2 Uv2;  // free for mesh modifiers and their shaders
    Color32 Color;
    Color32 RimColor;
    Color32 Tint;       // written when the mesh is drawn
    glm::vec2 InShape;  // from the centre of the rounded rectangle
    glm::vec4 Shape;    // half width, half height, corner radius, width of the rim
    glm::vec3 Source;   // a UiSource; for a shadow also how far it drops and how soft it is
};

/// How a piece of a mesh is filled. All of it is stretched over Span and goes on beyond it.
struct UiBrush {
    Rect Span;
    Gradient Colors;

    bool IsShape = false;  // only the rounded rectangle of Span is drawn
    float Radius = 0;
    float RimWidth = 0;  // inside the shape
    Gradient RimColors = Color::Clear;

    UiSource Source = UiSource::Plain;
    Rect Uv;  // pixels of the atlas, or 0..1 of the picture
    float ShadowDrop = 0, ShadowDeviation = 0;
};

/// The triangles of one graphic, in pixels from its lower left corner.
class UiMesh {
public:
    std::vector<UiVertex> Vertices;
    std::vector<std::uint32_t> Indices;

    void Clear();
    void AddQuad(const Rect& area, const UiBrush& brush);
    /// Leaves out what lies in `hole`: rings and shadows are mostly hole, and every pixel costs.
    void AddFrame(const Rect& area, const Rect& hole, const UiBrush& brush);

    Rect Bounds() const;
    /// Lets the second texture coordinates run from 0 to 1 over the bounds.
    void SpanSecondUv();

    /// Keeps what lies on the side of the line through `point` that `normal` points to.
    void KeepSide(glm::vec2 point, glm::vec2 normal);
    /// Keeps this part (0..1) of a turn round `center`, clockwise from the top.
    void KeepSector(glm::vec2 center, float amount);

private:
    void AddCorners(const Rect& area, const UiBrush& brush);
    void AddTriangles(std::uint32_t first, std::initializer_list<std::uint32_t> corners);
};

}  // namespace engine
