/*
 * Gives tests of player data a common start: fixed times in milliseconds, records read from JSON
 * text, and a fixture with a player and a replaceable catalogue.
 */
#pragma once

#include <gmock/gmock.h>

#include "data/catalogue/GameDataStorage.h"
#include "data/rules/PlayerDataUtility.h"
#include "engine/formats/Json.h"
#include "support/GameRig.h"

inline constexpr std::int64_t Hour = 3'600'000;
inline constexpr std::int64_t Day = 24 * Hour;
inline constexpr std::int64_t Now = 1'800'000'000'000;

template <class Record> Record Read(std::string_view json) {
    return engine::Json::Parse(json).As<Record>();
}

/// A new player, and the catalogue that ships unless the test brings its own.
class ProfileTest : public testing::Test {
protected:
    static void UseCatalogue(std::string_view json) {
        GameDataStorage::Assign(Data::GameData::Read(engine::Json::Parse(json), {}));
    }

    // Declared first, so it is set up before the player and torn down after it.
    GameRig rig;
    PlayerData player;
    // Bound to parts of the player above, so these references must be declared after it.
    Data::PlayerCurrency& wallet = player.Currency;
    CharacterParams& character = player.PlayerCharacterParams;
};
