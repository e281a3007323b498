#pragma once

#include "backend/messages/ClanMessages.h"
#include "competition/clan/ClanTask.h"

// Tasks for things that only a club's leader may do. The screens check that, and the server checks it again.
namespace Player {

class SetClanSettingsTask : public ClanTask<> {
public:
    SetClanSettingsTask(PlayerController& controller, std::shared_ptr<Data::ClanInfo> clan,
                        Networking::Messages::SetClanSettingsRequest settings)
        : ClanTask(controller), _clan(std::move(clan)), _settings(std::move(settings)) {}

    bool CanRestart() const override { return true; }
    void Restart() override;

private:
    engine::Routine Perform() override;

    const std::shared_ptr<Data::ClanInfo> _clan;
    const Networking::Messages::SetClanSettingsRequest _settings;
};

class KickPlayerTask : public ClanTask<> {
public:
    KickPlayerTask(PlayerController& controller, std::shared_ptr<Data::ClanInfo> clan, std::string playerId)
        : ClanTask(controller), _clan(std::move(clan)), _playerId(std::move(playerId)) {}

private:
    engine::Routine Perform() override;

    const std::shared_ptr<Data::ClanInfo> _clan;
    const std::string _playerId;
};

class DeleteClanTask : public ClanTask<> {
public:
    using ClanTask::ClanTask;

private:
    engine::Routine Perform() override;
};

}  // namespace Player
