#include "ui/framework/blocking/GuardedAction.h"

#include "core/text/LocalizationManager.h"
#include "ui/framework/windows/MessageBox.h"
#include "ui/framework/windows/UIManager.h"

namespace UI {
namespace {

engine::Routine RunGuarded(std::string reason, engine::Ref<engine::SceneObject> busySign,
                           Networking::NetworkTaskPtr<> task, std::function<void()> onSuccess,
                           GuardedAction::Errors errors) {
    GuardedAction guard(std::move(reason), busySign);
    co_await guard.Await(task, errors);

    guard.Release();
    if (task->HasSucceeded() && onSuccess) onSuccess();
}

}  // namespace

GuardedAction::GuardedAction(std::string reason, engine::Ref<engine::SceneObject> busySign)
    : _blocker(std::move(reason)), _busySign(std::move(busySign)) {
    ShowSign(true);
}

engine::Routine GuardedAction::Await(Networking::NetworkTaskPtr<> task, Errors errors) {
    ShowSign(true);
    co_await task;

    ShowSign(false);
    const bool isKnown = errors == Errors::ShowUnlessCanceled && task->ErrorCode() == Networking::ErrorCode::Canceled;
    if (task->HasSucceeded() || errors == Errors::LeaveToCaller || isKnown) co_return;

    ShowError(task->ErrorCode(), task->ErrorMessage());
}

void GuardedAction::ShowError(Networking::ErrorCode code, std::string_view message) {
    if (code == Networking::ErrorCode::UnknownDiscount) {
        MessageBox::Show(LocalizationManager::Text("iap.failure.title"), LocalizationManager::Text(code),
                         MessageBoxButtons::Ok, {}, {}, /*closeOtherWindows*/ false);
    } else {
        UIManager::ShowErrorMessage(code, message);
    }
}

void GuardedAction::Release() {
    ShowSign(false);
    _blocker.Dispose();
}

engine::Handle GuardedAction::Run(std::string reason, engine::Ref<engine::SceneObject> busySign,
                                  Networking::NetworkTaskPtr<> task, std::function<void()> onSuccess, Errors errors) {
    return engine::Runner::Start(
        RunGuarded(std::move(reason), std::move(busySign), std::move(task), std::move(onSuccess), errors));
}

void GuardedAction::ShowSign(bool isShown) const {
    if (_busySign) _busySign->SetActive(isShown);
}

}  // namespace UI
