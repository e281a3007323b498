#pragma once

#include <cstdint>
#include <glm/glm.hpp>
#include <optional>
#include <span>
#include <string>

#include "core/types/PlayerCourtSides.h"
#include "engine/base/Ref.h"
#include "match/character/animation/IKShotParams.h"

class AnimatorLayerInfo;
class BaseCharacter;
class CharacterBody;
class RecordBinaryReader;
class RecordBinaryWriter;

/// Bends a swing towards a ball that is higher or lower than its clip expects: chooses the set of offsets when the
/// swing starts, drives it in every physics step and lets it die away afterwards. One per character, owned by its
/// movement system, which also resets it at every new serve and at the start and the end of a match.
class CharacterIKController {
public:
    /// What a recorded frame keeps of it: 8 bytes.
    struct CharacterIKState {
        static constexpr std::int32_t NoParameters = -1;

        std::int32_t IkParametersId = 0;  // the place in the list of sets
        float IKCurvePosition = 0;
        float IKAmount = 0;  // the height's share

        CharacterIKState() = default;
        CharacterIKState(std::int32_t id, float curvePosition, float amount)
            : IkParametersId(id), IKCurvePosition(curvePosition), IKAmount(amount) {}
        explicit CharacterIKState(RecordBinaryReader& reader) { Deserialize(reader); }

        void Reset() { *this = {}; }
        void Serialize(RecordBinaryWriter& writer) const;
        void Deserialize(RecordBinaryReader& reader);

        bool operator==(const CharacterIKState&) const = default;
    };

    /// The sets must outlive the controller.
    explicit CharacterIKController(std::span<const IKShotParams> sets = IKShotParams::All()) : _IKShotParams(sets) {}

    void Init(BaseCharacter& character);

    /// Chooses the set for a swing that meets the ball at `ballReturnPosition`, in the world. Throws for a swing that
    /// supports bending and has no set.
    void OnShotAnimationStart(MovementState shotMovementState, glm::vec3 ballReturnPosition,
                              PlayerCourtSides courtSide);

    /// At a swing's start; no rule sees it. The racket is shown at the ball's height if the swing has no set, so
    /// many metres to the right and forwards of its clip, and not before the ball is there.
    void BendForTheEye(MovementState swing, float ballHeight, glm::vec2 beside = glm::vec2(0),
                       std::optional<float> secondsToBall = {}) const;

    /// Called in every physics step, after the movement system has taken its snapshot of the base layer.
    void FixedUpdateCallBack(const AnimatorLayerInfo& layerInfo, MovementState currentMovementState);

    void OnShotAnimationEnd();
    void Reset();

    /// Metres per second in the world that a run gets in this step on top of its clip.
    void SetAdditionalRootmotion(glm::vec3 additionalRootmotion);

    /// Hands the offsets to the body and returns their amount.
    float UpdateIK(const IKShotParams& ikParams, float ikCurvePosition, float ikHeightModifier);

    /// Hands over the same offsets once more. Does nothing and returns 0 while no set is chosen.
    float UpdateIK();

    CharacterIKState& WriteCharacterIKState(CharacterIKState& characterIKState) const;

    /// Takes over a recorded state. One whose id is not in the list is ignored.
    void ApplyCharacterIKState(const CharacterIKState& ikState);

    std::string GetIKLog() const;

    static bool IsShotMovementSupportIK(MovementState shotMovementState);
    static bool IsShotMovementRootmotionModified(MovementState shotMovementState);

private:
    void ChooseSet(float ballHeight);
    CharacterBody& Body() const;

    std::span<const IKShotParams> _IKShotParams;
    engine::Ref<BaseCharacter> _character;

    bool _isIKInProgress = false;
    float _heightIKAmountModifier = 1;
    MovementState _shotMovementState = MovementState::None;
    const IKShotParams* _targetIKShotParams = nullptr;
    float _IKAmountCurvePosition = 0;

    bool _isOutOfShotTransition = false;
    float _transitionOutStartIKAmountCurvePosition = 0;
    float _transitionOutTime = 0;
};
