#pragma once

#include "backend/messages/GetUserDataResponse.h"
#include "backend/tasks/AbstractNetworkTask.h"

namespace Networking::Tasks {

/// Downloads the player's own profile after the log-in, and corrects it before anybody reads it.
class GetUserData : public AbstractNetworkTask<Messages::GetUserDataResponse> {
public:
    /// How long each of the two elite packs is offered after it was shown, in milliseconds.
    static constexpr std::int64_t ElitePackOfferDuration = 86'400'000;

private:
    void Start() override { Run(Fetch()); }
    engine::Routine Fetch();
    void Complete(Messages::GetUserDataResponse& response, std::int64_t serverTime);
};

}  // namespace Networking::Tasks
