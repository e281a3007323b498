/*
 * Runs the screen that holds the three comparison pages. SetTargetPlayerData fills all of them at
 * once, so changing tabs needs no further data. The rest links the pages' lists to a control on
 * their right for the gamepad and finds the list to start from. Analytics is told when the screen
 * is enabled and disabled.
 */
#include "ui/player/comparison/CompareUserInfo.h"

#include "services/analytics/AnalyticsHelper.h"

const engine::LayoutClass<CompareUserInfo> compareUserInfoClass{"CompareUserInfo"};

void CompareUserInfo::OnEnable() {
    // Start and end come in pairs with enabling and disabling, each sent before the base class
    // does its part.
    Utilities::AnalyticsHelper::StartCompareUsers();
    UIPage::OnEnable();
}

void CompareUserInfo::OnDisable() {
    Utilities::AnalyticsHelper::EndCompareUsers();
    UIPage::OnDisable();
}

void CompareUserInfo::SetTargetPlayerData(const PlayerData& playerData, const PlayerData& targetData,
                                          bool enableClose) const {
    _closeButton->SetActive(enableClose);
    _statisticWindow->OpenWindow(playerData, targetData);
    _paramsWindow->OpenWindow(playerData, targetData);
    _summaryWindow->OpenWindow(playerData, targetData, /*showCameras*/ true);
}

engine::Selectable& CompareUserInfo::UpdateGamepadNavigation(engine::Selectable& right) const {
    // The casts give the three page types one common type, which the braced list needs. Hidden
    // pages are linked too, so the links hold after a tab change.
    for (const ComparePage* page :
         {static_cast<const ComparePage*>(_summaryWindow.Get()), static_cast<const ComparePage*>(_paramsWindow.Get()),
          static_cast<const ComparePage*>(_statisticWindow.Get())}) {
        UpdateTabNavigation(page->StatisticsList(), right);
    }
    return GetNavigationObjectOfActiveTab();
}

void CompareUserInfo::UpdateTabNavigation(engine::Selectable& control, engine::Selectable& right) {
    using engine::MoveDirection;
    control.NeighbourLeft = control.FindNeighbour(MoveDirection::Left);
    control.NeighbourUp = control.FindNeighbour(MoveDirection::Up);
    control.NeighbourDown = control.FindNeighbour(MoveDirection::Down);
    // Only the right side is forced to the given control; the other three keep what the search
    // finds. The caller must keep that control alive while the link is in use.
    control.NeighbourRight = &right;
    // Explicit mode makes navigation follow the four links set above.
    control.Navigation = engine::NavigationMode::Explicit;
}

// The summary is the fallback, so there is a list to return even when none of the pages is active.
engine::Selectable& CompareUserInfo::GetNavigationObjectOfActiveTab() const {
    if (_paramsWindow->IsActiveAndEnabled()) return _paramsWindow->StatisticsList();
    if (_statisticWindow->IsActiveAndEnabled()) return _statisticWindow->StatisticsList();
    return _summaryWindow->StatisticsList();
}
