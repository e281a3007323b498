#pragma once

#include "engine/render/effects/Adornment.h"

namespace engine {

/// Lets what is brightest glow into its surroundings.
class Bloom : public Adornment {
protected:
    TemporaryTarget Prepare(const ImageFrame& frame, Material& pass) override;

private:
    static constexpr int GlowRows = 120;

    Material _brightest{"Hidden/Image/Brightest"};
};

}  // namespace engine
