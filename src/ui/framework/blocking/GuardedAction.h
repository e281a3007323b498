#pragma once

#include <functional>
#include <string>

#include "backend/tasks/INetworkTask.h"
#include "engine/scene/SceneObject.h"
#include "ui/framework/blocking/FullScreenBlocker.h"

namespace UI {

/// Guards what a window does while it waits for the server: blocks all input and shows the window's busy sign, and
/// undoes both on every way out, also when the routine is stopped or throws.
///
/// UI::GuardedAction guard("Apply Racket", _progressIndicator);
/// const auto task = Grid::PLC->EquipRacket(racket);
/// co_await guard.Await(task);
/// if (task->HasSucceeded()) Refresh();
class [[nodiscard]] GuardedAction {
public:
    enum class Errors {
        Show,                // through ShowError
        ShowUnlessCanceled,  // but not if the player has given up in the retry window, and so knows
        LeaveToCaller
    };

    /// `busySign` is an object of the window that the layout hides; it may be none.
    explicit GuardedAction(std::string reason, engine::Ref<engine::SceneObject> busySign = nullptr);
    GuardedAction(const GuardedAction&) = delete;
    ~GuardedAction() { ShowSign(false); }

    /// Waits for the task, hides the sign and shows the task's error. Input stays blocked, and another task may follow.
    engine::Routine Await(Networking::NetworkTaskPtr<> task, Errors errors = Errors::Show);

    /// After a purchase from an offer that has ended, the player only has to know it. All else is left to
    /// UIManager::ShowErrorMessage, and the game is loaded anew.
    static void ShowError(Networking::ErrorCode code, std::string_view message);

    /// Lets input through before the end, for a routine that goes on to ask the player something.
    void Release();

    /// Guards one task, outside any routine. `onSuccess` runs when input is let through again.
    static engine::Handle Run(std::string reason, engine::Ref<engine::SceneObject> busySign,
                              Networking::NetworkTaskPtr<> task, std::function<void()> onSuccess = {},
                              Errors errors = Errors::Show);

private:
    void ShowSign(bool isShown) const;

    FullScreenBlocker _blocker;
    engine::Ref<engine::SceneObject> _busySign;
};

}  // namespace UI
