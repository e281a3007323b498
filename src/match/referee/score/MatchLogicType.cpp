/*
 * Turns single points into games, sets and the match, and works out who serves next and from which
 * half. For each point AddPlayerScore comes first and changes the score and the phase;
 * AdvanceToNextServe then compares that score with _lastScore to see whether a game has ended, and
 * stores it. The announcements read _lastScore, so they fit the coming serve only after both
 * calls.
 */
#include "match/referee/score/MatchLogicType.h"

#include <algorithm>
#include <cstdlib>

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/types/GameplayExtentions.h"
#include "match/referee/Judge.h"
#include "recording/frames/JudgeFrame.h"

namespace {

// With 4 needed, 4:2 and 5:3 win, while 4:3 goes on.
bool IsWonWithTwoClear(std::int32_t bottom, std::int32_t top, std::int32_t needed) {
    return std::abs(bottom - top) >= 2 && std::max(bottom, top) >= needed;
}

/// The leader needs one more.
bool IsOneShortOfWinning(std::int32_t bottom, std::int32_t top, std::int32_t needed) {
    // With 4 needed, 3:2 and 4:3 qualify, but 3:3 does not, since one point cannot put either side
    // two clear.
    return bottom != top && std::max(bottom, top) >= needed - 1;
}

/// Who began the tiebreak serves its points 0, 3, 4, 7, 8 and so on.
bool IsServedByWhoBegan(std::int32_t tiebreakPoint) {
    // Points count from 0: point 2 gives 3 / 2 = 1, odd, so the other side serves; point 3 gives 4
    // / 2 = 2, even, so it is back with the first server.
    return (tiebreakPoint + 1) / 2 % 2 == 0;
}

bool IsBottomAheadInPoints(const Score& score) {
    return score.BottomPlayerScore() > score.TopPlayerScore();
}

}  // namespace

MatchLogicType::MatchLogicType(bool tiebreakOnly, PlayerCourtSides serveSide, bool serveFromRight)
    : _tiebreakOnly(tiebreakOnly),
      _matchPhase(tiebreakOnly ? MatchPhaseType::Tiebreak : MatchPhaseType::Game),
      _serveSide(serveSide),
      _shouldServeFromRight(serveFromRight) {}

void MatchLogicType::AddPlayerScore(PlayerCourtSides player, Score& score) {
    score.AddPointPlayerScore(player);
    _lastBallStatus = LastBallStatusType::None;
    _lastBallPlayer = player;

    if (!_tiebreakOnly) AdvanceGamesAndSets(player, score);
    // Must follow the games and sets: completing the last set is what makes it count, and MatchWon
    // then replaces SetWon.
    if (CheckScoreForMatchEnd(score)) _lastBallStatus = LastBallStatusType::MatchWon;
}

void MatchLogicType::AdvanceGamesAndSets(PlayerCourtSides player, Score& score) {
    // The phase still tells how many points were needed, so it may change only after this test.
    if (gameEndScore(score)) {
        _lastBallStatus = LastBallStatusType::GameWon;
        score.AddGamePlayerScore(player);
        score.ResetPointScore();
        _matchPhase = MatchPhaseType::Game;
    }
    // The games stay level throughout a tiebreak. Without the check of the phase, each of its
    // points would start it anew and wipe the points.
    if (_matchPhase == MatchPhaseType::Game && playTiebreakScore(score)) {
        _matchPhase = MatchPhaseType::Tiebreak;
        // AdvanceToNextServe follows for this same point and moves 0 to 1, handing the serve over
        // as after any game.
        _tiebreakPhase = 0;
        score.ResetPointScore();
    }
    // With 6 games in a set, 6:4 or 7:6 gets here. The set is not yet among the completed ones, so
    // the match check does not see it before CompleteSet.
    if (!CheckScoreForMatchEnd(score) && setEndScore(score)) CompleteSet(score);
}

void MatchLogicType::CompleteSet(Score& score) {
    _lastBallStatus = LastBallStatusType::SetWon;
    score.AdvanceToNextSet();
    score.ResetPointScore();
    _matchPhase = MatchPhaseType::Game;
}

