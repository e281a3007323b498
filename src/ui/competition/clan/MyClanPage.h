#pragma once

#include "engine/ui/controls/Button.h"
#include "ui/competition/clan/IClanMembersPage.h"
#include "ui/framework/widgets/PriceView.h"

namespace UI::Club {

class ClanSettingsPage;
class NoClanPage;

/// The player's own club, and what they may do in it.
class MyClanPage : public IClanMembersPage {
public:
    /// Shows the page in place of whatever its host shows.
    void Show() { Host()->Replace(*this); }

    engine::Button& ExpandButton() const { return *_expandButton; }
    engine::Button& FriendlyMatchButton() const { return *_friendlyMatchButton; }

    template <class V> static void Fields(V& v) {
        IClanMembersPage::Fields(v);
        v("_membersCountText", &MyClanPage::_membersCountText);
        v("_leaveClanButton", &MyClanPage::_leaveClanButton);
        v("_deleteClanButton", &MyClanPage::_deleteClanButton);
        v("_kickButton", &MyClanPage::_kickButton);
        v("_expandButton", &MyClanPage::_expandButton);
        v("_expandButton", &MyClanPage::_expandPrice);
        v("_expandHint", &MyClanPage::_expandHint);
        v("_friendlyMatchButton", &MyClanPage::_friendlyMatchButton);
        v("_friendlyMatchPrice", &MyClanPage::_friendlyMatchPrice);
        v("_noClanPage", &MyClanPage::_noClanPage);
        v("_clanSettingsPage", &MyClanPage::_clanSettingsPage);
        v("OnLeaveClicked", &MyClanPage::OnLeaveClicked);
        v("OnDeleteClicked", &MyClanPage::OnDeleteClicked);
        v("OnFriendlyMatchClicked", &MyClanPage::OnFriendlyMatchClicked);
        v("OnKickPlayerClicked", &MyClanPage::OnKickPlayerClicked);
        v("OnClanSettingsClicked", &MyClanPage::OnClanSettingsClicked);
        v("OnExpandClanClicked", &MyClanPage::OnExpandClanClicked);
    }

private:
    void OnCreate() override;
    void OnEnable() override;
    void OnClanLoaded() override;

    /// The member who is selected in the list, or none.
    const Data::ClanMemberSummary* SelectedMember() const;
    void UpdateMemberActions() const;
    void UpdatePlaces() const;
    /// Called once the player has left the club or deleted it.
    void LeaveForGood();

    void OnLeaveClicked();
    void OnDeleteClicked();
    void OnFriendlyMatchClicked();
    void OnKickPlayerClicked();
    void OnClanSettingsClicked();
    void OnExpandClanClicked();
    engine::Routine ExpandClanRoutine();

    engine::Ref<engine::Text> _membersCountText;
    engine::Ref<engine::SceneObject> _leaveClanButton, _deleteClanButton, _expandHint;
    engine::Ref<engine::Button> _kickButton, _expandButton, _friendlyMatchButton;
    engine::Ref<PriceView> _friendlyMatchPrice, _expandPrice;
    engine::Ref<NoClanPage> _noClanPage;
    engine::Ref<ClanSettingsPage> _clanSettingsPage;
};

}  // namespace UI::Club
