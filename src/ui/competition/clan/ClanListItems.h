#pragma once

#include "data/competition/ClanSummary.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/lists/ListView.h"

// The rows of the lists of clubs and of their members.
namespace UI::Club {

class ClanMemberListItem : public ListItem<Data::ClanMemberSummary> {
public:
    template <class V> static void Fields(V& v) {
        ListItem::Fields(v);
        v("_memberNameLabel", &ClanMemberListItem::_memberNameLabel);
        v("_memberPlaceLabel", &ClanMemberListItem::_memberPlaceLabel);
        v("_memberRatingLabel", &ClanMemberListItem::_memberRatingLabel);
        v("_roleIcon", &ClanMemberListItem::_roleIcon);
        v("_ownMark", &ClanMemberListItem::_ownMark);
    }

private:
    void OnEnable() override;
    void OnSetData() override;
    void UpdateRoleIcon() const;

    engine::Ref<engine::Text> _memberNameLabel, _memberPlaceLabel, _memberRatingLabel;
    engine::Ref<engine::Image> _roleIcon;
    engine::Ref<engine::SceneObject> _ownMark;
};

class ClanSummaryListItem : public ListItem<Data::ClanSummary> {
public:
    template <class V> static void Fields(V& v) {
        ListItem::Fields(v);
        v("_clanNameLabel", &ClanSummaryListItem::_clanNameLabel);
        v("_membersCountLabel", &ClanSummaryListItem::_membersCountLabel);
        v("_ratingLabel", &ClanSummaryListItem::_ratingLabel);
        v("_positionLabel", &ClanSummaryListItem::_positionLabel);
        v("_positionPanel", &ClanSummaryListItem::_positionPanel);
    }

private:
    void OnSetData() override;

    engine::Ref<engine::Text> _clanNameLabel, _membersCountLabel, _ratingLabel, _positionLabel;
    engine::Ref<engine::SceneObject> _positionPanel;
};

}  // namespace UI::Club
