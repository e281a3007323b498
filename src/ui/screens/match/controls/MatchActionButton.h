#pragma once

#include "engine/ui/RectTransform.h"
#include "engine/ui/UiComponent.h"

/// One of the two round buttons at the lower right of the match screen. The player may exchange their places.
class MatchActionButton : public engine::UiComponent {
public:
    /// Raised after every press, whatever that has changed. Lessons wait for it.
    engine::Event<> OnClick;

    /// Puts the button into one of the two places. The picture of its gamepad key stands on the side that faces away
    /// from the other place.
    void PlaceIn(engine::RectTransform& slot, bool isRightSlot);

    template <class V> static void Fields(V& v) { v("_keyIcon", &MatchActionButton::_keyIcon, engine::MayBeAbsent); }

private:
    engine::Ref<engine::RectTransform> _keyIcon;
};
