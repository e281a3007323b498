#pragma once

#include <string>

#include "core/types/MatchTypes.h"
#include "data/items/Price.h"

struct PlayerData;

/// A kind of training that a coach gives: GameConfig::TrainingModes.
struct TrainingMode {
    TrainingType Type = TrainingType::None;
    std::string CoachId;
    Data::Price Price;    // of one match
    std::string NameKey;  // also what the last chosen mode is remembered by

    std::string_view Id() const { return engine::EnumName(Type); }

    /// The matches that the player may still play without paying. `playerData` is none before the login.
    std::int32_t FreeTrainingPoints(const PlayerData* playerData) const;
    bool IsAvailable(const PlayerData* playerData) const;

private:
    bool IsCoachHired(const PlayerData& playerData) const;
};
