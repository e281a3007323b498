#include "profile/offers/AbstractHintRule.h"

#include "core/session/Grid.h"
#include "core/util/TimeUtility.h"
#include "match/referee/JudgeEventArgs.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationManager.h"

namespace Hints {

namespace {
constexpr std::int32_t NeverAgain = -1;
constexpr std::int32_t MatchesBetweenRewardedActions = 3;
}  // namespace

Data::HintData& AbstractHintRule::GetHintData(PlayerData& profile) const {
    std::vector<Data::HintData>& records = profile.Hints.Hints;
    auto record = std::ranges::find(records, _id, &Data::HintData::Id);
    if (record == records.end()) record = records.insert(record, {.Id = _id});

    if (record->TotalMatchesToPlay != NeverAgain)
        record->TotalMatchesToPlay = std::max(record->TotalMatchesToPlay, _thresholds.MinMatchesToPlay);
    record->LeagueMatchesToPlay = std::max(record->LeagueMatchesToPlay, _thresholds.MinLeagueMatches);
    return *record;
}

bool AbstractHintRule::Check(PlayerData& profile, const MatchEndEventArgs* match) {
    const Data::HintData& record = GetHintData(profile);
    if (!IgnoreNotifications() && NotificationManager::HasNotifications()) return false;
    if (record.TotalMatchesToPlay == NeverAgain || profile.Statistics.MatchesPlayed() < record.TotalMatchesToPlay)
        return false;

    return profile.Statistics.LeagueMatchesPlayed >= record.LeagueMatchesToPlay && DoCheck(profile, match);
}

void AbstractHintRule::Execute(PlayerData& profile) {
    DoExecute(profile);

    Data::HintData& record = GetHintData(profile);
    record.TotalMatchesToPlay = profile.Statistics.MatchesPlayed() + _thresholds.CooldownMatches;
    record.LeagueMatchesToPlay = profile.Statistics.LeagueMatchesPlayed + _thresholds.CooldownLeagueMatches;
    ++record.TriggersCount;
}

void AbstractHintRule::DontDisplayAgain() {
    GetHintData(*Grid::PLC->PlayerData).TotalMatchesToPlay = NeverAgain;
    Grid::PLC->SaveChangedHints();
}

std::int64_t AbstractHintRule::Now() {
    return PlayerController::ServerTime();
}

bool AbstractHintRule::IsWon(const MatchEndEventArgs* match) {
    return match && match->WinnerSide == PlayerCourtSides::BottomPlayer;
}

bool AbstractHintRule::IsWonByStatistics(const MatchEndEventArgs* match) {
    return match && match->Statistics->WinSide() == PlayerCourtSides::BottomPlayer;
}

bool AbstractHintRule::IsRewardedActionDue(const PlayerData& profile, Time ownTime) {
    return Now() >= profile.Hints.*ownTime &&
           profile.Statistics.MatchesPlayed() >= profile.Hints.MatchesCountToOfferRewardedAction;
}

void AbstractHintRule::PaceRewardedAction(PlayerData& profile, Time ownTime) {
    profile.Hints.*ownTime = Now() + TimeUtility::DayLength;
    profile.Hints.MatchesCountToOfferRewardedAction =
        profile.Statistics.MatchesPlayed() + MatchesBetweenRewardedActions;
    profile.Hints.IsDirty = true;
}

}  // namespace Hints
