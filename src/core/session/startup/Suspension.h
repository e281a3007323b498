#pragma once

#include <cstdint>

#include "engine/scene/Routine.h"

class SessionController;

namespace Session {

/// What a loaded game does after the player has been away. Times are the device's, in milliseconds.
class Suspension {
public:
    /// After a longer absence on the main screen, the session is checked behind the loading screen.
    static constexpr std::int64_t WakeUpAfter = 60'000;
    static constexpr std::int64_t AgentResultsAfter = 600'000;

    explicit Suspension(SessionController& session) : _session(session) {}

    void OnPaused();
    void OnResumed();

    /// `suspendTime` is when the absence began.
    void WakeUp(std::int64_t suspendTime);
    void ResetState() { _wakeUp.Stop(); }

private:
    engine::Routine WakeUpRoutine(std::int64_t suspendTime);

    SessionController& _session;
    std::int64_t _suspendTime = 0;
    engine::Handle _wakeUp;
};

}  // namespace Session
