#pragma once

#include "backend/tasks/AbstractNetworkTask.h"
#include "engine/ui/draw/UiSprite.h"
#include "services/facebook/FacebookMobileService.h"

// The base of tasks that need several steps with the social network and our server. If a step fails, the task ends, but
// what earlier steps have changed stays.
namespace Facebook::OfficialSDK {

template <class T = void> class FacebookTask : public Networking::AbstractNetworkTask<T> {
public:
    explicit FacebookTask(FacebookMobileService& controller) : _controller(controller) {}

protected:
    virtual engine::Routine Perform() = 0;

    /// If the network has refused, fails the task with its error. Returns whether it has refused.
    bool WasRefused(const NetworkAnswer& answer);

    FacebookMobileService& _controller;

private:
    void Start() override { this->Run(Perform()); }
};

/// Links the player's account. The result is the player's profile. If another player already has the link, it contains
/// only that player's name.
class FBLinkTask : public FacebookTask<std::shared_ptr<PlayerData>> {
public:
    using FacebookTask::FacebookTask;

private:
    engine::Routine Perform() override;
    engine::Routine LogIn();
    engine::Routine FindOwner();
    engine::Routine CompleteLink(std::string userId);
};

/// The profile still has its FacebookId until the next login.
class FBUnlinkTask : public FacebookTask<> {
public:
    using FacebookTask::FacebookTask;

private:
    engine::Routine Perform() override;
};

class FBSwitchAccount : public FacebookTask<> {
public:
    using FacebookTask::FacebookTask;

private:
    engine::Routine Perform() override;
    /// If the call has failed, ends the task and the session with the network. Returns whether it has.
    bool GaveUpAfter(const engine::Task<>& call);
};

class FBShareUserInfoTask : public FacebookTask<> {
public:
    using FacebookTask::FacebookTask;

private:
    engine::Routine Perform() override;
};

/// Also ends when the player returns to the game, because some dialogs never answer.
class FBInviteFriendsMobileTask : public FacebookTask<> {
public:
    using FacebookTask::FacebookTask;

private:
    engine::Routine Perform() override;
};

class FBLoadPortraitTask : public FacebookTask<engine::UiSprite> {
public:
    FBLoadPortraitTask(std::string userId, FacebookMobileService& controller)
        : FacebookTask(controller), _userId(std::move(userId)) {}

private:
    engine::Routine Perform() override;
    /// Downloads the picture, for a network that answers only with its address.
    engine::Routine Download(std::string url);

    const std::string _userId;
};

}  // namespace Facebook::OfficialSDK
