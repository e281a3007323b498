#pragma once

#include "engine/ui/controls/ScrollView.h"
#include "match/input/gamepad/GamepadKey.h"
#include "ui/framework/navigation/IInputProcessor.h"

namespace UI {

/// Lets two held keys scroll a page that has no controls to walk through: the scroll view beside it, or the one that
/// the layout names.
class GamepadScrollViewScroller : public engine::Component, public IInputProcessor {
public:
    bool ProcessInput() override;

    template <class V> static void Fields(V& v) {
        v("_scrollRect", &GamepadScrollViewScroller::_scrollRect, engine::MayBeAbsent);
        v("_generalScrollContent", &GamepadScrollViewScroller::_generalScrollContent, engine::MayBeAbsent);
        v("_gamepadScrollContent", &GamepadScrollViewScroller::_gamepadScrollContent, engine::MayBeAbsent);
        v("up-key", &GamepadScrollViewScroller::_positiveScrollKey);
        v("down-key", &GamepadScrollViewScroller::_negativeScrollKey);
        v("scroll-speed", &GamepadScrollViewScroller::_scrollSpeed);
        v("scroll-layer", &GamepadScrollViewScroller::_inputPriority);
    }

protected:
    void OnEnable() override;

private:
    engine::Ref<engine::ScrollView> _scrollRect;
    engine::Ref<engine::RectTransform> _generalScrollContent, _gamepadScrollContent;
    GamepadKey _positiveScrollKey = GamepadKey::LSUp, _negativeScrollKey = GamepadKey::LSDown;
    float _scrollSpeed = 1;  // whole pages a second
    int _inputPriority = InputLayer::Screens;
};

}  // namespace UI
