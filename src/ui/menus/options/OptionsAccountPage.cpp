#include "ui/menus/options/OptionsAccountPage.h"

#include "backend/account/BackendManager.h"
#include "core/runtime/CoroutineRunner.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/StoredProfile.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "engine/base/Log.h"
#include "engine/platform/App.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "services/ads/AdsManager.h"
#include "services/ads/IAdsService.h"
#include "services/facebook/IFacebookService.h"
#include "services/social/ISocialService.h"
#include "ui/framework/blocking/GuardedAction.h"
#include "ui/framework/navigation/UIUtility.h"
#include "ui/framework/settings/UISettings.h"
#include "ui/framework/windows/MessageBox.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/services/Links.h"
#include "ui/menus/social/AccountLinkWindow.h"

namespace UI::Options {
namespace {

const engine::LayoutClass<OptionsAccountPage> optionsAccountPageClass{"OptionsAccountPage"};

bool AreDeveloperRowsShown() {
    const bool isForTests = UISettings::IsDevModeEnabled || Grid::PLC->IsDeveloper() ||
                            BackendManager::CurrentServerId != BackendManager::ProdServerId ||
                            Grid::PLC->IsSpecialBotAccount();
    return isForTests && UISettings::IsHiddenFeaturesEnabled();
}

}  // namespace

void OptionsAccountPage::OnShow() {
    if (!Grid::PLC || !Grid::PLC->PlayerData) return;

    UpdateLabels();
    UpdateButtons();
}

void OptionsAccountPage::UpdateLabels() const {
    const PlayerData& profile = *Grid::PLC->PlayerData;
    _nameLabel->Set(LocalizationManager::Format("options.account.nameformat", engine::Text::Foreign(profile.Name)));
    _versionLabel->Set(LocalizationManager::Format("options.account.versionformat", engine::App::BuildId()) +
                       engine::Format("    [{0}]", BackendManager::GetServerCode()));

    _developerRow->SetActive(AreDeveloperRowsShown());
    if (!_developerRow->IsActive()) return;
    _loginLabel->Set(LocalizationManager::Format("options.account.loginformat",
                                                 engine::Text::Foreign(Session::StoredProfile::CachedLogin())));
    _userIdLabel->Set(LocalizationManager::Format("options.account.parseidformat", profile.ID));
}

void OptionsAccountPage::UpdateButtons() const {
    const bool isLinked = Grid::Facebook().IsLoggedIn() && Grid::Facebook().IsLinked();
    const bool isSupported = Grid::Facebook().IsSupportedPlatform();
    _linkButton->Object().SetActive(!isLinked && isSupported);
    _linkButton->SetInteractable(!isLinked);
    _unlinkButton->Object().SetActive(isLinked && isSupported);
    _unlinkButton->SetInteractable(isLinked);

    _gdprAdsConsentToggle->Object().SetActive(Grid::Ads().IsRewardedVideoSupported() && AdsManager::IsConsentRequired);
    _gdprAdsConsentToggle->Set(Grid::PLC->Hints().GdprAdsConsent == true, /*notify*/ false);

    using enum SetupNavigationOptions;
    UIUtility::SetupVerticalNavigation(
        Loop | SelectFirstByDefault,
        {_linkButton.Get(), _unlinkButton.Get(), _playGamesButton.Get(), _privacyPolicyButton.Get(),
         _websiteButton.Get(), _gdprAdsConsentToggle.Get(), _developerRow->IsActive() ? _logoutButton.Get() : nullptr,
         _developerRow->IsActive() ? _resetButton.Get() : nullptr});
}

engine::Routine OptionsAccountPage::Link() {
    _linkButton->SetInteractable(false);
    GuardedAction guard("Link account (OptionsWindow)");
    const auto linking = Grid::Facebook().LinkAccountAsync();
    co_await guard.Await(linking, GuardedAction::Errors::LeaveToCaller);
    guard.Release();

    if (linking->ErrorCode() == Networking::ErrorCode::AccountAlreadyLinked) {
        AccountLinkWindow::Show("facebook", linking->Result()->Name, Grid::PLC->PlayerData->Name, /*fake*/ false);
    } else if (linking->HasSucceeded() || linking->IsCanceled()) {
        UpdateButtons();
    } else {
        UIManager::ShowErrorMessage(linking->ErrorCode(), linking->ErrorMessage());
    }
}

void OptionsAccountPage::OnUnlinkClicked() {
    MessageBox::Show(
        LocalizationManager::Text("fbunlink.title"), LocalizationManager::Text("fbunlink.text"),
        [this] {
            if (IsActiveAndEnabled()) Start(Unlink());
        },
        {}, /*closeOtherWindows*/ false);
}

engine::Routine OptionsAccountPage::Unlink() {
    _unlinkButton->SetInteractable(false);
    const auto unlinking = Grid::Facebook().UnlinkAsync();
    co_await unlinking;

    if (unlinking->HasSucceeded() || unlinking->IsCanceled()) {
        UpdateButtons();
    } else {
        UIManager::ShowErrorMessage(unlinking->ErrorCode(), unlinking->ErrorMessage());
    }
}

void OptionsAccountPage::OnAchievementsClicked() {
    if (Grid::Social().IsAuthenticated()) {
        Grid::Social().ShowAchievements();
        return;
    }
    Grid::Social().AuthenticateAsync().ThenOnMain([](const engine::Task<std::string>& signIn) {
        if (signIn.HasSucceeded() && signIn.Result().empty()) {
            Grid::Social().ShowAchievements();
        } else if (signIn.HasSucceeded()) {
            engine::Log::Warning(signIn.Result());
        }
    });
}

/// The routine is not started on this page, because it must go on when the page closes.
void OptionsAccountPage::OnGdprAdsConsentToggled(bool value) {
    Utilities::CoroutineRunner::StartCoroutine(SetConsent(value));
}

engine::Routine OptionsAccountPage::SetConsent(bool value) {
    const FullScreenBlocker blocker("Set GDPR consent");
    Data::HintsData& hints = Grid::PLC->Hints();
    if (hints.GdprAdsConsent == value) co_return;

    hints.GdprAdsConsent = value;
    hints.IsDirty = true;
    const auto saving = Grid::PLC->SaveHintsData();
    if (saving) co_await saving;
}

void OptionsAccountPage::OnPrivacyPolicyClicked() {
    Links::Open(GameConfig::PrivacyPolicyUrl());
}

void OptionsAccountPage::OnUrlClicked() {
    Links::Open(GameConfig::WebsiteUrl());
}

void OptionsAccountPage::OnLogoutClicked() {
    Grid::SEC->Logout();
}

void OptionsAccountPage::OnResetClicked() {
    MessageBox::Show(
        LocalizationManager::Text("resetaccount.title"), LocalizationManager::Text("resetaccount.text"),
        [] { Grid::SEC->ResetAccount(); }, {}, /*closeOtherWindows*/ true);
}

void OptionsAccountPage::OnNameHeld() {
    UISettings::IsDevModeEnabled = true;
    UpdateLabels();
    UpdateButtons();
}

}  // namespace UI::Options
