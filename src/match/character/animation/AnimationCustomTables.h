#pragma once

#include <glm/glm.hpp>
#include <vector>

#include "core/types/PlayerCourtSides.h"
#include "core/types/ShotTypes.h"
#include "match/character/adjustment/AdjustmentShotTypes.h"
#include "match/character/animation/StateRootMotionInfo.h"
#include "match/character/motion/MovementState.h"

/// How far and how fast every animation carries a character, known before it is played: planners trust these numbers
/// to the centimetre. Those of the runs are measured (--measure-motion); those of the swings stand in one table
/// in the source file, and the clips are made to fit them.
///
/// Metres, seconds and tennis directions. A displacement is told in the character's frame unless it says otherwise:
/// x to its right, z towards the net.
namespace AnimationCustomTables {

inline constexpr float MAX_VOLLEY_ANIMATION_DEPTH_SHIFT = 1.1f;  // metres
inline constexpr float CHANGE_HARD_ANIMATION_DURATION = 0.57f;
inline constexpr float SHOT_ANIMATION_TIME_ERROR = 0.15f;
inline constexpr float STOP_FROM_SPRINT_ANIMATION_DURATION = 0.3f;

// How long a swing takes from its start to the contact

inline constexpr float TOPSPIN_SHOT_ANIMATION_DURATION = 0.65f;
inline constexpr float SLICE_BASELINE_SHOT_ANIMATION_DURATION = 0.55f;
inline constexpr float FLAT_BASELINE_SHOT_ANIMATION_DURATION = 0.55f;
inline constexpr float VOLLEY_FORHAND_SHOT_ANIMATION_DURATION = 0.4f;
inline constexpr float VOLLEY_BACKHAND_SHOT_ANIMATION_DURATION = 0.45f;
inline constexpr float DIFFICULT_VOLLEY_SHOT_ANIMATION_DURATION = 0.3f;
inline constexpr float PERFECT_LOB_SHOT_ANIMATION_DURATION = 0.5f;
inline constexpr float SMASH_SHOT_ANIMATION_DURATION = 0.5f;
inline constexpr float OVERHEAD_FOREHAND_SHOT_ANIMATION_DURATION = 0.7f;
inline constexpr float OVERHEAD_BACKHAND_SHOT_ANIMATION_DURATION = 0.7f;
inline constexpr float ADJUSTMENT_VOLLEY_SHOT_ANIMATION_DURATION = 0.53f;
inline constexpr float LOW_TOPSPIN_FOREHAND_DURATION = 0.6f;
inline constexpr float LOW_TOPSPIN_BACKHAND_DURATION = 0.7f;
inline constexpr float ADJUSTMENT_SHOT_ANIMATION_DURATION = 1.1f;
inline constexpr float REVERSE_SHOT_ANIMATION_DURATION = 0.96f;
inline constexpr float BACKPEDALING_ADJUSTMENT_SHOT_DURATION = 1;
inline constexpr float TOPSPIN_FOREHAND_WIDE_SHOT_DURATION = 0.9f;
inline constexpr float QUICK_VOLLEY_FOREHAND_DURATION = 0.4f;
inline constexpr float QUICK_VOLLEY_BACKHAND_DURATION = 0.45f;
inline constexpr float LOW_VOLLEY_FOREHAND_DURATION = 0.6f;
inline constexpr float LOW_VOLLEY_BACKHAND_DURATION = 0.65f;
inline constexpr float STRETCH_VOLLEY_FOREHAND_DURATION = 0.4f;
inline constexpr float STRETCH_VOLLEY_BACKHAND_DURATION = 0.4f;
inline constexpr float FORWARD_VOLLEY_FOREHAND_DURATION = 0.4f;
inline constexpr float FORWARD_VOLLEY_BACKHAND_DURATION = 0.4f;
inline constexpr float SERVE_RETURN_DIFFICULT_FOREHAND = 0.4f;
inline constexpr float SERVE_RETURN_DIFFICULT_BACKHAND = 0.55f;
inline constexpr float DIFFICULT_STRETCH_VOLLEY_FOREHAND_DURATION = 0.5f;
inline constexpr float DIFFICULT_STRETCH_VOLLEY_BACKHAND_DURATION = 0.5f;
inline constexpr float CLOSE_VOLLEY_FOREHAND_DURATION = 0.4f;
inline constexpr float CLOSE_VOLLEY_BACKHAND_DURATION = 0.4f;
inline constexpr float CLOSE_VOLLEY_FORWARS_BACKHAND_DURATION = 0.35f;
inline constexpr float HALF_VOLLEY_FOREHAND_DURATION = 0.5f;
inline constexpr float HALF_VOLLEY_BACKHAND_DURATION = 0.52f;
inline constexpr float HALF_VOLLEY_FORWARDS_FOREHAND_DURATION = 0.65f;
inline constexpr float HALF_VOLLEY_FORWARDS_BACKHAND_DURATION = 0.65f;
inline constexpr float ADJUSTMENT_SMASH_ANIMATION_DURATION = 1;
inline constexpr float ADJUSTMENT_OVERHEAD_FOREHAND_ANIMATION_DURATION = 1.1f;
inline constexpr float ADJUSTMENT_OVERHEAD_BACKHAND_ANIMATION_DURATION = 1.15f;
inline constexpr float SHOT_WITH_SPRINT_FOREHAND = 0.67f;
inline constexpr float SHOT_WITH_SPRINT_BACKHAND = 0.4f;

// The measured tables

/// Reads both tables unless that has been done. Throws if one is missing or broken; the next call tries again.
void TryInitAnimationCustomTables();

/// The state's first row in the distance table (one-shots) or in the speed table; none if it has no row there.
const StateRootMotionInfo* GetStateInfoForMovementState(MovementState movementState, bool isOneShot);
const StateInfo_DirectionalSpeed* GetStateInfoSpeedForMovementState(MovementState movementState);

// Swings

/// The seconds from the start of a swing to the contact. Every hand but the forehand counts as backhand.
float GetShotAnimationDuration(AdjustmentShotTypes shotType, ShotHandTypes handType);

/// The seconds from the start of a swing's state to the contact; 0 for a serve and for what is no swing.
float GetShotAnimationDuration(MovementState movementState);

/// The way from the root at the start of the swing to the racket's centre at the contact; zero for what is no swing.
/// The two-state swings have their own tables below.
glm::vec3 GetShotAnimationShift(MovementState movementState);
glm::vec3 GetShotAnimationShift(AdjustmentShotTypes adjustmentShotType, ShotHandTypes handType);

/// The length of GetShotAnimationShift over the duration: metres per second.
float GetShotAnimationSpeed(AdjustmentShotTypes shotType, ShotHandTypes handType);

/// The seconds from the start of the swing until the character is free again; 0 for what is no swing.
float GetShotAnimationHitEndEventTime(MovementState movementState);

/// The factor by which the swing is played; 1 for what is no swing.
float ShotMovementStateSpeed(MovementState movementState);

/// The length in clip seconds of the four swings whose speed is controlled; 0 for all others.
float GetFullShotAnimationDuration(MovementState shotMovement);

/// Metres per second that the two widest volleys get on top of their clips.
glm::vec3 GetAdditionalRootmotionForShotMovement(MovementState shotMovement);

// Two-state swings: a short run in a direction, then the stroke

using SectorShift = glm::vec3 (*)(int sector, ShotHandTypes handType);

/// Overheads and the smash only run backwards: any direction but 0.5 throws, as does a swing of another type.
glm::vec3 GetAsjutmentShotAnimationShiftInDirectionInterpolated(float direction, ShotHandTypes handType,
                                                                AdjustmentShotTypes adjustmentShotType);
glm::vec3 AdjustmentShotInterpolation(float direction, ShotHandTypes handType, SectorShift blendValuesCallback);
glm::vec3 GetAdjustmentTopspinShotAnimationShiftInSectorWithHandType(int sector, ShotHandTypes handType);
glm::vec3 GetAdjustmentOverheadShotAnimationShiftInSector(int sector, ShotHandTypes handType);
glm::vec3 GetAdjustmentSmashShotAnimationShiftInSector(int sector, ShotHandTypes handType);

// Into a sprint and out of it

glm::vec3 GetTurnToSprintBlendTreeDistanceInDirectionInterpolated(float direction);

/// The direction tells whether a turn to the rear goes over the right or the left shoulder.
glm::vec3 GetTurnSprintBlendTreeDitanceInSector(int sector, float direction);
float GetTurnSprintBlendTreeDurationInDirectionInterpolated(float direction);
float GetTurnSprintBlendTreeDurationInSector(int sector, float direction);

/// The way that a stop from a sprint takes, in world axes.
glm::vec3 GetStopFromSprintRootmotionInDirection(float direction, PlayerCourtSides courtSide);

/// How far before its target a sprint begins to stop: the length of the stop's way.
float GetStopFromSprintTriggerDistance(float direction);

/// The length of the fade into the stop.
float GetStopFromSprintTransitionDuration(float direction);

}  // namespace AnimationCustomTables
