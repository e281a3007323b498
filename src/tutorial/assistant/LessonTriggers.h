#pragma once

#include <cstdint>

#include "core/types/MatchTypes.h"
#include "core/types/TutorialStepId.h"
#include "engine/base/Event.h"

struct HitBallEventArgs;
struct PlayerData;

namespace Tutorial {

class AdaptiveTutorialController;

/// Pauses a training match for a short lesson when the player has not followed a hint. The same happens the first few
/// times that a ball flies out although it was aimed in, that a stroke is difficult, or that the stamina gets low.
/// Whoever strikes unasked must find a rhythm: after a lesson the rest of the point and the whole next one are not
/// interrupted. A rally is stopped only for somebody new, or who has switched the assistant on again. A part of
/// AdaptiveTutorialController.
class LessonTriggers {
public:
    explicit LessonTriggers(AdaptiveTutorialController& assistant) : _assistant(assistant) {}

    void Listen(engine::Connections& subscriptions);

    /// The player has switched the assistant on.
    void OnHelpWanted() { _isHelpWanted = true; }

    // These are called in every physics step.
    void CheckMissedShotPoint();
    void CheckMissedRecovery();

    /// Whether the reason why a ball flew out may be explained once more. Swipes and taps are counted separately.
    static bool CanDisplayOutOfCourtHintForPlayer(const PlayerData& playerData, bool isSwipeShot);
    /// Whether the game may make this player miss: a beginner who has not had the lesson on balls that fly out.
    static bool IsMatchCanForceMiss(const PlayerData& playerData, MatchTypes matchType);

private:
    void OnHitBall(const HitBallEventArgs& hit);
    void OnShotAnimationStart();
    void OnStaminaModified();
    static void OnScreenChanged();

    void Open(TutorialStepId lesson);
    void OnInterrupted();
    bool MayInterrupt() const { return !_strikesUnasked || _undisturbedPoints == 0; }
    bool MayStopRally() const;

    AdaptiveTutorialController& _assistant;
    bool _strikesUnasked = false, _isHelpWanted = false;
    std::int32_t _undisturbedPoints = 0;  // including the one that is being played
};

}  // namespace Tutorial
