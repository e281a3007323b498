/*
 * Estimates a career with averages instead of random matches. EveningAt adds up what one evening
 * costs and brings at a given level, with fractional matches weighted by the chance to win. Make
 * walks through the levels, divides the points still needed by the points of such an evening, and
 * attaches what each level unlocks and offers for sale. ToTable then prints the result as text.
 * Within an evening the order matters, because the league and the trainings only fill the matches
 * that the earlier activities leave over.
 */
#include "devtools/CareerForecast.h"

#include <cmath>

#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameDataStorage.h"
#include "data/items/RewardText.h"
#include "data/rules/Levels.h"
#include "data/rules/MatchRewards.h"
#include "data/rules/Rewards.h"
#include "data/skills/UserParametrInfo.h"

using namespace Data;
using engine::Format;
using Evening = CareerForecast::Evening;
using Purchase = CareerForecast::Purchase;

namespace {

// All chances below derive from this one number, and matches count as independent of each other.
constexpr double WinChance = 2.0 / 3;
constexpr int MatchesAnEvening = 14;
constexpr int MatchesASeason = 9;
constexpr double GrowthOfCards = 2.5;  // the mean of a week's days

// The factor is an expected number of times, so it may be a fraction.
void Earn(Evening& evening, double times, const RewardData& reward) {
    evening.SkillPoints += times * reward.SkillPoints;
    evening.Coins += times * reward.Coins;
    evening.PremiumCoins += times * reward.PremiumCoins;
}

void Play(Evening& evening, double matches, const RewardData& victory, const RewardData& defeat) {
    evening.Matches += matches;
    Earn(evening, matches * WinChance, victory);
    Earn(evening, matches * (1 - WinChance), defeat);
}

// The entry price is paid in full, while matches and prizes count only as far as the player is
// likely to get. With three rounds that makes 1 + 2/3 + 4/9, or about 2.1 matches.
void PlayTournament(Evening& evening, const TournamentInfo& tournament) {
    (tournament.Price.Currency == CurrencyType::Coins ? evening.Coins : evening.PremiumCoins) -= tournament.Price.Value;
    // Round number r is played only after r victories, which has a chance of WinChance to the
    // power of r.
    for (int round = 0; round < tournament.Rounds; ++round) {
        Play(evening, std::pow(WinChance, round), GameConfig::LeagueVictoryReward, GameConfig::LeagueLooseReward);
    }
    // The chance to reach the final, which takes one victory less than there are rounds. With
    // three rounds it is 4/9, so first place has a chance of 8/27 and second place 4/27.
    const double finals = std::pow(WinChance, tournament.Rounds - 1);
    Earn(evening, finals * WinChance, tournament.GetRewardForPosition(1, /*isFreeToPlay*/ false));
    Earn(evening, finals * (1 - WinChance), tournament.GetRewardForPosition(2, /*isFreeToPlay*/ false));
}

/// Adds the share of a season's prize that these matches bring. In a sprint league, the place is the number of losses
/// plus one.
void PlayLeague(Evening& evening, double matches, int leagueLevel) {
    Play(evening, matches, GameConfig::LeagueVictoryReward, GameConfig::LeagueLooseReward);

    // The chance of a season without a loss, (2/3)^9 or about 0.026. The loop turns it into the
    // chances of one and two losses; seasons with more losses add no prize here.
    double chance = std::pow(WinChance, MatchesASeason);
    for (int losses = 0; losses < 3; ++losses) {
        const LeagueReward prize =
            PlayerDataUtility::GetLeagueReward(leagueLevel, losses + 1, leagueLevel, /*isFreeToPlayApp*/ false);
        // The prize belongs to a whole season, so an evening with 6 of the 9 matches gets two
        // thirds of it.
        Earn(evening, chance * matches / MatchesASeason, {prize.SkillPoints, prize.Coins, prize.PremiumCoins});
        // Steps from one term of the binomial distribution to the next. The first step multiplies
        // by 0.5 * 9 / 1 = 4.5, which gives about 0.117, and the second by 0.5 * 8 / 2 = 2, which
        // gives about 0.234.
        chance *= (1 - WinChance) / WinChance * (MatchesASeason - losses) / (losses + 1);
    }
}

Evening EveningAt(int level) {
    Evening evening;
    const auto& cards = level < FirstLevelWithUsualCards ? BeginnersCards : UsualCards;
    // One card is drawn on average, so each has an equal share of the growth factor: with five
    // cards, 2.5 / 5 = 0.5 of each.
    for (const RewardData& card : cards) Earn(evening, GrowthOfCards / std::size(cards), card);
    Play(evening, GameConfig::MaxQuickMatchEnergy, GameConfig::QuickMatchVictoryReward,
         GameConfig::QuickMatchLooseReward);
    // The cups come before the league, because their matches reduce what is left for it.
    if (level >= GameFeatures::JoinTournament().Requirements.PlayerLevel) {
        const TournamentsData& cups = GameDataStorage::GameData().Tournaments;
        for (const auto* run : {cups.QuickNormal(), cups.QuickEasy(), cups.QuickHard()})
            PlayTournament(evening, *run->Tournament);
    }

    // The league takes what is left of the evening, up to one season. After 3 matches, 11 are left
    // and it takes 9, so at most 2 remain for the trainings.
    const double leagueMatches = std::min<double>(MatchesAnEvening - evening.Matches, MatchesASeason);
    // The assumed league level rises by one for every two player levels; the integer division
    // makes level 7 play in league 4.
    PlayLeague(evening, leagueMatches, /*leagueLevel*/ 1 + level / 2);
    Play(evening, std::min<double>(MatchesAnEvening - evening.Matches, GameConfig::DailyTrainingPoints),
         GameConfig::BasicTrainingVictoryReward, GameConfig::BasicTrainingLooseReward);
    return evening;
}

// Divides by the income in the price's own currency, without conversion between the two: 3000
// coins at 1200 an evening take 2.5 evenings.
Purchase PurchaseOf(std::string name, Price price, const Evening& evening) {
    return {std::move(name), price,
            price.Value / (price.Currency == CurrencyType::Coins ? evening.Coins : evening.PremiumCoins)};
}

std::string Describe(Price price) {
    return RewardToString(price.Currency == CurrencyType::Coins ? RewardData{.Coins = price.Value}
                                                                : RewardData{.PremiumCoins = price.Value});
}

// A requirement below level 1 counts as level 1, so things without one appear in the first row.
// Other requirements, such as the level of another skill, play no part here.
bool UnlocksAt(const Requirements& requirements, int level) {
    return std::max(requirements.PlayerLevel, 1) == level;
}

std::vector<std::string> UnlocksOf(int level) {
    std::vector<std::string> unlocks;
    for (const GameplayActionInfo& action : GameConfig::GameplayActions()) {
        if (UnlocksAt(action.UnlockRequirements, level)) unlocks.push_back(action.LocalizedName());
    }
    for (const UserParametrInfo& skill : UserParametrInfo::UserVisualParams()) {
        // Skills open from the start are left out, as they would only fill the first row. Skills
        // that cannot be upgraded, such as Spin, are left out at any level.
        const bool isNew = level > 1 && skill.IsUpgradable && UnlocksAt(skill.UnlockRequirements, level);
        if (isNew) unlocks.push_back(skill.LocalizedName() + " skill");
    }
    for (const GameFeatureInfo& feature : GameFeatures::AllFeatures()) {
        if (UnlocksAt(feature.Requirements, level)) unlocks.push_back(feature.LocalizedName());
    }
    if (level == GameConfig::UnlockJoinClanPlayerLevel) unlocks.push_back("Joining a club");
    if (level == GameConfig::UnlockCreateClanPlayerLevel) unlocks.push_back("Founding a club");
    if (level == GameConfig::UnlockAIAgentPlayerLevel) unlocks.push_back("Agent");

    for (const Achievements::Achievement& goal : GameDataStorage::GameData().Achievements.Achievements) {
        // Keeps the achievements whose goal is to reach exactly this level, so their reward is in
        // effect a prize for it.
        if (goal.Settings["_targetParametrCategory"] != "Level" || goal.TargetProgress != level) continue;
        unlocks.push_back("Prize: " + RewardToString(goal.Reward));
    }
    return unlocks;
}

std::vector<Purchase> PurchasesOf(int level) {
    std::vector<Purchase> purchases;
    // Savings are measured with the income at the level where the item unlocks, not with the usual
    // evening.
    const auto add = [&](const Equipment& item, std::string_view kind) {
        if (item.Price.IsFree() || !UnlocksAt(item.UnlockRequirements, level)) return;
        purchases.push_back(PurchaseOf(Format("{0} {1}", item.LocalizedName(), kind), item.Price, EveningAt(level)));
    };
    for (const RacketInfo& racket : GameConfig::RacquetList()) add(racket, "racket");
    for (const EquipmentItemData& shoes : GameConfig::Shoes()) {
        if (shoes.Gender == Gender::Female) add(shoes, "shoes");  // each pair exists for men and for women
    }
    return purchases;
}

std::string Describe(const Purchase& purchase) {
    return Format("{0}, {1} ({2:0.0})", purchase.Name, Describe(purchase.Price), purchase.EveningsToSave);
}

// The separator is a plain character pointer, so toText has to return a std::string for the
// addition to work.
template <class Item, class ToText> std::string Join(const std::vector<Item>& items, ToText toText) {
    std::string text;
    for (const Item& item : items) text += (text.empty() ? "" : "; ") + toText(item);
    return text;
}

}  // namespace

