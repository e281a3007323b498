#include "ui/framework/windows/UIManager.h"

#include <algorithm>

#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/Log.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/ProductInfo.h"
#include "engine/input/Input.h"
#include "engine/platform/App.h"
#include "engine/scene/Engine.h"
#include "engine/scene/Scene.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/files/Template.h"
#include "engine/ui/graphics/Text.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/input/gestures/Court.h"
#include "match/referee/MatchInfo.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/quality/FPSCounter.h"
#include "profile/notifications/NotificationManager.h"
#include "services/analytics/UIAnalyticsTracker.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/navigation/InputProcessors.h"
#include "ui/framework/tabs/TabPage.h"
#include "ui/framework/windows/MessageBox.h"
#include "ui/menus/dialogs/ServerErrorWindow.h"
#include "ui/menus/dialogs/UpdateRequiredWindow.h"
#include "ui/screens/match/MatchWindow.h"
#include "ui/screens/start/LoadingScreen.h"

namespace {

// The orders in Phase::Input: just before and just after the selected control gets its keys.
constexpr int FocusOrder = engine::EventSystem::NavigationOrder - 1;
constexpr int BackButtonOrder = engine::EventSystem::NavigationOrder + 1;

const MatchInfo* MatchInProgress() {
    return Grid::SEC ? Grid::SEC->CurrentMatch.get() : nullptr;
}

/// B is not the back button while a match is played: there it is the power shot.
bool IsGamepadBackDown() {
    if (!JoystickInputController::IsKeyDown(GamepadKey::ButtonB)) return false;

    const MatchInfo* match = MatchInProgress();
    const bool isLive = match && match->IsStarted && !match->IsComplete && !match->IsReplay();
    return !isLive || UIManager::IsAnyWindowOverMatch();
}

}  // namespace

UIManager::UIManager(UI::WindowIndex index) : _fixtures(std::move(index.Fixtures)) {
    for (UI::WindowIndex::Entry& entry : index.Windows) _windows.push_back({std::move(entry)});
    for (UI::WindowIndex::Entry& entry : index.Screens) _screens.push_back({std::move(entry)});
}

void UIManager::RegisterScene(UI::WindowIndex index) {
    const auto build = [index = std::move(index)](engine::Scene& scene) {
        scene.Create("UIManager").Add(std::make_unique<UIManager>(index));
    };
    engine::Scenes::Register(std::string(SceneName), build, /*isPermanent*/ true);
}

void UIManager::LoadSceneNow(UI::WindowIndex index) {
    RegisterScene(std::move(index));
    engine::Scenes::LoadNow(SceneName, engine::LoadMode::Add);
}

void UIManager::OnCreate() {
    Instance = this;
    UI::InputProcessors::Current();
    for (const UI::WindowIndex::Entry& fixture : _fixtures) {
        engine::Template::Load(fixture.Layout).Instantiate(&Object()).Name = fixture.Name;
    }
}

void UIManager::OnEnable() {
    Court::IsBlocked = UI::FullScreenBlocker::IsActive;
    engine::Event<>& input = engine::Engine::At(engine::Phase::Input);
    WhileEnabled += input.Connect(this, &UIManager::NoteBackPress, engine::EventSystem::PointersOrder);
    WhileEnabled += input.Connect(&_focus, &UI::WindowFocus::Update, FocusOrder);
    WhileEnabled += UIWindow::WindowOpened.Connect(&_focus, &UI::WindowFocus::OnWindowOpened);
    WhileEnabled += input.Connect(this, &UIManager::ReadBackButton, BackButtonOrder);
}

UIManager& UIManager::Initialized() {
    AutobugAssertation::IsNotNull(Instance, "UIManager instance not found");
    AutobugAssertation::IsTrue(IsInitialized(), "UIManager is not initialized");
    return *Instance;
}

template <class T> T& UIManager::Build(const UI::WindowIndex::Entry& entry) {
    T& built = engine::Template::Load(entry.Layout).Instantiate<T>(&WindowParent(), /*isActive*/ false);
    built.Object().Name = entry.Name;
    return built;
}

UIWindow& UIManager::WindowOf(Slot<UIWindow>& slot) {
    if (!slot.Built) {
        slot.Built = &Build<UIWindow>(slot.Entry);
        slot.Built->Type = slot.Entry.Type;
        slot.Built->_inputPriority = slot.Entry.Layer;

        slot.Built->Object().GetOrAdd<Utilities::UIAnalyticsTracker>();
        for (UI::TabPage* page : slot.Built->Object().GetAllInChildren<UI::TabPage>(/*includeInactive*/ true))
            page->Object().GetOrAdd<Utilities::UIAnalyticsTracker>();
    }
    return *slot.Built;
}

