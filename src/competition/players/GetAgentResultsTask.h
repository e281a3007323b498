#pragma once

#include "data/competition/AgentResult.h"
#include "profile/tasks/ProfileTask.h"

/// Asks what the player's agent has achieved while they were away, and leaves it in PlayerController::LastAgentResult.
/// The window that shows it credits its reward; a result that is not worth showing is credited here.
class GetAgentResultsTask : public ProfileTask<std::optional<Data::AgentResult>> {
public:
    /// With fewer, the agent has not learned enough to play.
    static constexpr std::int32_t MinRatedMatches = 9;

    using ProfileTask::ProfileTask;

private:
    engine::Routine Perform() override;
};
