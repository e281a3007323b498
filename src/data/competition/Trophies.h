#pragma once

#include <cstdint>
#include <string>

namespace Data {
struct TournamentScheduleRecord;
}

// The rows of the trophy shelf. A row is new until its `MarkerId` is among the viewed ones of the hints data.

struct LeagueCupData {
    std::int32_t Place = 0;
    std::int32_t Level = 0;
    std::int32_t Count = 0;
    std::string MarkerId;
};

struct TournamentTrophyData {
    const Data::TournamentScheduleRecord* ScheduledTournament = nullptr;
    std::int32_t Position = 0;  // 1 the cup, 2 the plate
    std::int32_t Count = 0;
    std::int32_t Level = 0;
    std::string MarkerId;
};
