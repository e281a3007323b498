#pragma once

#include "backend/messages/ClanMessages.h"
#include "profile/tasks/ProfileTask.h"

// The tasks with which ClanController looks for clubs.
namespace Player {

class GetRecommendedClansTask : public ProfileTask<std::vector<Data::ClanSummary>> {
public:
    using ProfileTask::ProfileTask;

private:
    engine::Routine Perform() override;
};

class FindClansTask : public ProfileTask<std::vector<Data::ClanSummary>> {
public:
    FindClansTask(PlayerController& controller, Networking::Messages::FindClansRequest search)
        : ProfileTask(controller), _search(std::move(search)) {}

private:
    engine::Routine Perform() override;

    const Networking::Messages::FindClansRequest _search;
};

class GetTopClansTask : public ProfileTask<std::vector<Data::ClanSummary>> {
public:
    using ProfileTask::ProfileTask;

private:
    engine::Routine Perform() override;
};

class GetClanInfoTask : public ProfileTask<std::shared_ptr<Data::ClanInfo>> {
public:
    GetClanInfoTask(PlayerController& controller, std::string clanId)
        : ProfileTask(controller), _clanId(std::move(clanId)) {}

private:
    engine::Routine Perform() override;

    const std::string _clanId;
};

}  // namespace Player
