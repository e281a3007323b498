/*
 * Keeps the started coroutines in a list and continues them when what they wait for is over.
 * Runner::Launch runs a body up to its first wait; the co_await leaves a pointer to its Wait in
 * the RunningRoutine. Runner::Resume then asks these waits, oldest routine first, and resumes the
 * innermost frame of those that are due. A child routine shares its parent's RunningRoutine.
 * Stopping marks an entry as ended and destroys its frame, but the entry stays listed until a
 * Resume pass or Close clears it.
 */
#include "engine/scene/Routine.h"

#include <cassert>
#include <vector>

#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/MainQueue.h"

namespace engine {
namespace detail {
namespace {

/// Lengths come as floats, and 0.1f is a hair more than five frames of 0.02 s.
constexpr double TimeTolerance = 1e-6;

std::int64_t endsOfFrame = 0;

/// A wait ends at the earliest when this number has grown since it began.
std::int64_t Count(Moment moment) {
    if (moment == Moment::EndOfFrame) return endsOfFrame;
    return moment == Moment::Step ? Time().Steps() : Time().Frames();
}

}  // namespace

struct RunningRoutine {
    RunningRoutine(Routine body, const Component* owner, bool isTimer)
        : Body(std::move(body)), Innermost(Body._frame), Owner(owner), IsTimer(isTimer) {
        Innermost.promise().Running = this;
    }

    void ResumeIfDue(Moment moment) {
        if (HasEnded || !Pending) return;

        IsExecuting = true;  // the conditions are the routine's own code too
        bool isDue = false;
        const bool couldTell = Guarded([&] {
            isDue = Pending->IsOver(moment);
            // A While is tested when its child is due for a turn, not in the frames between. After
            // a drop, Resume continues the parent instead of the child.
            if (isDue) DropChildWhoseConditionFails();
        });
        IsExecuting = false;
        if (!couldTell || HasEnded) return Stop();
        if (isDue) Resume();
    }

    void Resume() {
        Pending = nullptr;
        IsExecuting = true;
        Innermost.resume();
        IsExecuting = false;

        // A child's failure travels up through ChildWait::await_resume, so what is found here was
        // caught by no routine on the way.
        if (const std::exception_ptr failure = Body._frame.promise().Failure) {
            Guarded([&] { std::rethrow_exception(failure); });
        }
        if (HasEnded || Body._frame.done()) Stop();
    }

    void Stop() {
        HasEnded = true;
        // A frame must not be destroyed while it runs. ResumeIfDue and Resume call Stop again once
        // control is back.
        if (!IsExecuting) Body.Drop();
    }

    void DropChildWhoseConditionFails() {
        for (std::size_t depth = 0; depth < Conditional.size(); ++depth) {
            ChildWait& wait = *Conditional[depth];
            if ((*wait._condition)()) continue;

            // With three open Whiles and the second failing, one entry stays and the routine that
            // awaited the second goes on. This wait is off the list now, so await_resume pops
            // nothing when it finds the child's frame gone.
            Conditional.resize(depth);
            Innermost = wait._parent;
            return wait._child.Drop();
        }
    }

