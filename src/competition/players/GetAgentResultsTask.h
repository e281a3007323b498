#pragma once

#include "data/competition/AgentResult.h"
#include "profile/tasks/ProfileTask.h"

/// Asks what the player's agent has achieved while the player was away, stores it in PlayerController::LastAgentResult
/// and adds the reward to the wallet.
class GetAgentResultsTask : public ProfileTask<std::optional<Data::AgentResult>> {
public:
    /// An agent with fewer rated matches has not learned enough to play alone.
    static constexpr std::int32_t MinRatedMatches = 9;

    using ProfileTask::ProfileTask;

private:
    engine::Routine Perform() override;
};
