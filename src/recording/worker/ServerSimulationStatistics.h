#pragma once

#include <cstdint>
#include <optional>
#include <string>

struct MatchStatisticsData;

/// The sums of all the matches that the server worker has played. The averages are whole numbers, cut off.
struct ServerSimulationStatistics {
    std::int64_t MatchCount = 0;
    std::int64_t BallHitCount = 0;
    std::int64_t AverageMatchBallHitCount = 0;
    float MaxMatchShotCount = 0;
    std::optional<float> MinMatchShotCount;  // none before the first match
    std::int64_t ServesCount = 0;
    std::int64_t AverageServesCount = 0;
    std::int64_t AverageBallhitCountPerServe = 0;
    std::int64_t ScoreCount = 0;
    std::int64_t AverageScoreCount = 0;

    void AddMatchStatistics(const MatchStatisticsData& match, std::int32_t bottomScore, std::int32_t topScore);
    void AddSimulationStatistics(const ServerSimulationStatistics& other);

    /// Adds these sums to those of the file. A file that cannot be read is set aside, and a new one begun.
    void AddToFile(const std::string& path) const;

    template <class V> static void Fields(V& v) {
        v("MatchCount", &ServerSimulationStatistics::MatchCount);
        v("BallHitCount", &ServerSimulationStatistics::BallHitCount);
        v("AverageMatchBallHitCount", &ServerSimulationStatistics::AverageMatchBallHitCount);
        v("MaxMatchShotCount", &ServerSimulationStatistics::MaxMatchShotCount);
        v("MinMatchShotCount", &ServerSimulationStatistics::MinMatchShotCount);
        v("ServesCount", &ServerSimulationStatistics::ServesCount);
        v("AverageServesCount", &ServerSimulationStatistics::AverageServesCount);
        v("AverageBallhitCountPerServe", &ServerSimulationStatistics::AverageBallhitCountPerServe);
        v("ScoreCount", &ServerSimulationStatistics::ScoreCount);
        v("AverageScoreCount", &ServerSimulationStatistics::AverageScoreCount);
    }
};
