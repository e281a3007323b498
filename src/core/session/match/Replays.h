#pragma once

#include <memory>
#include <string>

#include "data/catalogue/ClubTypes.h"
#include "engine/scene/Component.h"
#include "recording/replay/ReplayStart.h"

struct LeagueFixtures;

namespace Session {

/// Takes the player from the menus to a recorded match: `Grid::SEC->Replays()`. It loads the recording and its club,
/// and opens the screens. ReplayStart does the rest.
class Replays : public engine::Component {
public:
    using Fixture = std::shared_ptr<LeagueFixtures>;

    /// Raised when the player has finished watching a recording, at its end or before. Judge::MatchEnd_E is raised too.
    static inline engine::Event<> ReplayEnd_E;

    /// `fixture` may be none.
    void WatchReplay(std::shared_ptr<Record> record, Fixture fixture, bool isMatchReview);
    /// If the recording cannot be loaded, these two tell the player.
    void WatchReplay(std::string recordUrl);
    void WatchReplay(Fixture fixture);

    /// Shows the recording in the club that is loaded.
    void ReplayMatch(std::shared_ptr<Record> record, Fixture fixture, ReplayOptions options);

    /// For a game that is unloaded.
    void ResetState() { engine::Runner::StopAll(*this); }

private:
    engine::Routine DownloadAndWatch(std::string url, Fixture fixture);
    engine::Routine TravelAndWatch(std::shared_ptr<Record> record, Fixture fixture, ReplayOptions options);
    engine::Routine StartReplayMatchCoroutine(std::shared_ptr<Record> record, Fixture fixture, ReplayOptions options);
    void KeepChosenLength();

    engine::Connection _atReplayEnd;
};

}  // namespace Session
