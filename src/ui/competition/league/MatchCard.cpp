#include "ui/competition/league/MatchCard.h"

#include "core/session/Grid.h"
#include "engine/base/Format.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/settings/UISettings.h"
#include "ui/framework/widgets/UISpriteManager.h"

namespace UI::League {
namespace {

/// The games of each set, as in "6:4  3:6  7:5"; empty for a single tiebreak.
std::string GamesBySet(const MatchOutcome& match) {
    if (!match.FullGame) return "";

    const std::vector<std::int32_t>&own = match.BottomPlayer.Games, &other = match.TopPlayer.Games;
    std::string sets;
    for (std::size_t set = 0; set < std::min(own.size(), other.size()); ++set)
        sets += engine::Format("{0}{1}:{2}", sets.empty() ? "" : "  ", own[set], other[set]);
    return sets;
}

}  // namespace

const engine::LayoutClass<MatchCard> matchCardClass{"MatchCard"};
const engine::LayoutClass<PlayerDetailsHint> playerDetailsHintClass{"PlayerDetailsHint"};

void MatchCard::Show(const LeagueFixtures& fixture, const PlayerData& player, const PlayerData& opponent,
                     ClubTypes location) const {
    _playerPortrait->SetPlayerData(player);
    _opponentPortrait->SetPlayerData(opponent);
    _clubImage->SetSprite(UISpriteManager::GetLocationWideIcon(location));
    _clanBadge->SetActive(!opponent.Clan.Name.empty());
    _clanName->Set(engine::Text::Foreign(opponent.Clan.Name));

    const bool isPlayed = fixture.status == FixtureState::Played;
    _versus->SetActive(!isPlayed);
    _scoreLabel->Object().SetActive(isPlayed);
    _scoreLabel->Set(fixture.ScoreString());
    _setsLabel->Set(isPlayed ? GamesBySet(fixture.Stats) : "");
}

void PlayerDetailsHint::OnEnable() {
    const bool isDue = !Grid::PLC->IsPortraitClicked() && Grid::PLC->PlayerData->Statistics.LeagueMatchesPlayed > 1;
    _hintPanel->SetActive(UISettings::ForcePortraitHint || isDue);
}

}  // namespace UI::League
