#pragma once

#include <optional>

#include "competition/results/MatchResults.h"
#include "data/items/RewardData.h"
#include "engine/ui/graphics/Text.h"
#include "match/referee/JudgeEventArgs.h"
#include "ui/framework/windows/UIWindow.h"

namespace UI {
class AnimatedRewardView;
}

/// The end of a lesson that the player has repeated. It has nothing to tell, and only an OK button.
class TutorialMatchResultWindow : public UIWindow {
public:
    static void Show(const MatchEndEventArgs& args);

    void OnBackButtonPressed(UI::BackButtonEventArgs& args) override { args.IsHandled = true; }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("OnOkClicked", &TutorialMatchResultWindow::OnOkClicked);
    }

protected:
    std::optional<MatchEndEventArgs> _args;  // kept until OK is pressed

private:
    void OnOkClicked();
};

/// The end of a coach's challenge, with its reward. The reward is added to the wallet only when the server has saved
/// it.
class ChallengeMatchResultWindow : public TutorialMatchResultWindow {
public:
    static void Show(const MatchEndEventArgs& args, MatchResults::SaveTask save);

    template <class V> static void Fields(V& v) {
        TutorialMatchResultWindow::Fields(v);
        v("_titleLabel", &ChallengeMatchResultWindow::_titleLabel);
        v("_rewardsPanel", &ChallengeMatchResultWindow::_rewardsPanel);
        v("_skillPointsReward", &ChallengeMatchResultWindow::_skillPointsReward);
        v("_goldCoinsReward", &ChallengeMatchResultWindow::_goldCoinsReward);
        v("_premiumCoinsReward", &ChallengeMatchResultWindow::_premiumCoinsReward);
        v("_okButton", &ChallengeMatchResultWindow::_okButton);
    }

private:
    engine::Routine RewardRoutine(Data::RewardData reward, MatchResults::SaveTask save);

    engine::Ref<engine::Text> _titleLabel;
    engine::Ref<engine::SceneObject> _rewardsPanel, _okButton;
    engine::Ref<UI::AnimatedRewardView> _skillPointsReward, _goldCoinsReward, _premiumCoinsReward;
};