void MatchLogicType::AdvanceToNextServe(const Score& newScore) {
    // When a set was completed, the new score stands at 0:0 in games, which differs from the old
    // count as well.
    const bool hasGameEnded = newScore.GameBottomPlayerScore() != _lastScore.GameBottomPlayerScore() ||
                              newScore.GameTopPlayerScore() != _lastScore.GameTopPlayerScore();
    if (_tiebreakOnly || _matchPhase == MatchPhaseType::Tiebreak) {
        advanceTiebreak();
        _shouldServeFromRight = IsServeFormRight(newScore);
    } else if (hasGameEnded) {
        // A tiebreak counts as the game of whoever served its first point.
        const bool isReceiversTurn = !playTiebreakScore(_lastScore) || IsServedByWhoBegan(_lastScore.TotalScore());
        // _lastScore is from before the final point, so its total is that point's index. A
        // tiebreak won 7:5 ended from 6:5, index 11, served by who began: the serve changes. Had
        // the other side served last, it would keep the serve and open the new set.
        if (isReceiversTurn) _serveSide = Invert(_serveSide);
        _shouldServeFromRight = true;
    } else {
        _shouldServeFromRight = !_shouldServeFromRight;
    }
    // Has to come last, as the branches above need the score from before this point.
    _lastScore = newScore;
}

// Phases run 1, 2, 1, 2 and the server changes on each step but the one from 2 to 1. So the first
// server has one serve, and then each side has two in a row.
void MatchLogicType::advanceTiebreak() {
    if (_tiebreakPhase == 2) {
        _tiebreakPhase = 1;
        return;
    }
    ++_tiebreakPhase;
    _serveSide = Invert(_serveSide);
}

bool MatchLogicType::CheckScoreForMatchEnd(const Score& score) const {
    if (_tiebreakOnly) return tiebreakEndScore(score);

    const std::int32_t mostSets = std::max(score.SetBottomPlayerScore(), score.SetTopPlayerScore());
    // Won when the sets left over are fewer than those of the leader: of 3 sets, 2 suffice, as 1 <
    // 2.
    return Grid::JDG->TotalSets - mostSets < mostSets;
}

std::int32_t MatchLogicType::PointsToWinGame() const {
    return _matchPhase == MatchPhaseType::Game ? Grid::JDG->GamePoints : Grid::JDG->TiebreakPoints;
}

bool MatchLogicType::gameEndScore(const Score& score) const {
    return IsWonWithTwoClear(score.BottomPlayerScore(), score.TopPlayerScore(), PointsToWinGame());
}

bool MatchLogicType::tiebreakEndScore(const Score& score) {
    return IsWonWithTwoClear(score.BottomPlayerScore(), score.TopPlayerScore(), Grid::JDG->TiebreakPoints);
}

bool MatchLogicType::setEndScore(const Score& score) {
    const std::int32_t bottom = score.GameBottomPlayerScore(), top = score.GameTopPlayerScore();
    // With 6 games in a set, 6:4 and 7:5 end it by the first test, and 7:6 after a tiebreak by the
    // second.
    return IsWonWithTwoClear(bottom, top, Grid::JDG->GamesInSet) || std::max(bottom, top) > Grid::JDG->GamesInSet;
}

bool MatchLogicType::playTiebreakScore(const Score& score) {
    const std::int32_t games = Grid::JDG->GamesInSet;
    return score.GameBottomPlayerScore() == games && score.GameTopPlayerScore() == games;
}

bool MatchLogicType::gamePointScore(const Score& score) const {
    return IsOneShortOfWinning(score.BottomPlayerScore(), score.TopPlayerScore(), PointsToWinGame());
}

bool MatchLogicType::setPointScore(const Score& score) const {
    // Whoever wins the tiebreak wins the set, so a game point is a set point too.
    if (_matchPhase == MatchPhaseType::Tiebreak) return gamePointScore(score);

    const std::int32_t bottom = score.GameBottomPlayerScore(), top = score.GameTopPlayerScore();
    // The side ahead in games must also be the one ahead in points. Level points would pass as a
    // lead of the top side, so gamePointScore has to be asked first, as GetServeAnnouncement does.
    return IsOneShortOfWinning(bottom, top, Grid::JDG->GamesInSet) && IsBottomAheadInPoints(score) == (bottom > top);
}

