#pragma once

#include "recording/frames/TennisAction.h"

enum class OppMovesTowardsBallType : std::int32_t {
    OPPONENT_STILL,
    OPPONENT_MOVES_TOWARDS_BALL,
    OPPONENT_MOVES_FROM_BALL
};

/// A decision in the form in which the agents' library gets and returns it: the command and its circumstances, 86
/// bytes.
struct TennisActionExt {
    TennisAction Action;
    glm::vec3 ServePosition;
    bool IsPowered = false;
    bool IsPowerShotReady = false;
    bool IsSecondServe = false;

    /// From 0 to 3: see StaminaLevel.
    std::int32_t QuickRecoveryStamina = 0;

    /// How far the opponent is from the shot's target.
    float HpOppDistance = 0;
    float RecoveryDistance = 0;

    /// Seconds from the end of the character's own shot to the order to run back; never below 0.
    float RecoveryDelay = 0;
    OppMovesTowardsBallType OppDirection = OppMovesTowardsBallType::OPPONENT_STILL;

    /// The answer of an agent that knows none.
    static TennisActionExt NotFound();

    /// The quarter, from 0 to 3, of a stamina between 0 and 1.
    static std::int32_t StaminaLevel(float stamina) { return static_cast<std::int32_t>(stamina * 3.99); }

    bool IsServe() const { return Action.IsServeHitPoint(); }

    void Serialize(RecordBinaryWriter& writer) const;
    void Deserialize(RecordBinaryReader& reader);
};
