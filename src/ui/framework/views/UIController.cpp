#include "ui/framework/views/UIController.h"

#include "core/diagnostics/BackendLog.h"
#include "core/session/Grid.h"
#include "devtools/menu/ServerPanels.h"
#include "engine/base/Format.h"
#include "engine/scene/Scene.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/graphics/Text.h"
#include "presentation/indicators/GizmosController.h"
#include "presentation/quality/FPSCounter.h"
#include "ui/framework/animations/AutoDestroy.h"
#include "ui/framework/views/LogConsole.h"
#include "ui/player/panels/CharactersPanelUI.h"

const engine::LayoutClass<UIController> uiControllerClass{"UIController"};

void UIController::OnCreate() {
    Canvas().SetEnabled(false);
    WhileAlive += Grid::WhenInitialized([this] { Init(); });
}

void UIController::Init() {
    BackendLog::Send(LogEvent::init, "UI", "start");
    for (UIElement* element : All<UIElement>()) element->Hide(false);
    BackendLog::Send(LogEvent::init, "UI", "end");
}

View* UIController::ShowView(UIViewTypes viewType) {
    FPSCounter::RestartAverageFPSMeasurment();
    View* view = GetView(viewType);
    BackendLog::Send(LogEvent::ui, engine::EnumName(viewType));
    if (!view) return nullptr;

    if (_currentView && (_currentView != view || !view->IsEnabled())) _currentView->Show(false);
    _currentView = view;
    view->Show(true);
    return view;
}

View* UIController::GetView(UIViewTypes viewType) const {
    for (View* view : All<View>()) {
        if (view->ViewType == viewType) return view;
    }
    return nullptr;
}

void UIController::OffView() {
    for (View* view : All<View>()) view->Show(false);
    DevUI::HighlightsPanel::Close();
}

void UIController::ShowMenu(UIMenuTypes menuType, bool state) {
    if (Menu* menu = GetMenu(menuType)) menu->Show(state);
    BackendLog::Send(LogEvent::ui, engine::EnumName(menuType), engine::ToText(state));
}

Menu* UIController::GetMenu(UIMenuTypes menuType) const {
    for (Menu* menu : All<Menu>()) {
        if (menu->MenuType == menuType) return menu;
    }
    return nullptr;
}

void UIController::OffMenu() {
    for (Menu* menu : All<Menu>()) menu->Show(false);
}

void UIController::HideUI(bool state) {
    ShowCanvas(state);
    CharactersPanelUI::IsUpdatePanels = state;
    BackendLog::Send(LogEvent::ui, "HideUI", engine::ToText(state));
}

void UIController::ShowCanvas(bool isShown) const {
    Canvas().SetEnabled(isShown);
    if (GizmosController()) GizmosController()->IsDisplayFlightPoints = isShown;
}

void UIController::ShowDevUI() {
    _uiRoot->SetActive(true);
    HideUI(false);
    ShowCanvas(true);
}

void UIController::HideDevUI() {
    _uiRoot->SetActive(false);
    HideUI(false);
    OffMenu();
    OffView();
}

DevUI::HighlightsPanel* UIController::HighlightsPanel() const {
    return DevUI::HighlightsPanel::Instance();
}

GizmosController* UIController::GizmosController() const {
    return ::GizmosController::Instance;
}

CharactersPanelUI* UIController::CharactersPanelsUI() const {
    return engine::Scenes::Find<CharactersPanelUI>();
}

UI::LogConsole* UIController::LogConsole() const {
    return engine::Scenes::Find<UI::LogConsole>();
}

void UIController::DisplayMessage(const std::string& message, float lifetime) {
    engine::SceneObject& shown = _messageTemplate.Instantiate(&Object());
    shown.GetInChildren<engine::Text>()->Set(message);
    shown.Add<AutoDestroy>([lifetime](AutoDestroy& timer) {
        timer.Init(lifetime);
        timer.UseTimescaleIndependentCoroutine = true;
    });
}
