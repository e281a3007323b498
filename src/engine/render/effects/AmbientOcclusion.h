#pragma once

#include "engine/render/effects/Adornment.h"

namespace engine {

/// Darkens creases and the ground at people's feet, which it finds in the scene's depth.
class AmbientOcclusion : public Adornment {
public:
    bool ReadsDepth() const override { return true; }

protected:
    TemporaryTarget Prepare(const ImageFrame& frame, Material& pass) override;

private:
    Material _creases{"Hidden/Image/Creases"};
};

}  // namespace engine
