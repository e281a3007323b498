/*
 * Plays the league fixtures that the server hands out and gathers their statistics.
 * StartMatchSimulation fetches the league, loads the empty club, preloads what the agents know,
 * and then plays the open fixtures one after another, since they share the club and the referee
 * behind Grid. After each match it waits for the answer to the result and for the uploads, and
 * only a saved result enters the statistics, which go to a file at the end. A failed request
 * throws and ends the run, while a fixture without players or knowledge, or with a refused result,
 * lets it go on.
 */
#include "recording/worker/FixtureRun.h"

#include <filesystem>

#include "ai/knowledge/ACLSManager.h"
#include "ai/knowledge/RefManager.h"
#include "ai/learning/PluginAI.h"
#include "backend/files/FileManager.h"
#include "backend/messages/CompetitionMessages.h"
#include "backend/requests/Backend.h"
#include "competition/league/FailureReport.h"
#include "competition/league/LeagueController.h"
#include "core/diagnostics/BackendLog.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/match/MatchSimulation.h"
#include "data/catalogue/GameConfig.h"
#include "data/profile/ServerConfigFile.h"
#include "engine/base/DateTime.h"
#include "engine/platform/App.h"
#include "engine/storage/Files.h"
#include "match/character/model/Character.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "presentation/club/ClubController.h"
#include "presentation/club/EnviromentController.h"
#include "recording/recorder/GameRecorder.h"
#include "recording/worker/PreloadPlayerKnowledge.h"
#include "recording/worker/ServerReplayController.h"

namespace {

// Seconds of game time, which passes at the pace of the simulation between the matches too.
constexpr int FileUploadLimit = 30, KnowledgeUploadLimit = 180, SaveResultLimit = 360, WaitBeforeQuitting = 30;

/// By the machine's clock: the engine's races during a match.
double SecondsSince(std::int64_t milliseconds) {
    return static_cast<double>(engine::MonotonicMilliseconds() - milliseconds) / 1000;
}

/// Gives up after so many seconds of game time, so the caller asks again.
engine::Routine WaitAtMost(int limit, bool (*isDone)()) {
    // The condition is tested before the first step, so what is already done costs no time.
    for (double elapsed = 0; !isDone() && elapsed < limit; elapsed += engine::Clock::Step) co_await engine::NextStep();
}

// The second test tells the two ends of WaitAtMost apart, and a condition that comes true with the
// last step still counts as success. The limit goes into the message, as in Save Result Timeout
// 360.
engine::Routine WaitOrFail(int limit, bool (*isDone)(), const char* failure) {
    co_await WaitAtMost(limit, isDone);
    if (!isDone()) throw engine::Exception(engine::Format("{0} {1}", failure, limit));
}

bool IsLastResultAnswered() {
    return !Grid::LGU->LastSave() || Grid::LGU->LastSave()->IsCompleted();
}

/// The server refuses a result when it has drawn the fixture meanwhile, or lent it to another worker. Any other failure
/// ends the run.
void RequireRefusal(const Networking::INetworkTask<>& save, std::string_view fixtureId) {
    using enum Networking::ErrorCode;
    if (save.ErrorCode() == FixtureAlreadyPlayed || save.ErrorCode() == FixtureNotStarted) return;

    throw engine::Exception(engine::Format("The result of fixture {0} has not reached the server: {1} {2}", fixtureId,
                                           save.ErrorCode(), save.ErrorMessage()));
}

bool IsKnowledgeChecked() {
    return Grid::BE->IsKnowledgeBeenChecked;
}

}  // namespace

// GetReplayData comes first because the later steps read _league. The club must stand before
// PlayGame sets its court surface, and the knowledge must be loaded before CheckPlayers looks for
// it.
engine::Routine FixtureRun::StartMatchSimulation() {
    co_await GetReplayData();
    if (_league->Fixtures.empty()) {
        ServerReplayController::ServerLog("No fixtures to simulate");
        // The wait holds back the return, after which the worker quits. It is in real seconds, so
        // the pace of the simulation does not shorten it.
        co_await engine::RealSeconds{WAIT_TIME_FOR_BACKEND_SECONDS};
        co_return;
    }

    co_await ServerReplayController::LoadEmptyClub();
    Session::MatchSimulation::SimulationTimeScale = SERVER_TIME_ACCELERATION;
    Grid::SEC->IsMatchSimulation = true;
    // A worker loads no configuration that would say so, and the players want to watch their agents.
    GameRecorder::RecordMode = Data::RecordMode::All;
    BackendLog::Send(LogEvent::server, "ServerPlayFixtures", "end");

    co_await StartLoadAc();
    co_await ProcessAllActiveFixtures();
    co_await SaveSimulationStatistics();
}

