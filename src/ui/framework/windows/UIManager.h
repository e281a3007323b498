#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/runtime/AutobugAssertation.h"
#include "core/types/ErrorCode.h"
#include "engine/ui/events/DoublePress.h"
#include "ui/framework/navigation/WindowFocus.h"
#include "ui/framework/windows/UIScreen.h"
#include "ui/framework/windows/UIWindow.h"
#include "ui/framework/windows/WindowIndex.h"

class MatchWindow;

namespace Data {
struct ProductInfo;
}

/// Owns all windows and screens, opens and closes them by name, and hands them the back button. There is one, in the
/// scene "PUI". A window is built when it is first asked for, so those that the player never opens cost nothing.
///
/// Where a function goes through the windows, it does so in the order of assets/ui/Windows.xml, not in the order in
/// which they are drawn.
class UIManager : public engine::Component {
public:
    static constexpr std::string_view SceneName = "PUI";
    /// The window that is open for the whole of a match.
    static constexpr std::string_view MatchWindowName = "MatchUI";

    static inline engine::Ref<UIManager> Instance;

    explicit UIManager(UI::WindowIndex index);

    /// Registers the scene "PUI", so that it can be loaded, as Grid::InitPUI does.
    static void RegisterScene(UI::WindowIndex index = UI::WindowIndex::Load());
    /// Registers the scene and loads it before returning: for developer scenes and tests.
    static void LoadSceneNow(UI::WindowIndex index = UI::WindowIndex::Load());

    static bool IsInitialized() { return Instance && Instance->IsActiveAndEnabled(); }

    /// Throws for an unknown id.
    static UI::UIScreen* ShowScreen(std::string_view id);

    /// Never returns none: an unknown name fails an assertion. With `closeOthers`, the other windows are closed after
    /// this one has opened.
    static UIWindow* OpenWindow(std::string_view windowId, bool closeOthers);

    /// Opens a window as a T, for the window's own Show. If it is no T, an assertion fails with `words`, or else with
    /// "Cannot open <name>".
    template <class T> static T& Open(std::string_view windowId, bool closeOthers, std::string_view words = "") {
        T* window = dynamic_cast<T*>(OpenWindow(windowId, closeOthers));
        if (!window)
            AutobugAssertation::Fail(words.empty() ? "Cannot open " + std::string(windowId) : std::string(words));
        return *window;
    }

    /// The window, open or not; none for an unknown name.
    static UIWindow* GetWindow(std::string_view windowId);
    static UIWindow* GetOpenedWindow(std::string_view windowId);
    /// The match's window, open or not.
    static MatchWindow& GetMatchWindow();
    static bool IsWindowOpened(std::string_view name) { return GetOpenedWindow(name) != nullptr; }
    static bool IsAnyWindowOpened();
    /// Whether a window other than the match's own is open.
    static bool IsAnyWindowOverMatch();
    /// A message that only points at something leaves the keys to what lies below it.
    static bool DoesAnyWindowTakeFocus();
    /// The type of the last window in the order of Windows.xml that is open, without the windows of lessons.
    static WindowType GetLastOpenWindowType();

    /// Returns false when the window was not open, or has refused to close.
    static bool CloseWindow(std::string_view windowId);
    static void CloseWindowByType(WindowType winType);
    static void CloseAllWindows();
    static void ClosePUI(bool closeScreen);

    /// Sends the camera back to its place for the menus.
    static void OpenInGameMainUI();

    /// Registers a component that takes gamepad input. It is not asked while it is disabled and is forgotten when it is
    /// destroyed, so it has to be removed only if it is to stop earlier.
    static void AddInputProcessor(IInputProcessor& processor, int inputPriorityLayer);
    static void RemoveInputProcessor(const IInputProcessor& processor);

    static void ShowErrorMessage(Networking::ErrorCode errorCode, std::string_view errorMessage);

    /// Shows nothing for a purchase that was cancelled.
    static void ShowPurchaseResult(const Data::ProductInfo& product, Networking::ErrorCode errorCode, bool closeOthers);
    static bool FontHasCharacters(std::string_view text);

    /// The object below which all windows are placed.
    engine::SceneObject& WindowParent() const { return Object(); }

    /// Offers the back button to the open windows and the screen. If none of them takes it, outside a match the player
    /// is asked whether to quit.
    void HandleBackButton();
    static void AskToQuit(bool closeOtherWindows);
    /// For a window that reads the gamepad's B itself: not if this is the second half of a double press that has closed
    /// another one.
    static bool MayGoBackFrom(const UIWindow& window);

protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    template <class T> struct Slot {
        UI::WindowIndex::Entry Entry;
        engine::Ref<T> Built;
    };

    static UIManager& Initialized();
    static Slot<UIWindow>* FindSlot(std::string_view windowId);

    UIWindow& WindowOf(Slot<UIWindow>& slot);
    template <class T> T& Build(const UI::WindowIndex::Entry& entry);
    /// Calls `visit` for every open window; not for one that an earlier call has closed.
    template <class Visit> void ForEachOpenWindow(Visit visit) const;

    void NoteBackPress();
    void ReadBackButton();

    std::vector<Slot<UIWindow>> _windows;
    std::vector<Slot<UI::UIScreen>> _screens;
    std::vector<UI::WindowIndex::Entry> _fixtures;
    UI::WindowFocus _focus;
    bool _isEscapeArmed = false;  // Escape went down, and nobody took it
    engine::DoublePress _backPresses;
};
