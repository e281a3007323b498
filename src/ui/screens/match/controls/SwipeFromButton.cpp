#include "ui/screens/match/controls/SwipeFromButton.h"

#include "engine/ui/RectTransform.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gestures/Court.h"

namespace {
const engine::LayoutClass<SwipeFromButton> swipeFromButtonClass{"SwipeFromButton"};
}

void SwipeFromButton::OnDrag(const engine::PointerEvent& pointer) {
    Court* court = Court::Instance;
    if (!court || !court->IsActiveAndEnabled()) return;

    if (!_isSwipe && !Rectangle().ScreenRect().Contains(pointer.Screen)) {
        _isSwipe = true;
        court->TakeOver(pointer);
    }
    if (_isSwipe) court->OnDrag(pointer);
}

void SwipeFromButton::OnDragEnd(const engine::PointerEvent& pointer) {
    if (std::exchange(_isSwipe, false) && Court::Instance) Court::Instance->OnPointerUp(pointer);
}
