#include "match/referee/statistics/MatchStatisticsData.h"

#include <algorithm>

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/base/ArgumentException.h"
#include "match/physics/Ball.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/ShotEventArgs.h"
#include "recording/recorder/GameRecorder.h"

namespace {

bool IsMiss(GoalReasonTypes reason) {
    using enum GoalReasonTypes;
    return reason == BounceOutOfCourt || reason == NetShot || reason == BounceOutOfServeArea ||
           reason == BounceOnOwnCourtSide;
}

ScoreType CountWinnerOrError(GoalReasonTypes reason, MatchSideData& scorer, MatchSideData& loser) {
    if (MatchStatisticsData::IsWinner(reason)) {
        ++scorer.WinnersCount;
        return ScoreType::Winner;
    }
    if (reason == GoalReasonTypes::None) throw engine::ArgumentException("reason", "None is invalid goal reason!");
    if (reason == GoalReasonTypes::MissingShootPoint) {
        ++loser.AbsencedShotPoints;
    } else if (!IsMiss(reason)) {
        throw engine::ArgumentException("reason", engine::Format("Unknown goal reason: {0}", reason));
    }
    ++loser.UnforcedErrors;
    return ScoreType::None;
}

const BallHitStatisticsData* LastStrikeOf(const ServeStatisticsData& serve) {
    return serve.BallHitStatistics.empty() ? nullptr : &serve.BallHitStatistics.back();
}

}  // namespace

const ServeStatisticsData* MatchStatisticsData::CurrentServeStatistics() const {
    return ServesStatistics.empty() ? nullptr : &ServesStatistics.back();
}

ServeStatisticsData* MatchStatisticsData::CurrentServeStatistics() {
    return ServesStatistics.empty() ? nullptr : &ServesStatistics.back();
}

const BallHitStatisticsData* MatchStatisticsData::GetLastBallHitStatistics() const {
    const std::size_t count = ServesStatistics.size();
    const BallHitStatisticsData* strike = count >= 1 ? LastStrikeOf(ServesStatistics[count - 1]) : nullptr;
    return !strike && count >= 2 ? LastStrikeOf(ServesStatistics[count - 2]) : strike;
}

MatchSideData& MatchStatisticsData::GetStatisticsForSide(PlayerCourtSides side) {
    return IsBottom(side) ? BottomPlayer : TopPlayer;
}

bool MatchStatisticsData::IsWinner(GoalReasonTypes reason) {
    using enum GoalReasonTypes;
    return reason == Common || reason == SecondBounceOnCourt || reason == SecondBounceOutOfCourt ||
           reason == BallOutOfGameArea;
}

void MatchStatisticsData::OnNewServe(PlayerCourtSides serveSide) {
    ServesStatistics.push_back({.FrameNumber = Grid::GMR->CurrentFrameNumber()});
    ++TotalServeCount;
    ++GetStatisticsForSide(serveSide).ServesCount;
}

void MatchStatisticsData::OnBallHit(const HitBallEventArgs& hit) {
    if (hit.ShotType == ShotTypes::Lob) ++GetStatisticsForSide(hit.ShotFromSide).LobShots;
    if (ServeStatisticsData* serve = CurrentServeStatistics()) serve->OnHitBall(hit);
    ++TotalBallHitsCount;
}

void MatchStatisticsData::AddScore(PlayerCourtSides scoreOfSide, GoalReasonTypes reason, const Ball* ball) {
    LastGoalReason = reason;
    LastGoalSide = scoreOfSide;

    const HitInfo* strike = ball && ball->HitInfo ? &*ball->HitInfo : nullptr;
    const bool wasServe = strike && strike->ShotType == ShotTypes::Serve;
    const bool isAce =
        wasServe && strike->ShotFromCourtSide == scoreOfSide && reason != GoalReasonTypes::MissingShootPoint;
    ServeStatisticsData& serve = ServesStatistics.at(ServesStatistics.size() - 1);
    serve.OnGoal(scoreOfSide, reason, isAce);
    if (scoreOfSide == PlayerCourtSides::None) return;

    MatchSideData& scorer = GetStatisticsForSide(scoreOfSide);
    MatchSideData& loser = GetStatisticsForSide(Invert(scoreOfSide));
    ++scorer.Points;
    serve.ScoreType = CountWinnerOrError(reason, scorer, loser);
    if (isAce) {
        ++scorer.Aces;
        serve.ScoreType = serve.ScoreType | ScoreType::Ace;
    }
    if (strike && Judge::IsScoreFromNearNetArea(scoreOfSide, strike->StartPos)) {
        ++scorer.NetPoints;
        serve.ScoreType = serve.ScoreType | ScoreType::Net;
    }
    if (wasServe && IsMiss(reason)) ++loser.MissedServeShots;

    MatchStatisticsUpdate_E.Raise({this, &serve, LastStrikeOf(serve)});
}

void MatchStatisticsData::AddGames(const Score& score) {
    for (std::size_t set = 0; set < score.GameBottomPlayerScoreList.size(); ++set) {
        const std::int32_t bottom = score.GameBottomPlayerScoreList[set], top = score.GameTopPlayerScoreList[set];
        if (bottom == 0 && top == 0) return;

        BottomPlayer.Games.push_back(bottom);
        TopPlayer.Games.push_back(top);
    }
}

std::string MatchStatisticsData::GetLog() const {
    const ServeStatisticsData* serve = CurrentServeStatistics();
    return engine::Format(
        "\nTotalServeCount: {0}\nPlayerServeCount: {1}\nBallHitCount: {2}\nTapCount: {3}\nMatchDuration: {4}"
        "\nFullMatchDuration: {5}",
        TotalServeCount, BottomPlayer.ServesCount, serve ? serve->ServeBallHitCount : 0, TapCount, Duration,
        FullMatchDuration);
}
