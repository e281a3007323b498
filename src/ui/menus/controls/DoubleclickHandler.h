#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/events/Handlers.h"

/// Tells a single click on its object from a double click. The single click is known only when no second one has
/// followed in time.
class DoubleclickHandler : public engine::Component, public engine::PressHandler {
public:
    /// The most time between the presses of a double click, in real seconds.
    static constexpr double DOUBLE_CLICK_TIME = 0.5;

    engine::Event<> OnClick;
    /// Raised at the second press.
    engine::Event<> OnDoubleClick;

    void OnPointerDown(const engine::PointerEvent&) override;
    void OnPointerUp(const engine::PointerEvent&) override { _up = true; }

    template <class V> static void Fields(V& v) {
        v("single-click", &DoubleclickHandler::OnClick);
        v("double-click", &DoubleclickHandler::OnDoubleClick);
    }

protected:
    void OnEnable() override;

private:
    void OnFrame() override;

    double _lastClickRealTime = 0;
    int _clickCount = 0;
    bool _up = false;
};
