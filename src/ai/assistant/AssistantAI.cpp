#include "ai/assistant/AssistantAI.h"

#include "ai/knowledge/ACManager.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/types/GameplayExtentions.h"
#include "data/profile/PlayerData.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/model/Character.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/club/EnviromentController.h"

namespace {

// In a losing streak, only players with fewer training matches than this get help.
constexpr int TrainingMatchesOfBeginners = 10;
constexpr int LostPointsToBeginStreak = 4, WonPointsToEndStreak = 2;

// In metres from the net. A move that begins farther away than the first and ends nearer than the second goes to the
// net.
constexpr float BackCourtFrom = 7, NetCourtTo = 6;
constexpr float BaselineDepth = 11.89f, LeastRoomForLob = 4;

// In metres from the long axis of the court. A shot within the first distance is not worth a hint; a player within the
// second is in the middle.
constexpr float DullShotWidth = 1, MiddleWidth = 2;

// How far the player may be from the suggested place before it counts as missed, in metres.
constexpr float SmallestMiss = 1.5f, LargeMiss = 2, LargeMissInDepth = 3;

// In a rally with more strikes than this, the assistant insists that the player comes to the net.
constexpr int LongRallyInFirstMatch = 3, LongRally = 5;

bool IsFirstTutorialMatch() {
    return Grid::SEC->CurrentMatch && Grid::SEC->CurrentMatch->IsFirstTutorialMatch;
}

glm::vec3 OpenCorner(glm::vec3 opponent, PlayerCourtSides ownSide) {
    const CourtAreas& court = Grid::ENV->CourtAreas();
    const engine::Transform* left = IsBottom(ownSide) ? court.TopLeftShotPoint : court.BottomLeftShotPoint;
    const engine::Transform* right = IsBottom(ownSide) ? court.TopRightShotPoint : court.BottomRightShotPoint;
    return (court.NormalizePosition(opponent).x > 0 ? left : right)->Position();
}

}  // namespace

void AssistantAI::SetActive(bool state, const MatchInfo& matchInfo) {
    SetEnabled(state);
    SetActing(state);
    IsLearningFromHuman = false;
    if (!state) return;

    LoadKnowledge(Grid::ACM().AssistantKnowledge(), "assistantKnowledge.ack", matchInfo.OpponentName());
    SetDynamicShotActionFallback(true);
}

void AssistantAI::OnEnable() {
    PluginAI::OnEnable();
    WhileEnabled += Judge::NewServe_E.Connect(this, &AssistantAI::OnNewServe);
    WhileEnabled += Judge::Goal_E.Connect(this, &AssistantAI::OnGoal);
    WhileEnabled += Judge::MatchRestartedEvent.Connect(this, &AssistantAI::OnMatchStart);
    WhileEnabled += CharacterMotion::RecoveryStatus_E.Connect(this, &AssistantAI::OnRecoveryStatus);
    WhileEnabled += CharacterGameBehaviour::HitBall_E.Connect(this, &AssistantAI::DropSuggestions);
}

// When the player needs help

void AssistantAI::OnMatchStart(const MatchStartEventArgs& start) {
    PluginAI::OnMatchStart(start);
    InitAssistant();
}

void AssistantAI::InitAssistant() {
    _loosePointsInRow = _winPointsAfterLooseInRow = 0;
    _isLooseInRow = _isMissShot = _isMissRecoveryToBaseline = _isMissRecoverytoNet = false;
    UpdateSuggestionsSendFlags();
}

void AssistantAI::OnNewServe() {
    DropSuggestions();
    _lastRecoverySuggestion = _lastCharacterPosOnRecoverySuggestion = _lastRecoveryVector = glm::vec3(0);
    UpdateSuggestionsSendFlags();
}

void AssistantAI::DropSuggestions() {
    SuggestedMoveAction.reset();
    SuggestedShotAction.reset();
}

void AssistantAI::UpdateSuggestionsSendFlags() {
    const bool isActive = IsFirstTutorialMatch() || IsLooseInRowActivity();
    IsSendMoveSuggestion = isActive || _isMissRecoveryToBaseline;
    IsSendShotSuggestion = IsSendLobSuggection = isActive || _isMissShot;
    _isMissShot = _isLastRecoverySuggestionToBaseline = false;
}

bool AssistantAI::IsLooseInRowActivity() const {
    return _isLooseInRow && _character->PlayerData()->Statistics.TrainingMatchesPlayed < TrainingMatchesOfBeginners;
}

void AssistantAI::OnGoal(const GoalEventArgs& goal) {
    if (goal.GoalOfPlayer == PlayerCourtSides::None) return;

    if (goal.GoalOfPlayer != _character->CourtSide()) {
        if (goal.GoalReason == GoalReasonTypes::MissingShootPoint) IsSendShotSuggestion = _isMissShot = true;
        if (++_loosePointsInRow >= LostPointsToBeginStreak) _isLooseInRow = true;
        return;
    }

    _loosePointsInRow = 0;
    if (_isLooseInRow && ++_winPointsAfterLooseInRow >= WonPointsToEndStreak) {
        _isLooseInRow = false;
        _winPointsAfterLooseInRow = 0;
    }
}

void AssistantAI::OnRecoveryStatus(const CharacterMotion::RecoveryStatusEventArgs& recovery) {
    if (recovery.CharacterSide != _character->CourtSide()) return;

    if (_isLastRecoverySuggestionToBaseline) {
        _isMissRecoveryToBaseline = recovery.IsMissingRecovery;
        IsSendMoveSuggestion |= _isMissRecoveryToBaseline;
    } else {
        _isMissRecoverytoNet = !recovery.IsRecoveryPointSet;
        IsSendMoveSuggestion |= _isMissRecoverytoNet;
    }
}