UIManager::Slot<UIWindow>* UIManager::FindSlot(std::string_view windowId) {
    if (!Instance) return nullptr;

    auto& windows = Instance->_windows;
    const auto found = std::ranges::find_if(windows, [&](const auto& slot) { return slot.Entry.Name == windowId; });
    return found == windows.end() ? nullptr : &*found;
}

template <class Visit> void UIManager::ForEachOpenWindow(Visit visit) const {
    for (const Slot<UIWindow>& slot : _windows) {
        if (slot.Built && slot.Built->IsOpened()) visit(*slot.Built);
    }
}

UI::UIScreen* UIManager::ShowScreen(std::string_view id) {
    UIManager& manager = Initialized();
    const auto slot = std::ranges::find_if(manager._screens, [&](const auto& slot) { return slot.Entry.Name == id; });
    if (slot == manager._screens.end()) throw engine::Exception(engine::Format("Screen '{0}' not found", id));

    if (!slot->Built) slot->Built = &manager.Build<UI::UIScreen>(slot->Entry);
    slot->Built->Open();
    BackendLog::Send(LogEvent::uiScreen, "Show", id);
    return slot->Built.Get();
}

UIWindow* UIManager::OpenWindow(std::string_view windowId, bool closeOthers) {
    const UIManager& manager = Initialized();
    Log::Write(LogCategory::UI, "Open window {0} and close others flag = {1}", windowId, closeOthers);
    UIWindow* window = GetWindow(windowId);
    if (!window) AutobugAssertation::Fail(engine::Format("Window '{0}' not found", windowId));

    FPSCounter::RestartAverageFPSMeasurment();
    window->Open();
    if (closeOthers) {
        manager.ForEachOpenWindow([window](UIWindow& other) {
            if (&other != window) other.Close();
        });
    }
    BackendLog::Send(LogEvent::newUI, windowId, "Open");
    return window;
}

UIWindow* UIManager::GetWindow(std::string_view windowId) {
    Slot<UIWindow>* slot = FindSlot(windowId);
    return slot ? &Instance->WindowOf(*slot) : nullptr;
}

MatchWindow& UIManager::GetMatchWindow() {
    auto* window = dynamic_cast<MatchWindow*>(GetWindow(MatchWindowName));
    AutobugAssertation::IsNotNull(window, "There is no match window");
    return *window;
}

UIWindow* UIManager::GetOpenedWindow(std::string_view windowId) {
    const Slot<UIWindow>* slot = FindSlot(windowId);
    return slot && slot->Built && slot->Built->IsOpened() ? slot->Built.Get() : nullptr;
}

bool UIManager::IsAnyWindowOpened() {
    AutobugAssertation::IsNotNull(Instance, "Instance != null");
    return IsAnyWindowOverMatch() || IsWindowOpened(MatchWindowName);
}

bool UIManager::IsAnyWindowOverMatch() {
    bool isAnyOpen = false;
    if (Instance)
        Instance->ForEachOpenWindow([&](const UIWindow& window) { isAnyOpen |= window.Name() != MatchWindowName; });
    return isAnyOpen;
}

bool UIManager::DoesAnyWindowTakeFocus() {
    bool takesAny = false;
    if (Instance) Instance->ForEachOpenWindow([&](const UIWindow& window) { takesAny |= window.TakesFocus(); });
    return takesAny;
}

WindowType UIManager::GetLastOpenWindowType() {
    WindowType type = WindowType::None;
    if (!Instance) return type;

    Instance->ForEachOpenWindow([&](const UIWindow& window) {
        if (!window.IsTutorialWindow()) type = window.Type;
    });
    return type;
}

bool UIManager::CloseWindow(std::string_view windowId) {
    Initialized();
    if (!FindSlot(windowId)) AutobugAssertation::Fail(engine::Format("Window '{0} not found", windowId));

    UIWindow* window = GetOpenedWindow(windowId);
    return window && window->Close();
}

void UIManager::CloseWindowByType(WindowType winType) {
    if (!IsInitialized()) return;

    for (const Slot<UIWindow>& slot : Instance->_windows) {
        if (slot.Built && slot.Built->Type == winType) slot.Built->Close();
    }
}

void UIManager::CloseAllWindows() {
    if (Instance) Instance->ForEachOpenWindow([](UIWindow& window) { window.Close(); });
}

void UIManager::ClosePUI(bool closeScreen) {
    if (UI::UIScreen* screen = UI::UIScreen::CurrentScreen(); screen && closeScreen) screen->Close();
    CloseAllWindows();
}

void UIManager::OpenInGameMainUI() {
    if (Instance && Grid::ENV && Grid::ENV->CameraController) {
        Grid::ENV->CameraController->MoveToStartPosition();
    }
}

