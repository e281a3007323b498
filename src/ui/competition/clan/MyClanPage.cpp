#include "ui/competition/clan/MyClanPage.h"

#include "competition/clan/ClanController.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/match/MatchStarter.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/Clans.h"
#include "engine/base/Log.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "ui/competition/clan/ClanForms.h"
#include "ui/competition/clan/ClanTabPage.h"
#include "ui/framework/blocking/GuardedAction.h"
#include "ui/framework/windows/MessageBox.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/dialogs/MatchDurationWindow.h"
#include "ui/menus/dialogs/NotEnoughCoinsWindow.h"
#include "ui/menus/hints/UnlimitedGameplayHints.h"

namespace UI::Club {
namespace {

void Ask(std::string_view titleKey, std::string text, std::function<void()> doIt) {
    MessageBox::Show(LocalizationManager::Text(titleKey), std::move(text), std::move(doIt), /*noCallback*/ {},
                     /*closeOtherWindows*/ false);
}

}  // namespace

const engine::LayoutClass<MyClanPage> myClanPageClass{"MyClanPage"};

void MyClanPage::OnCreate() {
    IClanMembersPage::OnCreate();
    WhileAlive += MembersList().SelectionChanged.Connect([this](const ListItemEventArgs&) { UpdateMemberActions(); });
}

void MyClanPage::OnEnable() {
    if (!Grid::PLC->PlayerData) return;

    _friendlyMatchButton->SetInteractable(false);
    _friendlyMatchPrice->SetPrice(GameConfig::FriendlyMatchPrice);
    OperationIndicator().SetActive(false);
    if (Grid::PLC->IsClanMember()) LoadClan(Grid::PLC->PlayerData->Clan.ClanId);
}

void MyClanPage::OnClanLoaded() {
    const PlayerData& player = *Grid::PLC->PlayerData;
    _leaveClanButton->SetActive(Clan()->LeaderId != player.ID);
    _deleteClanButton->SetActive(PlayerDataUtility::CanDisbandClan(player, *Clan()));
    UpdateMemberActions();
    UpdatePlaces();
    _expandHint->SetActive(ExpandClanHint::ShouldShow());
}

const Data::ClanMemberSummary* MyClanPage::SelectedMember() const {
    return MembersList().SelectedValue<Data::ClanMemberSummary>();
}

void MyClanPage::UpdateMemberActions() const {
    const PlayerData& player = *Grid::PLC->PlayerData;
    const Data::ClanMemberSummary* member = SelectedMember();
    _friendlyMatchButton->SetInteractable(member && member->PlayerId != player.ID &&
                                          Grid::PLC->CanPay(GameConfig::FriendlyMatchPrice));
    _kickButton->Object().SetActive(PlayerDataUtility::CanKickPlayers(player));
    _kickButton->SetInteractable(member && PlayerDataUtility::CanKickPlayer(player, *member));
}

void MyClanPage::UpdatePlaces() const {
    const PlayerData& player = *Grid::PLC->PlayerData;
    _expandButton->Object().SetActive(PlayerDataUtility::CanExpandClan(player, *Clan()));
    _expandPrice->SetPrice(PlayerDataUtility::GetExpandClanPrice(player));
    _membersCountText->Set(engine::Format("{0}/{1}", Clan()->Members.size(), Clan()->MaxMembersCount));
}

void MyClanPage::OnFriendlyMatchClicked() {
    const Data::ClanMemberSummary* member = SelectedMember();
    AutobugAssertation::IsNotNull(member, "Clan member for friendly match cannot be null");
    const std::string playerId = member->PlayerId;
    UIManager::CloseAllWindows();
    MatchDurationWindow::ShowOrNot(
        [playerId] { Grid::SEC->Matches().StartFriendlyMatch(playerId, FriendlyMatchType::Club); });
}

void MyClanPage::LeaveForGood() {
    UIManager::OpenInGameMainUI();
    _noClanPage->Show();
}

void MyClanPage::OnLeaveClicked() {
    Ask("leaveclan.title", LocalizationManager::Text("leaveclan.text"), [page = engine::Ref(this)] {
        GuardedAction::Run(
            "Leave clan", &page->OperationIndicator(), Grid::PLC->LeaveClanAsync(), [page] { page->LeaveForGood(); },
            GuardedAction::Errors::LeaveToCaller);
    });
}

void MyClanPage::OnDeleteClicked() {
    Ask("disbandclan.title", LocalizationManager::Text("disbandclan.text"), [page = engine::Ref(this)] {
        GuardedAction::Run(
            "Delete clan", &page->OperationIndicator(), Grid::CC().DeleteClanAsync(), [page] { page->LeaveForGood(); },
            GuardedAction::Errors::LeaveToCaller);
    });
}

void MyClanPage::OnKickPlayerClicked() {
    if (!SelectedMember()) return;

    const Data::ClanMemberSummary member = *SelectedMember();
    Ask("kickmember.title", LocalizationManager::Format("kickmember.text.format", engine::Text::Foreign(member.Name)),
        [page = engine::Ref(this), member] {
            GuardedAction::Run(
                "Kick member", &page->OperationIndicator(), Grid::CC().KickPlayerAsync(page->Clan(), member),
                [page] {
                    page->ShowMembers();
                    page->UpdatePlaces();
                },
                GuardedAction::Errors::LeaveToCaller);
        });
}

void MyClanPage::OnClanSettingsClicked() {
    _clanSettingsPage->Show(Clan());
}

void MyClanPage::OnExpandClanClicked() {
    const Data::Price price = PlayerDataUtility::GetExpandClanPrice(*Grid::PLC->PlayerData);
    if (Grid::PLC->CanPay(price)) {
        Start(ExpandClanRoutine());
    } else {
        NotEnoughCoinsWindow::Show(price);
    }
}

engine::Routine MyClanPage::ExpandClanRoutine() {
    GuardedAction guard("Purchase clan place", &OperationIndicator());
    const auto purchase = Grid::PLC->ExpandClanAsync();
    co_await guard.Await(purchase, GuardedAction::Errors::LeaveToCaller);

    engine::Log::Info(engine::Format("ExpandClan complete:{0} {1}", purchase->ErrorCode(), purchase->ErrorMessage()));
    if (purchase->HasSucceeded()) {
        Clan()->MaxMembersCount = Grid::PLC->PlayerData->ClanInfo->MaxMembersCount;
        UpdatePlaces();
    } else {
        Reload();  // another member may have bought a place just before, and the price has risen
    }
}

}  // namespace UI::Club
