#include "ui/competition/clan/ClanInfoPage.h"

#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/Clans.h"
#include "data/rules/Ownership.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "ui/competition/clan/ClanForms.h"
#include "ui/competition/clan/ClubTab.h"
#include "ui/competition/clan/ClubWindow.h"
#include "ui/framework/blocking/GuardedAction.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/dialogs/NotEnoughCoinsWindow.h"
#include "ui/player/window/TotalPrice.h"

namespace UI::Club {
namespace {

using Clan = std::shared_ptr<Data::ClanInfo>;

void ShowUnlessFree(PriceView& view, Data::Price price) {
    view.SetPrice(price);
    view.Object().SetActive(!price.IsFree());
}

/// Returns whether the player can pay the price; if not, offers them coins.
bool CanPayOrOffer(const Player::TotalPrice& price) {
    const auto missing = price.FindUnaffordable();
    if (missing) NotEnoughCoinsWindow::Show(*missing);
    return !missing;
}

/// Shows the new member's club, whose place is their home from now on. `before` is their old home.
engine::Routine Arrive(ClubTypes before) {
    auto* window = dynamic_cast<ClubWindow*>(UIManager::GetOpenedWindow(ClubWindow::Id));
    AutobugAssertation::IsNotNull(window, "ClubWindow cannot be found");
    window->ClanTabHeader().Set(true);
    if (Grid::PLC->Location() != before) co_await ClubTab::MoveIn();
}

// These two routines are no members of the page, because they go on after it has closed: it closes on the way to
// another place.

engine::Routine JoinRoutine(Clan clan, engine::Ref<ClanInfoPage> page, engine::Ref<engine::SceneObject> indicator) {
    const ClubTypes before = Grid::PLC->Location();
    const auto join = Grid::PLC->JoinClanAsync(clan);
    {
        GuardedAction guard("Join clan", indicator);
        co_await guard.Await(join, GuardedAction::Errors::LeaveToCaller);
    }
    if (join->HasSucceeded() && join->Result().Status == Data::ClanMembershipRequestStatus::Accepted) {
        co_await Arrive(before);
    } else if (page) {
        page->Reload();
    }
}

engine::Routine ExpandAndJoinRoutine(Clan clan, engine::Ref<engine::SceneObject> indicator) {
    const ClubTypes before = Grid::PLC->Location();
    GuardedAction guard("Expand and join", indicator);
    const auto join = Grid::PLC->ExpandAndJoinClanAsync(clan);
    co_await guard.Await(join);

    if (join->HasSucceeded()) co_await Arrive(before);
}

}  // namespace

const engine::LayoutClass<ClanInfoPage> clanInfoPageClass{"ClanInfoPage"};

void ClanInfoPage::Show(const Data::ClanSummary& summary) {
    Host()->PushPage(*this);
    LoadClan(summary.Id);
}

void ClanInfoPage::OnClanLoaded() {
    const PlayerData& player = *Grid::PLC->PlayerData;
    const Data::Price joinPrice = PlayerDataUtility::GetJoinPrice(player, *Clan());
    ShowUnlessFree(*_joinPrice, joinPrice);
    _joinButton->Object().SetActive(PlayerDataUtility::CanJoinClan(player, *Clan()));

    const Data::Price expandPrice = PlayerDataUtility::GetExpandClanPrice(player, *Clan());
    _expandPrice->SetPrice(expandPrice);
    ShowUnlessFree(*_expandJoinPrice, joinPrice);
    _expandAndJoinButton->Object().SetActive(PlayerDataUtility::CanExpandAndJoinClan(player, *Clan()));
    _expandAndJoinButton->SetInteractable(Grid::PLC->CanPay(joinPrice) || Grid::PLC->CanPay(expandPrice));

    const std::string reason = WhatKeepsOut();
    _lockedLabel->Object().SetActive(!reason.empty());
    _lockedLabel->Set(reason);
}

std::string ClanInfoPage::WhatKeepsOut() const {
    using Texts = LocalizationManager;

    const Data::ClanInfo& clan = *Clan();
    if (Grid::PLC->EloRating() < clan.MinRating) return Texts::Text("club.clan.locked.rating");
    if (!Grid::PLC->IsLocationPurchased(*GameConfig::GetClub(clan.Location)))
        return Texts::Text("club.clan.locked.location");
    if (std::ssize(clan.Members) >= clan.MaxMembersCount) return Texts::Text("club.clan.locked.full");
    if (Grid::PLC->IsClanMember()) return Texts::Text("club.clan.locked.member");
    if (!Grid::PLC->IsJoinClanUnlocked())
        return Texts::Format("required.level.format", GameConfig::UnlockJoinClanPlayerLevel);
    return "";
}

void ClanInfoPage::OnSettingsClicked() {
    _clanSettingsPage->Show(Clan());
}

void ClanInfoPage::OnJoinClicked() {
    if (CanPayOrOffer(PlayerDataUtility::GetJoinPrice(*Grid::PLC->PlayerData, *Clan())))
        engine::Runner::Start(JoinRoutine(Clan(), this, &OperationIndicator()));
}

void ClanInfoPage::OnExpandAndJoinClicked() {
    const PlayerData& player = *Grid::PLC->PlayerData;
    Player::TotalPrice price = PlayerDataUtility::GetJoinPrice(player, *Clan());
    price.Add(PlayerDataUtility::GetExpandClanPrice(player, *Clan()));
    if (CanPayOrOffer(price)) engine::Runner::Start(ExpandAndJoinRoutine(Clan(), &OperationIndicator()));
}

}  // namespace UI::Club
