#pragma once

#include "profile/tasks/ProfileTask.h"

class LeagueController;

/// Brings the controller's league up to date, from memory if that will do, and tells the listeners how it went.
class GetLeagueInfoTask : public Networking::AbstractNetworkTask<> {
public:
    explicit GetLeagueInfoTask(LeagueController& controller) : _controller(controller) {}

private:
    void Start() override { Run(Fetch()); }
    engine::Routine Fetch();
    void AnnounceFailure();

    LeagueController& _controller;
};

/// Pays for a fresh start of the sprint league, and installs the league that the server sends back.
class ResetLeagueTask : public ProfileTask<> {
public:
    using ProfileTask::ProfileTask;

private:
    engine::Routine Perform() override;
};
