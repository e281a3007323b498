#include "ui/player/details/UnlockDetailsWindows.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameFeatureInfo.h"
#include "data/catalogue/GameplayActionInfo.h"
#include "data/skills/UserParametrInfo.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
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
const engine::LayoutClass<UnlimitedGameplayDetailsWindow> unlimitedDetailsClass{"UnlimitedGameplayDetailsWindow"};
const engine::LayoutClass<CustomMatchDurationDetailsWindow> durationDetailsClass{"CustomMatchDurationDetailsWindow"};
const engine::LayoutClass<PremiumMembershipDetailsWindow> premiumDetailsClass{"PremiumMembershipDetailsWindow"};
const engine::LayoutClass<ActionRequirementsView> actionRequirementsClass{"ActionRequirementsView"};

/// Opens the window. If it was open already, closes it and returns none.
template <class Window> Window* ToggleWindow(std::string_view windowId, DetailsWindowMode mode) {
    const bool wasShown = UIManager::IsWindowOpened(windowId);
    CloseDetails();
    if (wasShown) return nullptr;

    auto& window = UIManager::Open<Window>(windowId, /*closeOthers*/ false);
    window.InitMode(mode);
    return &window;
}

void ToggleFixedDetails(std::string_view windowId, DetailsWindowMode mode) {
    ToggleWindow<DetailsWindow>(windowId, mode);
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

void UnlimitedGameplayDetailsWindow::Toggle(const Data::ProductInfo&, DetailsWindowMode mode) {
    ToggleFixedDetails("UnlimitedGameplayDetailsWindow", mode);
}

void CustomMatchDurationDetailsWindow::Toggle(const Data::ProductInfo&, DetailsWindowMode mode) {
    ToggleFixedDetails("CustomMatchDurationDetailsWindow", mode);
}

void PremiumMembershipDetailsWindow::Toggle(const Data::ProductInfo& product, DetailsWindowMode mode) {
    const auto* window = ToggleWindow<PremiumMembershipDetailsWindow>("PremiumMembershipDetailsWindow", mode);
    if (!window) return;

    const bool isForever = product.PremiumStatusDuration == -1;
    window->_headerText->Set(
        LocalizationManager::Text(isForever ? "product.goldpremium.desc" : "product.silverpremium.desc"));
    window->_headerText->SetColor({product.GradientTop, product.GradientBottom});
    window->_durationLabel->Set(isForever ? LocalizationManager::Text("shop.lobby.infinite")
                                          : LocalizationManager::TimeSpan(product.PremiumStatusDurationMs()));
}

void ActionRequirementsView::OnEnable() {
    const Data::GameplayActionInfo* action = GameConfig::GetGameplayAction(_action);
    const PlayerData* profile = Grid::PLC ? Grid::PLC->PlayerData.get() : nullptr;
    const bool isLocked = action && profile && !action->UnlockRequirements.Check(*profile);
    _label->Object().SetActive(isLocked);
    if (isLocked) _label->Set(action->UnlockRequirements.BuildRequirementsString(*profile));
}

}  // namespace UI::Player
