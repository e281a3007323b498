#include "match/character/animation/AnimationUtils.h"

#include <algorithm>
#include <cmath>
#include <span>
#include <unordered_map>

#include "core/diagnostics/NotImplementedException.h"
#include "engine/animation/Animator.h"
#include "engine/math/Curve.h"
#include "engine/math/Math.h"
#include "match/character/animation/AnimatorLayerInfo.h"
#include "match/character/animation/GameAnimatorState.h"

namespace AnimationUtils {
namespace {

using enum MovementState;

struct StateNames {
    MovementState State;
    std::string_view Name;
    std::string_view FemaleName = Name;
    engine::NameId FemaleHash = engine::NameIdOf(FemaleName);
};

// Recordings store the hashes of these names, so not even a misspelling may change.
constexpr StateNames Names[] = {
    {Ready, "Ready"},
    {SplitStep, "splitStep"},
    {CrossStep, "BlendTreeCrossSteps_Sprint"},
    {CrossStep2, "BlendTreeCrossSteps2_Sprint"},
    {Shuffle, "BlendTreeShuffle_Sprint"},
    {ShuffleWide, "BlendTreeShuffleWide_Sprint"},
    {Adjust, "BlendTreeAdjust"},
    {Sprint, "BlendTreeSprint"},
    {Disapointment, "BlendTreeDisapointment_Discrete"},
    {Follow, "BlendTreeFollow"},
    {Stop, "BlendTreeStopShort"},
    {Walk, "BlendTreeWalk", "BlendTreeWalk_Female"},
    {ServeShot, "servePerfect"},
    {TopspinForehandShot, "topspinForehand"},
    {TopspinBackhandShot, "topspinBackhand"},
    {SliceForehandShot, "SliceForehand"},
    {SliceBackhandShot, "SliceBackhand"},
    {FlatForehandShot, "flatForehand"},
    {FlatBackhandShot, "flatBackhand"},
    {VolleyForehandShot, "volleyForehandFlat"},
    {VolleyBackhandShot, "volleyBackhand"},
    {VolleyForehand_Updated, "volleyForehand_Updated"},
    {VolleyBackhand_Updated, "volleyBackhand_Updated"},
    {LobForehand, "lobForehand"},
    {LobBackhand, "lobBackhand"},
    {Smash, "Smash"},
    {OverheadForehand, "OverheadForehand"},
    {OverheadBackhand, "OverheadBackhand"},
    {AdjustmentVolleyForehand, "volleyAdjustmetnForehand"},
    {LowTopspinForehandShot, "topspinLowForehand"},
    {LowTopspinBackhandShot, "TopspinLowBackhand"},
    {AdjustmenntTopspinForehand, "BlendTreeAdjustShot"},
    {AdjustmentTopspinBackhand, "BlendTreeAdjustShot"},
    {ReverseForehand, "ReverseForehand"},
    {BackpedalingAdjustmentForehand, "BackpedalingAdjustmentForehand"},
    {TopspinForehandWide, "topspinForehandWide"},
    {QuickVolleyForehand, "QuickVolleyForehand"},
    {QuickVolleyBackhand, "QuickVolleyBackhand"},
    {LowVolleyForehand, "LowQuickVolleyForehand"},
    {LowVolleyBackhand, "LowQuickVolleyBackhand"},
    {StretchVolleyForehand, "StretchVolleyForehand"},
    {StretchVolleyBackhand, "StretchVolleyBackhand"},
    {ForwardVolleyForehand, "ForwardVolleyForehand"},
    {ForwardVolleyBackhand, "ForwardVolleyBackhand"},
    {ServeReturnDifficultForehand, "ServeReturnDifficultForehand"},
    {ServeReturnDifficultBackhand, "ServeReturnDifficultBackhand"},
    {DifficultStretchVolleyForehand, "DifficultStretchVolleyForehand"},
    {DifficultStretchVolleyBackhand, "DifficultStretchVolleyBackhand"},
    {CloseVolleyForehand, "CloseForehandVolley"},
    {CloseVolleyBackhand, "CloseBackhandVolley"},
    {CloseVolleyForwardsBackhand, "CloseForwardsBackhandVolley"},
    {HalfVolleyForehand, "HalfVolleyForehand"},
    {HalfVolleyBackhand, "HalfVolleyBackhand"},
    {HalfVolleyForwardsForehand, "HalfVolleyForwardsForehand"},
    {HalfVolleyForwardsBackhand, "HalfVolleyForwardsBackhand"},
    {AdjustmentSmash, "BlendTreeFollow"},
    {AdjustmentOverheadForehand, "BlendTreeFollow"},
    {AdjustmentOverheadBackhand, "BlendTreeFollow"},
    {ChangeHardToRight, "ChangeHardToRight"},
    {ChangeHardToLeft, "ChangeHardToLeft"},
    {TurnSprint, "BlendTreeTurnSprint"},
    {TurnSprint_NoJump, "BlendTreeTurnSprint_NoJump"},
    {Relaxed_1, "Relaxed"},
    {Relaxed_2, "Relaxed_2"},
    {Relaxed_3, "Relaxed_3"},
    {Relaxed_4, "Relaxed_4"},
    {ServeBallBounce, "ServePreparationBallBounce"},
    {TurnToServeStanceRight, "ToServeStanceTurnRight"},
    {TurnToServeStanceLeft, "ToServeStanceTurnLeft"},
    {TurnFromServeStanceRight, "FromServeStanceTurnRight"},
    {TurnFromServeStanceLeft, "FromServeStanceTurnLeft"},
    {FreeTurnInMotion, "TurnInMotionBlendTree", "TurnInMotionBlendTree_Female"},
    {FreeRelaxedTurn, "TurnOnSpotRelaxedBlendTree"},
    {LoseShotForehand, "LoseShotForehand"},
    {LoseShotBackhand, "LoseShotBackhand"},
    {MissServeForehand, "MissServeForehand"},
    {MissServeBackhand, "MissServeBackhand"},
    {NeutralShotForehand, "NeutralShotForehand"},
    {NeutralShotBackhand, "NeutralShotBackhand"},
    {WinShotForehand, "WinShotForehand"},
    {WinShotBackhand, "WinShotBackhand"},
    {LoseMatch, "LoseMatch"},
    {WinMatch, "WinMatch"},
    {WinMatchHandWaving, "WinMatchHandWaving"},
    {WalkBackwards, "WalkBackwards"},
    {Empty, "Empty"},
    {None, "None"},
    {ServeShotAlternative, "ServePerfect_Alternative"},
    {SmallJump, "PreAdjustmentJump"},
    {ShotWithSprintForehand, "ShotWithSprintForehand"},
    {ShotWithSprintBackhand, "ShotWithSprintBackhand"},
    {StopQuickSprintRight90, "StopQuickSprintRight90"},
    {StopQuickSprintLeft90, "StopQuickSprintLeft90"},
    {Toss, "ServeToss"},
    {ServeHit, "ServeHit"},
    {StopFromSprint, "BlendTreeStopFromSprint_Short"},
    {Congratulations_1, "Congratulations_1"},
    {Congratulation_2, "Congratulations_2"},
};

constexpr bool IsInOrderOfValues(std::span<const StateNames> names) {
    int value = 0;
    return std::ranges::all_of(names, [&](const StateNames& row) { return static_cast<int>(row.State) == value++; });
}
static_assert(std::size(Names) == MovementStateCount && IsInOrderOfValues(Names));

bool IsBetween(MovementState state, MovementState first, MovementState last) {
    return first <= state && state <= last;
}

float WrapUp(float direction) {
    return direction < 0 ? direction + 1 : direction;
}

const engine::Keyframe& KeyAt(const engine::Curve& curve, std::size_t index) {
    if (index >= curve.Keys().size()) throw engine::Exception("The curve has no key " + std::to_string(index));
    return curve.Keys()[index];
}

const StateNames& StateNamesOf(MovementState movementState) {
    const int value = static_cast<int>(movementState);
    if (value < 0 || value >= MovementStateCount) {
        throw NotImplementedException("No state name for: " + std::to_string(value));
    }
    return Names[value];
}

}  // namespace

std::string_view MovementStateToStateName(MovementState movementState, bool isMale) {
    const StateNames& names = StateNamesOf(movementState);
    return isMale ? names.Name : names.FemaleName;
}

engine::NameId MovementStateToStateHash(MovementState movementState) {
    return StateNamesOf(movementState).FemaleHash;
}

std::string_view StateHashToStateName(engine::NameId stateHash) {
    static const auto namesByHash = [] {
        std::unordered_map<engine::NameId, std::string_view> names;
        for (const StateNames& row : Names) {
            for (const std::string_view name : {row.Name, row.FemaleName}) names.emplace(engine::NameIdOf(name), name);
        }
        return names;
    }();
    const auto found = namesByHash.find(stateHash);
    return found == namesByHash.end() ? "Undefined" : found->second;
}

float CalculateAngleToTargetPos(glm::vec3 currentPos, glm::vec3 targetPos, PlayerCourtSides courtSide) {
    glm::vec3 way = engine::Normalize(targetPos - currentPos);
    if (courtSide != PlayerCourtSides::BottomPlayer) way = -way;
    return WrapUp(engine::SimMath::Atan2(way.x, way.z) * engine::Rad2Deg / 360);
}

glm::vec3 TennisDirectionToNormalizedVector(float tennisDirection, PlayerCourtSides courtSide) {
    if (courtSide == PlayerCourtSides::TopPlayer) tennisDirection = MirrorTennisDirection(tennisDirection);
    const auto [sine, cosine] = engine::SimMath::SinCos(TennisDirectionToRadians(tennisDirection));
    return {sine, 0, cosine};
}

float TennisDirectionToAngle(float tennisDirection) {
    return tennisDirection * 360;
}

float TennisDirectionToRadians(float tennisDirection) {
    return TennisDirectionToAngle(tennisDirection) * engine::Deg2Rad;
}

float MirrorTennisDirection(float tennisDirection) {
    const float turned = tennisDirection + 0.5f;
    return turned > 1 ? turned - 1 : turned;
}

float DirectionsDiff(float direction1, float direction2) {
    const float difference = std::abs(direction1 - direction2);
    return difference > 0.5f ? 1 - difference : difference;
}

float CaclDirectionDifference(float firstDirection, float secondDirection) {
    const float difference = std::abs(firstDirection - secondDirection);
    return difference > 0.5f ? difference - 0.5f : difference;
}

float RecalculateDirectionAccordingToBodyOrientation(float bodyOrientationDirection, float targetDirection) {
    return WrapUp(targetDirection - bodyOrientationDirection);
}

float CalcDirectionToNet(glm::vec3 rotation, PlayerCourtSides courtSide) {
    const float direction = engine::Clamp(std::abs(rotation.y), 0, 360) / 360;
    return courtSide == PlayerCourtSides::TopPlayer ? WrapUp(direction - 0.5f) : direction;
}

int GetSector(float angle, int sectorCount) {
    angle = engine::Clamp01(angle);
    const auto count = static_cast<float>(sectorCount);
    for (int sector = 0; sector < sectorCount; ++sector) {
        if (angle < static_cast<float>(sector + 1) / count - 1 / (2 * count)) return sector;
    }
    return 0;
}

bool IsShotMovement(MovementState movementState) {
    return IsBetween(movementState, ServeShot, LowTopspinForehandShot) ||
           IsBetween(movementState, AdjustmenntTopspinForehand, ForwardVolleyBackhand) ||
           IsBetween(movementState, DifficultStretchVolleyForehand, AdjustmentOverheadBackhand) ||
           movementState == ServeShotAlternative;
}

bool IsSmashShotMovement(MovementState movement) {
    return IsBetween(movement, Smash, OverheadBackhand) ||
           IsBetween(movement, AdjustmentSmash, AdjustmentOverheadBackhand);
}

bool IsMotionMovement(MovementState movement) {
    return IsBetween(movement, CrossStep, Sprint);
}

bool IsServeMovement(MovementState movement) {
    return movement == ServeShot || movement == ServeHit || movement == ServeShotAlternative;
}

bool IsTwoStateShotMovement(MovementState shotMovement) {
    return shotMovement == AdjustmenntTopspinForehand || shotMovement == AdjustmentTopspinBackhand ||
           IsBetween(shotMovement, AdjustmentSmash, AdjustmentOverheadBackhand);
}

int GetAdjustmentShotSelectorParametrs(MovementState shotMovement) {
    switch (shotMovement) {
        case AdjustmentTopspinBackhand: return 1;
        case AdjustmentOverheadBackhand: return 2;
        case AdjustmentOverheadForehand: return 3;
        case AdjustmentSmash: return 4;
        default: return 0;
    }
}

int GetServeShotSelectorParametrs(MovementState serveShotMovement) {
    return serveShotMovement == ServeShotAlternative ? 1 : 0;
}

engine::Keyframe CloneKeyframe(const engine::Keyframe& keyframe) {
    return keyframe;
}

void ModifyKeyTime(engine::Curve& curve, std::size_t keyIndex, float time) {
    ModifyKeyTimeAndValue(curve, keyIndex, time, KeyAt(curve, keyIndex).Value);
}

void ModifyKeyValue(engine::Curve& curve, std::size_t keyIndex, float value) {
    ModifyKeyTimeAndValue(curve, keyIndex, KeyAt(curve, keyIndex).Time, value);
}

void ModifyKeyTimeAndValue(engine::Curve& curve, std::size_t keyIndex, float time, float value) {
    engine::Keyframe key = CloneKeyframe(KeyAt(curve, keyIndex));
    key.Time = time;
    key.Value = value;
    curve.MoveKey(keyIndex, key);
}

float GetKeyValueFromNormalizedWithMaxValue(const engine::Curve& curve, std::size_t keyId, float maxCurveTime) {
    return KeyAt(curve, keyId).Time * maxCurveTime;
}

GameAnimatorState& GetFullGameAnimatorStateForCharacter(const engine::Animator& animator,
                                                        const AnimatorLayerInfo& layerInfo,
                                                        MovementState currentMovementState, GameAnimatorState& state) {
    state.Speed = animator.GetFloat(SPEED_PARAMETR_HASH);
    state.Direction = animator.GetFloat(DIRECTION_PARAMETR_HASH);
    state.Ready = animator.GetFloat(READY_PARAMETR_HASH);
    state.AdjustmentShotSelector = animator.GetInt(ADJUSTMENT_SHOT_SELECTOR_PARAMETR_HASH);
    state.ServeShotSelector = animator.GetInt(SERVE_SHOT_SELECTOR_PARAMETRS_HASH);
    state.DirectionDiscrete = animator.GetFloat(DIRECTION_DISCRETE_PARAMETR_HASH);
    state.DirectionDisapointment = animator.GetFloat(DIRECTION_DISAPOINTMENT_PARAMETR_HASH);
    state.ShotSpeed = animator.GetFloat(SHOT_SPEED_PARAMETR_HASH);
    state.LoopingDirection = animator.GetFloat(LOOPING_DIRECTION_PARAMETR_HASH);
    state.SliceShotSelector = animator.GetInt(SLICE_SHOT_SELECTOR);
    state.MovementState = currentMovementState;
    // A looping state counts its rounds, and would soon pass what two bytes hold.
    const float time = layerInfo.StateTimeNormalized_Latest();
    state.StateNormalizedTime = time - std::trunc(time);
    return state;
}

void ApplyFullAnimationState(engine::Animator& animator, const GameAnimatorState& state) {
    animator.SetFloat(SPEED_PARAMETR_HASH, state.Speed);
    animator.SetFloat(DIRECTION_PARAMETR_HASH, state.Direction);
    animator.SetFloat(READY_PARAMETR_HASH, state.Ready);
    animator.SetInt(ADJUSTMENT_SHOT_SELECTOR_PARAMETR_HASH, state.AdjustmentShotSelector);
    animator.SetInt(SERVE_SHOT_SELECTOR_PARAMETRS_HASH, state.ServeShotSelector);
    animator.SetFloat(DIRECTION_DISCRETE_PARAMETR_HASH, state.DirectionDiscrete);
    animator.SetFloat(DIRECTION_DISAPOINTMENT_PARAMETR_HASH, state.DirectionDisapointment);
    animator.SetFloat(SHOT_SPEED_PARAMETR_HASH, state.ShotSpeed);
    animator.SetFloat(LOOPING_DIRECTION_PARAMETR_HASH, state.LoopingDirection);
    animator.SetInt(SLICE_SHOT_SELECTOR, state.SliceShotSelector);
}

}  // namespace AnimationUtils
