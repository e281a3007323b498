/*
 * Bends the body during a swing so that the racket meets balls above or below the height of the
 * clip. The start of a swing picks a parameter set by ball height, the fixed update moves along
 * that set's amount curve with the clip, and the end of the swing begins a fade that finishes in
 * Reset. What reaches the IKExecutor is curve value times height share times the bone's rotation.
 * The same curve position, share and set index are what a recording keeps, so a replay can bend
 * the bones without knowing the swing. Init must come before all else.
 */
#include "match/character/animation/CharacterIKController.h"

#include "core/runtime/AutobugAssertation.h"
#include "core/util/RecordBinaryReader.h"
#include "core/util/RecordBinaryWriter.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ShownPose.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "match/character/animation/AnimationCustomTables.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/animation/AnimatorControllers.h"
#include "match/character/animation/AnimatorLayerInfo.h"
#include "match/character/animation/IKExecutor.h"
#include "match/character/animation/MotionData.h"
#include "match/character/model/BaseCharacter.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/motion/AnimatedMovementSystem.h"

namespace {

// Seconds after the end of a swing
constexpr float FadeOutDuration = 0.3f;
constexpr float ResetDelay = 1.0f;

constexpr glm::vec3 RacketCentreInHandPivot{0, 0, 0.5f};

}  // namespace

// Deserialize must read the fields in this order and these widths. The two floats go through two
// bytes and so lose some precision.
void CharacterIKController::CharacterIKState::Serialize(RecordBinaryWriter& writer) const {
    writer.Write(IkParametersId);
    writer.WriteAsTwoBytes(IKCurvePosition);
    writer.WriteAsTwoBytes(IKAmount);
}

void CharacterIKController::CharacterIKState::Deserialize(RecordBinaryReader& reader) {
    IkParametersId = reader.ReadInt32();
    IKCurvePosition = reader.ReadTwoBytesFloat();
    IKAmount = reader.ReadTwoBytesFloat();
}

void CharacterIKController::Init(BaseCharacter& character) {
    _character = &character;
}

void CharacterIKController::OnShotAnimationStart(MovementState shotMovementState, glm::vec3 ballReturnPosition,
                                                 PlayerCourtSides courtSide) {
    if (IsShotMovementSupportIK(shotMovementState)) {
        // Comes before the other steps: it clears the swing and the chosen set, and ChooseSet
        // takes a set that is still there for its own fallback.
        Reset();
        _shotMovementState = shotMovementState;
        ChooseSet(ballReturnPosition.y);
        _isIKInProgress = true;
    }

    // Stands after the block above because Reset ends any additional root motion. The velocities
    // are listed for one side of the court and are turned round for the top player.
    if (IsShotMovementRootmotionModified(shotMovementState)) {
        const glm::vec3 velocity = AnimationCustomTables::GetAdditionalRootmotionForShotMovement(shotMovementState);
        Body().IKExecutor().StartAdditionalRootmotion(courtSide == PlayerCourtSides::TopPlayer ? -velocity : velocity);
    }
}

/// The first set of the swing that fits the height; if none does, its first set, with no amount.
void CharacterIKController::ChooseSet(float ballHeight) {
    for (const IKShotParams& set : _IKShotParams) {
        if (set.ShotMovement != _shotMovementState) continue;
        // The fallback keeps the share of 0 that Reset left, so the swing runs with IK in progress
        // but without a bend.
        if (!_targetIKShotParams) _targetIKShotParams = &set;

        const Range& range = set.ShotHeightRange;
        // An upper set bends more the higher the ball is, a lower one the lower it is: a share of
        // 0.25 counts as 0.25 in an upper set and as 0.75 in a lower one. The first fit wins, so
        // the order of the table matters where ranges overlap.
        if (set.IsUpperShotBlend ? ballHeight > range.Min : ballHeight < range.Max) {
            const float share = range.MapValueNormalized(ballHeight);
            _heightIKAmountModifier = set.IsUpperShotBlend ? share : 1 - share;
            _targetIKShotParams = &set;
            return;
        }
    }
    // Reached when IsShotMovementSupportIK accepts a swing for which the table has no set. IK is
    // not yet marked as in progress then.
    if (!_targetIKShotParams) {
        throw engine::Exception(engine::Format("Call IK for Unsupported Movement: {0}", _shotMovementState));
    }
}

