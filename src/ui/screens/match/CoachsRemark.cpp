#include "ui/screens/match/CoachsRemark.h"

#include "core/session/Grid.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "tutorial/TutorialManager.h"

std::string_view UI::Match::CoachsRemark(const GoalEventArgs& goal) {
    const ServeStatisticsData* rally = goal.ServeStatistics;
    if (!TutorialManager::IsTutorialMatch || goal.MatchInfo->Type != MatchTypes::Training || goal.IsMatchBall)
        return "";
    if (goal.GoalOfPlayer == PlayerCourtSides::None || goal.GoalReason == GoalReasonTypes::MissingShootPoint) return "";
    if (!rally || rally->BallHitStatistics.empty()) return "";

    const bool isWinner = rally->BallHitStatistics.back().ShotFromCourtSide == goal.GoalOfPlayer;
    const std::int32_t own = goal.Score->PointBottomPlayerScore, his = goal.Score->PointTopPlayerScore;
    const bool isOddPoint = (own + his) % 2 == 1;
    if (IsTop(goal.GoalOfPlayer)) {
        if (!isWinner) return "coach.remark.close";
        return isOddPoint ? "coach.remark.run" : "coach.remark.next";
    }
    if (own >= Grid::JDG->TiebreakPoints - 1 && own > his) return "coach.remark.last";
    if (!isWinner && !rally->IsForcedError()) return "coach.remark.mistake";
    return isOddPoint ? "coach.remark.shot" : "coach.remark.toogood";
}
