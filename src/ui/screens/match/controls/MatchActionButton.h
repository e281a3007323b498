#pragma once

#include "engine/ui/RectTransform.h"
#include "engine/ui/UiComponent.h"

/// One of the two round buttons at the lower right of the match screen. The player may swap their slots.
class MatchActionButton : public engine::UiComponent {
public:
    /// After every press, whatever it has brought about. Lessons wait for it.
    engine::Event<> OnClick;

    /// The picture of its gamepad key goes to the side that faces away from the other slot.
    void PlaceIn(engine::RectTransform& slot, bool isRightSlot);

    template <class V> static void Fields(V& v) { v("_keyIcon", &MatchActionButton::_keyIcon, engine::MayBeAbsent); }

private:
    engine::Ref<engine::RectTransform> _keyIcon;
};
