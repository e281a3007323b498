#include "ui/player/comparison/CompareUserInfo.h"

const engine::LayoutClass<CompareUserInfo> compareUserInfoClass{"CompareUserInfo"};

void CompareUserInfo::SetTargetPlayerData(const PlayerData& playerData, const PlayerData& targetData,
                                          bool enableClose) const {
    _closeButton->SetActive(enableClose);
    _statisticWindow->OpenWindow(playerData, targetData);
    _paramsWindow->OpenWindow(playerData, targetData);
    _summaryWindow->OpenWindow(playerData, targetData, /*showCameras*/ true);
}
