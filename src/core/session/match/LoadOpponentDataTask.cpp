#include "core/session/match/LoadOpponentDataTask.h"

#include "competition/league/LeagueController.h"
#include "core/diagnostics/Log.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/MatchInfo.h"

namespace Session {

LoadOpponentDataTask::LoadOpponentDataTask(std::shared_ptr<MatchInfo> matchInfo) : _matchInfo(std::move(matchInfo)) {
    AutobugAssertation::IsNotNull(_matchInfo, "matchInfo != null");
}

engine::Routine LoadOpponentDataTask::Load() {
    const MatchTypes type = _matchInfo->Type;
    const bool isBasicTraining = type == MatchTypes::Training && _matchInfo->TrainingType == TrainingType::Basic;
    if (type == MatchTypes::Free || type == MatchTypes::Tutorial || isBasicTraining) {
        SetCompleted();
        co_return;
    }

    Log::Write(LogCategory::General, "Start loading opponent data");
    const auto request = Grid::LGU->GetBriefUserDataAsync(_matchInfo->OpponentData->ID, /*useCache*/ true);
    co_await request;
    if (FailedWith(*request)) {
        Log::Write(LogCategory::General, "Failed to load opponent data: {0}", request->ErrorMessage());
        co_return;
    }

    _matchInfo->OpponentData = AsOpponent(*request->Result()->UserData);
    Log::Write(LogCategory::General, "Opponent data is loaded");
    SetCompleted();
}

/// Makes a copy, because the answer may be the player's own profile. What was chosen for this match is kept.
std::shared_ptr<PlayerData> LoadOpponentDataTask::AsOpponent(const PlayerData& fetched) const {
    const PlayerData& chosen = *_matchInfo->OpponentData;
    const Data::CoachInfo* coach = _matchInfo->SelectedCoach;

    // In a mirror match the coach plays with that player's agent, which may be only in the answer.
    const bool isMirror = _matchInfo->TrainingType == TrainingType::Mirror;
    const Data::PlayerAgent agent = (isMirror ? fetched : chosen).Agent.value_or(Data::PlayerAgent());
    auto opponent =
        coach ? CharactersManager::CreateCoachData(fetched, *coach, agent, /*adjust*/ false) : fetched.Clone();
    if (opponent->LeagueLevel == 0) opponent->LeagueLevel = chosen.LeagueLevel;
    return opponent;
}

}  // namespace Session
