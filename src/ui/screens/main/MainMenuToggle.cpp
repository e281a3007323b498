#include "ui/screens/main/MainMenuToggle.h"

#include "core/session/Grid.h"
#include "engine/base/Format.h"
#include "services/facebook/IFacebookService.h"
#include "ui/competition/clan/ClubWindow.h"
#include "ui/competition/coach/CoachWindow.h"
#include "ui/competition/friends/FriendsWindow.h"
#include "ui/competition/league/LeagueWindow.h"
#include "ui/menus/help/HelpWindow.h"
#include "ui/menus/options/OptionsWindow.h"
#include "ui/menus/shop/ShopWindow.h"
#include "ui/player/window/PlayerWindow.h"
#include "ui/screens/main/QuickMatchWindow.h"

namespace {

constexpr float OpenToggleDrop = 8;  // how far the toggle of the open window is moved down, in canvas units

}  // namespace

const engine::LayoutClass<MainMenuToggle> mainMenuToggleClass{"MainMenuToggle"};

bool MainMenuToggle::AfterActiveWindow(std::function<void()> open) {
    if (ActiveWindow && ActiveWindow->IsOpened()) return ActiveWindow->Close([open](UIWindow&) { open(); });

    open();
    return true;
}

void MainMenuToggle::Initialize() {
    if (std::exchange(_isInitialized, true)) return;

    if (_windowType == ::WindowType::friends) Object().SetActive(Grid::Facebook().IsSupportedPlatform());
    WhileAlive += Toggle().ValueChanged_E.Connect(this, &MainMenuToggle::OnToggled);
    WhileAlive += UIWindow::WindowOpened.Connect(this, &MainMenuToggle::OnWindowShown);
    WhileAlive += UIWindow::WindowClosed.Connect(this, &MainMenuToggle::OnWindowClosed);
}

void MainMenuToggle::OnToggled(bool isOn) {
    if (isOn && !_window) {
        AfterActiveWindow([this] { OpenAssociatedWindow(); });
    } else if (!isOn && _window) {
        _window->Close();
    }
    FollowWindow();  // a window may have refused to close
}

void MainMenuToggle::OpenAssociatedWindow() {
    switch (_windowType) {
        case ::WindowType::league: UI::League::LeagueWindow::Show(); break;
        case ::WindowType::player: UI::Player::PlayerWindow::Show(); break;
        case ::WindowType::coach: UI::Coach::CoachWindow::Show(); break;
        case ::WindowType::club: UI::Club::ClubWindow::Show(); break;
        case ::WindowType::friends: UI::Friends::FriendsWindow::Show(); break;
        case ::WindowType::QuickMatch: UI::QuickMatch::QuickMatchWindow::Show(); break;
        case ::WindowType::Help: UI::Help::HelpWindow::Show(); break;
        case ::WindowType::Shop: UI::Shop::ShopWindow::Show(); break;
        case ::WindowType::Options: UI::Options::OptionsWindow::Show(); break;
        default:
            throw engine::Exception(
                engine::Format("MainMenuToggle doesn't support this type of window: {0}", _windowType));
    }
}

void MainMenuToggle::OnWindowShown(const UI::WindowEventArgs& shown) {
    if (shown.Window.Type != _windowType) return;

    ActiveWindow = _window = &shown.Window;
    FollowWindow();
}

void MainMenuToggle::OnWindowClosed(const UI::WindowEventArgs& closed) {
    if (_window != &closed.Window) return;

    _window = nullptr;
    FollowWindow();
}

void MainMenuToggle::FollowWindow() const {
    Toggle().Set(static_cast<bool>(_window), /*notify*/ false);

    const bool staysInPlace = _windowType == ::WindowType::Options || _windowType == ::WindowType::QuickMatch;
    Toggle().Rectangle().Shift.y = _window && !staysInPlace ? -OpenToggleDrop : 0;
}
