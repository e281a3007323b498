#include "services/facebook/DummyFacebookService.h"

#include "backend/tasks/ManualTask.h"
#include "data/catalogue/GameConfig.h"
#include "engine/ui/draw/UiSprite.h"
#include "ui/menus/services/Links.h"

namespace Facebook {
namespace {

template <class T = void> Networking::NetworkTaskPtr<T> NotSupported() {
    return Networking::FailedTask<T>(Networking::ErrorCode::FBPlatformNotSupported,
                                     "Facebook is not supported on this platform");
}

}  // namespace

Networking::NetworkTaskPtr<std::shared_ptr<PlayerData>> DummyFacebookService::LinkAccountAsync() {
    return NotSupported<std::shared_ptr<PlayerData>>();
}

Networking::NetworkTaskPtr<> DummyFacebookService::UnlinkAsync() {
    return NotSupported();
}

Networking::NetworkTaskPtr<> DummyFacebookService::SwitchAccountAsync() {
    return NotSupported();
}

Networking::NetworkTaskPtr<engine::UiSprite> DummyFacebookService::LoadPortrait(std::string) {
    return NotSupported<engine::UiSprite>();
}

Networking::NetworkTaskPtr<> DummyFacebookService::ShareUserInfoAsync() {
    return NotSupported();
}

Networking::NetworkTaskPtr<> DummyFacebookService::InviteFriends() {
    return NotSupported();
}

void DummyFacebookService::OpenPage() {
    UI::Links::Open(GameConfig::FacebookHttpUrl());
}

}  // namespace Facebook
