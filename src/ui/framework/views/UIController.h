#pragma once

#include <string>

#include "engine/ui/Canvas.h"
#include "engine/ui/files/Template.h"
#include "ui/framework/views/UIElement.h"

class CharactersPanelUI;
class GizmosController;
namespace DevUI {
class HighlightsPanel;
}
namespace UI {
class LogConsole;
}

/// The canvas of the developers' views, menus and messages, beside the windows of the UIManager: Grid::UI.
/// assets/ui/Developer/Interface.xml lists its views and menus. The canvas is off until somebody asks for it.
class UIController : public engine::Component {
public:
    /// How many menus are shown now.
    int OpenMenuCount = 0;

    engine::Canvas& Canvas() const { return *engine::Ref(Object().Get<engine::Canvas>()); }
    /// A canvas of its own, which HideUI does not touch.
    engine::RectTransform& NonHidableCanvas() const { return *_nonHidableCanvas; }

    /// Shows the view and hides the one before. Returns none, and changes nothing, when there is no view of that kind.
    View* ShowView(UIViewTypes viewType);
    View* GetView(UIViewTypes viewType) const;
    void OffView();

    void ShowMenu(UIMenuTypes menuType, bool state);
    Menu* GetMenu(UIMenuTypes menuType) const;
    void OffMenu();

    /// Shows the canvas and the developers' texts over the characters when `state` is true, and hides them when it is
    /// false.
    void HideUI(bool state);
    bool IsUIHided() const { return !Canvas().IsEnabled(); }

    void ShowDevUI();
    void HideDevUI();

    // The other parts of the developers' interface; none while they do not exist.
    DevUI::HighlightsPanel* HighlightsPanel() const;
    ::GizmosController* GizmosController() const;
    CharactersPanelUI* CharactersPanelsUI() const;
    UI::LogConsole* LogConsole() const;

    /// Shows a message for `lifetime` seconds, also while the game is paused.
    void DisplayMessage(const std::string& message, float lifetime);

    template <class V> static void Fields(V& v) {
        v("_uiRoot", &UIController::_uiRoot);
        v("_nonHidableCanvas", &UIController::_nonHidableCanvas);
        v("_messageTemplate", &UIController::_messageTemplate);
    }

protected:
    void OnCreate() override;

private:
    void Init();
    /// Shows or hides the canvas, and with it the marks along the ball's flight.
    void ShowCanvas(bool isShown) const;
    template <class T> std::vector<T*> All() const { return Object().GetAllInChildren<T>(/*includeInactive*/ true); }

    engine::Ref<engine::SceneObject> _uiRoot;
    engine::Ref<engine::RectTransform> _nonHidableCanvas;
    engine::Template _messageTemplate;
    engine::Ref<View> _currentView;
};
