#pragma once

#include "data/profile/DailyBonusState.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "ui/menus/rewards/RewardDataView.h"

namespace UI::DailyReward {

/// One of the three cards. It lies face down until it is flipped.
class DailyRewardListItem : public engine::Button {
public:
    engine::Event<DailyRewardListItem&> Clicked;

    /// `place` is the card's place in the row, from 0. It shifts the idle animation, so that the cards do not all move
    /// at once.
    void Init(int place) const;
    void SetData(const Data::DailyRewardEntry& data) const;
    void Flip(bool selected) const;
    /// Moves the card to the middle, in front of the others.
    void Zoom() const;
    /// Moves the card to the other's place, while the other one moves to the middle.
    void MakeWayFor(const DailyRewardListItem& other) const;

    template <class V> static void Fields(V& v) {
        Button::Fields(v);
        v("_amounts", &DailyRewardListItem::_amounts);
        v("_picture", &DailyRewardListItem::_picture);
        v("_selectedPanel", &DailyRewardListItem::_selectedPanel);
    }

protected:
    void OnClick() override;

private:
    engine::Ref<RewardDataView> _amounts;
    engine::Ref<engine::Image> _picture;
    engine::Ref<engine::SceneObject> _selectedPanel;
};

/// One day in the row of the week's rewards, with the factor by which its reward grows.
class DayNumberView : public engine::Component {
public:
    /// Days count from 1.
    void Init(int day);
    /// Ticks the day off if it is before `rewardLevel`, marks it if it is that one, and greys it if it is after it.
    void UpdateState(int rewardLevel) const;
    /// Ticks the day off.
    void ToggleState() const { _checkMark->SetActive(true); }

    template <class V> static void Fields(V& v) {
        v("_dayLabel", &DayNumberView::_dayLabel);
        v("_multiplierLabel", &DayNumberView::_multiplierLabel);
        v("_checkMark", &DayNumberView::_checkMark);
        v("_todayMark", &DayNumberView::_todayMark);
    }

protected:
    void OnEnable() override { UpdateDayLabel(); }

private:
    void UpdateDayLabel() const;

    engine::Ref<engine::Text> _dayLabel, _multiplierLabel;
    engine::Ref<engine::SceneObject> _checkMark, _todayMark;
    int _day = 1;
};

}  // namespace UI::DailyReward
