#include "tutorial/StepMarkerBasic.h"

#include "engine/scene/Scene.h"
#include "engine/ui/files/LayoutClass.h"

namespace {

const engine::LayoutClass<TutorialStepMarker> tutorialStepMarkerClass{"TutorialStepMarker"};
const engine::LayoutClass<StepMarkerBasic> stepMarkerBasicClass{"StepMarkerBasic"};

/// The step for the marked button that applies a choice in the club's window.
class StepClubApply : public StepMarkerBasic {};
const engine::LayoutClass<StepClubApply> stepClubApplyClass{"StepClubApply"};

}  // namespace

engine::SceneObject* StepMarkerBasic::FindUITarget() {
    for (TutorialStepMarker* marker : engine::Scenes::FindAll<TutorialStepMarker>()) {
        if (marker->ItemID.empty() || marker->ItemID != _markerId) continue;

        _found = marker;
        break;
    }
    return _found ? &_found->Object() : nullptr;
}