engine::Routine FixtureRun::GetReplayData() {
    BackendLog::Send(LogEvent::server, "ServerPlayFixtures", "start");
    const auto request = Grid::Backend->SendRequest(Networking::Messages::GetServerPlayFixturesRequest{_fixtureLabel},
                                                    Networking::RequestStrategy::Silent);
    co_await request;
    if (request->Outcome() != Networking::ErrorCode::NoError) {
        throw engine::Exception(engine::Format("GetServerPlayFixtures failed with {0}: {1}", request->Outcome(),
                                               request->OutcomeMessage()));
    }

    try {
        Grid::LGU->SetLeagueDataFromData(LeagueController::OnProcessLeagueInfo(request->Data()));
        _league = Grid::LGU->League;
    } catch (const std::exception& exception) {
        // The raw response goes along because the parsed league may not exist at this point. The
        // exception is thrown on, so the run ends all the same.
        Grid::BugReporter->SendAutoReport("GetReplayData failed with exception",
                                          engine::Format("{0}\nStack trace:\n{1}\nResponse:{2}\n", exception.what(),
                                                         FailureReport::StackOf(exception), request->RawResponse()));
        throw;
    }
    _leagueJson = request->RawResponse()["Data"].ToString();
}

engine::Routine FixtureRun::StartLoadAc() const {
    const std::int64_t start = engine::MonotonicMilliseconds();
    ServerReplayController::ServerLog("Start loading AC data");
    BackendLog::Send(LogEvent::server, "AC", "start");

    for (const Player& player : _league->LeaguePlayers) {
        // The outcome of the task is not examined here. A failed download leaves
        // PreloadedKnowledge empty, and CheckPlayers later passes over the fixtures of that player
        // alone.
        const auto preload = Networking::StartTask<PreloadPlayerKnowledge>(player);
        co_await preload;
    }

    ServerReplayController::ServerLog("End loading AC data {0}", SecondsSince(start));
    BackendLog::Send(LogEvent::server, "AC", "end");
    co_await engine::NextStep();
}

engine::Routine FixtureRun::ProcessAllActiveFixtures() {
    const std::vector<Fixture>& fixtures = _league->Fixtures;
    BackendLog::Send(LogEvent::server, "WaitGame", "Start");
    ServerReplayController::ServerLog("Fixtures to simulate: {0}", fixtures.size());

    for (std::size_t i = 0; i < fixtures.size(); ++i) {
        if (fixtures[i]->done || !CheckPlayers(*fixtures[i])) continue;

        // Only the low 32 bits of the tick count are kept, so the seed may be negative. It is
        // logged beside the fixture's id, so the log tells which seed a match was played with.
        const auto seed = static_cast<std::int32_t>(engine::DateTime::Now().Ticks());
        ServerReplayController::ServerLog("Start simulation {0}/{1} fixture: {2} seed: {3}", i + 1, fixtures.size(),
                                          fixtures[i]->id, seed);
        co_await PlayGame(fixtures[i], seed);
    }
}

bool FixtureRun::CheckPlayers(const LeagueFixtures& fixture) const {
    const auto require = [&](std::string_view subject, bool hasFirst, bool hasSecond) {
        if (hasFirst && hasSecond) return true;

        Grid::BugReporter->SendAutoReport(
            subject, engine::Format("League: {0} fixture: {1} player0: {2} player1: {3}{4}", _league->name, fixture.id,
                                    hasFirst, hasSecond, _leagueJson));
        return false;
    };
    const Player first = PlayerOf(fixture.playerID_0), second = PlayerOf(fixture.playerID_1);
    // The second check must not be evaluated when a player is null, since its arguments already
    // dereference both; the && sees to that.
    return require("LeaguePlayer is NULL.", first != nullptr, second != nullptr) &&
           require("AC data not ready.", first->PreloadedKnowledge.has_value(), second->PreloadedKnowledge.has_value());
}

FixtureRun::Player FixtureRun::PlayerOf(std::string_view id) const {
    return LeagueController::GetLeguePlayer(_league.get(), id);
}

