#pragma once

#include "backend/tasks/AbstractNetworkTask.h"
#include "engine/ui/draw/UiSprite.h"
#include "services/facebook/FacebookMobileService.h"

// What takes the social network and our server several steps. A step that fails ends its task, and what the steps
// before it have done stays.
namespace Facebook::OfficialSDK {

template <class T = void> class FacebookTask : public Networking::AbstractNetworkTask<T> {
public:
    explicit FacebookTask(FacebookMobileService& controller) : _controller(controller) {}

protected:
    virtual engine::Routine Perform() = 0;

    /// Takes over the network's refusal, and tells whether there was one.
    bool WasRefused(const NetworkAnswer& answer);

    FacebookMobileService& _controller;

private:
    void Start() override { this->Run(Perform()); }
};

/// Links the player's account. The result is the player's profile, or only the name of whoever has the link already.
class FBLinkTask : public FacebookTask<std::shared_ptr<PlayerData>> {
public:
    using FacebookTask::FacebookTask;

private:
    engine::Routine Perform() override;
    engine::Routine LogIn();
    engine::Routine FindOwner();
    engine::Routine CompleteLink(std::string userId);
};

/// The profile keeps its FacebookId until the next login.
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
    /// Ends the task and the session with the network unless the call has succeeded.
    bool GaveUpAfter(const engine::Task<>& call);
};

class FBShareUserInfoTask : public FacebookTask<> {
public:
    using FacebookTask::FacebookTask;

private:
    engine::Routine Perform() override;
};

/// Also ends when the player returns to the game from elsewhere, for not every dialog answers.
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
    /// For a network that answers with the picture's address.
    engine::Routine Download(std::string url);

    const std::string _userId;
};

}  // namespace Facebook::OfficialSDK
