#include "profile/achievements/MatchAchievements.h"

#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/util/ConvertUtility.h"
#include "core/util/ExtentionMethods.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/camera/CameraController.h"
#include "profile/controller/PlayerController.h"

namespace Achievements {

namespace {

bool WasPlayedWithPerfectSwipes(const MatchStatisticsData& statistics) {
    bool hasStruck = false;
    for (const ServeStatisticsData& point : statistics.ServesStatistics) {
        for (const BallHitStatisticsData& hit : point.BallHitStatistics) {
            if (hit.ShotFromCourtSide != PlayerCourtSides::BottomPlayer) continue;
            if (hit.Timing != TimingState::Perfect && hit.Timing != TimingState::PerfectServeSwipe) return false;
            hasStruck = true;
        }
    }
    return hasStruck;
}

// Profiles store these flags. 0 stands for what does not count.

std::int32_t FlagOf(CameraTypes camera) {
    switch (camera) {
        case CameraTypes::ShortCourtCamera: return 1;
        case CameraTypes::BroadcastCamera: return 2;
        case CameraTypes::DefaultCourtUpCamera: return 4;
        case CameraTypes::ActionCamera: return 8;
        default: return 0;
    }
}

std::int32_t FlagOf(TutorialType challenge) {
    switch (challenge) {
        case TutorialType::Tap:  // a player is offered only one of these two
        case TutorialType::Swipe: return 1;
        case TutorialType::SwipeLob: return 2;
        case TutorialType::SwipeSlice: return 4;
        case TutorialType::SwipeTiming: return 8;
        default: return 0;
    }
}

}  // namespace

void CompleteMatchTypeAchievement::RestoreProgress(PlayerData& playerData) {
    if (_isWinInRow || !_useMatchType) return;

    const Data::PlayerStatistics& counted = playerData.Statistics;
    std::int32_t sum = 0;
    const auto add = [&](MatchTypes type, std::int32_t won, std::int32_t played) {
        if (_matchTypes.contains(type)) sum += _isWinMatch ? won : played;
    };
    add(MatchTypes::League, counted.LeagueMatchesWon, counted.LeagueMatchesPlayed);
    add(MatchTypes::Quick, counted.QuickMatchesWon, counted.QuickMatchesPlayed);
    add(MatchTypes::Tournament, counted.TournamentMatchesWon, counted.TournamentMatchesPlayed);
    add(MatchTypes::Friendly, counted.FriendlyMatchesWon, counted.FriendlyMatchesPlayed);
    if (!_useTrainingType) add(MatchTypes::Training, counted.TrainingMatchesWon, counted.TrainingMatchesPlayed);
    UpdateAchievementProgress(sum);
}

void CompleteMatchTypeAchievement::Subscribe(engine::Connections& whileTracking) {
    whileTracking += Judge::MatchEnd_E.Connect(this, &CompleteMatchTypeAchievement::OnMatchEnd);
}

void CompleteMatchTypeAchievement::OnMatchEnd(const MatchEndEventArgs& end) {
    if (end.IsForceStop || (_useMatchType && !_matchTypes.contains(end.MatchType()))) return;
    if (_useTrainingType && end.MatchInfo->TrainingType != _trainingType) return;

    if (end.WinnerSide == PlayerCourtSides::BottomPlayer || !_isWinMatch) {
        IncAchievementProgress();
    } else if (_isWinInRow) {
        ResetProgress();
    }
}

std::string ScoreShotTypeAchievement::GetLog() const {
    return AchievementTracker::GetLog() +
           (_isCompleteDuringMatch ? engine::Format(" Match {0}/{1}", _localProgress, TargetProgress()) : "");
}

void ScoreShotTypeAchievement::Subscribe(engine::Connections& whileTracking) {
    whileTracking += Judge::MatchStart_E.Connect([this] { _localProgress = 0; });
    whileTracking += MatchStatisticsData::MatchStatisticsUpdate_E.Connect(this, &ScoreShotTypeAchievement::OnPoint);
}

void ScoreShotTypeAchievement::OnPoint(const MatchStatisticsUpdateEventArgs& point) {
    const std::shared_ptr<MatchInfo>& match = Grid::JDG->CurrentOrPreviousMatch();
    AutobugAssertation::IsNotNull(match, "match != null");
    if ((_tieBreakOnly && !match->IsTieBreakOnly) || match->Type == MatchTypes::Tutorial) return;
    if (_ratedMatchOnly && !ExtentionMethods::IsRatedMatchType(match->Type)) return;
    if (point.ServeStatistics->GoalOfSide != PlayerCourtSides::BottomPlayer || !point.ServeStatistics->IsWinner())
        return;
    if (!IsAskedShot(point)) return;

    if (!_isCompleteDuringMatch || ++_localProgress == _matchTargetProgress) IncAchievementProgress();
}

bool ScoreShotTypeAchievement::IsAskedShot(const MatchStatisticsUpdateEventArgs& point) const {
    const BallHitStatisticsData* hit = point.LastBallHitStatistics;
    if (!hit || (_useShotType && hit->ShotType != _targetShotType)) return false;
    if (_useScoreType && !HasFlag(point.ServeStatistics->ScoreType, static_cast<ScoreType>(_targetScoreType)))
        return false;
    return !_isPowerShot || hit->IsPowerShot;
}

void CompleteMatchConditionAchievement::Subscribe(engine::Connections& whileTracking) {
    whileTracking += CharacterGameBehaviour::HitBall_E.Connect(this, &CompleteMatchConditionAchievement::OnHitBall);
    whileTracking += Character::CommanderSet_E.Connect(this, &CompleteMatchConditionAchievement::OnCommanderSet);
    whileTracking += Judge::MatchEnd_E.Connect(this, &CompleteMatchConditionAchievement::OnMatchEnd);
}

void CompleteMatchConditionAchievement::OnHitBall() {
    const auto& player = Grid::JDG->BottomPlayer;  // there is none when somebody hits a ball in the club
    _isCommanderWasSetToPluginAIAfterFirstHitAndWasUnchanged =
        player && player->CommanderType() == CommanderTypes::PluginAI;
}

void CompleteMatchConditionAchievement::OnCommanderSet(const CommanderSetEventArgs& change) {
    if (change.CourtSide == PlayerCourtSides::BottomPlayer && change.NewCommanderType != CommanderTypes::PluginAI)
        _isCommanderWasSetToPluginAIAfterFirstHitAndWasUnchanged = false;
}

void CompleteMatchConditionAchievement::OnMatchEnd(const MatchEndEventArgs& end) {
    if (end.IsForceStop || end.MatchType() == MatchTypes::Tutorial) return;
    if (_useNoUnforcedErrors && end.Statistics->BottomPlayer.UnforcedErrors > 0) return;
    if (_useTargetScore && !end.Score.Equals(Score(_targetScore[0], _targetScore[1]))) return;
    if (_useFullMatchPerfectSwipe && !WasPlayedWithPerfectSwipes(*end.Statistics)) return;
    if (_useFullMatchAgentEnable && !_isCommanderWasSetToPluginAIAfterFirstHitAndWasUnchanged) return;
    if (_ratedMatchOnly && !ExtentionMethods::IsRatedMatchType(end.MatchType())) return;

    IncAchievementProgress();
}

void CompleteSpecialAchievement::Subscribe(engine::Connections& whileTracking) {
    if (_specialAchievementType == SpecialAchievementType::SwitchThroughCameras) {
        whileTracking += CameraController::CameraChangedEvent.Connect(
            [this](const CameraController::CameraChangedEventArgs& change) { Collect(FlagOf(change.CameraType)); });
    } else if (_specialAchievementType == SpecialAchievementType::CompleteAllChallenges) {
        whileTracking += Judge::MatchEnd_E.Connect(this, &CompleteSpecialAchievement::OnMatchEnd);
    }
}

void CompleteSpecialAchievement::OnMatchEnd(const MatchEndEventArgs& end) {
    if (!end.IsForceStop && end.MatchType() == MatchTypes::Tutorial) Collect(FlagOf(end.MatchInfo->TutorialType));
}

void CompleteSpecialAchievement::Collect(std::int32_t flag) {
    const std::int32_t mask = GetAchievementState().ConditionMask | flag;
    UpdateAchievementProgress(ConvertUtility::CountBits(mask), mask);
}

}  // namespace Achievements