// The fixture is taken by value, so this routine owns a share of it while it is suspended.
// playerID_0 plays at the bottom and playerID_1 at the top. The top player's club decides the
// court surface, and only the bottom player's logs are loaded.
engine::Routine FixtureRun::PlayGame(Fixture fixture, std::int32_t seed) {
    const std::int64_t start = engine::MonotonicMilliseconds();
    const Player bottom = PlayerOf(fixture->playerID_0), top = PlayerOf(fixture->playerID_1);
    BackendLog::Send(LogEvent::server, "Game", "Start " + fixture->id);
    Grid::LGU->StartLeagueMatch(fixture);
    Grid::ENV->Club()->CourtSurfaceType = GameConfig::GetSurfaceType(top->PlayerData->PlayerClubParams.ClubType);
    co_await LoadAgentLogs(fixture->playerID_0);

    ServerReplayController::ServerLog("Start Game");
    co_await Session::MatchSimulation::StartServerMatch(bottom, top, seed);
    co_await WaitForResultAndFiles();

    // A saved result closes the fixture and enters the sums. An unsaved one must be a refusal, or
    // RequireRefusal throws; after a refusal the fixture is not marked as done here and adds
    // nothing to the statistics.
    if (Grid::JDG->CurrentOrPreviousMatch()->IsSaved) {
        fixture->done = true;
        _statistics.AddMatchStatistics(*Grid::JDG->MatchStatistics(), fixture->score_0, fixture->score_1);
    } else {
        RequireRefusal(*Grid::LGU->LastSave(), fixture->id);
        ServerReplayController::ServerLog("The result of fixture {0} has come too late", fixture->id);
    }
    ServerReplayController::ServerLog("End simulation: {0}:{1}. Duration: {2}", fixture->score_0, fixture->score_1,
                                      SecondsSince(start));

    Grid::CHM->Reset(Grid::SEC->Player());
    engine::App::CollectNow();
    BackendLog::Send(LogEvent::server, "Game", "End " + fixture->id);
}

// If one of the three downloads fails, this throws and ends the whole run instead of passing over
// the fixture. The id is a copy because the routine goes on after suspensions, and the lambda
// refers to that copy.
engine::Routine FixtureRun::LoadAgentLogs(std::string playerId) {
    const auto require = [&playerId](const Networking::INetworkTask<>& task, std::string_view failure) {
        if (!task.HasSucceeded()) throw engine::Exception(engine::Format(failure, playerId, task.ErrorMessage()));
    };

    ServerReplayController::ServerLog("Start Getting Custom User Data");
    // The addresses of both downloads below come from this answer, so it is asked for past the
    // cache.
    const auto user =
        Grid::LGU->GetBriefUserDataAsync(playerId, /*useCache*/ false, Networking::RequestStrategy::Silent);
    co_await user;
    require(*user, "Get User data for '{0}' failed: {1}");

    // The managers would answer with the logs of the last fixture's player.
    Grid::ACLS->InvalidateAclsData();
    Grid::RefLog->InvalidateRefLog();

    const auto acls = Grid::ACLS->LoadAclsDataAsync(user->Result()->PrimaryACLSUrl, user->Result()->SecondaryACLSUrl);
    co_await acls;
    require(*acls, "Download ACLS for player '{0}' failed :{1}");

    const auto refLog = Grid::RefLog->LoadRefLogAsync(user->Result()->PrimaryRefUrl, user->Result()->SecondaryRefUrl);
    co_await refLog;
    require(*refLog, "Download Ref for player '{0}' failed :{1}");
}

// Waits in three stages: for the answer to the result, for the check of the knowledge, and for the
// files. The first two throw when their limits of 360 and 180 seconds pass; the last only gives up
// after 30, and the run goes on.
engine::Routine FixtureRun::WaitForResultAndFiles() {
    Grid::SEC->SetGamePaused(false);
    co_await WaitOrFail(SaveResultLimit, IsLastResultAnswered, "Save Result Timeout");

    // The uploads begin in the frame that sees the answer.
    co_await engine::NextFrame();
    co_await engine::NextStep();
    if (Grid::CHM->PlayerCharacter()->PluginAI->IsSaveKnowledge()) {
        co_await WaitOrFail(KnowledgeUploadLimit, IsKnowledgeChecked, "Upload Knowledge Timeout");
        // The next match waits on the same flag, and would not wait at all if it found it still
        // set.
        Grid::BE->ResetKnowledgeCheck();
    }

    // The next match may be over in a second, and the upload of its recording cancels that of this one.
    co_await WaitAtMost(FileUploadLimit, FileManager::IsDone);
}

engine::Routine FixtureRun::SaveSimulationStatistics() const {
    ServerReplayController::ServerLog("Wait For File Upload");
    // Unlike the wait after a match, this one throws on a timeout, and then the statistics are not
    // written.
    co_await WaitOrFail(FileUploadLimit, FileManager::IsDone, "File Upload Timout");

    ServerReplayController::ServerLog("Save Statistics");
    _statistics.AddToFile(StatisticsPath());
    ServerReplayController::ServerLog("Close Application");
    // The application quits soon after this routine returns, so the pause has to stand inside it.
    co_await engine::Seconds{WaitBeforeQuitting};
}

std::string FixtureRun::StatisticsPath() {
    // The dots are taken out by text alone: with /srv/data as the root, the path is
    // /srv/simulation_statistics.json.
    return (std::filesystem::absolute(engine::Files::Root()) / ".." / "simulation_statistics.json").lexically_normal();
}
