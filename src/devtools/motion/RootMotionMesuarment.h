#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "match/character/animation/StateRootMotionInfo.h"
#include "match/character/motion/MovementState.h"

class CharacterBody;
namespace engine {
class Animator;
class ControllerAsset;
}  // namespace engine

/// Makes the two tables with which the planner works, by stepping a real body's animator by hand and reading where the
/// body ends up. It is used by --measure-motion. The body stays where the last measurement left it.
class RootMotionMesuarment : public engine::Component {
public:
    enum class MeasurmentTypes { Speed, DistanceAndTime };

    // Settings

    engine::Ref<CharacterBody> Body;
    std::shared_ptr<const engine::ControllerAsset> AnimatorController;

    /// The state that is measured and logged at the start (scene "root-motion").
    MovementState Movement = MovementState::Adjust;
    float Direction = 0;

    static std::string PathToRootMotionXML_Speed();
    static std::string PathToRootMotionXML_DistanceAndDuration();

    /// The names of all states that the planner may play once.
    static std::vector<std::string_view> OneShotStateNames();

    /// Every measurement throws for a state that the controller does not have.
    std::vector<StateInfo_DirectionalSpeed> StartMesuarmentStateSpeed();
    std::vector<StateInfo_DistanceAndTime> StartMeasureStateDurationAndDistance(
        std::span<const std::string_view> stateNames);

    /// The speeds in 32 directions.
    StateInfo_DirectionalSpeed MeasureStateSpeed(std::string_view stateName);

    /// The direction, with the mean speed of ten runs of `time` seconds each, converted to a playback speed of 1.
    KeyValuePairOfSingleSingle MeasureStateSpeed(std::string_view stateName, float direction, float animationSpeed,
                                                 float time);

    /// A state that leads to another by itself is measured together with that one. Throws for a state that has not
    /// ended after a minute.
    StateInfo_DistanceAndTime MeasureStateDurationAndDistance(std::string_view stateName, float animationSpeed,
                                                              float direction);

    /// Lets a body play a state in game time, and logs how far it got.
    static engine::Routine CheckMove(engine::Ref<CharacterBody> body, std::string stateName, float direction,
                                     float animationSpeed, float duration);

protected:
    void OnStart() override;

private:
    void Begin(std::string_view stateName, float animationSpeed, float direction);
    engine::Animator& Animator() const;
};
