#pragma once

#include "backend/messages/GetUserDataResponse.h"
#include "profile/tasks/ProfileTask.h"

/// Loads a player's profile, completes it, and stores it in the players' cache.
class UserDataTask : public ProfileTask<std::shared_ptr<Networking::Messages::GetUserDataResponse>> {
public:
    struct Query {
        std::string PlayerId;
        bool IsBrief = false;
        bool UseCache = true;
        Networking::RequestStrategy Strategy = Networking::RequestStrategy::Strict;
    };

    UserDataTask(PlayerController& controller, Query query) : ProfileTask(controller), _query(std::move(query)) {}

    bool Cancel() override;

private:
    using Reply = std::shared_ptr<Networking::Messages::GetUserDataResponse>;

    engine::Routine Perform() override;
    /// The reply if it is known without asking the server, or none.
    Reply Recall() const;

    const Query _query;
    Networking::RequestTaskPtr<> _request;
};
