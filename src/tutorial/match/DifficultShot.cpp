#include "tutorial/match/DifficultShot.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"

namespace Tutorial::Match {
namespace {
const engine::LayoutClass<DifficultShot> difficultShotClass{"DifficultShot"};
}

void DifficultShot::DoOpenStep() {
    AdaptiveHintStep::DoOpenStep();
    Explain(LocalizationManager::Text("tutorial.adaptive.difficultshot"), ShotCircleGizmoTypes::None, "Difficult shot");
}

AdaptiveHintStep::Schedule DifficultShot::GetSchedule() const {
    Data::HintsData& hints = Grid::PLC->Hints();
    return {hints.DifficultShotShowCount, hints.NextDifficultShotMatch};
}

}  // namespace Tutorial::Match
