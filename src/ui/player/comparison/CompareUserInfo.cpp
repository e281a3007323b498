#include "ui/player/comparison/CompareUserInfo.h"

#include "services/analytics/AnalyticsHelper.h"

const engine::LayoutClass<CompareUserInfo> compareUserInfoClass{"CompareUserInfo"};

void CompareUserInfo::OnEnable() {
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
