/*
 * Draws numbered dots where pointers touch the screen, from a pool held by one shared instance.
 * SetShown creates or destroys that instance, and while it exists its OnFrame passes held pointers
 * to DisplayIndicator, which other code can also call. A call restarts the countdown of the dot it
 * uses, and a dot hides itself once the calls stop.
 */
#include "devtools/replay/ScreenTouchDisplayer.h"

#include "engine/input/Input.h"
#include "engine/scene/Clock.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/graphics/Text.h"

const engine::LayoutClass<TouchIndicator> touchIndicatorClass{"TouchIndicator"};
const engine::LayoutClass<ScreenTouchDisplayer> screenTouchDisplayerClass{"ScreenTouchDisplayer"};

void TouchIndicator::DisplayTouch(glm::vec2 screen, int pointerId, bool isBaseColor) {
    Object().SetActive(true);
    Rectangle().SetScreenPosition(screen);
    _image->SetColor(isBaseColor ? engine::Color::Red : engine::Color::Blue);
    _label->Set(std::to_string(pointerId));
    _timeLeft = ShownSeconds;
}

void TouchIndicator::OnFrame() {
    _timeLeft -= engine::Time().GameDelta();
    if (_timeLeft <= 0) Object().SetActive(false);
}

void ScreenTouchDisplayer::SetShown(bool isShown) {
    if (isShown == IsShown()) return;

    if (!isShown) engine::Destroy(_instance->Object());
    _instance =
        isShown ? &engine::Template::Load("Developer/TouchDisplay").Instantiate<ScreenTouchDisplayer>() : nullptr;
}

void ScreenTouchDisplayer::DisplayIndicator(glm::vec2 screen, int pointerId, bool isBaseColor) {
    if (!_instance) return;

    auto& pool = _instance->_pool;
    const auto place = static_cast<std::size_t>(std::abs(pointerId));
    // The pool grows by at most one dot per call, and the index is capped to its end. With an
    // empty pool, pointer 2 creates one dot and uses place 0.
    if (pool.size() <= place)
        pool.emplace_back(&_instance->_indicator.Instantiate<TouchIndicator>(&_instance->Object()));
    pool[std::min(place, pool.size() - 1)]->DisplayTouch(screen, pointerId, isBaseColor);
}

void ScreenTouchDisplayer::OnFrame() {
    for (const engine::Pointer& pointer : engine::Input::Pointers()) {
        if (pointer.Button() != 0 || !pointer.State.IsHeld()) continue;

        // Fingers are renumbered from 0, so the first finger shares dot 0 with a pointer that is
        // not a finger.
        const int id = pointer.IsFinger() ? pointer.Id - engine::Pointer::FirstFingerId : 0;
        DisplayIndicator(pointer.Screen, id, /*isBaseColor*/ true);
    }
}
