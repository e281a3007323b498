#include <gtest/gtest.h>

#include "recording/replay/ActionReplayExecutionController.h"
#include "support/TestRig.h"

TEST(ActionReplayExecutionController, RunsWhatIsQueuedMeanwhileBeforeItsEventAndSkipsWhatWasRemoved) {
    engine::TestRig rig;
    auto& actions = rig.Create("middle").Add<ActionReplayExecutionController>().ActionsToExecute;
    std::string order;
    const auto listener = ActionReplayExecutionController::MiddleFixedUpdate.Connect([&] { order += '|'; });

    const auto first = actions.Add([&] {
        order += 'a';
        actions.Add([&] { order += 'c'; });
    });
    actions.Remove(actions.Add([&] { order += 'x'; }));
    actions.Add([&] { order += 'b'; });
    rig.Steps(1);

    actions.Add([&] { order += 'd'; });
    actions.Remove(first);  // long gone: it must not hit the new one
    rig.Steps(1);
    EXPECT_EQ(order, "abc|d|");
}
