#pragma once

#include <cstddef>
#include <glm/glm.hpp>
#include <string_view>

#include "core/types/PlayerCourtSides.h"
#include "engine/animation/StateInfo.h"
#include "match/character/motion/MovementState.h"

namespace engine {
class Animator;
class Curve;
struct Keyframe;
}  // namespace engine

class AnimatorLayerInfo;
struct GameAnimatorState;

/// What every part of a character's animation needs: the names in the match controller, and tennis directions.
///
/// A tennis direction is a fraction of a full turn in [0, 1), seen from the character's own side: 0 towards the net,
/// 0.25 to its right, 0.5 towards its baseline.
namespace AnimationUtils {

// The parameters of the match controller

inline constexpr engine::NameId SPEED_PARAMETR_HASH = 254213878;                      // "speed"
inline constexpr engine::NameId DIRECTION_PARAMETR_HASH = 1045090739;                 // "direction"
inline constexpr engine::NameId READY_PARAMETR_HASH = 680887727;                      // "ready"
inline constexpr engine::NameId DIRECTION_DISCRETE_PARAMETR_HASH = -826425019;        // "direction_discrete"
inline constexpr engine::NameId DIRECTION_DISAPOINTMENT_PARAMETR_HASH = -265927572;   // "direction_disapointment"
inline constexpr engine::NameId ADJUSTMENT_SHOT_SELECTOR_PARAMETR_HASH = 1084161843;  // "adjustment_shot_selector"
inline constexpr engine::NameId ADDITIONAL_ROOTMOTION_PARAMETR_HASH = -1341431463;    // "AdditionalRootmotion"
inline constexpr engine::NameId SHOT_SPEED_PARAMETR_HASH = 1263568679;                // "ShotSpeed"
inline constexpr engine::NameId SPEED_CURVE_PARAMETR_HASH = -1013935209;              // "SpeedCurve"
inline constexpr engine::NameId SERVE_SHOT_SELECTOR_PARAMETRS_HASH = 1968027966;      // "serve_shot_selector"
inline constexpr engine::NameId LOOPING_DIRECTION_PARAMETR_HASH = -851698606;         // "LoopingDirection"
inline constexpr engine::NameId SLICE_SHOT_SELECTOR = -1078266869;                    // "SliceShotSelector"

inline constexpr int BASE_LAYER_ID = 0;
inline constexpr int RIGHT_HAND_LAYER_ID = 1;
inline constexpr int LEFT_HAND_LAYER_ID = 2;
inline constexpr int HEAD_LAYER_ID = 3;

// The values of "ready"

inline constexpr float READY_RECIVE_SHOT_A_ID = 0;
inline constexpr float READY_RECIVE_SERVE_ID = 1;
inline constexpr float READY_SERVE_ID = 2;
inline constexpr float READY_AFTERSCORE_A_ID = 3;
inline constexpr float READY_AFTERSCORE_B_ID = 4;
inline constexpr float READY_RECIVE_SHOT_B_ID = 5;

// The names of the states

/// Men and women differ only in Walk and FreeTurnInMotion. Throws for a value that is no movement state.
std::string_view MovementStateToStateName(MovementState movementState, bool isMale);

/// The hash of the state's name for women, under which the tables list it.
engine::NameId MovementStateToStateHash(MovementState movementState);
inline engine::NameId MovementStateToNameHash(MovementState movementState) {
    return MovementStateToStateHash(movementState);
}

/// The name behind the hash, a man's or a woman's; "Undefined" if no movement state has it.
std::string_view StateHashToStateName(engine::NameId stateHash);

// Directions

float CalculateAngleToTargetPos(glm::vec3 currentPos, glm::vec3 targetPos, PlayerCourtSides courtSide);

/// The direction as a vector of length 1, in world axes.
glm::vec3 TennisDirectionToNormalizedVector(float tennisDirection, PlayerCourtSides courtSide);
float TennisDirectionToAngle(float tennisDirection);
float TennisDirectionToRadians(float tennisDirection);

/// The opposite direction. 0.5 becomes 1, not 0.
float MirrorTennisDirection(float tennisDirection);
inline float InvertDirection(float direction) {
    return MirrorTennisDirection(direction);
}

/// The angle between two directions, 0 to 0.5.
float DirectionsDiff(float direction1, float direction2);

/// Not the angle between them: from a difference above 0.5 half a turn is taken, so 0.9 and 0.1 are 0.3 apart.
/// The planner's threshold for a stop from a sprint is tuned to this.
float CaclDirectionDifference(float firstDirection, float secondDirection);

/// The target direction as the body sees it.
float RecalculateDirectionAccordingToBodyOrientation(float bodyOrientationDirection, float targetDirection);

/// The direction in which a body with these Euler angles looks.
float CalcDirectionToNet(glm::vec3 rotation, PlayerCourtSides courtSide);

/// The nearest of so many sectors, whose middles lie at 0, 1 / count, 2 / count...
int GetSector(float angle, int sectorCount);
inline int GetDirectionType(float angle) {
    return GetSector(angle, 8);
}

// Kinds of movement

/// Serves and swings, but for the low backhand topspin, the difficult returns of serve and the shots in a sprint.
bool IsShotMovement(MovementState movementState);
bool IsSmashShotMovement(MovementState movement);

/// The six ways of running.
bool IsMotionMovement(MovementState movement);
bool IsServeMovement(MovementState movement);

/// Swings that begin with a short run. They share two states, in which a selector tells them apart.
bool IsTwoStateShotMovement(MovementState shotMovement);
int GetAdjustmentShotSelectorParametrs(MovementState shotMovement);
int GetServeShotSelectorParametrs(MovementState serveShotMovement);

// Curves. A key that is moved in time finds its new place among the others.

engine::Keyframe CloneKeyframe(const engine::Keyframe& keyframe);
void ModifyKeyTime(engine::Curve& curve, std::size_t keyIndex, float time);
void ModifyKeyValue(engine::Curve& curve, std::size_t keyIndex, float value);
void ModifyKeyTimeAndValue(engine::Curve& curve, std::size_t keyIndex, float time, float value);

/// The key's time, from a curve over 0..1 into seconds.
float GetKeyValueFromNormalizedWithMaxValue(const engine::Curve& curve, std::size_t keyId, float maxCurveTime);

// Recordings

/// Fills and returns `state` from a character's animator and from what its movement system holds.
GameAnimatorState& GetFullGameAnimatorStateForCharacter(const engine::Animator& animator,
                                                        const AnimatorLayerInfo& layerInfo,
                                                        MovementState currentMovementState, GameAnimatorState& state);

/// Writes the ten recorded parameters; state and time stay as they are.
void ApplyFullAnimationState(engine::Animator& animator, const GameAnimatorState& state);

}  // namespace AnimationUtils
