#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/runtime/FixedCoroutine.h"
#include "engine/scene/Component.h"

/// Runs the timing of the match at the start of every physics step: first what frame code has handed to the step,
/// then the fixed-step routines in the order of their start. Grid::FixedUpdateCoroutinesHandler.
class FixedUpdateCoroutinesHandler : public engine::Component {
public:
    /// One action for the next pass; storing replaces. It waits there while the clock stands.
    using Slot = std::function<void()>;

    /// In the order in which they run. An action may fill a later slot for this pass, an earlier one for the next.
    Slot ServeToExecute;
    Slot CourtTouchEventToExecute;
    Slot ServeGameActionToExecutes;
    Slot InteruptTransitionActionToExecute;
    Slot ActivatePowerShotActionToExecute;
    Slot ServeTossAction;

    /// True from the start of a step until the slots have run.
    bool IsNewFrame = false;

    /// For the commands that a lesson waits for with the clock stopped: then the action runs inside the call.
    static void RunInStep(Slot& slot, Slot action);

    static void InvokeActionAndSetToNull(Slot& slot);

    /// The body runs up to its first wait inside the call. It ends when it is stopped, or with `owner`: a member
    /// function passes its `this`.
    std::shared_ptr<FixedCoroutine> StartFixedCoroutine(engine::FixedRoutine body,
                                                        const engine::Mortal* owner = nullptr);

    /// The routine must be there.
    void StopFixedCoroutine(const std::shared_ptr<FixedCoroutine>& routine);

    /// Takes none too, and empties the caller's variable.
    static void StopFixedCoroutineNullCheck(std::shared_ptr<FixedCoroutine>& routine);

protected:
    void OnEnable() override;
    void OnDestroy() override;

private:
    void RunPass();
    void RemoveFinished();

    std::vector<std::shared_ptr<FixedCoroutine>> _fixedCoroutines;
};
