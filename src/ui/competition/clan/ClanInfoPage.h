#pragma once

#include "data/competition/ClanSummary.h"
#include "engine/ui/controls/Button.h"
#include "ui/competition/clan/IClanMembersPage.h"
#include "ui/framework/widgets/PriceView.h"

namespace UI::Club {

class ClanSettingsPage;

/// A club that the player has found, and may join. In a full one they can buy a place first.
class ClanInfoPage : public IClanMembersPage {
public:
    /// Shows the page on top of the list from which the club was chosen.
    void Show(const Data::ClanSummary& summary);

    engine::Button& JoinButton() const { return *_joinButton; }

    template <class V> static void Fields(V& v) {
        IClanMembersPage::Fields(v);
        v("_joinButton", &ClanInfoPage::_joinButton);
        v("_joinPrice", &ClanInfoPage::_joinPrice);
        v("_expandAndJoinButton", &ClanInfoPage::_expandAndJoinButton);
        v("_expandPrice", &ClanInfoPage::_expandPrice);
        v("_expandJoinPrice", &ClanInfoPage::_expandJoinPrice);
        v("_lockedLabel", &ClanInfoPage::_lockedLabel);
        v("_clanSettingsPage", &ClanInfoPage::_clanSettingsPage);
        v("OnBackClicked", &ClanInfoPage::OnBackClicked);
        v("OnSettingsClicked", &ClanInfoPage::OnSettingsClicked);
        v("OnJoinClicked", &ClanInfoPage::OnJoinClicked);
        v("OnExpandAndJoinClicked", &ClanInfoPage::OnExpandAndJoinClicked);
    }

private:
    void OnEnable() override { OperationIndicator().SetActive(false); }
    void OnClanLoaded() override;
    /// Why the player cannot join this club, in their language; empty if they can.
    std::string WhatKeepsOut() const;

    void OnBackClicked() { Host()->PopPage(); }
    void OnSettingsClicked();
    void OnJoinClicked();
    void OnExpandAndJoinClicked();

    engine::Ref<engine::Button> _joinButton, _expandAndJoinButton;
    engine::Ref<PriceView> _joinPrice, _expandPrice, _expandJoinPrice;
    engine::Ref<engine::Text> _lockedLabel;
    engine::Ref<ClanSettingsPage> _clanSettingsPage;
};

}  // namespace UI::Club
