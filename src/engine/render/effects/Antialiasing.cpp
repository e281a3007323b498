#include "engine/render/effects/Antialiasing.h"

#include "engine/render/effects/ScreenPass.h"

namespace engine {

void Antialiasing::Apply(const ImageFrame& frame) {
    ScreenPass::Draw(frame.Source, frame.Destination, _smooth);
}

}  // namespace engine
