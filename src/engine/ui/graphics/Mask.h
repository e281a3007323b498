#pragma once

#include "engine/ui/UiComponent.h"
#include "engine/ui/draw/DrawList.h"
#include "engine/ui/draw/UiSprite.h"
#include "engine/ui/files/LayoutValues.h"

namespace engine {

/// What is below it is drawn and hit only inside its rectangle.
class Mask : public UiComponent {
public:
    /// Room outside the rectangle, for the rings of controls at its edge.
    Insets Margin;
    /// How far in from each edge things fade out.
    Insets Fade;
    /// An icon: only what it covers is drawn.
    UiSprite Shape;

    UiClip Narrow(const UiClip& outer, const Rect& area, const Affine& toCanvas) const;

    template <class V> static void Fields(V& v) {
        v("margin", &Mask::Margin);
        v("fade", &Mask::Fade);
        v("shape", &Mask::Shape);
    }
};

}  // namespace engine
