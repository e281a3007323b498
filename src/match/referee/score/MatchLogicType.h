#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "match/referee/score/Score.h"
#include "match/referee/score/ScoringTypes.h"

struct JudgeFrameFullScore;

/// The rules of tennis scoring and where they stand: who serves from which half, and what the last point completed.
/// A value that the referee holds and replaces whole. Each call reads the match format from Grid::JDG.
class MatchLogicType {
public:
    MatchLogicType(bool tiebreakOnly, PlayerCourtSides serveSide, bool serveFromRight);

    bool TiebreakOnly() const { return _tiebreakOnly; }
    MatchPhaseType MatchPhase() const { return _matchPhase; }
    /// 0 on entering a tiebreak, 1 when the server changes after the next point, 2 when he serves once more.
    std::int32_t TiebreakPhase() const { return _tiebreakPhase; }

    /// The side of the next serve.
    PlayerCourtSides ServeSide() const { return _serveSide; }
    bool ShouldServeFromRight() const { return _shouldServeFromRight; }
    PreServeAnnouncementType GetServeAnnouncement() const;

    /// The score as it stood when the last serve was over.
    const Score& LastScore() const { return _lastScore; }
    LastBallStatusType LastBallStatus() const { return _lastBallStatus; }
    PlayerCourtSides LastBallPlayer() const { return _lastBallPlayer; }

    /// Counts the point, and the game, set or match that it completes.
    void AddPlayerScore(PlayerCourtSides player, Score& score);
    /// A first fault: nothing was completed.
    void MissOnServeReset() { _lastBallStatus = LastBallStatusType::None; }
    /// To be called after every point, but not after a first fault.
    void AdvanceToNextServe(const Score& newScore);

    bool CheckScoreForMatchEnd(const Score& score) const;
    static bool IsServeFormRight(const Score& score) { return score.TotalScore() % 2 == 0; }

    /// Localized; empty when there is nothing to say.
    static std::string GetAnnouncementAsString(PreServeAnnouncementType announcement);
    std::string GetScoreAsString(std::string_view topPlayerName, std::string_view bottomPlayerName) const;

    void SetMatchLogisState(const JudgeFrameFullScore& frame);

    void DebugEndSetWithScore(Score& score, std::int32_t bottomScore, std::int32_t topScore);
    void DebugEndGameWithScore(Score& score, std::int32_t bottomScore, std::int32_t topScore);

    bool gameEndScore(const Score& score) const;
    static bool tiebreakEndScore(const Score& score);
    static bool setEndScore(const Score& score);
    static bool playTiebreakScore(const Score& score);
    bool gamePointScore(const Score& score) const;
    bool setPointScore(const Score& score) const;
    bool matchPointScore(const Score& score) const;

private:
    void advanceTiebreak();
    void AdvanceGamesAndSets(PlayerCourtSides player, Score& score);
    void CompleteSet(Score& score);
    std::int32_t PointsToWinGame() const;

    bool _tiebreakOnly;
    MatchPhaseType _matchPhase;
    std::int32_t _tiebreakPhase = 1;
    PlayerCourtSides _serveSide;
    Score _lastScore;
    bool _shouldServeFromRight;
    LastBallStatusType _lastBallStatus = LastBallStatusType::None;
    PlayerCourtSides _lastBallPlayer = PlayerCourtSides::None;
};
