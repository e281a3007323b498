#pragma once

#include <string>
#include <vector>

#include "data/catalogue/ClubTypes.h"
#include "data/items/Price.h"
#include "data/items/RewardData.h"

namespace Data {

enum class TournamentDifficulty { None, Easy, Normal, Hard };
ENUM_NAMES(TournamentDifficulty, None, Easy, Normal, Hard)

/// A knock-out tournament. Players join one run of it: a TournamentScheduleRecord.
struct TournamentInfo {
    std::string Id;
    std::string NameKey;
    std::int32_t Rounds = 0;
    TournamentDifficulty Difficulty = TournamentDifficulty::None;
    Data::Price Price;
    std::vector<RewardData> Rewards;       // the winner's first
    std::int64_t Duration = 0;             // milliseconds that an entry lasts
    std::int64_t Period = 0;               // milliseconds from one entry until the next is allowed
    bool IsUnlimited = false;              // never counts as completed
    ClubTypes Location = ClubTypes::None;  // `None`: at the opponent's club
    std::string Logo;
    std::string CupLogo;
    std::string CupPrefab;
    std::string PlatePrefab;
    std::string LogoPrefab;
    std::string SmallLogoPrefab;

    std::string LocalizedName() const;
    std::string LocalizedDifficulty() const;
    /// Rounds count from 1.
    std::string GetLocalizedRoundName(std::int32_t round) const;

    /// Places count from 1. A game that was paid for gives twice as much.
    RewardData GetRewardForPosition(std::int32_t position, bool isFreeToPlay) const;

    template <class V> static void Fields(V& v) {
        v("Id", &TournamentInfo::Id);
        v("NameKey", &TournamentInfo::NameKey);
        v("Rounds", &TournamentInfo::Rounds);
        v("Difficulty", &TournamentInfo::Difficulty);
        v("Price", &TournamentInfo::Price);
        v("Rewards", &TournamentInfo::Rewards);
        v("Duration", &TournamentInfo::Duration);
        v("Period", &TournamentInfo::Period);
        v("IsUnlimited", &TournamentInfo::IsUnlimited);
        v("Location", &TournamentInfo::Location);
        v("Logo", &TournamentInfo::Logo);
        v("CupLogo", &TournamentInfo::CupLogo);
        v("CupPrefab", &TournamentInfo::CupPrefab);
        v("PlatePrefab", &TournamentInfo::PlatePrefab);
        v("LogoPrefab", &TournamentInfo::LogoPrefab);
        v("SmallLogoPrefab", &TournamentInfo::SmallLogoPrefab);
    }
};

}  // namespace Data
