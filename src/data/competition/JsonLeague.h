#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/competition/LeagueFixtures.h"
#include "data/profile/PlayerData.h"

enum class LeagueType { Sprint, Super };
ENUM_NAMES(LeagueType, Sprint, Super)

/// A player of a league or a tournament, with the knowledge of their agent.
struct JsonPlayer {
    std::string Player;  // the id
    std::shared_ptr<PlayerData> UserData;
    std::string ACDataURL;
    std::string ACDataSecURL;
    std::optional<std::uint32_t> ACDataCrc;
    std::optional<std::uint32_t> ACDataSecCrc;
    std::int32_t ACVersion = 0;

    template <class V> static void Fields(V& v) {
        v("Player", &JsonPlayer::Player);
        v("UserData", &JsonPlayer::UserData);
        v("ACDataURL", &JsonPlayer::ACDataURL);
        v("ACDataSecURL", &JsonPlayer::ACDataSecURL);
        v("ACDataCRC", &JsonPlayer::ACDataCrc);
        v("ACDataSecCRC", &JsonPlayer::ACDataSecCrc);
        v("ACVersion", &JsonPlayer::ACVersion);
    }
};

/// A league as the server sends it. The game works with the League made from it.
struct JsonLeague {
    std::int64_t FirstDayUS = 0;  // the start in Unix seconds
    std::string ID;
    std::string name;
    std::int32_t level = 0;
    std::int32_t maxDays = 0;
    std::int32_t firstDayInSec = 0;
    std::int32_t dayLengthInSec = 0;
    LeagueType Type = LeagueType::Sprint;
    std::vector<JsonPlayer> Players;
    std::vector<LeagueFixtures> Fixtures;

    template <class V> static void Fields(V& v) {
        v("FirstDayUS", &JsonLeague::FirstDayUS);
        v("ID", &JsonLeague::ID);
        v("name", &JsonLeague::name);
        v("level", &JsonLeague::level);
        v("maxDays", &JsonLeague::maxDays);
        v("firstDayInSec", &JsonLeague::firstDayInSec);
        v("dayLengthInSec", &JsonLeague::dayLengthInSec);
        v("Type", &JsonLeague::Type);
        v("Players", &JsonLeague::Players);
        v("Fixtures", &JsonLeague::Fixtures);
    }
};

namespace Data {

/// The player's tournament as the server sends it.
struct JsonTournament {
    std::string ID;  // of the scheduled tournament
    std::string name;
    std::int32_t maxDays = 0;
    std::int32_t firstDayInSec = 0;
    std::int32_t dayLengthInSec = 0;
    std::int64_t EndTime = 0;
    std::vector<JsonPlayer> Players;       // the opponents
    std::vector<LeagueFixtures> Fixtures;  // the rounds in order

    template <class V> static void Fields(V& v) {
        v("ID", &JsonTournament::ID);
        v("name", &JsonTournament::name);
        v("maxDays", &JsonTournament::maxDays);
        v("firstDayInSec", &JsonTournament::firstDayInSec);
        v("dayLengthInSec", &JsonTournament::dayLengthInSec);
        v("EndTS", &JsonTournament::EndTime);
        v("Players", &JsonTournament::Players);
        v("Fixtures", &JsonTournament::Fixtures);
    }
};

}  // namespace Data
