#pragma once

#include <memory>

#include "core/runtime/FixedCoroutine.h"

/// Holds one fixed-step routine, as a field of the class that the routine works for. The routine ends together with the
/// field.
class OwnedFixedRoutine {
public:
    OwnedFixedRoutine() = default;
    OwnedFixedRoutine(const OwnedFixedRoutine&) = delete;
    OwnedFixedRoutine& operator=(const OwnedFixedRoutine&) = delete;
    ~OwnedFixedRoutine() { Stop(); }

    /// Stops the last routine, and runs the new one at once up to its first wait. A component passes itself as `owner`,
    /// because after it is destroyed it stays in memory until the end of the frame.
    void Restart(engine::FixedRoutine body, const engine::Mortal* owner = nullptr);
    void Stop();
    bool IsRunning() const { return _routine && !_routine->IsFinishExecution(); }

private:
    std::shared_ptr<FixedCoroutine> _routine;
};
