#include "profile/offers/UnspentPoints.h"

#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "data/profile/PlayerData.h"
#include "engine/storage/Prefs.h"
#include "profile/controller/PlayerController.h"

namespace Hints {

namespace {

constexpr std::string_view NextMatchPref = "hints.unspent-points.next-match";
constexpr std::int32_t Season = 9;    // league matches
constexpr std::int32_t GoodPart = 3;  // a third

std::int32_t MatchesPlayed() {
    return Grid::PLC->PlayerData->Statistics.LeagueMatchesPlayed;
}

}  // namespace

bool UnspentPoints::MayHaveCostTheMatch(std::int32_t points) {
    if (points < Many) return false;

    const std::int32_t spent =
        Data::PlayerSkills::GetSkillPointsDiff(Grid::PLC->PlayerData->Skills, GameConfig::DefaultSkills);
    return points * GoodPart >= points + spent;
}

bool UnspentPoints::IsReminderDue(std::int32_t points) {
    return points >= Many && MatchesPlayed() >= engine::Prefs::GetInt(NextMatchPref);
}

void UnspentPoints::OnReminded() {
    engine::Prefs::SetInt(NextMatchPref, MatchesPlayed() + Season);
    engine::Prefs::Save();
}

}  // namespace Hints
