#include "ui/screens/start/CreateAccountViewUI.h"

#include "backend/account/BackendManager.h"
#include "backend/parse/ParseClient.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/StoredProfile.h"
#include "engine/base/Utf8.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"
#include "ui/screens/start/LoadingScreen.h"

namespace {

const std::string SteamAuthType = "steam";

const engine::LayoutClass<CreateAccountViewUI> createAccountViewClass{"CreateAccountViewUI"};

const UI::WindowSample createAccountViewSample{"CreateAccountViewUI", [] {
                                                   LoadingScreen::Show(/*showTip*/ false);
                                                   CreateAccountViewUI::Show();
                                               }};

}  // namespace

CreateAccountViewUI& CreateAccountViewUI::Show() {
    return UIManager::Open<CreateAccountViewUI>("CreateAccountViewUI", /*closeOthers*/ true);
}

void CreateAccountViewUI::OnPlayClicked() {
    if (!AreEntriesLongEnough()) return;

    const std::string password = _passwordField->Get();
    Close();
    Grid::SEC->StartWithCredentials(SelectedServer(), engine::Utf8::ToLower(_loginField->Get()), password);
}

void CreateAccountViewUI::OnAutoLoginClicked() {
    Close();
    Grid::SEC->StartWithAutoLogin(SelectedServer());
}

void CreateAccountViewUI::OnSteamAuthClicked() {
    Close();
    Grid::SEC->StartWithAuthType(SelectedServer(), SteamAuthType);
}

void CreateAccountViewUI::OnOpened() {
    std::vector<engine::Dropdown::Option> servers;
    for (const ServerInfo& server : BackendManager::Servers()) servers.push_back({server.Name});
    _serverList->Object().SetActive(servers.size() > 1);
    _serverList->SetOptions(std::move(servers));
    _serverList->Set(Session::StoredProfile::DefaultServer);

    _steamButton->Object().SetActive(Networking::ParseClient::HasProvider(SteamAuthType));
    OnEntryChanged();
    LoadingScreen::StopAnimation();
}

void CreateAccountViewUI::OnClosed() {
    _passwordField->Set("");
    LoadingScreen::StartAnimation();
}

bool CreateAccountViewUI::AreEntriesLongEnough() const {
    const auto isLongEnough = [](const engine::InputField& field) {
        return engine::Utf8::Decode(field.Get()).size() >= ShortestEntry;
    };
    return isLongEnough(*_loginField) && isLongEnough(*_passwordField);
}

std::int32_t CreateAccountViewUI::SelectedServer() const {
    return BackendManager::Servers()[_serverList->Index()].ID;
}
