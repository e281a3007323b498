#pragma once

#include <optional>

#include "engine/math/Color.h"
#include "presentation/indicators/CourtMarker.h"

struct GoalEventArgs;

/// Shows why a point ended, where its last ball first touched ground or net: a white ring for a ball that was in and
/// did not come back, a red cross for one that was out or in the net. In a close-up the cross is a red ring instead, so
/// that the line and the footprint can be seen. A ball that was in by little has its ring at once.
/// The next serve begins without it.
class LandingMark {
public:
    static constexpr float Seconds = 2;

    explicit LandingMark(engine::Component& owner);

    void EventSubscription(engine::Connections& subscriptions);
    void Hide() const;

    /// The marker that is shown, or none.
    const engine::SceneObject* Shown() const;

private:
    struct Touch {
        glm::vec3 Position;
        bool IsNet;
    };

    void OnTouch(const Touch& touch);
    void OnGoal(const GoalEventArgs& goal);
    void OnHitBall();
    void ShowIfDecided();

    CourtMarker _ring, _cross, _netCross;
    std::optional<Touch> _firstTouch;  // since the last strike
    bool _isClose = false;             // it will be in by little
    std::optional<bool> _isIn;         // once the point is decided; the ball may still be in the air then
};
