#include "match/referee/statistics/MatchTelemetry.h"

#include "backend/messages/MatchMessages.h"
#include "core/diagnostics/BackendLog.h"
#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "data/profile/PlayerData.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"

namespace {

constexpr std::string_view EndCode = "End", QuitCode = "Quit";

struct TaggedLine {
    std::string Text;

    void Add(std::string_view tag, const auto& value) { Text += engine::Format("<{0}>{1}</{0}>", tag, value); }
};

bool IsChallenge(const MatchInfo& match) {
    return match.Type == MatchTypes::Tutorial && match.TutorialType != TutorialType::Common;
}

LogEvent CategoryOf(MatchTypes type) {
    switch (type) {
        case MatchTypes::League: return LogEvent::leagueMatch;
        case MatchTypes::Training: return LogEvent::trainingMatch;
        case MatchTypes::Free: return LogEvent::freeMatch;
        case MatchTypes::Server: return LogEvent::serverMatch;
        case MatchTypes::Replay: return LogEvent::replayMatch;
        case MatchTypes::Friendly: return LogEvent::friendlyMatch;
        case MatchTypes::Quick: return LogEvent::quickMatch;
        case MatchTypes::Tournament: return LogEvent::tournamentMatch;
        default: return LogEvent::none;
    }
}

void AddTotals(TaggedLine& line, const MatchStatisticsData& statistics) {
    line.Add("ser", statistics.TotalServeCount);
    line.Add("bh", statistics.TotalBallHitsCount);
    line.Add("to", statistics.TapCount);
    line.Add("gdur", engine::ToInt(statistics.Duration));
    line.Add("swc", statistics.SwipeCount);
    line.Add("sht", statistics.TapForShotCount);
}

void AddLogForMatchCharacterStatistics(TaggedLine& line, const MatchSideData& side) {
    line.Add("wc0", side.WinnersCount);
    line.Add("np0", side.NetPoints);
    line.Add("p0", side.Points);
    line.Add("ace0", side.Aces);
    line.Add("sc0", side.ServesCount);
    line.Add("mss0", side.MissedServeShots);
    line.Add("ls", side.LobShots);
    line.Add("mr0", side.MissedRecovery);
    line.Add("sr0", side.SuccessfulRecovery);
    line.Add("asp0", side.AbsencedShotPoints);
}

}  // namespace

void MatchTelemetry::LogMatch(const MatchInfo& match, std::string_view code, std::optional<PlayerCourtSides> winnerSide,
                              std::string_view animationsStatistics,
                              const Networking::Messages::SaveMatchResponse* saved) {
    const Judge& judge = *Grid::JDG;
    const LogEvent category =
        IsChallenge(match) ? LogEvent::challengeMatch : CategoryOf(judge.CurrentAndLastMatchType());
    if (category == LogEvent::none) return;

    const MatchInfo& current = *judge.CurrentOrPreviousMatch();
    const MatchStatisticsData& statistics = *judge.MatchStatistics();
    TaggedLine line;
    if (saved && (judge.IsMatchOfType(MatchTypes::Quick) || judge.IsMatchOfType(MatchTypes::League))) {
        line.Add("ELO0", saved->EloRating);
        line.Add("OldELO0", saved->OldEloRating);
        line.Add("ELO1", saved->OpponentEloRating);
        line.Add("OldELO1", saved->OpponentOldEloRating);
    }
    if (current.Type == MatchTypes::Training) line.Add("t", current.TrainingType);
    if (IsChallenge(match)) line.Add("t", match.TutorialType);
    if (winnerSide) line.Add("r", IsBottom(*winnerSide) ? "win" : "lose");
    line.Add("ag", judge.TopPlayer->PlayerData()->ID);
    line.Add("s", judge.Score().ToString());
    AddTotals(line, statistics);
    AddLogForMatchCharacterStatistics(line, statistics.BottomPlayer);
    line.Add("anim", animationsStatistics);
    if (code == EndCode || code == QuitCode) line.Add("can", code == QuitCode);

    BackendLog::Send(category, code, line.Text, std::trunc(statistics.FullMatchDuration));
}

void MatchTelemetry::LogMatch(const MatchEndEventArgs& end, const Networking::Messages::SaveMatchResponse* saved) {
    const std::string animations = AnimatedMotionStatistics::CombineMatchStatistics(
        end.BottomCharacter->AnimatedMovementSystem->AnimationStatistics(),
        end.TopCharacter->AnimatedMovementSystem->AnimationStatistics());
    LogMatch(*end.MatchInfo, end.IsForceStop ? QuitCode : EndCode, end.WinnerSide, animations, saved);
}
