#include "ui/screens/results/CoachsWord.h"

#include <algorithm>

#include "core/text/LocalizationManager.h"
#include "core/types/GameplayExtentions.h"
#include "data/skills/UserParametrInfo.h"
#include "engine/storage/Prefs.h"
#include "match/referee/statistics/DefeatAdvice.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "profile/offers/SkillAdvice.h"
#include "profile/offers/UnspentPoints.h"

namespace {

constexpr std::string_view LastAdvicePref = "coach.defeat.last", SpendPoints = "SpendPoints";

constexpr std::int32_t CloseDefeat = 2;  // points
constexpr std::int32_t ManyWinners = 3;
constexpr float AlmostAsCostly = 0.7f;  // as the costliest habit: then what is new is worth more

bool IsClose(const MatchStatisticsData& match) {
    return match.TopPlayer.Points - match.BottomPlayer.Points <= CloseDefeat;
}

/// Whoever hears this has not won many points by making the opponent run.
bool IsAgainstPraiseOfWinners(std::optional<DefeatAdvice> advice) {
    using enum DefeatAdvice;
    return advice == PlayWider || advice == AimAway || advice == AttackFirst;
}

std::string PraiseAfter(const MatchStatisticsData& match, std::optional<DefeatAdvice> advice) {
    const MatchSideData &own = match.BottomPlayer, &other = match.TopPlayer;
    if (IsClose(match)) return LocalizationManager::Text("match.praise.close");
    if (own.WinnersCount >= ManyWinners && own.WinnersCount > other.WinnersCount && !IsAgainstPraiseOfWinners(advice))
        return LocalizationManager::Text("match.praise.winners");
    return "";
}

std::string WithPraise(const MatchStatisticsData& match, const std::string& text,
                       std::optional<DefeatAdvice> advice = std::nullopt) {
    const std::string praise = match.FullGame ? "" : PraiseAfter(match, advice);  // several sets leave no room for it
    return praise.empty() ? text : LocalizationManager::Join("<color=gain>" + praise + "</color>", text);
}

/// For somebody who has heard twice that lobs help against a net player: what became of them, or another way out.
CoachsWord WordOnNetPlayer(const MatchStatisticsData& match) {
    const auto isOwnLob = [](const BallHitStatisticsData& strike) {
        return IsBottom(strike.ShotFromCourtSide) && strike.ShotType == ShotTypes::Lob;
    };
    std::int32_t points = 0, won = 0;
    for (const ServeStatisticsData& point : match.ServesStatistics) {
        if (std::ranges::none_of(point.BallHitStatistics, isOwnLob)) continue;
        ++points;
        won += IsBottom(point.GoalOfSide);
    }
    if (won * 2 > points) return {LocalizationManager::Format("match.advice.LobOver.won", won, points)};
    return {LocalizationManager::Text("match.advice.LobOver.pass"), TutorialType::TargetPractice};
}

std::optional<TutorialType> LessonAgainst(DefeatAdvice fault) {
    switch (fault) {
        case DefeatAdvice::PlayWider:
        case DefeatAdvice::AimAway:
        case DefeatAdvice::AimInside: return TutorialType::TargetPractice;
        case DefeatAdvice::FindTiming: return TutorialType::SwipeTiming;
        case DefeatAdvice::LobOver: return TutorialType::SwipeLob;
        default: return std::nullopt;
    }
}

}  // namespace

CoachsWord CoachsWord::After(const MatchStatisticsData& match, std::int32_t skillPoints) {
    const DefeatReview review = DefeatReview::Of(match);
    const std::string last = engine::Prefs::GetString(LastAdvicePref);
    const bool isNetPlayer = !review.Habits.empty() && review.Habits.front().Advice == DefeatAdvice::LobOver;
    const bool isTurn = !isNetPlayer && (last != SpendPoints || review.Habits.empty());
    if (isTurn && Hints::UnspentPoints::MayHaveCostTheMatch(skillPoints)) {
        if (const auto skill = Hints::SkillAdvice::After(match, skillPoints)) {
            engine::Prefs::SetString(LastAdvicePref, SpendPoints);
            engine::Prefs::Save();
            return CoachsWord{LocalizationManager::Format("match.advice.SpendPoints",
                                                          Data::UserParametrInfo::Of(*skill).LocalizedName())};
        }
    }
    if (review.Habits.empty()) {
        const bool isEven = !match.FullGame && IsClose(match);
        return {WithPraise(match, LocalizationManager::Text(isEven ? "match.advice.even" : "match.advice.strong"))};
    }

    const float costly = AlmostAsCostly * static_cast<float>(review.Habits.front().Points);
    const auto isNews = [&last, costly](const DefeatReview::Habit& habit) {
        return engine::EnumName(habit.Advice) != last && static_cast<float>(habit.Points) >= costly;
    };
    const auto news = std::ranges::find_if(review.Habits, isNews);
    const DefeatReview::Habit& habit = isNetPlayer || news == review.Habits.end() ? review.Habits.front() : *news;

    // What he has said about it already, he says with the figures the next time, and offers his help. The lob needs a
    // lesson at once.
    const std::string name(engine::EnumName(habit.Advice)), countPref = "coach.defeat." + name;
    const std::int32_t count = engine::Prefs::GetInt(countPref) + 1;
    engine::Prefs::SetString(LastAdvicePref, name);
    engine::Prefs::SetInt(countPref, count);
    engine::Prefs::Save();

    if (isNetPlayer && count % 3 == 0) {
        CoachsWord word = WordOnNetPlayer(match);
        word.Text = WithPraise(match, word.Text, habit.Advice);
        return word;
    }

    const bool isAgain = isNetPlayer ? count % 3 == 2 : count % 2 == 0;
    const std::string advice =
        isAgain ? LocalizationManager::Format("match.advice." + name + ".again", habit.Points, review.LostPoints)
                : LocalizationManager::Text("match.advice." + name);
    return CoachsWord{.Text = WithPraise(match, advice, habit.Advice),
                      .Lesson = isAgain || isNetPlayer ? LessonAgainst(habit.Advice) : std::nullopt};
}
