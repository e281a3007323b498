#pragma once

#include <cstdint>
#include <functional>

#include "core/types/MatchTypes.h"
#include "core/types/PlayerCourtSides.h"
#include "recording/format/RecordFormatMode.h"
#include "support/GameRig.h"

class Character;

struct TestMatchSettings {
    std::int32_t Seed = 1;
    MatchTypes Type = MatchTypes::Server;
    bool IsTiebreakOnly = true;
    /// Without it both characters wait for the test's orders, and nobody serves unasked.
    bool IsPlayedByWalls = false;
    RecordFormatMode Format = RecordFormatMode::Animation;
};

/// The real match on the clay court, without a window. It is created with its first serve begun.
class TestMatch : public GameRig {
public:
    explicit TestMatch(TestMatchSettings settings = {});

    Character& Player(PlayerCourtSides side) const;

    /// Steps until the condition holds, and tells how many it took. It fails the test after `maxSteps`.
    int StepsUntil(const std::function<bool()>& condition, int maxSteps = 3000);

    /// The referee decides the rally at once. WinPointAndWalkBack returns in the step of the second arrival.
    void WinPoint(PlayerCourtSides winner);
    void WinPointAndWalkBack(PlayerCourtSides winner);
    /// Skips the walk, and returns when the next serve has begun.
    void SkipToNextServe();
};
