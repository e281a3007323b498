#pragma once

#include <memory>

#include "core/runtime/FixedCoroutine.h"

/// The place for one fixed-step routine, as a field of the class whose work it does. The routine ends with the field.
class OwnedFixedRoutine {
public:
    OwnedFixedRoutine() = default;
    OwnedFixedRoutine(const OwnedFixedRoutine&) = delete;
    OwnedFixedRoutine& operator=(const OwnedFixedRoutine&) = delete;
    ~OwnedFixedRoutine() { Stop(); }

    /// Stops the routine that runs here. The new body runs up to its first wait inside the call. A component passes
    /// itself as `owner`: it is freed only at the end of the frame in which it is destroyed.
    void Restart(engine::FixedRoutine body, const engine::Mortal* owner = nullptr);
    void Stop();
    bool IsRunning() const { return _routine && !_routine->IsFinishExecution(); }

private:
    std::shared_ptr<FixedCoroutine> _routine;
};
