/*
 * Fills the pages that compare two players: summary, statistics and skills. Each OpenWindow passes
 * both profiles to Fill, which sets the portraits and the list of compared lines, and then fills
 * the parts that its page has beyond these. The profiles are only read. A click on a past match
 * leaves the comparison and starts its replay.
 */
#include "ui/player/comparison/ComparePages.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/match/Replays.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/Competitions.h"
#include "data/rules/Ownership.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "ui/framework/widgets/UISpriteManager.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/player/comparison/ComparisonItems.h"

const engine::LayoutClass<CompareBelongings> compareBelongingsClass{"CompareBelongings"};
const engine::LayoutClass<CompareSummaryWindow> compareSummaryWindowClass{"CompareSummaryWindow"};
const engine::LayoutClass<CupCount> cupCountClass{"CupCount"};
const engine::LayoutClass<CompareStatisticsWindow> compareStatisticsWindowClass{"CompareStatisticsWindow"};
const engine::LayoutClass<CompareParamsWindow> compareParamsWindowClass{"CompareParamsWindow"};

// The order matters to callers: the player comes first and the other one second, as in the lines
// built by StatisticsRecord.
void ComparePage::Fill(const PlayerData& playerData, const PlayerData& targetData, UI::ListData lines) const {
    _playerPortrait->SetPlayerData(playerData);
    _targetPortrait->SetPlayerData(targetData);
    _statistics->SetData(std::move(lines));
}

void CompareBelongings::Show(const PlayerData& player, bool showCameras) const {
    _club->SetSprite(UISpriteManager::GetLocationIcon(player.PlayerClubParams.ClubType));
    _racket->SetData(GameConfig::GetRacquet(player.PlayerCharacterParams.Racquet));
    _shoes->SetData(PlayerDataUtility::GetEquippedShoes(player));
    // An empty clan id means no clan, and then the badge is hidden. The name is set regardless.
    _clanBadge->SetActive(!player.Clan.ClanId.empty());
    _clanName->Set(engine::Text::Foreign(player.Clan.Name));

    _matchStatistics->SetData(player.LastMatches);
    _matchStatistics->Object().SetActive(!player.LastMatches.empty());
    // With cameras allowed, the items decide for themselves whether to offer a replay.
    if (showCameras) return;

    // Runs after SetData, so that it reaches the items of this player's matches. The cast is to a
    // reference, so a list item of another type throws std::bad_cast instead of being skipped.
    for (UI::IListItem* match : _matchStatistics->Items())
        dynamic_cast<StatisticsMatchResultItem&>(*match).ForceHideReplay();
}

void CompareBelongings::OnMatchHistoryItemClicked(const UI::ListItemEventArgs& clicked) {
    // A copy of its own, so the replay does not depend on the list item once the windows are
    // closed.
    const auto match = std::make_shared<LeagueFixtures>(clicked.Data<LeagueFixtures>());
    // Only the first player id is compared with the local player's; a match with the local player
    // in another place counts as "LeagueOthers".
    Utilities::AnalyticsHelper::WatchHighlight(match->playerID_0 == Grid::PLC->PlayerData->ID ? "LeagueOwn"
                                                                                              : "LeagueOthers");
    Grid::SEC->Replays().WatchReplay(match);
    UIManager::CloseAllWindows();
    // exchange sets the flag and returns its old value, so the hints are saved only the first
    // time.
    if (!std::exchange(Grid::PLC->Hints().IsStatisticsReplayHintClosed, true)) Grid::PLC->SaveChangedHints();
}

void CompareSummaryWindow::OpenWindow(const PlayerData& playerData, const PlayerData& targetData,
                                      bool showCameras) const {
    Fill(playerData, targetData, StatisticsRecord::Summary(playerData, targetData));
    _player->Show(playerData, showCameras);
    _target->Show(targetData, showCameras);
}

// Place counts from 1: place 1 reads index 0, the gold cups, and place 3 reads index 2, the bronze
// ones. Any other place makes at() throw std::out_of_range.
void CupCount::Show(const PlayerData& player, std::int32_t place) const {
    const Data::PlayerStatistics& won = player.Statistics;
    const std::array counts{won.TotalGoldCups, won.TotalSilverCups, won.TotalBronzeCups};
    const std::int32_t level = PlayerDataUtility::GetLeagueCupLevel(player, place);

    _cup->SetSprite(UISpriteManager::LoadCupIcon(place));
    _countLabel->Set(std::to_string(counts.at(place - 1)));
    // Level 0 leaves the label empty instead of showing a zero.
    _levelLabel->Set(level == 0 ? "" : std::to_string(level));
}

void CompareStatisticsWindow::OpenWindow(const PlayerData& playerData, const PlayerData& targetData) const {
    Fill(playerData, targetData, StatisticsRecord::Statistics(playerData, targetData));
    // The player's cups set the number of rounds, so the layout must give at least as many target
    // cups, and no more than three player cups, or at() throws.
    for (std::int32_t place = 1; place <= std::ssize(_playerCups); ++place) {
        _playerCups.at(place - 1)->Show(playerData, place);
        _targetCups.at(place - 1)->Show(targetData, place);
    }
}

// This page has nothing beyond the common parts, so Fill does all the work.
void CompareParamsWindow::OpenWindow(const PlayerData& playerData, const PlayerData& targetData) const {
    Fill(playerData, targetData, StatisticsRecord::Skills(playerData, targetData));
}