// Suggesting

/// An action that may not be suggested now waits, until the agent decides something else.
void AssistantAI::ActionExecution() {
    if (!_actionToExecute || !IsActing()) return;

    const ActionsType type = _actionToExecute->ActionType;
    const bool mayShow = IsSendShotSuggestion || (IsSendLobSuggection && _actionToExecute->ShotType == ShotTypes::Lob);
    if (type == ActionsType::SetMovePoint && !SuggestedMoveAction && IsSendMoveSuggestion) {
        SuggestMove(*std::exchange(_actionToExecute, std::nullopt));
    } else if (type == ActionsType::SetHitPoint && !SuggestedShotAction && mayShow) {
        SuggestShot(*std::exchange(_actionToExecute, std::nullopt));
    }
}

void AssistantAI::SuggestMove(const TennisAction& move) {
    using AutoAdjustmentUtils::CalcDistanceToNet;
    const glm::vec3 position = _character->RootTransform().Position();
    const bool isToNet = CalcDistanceToNet(position) > BackCourtFrom && CalcDistanceToNet(move.Position) < NetCourtTo;
    _isLastRecoverySuggestionToBaseline = !isToNet;

    SuggestedMoveAction = {move, GetMoveSuggestionType(position, move.Position), isToNet};
    Send(*SuggestedMoveAction);
}

void AssistantAI::SuggestShot(TennisAction shot) {
    const glm::vec3 opponent = Grid::JDG->TopPlayer->RootTransform().Position();
    const float roomBehindOpponent = BaselineDepth - AutoAdjustmentUtils::CalcDistanceToNet(opponent);
    if (shot.ShotType == ShotTypes::Lob && roomBehindOpponent < LeastRoomForLob) shot.ShotType = ShotTypes::None;

    if (!shot.IsServeHitPoint()) {
        if (_character->GameBehaviour()->GameState() == GameStates::ServePreparation) return;

        const float width = std::abs(Grid::ENV->CourtAreas().NormalizePosition(shot.Position).x);
        if (width < DullShotWidth) shot.Position = OpenCorner(opponent, _character->CourtSide());
    }

    SuggestedShotAction = {shot, SuggestionDisplayType::Blocker};
    Send(*SuggestedShotAction);
}

void AssistantAI::Send(const SuggestedTennisAction& suggestion) const {
    AssistantSuggection_E.Raise({suggestion, _character->CourtSide()});
}

SuggestionDisplayType AssistantAI::GetMoveSuggestionType(glm::vec3 characterPosition, glm::vec3 suggestedPosition) {
    _lastRecoverySuggestion = suggestedPosition;
    _lastCharacterPosOnRecoverySuggestion = characterPosition;
    const glm::vec3 way = _lastRecoveryVector = characterPosition - suggestedPosition;
    if (glm::length(way) < SmallestMiss) return SuggestionDisplayType::None;

    const auto isInMiddle = [](glm::vec3 place) {
        return std::abs(Grid::ENV->CourtAreas().NormalizePosition(place).x) < MiddleWidth;
    };
    const bool isLargeMiss = isInMiddle(characterPosition) && isInMiddle(suggestedPosition)
                                 ? std::abs(way.z) >= LargeMissInDepth || std::abs(way.x) >= LargeMiss
                                 : glm::length(way) >= LargeMiss;
    return isLargeMiss && IsShowBlockersForMissedRecovery() ? SuggestionDisplayType::Blocker
                                                            : SuggestionDisplayType::Hint;
}

bool AssistantAI::IsShowBlockersForMissedRecovery() const {
    if (_isLastRecoverySuggestionToBaseline) return _isMissRecoveryToBaseline;
    if (!_isMissRecoverytoNet) return false;
    if (Grid::JDG->Score().GetLeadingPlayer() == Invert(_character->CourtSide())) return true;

    const ServeStatisticsData* serve = Grid::JDG->MatchStatistics()->CurrentServeStatistics();
    return serve && serve->ServeBallHitCount > (IsFirstTutorialMatch() ? LongRallyInFirstMatch : LongRally);
}

std::string AssistantAI::GetLog() const {
    using engine::Format;
    return Format("Is Send Shot Suggestion: {0} : {1}", IsSendShotSuggestion, SuggestedShotAction.has_value()) +
           Format("\nIs Send Move Suggestion: {0} : {1}", IsSendMoveSuggestion, SuggestedMoveAction.has_value()) +
           Format("\nIs Send Lob Suggestion: {0}", IsSendLobSuggection) +
           Format("\nIs Last Recovery To Baseline: {0}", _isLastRecoverySuggestionToBaseline) +
           Format("\nIs Missing Recovery To Baseline: {0}", _isMissRecoveryToBaseline) +
           Format("\nIs Missing Recovery To Net: {0}", _isMissRecoverytoNet) +
           Format("\nCharacter Pos: {0}", _lastCharacterPosOnRecoverySuggestion) +
           Format("\nRecovery Suggestion Pos: {0}", _lastRecoverySuggestion) +
           Format("\nRecovery Vector: {0}", _lastRecoveryVector) +
           Format("\nRecovery Distance: {0}", glm::length(_lastRecoveryVector)) +
           Format("\nIs Initial Assistant Activity: {0}", IsFirstTutorialMatch()) +
           Format("\nIs Loose In Row Assistant Activity: {0}", IsLooseInRowActivity()) +
           Format("\nLosee Points In Row: {0}", _loosePointsInRow) + Format("\nIs Loose In Row: {0}", _isLooseInRow) +
           Format("\nAfter Loose In Row Win Points: {0}", _winPointsAfterLooseInRow);
}
