#include "ui/menus/controls/DoubleclickHandler.h"

#include "core/diagnostics/Log.h"
#include "engine/scene/Clock.h"
#include "engine/ui/files/LayoutClass.h"

namespace {

const engine::LayoutClass<DoubleclickHandler> doubleclickHandlerClass{"DoubleclickHandler"};

}  // namespace

void DoubleclickHandler::OnEnable() {
    _lastClickRealTime = 0;
    _clickCount = 0;
}

void DoubleclickHandler::OnPointerDown(const engine::PointerEvent&) {
    const double now = engine::Time().Real();
    _up = false;
    if (++_clickCount > 1) {
        if (now - _lastClickRealTime <= DOUBLE_CLICK_TIME) OnDoubleClick.Raise();
        _clickCount = 0;
    }
    Log::WriteFormat("Pointer Down {0} {1} {2}", _clickCount, now, _lastClickRealTime);
    _lastClickRealTime = now;
}

void DoubleclickHandler::OnFrame() {
    if (_clickCount == 0 || !_up || engine::Time().Real() - _lastClickRealTime <= DOUBLE_CLICK_TIME) return;

    _clickCount = 0;
    OnClick.Raise();
}
