#pragma once

#include <vector>

#include "presentation/camera/closeup/FollowCameraMotion.h"

class CharacterBody;

/// The opponent with the ball before the first serve, from near: each time from another place, and with a way of
/// bouncing the ball that fits how they play. Only the picture knows of that way: the clip and its length stay.
class ServerCameraMotion : public BaseCameraMotion {
public:
    ServerCameraMotion();

    void StartMotion(engine::Transform& camera) override;
    void UpdateMotion(engine::Transform& camera) override;
    bool IsMotionEnd(const engine::Transform& camera) const override { return _views[_view].IsMotionEnd(camera); }
    void EndMotion() override;

private:
    void ShowHabit(CharacterBody& server) const;

    std::vector<FollowCameraMotion> _views;
    std::size_t _view = 0, _habit = 0;
    float _sinceThrow = 0;  // seconds; 0 while the ball has not left the hand
};
