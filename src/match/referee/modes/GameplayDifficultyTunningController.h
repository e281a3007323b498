#pragma once

#include <cstdint>
#include <glm/vec3.hpp>
#include <string>

#include "core/types/MatchTypes.h"
#include "core/types/PlayerCourtSides.h"
#include "engine/base/Event.h"

struct GoalEventArgs;
struct HitBallEventArgs;
struct PlayerData;
struct SetMovePointCommandEventArgs;

/// Eases a match without touching its rules. When a newcomer loses two points in a row, the computer mostly recovers by
/// one metre only from then on; and an agent that would recover to a hopeless place is sent to a better one.
/// It is the referee's: `Grid::JDG->GameplayDifficultytunningController()`.
class GameplayDifficultyTunningController {
public:
    /// A developer's switch: every recovery of every character is weak.
    bool IsConstantWeakRecovery = false;

    /// Called at the start of every match. A tutorial is left alone.
    void SubscribeAndInit(const PlayerData& bottomPlayerData, MatchTypes matchType);
    void Subscribe(bool state);
    void Reset();

    bool IsWeakRecoveryUsedInMatch() const { return _isWeakOpponentRecovery && _canHaveWeakRecovery; }
    std::string GetLog() const;
    /// An order of that side's agent was corrected since its last strike.
    bool IsBottomCharacterFaultRecovery() const { return _isBottomFaultRecovery; }
    bool IsTopCharacterFaultRecovery() const { return _isTopFaultRecovery; }

private:
    void OnNewServe();
    void OnHitBall(const HitBallEventArgs& hit);
    void OnGoal(const GoalEventArgs& goal);
    void OnPrepareMove(SetMovePointCommandEventArgs& order);

    bool DrawWeakRecovery(const SetMovePointCommandEventArgs& order) const;
    void FixFaultRecovery(SetMovePointCommandEventArgs& order, glm::vec3 standpoint);
    bool& IsFaultRecovery(PlayerCourtSides side);

    engine::Connections _subscriptions;
    std::int32_t _lostPointsInRow = 0;
    bool _isWeakOpponentRecovery = false;
    bool _canHaveWeakRecovery = false, _canFixFaultRecovery = false;
    bool _isBottomFaultRecovery = false, _isTopFaultRecovery = false;
};
