#pragma once

#include <coroutine>
#include <utility>

#include "engine/base/Exception.h"

namespace engine {

/// A wait of a FixedRoutine. The routine's body owns it and may use it again.
class FixedYieldInstruction {
public:
    virtual ~FixedYieldInstruction() = default;

    /// Called once in every physics step while a routine waits on it; true when the wait is over.
    virtual bool Update(float time) = 0;
};

/// Awaited without a wait: the body goes on in the routine's next iteration.
struct NextIteration {};

/// The body of something that takes physics steps. All timing of a match is written this way, so that a replay
/// reaches every event in the same step. Bodies do not nest; parameters go in by value.
class [[nodiscard]] FixedRoutine {
public:
    struct promise_type {
        FixedRoutine get_return_object() { return FixedRoutine(Frame::from_promise(*this)); }
        std::suspend_always initial_suspend() const noexcept { return {}; }
        std::suspend_always final_suspend() const noexcept { return {}; }
        void return_void() const noexcept {}
        void unhandled_exception() const noexcept { LogCurrentException(); }

        std::suspend_always await_transform(NextIteration) const noexcept { return {}; }
        std::suspend_always await_transform(FixedYieldInstruction&& wait) noexcept { return await_transform(wait); }
        std::suspend_always await_transform(FixedYieldInstruction& wait) noexcept {
            Pending = &wait;
            return {};
        }

        FixedYieldInstruction* Pending = nullptr;
    };

    FixedRoutine(FixedRoutine&& other) noexcept : _frame(std::exchange(other._frame, {})) {}
    ~FixedRoutine() { Drop(); }

    /// Either updates the pending wait or advances the body, never both. A failure is logged and ends the body.
    void Iterate(float time) {
        FixedYieldInstruction*& pending = _frame.promise().Pending;
        if (!pending) return _frame.resume();
        if (pending->Update(time)) pending = nullptr;
    }

    bool HasEnded() const { return !_frame || _frame.done(); }

    /// Destroys the frame; not while the body runs.
    void Drop() {
        if (const Frame frame = std::exchange(_frame, {})) frame.destroy();
    }

private:
    using Frame = std::coroutine_handle<promise_type>;
    explicit FixedRoutine(Frame frame) : _frame(frame) {}

    Frame _frame;
};

}  // namespace engine
