#include "engine/ui/graphics/Panel.h"

#include "engine/ui/draw/Painter.h"

namespace engine {
namespace {

constexpr float EdgeWidth = 1, EdgeOpacityAtBottom = 0.2f;

/// Standard deviations beyond which a shadow is too faint to draw.
constexpr float ShadowReach = 2.4f;

/// The rectangle inside the shape that comes no nearer than `depth` to its edge.
Rect Core(const UiBrush& shape, float depth) {
    constexpr float cornerCut = 0.3f;  // a little more than 1 - sqrt(1/2)
    const float radius = Min(shape.Radius, Min(shape.Span.Width, shape.Span.Height) / 2);
    return shape.Span.Expanded(-depth - radius * cornerCut - 1);
}

}  // namespace

void Panel::SetEdge(float opacity) {
    SetRimWidth(EdgeWidth);
    SetRimColor({Color::White.WithAlpha(opacity), Color::White.WithAlpha(opacity * EdgeOpacityAtBottom)});
}

void Panel::SetShadow(PanelShadow shadow) {
    _shadow = shadow;
    SetVerticesDirty();
}

void Panel::Paint(Painter& painter) {
    UiBrush shape{.Span = Filled(painter.Area),
                  .Colors = Colors(),
                  .IsShape = true,
                  .Radius = _radius * painter.PixelsPerUnit,
                  .RimWidth = _rimWidth * painter.PixelsPerUnit,
                  .RimColors = _rimColors};
    if (shape.Span.IsEmpty()) return;

    // So little of a round bar is cut out of its end: a shape of its own would stand out beside the end's curve.
    const bool isEndOfBar = shape.Span.Width < Min(shape.Span.Height, 2 * shape.Radius) && FillAmount() < 1;
    if (isEndOfBar) shape.Span = painter.Area;

    PaintShadow(painter, shape);
    // Half a pixel all round leaves room for the soft edge of a panel that lies between pixels.
    const Rect area = shape.Span.Expanded(0.5f);
    if (Colors().Top.a > 0 || Colors().Bottom.a > 0) {
        painter.Mesh.AddQuad(area, shape);
    } else if (_rimWidth > 0 && _rimColors.Top.a > 0) {
        painter.Mesh.AddFrame(area, Core(shape, shape.RimWidth), shape);
    }

    shape.Colors = Color::White;
    shape.RimWidth = 0;
    PaintSprite(painter, shape);
    if (FillsRound() || isEndOfBar) CutToFill(painter);
}

void Panel::PaintShadow(Painter& painter, UiBrush shape) const {
    if (_shadow.Shade.a == 0) return;

    shape.Source = UiSource::Shadow;
    shape.Colors = _shadow.Shade;
    shape.ShadowDrop = _shadow.Down * painter.PixelsPerUnit;
    shape.ShadowDeviation = _shadow.Blur / 2 * painter.PixelsPerUnit;
    Rect area = shape.Span.Expanded(shape.ShadowDeviation * ShadowReach);
    area.Y -= shape.ShadowDrop;
    painter.Mesh.AddFrame(area.Union(shape.Span), Core(shape, 0), shape);
}

}  // namespace engine
