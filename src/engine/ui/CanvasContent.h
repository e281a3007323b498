#pragma once

#include <span>
#include <vector>

#include "engine/ui/draw/DrawList.h"

namespace engine {

class Canvas;
class Graphic;
class RectTransform;

/// A graphic with all that the objects above it do to it.
struct PlacedGraphic {
    engine::Graphic* Graphic = nullptr;
    Rect Area;        // in its own space
    Affine ToCanvas;  // from there to the root canvas's pixels
    Color Tint;       // of control states and groups
    int Clip = 0;
    int Order = 0;  // of the overriding canvas that it lies in
    bool TakesPointer = true;
};

/// The graphics of a root canvas in drawing order. Pictures and hit tests both come from this list, so they agree.
class CanvasContent {
public:
    enum class Purpose { Drawing, Hitting };

    /// The list is valid until the hierarchy changes or this is called again.
    std::span<const PlacedGraphic> Collect(const Canvas& root, Purpose purpose);

    const UiClip& ClipOf(const PlacedGraphic& graphic) const { return _clips[graphic.Clip]; }

private:
    void Visit(const RectTransform& rect, PlacedGraphic inherited, bool isMasked);

    Purpose _purpose = Purpose::Drawing;
    bool _needsSorting = false;
    std::vector<PlacedGraphic> _graphics;
    std::vector<UiClip> _clips;
};

}  // namespace engine
