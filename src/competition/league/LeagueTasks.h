#pragma once

#include "profile/tasks/ProfileTask.h"

class LeagueController;

/// Updates the controller's league, from memory if that is still valid, and tells the listeners how it went.
class GetLeagueInfoTask : public Networking::AbstractNetworkTask<> {
public:
    explicit GetLeagueInfoTask(LeagueController& controller) : _controller(controller) {}

private:
    void Start() override { Run(Fetch()); }
    engine::Routine Fetch();
    void AnnounceFailure();

    LeagueController& _controller;
};

/// Pays for starting the sprint league again, and uses the league that the server sends back.
class ResetLeagueTask : public ProfileTask<> {
public:
    using ProfileTask::ProfileTask;

private:
    engine::Routine Perform() override;
};
