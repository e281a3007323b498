#pragma once

#include "engine/ui/graphics/Image.h"
#include "match/input/gamepad/GamepadKey.h"

// Components that show, hide or change something for the device in the player's hands. They look when they are shown,
// and again when the player takes up another gamepad.

namespace UI {

/// Shows the key's picture in the image while a gamepad leads, and hides the image otherwise. Does nothing without an
/// image.
void ShowGamepadKey(engine::Image* image, GamepadKey key);

/// Shows the picture of a gamepad key: <PadKey pad-key="ButtonY"/>.
class ButtonKeyView : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("_image", &ButtonKeyView::_image);
        v("pad-key", &ButtonKeyView::_key);
    }

protected:
    void OnEnable() override { ShowGamepadKey(_image.Get(), _key); }

private:
    engine::Ref<engine::Image> _image;
    GamepadKey _key = GamepadKey::None;
};

/// While a gamepad leads, shows the picture of its key in place of another picture, in the image beside it or in the
/// one that the layout names.
class GamepadSpriteSelector : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("_targetImage", &GamepadSpriteSelector::_targetImage, engine::MayBeAbsent);
        v("general-sprite", &GamepadSpriteSelector::_generalSprite);
        v("pad-key", &GamepadSpriteSelector::_gamepadKey);
    }

protected:
    void OnEnable() override;

private:
    void Refresh() const;

    engine::Ref<engine::Image> _targetImage;
    engine::UiSprite _generalSprite;
    GamepadKey _gamepadKey = GamepadKey::None;
};

/// The page that explains the controls: it leaves out the power shot's trigger on a handheld touch device.
class ControlsView : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("_powerShotTriggerSplitter", &ControlsView::_powerShotTriggerSplitter);
        v("_powerShotTriggerTitle", &ControlsView::_powerShotTriggerTitle);
        v("_powerShotTriggerDescription", &ControlsView::_powerShotTriggerDescription);
    }

protected:
    void OnEnable() override;

private:
    engine::Ref<engine::SceneObject> _powerShotTriggerSplitter, _powerShotTriggerTitle, _powerShotTriggerDescription;
};

}  // namespace UI
