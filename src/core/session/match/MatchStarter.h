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

/// Starts every match that the player plays: `Grid::SEC->Matches()`. Each start describes its match, makes that the
/// session's current one, takes the scene to where it is played and hands over to PreMatch. Nothing is paid here, and
/// whether the player can pay is for the screen to ask first.
///
/// A start while another is under way is reported and does nothing.
class MatchStarter : public engine::Component {
public:
    using Fixture = std::shared_ptr<LeagueFixtures>;

    void StartLeagueMatch(Fixture fixture);
    void StartTournamentMatch(Fixture fixture);
    /// Leaves the referee set to single tiebreaks.
    void StartQuickMatch(const Networking::Messages::GetUserDataResponse& opponentData, bool forAds);

    /// With a friend from the social network, whose profile is known.
    void StartFriendlyMatch(std::shared_ptr<PlayerData> friendData);
    void StartFriendlyMatch(std::string playerId, FriendlyMatchType matchSubtype);
    void StartDeveloperMatch(std::string playerId);

    void StartTrainingMatch(const Data::CoachInfo& coach, TrainingType type);
    void StartMirrorMatch(PlayerData& opponent, const Data::CoachInfo& coach);
    void StartTutorialMatch(TutorialType tutorialType, bool isTutorialComplete, bool isFullMatchRequested);
    void StartFreeHitsMatch();

    /// For unattended runs: waits for the next league fixture, and starts it unless a match is current by then.
    engine::Routine StartFastTestMatchRoutine();

    /// The plain view from behind the player, whatever he has chosen for his matches.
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
