#include "competition/players/GetAgentResultsTask.h"

#include "backend/messages/CompetitionMessages.h"

engine::Routine GetAgentResultsTask::Perform() {
    _controller.LastAgentResult.reset();
    if (Profile().Statistics.RatedMatchesPlayed() < MinRatedMatches) {
        SetCompleted();
        co_return;
    }

    const auto request = Send(Networking::Messages::GetAgentResultsRequest{});
    co_await request;
    if (FailedWith(*request)) co_return;

    Data::AgentResult result = request->Response().Data.value_or(Data::AgentResult{});
    result.Wins =
        static_cast<std::int32_t>(std::ranges::count_if(result.Replays, &Data::MatchHighlightInfo::IsVictory));
    std::erase_if(result.Replays, std::not_fn(&Data::MatchHighlightInfo::IsRecordAvailable));
    _controller.LastAgentResult = result;

    // Added at once, as the server has done, because the wallet in every later reply contains it.
    if (!result.Reward.IsEmpty()) _controller.AcceptReward(result.Reward, "Agent");
    SetCompleted(std::move(result));
}
