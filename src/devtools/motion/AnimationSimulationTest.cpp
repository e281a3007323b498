#include "devtools/motion/AnimationSimulationTest.h"

#include "core/util/GameSerializer.h"
#include "devtools/motion/RootMotionMesuarment.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scene.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/Racket.h"

using engine::Format;
using engine::NameIdOf;

namespace {

constexpr std::string_view UsualAnimationList[] = {
    "sprintForwards_Right", "sprintForwards_Left", "changeToRight", "changeToLeft", "readyShot",
    "readyFloatingForwards", "splitStep", "ReadyServeLong", "ready", "pushLeft", "pushLeftBackwards",
    "pushLeftForwards", "pushBackwards", "pushRight", "pushRightBackwards", "pushRightForwards", "pushForwards",
    "sprintBackwards", "sprintForwards", "sprintForwards_RightForwards", "runRevRight", "runRevLeft",
    "ChangeHardToRight", "ChangeHardToLeft", "ReadyReciveServe", "ReadyServe", "ReadyCommon",
    // The shots must be the last part of the list.
    "smash", "topspinForehand", "topspinForehandWide", "volleySliceBackhand", "volleyForehand", "sliceBackhand",
    "lobForehand", "lobBackhand", "topspinBackhand", "volleyForehandFlat", "volleyForehand_Short",
    "volleyForehand_Updated", "volleyBackhand_Updated", "volleyBackhand", "bendShotGeneral", "volleyBackhand_Short"};

constexpr auto AnimationShotsList = std::span(UsualAnimationList).last<16>();

constexpr std::string_view AnimationBlendTreeNamesList[] = {
    "BlendTreeAdjustShort",      "BlendTreeCrossSteps", "BlendTreeSprint",
    "BlendTreeCrossSteps2",      "BlendTreeAdjust",     "BlendTreeShuffleWide",
    "BlendTreeFollow",           "BlendTreeStop",       "BlendTreeWalk",
    "BlendTreeShuffle",          "BlendTreeStopShort",  "BlendTreeTurnSprint",
    "BlendTreeTurnSprint_NoJump"};

constexpr int DirectionQuantize = 32;
constexpr float DirectionStep = 1.0f / DirectionQuantize;
constexpr float MoveFadeSeconds = 0.2f;

std::string PlaceText(glm::vec3 place) {
    return Format("({0:0.00}, {1:0.00}, {2:0.00})", place.x, place.y, place.z);
}

}  // namespace

std::string AnimationSimulationTest::PathToRootMotionXML_Usual_animation_info() const {
    return Folder + "/root_motion_usual_anim_info.xml";
}

std::string AnimationSimulationTest::PathToRootMotionXML_Shot_animation_info() const {
    return Folder + "/root_motion_shot_anim_info.xml";
}

std::string AnimationSimulationTest::PathToRootMotionXML_BlendTrees_Info() const {
    return Folder + "/root_motion_blend_tree_info.xml";
}

void AnimationSimulationTest::takeRacket() {
    _currentRacquet =
        &engine::Instantiate<Racket>(Racet, &Body->HandPivot().Object(), {.Rotation = engine::Euler(90, 0, 0)});
}

void AnimationSimulationTest::OnStart() {
    takeRacket();
    Body->Animator().SetController(AnimatorController);
    PlayCurrentState();
}

void AnimationSimulationTest::OnStep() {
    _duration += engine::Clock::Step;
}

void AnimationSimulationTest::OnLateFrame() {
    const bool isShots = MeasurmentType == MeasurmentTypes::shotsAnimations;
    const bool isDue = isShots ? bodyInBestHitPosition : Body->Animator().Current().NormalizedTime >= 1;
    if (isDue && !IsThrough()) {
        MeasurmentType == MeasurmentTypes::BlendTrees ? TakeBlendTreeSample() : TakeSample();
        PlayCurrentState();
        if (isShots) {
            bodyInBestHitPosition = false;
            engine::Log::Info(PlaceText(_currentRacquet->RacketCenter()));
        }
    }

    // If saving fails it throws before the flag is cleared, so it is tried again in the next frame.
    if (IsThrough() && _saveToXML) {
        Save();
        _saveToXML = false;
    }
}

