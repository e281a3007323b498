#include "ui/menus/rewards/RewardDataView.h"

#include "engine/ui/files/LayoutClass.h"

namespace UI {
namespace {

const engine::LayoutClass<RewardDataView> rewardDataViewClass{"RewardDataView"};

void ShowSignedAmount(engine::Text& label, std::int32_t amount) {
    label.Object().Parent()->SetActive(amount != 0);
    label.Set((amount > 0 ? "+" : "") + std::to_string(amount));
}

}  // namespace

void RewardDataView::SetData(const Data::RewardData& reward) const {
    ShowSignedAmount(*_premiumLabel, reward.PremiumCoins);
    ShowSignedAmount(*_goldLabel, reward.Coins);
    ShowSignedAmount(*_skillPointsLabel, reward.SkillPoints);
}

void RewardDataView::SetPlainData(const Data::RewardData& reward) const {
    _premiumLabel->Set(std::to_string(reward.PremiumCoins));
    _goldLabel->Set(std::to_string(reward.Coins));
    _skillPointsLabel->Set(std::to_string(reward.SkillPoints));
}

}  // namespace UI
