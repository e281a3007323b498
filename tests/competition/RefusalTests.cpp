/*
 * Replaces one reply of the scripted backend per test and checks what remains of the player's
 * state afterwards. A test logs in, drives one asynchronous call to its end with Finish, and
 * compares the returned code with the profile, the coins or the recorded calls. Values placed in
 * Stored must be there before LogIn.
 */
#include "../profile/ScriptedCareer.h"
#include "competition/clan/ClanController.h"
#include "competition/league/LeagueController.h"
#include "engine/base/Format.h"

namespace {

/// Replies that the real server does not give.
using Refusals = ScriptedCareer;

TEST_F(Refusals, ALeagueWithoutThePlayerIsDroppedAndReported) {
    LogIn();
    // The reply names a league whose only fixture is null, so no player can be found in it.
    Server.OnFunction("GetLeagueInfo", R"({"Data":{"ID":"L","Type":1,"Fixtures":[null]}})");
    engine::EventLog updates{LeagueController::LeagueUpdated};

    EXPECT_EQ(Finish(Grid::LGU->GetleagueInfoAsync()), ErrorCode::InvalidResponseFormat);
    EXPECT_FALSE(Grid::LGU->League);
    EXPECT_EQ(updates[0].ErrorMessage, "Server error");
    EXPECT_EQ(TakeReports("contain player"), 1);
}

TEST_F(Refusals, ATournamentWhoseTimeIsOverIsNoEntry) {
    LogIn();
    const auto opponent = std::make_shared<PlayerData>(PlayerData{.ID = "1"});
    Data::JsonTournament cup{.ID = "qteasy", .Players = {{.UserData = opponent}}, .Fixtures = {{.playerID_1 = "1"}}};
    // Start is also sent as ST. An end one unit later keeps the entry "qteasy", while one unit
    // earlier gives an empty entry, and neither counts as an error.
    for (const auto& [end, entry] : {std::pair(Start + 1, "qteasy"), {Start - 1, ""}}) {
        cup.EndTime = end;
        // Doubled braces come out as single ones; only {0} and {1} are filled in.
        Server.OnFunction("GetTournament",
                          engine::Format(R"({{"ST":{0},"Data":{{"Tournament":{1}}}}})", Start, engine::ToJson(cup)));
        EXPECT_EQ(Finish(Player().UpdateTournamentAsync()), ErrorCode::NoError);
        EXPECT_EQ(Profile().Tournaments.CurrentTournament, entry);
    }
}

TEST_F(Refusals, ADeclinedRequestJoinsNoClub) {
    LogIn();
    Server.OnFunction("JoinClan", R"({"Data":{"Statue":2}})");
    const auto clan = std::make_shared<Data::ClanInfo>(Data::ClanInfo{.Id = "owls", .Location = ClubTypes::Italy});

    EXPECT_EQ(Finish(Player().JoinClanAsync(clan)), ErrorCode::UnknownError);
    EXPECT_EQ(Server.Calls("JoinClan").size(), 1u);
    EXPECT_FALSE(Player().IsClanMember());
}

TEST_F(Refusals, ARefusedMoveLeavesThePlayerAtHome) {
    Stored.Inventory.AddClub(ClubTypes::Japan);
    LogIn();
    const ClubTypes home = Player().Location();
    Server.OnFunction("SetClub", R"({"Status":37})");

    // Status 37 of the reply comes out as 9037, an offset of 9000.
    EXPECT_EQ(static_cast<int>(Finish(Player().ChangeLocationAsync(ClubTypes::Japan))), 9037);
    EXPECT_EQ(Player().Location(), home);
}

TEST_F(Refusals, APlaceInAFullClubIsPaidForBeforeTheJoinIsAsked) {
    Stored.Currency.GoldCoins = 1000;
    LogIn();
    Server.OnFunction("JoinClan", R"({"Status":24})");
    const auto clan = std::make_shared<Data::ClanInfo>(
        Data::ClanInfo{.Id = "owls", .Location = ClubTypes::Italy, .MaxMembersCount = 35});

    EXPECT_EQ(Finish(Player().ExpandAndJoinClanAsync(clan)), ErrorCode::UnknownError);
    // The club holds 35 members, so place 36 is bought.
    EXPECT_EQ(Server.Calls("ExpandClan").at(0)["Place"], Json(36));
    // The refused join does not return the 800 coins spent on the place: 1000 - 800 = 200.
    EXPECT_EQ(Player().GoldCoins(), 200);
}

TEST_F(Refusals, AnAgentsRewardIsCreditedOnceWhateverThereIsToShow) {
    Stored.Statistics.LeagueMatchesPlayed = 9;
    for (const std::string highlights :
         {R"({"S0":7,"S1":2,"UR":"replay"})", R"({"S0":2,"S1":7,"UR":"replay"})", R"({"S0":7})"}) {
        // The reply must be set before LogIn, because the balance is checked right after it. The
        // three replays differ only in scores and the optional UR, which must not affect the
        // credit.
        Server.OnFunction("GetAgentResults", R"({"Data":{"Reward":{"Coins":10},"Replays":[)" + highlights + "]}}");
        LogIn();
        EXPECT_EQ(Player().GoldCoins(), 110) << highlights;
        Rig.Frames(300);  // the window that shows it has handed it over
        EXPECT_EQ(Player().GoldCoins(), 110) << highlights;
    }
}

}  // namespace
