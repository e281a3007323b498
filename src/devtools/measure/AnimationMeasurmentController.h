#pragma once

#include <string>
#include <vector>

#include "core/types/BodyTypes.h"
#include "engine/math/Curve.h"
#include "engine/overlay/OverlayPanel.h"
#include "engine/scene/Component.h"
#include "match/character/animation/StateRootMotionInfo.h"
#include "match/character/motion/MovementState.h"

class ClubMemberCharacter;
namespace engine {
class Animator;
}

/// Plays movement states on a body on the court, and compares the speeds in the planner's table with what the body
/// does: either one state at a time, or a walk to and fro between three points, in two sequences of states.
class AnimationMeasurmentController : public engine::Component {
public:
    /// One state of such a walk.
    struct Animation {
        MovementState Movement = MovementState::CrossStep;
        float NormalizedDistanceEnd = 1;  // the next one begins after this share of the way
        float TransitionDuration = 0.2f;  // seconds; a one-shot state ends earlier by this time
        float Speed = 1;
        float AdditionalRootmotion = 0;  // metres per second
        bool IsOneShot = false;          // the state ends by itself, not by the distance
        bool IsUpdateDirection = true;
    };

    struct AnimationSequence {
        std::vector<Animation> Animations;
        bool IsPlayStopAnimation = true;

        glm::vec3 StartPos{0}, EndPos{0};
        float Direction = 0, Duration = 0;
        float NormalizedDistanceToTarget = 0;
        bool IsCrossfadeToNextAnimation = false;

        void Init(glm::vec3 start, glm::vec3 end);
        /// Called in every physics step.
        void Update(glm::vec3 position, const Animation& executed, const engine::Animator& animator);
    };

    AnimationSequence FirstSequence{{{MovementState::Adjust, 0.15f}, {MovementState::CrossStep, 1}}, false};
    AnimationSequence SecondSequence{{{MovementState::Shuffle, 0.7f}, {MovementState::Adjust, 1}}};
    Animation StopAnimation{.Movement = MovementState::Ready, .IsOneShot = true, .IsUpdateDirection = false};
    std::vector<glm::vec3> Waypoints{{-3, 0, -11}, {3, 0, -11}, {0, 0, -7}};

    // What Play plays, and how
    MovementState State = MovementState::Adjust, StateToBlend = MovementState::None;
    float TimeScale = 1, Direction = 0;
    float AdditionalRootmotionAmount = 0;  // metres per second, for states of running
    /// When true, the body is lifted along a curve over the state's normalized time.
    bool IsApplyCustomRootmotion = false;
    engine::Curve CustomRootmotionCurve = engine::Curve::Linear({{0, 0}, {0.5f, 1}, {1, 0}});
    float CustomRootmotionHeight = 0.5f;

    BodyTypes BodyType() const { return _bodyType; }
    /// Shows a body of this type, in its own clothes.
    void SetBodyType(BodyTypes bodyType);

    void Play();
    void PlayAnimationSequnce();
    /// Goes to the next or the previous state; does nothing beyond the last and the first.
    void SwitchMovementState(bool isNext);

    /// The walk's speed by the table, and as measured.
    std::string Measured() const;
    /// When the last swing of Play met the ball, and when it ended.
    const std::string& LastShot() const { return _lastShot; }

protected:
    void OnStart() override;

private:
    void OnStep() override;
    void EnterCourt();
    engine::Animator& Animator() const;
    void SetDirection(float direction) const;
    void CrossFadeTo(MovementState state) const;
    void CrossFadeTo(const Animation& step, float direction) const;
    engine::Routine PlayAnimationSequncePath();
    engine::Routine PlaySequence(AnimationSequence& sequence);
    void MeasureSpeed(const AnimationSequence& sequence, const Animation& step);

    BodyTypes _bodyType = BodyTypes::AfricanAmerican;
    engine::Ref<ClubMemberCharacter> _character;
    std::vector<StateInfo_DirectionalSpeed> _rootMotionsSpeed;
    engine::Handle _walk;
    glm::vec3 _start{0}, _previousPosition{0};
    float _duration = 0;
    bool _isApplyAdditionalRootmotion = false;
    float _desiredSpeed = 0, _currentSpeed = 0, _averageSpeed = 0, _sequenceDuration = 0;
    std::string _lastShot;
};

class AnimationMeasurmentPanel : public engine::OverlayPanel {
public:
    explicit AnimationMeasurmentPanel(AnimationMeasurmentController& controller);

    engine::overlay::Label State{"State"};
    engine::overlay::Button Previous{"Previous state"}, Next{"Next state"}, Play{"Play it"}, Walk{"Walk to and fro"};
    engine::overlay::Slider Direction{"Direction", 0, 1, 0}, Speed{"Speed", 0.1f, 2, 1};
    engine::overlay::Slider ExtraMotion{"Extra run (m/s)", 0, 4, 0};
    engine::overlay::Dropdown Blend, Body;
    engine::overlay::Toggle Lift{"Lift the body on a curve"};
    engine::overlay::Slider LiftHeight{"Lift (m)", 0, 2, 0.5f};
    engine::overlay::Label Measured, LastShot;

protected:
    void Refresh() override;

private:
    AnimationMeasurmentController& _controller;
};
