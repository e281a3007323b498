#pragma once

#include <vector>

#include "engine/math/Curve.h"
#include "engine/overlay/OverlayPanel.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"
#include "match/character/animation/IKShotParams.h"

class CharacterBody;
class StatePlayer;
enum class EquipmentSlot;
namespace engine {
class Animator;
}

// Small components for developer scenes. Each stands beside an animated body.

/// Bends trunk and racket arm to reach a ball at any height, with one of the sets of offsets for a swing.
class TestIKController : public engine::Component {
public:
    float Height = 0;  // from 0 to 1
    std::vector<::IKShotParams> IKShotParamsList = ::IKShotParams::All();
    /// Bends by the whole offset all the time, instead of following the swing's curve.
    bool UpdateIK = false;
    MovementState TargetShotMovement = MovementState::None;
    bool IsUpperBlend = false;

    /// The set that was used last; none if there is none for the swing.
    const ::IKShotParams* IKShotParams() const { return _ikShotParams; }
    float IKAmount() const { return _ikAmount; }

protected:
    void OnEnable() override;

private:
    void OnIkPass(engine::Animator& animator);

    const ::IKShotParams* _ikShotParams = nullptr;
    float _ikAmount = 0;
};

/// Turns the spine along a curve, for a swing that is played during a run.
class HumanBoneRotator : public engine::Component {
public:
    static constexpr float RotationSpeed = 1.8f, RotationAmount = 70, RestingAngle = 270;  // degrees

    engine::Curve TorsoRotationCurve = engine::Curve::Linear({{0, 0}, {0.4f, 1}, {1, 0}});
    glm::vec3 SpineRotation{0};

    void RotateTorso();

protected:
    void OnEnable() override;

private:
    void OnFrame() override;

    bool _isTorsoRotated = false;
    float _timer = 0;
};

/// Starts a run, and after a while a swing during it.
class ShotInMotionTest : public engine::Component {
public:
    static constexpr double ShotDelay = 2.3;  // seconds

    MovementState Run = MovementState::Shuffle, Swing = MovementState::TopspinForehandShot;
    float Direction = 0.25f;

    void StartShotInMotion();
    void Shot();
    void RotateTorso();

private:
    void OnFrame() override;
    engine::Routine ShotAfter(double seconds);
};

/// Puts the next top, bottom or shoes of the catalogue on the body.
class EquipmentTest : public engine::Component {
public:
    void SwitchUpper();
    void SwitchLower();
    void SwitchShoes();

private:
    void OnFrame() override;
    void Switch(EquipmentSlot slot, std::size_t& last);

    std::size_t _upper = 0, _lower = 0, _shoes = 0;
};

/// Plays one volley again and again, whenever V is pressed.
class AnimationTests : public engine::Component {
public:
    void PlayVolley();

private:
    void OnFrame() override;
};

/// Notes when a swing has ended so far that its player may move again.
class CharacterAnimationMeasurment : public engine::Component {
public:
    /// That moment of the last swing, in game time.
    float HitEndTime() const { return _hitEndTime; }

protected:
    void OnEnable() override;

private:
    void OnHitEnd();

    float _hitEndTime = 0;
};

/// Draws two rings round a character, for the near and the middle distances of a run.
class AnimatedMovementSystemUI : public engine::Component {
public:
    static constexpr float NearRadius = 1, MiddleRadius = 2.5f;  // metres

protected:
    void OnEnable() override;
};

/// The panel for all of these: chooses a swing and a height, and shows the result. Space plays the swing again.
class IKSetupController : public engine::OverlayPanel {
public:
    explicit IKSetupController(StatePlayer& player);

    void PlayAnimation();

    engine::overlay::Dropdown Movement;
    engine::overlay::Toggle UpperBlend{"For balls above the clip's"}, WholeOffset{"The whole offset at once"};
    engine::overlay::Slider Height{"Height", 0, 1, 0}, TimeScale{"Time scale", 0, 1, 1};
    engine::overlay::Button Play{"Play (Space)"}, ShotInMotion{"A swing in a run"}, Torso{"Turn the torso"};
    engine::overlay::Button Volley{"A volley (V)"};
    engine::overlay::Button Top{"Next top (Q)"}, Bottom{"Next bottom (W)"}, Shoes{"Next shoes (E)"};
    engine::overlay::Label Result, HitEnd;

protected:
    void Refresh() override;

private:
    StatePlayer& _player;
    TestIKController& _ik;
    CharacterAnimationMeasurment& _hitEnd;
    engine::Clock::Factor _speed;
};
