#pragma once

#include "engine/ui/graphics/Image.h"

/// For developers' menus: marks the image that was clicked last, out of several, with another sprite.
class HighlightController : public engine::Component {
public:
    engine::UiSprite Highlight;

    void OnButtonClick(engine::Image& current) {
        Restore();
        _previousImage = &current;
        _previousSprite = current.Sprite();
        current.SetSprite(Highlight);
    }

protected:
    void OnEnable() override { Restore(); }

private:
    void Restore() const {
        if (_previousImage) _previousImage->SetSprite(_previousSprite);
    }

    engine::Ref<engine::Image> _previousImage;
    engine::UiSprite _previousSprite;
};
