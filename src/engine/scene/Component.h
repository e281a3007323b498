#pragma once

#include <cstdint>
#include <functional>

#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Transform.h"

namespace engine {

class SceneObject;

/// Order numbers that the engine knows. Lower ones are called first.
namespace order {
inline constexpr int Default = 1000;
inline constexpr int Cameras = 1100;
inline constexpr int Projections = 1200;  // whatever places itself at a projected world point
inline constexpr int Scrolling = 1300;    // list layouts, scroll views, safe area
}  // namespace order

/// A piece of behaviour on a scene object, which owns it: SceneObject::Add. The engine calls its hooks; what a hook
/// throws is logged, and everything else goes on.
class Component : public Mortal {
public:
    virtual ~Component() = default;

    /// Not yet in the constructor: set-up that needs the object belongs in OnCreate.
    SceneObject& Object() const { return *_object; }
    engine::Transform& Transform() const { return *_transform; }

    /// The component's own flag, whatever its object does.
    bool IsEnabled() const { return _isEnabled; }
    void SetEnabled(bool enabled);

    /// True between OnEnable and OnDisable.
    bool IsActiveAndEnabled() const { return _isRunning; }

    /// Runs the routine up to its first wait. It ends when the object is deactivated or the component destroyed;
    /// disabling only the component ends nothing.
    Handle Start(Routine routine) { return Runner::Start(*this, std::move(routine)); }

    /// Timers on game time. They survive deactivation and end with the component, or by their handle.
    Handle After(double gameSeconds, std::function<void()> action);
    Handle Every(double first, double period, std::function<void()> action);

    /// One number per type serves all its hooks. Ties go by the object's rank, then by activation.
    virtual int Order() const { return order::Default; }

protected:
    /// Called once, when the object first becomes active, also while the component's own flag is off.
    virtual void OnCreate() {}

    /// OnEnable comes when the object has become active in the hierarchy and the component's own flag is on, OnDisable
    /// when that ends. They always come in pairs.
    virtual void OnEnable() {}
    virtual void OnDisable() {}

    /// Called once, right before the first OnStep or OnFrame.
    virtual void OnStart() {}

    virtual void OnApplicationPause(bool /*paused*/) {}
    virtual void OnApplicationFocus(bool /*focused*/) {}
    virtual void OnApplicationQuit() {}

    /// Called at the end of the frame in which the component was destroyed, and only if OnCreate has run.
    virtual void OnDestroy() {}

    /// Subscriptions that end with OnDisable, and those that end with the component.
    Connections WhileEnabled, WhileAlive;

private:
    friend class CallList;
    friend class Engine;
    friend class Runner;
    friend class SceneObject;
    friend class Scenes;
    friend void Destroy(Component&);
    friend void DestroyNow(Component&);

    enum Tick : std::uint8_t { Step = 1, Frame = 2, LateFrame = 4 };
    enum class Stage : std::uint8_t { New, Creating, Created, Ended };

    // Called while enabled. Who does not override one leaves that hook's call list at the first call.
    virtual void OnStep() { _ticks &= ~Step; }
    virtual void OnFrame() { _ticks &= ~Frame; }
    virtual void OnLateFrame() { _ticks &= ~LateFrame; }

    void RunTick(Tick tick);
    void CreateIfDue();
    void EnableOrDisableIfDue();
    void StopRoutinesIfInactive();
    void Kill();
    void End();

    SceneObject* _object = nullptr;
    engine::Transform* _transform = nullptr;  // the object's
    Stage _stage = Stage::New;
    std::uint8_t _ticks = Step | Frame | LateFrame;
    bool _isEnabled = true, _isRunning = false, _hasStarted = false, _isDoomed = false, _hasOwnedRoutines = false;

    struct CallKey {
        int Order = 0, Rank = 0;
        std::int64_t Activation = 0;
        auto operator<=>(const CallKey&) const = default;
    } _callKey;
};

/// Takes effect at once for everybody else: OnDisable runs, every Ref reads none, routines and subscriptions end.
/// The memory stays until the end of the frame, where OnDestroy is called.
void Destroy(Component& component);

/// Destroys the component as Destroy does, but calls OnDestroy at once.
void DestroyNow(Component& component);

}  // namespace engine
