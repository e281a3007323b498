/*
 * Stands in for the Facebook service where there is none, so that callers need no special case.
 * Queries answer that nobody is logged in or linked, and events are dropped. Requests return a
 * task that has failed, so code that waits for one takes its usual error path. Only OpenPage does
 * something.
 */
#pragma once

#include "backend/tasks/ManualTask.h"
#include "engine/ui/draw/UiSprite.h"
#include "services/facebook/IFacebookService.h"

namespace Facebook {

/// For a game that nobody looks at, such as the server's worker: there is no social network.
class DummyFacebookService : public IFacebookService {
public:
    bool IsSupportedPlatform() const override { return false; }
    bool IsLoggedIn() const override { return false; }
    bool IsLinked() const override { return false; }

    // None rather than an empty id, in keeping with IsLoggedIn.
    std::optional<std::string> CurrentUserId() const override { return std::nullopt; }
    std::string TokenString() const override { return ""; }
    engine::DateTime TokenExpirationTime() const override { return engine::DateTime(); }

    void Initialize() override {}
    void Logout() override {}
    void OnAppResume() override {}

    Networking::NetworkTaskPtr<std::shared_ptr<PlayerData>> LinkAccountAsync() override {
        return NotSupported<std::shared_ptr<PlayerData>>();
    }
    Networking::NetworkTaskPtr<> UnlinkAsync() override { return NotSupported(); }
    Networking::NetworkTaskPtr<> SwitchAccountAsync() override { return NotSupported(); }
    Networking::NetworkTaskPtr<engine::UiSprite> LoadPortrait(std::string) override {
        return NotSupported<engine::UiSprite>();
    }
    Networking::NetworkTaskPtr<> ShareUserInfoAsync() override { return NotSupported(); }
    Networking::NetworkTaskPtr<> InviteFriends() override { return NotSupported(); }
    void OpenPage() override;

    // FacebookUtility sends events without asking whether the platform is supported, so these must
    // accept them quietly.
    void LogAppEvent(std::string_view, std::optional<float>, const EventParameters&) override {}
    void LogPurchase(float, std::string_view, const EventParameters&) override {}

private:
    // T is the result the task would have had; the default suits tasks without one.
    template <class T = void> static Networking::NetworkTaskPtr<T> NotSupported() {
        return Networking::FailedTask<T>(Networking::ErrorCode::FBPlatformNotSupported,
                                         "Facebook is not supported on this platform");
    }
};

}  // namespace Facebook
