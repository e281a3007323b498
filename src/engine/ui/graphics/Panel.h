#pragma once

#include "engine/ui/files/StyleSheet.h"
#include "engine/ui/graphics/Image.h"

namespace engine {

/// A rounded rectangle with a gradient, a rim and a soft shadow: every window, card, button, bar and ring. A sprite
/// lies on it and is cut off by its corners. Filled along an axis it gets shorter and keeps its round ends.
class Panel : public Image {
public:
    /// Canvas units; at most half the shorter side counts.
    void SetRadius(float radius) { Change(_radius, radius); }

    /// The thin light edge, by its opacity at the top.
    void SetEdge(float opacity);
    /// A rim of any width and colour instead, inside the shape.
    void SetRimWidth(float width) { Change(_rimWidth, width); }
    void SetRimColor(Gradient colors) { Change(_rimColors, colors); }

    void SetShadow(PanelShadow shadow);

    float PreferredSize(Axis) override { return 0; }

    template <class V> static void Fields(V& v) {
        Image::Fields(v);
        v("radius", &Panel::SetRadius);
        v("edge", &Panel::SetEdge);
        v("rim", &Panel::SetRimWidth);
        v("rim-color", &Panel::SetRimColor);
        v("shadow", &Panel::SetShadow);
    }

protected:
    void Paint(Painter& painter) override;

private:
    void PaintShadow(Painter& painter, UiBrush shape) const;

    float _radius = 0, _rimWidth = 0;
    Gradient _rimColors = Color::Clear;
    PanelShadow _shadow;
};

}  // namespace engine
