#pragma once

#include <optional>

#include "engine/math/Color.h"
#include "engine/scene/Component.h"

class Area;
namespace engine {
class MeshRenderer;
}

/// Draws a glowing outline around an area, to show a pupil where to hit. Each court has one,
/// `CourtAreas::AreaHighlightController`. The outline goes out at the end of every match.
class CourtAreaHighlightController : public engine::Component {
public:
    /// Outlines the area in the default colour. A delayed hide is called off.
    void HiglightBoxArea(const Area& area);
    /// Changes the outline's colour; cyan when none is given. The colour's own alpha does not count.
    void SetCustomColor(std::optional<engine::Color> color = {});

    void StopHighlightning();
    /// Shows `color` for `delay` game seconds and then hides the outline.
    void StopHighlightningWithdDelay(float delay, std::optional<engine::Color> color = {});

protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    engine::MeshRenderer* _outline = nullptr;
    engine::Handle _pendingHide;
};
