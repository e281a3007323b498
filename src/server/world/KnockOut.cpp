#include "server/world/KnockOut.h"

#include "backend/messages/InboxMessages.h"
#include "data/rules/PlayerDataUtility.h"
#include "server/world/Pairing.h"

namespace Server::KnockOut {

namespace {

/// How much stronger than the player the opponents are, in rating. Between the first and the last it grows evenly.
struct Climb {
    std::int32_t FirstRound, Final;
};

Climb ClimbOf(Data::TournamentDifficulty difficulty) {
    switch (difficulty) {
        case Data::TournamentDifficulty::Easy: return {-230, 40};
        case Data::TournamentDifficulty::Hard: return {-50, 110};
        default: return {-110, 70};
    }
}

std::int32_t PlaceAfterLosing(const PlayerData& profile, const LeagueFixtures& round) {
    return (1 << (std::ssize(profile.Tournaments.Fixtures) - round.day)) + 1;
}

void CountCup(Data::PlayerStatistics& statistics, const Data::TournamentResult& result) {
    if (result.Position > 2) return;

    auto cups = statistics.RawTournaments[result.ScheduledTournamentId].As<Data::TournamentCups>();
    const bool isGold = result.Position == 1;
    (isGold ? cups.GoldCups : cups.SilverCups) += 1;
    std::int32_t& level = isGold ? cups.GoldLevel : cups.SilverLevel;
    level = std::max(level, result.Level);
    statistics.RawTournaments.Set(result.ScheduledTournamentId, engine::ToJson(cups));
}

void End(Store& store, PlayerData& profile, std::int32_t place, std::int64_t time) {
    Data::RewardData prize;
    if (const Data::TournamentScheduleRecord* run = PlayerDataUtility::GetActiveTournament(profile)) {
        prize = run->Tournament->GetRewardForPosition(place, /*isFreeToPlay*/ false);
    }
    prize = PlayerDataUtility::AdjustXpReward(profile, prize, /*convert*/ true);
    PlayerDataUtility::AcceptEarnedReward(profile, prize);

    const Data::TournamentResult result{profile.Tournaments.CurrentTournament, place, time, profile.LeagueLevel};
    CountCup(profile.Statistics, result);
    profile.Statistics.CompletedScheduledTournaments.insert(result.ScheduledTournamentId);
    PlayerDataUtility::RegisterLastTournament(profile, result);
    profile.Tournaments = {};
    store.Inbox.Post(profile.ID, NotificationType::TournamentEnded,
                     engine::ToJson(Networking::Messages::TournamentEndedMessage{result, prize}), !prize.IsEmpty());
}

}  // namespace

void Begin(Store& store, Player& player, const Data::TournamentScheduleRecord& run) {
    PlayerData& profile = player.Profile;
    const Data::TournamentInfo& tournament = *run.Tournament;
    PlayerDataUtility::JoinTournament(profile, run, store.Now());
    if (tournament.Period > 0) profile.Currency.NextTournamentTimes[run.Id] = store.Now() + tournament.Period;

    const Climb climb = ClimbOf(tournament.Difficulty);
    const std::int32_t roundsAfterFirst = std::max(tournament.Rounds - 1, 1);
    std::vector<std::string> taken;
    for (std::int32_t round = 1; round <= tournament.Rounds; ++round) {
        const std::int32_t rating =
            profile.EloRating + climb.FirstRound + (climb.Final - climb.FirstRound) * (round - 1) / roundsAfterFirst;
        taken.push_back(Pairing::PickOpponent(store, profile, rating, taken));
        profile.Tournaments.Fixtures.push_back(
            Pairing::NewFixture(MatchTypes::Tournament, profile.ID, taken.back(), round));
    }
}

void RecordResult(Store& store, PlayerData& profile, const LeagueFixtures& fixture) {
    profile.Tournaments.Fixtures.at(fixture.day - 1) = fixture;
    if (fixture.score_0 < fixture.score_1) {
        End(store, profile, PlaceAfterLosing(profile, fixture), store.Now());
    } else if (!PlayerDataUtility::GetNextTournamentFixture(profile)) {
        End(store, profile, 1, store.Now());
    }
}

void Settle(Store& store, const std::string& playerId) {
    const Player& player = store.Players.Get(playerId);
    const bool isPlaying = player.Ticket && player.Ticket->Type == MatchTypes::Tournament;
    if (isPlaying || !PlayerDataUtility::IsTournamentExpired(player.Profile, store.Now())) return;

    PlayerData& profile = store.Players.Edit(playerId).Profile;
    End(store, profile, PlaceAfterLosing(profile, *PlayerDataUtility::GetNextTournamentFixture(profile)),
        profile.Tournaments.EndTime);
}

}  // namespace Server::KnockOut
