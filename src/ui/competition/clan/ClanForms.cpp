#include "ui/competition/clan/ClanForms.h"

#include "competition/clan/ClanController.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/ProfileQueries.h"
#include "engine/base/Strings.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "ui/competition/clan/MyClanPage.h"
#include "ui/framework/blocking/GuardedAction.h"
#include "ui/framework/windows/MessageBox.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/dialogs/NotEnoughCoinsWindow.h"
#include "ui/player/person/NameForm.h"

namespace UI::Club {

using Networking::ErrorCode;

const engine::LayoutClass<CreateClanPage> createClanPageClass{"CreateClanPage"};
const engine::LayoutClass<ClanSettingsPage> clanSettingsPageClass{"ClanSettingsPage"};

void ClanForm::OnFrame() {
    Player::NameForm::ShowPenalty(*_penaltyTimerText);
    SendButton().SetInteractable(IsAllowed() && !Player::NameForm::IsLocked() &&
                                 PlayerDataUtility::IsValidClanName(_nameField->OriginalText()));
}

ClanForm::Entries ClanForm::Entered() const {
    return {_nameField->OriginalText(), _descriptionField->OriginalText(),
            std::max(engine::ParseNumber<std::int32_t>(_ratingField->Get()).value_or(0), 0)};
}

void ClanForm::Enter(const Data::ClanInfo& clan) const {
    _nameField->SetOriginalText(clan.Name);
    _descriptionField->SetOriginalText(clan.Description);
    _ratingField->Set(std::to_string(clan.MinRating));
}

void ClanForm::SetEditable(bool isEditable) const {
    _nameField->SetInteractable(isEditable);
    _descriptionField->SetInteractable(isEditable);
    _ratingField->SetInteractable(isEditable);
}

void ClanForm::HideRefusals() const {
    _nameTakenView->SetActive(false);
    _badDescriptionText->SetActive(false);
}

bool ClanForm::ShowRefusal(ErrorCode errorCode) const {
    const bool isAboutName = errorCode == ErrorCode::ClanNameTaken || errorCode == ErrorCode::BadClanName;
    const bool isAboutDescription = errorCode == ErrorCode::BadClanDescription;
    _nameTakenView->SetActive(isAboutName);
    _badDescriptionText->SetActive(isAboutDescription);
    return isAboutName || isAboutDescription;
}

void CreateClanPage::OnEnable() {
    HideRefusals();
    _priceView->SetPrice(GameConfig::CreateClanPrice);
}

engine::Routine CreateClanPage::CreateClanRoutine() {
    if (!Grid::PLC->CanPay(GameConfig::CreateClanPrice)) {
        NotEnoughCoinsWindow::Show(GameConfig::CreateClanPrice);
        co_return;
    }

    GuardedAction guard("Create clan", &ActivityIndicator());
    HideRefusals();
    const Entries entries = Entered();
    const auto creation = Grid::PLC->CreateClanAsync(entries.Name, entries.Description, entries.MinRating);
    co_await guard.Await(creation, GuardedAction::Errors::LeaveToCaller);

    if (creation->HasSucceeded()) {
        _myClanPage->Show();
    } else {
        ShowRefusal(creation->ErrorCode());
    }
}

void ClanSettingsPage::Show(std::shared_ptr<Data::ClanInfo> clan) {
    AutobugAssertation::IsNotNull(clan, "clan != null");
    _clanInfo = std::move(clan);
    Host()->PushPage(*this);
    Enter(*_clanInfo);
    SetEditable(IsAllowed());
    _applyButton->Object().SetActive(IsAllowed());
    HideRefusals();
}

bool ClanSettingsPage::IsAllowed() const {
    return _clanInfo && _clanInfo->LeaderId == Grid::PLC->PlayerData->ID;
}

void ClanSettingsPage::OnApplyClicked() {
    engine::Runner::Start(ApplySettingsRoutine(this, _clanInfo, Entered()));
}

engine::Routine ClanSettingsPage::ApplySettingsRoutine(engine::Ref<ClanSettingsPage> page,
                                                       std::shared_ptr<Data::ClanInfo> clan, Entries entries) {
    GuardedAction guard("Apply clan settings", &page->ActivityIndicator());
    page->HideRefusals();
    const auto change = Grid::CC().SetClanSettingsAsync(clan, entries.Name, entries.Description, entries.MinRating);
    co_await guard.Await(change, GuardedAction::Errors::LeaveToCaller);

    if (change->HasSucceeded()) {
        if (page->IsActiveAndEnabled()) page->OnBackClicked();
    } else if (change->ErrorCode() == ErrorCode::ConnectionError) {
        const auto retry = [page, clan, entries] { engine::Runner::Start(ApplySettingsRoutine(page, clan, entries)); };
        MessageBox::Show("", LocalizationManager::Text(ErrorCode::ConnectionError), MessageBoxButtons::Retry, retry,
                         /*noCallback*/ {}, /*closeOtherWindows*/ true);
    } else if (!page->ShowRefusal(change->ErrorCode())) {
        UIManager::ShowErrorMessage(change->ErrorCode(), change->ErrorMessage());
    }
}

}  // namespace UI::Club
