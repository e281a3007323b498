#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"

class CameraController;

/// Fills the picture with the rally: while the ball is in play the fixed views of a match look closer, as far as both
/// players, the lines and the whole flight of the ball allow. Between the points they show the stands and the
/// scoreboard again. A match point is seen from nearer still. The camera stays in its place, and while somebody aims on
/// the court, the picture stands still. It starts forward a little when the player strikes at the best moment, or a
/// power shot, and comes nearer to where a ball lands that the opponent won't reach. Whoever skips the walk back after
/// a point finds the players at their places: there is a cut to the server, and from there the picture opens again.
class RallyFraming : public engine::Component {
public:
    /// After the cameras: what they show is where the framing starts from.
    int Order() const override { return engine::order::Cameras + 1; }

protected:
    void OnEnable() override;

private:
    /// In degrees. The pitch is downwards.
    struct Frame {
        float Pitch = 0, Yaw = 0, FieldOfView = 0;
    };

    void OnLateFrame() override;
    Frame Closest(CameraController& cameras, const Frame& whole) const;
    Frame TowardsBounce(const Frame& frame);
    Frame FromServer(const Frame& frame);
    void Follow(const Frame& target, float pace);

    // The second one follows the first, so that no move begins with a jerk.
    Frame _aimed, _shown;
    float _kick = 0;  // 1 at such a strike, and soon 0
    float _push = 0;  // 1 when it is nearest to the bounce of a winner
    glm::vec3 _bounce{0};
    bool _isJumpDue = false;                   // with the next serve
    float _look = 0;                           // at the server: 1 at the cut, and soon 0
    float _shownFieldOfView = 0;               // with the kick
    glm::quat _rotation = engine::NoRotation;  // as this has left the camera: any other means a cut
};
