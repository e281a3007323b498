#include "core/session/match/LoadOpponentDataTask.h"

#include "competition/league/LeagueController.h"
#include "core/diagnostics/Log.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/util/ConvertUtility.h"
#include "data/profile/PlayerData.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/MatchInfo.h"

namespace Session {
namespace {

constexpr float AlikeDistance = 0.4f;  // between two colours, whose channels go from 0 to 1

bool LookAlike(std::int32_t one, std::int32_t other) {
    const engine::Color a = ConvertUtility::int2Color(one), b = ConvertUtility::int2Color(other);
    return glm::distance(glm::vec3(a.Rgba()), glm::vec3(b.Rgba())) < AlikeDistance;
}

/// An opponent who comes in the player's colour wears his second one for this match, or else white or dark blue: the
/// two must be told apart at a glance.
void AvoidColor(CharacterParams::Colors& shirt, std::int32_t taken) {
    const std::int32_t darkBlue = ConvertUtility::Color2Int(engine::Color::Hex(0x1F2E5C));
    for (const std::int32_t main : {shirt[0], shirt[1], CharacterParams::White[0], darkBlue}) {
        if (LookAlike(main, taken)) continue;

        if (main != shirt[0]) shirt = {main, shirt[0]};
        return;
    }
}

}  // namespace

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
    AvoidColor(opponent->PlayerCharacterParams.TopColors, _matchInfo->PlayerData->PlayerCharacterParams.TopColors[0]);
    return opponent;
}

}  // namespace Session
