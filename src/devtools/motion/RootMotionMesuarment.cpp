#include "devtools/motion/RootMotionMesuarment.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/storage/Resources.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/model/CharacterBody.h"

using engine::Format;
using engine::NameIdOf;

namespace {

constexpr std::string_view _statesNames_forSpeedInDirectionMesuarment[] = {
    "BlendTreeShuffle", "BlendTreeCrossSteps", "BlendTreeAdjust", "BlendTreeCrossSteps2", "BlendTreeShuffleWide",
    "BlendTreeSprint", "BlendTreeWalk", "BlendTreeSlow",
    // Five states have other names in the game, like the walk of men.
    "BlendTreeCrossSteps_Sprint", "BlendTreeCrossSteps2_Sprint", "BlendTreeShuffle_Sprint",
    "BlendTreeShuffleWide_Sprint", "BlendTreeWalk_Female"};

constexpr int Directions = 32;
constexpr int RunsPerDirection = 10;
constexpr float RunSeconds = 3;
constexpr float RunStep = 0.01f;
constexpr float LongestState = 60;

}  // namespace

std::string RootMotionMesuarment::PathToRootMotionXML_Speed() {
    return engine::Resources::Root() + "/AnimXml/root_motion_speed.xml";
}

std::string RootMotionMesuarment::PathToRootMotionXML_DistanceAndDuration() {
    return engine::Resources::Root() + "/AnimXml/root_motion_distance_and_direction.xml";
}

std::vector<std::string_view> RootMotionMesuarment::OneShotStateNames() {
    std::vector<std::string_view> names;
    for (const MovementState state : engine::EnumValues<MovementState>()) {
        // The way to the serve uses a single round of the cross step, so that is measured too.
        const bool isRun = AnimationUtils::IsMotionMovement(state) || state == MovementState::Walk;
        if (state == MovementState::None || (isRun && state != MovementState::CrossStep)) continue;

        for (const bool isMale : {true, false}) {
            const std::string_view name = AnimationUtils::MovementStateToStateName(state, isMale);
            if (std::ranges::find(names, name) == names.end()) names.push_back(name);
        }
    }
    return names;
}

void RootMotionMesuarment::OnStart() {
    Animator().SetController(AnimatorController);

    const std::string_view stateName = AnimationUtils::MovementStateToStateName(Movement, /*isMale*/ false);
    const float speed = MeasureStateSpeed(stateName, Direction, /*animationSpeed*/ 1, RunSeconds).Value;
    engine::Log::Info(Format("{0} direction: {1} speed: {2}", stateName, Direction, speed));
}

std::vector<StateInfo_DirectionalSpeed> RootMotionMesuarment::StartMesuarmentStateSpeed() {
    Animator().SetController(AnimatorController);

    std::vector<StateInfo_DirectionalSpeed> table;
    for (const std::string_view name : _statesNames_forSpeedInDirectionMesuarment)
        table.push_back(MeasureStateSpeed(name));
    return table;
}

std::vector<StateInfo_DistanceAndTime> RootMotionMesuarment::StartMeasureStateDurationAndDistance(
    std::span<const std::string_view> stateNames) {
    std::vector<StateInfo_DistanceAndTime> table;
    for (const std::string_view name : stateNames) {
        table.push_back(MeasureStateDurationAndDistance(name, /*animationSpeed*/ 1, /*direction*/ 0));
    }
    return table;
}

StateInfo_DirectionalSpeed RootMotionMesuarment::MeasureStateSpeed(std::string_view stateName) {
    std::vector<KeyValuePairOfSingleSingle> speeds;
    for (int sector = 0; sector < Directions; ++sector) {
        const float direction = static_cast<float>(sector) / Directions;
        speeds.push_back(MeasureStateSpeed(stateName, direction, /*animationSpeed*/ 1, RunSeconds));
    }
    return {std::string(stateName), NameIdOf(stateName), Directions, std::move(speeds)};
}

KeyValuePairOfSingleSingle RootMotionMesuarment::MeasureStateSpeed(std::string_view stateName, float direction,
                                                                   float animationSpeed, float time) {
    Begin(stateName, animationSpeed, direction);

    engine::Animator& animator = Animator();
    float way = 0;
    for (int run = 0; run < RunsPerDirection; ++run) {
        const glm::vec3 start = Body->Transform().Position();
        // Rounding makes this 301 steps for 3 s, so every speed comes out a third of a percent too high. The planner is
        // tuned to the tables with this error.
        for (float elapsed = 0; elapsed < time; elapsed += RunStep) animator.Update(RunStep);
        way += glm::distance(start, Body->Transform().Position());
    }
    return {direction, way / RunsPerDirection / animationSpeed / time};
}

StateInfo_DistanceAndTime RootMotionMesuarment::MeasureStateDurationAndDistance(std::string_view stateName,
                                                                                float animationSpeed, float direction) {
    Begin(stateName, animationSpeed, direction);

    engine::Animator& animator = Animator();
    float duration = 0;
    do {
        if (duration > LongestState) throw engine::Exception(Format("The state '{0}' does not end", stateName));
        animator.Update(engine::Clock::Step);
        duration += engine::Clock::Step;
    } while (animator.InTransition() || animator.Current().NormalizedTime <= 1);

    return {std::string(stateName), NameIdOf(stateName), Body->Transform().Position(), duration};
}

engine::Routine RootMotionMesuarment::CheckMove(engine::Ref<CharacterBody> body, std::string stateName, float direction,
                                                float animationSpeed, float duration) {
    body->Animator().SetFloat(AnimationUtils::SPEED_PARAMETR_HASH, animationSpeed);
    body->Animator().SetFloat(AnimationUtils::DIRECTION_PARAMETR_HASH, direction);
    body->Animator().CrossFade(NameIdOf(stateName), 0);
    const glm::vec3 start = body->Transform().Position();

    co_await engine::Seconds{duration};

    const float way = glm::distance(start, body->Transform().Position());
    engine::Log::Info(Format("Travel: {0} speed: {1}", way, way / duration));
}

/// Puts the body at the origin, at the beginning of the state. It still faces the same way.
void RootMotionMesuarment::Begin(std::string_view stateName, float animationSpeed, float direction) {
    engine::Animator& animator = Animator();
    if (!animator.HasState(NameIdOf(stateName))) throw engine::Exception(Format("There is no state '{0}'", stateName));

    Body->Transform().SetPosition({});
    animator.Play(NameIdOf(stateName));
    animator.SetFloat(AnimationUtils::SPEED_PARAMETR_HASH, animationSpeed);
    animator.SetFloat(AnimationUtils::DIRECTION_PARAMETR_HASH, direction);
}

engine::Animator& RootMotionMesuarment::Animator() const {
    return Body->Animator();
}
