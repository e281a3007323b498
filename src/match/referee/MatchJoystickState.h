#pragma once

#include <glm/glm.hpp>
#include <string>

#include "match/referee/strike/GameStates.h"

/// The gamepad as the match sees it: smoothed sticks, what the buttons mean, and whether they were let go after a
/// stroke, so that what is held through one stroke does not play the next.
///
/// In every frame the gamepad's controller calls Update, then the player's commander UpdateCharacterJoystickState.
class MatchJoystickState {
public:
    enum class ButtonState { Unpressed, Down, Hold, Up };

    struct StickState {
        glm::vec2 StickBias;
        glm::vec2 StickBiasDelta;  // how far the stick has moved in the last frame
        bool IsStickWasReleasedAfterShot = true;

        bool IsStickBiased() const { return glm::dot(StickBias, StickBias) >= 0.1f; }
        glm::vec3 WorldStickDirection() const { return {StickBias.x, 0, StickBias.y}; }

        /// Moves the bias towards `newBias`, by at most `sensitivity` full deflections a second; at once if that is 0.
        void UpdateState(glm::vec2 newBias, float sensitivity);
        void UpdateGameplayState(GameStates state);

        std::string GetLog() const;
    };

    /// One frame of the gamepad, its dead zones already taken out.
    struct RawInput {
        glm::vec2 LeftStick, RightStick;
        bool A = false, B = false;
        bool LT = false, RT = false, LB = false, RB = false;
    };

    /// The one that the game plays with.
    static MatchJoystickState& Current();

    /// The left stick runs. The right one aims, and alone it plays a topspin.
    StickState MotionStickState, AimStickState;

    bool IsTapTopspinPressed = false, IsTapSlicePressed = false, IsTapLobPressed = false;

    /// Timed shots; the gamepad has only the topspin.
    bool IsSwipeTopspinPressed = false, IsSwipeSlicePressed = false, IsSwipeLobPressed = false;

    bool IsPowerShotPressed = false;
    bool IsFastMotionPressed = false;
    bool IsBlockMoveInput = false;

    ButtonState TopspinState{}, RTState{}, FastMotionButtonState{};

    bool IsTapShotInputWasReleasedAfterShot = true;
    bool IsSwipeShotInputWasReleasedAfterShot = true;

    /// A timed shot is being aimed; and the same a frame ago.
    bool CurrentSwipeShotSimulationState = false, PreviousSwipeShotSimulationState = false;

    /// The interface or a replay has the gamepad.
    bool IsInputBlocked = false;

    const StickState& TapSimulationStickState() const { return AimStickState; }
    const StickState& SwipeSimulationStickState() const { return AimStickState; }

    bool IsTapShotButtonPressed() const { return IsTapTopspinPressed || IsTapSlicePressed || IsTapLobPressed; }
    bool IsSwipeShotButtonPressed() const { return IsSwipeTopspinPressed || IsSwipeSlicePressed || IsSwipeLobPressed; }

    void Update(const RawInput& input, float sensitivity);
    void UpdateCharacterJoystickState(GameStates state);

    /// A press of one frame has no Up, and a press right after an Up has no Down.
    static ButtonState UpdateButtonState(ButtonState state, bool isPressed);

    std::string GetLog() const;
};
