#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "backend/messages/FileMessages.h"
#include "engine/base/Event.h"
#include "engine/scene/Routine.h"

struct Record;

/// A point that did not come out as it was recorded.
struct ReplayFailLog {
    std::string RecordLink;
    std::string Log;

    template <class V> static void Fields(V& v) {
        v("RecordLink", &ReplayFailLog::RecordLink);
        v("Log", &ReplayFailLog::Log);
    }
};

struct RecordReplayStatistics {
    std::int32_t TotalReplayedServesCount = 0;  // those that came out as recorded
    std::int32_t FailedReplayServesCount = 0;
    std::int32_t FailedAdjustmentCount = 0;
    std::vector<::ReplayFailLog> ReplayFailLog;

    std::string GetLog() const;

    template <class V> static void Fields(V& v) {
        v("TotalReplayedServesCount", &RecordReplayStatistics::TotalReplayedServesCount);
        v("FailedReplayServesCount", &RecordReplayStatistics::FailedReplayServesCount);
        v("FailedAdjustmentCount", &RecordReplayStatistics::FailedAdjustmentCount);
        v("ReplayFailLog", &RecordReplayStatistics::ReplayFailLog);
    }
};

/// The worker's job with `Mode=Replay`: simulates the recordings of some players again, and counts the points that
/// this build plays differently.
class ReplayRun {
public:
    /// Listens to the replays for as long as it lives.
    ReplayRun();
    ReplayRun(const ReplayRun&) = delete;

    /// Simulates the recordings; to be started after the login. Throws when the server gives no list. A recording that
    /// cannot be had is passed over.
    engine::Routine StartReplaySimulation();

    /// Where the counts of the last run are, in the data folder.
    static std::string FailedServesPath();

private:
    engine::Routine GetRecordingLinks(std::int32_t playerCount);
    static engine::Routine Download(std::string link, std::shared_ptr<Record>* record);
    engine::Routine SimulateReplay(std::shared_ptr<Record> record) const;
    void SaveFailedServesLog() const;

    void OnServeReplaySuccess() { ++_statistics.TotalReplayedServesCount; }
    void OnServeReplayFail(std::string replay_fail_log);
    void OnAutoadjustmentFail() { ++_statistics.FailedAdjustmentCount; }

    std::vector<Networking::Messages::RecordLink> _links;
    std::string _currentLink;  // empty between the recordings
    RecordReplayStatistics _statistics;
    engine::Connections _subscriptions;
};