std::span<const std::string_view> AnimationSimulationTest::StateNames() const {
    switch (MeasurmentType) {
        case MeasurmentTypes::BlendTrees: return AnimationBlendTreeNamesList;
        case MeasurmentTypes::shotsAnimations: return AnimationShotsList;
        default: return UsualAnimationList;
    }
}

void AnimationSimulationTest::PlayCurrentState() {
    if (IsThrough()) return;

    Body->Transform().SetPosition({});
    _duration = 0;

    engine::Animator& animator = Body->Animator();
    animator.Play(NameIdOf(StateNames()[_animationNumber]));
    animator.SetFloat(AnimationUtils::SPEED_PARAMETR_HASH, 1);
    animator.SetFloat(AnimationUtils::DIRECTION_PARAMETR_HASH, _direction);
    if (MeasurmentType == MeasurmentTypes::BlendTrees) _direction += DirectionStep;
    animator.Update(engine::Clock::Step);
}

void AnimationSimulationTest::TakeSample() {
    const std::string_view name = StateNames()[_animationNumber++];
    const glm::vec3 body = Body->Transform().Position();
    const glm::vec3 point = MeasurmentType == MeasurmentTypes::shotsAnimations ? _currentRacquet->RacketCenter() : body;
    _usualRootMotionInfos.emplace_back(std::string(name), NameIdOf(name), point, _duration,
                                       glm::length(body) / _duration);
}

/// Each tree is played in 33 directions, from 0 to 1.
void AnimationSimulationTest::TakeBlendTreeSample() {
    const std::string_view name = StateNames()[_animationNumber];
    const glm::vec3 body = Body->Transform().Position();
    _blendTreesAnimationInfo.emplace_back(std::string(name), NameIdOf(name), DirectionQuantize,
                                          _direction - DirectionStep, glm::length(body) / _duration, body, _duration);
    Body->Transform().SetPosition({});
    if (_direction > 1) {
        _direction = 0;
        ++_animationNumber;
    }
}

void AnimationSimulationTest::Save() const {
    if (MeasurmentType == MeasurmentTypes::BlendTrees) {
        GameSerializer::SerializeToXML(PathToRootMotionXML_BlendTrees_Info(), _blendTreesAnimationInfo);
    } else if (MeasurmentType == MeasurmentTypes::shotsAnimations) {
        GameSerializer::SerializeToXML(PathToRootMotionXML_Shot_animation_info(), _usualRootMotionInfos);
    } else {
        GameSerializer::SerializeToXML(PathToRootMotionXML_Usual_animation_info(), _usualRootMotionInfos);
    }
}

engine::Routine AnimationSimulationTest::Move(std::string stateName, float direction, float speed, float time) {
    co_await engine::Seconds{1};

    Body->Transform().SetPosition({});
    Body->Animator().CrossFade(NameIdOf(stateName), MoveFadeSeconds);
    Body->Animator().SetFloat(AnimationUtils::DIRECTION_PARAMETR_HASH, direction);
    co_await engine::Seconds{time};

    const glm::vec3 end = Body->Transform().Position();
    engine::Log::Info(Format("GGGGG {0}", PlaceText(end)));
    engine::Log::Info(Format("Travel: {0} target: {1}", glm::length(end), speed * time));
    Body->Animator().CrossFade(NameIdOf("ready"), MoveFadeSeconds);
}

engine::Routine AnimationSimulationTest::CheckMove(std::string stateName, float direction, float animationSpeed,
                                                   float duration) {
    return RootMotionMesuarment::CheckMove(Body, std::move(stateName), direction, animationSpeed, duration);
}
