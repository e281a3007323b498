/*
 * Reports the course of play: the tutorial, matches, replays, leagues and tournaments. Events go
 * out through FacebookUtility::SendEvent, and several are also written to BackendLog. Durations
 * need calls in the right order, because the start times are kept in playTimes between them.
 * TutorialStart comes before TutorialStep and TutorialComplete. For a replay,
 * InitiateWatchReplayFromHere notes the source, StartMatch the time, and EndMatch reports both.
 */
#include "services/analytics/AnalyticsHelper.h"

#include "backend/messages/InboxMessages.h"
#include "competition/league/League.h"
#include "core/diagnostics/BackendLog.h"
#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/TournamentInfo.h"
#include "engine/scene/Clock.h"
#include "match/referee/JudgeEventArgs.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/FacebookUtility.h"
#include "services/analytics/UIAnalyticsTracker.h"
#include "tutorial/TutorialManager.h"

namespace Utilities {
namespace {

/// When the things began whose duration is reported, in real time.
struct PlayTimes {
    // Start of the whole tutorial, which TutorialComplete measures from; the steps do not move it.
    double TutorialStart = 0;
    // Moved forward by each reported step, so that a step's duration begins where the previous one
    // ended.
    double TutorialStepStart = 0;
    double WatchReplayStart = 0;
    std::optional<std::string> WatchReplaySource;  // none if the next replay is not to be reported
} playTimes;

const engine::StaticReset forgetPlayTimes{[] { playTimes = {}; }};

// Adds the details that depend on the kind of match. A match with a special TutorialType is
// handled first, whatever its Type, in line with SavePlayedMatch, which calls it a Challenge.
// Kinds not listed, and a tournament match without its Tournament, get no Subtype.
void AddSubtype(EventParameters& parameters, const MatchInfo& match, bool isFirstTimeChallenge) {
    if (match.TutorialType != TutorialType::Common) {
        parameters.Add({{"Subtype", match.TutorialType}, {"FirstTime", isFirstTimeChallenge}});
    } else if (match.Type == MatchTypes::Training) {
        parameters.Add("Subtype", match.TrainingType);
    } else if (match.Type == MatchTypes::Friendly) {
        parameters.Add("Subtype", match.FriendlyMatchSubType);
    } else if (match.Type == MatchTypes::Tournament && match.Tournament) {
        parameters.Add({{"Subtype", "Daily"}, {"TournamentId", match.Tournament->Id}});
    }
}

}  // namespace

void AnalyticsHelper::TutorialStart() {
    // The first step has no predecessor, so its time counts from the start of the tutorial.
    playTimes.TutorialStart = playTimes.TutorialStepStart = engine::Time().Real();
}

void AnalyticsHelper::TutorialStep(std::string_view stepName) {
    // Steps that are shown again after the tutorial are not reported, and they leave the start
    // time alone.
    if (TutorialManager::IsTutorialComplete) return;

    const double now = engine::Time().Real();
    // The exchange returns the old start and stores the new one at once. With a start at 10 and
    // steps at 25 and 31, the steps report 15 and 6 seconds.
    const auto seconds = static_cast<float>(now - std::exchange(playTimes.TutorialStepStart, now));
    BackendLog::Send(LogEvent::tutorial, stepName);
    FacebookUtility::SendEvent("TutorialStep", seconds, {{"Step", stepName}});
    // The video step is sent a second time as an event of its own, with the same duration.
    if (stepName == "Video") FacebookUtility::SendEvent("TutorialVideo", seconds);
}

void AnalyticsHelper::TutorialStep(std::string_view stepName, std::int32_t substep) {
    // Joins name and number into one step name: "Serve" and 2 become "Serve2".
    TutorialStep(engine::Format("{0}{1}", stepName, substep));
}

void AnalyticsHelper::TutorialComplete() {
    FacebookUtility::SendEvent("fb_mobile_tutorial_completion", engine::Time().Real() - playTimes.TutorialStart);
    BackendLog::Send(LogEvent::tutorial, "complete");
}

void AnalyticsHelper::StartMatch(const MatchStartEventArgs& args) {
    // Sets the time for any replay, even one without a source; EndMatch decides whether it is
    // reported.
    if (args.Matchtype == MatchTypes::Replay) playTimes.WatchReplayStart = engine::Time().Real();
}

void AnalyticsHelper::EndMatch(const MatchEndEventArgs& args) {
    // A source that was noted stays in place through matches that are not replays, until a replay
    // ends.
    if (!args.IsReplay() || !playTimes.WatchReplaySource) return;

    FacebookUtility::SendEvent("WatchReplay", engine::Time().Real() - playTimes.WatchReplayStart,
                               {{"Source", *playTimes.WatchReplaySource}});
    // A source is good for one replay only. The next one is reported only if
    // InitiateWatchReplayFromHere is called again.
    playTimes.WatchReplaySource.reset();
}

void AnalyticsHelper::GoalScored(const GoalEventArgs& args) {
    // Only points of the first tutorial match count. MatchInfo may be null here, in which case
    // nothing is sent.
    if (!args.MatchInfo || !args.MatchInfo->IsFirstTutorialMatch || args.MatchInfo->Type != MatchTypes::Tutorial)
        return;

    FacebookUtility::SendEvent("TutorialMatchPoint", args.GoalOfPlayer == PlayerCourtSides::BottomPlayer ? 1 : 0);
}

void AnalyticsHelper::SavePlayedMatch(const MatchEndEventArgs& args, const Data::PlayerStatistics& finalStatistics,
                                      bool isFirstTimeChallenge) {
    // Here, unlike in GoalScored, MatchInfo must not be null.
    const MatchInfo& match = *args.MatchInfo;
    const bool isWon = args.WinnerSide == PlayerCourtSides::BottomPlayer;
    // Sets and Games are 0 if the match has no such count, so these keys are present in every
    // CompletedMatch event.
    EventParameters parameters{
        {"Type", match.TutorialType != TutorialType::Common ? "Challenge" : engine::ToText(match.Type)},
        {"Leave", args.IsForceStop},
        {"CountLM", finalStatistics.LeagueMatchesPlayed},
        {"CountTM", finalStatistics.TrainingMatchesPlayed},
        {"CountQM", finalStatistics.QuickMatchesPlayed},
        {"CountFM", finalStatistics.FriendlyMatchesPlayed},
        {"CountM", finalStatistics.MatchesPlayed()},
        {"Result", isWon ? "Win" : "Lose"},
        {"Sets", match.SetsCount.value_or(0)},
        {"Games", match.GamesCount.value_or(0)}};
    // Without a win rate the parameter is left out, because a 0 would look like a player who lost
    // everything.
    if (const auto winRate = finalStatistics.WinRate()) parameters.Add("WinPercent", *winRate);
    AddSubtype(parameters, match, isFirstTimeChallenge);
    FacebookUtility::SendEvent("CompletedMatch", isWon ? 1 : 0, std::move(parameters));
}

void AnalyticsHelper::WatchHighlight(std::string_view location) {
    BackendLog::Send(LogEvent::watchHighlight, location);
    FacebookUtility::SendEvent("WatchHighlight", {}, {{"Location", location}});
    // The highlight is played as a replay, so its source has to be noted before that match starts
    // and ends.
    InitiateWatchReplayFromHere();
}

void AnalyticsHelper::InitiateWatchReplayFromHere() {
    // The source is the window or panel opened last at this moment, so call this before the menu
    // closes. If nothing is open, the replay will not be reported.
    playTimes.WatchReplaySource = UIAnalyticsTracker::LastOpenedUI();
}

void AnalyticsHelper::TurnAgent(bool on) {
    FacebookUtility::SendEvent(on ? "AgentOn" : "AgentOff");
}

void AnalyticsHelper::TurnHints(bool on) {
    FacebookUtility::SendEvent(on ? "HintsOn" : "HintsOff");
}

void AnalyticsHelper::LevelUp(std::int32_t level) {
    BackendLog::Send(LogEvent::levelUp, "", std::to_string(level));
    FacebookUtility::SendEvent("fb_mobile_level_achieved", {}, {{"fb_level", level}});
}

void AnalyticsHelper::ResetSkills() {
    FacebookUtility::SendEvent("ResetSkills");
}

void AnalyticsHelper::LeagueEnd(const Networking::Messages::LeagueEndedMessage& leagueEnd) {
    const Data::LeagueResult& result = leagueEnd.Statistics;
    BackendLog::Send(LogEvent::leagueEnd, "",
                     engine::Format("<Place>{0}</Place><Level>{1}</Level><Promotion>{2}</Promotion>", result.Place,
                                    result.Level, leagueEnd.IsPromoted()));
    FacebookUtility::SendEvent(
        "LeagueEnd", {}, {{"Place", result.Place}, {"Level", result.Level}, {"Promotion", leagueEnd.IsPromoted()}});
}

void AnalyticsHelper::ResetLeague(const League& oldLeague) {
    std::int32_t played = 0, lost = 0;
    for (const auto& fixture : oldLeague.Fixtures) {
        // Only fixtures that were played count. With results 2:1 and 0:2 and a third still open,
        // NMatches is 2 and NLosses is 1.
        if (fixture->status != FixtureState::Played) continue;
        ++played;
        // An equal score is not a loss.
        if (fixture->score_0 < fixture->score_1) ++lost;
    }
    FacebookUtility::SendEvent("ResetLeague", 1, {{"NMatches", played}, {"NLosses", lost}});
}

void AnalyticsHelper::TournamentStarted(const Data::TournamentScheduleRecord& tournament) {
    // Two ids are in use: the record's own Id names this scheduled tournament, while the Id of its
    // Tournament is reported as the type.
    const std::string& type = tournament.Tournament->Id;
    // The level is the player's at the start; TournamentEnded takes it from the result instead.
    const std::int32_t level = Grid::PLC->LeagueLevel();
    FacebookUtility::SendEvent("TournamentStarted", {},
                               {{"TournamentId", tournament.Id}, {"Type", type}, {"Level", level}});
    BackendLog::Send(LogEvent::tournament, "Start",
                     engine::Format("<ID>{0}</ID><Type>{1}</Type><Level>{2}</Level>", tournament.Id, type, level));
}

void AnalyticsHelper::TournamentEnded(const Networking::Messages::TournamentEndedMessage& result) {
    const Data::TournamentResult& stats = result.Stats;
    const Data::TournamentScheduleRecord* scheduled = GameConfig::FindScheduledTournament(stats.ScheduledTournamentId);
    // A tournament that is no longer in the schedule is reported to neither log, because its type
    // and difficulty cannot be looked up.
    if (!scheduled) return;

    FacebookUtility::SendEvent("TournamentEnded", {},
                               {{"TournamentId", scheduled->Id},
                                {"Type", scheduled->Tournament->Id},
                                {"Place", stats.Position},
                                {"Level", stats.Level},
                                {"Difficulty", scheduled->Tournament->Difficulty}});
    BackendLog::Send(LogEvent::tournament, "End",
                     engine::Format("<ID>{0}</ID><Type>{1}</Type><Level>{2}</Level><Place>{3}</Place>", scheduled->Id,
                                    scheduled->Tournament->Id, stats.Level, stats.Position));
}

}  // namespace Utilities
