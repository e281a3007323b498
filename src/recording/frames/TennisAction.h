#pragma once

#include <glm/vec3.hpp>
#include <string>

#include "match/input/ShotPoint.h"
#include "recording/frames/BaseGameplayAction.h"

/// A player's command, as it is recorded and as an agent decides it: 42 bytes.
struct TennisAction : BaseGameplayAction {
    glm::vec3 Position;  // from the centre of the court; zero for a command without a place
    bool IsBottomPlayer = false;
    ShotTypes ShotType = ShotTypes::None;  // a CameraSwitch keeps the camera's type here
    float Power = 0;
    float Precision = 0;
    bool IsFastMotion = false;
    ShotCircleModifierType ShotCircleModifier = ShotCircleModifierType::None;
    TimingState ShotTiming = TimingState::None;

    TennisAction() = default;
    TennisAction(std::int32_t frameNumber, ActionsType actionType, bool isBottomPlayer, glm::vec3 position,
                 ShotTypes shotType, float power, float precision, ShotCircleModifierType modifier, TimingState timing);
    TennisAction(std::int32_t frameNumber, ActionsType actionType, bool isBottomPlayer, glm::vec3 position,
                 ShotTypes shotType, float power, float precision, bool isFastMotion, TimingState timing);

    /// These two are for commands. For a recorded SetServeHitPoint both are false.
    bool IsServeHitPoint() const { return ActionType == ActionsType::SetHitPoint && ShotType == ShotTypes::Serve; }
    bool IsNonServeHitPoint() const { return ActionType == ActionsType::SetHitPoint && ShotType != ShotTypes::Serve; }

    std::string ToString() const;

    void Serialize(RecordBinaryWriter& writer) const override;
    void Deserialize(RecordBinaryReader& reader) override;
};

enum class SuggestionDisplayType { None, Hint, Blocker };
ENUM_NAMES(SuggestionDisplayType, None, Hint, Blocker)

/// A command that the assistant or a lesson proposes to the player.
struct SuggestedTennisAction {
    ::TennisAction TennisAction;
    SuggestionDisplayType SuggestionType = SuggestionDisplayType::None;
    bool IsMoveToNetSuggestion = false;

    glm::vec3 Position() const { return TennisAction.Position; }
    ShotTypes ShotType() const { return TennisAction.ShotType; }
    ActionsType ActionType() const { return TennisAction.ActionType; }
    bool IsServeHitPoint() const { return TennisAction.IsServeHitPoint(); }
    bool IsHintOrBlockerSuggestion() const {
        return SuggestionType == SuggestionDisplayType::Hint || SuggestionType == SuggestionDisplayType::Blocker;
    }
};
