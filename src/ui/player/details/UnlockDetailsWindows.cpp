#include "ui/player/details/UnlockDetailsWindows.h"

#include "data/catalogue/GameFeatureInfo.h"
#include "data/catalogue/GameplayActionInfo.h"
#include "data/skills/UserParametrInfo.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/widgets/UISpriteManager.h"
#include "ui/framework/windows/UIManager.h"

namespace UI::Player {
namespace {

const engine::LayoutClass<ActionDetailsWindow> actionDetailsClass{"ActionDetailsWindow"};
const engine::LayoutClass<GameFeatureDetailsWindow> gameFeatureDetailsClass{"GameFeatureDetailsWindow"};
const engine::LayoutClass<SkillDetailsWindow> skillDetailsClass{"SkillDetailsWindow"};
const engine::LayoutClass<AgentDetailsWindow> agentDetailsClass{"AgentDetailsWindow"};
const engine::LayoutClass<PowerShotDetailsWindow> powerShotDetailsClass{"PowerShotDetailsWindow"};
const engine::LayoutClass<JoinClanDetailsWindow> joinClanDetailsClass{"JoinClanDetailsWindow"};
const engine::LayoutClass<CreateClanDetailsWindow> createClanDetailsClass{"CreateClanDetailsWindow"};

void ToggleFixedDetails(std::string_view windowId, DetailsWindowMode mode) {
    const bool wasShown = UIManager::IsWindowOpened(windowId);
    CloseDetails();
    if (!wasShown) UIManager::Open<DetailsWindow>(windowId, /*closeOthers*/ false).InitMode(mode);
}

}  // namespace

bool AreDetailsOpen() {
    return DetailsWindow::CurrentWindow && DetailsWindow::CurrentWindow->IsOpened();
}

void CloseDetails() {
    if (AreDetailsOpen()) DetailsWindow::CurrentWindow->Close();
}

template <class Record>
void RecordDetailsWindow::ToggleRecord(std::string_view windowId, const Record& record, engine::UiSprite icon,
                                       DetailsWindowMode mode) {
    const auto* opened = dynamic_cast<RecordDetailsWindow*>(UIManager::GetOpenedWindow(windowId));
    const bool wasShown = opened && opened->_record == &record;
    CloseDetails();
    if (wasShown) return;

    auto& window = UIManager::Open<RecordDetailsWindow>(windowId, /*closeOthers*/ false);
    window._record = &record;
    window.InitMode(mode);
    window._icon->SetSprite(std::move(icon));
    window._nameLabel->Set(record.LocalizedName());
    window._descriptionLabel->Set(record.LocalizedDescription());
}

void ActionDetailsWindow::Toggle(const Data::GameplayActionInfo& action, DetailsWindowMode mode) {
    ToggleRecord("ActionDetailsWindow", action, UISpriteManager::GetActionIcon(action.IconPath), mode);
}

void GameFeatureDetailsWindow::Toggle(const Data::GameFeatureInfo& feature, DetailsWindowMode mode) {
    ToggleRecord("GameFeatureDetailsWindow", feature, engine::UiSprite::Named(feature.RoadmapIcon), mode);
}

void SkillDetailsWindow::Toggle(const Data::UserParametrInfo& skill, DetailsWindowMode mode) {
    ToggleRecord("SkillDetailsWindow", skill, engine::UiSprite::Named("trend-up"), mode);
}

void AgentDetailsWindow::Toggle(DetailsWindowMode mode) {
    ToggleFixedDetails("AgentDetailsWindow", mode);
}

void PowerShotDetailsWindow::Toggle(DetailsWindowMode mode) {
    ToggleFixedDetails("PowerShotDetailsWindow", mode);
}

void JoinClanDetailsWindow::Toggle(DetailsWindowMode mode) {
    ToggleFixedDetails("JoinClanDetailsWindow", mode);
}

void CreateClanDetailsWindow::Toggle(DetailsWindowMode mode) {
    ToggleFixedDetails("CreateClanDetailsWindow", mode);
}

}  // namespace UI::Player
