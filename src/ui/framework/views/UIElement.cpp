#include "ui/framework/views/UIElement.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "engine/ui/files/LayoutClass.h"
#include "recording/recorder/GameRecorder.h"
#include "ui/framework/views/UIController.h"

const engine::LayoutClass<UIElement> uiElementClass{"UIElement"};
const engine::LayoutClass<View> viewClass{"View"};
const engine::LayoutClass<Menu> menuClass{"Menu"};
const engine::LayoutClass<MenuCaller> menuCallerClass{"MenuCaller"};
const engine::LayoutClass<ViewUICaller> viewUICallerClass{"ViewUICaller"};

void Menu::Show(bool state) {
    UIElement::Show(state);

    // OffMenu hides all menus, also those that are not shown. The count must not become negative then.
    int& count = Grid::UI->OpenMenuCount;
    count = std::max(count + (state ? 1 : -1), 0);
    if (state && MenuType == UIMenuTypes::Developer) Grid::SEC->SetGamePaused(true);
    if (!state && count == 0 && !Grid::GMR->IsPlaying() && MenuType != UIMenuTypes::FileSelector)
        Grid::SEC->SetGamePaused(false);
}

void MenuCaller::CallMenu(bool state) {
    Grid::UI->ShowMenu(MenuType, state);
}

void ViewUICaller::CallMenu(bool state) {
    if (isShow) {
        Grid::UI->ShowView(ViewType);
    } else if (View* view = Grid::UI->GetView(ViewType)) {
        view->Show(state);
    }
}