void UIManager::AddInputProcessor(IInputProcessor& processor, int inputPriorityLayer) {
    UI::InputProcessors::Current().Add(processor, inputPriorityLayer);
}

void UIManager::RemoveInputProcessor(const IInputProcessor& processor) {
    if (auto* processors = engine::Engine::FindService<UI::InputProcessors>()) processors->Remove(processor);
}

void UIManager::ShowErrorMessage(Networking::ErrorCode errorCode, std::string_view errorMessage) {
    if (errorCode == Networking::ErrorCode::UpdateRequired) {
        UI::UpdateRequiredWindow::Show();
    } else {
        UI::ServerErrorWindow::Show(errorCode, errorMessage);
    }
}

void UIManager::ShowPurchaseResult(const Data::ProductInfo& product, Networking::ErrorCode errorCode,
                                   bool closeOthers) {
    const auto tell = [&](const std::string& title, const std::string& text, UI::MessageBox::Callback then = {}) {
        UI::MessageBox::Show(title, text, UI::MessageBoxButtons::Ok, std::move(then), {}, closeOthers);
    };
    const std::string failure = LocalizationManager::Text("iap.failure.title");

    using enum Networking::ErrorCode;
    switch (errorCode) {
        case Canceled:
        case ManualError: break;
        case NoError:
            tell(LocalizationManager::Text("iap.success.title"), product.LocalizedName(),
                 NotificationManager::TryShowNotificationsIfMainScreen);
            break;
        case AlreadyPurchased:
            tell(LocalizationManager::Text("iap.already.title"),
                 LocalizationManager::Format("iap.already.format", product.LocalizedName()));
            break;
        case TimeOut:
            closeOthers = false;
            tell(failure, LocalizationManager::Text("ErrorCode.IAPTimeout"));
            break;
        default: tell(failure, LocalizationManager::Text(errorCode == UnknownError ? ConnectionError : errorCode));
    }
}

bool UIManager::FontHasCharacters(std::string_view text) {
    return engine::Text::HasAllCharacters(text);
}

/// Before any window reads its keys.
void UIManager::NoteBackPress() {
    // Also the press that ends the typing in a text field.
    const bool isEscapeDown = engine::Input::Captured(engine::Key::Escape).WasPressed();
    if (isEscapeDown || IsGamepadBackDown()) _backPresses.Begin();
}

bool UIManager::MayGoBackFrom(const UIWindow& window) {
    return Instance->_backPresses.Reaches(&window.Object());
}

/// The keyboard's back button acts when Escape is released, the gamepad's when B is pressed.
void UIManager::ReadBackButton() {
    const bool isTaken = engine::EventSystem::Current().IsInputTaken();
    const bool isEscapeDown = engine::Input::KeyDown(engine::Key::Escape), isGamepadBackDown = IsGamepadBackDown();
    if (isEscapeDown) _isEscapeArmed = !isTaken;

    const bool isEscapeUp = engine::Input::KeyUp(engine::Key::Escape) && std::exchange(_isEscapeArmed, false);
    if (!isTaken && (isEscapeUp || isGamepadBackDown)) HandleBackButton();
}

void UIManager::HandleBackButton() {
    UI::BackButtonEventArgs args;
    if (UI::FullScreenBlocker::IsActive() || LoadingScreen::IsOpened()) {
        _backPresses.Forget();  // whoever presses again has seen that nothing happened
        // Only a window that the game itself is waiting for gets the button, such as the log-in of a social network.
        ForEachOpenWindow([&](UIWindow& window) {
            if (window.InputPriority() == InputLayer::Unfiltered && !args.IsHandled) window.OnBackButtonPressed(args);
        });
        return;
    }

    TutorialManager::OnBackButtonPressed(args);
    // The second half of a double press counts as handled where it meets what the first half has laid bare.
    const auto offerTo = [&](auto& handler) {
        if (!args.IsHandled) args.IsHandled = !_backPresses.Reaches(&handler.Object());
        if (!args.IsHandled) handler.OnBackButtonPressed(args);
    };
    ForEachOpenWindow(offerTo);
    if (UI::UIScreen* screen = UI::UIScreen::CurrentScreen()) offerTo(*screen);
    if (args.IsHandled || MatchInProgress()) return;
    if (_backPresses.Reaches(&Object())) AskToQuit(/*closeOtherWindows*/ true);
}

void UIManager::AskToQuit(bool closeOtherWindows) {
    UI::MessageBox::Show(LocalizationManager::Text("window.exit.title"),
                         LocalizationManager::Text("window.exit.description"), engine::App::Quit,
                         /*noCallback*/ nullptr, closeOtherWindows);
}
