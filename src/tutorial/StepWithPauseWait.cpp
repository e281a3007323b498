#include "engine/ui/files/LayoutClass.h"
#include "tutorial/TutorialBasicStep.h"

namespace {

/// A step that lets the game run for a while after it has opened, and only then pauses it.
class StepWithPauseWait : public TutorialBasicStep {
public:
    template <class V> static void Fields(V& v) {
        TutorialBasicStep::Fields(v);
        v("pause-after", &StepWithPauseWait::PauseAfterTime);
    }

protected:
    void DoOpenStep() override {
        if (PauseAfterTime <= 0) return;

        StepResumeIfNeeded();
        _delayedPause = Start(ApplyPause());
    }

    void DoCloseStep(bool) override { _delayedPause.Stop(); }

private:
    engine::Routine ApplyPause() {
        co_await engine::Seconds{PauseAfterTime};
        StepPauseIfNeeded();
    }

    float PauseAfterTime = 0;  // seconds of the game's time
    engine::Handle _delayedPause;
};
const engine::LayoutClass<StepWithPauseWait> stepWithPauseWaitClass{"StepWithPauseWait"};

}  // namespace
