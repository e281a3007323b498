#include "ui/screens/results/LeagueStep.h"

#include "competition/league/FinalPlace.h"
#include "competition/league/League.h"
#include "core/text/LocalizationManager.h"
#include "data/rules/Competitions.h"
#include "engine/ui/graphics/Text.h"

namespace {

using Texts = LocalizationManager;

constexpr std::int32_t LastPlaceWithCup = 3;
constexpr std::int32_t NearCup = 2;  // victories; after a victory, a cup that is further away is not mentioned

std::int32_t CountVictories(const League& league, const LeagueFixtures& match) {
    std::int32_t victories = match.IsVictory();
    for (const League::Fixture& fixture : league.Fixtures) {
        // If the league was fetched during the match, it has another copy of this fixture, without the result.
        const bool isEarlier = fixture->id != match.id && fixture->status == FixtureState::Played;
        victories += isEarlier && fixture->playerID_0 == match.playerID_0 && fixture->IsVictory();
    }
    return victories;
}

/// Whether the opponent is ahead, and a victory changes that.
bool CanOvertake(const League& league, const LeagueFixtures& next) {
    const auto own = league.FindLeaguePlayer(next.playerID_0), rival = league.FindLeaguePlayer(next.playerID_1);
    if (!own || !rival || own->CompareTo(*rival) < 0) return false;

    LeaguePlayer winner = *own, loser = *rival;
    LeagueFixtures won = next;
    won.status = FixtureState::Played;
    won.score_0 = 7;
    won.score_1 = 0;
    winner.Count(won);
    loser.Count(won);
    return winner.CompareTo(loser) < 0;
}

/// What the last match of the season can still change; empty if others have yet to play, or if it changes nothing.
std::string WordsBeforeLast(const League& league, const LeagueFixtures& last) {
    const auto placeAfter = [&](std::int32_t own, std::int32_t other, std::int32_t seconds) {
        LeagueFixtures played = last;
        played.score_0 = own;
        played.score_1 = other;
        played.matchTime = seconds;
        return FinalPlace::After(league, played);
    };
    // Among players with as many victories, more points are ahead, and then the shorter time on court.
    constexpr std::int32_t LongMatch = 1000;
    const std::int32_t best = placeAfter(9, 7, 0), usual = placeAfter(7, 0, LongMatch),
                       bestDefeat = placeAfter(0, 7, 0), worst = placeAfter(0, 7, LongMatch);
    if (best == 0) return "";
    if (worst == 1) return Texts::Text("match.result.table.title.sure");
    if (best == 1) return Texts::Text(bestDefeat == 1 ? "match.result.table.title.safe" : "match.result.table.title");
    if (best == 2 && worst == LastPlaceWithCup) return Texts::Text("match.result.table.silver");
    if (worst <= LastPlaceWithCup)
        return Texts::Text(worst == 2 ? "match.result.table.silver.sure" : "match.result.table.bronze.sure");
    if (usual <= LastPlaceWithCup)
        return Texts::Text(bestDefeat <= LastPlaceWithCup ? "match.result.table.last.safe" : "match.result.table.last");
    if (!CanOvertake(league, last)) return "";
    return Texts::Format("match.result.table.overtake",
                         engine::Text::Foreign(league.FindPlayerData(last.playerID_1)->Name));
}

/// Who is next in the table, and how far away.
std::string WordsOnNext(const League& league, const LeaguePlayer& own) {
    const LeaguePlayer& next = *league.Leaderboard.at(own.Position - 2);
    const std::string name = engine::Text::Foreign(next.PlayerData->Name);
    const std::int32_t lead = next.leagueWins - own.leagueWins;
    return lead == 0 ? Texts::Format("match.result.table.level", name)
                     : Texts::FormatCount("match.result.table.behind", lead, name);
}

/// Empty until the league has been fetched after the match: the others have played meanwhile.
std::string WordsOnTable(const League& league, const LeagueFixtures& match) {
    const auto own = league.FindLeaguePlayer(match.playerID_0);
    if (!own || own->leagueGames < match.day) return "";

    const bool isFirst = own->Position == 1;
    const bool hasRisen = own->Position < own->EarlierPosition;
    const bool hasFallen = own->EarlierPosition > 0 && own->Position > own->EarlierPosition;
    const bool hasKeptCup = own->Position == own->EarlierPosition && own->Position <= LastPlaceWithCup;
    const std::string place = PlayerDataUtility::GetLocalizedPlace(own->Position);
    std::string news = match.IsVictory() && isFirst       ? Texts::Text("match.result.table.lead")
                       : match.IsVictory() && hasRisen    ? Texts::Format("match.result.table.place", place)
                       : !match.IsVictory() && hasKeptCup ? Texts::Format("match.result.table.still", place)
                                                          : Texts::Format("match.result.league.place", place);
    const bool isFallAfterVictory = match.IsVictory() && hasFallen;
    if (isFallAfterVictory) news = Texts::Join(news, Texts::Text("match.result.table.others"));

    const auto left = league.FindNextFixture(own->ID);
    const std::string last = left && left->day == league.maxDays ? WordsBeforeLast(league, *left) : "";
    if (!last.empty()) return Texts::Join(news, last);
    const auto next = left ? league.FindLeaguePlayer(left->playerID_1) : nullptr;
    if (next && next->HasJustJoined) return Texts::Join(news, Texts::Text("match.result.table.newopponents"));
    if (isFirst || isFallAfterVictory) return news;

    return Texts::Join(news, WordsOnNext(league, *own));
}

}  // namespace

std::string LeagueStep::WordsOn(const League& league, const LeagueFixtures& match) {
    if (league.Type == LeagueType::Super) return WordsOnTable(league, match);

    const std::int32_t victories = CountVictories(league, match);
    const bool isVictory = match.IsVictory();
    const std::int32_t place = league.maxDays + 1 - victories;
    const std::string news = Texts::Format(isVictory ? "match.result.league.up" : "match.result.league.place",
                                           PlayerDataUtility::GetLocalizedPlace(place));
    const std::int32_t missing = place - LastPlaceWithCup;
    if (missing <= 0 && match.day == league.maxDays - 1)
        return Texts::Join(news, Texts::Text(place == 2 ? "match.result.table.title" : "match.result.table.silver"));
    if (missing <= 0) return Texts::Join(news, Texts::Text("match.result.league.cup.sure"));

    const bool isInReach = missing <= league.maxDays - match.day;
    if (isInReach && (!isVictory || missing <= NearCup))
        return Texts::Join(news, Texts::FormatCount("match.result.league.cup", missing));
    if (isVictory) return news;

    return Texts::Join(news,
                       Texts::Format("match.result.league.next", PlayerDataUtility::GetLocalizedPlace(place - 1)));
}

std::string LeagueStep::StakeOf(const League& league, const LeagueFixtures& next) {
    if (next.day != league.maxDays || next.status == FixtureState::Played) return "";
    if (league.Type == LeagueType::Super) return WordsBeforeLast(league, next);

    const std::int32_t victories = CountVictories(league, next) - next.IsVictory();
    const std::int32_t place = league.maxDays + 1 - victories;
    if (place == 2) return Texts::Text("match.result.table.title");
    if (place == LastPlaceWithCup) return Texts::Text("match.result.table.silver");
    return place == LastPlaceWithCup + 1 ? Texts::Text("match.result.table.last") : "";
}
