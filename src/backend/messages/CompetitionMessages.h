/*
 * Describes the requests about leagues, tournaments, opponents and leaderboards, and the replies
 * to them. `Type` names a request, `Reply` is the record it is answered with, and `Fields` links
 * JSON names to members. Replies that can change the player's currency carry it beside the league
 * or tournament, so that both can be updated from one answer.
 */
#pragma once

#include <vector>

#include "backend/messages/GetUserDataResponse.h"
#include "backend/messages/RequestMessage.h"
#include "data/competition/AgentResult.h"
#include "data/competition/JsonLeague.h"
#include "data/competition/LeaderboardRecord.h"

namespace Networking::Messages {

struct GetLeagueInfoRequest {
    static constexpr std::string_view Type = "GetLeagueInfo";
    using Reply = JsonLeague;
};

// Either part may be missing, so test each before use. A missing currency is not the same as a
// balance of zero.
struct ResetLeagueResponse {
    std::optional<JsonLeague> League;
    std::optional<Data::PlayerCurrency> Currency;

    template <class V> static void Fields(V& v) {
        v("League", &ResetLeagueResponse::League);
        v("Currency", &ResetLeagueResponse::Currency);
    }
};

struct ResetLeagueRequest {
    static constexpr std::string_view Type = "ResetLeague";
    using Reply = ResetLeagueResponse;
};

// Both parts are optional here, whereas GetTournamentResposne holds its tournament directly.
struct CreateTournamentResponse {
    std::optional<Data::JsonTournament> Tournament;
    std::optional<Data::PlayerCurrency> Currency;

    template <class V> static void Fields(V& v) {
        v("Tournament", &CreateTournamentResponse::Tournament);
        v("Currency", &CreateTournamentResponse::Currency);
    }
};

/// Enters a scheduled tournament.
struct CreateTournamentRequest {
    static constexpr std::string_view Type = "CreateTournament";
    using Reply = CreateTournamentResponse;

    std::string TournamentId;

    template <class V> static void Fields(V& v) { v("TournamentId", &CreateTournamentRequest::TournamentId); }
};

struct GetTournamentResposne {
    // Not an optional, so its presence says nothing: the caller must look into the value to see
    // whether it is empty.
    Data::JsonTournament Tournament;  // empty if the player has entered none

    template <class V> static void Fields(V& v) { v("Tournament", &GetTournamentResposne::Tournament); }
};

struct GetTournamentRequest {
    static constexpr std::string_view Type = "GetTournament";
    using Reply = GetTournamentResposne;
};

// Each opponent comes as a full GetUserDataResponse, the same record type as a reply with user
// data, so it can be read in the same way.
struct GetQuickOpponentsResponse {
    std::vector<GetUserDataResponse> Opponents;

    template <class V> static void Fields(V& v) { v("Opponents", &GetQuickOpponentsResponse::Opponents); }
};

struct GetQuickOpponentsRequest {
    static constexpr std::string_view Type = "GetQuickOpponents";
    using Reply = GetQuickOpponentsResponse;
};

struct GetTopPlayers {
    static constexpr std::string_view Type = "GetTop100Players";
    using Reply = std::vector<Data::LeaderboardRecord>;

    std::string Board;       // a region, or GlobalBoard
    // With the default of 0 the board covers all levels, while 3 limits it to level 3.
    std::int32_t Level = 0;  // the league level; all levels if it is below 1

    // A value for `Board`, not a field: being static and absent from `Fields`, it is not sent by
    // itself.
    static constexpr std::string_view GlobalBoard = "Global";

    template <class V> static void Fields(V& v) {
        // The board is sent as "Local" even when its value is "Global".
        v("Local", &GetTopPlayers::Board);
        v("Level", &GetTopPlayers::Level);
    }
};

struct GetAgentResultsRequest {
    static constexpr std::string_view Type = "GetAgentResults";
    using Reply = Data::AgentResult;
};

/// Gets fixtures for a worker to play.
struct GetServerPlayFixturesRequest {
    // Answered with a JsonLeague like GetLeagueInfoRequest, so a worker reads its fixtures from
    // the same structure as a player's league.
    static constexpr std::string_view Type = "GetServerPlayFixtures";
    using Reply = JsonLeague;

    std::string Label;

    template <class V> static void Fields(V& v) { v("Label", &GetServerPlayFixturesRequest::Label); }
};

}  // namespace Networking::Messages
