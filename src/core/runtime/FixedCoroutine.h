#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/FixedRoutine.h"

using engine::FixedYieldInstruction;

/// Waits for a number of physics steps; 0 counts as 1. The routine continues in the step after the last of them.
class FixedWaitForFrames final : public FixedYieldInstruction {
public:
    explicit FixedWaitForFrames(int delayForFrames) : _delayForFrames(delayForFrames) {}

    bool Update(float) override { return ++_passedFramesCount >= _delayForFrames; }

    /// Prepares it for another wait.
    void Reset() { _passedFramesCount = 0; }

private:
    int _delayForFrames;
    int _passedFramesCount = 0;
};

/// Waits for a time in the simulation, once. It subtracts the steps one by one instead of dividing, so that a second
/// takes 51 steps. Recordings depend on that.
class FixedWaitForSeconds final : public FixedYieldInstruction {
public:
    explicit FixedWaitForSeconds(float delay) : _delay(delay) {}

    bool Update(float time) override { return (_delay -= time) <= 0; }

private:
    float _delay;
};

/// A fixed-step routine that has been started. FixedUpdateCoroutinesHandler runs it; whoever started it can stop it, or
/// ask whether it has ended.
class FixedCoroutine {
public:
    explicit FixedCoroutine(engine::FixedRoutine body, const engine::Mortal* owner = nullptr)
        : _body(std::move(body)), _ownerLife(owner ? owner->WatchLife() : nullptr) {}

    bool IsFinishExecution() const { return _isFinishExecution; }
    void Stop() { _isFinishExecution = true; }

    void Itterate(float time) {
        if (_ownerLife && !*_ownerLife) Stop();
        if (_isFinishExecution) return;
        if (!engine::Guarded([&] { _body.Iterate(time); }) || _body.HasEnded()) Stop();
    }

private:
    friend class FixedUpdateCoroutinesHandler;

    engine::FixedRoutine _body;
    engine::Mortal::Life _ownerLife;
    bool _isFinishExecution = false;
};
