#pragma once

#include "core/types/CameraTypes.h"
#include "core/types/MatchTypes.h"
#include "match/referee/statistics/ServeStatisticsData.h"
#include "profile/achievements/AchievementTracker.h"

struct CommanderSetEventArgs;
struct MatchEndEventArgs;
struct MatchStatisticsUpdateEventArgs;

// In all of these the player is the bottom side, and a match that was interrupted does not count.
namespace Achievements {

/// Counts matches played, won, or won in a row.
class CompleteMatchTypeAchievement : public AchievementTracker {
public:
    using AchievementTracker::AchievementTracker;

    template <class V> static void Fields(V& v) {
        using Self = CompleteMatchTypeAchievement;
        v("_isWinMatch", &Self::_isWinMatch);
        v("_isWinInRow", &Self::_isWinInRow);
        v("_useMatchType", &Self::_useMatchType);
        v("_matchTypes", &Self::_matchTypes);
        v("_useTrainingType", &Self::_useTrainingType);
        v("_trainingType", &Self::_trainingType);
    }

private:
    void RestoreProgress(PlayerData& playerData) override;
    void Subscribe(engine::Connections& whileTracking) override;
    void OnMatchEnd(const MatchEndEventArgs& end);

    bool _isWinMatch = false;
    bool _isWinInRow = false;
    bool _useMatchType = false;
    std::set<MatchTypes> _matchTypes;
    bool _useTrainingType = false;
    TrainingType _trainingType = TrainingType::None;
};

/// Counts the player's winners of a certain kind, or the matches with enough of them.
class ScoreShotTypeAchievement : public AchievementTracker {
public:
    using AchievementTracker::AchievementTracker;

    std::string GetLog() const override;

    template <class V> static void Fields(V& v) {
        using Self = ScoreShotTypeAchievement;
        v("_useShotType", &Self::_useShotType);
        v("_targetShotType", &Self::_targetShotType);
        v("_useScoreType", &Self::_useScoreType);
        v("_targetScoreType", &Self::_targetScoreType);
        v("_isPowerShot", &Self::_isPowerShot);
        v("_isCompleteDuringMatch", &Self::_isCompleteDuringMatch);
        v("_matchTargetProgress", &Self::_matchTargetProgress);
        v("_tieBreakOnly", &Self::_tieBreakOnly);
        v("_ratedMatchOnly", &Self::_ratedMatchOnly);
    }

private:
    void Subscribe(engine::Connections& whileTracking) override;
    void OnPoint(const MatchStatisticsUpdateEventArgs& point);
    bool IsAskedShot(const MatchStatisticsUpdateEventArgs& point) const;

    bool _useShotType = false;
    ShotTypes _targetShotType = ShotTypes::None;
    bool _useScoreType = false;
    std::int32_t _targetScoreType = 0;  // flags of ScoreType
    bool _isPowerShot = false;
    bool _isCompleteDuringMatch = false;
    std::int32_t _matchTargetProgress = 0;
    bool _tieBreakOnly = false;
    bool _ratedMatchOnly = true;

    std::int32_t _localProgress = 0;  // in this match
};

/// Counts matches that were played in a certain way, whether they were won or lost.
class CompleteMatchConditionAchievement : public AchievementTracker {
public:
    using AchievementTracker::AchievementTracker;

    template <class V> static void Fields(V& v) {
        using Self = CompleteMatchConditionAchievement;
        v("_useNoUnforcedErrors", &Self::_useNoUnforcedErrors);
        v("_useTargetScore", &Self::_useTargetScore);
        v("_targetScore", &Self::_targetScore);
        v("_useFullMatchPerfectSwipe", &Self::_useFullMatchPerfectSwipe);
        v("_useFullMatchAgentEnable", &Self::_useFullMatchAgentEnable);
        v("_ratedMatchOnly", &Self::_ratedMatchOnly);
    }

private:
    void Subscribe(engine::Connections& whileTracking) override;
    void OnHitBall();
    void OnCommanderSet(const CommanderSetEventArgs& change);
    void OnMatchEnd(const MatchEndEventArgs& end);

    bool _useNoUnforcedErrors = false;
    bool _useTargetScore = false;
    std::array<std::int32_t, 2> _targetScore{};  // the player's points, then the opponent's
    bool _useFullMatchPerfectSwipe = false;
    bool _useFullMatchAgentEnable = false;
    bool _ratedMatchOnly = true;

    bool _isCommanderWasSetToPluginAIAfterFirstHitAndWasUnchanged = false;
};

enum class SpecialAchievementType { None, SwitchThroughCameras, CompleteAllChallenges };
ENUM_NAMES(SpecialAchievementType, None, SwitchThroughCameras, CompleteAllChallenges)

/// Collects cameras or challenges as flags in the mask of the state. The progress is the number of flags.
class CompleteSpecialAchievement : public AchievementTracker {
public:
    using AchievementTracker::AchievementTracker;

    template <class V> static void Fields(V& v) {
        v("_specialAchievementType", &CompleteSpecialAchievement::_specialAchievementType);
    }

private:
    void Subscribe(engine::Connections& whileTracking) override;
    void OnMatchEnd(const MatchEndEventArgs& end);
    void Collect(std::int32_t flag);

    SpecialAchievementType _specialAchievementType = SpecialAchievementType::None;
};

}  // namespace Achievements
