#include "ui/screens/results/LeagueStep.h"

#include "competition/league/League.h"
#include "core/text/LocalizationManager.h"
#include "data/rules/Competitions.h"

namespace {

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

}  // namespace

std::string LeagueStep::WordsOn(const League& league, const LeagueFixtures& match) {
    using Texts = LocalizationManager;
    const std::int32_t victories = CountVictories(league, match);
    // In a super league the place also depends on what the others have played meanwhile.
    if (league.Type == LeagueType::Super) return Texts::Format("match.result.league.victories", victories);

    const bool isVictory = match.IsVictory();
    const std::int32_t place = league.maxDays + 1 - victories;
    const std::string news = Texts::Format(isVictory ? "match.result.league.up" : "match.result.league.place",
                                           PlayerDataUtility::GetLocalizedPlace(place));
    const std::int32_t missing = place - LastPlaceWithCup;
    if (missing <= 0) return Texts::Join(news, Texts::Text("match.result.league.cup.sure"));

    const bool isInReach = missing <= league.maxDays - match.day;
    if (isInReach && (!isVictory || missing <= NearCup))
        return Texts::Join(news, engine::Format(Texts::Count("match.result.league.cup", missing), missing));
    if (isVictory) return news;

    return Texts::Join(news,
                       Texts::Format("match.result.league.next", PlayerDataUtility::GetLocalizedPlace(place - 1)));
}
