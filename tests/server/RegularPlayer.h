#pragma once

#include "backend/requests/IBackend.h"
#include "core/session/Grid.h"
#include "data/rules/PlayerDataUtility.h"
#include "server/BoxClient.h"

namespace Server {

/// A robot that lives the career for which the economy is made, through the game's request queue. It keeps its own
/// profile by the shared rules, and fails the test when it is refused or a wallet differs from its own.
class RegularPlayer {
public:
    /// Signs up. The start scene must be loaded. Matches are won and lost by chance, which `luck` seeds.
    explicit RegularPlayer(engine::TestRig& rig, std::int32_t luck = 1);

    PlayerData Profile;

    /// The first evening is longer.
    void PlayEvenings(int count);
    /// As the server has it.
    engine::Json FetchProfile();

private:
    template <Networking::Message M> Networking::ReplyOf<M> Send(const M& message) {
        const auto request = Grid::Backend->SendRequest(message, Networking::RequestStrategy::Silent);
        Await(*request);
        if constexpr (!std::is_void_v<Networking::ReplyOf<M>>) return request->Data();
    }
    void Await(Networking::IRequestTask<>& request);
    void Compare(const std::optional<Data::PlayerCurrency>& wallet, bool withEnergy = false) const;
    void Pass(std::int64_t milliseconds);

    bool PlayNextMatch(int matchesSoFar, bool& hasPlayedQuickMatch);
    bool JoinTournament();
    void PlayTournamentRound();
    void PlayQuickMatch();
    void PlayLeagueMatch();
    void PlayTraining();

    void Pay(MatchKind match, const std::optional<Data::PlayerCurrency>& wallet);
    MatchOutcome Outcome(MatchKind match, std::int32_t opponentRating);
    void TakeResult(const MatchOutcome& outcome, const SaveMatchResponse& saved);
    void ShowPrizes();
    void Train();
    void Shop();

    engine::TestRig& _rig;
    engine::Random _luck;
    int _evenings = 0;
    std::int64_t _now;
    std::vector<engine::Json> _inbox;
};

}  // namespace Server
