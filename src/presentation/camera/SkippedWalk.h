#pragma once

#include "engine/scene/Component.h"

/// Whoever skips the walk back after a point finds the players at their places for the serve. Unless there is a cut
/// from a close-up, the view from before melts into that one, or they would be seen to jump.
class SkippedWalk : public engine::Component {
protected:
    void OnEnable() override;

private:
    static engine::Routine MeltIntoServe();
};
