#pragma once

#include "backend/messages/ClanMessages.h"
#include "competition/clan/ClanTask.h"

// Tasks for joining and leaving clubs; PlayerController starts them. They do not check whether the player may: the
// screens do, and the server refuses the rest. What was paid before a failure stays paid.

class CreateClanTask : public ClanTask<std::shared_ptr<Data::ClanInfo>> {
public:
    CreateClanTask(PlayerController& controller, std::string_view name, std::string description,
                   std::int32_t minRating);

private:
    engine::Routine Perform() override;

    const Networking::Messages::CreateClanRequest _creation;
};

/// Buys the club's location first if necessary. It completes when the members who stand at its court are loaded.
class JoinClanTask : public ClanTask<Data::ClanMembershipRequest> {
public:
    JoinClanTask(PlayerController& controller, std::shared_ptr<Data::ClanInfo> clan)
        : ClanTask(controller), _clan(std::move(clan)) {}

private:
    engine::Routine Perform() override;
    engine::Routine BuyLocation();

    const std::shared_ptr<Data::ClanInfo> _clan;
};

class LeaveClanTask : public ClanTask<> {
public:
    using ClanTask::ClanTask;

private:
    engine::Routine Perform() override;
};

/// Buys one more place: as a sponsor of the player's own club, or in order to join a full one.
class PurchaeClanPlaceTask : public ClanTask<> {
public:
    PurchaeClanPlaceTask(PlayerController& controller, std::shared_ptr<Data::ClanInfo> clan, bool join)
        : ClanTask(controller), _clan(std::move(clan)), _join(join) {}

private:
    engine::Routine Perform() override;
    engine::Routine BuyLocation();
    void AddPlace(std::int64_t time);
    void BecomeSponsor();

    const std::shared_ptr<Data::ClanInfo> _clan;
    const bool _join;
};

/// Moves the player's home. Buys the location first if necessary.
class ChangeLocationTask : public ClanTask<> {
public:
    ChangeLocationTask(PlayerController& controller, const Data::LocationInfo& location)
        : ClanTask(controller), _location(location) {}

private:
    engine::Routine Perform() override;
    engine::Routine BuyLocation();

    const Data::LocationInfo& _location;  // from the catalogue
};
