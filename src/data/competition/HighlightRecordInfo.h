#pragma once

#include <cstdint>
#include <string>

namespace Data {

/// The summary of a recorded match.
struct RecordData {
    std::int32_t BottomScore = 0;
    std::int32_t TopScore = 0;
    std::int32_t GameVersion = 0;
    std::string BottomName;
    std::string TopName;

    template <class V> static void Fields(V& v) {
        v("BottomScore", &RecordData::BottomScore);
        v("TopScore", &RecordData::TopScore);
        v("GameVersion", &RecordData::GameVersion);
        v("BottomName", &RecordData::BottomName);
        v("TopName", &RecordData::TopName);
    }
};

/// One of the best matches that the server keeps.
struct HighlightRecordInfo {
    RecordData Data;
    std::int32_t BottomElo = 0;
    std::int32_t TopElo = 0;
    std::string RecordUrl;
    std::int64_t Timestamp = 0;
    std::string BottomPlayerId;
    std::string TopPlayerId;
    std::int32_t Rating = 0;

    template <class V> static void Fields(V& v) {
        v("Data", &HighlightRecordInfo::Data);
        v("BottomElo", &HighlightRecordInfo::BottomElo);
        v("TopElo", &HighlightRecordInfo::TopElo);
        v("RecordUrl", &HighlightRecordInfo::RecordUrl);
        v("Timestamp", &HighlightRecordInfo::Timestamp);
        v("BottomPlayerId", &HighlightRecordInfo::BottomPlayerId);
        v("TopPlayerId", &HighlightRecordInfo::TopPlayerId);
        v("Rating", &HighlightRecordInfo::Rating);
    }
};

}  // namespace Data
