#pragma once

#include "core/types/MatchTypes.h"
#include "engine/base/Event.h"

struct HitBallEventArgs;
struct PlayerData;

namespace Tutorial {

class AdaptiveTutorialController;

/// Stops a training match for a short lesson: when a hint was let pass, and when a ball that was aimed in flies out, a
/// stroke is difficult or the breath gets short for one of the first times. A part of AdaptiveTutorialController.
class LessonTriggers {
public:
    explicit LessonTriggers(AdaptiveTutorialController& assistant) : _assistant(assistant) {}

    void Listen(engine::Connections& subscriptions);

    // In every physics step.
    void CheckMissedShotPoint();
    void CheckMissedRecovery();

    /// Whether it may be explained once more why a ball flies out. Swipes and taps have a count each.
    static bool CanDisplayOutOfCourtHintForPlayer(const PlayerData& playerData, bool isSwipeShot);
    /// A beginner who has not seen that lesson is led into it.
    static bool IsMatchCanForceMiss(const PlayerData& playerData, MatchTypes matchType);

private:
    static void OnHitBall(const HitBallEventArgs& hit);
    static void OnShotAnimationStart();
    static void OnStaminaModified();
    static void OnScreenChanged();

    AdaptiveTutorialController& _assistant;
};

}  // namespace Tutorial
