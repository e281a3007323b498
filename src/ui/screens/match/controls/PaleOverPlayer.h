#pragma once

#include "engine/ui/UiComponent.h"

/// Turns pale while the player or the ball is behind it, so that nobody loses sight of them in the corner.
class PaleOverPlayer : public engine::UiComponent {
public:
    bool IsPale() const { return _isPale; }

    int Order() const override { return engine::order::Projections; }

private:
    void OnLateFrame() override;

    bool _isPale = false;
};
