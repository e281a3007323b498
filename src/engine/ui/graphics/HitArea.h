#pragma once

#include "engine/ui/graphics/Graphic.h"

namespace engine {

/// Takes the pointer and draws nothing.
class HitArea : public Graphic {
public:
    HitArea() { IsHitTarget = true; }

protected:
    void Paint(Painter&) override {}
};

}  // namespace engine
