#include "ui/screens/main/MainScreen.h"

#include <algorithm>

#include "core/diagnostics/BackendLog.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/text/LocalizationManager.h"
#include "data/profile/PlayerData.h"
#include "devtools/windows/MainScreenDev.h"
#include "engine/base/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/events/EventSystem.h"
#include "match/character/model/Character.h"
#include "match/input/gamepad/GamepadControls.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "presentation/club/ClubBuilding.h"
#include "presentation/club/LeagueBoard.h"
#include "presentation/quality/GraphicsController.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationManager.h"
#include "tutorial/TutorialManager.h"
#include "ui/competition/clan/ClubWindow.h"
#include "ui/competition/coach/CoachWindow.h"
#include "ui/competition/league/LeagueWindow.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/navigation/GamepadHints.h"
#include "ui/framework/navigation/WindowFocus.h"
#include "ui/framework/views/UIController.h"
#include "ui/framework/windows/DetailsWindow.h"
#include "ui/framework/windows/MessageBox.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/notifications/RewardWindow.h"
#include "ui/menus/rewards/AgentResultsWindow.h"
#include "ui/menus/rewards/CompletedOffersWindow.h"
#include "ui/menus/rewards/DailyRewardWindow.h"
#include "ui/menus/roadmap/RoadmapWindow.h"
#include "ui/player/panels/CharacterPanels.h"
#include "ui/player/window/PlayerWindow.h"
#include "ui/screens/main/MainMenuToggle.h"
#include "ui/screens/start/LoadingScreen.h"

