#pragma once

#include <glm/glm.hpp>

#include "core/types/ShotTypes.h"

class CharacterGameBehaviour;
class MatchJoystickState;
class PlayerInputCharacterCommander;

/// One frame of the right stick and the shot buttons, for the player's commander. The stick alone moves the aim; pushed
/// while the right bumper is held it plays a timed shot, as a swipe does.
class StickShots {
public:
    StickShots(PlayerInputCharacterCommander& commander, const MatchJoystickState& pad);

    /// The stick tosses the ball and moves the target; the right trigger strikes.
    void ProcessServe() const;
    void ProcessShotButtons() const;

private:
    void CalcAndApplyTapSimulationShotPos() const;
    void CalcAndApplySwipeLikeShotPos() const;

    ShotTypes GetShotType() const;
    glm::vec3 CalcTapSimulationShotPos(ShotTypes shotType, bool isServing, glm::vec3 start) const;
    glm::vec3 ClampShotPositionToTargetArea(glm::vec3 position, ShotTypes shotType, bool isServing) const;
    bool IsAimed(ShotTypes shotType) const;

    PlayerInputCharacterCommander& _commander;
    CharacterGameBehaviour& _behaviour;
    const MatchJoystickState& _pad;
};
