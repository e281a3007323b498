#include "ui/screens/results/CoachsWord.h"

#include <algorithm>

#include "core/text/LocalizationManager.h"
#include "data/skills/UserParametrInfo.h"
#include "engine/storage/Prefs.h"
#include "match/referee/statistics/DefeatAdvice.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "profile/offers/SkillAdvice.h"
#include "profile/offers/UnspentPoints.h"
#include "ui/framework/texts/Figures.h"

namespace {

constexpr std::string_view LastAdvicePref = "coach.defeat.last", SpendPoints = "SpendPoints";

constexpr std::int32_t CloseDefeat = 2;  // points
constexpr std::int32_t ManyWinners = 3;
constexpr std::int32_t GoodTiming = 70;  // percent of the strokes

std::string PraiseAfter(const MatchStatisticsData& match) {
    const MatchSideData &own = match.BottomPlayer, &other = match.TopPlayer;
    if (other.Points - own.Points <= CloseDefeat) return LocalizationManager::Text("match.praise.close");
    if (own.WinnersCount >= ManyWinners && own.WinnersCount > other.WinnersCount)
        return LocalizationManager::Text("match.praise.winners");

    const std::int32_t perfect = own.Strokes > 0 ? own.PerfectStrokes * 100 / own.Strokes : 0;
    if (perfect < GoodTiming) return "";
    return LocalizationManager::Format("match.praise.timing", UI::Figures::Percent(perfect));
}

TutorialType LessonAgainst(DefeatAdvice fault) {
    switch (fault) {
        case DefeatAdvice::PlayWider:
        case DefeatAdvice::AimInside: return TutorialType::TargetPractice;
        case DefeatAdvice::FindTiming: return TutorialType::SwipeTiming;
        default: return TutorialType::Common;
    }
}

}  // namespace

std::optional<CoachsWord> CoachsWord::After(const MatchStatisticsData& match, std::int32_t skillPoints) {
    const DefeatReview review = DefeatReview::Of(match);
    const std::string last = engine::Prefs::GetString(LastAdvicePref);
    if (skillPoints >= Hints::UnspentPoints::Many && (last != SpendPoints || review.Habits.empty())) {
        if (const auto skill = Hints::SkillAdvice::After(match, skillPoints)) {
            engine::Prefs::SetString(LastAdvicePref, SpendPoints);
            engine::Prefs::Save();
            return CoachsWord{LocalizationManager::Format("match.advice.SpendPoints", skillPoints,
                                                          Data::UserParametrInfo::Of(*skill).LocalizedName())};
        }
    }
    if (review.Habits.empty()) return std::nullopt;

    const auto isNews = [&last](const DefeatReview::Habit& habit) { return engine::EnumName(habit.Advice) != last; };
    const auto news = std::ranges::find_if(review.Habits, isNews);
    const DefeatReview::Habit& habit = news == review.Habits.end() ? review.Habits.front() : *news;

    // What he has said about it already, he says with the figures the next time, and offers his help.
    const std::string name(engine::EnumName(habit.Advice)), countPref = "coach.defeat." + name;
    const std::int32_t count = engine::Prefs::GetInt(countPref) + 1;
    engine::Prefs::SetString(LastAdvicePref, name);
    engine::Prefs::SetInt(countPref, count);
    engine::Prefs::Save();

    const bool isAgain = count % 2 == 0;
    const std::string advice =
        isAgain ? LocalizationManager::Format("match.advice." + name + ".again", habit.Points, review.LostPoints)
                : LocalizationManager::Text("match.advice." + name);
    const std::string praise = match.FullGame ? "" : PraiseAfter(match);  // several sets leave no room for it
    return CoachsWord{
        .Text = praise.empty() ? advice : LocalizationManager::Join("<color=gain>" + praise + "</color>", advice),
        .Lesson = isAgain ? std::optional(LessonAgainst(habit.Advice)) : std::nullopt};
}
