/*
 * Turns one frame of raw gamepad input into what the match acts on. Update smooths the sticks,
 * maps the buttons to shots and steps the button states; UpdateCharacterJoystickState then reads
 * those fresh values to work out the release flags. The order matters, because the second step run
 * first would judge releases by the sticks and buttons of the frame before.
 */
#include "match/referee/MatchJoystickState.h"

#include <utility>

#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"

namespace {

/// What is held during a stroke counts as not released until it is let go.
bool IsReleasedAfterShot(bool wasReleased, bool isHeld, GameStates state) {
    // Held during Shot gives false, and it stays false while the hold goes on after the stroke.
    // Letting go gives true, and a new press outside Shot keeps it true.
    return !isHeld || (wasReleased && state != GameStates::Shot);
}

}  // namespace

MatchJoystickState& MatchJoystickState::Current() {
    return engine::Engine::Service<MatchJoystickState>();
}

void MatchJoystickState::StickState::UpdateState(glm::vec2 newBias, float sensitivity) {
    // With a sensitivity of 5 and a frame of 0.02 s the bias moves by at most 0.1.
    if (sensitivity > 0) newBias = engine::MoveTowards(StickBias, newBias, engine::Time().RealDelta() * sensitivity);
    // Must come before the bias is overwritten; it measures the smoothed movement, not the raw
    // one.
    StickBiasDelta = newBias - StickBias;
    StickBias = newBias;
}

void MatchJoystickState::StickState::UpdateGameplayState(GameStates state) {
    // A stick counts as held from a squared length of 0.1, a deflection of about 0.32, so a slight
    // lean is already a release.
    IsStickWasReleasedAfterShot = IsReleasedAfterShot(IsStickWasReleasedAfterShot, IsStickBiased(), state);
}

std::string MatchJoystickState::StickState::GetLog() const {
    return engine::Format(
        "Stick bias X: {0} Y: {1}\nStick bias delta X: {2} Y: {3}\nWorld stic direction {4}"
        "\nIs stick was released after shot {5}",
        StickBias.x, StickBias.y, StickBiasDelta.x, StickBiasDelta.y, WorldStickDirection(),
        IsStickWasReleasedAfterShot);
}

void MatchJoystickState::Update(const RawInput& input, float sensitivity) {
    MotionStickState.UpdateState(input.LeftStick, sensitivity);
    AimStickState.UpdateState(input.RightStick, sensitivity);

    // Set in every frame, so that aiming alone is enough for a topspin.
    IsTapTopspinPressed = true;
    IsTapSlicePressed = input.LT;
    IsTapLobPressed = input.RT;
    IsSwipeTopspinPressed = IsBlockMoveInput = input.RB;
    IsSwipeSlicePressed = IsSwipeLobPressed = false;
    IsPowerShotPressed = input.B;
    IsFastMotionPressed = input.LB;

    TopspinState = UpdateButtonState(TopspinState, input.A);
    RTState = UpdateButtonState(RTState, input.RT);
    FastMotionButtonState = UpdateButtonState(FastMotionButtonState, input.LB);
}

MatchJoystickState::ButtonState MatchJoystickState::UpdateButtonState(ButtonState state, bool isPressed) {
    using enum ButtonState;
    // Three frames pressed and then two released give Down, Hold, Hold, Up, Unpressed.
    if (isPressed) return state == Unpressed ? Down : Hold;
    return state == Hold ? Up : Unpressed;
}

void MatchJoystickState::UpdateCharacterJoystickState(GameStates state) {
    const bool isAiming = AimStickState.IsStickBiased();
    // The aim stick stands for the hold here: the topspin flag is set by every Update, so the tap
    // buttons could never show a release.
    IsTapShotInputWasReleasedAfterShot = IsReleasedAfterShot(IsTapShotInputWasReleasedAfterShot, isAiming, state);
    IsSwipeShotInputWasReleasedAfterShot =
        IsReleasedAfterShot(IsSwipeShotInputWasReleasedAfterShot, IsSwipeShotButtonPressed(), state);
    // Shifts the current value into the previous one, so a second call in the same frame would
    // wipe out the change between them.
    PreviousSwipeShotSimulationState =
        std::exchange(CurrentSwipeShotSimulationState, isAiming && IsSwipeShotButtonPressed());

    MotionStickState.UpdateGameplayState(state);
    AimStickState.UpdateGameplayState(state);
}

std::string MatchJoystickState::GetLog() const {
    return engine::Format(
               "\n\nMotion stick:\n {0}\n\nTap shot simulation stick:\n {1}"
               "\n\nSwipe shot simulation stick:\n {1}",
               MotionStickState.GetLog(), AimStickState.GetLog()) +
           engine::Format(
               "\nIs tap topspin: {0}\nIs tap slice: {1}\nIs tap lob: {2}\nIs swipe slice: {3}"
               "\nIs swipe lob: {4}\nIs power shot: {5}\nIs fast motion: {6}"
               "\nIs tap shot input was released: {7}\nIs swipe shot input was released: {8}",
               IsTapTopspinPressed, IsTapSlicePressed, IsTapLobPressed, IsSwipeSlicePressed, IsSwipeLobPressed,
               IsPowerShotPressed, IsFastMotionPressed, IsTapShotInputWasReleasedAfterShot,
               IsSwipeShotInputWasReleasedAfterShot);
}
