#pragma once

#include <glm/glm.hpp>
#include <vector>

class Character;
class MatchJoystickState;
class PlayerInputCharacterCommander;

/// Runs the character with the left stick, for the player's commander, which owns it. The motion system only knows
/// targets, so the stick becomes a point far ahead that moves with it, and one just ahead when it is let go.
class StickMovement {
public:
    /// Called once a frame. Returns true when it gave a new order, false when it steered the running one or did
    /// nothing.
    bool Steer(PlayerInputCharacterCommander& commander, const MatchJoystickState& pad);

    /// Called once a physics step.
    void NoteRecoveryPosition(const Character& character);

    /// Where the run seems to be meant to end: what a learning agent takes for the player's move.
    glm::vec3 AgentLearnMovePosition() const { return _agentLearnMovePosition; }

    /// The way of the running recovery, the newest point first.
    const std::vector<glm::vec3>& RecoveryPositions() const { return _recoveryPositions; }

private:
    glm::vec3 PredictOptimalMovePositionForJoystickInput(const Character& character, glm::vec3 direction) const;

    glm::vec3 _agentLearnMovePosition;
    std::vector<glm::vec3> _recoveryPositions;
    float _timer = 0;
};