    Routine Body;
    RoutineFrame Innermost;
    const Wait* Pending = nullptr;
    std::vector<ChildWait*> Conditional;  // the open Whiles, outermost first
    const Component* Owner;
    bool IsTimer;
    bool IsExecuting = false, HasEnded = false;
};

bool Wait::IsOver(Moment moment) const {
    return moment == _moment && Count(moment) > _beganAt && (!_condition || _condition());
}

bool Wait::await_suspend(RoutineFrame frame) {
    RunningRoutine& routine = *frame.promise().Running;
    // A routine that stopped itself suspends even if the condition already holds, so that control
    // returns to Resume and the frame can be destroyed.
    if (!routine.HasEnded && _isCheckedAtOnce && _condition()) return false;

    _beganAt = Count(_moment);
    routine.Innermost = frame;
    routine.Pending = this;
    return true;
}

std::coroutine_handle<> ChildWait::await_suspend(RoutineFrame parent) {
    _parent = parent;
    RoutinePromise& child = _child._frame.promise();
    child.Running = parent.promise().Running;
    child.Parent = parent;
    if (_condition) child.Running->Conditional.push_back(this);
    return _child._frame;
}

void ChildWait::await_resume() {
    if (!_parent || !_child._frame) return;  // never begun, or dropped

    if (_condition) _parent.promise().Running->Conditional.pop_back();
    // Copied out first, because the promise that holds it is destroyed with the frame.
    const std::exception_ptr failure = _child._frame.promise().Failure;
    _child.Drop();
    if (failure) std::rethrow_exception(failure);
}

Wait RoutinePromise::await_transform(Seconds seconds) {
    return Wait(Moment::Frame, [end = Time().Game() + seconds.Length - TimeTolerance] { return Time().Game() >= end; });
}

Wait RoutinePromise::await_transform(RealSeconds seconds) {
    return Polling([end = Time().Real() + seconds.Length - TimeTolerance] { return Time().Real() >= end; });
}

}  // namespace detail

namespace {

std::vector<std::shared_ptr<detail::RunningRoutine>> routines;  // oldest first
bool isOpen = false;

/// By index: a dying frame's destructors may start routines.
template <class Test> void StopThose(Test test) {
    for (std::size_t i = 0; i < routines.size(); ++i) {
        if (test(*routines[i])) routines[i]->Stop();
    }
}

}  // namespace

void Routine::Drop() {
    if (const auto frame = std::exchange(_frame, {})) frame.destroy();
}

bool Handle::IsRunning() const {
    const auto routine = _routine.lock();
    return routine && !routine->HasEnded;
}

void Handle::Stop() const {
    if (const auto routine = _routine.lock()) routine->Stop();
}

Handle Runner::Start(Routine routine) {
    return Launch(std::move(routine), nullptr, /*isTimer*/ false);
}

Handle Runner::Start(Component& owner, Routine routine) {
    if (owner.IsAlive() && owner.Object().IsActiveInHierarchy()) {
        return Launch(std::move(routine), &owner, /*isTimer*/ false);
    }
    if (isOpen) Log::Error("A routine cannot start on the inactive object '" + owner.Object().Name + "'.");
    return {};
}

Handle Runner::StartTimer(Component& owner, Routine routine) {
    return owner.IsAlive() ? Launch(std::move(routine), &owner, /*isTimer*/ true) : Handle();
}

Handle Runner::Launch(Routine routine, Component* owner, bool isTimer) {
    assert(MainQueue::IsMainThread());
    if (!isOpen) return {};

    if (owner) owner->_hasOwnedRoutines = true;
    const auto running = std::make_shared<detail::RunningRoutine>(std::move(routine), owner, isTimer);
    // Listed before it runs, so a StopAll inside the body finds it too. The local pointer keeps it
    // alive even if the body leads to Close.
    routines.push_back(running);
    running->Resume();
    return Handle(running);
}

void Runner::StopAll(const Component& owner) {
    StopThose([&](const detail::RunningRoutine& routine) { return routine.Owner == &owner && !routine.IsTimer; });
}

void Runner::StopAllAndTimers(const Component& owner) {
    StopThose([&](const detail::RunningRoutine& routine) { return routine.Owner == &owner; });
}

void Runner::Resume(detail::Moment moment) {
    // Counted before the pass: a wait begun during it records the new number, say 5, and ends when
    // the count is 6.
    if (moment == detail::Moment::EndOfFrame) ++detail::endsOfFrame;
    // The size is read anew, so routines started in this pass are visited too; their waits began
    // at the current count and are not over yet.
    for (std::size_t i = 0; i < routines.size(); ++i) routines[i]->ResumeIfDue(moment);
    std::erase_if(routines, [](const auto& routine) { return routine->HasEnded; });
}

void Runner::Open() {
    isOpen = true;
}

void Runner::Close() {
    // Closed first, so that destructors of dying frames cannot launch new routines while the list
    // is emptied.
    isOpen = false;
    StopThose([](const detail::RunningRoutine&) { return true; });
    routines.clear();
}

}  // namespace engine
