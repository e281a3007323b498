#pragma once

#include "engine/ui/draw/UiSprite.h"
#include "engine/ui/graphics/Graphic.h"

namespace engine {

/// From where an image that is not full is filled. Round goes clockwise from the top.
enum class FillFrom { Left, Right, Bottom, Top, Round };
ENUM_NAMES(FillFrom, Left, Right, Bottom, Top, Round)

/// Shows an icon or a picture, and nothing while it has neither.
class Image : public Graphic {
public:
    const UiSprite& Sprite() const { return _sprite; }
    void SetSprite(UiSprite sprite);

    /// 0 to 1.
    float FillAmount() const { return _fillAmount; }
    void SetFillAmount(float amount) { Change(_fillAmount, amount > 0 ? Min(amount, 1) : 0); }
    void SetFillFrom(FillFrom from) { Change(_fillFrom, from); }

    /// For a picture; icons always do.
    void SetKeepsAspect(bool keeps) { Change(_keepsAspect, keeps); }
    /// Round an icon, in ink. Canvas units.
    void SetOutline(float width) { Change(_outline, width); }

    float PreferredSize(Axis axis) override { return Along(_sprite.NaturalSize(), axis); }

    template <class V> static void Fields(V& v) {
        Graphic::Fields(v);
        v("sprite", &Image::SetSprite);
        v("fill", &Image::SetFillAmount);
        v("fill-from", &Image::SetFillFrom);
        v("keep-aspect", &Image::SetKeepsAspect);
        v("outline", &Image::SetOutline);
    }

protected:
    void Paint(Painter& painter) override;
    std::shared_ptr<const Texture> Picture() const override { return _sprite.Texture; }

    void PaintSprite(Painter& painter, const UiBrush& shape) const;
    bool FillsRound() const { return _fillFrom == FillFrom::Round; }
    /// The part of `area` that a fill along an axis covers.
    Rect Filled(Rect area) const;
    void CutToFill(Painter& painter) const;

private:
    UiSprite _sprite;
    float _fillAmount = 1, _outline = 0;
    FillFrom _fillFrom = FillFrom::Left;
    bool _keepsAspect = false;
};

/// An image that is given a texture, such as that of a render target, instead of a sprite.
class RawImage : public Image {
public:
    void SetTexture(std::shared_ptr<const Texture> texture) { SetSprite(UiSprite(std::move(texture))); }
};

}  // namespace engine
