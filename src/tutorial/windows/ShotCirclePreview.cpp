#include "tutorial/windows/ShotCirclePreview.h"

#include "core/session/Grid.h"
#include "engine/scene/Scene.h"
#include "match/physics/court/CourtAreas.h"
#include "presentation/club/EnviromentController.h"

namespace UI::Tutorial {
namespace {

constexpr glm::vec3 PreviewOffset{-3.8f, 0, 12};  // in metres from the centre of the court

}  // namespace

ShotCirclePreview::ShotCirclePreview(ShotCircleGizmoTypes type, float radius, TimingState timing,
                                     std::optional<glm::vec3> place) {
    auto& circle = engine::Instantiate<ShotCircleUI>(ShotCircleUI::Template);
    _circle = &circle.Object();
    circle.SetPosition(place.value_or(Grid::ENV->CourtAreas().CourtCenterPoint->Position() + PreviewOffset));
    circle.SetType(type, timing, /*isSwipe*/ timing != TimingState::None);
    circle.ForceSetRadius(radius);
    circle.SetVisibility(true, ShotCircleUI::ScaleTypes::None);
}

ShotCirclePreview::~ShotCirclePreview() {
    if (_circle) engine::Destroy(*_circle);
}

}  // namespace UI::Tutorial
