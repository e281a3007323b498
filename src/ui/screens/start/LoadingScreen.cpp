#include "ui/screens/start/LoadingScreen.h"

#include "core/diagnostics/Log.h"
#include "data/catalogue/GameConfig.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Prefs.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/notifications/NotificationManager.h"
#include "ui/framework/settings/UISettings.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/screens/start/LoadingTips.h"

namespace {

constexpr std::string_view LastTipKey = "settings.ui.lasttip";

const engine::LayoutClass<LoadingScreen> loadingScreenClass{"LoadingScreen"};

}  // namespace

void LoadingScreen::Show(bool showTip) {
    if (!Instance) {
        Instance =
            &engine::Template::Load("Start/LoadingScreen").Instantiate<LoadingScreen>(nullptr, /*isActive*/ false);
        engine::Scenes::KeepAcrossLoads(Instance->Object());
    }
    Log::Write("[UI] Show loading screen.");
    Instance->Object().SetActive(true);
    Instance->Initialize((showTip || Instance->_isTipShown) && UI::UISettings::IsLoadingTipEnabled());
}

void LoadingScreen::Hide() {
    Log::Write("[UI] Hide loading screen.");
    if (!Instance) return;

    Instance->_isTipShown = false;
    Instance->Object().SetActive(false);
    NotificationManager::TryShowNotificationsIfMainScreen();
}

void LoadingScreen::SetDestination(const Data::LocationInfo& location) {
    if (!Instance || location.WideIcon.empty()) return;

    Instance->_picture->SetSprite(engine::UiSprite::Named("ui/locations/" + location.WideIcon));
}

void LoadingScreen::StartAnimation() {
    if (Instance) Instance->_animation->SetActive(true);
}

void LoadingScreen::StopAnimation() {
    if (Instance) Instance->_animation->SetActive(false);
}

void LoadingScreen::OnEnable() {
    UIManager::AddInputProcessor(*this, InputLayer::LoadingScreen);
    WhileEnabled += engine::Input::GamepadAttached_E.Connect(this, &LoadingScreen::UpdateTipText);
    WhileEnabled += engine::Input::GamepadDetached_E.Connect(this, &LoadingScreen::UpdateTipText);
}

void LoadingScreen::Initialize(bool showTip) {
    _tipPanel->SetActive(showTip);
    if (std::exchange(_isTipShown, showTip) == showTip || !showTip) return;

    const int lastTip = std::max(engine::Prefs::GetInt(LastTipKey, -1), -1);
    _currentTipId = static_cast<int>((std::int64_t{lastTip} + 1) % std::ssize(LoadingTips::Current()));
    UpdateTipText();
    engine::Prefs::SetInt(LastTipKey, _currentTipId);
    engine::Prefs::Save();
}

void LoadingScreen::UpdateTipText() const {
    const auto tips = LoadingTips::Current();
    if (_currentTipId >= 0 && _currentTipId < std::ssize(tips)) _tipLabel->Set(tips[_currentTipId].LocalizedText());
}
