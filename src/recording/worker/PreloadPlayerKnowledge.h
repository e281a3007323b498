#pragma once

#include <memory>
#include <string>

#include "backend/tasks/AbstractNetworkTask.h"
#include "engine/base/Bytes.h"

struct LeaguePlayer;

/// Downloads what a league player's agent knows into their `PreloadedKnowledge`, which a failure leaves empty.
class PreloadPlayerKnowledge : public Networking::AbstractNetworkTask<> {
public:
    explicit PreloadPlayerKnowledge(std::shared_ptr<LeaguePlayer> player) : _player(std::move(player)) {}

private:
    void Start() override { Run(Preload()); }
    engine::Routine Preload();
    /// A failure completes the task.
    engine::Routine Download(std::string partName, std::string url, engine::Bytes* part);

    const std::shared_ptr<LeaguePlayer> _player;
};
