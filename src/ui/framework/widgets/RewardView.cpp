#include "ui/framework/widgets/RewardView.h"

#include "data/competition/LeagueResult.h"
#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"

namespace UI::Controls {
namespace {

const engine::LayoutClass<RewardView> rewardViewClass{"RewardView"};

void ShowGain(const engine::Ref<engine::SceneObject>& view, int amount) {
    if (!view) return;

    view->SetActive(amount > 0);
    if (auto* label = view->GetInChildren<engine::Text>(/*includeInactive*/ true))
        label->Set(engine::Format("+{0}", amount));
}

}  // namespace

void RewardView::SetData(const Data::LeagueReward& reward) {
    Object().SetActive(reward.Coins > 0 || reward.SkillPoints > 0);
    ShowGain(_premiumView, reward.PremiumCoins);
    ShowGain(_goldView, reward.Coins);
    ShowGain(_expView, reward.SkillPoints);
}

}  // namespace UI::Controls