// Changes only the shown pose, nothing of the IK state. The IK covers the part of the height that
// its set can reach, and the lift is what remains.
void CharacterIKController::BendForTheEye(MovementState swing, float ballHeight, glm::vec2 beside,
                                          std::optional<float> secondsToBall) const {
    if (!engine::ShownPose::IsNeeded()) return;
    const std::optional<MotionData::Stroke> stroke = AnimatorControllers::Motions().StrokeOf(swing);
    if (!stroke) return;

    // The offsets of a set reach from one end of its range to the other, and no farther.
    float bentHeight = stroke->Height;
    for (const IKShotParams& set : _IKShotParams) {
        const bool isUsed = set.ShotMovement == swing && IsShotMovementSupportIK(swing);
        // With a stroke height of 1, an upper range of 1 to 1.4 and a ball at 1.6, the IK reaches
        // 1.4 and, at a ShownHeight of 1, the lift is 0.2. Without a fitting set the lift would be
        // the whole 0.6.
        if (isUsed && set.IsUpperShotBlend == (ballHeight > stroke->Height))
            bentHeight = engine::Clamp(ballHeight, set.ShotHeightRange.Min, set.ShotHeightRange.Max);
    }

    const CharacterBody& body = Body();
    const float lift = ballHeight / body.ShownHeight() - bentHeight;
    body.Animator().Shown().SetBend({{.State = AnimationUtils::MovementStateToStateHash(swing),
                                      .NormalizedTime = stroke->NormalizedContact,
                                      .Point = body.HandPivot().Local().Apply(RacketCentreInHandPivot),
                                      .Shift = {beside.x, lift, beside.y},
                                      .DueInSeconds = secondsToBall}});
}

void CharacterIKController::FixedUpdateCallBack(const AnimatorLayerInfo& layerInfo,
                                                MovementState currentMovementState) {
    if (!_isIKInProgress) return;

    if (_isOutOfShotTransition) {
        _transitionOutTime += engine::Clock::Step;
        // Reset writes the bones itself, so the update below is not needed.
        if (_transitionOutTime >= ResetDelay) return Reset();
        // Runs from where the swing left the curve towards its end: from 0.6, half the fade later,
        // to 0.8.
        _IKAmountCurvePosition =
            engine::Lerp(_transitionOutStartIKAmountCurvePosition, 1, _transitionOutTime / FadeOutDuration);
    } else if (!layerInfo.IsInTransition || currentMovementState == _shotMovementState) {
        // In a fade the latest time belongs to the next state. While another movement is current,
        // that is not the swing's time, so the position is held instead.
        _IKAmountCurvePosition = layerInfo.StateTimeNormalized_Latest();
    }
    UpdateIK();
}

void CharacterIKController::OnShotAnimationEnd() {
    // The bend is not dropped here; the fixed updates fade it out. Only the additional root motion
    // ends at once.
    _isOutOfShotTransition = true;
    _transitionOutStartIKAmountCurvePosition = _IKAmountCurvePosition;
    Body().IKExecutor().EndAdditionalRootmotion();
}

void CharacterIKController::Reset() {
    Body().IKExecutor().EndAdditionalRootmotion();
    SetAdditionalRootmotion({});
    _heightIKAmountModifier = 0;
    _isIKInProgress = false;
    _isOutOfShotTransition = false;
    _transitionOutStartIKAmountCurvePosition = 0;
    _transitionOutTime = 0;
    _shotMovementState = MovementState::None;

    // Must run after the share is set to 0 and before the set is forgotten. It then writes zero
    // rotations to the bones; with no set it would do nothing and the last bend would stay.
    UpdateIK();
    _targetIKShotParams = nullptr;
}

