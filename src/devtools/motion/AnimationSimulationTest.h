#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Resources.h"
#include "match/character/animation/StateRootMotionInfo.h"

class CharacterBody;
class Racket;
namespace engine {
class ControllerAsset;
}

/// Plays a list of states one after the other on a body that holds a racket, notes where body or racket end up, and
/// saves that as a report for whoever works on the clips. It runs once, from its start (scene "animation-report").
class AnimationSimulationTest : public engine::Component {
public:
    enum class MeasurmentTypes { usualAnimations, BlendTrees, shotsAnimations };
    friend ENUM_NAMES(MeasurmentTypes, usualAnimations, BlendTrees, shotsAnimations);

    // Settings

    MeasurmentTypes MeasurmentType = MeasurmentTypes::usualAnimations;
    engine::Ref<CharacterBody> Body;
    std::shared_ptr<const engine::ControllerAsset> AnimatorController;
    engine::SceneObject::Recipe Racet;
    std::string Folder = engine::Resources::Root() + "/AnimXml";  // beside the tables that the game uses

    /// To be set from outside when a swing meets the ball: the report on shots waits for it, and clears it.
    bool bodyInBestHitPosition = false;

    std::string PathToRootMotionXML_Usual_animation_info() const;
    std::string PathToRootMotionXML_Shot_animation_info() const;
    std::string PathToRootMotionXML_BlendTrees_Info() const;

    bool HasSaved() const { return !_saveToXML; }

    void takeRacket();

    // For checking a state by eye (scene "root-motion"). These log how far the body has got.

    /// `speed` is only compared with the result.
    engine::Routine Move(std::string stateName, float direction, float speed, float time);
    engine::Routine CheckMove(std::string stateName, float direction, float animationSpeed, float duration);

protected:
    void OnStart() override;
    void OnStep() override;
    void OnLateFrame() override;

private:
    std::span<const std::string_view> StateNames() const;
    bool IsThrough() const { return _animationNumber >= StateNames().size(); }

    void PlayCurrentState();
    void TakeSample();
    void TakeBlendTreeSample();
    void Save() const;

    engine::Ref<Racket> _currentRacquet;
    std::size_t _animationNumber = 0;
    float _direction = 0;  // the direction in which the state is played next
    float _duration = 0;   // seconds since the state began
    bool _saveToXML = true;

    std::vector<StateInfo_DistanceSpeedAndTime_ForUsualAnimations> _usualRootMotionInfos;
    std::vector<StateInfo_DirectionalSpeed_Duration_ForBlendTrees> _blendTreesAnimationInfo;
};
