#include "core/session/Grid.h"
#include "profile/controller/PlayerController.h"
#include "ui/competition/friends/FriendsWindow.h"
#include "ui/competition/league/LeagueSamples.h"
#include "ui/framework/windows/WindowSample.h"

namespace UI::Friends::Samples {
namespace {

FriendsWindow& Show(std::string facebookId) {
    League::Samples::LogIn(League::Samples::Season());
    Grid::PLC->PlayerData->FacebookId = std::move(facebookId);
    return FriendsWindow::Show();
}

void ShowFriends() {
    std::vector<IngameFriendInfo> friends;
    for (const JsonPlayer& player : League::Samples::Season().Players) friends.push_back({player.UserData});
    friends.erase(friends.begin());

    const FriendsWindow& window = Show("vera");
    auto& list = *window.Object().FindBelow("_ingameFriendsList")->Get<ListView>();
    window.Object().FindBelow("_emptyNote")->SetActive(false);
    list.SetData(std::move(friends));
    list.SetSelectedIndex(1);
}

const WindowSample samples[] = {{"FriendsWindow", [] { Show(""); }}, {"FriendsWindow/friends", ShowFriends}};

}  // namespace
}  // namespace UI::Friends::Samples
