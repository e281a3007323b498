#include "ui/player/person/NameForm.h"

#include "backend/tasks/INetworkTask.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/util/TimeUtility.h"
#include "data/rules/ProfileQueries.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/windows/UIManager.h"

namespace UI::Player {

const engine::LayoutClass<NameForm> nameFormClass{"NameForm"};

bool NameForm::HasValidName() const {
    return PlayerDataUtility::IsValidPlayerName(Name());
}

bool NameForm::HasNewName() const {
    return HasValidName() && Name() != Grid::PLC->PlayerData->Name;
}

std::int64_t NameForm::PenaltyLeft() {
    return Grid::PLC->BadNamePenaltyTimestamp - TimeUtility::UnixTimeStampNow();
}

void NameForm::ShowPenalty(engine::Text& timer) {
    timer.Object().Parent()->SetActive(IsLocked());
    if (IsLocked()) timer.Set(TimeUtility::MillisecondsToString(PenaltyLeft()));
}

void NameForm::OnFrame() {
    ShowPenalty(*_penaltyTimerText);
    ShowWhatIsMissing();
}

void NameForm::ShowWhatIsMissing() {
    const bool isTooShort = !Name().empty() && !HasValidName();
    if (std::exchange(_isTooShort, isTooShort) == isTooShort) return;

    _nameTakenGo->Set(LocalizationManager::GetErrorDescription(Networking::ErrorCode::NeedMoreSymbols));
    _nameTakenGo->Object().SetActive(isTooShort);
}

void NameForm::Reset() const {
    HideError();
    _nameField->SetOriginalText(Grid::PLC->PlayerData->Name);
}

bool NameForm::IsRefusal(Networking::ErrorCode error) {
    return error == Networking::ErrorCode::PlayerNameTaken || error == Networking::ErrorCode::BadPlayerName;
}

void NameForm::ShowError(const Networking::INetworkTask<>& task) const {
    if (!IsRefusal(task.ErrorCode())) {
        UIManager::ShowErrorMessage(task.ErrorCode(), task.ErrorMessage());
        return;
    }
    _nameTakenGo->Set(LocalizationManager::Text(task.ErrorCode()));
    _nameTakenGo->Object().SetActive(true);
}

}  // namespace UI::Player
