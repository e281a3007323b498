/*
 * Gathers the numbers of a match as it is played and derives the sets and the winner from them.
 * OnNewServe opens an entry in ServesStatistics, OnBallHit adds strokes to the newest entry, and
 * AddScore closes the point there and in the totals of both sides. AddGames fills in the games at
 * the end, and the set counts and the winner of a match with sets rest on them. Serialize and
 * Deserialize carry only part of the fields, so a match read back has no serves to look into.
 */
#include "match/referee/MatchStatisticsData.h"

#include <algorithm>

#include "core/session/Grid.h"
#include "engine/ArgumentException.h"
#include "match/physics/Ball.h"
#include "match/referee/GameplayExtentions.h"
#include "match/referee/Judge.h"
#include "match/referee/ShotEventArgs.h"
#include "recording/GameRecorder.h"
#include "recording/RecordFields.h"

namespace {

/// Whatever the referee's setting: the server judges a saved result by the same number.
constexpr std::int32_t PointsToWinTiebreak = 7;

// A set with equal games counts for neither side. Games of 6, 3, 6 against 4, 6, 2 give 2 sets,
// and 1 when the sides are swapped.
std::int32_t SetsWon(const MatchSideData& side, const MatchSideData& other) {
    std::int32_t won = 0;
    for (std::size_t set = 0; set < std::min(side.Games.size(), other.Games.size()); ++set) {
        won += side.Games[set] > other.Games[set];
    }
    return won;
}

// With a GamesCount of 6, a set at 5:3 is unfinished and one at 7:5 is not. Without a GamesCount
// the limit is 0, so no set counts as unfinished.
bool HasUnfinishedSet(const MatchStatisticsData& match) {
    const auto &bottom = match.BottomPlayer.Games, &top = match.TopPlayer.Games;
    for (std::size_t set = 0; set < std::min(bottom.size(), top.size()); ++set) {
        if (std::max(bottom[set], top[set]) < match.GamesCount.value_or(0)) return true;
    }
    return false;
}

bool HasBottomSideWon(const MatchStatisticsData& match) {
    if (match.IsCanceled) return false;

    const std::int32_t points = match.BottomPlayer.Points;
    // 7:5 wins, while 7:6 does not, for want of a lead of two.
    if (!match.SetsCount) return points >= PointsToWinTiebreak && points - match.TopPlayer.Points >= 2;

    const std::int32_t sets = match.SetBottomPlayerScore();
    // The division drops the remainder: of 3 sets more than 1 is needed, so 2; of a single set
    // more than 0, so 1.
    return !HasUnfinishedSet(match) && sets > match.SetTopPlayerScore() && sets > *match.SetsCount / 2;
}

bool IsMiss(GoalReasonTypes reason) {
    using enum GoalReasonTypes;
    return reason == BounceOutOfCourt || reason == NetShot || reason == BounceOutOfServeArea ||
           reason == BounceOnOwnCourtSide;
}

// Credits an outright win to the scorer and charges anything else to the loser as an unforced
// error; a missing shot command is counted separately as well. Throws for None and for a reason
// that fits no group, so a new reason must be added to IsWinner, IsMiss or the branch here.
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

void MatchSideData::Serialize(RecordBinaryWriter& writer) const {
    // Deserialize must read in this same order. Games stays last, because it is read there by a
    // call of its own.
    RecordFields::Write(writer, WinnersCount, NetPoints, UnforcedErrors, Points, Aces, Games);
}

void MatchSideData::Deserialize(RecordBinaryReader& reader) {
    RecordFields::Read(reader, WinnersCount, NetPoints, UnforcedErrors, Points, Aces);
    Games = reader.ReadListInt32();
}

const ServeStatisticsData* MatchStatisticsData::CurrentServeStatistics() const {
    return ServesStatistics.empty() ? nullptr : &ServesStatistics.back();
}

ServeStatisticsData* MatchStatisticsData::CurrentServeStatistics() {
    return ServesStatistics.empty() ? nullptr : &ServesStatistics.back();
}

const BallHitStatisticsData* MatchStatisticsData::GetLastBallHitStatistics() const {
    // Looks back one serve at most: after two serves in a row without a stroke the result is null.
    const std::size_t count = ServesStatistics.size();
    const BallHitStatisticsData* strike = count >= 1 ? LastStrikeOf(ServesStatistics[count - 1]) : nullptr;
    return !strike && count >= 2 ? LastStrikeOf(ServesStatistics[count - 2]) : strike;
}

MatchSideData& MatchStatisticsData::GetStatisticsForSide(PlayerCourtSides side) {
    return IsBottom(side) ? BottomPlayer : TopPlayer;
}

std::int32_t MatchStatisticsData::SetBottomPlayerScore() const {
    return SetsWon(BottomPlayer, TopPlayer);
}

std::int32_t MatchStatisticsData::SetTopPlayerScore() const {
    return SetsWon(TopPlayer, BottomPlayer);
}

PlayerCourtSides MatchStatisticsData::WinSide() const {
    return HasBottomSideWon(*this) ? PlayerCourtSides::BottomPlayer : PlayerCourtSides::TopPlayer;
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
    // A stroke before the first serve has no entry to go into, but it still counts in the totals.
    if (ServeStatisticsData* serve = CurrentServeStatistics()) serve->OnHitBall(hit);
    ++TotalBallHitsCount;
}

void MatchStatisticsData::AddScore(PlayerCourtSides scoreOfSide, GoalReasonTypes reason, const Ball* ball) {
    LastGoalReason = reason;
    LastGoalSide = scoreOfSide;

    const HitInfo* strike = ball && ball->HitInfo ? &*ball->HitInfo : nullptr;
    const bool wasServe = strike && strike->ShotType == ShotTypes::Serve;
    // The serve must be the stroke stored on the ball and must come from the side that scores, so
    // a double fault is no ace. Without a ball or a stroke there is neither an ace nor a net
    // point.
    const bool isAce =
        wasServe && strike->ShotFromCourtSide == scoreOfSide && reason != GoalReasonTypes::MissingShootPoint;
    // OnNewServe must have run before: on an empty list the index wraps round to a huge number and
    // at() throws.
    ServeStatisticsData& serve = ServesStatistics.at(ServesStatistics.size() - 1);
    serve.OnGoal(scoreOfSide, reason, isAce);
    // A first fault is noted in the serve and as the last goal, but gives no points and raises no
    // event.
    if (scoreOfSide == PlayerCourtSides::None) return;

    MatchSideData& scorer = GetStatisticsForSide(scoreOfSide);
    MatchSideData& loser = GetStatisticsForSide(Invert(scoreOfSide));
    ++scorer.Points;
    // Assigns the type outright, so it has to come before the Ace and Net flags are added to it.
    serve.ScoreType = CountWinnerOrError(reason, scorer, loser);
    if (isAce) {
        ++scorer.Aces;
        serve.ScoreType = serve.ScoreType | ScoreType::Ace;
    }
    if (strike && Judge::IsScoreFromNearNetArea(scoreOfSide, strike->StartPos)) {
        ++scorer.NetPoints;
        serve.ScoreType = serve.ScoreType | ScoreType::Net;
    }
    // First faults have returned above, so a missed serve that gets here has cost the point.
    if (wasServe && IsMiss(reason)) ++loser.MissedServeShots;

    // Raised last, so that listeners find the counts complete. The pointers lead into live lists:
    // a listener must not keep them past the next serve.
    MatchStatisticsUpdate_E.Raise({this, &serve, LastStrikeOf(serve)});
}

// Stops at the first set without games: 6:4, 3:6, 0:0 leaves two sets. It appends, so a second
// call for the same match would double them.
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
    // BallHitCount is that of the current serve, not of the match, and is 0 before the first
    // serve.
    return engine::Format(
        "\nTotalServeCount: {0}\nPlayerServeCount: {1}\nBallHitCount: {2}\nTapCount: {3}\nMatchDuration: {4}"
        "\nFullMatchDuration: {5}",
        TotalServeCount, BottomPlayer.ServesCount, serve ? serve->ServeBallHitCount : 0, TapCount, Duration,
        FullMatchDuration);
}

void MatchStatisticsData::Serialize(RecordBinaryWriter& writer) const {
    // The two optional counts go first through calls of their own, and Deserialize mirrors this
    // order.
    writer.WriteNullable(SetsCount);
    writer.WriteNullable(GamesCount);
    RecordFields::Write(writer, IsCanceled, Duration, FullGame, ClubType, TopPlayer, BottomPlayer, Reward);
}

void MatchStatisticsData::Deserialize(RecordBinaryReader& reader) {
    SetsCount = reader.ReadNullableInt32();
    GamesCount = reader.ReadNullableInt32();
    RecordFields::Read(reader, IsCanceled, Duration, FullGame, ClubType, TopPlayer, BottomPlayer, Reward);
}
