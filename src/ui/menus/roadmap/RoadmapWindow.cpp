#include "ui/menus/roadmap/RoadmapWindow.h"

#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/roadmap/RoadmapListItem.h"
#include "ui/player/details/UnlockDetailsWindows.h"

namespace UI::Roadmap {

const engine::LayoutClass<RoadmapWindow> roadmapWindowClass{"RoadmapWindow"};

RoadmapWindow& RoadmapWindow::Show() {
    auto& window = UIManager::Open<RoadmapWindow>(WindowName, /*closeOthers*/ true);
    window.Init();
    return window;
}

void RoadmapWindow::Init() {
    const std::vector<LevelInfo>& rows = GetRoadmapData(Grid::PLC->Gender());
    RoadmapListItem::LastIndex = -1;
    _roadmapList->SetData(rows);
    _roadmapList->SetSelectedIndex(std::min(Grid::PLC->PlayerLevel(), static_cast<int>(rows.size())) - 1);
    _roadmapList->ScrollToSelection(/*immediate*/ true);
}

void RoadmapWindow::OnBackButtonPressed(BackButtonEventArgs& args) {
    if (Player::AreDetailsOpen()) return;

    Close();
    args.IsHandled = true;
}

void RoadmapWindow::OnClosed() {
    Player::CloseDetails();
}

}  // namespace UI::Roadmap
