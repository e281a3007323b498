#include "ui/screens/match/OpponentsRemarks.h"

#include <algorithm>
#include <array>

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "data/profile/PlayerData.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "tutorial/TutorialManager.h"
#include "ui/screens/results/PlayingStyle.h"
#include "ui/screens/results/PreMatchScreen.h"

namespace UI::Match {

namespace {

constexpr std::int32_t LongRally = 11;  // strokes

/// From here on, a victory is near enough to speak of the score.
constexpr std::int32_t LatePoint = 8;

/// The texts for one reason.
using Texts = std::array<std::string_view, 2>;

/// From either side, for a winner that was struck early or late: praise would teach the player to strike so again.
constexpr Texts AfterLuckyWinner{"match.remark.lucky", "match.remark.lucky.again"};

std::string_view CoachsRemark(const GoalEventArgs& goal, bool isWinner) {
    const std::int32_t own = goal.Score->PointBottomPlayerScore, his = goal.Score->PointTopPlayerScore;
    const bool isOddPoint = (own + his) % 2 == 1;
    if (IsTop(goal.GoalOfPlayer)) {
        if (!isWinner) return "coach.remark.close";
        return isOddPoint ? "coach.remark.run" : "coach.remark.next";
    }
    if (own >= Grid::JDG->TiebreakPoints - 1 && own > his) return "coach.remark.last";
    if (!isWinner && !goal.ServeStatistics->IsForcedError()) return "coach.remark.mistake";
    if (isWinner && IsMistimed(goal.ServeStatistics->BallHitStatistics.back().Timing))
        return AfterLuckyWinner[isOddPoint ? 0 : 1];
    return isOddPoint ? "coach.remark.shot" : "coach.remark.toogood";
}

bool IsAtTheNet(const BallHitStatisticsData& strike) {
    const bool isOwn = IsTop(strike.ShotFromCourtSide);
    return (isOwn ? strike.HittingCharacterPos : strike.RecivingCharacterPos_RecoveryEnd).z <
           BallHitStatisticsData::NetPlayer;
}

bool IsShort(const BallHitStatisticsData& strike) {
    return std::abs(strike.BallTargetPos.z) < BallHitStatisticsData::ShortBall;
}

bool IsHitter(const PlayerData& opponent) {
    return Screens::PlayingStyle::TextKeyOf(opponent) == "match.style.hitter";
}

/// Praise would take back what the lessons have taught.
Texts AfterMistimedWinner(const BallHitStatisticsData& strike) {
    return OpponentsRemarks::IsLucky(strike) ? AfterLuckyWinner : Texts{};
}

Texts AfterWonPoint(const GoalEventArgs& goal, bool isWinner) {
    const ServeStatisticsData& rally = *goal.ServeStatistics;
    const BallHitStatisticsData& last = rally.BallHitStatistics.back();
    const std::int32_t own = goal.Score->PointTopPlayerScore, others = goal.Score->PointBottomPlayerScore;
    if (goal.MatchInfo->IsTieBreakOnly) {
        const bool wasMatchPoint = others >= Grid::JDG->TiebreakPoints - 1 && others >= own;
        if (wasMatchPoint) return {"match.remark.saved", "match.remark.saved.again"};
        if (own + others >= LatePoint && own == others + 1) return {"match.remark.lead"};
    }
    if (isWinner && IsMistimed(last.Timing)) return AfterMistimedWinner(last);
    if (rally.IsAce) return {"match.remark.ace", "match.remark.ace.again"};
    if (IsAtTheNet(last)) return {"match.remark.net", "match.remark.net.again"};
    if (rally.ServeBallHitCount >= LongRally) return {"match.remark.rally", "match.remark.rally.again"};
    if (!isWinner) return {};

    if (last.ShotType == ShotTypes::Lob) return {"match.remark.lob"};
    if (IsShort(last)) return {"match.remark.drop", "match.remark.drop.again"};
    if (last.ShotType == ShotTypes::Slice) return {"match.remark.slice", "match.remark.slice.again"};
    return IsHitter(*goal.MatchInfo->OpponentData) ? Texts{"match.remark.power", "match.remark.power.again"} : Texts{};
}

Texts AfterLostPoint(const GoalEventArgs& goal, bool isWinner) {
    const ServeStatisticsData& rally = *goal.ServeStatistics;
    const BallHitStatisticsData& last = rally.BallHitStatistics.back();
    if (isWinner && IsMistimed(last.Timing)) return AfterMistimedWinner(last);
    if (rally.IsAce) return {"match.remark.aced", "match.remark.aced.again"};
    if (isWinner && IsAtTheNet(last)) {
        if (last.ShotType == ShotTypes::Lob) return {"match.remark.lobbed", "match.remark.lobbed.again"};
        return {"match.remark.passed", "match.remark.passed.again"};
    }
    if (rally.ServeBallHitCount >= LongRally) return {"match.remark.outlasted", "match.remark.outlasted.again"};
    if (isWinner) return IsShort(last) ? Texts{"match.remark.dropped"} : Texts{};

    if (last.ShotType == ShotTypes::Serve) return {"match.remark.doublefault"};
    return IsHitter(*goal.MatchInfo->OpponentData) ? Texts{"match.remark.toohard", "match.remark.toohard.again"}
                                                   : Texts{};
}

}  // namespace

bool OpponentsRemarks::IsLucky(const BallHitStatisticsData& stroke) {
    return stroke.Timing == TimingState::Late &&
           Grid::JDG->IsCloseToLine(stroke.BallTargetPos, stroke.ShotFromCourtSide, /*isServe*/ false);
}

std::string_view OpponentsRemarks::After(const GoalEventArgs& goal) {
    const ServeStatisticsData* rally = goal.ServeStatistics;
    if (goal.GoalOfPlayer == PlayerCourtSides::None || goal.GoalReason == GoalReasonTypes::MissingShootPoint) return "";
    if (goal.IsMatchBall || goal.MatchInfo->IsReplay() || !rally || rally->BallHitStatistics.empty()) return "";

    const bool isWinner = rally->BallHitStatistics.back().ShotFromCourtSide == goal.GoalOfPlayer;
    if (goal.MatchInfo->Type == MatchTypes::Training)
        return TutorialManager::IsTutorialMatch ? CoachsRemark(goal, isWinner) : "";
    if (std::exchange(_hasJustSpoken, false) || !Screens::PreMatchScreen::ShouldDisplayLevel(*goal.MatchInfo))
        return "";

    Texts texts = IsTop(goal.GoalOfPlayer) ? AfterWonPoint(goal, isWinner) : AfterLostPoint(goal, isWinner);
    // Or every opponent would begin with the same words.
    if (goal.MatchInfo->OpponentData->Name.size() % 2 != 0) std::ranges::reverse(texts);
    for (const std::string_view text : texts) {
        if (text.empty() || !_said.insert(text).second) continue;

        _hasJustSpoken = true;
        return text;
    }
    return "";
}

}  // namespace UI::Match
