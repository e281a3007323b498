#include "ui/competition/league/LeagueSamples.h"

#include "backend/messages/CompetitionMessages.h"
#include "competition/league/LeagueController.h"
#include "competition/tournament/Tournaments.h"
#include "core/session/Grid.h"
#include "core/util/TimeUtility.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/PostProcessing.h"
#include "data/skills/UserParametrInfo.h"
#include "profile/controller/PlayerController.h"
#include "ui/competition/league/LeagueWindow.h"
#include "ui/competition/league/SprintLeagueView.h"
#include "ui/framework/windows/WindowSample.h"

namespace UI::League::Samples {
namespace {

constexpr std::array Names{"Vera Lindqvist", "Ines Corder",  "Piet Vermaas",  "Ruth Aldana",  "Alan Whitby",
                           "Daniel Okafor",  "Maya Castell", "Finn Halloran", "Zola Adeyemi", "Bruno Moreno"};
constexpr std::int64_t PastSeasonStart = 1'760'000'000;

LeagueFixtures Fixture(std::string id, std::size_t opponent, std::optional<std::pair<int, int>> points = {}) {
    LeagueFixtures fixture{.id = std::move(id), .playerID_0 = Names[0], .playerID_1 = Names.at(opponent)};
    if (!points) return fixture;

    fixture.status = FixtureState::Played;
    fixture.score_0 = fixture.Stats.BottomPlayer.Points = points->first;
    fixture.score_1 = fixture.Stats.TopPlayer.Points = points->second;
    return fixture;
}

JsonPlayer Player(std::size_t number) {
    const auto n = static_cast<std::int32_t>(number);
    const auto player = std::make_shared<PlayerData>();
    player->ID = player->Name = Names.at(number);
    player->EloRating = number == 0 ? 1042 : 930 + 27 * n;
    player->LeagueLevel = 8;
    player->PlayerClubParams.ClubType = GameConfig::Locations().at(number % GameConfig::Locations().size())->Type;
    player->PlayerCharacterParams.SetSkin(
        GameConfig::PlayableSkins()[(number * 3 + 1) % GameConfig::PlayableSkins().size()].Type);
    if (number % 2 == 1) player->Clan = {.ClanId = "clan", .Name = "Baseline Owls"};
    player->LastLeagues = {{.FirstDayUS = PastSeasonStart, .Loses = 4, .Wins = 5, .Place = 5, .Level = 7},
                           {.FirstDayUS = PastSeasonStart + 400'000,
                            .Loses = 1,
                            .Wins = 8,
                            .Place = 2 + n,
                            .Level = 7,
                            .Reward = {8, 11, 10, 2}}};
    player->Statistics = {.LeagueMatchesPlayed = 60 + n,
                          .LeagueMatchesWon = 38 - n,
                          .TrainingMatchesPlayed = 12 + n,
                          .TotalGoldCups = 2,
                          .GoldCupLevel = 5,
                          .TotalSilverCups = n};

    std::int32_t skillNumber = 0;
    for (const Data::UserParametrInfo& skill : Data::UserParametrInfo::UserVisualParams()) {
        if (skill.IsUpgradable) player->Skills.SetSkillValue(skill.Type, 24 + (n * 5 + 7 * ++skillNumber) % 17);
    }
    PlayerDataUtility::PostProcessPlayerData(*player);
    player->LastMatches = {Fixture("a", 1, {{7, 3}}), Fixture("b", 2, {{5, 7}}), Fixture("c", 3, {{7, 5}})};
    player->LastMatches.front().replayUrl = "replay";
    return {.Player = player->ID, .UserData = player};
}

}  // namespace

JsonLeague Season() {
    JsonLeague league{.ID = "sample", .level = 8, .maxDays = 9, .dayLengthInSec = 86'400};
    const std::array<std::pair<int, int>, 4> results{{{7, 2}, {7, 5}, {6, 8}, {9, 7}}};
    for (std::size_t number = 0; number < Names.size(); ++number) {
        league.Players.push_back(Player(number));
        if (number == 0) continue;

        const auto points = number <= results.size() ? std::optional(results[number - 1]) : std::nullopt;
        league.Fixtures.push_back(Fixture(std::to_string(number), number, points));
    }
    return league;
}

void LogIn(const JsonLeague& league) {
    const std::int64_t now = TimeUtility::UnixTimeStampNow();
    PlayerController& controller = *Grid::PLC;
    controller.PlayerData = league.Players.front().UserData;
    controller.PlayerData->Currency = {.GoldCoins = 140, .PremiumCoins = 12, .Energy = 6, .MaxEnergy = 9};
    controller.PlayerData->LastTournaments = {{"qtnormal", 1, (PastSeasonStart + 200'000) * 1000, 7}};
    controller.Region.IsLocalLeaderboardSupported = true;

    std::vector<Data::LeaderboardRecord> best;
    for (const JsonPlayer& player : league.Players) {
        using Networking::Messages::GetUserDataResponse;
        controller.PlayersCache.SetValue(
            now, std::make_shared<GetUserDataResponse>(GetUserDataResponse{player.UserData}), /*brief*/ false);
        best.push_back({.PlayerId = player.Player, .EloRating = player.UserData->EloRating, .Name = player.Player});
    }
    std::ranges::sort(best, std::greater{}, &Data::LeaderboardRecord::EloRating);
    while (best.size() < 100) {
        best.push_back(
            {.EloRating = best.back().EloRating - 4, .Name = std::string(Names[best.size() % Names.size()])});
    }
    for (std::size_t place = 0; place < best.size(); ++place) best[place].Position = static_cast<int>(place) + 1;
    controller.LeaderboardCache.SetValue(std::string(Networking::Messages::GetTopPlayers::GlobalBoard), -1, now, best);
}

namespace {

/// Opens the window and presses the controls of these names.
void Show(std::vector<std::string> controls, const std::function<void(const JsonLeague&)>& prepare = {}) {
    const JsonLeague league = Season();
    LogIn(league);
    if (prepare) prepare(league);

    const LeagueWindow& window = LeagueWindow::Show();
    Grid::LGU->SetLeagueDataFromData(league);
    for (const std::string& name : controls) {
        const engine::SceneObject& control = *engine::Ref(window.Object().FindBelow(name));
        if (auto* tab = control.Get<engine::Toggle>()) {
            tab->Set(true);
        } else {
            control.Get<engine::Button>()->Clicked_E.Raise();
        }
    }
}

void EnterTournament(const JsonLeague& league) {
    Grid::PLC->PlayerData->Tournaments =
        Tournaments::ToTournamentData({.ID = "qtnormal",
                                       .EndTime = TimeUtility::UnixTimeStampNow() + 5 * TimeUtility::HourLength,
                                       .Players = league.Players,
                                       .Fixtures = {Fixture("t1", 3, {{7, 4}}), Fixture("t2", 6), Fixture("t3", 9)}});
}

void EndSeason() {
    Show({});
    for (const auto& fixture : Grid::LGU->League->Fixtures) fixture->status = FixtureState::Played;
    LeagueController::LeagueUpdated.Raise({Grid::LGU->League, ""});
}

void Fail() {
    LogIn(Season());
    LeagueWindow::Show();
    LeagueController::LeagueUpdated.Raise({nullptr, "Server error"});
}

const WindowSample samples[] = {
    {"LeagueUI", [] { Show({}); }},
    {"LeagueUI/complete", EndSeason},
    {"LeagueUI/error", Fail},
    {"LeagueUI/compare", [] { Show({"_opponentButton"}); }},
    {"LeagueUI/compare-statistics",
     [] {
         Show({"_opponentButton", "_statisticsToggle"});
     }},
    {"LeagueUI/compare-skills",
     [] {
         Show({"_opponentButton", "_paramsToggle"});
     }},
    {"LeagueUI/table", [] { Show({"_resultsTabHeader"}); }},
    {"LeagueUI/cross-table",
     [] {
         Show({"_resultsTabHeader", "_crossTableHeader"});
     }},
    {"LeagueUI/past",
     [] {
         Show({"_resultsTabHeader", "_lastLeaguesHeader"});
     }},
    {"LeagueUI/history", [] { Show({"_historyTabHeader"}); }},
    {"LeagueUI/ranking", [] { Show({"_leaderboardTabHeader"}); }},
    {"LeagueUI/tournaments", [] { Show({"_tournamentsTabHeader"}); }},
    {"LeagueUI/tournament", [] { Show({}, EnterTournament); }},
};

}  // namespace
}  // namespace UI::League::Samples
