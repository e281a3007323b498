#pragma once

#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/animations/ValueAnimations.h"

class Portrait;

// The counters that show what the player owns and has reached. Each is updated when the profile changes, and keeps its
// text while there is no profile.

namespace UI {

/// The coins and premium coins. On the main screen a click on either amount opens the shop, which sells them.
class PlayerCoinsView : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("_goldCoinsLabel", &PlayerCoinsView::_goldCoinsLabel, engine::MayBeAbsent);
        v("_premiumCoinsLabel", &PlayerCoinsView::_premiumCoinsLabel, engine::MayBeAbsent);
        v("OnGoldCoinsClicked", &PlayerCoinsView::OnGoldCoinsClicked);
        v("OnPremiumCoinsClicked", &PlayerCoinsView::OnPremiumCoinsClicked);
    }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnGoldCoinsClicked();
    void OnPremiumCoinsClicked();
    void UpdateGoldCoinsLabel(bool immediate) const;
    void UpdatePremiumCoinsLabel(bool immediate) const;

    engine::Ref<Effects::TextCounterAnimation> _goldCoinsLabel, _premiumCoinsLabel;
};

/// The level, with a bar for the way to the next one. On the main screen a click opens the player's skills.
class PlayerLevelView : public engine::Component {
public:
    /// The way to the next level, from 0 to 1; 1 at the highest level.
    static float ProgressOf(std::int32_t level, std::int32_t experience);

    template <class V> static void Fields(V& v) {
        v("_levelLabel", &PlayerLevelView::_levelLabel, engine::MayBeAbsent);
        v("_levelSlider", &PlayerLevelView::_levelSlider, engine::MayBeAbsent);
        v("OnLevelClicked", &PlayerLevelView::OnLevelClicked);
    }

protected:
    void OnEnable() override;

private:
    void OnSkillPointsChanged();
    void OnLevelClicked();
    void UpdateLevel(bool immediately) const;
    void UpdateExpSlider(bool immediately) const;

    engine::Ref<Effects::ReplaceTextAnimation> _levelLabel;
    engine::Ref<Effects::SliderAnimation> _levelSlider;
    std::int32_t _levelValue = 1;  // the level that the label shows
};

/// The rating. On the main screen a click opens the leaderboard.
class PlayerRatingView : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("_valueLabel", &PlayerRatingView::_valueLabel);
        v("OnRatingClicked", &PlayerRatingView::OnRatingClicked);
    }

protected:
    void OnEnable() override;

private:
    void OnRatingClicked();

    engine::Ref<Effects::TextCounterAnimation> _valueLabel;
};

/// Makes the Portrait beside it show the player, and keeps it up to date.
class OwnPortraitView : public engine::Component {
protected:
    void OnEnable() override;

private:
    void Refresh() const;
};

}  // namespace UI
