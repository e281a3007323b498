#pragma once

#include "core/types/PlayerCourtSides.h"
#include "engine/base/Event.h"

// What a routine can wait for in a match:
//
//     WaitForHit returned(PlayerCourtSides::TopPlayer);
//     co_await returned;
//
// For any other event there is engine::EventWait, and an engine::Task is awaited as it is.

/// Listens from its construction until it is completed or destroyed, so that nothing is missed before the co_await.
class MatchWait {
public:
    MatchWait(const MatchWait&) = delete;

    bool IsCompleted() const { return _isCompleted; }

protected:
    MatchWait() = default;

    template <class... Args> void EndWith(engine::Event<Args...>& event) {
        _listening += event.Connect(this, &MatchWait::Complete);
    }
    /// Completes the wait when that side strikes; `None` stands for either side.
    void EndWithHit(PlayerCourtSides side);
    /// Stops listening and forgets that it was completed, so that the wait can begin anew.
    void Forget();

private:
    void Complete();

    engine::Connections _listening;
    bool _isCompleted = false;
};

class WaitForHit : public MatchWait {
public:
    explicit WaitForHit(PlayerCourtSides side);
};

// These three can be used again: after Reset they wait for the next time.

class WaitForMatchStarted : public MatchWait {
public:
    WaitForMatchStarted() { Reset(); }
    void Reset();
};

/// Waits until that side's character starts a planned return swing. From then on it may be told where to recover.
class WaitForRecoveryPoint : public MatchWait {
public:
    /// Throws for the side `None`.
    explicit WaitForRecoveryPoint(PlayerCourtSides playerSide);
    void Reset();

private:
    PlayerCourtSides _playerSide;
};

/// Waits until the player's toss is at its best height.
class WaitForServeIdealPosition : public MatchWait {
public:
    WaitForServeIdealPosition() { Reset(); }
    void Reset();
};

namespace YieldInstructions {

/// Waits until the referee has decided the serve or the rally. A first fault counts too.
class WaitForGoal : public MatchWait {
public:
    WaitForGoal();
};

/// Waits until that side strikes, or until the rally ends in any way. `None` stands for either side.
class WaitForHitOrGoal : public MatchWait {
public:
    explicit WaitForHitOrGoal(PlayerCourtSides side);
};

class WaitForNewServe : public MatchWait {
public:
    WaitForNewServe();
};

}  // namespace YieldInstructions
