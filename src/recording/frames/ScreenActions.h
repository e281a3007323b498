/*
 * Defines the records of touches, assistant hints, court markers and match advice that accompany
 * the commands in a recording. Each extends BaseGameplayAction, which supplies the action type and
 * the frame number, and adds its own fields through Serialize and Deserialize. The enums are
 * stored as numbers, so a new enumerator belongs at the end: one put in between would change the
 * meaning of recordings already made.
 */
#pragma once

#include "core/types/PlayerCourtSides.h"
#include "recording/frames/TennisAction.h"

// The actions that tell what the player touched and was shown. None of them changes the match.

/// 25 bytes.
struct TouchAction : BaseGameplayAction {
    // Relative to the view and not in pixels, so that a touch can be shown on a screen of another
    // size. The recorder sets z to 0.
    glm::vec3 ViewportPosition;  // x and y from 0 to 1
    // The recorder counts fingers from 0 and gives the mouse 0 as well.
    std::int32_t PointerId = 0;
    // Taken at the moment of the touch: the ball had last been hit from a side other than the
    // bottom one.
    bool IsSwipeAffectedGame = false;

    // Has to be declared, because the constructor below suppresses the implicit one.
    TouchAction() = default;
    TouchAction(std::int32_t frameNumber, ActionsType actionType, glm::vec3 viewportPosition, std::int32_t pointerId,
                bool isSwipeAffectedGame)
        : BaseGameplayAction(frameNumber, actionType),
          ViewportPosition(viewportPosition),
          PointerId(pointerId),
          IsSwipeAffectedGame(isSwipeAffectedGame) {}

    void Serialize(RecordBinaryWriter& writer) const override;
    void Deserialize(RecordBinaryReader& reader) override;
};

enum class AssistantHintState { None, ShotPoint, Recovery, Serve, ServeOptimal };

/// 58 bytes.
struct AssistantHintAction : BaseGameplayAction {
    // Has its own frame number, which need not equal that of the hint around it.
    TennisAction Suggestion;
    AssistantHintState HintState = AssistantHintState::None;
    SuggestionDisplayType SuggestionType = SuggestionDisplayType::None;

    AssistantHintAction() = default;
    AssistantHintAction(std::int32_t frameNumber, ActionsType actionType, TennisAction suggestion,
                        AssistantHintState hintState, SuggestionDisplayType suggestionType)
        : BaseGameplayAction(frameNumber, actionType),
          Suggestion(std::move(suggestion)),
          HintState(hintState),
          SuggestionType(suggestionType) {}

    void Serialize(RecordBinaryWriter& writer) const override;
    void Deserialize(RecordBinaryReader& reader) override;
};

/// A marker on the court appeared or went: 41 bytes.
struct IndicatorAction : BaseGameplayAction {
    enum class IndicatorTypes { None, PlannedShotPoint, ExecutedShotPoint, PlannedMovePoint, ExecutedMovePoint };

    PlayerCourtSides CourtSide = PlayerCourtSides::BottomPlayer;
    IndicatorTypes IndicatorType = IndicatorTypes::None;
    ShotTypes ShotType = ShotTypes::None;
    ::TimingState TimingState = ::TimingState::None;
    bool IsExsisted = false;
    glm::vec3 Position;
    float Value = 0;
    // Since Deserialize does not touch it, a freshly made object still has false here after
    // reading.
    bool IsFastMotion = false;  // not written

    void Reset() override;
    void Serialize(RecordBinaryWriter& writer) const override;
    void Deserialize(RecordBinaryReader& reader) override;
};

/// A piece of advice after the match: 12 bytes.
struct MatchReviewAction : BaseGameplayAction {
    enum class MatchAdvices {
        None,
        MissCourtTap,
        MissCourtSwipe,
        MissingRecovery,
        MissingQuickRecovery,
        ShotToOpponent,
        LobShot,
        PowerShot,
        MissingShotPoint
    };

    MatchAdvices MatchAdvice = MatchAdvices::None;

    // Assigning a new object resets the fields of the base too.
    void Reset() override { *this = {}; }
    void Serialize(RecordBinaryWriter& writer) const override;
    void Deserialize(RecordBinaryReader& reader) override;
};
