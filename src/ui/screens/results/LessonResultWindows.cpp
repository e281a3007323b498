#include "ui/screens/results/LessonResultWindows.h"

#include "backend/messages/MatchMessages.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/dialogs/ServerErrorWindow.h"
#include "ui/menus/rewards/AnimatedRewardView.h"
#include "ui/screens/match/MatchWindow.h"

const engine::LayoutClass<TutorialMatchResultWindow> tutorialMatchResultWindowClass{"TutorialMatchResultWindow"};
const engine::LayoutClass<ChallengeMatchResultWindow> challengeMatchResultWindowClass{"ChallengeMatchResultWindow"};

void TutorialMatchResultWindow::Show(const MatchEndEventArgs& args) {
    UIManager::Open<TutorialMatchResultWindow>("TutorialMatchResultWindow", /*closeOthers*/ false)._args = args;
}

void TutorialMatchResultWindow::OnOkClicked() {
    Close();
    MatchWindow::ConfirmResult(*std::exchange(_args, std::nullopt));
}

void ChallengeMatchResultWindow::Show(const MatchEndEventArgs& args, MatchResults::SaveTask save) {
    auto& window = UIManager::Open<ChallengeMatchResultWindow>("ChallengeMatchResultWindow", /*closeOthers*/ false,
                                                               "challengeMatchResultWindow != null");
    window._args = args;
    window._titleLabel->Set(LocalizationManager::Text(args.IsForceStop ? "match.result.challenge.failed"
                                                                       : "match.result.challenge.completed"));
    window.Start(window.RewardRoutine(args.Statistics->Reward, std::move(save)));
}

engine::Routine ChallengeMatchResultWindow::RewardRoutine(Data::RewardData reward, MatchResults::SaveTask save) {
    _okButton->SetActive(false);
    _rewardsPanel->SetActive(reward.SkillPoints > 0 || reward.Coins > 0 || reward.PremiumCoins > 0);
    _skillPointsReward->Prepare(reward.SkillPoints);
    _goldCoinsReward->Prepare(reward.Coins);
    _premiumCoinsReward->Prepare(reward.PremiumCoins);

    if (reward.SkillPoints > 0) co_await _skillPointsReward->Animate();
    if (reward.Coins > 0) co_await _goldCoinsReward->Animate();
    if (reward.PremiumCoins > 0) co_await _premiumCoinsReward->Animate();

    co_await save;
    if (save->HasSucceeded()) {
        Grid::PLC->AcceptMatchReward(reward);
        _okButton->SetActive(true);
    } else {
        UI::ServerErrorWindow::Show(save->ErrorCode(), save->ErrorMessage());
    }
}
