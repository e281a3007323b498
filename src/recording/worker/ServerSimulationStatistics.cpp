#include "recording/worker/ServerSimulationStatistics.h"

#include "core/util/GameSerializer.h"
#include "match/referee/statistics/MatchStatisticsData.h"

void ServerSimulationStatistics::AddMatchStatistics(const MatchStatisticsData& match, std::int32_t bottomScore,
                                                    std::int32_t topScore) {
    const auto hits = static_cast<float>(match.TotalBallHitsCount);
    AddSimulationStatistics({.MatchCount = 1,
                             .BallHitCount = match.TotalBallHitsCount,
                             .MaxMatchShotCount = hits,
                             .MinMatchShotCount = hits,
                             .ServesCount = match.TotalServeCount,
                             .ScoreCount = bottomScore + topScore});
}

void ServerSimulationStatistics::AddSimulationStatistics(const ServerSimulationStatistics& other) {
    MatchCount += other.MatchCount;
    BallHitCount += other.BallHitCount;
    ServesCount += other.ServesCount;
    ScoreCount += other.ScoreCount;
    MaxMatchShotCount = std::max(MaxMatchShotCount, other.MaxMatchShotCount);
    if (!MinMatchShotCount || (other.MinMatchShotCount && other.MinMatchShotCount < MinMatchShotCount)) {
        MinMatchShotCount = other.MinMatchShotCount;
    }

    const auto average = [](std::int64_t sum, std::int64_t count) { return count == 0 ? 0 : sum / count; };
    AverageMatchBallHitCount = average(BallHitCount, MatchCount);
    AverageServesCount = average(ServesCount, MatchCount);
    AverageBallhitCountPerServe = average(BallHitCount, ServesCount);
    AverageScoreCount = average(ScoreCount, MatchCount);
}

void ServerSimulationStatistics::AddToFile(const std::string& path) const {
    ServerSimulationStatistics total = *this;
    try {
        if (const auto stored = GameSerializer::DeserializeFromJSON<ServerSimulationStatistics>(path)) {
            total.AddSimulationStatistics(*stored);
        }
    } catch (const engine::JsonError& failure) {
        engine::Log::Warning(path + " is set aside: " + failure.what());
        engine::Files::Write(path + ".unreadable", engine::Files::Read(path));
    }
    GameSerializer::SerializeToJSONAndSave(path, total);
}
