#pragma once

#include <functional>
#include <string>

#include "backend/tasks/INetworkTask.h"
#include "engine/scene/SceneObject.h"
#include "ui/framework/blocking/FullScreenBlocker.h"

namespace UI {

/// What a window does while it waits for the server: it blocks all input and shows its busy sign, and undoes both on
/// every way out, also when the routine is stopped or throws.
///
///     UI::GuardedAction guard("Apply Racket", _progressIndicator);
///     const auto task = Grid::PLC->EquipRacket(racket);
///     co_await guard.Await(task);
///     if (task->HasSucceeded()) Refresh();
class [[nodiscard]] GuardedAction {
public:
    enum class Errors {
        Show,                // through UIManager::ShowErrorMessage
        ShowUnlessCanceled,  // the player has given up in the retry window, and knows
        LeaveToCaller
    };

    /// The sign is hidden in the layout, and may be none.
    explicit GuardedAction(std::string reason, engine::Ref<engine::SceneObject> busySign = nullptr);
    GuardedAction(const GuardedAction&) = delete;
    ~GuardedAction() { ShowSign(false); }

    /// Waits for the task, hides the sign and shows the task's error. The blocker stays, and another task may follow.
    engine::Routine Await(Networking::NetworkTaskPtr<> task, Errors errors = Errors::Show);

    /// Lets input through before the end, for a routine that goes on to ask the player something.
    void Release();

    /// All of it for one task, outside any routine. `onSuccess` runs after the release.
    static engine::Handle Run(std::string reason, engine::Ref<engine::SceneObject> busySign,
                              Networking::NetworkTaskPtr<> task, std::function<void()> onSuccess = {},
                              Errors errors = Errors::Show);

private:
    void ShowSign(bool isShown) const;

    FullScreenBlocker _blocker;
    engine::Ref<engine::SceneObject> _busySign;
};

}  // namespace UI