CareerForecast CareerForecast::Make() {
    // The income at the highest level stands for the usual evening, and also prices the things
    // that are tied to no level.
    CareerForecast career{.UsualEvening = EveningAt(PlayerDataUtility::MaxPlayerLevel)};

    Level previous;
    for (int level = 1; level <= PlayerDataUtility::MaxPlayerLevel; ++level) {
        // The way to a level is played at the level before it, so its income counts. The first
        // pass starts from an empty Level with number 0.
        const Evening evening = EveningAt(previous.Number);
        const int points = PlayerDataUtility::ExpPointsForLevel(level);
        // If a level needs 600 points, the one before it 100, and an evening brings 250, the step
        // takes (600 - 100) / 250 = 2 evenings.
        const double evenings = (points - previous.SkillPoints) / evening.SkillPoints;
        // Keeps a copy of the new row, because a reference into the vector could dangle once it
        // grows.
        previous =
            career.Levels.emplace_back(Level{level, points, previous.Matches + evenings * evening.Matches,
                                             previous.Evenings + evenings, UnlocksOf(level), PurchasesOf(level)});
    }

    for (const CoachInfo& coach : GameConfig::Coaches()) {
        if (coach.HireCost.IsFree()) continue;
        career.AtAnyLevel.push_back(PurchaseOf("Coach " + coach.LocalizedName(), coach.HireCost, career.UsualEvening));
    }
    for (const LocationInfo* club : GameConfig::Locations()) {
        if (club->Price.IsFree()) continue;
        career.AtAnyLevel.push_back(PurchaseOf(club->LocalizedName(), club->Price, career.UsualEvening));
    }
    return career;
}

