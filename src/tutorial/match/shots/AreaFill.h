#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Color.h"

class Area;
namespace engine {
class MeshRenderer;
}

namespace Tutorial::Match {

/// Tints the ground inside an area. Seen from the player's side, the outline alone shrinks to two strokes on the far
/// half of the court. It is there as long as this object is.
class AreaFill {
public:
    explicit AreaFill(const Area& area);
    AreaFill(const AreaFill&) = delete;
    ~AreaFill();

    /// The colour's own alpha does not count.
    void SetColor(engine::Color color);

private:
    engine::Ref<engine::MeshRenderer> _ground;
};

}  // namespace Tutorial::Match
