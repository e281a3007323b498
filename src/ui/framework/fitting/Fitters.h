#pragma once

#include "engine/ui/files/LayoutValues.h"
#include "engine/ui/graphics/Image.h"

// Components that size their rectangle from something else.

namespace UI {

/// Covers exactly the screen's safe area. Where that area is lower than the least height, the content is laid out at
/// that height and scaled down.
class SafeCanvasScaler : public engine::UiComponent {
public:
    int Order() const override { return engine::order::Scrolling; }

    template <class V> static void Fields(V& v) { v("least-height", &SafeCanvasScaler::_minHeight); }

protected:
    void OnEnable() override;

private:
    void OnLateFrame() override;

    float _minHeight = 450;
};

/// Follows the size of another rectangle, such as a child's: class="ChildFitter" target="#Text" horizontal-fit="Fit".
class ChildFitter : public engine::UiComponent {
public:
    enum class FitMode { Unconstrained, Fit };
    friend ENUM_NAMES(FitMode, Unconstrained, Fit);

    engine::Ref<engine::RectTransform> Target;
    /// How much larger than the target this rectangle is, on each side.
    engine::Insets Margin;
    FitMode HorizontalFit = FitMode::Unconstrained, VerticalFit = FitMode::Unconstrained;

    template <class V> static void Fields(V& v) {
        v("target", &ChildFitter::Target);
        v("margin", &ChildFitter::Margin);
        v("horizontal-fit", &ChildFitter::HorizontalFit);
        v("vertical-fit", &ChildFitter::VerticalFit);
    }

private:
    void OnLateFrame() override;
};

/// Keeps its size, and is scaled until it just fits into its parent.
class FitParent : public engine::UiComponent {
protected:
    void OnEnable() override;

private:
    void OnFrame() override;
};

}  // namespace UI

/// Gives its rectangle the shape of the sprite that the image beside it shows. A picture that only has to fit into its
/// place needs no more than keep-aspect="true".
class ImageAspectRatioFitter : public engine::UiComponent {
public:
    enum class AspectMode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent };
    friend ENUM_NAMES(AspectMode, None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent);

    /// The sprite's width divided by its height; -1 without a sprite.
    float AspectRatio() const;
    void UpdateRect();

    template <class V> static void Fields(V& v) { v("aspect-mode", &ImageAspectRatioFitter::_aspectMode); }

protected:
    void OnEnable() override;

private:
    void OnLateFrame() override { UpdateRect(); }

    AspectMode _aspectMode = AspectMode::None;
};