namespace Screens {
namespace {

constexpr struct {
    GamepadAction Key;
    WindowType Window;
} Shortcuts[] = {
    {GamepadControls::LeagueWindow, WindowType::league},         {GamepadControls::PlayerWindow, WindowType::player},
    {GamepadControls::CoachWindow, WindowType::coach},           {GamepadControls::ClubWindow, WindowType::club},
    {GamepadControls::QuickMatchWindow, WindowType::QuickMatch},
};

constexpr std::int64_t DailyRewardReminderDelay = 100'800'000;  // 28 hours
constexpr std::string_view RoadmapWindowName = UI::Roadmap::RoadmapWindow::WindowName;
constexpr std::string_view GameplayVideoWindowName = "TutorialGameplayVideoWindow";

bool IsMenuWindowOpen() {
    return MainMenuToggle::ActiveWindow && MainMenuToggle::ActiveWindow->IsOpened();
}

/// Hides the menu's entries that a docked window would cover in part, and lets the bar end before them.
void ShowEntriesBeside(const UIWindow* window, engine::RectTransform& row,
                       const std::vector<MainMenuToggle*>& entries) {
    const engine::RectTransform* panel = window ? window->WindowRect() : nullptr;
    std::optional<float> shownWidth, width;
    for (const MainMenuToggle* entry : entries) {
        const engine::Rect place = entry->Toggle().Rectangle().ScreenRect();
        const bool isCut = panel && panel->ScreenRect().Overlaps(place);
        auto& group = entry->Object().GetOrAdd<engine::CanvasGroup>();
        group.Opacity = isCut ? 0 : 1;
        group.TakesPointer = !isCut;
        if (entry->Toggle().Rectangle().Parent() != &row) continue;
        if (isCut) width = shownWidth;
        if (!isCut) shownWidth = entry->Toggle().Rectangle().BoundsIn(row).Max().x - row.LocalRect().X;
    }
    if (row.Wish(engine::Axis::X).Size != width) row.SetWidth(width);
}

const engine::LayoutClass<MainScreen> mainScreenClass{"MainScreen"};
const engine::StaticReset hotkeyFilter{[] { MainScreen::UseOpenWindowFilterForGamepadHotkeys = true; }};

}  // namespace

MainScreen& MainScreen::Show() {
    Grid::UI->HideDevUI();
    auto* screen = dynamic_cast<MainScreen*>(UIManager::ShowScreen(ScreenId));
    AutobugAssertation::IsNotNull(screen, "Cannot show MainScreen");
    return *screen;
}

MainScreen* MainScreen::Current() {
    return dynamic_cast<MainScreen*>(CurrentScreen());
}

MainMenuToggle* MainScreen::FindMenuToggle(WindowType windowType) const {
    const auto found = std::ranges::find(_mainMenuToggles, windowType, &MainMenuToggle::WindowType);
    return found == _mainMenuToggles.end() ? nullptr : *found;
}

void MainScreen::OnCreate() {
    for (MainMenuToggle* toggle : Object().GetAllInChildren<MainMenuToggle>(/*includeInactive*/ true)) {
        toggle->Initialize();
        if (toggle->Object().IsActive()) _mainMenuToggles.push_back(toggle);
    }
    WhileAlive += _menuButton->Clicked_E.Connect([] { MainMenuButtonClicked.Raise(); });
    WhileAlive += _optionsButton->ValueChanged_E.Connect([] { OptionsButtonClicked.Raise(); });
}

void MainScreen::OnEnable() {
    WhileEnabled += LeagueBoard::LeagueBoardClicked.Connect([] {
        if (!Grid::SEC->CurrentMatch) MainMenuToggle::AfterActiveWindow(UI::League::LeagueWindow::Show);
    });
    WhileEnabled += ClubBuilding::ClubClicked.Connect([] {
        if (!Grid::SEC->CurrentMatch) MainMenuToggle::AfterActiveWindow(UI::Club::ClubWindow::Show);
    });
    WhileEnabled += BaseCharacter::CharacterClicked.Connect([](const BaseCharacter::CharacterClickEventArgs& click) {
        if (Grid::SEC->CurrentMatch) return;

        MainMenuToggle::AfterActiveWindow([isPlayer = click.Character->CharacterType == CharacterTypes::Player] {
            isPlayer ? void(UI::Player::PlayerWindow::Show()) : void(UI::Coach::CoachWindow::Show());
        });
    });
    WhileEnabled += UIWindow::WindowOpened.Connect(this, &MainScreen::OnWindowOpened);
    WhileEnabled += UIWindow::WindowClosed.Connect(this, &MainScreen::OnWindowClosed);

    HideMenuNow();
    UIManager::AddInputProcessor(*this, InputLayer::Screens);
    if (!LoadingScreen::IsOpened()) NotificationManager::ShowNotifications();
    _selection = nullptr;
}

void MainScreen::OnDisable() {
    CharacterPanels::SetGamepadHotkeyIconState(CharacterPanels::None);
    UIScreen::OnDisable();
}

void MainScreen::OnFrame() {
    UI::ShowGamepadKey(_menuKey.Get(), GamepadKey::Start);
    ShowEntriesBeside(IsMenuWindowOpen() ? MainMenuToggle::ActiveWindow.Get() : nullptr,
                      *_mainMenu->Get<engine::RectTransform>(), _mainMenuToggles);

    const SessionController& session = *Grid::SEC;
    if (LoadingScreen::IsOpened() || !session.IsGameLoaded()) return;

    const bool showsKeys = JoystickInputController::IsGamepadActive() && !session.CurrentMatch &&
                           !UIManager::IsAnyWindowOpened() && TutorialManager::IsTutorialComplete;
    CharacterPanels::SetGamepadHotkeyIconState(showsKeys ? CharacterPanels::All : CharacterPanels::None);
    if (session.CurrentMatch || UI::FullScreenBlocker::IsActive()) return;

    // During a lesson only its own target can be clicked, so nobody could close a window that opens over it.
    if (TutorialManager::isOpenedStepsExist()) return;

    const bool isFirstRunOver = TutorialManager::IsTutorialComplete;
    if (isFirstRunOver && UI::OfferWall::CompletedOffersWindow::IsDue() && HasRoomForCompletedOffers())
        UI::OfferWall::CompletedOffersWindow::Show();
    if (!UIManager::IsAnyWindowOpened()) ShowWhatWaits();
}

bool MainScreen::HasRoomForCompletedOffers() const {
    if (UIManager::IsWindowOpened("CompletedOffersWindow")) return false;

    const WindowType last = UIManager::GetLastOpenWindowType();
    return last == WindowType::None || FindMenuToggle(last) || UIManager::IsWindowOpened(RoadmapWindowName);
}

void MainScreen::ShowWhatWaits() {
    PlayerController& player = *Grid::PLC;
    if (player.LastRewardData) {
        TutorialManager::HintStepToOpen.reset();
        UI::Notifications::RewardWindow::Show(*std::exchange(player.LastRewardData, std::nullopt));
    } else if (player.IsAgentResultAvailable()) {
        TutorialManager::HintStepToOpen.reset();
        UI::AgentResultsWindow::Show(*std::exchange(player.LastAgentResult, std::nullopt));
    } else if (TutorialManager::IsTutorialComplete &&
               std::exchange(Grid::GraphicsController->IsDisplayLowBatteryNotification, false)) {
        UI::MessageBox::Show(LocalizationManager::Text("window.performance.weakdevicetitle"),
                             LocalizationManager::Text("window.perfomance.battery"));
    } else if (player.IsDailyRewardAwailable()) {
        PlayerController::AddDailyRewardLocalNotification(DailyRewardReminderDelay);
        UI::DailyReward::DailyRewardWindow::Show();
    }
}

// The menu

void MainScreen::ShowMenu(bool permanent) {
    BackendLog::Send(LogEvent::mainMenu, "show",
                     engine::Format("<cur>{0}</cur><per>{1}</per>", IsMenuOpened(), permanent));
    _mainMenuBadge->SetActive(false);
    if (IsMenuOpened()) return;

    engine::EventSystem::Current().ForgetPressedControl();  // it closes the menu now
    _mainMenu->SetActive(true);
    _isMainMenuPermanent = permanent;
    ShowMenuExtras(true);
}

void MainScreen::HideMenu() {
    MainMenuToggle::AfterActiveWindow([this] { HideMenuNow(); });
}

void MainScreen::HideMenuNow() {
    BackendLog::Send(LogEvent::mainMenu, "hide", engine::Format("<cur>{0}</cur>", IsMenuOpened()));
    _mainMenuBadge->SetActive(true);
    _mainMenu->SetActive(false);
    _isMainMenuPermanent = false;
    MainMenuToggle::ActiveWindow = nullptr;

    const engine::Ref<UI::DetailsWindow> details = UI::DetailsWindow::CurrentWindow;
    if (details && details->IsOpened()) details->Close();
    ShowMenuExtras(false);
}

void MainScreen::ShowMenuExtras(bool areShown) const {
    _budgetHost->SetActive(areShown);
    _roadmapButton->SetActive(areShown);
    if (!areShown && UIManager::IsInitialized()) UIManager::CloseWindow(RoadmapWindowName);
}

void MainScreen::OnRoadmapButtonClicked() {
    if (UIManager::CloseWindow(RoadmapWindowName)) return;

    _isMainMenuPermanent = true;
    UI::Roadmap::RoadmapWindow::Show();
}

void MainScreen::OnMainMenuButtonClicked() {
    if (IsMenuOpened()) {
        HideMenu();
    } else {
        ShowMenu(/*permanent*/ true);
    }
}

void MainScreen::OnMainMenuButtonHeld() {
    if (Grid::PLC->IsDeveloper()) MainScreenDev::Show();
}

void MainScreen::OnWindowOpened(const UI::WindowEventArgs& opened) {
    if (opened.Window.Name() == GameplayVideoWindowName) HideMenu();

    MainMenuToggle* toggle = FindMenuToggle(opened.Window.Type);
    if (!toggle) return;

    _selection = toggle;
    ShowMenu(/*permanent*/ false);
    ShowMenuExtras(false);
}

void MainScreen::OnWindowClosed(const UI::WindowEventArgs& closed) {
    if (MainMenuToggle::ActiveWindow != &closed.Window) return;

    if (_isMainMenuPermanent) {
        ShowMenuExtras(true);
    } else {
        HideMenuNow();
    }
}

void MainScreen::OnBackButtonPressed(UI::BackButtonEventArgs& args) {
    if (!IsMenuWindowOpen()) return;

    HideMenu();
    args.IsHandled = true;
}

// Gamepad and keyboard

bool MainScreen::ProcessInput() {
    if (BeginsWithKeys()) return true;

    const bool isLeft = JoystickInputController::IsKeyDown(GamepadKey::LeftTrigger);
    if (isLeft || JoystickInputController::IsKeyDown(GamepadKey::RightTrigger)) {
        if (IsMenuOpened()) {
            ClickNeighbour(isLeft ? -1 : 1);
        } else if (!UIManager::IsAnyWindowOpened()) {
            OnMainMenuButtonClicked();
        }
    }

    for (const auto& shortcut : Shortcuts) {
        if (!JoystickInputController::IsKeyDown(shortcut.Key)) continue;

        OnShortcut(shortcut.Window);
        break;
    }
    return false;
}

/// Opens the menu, or selects an entry of it, from where the arrow keys go on.
bool MainScreen::BeginsWithKeys() {
    engine::EventSystem& events = engine::EventSystem::Current();
    const bool hasBegun = events.Selected() && IsMenuOpened();
    if (hasBegun || UIManager::DoesAnyWindowTakeFocus() || !UI::WindowFocus::IsNavigationKeyDown()) return false;
    if (!events.MaySubmit(Object())) return false;

    events.SetLedByKeys(true);
    if (!IsMenuOpened()) {
        MainMenuButtonClicked.Raise();
        ShowMenu(/*permanent*/ true);
    }
    (_selection ? _selection : _mainMenuToggles.front())->Toggle().Select();
    return true;
}

/// Steps to the next entry of the menu; to the first one if none was chosen before.
void MainScreen::ClickNeighbour(int step) {
    const auto selected = std::ranges::find(_mainMenuToggles, _selection);
    const std::ptrdiff_t next = _selection ? selected - _mainMenuToggles.begin() + step : 0;
    if (next >= 0 && next < std::ssize(_mainMenuToggles)) Click(*_mainMenuToggles[next]);
}

void MainScreen::OnShortcut(WindowType windowType) {
    MainMenuToggle* toggle = FindMenuToggle(windowType);
    const bool isCovered = UseOpenWindowFilterForGamepadHotkeys && UIManager::IsAnyWindowOpened();
    if (!toggle || isCovered || Grid::SEC->CurrentMatch) return;
    if (!engine::EventSystem::Current().MaySubmit(toggle->Object())) return;

    if (!IsMenuOpened()) ShowMenu(/*permanent*/ true);
    Click(*toggle);
}

void MainScreen::Click(MainMenuToggle& toggle) {
    _selection = &toggle;
    engine::EventSystem::Current().SimulateClick(toggle.Object());
}

}  // namespace Screens
