#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/base/Event.h"

namespace engine {

/// The places in a frame and in a physics step where a system can do its work, in the order in which they come.
enum class Phase {
    Input,  // devices, then pointers and gamepad keys; after it the clock advances and the main queue is drained

    // In every step that is due:
    Session,
    FixedRoutines,
    Actions,  // after it: OnStep
    Recorder,
    Animators,
    Contacts,  // after it: routines that wait for a step

    // After OnFrame and the frame routines:
    FrameAnimators,  // after it: OnLateFrame
    Layout,
    Picture,
    Interface,
    Overlay,
    Present,  // after it: routines that wait for the end of the frame; dead objects are freed; loads are activated
};

/// Runs frames and physics steps. One exists at a time; the program's loop or a test feeds it time.
class Engine {
public:
    Engine();

    /// OnApplicationQuit everywhere, then OnDisable, then OnDestroy; then the services end, the youngest first.
    ~Engine();

    Engine(const Engine&) = delete;
    Engine& operator=(const Engine&) = delete;

    /// Runs exactly one frame, with the steps that the time makes due.
    void Tick(double realSeconds);

    static bool IsRunning() { return _current != nullptr; }

    static Event<>& At(Phase phase) { return Current()._phases[static_cast<std::size_t>(phase)]; }

    /// The engine's one T, made at the first call. It ends with the engine, after the scenes.
    template <class T> static T& Service() {
        if (!_service<T>) Current().Keep(std::shared_ptr<T>(_service<T> = new T(), EndService<T>));
        return *_service<T>;
    }

    /// The engine's one T, or none if nobody has asked for it yet.
    template <class T> static T* FindService() { return _service<T>; }

    /// The program's loop ends after this frame.
    static void Quit() { Current()._isQuitting = true; }
    static bool IsQuitting() { return Current()._isQuitting; }

    /// Paused means minimised; it does not touch the clock. Losing the keyboard is focus only.
    static void SetPaused(bool paused);
    static void SetFocus(bool focused);
    static bool IsPaused() { return Current()._isPaused; }
    static bool HasFocus() { return Current()._hasFocus; }

    /// Whether frames are drawn. Off for the frames on the way to a picture, which nobody will see.
    void SetDrawing(bool on) { _isDrawing = on; }

private:
    static Engine& Current();

    template <class T> static void EndService(T* service) {
        delete service;
        _service<T> = nullptr;
    }

    void Keep(std::shared_ptr<void> service) { _services.push_back(std::move(service)); }
    void Step();

    template <class F> static void TellComponents(F hook);

    static inline Engine* _current = nullptr;
    template <class T> static inline T* _service = nullptr;

    std::array<Event<>, static_cast<std::size_t>(Phase::Present) + 1> _phases;
    std::vector<std::shared_ptr<void>> _services;
    bool _isQuitting = false, _isPaused = false, _hasFocus = true, _isDrawing = true;
};

}  // namespace engine