bool MatchLogicType::matchPointScore(const Score& score) const {
    if (_tiebreakOnly) return gamePointScore(score);

    const PlayerCourtSides leader = score.GetLeadingPlayer();
    // Only the side that leads the match can be one point from winning it.
    if (IsBottom(leader) != IsBottomAheadInPoints(score)) return false;

    // Plays the point out on a copy, presuming a set point. At one set to none of three and 5:4 in
    // games, the copy gets 6:4 and then a second completed set, which ends the match.
    Score afterTheSet = score;
    afterTheSet.AddGamePlayerScore(leader);
    afterTheSet.AdvanceToNextSet();
    return CheckScoreForMatchEnd(afterTheSet);
}

PreServeAnnouncementType MatchLogicType::GetServeAnnouncement() const {
    using enum PreServeAnnouncementType;
    if (!_tiebreakOnly && _matchPhase == MatchPhaseType::Tiebreak && _lastScore.TotalScore() == 0) return Tiebreak;
    // Goes from the weakest claim to the strongest, as each later test relies on the earlier ones.
    // Who serves plays no part.
    if (!gamePointScore(_lastScore)) return None;
    if (_tiebreakOnly) return MatchPoint;
    if (!setPointScore(_lastScore)) return GamePoint;
    return matchPointScore(_lastScore) ? MatchPoint : SetPoint;
}

std::string MatchLogicType::GetAnnouncementAsString(PreServeAnnouncementType announcement) {
    using enum PreServeAnnouncementType;
    switch (announcement) {
        case GamePoint: return LocalizationManager::Text("match.preserve.gamepoint");
        case SetPoint: return LocalizationManager::Text("match.preserve.setpoint");
        case MatchPoint: return LocalizationManager::Text("match.preserve.matchpoint");
        case Tiebreak: return LocalizationManager::Text("match.preserve.tiebreak");
        case None: break;
    }
    return {};
}

std::string MatchLogicType::GetScoreAsString(std::string_view topPlayerName, std::string_view bottomPlayerName) const {
    using enum LastBallStatusType;
    // The side that won the last point also won whatever that point completed.
    const std::string_view winner = IsBottom(_lastBallPlayer) ? bottomPlayerName : topPlayerName;
    switch (_lastBallStatus) {
        case None: return {};
        case GameWon: return LocalizationManager::Format("match.scoregame.format", winner);
        case SetWon: return LocalizationManager::Format("match.scoreset.format", winner);
        case MatchWon: return LocalizationManager::Format("match.scorematch.format", winner);
    }
    return std::string(winner);
}

void MatchLogicType::SetMatchLogisState(const JudgeFrameFullScore& frame) {
    _tiebreakPhase = frame.TieBreakPhase;
    _serveSide = frame.ServeSide;
    // Derived, not read: each game starts from the right and the halves alternate, so an even
    // total means right.
    _shouldServeFromRight = IsServeFormRight(frame.Score);
    _lastBallStatus = frame.LastBallStatus;
    _lastBallPlayer = frame.LastBallPlayer;
    _matchPhase = frame.MatchPhase;
    _lastScore = frame.LastScore;
}

void MatchLogicType::DebugEndSetWithScore(Score& score, std::int32_t bottomScore, std::int32_t topScore) {
    // Level counts go to the top side, here and in DebugEndGameWithScore.
    _lastBallPlayer = bottomScore > topScore ? PlayerCourtSides::BottomPlayer : PlayerCourtSides::TopPlayer;
    score.SetCurrentGames(bottomScore, topScore);
    if (!CheckScoreForMatchEnd(score)) CompleteSet(score);
}

void MatchLogicType::DebugEndGameWithScore(Score& score, std::int32_t bottomScore, std::int32_t topScore) {
    _lastBallPlayer = bottomScore > topScore ? PlayerCourtSides::BottomPlayer : PlayerCourtSides::TopPlayer;
    // The two counts only pick the winner of the game; they are not stored as points.
    score.AddGamePlayerScore(_lastBallPlayer);
    if (CheckScoreForMatchEnd(score)) return;
    if (setEndScore(score)) return CompleteSet(score);

    _lastBallStatus = LastBallStatusType::GameWon;
    _matchPhase = playTiebreakScore(score) ? MatchPhaseType::Tiebreak : MatchPhaseType::Game;
    if (_matchPhase == MatchPhaseType::Tiebreak) _tiebreakPhase = 1;
    score.ResetPointScore();
}
