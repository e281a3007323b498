#include "ui/menus/rewards/DailyRewardViews.h"

#include "core/text/LocalizationManager.h"
#include "engine/base/Strings.h"
#include "engine/ui/animation/UiAnimator.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/animations/TweenPosition.h"
#include "ui/framework/effects/MaterialEffects.h"

namespace UI::DailyReward {
namespace {

constexpr glm::vec3 ZoomedPosition{0, -20, 0};
constexpr float ZoomSeconds = 0.5f;
constexpr float IdleStep = 0.5f;  // seconds

const engine::LayoutClass<DailyRewardListItem> dailyRewardListItemClass{"DailyRewardListItem"};
const engine::LayoutClass<DayNumberView> dayNumberViewClass{"DayNumberView"};

/// The picture of the most precious thing in the reward.
engine::UiSprite PictureOf(const Data::DailyRewardEntry& entry) {
    if (entry.PremiumCoins > 0) return engine::UiSprite::Named("ui/products/premiumcoins25");
    if (entry.SkillPoints > 0) return engine::UiSprite::Named("ui/products/skillpoints50");
    return entry.GoldCoins > 0 ? engine::UiSprite::Named("ui/products/600coins") : engine::UiSprite();
}

}  // namespace

void DailyRewardListItem::Init(int place) const {
    Object().Get<engine::UiAnimator>()->SetFloat("IdleOffset", static_cast<float>(place) * IdleStep);
}

void DailyRewardListItem::SetData(const Data::DailyRewardEntry& data) const {
    _amounts->SetData({data.SkillPoints, data.GoldCoins, data.PremiumCoins});
    _picture->SetSprite(PictureOf(data));
}

void DailyRewardListItem::Flip(bool selected) const {
    _selectedPanel->SetActive(selected);
    Object().Get<engine::UiAnimator>()->SetTrigger("Flip");
}

void DailyRewardListItem::Zoom() const {
    Object().Get<engine::UiAnimator>()->SetTrigger("Zoom");
    Object().SetSiblingIndex(Object().Parent()->ChildCount() - 1);
    Tweens::TweenPosition::MoveTo(Object(), ZoomedPosition, ZoomSeconds, Tweens::Easing::Linear,
                                  /*useLocalSpace*/ true);
}

void DailyRewardListItem::MakeWayFor(const DailyRewardListItem& other) const {
    Tweens::TweenPosition::MoveTo(Object(), {other.Rectangle().LocalPosition(), 0}, ZoomSeconds, Tweens::Easing::Linear,
                                  /*useLocalSpace*/ true);
}

void DailyRewardListItem::OnClick() {
    Button::OnClick();
    Clicked.Raise(*this);
}

void DayNumberView::Init(int day) {
    _day = day;
    UpdateDayLabel();
}

void DayNumberView::UpdateState(int rewardLevel) const {
    for (auto* grey : Object().GetAllInChildren<Effects::GrayscaleEffect>()) grey->SetEnabled(_day > rewardLevel);
    _checkMark->SetActive(_day < rewardLevel);
    _todayMark->SetActive(_day == rewardLevel);
}

void DayNumberView::UpdateDayLabel() const {
    _dayLabel->Set(LocalizationManager::Format("dailyreward.day.format", _day));
    const std::string multiplier = engine::Format("x{0:0.0}", _day * 0.5 + 0.5);
    _multiplierLabel->Set(engine::ReplaceAll(multiplier, ".", LocalizationManager::Text("number.point")));
}

}  // namespace UI::DailyReward
