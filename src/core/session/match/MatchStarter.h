#pragma once

#include <memory>
#include <string>

#include "core/types/MatchTypes.h"
#include "engine/scene/Component.h"

struct LeagueFixtures;
struct MatchInfo;
struct PlayerData;
namespace Data {
struct CoachInfo;
}
namespace Networking::Messages {
struct GetUserDataResponse;
}

namespace Session {

/// Starts all matches of the player: `Grid::SEC->Matches()`. Each function describes a match, makes it the current
/// match of the session, loads the place where it is played, and then calls PreMatch. Nothing is paid here, and the
/// screens must check first that the player can pay.
///
/// If another match is being started already, the call is reported and does nothing.
class MatchStarter : public engine::Component {
public:
    using Fixture = std::shared_ptr<LeagueFixtures>;

    void StartLeagueMatch(Fixture fixture);
    void StartTournamentMatch(Fixture fixture);
    /// After this, the referee's format is a single tiebreak.
    void StartQuickMatch(const Networking::Messages::GetUserDataResponse& opponentData, bool forAds);

    /// Against a friend from the social network, whose profile is known.
    void StartFriendlyMatch(std::shared_ptr<PlayerData> friendData);
    void StartFriendlyMatch(std::string playerId, FriendlyMatchType matchSubtype);
    void StartDeveloperMatch(std::string playerId);

    void StartTrainingMatch(const Data::CoachInfo& coach, TrainingType type);
    void StartMirrorMatch(PlayerData& opponent, const Data::CoachInfo& coach);
    void StartTutorialMatch(TutorialType tutorialType, bool isTutorialComplete, bool isFullMatchRequested);
    void StartFreeHitsMatch();

    /// For runs without a person: waits for the next league fixture, and starts it if there is no current match by
    /// then.
    engine::Routine StartFastTestMatchRoutine();

    /// The ordinary view from behind the player, whichever view the player has chosen for matches.
    static void SetMatchCamera();

    /// For a game that is unloaded.
    void ResetState() { engine::Runner::StopAll(*this); }

private:
    bool MayStart() const;
    void StartHere(std::shared_ptr<MatchInfo> match);

    engine::Routine StartLeagueMatchRoutine(Fixture fixture);
    void StartLeagueMatchOnLoad(const Fixture& fixture);
    engine::Routine TravelAndStart(std::shared_ptr<MatchInfo> match, Fixture fixture);
    engine::Routine StartFriendlyMatchRoutine(std::shared_ptr<PlayerData> friendData);
    engine::Routine StartFriendlyMatchRoutine(std::string playerId, FriendlyMatchType matchSubtype);
    engine::Routine StartDeveloperMatchCoroutine(std::string playerId);

    engine::Handle _preloadMatchRoutine;
};

}  // namespace Session
