#include "competition/league/League.h"

#include <algorithm>

#include "backend/messages/GetUserDataResponse.h"
#include "core/session/Grid.h"
#include "engine/base/Exception.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "profile/controller/PlayerController.h"

namespace {

constexpr std::int64_t MillisecondsPerSecond = 1000;
constexpr std::int32_t PointsToWinFixture = 7, LeadToWinFixture = 2;

std::int32_t WholeSeconds(std::int64_t milliseconds) {
    return static_cast<std::int32_t>(milliseconds / MillisecondsPerSecond);
}

template <class T> std::shared_ptr<T> FirstOf(const std::vector<std::shared_ptr<T>>& all, auto isWanted) {
    const auto found = std::ranges::find_if(all, [&](const auto& one) { return isWanted(*one); });
    return found == all.end() ? nullptr : *found;
}

void SortByResults(std::vector<League::Player>& players) {
    std::ranges::stable_sort(players, [](const auto& a, const auto& b) { return a->CompareTo(*b) < 0; });
}

void NumberRows(const std::vector<League::Player>& rows) {
    std::int32_t position = 0;
    for (const League::Player& row : rows) row->Position = ++position;
}

League::Player RequireRow(const League& league, std::string_view playerId) {
    League::Player row = league.FindLeaguePlayer(playerId);
    if (!row) throw engine::Exception(engine::Format("Player '{0}' has no row in league '{1}'", playerId, league.ID));
    return row;
}

League::Player MakeRow(const JsonPlayer& player, const std::vector<League::Fixture>& fixtures) {
    if (!player.UserData) throw engine::Exception(engine::Format("Player '{0}' has no profile", player.Player));

    player.UserData->ID = player.Player;
    player.UserData->Agent = Data::PlayerAgent{.PrimaryAcDataUrl = player.ACDataURL,
                                               .SecondaryAcDataUrl = player.ACDataSecURL,
                                               .PrimaryAcDataCrc = player.ACDataCrc,
                                               .SecondaryAcDataCrc = player.ACDataSecCrc,
                                               .AcVersion = player.ACVersion};
    const auto row = std::make_shared<LeaguePlayer>(LeaguePlayer{.ID = player.Player, .PlayerData = player.UserData});
    for (const League::Fixture& fixture : fixtures) row->Count(*fixture);
    return row;
}

// Whether the server's list had a null here, which is read as an empty record.
bool IsBlank(const LeagueFixtures& fixture) {
    return fixture.id.empty() && fixture.playerID_0.empty() && fixture.playerID_1.empty();
}
bool IsBlank(const JsonPlayer& player) {
    return player.Player.empty() && !player.UserData;
}

}  // namespace

void LeaguePlayer::Count(const LeagueFixtures& match) {
    const bool isFirst = match.playerID_0 == ID;
    if (match.status != FixtureState::Played || (!isFirst && match.playerID_1 != ID)) return;

    const std::int32_t own = isFirst ? match.score_0 : match.score_1;
    const std::int32_t other = isFirst ? match.score_1 : match.score_0;
    if (own > other) {
        ++leagueWins;
        Score += own;
    } else {
        ++leagueLoses;
    }
    ++leagueGames;
    TotalMatchDurationSeconds += match.matchTime;
}

std::strong_ordering LeaguePlayer::CompareTo(const LeaguePlayer& other) const {
    return std::tie(other.leagueWins, other.Score, TotalMatchDurationSeconds) <=>
           std::tie(leagueWins, Score, other.TotalMatchDurationSeconds);
}

LeagueState League::GetLeagueState() const {
    return GetLeagueState(PlayerController::ServerTime());
}

LeagueState League::GetLeagueState(std::int64_t timestamp) const {
    LeagueState state{.StartTimestamp = StartSeasonTimestamp, .LeagueID = ID, .SeasonId = SeasonId};
    if (timestamp < StartSeasonTimestamp) {
        state.RemainTime = WholeSeconds(StartSeasonTimestamp - timestamp);
    } else if (timestamp < EndSeasonTimestamp) {
        state.Period = LeaguePeriod::LEAGUE;
        state.LeagueDay = static_cast<std::int32_t>((timestamp - StartSeasonTimestamp) / DayLengthMs + 1);
        state.RemainTime = WholeSeconds(EndSeasonTimestamp - timestamp);
    } else {
        state.Period = LeaguePeriod::POSTSEASON;
        state.RemainTime = WholeSeconds(EndSeasonTimestamp + DayLengthMs - timestamp);
    }
    return state;
}

std::int32_t League::NextDayInSec() const {
    return NextDayInSec(PlayerController::ServerTime());
}

std::int32_t League::NextDayInSec(std::int64_t timestamp) const {
    const LeagueState state = GetLeagueState(timestamp);
    if (state.Period == LeaguePeriod::POSTSEASON) return 0;

    return WholeSeconds(GetDayEndTimestamp(state.LeagueDay) - timestamp);
}

