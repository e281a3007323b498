#pragma once

#include "recording/frames/TennisAction.h"

enum class OppMovesTowardsBallType : std::int32_t {
    OPPONENT_STILL,
    OPPONENT_MOVES_TOWARDS_BALL,
    OPPONENT_MOVES_FROM_BALL
};

/// A decision as the agents' library hears and gives it: the command and its circumstances, 86 bytes.
struct TennisActionExt {
    TennisAction Action;
    glm::vec3 ServePosition;
    bool IsPowered = false;
    bool IsPowerShotReady = false;
    bool IsSecondServe = false;

    /// From 0 to 3: see StaminaLevel.
    std::int32_t QuickRecoveryStamina = 0;

    /// From the shot's target to the opponent.
    float HpOppDistance = 0;
    float RecoveryDistance = 0;

    /// Seconds from the end of the own shot to the order to recover; never below 0.
    float RecoveryDelay = 0;
    OppMovesTowardsBallType OppDirection = OppMovesTowardsBallType::OPPONENT_STILL;

    /// The answer of an agent that has none.
    static TennisActionExt NotFound();

    /// The quarter in which a stamina from 0 to 1 lies.
    static std::int32_t StaminaLevel(float stamina) { return static_cast<std::int32_t>(stamina * 3.99); }

    bool IsServe() const { return Action.IsServeHitPoint(); }

    void Serialize(RecordBinaryWriter& writer) const;
    void Deserialize(RecordBinaryReader& reader);
};
