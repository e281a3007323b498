#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/tabs/TabPage.h"

namespace UI::Options {

/// The page on the account: who the player is, to which social account the career is linked, and what advertisements
/// may know. Developers can also log out and begin anew here: holding the name down shows them those rows.
class OptionsAccountPage : public TabPage {
public:
    void OnLinkClicked() { Start(Link()); }
    void OnUnlinkClicked();
    void OnAchievementsClicked();
    void OnGdprAdsConsentToggled(bool value);
    void OnPrivacyPolicyClicked();
    void OnUrlClicked();
    void OnLogoutClicked();
    void OnResetClicked();
    void OnNameHeld();

    template <class V> static void Fields(V& v) {
        TabPage::Fields(v);
        v("_nameLabel", &OptionsAccountPage::_nameLabel);
        v("_versionLabel", &OptionsAccountPage::_versionLabel);
        v("_userIdLabel", &OptionsAccountPage::_userIdLabel);
        v("_loginLabel", &OptionsAccountPage::_loginLabel);
        v("_linkButton", &OptionsAccountPage::_linkButton);
        v("_unlinkButton", &OptionsAccountPage::_unlinkButton);
        v("_playGamesButton", &OptionsAccountPage::_playGamesButton);
        v("_gdprAdsConsentToggle", &OptionsAccountPage::_gdprAdsConsentToggle);
        v("_privacyPolicyButton", &OptionsAccountPage::_privacyPolicyButton);
        v("_websiteButton", &OptionsAccountPage::_websiteButton);
        v("_logoutButton", &OptionsAccountPage::_logoutButton);
        v("_resetButton", &OptionsAccountPage::_resetButton);
        v("_developerRow", &OptionsAccountPage::_developerRow);
        v("OnLinkClicked", &OptionsAccountPage::OnLinkClicked);
        v("OnUnlinkClicked", &OptionsAccountPage::OnUnlinkClicked);
        v("OnAchievementsClicked", &OptionsAccountPage::OnAchievementsClicked);
        v("OnGdprAdsConsentToggled", &OptionsAccountPage::OnGdprAdsConsentToggled);
        v("OnPrivacyPolicyClicked", &OptionsAccountPage::OnPrivacyPolicyClicked);
        v("OnUrlClicked", &OptionsAccountPage::OnUrlClicked);
        v("OnLogoutClicked", &OptionsAccountPage::OnLogoutClicked);
        v("OnResetClicked", &OptionsAccountPage::OnResetClicked);
        v("OnNameHeld", &OptionsAccountPage::OnNameHeld);
    }

private:
    void OnShow() override;
    void UpdateLabels() const;
    void UpdateButtons() const;

    engine::Routine Link();
    engine::Routine Unlink();
    static engine::Routine SetConsent(bool value);

    engine::Ref<engine::Text> _nameLabel, _versionLabel, _userIdLabel, _loginLabel;
    engine::Ref<engine::Button> _linkButton, _unlinkButton, _playGamesButton, _privacyPolicyButton, _websiteButton,
        _logoutButton, _resetButton;
    engine::Ref<engine::Toggle> _gdprAdsConsentToggle;
    engine::Ref<engine::SceneObject> _developerRow;
};

}  // namespace UI::Options
