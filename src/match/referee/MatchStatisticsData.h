#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/catalogue/ClubTypes.h"
#include "data/profile/RewardData.h"
#include "engine/Event.h"
#include "match/referee/ServeStatisticsData.h"

class Ball;
struct MatchStatisticsData;
struct Score;

/// What one side did in a match.
struct MatchSideData {
    std::int32_t WinnersCount = 0;
    std::int32_t NetPoints = 0;
    std::int32_t UnforcedErrors = 0;
    std::int32_t Points = 0;
    std::int32_t Aces = 0;
    std::vector<std::int32_t> Games;  // won in each set

    // For telemetry; neither recorded nor sent.
    std::int32_t ServesCount = 0;
    std::int32_t MissedServeShots = 0;  // double faults
    std::int32_t LobShots = 0;
    std::int32_t MissedRecovery = 0;
    std::int32_t SuccessfulRecovery = 0;
    std::int32_t AbsencedShotPoints = 0;  // points lost for want of a shot command

    void Serialize(RecordBinaryWriter& writer) const;
    void Deserialize(RecordBinaryReader& reader);

    template <class V> static void Fields(V& v) {
        v("WinnersCount", &MatchSideData::WinnersCount);
        v("NetPoints", &MatchSideData::NetPoints);
        v("UnforcedErrors", &MatchSideData::UnforcedErrors);
        v("Points", &MatchSideData::Points);
        v("Aces", &MatchSideData::Aces);
        v("Games", &MatchSideData::Games);
    }
};

struct MatchStatisticsUpdateEventArgs {
    const MatchStatisticsData* MatchStatistics;
    const ServeStatisticsData* ServeStatistics;
    const BallHitStatisticsData* LastBallHitStatistics;  // none when nobody struck in this serve
};

/// The sum of a match, which the referee fills: `Grid::JDG->MatchStatistics()`. The bottom side is the local player's.
struct MatchStatisticsData {
    using ScoreType = ::ScoreType;

    /// After every point, before the score counts it; not after a first fault.
    static inline engine::Event<const MatchStatisticsUpdateEventArgs&> MatchStatisticsUpdate_E;

    std::optional<std::int32_t> SetsCount;  // none for a single tiebreak
    std::optional<std::int32_t> GamesCount;
    bool IsCanceled = false;
    MatchSideData TopPlayer;
    MatchSideData BottomPlayer;
    Data::RewardData Reward;
    float Duration = 0;  // seconds with a ball in play
    bool FullGame = false;
    ClubTypes ClubType = ClubTypes::England;

    // Neither recorded nor sent.
    GoalReasonTypes LastGoalReason = GoalReasonTypes::Common;
    PlayerCourtSides LastGoalSide = PlayerCourtSides::BottomPlayer;
    float FullMatchDuration = 0;
    std::int32_t TotalServeCount = 0;
    std::int32_t TotalBallHitsCount = 0;
    std::int32_t TapCount = 0;
    std::int32_t SwipeCount = 0;
    std::int32_t TapForShotCount = 0;
    std::vector<ServeStatisticsData> ServesStatistics;

    /// None before the first serve; good until the next one.
    const ServeStatisticsData* CurrentServeStatistics() const;
    ServeStatisticsData* CurrentServeStatistics();
    /// Of the serve before while nobody has struck in this one; may be none.
    const BallHitStatisticsData* GetLastBallHitStatistics() const;
    /// The top side's for None.
    MatchSideData& GetStatisticsForSide(PlayerCourtSides side);

    /// Sets won.
    std::int32_t SetBottomPlayerScore() const;
    std::int32_t SetTopPlayerScore() const;
    /// The top side, unless the numbers prove that the bottom side has played the match out and won.
    PlayerCourtSides WinSide() const;

    /// Whether a point that ended so was won outright rather than given away.
    static bool IsWinner(GoalReasonTypes reason);

    void OnNewServe(PlayerCourtSides serveSide);
    void OnBallHit(const HitBallEventArgs& hit);
    /// The side is None for a first fault; the ball may be none.
    void AddScore(PlayerCourtSides scoreOfSide, GoalReasonTypes reason, const Ball* ball);
    /// At the match end: the games of every set in which one was won.
    void AddGames(const Score& score);

    std::string GetLog() const;

    void Serialize(RecordBinaryWriter& writer) const;
    void Deserialize(RecordBinaryReader& reader);

    template <class V> static void Fields(V& v) {
        v("SetsCount", &MatchStatisticsData::SetsCount);
        v("GamesCount", &MatchStatisticsData::GamesCount);
        v("Canceled", &MatchStatisticsData::IsCanceled);
        v("TopPlayer", &MatchStatisticsData::TopPlayer);
        v("BottomPlayer", &MatchStatisticsData::BottomPlayer);
        v("Reward", &MatchStatisticsData::Reward);
        v("Duration", &MatchStatisticsData::Duration);
        v("FullGame", &MatchStatisticsData::FullGame);
        v("ClubType", &MatchStatisticsData::ClubType);
    }
};
