#pragma once

#include <string>
#include <vector>

#include "data/catalogue/TournamentInfo.h"

namespace Data {

/// One run of a tournament. Its id names the player's entry, result and trophy. Times are Unix milliseconds.
struct TournamentScheduleRecord {
    static constexpr std::int64_t Never = -1;

    std::string Id;
    std::string TournamentId;
    const TournamentInfo* Tournament = nullptr;  // set when the catalogue is loaded
    std::int64_t AnnounceTime = 0;
    std::int64_t StartTime = 0;
    std::int64_t EndTime = Never;

    bool IsVisible(std::int64_t time) const { return AnnounceTime < time && (EndTime == Never || time < EndTime); }
    TournamentScheduleRecord Clone() const { return *this; }

    template <class V> static void Fields(V& v) {
        v("Id", &TournamentScheduleRecord::Id);
        v("Tournament", &TournamentScheduleRecord::TournamentId);
        v("AnnounceTime", &TournamentScheduleRecord::AnnounceTime);
        v("StartTime", &TournamentScheduleRecord::StartTime);
        v("EndTime", &TournamentScheduleRecord::EndTime);
    }
};

/// The catalogue's tournaments and when they run.
struct TournamentsData {
    std::vector<TournamentInfo> Tournaments;
    std::vector<TournamentScheduleRecord> Schedule;

    /// The three that can be played every day.
    const TournamentScheduleRecord* QuickEasy() const { return FindRecord("qteasy"); }
    const TournamentScheduleRecord* QuickNormal() const { return FindRecord("qtnormal"); }
    const TournamentScheduleRecord* QuickHard() const { return FindRecord("qthard"); }

private:
    const TournamentScheduleRecord* FindRecord(std::string_view id) const {
        const auto found = std::ranges::find(Schedule, id, &TournamentScheduleRecord::Id);
        return found == Schedule.end() ? nullptr : &*found;
    }
};

}  // namespace Data
