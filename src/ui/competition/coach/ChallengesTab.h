#pragma once

#include "data/catalogue/TrainingChallengeInfo.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/lists/ListView.h"
#include "ui/framework/tabs/TabPage.h"

namespace UI::Coach {

/// A lesson that pays a reward once. What the player still lacks for it stands in place of the reward.
class TrainingChallengeListItem : public ListItem<Data::TrainingChallengeInfo> {
public:
    template <class V> static void Fields(V& v) {
        ListItem::Fields(v);
        v("_sign", &TrainingChallengeListItem::_sign);
        v("_nameLabel", &TrainingChallengeListItem::_nameLabel);
        v("_rewardPanel", &TrainingChallengeListItem::_rewardPanel);
        v("_rewardLabel", &TrainingChallengeListItem::_rewardLabel);
        v("_completedPanel", &TrainingChallengeListItem::_completedPanel);
        v("_requirementsPanel", &TrainingChallengeListItem::_requirementsPanel);
        v("_requirementsLabel", &TrainingChallengeListItem::_requirementsLabel);
    }

private:
    void OnSetData() override;

    engine::Ref<engine::Image> _sign;
    engine::Ref<engine::Text> _nameLabel, _rewardLabel, _requirementsLabel;
    engine::Ref<engine::SceneObject> _rewardPanel, _completedPanel, _requirementsPanel;
};

/// A click on a challenge starts it.
class ChallengesTab : public TabPage {
public:
    ListView& ChallengesList() const { return *_challengesList; }

    template <class V> static void Fields(V& v) {
        TabPage::Fields(v);
        v("_challengesList", &ChallengesTab::_challengesList);
        v("OnChallengeClicked", &ChallengesTab::OnChallengeClicked);
    }

private:
    void OnShow() override;
    void OnChallengeClicked(const ListItemEventArgs& clicked);

    engine::Ref<ListView> _challengesList;
};

}  // namespace UI::Coach
