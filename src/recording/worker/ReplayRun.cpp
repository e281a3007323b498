/*
 * Plays recordings again and counts the serves that turn out differently. StartReplaySimulation
 * loads the empty club, fetches the links and takes the recordings one at a time: Download turns a
 * link into a Record, and SimulateReplay hands it to the session and waits for the match to end.
 * Meanwhile the handlers connected in the constructor count the outcomes in _statistics, and
 * _currentLink tells them which recording a failure belongs to. At the end the counts go to the
 * log and, together with the failures, to a JSON file.
 */
#include "recording/worker/ReplayRun.h"

#include "backend/files/ParseSdkUtility.h"
#include "backend/requests/IBackend.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/match/Replays.h"
#include "core/util/GameSerializer.h"
#include "data/catalogue/GameConfig.h"
#include "data/competition/LeagueFixtures.h"
#include "engine/base/DateTime.h"
#include "engine/formats/Binary.h"
#include "match/character/adjustment/AdjustmentParametrs.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/referee/MatchInfo.h"
#include "presentation/club/ClubController.h"
#include "presentation/club/EnviromentController.h"
#include "recording/format/Record.h"
#include "recording/replay/ActionReplayController.h"
#include "recording/worker/CommandLineReader.h"
#include "recording/worker/ServerReplayController.h"
#include "ui/framework/windows/UIManager.h"

namespace {

constexpr std::int32_t DefaultPlayerCount = 10;
/// Real seconds. The session first asks for both players' profiles, and gives up on each after 30.
constexpr double ReplayStartLimit = 120;

std::int32_t PlayerCountOption() {
    const auto option = CommandLineReader::TryGetCustomArgument("PlayerForReplayCount");
    // Without the option the count is 10, but an option that is no number, such as
    // PlayerForReplayCount=abc, gives 0 and not the default.
    return option ? engine::ParseNumber<std::int32_t>(*option).value_or(0) : DefaultPlayerCount;
}

std::shared_ptr<LeagueFixtures> FixtureOfRecording(const Record& record) {
    const auto fixture = LeagueFixtures::Between(record.BottomPlayerId, record.TopPlayerId, record.MatchType);
    fixture->score_0 = fixture->Stats.BottomPlayer.Points = record.Score.BottomPlayerScore();
    fixture->score_1 = fixture->Stats.TopPlayer.Points = record.Score.TopPlayerScore();
    return fixture;
}

}  // namespace

std::string RecordReplayStatistics::GetLog() const {
    // With eight serves as recorded and two that differ, this reads Total Serves: 8 Failed Replay
    // Serves: 2, for the first count leaves out the failures. Failed adjustments show only in the
    // saved file.
    return engine::Format("Total Serves: {0} Failed Replay Serves: {1}", TotalReplayedServesCount,
                          FailedReplayServesCount);
}

ReplayRun::ReplayRun() {
    // The event passes null for a serve that came out as recorded, and otherwise a text about the
    // failure. Both handlers capture this, so the connections must not outlive the object.
    _subscriptions += ActionReplayController::ServeChecked_E.Connect([this](const std::string* failure) {
        if (failure) {
            OnServeReplayFail(*failure);
        } else {
            OnServeReplaySuccess();
        }
    });
    _subscriptions += CharacterAutoAjustment::AutoAdjustment_E.Connect([this](const AutoAdjustmentEventArgs& plan) {
        if (!plan.AdjustmentParametrs->IsAutoAdjustmentSuccessful()) OnAutoadjustmentFail();
    });
}

engine::Routine ReplayRun::StartReplaySimulation() {
    ServerReplayController::ServerLog("Start Replay Simmulation");
    co_await Grid::InitPUI();  // the session puts up the screens of a replay, though nobody draws them
    co_await ServerReplayController::LoadEmptyClub();
    co_await GetRecordingLinks(PlayerCountOption());

    for (std::size_t i = 0; i < _links.size(); ++i) {
        std::shared_ptr<Record> record;
        co_await Download(_links[i].Link, &record);
        if (!record) continue;

        _currentLink = _links[i].Link;
        ServerReplayController::ServerLog("Simulate Replay: {0}", i);
        co_await SimulateReplay(record);
        _currentLink.clear();
    }
    ServerReplayController::ServerLog(_statistics.GetLog());
    SaveFailedServesLog();
}

