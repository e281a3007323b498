#pragma once

#include "ai/learning/PluginAI.h"
#include "match/character/motion/CharacterMotion.h"

struct GoalEventArgs;
struct MatchInfo;

/// The player's adviser in training matches: Character::AssistantAI. It is a second agent on the player's character,
/// which never moves it: its decisions are only suggested, while the player seems to need help. That is in the first
/// match, in a beginner's losing streak, and after the player has missed a ball or not run back.
class AssistantAI : public PluginAI {
public:
    struct AssistantSuggestionEventArgs {
        SuggestedTennisAction SuggestedAction;
        PlayerCourtSides CharacterCourtSide;
    };

    /// Raised at most once for a move and once for a shot, for each ball.
    static inline engine::Event<const AssistantSuggestionEventArgs&> AssistantSuggection_E;

    /// Which kinds of advice may be given now. They are decided again at every serve.
    bool IsSendShotSuggestion = false;
    bool IsSendMoveSuggestion = false;
    bool IsSendLobSuggection = false;

    /// What has been suggested since the last strike or serve.
    std::optional<SuggestedTennisAction> SuggestedMoveAction, SuggestedShotAction;

    /// Must be called before every match.
    void SetActive(bool state, const MatchInfo& matchInfo);

    /// Forgets how the player has played so far.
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

    /// Whether the player has missed a ball since the flags were last decided.
    bool _isMissShot = false;
    bool _isMissRecoveryToBaseline = false, _isMissRecoverytoNet = false;

    bool _isLooseInRow = false;
    int _loosePointsInRow = 0, _winPointsAfterLooseInRow = 0;

    bool _isLastRecoverySuggestionToBaseline = false;
    glm::vec3 _lastRecoverySuggestion, _lastCharacterPosOnRecoverySuggestion, _lastRecoveryVector;
};
