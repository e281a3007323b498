#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"
#include "presentation/camera/closeup/FollowCameraMotion.h"

struct Record;

/// Shows the highlights of a match from low at the court: of a long rally only the last strokes, the winner's last one
/// slow, then whoever could not answer it, and the winner. A viewer who has chosen a view for replays keeps that view.
/// It is beside the director, whose close-ups go first.
class HighlightCamera : public engine::Component {
public:
    int Order() const override { return engine::order::Cameras - 1; }

protected:
    void OnEnable() override;
    void OnDisable() override { Stop(); }

private:
    /// A shot and the step of the recording that ends it.
    struct Shot {
        FollowCameraMotion Motion;
        std::int32_t End;
    };

    void OnLateFrame() override;
    void Start(const Record& record);
    void Stop();

    bool _isServeDue = false;
    std::vector<Shot> _shots;  // the first one is running
    std::int32_t _slowFrom = 0, _slowUntil = 0;
    engine::Clock::Factor _slowMotion;
};
