#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <utility>

#include "engine/base/Event.h"

namespace engine {

class Component;
class Routine;

/// Ends in the next frame, after the OnFrame hooks. So do the other waits, unless they say otherwise.
struct NextFrame {};

/// Game time, so a pause stretches it. 0 is the next frame.
struct Seconds {
    double Length;
};

/// Real time. 0 or less does not wait.
struct RealSeconds {
    double Length;
};

/// Ends when this frame has been drawn; begun there, when the next one has.
struct EndOfFrame {};

/// Ends at the end of the first physics step that begins after the wait.
struct NextStep {};

/// Checked at once and then in every frame. Capture by reference: the routine's variables outlive the wait, and
/// GCC 12 destroys by-value captures inside a co_await twice.
struct Until {
    explicit Until(std::function<bool()> condition) : Condition(std::move(condition)) {}
    std::function<bool()> Condition;
};

/// Tasks, scene loads, handles: a routine waits for anything that can say this, also behind a pointer.
template <class T>
concept Completable = requires(T& task) {
    static_cast<bool>(task.IsCompleted());
};

/// Completed once the event has been raised. It listens from its construction to its end.
class EventWait {
public:
    template <class... Args>
    explicit EventWait(Event<Args...>& event) : _connection(event.Connect([this] { _wasRaised = true; })) {}
    EventWait(const EventWait&) = delete;

    bool IsCompleted() const { return _wasRaised; }

private:
    bool _wasRaised = false;
    Connection _connection;
};

namespace detail {

struct RunningRoutine;
class RoutinePromise;
using RoutineFrame = std::coroutine_handle<RoutinePromise>;

enum class Moment { Frame, EndOfFrame, Step };

/// What a suspended routine waits for. It lives in the routine's frame.
class Wait {
public:
    explicit Wait(Moment moment, std::function<bool()> condition = {}, bool isCheckedAtOnce = false)
        : _moment(moment), _condition(std::move(condition)), _isCheckedAtOnce(isCheckedAtOnce) {}

    bool IsOver(Moment moment) const;

    bool await_ready() const noexcept { return false; }
    bool await_suspend(RoutineFrame frame);
    void await_resume() const noexcept {}

private:
    Moment _moment;
    std::function<bool()> _condition;
    bool _isCheckedAtOnce;
    std::int64_t _beganAt = 0;
};

/// Runs a routine inside another.
class ChildWait {
public:
    explicit ChildWait(Routine& child, const std::function<bool()>* condition = nullptr)
        : _child(child), _condition(condition) {}

    bool await_ready() const { return _condition && !(*_condition)(); }
    std::coroutine_handle<> await_suspend(RoutineFrame parent);
    void await_resume();

private:
    friend RunningRoutine;

    Routine& _child;
    const std::function<bool()>* _condition;
    RoutineFrame _parent;
};

}  // namespace detail

/// Something that takes frames, written from top to bottom. Runner or a component starts it, or another routine
/// awaits it: then it runs inside its parent, costs no frame of its own, and its exception reaches the parent.
///
/// Write it as a static or member function, never as a capturing lambda; parameters by value, each co_await a
/// statement of its own. On Runner hold a Ref or a shared_ptr, never `this`.
class [[nodiscard]] Routine {
public:
    using promise_type = detail::RoutinePromise;

    Routine(Routine&& other) noexcept : _frame(std::exchange(other._frame, {})) {}
    ~Routine() { Drop(); }

private:
    friend detail::ChildWait;
    friend detail::RoutinePromise;
    friend detail::RunningRoutine;

    explicit Routine(detail::RoutineFrame frame) : _frame(frame) {}
    void Drop();

    detail::RoutineFrame _frame;
};

/// A routine that waits with NextStep only: its first part runs inside the start call, then one in every later step.
using StepRoutine = Routine;

/// Runs the child as long as the condition holds: it is tested before each of the child's turns.
struct While {
    While(std::function<bool()> condition, Routine child) : Condition(std::move(condition)), Child(std::move(child)) {}
    std::function<bool()> Condition;
    Routine Child;
};

namespace detail {

class RoutinePromise {
public:
    struct ReturnToParent : std::suspend_always {
        std::coroutine_handle<> await_suspend(RoutineFrame frame) const noexcept { return frame.promise().Parent; }
    };

    Routine get_return_object() { return Routine(RoutineFrame::from_promise(*this)); }
    std::suspend_always initial_suspend() const noexcept { return {}; }
    ReturnToParent final_suspend() const noexcept { return {}; }
    void return_void() const noexcept {}
    void unhandled_exception() noexcept { Failure = std::current_exception(); }

    Wait await_transform(NextFrame) { return Wait(Moment::Frame); }
    Wait await_transform(EndOfFrame) { return Wait(Moment::EndOfFrame); }
    Wait await_transform(NextStep) { return Wait(Moment::Step); }
    Wait await_transform(Seconds seconds);
    Wait await_transform(RealSeconds seconds);
    Wait await_transform(const Until& until) { return Polling(until.Condition); }
    ChildWait await_transform(Routine& child) { return ChildWait(child); }
    ChildWait await_transform(Routine&& child) { return ChildWait(child); }
    ChildWait await_transform(While&& loop) { return ChildWait(loop.Child, &loop.Condition); }

    template <Completable T> Wait await_transform(T&& task) {
        return Polling([&task] { return task.IsCompleted(); });
    }

    /// An empty pointer counts as completed.
    template <class Pointer>
    requires(!Completable<Pointer> && Completable<decltype(*std::declval<Pointer&>())>) Wait
        await_transform(Pointer&& task) {
        return Polling([task] { return !task || task->IsCompleted(); });
    }

    RunningRoutine* Running = nullptr;
    std::coroutine_handle<> Parent = std::noop_coroutine();
    std::exception_ptr Failure;

private:
    static Wait Polling(std::function<bool()> condition) {
        return Wait(Moment::Frame, std::move(condition), /*isCheckedAtOnce*/ true);
    }
};

}  // namespace detail

/// Names a started routine. Dropping the handle does not stop it.
class Handle {
public:
    Handle() = default;

    bool IsRunning() const;

    /// It has ended or was stopped; true for an empty handle too.
    bool IsCompleted() const { return !IsRunning(); }

    /// Destroys the routine's frame, so that its destructors release what it holds. A routine that stops itself runs
    /// on to its next wait. Nothing happens for a finished routine or an empty handle.
    void Stop() const;

private:
    friend class Runner;
    explicit Handle(std::weak_ptr<detail::RunningRoutine> routine) : _routine(std::move(routine)) {}

    std::weak_ptr<detail::RunningRoutine> _routine;
};

/// Runs routines, oldest first. Starting runs the body at once, up to its first wait. An exception ends that routine
/// only, and is logged.
class Runner {
public:
    /// For what must outlive its starter: loads, fades, network, a window that closes itself.
    static Handle Start(Routine routine);

    /// Ends when the owner's object is deactivated or the owner destroyed. Refused on an inactive object.
    static Handle Start(Component& owner, Routine routine);

    static void Stop(const Handle& handle) { handle.Stop(); }
    static void StopAll(const Component& owner);

private:
    friend class Component;
    friend class Engine;

    static Handle StartTimer(Component& owner, Routine routine);
    static Handle Launch(Routine routine, Component* owner, bool isTimer);
    static void StopAllAndTimers(const Component& owner);
    static void Resume(detail::Moment moment);

    static void Open();
    static void Close();
};

}  // namespace engine
