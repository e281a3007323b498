#pragma once

#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "ui/framework/windows/UIWindow.h"

/// The first view, over the loading screen: asks who plays, after a log-out or when no account is stored. A login that
/// the server does not know yet creates an account.
class CreateAccountViewUI : public UIWindow {
public:
    /// The shortest login and password, in characters.
    static constexpr std::size_t ShortestEntry = 3;

    static CreateAccountViewUI& Show();

    void OnPlayClicked();
    void OnAutoLoginClicked();
    void OnSteamAuthClicked();

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_serverList", &CreateAccountViewUI::_serverList);
        v("_loginField", &CreateAccountViewUI::_loginField);
        v("_passwordField", &CreateAccountViewUI::_passwordField);
        v("_playButton", &CreateAccountViewUI::_playButton);
        v("_steamButton", &CreateAccountViewUI::_steamButton);
        v("OnEntryChanged", &CreateAccountViewUI::OnEntryChanged);
        v("OnPlayClicked", &CreateAccountViewUI::OnPlayClicked);
        v("OnAutoLoginClicked", &CreateAccountViewUI::OnAutoLoginClicked);
        v("OnSteamAuthClicked", &CreateAccountViewUI::OnSteamAuthClicked);
    }

protected:
    void OnOpened() override;
    void OnClosed() override;

private:
    void OnEntryChanged() { _playButton->SetInteractable(AreEntriesLongEnough()); }
    bool AreEntriesLongEnough() const;
    std::int32_t SelectedServer() const;

    engine::Ref<engine::Dropdown> _serverList;
    engine::Ref<engine::InputField> _loginField, _passwordField;
    engine::Ref<engine::Button> _playButton, _steamButton;
};
