#pragma once

#include <memory>

#include "backend/tasks/AbstractNetworkTask.h"

struct MatchInfo;
struct PlayerData;

namespace Session {

/// Brings the opponent of a match up to date: a league's table knows their looks, but not their agent. An opponent
/// who was made from the player's own profile needs nothing.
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
