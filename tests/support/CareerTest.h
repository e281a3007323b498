#pragma once

#include <gtest/gtest.h>

#include "backend/requests/IBackend.h"
#include "core/session/Grid.h"
#include "profile/controller/PlayerController.h"
#include "support/GameRig.h"

/// What tests of a career share, whichever server it has.
struct CareerTest : testing::Test {
    using ErrorCode = Networking::ErrorCode;

    /// Until every request is answered and handled.
    void Settle() {
        int quietFrames = 0;
        Rig.Until([&] { return (quietFrames = Grid::Backend->HasRunningRequest() ? 0 : quietFrames + 1) > 4; });
    }

    ErrorCode Finish(const Networking::NetworkTaskPtr<>& task) {
        EXPECT_TRUE(Rig.Until([&] { return task->IsCompleted(); }));
        return task->ErrorCode();
    }

    static PlayerData& Profile() { return *Grid::PLC->PlayerData; }

    GameRig Rig;
};
