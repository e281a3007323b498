#include "ui/menus/help/HelpWindow.h"

#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameplayActionInfo.h"
#include "data/rules/ProfileQueries.h"
#include "data/skills/UserParametrInfo.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/help/SupportWindow.h"
#include "ui/menus/services/Links.h"

namespace UI::Help {
namespace {

using Utilities::AnalyticsHelper;

const engine::LayoutClass<HelpWindow> helpWindowClass{"HelpWindow"};
const engine::LayoutClass<ControlsHelpWindow> controlsHelpWindowClass{"ControlsHelpWindow"};

bool CanAffordSkill(SkillPointType type) {
    const Data::UserParametrInfo& skill = Data::UserParametrInfo::Of(type);
    const std::int32_t value = Grid::PLC->GetSkillValue(type);
    return value < skill.MaxUpgradeValue &&
           Grid::PLC->AvailableSkillPoints() >= skill.GetUpgradePrice(value, value + 1);
}

void PlayLesson(TutorialType type) {
    TutorialManager::ReplayBasicControlsTutorial(/*playFullMatch*/ false, type);
}

}  // namespace

HelpWindow& HelpWindow::Show() {
    return UIManager::Open<HelpWindow>("HelpWindow", /*closeOthers*/ true);
}

void HelpWindow::OnOpened() {
    _tutorialTabHeader->Set(true);
    _skillsTutorialBtn->SetInteractable(CanAffordSkill(SkillPointType::Precision));
    _sliceTutorialBtn->SetInteractable(
        PlayerDataUtility::IsActionUnlocked(*Grid::PLC->PlayerData, Data::GameplayActionId::Slice));
    UIManager::OpenInGameMainUI();
}

void HelpWindow::OnNewTrainingClicked() {
    AnalyticsHelper::Help("Match");
    Close();
    PlayLesson(TutorialType::Common);
}

void HelpWindow::OnTapTutorialClicked() {
    Close();
    PlayLesson(TutorialType::Tap);
}

void HelpWindow::OnSwipeTimingTutorialClick() {
    Close();
    PlayLesson(TutorialType::SwipeTiming);
}

void HelpWindow::OnSliceTutorialClicked() {
    Close();
    PlayLesson(TutorialType::SwipeSlice);
}

void HelpWindow::OnLobTutorialClick() {
    Close();
    PlayLesson(TutorialType::SwipeLob);
}

void HelpWindow::OnMatchTutorialClicked() {
    Close();
    TutorialManager::ReplayMatchTutorial();
}

void HelpWindow::OnCustomizationTutorialClicked() {
    AnalyticsHelper::Help("Customization");
    Close();
    TutorialManager::ReplayCharacterCustomizationTutorial();
}

void HelpWindow::OnSkillTutorialClicked() {
    AnalyticsHelper::Help("Skills");
    Close();
    TutorialManager::ReplaySkillPointsTutorial();
}

void HelpWindow::OnControlsClicked() {
    AnalyticsHelper::Help("Controls");
    ControlsHelpWindow::Show();
}

void HelpWindow::OnSupportClicked() {
    AnalyticsHelper::Help("Support");
    SupportWindow::Show();
}

void HelpWindow::OnFaqClicked() {
    AnalyticsHelper::Help("FAQ");
    Close();
    Links::Open(GameConfig::HelpFaqUrl());
}

void HelpWindow::OnYoutubeClicked() {
    AnalyticsHelper::Help("Youtube");
    Close();
    Links::Open(GameConfig::YoutubeChannelUrl());
}

void HelpWindow::OnRedditClicked() {
    AnalyticsHelper::Help("Reddit");
    Links::Open(GameConfig::ForumUrl());
}

ControlsHelpWindow& ControlsHelpWindow::Show() {
    return UIManager::Open<ControlsHelpWindow>("ControlsHelpWindow", /*closeOthers*/ true,
                                               "controlsHelpWindow != null");
}

}  // namespace UI::Help