League::Fixture League::FindFixture(std::string_view id) const {
    return FirstOf(Fixtures, [&](const LeagueFixtures& fixture) { return fixture.id == id; });
}

League::Fixture League::FindFixture(std::int32_t day, std::string_view playerId) const {
    return FirstOf(Fixtures,
                   [&](const LeagueFixtures& fixture) { return fixture.day == day && fixture.playerID_0 == playerId; });
}

League::Fixture League::FindNextFixture(std::string_view playerId) const {
    return FirstOf(Fixtures, [&](const LeagueFixtures& fixture) {
        return fixture.status == FixtureState::NotPlayed && fixture.playerID_0 == playerId;
    });
}

bool League::IsAgentPlayingFor(std::string_view playerId) const {
    return std::ranges::any_of(Fixtures, [&](const Fixture& fixture) {
        return fixture->status == FixtureState::Reserved && fixture->playerID_0 == playerId;
    });
}

League::Player League::FindLeaguePlayer(std::string_view playerId) const {
    return FirstOf(LeaguePlayers, [&](const LeaguePlayer& row) { return row.ID == playerId; });
}

std::shared_ptr<PlayerData> League::FindPlayerData(std::string_view playerId) const {
    const Player row = FindLeaguePlayer(playerId);
    return row ? row->PlayerData : nullptr;
}

std::shared_ptr<PlayerData> League::GetNextOpponentData() const {
    const Fixture next = FindNextFixture(Grid::PLC->PlayerData->ID);
    return next ? FindPlayerData(next->playerID_1) : nullptr;
}

std::string League::GetNextOpponentName() const {
    const auto opponent = GetNextOpponentData();
    return opponent ? opponent->Name : "";
}

bool League::IsPlayer0WonFixture(const LeagueFixtures& fixture) {
    const std::int32_t own = fixture.Stats.BottomPlayer.Points, other = fixture.Stats.TopPlayer.Points;
    return fixture.status == FixtureState::Played && own >= PointsToWinFixture && own - LeadToWinFixture >= other;
}

void League::BuildLeaderboard(std::string_view playerId) {
    std::vector<Player> rows = LeaguePlayers;
    if (Type == LeagueType::Super) {
        SortByResults(rows);
    } else {
        const Player climber = RequireRow(*this, playerId);
        std::erase(rows, climber);
        std::ranges::stable_sort(rows, std::greater{}, [](const Player& row) { return row->PlayerData->EloRating; });

        const std::ptrdiff_t wins = std::ranges::count_if(Fixtures, [&](const Fixture& fixture) {
            return fixture->playerID_0 == playerId && IsPlayer0WonFixture(*fixture);
        });
        rows.insert(rows.end() - std::min(wins, std::ssize(rows)), climber);
    }
    Leaderboard = std::move(rows);
    NumberRows(Leaderboard);
}

void League::BuildLeaderboardServer() {
    Leaderboard = LeaguePlayers;
    NumberRows(Leaderboard);
}

std::shared_ptr<League> toLeague(const JsonLeague& json, std::string_view playerId) {
    const auto league = std::make_shared<League>();
    league->ID = json.ID;
    league->name = json.name;
    league->Level = json.level;
    league->Type = json.Type;
    league->maxDays = json.maxDays;
    league->DayLengthMs = json.dayLengthInSec * MillisecondsPerSecond;
    league->StartSeasonTimestamp = json.FirstDayUS * MillisecondsPerSecond;
    league->EndSeasonTimestamp = league->GetDayEndTimestamp(json.maxDays);

    // Computed in single precision, so it differs from the id in a LeagueResult unless the season starts at a round
    // time.
    const float season = static_cast<float>(league->StartSeasonTimestamp) / 100'000.0f;
    league->SeasonId = engine::Format("{0}.{1}", json.ID, engine::RoundToInt(season));

    for (const LeagueFixtures& fixture : json.Fixtures) {
        if (!IsBlank(fixture)) league->Fixtures.push_back(std::make_shared<LeagueFixtures>(fixture));
    }
    for (const JsonPlayer& player : json.Players) {
        if (!IsBlank(player)) league->LeaguePlayers.push_back(MakeRow(player, league->Fixtures));
    }
    SortByResults(league->LeaguePlayers);
    league->BuildLeaderboard(playerId);

    std::int32_t day = 0;
    for (const League::Fixture& fixture : league->Fixtures) {
        fixture->day = ++day;
        fixture->TopPlayer = std::make_shared<Networking::Messages::GetUserDataResponse>();
        fixture->TopPlayer->UserData = RequireRow(*league, fixture->playerID_1)->PlayerData;
    }
    return league;
}
