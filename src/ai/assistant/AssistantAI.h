#pragma once

#include "ai/learning/PluginAI.h"
#include "match/character/motion/CharacterMotion.h"

struct GoalEventArgs;
struct MatchInfo;

/// The player's adviser in training matches: Character::AssistantAI. It is a second agent on the player's character
/// that never moves it. What it decides is suggested instead, as long as the player seems to need help: in the first
/// match, in a beginner's losing streak, and after a missed ball or recovery.
class AssistantAI : public PluginAI {
public:
    struct AssistantSuggestionEventArgs {
        SuggestedTennisAction SuggestedAction;
        PlayerCourtSides CharacterCourtSide;
    };

    /// At most one move and one shot for each ball.
    static inline engine::Event<const AssistantSuggestionEventArgs&> AssistantSuggection_E;

    /// What may be suggested. They are set anew at every serve.
    bool IsSendShotSuggestion = false;
    bool IsSendMoveSuggestion = false;
    bool IsSendLobSuggection = false;

    /// What has been suggested since the last strike or serve.
    std::optional<SuggestedTennisAction> SuggestedMoveAction, SuggestedShotAction;

    /// Before every match.
    void SetActive(bool state, const MatchInfo& matchInfo);

    /// Forgets how the player has fared.
    void InitAssistant();

    std::string GetLog() const;

protected:
    void OnEnable() override;
    void OnMatchStart(const MatchStartEventArgs& start) override;
    void ActionExecution() override;
    bool IsNeedToDelayRecovery() const override { return false; }

private:
    void OnNewServe();
    void OnGoal(const GoalEventArgs& goal);
    void OnRecoveryStatus(const CharacterMotion::RecoveryStatusEventArgs& recovery);
    void DropSuggestions();

    void UpdateSuggestionsSendFlags();
    bool IsLooseInRowActivity() const;

    void SuggestMove(const TennisAction& move);
    void SuggestShot(TennisAction shot);
    void Send(const SuggestedTennisAction& suggestion) const;
    SuggestionDisplayType GetMoveSuggestionType(glm::vec3 characterPosition, glm::vec3 suggestedPosition);
    bool IsShowBlockersForMissedRecovery() const;

    /// The player has let a ball go by since the flags were last set.
    bool _isMissShot = false;
    bool _isMissRecoveryToBaseline = false, _isMissRecoverytoNet = false;

    bool _isLooseInRow = false;
    int _loosePointsInRow = 0, _winPointsAfterLooseInRow = 0;

    bool _isLastRecoverySuggestionToBaseline = false;
    glm::vec3 _lastRecoverySuggestion, _lastCharacterPosOnRecoverySuggestion, _lastRecoveryVector;
};
