#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/runtime/AutobugAssertation.h"
#include "core/types/ErrorCode.h"
#include "ui/framework/navigation/WindowFocus.h"
#include "ui/framework/windows/UIScreen.h"
#include "ui/framework/windows/UIWindow.h"
#include "ui/framework/windows/WindowIndex.h"

class MatchWindow;

namespace Data {
struct ProductInfo;
}

/// Owns all windows and screens, opens and closes them by name, and routes the back button. There is one, in the scene
/// "PUI". A window is built when it is first asked for, so those that the player never opens cost nothing.
///
/// Wherever windows are walked, it is in the order of assets/ui/Windows.xml, not in that in which they are drawn.
class UIManager : public engine::Component {
public:
    static constexpr std::string_view SceneName = "PUI";
    /// The window that is open for the whole of a match.
    static constexpr std::string_view MatchWindowName = "MatchUI";

    static inline engine::Ref<UIManager> Instance;

    explicit UIManager(UI::WindowIndex index);

    /// Lets the scene be loaded, as Grid::InitPUI does.
    static void RegisterScene(UI::WindowIndex index = UI::WindowIndex::Load());
    /// Loads it inside the call, for developer scenes and tests.
    static void LoadSceneNow(UI::WindowIndex index = UI::WindowIndex::Load());

    static bool IsInitialized() { return Instance && Instance->IsActiveAndEnabled(); }

    /// Throws for an unknown id.
    static UI::UIScreen* ShowScreen(std::string_view id);

    /// Never none: an unknown name fails an assertion. The others are closed after this one has opened.
    static UIWindow* OpenWindow(std::string_view windowId, bool closeOthers);

    /// The same for a window's own Show. Unless the window is a T it asserts `words`, or else "Cannot open <name>".
    template <class T> static T& Open(std::string_view windowId, bool closeOthers, std::string_view words = "") {
        T* window = dynamic_cast<T*>(OpenWindow(windowId, closeOthers));
        if (!window)
            AutobugAssertation::Fail(words.empty() ? "Cannot open " + std::string(windowId) : std::string(words));
        return *window;
    }

    /// Open or not; none for an unknown name.
    static UIWindow* GetWindow(std::string_view windowId);
    static UIWindow* GetOpenedWindow(std::string_view windowId);
    /// Open or not.
    static MatchWindow& GetMatchWindow();
    static bool IsWindowOpened(std::string_view name) { return GetOpenedWindow(name) != nullptr; }
    static bool IsAnyWindowOpened();
    /// Any but the match's own.
    static bool IsAnyWindowOverMatch();
    /// The windows of lessons do not count.
    static WindowType GetLastOpenWindowType();

    /// False when it was not open, or has refused.
    static bool CloseWindow(std::string_view windowId);
    static void CloseWindowByType(WindowType winType);
    static void CloseAllWindows();
    static void ClosePUI(bool closeScreen);

    /// Sends the camera back to its place for the menus.
    static void OpenInGameMainUI();

    /// The processor is a component. It is passed over while it is disabled and forgotten when it is destroyed, so only
    /// one that wants to stop earlier has to remove itself.
    static void AddInputProcessor(IInputProcessor& processor, int inputPriorityLayer);
    static void RemoveInputProcessor(const IInputProcessor& processor);

    static void ShowErrorMessage(Networking::ErrorCode errorCode, std::string_view errorMessage);

    /// Shows nothing for a purchase that was cancelled.
    static void ShowPurchaseResult(const Data::ProductInfo& product, Networking::ErrorCode errorCode, bool closeOthers);
    static bool FontHasCharacters(std::string_view text);

    /// All windows are placed below it.
    engine::SceneObject& WindowParent() const { return Object(); }

    /// Offers it to the open windows and the screen; outside a match it asks at last whether to quit.
    void HandleBackButton();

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
    /// Passes over those that an earlier call has closed.
    template <class Visit> void ForEachOpenWindow(Visit visit) const;

    void ReadBackButton();

    std::vector<Slot<UIWindow>> _windows;
    std::vector<Slot<UI::UIScreen>> _screens;
    std::vector<UI::WindowIndex::Entry> _fixtures;
    UI::WindowFocus _focus;
    bool _isEscapeArmed = false;  // it went down, and nobody took it
};
