#pragma once

#include "data/competition/AgentResult.h"
#include "profile/tasks/ProfileTask.h"

/// Asks what the player's agent has achieved while the player was away, and stores it in
/// PlayerController::LastAgentResult. The window that shows it adds the reward to the wallet; if the result is not
/// worth showing, this task adds it.
class GetAgentResultsTask : public ProfileTask<std::optional<Data::AgentResult>> {
public:
    /// An agent with fewer rated matches has not learned enough to play alone.
    static constexpr std::int32_t MinRatedMatches = 9;

    using ProfileTask::ProfileTask;

private:
    engine::Routine Perform() override;
};
