#pragma once

#include <cstdint>
#include <glm/vec3.hpp>
#include <optional>

#include "core/types/PlayerCourtSides.h"
#include "match/referee/GoalReasonTypes.h"

class ServePositions;

/// Follows the ball through a point and says when it is over, for whom and why. It tells nobody: the referee feeds it
/// what happens on the court and acts on its verdicts.
class RallyRules {
public:
    struct Verdict {
        PlayerCourtSides Winner;  // None for a first fault
        GoalReasonTypes Reason;

        bool operator==(const Verdict&) const = default;
    };

    struct LineCall {
        std::optional<RallyRules::Verdict> Verdict;  // none while the rally goes on
        glm::vec3 OutOfAreaDistance;                 // from the area that was tested last
    };

    /// How often the ball has bounced since the last strike.
    std::int32_t BallGroundTouchCount = 0;
    /// The side that struck last; `None` before the serve is struck.
    PlayerCourtSides LastShotFromSide = PlayerCourtSides::BottomPlayer;
    /// True from the start of a serve until it is struck.
    bool IsServing = false;

    /// The first serve of this point was a fault, and the second has not landed yet.
    bool HasFault() const { return _serveMissedCount > 0; }
    void ForgetFault() { _serveMissedCount = 0; }
    /// For a replay that begins at a second serve, or skips one.
    void SetFault(bool hasFault) { _serveMissedCount = hasFault; }

    /// Practice may start a rally with a ball that need not land in the service box.
    void OnNewServe(bool isServing, bool mustLandInBox);
    void OnHit(PlayerCourtSides side, bool isServe);
    /// The player could have reached the ball and gave no shot. It holds until the next strike.
    void SetMissingShootPoint(bool isMissing) { _missingShootPoint = isMissing; }

    LineCall OnBounce(glm::vec3 position, PlayerCourtSides hitter, const ServePositions& serve);
    std::optional<Verdict> OnOutOfGame(PlayerCourtSides hitter, PlayerCourtSides server);
    Verdict OnNet(PlayerCourtSides server);

private:
    LineCall JudgeServeBounce(glm::vec3 position, const ServePositions& serve);
    /// Two in one point are a double fault.
    Verdict Fault(PlayerCourtSides server, GoalReasonTypes firstReason, GoalReasonTypes secondReason);

    bool _isFirstHitInServe = false;  // the served ball has yet to land in its box
    std::int32_t _serveMissedCount = 0;
    bool _missingShootPoint = false;
};