std::string CareerForecast::ToTable() const {
    constexpr std::string_view row = "{0,5} {1,7} {2,8:0} {3,9:0.0}  {4,-46} {5}\n";
    // Describe has two overloads, so its bare name cannot be passed to Join as a template
    // argument.
    const auto describe = [](const Purchase& purchase) { return Describe(purchase); };

    std::string table = Format(
        "A player who wins two matches of three. An evening: {0:0} matches, {1:0} skill points, {2:0} coins, {3:0.0} "
        "premium.\n"
        "The month's tournament and achievements come on top.\n\n",
        UsualEvening.Matches, UsualEvening.SkillPoints, UsualEvening.Coins, UsualEvening.PremiumCoins);
    // The headings go through the same format as the rows to keep the columns aligned, so Format
    // receives text here where the rows give it numbers.
    table += Format(row, "Level", "Points", "Matches", "Evenings", "To buy (evenings to save for it)", "Unlocks");
    for (const Level& level : Levels) {
        table += Format(row, level.Number, level.SkillPoints, level.Matches, level.Evenings,
                        Join(level.Purchases, describe), Join(level.Unlocks, std::identity{}));
    }
    table += "\nAt any level:\n";
    for (const Purchase& purchase : AtAnyLevel) table += "  " + Describe(purchase) + "\n";
    return table;
}