void CharacterIKController::SetAdditionalRootmotion(glm::vec3 additionalRootmotion) {
    Body().IKExecutor().MovementAdditionalRootmotion = additionalRootmotion;
}

float CharacterIKController::UpdateIK(const IKShotParams& ikParams, float ikCurvePosition, float ikHeightModifier) {
    // A curve value of 0.5 and a share of 0.8 give 0.4, so a bone's rotation of 10 becomes 4.
    const float amount = ikParams.IKAmountCurve.Evaluate(ikCurvePosition) * ikHeightModifier;
    IKExecutor& executor = Body().IKExecutor();
    for (const engine::Bone bone : IKExecutor::Bones) {
        executor.SetIKParametrs(bone, ikParams.GetRotationAmountForBone(bone) * amount);
    }
    return amount;
}

float CharacterIKController::UpdateIK() {
    return _targetIKShotParams ? UpdateIK(*_targetIKShotParams, _IKAmountCurvePosition, _heightIKAmountModifier) : 0;
}

CharacterIKController::CharacterIKState& CharacterIKController::WriteCharacterIKState(
    CharacterIKState& characterIKState) const {
    if (_isIKInProgress) {
        // The id is the set's place in the table, so reordering the table changes what existing
        // recordings show. While IK is in progress a set is always chosen.
        const auto id = static_cast<std::int32_t>(_targetIKShotParams - _IKShotParams.data());
        characterIKState = {id, _IKAmountCurvePosition, _heightIKAmountModifier};
    } else {
        // The other two fields keep their old values and mean nothing beside this id.
        characterIKState.IkParametersId = CharacterIKState::NoParameters;
    }
    return characterIKState;
}

void CharacterIKController::ApplyCharacterIKState(const CharacterIKState& ikState) {
    // An id outside the table leaves the bones as they are.
    if (ikState.IkParametersId < 0 || ikState.IkParametersId >= std::ssize(_IKShotParams)) return;
    UpdateIK(_IKShotParams[ikState.IkParametersId], ikState.IKCurvePosition, ikState.IKAmount);
}

std::string CharacterIKController::GetIKLog() const {
    return engine::Format("Is IK in progress: {0}\nTarget height: {1}\nAmount Curve Position: {2}\n", _isIKInProgress,
                          _heightIKAmountModifier, _IKAmountCurvePosition);
}

bool CharacterIKController::IsShotMovementSupportIK(MovementState shotMovementState) {
    using enum MovementState;
    // Every swing accepted here needs at least one set in the table, or its start throws.
    switch (shotMovementState) {
        case VolleyForehandShot:
        case VolleyBackhandShot:
        case VolleyForehand_Updated:
        case VolleyBackhand_Updated:
        case OverheadBackhand:
        case AdjustmentVolleyForehand:
        case QuickVolleyForehand:
        case QuickVolleyBackhand:
        case LowVolleyForehand:
        case LowVolleyBackhand:
        case StretchVolleyForehand:
        case StretchVolleyBackhand:
        case DifficultStretchVolleyForehand:
        case DifficultStretchVolleyBackhand: return true;
        case TopspinForehandShot:
        // Asked anew at each call, so the flag decides at the start of a swing whether it gets IK.
        case TopspinBackhandShot: return !AnimatedMovementSystem::IsBlendSliceShots;
        default: return false;
    }
}

bool CharacterIKController::IsShotMovementRootmotionModified(MovementState shotMovementState) {
    // Both swings also support IK, so they get a bend and a push.
    return shotMovementState == MovementState::DifficultStretchVolleyForehand ||
           shotMovementState == MovementState::DifficultStretchVolleyBackhand;
}

CharacterBody& CharacterIKController::Body() const {
    // The character is dereferenced even before the check, so Init must have run.
    AutobugAssertation::IsNotNull(_character->Body(), "_character.Body != null");
    return *_character->Body();
}