engine::Routine ReplayRun::GetRecordingLinks(std::int32_t playerCount) {
    ServerReplayController::ServerLog("Start Getting Records Links From {0} Players", playerCount);
    const auto request = Grid::Backend->SendRequest(Networking::Messages::GetRecordingsLinks{playerCount},
                                                    Networking::RequestStrategy::Silent);
    co_await request;
    if (request->Outcome() != Networking::ErrorCode::NoError) {
        // The error code is named if there is one. Otherwise the failure lies in the response
        // itself, and its status is shown.
        throw engine::Exception(request->ErrorCode() != Networking::ErrorCode::NoError
                                    ? engine::Format("{0}", request->ErrorCode())
                                    : engine::Format("{0}", request->Response().Status));
    }

    _links = std::move(request->Data());
    ServerReplayController::ServerLog("Got Records Links: {0}", _links.size());
}

// The result is written only after the recording has loaded completely, so on a failure the
// caller's pointer stays null and the loop moves on. Damaged data is caught here; other exceptions
// pass to the caller and end the run.
engine::Routine ReplayRun::Download(std::string link, std::shared_ptr<Record>* record) {
    const auto download = ParseSdkUtility::DownloadDataAsync(link);
    co_await download;
    if (!download->HasSucceeded()) {
        ServerReplayController::ServerLog("Loading record failed: {0}", download->ErrorMessage());
        co_return;
    }

    Record::ResetRecordPools();  // of the recording before
    try {
        const auto loaded = std::make_shared<Record>("replay_simulation");
        loaded->DecompressAndLoadFromBytes(download->Result());
        *record = loaded;
    } catch (const engine::BadData& damage) {
        ServerReplayController::ServerLog("Loading record failed: {0}", damage.what());
    }
}

engine::Routine ReplayRun::SimulateReplay(std::shared_ptr<Record> record) const {
    Grid::ENV->Club()->CourtSurfaceType = GameConfig::GetSurfaceType(record->PlayedClubParams.ClubType);
    // Holding the old match keeps its address in use, so the new match cannot be mistaken for it
    // in the comparison below.
    const std::shared_ptr<MatchInfo> before = Grid::SEC->CurrentMatch;
    Grid::SEC->Replays().ReplayMatch(record, FixtureOfRecording(*record), {.DisplayActionGizmos = true});

    const std::int64_t start = engine::MonotonicMilliseconds();
    // The new match need not be there yet when ReplayMatch returns, so this waits until the
    // session shows another one, for at most 120 * 1000 milliseconds of the machine's clock.
    while (!Grid::SEC->CurrentMatch || Grid::SEC->CurrentMatch == before) {
        if (engine::MonotonicMilliseconds() > start + ReplayStartLimit * 1000)
            throw engine::Exception("The replay of " + _currentLink + " has not begun");
        co_await engine::NextFrame();
    }
    // A match that the session no longer holds ends the wait too, and the test for null must come
    // before IsComplete is read.
    co_await engine::Until([] { return !Grid::SEC->CurrentMatch || Grid::SEC->CurrentMatch->IsComplete; });
    ServerReplayController::ServerLog(_statistics.GetLog());

    // Nobody is there to confirm the result.
    UIManager::ClosePUI(/*closeScreen*/ true);
    Grid::SEC->SetGamePaused(false);
}

void ReplayRun::OnServeReplayFail(std::string replay_fail_log) {
    ++_statistics.FailedReplayServesCount;
    _statistics.ReplayFailLog.push_back({_currentLink, std::move(replay_fail_log)});
}

void ReplayRun::SaveFailedServesLog() const {
    GameSerializer::SerializeToJSONAndSave(FailedServesPath(), _statistics);
}

std::string ReplayRun::FailedServesPath() {
    return engine::Files::SavesPath("/failed_serves.json");
}
