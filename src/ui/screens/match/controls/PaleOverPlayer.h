#pragma once

#include "engine/ui/UiComponent.h"

/// Turns pale while the player runs behind it, so that nobody loses sight of him in the corner.
class PaleOverPlayer : public engine::UiComponent {
public:
    int Order() const override { return engine::order::Projections; }

private:
    void OnLateFrame() override;
};
