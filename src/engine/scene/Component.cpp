#include "engine/scene/Component.h"

#include <algorithm>
#include <cassert>

#include "engine/scene/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/tasks/MainQueue.h"

namespace engine {
namespace {

Routine CallAfter(double seconds, std::function<void()> action) {
    co_await Seconds{seconds};
    action();
}

Routine CallEvery(double first, double period, std::function<void()> action) {
    // Calls that a long frame has missed are not made up for: they would go on into a pause.
    for (double due = Time().Game() + first;; due = std::max(due + period, Time().Game())) {
        co_await Seconds{due - Time().Game()};
        Guarded(action);
    }
}

}  // namespace

void Component::SetEnabled(bool enabled) {
    if (enabled == _isEnabled) return;
    _isEnabled = enabled;
    if (_object) EnableOrDisableIfDue();
}

Handle Component::After(double gameSeconds, std::function<void()> action) {
    return Runner::StartTimer(*this, CallAfter(gameSeconds, std::move(action)));
}

Handle Component::Every(double first, double period, std::function<void()> action) {
    return Runner::StartTimer(*this, CallEvery(first, period, std::move(action)));
}

void Component::RunTick(Tick tick) {
    if (!_hasStarted) {
        if (tick == LateFrame) return;
        _hasStarted = true;
        Guarded([this] { OnStart(); });
        if (!_isRunning) return;
    }
    Guarded([&] { tick == Step ? OnStep() : tick == Frame ? OnFrame() : OnLateFrame(); });
}

void Component::CreateIfDue() {
    if (_stage != Stage::New || _isDoomed || !_object->IsActiveInHierarchy()) return;

    _stage = Stage::Creating;
    Guarded([this] { OnCreate(); });
    _stage = IsAlive() ? Stage::Created : Stage::Ended;  // who destroys itself here hears nothing more,
    if (!IsAlive()) Kill();                              // not even what it subscribed to afterwards
}

void Component::EnableOrDisableIfDue() {
    assert(MainQueue::IsMainThread());
    const bool shouldRun = _stage == Stage::Created && _isEnabled && !_isDoomed && _object->IsActiveInHierarchy();
    if (shouldRun == _isRunning) return;

    _isRunning = shouldRun;
    if (shouldRun) {
        Scenes::EnterCallLists(*this);
        Guarded([this] { OnEnable(); });

        // It may have switched itself off in there and subscribed afterwards.
        if (!_isRunning) WhileEnabled.Clear();
        if (!IsAlive()) Kill();
    } else {
        Scenes::LeaveCallLists(*this);
        WhileEnabled.Clear();
        Guarded([this] { OnDisable(); });
    }
}

void Component::StopRoutinesIfInactive() {
    if (_hasOwnedRoutines && !_object->IsActiveInHierarchy()) Runner::StopAll(*this);
}

void Component::Kill() {
    _isDoomed = true;
    Die();
    WhileEnabled.Clear();
    WhileAlive.Clear();
    if (_hasOwnedRoutines) Runner::StopAllAndTimers(*this);
}

void Component::End() {
    if (std::exchange(_stage, Stage::Ended) == Stage::Created) Guarded([this] { OnDestroy(); });
}

void Destroy(Component& component) {
    if (component._isDoomed) return;

    component._isDoomed = true;
    component.EnableOrDisableIfDue();
    component.Kill();
    Scenes::FreeAtEndOfFrame(component);
}

void DestroyNow(Component& component) {
    Destroy(component);
    component.End();
}

}  // namespace engine
