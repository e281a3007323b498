#pragma once

#include <memory>

#include "backend/tasks/AbstractNetworkTask.h"

struct MatchInfo;
struct PlayerData;

namespace Session {

/// Loads the latest profile of a match's opponent, because the table of a league contains the looks but not the agent.
/// Nothing is loaded for an opponent who was made from the player's own profile.
class LoadOpponentDataTask : public Networking::AbstractNetworkTask<> {
public:
    explicit LoadOpponentDataTask(std::shared_ptr<MatchInfo> matchInfo);

private:
    void Start() override { Run(Load()); }
    engine::Routine Load();
    std::shared_ptr<PlayerData> AsOpponent(const PlayerData& fetched) const;

    const std::shared_ptr<MatchInfo> _matchInfo;
};

}  // namespace Session
