#include "ui/competition/league/LeagueListItems.h"

#include "backend/messages/GetUserDataResponse.h"
#include "competition/league/LeagueController.h"
#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/util/TimeUtility.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/Competitions.h"
#include "data/rules/Ownership.h"
#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/StyleSheet.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/widgets/UISpriteManager.h"

namespace UI::League {
namespace {

bool IsNextToPlay(const ::League::Fixture& fixture) {
    const LeagueFixtures* round = PlayerDataUtility::GetNextTournamentFixture(*Grid::PLC->PlayerData);
    return fixture == Grid::LGU->NextFixture() || (round && round->id == fixture->id);
}

}  // namespace

const engine::LayoutClass<PlaceView> placeViewClass{"PlaceView"};
const engine::LayoutClass<SprintLeagueFixtureItem> fixtureItemClass{"SprintLeagueFixtureItem"};
const engine::LayoutClass<SprintLeagueResultsListItem> resultsListItemClass{"SprintLeagueResultsListItem"};
const engine::LayoutClass<LeaderboardListItem> leaderboardListItemClass{"LeaderboardListItem"};
const engine::LayoutClass<LeagueResultListItem> leagueResultListItemClass{"LeagueResultListItem"};

void PlaceView::SetPlace(std::int32_t place) const {
    _cup->SetSprite(UISpriteManager::LoadCupIcon(place));
    _number->Set(_cup->Sprite() ? "" : std::to_string(place));
}

void SprintLeagueFixtureItem::OnSetData() {
    const LeagueFixtures& fixture = *Data();
    const auto opponent =
        fixture.TopPlayer ? fixture.TopPlayer->UserData : Grid::LGU->FindPlayerData(fixture.playerID_1);
    _numberLabel->Set(std::to_string(fixture.day));
    _head->SetPlayer(*opponent);
    _opponentNameLabel->Set(engine::Text::Foreign(opponent->Name));
    _ratingLabel->Set(std::to_string(opponent->EloRating));

    const bool isPlayed = fixture.status == FixtureState::Played, isNext = IsNextToPlay(Data());
    const bool isWon = fixture.Stats.WinSide() == PlayerCourtSides::BottomPlayer;
    _background->Object().SetActive(isPlayed);
    _background->SetColor(engine::StyleSheet::Colors(isWon ? "go" : "stop"));
    _scoreLabel->Set(fixture.ScoreString());
    _nextMark->SetActive(isNext);
    _opponentNameLabel->SetColor(engine::StyleSheet::Colors(isPlayed || isNext ? "white" : "muted"));
}

void SprintLeagueResultsListItem::OnSetData() {
    const PlayerData& player = *Data()->PlayerData;
    _place->SetPlace(Data()->Position);
    _head->SetPlayer(player);
    _nameLabel->Set(engine::Text::Foreign(player.Name));
    _ratingLabel->Set(std::to_string(player.EloRating));
    _ownMark->SetActive(player.ID == Grid::PLC->PlayerData->ID);
}

void LeaderboardListItem::OnSetData() {
    const ::Data::LeaderboardRecord& row = Data();
    _place->SetPlace(row.Position);
    _nameLabel->Set(engine::Text::Foreign(row.Name));
    _ratingLabel->Set(std::to_string(row.EloRating) + (row.IsBot && Grid::PLC->IsDeveloper() ? "*" : ""));
    _ownMark->SetActive(row.PlayerId == Grid::PLC->PlayerData->ID);
}

void LeagueResultListItem::OnSetData() {
    const ::Data::HistoryRecord& record = Data();
    std::string title;
    if (record.LeagueResult) {
        title = PlayerDataUtility::GetLocalizedLeagueLevelName(record.LeagueResult->Level);
        _icon->SetSprite(engine::UiSprite::Named("league"));
    } else if (const auto* run = GameConfig::FindScheduledTournament(record.TournamentResult->ScheduledTournamentId)) {
        title = run->Tournament->LocalizedName();
        if (run->Tournament->Difficulty != ::Data::TournamentDifficulty::None)
            title += "(" + run->Tournament->LocalizedDifficulty() + ")";
        _icon->SetSprite(engine::UiSprite::Named("tournament"));
    } else {
        Grid::BugReporter->SendAutoReport("Unknown tournament in history: " +
                                          record.TournamentResult->ScheduledTournamentId);
        return;
    }

    const std::string date = TimeUtility::UnixTimestampToLocal(record.EndTime()).ToString("yyyy.MM.dd HH:mm");
    _dateLabel->Set(engine::Format("{0} <style=label><color=muted>{1}</color></style>", title, date));
    _positionLabel->Set(PlayerDataUtility::GetLocalizedPlace(record.Place()));
}

}  // namespace UI::League
